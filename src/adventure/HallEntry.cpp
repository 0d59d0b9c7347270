#include "adventure/HallEntry.h"

#include "core/Game.h"
#include "core/Texts.h"

namespace shanhe {
namespace {

constexpr Color kShut{150, 146, 140};

}  // namespace

HallEntry::HallEntry(Game& game, const HallPlace& place, std::function<void()> tapped)
    : Fluent(game.engine),
      game_(game),
      place_(place),
      button_(add<Button>(game, ButtonLook{"adventure_door.png", "", "adventure_door_shut.png"})),
      name_(button_.add<Label>(game.texts.getLanguage(place.label), 24)),
      strip_(add<Sprite>("adventure_wait.png")),
      wait_(strip_.add<Label>("", 18)) {
    constexpr float kStripBelow = 120;
    at(place.place);
    button_.named(place.label).onTap(std::move(tapped));
    name_.tinted(kFontColor).outlined(1, kFontOutline).shrunkTo(140).at(button_.size().width / 2, 34);
    strip_.at(0, -kStripBelow).hidden();
    wait_.tinted(kFontColor).shrunkTo(150).at(strip_.box().center());
    showIcon();
}

void HallEntry::showIcon() {
    if (icon_) icon_->remove();
    const bool shut = locked_ || strip_.visible();
    icon_ = &button_.add<Sprite>(shut ? place_.greyIcon : place_.icon).at(button_.size().width / 2, 120);
    icon_->tinted(shut ? kShut : kWhite);
    name_.tinted(shut ? kShut : kFontColor);
}

void HallEntry::lock(int lvl) {
    locked_ = true;
    button_.setEnabled(false);
    auto& plate = add<Sprite>("adventure_wait.png").at(0, 18).above(1);
    plate.add<Label>(game_.texts.getLanguage("xjijiesuo", {{"lvl", lvl}}), 19).tinted(kFontColor).at(plate.box().center());
    showIcon();
}

void HallEntry::showWait(const std::string& words) {
    const bool changes = strip_.visible() == words.empty();
    wait_.setText(words);
    strip_.hidden(words.empty());
    if (!changes) return;
    button_.setLook({words.empty() ? "adventure_door.png" : "adventure_door_shut.png", "", "adventure_door_shut.png"});
    showIcon();
}

}  // namespace shanhe
