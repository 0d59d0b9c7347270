/*
 * Paints the title picture, four cards and the logo once, at construction, and then watches the
 * finger. Strips and cards sway by endless tweens, so the touch handlers alone work with changing
 * state. A gesture chooses the servers where it begins, must pass the middle eye, and reaches the
 * callback at the opposite eye.
 */
#include "login/TitleScreen.h"

#include "base/Log.h"
#include "core/Channel.h"
#include "core/Game.h"
#include "core/Texts.h"
#include "nodes/Particles.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

// Offsets from the middle of the screen: the touch handlers subtract the middle before they
// compare.
constexpr Vec2 kLeftEye{-289, 103}, kMiddleEye{-22, 152}, kRightEye{275, 114};

bool inEye(Vec2 place, Vec2 eye) {
    return Rect{eye.x, eye.y, 30, 30}.contains(place);
}

}  // namespace

TitleScreen::TitleScreen(Game& game, std::function<void(Servers)> switched)
    : Layer(game), switched_(std::move(switched)) {
    paint();
    addCards();
    addLogo();
    listenForGesture();
}

void TitleScreen::paint() {
    // Near things drift further than far ones, so that the picture has depth.
    struct Strip {
        const char* picture;
        float drift;
        Seconds time;
    };
    constexpr Strip kStrips[] = {{"title_sky.png", 0, 1s},
                                 {"title_far.png", 4, 9s},
                                 {"title_ships.png", 10, 7s},
                                 {"title_mist.png", 26, 13s},
                                 {"title_near.png", 6, 11s}};
    // On a wide screen it grows as a whole, so that everything in it keeps its place.
    constexpr float kWidth = 1136;
    // A screen 1420 wide gives 1.25; one narrower than 1136 keeps 1.
    auto& painting = add<Group>().at(center()).scaled(std::max(1.0f, size().width / kWidth));
    for (const Strip& strip : kStrips) {
        auto& picture = painting.add<Sprite>(strip.picture);
        if (strip.drift == 0) continue;
        // Room for the drift: a picture 1136 wide gains about 28 on either side, and the widest
        // drift is 26.
        picture.setScale(1.05f);
        const Tween away = moveBy(strip.time, {strip.drift, 0}).ease(sineInOut);
        picture.run(forever(sequence({away, away.reversed()})));
    }
    painting.add<Sprite>(game.channel.is("google") ? "renwu_tw.png" : "renwu.png");
    add<Particles>("embers.plist").at(center().x, 0);
}

void TitleScreen::addCards() {
    // Held like a hand of cards below the logo; the rider has the right side to himself.
    constexpr Vec2 kPlaces[] = {{-414, -36}, {-358, -24}, {-302, -24}, {-246, -36}};
    for (int i = 0; i < 4; ++i) {
        // Neighbours sway against each other: the first and third cards rise by 5 while the others
        // sink.
        const float up = i % 2 ? -5.0f : 5.0f;
        auto& card =
            add<Sprite>(game.texts.getPicNameByLang(join("kapian_", i + 1))).scaled(0.64f).at(center() + kPlaces[i]);
        const Tween drift = moveBy(2s, {5, up}).ease(sineInOut);
        card.run(forever(sequence({drift, drift.reversed()})));
    }
}

void TitleScreen::addLogo() {
    // Goes before the channel's own logo: on "steam" with the language "tw" the first picture is
    // taken, at half size.
    const bool half = game.channel.isAbroad() || game.channel.is("huawei") || game.channel.is("rongyao") ||
                      game.texts.language() == "tw";
    const char* picture = half ? "logo_google.png" : game.channel.is("steam") ? "logo_ostrelix.png" : "logo_chs.png";
    add<Sprite>(picture).scaled(half ? 0.5f : 0.7f).at(center() + Vec2{-212, 122}).named("logo");
}

void TitleScreen::listenForGesture() {
    TouchListener touch;
    touch.began = [this](const Touch& touch) {
        const Vec2 place = touch.place - center();
        armed_.reset();
        halfway_ = false;
        // A touch that begins outside both outer eyes leaves armed_ empty, and its moves are
        // ignored.
        if (inEye(place, kLeftEye)) armed_ = Servers::test;
        if (inEye(place, kRightEye)) armed_ = Servers::production;
        return true;
    };
    touch.moved = [this](const Touch& touch) {
        if (!armed_) return;
        const Vec2 place = touch.place - center();
        halfway_ = halfway_ || inEye(place, kMiddleEye);
        // Arriving without the middle eye doesn't end the attempt: the finger may still go back
        // through it.
        if (!halfway_ || !inEye(place, *armed_ == Servers::test ? kRightEye : kLeftEye)) return;
        const Servers servers = *armed_;
        // Disarmed before the call, so that further moves within the same eye don't switch again.
        armed_.reset();
        switched_(servers);
    };
    touch.ended = [this](const Touch&) { armed_.reset(); };
    setTouch(std::move(touch));
}

}  // namespace shanhe
