/*
 * Builds a new role from nothing, either with a beginner's modest means or with nearly everything
 * for a rich one. begin fills the force first, forms a team from it, and takes the avatar from
 * that team; then come the user's fields, the campaign, the tutorial and a welcome mail. The add
 * helpers number what they add by the size of the collection, so they rely on a force that has
 * been empty and has just grown. Userids come from a separate counter in shared state, which the
 * caller asks before begin.
 */
#include "server/goods/NewPlayer.h"

#include <algorithm>

#include "core/Switches.h"
#include "player/Tutorial.h"
#include "rules/Rules.h"
#include "server/battle/Lineup.h"
#include "server/world/Chatter.h"
#include "server/world/Words.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

constexpr int kTeam = 1;
constexpr int kTokensOfALevel = 6;

void fillLine(DungeonLine& line, const StageLine& stages, int star, int chest) {
    for (const auto& stage : stages.stages()) {
        line.set_star(stage.dg, stage.xg, star);
        for (const int box : {1, 2}) {
            // Chests are kept per chapter under keys such as "s3-2", the second chest of chapter
            // 3. Each stage of a chapter writes the same value again, which changes nothing.
            if (!stages.chest(stage.dg, box).empty())
                line.set("s" + std::to_string(stage.dg) + "-" + std::to_string(box), chest);
        }
    }
}

void addCard(Force& force, const Rules& rules, int id, int lvl, int star) {
    auto card = rules.card.base(id);
    // The size is read before the card is added, so the first card gets cid 1, and numbers stay
    // unique while nothing is removed.
    card.cid = static_cast<int>(force.getallcards().size()) + 1;
    card.lvl = lvl;
    card.star = star;
    force.addcard(card);
}

void addSkill(Force& force, const Rules& rules, int id, int lvl) {
    auto skill = rules.skill.baselvl(id, lvl);
    skill.cid = static_cast<int>(force.getallskills().size()) + 1;
    force.addskill(skill);
}

void addEqup(Force& force, const Rules& rules, int id, int star) {
    auto equp = rules.equp.base(id);
    equp.cid = static_cast<int>(force.getallequps().size()) + 1;
    equp.star = star;
    force.addequp(equp);
}

void addTokens(Force& force, int highest, int count) {
    for (int lvl = 1; lvl <= highest; ++lvl) {
        for (int i = 0; i < count; ++i) {
            // With a highest level of 3 and a count of 2, an empty force gets cids 1 to 6 for
            // levels 1, 1, 2, 2, 3 and 3.
            force.addtoken({.cid = static_cast<int>(force.getalltokens().size()) + 1, .lvl = lvl, .canuse = true});
        }
    }
}

void addMedals(Force& force, const Rules& rules, bool highest) {
    for (int id = 1; id <= 15; ++id) {
        // The last threshold of the medal is taken as its count, and the level is worked out from
        // it, so that the two agree.
        const int count = highest ? rules.medal.shengjicost(id).back() : 0;
        force.addmedal({.cid = id, .id = id, .lvl = rules.medal.callvl(id, count), .count = count});
    }
}

/// One common and two rare heroes of each kingdom, and what goes with them. The first legendary one is still to come.
void giveBeginnings(Force& force, const Rules& rules) {
    for (int kingdom = 1; kingdom <= 4; ++kingdom) {
        // Indexed by rarity and renewed for each kingdom: none of rarity 0, one of rarity 1, two
        // of rarity 2. With enough cards in the rules this makes 12 in the end.
        int wanted[] = {0, 1, 2};
        for (const int id : rules.card.ids()) {
            const int rarity = rules.card.getxiyoudu(id);
            // The bound has to be tested before wanted is read, since rarities of 3 and more lie
            // beyond the array.
            if (rules.card.getprofession(id) != kingdom || rarity >= static_cast<int>(std::size(wanted)) ||
                wanted[rarity] == 0)
                continue;
            --wanted[rarity];
            addCard(force, rules, id, 1, 0);
            force.sethun(id, 10 * rarity);
        }
    }
    for (const auto& [id, skill] : rules.skill.data()) {
        // Takes the first eight skills that fit, in the order of the rules. The count works
        // because the force had no skills before.
        if (force.getallskills().size() == 8) break;
        if (skill.xiyoudu > 2 || skill.profession == kProfessionNpc || rules.skill.isheroskill(id)) continue;
        addSkill(force, rules, id, 1);
        force.setsm(id, 10);
    }
    for (const int id : {1, 2, 3}) {
        addEqup(force, rules, id, 0);
        force.setem(id, 20);
    }
    addTokens(force, 3, 2);
    addMedals(force, rules, false);
}

void giveEverything(Force& force, const Rules& rules) {
    for (const int id : rules.card.ids()) {
        // Some are left to be raised.
        const bool done = id % 3 != 0;
        // Card 10 is raised to the limits, while card 9 stays at level 9 with 9 % 7 = 2 stars.
        addCard(force, rules, id, done ? CardRules::getlimitlvl() : 9, done ? CardRules::getlimitstar() : id % 7);
        force.sethun(id, 500);
    }
    for (const auto& [id, skill] : rules.skill.data()) {
        if (skill.profession == kProfessionNpc) continue;
        addSkill(force, rules, id, id % 3 != 0 ? SkillRules::getlimitlvl() : 5);
        force.setsm(id, 500);
    }
    for (const auto& [id, equp] : rules.equp.data()) {
        // The first six are complete; after them id 7 gets 2 stars and id 10 none.
        addEqup(force, rules, id, id <= 6 ? EqupRules::kHighestStar : id % 5);
        force.setem(id, 1000);
    }
    addTokens(force, TokenRules::kMaxLvl, kTokensOfALevel);
    addMedals(force, rules, true);
}

}  // namespace

void begin(Player& player, const NewPlayer& how, const Rules& rules) {
    const int lvl = how.rich ? rules.constant.integer("MAX_USER_LVL") : 1;
    if (how.rich) {
        giveEverything(player.force, rules);
    } else {
        giveBeginnings(player.force, rules);
    }
    // The team can be formed only from cards that the force already holds, so this follows the
    // giving.
    formTeam(player.force, rules, {.teamno = kTeam, .lvl = lvl});

    // The team holds cids, which number the player's own cards, while the avatar is the card's id
    // in the rules; hence the lookup.
    const int avatar = player.force.get_my_card_by_cid(player.force.getTeamCard(kTeam).front())->id;
    // This replaces userinfo as a whole, so the purse has to be filled afterwards. The
    // registration time also fixes the week of the newcomers' event.
    player.userinfo = Value::map({{"userid", how.userid},
                                  {"nickname", how.nickname},
                                  {"qudao", how.qudao},
                                  {"avatar", avatar},
                                  {"regtime", how.now},
                                  {"lastlogin", how.now},
                                  {"lvl", lvl},
                                  {"exp", 0},
                                  {"vip", how.rich ? rules.constant.integer("MAX_VIP_LVL") : 0},
                                  {"vipexp", 0},
                                  {"tiliend", how.now},
                                  {"fujiatili", how.rich ? 1000 : 0},
                                  {"bpid", 0},
                                  {"hidevip", 0},
                                  {"cardlimit", 5}});
    // Amounts for a common and a rich beginning; a new currency needs one row here.
    static constexpr struct {
        const char* field;
        int common, rich;
    } kPurse[] = {
        {"yuanbao", 500, 1000000}, {"coin", 10000, 100000000}, {"jianghun", 1000, 10000000}, {"kawanneng", 20, 10000},
        {"jiwanneng", 20, 10000},  {"kaquan", 10, 1000},       {"jinengquan", 5, 1000},      {"ttbi", 0, 100000},
        {"pvpcoin", 0, 100000},    {"yuanzhengbi", 0, 100000}, {"gongxian", 0, 100000},      {"tianshu", 0, 1000},
        {"jinjiedan", 0, 100000},  {"tianmingshi", 0, 1000},   {"xiaohaoyuanbao", 0, 5000},  {"xiaohaohunling", 0, 0},
        {"hunling", 0, 100000},    {"hunlingbuy", 0, 10},      {"hunlingreq", 0, 0},
    };
    for (const auto& [field, common, rich] : kPurse) player.userinfo.set(field, how.rich ? rich : common);

    // A common player gets -1 for stages and chests alike, which the lessons don't take for a
    // victory, since they ask for more than 0 stars.
    const int star = how.rich ? 7 : -1;
    const int chest = how.rich ? 1 : -1;
    fillLine(player.campaign.fuben, rules.stages.fuben, star, chest);
    fillLine(player.campaign.jyfuben, rules.stages.jyfuben, star, chest);
    fillLine(player.campaign.zwfuben, rules.stages.zwfuben, star, chest);
    fillLine(player.campaign.tutfuben, rules.stages.tutfuben, star, chest);
    const Switches switches;
    Tutorial tutorial(switches);
    tutorial.init();
    // A common player starts with the flags that the tutorial itself sets up; for a rich one each
    // step counts as passed, so nothing is taught.
    for (const auto& [step, value] : tutorial.flags()) player.tutinfo[step] = how.rich ? 1 : value;
    // Rich and common players get the same mail, on top of their purse.
    sendMail(player, how.now, words("welcome"), {{.kind = "coin", .count = 2000}, {.kind = "kaquan", .count = 1}});
}

std::int64_t latestUserid(Action& action) {
    // The kept number guards the ids of players who have gone: with 40 kept and 38 the highest
    // among the players, the result is 40 and the next new userid 41.
    const auto latest =
        std::max(action.world.shared["userids"]["last"].integer(), action.world.players.highestUserid());
    action.edit("userids") = Value::map({{"last", latest}});
    return latest;
}

std::int64_t newUserid(Action& action) {
    const auto userid = latestUserid(action) + 1;
    // Storing the new number at once keeps it from being given again, even if no player is ever
    // made with it.
    action.edit("userids").set("last", userid);
    return userid;
}

}  // namespace shanhe::server
