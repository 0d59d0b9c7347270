/*
 * Brings the game's files up to date in steps driven by replies and by poll. check asks for the
 * served manifest, compare judges the versions, and plan lists what is missing; download only
 * opens the way for poll, which starts requests and finally installs. missing_ holds files both
 * waiting and under way, so an empty list means that all are there. progress_ counts only what had
 * to be fetched and goes out with every report.
 */
#include "login/Updater.h"

#include <algorithm>
#include <cmath>

#include "base/Log.h"
#include "files/Files.h"

namespace shanhe {
namespace {

constexpr char kManifest[] = "version.json";
constexpr int kMostRequests = 5;
// Not a total: each file that arrives takes one error off again.
constexpr int kMostErrors = 5;
constexpr ink::Seconds kBeforeSwap{1};

#ifdef __aarch64__
// Matched against the end of the name: a 64-bit ARM build passes over "32.zip", any other build
// "64.zip".
constexpr std::string_view kOtherPacks = "32.zip";
#else
constexpr std::string_view kOtherPacks = "64.zip";
#endif

ink::Seconds timeFor(std::uint64_t bytes) {
    // Allows for 10240 bytes a second, but never less than ten seconds: 1048576 bytes get 102.4
    // seconds, 51200 get 10.
    return ink::Seconds(std::max(10.0, static_cast<double>(bytes) / 10240));
}

/// A path for an address: everything but its slashes is encoded.
std::string encodedPath(std::string_view file) {
    std::string path;
    while (true) {
        // Without a further slash find gives npos, which min turns into the length of the rest;
        // that ends the loop. "a/b" becomes "/a/b", ready to follow the address.
        const auto end = std::min(file.find('/'), file.size());
        path += '/' + ink::urlEncode(file.substr(0, end));
        if (end == file.size()) return path;
        file.remove_prefix(end + 1);
    }
}

}  // namespace

int Updater::Progress::percent() const {
    if (allBytes == 0) return 100;
    // 994 of 1000 bytes give 99, 995 give 100.
    return static_cast<int>(std::lround(100.0 * static_cast<double>(bytes) / static_cast<double>(allBytes)));
}

Updater::Updater(ink::HttpClient& http, const ink::Files& files, const ink::Clock& clock, Device device, Report report)
    : http_(http),
      files_(files),
      clock_(clock),
      device_(std::move(device)),
      report_(std::move(report)),
      folder_(files.writable()) {}

bool Updater::isForOtherProcessor(std::string_view file) {
    return file.ends_with(kOtherPacks);
}

void Updater::check(const std::string& address) {
    if (downloading_) return;
    if (device_.network() == Network::none) return tell(Outcome::offline);
    address_ = address;
    asking_ =
        http_.send(ink::HttpRequest::get(address + '/' + kManifest), [this](const auto& reply) { compare(reply); });
}

void Updater::compare(const ink::HttpReply& reply) {
    const auto served = reply.ok() ? VersionManifest::parse(reply.body) : std::nullopt;
    if (!served) {
        ink::log::warning("no usable manifest from the update storage: ",
                          reply.completed() ? ink::join("status ", reply.status) : reply.reason);
        return tell(Outcome::failed);
    }
    const auto live = VersionManifest::parse(files_.read(kManifest).value_or("")).value_or(VersionManifest());
    const auto installed = VersionManifest::parse(device_.installedManifest).value_or(live);
    // Judged by the installed game, as updates bring files and no engine. Up to here nothing on
    // the disk has changed.
    if (olderVersion(installed.engineVersion, served->engineVersion)) return tell(Outcome::engineTooOld);
    if (!olderVersion(live.gameVersion, served->gameVersion)) return tell(Outcome::upToDate);

    plan(installed, *served);
    // The update was left out because the game can't start with it. It would be the same again.
    if (missing_.empty() && folder_.isFrom(reply.body)) return tell(Outcome::upToDate);
    // Only after plan, whose sweep would delete the manifest again.
    if (!folder_.stageManifest(reply.body)) return tell(Outcome::failed);
    if (device_.network() == Network::free) return download();
    tell(Outcome::asksFirst);
}

void Updater::plan(const VersionManifest& installed, const VersionManifest& served) {
    missing_.clear();
    progress_ = {};
    const auto staged = folder_.sweep(served);
    // From cheap to costly: carryOver reads and copies a file, so it is asked last. It is needed
    // because swap replaces the whole folder in use, and unchanged files of the last update would
    // go with it.
    const auto needless = [&](const std::string& file, const VersionManifest::File& wanted) {
        if (isForOtherProcessor(file) || staged.contains(file)) return true;
        const auto known = installed.files.find(file);
        if (known != installed.files.end() && known->second.digest == wanted.digest) return true;
        return folder_.carryOver(file, wanted);
    };
    for (const auto& [file, wanted] : served.files) {
        if (needless(file, wanted)) continue;
        missing_.push_back({file, wanted});
        ++progress_.allFiles;
        progress_.allBytes += wanted.size;
    }
}

void Updater::download() {
    if (downloading_) return;
    // missing_ and progress_ are kept, so after a failure another call goes on with what is left.
    downloading_ = true;
    running_ = errors_ = 0;
    complete_.reset();
    tell(Outcome::progress);
}

void Updater::poll() {
    if (!downloading_) return;
    if (missing_.empty()) {
        // The player gets to see that everything is there.
        if (!complete_) complete_ = clock_.now();
        if (clock_.now() - *complete_ >= kBeforeSwap) install();
    } else if (errors_ < kMostErrors) {
        // One new request a turn, so five at once take five turns to build up.
        if (running_ < kMostRequests) fetchNext();
    } else if (running_ == 0) {
        downloading_ = false;
        tell(Outcome::failed);
    }
}

void Updater::fetchNext() {
    const auto next = std::ranges::find(missing_, false, &Missing::requested);
    if (next == missing_.end()) return;
    // Both are set before the draft is asked for, because fetched takes them back when there is
    // none.
    next->requested = true;
    ++running_;
    const auto draft = folder_.draft(next->file);
    if (draft.empty()) return fetched(next, false);
    // The handlers hold on to the list position, which stays valid while other files are erased
    // from the list.
    next->call = http_.send(
        ink::HttpRequest::get(address_ + encodedPath(next->file))
            .within(timeFor(next->served.size))
            .into(draft)
            .atMost(next->served.size),
        [this, next](const ink::HttpReply& reply) {
            fetched(next, reply.ok() && folder_.accept(next->file, next->served));
        },
        [this, next](std::uint64_t received, std::uint64_t) {
            // The client reports the sum so far, so only the growth is added: 1000 and then 2500
            // add 1000 and 1500.
            progress_.bytes += received - next->received;
            next->received = received;
            tell(Outcome::progress);
        });
}

void Updater::fetched(std::list<Missing>::iterator missing, bool ok) {
    --running_;
    // The partial count is replaced by the served size: with 2500 of 3000 bytes reported, 2500 go
    // and 3000 come. After a failure they only go, and the bar falls back.
    progress_.bytes -= missing->received;
    if (ok) {
        progress_.bytes += missing->served.size;
        ++progress_.files;
        errors_ = std::max(0, errors_ - 1);
        missing_.erase(missing);
    } else {
        ++errors_;
        missing->received = 0;
        // fetchNext finds the file again and starts it from nothing.
        missing->requested = false;
    }
    tell(Outcome::progress);
}

void Updater::install() {
    // Cleared first, so that the swap is tried once. If it fails, download can be called again and
    // leads back here after the pause.
    downloading_ = false;
    tell(folder_.swap() ? Outcome::filesChanged : Outcome::failed);
}

}  // namespace shanhe
