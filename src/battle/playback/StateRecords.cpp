/*
 * Shows states being put on cards, striking and going away, for records 3002 to 3005. addState
 * looks a state up in two tables: kChanges holds functions that alter the card itself, kStates
 * holds sights that are merely shown. kStrikes serves the moment at which a state strikes. Lasting
 * signs such as the frost or the taunt frame are child nodes named from `mark`, by which later
 * code finds them. A handler that doesn't keep `done` ends at once; the others pass it to the
 * tracks they start.
 */
#include "battle/playback/Entrance.h"
#include "battle/playback/Groups.h"
#include "battle/playback/Look.h"
#include "battle/playback/Marks.h"
#include "battle/playback/Numbers.h"
#include "battle/playback/Removals.h"

namespace shanhe {

using namespace ink;
using namespace std::chrono_literals;
using namespace zorder::fight;

namespace {

// Both numbers serve two tables: freezing is in kChanges and kStrikes, fire in kStates and
// kStrikes.
constexpr int kFreeze = 10800;
constexpr int kFire = 11200;

FrameAnimation strike(std::string_view name, int length, Seconds time) {
    return FrameAnimation(name, length, time, 2).above(cardorder::meiBuff);
}
// A loop doesn't hold up its track: the runner starts it and goes straight to the next step, so
// `done` isn't kept for as long as the loop is seen.
FrameAnimation loop(std::string_view name, int length, Seconds time, float scale = 2) {
    return FrameAnimation(name, length, time, scale).above(cardorder::meiBuff).looping();
}

/// The states that only show something.
const std::map<int, Sights> kStates{
    {10700,
     {onTarget({strike("meihuo", 14, 1s), {}, "MeiHuo", 0.7s}),
      onTarget({loop(mark::StateCharm, 16, 2.5s), {}, {}, 1.3s})}},
    {10900,
     {onTarget({strike("hunluan", 7, 0.7s), {}, "HunLuan", 0.7s}),
      onTarget({loop(mark::StateConfused, 10, 2.5s), {}, {}, 1.3s})}},
    {11100,
     {onTarget({strike("jihuo", 19, 1s), {}, "JiHuo", 0.7s}),
      onTarget({loop(mark::StateAimed, 16, 2.5s), {}, {}, 1.3s})}},
    {kFire, {onTarget({loop(mark::StateHuo, 10, 1s, 1).at({2, 0})})}},
    {11300, {onTarget({loop("bingpo_xiao", 12, 2.5s, 0.7f), {}, {}, 0.3s})}},
    {11600,
     {onTarget({strike("duyun", 20, 1.3s), "DuBao", {}, 0.7s}),
      onTarget({loop(mark::StatePoison, 28, 1.5s).at({-2, 4}).above(cardorder::duBuff), {}, {}, 1.3s})}},
    {12100, {onTarget({loop("mianyi", 20, 2s).at({0, 6}).above(cardorder::moBuff)})}},
    {12200, {onTarget({loop("baoqi", 34, 2.5s).above(cardorder::moBuff), {}, {}, 0.8s})}},
    {12300, {onCaster({FrameAnimation("xiangong", 25, 1.5s, 2).at({0, 12}).above(cardorder::jiBuff), "XianGong"})}},
    {12400, {onCaster({loop("yinxue", 12, 1.3s, 1.7f).at({0, 6}).above(kEffectAboveCard)})}},
    {12500, {onCaster({loop("jiefa", 10, 1s).above(cardorder::ZOrderBelow)})}},
    {12600, {onCaster({loop("qunfajia", 11, 0.9s, 1.5f).at({20, 10})})}},
    {12700, {onCaster({FrameAnimation("xiongxinjue", 15, 0.8s, 2).above(kCast), "JiLi"})}},
    {12800, {onCaster({loop("haoshi", 12, 1.3s)})}},
    {13000, {onTarget({loop("bingpo", 12, 2.5s, 0.85f), {}, {}, 0.3s})}},
};

const std::map<int, Sights> kStrikes{
    {kFreeze, {onCaster({FrameAnimation("bingsui", 9, 0.8s, 2).above(kDeathCast), {}, "SnowBuffBao"})}},
    {kFire, {onCaster({FrameAnimation("huobao", 9, 1s, 2.3f).above(kCast), "HuoBuff_Bao", {}, 0.5s})}},
};

// States that change the card itself.

void silence(SkillPlayer& player, const FightRecord& record, Done done) {
    CardItem* card = player.board.getFightNode(record.target);
    if (!card) return;
    card->hideSkillTypes();
    card->hideTaiji();
    showSights(player, record,
               {onTarget({FrameAnimation("chenmo", 14, 1.5s, 2).above(cardorder::moBuff), "ChenMoChengGong"}),
                onTarget({loop(mark::StateSilence, 11, 2s), {}, {}, 1.3s})},
               done);
}

void seal(SkillPlayer& player, const FightRecord& record, Done done) {
    if (CardItem* card = player.board.getFightNode(record.target)) card->hideTaiji();
    // Stays on the card after its last frame. Its name keeps a second seal from being added
    // meanwhile, as the runner skips an animation whose name the card already has.
    const auto lock = FrameAnimation(mark::StateSeal, 14, 1s, 1.7f).at({0, 20}).above(cardorder::yinBuff).staying();
    showSights(player, record, {onTarget({lock, "FengYin", {}, 0.7s})}, done);
}

void turnToSheep(SkillPlayer& player, const FightRecord& record, Done) {
    if (CardItem* card = player.board.getFightNode(record.target)) card->sheepCard();
}

/// How a card that draws all blows shows the skill that makes it so.
struct Armour {
    Seconds fade{0.2};
    Seconds wait{0};
    const char* loop = nullptr;
};
// Skills 50 and 11 have a wait but no loop; an unlisted skill takes the defaults: a fade of 0.2s,
// no wait and no loop.
Armour armourOf(int skill) {
    switch (skill) {
        case 12: return {0.1s, 0s, "xuejia"};
        case 26: return {0.1s, 0s, "yinjia"};
        case 48: return {0.2s, 0s, "jinjia"};
        case 49: return {0.2s, 0s, "shuangjia"};
        case 50: return {0.2s, 0.7s};
        case 11: return {0.2s, 0.1s};
        default: return {};
    }
}

void taunt(SkillPlayer& player, const FightRecord& record, Done done) {
    constexpr int kThorns = 11;
    CardItem* card = player.board.getFightNode(record.target);
    if (!card) return;
    // A second taunt replaces the shadow and the frame rather than piling them up: the old ones go
    // before the new ones are added.
    if (card->shadow) card->shadow->remove();
    card->shadow = card->add<Sprite>("tying.png").at(-10, -10).above(cardorder::ZOrderBelow).hidden();

    mark::remove(*card, mark::shieldTank);
    const bool isMerged = card->getCardData().isTransformer;
    auto& frame = card->add<Sprite>(isMerged ? "zhandoukuang-bianshen2.png" : "zd-kakuangt.png");
    frame.at(0, isMerged ? 0.0f : -5.0f).above(cardorder::ZOrderBelow).faded(0).named(std::string(mark::shieldTank));

    const Armour armour = armourOf(record.sid);
    Track track{delay(armour.wait), on(frame, fadeIn(armour.fade))};
    if (armour.loop) {
        track.emplace_back(
            FrameAnimation(armour.loop, 10, 1s, 1.7f).on(card).at({2, 6}).above(cardorder::jiaBuff).looping());
    }
    player.runSeqs(std::move(track), done);
    // Runs beside the first track, and both hold `done`. For skill 11 both wait 0.1s, so at speed
    // 1 the thorns are full after 0.13s and the frame after 0.3s.
    if (record.sid == kThorns) {
        auto& thorns = card->add<Sprite>("zd-dunci.png").at(0, 6).above(cardorder::ZOrderBelow).faded(0);
        player.runSeqs({delay(armour.wait), on(thorns, fadeIn(0.03s))}, done);
    }
}

/// Two cards fight only each other: one has the sword, the other the shield.
void duel(SkillPlayer& player, const FightRecord& record, Done done) {
    constexpr int kDuel = 39;
    if (record.sid != kDuel) return;
    const int foe = Board::getOppositeType(record.target.chair);
    const auto sword = loop("juesi_jian", 13, 2s).scaled(1, player.board.isPlayer(foe) ? 1 : -1).at({-3, 0});
    const auto shield = loop("juesi_dun", 13, 2s, 1).at({0, 20});
    const auto begin = [&](FrameAnimation frames, Place place) {
        const Look look{frames.above(cardorder::jiBuff), {}, {}, 0.3s};
        player.runSeqs(look.on(player.board.getFightNode(place)), done);
    };
    // With the target at stand 2 and the caster's stand 4, the sword goes to stand 2 on the
    // target's side and the shield to stand 4 on the opposite side. The caster's own chair isn't
    // used.
    begin(sword, record.target);
    begin(shield, {foe, record.caster.stand});
}

void hideFromBlows(SkillPlayer& player, const FightRecord& record, Done) {
    if (CardItem* card = player.board.getFightNode(record.caster)) embattleInvisible(*card);
}

void sneak(SkillPlayer& player, const FightRecord& record, Done) {
    embattleSneak(player, record.caster);
}

/// A hidden card is seen. It hides again when this state goes.
void uncover(SkillPlayer& player, const FightRecord& record, Done) {
    CardItem* card = player.board.getFightNode(record.target);
    if (!card) return;
    if (mark::has(*card, mark::StateInvisible)) {
        card->setOpacity(1);
        mark::remove(*card, mark::StateInvisible);
    }
    // Hidden, not removed, unlike the invisible mark above, so that the same node can be shown
    // again.
    if (Node* sneaks = card->child(mark::StateSneak)) sneaks->setVisible(false);
}

/// One storm freezes many.
void blizzard(SkillPlayer& player, int chair, Done done) {
    constexpr char kStorm[] = "storm";
    const Board& board = player.board;
    // Several cards may be frozen by the same blizzard. The first record builds the storm; the
    // others find it by name and return, and their `done` is then held by their own frost alone.
    if (board.scene.child(kStorm)) return;
    const Vec2 above = board.getFightPos({chair, 3}) + Vec2{-30, 200};
    auto& storm = board.scene.add<Group>().at(above).above(kEffectAboveCard).named(kStorm);
    Track track = Look{FrameAnimation("bingfeng", 34, 1.5s, 2.5f), "BaoFengXue", {}, 0.1s}.on(&storm);
    // The name goes with the group, so that a later blizzard can start a new storm.
    track.emplace_back(on(storm, removeSelf()));
    player.runSeqs(std::move(track), std::move(done));
    player.rock(rockSnow);
}

void freeze(SkillPlayer& player, const FightRecord& record, Done done) {
    constexpr int kBlizzard = 75;
    CardItem* card = player.board.getFightNode(record.target);
    if (!card) return;
    if (record.sid == kBlizzard) blizzard(player, record.target.chair, done);
    // Takes away the frost of an earlier freeze, so that the new one doesn't lie on top of it.
    mark::remove(*card, mark::StateFreezed);
    // On the card under its name from now on, though shown 0.31s later. If it is removed in
    // between, the runner finds no node and skips the step that shows it.
    auto& frost =
        card->add<Sprite>("buff_frozen.png").above(cardorder::bingBuff).hidden().named(std::string(mark::StateFreezed));
    player.runSeqs({delay(0.31s), on(frost, show())}, done);
}

void turnIntoMerged(SkillPlayer& player, const FightRecord& record, Done) {
    CardItem* card = player.board.getFightNode(record.caster);
    if (!card) return;
    if (card->trans) card->trans->remove();
    card->transform();
    // A record marked isReconn changes the card and stops here: no gain in life or attack is
    // played. Otherwise the numbers are played without `done`, so nothing waits for them.
    if (record.isReconn) return;
    playAddHp(player, record.affected(), record, {});
    playAddAttack(player, record.affected(), addAttack(player, record), {});
}

// Keys are state numbers, as in kStates. No number is in both tables, so addState takes at most
// one of its two branches.
const RecordHandlers kChanges{{10000, silence},       {10100, turnToSheep}, {10200, taunt}, {10300, duel},
                              {10600, hideFromBlows}, {kFreeze, freeze},    {11000, sneak}, {11700, turnIntoMerged},
                              {11800, seal},          {11900, uncover}};

// The records.

void addState(SkillPlayer& player, const FightRecord& record, Done done) {
    if (const auto change = kChanges.find(record.state); change != kChanges.end()) change->second(player, record, done);
    if (const auto state = kStates.find(record.state); state != kStates.end())
        showSights(player, record, state->second, done);
}

void strikeWithState(SkillPlayer& player, const FightRecord& record, Done done) {
    if (const auto state = kStrikes.find(record.state); state != kStrikes.end())
        showSights(player, record, state->second, done);
}

void removeWithNumbers(SkillPlayer& player, const FightRecord& record, Done done) {
    // Without the card nothing happens at all, not even the removal of the buffs.
    if (!player.board.getFightNode(record.caster)) return;
    // The numbers are played without `done`, so the record lasts as long as removeBuffs keeps it.
    playAddHp(player, record.caster, record, {});
    addAttack(player, record);
    removeBuffs(player, record, done);
}

}  // namespace

void addStateRecords(RecordHandlers& records) {
    // insert() leaves an id that is already in the map as it is, so an earlier registration would
    // win over these.
    records.insert({{3002, removeWithNumbers}, {3003, addState}, {3004, removeBuffs}, {3005, strikeWithState}});
}

}  // namespace shanhe
