/*
 * Runs one battle between two chairs and tells it in messages to the players and an onlooker.
 * start() opens it; after that hear() brings a player's commands and wake() the passing of time,
 * and both change `battle_` and then send what its log has gathered. fight() ends a turn and deals
 * for the next one, and playUntilAsked() plays the computer's turns until a person has to move.
 * say() counts `steps_`, which timers() turns into extra time, so hear() and wake() set it to 0
 * before they act.
 */
#include "server/battle/Room.h"

#include <algorithm>
#include <set>

#include "server/battle/Snapshot.h"

namespace shanhe::server {
namespace {

/// Why a move is refused.
constexpr int kCannotEnter = 2015;
constexpr int kCannotMerge = 2016;

constexpr int kCardsToExchange = 2;
constexpr int kSecondsToExchange = 15;
constexpr int kSecondsOfTurn = 60;
/// Nobody waits long for a player who has gone.
constexpr int kSecondsOfAbsent = 10;

/// How long a client takes for a step of a fight at most: one who has to move in time must have seen everything.
constexpr double kSecondsOfStep = 1.2;
/// As a rule it takes less, and onlookers miss nothing by being late.
constexpr double kSecondsOfShownStep = 0.35;
// say() adds this for each message, so that time to show it is granted as for steps of a fight.
constexpr int kStepsOfMessage = 2;

/// Each line takes the other player's time.
constexpr int kSecondsBetweenLines = 2;

template <typename Each>
Value byChair(Each each) {
    return Value::list({each(1), each(2)});
}

// The set names each skill once, however many cards share it, and in rising order. 0 stands for no
// skill and is dropped.
Value skillIds(const std::array<Team, 2>& teams) {
    std::set<int> ids;
    for (const auto& team : teams) {
        for (const auto& skill : team.skills) ids.insert(skill.id);
        for (const auto& card : team.cards) {
            for (const auto& skill : card.skills) ids.insert(skill.id);
        }
    }
    ids.erase(0);
    return Value(Value::List(ids.begin(), ids.end()));
}

}  // namespace

Room::Room(Setup setup, const SkillRules& skills, ink::Random random)
    : header_(std::move(setup.header)),
      chair_(setup.chair),
      people_(setup.people),
      isLive_(setup.isLive),
      isTimed_(setup.isLive || setup.isTimed),
      forces_(std::move(setup.forces)),
      stage_(setup.stage),
      playerheros_(std::move(setup.playerheros)),
      carelessness_(setup.carelessness),
      about_(std::move(setup.about)),
      random_(random),
      skillIds_(skillIds(setup.teams)),
      battle_(setup.teams, skills, random, true) {}

// A live battle stops after the offer of an exchange, and its first turn comes from settleHands().
// Others get their whole first hand at once. With no people at all the battle plays itself, one
// turn for each wake().
void Room::start(std::int64_t now) {
    now_ = now;
    tellStart();
    battle_.lordsEnter();
    tellFights(Phase::Preparing);
    if (people_ == 0) isAuto_ = true;
    if (isLive_ && !isAuto_) return offerExchange();
    beginTurn(deal({1, 2}, Battle::kFirstCards));
    // This comes after beginTurn(), whose timers would otherwise set a later time.
    if (isAuto_) wakesAt_ = now;
    playUntilAsked();
}

void Room::tellStart() {
    auto data = Value::map({{"game_state", static_cast<int>(Phase::Preparing)},
                            {"initskillid", skillIds_},
                            {"cost", Value::list({0, 0})},
                            {"round", battle_.round()},
                            {"curturn", battle_.turn()},
                            {"isauto", isAuto_},
                            {"waitsforwake", true},
                            {"meta", byChair([this](int chair) {
                                 return Value::map({{"force", forces_[static_cast<std::size_t>(chair - 1)]}});
                             })}});
    if (about_[1].has("duanwei")) data.set("duanwei", byChair([this](int chair) { return about_[chair]["duanwei"]; }));
    if (!playerheros_.isNil()) data.set("playerheros", playerheros_);
    say("initok", std::move(data));
}

std::vector<Value> Room::resume(std::int64_t now, int viewer) {
    // While this is set, say() writes to this viewer alone and keeps nothing in the record, and
    // timers() leaves the clock as it is. So the usual telling methods can be used again here, but
    // it must be reset before the battle goes on.
    resuming_ = viewer;
    now_ = now;
    steps_ = 0;
    auto& messages = messages_[static_cast<std::size_t>(viewer)];
    tellStart();
    auto context = snapshot(battle_);
    context.child("sceneinfo").set("cost", costs());
    context.set("herocd", usesLeft());
    if (isExchanging_) {
        // The cards are shown for the exchange alone; the hands come with the first turn.
        say("heroenterok", Value::map());
        context.set("init_cards", context["waitingcards"]).remove("waitingcards");
        // From now on somebody lacks the cards in his hand, so settleHands() must send them in
        // full instead of just confirming them.
        showsHands_ = false;
    }
    if (isTimed_) context.set("timers", timers());
    say("loadcontext", std::move(context));
    // An empty deal tells whose turn it is and what is left in the decks.
    if (!isExchanging_) beginTurn(Value::list());
    // That would make the lord's skills ready again.
    if (battle_.hasCast()) say("heroskill", Value::map({{"herocd", usesLeft()}}));
    resuming_.reset();
    return std::exchange(messages, {});
}

void Room::offerExchange() {
    isExchanging_ = true;
    for (const int chair : {1, 2}) {
        // An empty choice for a chair that nobody plays counts as an answer, so hear() waits for
        // people alone.
        if (!isPlayed(chair)) kept_[static_cast<std::size_t>(chair - 1)].emplace();
    }
    say("heroenterok", Value::map());
    say("deal", Value::map({{"cards", deal({1, 2}, kCardsToExchange)},
                            {"isfirst", 1},
                            {"curturn", battle_.turn()},
                            {"cardleft", cardsLeft()},
                            {"game_state", static_cast<int>(Phase::Preparing)},
                            {"timers", timers()}}));
}

void Room::settleHands() {
    isExchanging_ = false;
    auto cards = Value::list();
    for (const int chair : {1, 2}) {
        // The computer keeps what it got, and so does who hasn't chosen in time.
        const auto& kept = kept_[static_cast<std::size_t>(chair - 1)];
        // exchange() changes the hand, so it is reached only for a person who has answered. An
        // empty choice, or one that swaps nothing, counts as unchanged.
        const bool isChanged = isPlayed(chair) && kept && battle_.exchange(chair, *kept) > 0;
        const bool isConfirmed = showsHands_ && !isChanged;
        say("reset", Value::map({{"confirm", isConfirmed}}), chair);
        // A confirmed hand is known to the clients already. Any other is sent whole, together with
        // the cards that are dealt next.
        if (isConfirmed) continue;
        for (const auto* card : battle_.side(chair).hand) {
            cards.add(Value::map({{"chairid", chair}, {"cardinfo", cardValue(*card)}}));
        }
    }
    // Two cards were dealt for the exchange, so this fills each hand up to the first deal's full
    // number. It comes after both exchanges, which therefore don't touch these cards.
    deal({1, 2}, Battle::kFirstCards - kCardsToExchange).each([&](const Value::Key&, const Value& card) {
        cards.add(card);
    });
    showsHands_ = true;
    beginTurn(std::move(cards), true);
    playUntilAsked();
}

void Room::hear(std::string_view command, const Value& data, std::int64_t now, int chair) {
    if (isOver()) return;
    now_ = now;
    steps_ = 0;
    const auto place = static_cast<std::size_t>(chair - 1);
    // A card that the player moved hangs on his finger until he is answered.
    const bool isAsked = battle_.turn() == chair && !isExchanging_;
    // Places come from the client one higher than the lane, as the first chair's are numbered: 4
    // means lane 3.
    const int to = data["to"].toInt() - 1;
    // Any command in his own turn shows that he is back, so his next turn has its full time again.
    if (isAsked) isAway_[place] = false;
    // The move is made inside the condition. When it succeeds, the command matches none of the
    // branches below and no refusal is sent; out of turn it isn't even tried.
    if (command == "enter" && !(isAsked && enter(data["seq"].toInt(), to))) {
        sayTo(chair, "enter", Value::map({{"err", kCannotEnter}}));
    } else if (command == "transform" && !(isAsked && merge(data["from"].toInt() - 1, to))) {
        sayTo(chair, "transform", Value::map({{"err", kCannotMerge}}));
    } else if (command == "heroskill" && isAsked) {
        castLordSkill(data["idx"].toInt());
    } else if (command == "begin" && isAsked) {
        fight();
        playUntilAsked();
    } else if (command == "reset" && isExchanging_ && !kept_[place]) {
        // emplace() marks the chair as answered even when the list is empty, and a second answer
        // is then ignored. The hands are settled as soon as both chairs have one.
        auto& kept = kept_[place].emplace();
        data["seqs"].each([&](const Value::Key&, const Value& seq) { kept.insert(seq.toInt()); });
        if (kept_[0] && kept_[1]) settleHands();
    } else if (command == "wake" && isAsked && isAuto_) {
        playTurn();
        playUntilAsked();
    } else if (command == "auto" && !isLive_) {
        // This just turns the switch. The turn itself is played when the next "wake" command or
        // wake() comes.
        isAuto_ = !isAuto_;
        say("auto", Value::map({{"isauto", byChair([this](int side) { return side != chair_ || isAuto_; })}}));
    } else if (command == "chat" && now >= maySpeakAt_[place]) {
        maySpeakAt_[place] = now + kSecondsBetweenLines;
        say("chat", Value::map({{"chatid", data["chatid"].toInt()}, {"sender", chair}}));
    } else if (command == "lose") {
        // Giving up needs no turn of one's own and works during the exchange too.
        battle_.giveUp(chair);
    }
    if (isOver()) tellEnd(command == "lose" ? "lose" : "over");
}

void Room::wake(std::int64_t now) {
    if (isOver() || !isDue(now)) return;
    now_ = now;
    steps_ = 0;
    if (isExchanging_) {
        settleHands();
    } else {
        if (isAuto_) {
            playTurn();
        } else {
            // He let his time run out. His side fights as it stands, and his next turns are short
            // until hear() gets a command from him in one of them.
            isAway_[static_cast<std::size_t>(battle_.turn() - 1)] = true;
            fight();
        }
        playUntilAsked();
        // With no player to wait for, the pace is set by what was shown: 40 steps put the next
        // turn 14 seconds later. It replaces the time that timers() may have set during the turn.
        if (people_ == 0) wakesAt_ = now + static_cast<std::int64_t>(steps_ * kSecondsOfShownStep);
    }
    if (isOver()) tellEnd("over");
}

// Without people this does nothing, or the whole battle would be over in a single call.
void Room::playUntilAsked() {
    while (people_ > 0 && !isOver() && !isPlayed(battle_.turn())) playTurn();
}

// Moves are made until one returns false. That is Fight as a rule, but a move that the rules
// refuse ends the loop as well, so it can't be tried forever. Carelessness is for the computer's
// own chairs; a person's turn is played with 0.
void Room::playTurn() {
    while (!isOver() && move(nextMove(battle_, isPlayed(battle_.turn()) ? 0 : carelessness_, random_))) {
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
    // The fight is told before the turn passes, because tellFights() names the chair whose turn it
    // is as `who`.
    tellFights(Phase::Fighting);
    if (isOver()) return;
    battle_.passTurn();
    // Passing the turn can end the battle too, and then nobody is dealt cards.
    if (isOver()) return;
    if (battle_.turn() == 1) say("roundend", Value::map({{"round", battle_.round()}}));
    beginTurn(deal({battle_.turn()}, Battle::kCardsOfTurn));
}

// The cards really leave the battle's hands here, so each call must have its result sent. The
// chairs share one list, in which every card names its owner.
Value Room::deal(std::initializer_list<int> chairs, int count) {
    auto cards = Value::list();
    for (const int chair : chairs) {
        for (const auto* card : battle_.deal(chair, count)) {
            cards.add(Value::map({{"chairid", chair}, {"cardinfo", cardValue(*card)}}));
        }
    }
    return cards;
}

void Room::beginTurn(Value cards, bool endsExchange) {
    auto data = Value::map({{"cards", std::move(cards)},
                            {"curturn", battle_.turn()},
                            {"start", 1},
                            {"cardleft", cardsLeft()},
                            {"game_state", static_cast<int>(Phase::Moving)},
                            {"cost", costs()}});
    if (endsExchange) data.set("confirmok", true);
    // timers() also sets the time for the next wake(), so it is called when the fight before this
    // turn is already counted in `steps_`.
    if (isTimed_) data.set("timers", timers());
    say("deal", std::move(data));
}

bool Room::enter(int seq, int lane) {
    const int chair = battle_.turn();
    if (!battle_.enter(seq, lane)) return false;
    // The move is confirmed first and its effects follow as fights, so the client has the card in
    // its lane before anything happens to it.
    say("enter",
        Value::map({{"seq", seq},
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
    const bool isCast = battle_.castLordSkill(slot);
    if (isCast) say("heroskill", Value::map({{"herocd", usesLeft()}}));
    // That it finds no target concerns nobody else, however often he tries.
    tellFights(Phase::Moving, isCast ? 0 : battle_.turn());
    return isCast;
}

// Sends one message for each fight and empties the log. Chair 0 means everybody, any other that
// player alone.
void Room::tellFights(Phase phase, int chair) {
    for (const auto& fight : battle_.log.take()) {
        // The steps are numbered, and what else there is to say stands beside them.
        auto data = Value::map({{"game_state", static_cast<int>(phase)}});
        if (phase == Phase::Fighting) data.set("who", battle_.turn());
        int number = 0;
        // The steps get the keys 1, 2, 3 and so on, next to named fields such as `game_state`. The
        // last number is also how many steps the client has to play.
        for (const auto& step : fight) data.set(++number, step);
        steps_ += number;
        chair == 0 ? say("fight", std::move(data)) : sayTo(chair, "fight", std::move(data));
    }
}

void Room::tellEnd(const char* how) {
    // Records left from whatever ended the battle go out first, so that "gameover" is the last
    // word.
    tellFights(Phase::Fighting);
    say("gameover", Value::map({{"winner", battle_.winner()}, {"wincond", battle_.wincond()}, {"e", how}}));
}

Value Room::costs() const {
    return byChair([this](int chair) { return battle_.side(chair).cost; });
}

Value Room::cardsLeft() const {
    return byChair([this](int chair) { return static_cast<int>(battle_.side(chair).deck.size()); });
}

Value Room::usesLeft() const {
    return byChair([this](int chair) {
        auto left = Value::list();
        for (const auto& skill : battle_.side(chair).skills) left.add(skill.times);
        return left;
    });
}

// Gives the time when the turn or exchange runs out, the same for both chairs, and sets it for
// wake() as well. A turn of 60 seconds after 10 steps ends 72 seconds from now; an absent player
// has 10 seconds in place of the 60.
Value Room::timers() {
    // Who comes back gets no more time than is left.
    if (!resuming_) {
        const bool isAway = isAway_[static_cast<std::size_t>(battle_.turn() - 1)];
        const int seconds = isExchanging_ ? kSecondsToExchange : isAway ? kSecondsOfAbsent : kSecondsOfTurn;
        wakesAt_ = now_ + seconds + static_cast<std::int64_t>(steps_ * kSecondsOfStep);
    }
    return Value::list({wakesAt_.value_or(now_), wakesAt_.value_or(now_)});
}

// `chair` says whom the message is about and doesn't limit who gets it; sayTo() is for that. It
// goes to the onlooker and to each chair that a person plays, and the record keeps it as `chair_`
// sees it.
void Room::say(std::string_view command, Value data, int chair) {
    auto message = Value::map({{"name", header_ + "#" + std::string(command)}, {"data", std::move(data)}});
    if (chair != 0) message.set("chairid", chair);
    steps_ += kStepsOfMessage;
    // What a player may send without end isn't kept.
    const bool movesOn = command != "chat" && command != "auto";
    if (!resuming_ && movesOn) record_.push_back(seenBy(chair_, message));
    for (const int viewer : {kOnlooker, 1, 2}) {
        if (resuming_ ? viewer == *resuming_ : viewer == kOnlooker || isPlayed(viewer))
            messages_[static_cast<std::size_t>(viewer)].push_back(seenBy(viewer, message));
    }
}

// Goes past the onlooker, the record and the count of steps, so a refusal leaves no trace in the
// battle that is kept.
void Room::sayTo(int chair, std::string_view command, Value data) {
    messages_[static_cast<std::size_t>(chair)].push_back(
        Value::map({{"name", header_ + "#" + std::string(command)}, {"data", std::move(data)}, {"chairid", chair}}));
}

// Adds what depends on who is looking, which is why say() calls it for each viewer and once more
// for the record. An onlooker gets the same chair as the player in `chair_`, and `islookon` tells
// the two apart.
Value Room::seenBy(int viewer, Value message) const {
    // An onlooker sits behind the first player.
    const int chair = viewer == kOnlooker ? chair_ : viewer;
    const auto name = message["name"].text();
    if (name.ends_with("#enter")) message.child("data").set("recvchairid", chair);
    if (name.ends_with("#initok")) message.child("data").set("mychairid", chair);
    if (name.ends_with("#initok") && viewer == kOnlooker) message.child("data").set("islookon", true);
    return message;
}

}  // namespace shanhe::server
