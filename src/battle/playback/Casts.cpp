/*
 * Shows the casting of a skill, before its results arrive in other records. Most skills are rows
 * of a table, where one function object plays a look at the caster, further looks over the other
 * side and a shake. Skills that need the targets or change the board have functions of their own.
 * Both kinds are entered under their skill number, and each hands copies of its Done to what it
 * starts, so the cast ends with the last of them.
 */
#include "battle/playback/Groups.h"
#include "battle/playback/Look.h"
#include "battle/playback/SetPieces.h"

namespace shanhe {

using namespace ink;
using namespace std::chrono_literals;
using namespace zorder::fight;

namespace {

// The order set here is a default; a later `above` in a row replaces it, as in `kLord`.
FrameAnimation cast(std::string_view name, int length, Seconds time, float scale = 2) {
    return FrameAnimation(name, length, time, scale).above(kCast);
}

const Look kSilentFlash{cast("xiaoshifa", 12, 0.6s)};
const Look kFlash{cast("xiaoshifa", 12, 0.6s), "XiaoShiFa"};
const Look kFlashThenSound{cast("xiaoshifa", 12, 0.6s), {}, "XiaoShiFa"};
const Look kDying{cast("siwang_shifa", 23, 1s).at({-4, 10}), {}, "DeadBuff"};
const Look kLord{cast("yingxiong_shifa", 16, 1s, 3).above(kEffectAboveCard), {}, "YingXiongShiFa"};

const Look kBlizzard{cast("bingfeng", 34, 1.5s, 2.5f).at({-30, 200}), "BaoFengXue", {}, 0.1s};
const Look kDragon{cast("huolong", 18, 1.7s), "HuoLong", {}, 0.1s};
// The same dragon turned upside down by the negative scale. It has no sound, so the two together
// roar once.
const Look kMirroredDragon{cast("huolong", 18, 1.7s).scaled(2, -2), {}, {}, 0.1s};
const Look kThunder{cast("wanleishu", 24, 1.5s, 1.86f).at({0, 154}), "YingXiongJi", {}, 0.1s};

/// What most casts are: a look where the caster stands, perhaps some over the middle of the other side, and a shake.
struct Cast {
    std::vector<int> skills;
    Look look;
    // Null when nothing shakes.
    const Shake* shake = nullptr;
    std::vector<Look> overFoes{};

    // The looks start together and share `done`. The shake doesn't get it, so nobody waits for the
    // shake.
    void operator()(SkillPlayer& player, const FightRecord& record, Done done) const {
        constexpr int kMiddleLane = 3;
        player.runSeqs(look.at(player.board.getFightPos(record.caster)), done);
        // The middle lane stands for the whole other side: a cast from chair 1 is shown over lane
        // 3 of chair 2, whatever its targets are.
        const Place foes{Board::getOppositeType(record.caster.chair), kMiddleLane};
        for (const Look& over : overFoes) player.runSeqs(over.at(player.board.getFightPos(foes)), done);
        if (shake) player.rock(*shake);
    }
};

// A skill must stand in one row only, since a later row would replace an earlier one in
// `addCasts`. Skills 28 and 33 differ just in whether the flash has its sound at the start or
// after it, and so do 29 and 34.
const Cast kCasts[] = {
    {{1}, {cast("yusui_shifa", 15, 1s)}},
    {{3}, {cast("tuidi", 14, 1s), {}, {}, 0.1s}},
    {{4, 6, 8}, Look(kFlash).after(0.1s)},
    {{5, 16, 19, 27}, kFlash},
    {{9}, {cast("languang", 31, 0.8s), {}, {}, 0.1s}},
    {{13}, {cast("naxian", 20, 1s, 2.5f).at({0, 16}), "NaXian"}},
    {{14}, {cast("naxian", 20, 1s, 2.5f), "NaXian"}},
    {{15, 25, 60, 62}, kDying},
    {{21}, kSilentFlash},
    {{23}, {cast("baoqi_shifa", 15, 1s), "BaoQi"}},
    {{28}, kFlash, &rockSnow, {kBlizzard}},
    {{33}, kFlashThenSound, &rockSnow, {kBlizzard}},
    {{29}, kFlash, &rockFire, {kDragon, kMirroredDragon}},
    {{34}, kFlashThenSound, &rockFire, {kDragon, kMirroredDragon}},
    {{30, 35}, {cast("duyun_shifa", 16, 0.8s), "DuShiFa"}, &rockVirus},
    {{31, 36}, kFlashThenSound, &rockWanlei, {kThunder}},
    {{37}, kFlashThenSound, &rockThunder},
    {{32, 39, 40, 42, 44, 52, 53, 54, 55, 56, 57, 58, 59, 61, 67, 73, 74}, kFlashThenSound},
    {{41}, {cast("siwang_shifa", 23, 1s).at({-4, 10}).above(kDeathCast), {}, "DeadBuff", 0.9s}},
    {{50}, {cast("hujia", 12, 0.6s).at({0, 58}), "HuJia1"}},
    {{65}, {cast("xiangong_liang", 10, 0.7s).at({6, 10}).above(kDamage), "XianGong"}},
    {{66}, {cast("jiasi_shifa", 23, 1s)}},
    {{75, 76, 77, 78, 79, 80, 81, 82, 83, 84, 85, 86}, kLord},
};

/// Where a target stands on the side that the cast is about.
Place onSide(int chair, Place target) {
    // Only the target's lane is used; its own chair is dropped for the one the caller names.
    return {chair, target.stand};
}

/// The caster takes the life of cards of his own. They leave the board here; the records of their leaving show nothing.
void sacrifice(SkillPlayer& player, const FightRecord& record, Done done) {
    Board& board = player.board;
    const Vec2 caster = board.getFightPos(record.caster);
    player.runSeqs(Look{cast("xiaoxiong_shifa", 27, 1.5s), "XiaoXiongXiShou", {}, 0.1s}.at(caster), done);
    // The souls leave one after another: the first after 0.7s, the second after 0.9s, the third
    // after 1.1s. The cards themselves break at the same time.
    Seconds wait = 0.7s;
    for (const Place target : record.targets) {
        const Place victim = onSide(record.caster.chair, target);
        const Vec2 place = board.getFightPos(victim);
        // A soul to the right of the caster is mirrored, and shifted 18 left instead of 28 right.
        const bool right = victim.stand > record.caster.stand;
        const auto soul = FrameAnimation("xiaoxiong", 25, 1.2s).scaled(right ? -2 : 2, 2).above(kEffectAboveCard);
        player.runSeqs(Look{soul, "XiaoXiongSiWang", {}, wait}.at(place + Vec2{right ? -18.0f : 28.0f, 0}), done);
        wait += 0.2s;

        Node* card = board.getFightNode(victim);
        // Holding `done` here keeps the cast from ending before the card is off the board. The Ref
        // is checked because the card may have gone by another way meanwhile.
        const Done gone = player.then([card = Ref<Node>(card), done] {
            if (card) card->remove();
        });
        // The shards fly from 1.5s to 2.5s and the card is hidden at 2.3s, still covered by them.
        // It is removed when both tracks are over.
        player.runTimeline({Track{FightSound{"CardDead"}, delay(1.5s),
                                  FrameAnimation("kapaisui", 18, 1s).at(place + Vec2{4, 12}).above(kEffectAboveCard)},
                            Track{delay(2.3s), on(card, hide())}},
                           gone);
    }
}

void purify(SkillPlayer& player, const FightRecord& record, Done done) {
    for (const Place target : record.targets) {
        const Vec2 place = player.board.getFightPos(onSide(record.caster.chair, target));
        // On a target the flash comes first and the cleansing after it; several targets go through
        // this side by side.
        player.runSeqs({cast("xiaoshifa", 12, 0.5s).at(place), cast("jinghua", 16, 1.2s).at(place)}, done);
    }
}

/// The cards themselves change with the records that follow.
void makeSheep(SkillPlayer& player, const FightRecord& record, Done done) {
    // Only the caster's look is played, and the targets are left as they are.
    const Look look{cast("yaoshu_shifa", 11, 1s, 1.7f).at({6, 8}), "YaoShuShiFa"};
    player.runSeqs(look.at(player.board.getFightPos(record.caster)), done);
}

void killdead(SkillPlayer& player, const FightRecord& record, Done done) {
    const Board& board = player.board;
    const bool own = board.isPlayer(record.caster.chair);
    player.runSeqs(kFlashThenSound.at(board.getFightPos(record.caster)), done);
    for (const Place target : record.targets) {
        // The blades strike the other side's lanes. For a cast by the opponent they are turned
        // upside down and moved up by 14.
        const auto blades = FrameAnimation("pojun", 14, 1.3s)
                                .on(onSide(Board::getOppositeType(record.caster.chair), target))
                                .scaled(2.5f, own ? 2.5f : -2.5f)
                                .above(kEffectAboveCard);
        player.runSeqs(Look{blades, {}, "HongHuang_Attack"}.at({0, own ? 0.0f : 14.0f}), done);
    }
}

void pierce(SkillPlayer& player, const FightRecord& record, Done done) {
    // Without a target nothing takes a copy of `done`, so the cast ends at once.
    if (!record.target) return;
    const Place victim = onSide(Board::getOppositeType(record.caster.chair), record.target);
    player.runSeqs(
        {FrameAnimation("attackEffB", 11, 0.8s).from(0).on(victim).above(kCast), FightSound{"AttackPhysical"}}, done);
}

void gatherRage(SkillPlayer& player, const FightRecord& record, Done done) {
    player.runSeqs({cast("baoqi", 34, 2.5s).on(record.caster)}, done);
}

void healSelf(SkillPlayer& player, const FightRecord& record, Done done) {
    const Board& board = player.board;
    const Look light{cast("quyi_shifa", 28, 1s).at({10, 20}), "QuYi"};
    // The light needs a target, which is looked up on the caster's own side. The flash and the
    // shake come without one, too.
    if (record.target) player.runSeqs(light.at(board.getFightPos(onSide(record.caster.chair, record.target))), done);
    player.runSeqs(kFlash.at(board.getFightPos(record.caster)), done);
    player.rock(rockQuYiShiFa);
}

}  // namespace

void addCasts(RecordHandlers& casts) {
    for (const Cast& cast : kCasts) {
        // The handlers refer to the rows instead of copying them, which holds because the table
        // lives as long as the program.
        for (const int skill : cast.skills) casts[skill] = std::cref(cast);
    }
    // `insert` keeps an entry that is already there, so a skill given a function here must not
    // stand in the table as well.
    casts.insert({{10, sacrifice},
                  {11, pierce},
                  {17, onRevive},
                  {18, gatherRage},
                  {24, healSelf},
                  {51, purify},
                  {68, makeSheep},
                  {69, makeSheep},
                  {70, killdead},
                  {71, killdead}});
}

}  // namespace shanhe
