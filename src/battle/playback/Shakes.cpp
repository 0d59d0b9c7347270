/*
 * A shake is a wait followed by pushes, written as fractions of the scene's size and built from
 * small lists with + and *. Shaker::rock turns it into moves of a new empty Group, and
 * Shaker::follow, called by a timer without interval, gives the scene the sum of those groups'
 * positions. The groups share nothing but that sum, so shakes may overlap. Since a push is
 * followed by its reverse, a group ends where it began and the sum falls back to zero.
 */
#include "battle/playback/Shakes.h"

#include "battle/playback/Board.h"
#include "nodes/Fluent.h"

namespace shanhe {

using namespace ink;
using namespace std::chrono_literals;

namespace {

using Push = Shake::Push;

std::vector<Push> operator*(std::vector<Push> pushes, int times) {
    std::vector<Push> all;
    for (; times > 0; --times) all.insert(all.end(), pushes.begin(), pushes.end());
    return all;
}
std::vector<Push> operator+(std::vector<Push> first, const std::vector<Push>& then) {
    first.insert(first.end(), then.begin(), then.end());
    return first;
}

// Must stay above the shakes that copy it: globals in one file are initialised in the order in
// which they are written.
const std::vector<Push> kLightning{
    {{-0.005f, -0.01f}, 0.02s}, {{0.005f, 0.01f}, 0.02s}, {{-0.005f, -0.01f}, 0.02s}, {{-0.005f, 0.01f}, 0.02s}};

// thumps(0.03s, 7) makes 9 pushes; with the way back that is 9 * 0.06 = 0.54s, so rockSnow ends
// 0.46 + 0.54 = 1s after its start at speed 1.
std::vector<Push> thumps(Seconds time, int more) {
    return std::vector<Push>{{{0, -0.01f}, time}, {{0, 0.01f}, time}} + std::vector<Push>{{{0, -0.01f}, time}} * more;
}

}  // namespace

const Shake rockThunder{0s, kLightning};
const Shake rockWanlei{0.7s, kLightning + std::vector<Push>{{{0.005f, 0.01f}, 0.02s}} * 4 +
                                 std::vector<Push>{{{0.004f, 0.01f}, 0.02s}, {{0.002f, 0}, 0.02s}}};
const Shake rockSnow{0.46s, thumps(0.03s, 7)};
const Shake rockFire{
    0.12s, thumps(0.02s, 0) + std::vector<Push>{{{0, -0.01f}, 0.015s}} * 7 + std::vector<Push>{{{0, -0.007f}, 0.015s}}};
const Shake rockLandslide2{
    0.37s, {{{0, -0.02f}, 0.04s}, {{0, 0.01f}, 0.04s / 1.5}, {{0, -0.008f}, 0.02s}, {{0, -0.02f / 3}, 0.04s / 3}}};
const Shake rockHeTi{1.37s, thumps(0.03s, 6)};
const Shake rockVirus{0.5s, {{{0.005f, -0.003f}, 0.02s}, {{0.005f, -0.003f}, 0.02s}, {{-0.003f, 0.002f}, 0.02s}}};
const Shake rockQuYiShiFa{0.5s,
                          {{{-0.005f, 0.005f}, 0.016s}, {{0.005f, -0.005f}, 0.016s}, {{-0.005f, 0.005f}, 0.016s}}};
const Shake rockQuYi{1.4s, std::vector<Push>{{{-0.004f, 0.004f}, 0.018s}, {{0.004f, -0.004f}, 0.018s}} +
                               std::vector<Push>{{{-0.004f, 0.004f}, 0.018s}} * 2};
const Shake rockOnHeroDead{0s,
                           std::vector<Push>{{{0, 0.008f}, 0.02s}, {{0.008f, 0}, 0.02s}} * 3 +
                               std::vector<Push>{{{0, 0.008f}, 0.03s}, {{0.008f, 0}, 0.03s}} * 2,
                           false};

Shake rockAttack(bool byPlayer) {
    const float y = byPlayer ? 0.005f : -0.005f;
    return {0.01s, {{{0, y}, 0.01s}, {{0, -y}, 0.02s}}};
}

Shake rockAttackHero(bool byPlayer) {
    const float y = byPlayer ? 0.005f : -0.005f;
    return {0s, {{{-0.005f, y}, 0.016s}, {{0.005f, -y}, 0.016s}, {{-0.005f, y}, 0.016s}}};
}

Shake rockHeavyBlow(bool upwards) {
    const float y = upwards ? 0.014f : -0.014f;
    return {0.17s, {{{0, y}, 0.025s}, {{0.004f, -y / 2}, 0.025s}, {{-0.003f, y / 4}, 0.02s}, {{0, -y / 8}, 0.02s}}};
}

Shaker::Shaker(Board& board) : board_(board) {
    frames_ = board.scene.every(0s, [this] { follow(); });
}

Shaker::~Shaker() {
    // The timer's callback holds `this`, so it must not fire once the Shaker is gone.
    frames_.stop();
}

void Shaker::rock(const Shake& shake) {
    std::vector<Action> steps{delay(shake.wait)};
    for (const Push& push : shake.pushes) {
        const Tween there = moveBy(push.time, push.by * board_.scene.size().vec());
        steps.push_back(there);
        steps.push_back(there.reversed());
    }
    // Empties the Ref in pushed_, which is how follow() learns that this shake is over.
    steps.push_back(removeSelf());
    auto& pushed = board_.scene.add<Group>();
    pushed.run(paced(sequence(std::move(steps)), shake.paced ? board_.speedSkill : 1));
    pushed_.emplace_back(pushed);
}

void Shaker::follow() {
    if (pushed_.empty()) return;
    // Dead nodes go before the sum is taken. When the last one has gone, the sum is empty and the
    // scene is put back to zero once; after that the early return leaves its position alone.
    std::erase_if(pushed_, [](const auto& node) { return !node; });
    Vec2 place;
    for (const auto& node : pushed_) place += node->position();
    board_.scene.setPosition(place);
}

}  // namespace shanhe
