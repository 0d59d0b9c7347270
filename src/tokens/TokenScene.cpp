/*
 * Builds the token hub: a column of eight tabs beside four pages, which are all made in layOut and
 * then shown or hidden. A tab press goes through onTab, which refreshes and shows the page with
 * that number, or hides them all and leads to another scene. Tab, kEntries and layers_ are tied
 * together by position alone, so a change of order in one must be made in the others.
 */
#include "tokens/TokenScene.h"

#include <algorithm>

#include "core/Game.h"
#include "core/SceneStack.h"
#include "core/Scenes.h"
#include "net/ServerLink.h"
#include "tokens/LuckyDestructLayer.h"
#include "tokens/LuckyForgeLayer.h"
#include "tokens/LuckyForgeNormalLayer.h"
#include "tokens/TokenShowLayer.h"

namespace shanhe {
namespace {

struct Entry {
    const char* name;
    /// The text on the tab; none for one whose picture has the words.
    const char* title;
    // With a title this is the file of a small icon; without one it is the name of a word picture,
    // looked up through wordPicture.
    const char* picture;
    /// Where the tab leads; none for one with a page here.
    const char* scene;
};
constexpr std::array kEntries{
    Entry{"tabBag", "lingpaibeibao", "", ""},
    Entry{"tabLucky", "xingyunhecheng", "", ""},
    Entry{"tabCommon", "putonghecheng", "", ""},
    Entry{"tabDecompose", "lingpaifenjie", "", ""},
    Entry{"tabMarket", "jiaoyihang", "token_market.png", "TokenExchangeScene"},
    Entry{"tabForge", "", "token_forge", "ForgeScene"},
    Entry{"tabFurnace", "", "token_furnace", ""},
    Entry{"tabBeautyHall", "", "token_beauty", "BeautifulHouseScene"},
};

}  // namespace

// A tab number out of range is brought to the nearest end: 0 opens the bag, 20 counts as 8, the
// beauty hall.
TokenScene::TokenScene(Game& game, const Value& params)
    : FeatureScene(game, "TokenScene", {.background = "jade_page.png", .lessons = Lessons::none}),
      first_(std::clamp(params["tab"].toInt(kBag), int{kBag}, int{kBeautyHall})) {}

void TokenScene::layOut() {
    auto& lucky = add<LuckyForgeLayer>(game);
    auto& common = add<LuckyForgeNormalLayer>(game);
    auto& decompose = add<LuckyDestructLayer>(game);
    // Filled before the first onTab, which follows every pointer in it. The order is that of the
    // tabs from kBag to kDecompose.
    layers_ = {&add<TokenShowLayer>(game), &lucky, &common, &decompose};
    // What nobody here asked for, such as a reply that came twice.
    game.server.hear(*this, "force#tokencompound", [&lucky, &common](const Value& data) {
        // Both kinds of joining answer under one name, so the type decides which page gets the
        // data.
        if (data["type"].text() == "common")
            common.receive(data, true);
        else
            lucky.receive(data, true);
    });
    for (const char* name : {"force#tokendecompose", "force#tokendecomposes"})
        game.server.hear(*this, name, [&decompose](const Value& data) { decompose.receive(data, true); });

    addTabs();
    btnsManager_.light(first_);
    // The first tab takes the same path as a tapped one, so a start with kMarket goes straight on
    // to that scene.
    onTab(first_);
}

void TokenScene::addTabs() {
    constexpr Size kTab{150, 54};
    constexpr float kLeft = 92, kAbove = 184, kStep = 62;
    float y = center().y + kAbove;
    for (const Entry& entry : kEntries) {
        auto& tab = add<Button>(game, tabLook(kTab));
        tab.named(entry.name).at(kLeft, y);
        if (*entry.title) {
            // Blanks leave room for the icon.
            tab.titled((*entry.picture ? "     " : "") + text(entry.title), 22);
            if (*entry.picture) tab.add<Sprite>(entry.picture).at(32, kTab.height / 2);
        } else {
            tab.captioned(wordPicture(entry.picture), 1);
        }
        btnsManager_.add(tab);
        // From 184 above the centre, eight tabs at steps of 62 end 250 below it.
        y -= kStep;
    }
}

void TokenScene::onTab(int tab) {
    // Pages are numbered from 1 like the tabs. For a tab from 5 on none matches, so all four are
    // hidden.
    for (int number = kBag; TokenPanel * layer : layers_) {
        if (number == tab) layer->reset();
        layer->setVisible(number == tab);
        ++number;
    }
    if (tab == kFurnace) return toast(text("jingqingqidai"));
    const char* scene = kEntries[static_cast<std::size_t>(tab - 1)].scene;
    if (!*scene) return;
    game.backStack.pushBack(name());
    game.scenes.enterScene(scene);
}

}  // namespace shanhe
