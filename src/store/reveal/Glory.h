#pragma once

#include <optional>

#include "ui/Frames.h"

namespace shanhe {

struct DrawResult;

/// How a rarity shines.
struct Glory {
    ink::Color light;
    /// Round a card's full face.
    const char* halo;
    /// Over it, once or for ever.
    std::optional<Frames> burst{};
    bool burstLasts = false;
    /// Over a skill's full face.
    Frames sweep;
    /// Round the icons of cards and of skills. Without frames it is a still picture.
    Frames cardSparkle;
    Frames skillSparkle;
    /// What is heard as the light bursts, and what then circles the face; empty for the common ones.
    const char* fanfare = "";
    const char* guardian = "";

    static const Glory& of(const DrawResult& result);
    const Frames& sparkle(const DrawResult& result) const;
};

}  // namespace shanhe
