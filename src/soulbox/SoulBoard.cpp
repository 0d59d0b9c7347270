/*
 * Lays out up to nine rewards as a grid, each with a cover for the drawn state, and plays the
 * light that sweeps over them. show rebuilds the nodes and the cell pointers, through which light
 * and sweepTo reach them. A sweep is planned in full as delayed actions before it starts, so show
 * must not be called again until done has run.
 */
#include "soulbox/SoulBoard.h"

#include "core/Game.h"
#include "core/Sounds.h"
#include "core/Texts.h"
#include "ui/Frames.h"
#include "widgets/KingResItem.h"

namespace shanhe {
namespace {

constexpr std::size_t kInRow = 3;
constexpr Vec2 kStep{122, 116};
constexpr char kGlow[] = "xiaokaguang_jueshi";
constexpr float kStamp = 0.94f;

// The middle cell lies at the origin and y grows upwards: cell 0 gets (-122, 116), and cell 5, in
// column 2 and row 1, gets (122, 0).
Vec2 placeOf(std::size_t cell) {
    return {kStep.x * (static_cast<float>(cell % kInRow) - 1), kStep.y * (1 - static_cast<float>(cell / kInRow))};
}

}  // namespace

SoulBoard::SoulBoard(Game& game) : Fluent(game.engine), game_(game) {
    engine().sheets.load(join(kGlow, ".plist"));
}
SoulBoard::~SoulBoard() {
    engine().sheets.remove(join(kGlow, ".plist"));
}

void SoulBoard::show(const RewardList& rewards, const std::vector<bool>& drawn) {
    removeChildren();
    cells_.clear();
    for (std::size_t i = 0; i < std::min(rewards.size(), kInRow * kInRow); ++i) {
        const Vec2 place = placeOf(i);
        auto& reward = add<Group>().at(place).named(join("reward", i + 1));
        reward.add<KingResItem>(game_, rewards[i]);
        auto& cover = add<Group>().at(place).scaled(kStamp).above(1).named(join("drawn", i + 1));
        cover.add<Sprite>("soulbox_cover.png");
        cover.add<Sprite>(game_.texts.getPicNameByLang("yilingqu")).rotated(-14);
        cover.setVisible(i < drawn.size() && drawn[i]);
        cells_.push_back({&reward, &cover});
    }
}

void SoulBoard::light(std::size_t place) {
    playOnce(*this, {.name = kGlow, .count = 10, .each = 0.04s}, placeOf(place));
    cells_[place].reward->run(sequence({scaleTo(0.1s, 1.06f), scaleTo(0.1s, 1)}));
}

void SoulBoard::sweepTo(std::size_t chosen, std::function<void()> done) {
    constexpr Seconds kEach{0.15}, kPulse{0.2}, kSlower{0.05};
    Group& cover = *cells_.at(chosen).cover;
    // The soul box page shows the new state first, with this cover already visible, so it is
    // hidden until the stamp falls.
    cover.setVisible(false);

    std::vector<Action> tracks;
    // All tracks run in parallel, so each delay counts from the start of the sweep.
    const auto at = [&tracks](Seconds when, std::function<void()> step) {
        tracks.push_back(sequence({delay(when), call(std::move(step))}));
    };
    for (std::size_t i = 0; i < cells_.size(); ++i) at(kEach * (i + 1), [this, i] { light(i); });
    const Seconds again = kEach * cells_.size() + kPulse;
    // The delays grow with the square of the step. With nine cells `again` is 1.55 s; for chosen 2
    // the lights come at 1.60 and 1.75 s and the stamp at 2.00 s.
    for (std::size_t i = 0; i < chosen; ++i) at(again + kSlower * (i + 1) * (i + 1), [this, i] { light(i); });
    tracks.push_back(sequence({delay(again + kSlower * (chosen + 1) * (chosen + 1)), call([this, &cover] {
                                   game_.engine.sound.play(game_.sounds.sfx("FenJie"));
                                   cover.scaled(2).setVisible(true);
                                   cover.run(scaleTo(0.3s, kStamp).ease(backOut));
                               }),
                               delay(0.3s), call(std::move(done))}));
    run(parallel(std::move(tracks)));
}

}  // namespace shanhe
