/*
 * Opens a book of three tabs in the hub and checks which page shows when answers are late, refused
 * or out of date. SetUp builds the tabs and the server's answers, and the tests then switch pages
 * by open() or by a tap. What counts is the tab chosen last, not the answer that arrives last.
 */
#include "support/GameTest.h"
#include "widgets/PageBook.h"

namespace shanhe {
namespace {

using ink::Value;

/// Two pages that ask the server, and one that doesn't.
class PageBookTest : public GameTest {
 protected:
    void SetUp() override {
        enterHub();
        auto& hub = scene().add<Layer>(game.game()).above(50);
        std::vector<PageBook::Page> pages;
        for (const char* request : {"yueka#enter", "yueqian#enter", ""}) {
            // The page isn't in the list yet, so the tabs stand at x = 200, 400 and 600, named
            // tab1 to tab3.
            auto& tab =
                hub.add<Button>(game.game(), tabLook()).at(200.0f + 200.0f * static_cast<float>(pages.size()), 500);
            tab.named(ink::join("tab", pages.size() + 1));
            pages.push_back({.tab = &tab, .request = request, .panel = [](Game& game, const Value& data) {
                                 return std::make_unique<ink::Label>(game.engine, "page " + data["page"].text());
                             }});
            // Now the page is in the list: the first request answers with 1 and the second with 2.
            // The third tab has no request, so its label gets no number.
            if (*request) server.answer(request, Value::map({{"page", static_cast<int>(pages.size())}}));
        }
        book = &hub.add<PageBook>(game.game(), ink::Vec2{480, 300}, std::move(pages));
    }
    ink::Node& scene() { return *game.world().engine.scene(); }

    PageBook* book = nullptr;
};

TEST_F(PageBookTest, OnlyTheLitTabsPageIsShown) {
    server.hold("yueka#enter");
    book->open(1);
    EXPECT_TRUE(script.find("waiting"));
    book->open(2);
    ASSERT_TRUE(shows("page 2"));
    EXPECT_FALSE(script.find("waiting"));
    // The answer for page 1 arrives after page 2 was chosen and must not push it aside.
    server.release("yueka#enter");
    script.step(1s);
    EXPECT_EQ(book->page(), 2);
    EXPECT_FALSE(script.shows("page 1"));
    tap("tab3");
    EXPECT_TRUE(script.shows("page "));
    EXPECT_FALSE(script.shows("page 2"));
}

TEST_F(PageBookTest, AtMidnightThePageIsAskedForAnew) {
    book->open(1);
    ASSERT_TRUE(shows("page 1"));
    server.answer("yueka#enter", Value::map({{"page", "of today"}}));
    server.advance(24h);
    EXPECT_TRUE(shows("page of today"));
}

TEST_F(PageBookTest, ARefusedPageCanBeTappedAgain) {
    server.refuse("yueka#enter", 500);
    // There are only three pages, so 9 lies beyond the end. After the refusal nothing is open, and
    // page() is 0.
    book->open(9);
    ASSERT_TRUE(script.until([&] { return !script.find("waiting"); }));
    EXPECT_EQ(book->page(), 0);
    server.heal();
    server.answer("yueka#enter", Value::map({{"page", 1}}));
    server.answer("yueqian#enter", Value::map({{"page", 2}}));
    tap("tab1");
    ASSERT_TRUE(shows("page 1"));
    // The page before stays while the next one is silent, and a late reply still brings it.
    server.hold("yueqian#enter");
    tap("tab2");
    ASSERT_TRUE(shows("网络异常，请检查网络后重试。"));
    EXPECT_TRUE(script.shows("page 1"));
    server.release("yueqian#enter");
    EXPECT_TRUE(shows("page 2"));
}

}  // namespace
}  // namespace shanhe
