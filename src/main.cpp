/*
 * Reads the options into Arguments and then either prints a description from the tables or plays
 * the game. Playing builds the application, enters a scene, runs the script if there is one, and
 * goes on into the window's loop unless it is headless. The exit code is 0 for success, 1 when the
 * script fails or the work ends in an exception, and 2 for options that parse refuses.
 */
#include <chrono>
#include <cstdlib>
#include <iostream>
#include <sstream>
#include <stdexcept>
#include <thread>

#include "app/LastWindow.h"
#include "app/Loop.h"
#include "app/Script.h"
#include "base/Log.h"
#include "files/Files.h"
#include "game/Application.h"
#include "graphics/NoDisplay.h"
#include "rules/Describe.h"

namespace {

constexpr char kUsage[] = R"(client [options]
  --headless            draw off screen, on a clock that moves with the frames, and end after the script
  --script FILE         play these commands, one a line (- reads them from the input): tap NAME, wait NAME,
                        expect WORDS, type FIELD TEXT, step SECONDS, tapat X Y, drag X Y X Y, hold X Y X Y, size W H,
                        shot FILE, and tree, which shows the names; words on the screen do as well
  --size WxH            the window's size in pixels
  --scene NAME          begin with another scene than the title
  --gallery             the same as --scene GalleryScene
  --describe KIND ID    print what the tables make of a card, skill, equp, token, medal or stage
  --folder PATH         keep the player's files here
  --set path=value      a setting, as in config.json
)";

struct Arguments {
    bool help = false;
    bool headless = false;
    // Set by --size. The window's remembered size is then neither recalled at the start nor
    // written at the end.
    bool sized = false;
    std::string script;
    std::string scene;
    std::string describe;
    std::string describedId;
    shanhe::StartOptions start;
};

// An empty XDG_DATA_HOME counts as unset. Without HOME as well, the folder lies below the current
// directory.
std::filesystem::path userFolder() {
    if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data) return std::filesystem::path(data) / "shanhe";
    const char* home = std::getenv("HOME");
    return std::filesystem::path(home ? home : ".") / ".local/share/shanhe";
}

/// Throws std::invalid_argument for words that are off.
Arguments parse(int count, char** words) {
    Arguments arguments;
    shanhe::StartOptions& start = arguments.start;
    start.writable = userFolder();
    start.installed = {GAME_ART, GAME_TEXTS, GAME_DATA};
    start.engine.window = {"山河一局", 960, 640, false};
    for (int i = 1; i < count; ++i) {
        const std::string word = words[i];
        // Moves the loop's own counter on, so the word taken here isn't read as an option
        // afterwards.
        const auto next = [&] {
            if (++i >= count) throw std::invalid_argument(word + " lacks a word");
            return std::string(words[i]);
        };
        if (word == "--help") {
            arguments.help = true;
        } else if (word == "--headless") {
            arguments.headless = true;
        } else if (word == "--script") {
            arguments.script = next();
        } else if (word == "--scene") {
            arguments.scene = next();
        } else if (word == "--gallery") {
            arguments.scene = "GalleryScene";
        } else if (word == "--folder") {
            start.writable = next();
        } else if (word == "--set") {
            start.settings.push_back(next());
        } else if (word == "--describe") {
            // Two statements, because each call takes the next word: the kind has to be read
            // before the id.
            arguments.describe = next();
            arguments.describedId = next();
        } else if (word == "--size") {
            auto& window = start.engine.window;
            char times = 0;
            std::istringstream size(next());
            size >> window.width >> times >> window.height;
            // "1280" fails for want of the x and the height, and "1280x720p" because something is
            // left after the last number.
            if (!size || times != 'x' || !size.eof() || window.width < 1 || window.height < 1)
                throw std::invalid_argument("--size is given as 1280x720");
            arguments.sized = true;
        } else {
            throw std::invalid_argument("there is no option " + word);
        }
    }
    // Set after the loop, so it doesn't matter where --headless stands among the options.
    start.engine.window.offscreen = start.engine.silent = start.engine.virtualTime = arguments.headless;
    return arguments;
}

/// Somebody who types the commands sees what each does, and a wrong one costs him nothing.
bool playInput(ink::Script& script) {
    bool right = true;
    for (std::string line; std::getline(std::cin, line);) {
        // The command comes first in the condition; the other way round, one failure would keep
        // the later lines from being played.
        right = script.play(line) && right;
        // Whoever reads the output through a pipe gets each answer before sending the next line.
        std::cout.flush();
    }
    return right;
}

int play(const Arguments& arguments) {
    const bool isTyped = arguments.script == "-";
    // No script and a typed one both give an empty text here, which leaves the missing value to
    // mean a file that can't be read.
    const auto commands = arguments.script.empty() || isTyped ? "" : ink::contentOf(arguments.script);
    if (!commands) return std::cerr << "can't read the script " << arguments.script << '\n', 1;
    shanhe::Application application(arguments.start);
    ink::Engine& engine = application.world().engine;
    if (!arguments.headless && !arguments.sized) recallWindow(engine.window, application.world().settings);
    ink::Loop loop(engine);
    shanhe::World& world = application.world();
    // The host may refuse the player as soon as the title screen stands.
    world.onExit = [&loop] { loop.stop(); };
    if (arguments.scene.empty()) {
        application.start();
    } else {
        application.enterScene(arguments.scene);
    }
    if (!arguments.script.empty()) {
        ink::Script script(engine);
        script.step();
        // A failed script ends the program here, with or without a window, and the loop isn't
        // entered.
        if (!(isTyped ? playInput(script) : script.play(*commands))) return 1;
    }
    // With a window, the game stays open for the player after the script.
    if (arguments.headless) return 0;
    loop.onClose = [&world] {
        world.services.reportClosing();
        world.platform.exitGame();
    };
    loop.run();
    if (!arguments.sized) rememberWindow(engine.window, world.settings);
    // What was reported at the end leaves before the program does, if it can soon.
    constexpr int kPatience = 100;
    // Polls at least once, even if nothing is being reported yet, and then for as long as reports
    // are under way, up to 100 rounds of 10 ms: about a second of waiting.
    for (int i = 0; i == 0 || (i < kPatience && world.services.isReporting()); ++i) {
        world.loop.poll();
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    return 0;
}

// Needs the files, rules and texts alone, so it builds no Application and opens no window. The
// files come first, as the other three read from them.
int describe(const Arguments& arguments) {
    const shanhe::FileTree files(arguments.start.writable, arguments.start.installed);
    const shanhe::Rules rules(files);
    ink::UserSettings settings(files);
    const shanhe::Texts texts(files, settings);
    std::cout << shanhe::describe(rules, texts, arguments.describe, arguments.describedId);
    return 0;
}

}  // namespace

int main(int count, char** words) {
    Arguments arguments;
    try {
        arguments = parse(count, words);
    } catch (const std::invalid_argument& reason) {
        return std::cerr << reason.what() << "\n\n" << kUsage, 2;
    }
    // Looked at after parsing, so a wrong option beside --help still ends with 2.
    if (arguments.help) return std::cout << kUsage, 0;
    // Stands if the work below throws, since the assignment happens after play or describe has
    // returned.
    int result = 1;
    ink::guarded("client", [&] {
        try {
            result = arguments.describe.empty() ? play(arguments) : describe(arguments);
        } catch (const ink::NoDisplay& reason) {
            std::cerr << reason.what() << '\n';
        }
    });
    return result;
}
