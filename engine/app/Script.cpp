/*
 * Plays by drawing the frames itself and sending touches and text between them. Text commands go
 * from play through playLine to the same methods that other code can call directly. Taps, drags
 * and typing draw a frame before they return, so that the next look at the tree comes after the
 * engine had a chance to react. Nodes are looked up afresh for each action, as a frame may change
 * the tree.
 */
#include "app/Script.h"

#include <cxxabi.h>

#include <cstdlib>
#include <iomanip>
#include <iostream>
#include <sstream>
#include <thread>

#include "base/Log.h"
#include "scene/Engine.h"
#include "scene/Scene.h"

namespace ink {
namespace {

// One id for all scripted touches: drag ends the touch that hold began under it.
constexpr int kFinger = 1000;

// Goes from a parent to its children in their order, which is why find takes the last match; a
// hidden node hides all below it.
void walkShown(Node& node, const std::function<void(Node&)>& visit) {
    if (!node.visible()) return;
    visit(node);
    for (const auto& child : node.children()) walkShown(*child, visit);
}

std::string kindOf(const Node& node) {
    int status = 0;
    char* full = abi::__cxa_demangle(typeid(node).name(), nullptr, nullptr, &status);
    std::string kind = full ? full : typeid(node).name();
    std::free(full);
    // Keeps what follows the last colon, so ink::Button becomes Button; without a colon rfind
    // gives npos, and npos + 1 is 0, which keeps the whole name.
    return kind.substr(kind.rfind(':') + 1);
}

void describe(const Node& node, int depth, std::ostream& out) {
    const Rect box = node.boxOnScreen();
    out << std::string(static_cast<std::size_t>(depth) * 2, ' ') << kindOf(node);
    if (!node.name().empty()) out << " #" << node.name();
    if (!node.text().empty()) out << " \"" << node.text() << '"';
    out << " (" << std::lround(box.x) << ' ' << std::lround(box.y) << ' ' << std::lround(box.width) << 'x'
        << std::lround(box.height) << ')';
    if (!node.visible()) out << " hidden";
    if (node.opacity() < 1) out << " opacity " << std::setprecision(2) << node.opacity();
    if (node.touchable()) out << " touchable";
    out << '\n';
    for (const auto& child : node.children()) describe(*child, depth + 1, out);
}

}  // namespace

void Script::step(Seconds time) {
    do {
        engine_.frame(perFrame_);
        // Part of a frame counts as a whole one: at 60 a second, 0.02 s draws two. The tolerance
        // below keeps rounding errors from adding one more after 1 s.
        time -= perFrame_;
    } while (time > Seconds(1e-9));
}

bool Script::until(const std::function<bool()>& done, Seconds most) {
    using RealTime = std::chrono::steady_clock;
    // Frames without any time leave some to others, too.
    const Seconds pause = std::max(perFrame_ / hurry, Seconds(0.001));
    // Counted in frames: on a crowded machine they take longer, and so does whatever is awaited.
    for (Seconds waited(0); !done(); waited += pause) {
        if (waited > most) return false;
        const auto began = RealTime::now();
        engine_.frame(perFrame_);
        std::this_thread::sleep_until(began + std::chrono::duration_cast<RealTime::duration>(pause));
    }
    return true;
}

std::vector<Node*> Script::findAll(const std::string& textOrName) const {
    std::vector<Node*> found;
    if (!engine_.scene()) return found;
    walkShown(*engine_.scene(), [&](Node& node) {
        if (node.name() == textOrName || node.text() == textOrName) found.push_back(&node);
    });
    return found;
}

Node* Script::find(const std::string& textOrName) const {
    const auto found = findAll(textOrName);
    return found.empty() ? nullptr : found.back();
}

bool Script::shows(const std::string& text) const {
    bool seen = false;
    if (engine_.scene()) {
        walkShown(*engine_.scene(), [&](Node& node) { seen = seen || node.text().find(text) != std::string::npos; });
    }
    return seen;
}

bool Script::tap(const std::string& textOrName) {
    const Node* node = find(textOrName);
    if (!node) return false;
    // Worked out before the touch, whose frames may remove the node. True means that the node was
    // there, not that it got the touch.
    const Vec2 middle = node->boxOnScreen().center();
    tapAt(middle.x, middle.y);
    return true;
}

void Script::tapAt(float x, float y) {
    if (!engine_.scene()) return;
    engine_.touches.began(*engine_.scene(), kFinger, {x, y});
    step();
    engine_.touches.ended(kFinger, {x, y});
    step();
}

void Script::drag(float fromX, float fromY, float toX, float toY, Seconds time) {
    hold(fromX, fromY, toX, toY, time);
    engine_.touches.ended(kFinger, {toX, toY});
    step();
}

void Script::hold(float fromX, float fromY, float toX, float toY, Seconds time) {
    if (!engine_.scene()) return;
    const int frames = std::max(2, static_cast<int>(time / perFrame_));
    engine_.touches.began(*engine_.scene(), kFinger, {fromX, fromY});
    for (int i = 1; i <= frames; ++i) {
        // Reaches 1 in the last round, so the finger ends on the target: 4 frames from 0 to 100
        // pass 25, 50, 75 and 100.
        const float part = static_cast<float>(i) / static_cast<float>(frames);
        engine_.touches.moved(kFinger, {fromX + (toX - fromX) * part, fromY + (toY - fromY) * part});
        step();
    }
}

bool Script::type(const std::string& field, const std::string& text) {
    // A tap that leaves nothing with the input fails, and nothing is typed.
    if (!tap(field) || !engine_.input()) return false;
    engine_.input()->type(text);
    step();
    return true;
}

std::string Script::tree() const {
    std::ostringstream out;
    if (engine_.scene()) describe(*engine_.scene(), 0, out);
    return std::move(out).str();
}

bool Script::screenshot(const std::string& file) const {
    return engine_.capture().save(file);
}

bool Script::play(const std::string& commands) {
    std::istringstream lines(commands);
    for (std::string line; std::getline(lines, line);) {
        if (line.empty() || line[0] == '#') continue;
        if (!playLine(line)) return log::error("failed: ", line), false;
    }
    return true;
}

bool Script::playLine(const std::string& line) {
    std::istringstream words(line);
    std::string command;
    words >> command >> std::ws;
    const auto rest = [&] {
        std::string text;
        std::getline(words, text);
        return text;
    };
    // False as soon as one number is missing or unreadable, and the && below then skips the
    // action: `tapat 5` touches nothing.
    const auto numbers = [&](auto&... number) { return static_cast<bool>((words >> ... >> number)); };
    if (command == "tap") return tap(rest());
    if (command == "tree") return std::cout << tree(), true;
    if (command == "shot") return screenshot(rest());
    if (command == "expect") return shows(rest());
    // Reading the rest uses up the line, so it is done once for the capture and not at each
    // question.
    if (command == "wait") return until([this, what = rest()] { return shows(what) || find(what); }, Seconds(10));
    if (command == "type") {
        std::string field;
        // The field's name ends at the first space, while the text may have more: `type nick hello
        // there` puts "hello there" into nick.
        words >> field >> std::ws;
        return type(field, rest());
    }
    float a = 0, b = 0, c = 0, d = 0;
    if (command == "step") return numbers(a) && (step(Seconds(a)), true);
    if (command == "tapat") return numbers(a, b) && (tapAt(a, b), true);
    if (command == "drag") return numbers(a, b, c, d) && (drag(a, b, c, d), true);
    if (command == "hold") return numbers(a, b, c, d) && (hold(a, b, c, d), true);
    if (command == "size") {
        if (!numbers(a, b)) return false;
        engine_.window.resize(static_cast<int>(a), static_cast<int>(b));
        step();
        return true;
    }
    return log::error("there is no command ", command), false;
}

}  // namespace ink
