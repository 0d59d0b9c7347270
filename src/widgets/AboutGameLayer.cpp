#include "widgets/AboutGameLayer.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "nodes/ScrollView.h"
#include "scene/Scene.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr Size kBox{670, 450};
constexpr Size kText{606, 296};

}  // namespace

AboutGameLayer::AboutGameLayer(Game& game, const std::string& key, std::function<void()> closed)
    : Layer(game), bg_(add<NineSlice>("main_pop.png", kBox)) {
    named("aboutGame");
    add<Sprite>("zc_beijing_p.png").at(center()).above(-2);
    dim(kDim);

    bg_.at(center()).scaled(0.1f).run(scaleTo(0.2s, 1).ease(sineOut));
    bg_.add<Sprite>("main_pop_light.png").at(335, 406);
    bg_.add<Label>(text(key + "_title"), 26).tinted(kFontColor).outlined(1, kBlack).at(335, 408);
    auto& panel = bg_.add<NineSlice>("scale_1.png", Size{640, 318}).at(335, 218);

    auto& view = panel.add<ScrollView>(kText).at(panel.box().center());
    auto& body = view.content().add<Label>(text(key), 20).tinted(kFontColor).wrapped(kText.width).spaced(6);
    // A short text begins at the top as well.
    const Size content{kText.width, std::max(kText.height, body.size().height)};
    view.setContentSize(content);
    body.anchored(0, 1).at(0, content.height);

    onTapOutside(bg_, [this, closed = std::move(closed)] {
        if (closed) closed();
        removeself();
    });
}

Button& addHelpButton(Game& game, Node& screen, const std::string& key, std::function<void()> closed) {
    auto& button = screen.add<Button>(game, ButtonLook{game.texts.getPicNameByLang("tubiao_4")});
    button.scaled(0.5f).at(helpPos(game.engine.screen())).named("help").onTap([&game, key, closed] {
        game.engine.scene()->add<AboutGameLayer>(game, key, closed).above(zorder::kPopup);
    });
    return button;
}

}  // namespace shanhe
