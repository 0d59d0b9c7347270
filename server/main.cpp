/*
 * Turns the command line into server options, mounts the data folders, loads the rules and words
 * from them and runs the server until SIGINT or SIGTERM arrives. The main thread does all the
 * preparation and then only waits. Leaving the try block destroys the server before the rules and
 * files that were made ahead of it, so the order of those declarations matters.
 */
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <exception>
#include <string>
#include <string_view>
#include <vector>

#include "base/Log.h"
#include "files/Files.h"
#include "rules/Rules.h"
#include "server/Server.h"
#include "server/world/Words.h"

namespace {

constexpr char kUsage[] = R"(The game's server for this machine.

  --folder DIR    where accounts and players are kept (default: server-data)
  --data DIR      the game's data; each of its folders is named (default: data and build/data)
  --updates DIR   what the update storage serves (default: no update)
  --rich          new players own everything
  --teach         new players are led through the guided tutorial
  --any-ports     take whatever ports are free
)";

}  // namespace

int main(int argc, char** argv) {
    using shanhe::server::Server;
    Server::Options options{.folder = "server-data"};
    std::vector<std::string> data;
    for (int i = 1; i < argc; ++i) {
        const std::string_view option = argv[i];
        // An option that needs a value but stands last matches no branch below: a lone "--data"
        // ends in the usage text and a failure.
        const bool hasValue = i + 1 < argc;
        if (option == "--rich") {
            options.rich = true;
        } else if (option == "--teach") {
            options.teaches = true;
        } else if (option == "--any-ports") {
            options.ports = Server::kAnyPorts;
        } else if (option == "--folder" && hasValue) {
            options.folder = argv[++i];
        } else if (option == "--data" && hasValue) {
            // May be given several times. The folders are mounted in the order of the command
            // line, and the defaults step in only when none was named.
            data.emplace_back(argv[++i]);
        } else if (option == "--updates" && hasValue) {
            options.updates = argv[++i];
        } else {
            std::fputs(kUsage, option == "--help" ? stdout : stderr);
            return option == "--help" ? EXIT_SUCCESS : EXIT_FAILURE;
        }
    }

    // Blocked before the server's thread starts, so that the signals end up here.
    sigset_t ends;
    sigemptyset(&ends);
    sigaddset(&ends, SIGINT);
    sigaddset(&ends, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);
    try {
        ink::Files files(options.folder);
        if (data.empty()) data = {"data", "build/data"};
        for (const std::string& part : data) {
            if (!files.mount(part)) return EXIT_FAILURE;
        }
        const shanhe::Rules rules(files);
        shanhe::server::readWords(files);
        const Server server(rules, options);
        const auto& ports = server.ports();
        ink::log::info("ready: login ", ports.login, ", game ", ports.game, ", web ", ports.web, ", accounts ",
                       ports.accounts);
        int signal = 0;
        // Takes one of the two signals blocked above. Threads inherit the mask of the thread that
        // starts them, so the signal stays pending until it is fetched here.
        sigwait(&ends, &signal);
    } catch (const std::exception& error) {
        ink::log::error(error.what());
        return EXIT_FAILURE;
    }
    return EXIT_SUCCESS;
}
