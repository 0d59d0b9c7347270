#pragma once

#include <cstdint>
#include <functional>
#include <list>
#include <string>
#include <vector>

#include "base/Clock.h"
#include "login/UpdateFolder.h"
#include "net/HttpClient.h"

namespace ink {
class Files;
}

namespace shanhe {

/// Asks the update storage for newer files, fetches what differs and puts it in place. Its owner gives it a turn every
/// frame; destroying it ends its requests, and what was fetched so far serves the next attempt.
class Updater {
 public:
    enum class Outcome {
        upToDate,
        /// The new files are in place; the application has to restart to use them.
        installed,
        /// There is something to fetch: call download().
        updateFound,
        progress,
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

        /// Whole per cent; an update without a byte to fetch is complete.
        int percent() const;
    };
    using Report = std::function<void(Outcome, const Progress&)>;

    struct Setup {
        ink::HttpClient& http;
        const ink::Files& files;
        const ink::Clock& clock;
        /// The folder of the served files, without a "/" at the end.
        std::string address;
        /// The manifest that came with the installed game, whatever updates brought since.
        std::string installedManifest;
    };

    Updater(Setup setup, Report report);

    void check();
    void download();
    /// Once a frame.
    void poll();

    /// Packs named for the other kind of processor aren't fetched.
    static bool isForOtherProcessor(std::string_view file);

 private:
    struct Missing {
        std::string file;
        VersionManifest::File served;
        bool running = false;
        std::uint64_t received = 0;
        ink::HttpCall call;
    };

    void compare(const ink::HttpReply& reply);
    void plan(const VersionManifest& live, const VersionManifest& served);
    void startNext();
    void fetch(Missing& missing);
    void finish(Missing& missing, bool fetched);
    void tell(Outcome outcome) { report_(outcome, progress_); }

    Setup setup_;
    Report report_;
    UpdateFolder folder_;
    ink::HttpCall asking_;
    std::list<Missing> missing_;
    Progress progress_;
    int running_ = 0;
    int errors_ = 0;
    bool downloading_ = false;
    ink::Seconds swapAt_{-1};
};

}  // namespace shanhe
