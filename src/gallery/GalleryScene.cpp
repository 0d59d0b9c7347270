#include "gallery/GalleryScene.h"

#include "gallery/Pages.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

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
    shown_ = static_cast<std::size_t>(std::clamp(params["page"].toInt(1), 1, static_cast<int>(std::size(kPages))) - 1);
    build();
}

void GalleryScene::build() {
    constexpr float kTabWidth = std::min(130.0f, 920.0f / std::size(kPages)), kFrame = 36;
    const Vec2 middle = center() - Vec2{0, 30};
    add<ColorLayer>(Color{38, 16, 14});
    add<NineSlice>("main_pop.png", Size{kPageSize.width + kFrame, kPageSize.height + kFrame}).at(middle);
    const float left = middle.x - kTabWidth * static_cast<float>(std::size(kPages) - 1) / 2;
    for (std::size_t i = 0; i < std::size(kPages); ++i) {
        add<Button>(game, ButtonLook{"tab.png", {}, "tab_on.png", true, {kTabWidth, 50}})
            .titled(kPages[i].title, 22)
            .at(left + kTabWidth * static_cast<float>(i), middle.y + kPageSize.height / 2 + 54)
            .named(join("tab", i))
            .onTap([this, i] { showPage(i); });
    }
    showPage(shown_);
}

void GalleryScene::showPage(std::size_t number) {
    shown_ = number;
    for (std::size_t i = 0; i < std::size(kPages); ++i) {
        dynamic_cast<ink::Button&>(*child(join("tab", i))).setEnabled(i != number);
    }
    if (Node* old = child("page")) old->remove();
    auto& page = add<Group>().sized(kPageSize).at(center() - Vec2{0, 30}).named("page");
    kPages[number].fill(game, page);
}

}  // namespace shanhe
