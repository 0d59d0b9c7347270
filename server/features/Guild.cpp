#include "server/Features.h"

namespace shanhe::server {

void addGuild(Features& features) {
    features["bangpai#enter"] = [](Call& call) { return Value::map({{"bpid", call.player.amount("bpid")}}); };
}

}  // namespace shanhe::server
