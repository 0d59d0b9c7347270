#pragma once

#include <string>
#include <unordered_map>

#include "base/Value.h"
#include "graphics/Textures.h"

namespace ink {

/// Sprite sheets: many frames packed in one picture, found by the frame's name while any user holds their sheet.
class Sheets {
 public:
    Sheets(const Files& files, Textures& textures) : files_(files), textures_(textures) {}

    /// Adds a user of a sheet; the first one loads its frames. False, with a log line, when table or picture are
    /// missing or broken. The picture's name defaults to the one in the table.
    bool load(const std::string& table, const std::string& picture = {});
    /// Takes one user away; the last one frees the frames. A sheet that was never loaded is ignored.
    void remove(const std::string& table);

    Frame frame(std::string_view name) const;
    int users(const std::string& table) const;

 private:
    struct Sheet {
        int users = 0;
        std::unordered_map<std::string, Frame> frames;
    };

    const Files& files_;
    Textures& textures_;
    std::unordered_map<std::string, Sheet> sheets_;
};

}  // namespace ink
