/*
 * Tests the way from a picture file to the screen: finding and refusing files, packing small
 * pictures onto shared pages, shrinking, cutting clear margins, and letting go of what nobody
 * uses. Sheets are loaded from JSON tables that name a picture and the frames in it. Tests write
 * their own files, draw through the fixture's engine and look at single pixels, whose heights
 * count from the bottom, while image rows count from the top.
 */
#include "base/Log.h"
#include "base/Random.h"
#include "graphics/Shelves.h"
#include "nodes/Label.h"
#include "nodes/Sprite.h"
#include "support/EngineTest.h"

namespace ink {
namespace {

using PicturesTest = EngineTest;

TEST_F(PicturesTest, AMissingOneShowsThePlaceholderAndIsToldOnce) {
    // The signature is right and only the rest is rubbish, so the file is recognised as a PNG and
    // fails in reading.
    folder.write("torn.png", "\x89PNG\r\n\x1a\n torn");
    // find gives null for a picture that can't be had, while get gives the placeholder, so a
    // caller can always draw something.
    EXPECT_EQ(engine.textures.find("torn.png"), nullptr);
    EXPECT_NE(engine.textures.get("none.png"), nullptr);
    const std::size_t lines = log.size();
    EXPECT_NE(engine.textures.get("none.png"), nullptr);
    EXPECT_EQ(engine.textures.find("none.png"), nullptr);
    // Neither the second get nor the find may add a line, or a missing picture would fill the log
    // frame after frame.
    EXPECT_EQ(log.size(), lines);
    EXPECT_TRUE(log.has("none.png"));
    EXPECT_TRUE(log.has("torn.png"));
}

TEST_F(PicturesTest, OneThatClaimsToBeHugeShowsThePlaceholder) {
    paint("grown.png", 4, 4);
    std::string bytes = *files.read("grown.png");
    // In a PNG the width stands at byte 16 and the height at byte 20, highest byte first. Here
    // ea60 makes both 60000, which at four bytes a pixel would need 14.4 GB.
    for (const std::size_t side : {16u, 20u}) bytes.replace(side, 4, std::string("\0\0\xea\x60", 4));
    folder.write("grown.png", bytes);
    EXPECT_EQ(engine.textures.get("grown.png"), engine.textures.get("none.png"));
    EXPECT_TRUE(log.has("grown.png"));
}

TEST_F(PicturesTest, SmallOnesAreDrawnAtOnceAsLettersAreAndDontBleed) {
    paint("red.png", 10, 10, {255, 0, 0});
    paint("blue.png", 10, 10, {0, 0, 255});
    paint("yellow.png", 10, 10, {255, 255, 0});
    // Ten pixels drawn 20 times as large cover 200 by 200 from the bottom left corner, so colour
    // leaking in from a neighbour on the page would be easy to see.
    scene().add<Sprite>("red.png").anchored(0, 0).scaled(20);
    for (int i = 0; i < 300; ++i) scene().add<Sprite>(i % 2 ? "blue.png" : "yellow.png").at(800, 300);
    for (int i = 0; i < 300; ++i) scene().add<Label>(join(i)).at(800, 400);
    const Image image = engine.capture();
    // 601 sprites and labels must share pages well enough to need two draw calls.
    EXPECT_EQ(engine.renderer.drawCalls(), 2);
    // Points at the start, middle and end of the bottom and left edges, where a neighbour's colour
    // would show first.
    for (const int side : {0, 100, 199}) {
        EXPECT_EQ(image.at(side, image.height - 1), (Color{255, 0, 0}));
        EXPECT_EQ(image.at(0, image.height - 1 - side), (Color{255, 0, 0}));
    }
}

TEST_F(PicturesTest, FineLinesBlendWhenShownSmall) {
    // Both sides divide by 4, so this makes upright lines: one column of 200 and three of 0. Their
    // mean is 50.
    const auto lines = [&](const std::string& name, int side) {
        Image image{side, side, {}};
        for (int i = 0; i < side * side; ++i) {
            const std::uint8_t shade = i % 4 ? 0 : 200;
            image.pixels.insert(image.pixels.end(), {shade, shade, shade, 255});
        }
        image.save(folder / name);
    };
    lines("small.png", 256);
    lines("large.png", 1200);
    scene().add<Sprite>("small.png").scaled(0.25f).at(100, 100);
    scene().add<Sprite>("large.png").scaled(0.1f).at(300, 100);
    // Shrunk to a quarter or a tenth, a single sample would hit 0 or 200. Only blending all the
    // columns comes near 50.
    for (const int x : {95, 98, 100, 300, 303}) EXPECT_NEAR(pixel(x, 100).r, 50, 5) << x;
}

TEST(ShelvesTest, BoxesNeverOverlapAndTheirRoomComesBack) {
    // The fixed seed repeats the same 3000 rounds on each run.
    Random random(7);
    Shelves shelves(256, 256);
    std::vector<Rect> taken;
    // Shelves needs only the place and the width to free a box; the height isn't passed.
    const auto give = [&](std::size_t i) {
        shelves.free({static_cast<int>(taken[i].x), static_cast<int>(taken[i].y)}, static_cast<int>(taken[i].width));
        taken.erase(taken.begin() + static_cast<std::ptrdiff_t>(i));
    };
    std::size_t most = 0;
    for (int round = 0; round < 3000; ++round) {
        const int width = random.between(1, 60), height = random.between(1, 60);
        if (const auto place = shelves.take(width, height)) {
            const Rect box{static_cast<float>(place->x), static_cast<float>(place->y), static_cast<float>(width),
                           static_cast<float>(height)};
            EXPECT_TRUE((Rect{0, 0, 256, 256}).contains(box));
            for (const Rect& other : taken) ASSERT_FALSE(box.overlaps(other));
            taken.push_back(box);
            most = std::max(most, taken.size());
        } else {
            // When a box finds no room, a random one is given back, so the free space breaks up as
            // it would in a long game. An empty page always has room for 60 by 60, so there is a
            // box to give.
            give(static_cast<std::size_t>(random.between(0, static_cast<int>(taken.size()) - 1)));
        }
    }
    // Guards against packing that is correct but wasteful.
    EXPECT_GT(most, 40u);
    while (!taken.empty()) give(taken.size() - 1);
    // Once everything is returned nothing may stay marked as used.
    EXPECT_TRUE(shelves.empty());
}

TEST_F(PicturesTest, TheSharperOneIsTakenAtTheSameSize) {
    paint("gem.png", 10, 20);
    paint("gem@2x.png", 20, 40);
    // The @2x file has twice the pixels, 20 by 40, but counts as 10 by 20, so layouts don't
    // change; width tells the real pixels.
    EXPECT_EQ(engine.textures.get("gem.png")->size(), (Size{10, 20}));
    EXPECT_EQ(engine.textures.get("gem.png")->width(), 20);
}

TEST_F(PicturesTest, ClearMarginsAreLeftAwayUnseen) {
    // All clear except a white square of 50 by 50 at columns 100 to 149 and rows 500 to 549.
    Image image{600, 600, std::vector<std::uint8_t>(4 * 600 * 600)};
    for (std::size_t x = 100; x < 150; ++x) {
        for (std::size_t y = 500; y < 550; ++y)
            std::fill_n(image.pixels.begin() + static_cast<std::ptrdiff_t>(4 * (600 * y + x)), 4, 255);
    }
    image.save(folder / "speck.png");
    auto& speck = scene().add<Sprite>("speck.png").anchored(0, 0);
    EXPECT_EQ(speck.size(), (Size{600, 600}));
    // The square alone needs 50 * 50 * 4 = 10000 bytes, the whole picture 1440000. The limit
    // leaves room for a border but not for the margins.
    EXPECT_LT(speck.frame().texture->bytes(), 20'000u);
    // Rows 500 to 549 from the top are heights 50 to 99 from the bottom. The first two points lie
    // just inside the square, the next two just outside, so cutting must not move the picture.
    EXPECT_EQ(pixel(101, 51), kWhite);
    EXPECT_EQ(pixel(148, 98), kWhite);
    EXPECT_EQ(pixel(98, 51), kBlack);
    EXPECT_EQ(pixel(101, 102), kBlack);

    image.save(folder / "specks.png");
    folder.write("specks.plist", R"({"texture": "specks.png", "frames": {
        "corner.png": {"x": 400, "y": 0, "w": 200, "h": 200}}})");
    engine.sheets.load("specks.plist");
    EXPECT_TRUE(engine.sheets.frame("corner.png")) << "a sheet keeps its margins: frames may lie there";
}

TEST_F(PicturesTest, OnlyUnusedOnesMakeRoom) {
    for (const char* name : {"a.png", "b.png", "c.png"}) paint(name, 100, 100);
    // Each picture takes about 40000 bytes, so two fit into 110000 and a third has to push one
    // out.
    Textures few(files, engine.pages, 110'000);
    const auto held = few.get("a.png");
    // A weak pointer watches b without using it, so b is the one that may go when c arrives; a is
    // held and must stay.
    std::weak_ptr<const Texture> b = few.get("b.png");
    few.get("c.png");
    EXPECT_TRUE(b.expired());
    EXPECT_EQ(few.get("a.png"), held);
    EXPECT_EQ(few.bytes(), 2 * held->bytes());
}

TEST_F(PicturesTest, ASheetLastsAsLongAsItsUsers) {
    paint("cards.png", 64, 64);
    // far.png would reach to 60 + 32 = 92 in a picture 64 wide, and odd.png isn't a table. Both
    // are left out, but the rest of the sheet still loads.
    folder.write("cards.plist", R"({"texture": "cards.png", "frames": {
        "one.png": {"x": 0, "y": 0, "w": 32, "h": 16}, "far.png": {"x": 60, "y": 0, "w": 32, "h": 16}, "odd.png": 5}})");
    EXPECT_TRUE(engine.sheets.load("cards.plist"));
    // Loading again counts a second user, so the first remove below must leave the frames in place
    // and the second drops them.
    EXPECT_TRUE(engine.sheets.load("cards.plist"));
    EXPECT_EQ(engine.sheets.frame("one.png").size(), (Size{32, 16}));
    EXPECT_FALSE(engine.sheets.frame("far.png"));
    EXPECT_FALSE(engine.sheets.frame("odd.png"));
    EXPECT_TRUE(log.has("far.png"));
    engine.sheets.remove("cards.plist");
    EXPECT_TRUE(engine.sheets.frame("one.png"));
    engine.sheets.remove("cards.plist");
    // One remove too many must do no harm.
    engine.sheets.remove("cards.plist");
    EXPECT_FALSE(engine.sheets.frame("one.png"));
}

TEST_F(PicturesTest, AFrameKeepsTheMarginsThatItsSheetLeavesAway) {
    paint("fire.png", 64, 64);
    folder.write("fire.plist", R"({"texture": "fire.png", "scale": 2, "frames": {"fire1.png":
        {"x": 2, "y": 2, "w": 20, "h": 10, "margins": {"left": 4, "right": 8, "top": 6, "bottom": 2}}}})");
    ASSERT_TRUE(engine.sheets.load("fire.plist"));
    const Frame frame = engine.sheets.frame("fire1.png");
    // The margins belong to the size: (4 + 20 + 8) / 2 = 16 and (6 + 10 + 2) / 2 = 9.
    EXPECT_EQ(frame.size(), (Size{16, 9}));
    // Drawn at twice its size, the frame fills 32 by 18. The pixels begin 4 from the left and 2
    // from the bottom, so the box starts at 104, 102 and measures 20 by 10.
    EXPECT_EQ(frame.inside({100, 100, 32, 18}), (Rect{104, 102, 20, 10}));
}

TEST_F(PicturesTest, ABrokenSheetIsRefused) {
    folder.write("cut.plist", R"({"texture": "cards.png", "frames": {"one.p)");
    folder.write("alone.plist", R"({"texture": "nowhere.png", "frames": {}})");
    folder.write("odd.plist", R"({"texture": 7, "frames": 8})");
    // A table cut short, a missing picture, entries of the wrong kind and no file at all. Each is
    // refused under its own name in the log and leaves no user counted.
    for (const char* table : {"cut.plist", "alone.plist", "odd.plist", "none.plist"}) {
        EXPECT_FALSE(engine.sheets.load(table));
        EXPECT_TRUE(log.has(table)) << table;
        EXPECT_EQ(engine.sheets.users(table), 0);
    }
}

}  // namespace
}  // namespace ink
