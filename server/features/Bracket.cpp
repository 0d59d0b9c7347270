/*
 * Plays the championship's final: eight games in three rounds between the best eight of a week.
 * The clock calls run, which seats them, opens each game when its round begins and looks in on it
 * until it is over; decide then notes the winner and moves both players on, and after the last two
 * games honour gives the prizes. What must last lies in the shared state, where winneruid marks a
 * finished game. Open rooms and waiting times live in places, and a game whose room is gone is
 * started anew.
 */
#include <algorithm>
#include <array>

#include "base/Log.h"
#include "rules/Rules.h"
#include "server/battle/Tryout.h"
#include "server/contests/Championship.h"
#include "server/contests/MatchReplays.h"
#include "server/features/Matching.h"
#include "server/goods/Chests.h"
#include "server/goods/Deeds.h"
#include "server/kept/ReplayFiles.h"
#include "server/world/Chatter.h"
#include "server/world/Refusals.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

// These names serve more than once: kPanel is also part of the replays' names, kShared names the
// clockwork as well as the state, and kPoints is both a panel and the key of each player's record.
constexpr char kPanel[] = "pvpfinal";
constexpr char kShared[] = "championship";
constexpr char kPoints[] = "pvpscore";
constexpr int kGames = 8;
// Both belong to the third round, and honour needs the results of both.
constexpr int kThird = 7, kFinal = 8;
constexpr int kAwaited = 2024;

/// A game's round, and where its players go.
struct Game {
    int round;
    // Game 0 means that the player goes nowhere. A loser takes the seat with the winner's number,
    // only in another game.
    int winnerTo, winnerSeat;
    int loserTo = 0;
};
// The winners of games 1 and 4 meet in game 5, those of 2 and 3 in game 6. Game 5 sends its winner
// to seat 1 of the final and its loser to seat 1 of game 7; game 6 fills both second seats.
// Numbers must rise from round to round, for run goes through them in this order.
constexpr std::array<Game, kGames> kBracket{
    {{1, 5, 1}, {1, 6, 1}, {1, 6, 2}, {1, 5, 2}, {2, 8, 1, 7}, {2, 8, 2, 7}, {3, 0, 0}, {3, 0, 0}}};
/// Who meets in the first round, so that the best two can meet only in the final.
constexpr std::array<std::array<int, 2>, 4> kSeeds{{{1, 8}, {2, 7}, {3, 6}, {4, 5}}};

// The name holds no week, so a game asks for the same name in each championship.
std::string replayOf(int game) {
    return ink::join(kPanel, '-', game);
}

// For reading. Whoever changes the state goes through action.edit.
const Value& stateOf(const World& world) {
    return world.shared[kShared];
}

/// Closes the championship's panels so that they open anew.
void refreshPanels(Action& action) {
    for (const auto& [player, panel] : action.world.places.panels) {
        if (panel == kPanel || panel == kPoints)
            action.tell(*player, Value::map({{"name", "pvpfinalupdate"}, {"data", Value::map()}}));
    }
}

/// `places` are those that several share, as "5-8".
void reward(Action& action, const std::string& uid, const char* letter, const char* rows, int place,
            const char* places = nullptr) {
    // A lord of the computer isn't among the players and gets no mail. The bonus goes by place
    // alone: with 5 and "5-8" the row for place 5 is paid, and the mail names the whole range.
    const auto* player = action.world.players.byId(uid);
    const auto& rules = action.world.rules;
    const auto bonus = rewardFor(rules.table("pvpfinalbonus")[rows], place);
    if (!player || bonus.empty()) return;
    sendMail(
        action.edit(*player), action.now(),
        Value::map({{"tempno", rules.constant["MAIL_INDEX"][letter]}, {"rank", places ? Value(places) : Value(place)}}),
        bonus);
}

/// What a wrong clock has done too early is done again.
bool hasHappened(const Value& moment, std::int64_t now) {
    return moment.integer() != 0 && !isFromWrongClock(moment.integer(), now);
}

/// The points are final: everybody gets his reward, and the best eight their seats.
void seat(Action& action, const ChampionshipWeek& week) {
    // The seeds below pick from this list without asking how long it is, so it must hold at least
    // eight.
    const auto all = byPoints(action.world, week);
    for (std::size_t place = 0; place < all.size(); ++place) {
        const auto& [points, uid] = all[place];
        const auto* player = action.world.players.byId(uid);
        // Each player bears his own mark, so counting the same week again pays nobody twice. Who
        // has no points is marked too, but gets nothing.
        if (!player || hasHappened(player->records[kPoints]["counted"], action.now())) continue;
        action.edit(*player).records.child(kPoints).set("counted", action.now());
        if (points > 0) reward(action, uid, "PVP_SCORE", "scorebonus", static_cast<int>(place) + 1);
    }
    // The new games replace the old ones whole, and with them their winners. Games 5 to 8 are
    // missing until decide sends somebody there.
    auto games = Value::map();
    auto best = Value::list();
    for (int game = 1; game <= static_cast<int>(kSeeds.size()); ++game) {
        auto players = Value::list();
        for (const int seed : kSeeds[static_cast<std::size_t>(game - 1)])
            players.add(uinfoOf(action.world, all[static_cast<std::size_t>(seed - 1)].second));
        games.set(game, Value::map({{"players", std::move(players)}}));
    }
    for (std::size_t place = 0; place < 3; ++place) best.add(uinfoOf(action.world, all[place].second));
    // Three fields are replaced, and the titles under champions outlast the week.
    action.edit(kShared).set("week", week.monday()).set("seated", action.now()).set("games", std::move(games));
    // Rooms and waiting times are filed by game number or player, without a week, so leftovers
    // would be taken for those of the new games.
    action.places().games.clear();
    action.places().awaited.clear();
    announce(action, "PVPSCORE_NOTIFY", Value::list({Value::map({{"tp", "end"}, {"uids", std::move(best)}})}));
    refreshPanels(action);
}

void honour(Action& action) {
    auto& state = action.edit(kShared);
    const auto podium = [&](int game, bool isWinner) {
        const auto& played = state["games"][game];
        const auto& players = played["players"];
        // Picks the first seat when its player's having won is what was asked for. If seat 2 won,
        // asking for the winner gives seat 2, and asking for the loser gives seat 1.
        return (players[1]["uid"] == played["winneruid"]) == isWinner ? players[1] : players[2];
    };
    const std::array places{podium(kFinal, true), podium(kFinal, false), podium(kThird, true), podium(kThird, false)};
    for (std::size_t place = 0; place < places.size(); ++place)
        reward(action, places[place]["uid"].text(), "PVP_FINAL", "finalbonus", static_cast<int>(place) + 1);
    // Whoever lost in the first round has no further game, so these four share places five to
    // eight.
    for (int game = 1; game <= static_cast<int>(kSeeds.size()); ++game) {
        state["games"][game]["players"].each([&](auto&, const Value& player) {
            if (player["uid"] != state["games"][game]["winneruid"])
                reward(action, player["uid"].text(), "PVP_FINAL", "finalbonus", 5, "5-8");
        });
    }
    auto& champions = state.child("champions");
    const Value::Key champion(places[0]["uid"].text());
    // Titles add up over the weeks, those of the computer's lords included. famous reads them.
    champions.set(champion, champions[champion].integer() + 1);
    announce(action, "QUNXIONGZHULU_TOP_THREE", Value::list({places[0], places[1], places[2]}));
}

// The winner is a chair, 1 or 2, and must match the order of the game's players.
void decide(Action& action, int number, int winner) {
    auto& games = action.edit(kShared).child("games");
    auto& game = games.child(number);
    // A copy, because both players are still needed while later games are being changed.
    const auto players = game["players"];
    game.set("winneruid", players[winner]["uid"]);
    const auto& way = kBracket[static_cast<std::size_t>(number - 1)];
    const auto move = [&](int to, int seat, const Value& player) {
        if (to == 0) return;
        auto& next = games.child(to);
        // The first to arrive brings two empty seats along, as either game before may end first.
        // run waits until both seats hold a uid.
        auto seats = next["players"].isNil() ? Value::list({Value::map(), Value::map()}) : next["players"];
        next.set("players", seats.set(seat, player));
    };
    move(way.winnerTo, way.winnerSeat, players[winner]);
    move(way.loserTo, way.winnerSeat, players[otherChair(winner)]);
    // Games 7 and 8 can end in either order, and whichever comes second sets off the prizes. As
    // run passes over decided games, that happens once.
    if (games[kThird].has("winneruid") && games[kFinal].has("winneruid")) honour(action);
    refreshPanels(action);
}

bool mayPlay(const World& world, const Player& player) {
    return hasArrived(world, player) && !isFighting(world, player);
}

/// Whether the game waits until a player has come back, or has fought another battle to its end and seen that. Who
/// fights is told once. Nobody is waited for long.
bool awaits(Action& action, const Player& player) {
    constexpr int kPatience = 5 * 60;
    const bool isThere = mayPlay(action.world, player) && sawItsEnd(action.world, player);
    // Forgotten with the server: who closed both is waited for anew.
    auto& awaited = action.places().awaited[&player];
    // missedAt is the last look at which he was missing, or 0 while he is there. Missed at 100 and
    // again at 110, he has used up 10 seconds; if he returns and is missed again at 200, that look
    // adds nothing and the count goes on from 10. So coming and going doesn't renew his five
    // minutes.
    const auto before = std::exchange(awaited.missedAt, isThere ? 0 : action.now());
    if (isThere) return false;
    if (before > 0) awaited.time += action.now() - before;
    if (isFighting(action.world, player) && !std::exchange(awaited.isTold, true))
        action.tell(player, Value::map({{"name", "pvpfinal#await"}, {"data", Value::map({{"err", kAwaited}})}}));
    // False from 300 seconds on, although he is still missing: the game then starts without him.
    return awaited.time < kPatience;
}

/// Who is away or busy for too long lets the computer play for him. None while the game waits.
std::optional<std::array<Rival, 2>> rivalsOf(Action& action, const Value& players) {
    std::array rivals{rivalOf(action.world, players[1]["uid"].text()), rivalOf(action.world, players[2]["uid"].text())};
    bool isWaiting = false;
    // Both are asked even if the first is missing, so that the time of both runs and both are
    // told.
    for (auto& rival : rivals) {
        if (rival.player && awaits(action, *rival.player)) isWaiting = true;
    }
    if (isWaiting) return {};
    for (auto& rival : rivals) {
        // Erased only when the game can begin, so each player has his full patience again in the
        // next one. This must come before the pointer is cleared, since that is the key.
        action.places().awaited.erase(rival.player);
        // Without a player the chair falls to the computer, but who and force stay, so it plays
        // his own team under his name.
        if (rival.player && !mayPlay(action.world, *rival.player)) rival.player = nullptr;
    }
    // Whoever meets a lord of the computer meets a team that he can beat.
    for (std::size_t i = 0; i < rivals.size(); ++i) {
        Rival& lord = rivals[1 - i];
        // Holds for a player who is really there and faces a lord of the computer. If he is
        // represented himself, the lord keeps his own team.
        if (!rivals[i].player || !neighbourNumber(lord.who["uid"].text())) continue;
        const Rival match = counterpartOf(rivals[i], action.world.rules, action.world.random);
        lord.force = match.force;
        // His health goes with his level.
        lord.who.set("lvl", match.who["lvl"]);
    }
    return rivals;
}

void play(Action& action, int number, const Value& game) {
    const auto found = action.world.places.games.find(number);
    if (found == action.world.places.games.end()) {
        const auto rivals = rivalsOf(action, game["players"]);
        // Nothing has been changed in the state, so the next tick of the clock simply tries again.
        if (!rivals) return;
        auto setup = versus("pvpfinalroom", *rivals, action.world.rules);
        // The room is filed under the game's number. This call ends here, and later ones look
        // after the battle.
        action.places().games[number] = openRoom(action, {(*rivals)[0].player, (*rivals)[1].player}, std::move(setup));
        return refreshPanels(action);
    }
    // The server's clock wakes only battles that somebody sits in.
    const auto sitsHere = [&](const auto& seat) {
        // Onlookers don't count, since their presence doesn't move a battle on. Without a fighter
        // on a chair, wakeShow has to do it.
        return seat.second.room == found->second && seat.second.chair != kOnlooker;
    };
    if (std::ranges::none_of(action.world.places.seats, sitsHere)) wakeShow(action, found->second);
    // When people have played, their seats are already gone by now. The pointer in places.games
    // has kept the room, so its result can still be read.
    const auto room = found->second;
    if (!room->isOver()) return;
    // The replay is kept before decide names a winner, because from then on watch shows the replay
    // for this game.
    action.world.replays.keep(replayOf(number), matchSteps(*room));
    decide(action, number, room->battle().winner());
    action.places().games.erase(number);
}

/// For a game that the week's end or the server's sleep left no time for.
void playAtOnce(Action& action, int number, const Value& game) {
    const auto& rules = action.world.rules;
    std::array<Team, 2> teams;
    for (const int chair : {1, 2}) {
        // The computer plays both sides in one go, without a room. Each brings his own team and
        // level, with no counterpart looked for.
        const auto rival = rivalOf(action.world, game["players"][chair]["uid"].text());
        teams[static_cast<std::size_t>(chair - 1)] =
            makeTeam(rival.force, rival.who["avatar"].toInt(), rival.who["lvl"].toInt(), rules);
    }
    favourSecond(teams, rules);
    Battle battle(teams, rules.skill, ink::Random(), false);
    playOut(battle);
    decide(action, number, battle.winner());
}

/// Everybody is told five minutes before an evening or a round begins.
void invite(Action& action, const ChampionshipWeek& week) {
    constexpr int kAhead = 5 * 60;
    const struct {
        std::int64_t time;
        const char* kind;
        Value stage;  // how many are left
    } events[]{{week.opens(), "PVPSCORE_NOTIFY", "start"},
               {week.window(), "PVPSCORE_NOTIFY", "start"},
               {week.round(1), "PVPFINAL_NOTIFY", 8},
               {week.round(2), "PVPFINAL_NOTIFY", 4},
               {week.round(3), "PVPFINAL_NOTIFY", 2}};
    for (const auto& [time, kind, stage] : events) {
        // A round at 20:00 is announced at the first tick from 19:55 on and no more once it has
        // begun. told holds the last event announced, which is enough as long as the five minutes
        // of two events don't overlap.
        if (action.now() < time - kAhead || action.now() >= time || stateOf(action.world)["told"].integer() == time)
            continue;
        action.edit(kShared).set("told", time);
        const std::tm start = localDate(time);
        announce(action, kind,
                 Value::list({Value::map({{"tp", stage}, {"starthour", start.tm_hour}, {"startmin", start.tm_min}})}));
    }
}

/// The last week whose best eight have their seats; 0 for none.
std::int64_t seatedWeek(const World& world) {
    const auto& state = stateOf(world);
    return isFromWrongClock(state["seated"].integer(), world.control.now()) ? 0 : state["week"].integer();
}

/// The week whose points are to be counted next. While somebody has some of an earlier week, through whose end the
/// server slept, it is that one.
ChampionshipWeek toCount(const World& world, const ChampionshipWeek& week) {
    std::int64_t first = week.monday();
    for (const auto* player : world.players.all()) {
        const auto& record = player->records[kPoints];
        const auto played = record["week"].integer();
        // Older records don't say whether they were counted; those weeks lie before the last one that was.
        if (!hasHappened(record["counted"], world.control.now()) && played > seatedWeek(world))
            first = std::min(first, played);
    }
    // The start of the following Monday less one second is still in the old week, at its very end,
    // so a week that was slept through is judged as one that has run its course.
    return first == week.monday() ? week : ChampionshipWeek(startOf(first + 7) - 1);
}

void run(Action& action) {
    const ChampionshipWeek week(action.now());
    invite(action, week);
    const auto& state = stateOf(action.world);
    // True until this week's best eight are seated. Until then, the games in the state belong to
    // an earlier championship.
    const bool isOld = seatedWeek(action.world) != week.monday();
    for (int number = 1; number <= kGames; ++number) {
        // Read anew for each number, because a game decided in this pass may have filled a later
        // one. So playAtOnce can take an old championship from the first round to the final in a
        // single pass.
        const Value game = state["games"][number];
        const auto& players = game["players"];
        if (game.has("winneruid") || !players[1].has("uid") || !players[2].has("uid")) continue;
        const bool isRunning = action.world.places.games.contains(number);
        // A game that already has a room is played on there, even when its week is over.
        if (isOld && !isRunning) {
            playAtOnce(action, number, game);
        } else if (isRunning || action.now() >= week.round(kBracket[static_cast<std::size_t>(number - 1)].round)) {
            play(action, number, game);
        }
    }
    if (!isOld) return;
    // One week is seated in a pass. If it is an earlier one, isOld still holds at the next tick,
    // its games are played at once, and then the following week has its turn.
    if (const auto next = toCount(action.world, week); next.isFinal()) seat(action, next);
}

Value finish(Call& call, const Room& room, int chair) {
    const bool isVictory = room.battle().winner() == chair;
    did(call, "guanjun");
    // Any game won counts here, not just the last one. The deed above counts for the loser as
    // well.
    if (isVictory) did(call, kFinalVictory);
    return Value::map({{"win", isVictory}});
}

Value enter(Call& call) {
    enterPanel(call, kPanel);
    const ChampionshipWeek week(call.action.now());
    auto games = Value::map();
    // Each game and player comes as a copy, so isfighting goes to the client and not into the
    // shared state.
    stateOf(call.world)["games"].each([&](const Value::Key& number, Value game) {
        const bool isRunning = call.world.places.games.contains(static_cast<int>(number.number()));
        auto players = Value::list();
        game["players"].each([&](auto&, Value player) { players.add(player.set("isfighting", isRunning)); });
        games.set(number.number(), game.set("players", std::move(players)));
    });
    // Before the first round this is 1, after the last it stays 3. A round counts from its very
    // first second.
    int round = 1;
    while (round < 3 && call.action.now() >= week.round(round + 1)) ++round;
    return Value::map({{"duan", Value::list({week.round(1), week.round(2), week.round(3)})},
                       {"roomresult", std::move(games)},
                       {"roundtime", week.round(round)}});
}

Value watch(Call& call) {
    const int number = call.data["roomid"].toInt();
    const auto& games = call.world.places.games;
    // His own live battle comes first: an onlooker's seat would take the place of his own.
    if (isInLiveRoom(call.world, call.player)) return returnToRoom(call.action, call.player), Value::map();
    // A running game is watched live, a decided one as a replay. Any other number, also one that
    // doesn't exist, is refused.
    if (const auto game = games.find(number); game != games.end()) {
        watchRoom(call.action, call.player, game->second);
    } else if (stateOf(call.world)["games"][number].has("winneruid")) {
        showMatch(call, replayOf(number), "pvpfinalreplay");
    } else {
        return refused(kNotBegun);
    }
    return Value::map();
}

/// The best eight, in the order in which they are placed by now.
Value rank(Call& call) {
    std::vector<std::pair<int, Value>> placed;
    for (int number = 1; number <= kGames; ++number) {
        const auto& game = stateOf(call.world)["games"][number];
        game["players"].each([&](auto&, const Value& player) {
            if (!player.has("uid")) return;
            // Later games weigh more, and winning adds one. The champion gets 2 * 8 + 1 = 17, the
            // other finalist 16, the winner of game 7 gets 15 and its loser 14; whoever lost game
            // 4 has 8, and game 1 just 2.
            const int place = 2 * number + (player["uid"] == game["winneruid"]);
            const auto known =
                std::ranges::find_if(placed, [&](const auto& entry) { return entry.second["uid"] == player["uid"]; });
            if (known == placed.end()) {
                placed.emplace_back(place, player);
            } else {
                // Who got further stands in several games, and his highest number counts. A player
                // thus has one row, with his latest standing.
                known->first = std::max(known->first, place);
            }
        });
    }
    std::ranges::stable_sort(placed, std::greater(), [](const auto& entry) { return entry.first; });
    auto rows = Value::list();
    for (auto& [place, player] : placed) rows.add(Value::map({{"uinfo", std::move(player)}}));
    // An army group's page of its hero opens with this request.
    call.player.flag("H:BANGPAI:HERO", false);
    return Value::map({{"rankusers", std::move(rows)}});
}

Value famous(Call& call) {
    const auto& champions = stateOf(call.world)["champions"];
    std::vector<std::pair<std::int64_t, std::string>> all;
    champions.each([&](const Value::Key& uid, const Value& times) { all.emplace_back(times.integer(), uid.text()); });
    std::ranges::stable_sort(all, std::greater(), [](const auto& entry) { return entry.first; });
    auto rows = Value::list();
    for (const auto& [times, uid] : all) {
        // The titles may name somebody who is no longer among the players. He is passed over,
        // while the computer's lords are known by their uid alone.
        if (neighbourNumber(uid) || call.world.players.byId(uid))
            rows.add(Value::map({{"uinfo", uinfoOf(call.world, uid)}, {"score", times}}));
    }
    return Value::map({{"myscore", champions[Value::Key(call.player.userinfo["userid"].text())].integer()},
                       {"rankusers", std::move(rows)}});
}

}  // namespace

void addBracket(Features& features) {
    // With a call and finish, this is the rooms' play, which handles a player's message. The play
    // above, which takes an action and a game's number, belongs to the clock.
    addRoom(features, "pvpfinalroom", [](Call& call) { return play(call, finish); });
    features["pvpfinal#enter"] = enter;
    features["pvpfinal#leave"] = [](Call& call) { return enterPanel(call, ""), Value::map(); };
    features["pvpfinal#ob"] = watch;
    features["pvpfinal#rank"] = rank;
    features["pvpfinal#finalrank"] = famous;
    features["pvpfinalreplay#close"] = [](Call&) { return Value(); };
    // The clock's job is what drives the games; the requests above mostly look at its results.
    features.clockworks[kShared] = run;
}

}  // namespace shanhe::server
