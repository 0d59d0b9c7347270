/*
 * Passes short calls on to the game's texts, engine and server, with the screen's own node as the
 * one that asks.
 */
#include "ui/Screen.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "net/ServerLink.h"
#include "scene/Engine.h"
#include "scene/Scene.h"
#include "ui/Toast.h"

namespace shanhe {

std::string Screen::text(std::string_view key, const TextArgs& args) const {
    return game.texts.getLanguage(key, args);
}

std::string Screen::wordPicture(std::string_view name) const {
    return game.texts.getPicNameByLang(name);
}

ink::Vec2 Screen::center() const {
    return game.engine.screen().vec() * 0.5f;
}

void Screen::toast(const std::string& words) {
    showErrorWindow(*this, words);
}

void Screen::askOnce(const std::string& request, ink::Value data, OnReply done) {
    // While an answer is due the new request is dropped, not queued, and its `done` is never
    // called.
    if (!game.server.isAsking(self_)) game.server.ask(self_, request, std::move(data), std::move(done));
}

ink::Node& Screen::ownScene() const {
    // A removed node no longer leads up to the scene. If none runs, the walk below still gives the
    // topmost node there is.
    if (self_.removed() && game.engine.scene()) return *game.engine.scene();
    ink::Node* top = &self_;
    while (top->parent()) top = top->parent();
    return *top;
}

}  // namespace shanhe
