/*
 * Checks how skill and equipment icons answer a finger and whether the pictures they need exist.
 * The finger tests read the event string of the shared icon fixture, while the picture tests build
 * the icons in bulk and then ask the log for complaints.
 */
#include "IconTest.h"
#include "core/Texts.h"
#include "rules/Rules.h"
#include "widgets/CardItem.h"
#include "widgets/EquipmentItem.h"
#include "widgets/SkillItem.h"

namespace shanhe {
namespace {

class IconsTest : public IconTest {
 protected:
    SkillInfo skill(int id) { return game.rules.skill.info(game.rules.skill.base(id)); }
    EqupInfo equp(int id) { return game.rules.equp.info(game.rules.equp.base(id)); }
};

TEST_F(IconsTest, ASkillIsDraggedOnlyWhereItMayBe) {
    for (const bool canDrag : {true, false}) {
        auto& icon = scene().add<SkillItem>(game, SKILL_STORE, skill(5), heard(), canDrag).at(center());
        // Up to 50 units on both axes is still a tap, and 51 sideways is nothing at all. A
        // vertical move of 60 is a drag, but just when the icon was built with canDrag.
        EXPECT_EQ(dragged(50, 50), "show ");
        EXPECT_EQ(dragged(51, 0), "");
        EXPECT_EQ(dragged(0, 60).empty(), !canDrag);
        icon.remove();
    }
    scene().add<EquipmentItem>(game, EQUP_LITTLE, equp(1), heard()).at(center());
    // No canDrag is passed here, so equipment can be dragged by default.
    EXPECT_FALSE(dragged(0, 60).empty());
}

TEST_F(IconsTest, EverySkillHasItsPictureAndAnUnknownOneTheFirst) {
    for (const auto& [id, row] : game.rules.skill.data())
        EXPECT_EQ(skillPicture(game.engine, id), join("skillImage", id, ".png"));
    // An id without a picture falls back to the first one instead of failing.
    EXPECT_EQ(skillPicture(game.engine, 7777), "skillImage1.png");
}

TEST_F(IconsTest, EveryTypeHasItsPicturesInBothLanguages) {
    for (const char* language : {"cn", "tw"}) {
        game.texts.setLanguage(language);
        for (const int rare : {1, 2, 3, 4}) {
            CardData card = game.rules.card.info(game.rules.card.base(16));
            card.xiyoudu = rare;
            // Rarities 1 to 4 give 2, 4, 6 and 8 stars, so the different star signs are built
            // along with the frames.
            card.star = rare * 2;
            card.s2 = skill(31);
            for (const CardType type : {CARD_SHOW_INFO, CARD_FORCE_LITTLE, CARD_ATWAR, CARD_HERO, CARD_HERO_TITLE,
                                        FRIEND_LITTLE, CARD_PREVIEW})
                scene().add<CardItem>(game, type, shared(card)).setHun();
            SkillInfo shown = skill(31);
            shown.xiyoudu = rare;
            for (const SkillType type : {SKILL_LITTLE, SKILL_BIG, SKILL_HERO, SKILL_STORE, SKILL_LIU})
                scene().add<SkillItem>(game, type, shown).setHun();
        }
        for (const EqupType type : {EQUP_BIG, EQUP_LITTLE, EQUP_LIU})
            scene().add<EquipmentItem>(game, type, equp(1)).setHun();
    }
    script.step();
    // A missing picture is logged and doesn't stop the icon from being built, so the log is the
    // place to look once everything has been made and drawn.
    EXPECT_FALSE(log.has("no picture"));
}

}  // namespace
}  // namespace shanhe
