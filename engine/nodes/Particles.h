#pragma once

#include "nodes/Fluent.h"

namespace ink {

class Value;

/// Sparks, embers, petals: many small pictures whose ways a table describes. They are born in the node's place and then
/// fly on their own.
class Particles : public Fluent<Particles> {
 public:
    Particles(Engine& engine, const std::string& table);

    /// Takes the node off the screen when its last particle is gone.
    Particles& removedWhenDone() { return removes_ = true, *this; }
    int alive() const { return static_cast<int>(particles_.size()); }

 protected:
    void draw(Renderer& renderer, const Paint& paint) override;

 private:
    /// A middle value and how far chance may lead from it.
    struct Range {
        float middle = 0;
        float spread = 0;
    };
    struct Tint {
        float r = 1, g = 1, b = 1, a = 1;
    };
    struct Particle {
        Vec2 place;
        Vec2 speed;
        float age = 0;
        float life = 1;
        float startSize = 0;
        float rotation = 0;
    };

    static Range range(const Value& table, const std::string& key);
    static Tint tint(const Value& list);
    float pick(Range range) const;
    void advance(float time);
    Particle born() const;

    Frame frame_;
    bool glows_ = false;
    int most_ = 0;
    Range life_, angle_, speed_, startSize_;
    Vec2 spread_, gravity_;
    float endSize_ = 0, spin_ = 0, rate_ = 0, duration_ = 0;
    Tint startTint_, endTint_;

    std::vector<Particle> particles_;
    float passed_ = 0;
    float owed_ = 0;
    bool emitting_ = true;
    bool removes_ = false;
};

}  // namespace ink
