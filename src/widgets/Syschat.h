#pragma once

#include <functional>
#include <string>

#include "base/Value.h"

namespace shanhe {

class Screen;

struct SystemLine {
    /// For a RichLabel.
    std::string markup;
    /// Opens what a link names, as long as the asker is there. False where there is nothing to open.
    std::function<bool(const std::string& id)> onLink;
};

/// The words of a line in which the server tells everybody of an event.
SystemLine systemLine(Screen& asker, const ink::Value& line);

}  // namespace shanhe
