#include "forge/ForgeHall.h"

#include "core/Game.h"
#include "ui/Ui.h"

namespace shanhe {

ForgeHall::ForgeHall(Game& game, std::function<int(int)> usable, std::function<void(int)> chosen) : Layer(game) {
    constexpr Size kDoor{158, 190};
    constexpr Vec2 kStep{174, 208};
    constexpr int kColumns = 5;
    named("hall");
    dim({8, 10, 14, 175});
    const Vec2 middle = center() - Vec2{0, 34};
    add<Sprite>("jade_heading.png").scaled(1.3f).at(middle.x, middle.y + 232);
    add<Label>(text("xuanzegongfang"), 26).tinted(kFontColor).outlined(1, kBlack).at(middle.x, middle.y + 232);
    for (int lvl = kLowest; lvl <= kHighest; ++lvl) {
        const int place = lvl - kLowest, count = usable(lvl);
        auto& door = add<Button>(game, ButtonLook{"jade_panel.png", "", "", true, kDoor});
        door.at(middle.x + kStep.x * static_cast<float>(place % kColumns - 2),
                middle.y + 104 - kStep.y * static_cast<float>(place / kColumns));
        door.named(join("workshop", lvl)).onTap([chosen, lvl] { chosen(lvl); });
        const Vec2 token{kDoor.width / 2, 116};
        door.add<Sprite>("glow.png").glowing().at(token).tinted({255, 150, 60}).faded(count > 0 ? 0.8f : 0.15f);
        auto& picture = door.add<Sprite>(wordPicture(join("shangchenglingpai_", lvl))).at(token);
        if (count == 0) picture.faded(0.55f);
        door.add<Label>(join('x', count), 20)
            .tinted(count > 0 ? kFontColor : Color{170, 170, 170})
            .outlined(1.5f, kBlack)
            .anchored(1, 0)
            .at(kDoor.width - 22, 62)
            .named("count");
        door.add<NineSlice>("forge_plate.png", Size{130, 36}).at(kDoor.width / 2, 36);
        door.add<Label>(text("duanzaofangzhuyedinji", {{"lvl", lvl}}), 20)
            .tinted(kFontColor)
            .outlined(1, kBlack)
            .at(kDoor.width / 2, 36)
            .shrunkTo(118);
    }
}

}  // namespace shanhe
