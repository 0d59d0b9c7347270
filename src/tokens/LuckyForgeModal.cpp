/*
 * Shows how a lucky join ended and reports it. A win bursts into view with the new token, a loss
 * shows the two old ones falling apart, and both share the box, the line of words and the button.
 * Everything is built once in the constructor from the reply's data.
 */
#include "tokens/LuckyForgeModal.h"

#include "channels/ChannelServices.h"
#include "core/Game.h"
#include "widgets/LingpaiItem.h"

namespace shanhe {
namespace {

constexpr Size kBox{300, 320};

Value eventOf(const Value& result) {
    auto event = Value::map();
    // The reply's "result" is reported as "success"; the levels keep their names. A field that the
    // reply lacks is left out of the event rather than sent empty.
    for (const auto& [field, source] : {std::pair{"success", "result"}, {"oldlvl", "oldlvl"}, {"lvl", "lvl"}}) {
        if (result.has(source)) event.set(field, result[source]);
    }
    return event;
}

}  // namespace

LuckyForgeModal::LuckyForgeModal(Game& game, const Value& result, Vec2 place)
    : Popup(game, kBox, nullptr, "jade_panel.png") {
    constexpr float kMiddle = kBox.width / 2;
    constexpr Vec2 kWords{kMiddle, 104}, kToken{kMiddle, 182};
    const bool won(result["result"]);
    named("luckyResult");
    box.at(place);
    box.add<Sprite>(wordPicture(won ? "token_won" : "token_lost")).at(kMiddle, kBox.height - 52);
    std::string words = text("hechengshibai");
    if (won) {
        const int lvl = result["lvl"].toInt();
        words = " " + text("gongxihecheng", {{"lvl", lvl}});
        // Light bursts from the new token, and goes on shining behind it.
        auto& rays = box.add<Sprite>("reveal_rays.png").tinted({255, 214, 120}).glowing().at(kToken).scaled(0.2f);
        // Grows from 0.2 to 0.9 and overshoots a little before it settles.
        rays.run(scaleTo(0.5s, 0.9f).ease(backOut));
        rays.run(forever(rotateBy(24s, 360)));
        box.add<Sprite>(tokenPicture(game, lvl)).at(kToken);
        auto& flash = box.add<Sprite>("glow.png").glowing().at(kToken).scaled(0.6f);
        // The flash swells while it fades, then takes itself away. The namespace is needed here,
        // since the plain name would find the popup's own removeSelf.
        flash.run(sequence({parallel({scaleTo(0.45s, 3.2f), fadeOut(0.45s)}), ink::removeSelf()}));
    } else if (const int lost = result["oldlvl"].toInt(); lost >= 1 && lost <= TokenRules::kMaxLvl) {
        // The lost pair is drawn only for a level from 1 to kMaxLvl; with another one the words
        // stand alone.
        box.add<Sprite>(tokenPicture(game, lost, false)).rotated(-18).at(kToken - Vec2{34, 4}).scaled(0.8f);
        box.add<Sprite>(tokenPicture(game, lost, false)).rotated(24).at(kToken + Vec2{34, -8}).scaled(0.8f);
    }
    box.add<Label>(words, 20).tinted(kFontColor).shrunkTo(256).at(kWords);
    box.add<Button>(game, Plate::main, text("queding")).at(kMiddle, 52).named("ok").onTap([this] { removeSelf(); });
    game.services.reportEvent("令牌幸运合成", eventOf(result));
}

}  // namespace shanhe
