/*
 * Picks the pictures of the game's buttons and wraps their taps. A tap first has to be accepted by
 * the running scene, then clicks, then reaches the callback. Titles are sized to the button they
 * stand on.
 */
#include "ui/Button.h"

#include <array>
#include <cmath>

#include "core/Game.h"
#include "core/Layout.h"
#include "core/Sounds.h"
#include "nodes/Sprite.h"
#include "scene/Engine.h"
#include "ui/Lettering.h"
#include "ui/Scene.h"

namespace shanhe {

ink::ButtonLook plateLook(Plate plate, ink::Size size) {
    constexpr std::array kPictures{"btn_gold", "btn_red", "btn_dark"};
    // The pictures stand in the order of Plate's values, so Plate::out gives btn_dark.png; a new
    // value needs its picture at the same place.
    const std::string picture = kPictures[static_cast<std::size_t>(plate)];
    return {picture + ".png", picture + "_pressed.png", picture + "_disabled.png", true, size};
}

ink::ButtonLook tabLook(ink::Size size) {
    // The chosen tab is the disabled one, hence tab_on.png in the third place.
    return {"tab.png", {}, "tab_on.png", true, size};
}

Button::Button(Game& game, ink::ButtonLook look) : Fluent(game.engine, std::move(look)), game_(game) {}

Button::Button(Game& game, Plate plate, std::string title) : Button(game, plateLook(plate)) {
    titled(std::move(title));
}

Button& Button::onTap(std::function<void()> callback) {
    ink::Button::onTap([this, callback = std::move(callback)] {
        auto* scene = Scene::running(game_);
        // A refused tap returns before the sound, so it isn't heard either.
        if (scene && !scene->acceptsTap()) return;
        engine().sound.play(game_.sounds.sfx("Click"));
        callback();
    });
    return *this;
}

Button& Button::titled(std::string text, float fontSize) {
    constexpr float kMargin = 26, kHeavier = 1.08f;
    // The default 20 becomes 21.6, rounded to 22, before the title is shrunk to the button's width
    // less 26.
    title().fontSize(std::round(fontSize * kHeavier)).shrunkTo(size().width - kMargin).setText(std::move(text));
    letterPlate(title());
    return *this;
}

Button& Button::captioned(const std::string& picture, float scale, ink::Vec2 offset) {
    add<ink::Sprite>(picture).scaled(scale).at(box().center() + offset).named("caption");
    return *this;
}

Button& addBackButton(Game& game, ink::Node& screen) {
    return screen.add<Button>(game, ink::ButtonLook{"btn_back.png"}).at(backPos(game.engine.screen())).named("back");
}

}  // namespace shanhe
