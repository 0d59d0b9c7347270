#include "nodes/Sprite.h"
#include "support/EngineTest.h"

namespace ink {
namespace {

using PicturesTest = EngineTest;

TEST_F(PicturesTest, AMissingOneShowsThePlaceholderAndIsToldOnce) {
    folder.write("torn.png", "\x89PNG\r\n\x1a\n torn");
    EXPECT_EQ(engine.textures.find("torn.png"), nullptr);
    EXPECT_NE(engine.textures.get("none.png"), nullptr);
    const std::size_t lines = log.size();
    EXPECT_NE(engine.textures.get("none.png"), nullptr);
    EXPECT_EQ(engine.textures.find("none.png"), nullptr);
    EXPECT_EQ(log.size(), lines);
    EXPECT_TRUE(log.has("none.png"));
    EXPECT_TRUE(log.has("torn.png"));
}

TEST_F(PicturesTest, TheSharperOneIsTakenAtTheSameSize) {
    paint("gem.png", 10, 20);
    paint("gem@2x.png", 20, 40);
    EXPECT_EQ(engine.textures.get("gem.png")->size(), (Size{10, 20}));
    EXPECT_EQ(engine.textures.get("gem.png")->width(), 20);
}

TEST_F(PicturesTest, ClearMarginsAreLeftAwayUnseen) {
    Image image{600, 600, std::vector<std::uint8_t>(4 * 600 * 600)};
    for (std::size_t x = 100; x < 150; ++x) {
        for (std::size_t y = 500; y < 550; ++y)
            std::fill_n(image.pixels.begin() + static_cast<std::ptrdiff_t>(4 * (600 * y + x)), 4, 255);
    }
    image.save(folder / "speck.png");
    auto& speck = scene().add<Sprite>("speck.png").anchored(0, 0);
    EXPECT_EQ(speck.size(), (Size{600, 600}));
    EXPECT_LT(speck.frame().texture->bytes(), 20'000u);
    EXPECT_EQ(pixel(101, 51), kWhite);
    EXPECT_EQ(pixel(148, 98), kWhite);
    EXPECT_EQ(pixel(98, 51), kBlack);
    EXPECT_EQ(pixel(101, 102), kBlack);
}

TEST_F(PicturesTest, OnlyUnusedOnesMakeRoom) {
    for (const char* name : {"a.png", "b.png", "c.png"}) paint(name, 100, 100);
    Textures few(files, engine.window, 90'000);
    const auto held = few.get("a.png");
    std::weak_ptr<const Texture> b = few.get("b.png");
    few.get("c.png");
    EXPECT_TRUE(b.expired());
    EXPECT_EQ(few.get("a.png"), held);
    EXPECT_EQ(few.bytes(), 80'000u);
}

TEST_F(PicturesTest, ASheetLastsAsLongAsItsUsers) {
    paint("cards.png", 64, 64);
    folder.write("cards.plist", R"({"texture": "cards.png", "frames": {
        "one.png": {"x": 0, "y": 0, "w": 32, "h": 16}, "far.png": {"x": 60, "y": 0, "w": 32, "h": 16}, "odd.png": 5}})");
    EXPECT_TRUE(engine.sheets.load("cards.plist"));
    EXPECT_TRUE(engine.sheets.load("cards.plist"));
    EXPECT_EQ(engine.sheets.frame("one.png").size(), (Size{32, 16}));
    EXPECT_FALSE(engine.sheets.frame("far.png"));
    EXPECT_FALSE(engine.sheets.frame("odd.png"));
    EXPECT_TRUE(log.has("far.png"));
    engine.sheets.remove("cards.plist");
    EXPECT_TRUE(engine.sheets.frame("one.png"));
    engine.sheets.remove("cards.plist");
    engine.sheets.remove("cards.plist");
    EXPECT_FALSE(engine.sheets.frame("one.png"));
}

TEST_F(PicturesTest, ABrokenSheetIsRefused) {
    folder.write("cut.plist", R"({"texture": "cards.png", "frames": {"one.p)");
    folder.write("alone.plist", R"({"texture": "nowhere.png", "frames": {}})");
    folder.write("odd.plist", R"({"texture": 7, "frames": 8})");
    for (const char* table : {"cut.plist", "alone.plist", "odd.plist", "none.plist"}) {
        EXPECT_FALSE(engine.sheets.load(table));
        EXPECT_TRUE(log.has(table)) << table;
        EXPECT_EQ(engine.sheets.users(table), 0);
    }
}

}  // namespace
}  // namespace ink
