/*
 * Checks the marks that buffs and states leave on cards and on the scene: they appear, outlast the
 * record that brought them, and go when a later record names their code. Records address a place
 * by one number, 6 for chair 2 plus the stand plus 1, so 10 is {2, 3} and 1 is {1, 0}. The last
 * case sends many codes together for each skill number from 0 to 90 and checks that the battle
 * gets past them.
 */
#include "BattleTest.h"
#include "battle/playback/Marks.h"

namespace shanhe {
namespace {

using MarksTest = BattleTest;

TEST_F(MarksTest, LastUntilTheirStateIsRemoved) {
    const struct {
        int state;
        std::string_view mark;
    } cases[] = {{10700, mark::StateCharm},
                 {10800, mark::StateFreezed},
                 {10900, mark::StateConfused},
                 {11100, mark::StateAimed},
                 {11200, mark::StateHuo},
                 {11300, "bingpo_xiao"},
                 {11600, mark::StatePoison},
                 {11800, mark::StateSeal},
                 {12100, "mianyi"},
                 {12200, "baoqi"},
                 {13000, "bingpo"}};
    // The player sits on either chair in turn. Target 10 stays the card at {2, 3} both times, so
    // the number doesn't depend on who looks.
    for (const int chair : {1, 2}) {
        begin(Value::map({{"mychairid", chair}}));
        CardItem& card = put({2, 3});
        for (const auto& [state, name] : cases) {
            fight(Value::map({{"id", 3003}, {"state", state}, {"caster", 2}, {"target", 10}}));
            script.step(3s);
            EXPECT_TRUE(mark::has(card, name)) << name;
            // The mark is still there while the battle is already over with the record, so a
            // lasting mark must not keep a timeline open.
            EXPECT_TRUE(over()) << name;
            // On removal the card that loses the state is named as the caster, not as the target.
            fight(Value::map({{"id", 3004}, {"caster", 10}, {"rmstate", Value::list({state})}}));
            script.step(1s);
            EXPECT_FALSE(mark::has(card, name)) << name;
            EXPECT_TRUE(over()) << name;
        }
    }
}

TEST_F(MarksTest, StatesCountInPlaceOfBuffs) {
    CardItem& card = put({1, 1});
    fight(Value::map({{"id", 3003}, {"state", 11200}, {"target", 2}}));
    fight(Value::map({{"id", 3001}, {"buf", 21}, {"sid", 78}, {"target", 2}}));
    script.step(2s);
    ASSERT_TRUE(mark::has(card, mark::StateHuDun));
    // This record names both a state and a buff to remove, yet only the state's mark goes. The
    // buff's mark stays, and the health sent along is taken over.
    fight(Value::map(
        {{"id", 3002}, {"caster", 2}, {"hp", 12}, {"rmstate", Value::list({11200})}, {"rmbuf", Value::list({21})}}));
    script.step(1s);
    EXPECT_FALSE(mark::has(card, mark::StateHuo));
    EXPECT_TRUE(mark::has(card, mark::StateHuDun));
    EXPECT_EQ(card.getCardData().hp, 12);
}

TEST_F(MarksTest, AHiddenCardIsSeenAndHidesAgain) {
    CardItem& card = put({1, 1});
    // Both kinds of record get the same fields: 3003 sets the code in state, 3004 takes away the
    // one in rmstate.
    const auto state = [this](int id, int state) {
        fight(Value::map(
            {{"id", id}, {"state", state}, {"caster", 2}, {"target", 2}, {"rmstate", Value::list({state})}}));
        script.step(0.25s);
    };
    // This fade is still running when the first state arrives, and it must not leave the hidden
    // card opaque.
    card.fadeInCard(0.2s);
    state(3003, 10600);
    state(3003, 11000);
    EXPECT_LT(card.opacity(), 0.6f);
    state(3003, 11900);
    EXPECT_EQ(card.opacity(), 1);
    EXPECT_FALSE(card.child(mark::StateSneak)->visible());
    state(3004, 11900);
    EXPECT_LT(card.opacity(), 0.6f);
    EXPECT_TRUE(card.child(mark::StateSneak)->visible());
}

TEST_F(MarksTest, ALordsGuardLiesOnTheScene) {
    // A lord's guard is looked for on the scene and not on his card, so removing it has to search
    // there too.
    put({1, 0});
    fight(Value::map({{"id", 3001}, {"buf", 3}, {"sid", 40}, {"caster", 2}, {"target", 1}}));
    script.step(2s);
    EXPECT_TRUE(mark::has(scene(), mark::StateWuDi));
    fight(Value::map({{"id", 3004}, {"caster", 1}, {"rmbuf", Value::list({3})}}));
    script.step(0.25s);
    EXPECT_FALSE(mark::has(scene(), mark::StateWuDi));
}

/// Whatever the server combines, the battle goes on, also on lanes where nobody stands.
TEST_F(MarksTest, NothingHoldsTheBattleUp) {
    scene().board.speedSkill = 0.5;
    for (const bool isThere : {true, false}) {
        // The second pass puts nobody on the field, so the same records then name empty places.
        for (int stand = 0; isThere && stand <= kMaxCardsAtWar; ++stand) {
            for (const int chair : {1, 2}) put({chair, stand});
        }
        for (int skill = 0; skill <= 90; ++skill) {
            Value records = Value::list();
            const auto add = [&](int id, const char* field, int code) {
                records.add(
                    Value::map({{"id", id}, {field, code}, {"sid", skill}, {"caster", 3}, {"target", 9}, {"hp", 9}}));
            };
            // Nine buffs and five states make 14 records, played together as one timeline.
            for (const int buf : {2, 3, 6, 10, 16, 17, 18, 20, 21}) add(3001, "buf", buf);
            for (const int state : {26, 10000, 10200, 10300, 10800}) add(3003, "state", state);
            scene().nRounds = 0;
            tell("fight", Value::list({records}));
            tell("roundend", Value::map({{"round", 7}}));
            script.step(1.5s);
            EXPECT_TRUE(over()) << skill;
        }
        // The field is cleared for the pass without cards. Places where nobody stands hold null.
        for (int chair : {1, 2}) {
            for (auto& card : scene().board.controls[chair].cardsAtWar) {
                if (card) card->remove();
            }
        }
    }
}

}  // namespace
}  // namespace shanhe
