#include "net/OpenRequests.h"

#include <algorithm>

namespace shanhe {
namespace {

/// For a request with its time over, whatever the clock says.
constexpr ink::Seconds kOver{-1};

OnReply guardedBy(OpenRequests::Request request) {
    return [owner = request.owner, done = std::move(request.done)](const Reply& reply) {
        if (owner && done) done(reply);
    };
}

}  // namespace

bool OpenRequests::has(const ink::Ref<ink::Watched>& owner) const {
    return owner && std::ranges::find(open_, owner, &Request::owner) != open_.end();
}

OnReply OpenRequests::take(const ink::Value& message) {
    const std::string& name = message["name"].str();
    const bool failed = replyFailed(message);
    const auto answered = std::ranges::find_if(open_, [&](const Request& request) {
        return request.until != kOver && (name == request.success || (failed && name == request.name));
    });
    if (answered == open_.end()) return nullptr;
    auto done = guardedBy(std::move(*answered));
    open_.erase(answered);
    return done;
}

std::vector<OnReply> OpenRequests::takeOverdue(ink::Seconds now) {
    const auto overdue = std::ranges::stable_partition(open_, [now](const Request& one) { return one.until > now; });
    std::vector<OnReply> told;
    for (Request& request : overdue) {
        if (request.owner) told.push_back(guardedBy(std::move(request)));
    }
    open_.erase(overdue.begin(), overdue.end());
    return told;
}

void OpenRequests::giveUp() {
    for (Request& request : open_) request.until = kOver;
}

}  // namespace shanhe
