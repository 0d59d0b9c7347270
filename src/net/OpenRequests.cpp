/*
 * Keeps the requests in the order in which they were made and matches replies to them by name,
 * oldest first. A request that waits too long is told so once but stays in the list, so that its
 * late reply isn't mistaken for someone else's.
 */
#include "net/OpenRequests.h"

#include <algorithm>

namespace shanhe {
namespace {

/// For a request with its time over, whatever the clock says.
constexpr ink::Seconds kOver{-1};

// The result is callable even when the owner is gone, so the caller can tell an answered request
// from a message that nobody asked for.
OnReply guardedBy(OpenRequests::Request request) {
    return [owner = request.owner, done = std::move(request.done)](const Reply& reply) {
        if (owner && done) done(reply);
    };
}

}  // namespace

bool OpenRequests::has(const ink::Ref<ink::Watched>& owner) const {
    return owner && std::ranges::any_of(open_, [&](const Request& one) { return one.owner == owner && !one.overdue; });
}

OnReply OpenRequests::take(const ink::Value& message) {
    const std::string& name = message["name"].str();
    const bool failed = replyFailed(message);
    const auto waiting = [&](bool overdue) {
        return std::ranges::find_if(open_, [&, overdue](const Request& request) {
            // A refusal may come under the request's own name; a success counts only under
            // `success`.
            return request.overdue == overdue && request.until != kOver &&
                   (name == request.success || (failed && name == request.name));
        });
    };
    auto answered = waiting(false);
    if (answered == open_.end()) answered = waiting(true);
    if (answered == open_.end()) return nullptr;
    auto done = guardedBy(std::move(*answered));
    open_.erase(answered);
    return done;
}

std::vector<OnReply> OpenRequests::takeOverdue(ink::Seconds now) {
    std::vector<OnReply> told;
    for (Request& request : open_) {
        if (request.overdue || request.until > now) continue;
        request.overdue = true;
        // Passes a copy, since the entry must keep its callback for a late reply.
        if (request.owner) told.push_back(guardedBy(request));
    }
    std::erase_if(open_, [](const Request& one) { return one.overdue && (!one.owner || one.until == kOver); });
    return told;
}

void OpenRequests::giveUp() {
    // The overdue have been told already. The others are told by the next `takeOverdue`, which
    // then drops them.
    std::erase_if(open_, &Request::overdue);
    for (Request& request : open_) request.until = kOver;
}

}  // namespace shanhe
