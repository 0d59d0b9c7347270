/*
 * Builds the gallery from one table of titles and fill functions. The constructor draws the frame,
 * makes a tab for each entry and hands a page book the tabs together with functions that build the
 * pages. A page is thus filled when the book asks for it, not when the scene is made.
 */
#include "gallery/GalleryScene.h"

#include "core/Game.h"
#include "gallery/Pages.h"
#include "ui/Ui.h"
#include "widgets/PageBook.h"

namespace shanhe {
namespace {

// The order here is the order of the tabs.
constexpr struct {
    const char* title;
    void (*fill)(Game&, Node&);
} kPages[] = {
    {"按钮", fillButtons}, {"文字", fillTexts},  {"图像", fillPictures}, {"列表", fillLists},  {"动作", fillMotion},
    {"提示", fillDialogs}, {"弹窗", fillPopups}, {"卡牌", fillCards},    {"技能", fillSkills}, {"奖励", fillRewards},
    {"令牌", fillTokens},  {"勋章", fillMedals}, {"队伍", fillTeam},     {"顶栏", fillBar},    {"引导", fillGuide},
};

}  // namespace

GalleryScene::GalleryScene(Game& game, const Value& params) : Scene(game, "GalleryScene") {
    // The tabs share 920 points but grow no wider than 130: fifteen of them get about 61 each.
    constexpr float kTabWidth = std::min(130.0f, 920.0f / std::size(kPages)), kFrame = 36;
    const Vec2 middle = center() - Vec2{0, 30};
    add<ColorLayer>(Color{38, 16, 14});
    add<NineSlice>("main_pop.png", Size{kPageSize.width + kFrame, kPageSize.height + kFrame}).at(middle);
    // The middle of the first tab. Half of the fourteen steps between fifteen tabs lie to the left
    // of the centre, about 429 points.
    Vec2 place = middle + Vec2{-kTabWidth * static_cast<float>(std::size(kPages) - 1) / 2, kPageSize.height / 2 + 54};
    std::vector<PageBook::Page> pages;
    for (const auto& [title, fill] : kPages) {
        auto& tab = add<Button>(game, tabLook({kTabWidth, 50})).titled(title, 22).at(place);
        pages.push_back({.tab = &tab, .panel = [fill](Game& game, const Value&) {
                             auto page = std::make_unique<Group>(game.engine);
                             // The page gets its size before it is filled, so a fill function can
                             // rely on its box.
                             fill(game, page->sized(kPageSize));
                             return page;
                         }});
        place.x += kTabWidth;
    }
    add<PageBook>(game, middle, std::move(pages)).open(params["page"].toInt(1));
}

}  // namespace shanhe
