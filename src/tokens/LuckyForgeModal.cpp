#include "tokens/LuckyForgeModal.h"

#include "channels/ChannelServices.h"
#include "core/Game.h"
#include "ui/Frames.h"
#include "widgets/LingpaiItem.h"

namespace shanhe {
namespace {

constexpr Size kBox{300, 320};
constexpr char kFlash[] = "store_take_blu.plist";

Value eventOf(const Value& result) {
    auto event = Value::map();
    for (const auto& [field, source] : {std::pair{"success", "result"}, {"oldlvl", "oldlvl"}, {"lvl", "lvl"}}) {
        if (result.has(source)) event.set(field, result[source]);
    }
    return event;
}

}  // namespace

LuckyForgeModal::LuckyForgeModal(Game& game, const Value& result)
    : Popup(game, kBox, nullptr, "jade_panel.png"), won_(result["result"]) {
    constexpr float kMiddle = kBox.width / 2;
    constexpr Vec2 kWords{kMiddle, 112};
    named("luckyResult");
    if (won_) engine().sheets.load(kFlash);
    box.add<Sprite>(wordPicture(won_ ? "token_won" : "token_lost")).at(kMiddle, kBox.height - 30);
    std::string words = text("hechengshibai");
    if (won_) {
        const int lvl = result["lvl"].toInt();
        words = " " + text("gongxihecheng", {{"lvl", lvl}});
        box.add<Sprite>(tokenPicture(game, lvl)).at(kMiddle, 204);
    } else {
        box.add<Sprite>("token_shards.png").at(kMiddle, 200);
    }
    box.add<Label>(words, 21).tinted(kFontColor).wrapped(250).aligned(Align::center).at(kWords);
    box.add<Button>(game, "btn_red", text("queding")).at(kMiddle, 48).named("ok").onTap([this] { removeSelf(); });
    if (won_) playOnce(box, {"ChouKa_XiYou_000", 22, Seconds(1.0 / 22), 0, 2}, kWords).scaled(2);
    game.services.reportEvent("令牌幸运合成", eventOf(result));
}

LuckyForgeModal::~LuckyForgeModal() {
    if (won_) engine().sheets.remove(kFlash);
}

}  // namespace shanhe
