#include "server/battle/Room.h"

#include <set>

namespace shanhe::server {
namespace {

/// Why a move is refused.
constexpr int kCannotEnter = 2015;
constexpr int kCannotMerge = 2016;

/// How long a client takes for a step of a fight at a brisk speed. Who plays more slowly falls behind a little and
/// takes over later.
constexpr double kSecondsOfStep = 0.5;
constexpr int kStepsOfMessage = 2;

template <typename Each>
Value byChair(Each each) {
    return Value::list({each(1), each(2)});
}

Value skillIds(const Battle& battle) {
    std::set<int> ids;
    for (const int chair : {1, 2}) {
        for (const auto* card : battle.side(chair).deck) {
            for (const auto& skill : card->skills) ids.insert(skill.id);
        }
        for (const auto& skill : battle.side(chair).skills) ids.insert(skill.id);
    }
    ids.erase(0);
    return Value(Value::List(ids.begin(), ids.end()));
}

}  // namespace

Room::Room(Setup setup, const SkillRules& skills, ink::Random random)
    : header_(std::move(setup.header)),
      chair_(setup.chair),
      forces_(std::move(setup.forces)),
      stage_(setup.stage),
      battle_(setup.teams, skills, random, true) {}

void Room::start() {
    say("initok",
        Value::map({{"mychairid", chair_},
                    {"game_state", static_cast<int>(Phase::Preparing)},
                    {"initskillid", skillIds(battle_)},
                    {"cost", Value::list({0, 0})},
                    {"round", battle_.round()},
                    {"curturn", battle_.turn()},
                    {"isauto", isAuto_},
                    {"meta", Value::list({Value::map({{"force", forces_[0]}}), Value::map({{"force", forces_[1]}})})}}));
    battle_.lordsEnter();
    tellFights(Phase::Preparing);
    deal({Battle::kFirstCards, Battle::kFirstCards});
    playUntilAsked();
}

void Room::hear(std::string_view command, const Value& data, std::int64_t now) {
    if (isOver()) return;
    // A card that the player moved hangs on his finger until he is answered.
    const bool isAsked = battle_.turn() == chair_;
    const int to = data["to"].toInt() - 1;
    if (command == "enter" && !(isAsked && enter(data["seq"].toInt(), to))) {
        say("enter", Value::map({{"err", kCannotEnter}}), chair_);
    } else if (command == "transform" && !(isAsked && merge(data["from"].toInt() - 1, to))) {
        say("transform", Value::map({{"err", kCannotMerge}}));
    } else if (command == "heroskill" && isAsked) {
        castLordSkill(data["idx"].toInt());
    } else if (command == "begin" && isAsked) {
        fight();
        playUntilAsked();
    } else if (command == "auto") {
        isAuto_ = !isAuto_;
        wakesAt_ = now;
        say("auto", Value::map({{"isauto", byChair([this](int chair) { return chair != chair_ || isAuto_; })}}));
    } else if (command == "lose") {
        battle_.giveUp(chair_);
    }
    if (isOver()) tellEnd(command == "lose" ? "lose" : "over");
}

void Room::wake(std::int64_t now) {
    if (!isAuto_ || isOver() || now < wakesAt_) return;
    steps_ = 0;
    playTurn();
    playUntilAsked();
    wakesAt_ = now + static_cast<std::int64_t>(steps_ * kSecondsOfStep);
    if (isOver()) tellEnd("over");
}

void Room::playUntilAsked() {
    while (!isOver() && battle_.turn() != chair_) playTurn();
}

void Room::playTurn() {
    while (!isOver() && move(nextMove(battle_))) {
    }
    if (!isOver()) fight();
}

bool Room::move(const Move& move) {
    switch (move.kind) {
        case Move::Kind::Enter: return enter(move.what, move.to);
        case Move::Kind::Merge: return merge(move.what, move.to);
        case Move::Kind::LordSkill: return castLordSkill(move.what);
        case Move::Kind::Fight: break;
    }
    return false;
}

void Room::fight() {
    battle_.fight();
    tellFights(Phase::Fighting);
    if (isOver()) return;
    battle_.passTurn();
    if (isOver()) return;
    if (battle_.turn() == 1) say("roundend", Value::map({{"round", battle_.round()}}));
    std::array<int, 2> counts{};
    counts[static_cast<std::size_t>(battle_.turn() - 1)] = Battle::kCardsOfTurn;
    deal(counts);
}

void Room::deal(const std::array<int, 2>& counts) {
    auto cards = Value::list();
    for (const int chair : {1, 2}) {
        for (const auto* card : battle_.deal(chair, counts[static_cast<std::size_t>(chair - 1)])) {
            cards.add(Value::map({{"chairid", chair}, {"cardinfo", cardValue(*card)}}));
        }
    }
    say("deal", Value::map({{"cards", std::move(cards)},
                            {"curturn", battle_.turn()},
                            {"start", 1},
                            {"cardleft", byChair([this](int chair) { return static_cast<int>(battle_.side(chair).deck.size()); })},
                            {"game_state", static_cast<int>(Phase::Moving)},
                            {"cost", costs()}}));
}

bool Room::enter(int seq, int lane) {
    const int chair = battle_.turn();
    if (!battle_.enter(seq, lane)) return false;
    say("enter",
        Value::map({{"recvchairid", chair_},
                    {"seq", seq},
                    {"to", position(chair, lane)},
                    {"game_state", static_cast<int>(Phase::Moving)},
                    {"cost", costs()}}),
        chair);
    tellFights(Phase::Moving);
    return true;
}

bool Room::merge(int from, int to) {
    const int chair = battle_.turn();
    if (!battle_.merge(from, to)) return false;
    say("transform", Value::map({{"err", 0}, {"from", position(chair, from)}, {"to", position(chair, to)}}));
    tellFights(Phase::Moving);
    return true;
}

bool Room::castLordSkill(int slot) {
    if (!battle_.castLordSkill(slot)) return false;
    say("heroskill", Value::map({{"herocd", byChair([this](int chair) {
                                      auto left = Value::list();
                                      for (const auto& skill : battle_.side(chair).skills) left.add(skill.times);
                                      return left;
                                  })}}));
    tellFights(Phase::Moving);
    return true;
}

void Room::tellFights(Phase phase) {
    for (const auto& fight : battle_.log.take()) {
        // The steps are numbered, and what else there is to say stands beside them.
        auto data = Value::map({{"game_state", static_cast<int>(phase)}});
        if (phase == Phase::Fighting) data.set("who", battle_.turn());
        int number = 0;
        for (const auto& step : fight) data.set(++number, step);
        steps_ += static_cast<int>(fight.size());
        say("fight", std::move(data));
    }
}

void Room::tellEnd(const char* how) {
    tellFights(Phase::Fighting);
    say("gameover", Value::map({{"winner", battle_.winner()}, {"wincond", battle_.wincond()}, {"e", how}}));
}

Value Room::costs() const {
    return byChair([this](int chair) { return battle_.side(chair).cost; });
}

void Room::say(std::string_view command, Value data, int chair) {
    auto message = Value::map({{"name", header_ + "#" + std::string(command)}, {"data", std::move(data)}});
    if (chair != 0) message.set("chairid", chair);
    messages_.push_back(std::move(message));
    steps_ += kStepsOfMessage;
}

}  // namespace shanhe::server
