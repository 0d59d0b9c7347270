#include "server/Features.h"

// The draws of cards and skills.

namespace shanhe::server {
namespace {

Value enter(Call&) {
    return Value::map();
}

}  // namespace

void addStore(Features& features) {
    features["store#enter"] = enter;
}

}  // namespace shanhe::server
