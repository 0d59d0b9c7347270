#pragma once

#include "activities/ActivityPanel.h"

namespace shanhe {

/// Tells that a mode pays double for a while, and leads there.
class ActDoubleNode : public ActivityPanel {
 public:
    /// `cmdname` is the request that was answered, such as "ttdouble#enter".
    ActDoubleNode(Game& game, const Value& data, std::string_view cmdname);
};

}  // namespace shanhe
