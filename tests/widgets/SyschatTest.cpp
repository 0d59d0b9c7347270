/*
 * Turns system events into chat lines and follows them to their two uses: the words and links that
 * systemLine builds, and the marquee that scrolls them over the screen. lineOf() wraps event data
 * in the shape of a chat message, with the id looked up in the rules, and wordsOf() parses the
 * resulting markup and joins the text without tags. The marquee test sends such lines over the bus
 * and then lets scripted time pass.
 */
#include "core/Events.h"
#include "core/PushCenter.h"
#include "rules/Rules.h"
#include "support/ScreenTest.h"
#include "widgets/Marquee.h"
#include "widgets/RichLabel.h"
#include "widgets/RichText.h"
#include "widgets/Syschat.h"

namespace shanhe {
namespace {

class SyschatTest : public ScreenTest {
 protected:
    Value lineOf(const char* kind, Value events) {
        return Value::map({{"ch", 2}, {"m_id", game.rules.constant.sysEvent(kind)}, {"data", std::move(events)}});
    }
    std::string wordsOf(const Value& line) {
        std::string words;
        const auto segments = parseRichText(systemLine(scene(), line).markup);
        if (!segments) return "broken markup";
        for (const auto& segment : *segments) words += segment.text;
        return words;
    }
};

TEST_F(SyschatTest, EveryEventHasItsWords) {
    // One map carries the fields of many kinds, so the same event can be given to each kind in the
    // rules.
    const Value event = Value::map({{"nickname", "[卧龙]"},
                                    {"cardid", 1},
                                    {"skillid", 1},
                                    {"xzid", 2},
                                    {"xzsid", 3},
                                    {"msg", "今夜维护"},
                                    {"jtname", "青州"},
                                    {"scenelvl", 1},
                                    {"tokenlvl", 9},
                                    {"rank", 4},
                                    {"gidx", 2},
                                    {"gtype", "putong"},
                                    {"chuanqilist", Value::list({1, 2})},
                                    {"tp", "start"},
                                    {"starthour", 9},
                                    {"startmin", 5}});
    game.rules.constant["SYS_EVENT"].each([&](const Value::Key& kind, const Value&) {
        const std::string words = wordsOf(lineOf(kind.text().c_str(), Value::list({event, event, event})));
        // The size is in bytes, and a Chinese character takes three in UTF-8, so more than 10
        // means at least four of them. A question mark or the general error text counts as missing
        // words.
        EXPECT_TRUE(words.size() > 10 && words.find('?') == words.npos && words.find("系统频道错误") == words.npos)
            << kind.text() << ": " << words;
    });
    // Hour 9 and minute 5 are joined as they are, without a leading zero.
    EXPECT_NE(wordsOf(lineOf("PVPSCORE_NOTIFY", Value::list({event}))).find("9:5"), std::string::npos);
    EXPECT_NE(wordsOf(lineOf("FINISH_XUNZHANG_TASK", Value::list({event}))).find("300"), std::string::npos);
    // An id that the rules don't know gives the error text, even when the line has no data at all.
    EXPECT_EQ(wordsOf(Value::map({{"m_id", 999}})), "系统频道错误信息");
    const char* red = "[fontColor=D11F1E]今夜[/fontColor]维护";
    EXPECT_EQ(wordsOf(lineOf("GM_NOTICE", Value::list({Value::map({{"msg", red}})}))), "今夜维护")
        << "an operator may use markup";
    const auto parts = parseRichText(systemLine(scene(), lineOf("JUNTUAN_HERO_LVL_MAX", Value::list({event}))).markup);
    // value() throws if the markup didn't parse, so a broken line can't slip through as a loop
    // over nothing.
    for (const auto& part : parts.value()) EXPECT_TRUE(part.id) << part.text << " leads to no army group";
}

TEST_F(SyschatTest, LinksOpenWhatTheyName) {
    const auto open = [&](const char* kind, Value event) {
        // The link's callback is called directly with id "2", without a touch, and the step gives
        // the window time to appear.
        systemLine(scene(), lineOf(kind, Value::list({std::move(event)}))).onLink("2");
        script.step(0.3s);
    };
    // The level that doesn't exist has to come first: once level 9 has opened tokenInfo, its
    // absence could no longer be checked.
    open("FORGE_GET_LVL_8_ABOVE", Value::map({{"tokenlvl", 19}}));
    EXPECT_FALSE(scene().child("tokenInfo")) << "a level that there isn't";
    open("FORGE_GET_LVL_8_ABOVE", Value::map({{"tokenlvl", 9}}));
    EXPECT_TRUE(scene().child("tokenInfo"));
    open("XUNZHANG_LVL_MAX", Value::map({{"xzid", 2}}));
    EXPECT_TRUE(script.shows("副本中累计获胜3000场"));
}

TEST_F(SyschatTest, NewsRunOneScreenApartAndTheStripWaitsAboveTheScreen) {
    auto& marquee = scene().add<Marquee>(game).at(480, 600);
    const auto say = [&](const char* words) {
        const Value line = lineOf("GM_NOTICE", Value::list({Value::map({{"msg", words}})}));
        game.bus.pushEvent(event::kChat, Value::map({{"data", line}}));
    };
    const auto strip = [&] { return marquee.children().front()->position().y; };
    // Returns a reference to the live list, so each call sees the texts that are there at that
    // moment.
    const auto texts = [&]() -> auto& {
        return marquee.children().front()->children().front()->children();
    };
    say("第一条");
    say("第二条");
    ASSERT_EQ(texts().size(), 2u);
    const float end = texts()[0]->position().x + texts()[0]->size().width;
    // The second text starts a screen width of 960 plus 40 after the end of the first: if that
    // ends at x 500, the next begins at 1500.
    EXPECT_NEAR(texts()[1]->position().x - end, 960 + 40, 1);
    script.step(2s);
    EXPECT_FLOAT_EQ(strip(), -35);
    // By now both texts have run through and been removed, and the strip has gone back up from -35
    // to 55, measured from the marquee at y 600.
    script.step(30s);
    EXPECT_TRUE(texts().empty());
    EXPECT_FLOAT_EQ(strip(), 55);
    // News that comes after the strip has withdrawn must bring it out again.
    say("第三条");
    script.step(2s);
    EXPECT_TRUE(script.shows("第三条"));
}

}  // namespace
}  // namespace shanhe
