/*
 * Drives the two choosing lists, the filter menu and the ranking list, through taps on their rows.
 * Both report through a callback, and the tests count the calls as well as reading the choice,
 * because a list must not report twice or when nothing was chosen.
 */
#include "support/ScreenTest.h"
#include "widgets/CardRankLayer.h"
#include "widgets/FilterMenu.h"

namespace shanhe {
namespace {

class FilterMenuTest : public ScreenTest {
 protected:
    void open(FilterMenu::Set set) {
        menu = scene().add<FilterMenu>(game, set, center(), FilterMenu::Unfolds::down,
                                       [this](const FilterMenu::Choice& choice) {
                                           ++calls;
                                           // The menu must be gone before it reports, so that the
                                           // owner can open another from inside the callback.
                                           EXPECT_FALSE(menu) << "told before it had gone";
                                           chosen = choice;
                                       });
    }

    ink::Ref<FilterMenu> menu;
    FilterMenu::Choice chosen;
};

TEST_F(FilterMenuTest, AllIsNoValue) {
    open(FilterMenu::Set::star);
    script.step(0.4s);
    script.tap("零星");
    // The second tap lands while the menu is already closing on the first, so it must change
    // nothing: the choice lets 0 through and not 8.
    script.tap("一星");
    script.step(1s);
    EXPECT_EQ(calls, 1) << "the first choice stands";
    EXPECT_TRUE(chosen.lets(0));
    EXPECT_FALSE(chosen.lets(8));
    open(FilterMenu::Set::star);
    script.step(0.4s);
    script.tap("全部");
    script.step(1s);
    EXPECT_TRUE(chosen.isAll());
    EXPECT_TRUE(chosen.lets(0) && chosen.lets(8));
}

TEST_F(FilterMenuTest, ATouchBesideItCountsOnlyAfterAMoment) {
    open(FilterMenu::Set::trigger);
    script.step(0.2s);
    // At 0.2 s the menu is too fresh for a touch outside to close it. The same touch after a
    // further 0.6 s does, and without reporting a choice.
    script.tapAt(4, 4);
    script.step(0.6s);
    EXPECT_TRUE(menu);
    script.tapAt(4, 4);
    script.step(0.6s);
    EXPECT_FALSE(menu);
    EXPECT_EQ(calls, 0);
}

TEST_F(FilterMenuTest, ARankingTellsItsValueAndPicture) {
    std::string told;
    // Opens the list, taps one row and expects the list to be gone. The value is kept as JSON,
    // which tells the absent value, null, from a quoted string.
    const auto choose = [&](const char* row) {
        scene().add<CardRankLayer>(game, "select3s", [&](const ink::Value& value, const std::string& image) {
            ++calls;
            told = ink::toJson(value) + " " + image;
        });
        script.step(0.4s);
        script.tap(row);
        script.step(0.4s);
        EXPECT_FALSE(scene().child("cardRank"));
    };
    choose("筛选");
    EXPECT_EQ(told, "null rank_shaixuan.png");
    choose("已附魔");
    EXPECT_EQ(told, "\"yifumo\" rank_yifumo.png");
    choose("option7");
    EXPECT_EQ(calls, 2) << "an empty row only closes the list";
}

}  // namespace
}  // namespace shanhe
