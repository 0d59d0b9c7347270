/*
 * Simulates a player who lives through days on the server's clock, which this code moves forward
 * itself. Each day has visits at set hours, in which he collects, draws, strengthens his team and
 * fights, so that one step spends what another earned. Requests go straight to World::handle
 * without a connection, and their effects are read from player_, which the world changes in place.
 * Many loops simply ask until they are refused.
 */
#include "server/balance/TypicalPlayer.h"

#include <algorithm>
#include <chrono>
#include <ranges>
#include <vector>

#include "base/Log.h"
#include "rules/Rules.h"
#include "rules/TravelRules.h"
#include "server/battle/Computer.h"
#include "server/features/Campaign.h"
#include "server/features/Matching.h"
#include "server/goods/Draws.h"
#include "server/goods/Purse.h"
#include "server/kept/Calendar.h"

namespace shanhe::server {
namespace {

constexpr int kTeam = 1;

Value index(int number) {
    return Value::map({{"index", number}});
}

// One map serves all commands. Merging lane 1 into lane 2 gives from 2 and to 3, while seq and idx
// keep the 1; for a card that enters, seq is the card's own number.
Value toValue(const Move& move) {
    // A place as the client names it.
    return Value::map({{"seq", move.what}, {"from", move.what + 1}, {"idx", move.what}, {"to", move.to + 1}});
}

const char* commandOf(const Move& move) {
    switch (move.kind) {
        case Move::Kind::Enter: return "enter";
        case Move::Kind::Merge: return "transform";
        case Move::Kind::LordSkill: return "heroskill";
        case Move::Kind::Fight: break;
    }
    return "begin";
}

}  // namespace

TypicalPlayer::TypicalPlayer(World& world, const Habits& habits)
    : world_(world), rules_(world.rules), habits_(habits), player_(world.players.at("3", habits.name)) {
    // He begins in the morning.
    const auto today = dayOf(world.control.now());
    // The clock takes a span, not a time. If he is created on day 100 at 15:00 and his first visit
    // is at 8, it moves 17 hours, to day 101 at 8:00.
    world.control.advance(
        std::chrono::seconds(startOf(today + 1) + habits.visits.front() * kHour - world.control.now()));
    // World lets login# messages through without a role, so this has to come before the other
    // requests.
    ask("login#reg");
    player_.userinfo.set("nickname", habits.name);
}

// Keeps only the data of the first answer. Further answers and attached news can be dropped, as
// player_ already holds the new state.
Value TypicalPlayer::ask(const std::string& name, Value data) {
    const auto answers = world_.handle(player_, Value::map({{"name", name}, {"data", std::move(data)}}));
    return answers.empty() ? Value() : answers.front()["data"];
}

// This is the request itself and not a question beforehand: when it gives true, the thing has been
// done.
bool TypicalPlayer::may(const std::string& name, Value data) {
    return ask(name, std::move(data))["err"].toInt() == 0;
}

bool TypicalPlayer::affords(const CostList& price) const {
    // Pays from a copy, so nothing is taken from him.
    Player purse = player_;
    return pay(purse, price, rules_) == 0;
}

/// Nothing holds the server to what the client's doors keep from him.
bool TypicalPlayer::isOpen(std::string_view feature) const {
    return player_.isReadyFor(feature, rules_);
}

void TypicalPlayer::liveADay() {
    // The first day is the one to which the constructor moved the clock. Later the clock still
    // stands on the day before, at its last visit, so one is added.
    const auto today = dayOf(world_.control.now()) + (day_ > 0);
    ++day_;
    for (const int hour : habits_.visits) {
        const auto due = startOf(today) + hour * kHour;
        // Matches move the clock too, so the hour may already have passed; then he doesn't wait,
        // as time must not run backwards.
        world_.control.advance(std::chrono::seconds(std::max<std::int64_t>(0, due - world_.control.now())));
        world_.tick();
        visit(hour);
    }
    // Looked up after the last visit, whose claims may still have brought in the second box.
    fullDays_ += ask("dialytask#enter")["box"][2]["isreq"] ? 1 : 0;
}

// Rewards are claimed before they are spent, and the team is raised before it fights. The second
// round uses what the first has won, and the last claim collects what the final battles earned.
void TypicalPlayer::visit(int hour) {
    ask("login#login");
    claim();
    draw();
    grow();
    if (habits_.isEverywhere) compete(hour);
    fightOn();
    sweep();
    claim();
    draw();
    shop();
    grow();
    fightOn();
    sweep();
    claim();
}

/// Everything that lies there for him.
void TypicalPlayer::claim() {
    ask("mail#load")["box"].each([&](auto&, const Value& letter) {
        ask("mail#req", Value::map({{"id", letter["_id"]}}));
    });
    const auto now = world_.control.now();
    // The tips are read at the moment of each call, so one that an earlier request has set or
    // cleared counts at once.
    const auto when = [&](const char* tip, auto then) {
        if (player_.tips.contains(tip)) then();
    };
    when("H:ACTIVITY:YUEQIAN", [&] { ask("yueqian#req"); });
    when("H:ACTIVITY:HAOHUACHECKIN", [&] {
        ask("haohuacheckin#req");
        while (may("haohuacheckin#rnd")) {
        }
    });
    when("H:KAIFULIBAO", [&] {
        // He asks for all seven days without checking which are due: a refusal leaves the player
        // as he was.
        for (int day = 1; day <= 7; ++day) ask("kaifulibao#req", index(day));
    });
    when("H:ACTIVITY:DENGJILIBAO", [&] {
        rules_.table("activityconf")["dengjilibao"].each([&](const Value::Key&, const Value& row) {
            if (row["lvl"].integer() <= player_.amount("lvl"))
                ask("dengjilibao#req", Value::map({{"lvl", row["lvl"]}}));
        });
    });
    when("H:QIYU:TILI", [&] {
        for (int meal = 1; meal <= 3; ++meal) ask("tili#req", index(meal));
    });
    when("H:QIYU:ZHENGSHOU", [&] { ask("zhengshou#req", index(1)); });
    if (player_.today(now)["forcedlevy"] == 0) ask("zhengshou#req", index(2));
    // Both lines keep their stars in the same way and differ only in message and progress. The
    // pointers show each box as taken once its request has gone through.
    for (const auto& [name, progress] : {std::pair("fubenroom#req", &player_.campaign.fuben),
                                         std::pair("zwfubenroom#req", &player_.campaign.zwfuben)}) {
        for (int dg = 1; dg <= progress->get_dg_count(); ++dg) {
            for (const int box : {1, 2}) {
                if (progress->can_req_star_bonus_lvl(dg, box)) ask(name, Value::map({{"dg", dg}, {"index", box}}));
            }
        }
    }
    // A claimed task may bring another that can be claimed, so the list is fetched anew until a
    // pass yields nothing. The request stands before "|| found", or the first success would keep
    // the others from being asked.
    for (bool found = true; found && player_.tips.contains("H:MAINTASK");) {
        found = false;
        ask("maintask#enter")["task"].each([&](const Value::Key& key, const Value& task) {
            if (task["canreq"])
                found = may("maintask#req", Value::map({{"key", key.text()}, {"index", task["index"]}})) || found;
        });
    }
    when("H:TASK:MEDALTASK", [&] {
        ask("medaltask#enter")["tasks"].each([&](const Value::Key& id, const Value& task) {
            if (task["canreq"]) ask("medaltask#req", Value::map({{"index", id.number()}, {"lvl", task["lvl"]}}));
        });
    });
    when("H:TASK:DIALYTASK", [&] {
        ask("dialytask#enter")["tasks"].each([&](auto&, const Value& task) {
            if (task["canreq"]) ask("dialytask#req", Value::map({{"index", task["index"]}}));
        });
        for (const int box : {1, 2}) ask("dialytask#boxreq", index(box));
    });
    const auto chests = [&](const char* tip, const char* name) {
        when(tip, [&] {
            // Tries twelve places whatever the feature really has; those that aren't due are
            // refused.
            for (int chest = 1; chest <= 12; ++chest) ask(name, index(chest));
        });
    };
    chests("H:PVP:PVPRANK", "pvprank#req");
    chests("H:PVP:PVPTRAIN", "pvptrainingroom#req1");
    chests("H:PVP:PVPSCORE", "pvpscore#req");
    chests("H:QIYU:TT:LIANSHENG", "tt#reqliansheng");
    chests("H:QIYU:TT:TOPRANKBONUS", "tt#reqtoprank");
    when("H:QIYU:TT:PAY", [&] { ask("tt#boxreq"); });
}

/// Tickets last for a draw of five every day. Premium currency is saved for ten draws at a time, of cards twice as
/// often as of skills.
void TypicalPlayer::draw() {
    const bool hasSkills = isOpen("store_skill");
    const auto drawWith = [&](const char* ticket, const char* free, const char* task, const std::string& goods) {
        constexpr int kPlenty = 20;
        while (player_.tips.contains(free) && may(goods + "ByYuanBao1")) {
        }
        // With 12 tickets he draws while today's count is 0, and then not again until he holds 20.
        // That keeps a stock for the coming days.
        while (player_.amount(ticket) >= (player_.today(world_.control.now())[task] == 0 ? 5 : kPlenty) &&
               may(goods + "ByKaQuan10")) {
        }
    };
    drawWith("kaquan", "H:STORE:FREE", "storerndcard5", "store#rndcard");
    if (hasSkills) drawWith("jinengquan", "H:STORE:SFREE", "storerndskill5", "store#rndskill");
    // The 100 on top of the price are a reserve that he doesn't spend here.
    while (player_.amount("yuanbao") >= rules_.constant.integer("STORE_CARD10") + 100)
        ask(player_.deeds["storerndskill1"] * 2 < player_.deeds["storerndcard1"] && hasSkills
                ? "store#rndskillByYuanBao10"
                : "store#rndcardByYuanBao10");
    if (player_.tips.contains("H:STORE:HUNLINGREQ")) ask("hunxia#req");
    ask("hunxia#enter");
    while (may("hunxia#rnd")) {
    }
}

/// What his victories elsewhere have earned: equipment first, then shards of those who fight for him.
void TypicalPlayer::shop() {
    if (!habits_.isEverywhere) return;
    for (const StoreKind& kind : kStoreKinds) {
        if (player_.amount(kind.currency) < 40) continue;
        const std::string list = ink::join(kind.module, "#duihuanshangdian");
        // Fetched once for both rounds. They want different kinds of goods, so the second never
        // asks for something that the first has just bought.
        const Value items = ask(list)["items"];
        const auto buy = [&](auto wants) {
            for (int place = 1; place <= static_cast<int>(items.size()); ++place) {
                const Value& item = items[place];
                if (!item["disable"] && item["price"].integer() <= player_.amount(kind.currency) &&
                    wants(RewardItem::from(item)))
                    ask(list + "duihuan", index(place));
            }
        };
        // The order sets the priority: shards get only the currency that equipment leaves over.
        buy([](const RewardItem& goods) { return goods.kind == "em"; });
        buy([&](const RewardItem& goods) {
            // Shards count only for a card that he owns and that stands in his team.
            const auto* card = goods.kind == "hun" ? player_.force.get_my_card_by_id(goods.id) : nullptr;
            return card && std::ranges::count(player_.force.getTeamCard(kTeam), card->cid) > 0;
        });
    }
}

/// Sends cards on journeys, those who meet most of what is asked.
void TypicalPlayer::travel() {
    ask("yunyou#enter");
    // Cards on a running journey, which must not be sent on another.
    std::vector<int> away;
    for (const Travel& travel : player_.travels) {
        if (travel.isRunning()) away.insert(away.end(), travel.cids.begin(), travel.cids.end());
    }
    for (int number = 3; number >= 1; --number) {
        const auto& travel = player_.travels[static_cast<std::size_t>(number - 1)];
        if (travel.isBack(rules_, world_.control.now())) {
            // Those who are back can be chosen again at once, for this journey or the next.
            for (const int cid : travel.cids) std::erase(away, cid);
            ask("yunyou#req", index(number));
        }
        ask("yunyou#enter");
        if (travel.started != 0) continue;
        std::vector<CardInfo> free;
        for (const auto& [cid, card] : player_.force.getallcards()) {
            if (!std::ranges::count(away, cid)) free.push_back(player_.force.getCardInfoByCID(cid));
        }
        std::vector<CardInfo> chosen;
        while (chosen.size() < 3 && !free.empty()) {
            // Picks one card at a time, the one that together with those already chosen meets the
            // most conditions. For 40 free cards that takes 40 + 39 + 38 = 117 trials instead of
            // 9880 for all groups of three. It may miss the best group.
            const auto best = std::ranges::max_element(free, {}, [&](const CardInfo& card) {
                auto with = chosen;
                with.push_back(card);
                return yunyouparser::count(travel.conds, rules_, with).met;
            });
            chosen.push_back(*best);
            free.erase(best);
        }
        auto cids = Value::list();
        for (const auto& card : chosen) {
            cids.add(card.cid);
            // Marked as away at once, or the next journey in this loop would choose the same
            // cards.
            away.push_back(card.cid);
        }
        ask("yunyou#start", Value::map({{"index", number}, {"cids", std::move(cids)}}));
    }
}

// Takes a single step, a star if he can pay for one and otherwise a level, and tells whether it
// was done, so callers can repeat it until it gives false. The card must be his, as the pointer
// isn't checked.
bool TypicalPlayer::raise(int cid) {
    const auto card = *player_.force.get_my_card_by_cid(cid);
    const Value which = Value::map({{"cid", cid}});
    if (card.star < CardRules::getlimitstar() && affords(rules_.card.calstar(card.id, card.star)))
        return may("force#cardshengxing", which);
    // His own level limits that of his cards, so a card can be stuck although he could pay.
    return CardRules::canshengji(card) && card.lvl < rules_.card.maxlvl(static_cast<int>(player_.amount("lvl"))) &&
           affords(rules_.card.calshengji(card.id, card.lvl)) && may("force#cardshengji", which);
}

bool TypicalPlayer::raiseSkill(int cid) {
    // Null for a card without a skill; the answer is then false, and callers needn't check.
    const auto* skill = player_.force.get_my_skill_by_cid(cid);
    return skill && rules_.skill.canshengji(skill->id, skill->lvl) &&
           affords(rules_.skill.calshengji(skill->id, skill->lvl)) &&
           may("force#skillshengji", Value::map({{"cid", cid}}));
}

/// Makes what his shards allow, then raises the weakest of his team again and again.
void TypicalPlayer::grow() {
    // A reference into player_, so it shows the result of each request at once.
    auto& force = player_.force;
    const auto compose = [&](const auto& items, const auto& rules, const char* name, auto owned) {
        for (const auto& [id, row] : items) {
            if (row.profession != kProfessionNpc && !owned(id) && affords(rules.calhecheng(id)))
                ask(name, Value::map({{"id", id}}));
        }
    };
    compose(rules_.card.data(), rules_.card, "force#hecheng", [&](int id) { return force.get_my_card_by_id(id); });
    compose(rules_.skill.data(), rules_.skill, "force#skillhecheng",
            [&](int id) { return rules_.skill.isheroskill(id) || force.get_my_skill_by_id(id); });
    const bool hasEquipment = isOpen("equp_open");
    if (hasEquipment)
        compose(rules_.equp.data(), rules_.equp, "force#equphecheng",
                [&](int id) { return force.get_my_equp_by_id(id); });
    ask("force#yijian", Value::map({{"teamno", kTeam}}));

    const auto power = [&](int cid) { return force.getCardInfoByCID(cid).zhanli; };
    for (bool raised = true; raised;) {
        raised = false;
        auto team = force.getTeamCard(kTeam);
        // Sorted anew in each round, because every raise changes the strengths. The weakest thus
        // has the first claim on what is left, and the loop ends with a round in which nobody
        // could be raised.
        std::ranges::sort(team, {}, power);
        for (const int cid : team) raised = raise(cid) || raised;
    }
    // Skills and equipment come after the cards, which so have the first claim on anything that
    // both cost.
    for (bool raised = true; raised;) {
        raised = false;
        for (const int cid : force.getTeamHeroSkill(kTeam)) raised = raiseSkill(cid) || raised;
        for (const int cid : force.getTeamCard(kTeam))
            raised = raiseSkill(force.get_my_card_by_cid(cid)->scid) || raised;
        // Walks over a copy, since the requests change the map itself. The copy is renewed in each
        // round, so a piece gains at most one star per round.
        for (const auto& [cid, equp] : std::map(force.getallequps())) {
            if (hasEquipment && EqupRules::canshengxing(equp) && affords(rules_.equp.calstar(equp.id, equp.star)))
                raised = may("force#equpshengxing", Value::map({{"id", equp.id}})) || raised;
        }
    }
    // Rare heroes on the bench are raised as far as it costs no pills: one day they are the stronger ones.
    for (const auto& [cid, card] : std::map(force.getallcards())) {
        constexpr int kWithoutPills = 4;
        if (rules_.card.getxiyoudu(card.id) < 3) continue;
        // The level is read from the live card, as the copy's would never rise. A raise may also
        // add a star and leave the level alone; then the loop goes on until he can't pay or
        // reaches level 4.
        while (force.get_my_card_by_cid(cid)->lvl < kWithoutPills && raise(cid)) {
        }
    }
    ask("force#yijian", Value::map({{"teamno", kTeam}}));
}

bool TypicalPlayer::fight() {
    const auto seat = world_.places.seats.find(&player_);
    // Without a seat there is no battle, which callers see as a defeat.
    if (seat == world_.places.seats.end()) return false;
    // Copies the seat, so that the names stay valid even if the wake below removes the entry.
    const auto [room, chair, isLeft] = seat->second;
    auto now = world_.control.now();
    if (room->mayExchange(chair)) {
        auto all = Value::list();
        // Gives back the whole opening hand, whatever it holds.
        for (const auto* card : room->battle().side(chair).hand) all.add(card->seq);
        room->hear("reset", Value::map({{"seqs", std::move(all)}}), now, chair);
    }
    while (!room->isOver()) {
        const auto move = nextMove(room->battle());
        // Each move is stamped one second after the last, while the world's clock stands still.
        room->hear(commandOf(move), toValue(move), ++now, chair);
    }
    // Read before the wake, which may end the room.
    const bool isVictory = room->battle().winner() == chair;
    ask(room->header() + "#wake");
    return isVictory;
}

/// The newest stages of the three lines, as long as he wins.
void TypicalPlayer::fightOn() {
    constexpr int kAttempts = 2;
    for (const auto& line : kLines) {
        if (line.isPrologue) continue;
        const auto& progress = player_.campaign.*line.progress;
        // Counts for the whole line and not for each stage. If he loses once at stage 3, wins it
        // at the second try and then loses at stage 4, he is done with this line until the next
        // call.
        int defeats = 0;
        for (const auto& stage : (rules_.stages.*line.stages).stages()) {
            if (progress.get_xg_star_count(stage.dg, stage.xg) > 0) continue;
            const std::string header = line.header;
            const Value place = Value::map({{"dg", stage.dg}, {"xg", stage.xg}});
            while (defeats < kAttempts && may(header + "#start", place)) {
                // Only the first start of a chapter is kept; later attempts and stages leave the
                // entry with its day, level and force as it is.
                chapterStarts_.try_emplace({header, stage.dg},
                                           ChapterStart{day_, static_cast<int>(player_.amount("lvl")), player_.force});
                if (fight()) break;
                ++defeats;
            }
            // Not won, or not even allowed to start: the later stages of the line are left alone.
            if (progress.get_xg_star_count(stage.dg, stage.xg) == 0) break;
        }
    }
}

// Goes by tens and then singly: 23 times are two of ten and three of one. If a ten is refused, the
// remainder is tried one by one until that is refused too. With zero or fewer times nothing is
// asked.
void TypicalPlayer::sweepStage(const std::string& header, const StageBonus& stage, int times) {
    const Value place = Value::map({{"dg", stage.dg}, {"xg", stage.xg}});
    for (; times >= 10 && may(header + "#sao10", place); times -= 10) {
    }
    for (; times > 0 && may(header + "#sao1", place); --times) {
    }
}

/// The rest of his stamina: elite stages with shards that his team can use, then the newest stage for experience.
void TypicalPlayer::sweep() {
    const int price = rules_.constant.integer("FUBEN_BEGIN_TILI") + rules_.constant.integer("FUBEN_END_TILI");
    // Counted anew at each call, as every sweep uses up stamina. Only whole battles count: at a
    // price of 6, 65 stamina are enough for 10.
    const auto battles = [&] { return stamina(player_, world_.control.now(), rules_) / price; };
    if (battles() == 0) return;
    const StageBonus* wanted = nullptr;
    int most = -1;
    for (const auto& stage : rules_.stages.jyfuben.stages()) {
        // Only a stage that he has already won is swept.
        if (player_.campaign.jyfuben.get_xg_star_count(stage.dg, stage.xg) == 0) continue;
        const auto shards = std::ranges::find(stage.tongguan, "hun", &RewardItem::kind);
        if (shards == stage.tongguan.end()) continue;
        const auto* card = player_.force.get_my_card_by_id(shards->id);
        const bool isOnTeam = card && std::ranges::count(player_.force.getTeamCard(kTeam), card->cid) > 0;
        if (card && card->star >= CardRules::getlimitstar()) continue;
        // A card of rarity 3 on the team with 2 stars gives 30 + 20 - 2 = 48 and beats one of
        // rarity 4 that he doesn't own, with 40. A place in the team thus weighs as much as two
        // grades of rarity.
        const int worth = 10 * rules_.card.getxiyoudu(shards->id) + (isOnTeam ? 20 : 0) - (card ? card->star : 0);
        // Among equals the last stage in the list wins.
        if (worth >= most) {
            most = worth;
            wanted = &stage;
        }
    }
    // May be zero or less when the day's tries are used up; then sweepStage asks for nothing.
    const int tries = rules_.constant.integer("JYFUBEN_FREE_COUNT") - player_.today(world_.control.now())["jyfuben"];
    if (wanted) sweepStage("jyfubenroom", *wanted, std::min(tries, battles()));
    // Starts from the end, so the newest stage with three stars gets all the battles. Older ones
    // have a turn only if stamina is left, as after a refusal.
    for (const auto& stage : rules_.stages.fuben.stages() | std::views::reverse) {
        if (battles() == 0) return;
        if (calstar_count(player_.campaign.fuben.get_xg_star_count(stage.dg, stage.xg)) == 3)
            sweepStage("fubenroom", stage, battles());
    }
}

void TypicalPlayer::meet(const LiveMode& mode) {
    if (mode.refusal(world_, player_) != 0) return;
    Action action(world_);
    // An even match: the search for one takes the server longer than everything else that he does.
    auto foe = mode.rival(world_, player_);
    foe.player = nullptr;
    auto setup = versus(mode.room, {mode.rival(world_, player_), foe}, rules_);
    if (mode.prepare) mode.prepare(action, setup);
    // Nobody sits at the second chair. The room must be open before the fight, which finds it by
    // his seat.
    openRoom(action, {&player_, nullptr}, std::move(setup));
    action.keep();
    fight();
}

/// The day's battles elsewhere.
void TypicalPlayer::compete(int hour) {
    const auto now = world_.control.now();
    // Goes on from the day's count, so after one match on an earlier visit two are left. The
    // counter rises even if the match is refused, so the loop ends in any case.
    for (int match = player_.today(now)["paiweisai"]; match < 3 && hour >= 12; ++match) {
        meet(kRanked);
        world_.control.advance(std::chrono::seconds(20));
    }
    for (int match = player_.today(now)["qiecuo"]; match < 2; ++match) meet(kSparring);
    if (player_.today(now)["guanjun"] == 0) meet(kScoreStage);
    for (int challenge = player_.today(now)["tt"]; challenge < 5; ++challenge) {
        // Fetched before each challenge, because a victory may change the ranks that the next
        // request has to name.
        const Value foes = ask("tt#enter")["enemy"];
        if (foes.size() == 0) break;
        if (!may("tt#start", Value::map({{"uid", foes[2]["uid"]}, {"rank", foes[2]["rank"]}}))) break;
        fight();
    }
    // Only on the second visit of the day, so the habits need at least two.
    if (hour == habits_.visits[1] && isOpen("qiyu_yuanzheng")) {
        for (int lost = 0; lost < 3;) {
            ask("yuanzheng#enterroom");
            if (!may("yuanzheng#start", Value::map({{"id", player_.expedition.stage}}))) break;
            // Only defeats count: he goes on until the third one or until a start is refused.
            lost += !fight();
        }
    }
    if (isOpen("qiyu_yunyou")) travel();
    if (isOpen("bangpai_open")) serveGroup();
}

/// He looks up to somebody in his group, and goes for the boss who stands in its way.
void TypicalPlayer::serveGroup() {
    if (player_.amount("bpid") == 0) ask("bangpai#kuaisushenqing");
    std::string idol;
    // Each suitable member replaces the one before, so the last in the list with at least his
    // level is chosen. He himself is left out, and without such a member there is no request.
    ask("bangpai#enter")["mybpdata"]["_ulist"].each([&](const Value::Key& uid, const Value& member) {
        if (uid.text() != player_.userinfo["userid"].text() && member["lvl"].integer() >= player_.amount("lvl"))
            idol = uid.text();
    });
    if (!idol.empty()) ask("bangpai#mobai", Value::map({{"uid", idol}, {"lvl", 1}}));
    const Value chapters = ask("bangpai#enterfuben")["fubenlist"];
    for (int dg = 1; dg <= static_cast<int>(chapters.size()); ++dg) {
        if (chapters[dg]["progress"].toInt() >= 100) continue;
        // Asked once for each unfinished chapter. The same boss is then fought until a start is
        // refused, whether the battles are won or lost, and the next chapter follows.
        const Value boss = ask("bangpai#getfubenconf", Value::map({{"dg", dg}}));
        while (may("bangpai#start", Value::map({{"dg", dg}, {"xg", boss["xg"]}}))) fight();
    }
}

}  // namespace shanhe::server
