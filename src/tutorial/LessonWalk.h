#pragma once

#include <deque>
#include <map>
#include <optional>
#include <string>

#include "base/Clock.h"
#include "base/Geometry.h"
#include "base/Ref.h"
#include "tutorial/LessonBook.h"

namespace ink {
class Node;
}

namespace shanhe {

/// Leads the player through the steps of a lesson on its scene. A hand waits until what it points at stands still and
/// can be touched; when that doesn't come, the lesson rests until the next login, and the player is free.
class LessonWalk : public ink::Watched {
 public:
    explicit LessonWalk(BaseScene& scene) : scene_(scene) {}

    /// Steps that follow those still waiting. A flag that isn't passed by their end rests as well.
    void add(const std::string& flag, const std::vector<LessonStep>& steps);
    bool running() const { return !steps_.empty(); }
    void clear();
    /// Something has changed: what led nowhere may lead on now.
    void lookAgain() { turns_.clear(); }

    /// The next thing, in a frame in which nothing of the tutorial lies over the scene. True when more follows in a
    /// moment, for which the player should wait.
    bool goOn();

 private:
    struct Found {
        ink::Node* node = nullptr;
        /// It is there, only something lies above it.
        ink::Node* covered = nullptr;
    };

    bool lead(const LessonStep& step);
    Found find(const Pointer& pointer) const;
    /// Pushes in an open drawer that the player isn't led into. False until it is in.
    bool clearView(const Found& found) const;
    bool standsStill(ink::Node& target);
    void pointAt(const Pointer& pointer, std::size_t number, ink::Node& target);
    void next();
    void rest(const std::string& why);

    BaseScene& scene_;
    std::string flag_;
    std::deque<LessonStep> steps_;

    /// Which one of the step's way the player has tapped last, and how often in a row.
    std::optional<std::size_t> used_;
    int times_ = 0;
    /// How often he came to each from another.
    std::map<std::size_t, int> turns_;
    /// The last tap, or since when there is nothing to point at.
    ink::Seconds since_{0};

    /// What the next hand points at: since when there is something, and since when it stands still.
    ink::Ref<ink::Node> candidate_;
    ink::Vec2 place_;
    ink::Seconds found_{0}, still_{0};
};

}  // namespace shanhe
