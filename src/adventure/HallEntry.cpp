#include "adventure/HallEntry.h"

#include "core/Game.h"
#include "core/Numbers.h"
#include "core/Texts.h"
#include "player/User.h"
#include "ui/Lettering.h"

namespace shanhe {
namespace {

constexpr Color kShut{170, 166, 160};
constexpr Size kSize{208, 208};
constexpr Vec2 kPlate{kSize.width / 2, 20};
/// Where strips lie across the hall.
constexpr Vec2 kAcross{0, -16};

ButtonLook lookOf(const char* picture) {
    return {picture, "", "", false, kSize};
}

}  // namespace

HallEntry::HallEntry(Game& game, const HallPlace& place, std::function<void()> tapped)
    : Fluent(game.engine),
      game_(game),
      place_(place),
      button_(add<Button>(game, lookOf(place.icon))),
      plate_(button_.add<Sprite>("adventure_door.png")),
      name_(plate_.add<Label>(game.texts.getLanguage(place.label), 23)),
      strip_(add<Sprite>("adventure_wait.png")),
      wait_(strip_.add<Countdown>(game, 18.0f, [&game](std::int64_t left) {
          return game.texts.getLanguage("kaiqidaojishi") + "：" + clockTime(left);
      })) {
    at(place.place);
    button_.named(place.label).onTap(std::move(tapped));
    plate_.at(kPlate);
    letterPlate(name_).shrunkTo(110).at(plate_.box().center());
    strip_.at(kAcross).hidden();
    wait_.tinted(kFontColor).shrunkTo(150).at(strip_.box().center());
    showState();
}

void HallEntry::showState() {
    const bool shut = locked_ || strip_.visible();
    button_.setLook(lookOf(shut ? place_.greyIcon : place_.icon));
    plate_.show(shut ? "adventure_door_shut.png" : "adventure_door.png");
    name_.tinted(shut ? kShut : kFontColor);
}

void HallEntry::lock(int lvl) {
    locked_ = true;
    button_.setEnabled(false);
    auto& plate = add<Sprite>("adventure_wait.png").at(kAcross).above(1);
    plate.add<Label>(game_.texts.getLanguage("xjijiesuo", {{"lvl", lvl}}), 19)
        .tinted(kFontColor)
        .at(plate.box().center());
    showState();
}

void HallEntry::waitUntil(std::int64_t moment) {
    const auto show = [this](bool waits) {
        strip_.setVisible(waits);
        showState();
    };
    show(moment > game_.user.ostime());
    wait_.until(moment, [show] { show(false); });
}

}  // namespace shanhe
