/*
 * Sends attempts and, when one gets neither answer nor refusal, asks the server how things stand
 * to find out whether it was carried out. number_ shuts out replies to older attempts. isBusy_
 * tells a lost attempt from a mere arrival, and known_, the last result the player saw, is what
 * the server's state is compared with.
 */
#include "forge/Attempts.h"

#include "core/Game.h"
#include "net/ServerLink.h"
#include "ui/Ui.h"

namespace shanhe {

void Attempts::make(Value data) {
    isBusy_ = true;
    room_.game.server.ask(room_, attempt_, std::move(data), [this, number = ++number_](const Reply& reply) {
        // A reply that comes after all tells nothing that the server wasn't asked for since.
        if (number != number_) return;
        if (reply) return heard_.answered(ForgeResult(reply.data()));
        if (reply.outcome == Reply::Outcome::refused) return heard_.refused();
        ++number_;
        reenter();
    });
}

void Attempts::reenter() {
    room_.game.server.ask(room_, reenter_, {}, [this, wasBusy = isBusy_](const Reply& reply) {
        // Who has made another attempt since hears from that one.
        if (isBusy_ != wasBusy) return;
        if (reply) return resume(reply.data());
        if (reply.outcome == Reply::Outcome::refused) return heard_.refused();
        isBusy_ = false;
    });
}

void Attempts::resume(const Value& data) {
    if (!isBusy_) return heard_.found(data);
    const ForgeResult result(data["context"]);
    // If the player knows this token after 2 attempts and the server counts 3, the lost one went
    // through; if it still counts 2, it never arrived.
    const bool isNew = result && (result.data["cid"] != known_.data["cid"] || result.attempts() != known_.attempts());
    if (isNew) return heard_.answered(result);
    isBusy_ = false;
    const bool isOpen = result && !known_.failed() && !known_.isOver();
    heard_.lost(isOpen ? known_ : ForgeResult());
}

void Attempts::forget() {
    ++number_;
    isBusy_ = false;
    known_ = ForgeResult();
}

}  // namespace shanhe
