/*
 * Turns a table of rectangles and its picture into named frames, and counts the users of each
 * table. The load() that reads the files sets the count to 1, later ones only raise it, and the
 * remove() that brings it to 0 drops the frames. frame() looks through the loaded sheets by frame
 * name alone, so when two of them share a name, either may answer.
 */
#include "graphics/Sheets.h"

#include "base/Log.h"
#include "files/Files.h"

namespace ink {

bool Sheets::load(const std::string& table, const std::string& picture) {
    if (auto known = sheets_.find(table); known != sheets_.end()) return ++known->second.users, true;
    const auto text = files_.read(table);
    const Value content = text ? parseJsonOr(*text) : Value();
    const Value& frames = content["frames"];
    if (!frames.isTable()) return log::warning(text ? "broken sheet " : "no sheet ", table), false;
    const auto texture = textures_.find(picture.empty() ? content["texture"].str() : picture, true);
    if (!texture) return log::warning("no picture for sheet ", table), false;

    Sheet sheet{1, {}};
    const float scale = static_cast<float>(content["scale"].number(texture->scale()));
    const Rect whole = Frame(texture).pixels;
    frames.each([&](const Value::Key& name, const Value& f) {
        const auto side = [&](const char* key) { return static_cast<float>(f[key].number()); };
        const Rect part{side("x"), side("y"), side("w"), side("h")};
        // A bad frame is skipped with a warning and the others still load. In a picture 256 wide,
        // x 200 with w 64 ends at 264 and is left out.
        if (part.width <= 0 || part.height <= 0 || part.x < 0 || part.y < 0 || part.right() > whole.width ||
            part.top() > whole.height) {
            return log::warning("sheet ", table, ": frame ", name.text(), " lies outside its picture");
        }
        const Value& margins = f["margins"];
        if (margins.isTable()) {
            const auto pixels = [&](const char* key) { return static_cast<float>(margins[key].number()); };
            // A part 20 wide with margins 3 left and 5 right stands for a frame 28 wide, whose
            // pixels begin 3 from its left edge.
            const Size full{part.width + pixels("left") + pixels("right"),
                            part.height + pixels("top") + pixels("bottom")};
            sheet.frames.emplace(name.text(), Frame(texture, part, full, {pixels("left"), pixels("bottom")}, scale));
        } else {
            sheet.frames.emplace(name.text(), Frame(texture, part));
        }
    });
    sheets_.emplace(table, std::move(sheet));
    return true;
}

void Sheets::remove(const std::string& table) {
    auto known = sheets_.find(table);
    if (known != sheets_.end() && --known->second.users == 0) sheets_.erase(known);
}

Frame Sheets::frame(std::string_view name) const {
    const std::string key(name);
    for (const auto& [table, sheet] : sheets_) {
        if (auto frame = sheet.frames.find(key); frame != sheet.frames.end()) return frame->second;
    }
    return {};
}

int Sheets::users(const std::string& table) const {
    auto known = sheets_.find(table);
    return known == sheets_.end() ? 0 : known->second.users;
}

}  // namespace ink
