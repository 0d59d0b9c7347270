#include "server/world/Features.h"
#include "server/world/World.h"

namespace shanhe::server {

void addHeartbeat(Features& features) {
    features["heartbeat"] = [](Call& call) { return Value::map({{"t", call.action.now()}}); };
    // The client says that it will be silent for a while.
    features["pauseheart"] = features["resumeheart"] = [](Call&) { return Value::map(); };
}

}  // namespace shanhe::server
