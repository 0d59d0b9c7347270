/*
 * Lays out the skills the player has collected, hero skills left out, as a shelf of emblems and
 * reports the one picked. A tap on an emblem only sets picked_ and moves the ring; nothing is
 * reported until leave() hands picked_ to the callback.
 */
#include "guild/UpdateIconLayer.h"

#include "core/Game.h"
#include "guild/Emblem.h"
#include "nodes/TableView.h"
#include "player/Force.h"
#include "rules/Rules.h"
#include "ui/MoreHint.h"
#include "ui/Shelf.h"
#include "ui/Ui.h"
#include "widgets/SkillItem.h"

namespace shanhe {
namespace {

constexpr Size kBox{620, 500}, kPlace{110, 106};

}  // namespace

UpdateIconLayer::UpdateIconLayer(Game& game, int current, std::function<void(int)> callback)
    : Popup(game, kBox, LayerArgs{}, "banner"), callback_(std::move(callback)), picked_(current) {
    named("emblems");
    addTitle(text("gonghuitubiao"));
    for (const SkillInfo& skill : game.force.get_collec_skill_info()) {
        if (!game.rules.skill.isheroskill(skill.id)) skills_.push_back(skill.id);
    }
    constexpr float kTop = 70;
    // Three places of 106 make the list 318 high, so three rows show at once.
    constexpr Size kList{kBox.width - 40, 3 * kPlace.height};
    auto& list = box.add<TableView>(kList).at(kBox.width / 2, kBox.height - kTop - kList.height / 2).named("skills");
    // The shelf reads skills_ through these functions, so skills_ has to be filled before
    // reloadData().
    showShelf(list,
              {.place = kPlace,
               .count = [this] { return skills_.size(); },
               .add = [this](Node& row, std::size_t item, Vec2 middle) { addSkill(row, skills_[item], middle); }});
    list.reloadData();
    addMoreHint(list);
    box.add<Button>(game, Plate::main, text("queding")).at(kBox.width / 2, 46).named("pickEmblem").onTap([this] {
        leave();
    });
}

void UpdateIconLayer::addSkill(Node& row, int skill, Vec2 place) {
    // ring_ is shared by all rows: marking one emblem takes the ring off the one before, in
    // whichever row that is.
    const auto mark = [this, &row, place] {
        if (ring_) ring_->remove();
        ring_ = Ref<Node>(row.add<Sprite>("shengji_huan.png").scaled(1.05f).at(place));
    };
    addEmblem(game, row, skill,
              [this, skill, mark] {
                  picked_ = skill;
                  mark();
              })
        .scaled(0.7f)
        .at(place)
        .named(join("emblem", skill));
    // The ring has to follow picked_ whenever a row is built, or the current emblem would show
    // unmarked until a tap.
    if (skill == picked_) mark();
}

void UpdateIconLayer::leave() {
    removeSelf();
    callback_(picked_);
}

}  // namespace shanhe
