/*
 * Steers a running server from outside: spoils or holds back answers by name, notes requests,
 * shifts the clock and switches maintenance. The setters only store what is wanted; Peer asks
 * keep() before it sends and fault() as it writes. One mutex guards all this state, and readers
 * get copies, so they can go on without the lock.
 */
#include "server/world/ServerControl.h"

namespace shanhe::server {

template <typename Change>
void ServerControl::change(std::string_view name, Change change) {
    const std::scoped_lock lock(mutex_);
    // Creates the entry when there is none. Otherwise the rest of it stays, so several faults on
    // one name add up.
    change(faults_[std::string(name)]);
}

void ServerControl::hold(std::string_view name) {
    const std::scoped_lock lock(mutex_);
    // Holding a name again keeps the answers already waiting.
    held_.try_emplace(std::string(name));
}

void ServerControl::release(std::string_view name) {
    const std::scoped_lock lock(mutex_);
    // Taking the entry out ends the holding, so later answers pass keep() at once. Those that
    // waited go to post() in their old order; run right here, a peer's answer would call fault(),
    // which locks the mutex again.
    auto held = held_.extract(std::string(name));
    if (held.empty()) return;
    for (auto& send : held.mapped()) post(std::move(send));
}

void ServerControl::refuse(std::string_view name, int code) {
    // Resets `whole` too, or an earlier refuseWhole() would still count.
    change(name, [&](Fault& fault) { fault.refusal = code, fault.whole = false; });
}

void ServerControl::refuseWhole(std::string_view name, int code) {
    change(name, [&](Fault& fault) { fault.refusal = code, fault.whole = true; });
}

void ServerControl::answer(std::string_view name, Value data) {
    change(name, [&](Fault& fault) { fault.answer = std::move(data); });
}

void ServerControl::repeat(std::string_view name, int times) {
    // With 2 the answer goes out twice, with 0 not at all. In Peer::write() a cut or a split takes
    // precedence over this.
    change(name, [&](Fault& fault) { fault.times = times; });
}

void ServerControl::cut(std::string_view name, std::size_t bytes) {
    change(name, [&](Fault& fault) { fault.cut = bytes; });
}

void ServerControl::split(std::string_view name) {
    change(name, [](Fault& fault) { fault.split = true; });
}

void ServerControl::garble(std::string_view name) {
    change(name, [](Fault& fault) { fault.garble = true; });
}

// Faults go first, so the answers released afterwards are written unspoiled.
void ServerControl::heal(std::string_view name) {
    change(name, [](Fault& fault) { fault = {}; });
    release(name);
}

// Ends faults and holding for all names. The clock, maintenance and noted requests stay as they
// are.
void ServerControl::heal() {
    const std::scoped_lock lock(mutex_);
    faults_.clear();
    for (auto& [name, sends] : held_) {
        for (auto& send : sends) post(std::move(send));
    }
    held_.clear();
}

void ServerControl::noteRequests() {
    const std::scoped_lock lock(mutex_);
    isNoting_ = true;
}

std::vector<ServerControl::Request> ServerControl::requests(std::string_view name) const {
    const std::scoped_lock lock(mutex_);
    std::vector<Request> found;
    for (const auto& request : requests_) {
        // An empty name finds them all, in the order they were noted.
        if (name.empty() || request.name == name) found.push_back(request);
    }
    return found;
}

void ServerControl::forgetRequests() {
    const std::scoped_lock lock(mutex_);
    requests_.clear();
}

void ServerControl::setMaintenance(bool on) {
    const std::scoped_lock lock(mutex_);
    maintenance_ = on;
}

void ServerControl::advance(std::chrono::seconds by) {
    const std::scoped_lock lock(mutex_);
    // Steps add up: twice 3600 seconds puts now() 7200 ahead.
    ahead_ += by;
}

std::int64_t ServerControl::now() const {
    const std::scoped_lock lock(mutex_);
    const auto now = std::chrono::system_clock::now() + ahead_;
    return std::chrono::duration_cast<std::chrono::seconds>(now.time_since_epoch()).count();
}

ServerControl::Fault ServerControl::fault(std::string_view name) const {
    const std::scoped_lock lock(mutex_);
    const auto fault = faults_.find(name);
    return fault == faults_.end() ? Fault() : fault->second;
}

void ServerControl::note(std::string_view name, Value content) {
    const std::scoped_lock lock(mutex_);
    if (isNoting_) requests_.push_back({std::string(name), std::move(content)});
}

// Looks and stores under one lock, so that no release() can slip between and leave an answer
// behind. On false the caller must send it himself.
bool ServerControl::keep(std::string_view name, const std::function<void()>& send) {
    const std::scoped_lock lock(mutex_);
    const auto held = held_.find(name);
    if (held == held_.end()) return false;
    held->second.push_back(send);
    return true;
}

bool ServerControl::inMaintenance() const {
    const std::scoped_lock lock(mutex_);
    return maintenance_;
}

}  // namespace shanhe::server
