#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace shanhe {

/// A frame: the body's length in two bytes, the high one first, then the body. Throws std::length_error above 65535.
std::string packFrame(std::string_view body);
std::string packLine(std::string_view text);

/// Received bytes, cut anywhere, out of which whole frames or lines are taken.
class ReceiveBuffer {
 public:
    void add(std::string_view bytes) { bytes_.erase(0, taken_).append(bytes), taken_ = 0; }
    void clear() { bytes_.clear(), taken_ = 0; }
    std::size_t size() const { return bytes_.size() - taken_; }

    std::optional<std::string> takeFrame();
    /// How much more the next frame takes, as far as that is known; 1 for one that is there.
    std::size_t missing() const;
    /// Without the "\n" that ends it.
    std::optional<std::string> takeLine();

 private:
    std::size_t frameSize() const;
    std::string take(std::size_t prefix, std::size_t size, std::size_t suffix);

    std::string bytes_;
    std::size_t taken_ = 0;
};

}  // namespace shanhe
