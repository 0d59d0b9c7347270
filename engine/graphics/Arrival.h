#pragma once

#include <atomic>
#include <functional>
#include <mutex>
#include <vector>

#include "graphics/Image.h"

namespace ink {

class Pages;

/// A picture's pixels on their way from its file to the graphics card. They are read on any thread, once.
class Arrival {
 public:
    /// `box` is the part that is kept. Of a large sheet there are no smaller copies: they take much
    /// memory, and effects are seldom shown small.
    Arrival(Pages& pages, const PixelBox& box, bool isSheet, std::function<Image()> read)
        : pages(pages), box_(box), isSheet_(isSheet), read_(std::move(read)) {}

    /// Reads the pixels; while another thread does it, waits for that.
    void read();
    bool isRead() const { return isRead_; }
    /// The picture, then copies of it for where it is shown small, each half as large as the last.
    const std::vector<Image>& sizes() const { return sizes_; }

    Pages& pages;

 private:
    const PixelBox box_;
    const bool isSheet_;
    std::function<Image()> read_;
    std::once_flag once_;
    std::atomic<bool> isRead_ = false;
    std::vector<Image> sizes_;
};

}  // namespace ink
