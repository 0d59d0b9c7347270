/*
 * Shows the tutorial's pointing adviser, its dialogue on either side, and the layer for choosing a
 * name. The samples are opened by buttons and hang in the running scene, above the page. The
 * pointer aims at a real button on the page, and that button's tap takes the pointer away.
 */
#include "core/Game.h"
#include "gallery/Pages.h"
#include "scene/Engine.h"
#include "scene/Scene.h"
#include "tutorial/Dialogue.h"
#include "tutorial/NpcTeachLayer.h"
#include "ui/Ui.h"
#include "widgets/RenameLayer.h"

namespace shanhe {

void fillGuide(Game& game, Node& page) {
    using Adviser = NpcTeachLayer::Adviser;
    const auto scene = [&game]() -> Node& { return *game.engine.scene(); };
    auto& target = page.add<Button>(game, Plate::main, "点这里").at(440, 330);
    const auto point = [&game, &target, scene](Adviser adviser) {
        // The pointer hangs in the scene and not in the page, so it needs the target's place on
        // the screen, not its position within the page.
        auto look = NpcTeachLayer::Look::at(target.boxOnScreen().center(), {160, 56});
        look.adviser = adviser;
        // Without an adviser at either side, the pointer is turned.
        look.turned = adviser == Adviser::none;
        look.chat = "主公请看，[fontColor=F1D14F]点击此处[/fontColor]便可招募武将，为大军再添一员虎将。";
        auto& pointer = scene().add<NpcTeachLayer>(game, look).above(zorder::tutorial::kTopLayer);
        target.onTap([&pointer] { pointer.remove(); });
    };
    // Returns a handler with the speaker and the side copied into it, so the dialogue opens on the
    // tap and not while the table is built.
    const auto say = [&game](int speaker, bool right) {
        return [&game, speaker, right] {
            dialogueBeginner(game,
                             {.text = "治世之能臣，乱世之奸雄。", .roleID = speaker, .rit = right, .opacity = 60});
        };
    };
    const std::pair<const char*, std::function<void()>> samples[] = {
        {"左侧指引", [point] { point(Adviser::left); }},
        {"右侧指引", [point] { point(Adviser::right); }},
        {"无声指引", [point] { point(Adviser::none); }},
        {"左侧对白", say(1, false)},
        {"右侧对白", say(0, true)},
        {"起名", [&game, scene] { scene().add<RenameLayer>(game, RenameLayer::Price::shown).above(zorder::kPopup); }},
    };
    int place = 0;
    for (const auto& [name, act] : samples) {
        // Three to a row: place 5 is column 2 of row 1, hence x 630 and y 140.
        page.add<Button>(game, Plate::other, name)
            .at(250 + 190 * static_cast<float>(place % 3), 220 - 80 * static_cast<float>(place / 3))
            .onTap(act);
        ++place;
    }
}

}  // namespace shanhe
