/*
 * Makes the entries that consist of a picture and a table, or of a table alone. For sheets and
 * fonts each piece is painted on its own paper, pack gives it a place on a common one, and the
 * table records these places in pixels. Frames are trimmed first and keep their margins in the
 * table, while glyphs keep their full box. Particles paint nothing: their parameters are the
 * table. filesOf tells the resulting names without making anything, so it has to follow the same
 * naming as makeSheet, makeFont and makeTable.
 */
#include "Sheet.h"

#include "Paper.h"
#include "Text.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <stdexcept>

namespace art {

namespace {

using nlohmann::json;

// A painted picture on its way to the sheet. x and y mean something only after pack has set them;
// the size is read from the paper, so it follows when trimmed puts in a smaller one.
struct Piece {
    std::string name;
    Paper paper;
    /// Other names of the same picture.
    std::vector<std::string> aliases{};
    // Set by trimmed, in pixels. Glyphs leave it null, and makeFont doesn't write it.
    json margins{};
    int x = 0;
    int y = 0;
    int width() const { return cairo_image_surface_get_width(paper.get()); }
    int height() const { return cairo_image_surface_get_height(paper.get()); }
};

/// Leaves away what is clear round a frame: most effects begin and end small.
Piece trimmed(Piece piece) {
    cairo_surface_flush(piece.paper.get());
    const unsigned char* data = cairo_image_surface_get_data(piece.paper.get());
    const int stride = cairo_image_surface_get_stride(piece.paper.get());
    // The bounds start inside out, so the first visible pixel sets all four. right and bottom lie
    // one past the last visible pixel, which makes right - left the width.
    int left = piece.width(), right = 0, top = piece.height(), bottom = 0;
    for (int y = 0; y < piece.height(); ++y)
        for (int x = 0; x < piece.width(); ++x) {
            constexpr int seen = 3;
            // The fourth byte of a pixel is its alpha where the low byte comes first. Alpha 1 and
            // 2 count as clear, so a faint haze doesn't hold the frame open.
            if (data[y * stride + x * 4 + 3] < seen) continue;
            left = std::min(left, x), right = std::max(right, x + 1);
            top = std::min(top, y), bottom = std::max(bottom, y + 1);
        }
    // An entirely clear frame keeps one clear pixel, so that it still has a paper and a place in
    // the table.
    if (right == 0) left = top = 0, right = bottom = 1;
    Paper rest = newPaper(right - left, bottom - top);
    cairo_t* cr = cairo_create(rest.get());
    cairo_set_source_surface(cr, piece.paper.get(), -left, -top);
    cairo_paint(cr);
    cairo_destroy(cr);
    // What was cut off, for putting the frame back where it stood. In a frame 100 wide with
    // visible pixels from 10 to 59, left is 10 and right is 100 - 60 = 40.
    piece.margins = {
        {"left", left}, {"right", piece.width() - right}, {"top", top}, {"bottom", piece.height() - bottom}};
    piece.paper = std::move(rest);
    return piece;
}

/// Places the pieces in rows, the tallest first, and draws them on one paper with an empty pixel or two between.
Paper pack(std::vector<Piece>& pieces) {
    constexpr int gap = 2;
    // Points into pieces, so that sorting leaves the caller's order alone. makeFont relies on
    // this, as it matches pieces with advances by index. The vector mustn't grow meanwhile.
    std::vector<Piece*> order;
    double area = 0;
    int widest = 0;
    for (Piece& piece : pieces) {
        order.push_back(&piece);
        area += static_cast<double>(piece.width() + gap) * (piece.height() + gap);
        widest = std::max(widest, piece.width());
    }
    // Stable, so pieces of equal height keep their order and the same entry gives the same layout.
    std::stable_sort(order.begin(), order.end(), [](Piece* a, Piece* b) { return a->height() > b->height(); });
    // Aims at a sheet slightly wider than a square. Four pieces of 98 by 98 have an area of 40000,
    // so room is 220 + 4 = 224: two fit in a row, and the sheet comes out at 202 by 202. Counting
    // widest with a gap on both sides lets even the broadest piece fit a row.
    const int room = std::max(widest, static_cast<int>(std::sqrt(area) * 1.1)) + 2 * gap;
    int x = gap, y = gap, row = 0, width = 0;
    for (Piece* piece : order) {
        if (x + piece->width() + gap > room) {
            x = gap;
            // The row is as high as its first piece, since the pieces come in falling height.
            y += row + gap;
            row = 0;
        }
        piece->x = x;
        piece->y = y;
        x += piece->width() + gap;
        // The sheet gets the width that was really used, which may be less than room.
        width = std::max(width, x);
        row = std::max(row, piece->height());
    }
    Paper sheet = newPaper(width, y + row + gap);
    cairo_t* cr = cairo_create(sheet.get());
    for (const Piece& piece : pieces) {
        cairo_set_source_surface(cr, piece.paper.get(), piece.x, piece.y);
        cairo_paint(cr);
    }
    cairo_destroy(cr);
    return sheet;
}

void write(const std::filesystem::path& file, const json& table) {
    std::filesystem::create_directories(file.parent_path());
    std::ofstream out(file);
    out << table.dump(1) << '\n';
    if (!out) throw std::runtime_error("can't write " + file.string());
}

void makeSheet(const Entry& entry, const std::filesystem::path& folder) {
    std::vector<Piece> pieces;
    // A copy, because the line may be given a name that the entry itself doesn't have.
    for (json line : entry.picture.params.at("frames")) {
        if (!line.contains("name")) line["name"] = entry.picture.name + "%d.png";
        const size_t held = line.value("held", 1);
        size_t number = 0;
        for (Entry& frame : expand(line)) {
            // Only every held-th frame is painted: with held 3, frames 0, 3 and 6 are, while 1 and
            // 2 become aliases of 0. The count begins anew with each line, so its first frame is
            // always painted and pieces.back() never belongs to another line.
            if (number++ % held != 0) {
                pieces.back().aliases.push_back(frame.picture.name);
                continue;
            }
            // The whole sheet has one scale, whatever the frame's line says.
            frame.scale = entry.scale;
            pieces.push_back(trimmed({frame.picture.name, paintPicture(frame)}));
        }
    }
    const Paper sheet = pack(pieces);
    json frames = json::object();
    for (const Piece& piece : pieces) {
        const json place = {
            {"x", piece.x}, {"y", piece.y}, {"w", piece.width()}, {"h", piece.height()}, {"margins", piece.margins}};
        frames[piece.name] = place;
        for (const std::string& alias : piece.aliases) frames[alias] = place;
    }
    const std::string& name = entry.picture.name;
    // Only the picture's file carries "@2x". The table and the texture name in it stay plain, with
    // the scale given beside them.
    save(sheet.get(), folder / fileName(name + ".png", entry.scale));
    write(folder / (name + ".plist"), {{"texture", name + ".png"}, {"scale", entry.scale}, {"frames", frames}});
}

/// Every glyph is a picture of the font's own kind ("glyph"), as wide as its advance plus room for outline and shadow.
void makeFont(const Entry& entry, const std::filesystem::path& folder) {
    const json& params = entry.picture.params;
    const double size = params.value("fontsize", 32.0);
    // Room on every side of the glyph. At size 32 it is 4.8, so the paper is 38.4 + 9.6 = 48
    // points high.
    const double margin = size * 0.15;
    std::vector<Piece> pieces;
    std::vector<double> advances;
    for (const std::string& character : characters(params.at("characters"))) {
        // A sign isn't measured in the font but gets a fixed advance: 27.2 at size 32.
        const bool sign = params.value("signs", json::object()).contains(character);
        const double advance = sign ? size * 0.85 : advanceOf(character, size);
        Entry glyph{params.value("glyph", "glyph"),
                    entry.scale,
                    {character, advance + 2 * margin, size * 1.2 + 2 * margin, params}};
        // The glyph has its own copy of the font's parameters, so its painter sees all of them,
        // and this text besides.
        glyph.picture.params["text"] = character;
        pieces.push_back({character, paintPicture(glyph)});
        advances.push_back(advance);
    }
    const Paper sheet = pack(pieces);
    json glyphs = json::object();
    for (size_t i = 0; i < pieces.size(); ++i) {
        const Piece& piece = pieces[i];
        // Places and sizes are in pixels already; the offsets and advances are in points and have
        // to be scaled. The negative offset sets the margin to the left of the pen and above it,
        // so it doesn't push the letters apart.
        glyphs[piece.name] = {{"x", piece.x},
                              {"y", piece.y},
                              {"w", piece.width()},
                              {"h", piece.height()},
                              {"xoff", -margin * entry.scale},
                              {"yoff", -margin * entry.scale},
                              {"advance", advances[i] * entry.scale}};
    }
    const std::string& name = entry.picture.name;
    save(sheet.get(), folder / fileName(name + ".png", entry.scale));
    write(folder / (name + ".fnt"), {{"texture", name + ".png"},
                                     {"scale", entry.scale},
                                     {"lineHeight", size * 1.2 * entry.scale},
                                     {"glyphs", glyphs}});
}

}  // namespace

bool makeTable(const Entry& entry, const std::filesystem::path& folder) {
    if (entry.kind == "sheet") {
        makeSheet(entry, folder);
    } else if (entry.kind == "bitmapfont") {
        makeFont(entry, folder);
    } else if (entry.kind == "particles") {
        json table = entry.picture.params;
        // These two only served to find and name the entry; all other parameters go into the table
        // as they are.
        table.erase("kind");
        table.erase("name");
        write(folder / (entry.picture.name + ".plist"), table);
    } else {
        return false;
    }
    return true;
}

std::vector<std::string> filesOf(const Entry& entry) {
    const std::string& name = entry.picture.name;
    const std::string picture = fileName(name + ".png", entry.scale);
    if (entry.kind == "sheet") return {picture, name + ".plist"};
    if (entry.kind == "bitmapfont") return {picture, name + ".fnt"};
    if (entry.kind == "particles") return {name + ".plist"};
    // A plain picture's name already has its ending, unlike those above, which get ".png" here.
    return {fileName(name, entry.scale)};
}

}  // namespace art
