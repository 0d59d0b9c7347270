/*
 * Opens the layers shown after a won or lost mission and checks what they display and which events
 * their buttons and taps report. open() starts from one complete set of results and changes only
 * the fields that a case names. The events of the popup gather in a list that is emptied at each
 * opening, so an expectation covers the latest popup alone.
 */
#include "nodes/ProgressBar.h"
#include "support/ScreenTest.h"
#include "ui/SubLayers.h"

namespace shanhe {
namespace {

class Results : public ScreenTest {
 protected:
    Layer& open(const char* name, const Value& changes = Value::map()) {
        // One test may open several popups; the old one goes first, so that searches and taps find
        // only the new one.
        if (popup_) popup_->remove();
        auto data = Value::map({{"from", "MissionScene"},
                                {"msgheader", "fubenroom"},
                                {"big", 5},
                                {"small", 3},
                                {"strConditionWin", Value::list({"first", "second", "third"})},
                                {"star", 5},
                                {"lvl0", 5},
                                {"exp0", 11},
                                {"lvl1", 5},
                                {"exp1", 22}});
        // Changes replace the defaults key by key: {"star", 1} leaves the levels and the room as
        // they are.
        changes.each([&](const Value::Key& key, const Value& value) { data.set(key, value); });
        events.clear();
        auto& popup = *game.layers.open(game, name, scene(), {.data = data, .callback = [this](std::string_view event) {
                                                                  events.emplace_back(event);
                                                              }});
        popup_ = Ref<Node>(popup);
        return popup;
    }
    int litStars() {
        // The stars are counted after 2s, when they have had time to appear. Unlit ones are found
        // too, so the picture decides.
        script.step(2s);
        int lit = 0;
        for (Node* star : script.findAll("star")) {
            lit += dynamic_cast<Sprite&>(*star).picture() == "fight-winStarMeet.png";
        }
        return lit;
    }

    std::vector<std::string> events;

 private:
    Ref<Node> popup_;
};

TEST_F(Results, AVictoryIsSeenBeforeATapPassesIt) {
    open("MissionSuccessLayer");
    script.step(1s);
    // A tap beside the buttons does nothing at 1s and closes the layer at 1.6s, so a hasty tap
    // doesn't skip the victory.
    script.tapAt(4, 4);
    EXPECT_TRUE(events.empty());
    script.step(0.6s);
    script.tapAt(4, 4);
    EXPECT_EQ(events, std::vector<std::string>{"close"});

    open("MissionSuccessLayer");
    script.step(0.2s);
    EXPECT_TRUE(script.tap("continue"));
    EXPECT_EQ(events, std::vector<std::string>{"continue"}) << "the buttons don't wait";
}

TEST_F(Results, StarsStandForTheConditionsMet) {
    open("MissionSuccessLayer");
    // Of the three conditions two are met: 5 is 101 in binary.
    EXPECT_EQ(litStars(), 2);
    open("MissionSuccessLayer", Value::map({{"msgheader", "tutfubenroom"}, {"star", 1}}));
    EXPECT_EQ(litStars(), 3) << "a lesson is always won whole";
    // This room shows the plain words of victory and offers no second try, even though no star is
    // lit.
    open("MissionSuccessLayer", Value::map({{"msgheader", "bzhallroom"}, {"star", 0}}));
    EXPECT_EQ(litStars(), 0);
    EXPECT_TRUE(script.shows(game.texts.getLanguage("zhandoushengli")));
    EXPECT_FALSE(script.find("refight"));
}

TEST_F(Results, ExperienceFillsTheBar) {
    const struct {
        int lvl0, exp0, lvl1, exp1;
        const char* gained;
        // The numbers fit a level 5 that takes 55: 22 of 55 is 40 percent, and going from 50 to 5
        // in the next level gains 5 + 5 = 10. With a level gained the bar stands full, as it does
        // at level 80, where nothing is gained.
        float percent;
    } cases[] = {{5, 11, 5, 22, "+11", 40}, {5, 50, 6, 5, "+10", 100}, {80, 0, 80, 0, "+0", 100}};
    for (const auto& [lvl0, exp0, lvl1, exp1, gained, percent] : cases) {
        open("MissionSuccessLayer", Value::map({{"lvl0", lvl0}, {"exp0", exp0}, {"lvl1", lvl1}, {"exp1", exp1}}));
        script.step(1.1s);
        EXPECT_TRUE(script.shows(gained)) << lvl0;
        EXPECT_FLOAT_EQ(dynamic_cast<ProgressBar&>(*script.find("experience")).percent(), percent);
    }
}

TEST_F(Results, ADefeatShowsTheWaysOn) {
    const struct {
        const char* room;
        const char* tip;
        bool hasGuide;
    } cases[] = {
        {"fubenroom", "jiqiao5-3", true}, {"zwfubenroom", "zwjiqiao5-3", true}, {"jyfubenroom", "jyjiqiao5-3", false}};
    // The tip is chosen by the room's kind and by big and small, here 5-3. Only the jyfubenroom
    // has no button to the guide.
    for (const auto& [room, tip, hasGuide] : cases) {
        open("MissionFailLayer", Value::map({{"msgheader", room}}));
        EXPECT_TRUE(script.shows(game.texts.getLanguage(tip))) << room;
        EXPECT_EQ(script.find("teach") != nullptr, hasGuide);
    }
    // Each button reports its own name as the event.
    for (const std::string way : {"teach", "strength", "refight", "return"}) {
        open("MissionFailLayer");
        script.step(1s);
        EXPECT_TRUE(script.tap(way));
        EXPECT_EQ(events, std::vector<std::string>{way});
    }
    open("MissionFailLayer");
    // Unlike a victory, a defeat can be tapped away at once.
    script.tapAt(4, 4);
    EXPECT_EQ(events, std::vector<std::string>{"close"});
}

}  // namespace
}  // namespace shanhe
