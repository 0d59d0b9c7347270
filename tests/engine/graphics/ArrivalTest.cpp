/*
 * Follows a scene whose pictures are still being read. A second engine is made for each run, since
 * these tests need the reading to take place beside the frames. Until all pictures of a new scene
 * are there, the old scene stays on the screen and touches reach nobody. The tests then end,
 * restart or go on in the middle of such a wait, and show a picture whose pixels are cut off.
 */
#include "nodes/Sprite.h"
#include "support/EngineTest.h"

namespace ink {
namespace {

/// Pictures as the build packs them, read on another thread as in a game that somebody plays.
struct ArrivalTest : EngineTest {
    // Writes one plain colour in the packed form. The files end in .pic although the scenes ask
    // for .png; the engine finds the packed one by itself.
    void pack(const std::string& name, int side, Color color) {
        Image image{side, side, {}};
        for (int i = 0; i < side * side; ++i)
            image.pixels.insert(image.pixels.end(), {color.r, color.g, color.b, color.a});
        folder.write(name, image.packed());
    }
    std::unique_ptr<Engine> play() {
        return std::make_unique<Engine>(Engine::Options{{"played", 960, 640, true}, true, false}, files);
    }
    static void show(Engine& played, const std::vector<std::string>& pictures) {
        auto scene = std::make_unique<Scene>(played);
        for (const std::string& picture : pictures) scene->add<Sprite>(picture).at(480, 320);
        played.show(std::move(scene));
    }
    // Runs frames until the new scene is really shown, with no limit of time.
    static bool waitForScene(Engine& played) {
        return Script(played, kNoTime).until([&] { return played.showsScene(); });
    }
    static Color middle(Engine& played) { return played.capture().at(480, 320); }

    /// However slow the machine is, the engine's patience doesn't end.
    static constexpr Seconds kNoTime{0};
    static constexpr Color kRed{255, 0, 0}, kBlue{0, 0, 255};
};

TEST_F(ArrivalTest, ASceneIsSeenWhenAllItsPicturesAreThereAndTheLastOneUntilThen) {
    pack("red.pic", 100, kRed);
    // Large on purpose, so that reading it takes longer than the frame below.
    pack("blue.pic", 1200, kBlue);
    const auto played = play();
    show(*played, {"red.png"});
    played->frame(Seconds(0));
    EXPECT_EQ(middle(*played), kRed);

    show(*played, {"blue.png"});
    played->frame(Seconds(0));
    // scene() already gives the new scene while the old one is still on the screen, so a listener
    // can be set before it is seen.
    const auto& blue = dynamic_cast<Sprite&>(*played->scene()->children().front());
    int touches = 0;
    TouchListener counter;
    // The comma counts the touch and then returns true, so the listener takes it.
    counter.began = [&](const Touch&) { return ++touches, true; };
    played->scene()->setTouch(counter);
    ASSERT_FALSE(played->showsScene()) << "the first look at what it needs comes a frame later";
    EXPECT_EQ(middle(*played), kRed);
    // This tap falls into the wait and must be lost, not kept for later: after the arrival the
    // count is 1 and not 2.
    Script(*played, kNoTime).tapAt(480, 320);
    EXPECT_EQ(touches, 0) << "nobody means what he doesn't see";

    ASSERT_TRUE(waitForScene(*played));
    EXPECT_TRUE(blue.frame().texture->hasArrived());
    EXPECT_EQ(middle(*played), kBlue);
    Script(*played, kNoTime).tapAt(480, 320);
    EXPECT_EQ(touches, 1);
}

TEST_F(ArrivalTest, TheGameMayEndRestartOrGoOnInTheMiddleOfIt) {
    std::vector<std::string> names;
    // Twelve pictures of 600 by 600 give the reader enough work to be interrupted.
    for (int i = 0; i < 12; ++i) {
        names.push_back(join("p", i, ".png"));
        pack(join("p", i, ".pic"), 600, kBlue);
    }
    for (const char* what : {"end", "restart", "go on"}) {
        const auto played = play();
        played->show(std::make_unique<Scene>(*played));
        played->frame(Seconds(0));
        show(*played, names);
        played->frame(Seconds(0));
        // Leaving the round destroys the engine while pictures may still be on their way.
        if (what == std::string_view("end")) continue;
        if (what == std::string_view("restart")) {
            // Holding the last of the twelve keeps its texture alive past forget, which must
            // finish reading it before it returns.
            const auto held = played->textures.get("p11.png");
            played->closeScene();
            played->textures.forget();
            EXPECT_TRUE(held->hasArrived()) << "its file may be gone now";
        }
        // The unfinished scene is replaced by a smaller one, which must still arrive.
        show(*played, {"p0.png"});
        played->frame(Seconds(0));
        ASSERT_TRUE(waitForScene(*played)) << what;
        EXPECT_EQ(middle(*played), kBlue) << what;
    }
}

TEST_F(ArrivalTest, ADamagedOneKeepsItsSizeAndShowsThat) {
    pack("torn.pic", 100, kBlue);
    // The cut leaves the first bytes, from which the size is known, and three bytes of the rest.
    // The sprite can therefore be laid out as usual.
    folder.write("torn.pic", files.read("torn.pic")->substr(0, Image::kFirstBytes + 3));
    auto& torn = scene().add<Sprite>("torn.png").at(480, 320);
    EXPECT_EQ(torn.size(), (Size{100, 100}));
    // The sprite covers 430 to 530 and 270 to 370, so this point lies just inside a corner and
    // shows that the placeholder's colour fills the full size.
    EXPECT_EQ(pixel(431, 369), (Color{200, 0, 200}));
    EXPECT_TRUE(log.has("torn.png"));
}

}  // namespace
}  // namespace ink
