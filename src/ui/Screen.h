#pragma once

#include <functional>
#include <string>

#include "base/Geometry.h"
#include "core/TextArgs.h"
#include "net/Reply.h"
#include "scene/Node.h"

namespace shanhe {

struct Game;

/// What scenes and layers share: the game's services, and short words for the ones used most.
class Screen {
 public:
    /// `self` is the scene or layer that this is a part of.
    Screen(Game& game, ink::Node& self) : game(game), self_(self) {}

    Game& game;

    /// The words of a key in the player's language.
    std::string text(std::string_view key, const TextArgs& args = {}) const;

    /// Asks the server (ServerLink::ask) unless an answer to this screen is still to come: a second tap asks nothing.
    void askOnce(const std::string& request, ink::Value data, OnReply done);

    /// The scene that this belongs to, also while that is still being made; the running one for a layer that has gone.
    ink::Node& ownScene() const;
    /// A callback for somebody who may outlive this: it does nothing once this has gone. None stays none.
    template <typename... Arguments>
    std::function<void(Arguments...)> guard(std::function<void(Arguments...)> callback) const {
        if (!callback) return nullptr;
        return self_.safe(std::move(callback));
    }

 protected:
    /// The file of a picture that carries words.
    std::string wordPicture(std::string_view name) const;
    ink::Vec2 center() const;
    /// Says something in passing, above everything.
    void toast(const std::string& words);

 private:
    ink::Node& self_;
};

}  // namespace shanhe
