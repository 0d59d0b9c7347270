/*
 * Builds and cuts the two forms in which bytes travel: frames with their length in front, and
 * lines. Received pieces are appended to `bytes_`, and each take moves `taken_` past what it
 * handed out; the next `add` erases that part. A take that finds its frame or line incomplete
 * changes nothing, so it can be tried again after more bytes.
 */
#include "net/protocol/Framing.h"

#include <stdexcept>

namespace shanhe {

std::string packFrame(std::string_view body) {
    if (body.size() > 0xffff) throw std::length_error("a frame holds 65535 bytes at most");
    // A body of 300 bytes starts with 1 and 44, as 300 is 1 * 256 + 44.
    std::string frame{static_cast<char>(body.size() >> 8), static_cast<char>(body.size() & 0xff)};
    return frame.append(body);
}

std::string packLine(std::string_view text) {
    return std::string(text) + '\n';
}

/// With the length before it, which comes first.
std::size_t ReceiveBuffer::frameSize() const {
    // While the length itself is incomplete, only its own 2 bytes are asked for: with 1 byte
    // there, `missing` gives 1.
    if (size() < 2) return 2;
    const auto byte = [this](std::size_t at) {
        // Through unsigned char, as a plain char above 127 may be negative and would spoil the
        // sum.
        return static_cast<std::size_t>(static_cast<unsigned char>(bytes_[taken_ + at]));
    };
    return 2 + (byte(0) << 8 | byte(1));
}

std::size_t ReceiveBuffer::missing() const {
    return frameSize() > size() ? frameSize() - size() : 1;
}

std::optional<std::string> ReceiveBuffer::takeFrame() {
    if (size() < frameSize()) return {};
    return take(2, frameSize() - 2, 0);
}

std::optional<std::string> ReceiveBuffer::takeLine() {
    const auto end = bytes_.find('\n', taken_);
    if (end == std::string::npos) return {};
    return take(0, end - taken_, 1);
}

std::string ReceiveBuffer::take(std::size_t prefix, std::size_t size, std::size_t suffix) {
    auto body = bytes_.substr(taken_ + prefix, size);
    taken_ += prefix + size + suffix;
    return body;
}

}  // namespace shanhe
