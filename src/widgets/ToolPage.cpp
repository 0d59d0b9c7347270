/*
 * Gives its derived pages round side buttons, boxes above them and a framed lord, and reports to
 * the channel's services when such a page comes and goes. Buttons are described by Tool values,
 * which addTools turns into widgets; chat and store supply two whose taps go to openLayer.
 */
#include "widgets/ToolPage.h"

#include "channels/ChannelServices.h"
#include "core/Game.h"
#include "player/User.h"
#include "ui/Scene.h"
#include "ui/Ui.h"
#include "widgets/Avatar.h"

namespace shanhe {

ToolPage::ToolPage(Game& game, const char* help, std::string page, std::function<void()> back, const char* background)
    : Page(game, {.background = background, .help = help}, std::move(back)), page_(std::move(page)) {}

void ToolPage::onEnter() {
    Page::onEnter();
    game.services.reportPage(page_, true);
}

void ToolPage::onExit() {
    // The reverse order of onEnter: the report goes out before the base page leaves.
    game.services.reportPage(page_, false);
    Page::onExit();
}

void ToolPage::addTools(const std::vector<Tool>& tools) {
    addTools(tools, {60, size().height - 142}, 2);
}

void ToolPage::addTools(const std::vector<Tool>& tools, Vec2 first, int perRow) {
    constexpr float kStep = 90, kCaptionBelow = 42;
    for (std::size_t i = 0; i < tools.size(); ++i) {
        const int number = static_cast<int>(i);
        // Rows fill from the left and go downwards: with two per row, number 3 stands 90 right of
        // first and 90 below it.
        const Vec2 place =
            first + Vec2{static_cast<float>(number % perRow), -static_cast<float>(number / perRow)} * kStep;
        add<Button>(game, ButtonLook{join(tools[i].picture, ".png")})
            .captioned(wordPicture(join(tools[i].picture, "_wenzi")), 1, {0, -kCaptionBelow})
            .onTap(tools[i].tapped)
            .scaled(0.6f)
            .at(place)
            .named(tools[i].picture);
    }
}

ToolPage::Tool ToolPage::chat() {
    constexpr int kWorld = 1;
    return {"zc_liaotian", [this] { openLayer("TalkingLayer", {.index = kWorld}); }};
}

ToolPage::Tool ToolPage::store(int shop) {
    return {"zhuchangjing_dhsc", [this, shop] { openLayer("ExchangeStoreLayer", {.index = shop}); }};
}

void ToolPage::endLesson() const {
    if (auto* scene = Scene::running(game)) scene->removeTutorial();
}

void ToolPage::openLayer(const std::string& name, LayerArgs args) {
    if (layers_[name]) return;
    // On the scene: the championship's page is made anew with every game, also while somebody writes over it.
    Layer* layer = game.layers.open(game, name, ownScene(), args);
    // A failed opening leaves the entry empty, so the next tap tries again.
    if (!layer) return toast(text("zanweikaiqi"));
    layer->setOrder(zorder::kPopup);
    layers_[name] = Ref<Layer>(*layer);
}

void ToolPage::addLord(Vec2 place, Size window) {
    auto& lord = add<Group>().at(place);
    const auto show = [this, &lord, window] {
        // Runs now and again for a new lord, so the old picture has to go first.
        lord.removeChildren();
        addFramedCard(game, lord, avatarCard(game.rules, game.user.avatar)->id, window, {});
    };
    show();
    onNewLord(game, lord, show);
}

}  // namespace shanhe
