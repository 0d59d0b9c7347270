/*
 * Draws the furnace and animates its fire. Three fires burn on top of each other from the start,
 * and setHeat() fades one in and the others out while it recolours the glow and the eyes. forge()
 * plays the work, then starts a flash or smoke and calls back. The effects return to the resting
 * values set in the constructor, so those have to change together.
 */
#include "forge/Furnace.h"

#include "nodes/Particles.h"
#include "ui/Frames.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr float kTouch = 220;
constexpr Vec2 kMouth{0, 40}, kEye{33, -24};

struct Heat {
    const char* fire;
    float size;
    Color light;
};
// The index is the heat, so there must be an entry for every member of fires_.
constexpr Heat kHeats[] = {
    {"wait_", 1.2f, {255, 120, 50}}, {"warm_", 1.35f, {255, 200, 80}}, {"white_", 1.5f, {150, 190, 255}}};

}  // namespace

Furnace::Furnace(Game& game) : Panel(game) {
    sized(kTouch, kTouch).named("furnace");
    const Vec2 middle = box().center();
    light_ = &add<Sprite>("glow.png").glowing().at(middle + kMouth).scaled(3.4f).faded(0.5f);
    light_->run(forever(sequence({scaleTo(0.7s, 3.8f).ease(sineInOut), scaleTo(0.9s, 3.3f).ease(sineInOut)})));
    flames_ = &add<Group>().at(middle + kMouth).above(2);
    add<Sprite>("forge_furnace.png").at(middle).above(1);
    for (std::size_t i = 0; i < fires_.size(); ++i) {
        const Frames frames{.name = kHeats[i].fire, .count = 10, .digits = 2};
        fires_[i] = &playForever(*flames_, frames, {0, -8}).anchored(0.5f, 0.1f).scaled(kHeats[i].size);
    }
    for (std::size_t i = 0; i < eyes_.size(); ++i) {
        // The eyes mirror each other, at x = -33 and x = 33 from the middle.
        const Vec2 place{i == 0 ? -kEye.x : kEye.x, kEye.y};
        eyes_[i] = &add<Sprite>("glow.png").glowing().at(middle + place).scaled(0.34f).above(3);
        eyes_[i]->run(forever(sequence({fadeTo(0.8s, 0.95f), fadeTo(1.1s, 0.45f)})));
    }
    add<Particles>("forge_embers.plist").at(middle + kMouth).above(3);
    // heat_ starts at -1, so this call isn't taken for a repetition. Without it all three fires
    // would stay visible.
    setHeat(0);
}

Furnace& Furnace::onPress(std::function<void()> pressed) {
    TouchListener touch;
    touch.began = [pressed = std::move(pressed)](const Touch&) {
        pressed();
        return true;
    };
    setTouch(std::move(touch));
    return *this;
}

void Furnace::setHeat(int heat) {
    // Stores the new heat and stops if it was the old one, so repeated calls start no fades. The
    // value indexes kHeats and must lie between 0 and 2.
    if (std::exchange(heat_, heat) == heat) return;
    for (int i = 0; i < static_cast<int>(fires_.size()); ++i)
        fires_[static_cast<std::size_t>(i)]->run(fadeTo(0.4s, i == heat ? 1 : 0));
    const Color color = kHeats[heat].light;
    light_->run(tintTo(0.4s, color));
    for (Sprite* eye : eyes_) eye->run(tintTo(0.4s, color));
}

void Furnace::forge(bool success, std::function<void()> done) {
    // Seventeen frames of 2/17 s last 2 s, as long as the flames take to swell and sink (1.2 s +
    // 0.8 s).
    const Frames work{.name = "forge_success_", .count = 17, .each = Seconds(2.0 / 17), .first = 0, .digits = 2};
    flames_->run(sequence({scaleTo(1.2s, 1.25f).ease(sineInOut), scaleTo(0.8s, 1).ease(sineIn)}));
    playOnce(*this, work, box().center() + kMouth + Vec2{0, 40}, [this, success, done = std::move(done)] {
        success ? flare() : choke();
        // Called once the flash or smoke has begun, without waiting for it to end.
        done();
    });
}

void Furnace::flare() {
    auto& flash = add<Sprite>("glow.png").glowing().at(box().center() + kMouth).scaled(2).above(6);
    // Grows and fades for half a second, then removes itself, so flashes don't pile up.
    flash.run(sequence({parallel({scaleTo(0.5s, 8), fadeOut(0.5s)}), ink::removeSelf()}));
    add<Particles>("result_sparks.plist").at(box().center() + kMouth).above(6).removedWhenDone();
}

/// The fire nearly dies, then catches again.
void Furnace::choke() {
    add<Particles>("forge_smoke.plist").at(box().center() + kMouth).above(4).removedWhenDone();
    // Flames and light share one timing, 0.15 + 1.4 + 1.2 = 2.75 s, and end at scale 1 and opacity
    // 0.5, where they rested before.
    flames_->run(sequence({scaleTo(0.15s, 0.3f), delay(1.4s), scaleTo(1.2s, 1).ease(sineOut)}));
    light_->run(sequence({fadeTo(0.15s, 0.1f), delay(1.4s), fadeTo(1.2s, 0.5f)}));
}

}  // namespace shanhe
