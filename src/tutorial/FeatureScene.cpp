/*
 * Puts the common parts of a feature's screen around what layOut() builds. onEnter() darkens the
 * screen and leaves the building to a timer; then come the content, the help button, the side bar
 * and the back button, in this order, so that later ones lie on top. If layOut() fails, the scene
 * is left at once.
 */
#include "tutorial/FeatureScene.h"

#include "channels/ChannelServices.h"
#include "channels/Platform.h"
#include "core/Game.h"
#include "core/SceneStack.h"
#include "ui/Backdrop.h"
#include "ui/ClickEffect.h"
#include "ui/Dialog.h"
#include "ui/Ui.h"
#include "widgets/AboutGameLayer.h"
#include "widgets/SideBar.h"

namespace shanhe {

// The base class is initialised first, so look.lessons is read before look is moved from.
FeatureScene::FeatureScene(Game& game, std::string name, Look look)
    : BaseScene(game, std::move(name), look.lessons), look_(std::move(look)) {
    for (const std::string& sheet : look_.sheets) engine().sheets.load(sheet + ".plist");
}

FeatureScene::~FeatureScene() {
    // Sheets follow the scene's lifetime and not onExit(), so each load in the constructor has its
    // removal here.
    for (const std::string& sheet : look_.sheets) engine().sheets.remove(sheet + ".plist");
}

void FeatureScene::onEnter() {
    BaseScene::onEnter();
    backdrop = &addBackdrop(*this, look_.background);
    createClickEffect(game);
    game.services.reportPage(name(), true);
    showModalLayerBlack(game, true);
    after(0s, [this] {
        // A screen that waits for an answer dims itself again.
        showModalLayerBlack(game, false);
        raiseCurtain();
        // Half a screen may have no way on.
        if (!guarded("laying out " + name(), [this] { layOut(); })) {
            game.backStack.popLast();
            return;
        }
        // The bar's drawer comes out over it.
        if (!look_.help.empty()) addHelpButton(game, *this, look_.help);
        sideBar = &add<SideBar>(game);
        addBackButton(game, *this).onTap([this] { goBack(); });
    });
}

void FeatureScene::goBack() {
    game.backStack.popLast();
}

void FeatureScene::onExit() {
    game.services.reportPage(name(), false);
    BaseScene::onExit();
    game.platform.releaseCaches();
}

}  // namespace shanhe
