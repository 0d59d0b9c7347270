/*
 * Shows the rules of a screen in a popup and gives that screen the button that opens it. One key
 * leads to both texts, and a text longer than the panel scrolls. The button adds the popup to the
 * running scene at the popup order, not to its own screen, and hands its closing callback on.
 */
#include "widgets/AboutGameLayer.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "nodes/ScrollView.h"
#include "scene/Scene.h"
#include "ui/Backdrop.h"
#include "ui/MoreHint.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr Size kBox{670, 450};
constexpr Size kText{606, 296};

}  // namespace

AboutGameLayer::AboutGameLayer(Game& game, const std::string& key, std::function<void()> closed)
    : Popup(game, kBox, std::move(closed)) {
    named("aboutGame");
    addBackdrop(*this, "zc_beijing_p.png").above(-2);
    addTitle(text(key + "_title"));
    auto& panel = box.add<NineSlice>("scale_1.png", Size{640, 318}).at(335, 218);

    auto& view = panel.add<ScrollView>(kText).at(panel.box().center());
    auto& body = view.content().add<Label>(text(key), 20).tinted(kFontColor).wrapped(kText.width).spaced(6);
    // A short text begins at the top as well.
    const Size content{kText.width, std::max(kText.height, body.size().height)};
    // The text hangs from the top edge of the content. One 100 high leaves the content at 296 and
    // fills it from 196 up.
    view.setContentSize(content);
    body.anchored(0, 1).at(0, content.height);
    addMoreHint(view);
}

Button& addHelpButton(Game& game, Node& screen, const std::string& key, std::function<void()> closed) {
    auto& button = screen.add<Button>(game, ButtonLook{game.texts.getPicNameByLang("tubiao_4")});
    button.scaled(0.5f).at(helpPos(game.engine.screen())).named("help").onTap([&game, key, closed] {
        game.engine.scene()->add<AboutGameLayer>(game, key, closed).above(zorder::kPopup);
    });
    return button;
}

}  // namespace shanhe
