/*
 * Shows the skills that cards carry in a list of five to a row, narrowed by class tabs and two
 * filters. Tabs, filters, changes of the force and the closing of the detail layer all end in
 * reloadSkills(), which rebuilds skills_ from the whole collection; the list draws from that
 * vector. A tap either makes the skill at once or opens a SkillManagerLayer, which locks the list
 * until close() removes the layer.
 */
#include "cards/SkillScene.h"

#include "cards/Badges.h"
#include "cards/ChoiceList.h"
#include "cards/Costs.h"
#include "cards/SkillManagerLayer.h"
#include "core/Events.h"
#include "core/Game.h"
#include "net/ServerLink.h"
#include "player/CostCheck.h"
#include "player/Force.h"
#include "player/Sorting.h"
#include "rules/Rules.h"
#include "ui/Frames.h"
#include "ui/Shelf.h"
#include "ui/Ui.h"
#include "widgets/ShardBar.h"
#include "widgets/SkillItem.h"

namespace shanhe {
namespace {

constexpr int kPerRow = 5;
constexpr float kStep = 172;
constexpr Size kIcon{158, 158};
// The position is the class number that reloadSkills() compares with skill.klass, with 0 for all,
// so the order must not change.
constexpr std::array kClasses{"quanbu", "wuli", "fashu", "xianzhi", "fuzhu"};
// The order matters to the filter: 0 is all, 1 not owned, 2 owned.
const std::vector<std::string> kOwnership{"quanbujineng", "weiyongyou", "yiyongyou"};
// After the first, each entry is both a text key and the value compared with skill.t, so its
// spelling has to match the skills' data.
const std::vector<std::string> kTriggers{"quanbushuxing", "jinchang", "beidong", "huihe", "wangyu"};

bool canCompose(const Game& game, const SkillInfo& skill) {
    return skill.cid <= 0 && isenough(game.rules.skill.calhecheng(skill.id), game.user, game.force, game.rules).ok;
}

/// The shards that the next step needs; 0 when there is none.
int shardsNeeded(const Game& game, const SkillInfo& skill) {
    const auto& rules = game.rules.skill;
    // The shards are read by position: first in the costs of making, second in the costs of
    // raising. A change in the order of either list would show the wrong count here.
    if (skill.cid <= 0) return static_cast<int>(rules.calhecheng(skill.id).front().count);
    // canshengji() is asked first, so no raising costs are worked out for a skill that cannot go
    // further.
    return rules.canshengji(skill.id, skill.lvl) ? static_cast<int>(rules.calshengji(skill.id, skill.lvl).at(1).count)
                                                 : 0;
}

}  // namespace

// The sheet loaded here is the one that addSkill() plays over a skill with enough shards.
SkillScene::SkillScene(Game& game, const Value&)
    : FeatureScene(game, "SkillScene", {.help = "gl_jn", .sheets = {"jineng_keshengji"}}), news_(game.bus) {
    engine().sound.stopEffects();
}

void SkillScene::layOut() {
    constexpr float kAbove = 142, kBelow = 70;
    const Size area{kStep * kPerRow, size().height - kAbove - kBelow};
    list_ = &add<TableView>(area).at(center().x, kBelow + area.height / 2).named("skills");
    // Two rows fill the list whatever the screen's height.
    showShelf(*list_, {.perRow = kPerRow,
                       .place = {kStep, area.height / 2},
                       .count = [this] { return skills_.size(); },
                       .add =
                           [this](Node& row, std::size_t item, Vec2 middle) {
                               addSkill(row, skills_[item], middle + Vec2{0, 22});
                           }});
    // reloadSkills() reads the lit tab and reloads list_, so the table and the tabs come before
    // it.
    addTabs();
    addFilters();
    reloadSkills();
    news_.on(event::kForceChanged, [this](const Value&) { reloadSkills(From::samePlace); });
}

void SkillScene::addTabs() {
    constexpr float kTabStep = 150;
    // Five tabs 150 apart are centred by starting two steps to the left, at -300, and ending at
    // +300.
    Vec2 place{center().x - 2 * kTabStep, size().height - 112};
    for (int klass = 0; const char* name : kClasses) {
        tabs_.add(add<Button>(game, tabLook()).titled(text(name), 22).at(place)).named(join("class", klass++));
        place.x += kTabStep;
    }
    // Tabs count from 1, so this lights the one for all classes.
    tabs_.light(1);
}

void SkillScene::addFilters() {
    const auto addFilter = [this](const char* name, float x, const std::vector<std::string>& keys,
                                  std::function<void(int)> pick) {
        std::vector<std::string> words;
        for (const std::string& key : keys) words.push_back(text(key));
        auto& button = add<Button>(game, plateLook(Plate::other, {150, 48})).titled(words.front());
        // The tap comes after addFilter() has returned, so the words and `pick` are captured by
        // copy; the button is a node of the scene and is held by reference. The list opens
        // upwards, as the button stands near the bottom edge.
        button.at(center().x + x, 36).named(name).onTap([this, &button, words, pick] {
            add<ChoiceList>(game, words, button.position(), ChoiceList::Way::up,
                            [this, &button, words, pick](int choice) {
                                button.titled(words[static_cast<std::size_t>(choice)]);
                                // The pick must set its field before reloadSkills() reads it.
                                pick(choice);
                                reloadSkills();
                            });
        });
    };
    // Choice 0 clears the filter, 1 gives false and 2 gives true, to be compared with whether the
    // skill has a cid.
    addFilter("ownership", -90, kOwnership,
              [this](int choice) { owned_ = choice ? std::optional(choice == 2) : std::nullopt; });
    addFilter("trigger", 90, kTriggers,
              [this](int choice) { trigger_ = choice ? kTriggers[static_cast<std::size_t>(choice)] : ""; });
}

void SkillScene::reloadSkills(From from) {
    // The first tab stands for all.
    const int klass = tabs_.lit() - 1;
    // The filters cut down skills_ itself, so each reload starts from the full collection;
    // otherwise a loosened filter could not bring skills back.
    skills_ = game.force.get_collec_skill_info();
    // A skill has to pass every active filter. Those of type "shoudong" are always left out.
    std::erase_if(skills_, [this, klass](const SkillInfo& skill) {
        return skill.t == "shoudong" || (klass && skill.klass != klass) || (!trigger_.empty() && skill.t != trigger_) ||
               (owned_ && *owned_ != (skill.cid > 0));
    });
    skills_ = globalSortSkills(std::move(skills_), game.rules);
    // The list's callbacks read skills_, so it is reloaded only after filtering and sorting are
    // done.
    from == From::start ? list_->reloadData() : list_->reloadDataInPos();
}

void SkillScene::addSkill(Node& row, const SkillInfo& skill, Vec2 place) {
    constexpr float kScale = 0.7f;
    // The callback holds a copy of the skill, since a reload replaces the vector that the
    // reference points into.
    auto& icon = row.add<SkillItem>(game, SKILL_BIG, skill, [this, skill](IconEvent event) {
        if (event == IconEvent::show) tapSkill(skill);
    });
    icon.scaled(kScale).at(place);
    if (skill.cid <= 0) icon.faded(0.6f).setGrey(true);
    addBadge(row, place + Vec2{62, 62}, HotSigns(game.tips, game.user, game.rules, game.switches).isHotSkill(skill.id),
             isNew(game, "SKILL", skill.id));
    row.add<Label>(text(join("skill_name_", skill.id)), 20)
        .tinted(kFontColor)
        .outlined(1, kBlack)
        .shrunkTo(kStep - 10)
        .at(place - Vec2{0, 92});

    const int needed = shardsNeeded(game, skill), held = game.force.getsm(skill.id);
    // A skill with no next step gets neither bar nor effect. With 12 shards of 20 only the bar is
    // drawn; from 20 on the effect plays, too.
    if (needed == 0) return;
    row.add<ShardBar>(held, needed).scaled(0.86f).at(place - Vec2{0, 113}).above(3);
    if (held >= needed) playForever(row, {"jineng_keshengji", 10, 0.1s}, place).named("ready");
}

// A second tap is ignored while the layer is open. A skill that can be made is made straight away,
// without opening its page.
void SkillScene::tapSkill(const SkillInfo& skill) {
    if (manager_) return;
    if (!canCompose(game, skill)) return open(skill);
    compose(*this, "force#skillhecheng", skill.id);
}

void SkillScene::open(const SkillInfo& skill) {
    // The list is locked while the layer covers it; close() must unlock it again.
    list_->setTouchEnabled(false);
    tellSeen(game, "SKILL", skill.id, "user#lockskill");
    manager_ = &add<SkillManagerLayer>(game, skill, [this](std::string_view event) {
        if (event == SkillManagerLayer::DELETE) close();
    });
}

void SkillScene::close() {
    if (!manager_) return;
    // manager_ is not reset by hand: tapSkill() relies on the Ref reading as empty once the layer
    // is gone.
    manager_->removeSelf();
    list_->setTouchEnabled(true);
    // The list keeps its place but is rebuilt, because the skill may have been raised in the
    // layer.
    reloadSkills(From::samePlace);
}

}  // namespace shanhe
