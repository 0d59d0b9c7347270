/*
 * Lays out the skills of type "shoudong" in three columns, one for each slot, beside a panel about
 * the chosen one. The constructor runs load(), which fills slots_ before layOut() builds the table
 * that draws from it. A tap goes through choose(), which records the id, rebuilds the panel and
 * then has the rows redrawn to move the frame. A change of the force runs load() again and
 * refreshes both rows and panel, with chosen_ carrying the choice over by id.
 */
#include "cards/HeroSkillScene.h"

#include <algorithm>

#include "cards/Badges.h"
#include "core/Events.h"
#include "core/Game.h"
#include "player/Force.h"
#include "player/User.h"
#include "rules/Display.h"
#include "rules/Rules.h"
#include "ui/Ui.h"
#include "widgets/SkillItem.h"

namespace shanhe {
namespace {

constexpr float kColumn = 176, kRowHeight = 160, kListFromMiddle = -156;
constexpr Size kDetails{300, 430};
constexpr Color kCyan{0, 205, 236};
constexpr std::array kHeads{Color{249, 238, 94}, Color{254, 153, 50}, Color{65, 213, 226}};
constexpr std::array<Color, 4> kPowerColors{{{59, 187, 115}, {7, 136, 194}, {244, 208, 92}, {160, 31, 21}}};

}  // namespace

HeroSkillScene::HeroSkillScene(Game& game, const Value&)
    : FeatureScene(game, "HeroSkillScene", {.help = "gl_zgj"}), news_(game.bus) {
    load();
}

void HeroSkillScene::load() {
    // load() runs again on each change of the force, so the slots are emptied first; otherwise
    // every skill would be listed twice.
    for (auto& slot : slots_) slot.clear();
    for (const SkillInfo& skill : game.force.get_collec_skill_info()) {
        // Positions count from 1 and slots_ from 0, so pos 3 goes to slots_[2]. A position outside
        // 1 to 3 is dropped here, which keeps the index below in range.
        if (skill.t == "shoudong" && skill.pos >= 1 && skill.pos <= 3)
            slots_[static_cast<std::size_t>(skill.pos - 1)].push_back(skill);
    }
    // The sort is stable, so skills with equal order keep the sequence in which the force gave
    // them.
    for (auto& slot : slots_)
        std::ranges::stable_sort(slot, {},
                                 [&](const SkillInfo& skill) { return game.rules.skill.conf(skill.id).order; });
}

void HeroSkillScene::layOut() {
    constexpr float kAbove = 146, kBelow = 20;
    const Size area{3 * kColumn, size().height - kAbove - kBelow};
    add<NineSlice>("panel_plate.png", Size{area.width + 24, area.height + 60})
        .at(center().x + kListFromMiddle, kBelow + area.height / 2 + 24);
    addHeads();
    list_ = &add<TableView>(area).at(center().x + kListFromMiddle, kBelow + area.height / 2).named("skills");
    list_->cellSize({area.width, kRowHeight})
        .cellCount([this] {
            // The longest slot sets the number of rows: slots of 4, 2 and 3 skills give 4 rows,
            // and three empty slots give none.
            const auto longest = std::ranges::max(slots_, {}, &std::vector<SkillInfo>::size).size();
            return static_cast<int>(longest);
        })
        .onCell([this](Group& row, int index) { fillRow(row, index); });
    // The first skill of the first slot starts as chosen, and this comes before reloadData()
    // because addSkill() compares with chosen_ to draw the frame. With that slot empty, chosen_
    // stays 0 and no panel is made.
    if (!slots_[0].empty()) {
        chosen_ = slots_[0].front().id;
        showDetails(slots_[0].front());
    }
    list_->reloadData();
    // load() replaces the SkillInfo copies, so the panel is redrawn from the new one found by id.
    // If the id is in no slot, the panel stays as it was.
    news_.on(event::kForceChanged, [this](const Value&) {
        load();
        list_->reloadDataInPos();
        for (const auto& slot : slots_) {
            const auto chosen = std::ranges::find(slot, chosen_, &SkillInfo::id);
            if (chosen != slot.end()) showDetails(*chosen);
        }
    });
}

void HeroSkillScene::addHeads() {
    for (int slot = 0; slot < 3; ++slot) {
        add<Label>(text("zhugongji") + std::to_string(slot + 1), 24)
            .tinted(kHeads[static_cast<std::size_t>(slot)])
            .outlined(1, kBlack)
            .at(center().x + kListFromMiddle + kColumn * static_cast<float>(slot - 1), size().height - 120);
    }
}

// The table counts rows from 1, so row 1 shows place 0 of each slot. Old children go first,
// because the same row can be filled again.
void HeroSkillScene::fillRow(Group& row, int index) {
    row.removeChildren();
    for (std::size_t slot = 0; slot < slots_.size(); ++slot) {
        // A slot with fewer skills than its neighbours leaves its place empty.
        const auto place = static_cast<std::size_t>(index - 1);
        // Adding a half puts the icon in the middle of its column: slot 1 lands at 176 * 1.5 =
        // 264.
        if (place < slots_[slot].size())
            addSkill(row, slots_[slot][place], {kColumn * (static_cast<float>(slot) + 0.5f), 92});
    }
}

void HeroSkillScene::addSkill(Group& row, const SkillInfo& skill, Vec2 place) {
    if (skill.id == chosen_)
        row.add<NineSlice>("shengji_kuang2.png", Size{154, 156}).at(place - Vec2{0, 13}).named("chosen");
    // The callback keeps its own copy of the skill, since load() clears the vectors that the
    // reference points into.
    row.add<SkillItem>(game, SKILL_HERO, skill,
                       [this, skill](IconEvent event) {
                           if (event == IconEvent::show) choose(skill);
                       })
        .scaled(0.5f)
        .at(place);
    // The lord's level decides what is open, and reaching the level exactly is enough. Until then
    // a lock covers the icon and the label gives the level needed in place of the name.
    const int level = game.rules.constant.heroLockLvl(skill.id);
    const bool open = game.user.lvl >= level;
    if (!open) row.add<Sprite>("suo_tou.png").at(place).above(2);
    row.add<Label>(open ? text(join("skill_name_", skill.id)) : text("xjijiesuo", {{"lvl", level}}), 20)
        .tinted(open ? kFontColor : Color{170, 160, 150})
        .outlined(1, kBlack)
        .at(place - Vec2{0, 72});
    addBadge(row, place + Vec2{50, 46}, false, isNew(game, "HEROSKILL", skill.id));
}

void HeroSkillScene::choose(const SkillInfo& skill) {
    chosen_ = skill.id;
    showDetails(skill);
    tellSeen(game, "HEROSKILL", skill.id, nullptr);
    // The icon that was tapped is still under way in its own callback.
    after(0s, [this] { list_->reloadDataInPos(); });
}

void HeroSkillScene::showDetails(const SkillInfo& skill) {
    // The panel is built anew for each choice, so the old one has to go first or they would pile
    // up.
    if (details_) details_->remove();
    details_ = &add<NineSlice>("main_pop.png", kDetails).at(center().x + 276, center().y - 46).named("details");
    // The left icon is made from the rules' base record for this id, the right one from the skill
    // as passed in.
    details_->add<SkillItem>(game, SKILL_LIU, game.rules.skill.info(game.rules.skill.base(skill.id))).at(84, 346);
    details_->add<SkillItem>(game, SKILL_HERO, skill).scaled(0.5f).at(212, 346);

    // Captions start at 28 and values at 112, so the values line up whatever the caption's length.
    const auto value = [this](const char* caption, const std::string& words, Color color, float y) {
        details_->add<Label>(text(caption) + ":", 21).tinted(kFontColor).anchored(0, 0.5f).at(28, y);
        details_->add<Label>(words, 21).tinted(color).anchored(0, 0.5f).at(112, y);
    };
    value("xiyoudu", text(rarity(skill.xiyoudu).name), kCyan, 262);
    value("zhanli", std::to_string(skill.zhanli), ranked(kPowerColors, skill.xiyoudu), 232);
    details_->add<Label>(text(join("skill_name_", skill.id)), 23).tinted({243, 210, 79}).anchored(0, 0.5f).at(28, 194);
    // Anchored by its top left corner, so a longer description grows downwards and not into the
    // name above.
    details_->add<Label>(game.rules.skill.skillDesc(skill.lvl, skill.id, game.texts), 18)
        .tinted(kFontColor)
        .wrapped(246)
        .anchored(0, 1)
        .at(28, 174);
    details_->add<Label>(text("juesedengjidd", {{"lvl", game.rules.constant.heroLockLvl(skill.id)}}), 18)
        .tinted(kCyan)
        .at(kDetails.width / 2, 40);
}

}  // namespace shanhe
