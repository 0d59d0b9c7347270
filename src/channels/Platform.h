#pragma once

#include <functional>

namespace ink {
class Textures;
}

namespace shanhe {

class Database;
class Host;

/// What the game asks of the machine under it.
class Platform {
 public:
    /// `end` ends the main loop.
    Platform(const Host& host, ink::Textures& textures, Database& database, std::function<void()> end)
        : host_(host), textures_(textures), database_(database), end_(std::move(end)) {}

    /// For whoever has just let go of many pictures. Only iOS ends a program for what it keeps at hand; elsewhere the
    /// pictures stay until their place is needed.
    void releaseCaches();
    /// The last thing that its caller does.
    void exitGame();

 private:
    const Host& host_;
    ink::Textures& textures_;
    Database& database_;
    std::function<void()> end_;
};

}  // namespace shanhe
