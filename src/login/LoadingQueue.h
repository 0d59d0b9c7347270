#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Value.h"

namespace shanhe {

/// What the client asks the game server for after a login, one after the other.
class LoadingQueue {
 public:
    /// How far the loading is when a step is done, in per cent.
    struct Step {
        std::string request;
        float progress;
    };

    LoadingQueue();

    /// Null when everything was asked for.
    const Step* next() const { return steps_.empty() ? nullptr : &steps_.front(); }
    /// Takes off the step that this message answers, and gives its progress; nothing for any other message.
    std::optional<float> finish(const ink::Value& message);

 private:
    std::vector<Step> steps_;
};

}  // namespace shanhe
