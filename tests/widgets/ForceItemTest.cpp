/*
 * Shows a player's force sheet and reads the cards, medals and marks back from its node tree. The
 * fixture owns a Force apart from the game's, filled with seventeen cards whose cid equals their
 * id. Tests assign teams first and build the sheet afterwards.
 */
#include "nodes/TableView.h"
#include "player/Force.h"
#include "rules/Rules.h"
#include "support/ScreenTest.h"
#include "widgets/CardItem.h"
#include "widgets/ForceItem.h"
#include "widgets/MedalItem.h"

namespace shanhe {
namespace {

class ForceItemTest : public ScreenTest {
 protected:
    ForceItemTest() {
        for (int id = 1; id <= 17; ++id) {
            CardRecord card = game.rules.card.base(id);
            card.cid = id;
            force.addcard(card);
        }
    }
    // Team members are the cids 1 to count, so a count above 17 would name cards that the force
    // doesn't have.
    void fill(int team, int count) {
        std::vector<int> cids;
        for (int cid = 1; cid <= count; ++cid) cids.push_back(cid);
        force.setteamcards(team, cids);
    }
    ForceItem& show(const ForceView& look) {
        auto& sheet = scene().add<ForceItem>(game, force, look).at(center());
        script.step();
        return sheet;
    }
    // Collects the nodes of type T depth first, a parent before its children, so front() is the
    // first one in tree order.
    template <typename T>
    std::vector<const T*> all(const Node& node) {
        std::vector<const T*> found;
        if (const auto* match = dynamic_cast<const T*>(&node)) found.push_back(match);
        for (const auto& child : node.children()) {
            const auto inside = all<T>(*child);
            found.insert(found.end(), inside.begin(), inside.end());
        }
        return found;
    }

    Force force{game.rules};
};

TEST_F(ForceItemTest, ShowsTheAskedTeamTheRarestCardsFirst) {
    force.setattack(2);
    force.setdef(3);
    fill(2, 12);
    fill(3, 4);
    fill(4, 17);
    // The attack team 2 has 12 cards and the defence team 3 has 4. A given teamno wins even over
    // battack, which leads to team 4 with its 17 cards. Rows hold five cards, so 17 need four
    // rows, and there are never fewer than three: 4 cards still give three. Three rows in view
    // make the 15 expected of team 4.
    const std::tuple<ForceView, std::size_t, int> cases[] = {
        {{.hero = 1, .battack = true}, 12, 3}, {{.hero = 1}, 4, 3}, {{.hero = 1, .battack = true, .teamno = 4}, 15, 4}};
    for (const auto& [look, inView, rows] : cases) {
        ForceItem& sheet = show(look);
        const auto cards = all<CardItem>(sheet);
        // The table may build more cards than are in view, so this is a lower bound.
        EXPECT_GE(cards.size(), inView);
        EXPECT_EQ(cards.front()->dataCard->id, 1);
        // The order is falling, and neighbours of equal rarity are allowed.
        EXPECT_TRUE(std::ranges::is_sorted(cards, std::greater(), [](auto* card) { return card->dataCard->xiyoudu; }));
        EXPECT_EQ(all<TableView>(sheet).front()->count(), rows);
        sheet.remove();
    }
}

TEST_F(ForceItemTest, TheCupComesFirstAndMakesAChampion) {
    // Level 21 is the lowest that makes a champion, so 20 is tried right beside it. The second
    // pass adds the same cids again, and the sheet must go by the new level.
    for (const auto& [lvl, champion] : {std::pair{21, true}, {20, false}}) {
        force.addmedal({.cid = 5, .id = 3, .lvl = 1});
        force.addmedal({.cid = 6, .id = MedalItem::kCup, .lvl = lvl});
        // The cup goes into the last slot on purpose. The 0 between is an empty slot, so two
        // medals are drawn and not three.
        force.setteammedal(1, {5, 0, 6});
        ForceItem& sheet = show({.hero = 1, .teamno = 1});
        const auto medals = all<MedalItem>(sheet);
        ASSERT_EQ(medals.size(), 2u);
        EXPECT_EQ(medals[0]->position(), (Vec2{280, 210}));
        const auto sprites = all<Sprite>(sheet.heroNode);
        EXPECT_EQ(std::ranges::any_of(sprites, [](auto* s) { return s->picture() == "force_hero_2.png"; }), champion);
        sheet.remove();
    }
}

TEST_F(ForceItemTest, OnlyTheFallenAreMarked) {
    fill(1, 5);
    // Card 99 isn't in the team, so of the two fallen just card 3 gets a mark.
    show({.hero = 1, .hp = 4321, .teamno = 1, .deadcids = {3, 99}});
    EXPECT_EQ(script.findAll("已阵亡").size(), 1u);
    EXPECT_TRUE(script.shows("4321"));
}

}  // namespace
}  // namespace shanhe
