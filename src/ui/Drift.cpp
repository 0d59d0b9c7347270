/*
 * Draws floating motes without keeping any state for them. For each mote the clock gives the
 * number of its flight and how far along it is, and chance() turns mote and flight into place,
 * size and phase. Within a flight these stay the same from frame to frame; the next flight draws
 * new ones.
 */
#include "ui/Drift.h"

#include <cmath>
#include <cstdint>
#include <numbers>

#include "scene/Engine.h"

namespace shanhe {
namespace {

constexpr float kPi = std::numbers::pi_v<float>;

/// The same from 0 to 1 for the same mote, flight and question.
float chance(std::uint32_t mote, std::uint32_t flight, std::uint32_t question) {
    std::uint32_t bits = mote * 0x9E3779B1u ^ flight * 0x85EBCA77u ^ question * 0xC2B2AE3Du;
    bits = (bits ^ bits >> 15) * 0x2C1B3C6Du;
    bits = (bits ^ bits >> 12) * 0x297A2D39u;
    // The upper 24 bits are kept because a float holds them exactly; the result stays below 1.
    return static_cast<float>((bits ^ bits >> 15) >> 8) / static_cast<float>(1 << 24);
}

}  // namespace

Drift::Drift(ink::Engine& engine, const Look& look)
    : Fluent(engine), look_(look), frame_(ink::findFrame(engine, look.mote)) {}

void Drift::draw(ink::Renderer& renderer, const ink::Paint& paint) {
    if (!frame_) return;
    const double now = engine().clock.now().count();
    ink::Paint own = paint;
    own.glow = look_.glows;
    for (std::uint32_t mote = 0; mote < static_cast<std::uint32_t>(look_.count); ++mote) {
        // Each mote has its own pace, 0.7 to 1.3 times the life, and its own start. With a life of
        // 10, chances of 0.5 and 0.2 and 25 seconds gone, this is 2.7: flight 2, at age 0.7.
        const double flights = now / (look_.life * (0.7f + 0.6f * chance(mote, 0, 1))) + chance(mote, 0, 2);
        const auto flight = static_cast<std::uint32_t>(flights);
        const float age = static_cast<float>(flights - std::floor(flights));
        const float height = chance(mote, flight, 3);
        // With far at 0.5, a mote at the upper edge is 0.3 to 0.5 of the full size. The same
        // factor shortens its way.
        const float near = (1 + (look_.far - 1) * height) * (0.6f + 0.4f * chance(mote, flight, 4));
        const float sway = look_.sway * std::sin(2 * kPi * (age * 2 + chance(mote, flight, 5)));
        const ink::Vec2 place = ink::Vec2{look_.from.x + look_.from.width * chance(mote, flight, 6) + sway,
                                          look_.from.y + look_.from.height * height} +
                                look_.way * age * near;
        // Motes that don't turn get no random angle and stay upright.
        const float turn = (look_.turn * age + (look_.turn == 0 ? 0 : 360 * chance(mote, flight, 7))) * kPi / 180;
        const float sine = std::sin(turn), cosine = std::cos(turn);
        own.transform = paint.transform * ink::Transform{cosine, sine, -sine, cosine, place.x, place.y};
        // The sine is zero at both ends of a flight, so the jump to a new place isn't seen.
        const float seen = static_cast<float>(look_.color.a) / 255 * std::sin(kPi * age);
        own.color = look_.color;
        own.color.a = static_cast<std::uint8_t>(std::lround(static_cast<float>(paint.color.a) * seen));
        const ink::Size size = look_.size * near;
        renderer.draw(frame_, {-size.width / 2, -size.height / 2, size.width, size.height}, own);
    }
}

}  // namespace shanhe
