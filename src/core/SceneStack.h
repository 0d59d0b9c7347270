#pragma once

#include <functional>
#include <string>
#include <vector>

#include "base/Value.h"

namespace shanhe {

class Scenes;

/// The way back: which scenes led here, with what restores them.
class SceneStack {
 public:
    /// `role` names the account and server that play now: nobody returns to another one's scene.
    SceneStack(Scenes& scenes, std::function<std::string()> role) : scenes_(scenes), role_(std::move(role)) {}

    /// Does nothing for scenes without a way back to them, nor while a tutorial lies over the running scene.
    void pushBack(const std::string& name, ink::Value data = {});
    /// Records the running scene with its own data.
    void pushRunning();
    /// Enters a scene whose way back leads here.
    void leaveFor(const std::string& scene, const ink::Value& params = {});
    /// Enters the scene recorded last, else the hub. False when nothing was ever recorded.
    bool popLast();
    /// Every way begins in the hub, however the player came there.
    void clear() { entries_.clear(); }
    /// Nil when nothing is recorded.
    ink::Value getLastSceneData() const { return entries_.empty() ? ink::Value() : entries_.back().data; }

 private:
    struct Entry {
        std::string name;
        ink::Value data;
        std::string role;
    };

    Scenes& scenes_;
    std::function<std::string()> role_;
    std::vector<Entry> entries_;
    bool used_ = false;
};

}  // namespace shanhe
