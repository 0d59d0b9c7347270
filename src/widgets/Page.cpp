/*
 * Sets up what all pages share, from the switching sound and the optional background to the
 * resource bar and a back button that runs back_.
 */
#include "widgets/Page.h"

#include "core/Game.h"
#include "core/Sounds.h"
#include "ui/Backdrop.h"
#include "ui/Ui.h"
#include "widgets/AboutGameLayer.h"
#include "widgets/SideBar.h"

namespace shanhe {

Page::Page(Game& game, const Look& look, std::function<void()> back) : Layer(game), back_(std::move(back)) {
    blocking();
    game.engine.sound.play(game.sounds.sfx("QieHuan"));
    if (!look.background.empty()) addBackdrop(*this, look.background);
    // The bar's drawer comes out over the help button.
    if (!look.help.empty()) addHelpButton(game, *this, look.help).above(1);
    sideBar = &add<SideBar>(game).above(1);
    addBackButton(game, *this).above(1).onTap([this] { goBack(); });
}

// The callback holds its own copy of args, because it runs long after the constructor's reference
// is gone.
Page::Page(Game& game, const Look& look, const LayerArgs& args) : Page(game, look, [args] { args.report("delete"); }) {}

}  // namespace shanhe
