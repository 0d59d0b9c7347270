/*
 * Sends log lines to the console or to a reader put in its place, and reports exceptions that
 * escape a callback. On a throw, the __cxa_throw defined here stores the stack in the thread's
 * lastThrow and hands over to the runtime; guarded() then catches the exception and logs it with
 * that stack. A later throw on the same thread overwrites the stored stack.
 */
#include "base/Log.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>

#include <array>
#include <cstdio>
#include <cstdlib>
#include <exception>
#include <mutex>
#include <utility>

namespace ink {
namespace log {
namespace {

// Guards `reader`.
std::mutex mutex;
std::function<void(Level, std::string_view)> reader;

}  // namespace

void write(Level level, std::string_view line) {
    const std::scoped_lock lock(mutex);
    // The reader runs with the lock held, so it must not log, nor make or destroy a Capture: the
    // mutex isn't recursive.
    if (reader) return reader(level, line);
    // Indexed by Level, so the order must follow the enum.
    static constexpr const char* kNames[] = {"", "warning: ", "error: "};
    std::fprintf(level == Level::info ? stdout : stderr, "%s%.*s\n", kNames[static_cast<int>(level)],
                 static_cast<int>(line.size()), line.data());
    std::fflush(stdout);
}

Capture::Capture(std::function<void(Level, std::string_view)> newReader) {
    const std::scoped_lock lock(mutex);
    previous_ = std::exchange(reader, std::move(newReader));
}

// Puts back what was there before, so nested captures have to end in the reverse order of their
// making.
Capture::~Capture() {
    const std::scoped_lock lock(mutex);
    reader = std::move(previous_);
}

}  // namespace log

namespace {

struct Stack {
    std::array<void*, 24> frames{};
    int depth = 0;
};
thread_local Stack lastThrow;

std::string describe(const Stack& stack) {
    std::string text;
    // The first two frames are the hook itself.
    for (int i = 2; i < stack.depth; ++i) {
        Dl_info place{};
        // Frames without a symbol name are left out.
        if (!dladdr(stack.frames[static_cast<std::size_t>(i)], &place) || !place.dli_sname) continue;
        int status = 0;
        char* name = abi::__cxa_demangle(place.dli_sname, nullptr, nullptr, &status);
        text += join("\n    at ", name ? name : place.dli_sname);
        // The demangled name comes from malloc; on failure it is null, which free() accepts.
        std::free(name);
    }
    return text;
}

}  // namespace

bool guarded(std::string_view what, const std::function<void()>& callback) {
    try {
        callback();
        return true;
    } catch (const std::exception& error) {
        log::error(what, ": ", error.what(), describe(lastThrow));
    } catch (...) {
        log::error(what, ": an unknown exception", describe(lastThrow));
    }
    return false;
}

}  // namespace ink

// An exception has forgotten where it came from by the time the loop catches it, so the stack is taken at the throw.
extern "C" [[noreturn]] void __cxa_throw(void* thrown, void* type, void (*destroy)(void*)) {
    using Throw = void (*)(void*, void*, void (*)(void*));
    // RTLD_NEXT skips this definition and finds the runtime's own; a plain call would end up here
    // again.
    static const auto real = reinterpret_cast<Throw>(dlsym(RTLD_NEXT, "__cxa_throw"));
    auto& stack = ink::lastThrow;
    stack.depth = backtrace(stack.frames.data(), static_cast<int>(stack.frames.size()));
    real(thrown, type, destroy);
    std::abort();
}
