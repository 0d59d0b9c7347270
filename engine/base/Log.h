#pragma once

#include <functional>
#include <sstream>
#include <string>
#include <string_view>

namespace ink {

/// Joins anything that a stream can write.
template <typename... Parts>
std::string join(const Parts&... parts) {
    std::ostringstream text;
    (text << ... << parts);
    return std::move(text).str();
}

namespace log {

enum class Level { info, warning, error };

void write(Level level, std::string_view line);

template <typename... Parts>
void info(const Parts&... parts) {
    write(Level::info, join(parts...));
}
template <typename... Parts>
void warning(const Parts&... parts) {
    write(Level::warning, join(parts...));
}
template <typename... Parts>
void error(const Parts&... parts) {
    write(Level::error, join(parts...));
}

/// Sees every line instead of the console while it lives. Tests read the log through it.
class Capture {
 public:
    explicit Capture(std::function<void(Level, std::string_view)> reader);
    ~Capture();
    Capture(const Capture&) = delete;
    Capture& operator=(const Capture&) = delete;

 private:
    std::function<void(Level, std::string_view)> previous_;
};

}  // namespace log

/// Runs a callback so that an exception ends it alone: one log line that names `what`, with the stack of the throw.
/// Gives whether it came through.
bool guarded(std::string_view what, const std::function<void()>& callback);

}  // namespace ink
