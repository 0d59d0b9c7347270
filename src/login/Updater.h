#pragma once

#include <cstdint>
#include <functional>
#include <list>
#include <optional>
#include <string>
#include <string_view>

#include "base/Clock.h"
#include "core/Network.h"
#include "login/UpdateFolder.h"
#include "net/HttpClient.h"

namespace ink {
class Files;
}

namespace shanhe {

/// Asks the update storage for newer files, fetches what differs and puts it in place. Its owner gives it a turn every
/// frame; destroying it ends its requests, and what was fetched by then serves the next attempt.
class Updater {
 public:
    enum class Outcome {
        upToDate,
        progress,
        /// The files in use are others now: the application has to restart.
        filesChanged,
        /// There is something to fetch over a network that may cost money: download() does it.
        asksFirst,
        offline,
        /// The storage didn't answer as it should, or too many files failed.
        failed,
        engineTooOld,
    };
    struct Progress {
        int files = 0;
        int allFiles = 0;
        std::uint64_t bytes = 0;
        std::uint64_t allBytes = 0;

        /// To the nearest whole one. Without a byte to fetch everything is there.
        int percent() const;
    };
    using Report = std::function<void(Outcome, const Progress&)>;

    struct Device {
        /// The manifest that came with the installed game, whatever updates brought since.
        std::string installedManifest;
        std::function<Network()> network;
    };

    /// The report must not destroy the updater.
    Updater(ink::HttpClient& http, const ink::Files& files, const ink::Clock& clock, Device device, Report report);

    /// `address` is the folder of the served files, without a "/" at the end. Takes the place of a check under way;
    /// while files are being fetched it does nothing.
    void check(const std::string& address);
    void download();
    /// Once a frame.
    void poll();

    /// Packs named for another kind of processor are never fetched.
    static bool isForOtherProcessor(std::string_view file);

 private:
    struct Missing {
        std::string file;
        VersionManifest::File served;
        std::uint64_t received = 0;
        bool requested = false;
        ink::HttpCall call = {};
    };

    void compare(const ink::HttpReply& reply);
    void plan(const VersionManifest& installed, const VersionManifest& served);
    void fetchNext();
    void fetched(std::list<Missing>::iterator missing, bool ok);
    void install();
    void tell(Outcome outcome) { report_(outcome, progress_); }

    ink::HttpClient& http_;
    const ink::Files& files_;
    const ink::Clock& clock_;
    const Device device_;
    const Report report_;
    const UpdateFolder folder_;

    std::string address_;
    ink::HttpCall asking_;
    std::list<Missing> missing_;
    Progress progress_;
    bool downloading_ = false;
    int running_ = 0;
    int errors_ = 0;
    /// When the last file was there.
    std::optional<ink::Seconds> complete_;
};

}  // namespace shanhe
