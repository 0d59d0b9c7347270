#pragma once

#include <functional>
#include <memory>

#include "base/Ref.h"

namespace ink {
class Node;
}

namespace shanhe {

/// Somebody waits for this. Hand a copy to everything that has to end first; when the last copy is gone, `then` runs,
/// once. There is nothing to call and so nothing to forget: a function that returns, throws or loses its node has
/// ended. An empty one is waited for by nobody.
class Done {
 public:
    Done() = default;
    /// `then` doesn't run any more once `owner` is gone.
    Done(ink::Node& owner, std::function<void()> then);

 private:
    struct Waiting;
    std::shared_ptr<Waiting> waiting_;
};

}  // namespace shanhe
