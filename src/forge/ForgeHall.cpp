/*
 * Lays out one door per level and keeps the token counts on them current. The constructor makes
 * the doors once and stores them by level, then count() fills them, and fills them again whenever
 * the force changes. How many tokens are usable and what a chosen door leads to are both left to
 * the functions passed in.
 */
#include "forge/ForgeHall.h"

#include "core/Events.h"
#include "core/Game.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr Size kDoor{158, 190};

}  // namespace

ForgeHall::ForgeHall(Game& game, std::function<int(int)> usable, std::function<void(int)> chosen)
    : Layer(game), usable_(std::move(usable)), news_(game.bus) {
    constexpr Vec2 kStep{174, 208};
    constexpr int kColumns = 5;
    named("hall");
    dim({8, 10, 14, 175});
    const Vec2 middle = center() - Vec2{0, 34};
    add<Sprite>("jade_heading.png").scaled(1.3f).at(middle.x, middle.y + 232);
    add<Label>(text("xuanzegongfang"), 26).tinted(kFontColor).outlined(1, kBlack).at(middle.x, middle.y + 232);
    for (int lvl = kLowest; lvl <= kHighest; ++lvl) {
        const int place = lvl - kLowest;
        auto& door = add<Button>(game, ButtonLook{"jade_panel.png", "", "", true, kDoor});
        // Five doors make a row, centred on the middle column. Place 7 has column 7 % 5 - 2 = 0
        // and row 7 / 5 = 1, so it stands in the middle, at 104 - 208 = -104 from the centre line.
        door.at(middle.x + kStep.x * static_cast<float>(place % kColumns - 2),
                middle.y + 104 - kStep.y * static_cast<float>(place / kColumns));
        // A door reports its level even when its count is 0, so the receiver has to check for
        // tokens.
        door.named(join("workshop", lvl)).onTap([chosen, lvl] { chosen(lvl); });
        doors_[static_cast<std::size_t>(place)] = &door;
    }
    // The array must be full by now, since count() dereferences every entry.
    count();
    news_.on(event::kForceChanged, [this](const Value&) { count(); });
}

void ForgeHall::count() {
    for (int lvl = kLowest; lvl <= kHighest; ++lvl) {
        Node& door = *doors_[static_cast<std::size_t>(lvl - kLowest)];
        const int tokens = usable_(lvl);
        const Vec2 token{kDoor.width / 2, 116};
        // Only the contents are rebuilt. The button keeps its name, place and handler, and doors_
        // stays valid.
        door.removeChildren();
        door.add<Sprite>("glow.png").glowing().at(token).tinted({255, 150, 60}).faded(tokens > 0 ? 0.8f : 0.15f);
        auto& picture = door.add<Sprite>(wordPicture(join("shangchenglingpai_", lvl))).at(token);
        if (tokens == 0) picture.faded(0.55f);
        door.add<Label>(join('x', tokens), 20)
            .tinted(tokens > 0 ? kFontColor : Color{170, 170, 170})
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
