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

LuckyForgeModal::LuckyForgeModal(Game& game, const Value& result, Vec2 place)
    : Popup(game, kBox, nullptr, "jade_panel.png"), won_(result["result"]) {
    constexpr float kMiddle = kBox.width / 2;
    constexpr Vec2 kWords{kMiddle, 104}, kToken{kMiddle, 182};
    named("luckyResult");
    box.at(place);
    box.add<Sprite>(wordPicture(won_ ? "token_won" : "token_lost")).at(kMiddle, kBox.height - 52);
    std::string words = text("hechengshibai");
    if (won_) {
        const int lvl = result["lvl"].toInt();
        words = " " + text("gongxihecheng", {{"lvl", lvl}});
        box.add<Sprite>(tokenPicture(game, lvl)).at(kToken);
    } else if (const int lost = result["oldlvl"].toInt(); lost >= 1 && lost <= TokenRules::kMaxLvl) {
        box.add<Sprite>(tokenPicture(game, lost, false)).rotated(-18).at(kToken - Vec2{34, 4}).scaled(0.8f);
        box.add<Sprite>(tokenPicture(game, lost, false)).rotated(24).at(kToken + Vec2{34, -8}).scaled(0.8f);
    }
    box.add<Label>(words, 20).tinted(kFontColor).shrunkTo(256).at(kWords);
    box.add<Button>(game, "btn_red", text("queding")).at(kMiddle, 52).named("ok").onTap([this] { removeSelf(); });
    if (won_) {
        engine().sheets.load(kFlash);
        playOnce(box, {"ChouKa_XiYou_000", 22, Seconds(1.0 / 22), 0, 2}, kWords).glowing().scaled(2);
    }
    game.services.reportEvent("令牌幸运合成", eventOf(result));
}

LuckyForgeModal::~LuckyForgeModal() {
    if (won_) engine().sheets.remove(kFlash);
}

}  // namespace shanhe
