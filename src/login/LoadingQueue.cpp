/*
 * Holds the fixed order of loading requests as steps with a progress, which finish takes off as
 * their answers arrive. next doesn't remove anything, so the same step is offered until its answer
 * has come.
 */
#include "login/LoadingQueue.h"

#include <algorithm>

namespace shanhe {
namespace {

constexpr const char* kRequests[] = {
    "login#login",       "loading#loadequp",    "loading#loadplayerinfo", "loading#loadforce",   "loading#loadtoken",
    "loading#loadskill", "loading#loadmedal",   "loading#loadcard",       "loading#loadhun",     "loading#loadsm",
    "loading#loadfuben", "loading#loadzwfuben", "loading#loadtutfuben",   "loading#loadjyfuben", "loading#loadactivity",
    "loading#loadtut",   "bangpai#enter",       "loading#loadhotpoint"};

}  // namespace

LoadingQueue::LoadingQueue() {
    constexpr auto kCount = static_cast<float>(std::size(kRequests));
    // Before each push size() is the step's index: with 18 requests the first gets 100 * 1 / 18,
    // about 5.6, and the last 100.
    for (const char* request : kRequests)
        steps_.push_back({request, 100 * static_cast<float>(steps_.size() + 1) / kCount});
}

std::optional<float> LoadingQueue::finish(const ink::Value& message) {
    const std::string& name = message["name"].str();
    // Tokens come in several replies.
    if (name == "loading#loadtoken" && !message["data"]["sendok"]) return {};
    const auto step = std::ranges::find(steps_, name, &Step::request);
    if (step == steps_.end()) return {};
    // Copied before erase, which invalidates step.
    const float progress = step->progress;
    steps_.erase(step);
    return progress;
}

}  // namespace shanhe
