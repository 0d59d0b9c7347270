/*
 * Tests that a portrait which is mirrored, scaled and turned keeps its feet in place while it
 * breathes.
 */
#include "ui/Life.h"

#include "support/ScreenTest.h"

namespace shanhe {
namespace {

using LifeTest = ScreenTest;

TEST_F(LifeTest, APortraitBreathesAboveItsFeet) {
    auto& portrait = scene().add<Sprite>("card_37.png").at(300, 200).scaled(-0.5f, 0.5f).rotated(20);
    // Gives the middle of the lower edge for 0 and of the upper edge for 1, in the parent's
    // coordinates, so scale and rotation are included.
    const auto edge = [&](float height) {
        return portrait.toParent().apply({portrait.size().width / 2, portrait.size().height * height});
    };
    const Vec2 feet = edge(0), head = edge(1);
    breathe(portrait);
    EXPECT_LT((edge(1) - head).length(), 0.01f) << "it jumped";
    float least = 1000, most = 0;
    for (int i = 0; i < 60; ++i) {
        script.step(0.1s);
        EXPECT_LT((edge(0) - feet).length(), 0.01f);
        least = std::min(least, (edge(1) - feet).length());
        most = std::max(most, (edge(1) - feet).length());
    }
    // Over six seconds the head has to move visibly, yet by less than 12.
    EXPECT_GT(most - least, 2);
    EXPECT_LT(most - least, 12);
}

}  // namespace
}  // namespace shanhe
