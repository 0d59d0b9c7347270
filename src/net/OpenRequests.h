#pragma once

#include <string>
#include <vector>

#include "base/Clock.h"
#include "base/Ref.h"
#include "net/Reply.h"

namespace shanhe {

/// The requests whose answer is still to come. The server doesn't say which request it answers, but it answers those of
/// one name in their order.
class OpenRequests {
 public:
    struct Request {
        ink::Ref<ink::Watched> owner;
        std::string name;
        /// The name under which a success is told.
        std::string success;
        OnReply done;
        ink::Seconds until;
        /// Its owner has been told of the silence; a reply is still welcome.
        bool overdue = false;
    };
    void add(Request request) { open_.push_back(std::move(request)); }
    bool has(const ink::Ref<ink::Watched>& owner) const;

    /// Closes the request that a message answers, and gives who hears of it; nothing for any other message. Whoever is
    /// gone by then has still had his answer, and it is nobody else's. Those who still wait come before the overdue.
    OnReply take(const ink::Value& message);
    /// Those that have now waited long enough. Owners that are gone are left out.
    std::vector<OnReply> takeOverdue(ink::Seconds now);
    /// No answer comes any more.
    void giveUp();

 private:
    std::vector<Request> open_;
};

}  // namespace shanhe
