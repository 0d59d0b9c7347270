/*
 * Fills two gallery pages, one with tokens and one with medals, in grids whose places are worked
 * out from a running number. Icons and buttons get callbacks that look up the current scene only
 * when they run, and put their popup there rather than on the page. The callbacks hold the Game by
 * reference, so it has to outlive the pages.
 */
#include "core/Game.h"
#include "gallery/Pages.h"
#include "scene/Engine.h"
#include "scene/Scene.h"
#include "ui/Scene.h"
#include "ui/SubLayers.h"
#include "ui/Toast.h"
#include "ui/Ui.h"
#include "widgets/AboutGameLayer.h"
#include "widgets/LingpaiItem.h"
#include "widgets/MedalItem.h"

namespace shanhe {
namespace {

// Expects a scene to be there, as the pointer isn't checked; its callers here run on taps and icon
// events.
Node& scene(Game& game) {
    return *game.engine.scene();
}

}  // namespace

void fillTokens(Game& game, Node& page) {
    for (int lvl = 1; lvl <= TokenRules::kMaxLvl; ++lvl) {
        // Nine to a row, divided as whole numbers before the cast: level 11 gets column 1 and row
        // 1, which puts it at 155, 280.
        const auto column = static_cast<float>((lvl - 1) % 9), row = static_cast<float>((lvl - 1) / 9);
        page.add<LingpaiItem>(game, LingpaiItem::MEDAL_BTN, lvl,
                              [&game, lvl](IconEvent event) {
                                  if (event == IconEvent::show)
                                      LingpaiItem::showMedal(game, scene(game), lvl).above(zorder::kPopup);
                              })
            .scaled(0.8f)
            .at(60 + 95 * column, 385 - 105 * row)
            .named(join("token", lvl));
    }
    page.add<LingpaiItem>(game, LingpaiItem::MEDAL_BIG, 11, OnIcon(), 0).at(70, 150);
    page.add<LingpaiItem>(game, LingpaiItem::MEDAL_BIG, 18, OnIcon(), 0).at(185, 150);
    page.add<LingpaiItem>(game, LingpaiItem::MEDAL_BIG, 18, OnIcon(), 1).at(300, 150);
    page.add<TokenOne>(game, 5).at(460, 150);
    page.add<TokenOne>(game, 15).at(700, 150);
    page.add<Button>(game, Plate::other, "合成入口").at(120, 45).onTap([&game] {
        scene(game).add<TigerTallyItem>(game, 18).above(zorder::kPopup);
    });
    addHelpButton(game, page, "gl_tianti").at(240, 45);
    page.add<Button>(game, Plate::other, "令牌商店").at(360, 45).onTap([&game] {
        game.layers.open(game, "TokenShopLayer", scene(game))->above(zorder::kPopup);
    });
}

void fillMedals(Game& game, Node& page) {
    const auto show = [&](const MedalRecord& medal, Vec2 at) {
        // The callback takes its own copy of the record, since `medal` refers to a temporary that
        // is gone soon after show() returns.
        page.add<MedalItem>(game, medal,
                            [&game, medal](IconEvent event) {
                                if (event == IconEvent::drag) return showErrorWindow(*Scene::running(game), "拖动勋章");
                                MedalItem::showMedal(game, scene(game), medal).above(zorder::kPopup);
                            })
            .at(at)
            .scaled(0.95f)
            .named(join("medal", medal.id, "_", medal.lvl));
    };
    for (int id = 1; id <= 14; ++id) {
        const auto column = static_cast<float>((id - 1) % 7), row = static_cast<float>((id - 1) / 7);
        // Medal 9 lands in column 1 of row 1, at 195, 270, and its level is 8 % 8 = 0.
        show({.id = id, .lvl = (id - 1) % 8, .count = 20}, {75 + 120 * column, 380 - 110 * row});
    }
    const int divisions[] = {1, 4, 8, 14, 20, 21};
    float x = 75;
    for (const int lvl : divisions) {
        show({.id = MedalItem::kCup, .lvl = lvl, .count = lvl}, {x, 150});
        x += 120;
    }
    x = 60;
    for (int lvl = 1; lvl <= 7; ++lvl) {
        page.add<MedalItem>(game, MedalRecord{.id = 2, .lvl = lvl}).scaled(0.55f).at(x, 45);
        x += 75;
    }
}

}  // namespace shanhe
