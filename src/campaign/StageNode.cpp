/*
 * Draws a stage in one pass from what the chapter tells about it at that moment. Nothing here
 * listens for changes, so new stars or a newly opened stage show up in a newly built node.
 */
#include "campaign/StageNode.h"

#include "campaign/ShowSmallMissionLayer.h"
#include "core/Game.h"

namespace shanhe {

Node& addStars(Node& parent, int lit, float size) {
    auto& row = parent.add<Group>();
    for (int i = 0; i < 3; ++i) {
        auto& star = row.add<Sprite>(i < lit ? "fb_star.png" : "fb_star_an.png");
        star.scaled(size / star.size().width).at(static_cast<float>(i - 1) * (size + 3), 0);
    }
    return row;
}

StageNode::StageNode(const ShowSmallMissionLayer& chapter, int xg, std::function<void()> chosen)
    : Fluent(chapter.game.engine) {
    // Settled before `chosen` is moved into the button below, after which it could no longer be
    // asked reliably.
    const bool isPrologue = chapter.line.isPrologue, isLive = static_cast<bool>(chosen);
    const bool isOpen = chapter.isOpen(xg);

    // Ten pictures serve any number of stages: 3 and 13 share the third, 10 and 20 the tenth,
    // since a remainder of 0 counts as 10.
    add<Sprite>(join("fubentu_", xg % 10 ? xg % 10 : 10, ".png"));
    auto& button = add<Button>(chapter.game, ButtonLook{"fb_xiaoguan.png"});
    button.named(join("stage", xg)).onTap(std::move(chosen)).setEnabled(isOpen);
    button.setTouchEnabled(isLive);
    if (!isOpen) add<Sprite>("fb_anzhao.png");

    const std::string number = isPrologue ? std::to_string(xg) : stageName(chapter.big, xg);
    auto& banner = add<Sprite>("fb_banner.png").at(0, -82);
    banner.add<Label>(chapter.text("fb_wenzi" + stageName(chapter.big, xg)), 22)
        .tinted({58, 26, 14})
        .shrunkTo(136)
        .at(banner.box().center());
    add<Label>(number, 24).tinted(kFontColor).outlined(3, {48, 20, 10}).at(0, -50);
    if (!isPrologue)
        addStars(*this, calstar_count(chapter.progress().get_xg_star_count(chapter.big, xg))).setPosition({0, -118});
}

}  // namespace shanhe
