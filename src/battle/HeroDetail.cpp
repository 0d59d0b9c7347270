/*
 * Shows one side's lord over the running battle: name, level and health, then three rows of
 * skills, three of equipment and a line for the set bonus. The constructor fills the frame from
 * top to bottom out of the board's data for that chair. Only the health is read again afterwards;
 * the rest stays as it was on opening. The layer refers to the scene's board, so it must not
 * outlive the scene.
 */
#include "battle/HeroDetail.h"

#include "battle/FightingScene.h"
#include "core/Game.h"
#include "core/Texts.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "ui/FitText.h"
#include "ui/Ui.h"
#include "widgets/EquipmentItem.h"
#include "widgets/SkillItem.h"

namespace shanhe {
namespace {

constexpr Size kFrame{325, 630};
constexpr int kRows = 3;
// Rows are set downwards from these heights: skills at 494, 412 and 330, equipment from 330 on at
// 248, 166 and 84.
constexpr float kRow = 82, kSkills = 576, kEquips = kSkills - kRows * kRow;

/// Tenths of a per cent in their shortest form.
std::string percent(int tenths) {
    // 125 gives "12.5%" and 120 gives "12%". Meant for zero and above, since the remainder of a
    // negative number would bring its own sign.
    return join(tenths / 10, tenths % 10 == 0 ? "" : join(".", tenths % 10), "%");
}

}  // namespace

// held_ keeps what drag.hold() returned for as long as the layer exists.
HeroDetail::HeroDetail(FightingScene& fight, int chair)
    : Layer(fight.game), frame_(add<NineSlice>("fb_bordDi2.png", kFrame)), held_(fight.drag.hold()) {
    dim({10, 10, 10, 130}).above(zorder::fight::kHeroInfo).named("herodetail");
    const bool own = fight.board.isPlayer(chair);
    // Half the frame is 315, so 320 leaves a margin of 5 at the bottom for the player and at the
    // top for the other side.
    frame_.setPosition({center().x - 170, own ? 320 : size().height - 320});
    addWords(fight, chair);
    addSkills(fight.board.dataFight[chair].hero);
    addEquips(fight.board.dataFight[chair].force);
    addSuit(fight.board.dataFight[chair].force);
    TouchListener touch;
    // A touch anywhere closes the layer, also one on the frame itself.
    touch.began = [this](const Touch&) {
        remove();
        return true;
    };
    setTouch(std::move(touch));
}

Label& HeroDetail::addLine(const std::string& words, float size, Vec2 at, float width) {
    return frame_.add<Label>(words, size).tinted(kFontColor).anchored(0, 0.5f).shrunkTo(width).at(at);
}

void HeroDetail::addWords(const FightingScene& fight, int chair) {
    const SideData& side = fight.board.dataFight[chair];
    // The room's nickname comes first, then the side's own name, then the user's nickname or the
    // lord's card name. A lone "-" counts as a name and is replaced only at the end.
    std::string nickname = fight.start.playerheros[chair]["nickname"].text(side.name);
    // The computer's lords are known by their card.
    if (nickname.empty())
        nickname = fight.board.isPlayer(chair) ? game.user.nickname : text(join("card_name_", side.hero.id));
    if (nickname == "-") nickname = text("wumingzhugong");
    const std::string level = fight.room.isRanked ? text("pwzsdj") : text("dengjishu", {{"lvl", side.hero.lvl}});
    addLine(text("nichengdq", {{"nickname", nickname}}), 18, {44, 596}, 250);
    addLine(text("zhugongdengjidq", {{"lvl", level}}), 18, {44, 573}, 250);
    // The battle goes on meanwhile.
    auto& health = addLine("", 18, {44, 550}, 250);
    // `lord` refers to the board's slot, not to the card in it, so a lord who enters while the
    // layer is open is picked up. Until then the values come from the side's data.
    const auto show = [this, &health, &side, &lord = fight.board.controls[chair].hero] {
        const int now = lord ? lord->getCardData().hp : side.hero.hp;
        const int most = lord ? lord->getCardData().hpMax : side.hero.hpMax;
        health.setText(text("zhugongxieliangdq", {{"cur", now}, {"total", most}}));
    };
    // Called once directly so that the line isn't empty before the first tick.
    show();
    every(0s, show);
}

Node& HeroDetail::addRow(float y) {
    return frame_.add<Sprite>("xq_fumohuifight.png").at(kFrame.width / 2, y);
}

void HeroDetail::leaveEmpty(Node& row, const char* words) {
    row.setOpacity(0.5f);
    row.add<Label>(text(words), 16).tinted(kFontColor).at(row.box().center());
}

// The heading shrinks to one line of 200; the effect is fitted into a box of 204 by 44 and hangs
// from its top, so short texts stay close below the name.
void HeroDetail::describe(Node& row, const std::string& heading, const std::string& name, const std::string& effect) {
    row.add<Label>(heading + name, 17).tinted({243, 210, 79}).anchored(0, 0.5f).shrunkTo(200).at(80, 62);
    fitText(row.add<Label>(effect, 14).tinted(kFontColor), {204, 44}).anchored(0, 1).at(80, 51);
}

void HeroDetail::addSkills(const Lord& hero) {
    const SkillRules& rules = game.rules.skill;
    for (int slot = 0; slot < kRows; ++slot) {
        Node& row = addRow(kSkills - kRow * static_cast<float>(slot + 1));
        const auto place = static_cast<std::size_t>(slot);
        // Both a short list and an id of 0 mean an empty slot, and the row is drawn all the same.
        if (place >= hero.skills.size() || hero.skills[place].id == 0) {
            leaveEmpty(row, "zanwuyingxiongji");
            continue;
        }
        // Bound by the order of the members: a change of that order in the skill's struct would
        // silently swap the values here.
        const auto& [times, id, lvl, lock] = hero.skills[place];
        describe(row, text("tianfuji") + ":", text(join("skill_name_", id)), rules.skillDesc(lvl, id, game.texts));
        // The icon is looked up by the skill's base id, name and description by its own.
        row.add<SkillItem>(game, SKILL_LIU, rules.info(rules.base(id))).scaled(0.7f).at(42, 41);
    }
}

void HeroDetail::addEquips(const Force& force) {
    const auto& equips = force.getTeamEqup(force.getAttackTeamNO());
    for (int slot = 0; slot < kRows; ++slot) {
        Node& row = addRow(kEquips - kRow * static_cast<float>(slot + 1));
        const auto place = static_cast<std::size_t>(slot);
        // A slot beyond the team's list gets 0, and like a cid that the force doesn't own it ends
        // as an empty row.
        const int cid = place < equips.size() ? equips[place] : 0;
        if (!force.get_my_equp_by_cid(cid)) {
            leaveEmpty(row, "zanwuzhuangbei");
            continue;
        }
        const EqupInfo equip = force.getEqupInfoByCID(cid);
        describe(row, "", text(join("equp_name_", equip.id)),
                 game.rules.equp.getEqpDesc(equip.star, equip.id, game.texts));
        row.add<EquipmentItem>(game, EQUP_LIU, equip).scaled(0.7f).at(42, 41);
    }
}

// Adds up the health bonus of the worn pieces in tenths of a per cent and keeps the single shares
// as text. Pieces with 125 and 120 give "12.5%+12%" and a sum of 24.5%.
void HeroDetail::addSuit(const Force& force) {
    std::vector<int> ids;
    std::string parts;
    int sum = 0;
    for (const int cid : force.getTeamEqup(force.getAttackTeamNO())) {
        const auto* equip = force.get_my_equp_by_cid(cid);
        // Empty or unknown slots count neither for the sum nor for the check of the set.
        if (!equip) continue;
        const int health = game.rules.equp.caltaoaddUpgrade(equip->id, equip->star).hh;
        ids.push_back(equip->id);
        parts += (parts.empty() ? "" : "+") + percent(health);
        sum += health;
    }
    // The sum is shown only when the pieces form a set; otherwise, as with no equipment at all, a
    // fixed text takes its place.
    const bool isSuit = !ids.empty() && EqupRules::istaozhuang(ids);
    addLine(isSuit ? join(text("taozhuangyingxingjc"), percent(sum), "(", parts, ")") : text("taozhuangyingxingjc1"),
            14, {44, 32}, 260);
}

}  // namespace shanhe
