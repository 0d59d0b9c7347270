#pragma once

#include <string>
#include <vector>

#include "graphics/Sheets.h"

namespace shanhe {

/// Animations that are read one after another, so that no frame has to wait for all, and stay in memory as long as
/// this.
class HeldSheets {
 public:
    HeldSheets(ink::Sheets& sheets, std::vector<std::string> names) : sheets_(sheets), names_(std::move(names)) {}
    ~HeldSheets() {
        for (const std::string& table : held_) sheets_.remove(table);
    }
    HeldSheets(const HeldSheets&) = delete;
    HeldSheets& operator=(const HeldSheets&) = delete;

    bool isComplete() const { return next_ == names_.size(); }
    void loadNext() {
        if (isComplete()) return;
        const std::string table = names_[next_++] + ".plist";
        if (sheets_.load(table)) held_.push_back(table);
    }
    /// In per cent.
    float progress() const { return 100.0f * static_cast<float>(next_) / static_cast<float>(names_.size()); }

 private:
    ink::Sheets& sheets_;
    const std::vector<std::string> names_;
    std::vector<std::string> held_;
    std::size_t next_ = 0;
};

}  // namespace shanhe
