/*
 * Brings whoever can be fought into one form, a Rival with a description and a force, and lets
 * versus join two of them into a room's setup. rivalOf does this for players and lords, while
 * counterpartOf seeks an even opponent by changing a team's heroes and trying the result in quick
 * battles. levelled evens out a force before its team is made; evenOut works on a finished team
 * and has the form that counterpartOf takes as prepare. The second of a pair gets extra health, so
 * their order matters.
 */
#include "server/contests/Rivals.h"

#include <algorithm>
#include <cmath>
#include <set>
#include <stdexcept>

#include "rules/Rules.h"
#include "server/battle/Tryout.h"
#include "server/contests/Rooms.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

constexpr int kEvenLvl = 7, kEvenStar = 4, kEvenSkill = 5;

/// The same team with heroes replaced by others as rare, but for so many of a hundred.
Force otherHeroes(const Force& own, int kept, const Rules& rules, ink::Random& random) {
    Force force(rules);
    const int teamno = own.getAttackTeamNO();
    std::set<int> taken;
    for (const int cid : own.getTeamCard(teamno)) {
        auto card = *own.get_my_card_by_cid(cid);
        std::vector<int> choice;
        for (const int id : rules.card.ids()) {
            if (rules.card.getxiyoudu(id) == rules.card.getxiyoudu(card.id) && !taken.contains(id))
                choice.push_back(id);
        }
        // With kept at 0 every hero is drawn anew, at 70 about three in ten are. One who was
        // already drawn for an earlier place has to change in any case, or he would stand there
        // twice; he stays only when no hero as rare is left.
        if (!choice.empty() && (taken.contains(card.id) || random.between(1, 100) > kept))
            card.id = random.oneOf(choice);
        card.sid = rules.card.conf(card.id).sid;
        taken.insert(card.id);
        const auto* skill = own.get_my_skill_by_cid(card.scid);
        // The skill moves along only if checkSkillSuperposition has nothing against it beside the
        // hero's own. Otherwise scid becomes 0, so that the card names no skill which the new
        // force lacks.
        const bool isFit = skill && checkSkillSuperposition(rules.card.info(card).s1->id, skill->id).empty();
        if (isFit) force.addskill(*skill);
        if (!isFit) card.scid = 0;
        force.addcard(card);
    }
    for (const int cid : own.getTeamHeroSkill(teamno)) {
        if (const auto* skill = own.get_my_skill_by_cid(cid)) force.addskill(*skill);
    }
    for (const int cid : own.getTeamEqup(teamno)) {
        if (const auto* equp = own.get_my_equp_by_cid(cid)) force.addequp(*equp);
    }
    force.setattack(teamno);
    force.setteamcards(teamno, own.getTeamCard(teamno));
    force.setteamheroskill(teamno, own.getTeamHeroSkill(teamno));
    force.setteamequps(teamno, own.getTeamEqup(teamno));
    return force;
}

constexpr int kTryouts = 60;

Team teamOf(const Force& force, int lvl, const Rules& rules, void (*prepare)(Team&)) {
    auto team = makeTeam(force, 1, lvl, rules);
    if (prepare) prepare(team);
    return team;
}

/// How many of some quick battles the first team wins, moving first in every other.
int victories(const Team& first, const Team& second, const Rules& rules) {
    int won = 0;
    for (int i = 0; i < kTryouts; ++i) {
        // Each team sits second, with the extra health, in 30 of the 60 battles, so equal teams
        // win about 30 each. The pair is copied afresh every time, or the health would add up.
        const bool isTurned = i % 2 == 1;
        std::array teams{isTurned ? second : first, isTurned ? first : second};
        favourSecond(teams, rules);
        Battle battle(teams, rules.skill, ink::Random(), false);
        playOut(battle);
        won += battle.winner() == (isTurned ? 2 : 1);
    }
    return won;
}

}  // namespace

void favourSecond(std::array<Team, 2>& teams, const Rules& rules) {
    auto& lord = teams[1].lord;
    // With the constant at 20, a lord of 1000 gets 1200 and starts at full health. A second call
    // would add to that again, so use it once for each pair.
    lord.hp = lord.hpMax += lord.hpMax * rules.constant.integer("PVP_BLOOD_ADD") / 100;
}

Rival rivalOf(const Player& player) {
    return {.player = &player,
            .who = Value::map({{"uid", player.userinfo["userid"]},
                               {"serverid", player.server},
                               {"nickname", player.nickname()},
                               {"avatar", player.userinfo["avatar"]},
                               {"lvl", player.userinfo["lvl"]}}),
            .force = player.force};
}

Rival rivalOf(const Neighbour& neighbour, const Rules& rules) {
    return {.who = Value::map({{"uid", neighbour.uid},
                               {"serverid", kServers[0].id},
                               {"nickname", neighbour.nickname},
                               {"avatar", neighbour.avatar},
                               {"lvl", neighbour.lvl}}),
            .force = neighbourForce(neighbour, rules)};
}

Rival rivalOf(const World& world, const std::string& uid) {
    if (const int number = neighbourNumber(uid)) return rivalOf(neighbour(number, world.rules), world.rules);
    if (const auto* player = world.players.byId(uid)) return rivalOf(*player);
    // He has deleted his account, but a match awaits him: the computer's last lord takes his place.
    auto substitute = rivalOf(neighbour(kNeighbours, world.rules), world.rules);
    // The match still goes by the userid it was arranged with, while name, level and team are the
    // last lord's.
    substitute.who.set("uid", uid);
    return substitute;
}

Value uinfoOf(const World& world, const std::string& uid) {
    auto rival = rivalOf(world, uid);
    return rival.who.set("zhanli",
                         rival.force.get_team_zhanli(rival.who["lvl"].toInt(), rival.force.getAttackTeamNO()));
}

Rival counterpartOf(const Rival& own, const Rules& rules, ink::Random& random, void (*prepare)(Team&)) {
    constexpr int kCandidates = 8;
    auto rival = rivalOf(neighbour(random.between(1, kNeighbours), rules), rules);
    // Old accounts may still attack with an empty team, which nobody is like.
    if (own.force.getTeamCard(own.force.getAttackTeamNO()).empty()) return rival;
    // No result can be 60 away from 30 wins, so the first candidate always replaces the lord's own
    // force.
    int least = kTryouts;
    // A difference of 4 ends the search: 26 to 34 wins of 60 are even enough. Otherwise all eight
    // candidates are tried and the closest is kept.
    for (int i = 0; i < kCandidates && least > kTryouts / 15; ++i) {
        // An unusual team finds its match only among those like it.
        auto force = otherHeroes(own.force, 80 * i / kCandidates, rules, random);
        const int won = victories(teamOf(own.force, own.who["lvl"].toInt(), rules, prepare),
                                  teamOf(force, own.who["lvl"].toInt(), rules, prepare), rules);
        if (std::abs(won - kTryouts / 2) >= least) continue;
        least = std::abs(won - kTryouts / 2);
        rival.force = std::move(force);
    }
    const auto& team = rival.force.getTeamCard(rival.force.getAttackTeamNO());
    // He keeps the lord's name and userid. The team has a front because heroes are replaced one
    // for one in a team that wasn't empty.
    rival.who.set("lvl", own.who["lvl"]).set("avatar", rival.force.get_my_card_by_cid(team.front())->id);
    return rival;
}

Force levelled(const Force& force, const Rules& rules) {
    Force even = force;
    const int teamno = force.getAttackTeamNO();
    for (const int cid : force.getTeamCard(teamno)) {
        auto card = *force.get_my_card_by_cid(cid);
        card.lvl = kEvenLvl;
        card.star = kEvenStar;
        even.addcard(card);
    }
    // All skills are set, not just the team's, and weaker ones are raised as well.
    for (auto [cid, skill] : force.getallskills()) {
        skill.lvl = std::min(kEvenSkill, rules.skill.getlimitlvl());
        even.addskill(skill);
    }
    even.setteamequps(teamno, {0, 0, 0});
    even.setteamtokens(teamno, {});
    even.setteamtokenlvls(teamno, {});
    even.setteammedal(teamno, {});
    return even;
}

void evenOut(Team& team) {
    // Health times attack, as the middle of all heroes has it at that level.
    constexpr double kWorth = 1600.0 * 640;
    for (auto& card : team.cards) {
        // 800 health and 320 attack make 256,000, a quarter of kWorth, so share is 2 and the hero
        // gets 1600 and 640. The proportion between the two stays. Neither may be 0, as the
        // product is a divisor.
        const double share = std::sqrt(kWorth / (static_cast<double>(card.hp) * card.attack));
        card.hp = card.hpBase = card.hpMax = static_cast<int>(card.hp * share);
        card.attack = card.attackOrigin = static_cast<int>(card.attack * share);
    }
}

Room::Setup versus(const std::string& header, const std::array<Rival, 2>& rivals, const Rules& rules) {
    Room::Setup setup{.header = header,
                      .teams = {},
                      .playerheros = Value::list(),
                      .isLive = true,
                      .carelessness = std::max(rivals[0].carelessness, rivals[1].carelessness),
                      .about = Value::list()};
    for (std::size_t i = 0; i < rivals.size(); ++i) {
        // These names take Rival's fields in their order, so a field added or moved there needs a
        // change here.
        const auto& [player, who, force, carelessness] = rivals[i];
        const int lvl = who["lvl"].toInt();
        setup.teams[i] = makeTeam(force, who["avatar"].toInt(), lvl, rules);
        setup.forces[i] = fightingForce(force, rules);
        setup.playerheros.add(Value::map({{"avatar", who["avatar"]}, {"nickname", who["nickname"]}, {"lvl", lvl}}));
        auto about = who;
        // The first rival becomes about[1] and the second about[2], which matchSteps and keepMatch
        // read as chairs 1 and 2.
        setup.about.add(about.set("zhanli", force.get_team_zhanli(lvl, force.getAttackTeamNO())));
    }
    favourSecond(setup.teams, rules);
    return setup;
}

}  // namespace shanhe::server
