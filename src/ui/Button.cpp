#include "ui/Button.h"

#include "core/Colors.h"
#include "core/Game.h"
#include "core/Layout.h"
#include "core/Sounds.h"
#include "nodes/Sprite.h"
#include "scene/Engine.h"
#include "ui/Scene.h"

namespace shanhe {

Button::Button(Game& game, ink::ButtonLook look)
    : Fluent(game.engine, std::move(look)), game_(game), sound_(game.sounds.sfx("Click")) {}

Button::Button(Game& game, const std::string& look, std::string title)
    : Button(game, {look + ".png", look + "_pressed.png", look + "_disabled.png", true, {}}) {
    if (look == "btn_gold" || look == "btn_paper") titleColor_ = kFontOnGold;
    titled(std::move(title));
}

Button& Button::onTap(std::function<void()> callback) {
    ink::Button::onTap([this, callback = std::move(callback)] {
        auto* scene = Scene::running(game_);
        if (scene && !scene->acceptsTap()) return;
        engine().sound.play(sound_);
        callback();
    });
    return *this;
}

Button& Button::titled(std::string text, float fontSize) {
    constexpr float kMargin = 26;
    title().fontSize(fontSize).shrunkTo(size().width - kMargin).setText(std::move(text));
    return titleColor(titleColor_);
}

Button& Button::titleColor(ink::Color color) {
    // Beneath dark letters a light edge, as if they were cut into the gold.
    constexpr ink::Color kShadow{30, 6, 8}, kCut{255, 226, 150};
    titleColor_ = color;
    const bool onGrey = color == kFontOnGold && !enabled(), onGold = color == kFontOnGold && !onGrey;
    title().tinted(onGrey ? kFontColor : color).outlined(onGold ? 0.0f : 1.0f, kFontOutline);
    title().shadowed({0, onGold ? -1.0f : -2.0f}, onGold ? kCut : kShadow);
    return *this;
}

void Button::setEnabled(bool enabled) {
    ink::Button::setEnabled(enabled);
    if (!text().empty()) titleColor(titleColor_);
}

Button& Button::captioned(const std::string& picture, float scale, ink::Vec2 offset) {
    add<ink::Sprite>(picture).scaled(scale).at(box().center() + offset).named("caption");
    return *this;
}

Button& addBackButton(Game& game, ink::Node& screen) {
    return screen.add<Button>(game, ink::ButtonLook{"btn_back.png"}).at(backPos(game.engine.screen())).named("back");
}

}  // namespace shanhe
