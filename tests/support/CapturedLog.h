#pragma once

#include <gtest/gtest.h>

#include <iostream>
#include <string>
#include <vector>

#include "base/Log.h"

namespace ink {

/// Keeps the log's warnings and errors instead of printing them.
class CapturedLog {
 public:
    /// A failed test shows it after all.
    ~CapturedLog() {
        if (!testing::Test::HasFailure()) return;
        for (const std::string& line : lines_) std::cerr << line << '\n';
    }

    bool has(std::string_view words) const {
        for (const std::string& line : lines_) {
            if (line.find(words) != line.npos) return true;
        }
        return false;
    }
    std::size_t size() const { return lines_.size(); }
    const std::vector<std::string>& lines() const { return lines_; }

 private:
    std::vector<std::string> lines_;
    log::Capture capture_{[this](log::Level level, std::string_view line) {
        if (level != log::Level::info) lines_.emplace_back(line);
    }};
};

}  // namespace ink
