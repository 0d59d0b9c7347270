#pragma once

#include <string>
#include <string_view>

#include "base/Value.h"

namespace shanhe {

/// The running scene, and the way to another.
class Scenes {
 public:
    virtual ~Scenes() = default;

    /// Builds the scene at once, while the old one still runs, and shows it from the next frame on. Of several calls in
    /// one step the last holds. Where there is none of that name yet, the player is told so.
    virtual void enterScene(const std::string& name, const ink::Value& params = {}) = 0;
    virtual bool has(std::string_view name) const = 0;

    /// Begins again with the title screen at the next frame, with whatever files, channel and language hold by then.
    virtual void run() = 0;
    virtual std::string runningName() const = 0;
    /// What the running scene needs to be restored later; nil when it keeps nothing.
    virtual ink::Value runningData() const = 0;
    virtual bool showsTutorial() const = 0;
};

}  // namespace shanhe
