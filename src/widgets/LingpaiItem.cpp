/*
 * Builds the pictures and info boxes of a token level from the token rules and the language texts.
 * tokenPicture, addLevelBadge and tokenBonuses turn a level into a file, a band and bonus lines,
 * and the widgets put these together. Both info boxes are filled by describe, which leaves out the
 * token itself: TokenInfo then puts a pressable LingpaiItem on the ring, TigerTallyItem a bare
 * picture with buttons that lead to TokenScene.
 */
#include "widgets/LingpaiItem.h"

#include <cstdio>

#include "core/Game.h"
#include "core/Numbers.h"
#include "core/SceneStack.h"
#include "core/Scenes.h"
#include "core/Texts.h"
#include "rules/Rules.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr Size kBox{360, 250};
constexpr Vec2 kIcon{85, 185};
constexpr Color kGold{239, 208, 113};

/// A value in tenths of a percent, written as short as it goes: 15 as 1.5, 10 as 1.
std::string percent(int tenths) {
    // The remainder decides on the decimal place. Below 10 the whole part is a plain 0, so 5 gives
    // 0.5.
    return tenths % 10 ? join(tenths / 10, '.', tenths % 10) : std::to_string(tenths / 10);
}

/// All but the token itself.
void describe(InfoBox& info, int lvl) {
    NineSlice& box = info.box;
    const TokenConfRow& conf = info.game.rules.token.conf(lvl);
    box.add<Sprite>("main_pop_light.png").at(180, 34).scaled(0.6f);
    box.add<Sprite>("daohanglan.png").at(222, 199).scaled(0.5f);
    box.add<Sprite>("ret_kuang2.png").at(kIcon).scaled(0.85f);
    box.add<Label>(info.text(conf.name), 19).tinted(kGold).at(222, 200);

    addLevelBadge(info.game, box, lvl).at(70, 205).scaled(0.6f).above(1);

    box.add<Label>(info.text(conf.intro), 18)
        .tinted(kGold)
        .boxed({270, 100})
        .aligned(Align::center)
        .spaced(2)
        .at(180, 68);
    // tokenBonuses returns an empty string for a bonus of zero, so the lines can be joined without
    // a test. Nothing is put between them here: any space has to come from the texts.
    std::string bonuses;
    for (const std::string& line : tokenBonuses(info.game, lvl)) bonuses += line;
    box.add<Label>(bonuses, 19).shrunkTo(320).at(180, 34);
}

class TokenInfo : public InfoBox {
 public:
    TokenInfo(Game& game, int lvl, std::function<void()> closed) : InfoBox(game, kBox, std::move(closed)) {
        named("tokenInfo");
        describe(*this, lvl);
        // Without a count the item takes 1, and MEDAL_BTN ignores it anyway, so the box shows the
        // token in colour even to a player who has none.
        box.add<LingpaiItem>(game, LingpaiItem::MEDAL_BTN, lvl).at(kIcon).scaled(0.6f);
    }
};

}  // namespace

LingpaiItem::LingpaiItem(Game& game, Type type, int lvl, OnIcon callback, int count)
    : Fluent(game.engine), art_(add<Sprite>(tokenPicture(game, lvl))) {
    // The coloured picture is hidden, not left out, because art_ is a reference that the press
    // handling and the two getEqp methods use. The grey one merely lies in its place.
    if (type == MEDAL_BIG && count == 0) {
        art_.hidden();
        add<Sprite>(tokenPicture(game, lvl, false));
    }
    answerPresses(game, *this, art_, std::move(callback), {.dragsAtOnce = true});
}

InfoBox& LingpaiItem::showMedal(Game& game, Node& parent, int lvl, std::function<void()> closed) {
    return parent.add<TokenInfo>(game, lvl, std::move(closed));
}

std::string tokenPicture(const Game& game, int lvl, bool coloured) {
    // Levels below 10 are padded to two digits: 7 gives lingpai_07, 12 gives lingpai_12, and grey
    // adds _gray to either. The language lookup then gets the whole name.
    return game.texts.getPicNameByLang(join(lvl < 10 ? "lingpai_0" : "lingpai_", lvl, coloured ? "" : "_gray"));
}

Sprite& addLevelBadge(const Game& game, Node& parent, int lvl) {
    auto& badge = parent.add<Sprite>("jibie.png");
    badge.add<Label>(game.texts.getLanguage("xji", {{"lvl", numberToChinese(lvl)}}), 27)
        .tinted({238, 245, 246})
        .outlined(2, {15, 18, 1})
        .shrunkTo(66)
        .rotated(-40)
        .at(36, 50);
    return badge;
}

std::array<std::string, 3> tokenBonuses(const Game& game, int lvl, bool alsoNone) {
    // The order of the values is tied to the texts: the first goes with token_desc_1, the last
    // with token_desc_3. Changing one means changing the other.
    const FightBonusRow bonus = game.rules.token.caladdUpgrade(lvl);
    const int values[] = {bonus.hh, bonus.ch, bonus.ca};
    std::array<std::string, 3> lines;
    for (std::size_t i = 0; i < lines.size(); ++i) {
        // The skipped line stays in the array as an empty string, so a bonus keeps its index
        // whatever the others are.
        if (values[i] == 0 && !alsoNone) continue;
        lines[i] = game.texts.getLanguage(join("token_desc_", i + 1));
        // Replaces each "@d" in the text, so 15 turns it into 1.5. The search starts from the
        // front every time and still ends, since what percent writes can't hold another "@d".
        for (std::size_t place; (place = lines[i].find("@d")) != std::string::npos;) {
            lines[i].replace(place, 2, percent(values[i]));
        }
    }
    return lines;
}

TokenOne::TokenOne(Game& game, int lvl) : Fluent(game.engine) {
    add<LingpaiItem>(game, LingpaiItem::MEDAL_BTN, lvl).scaled(0.6f).at(-40, -10);
    const std::string name = game.texts.getLanguage(game.rules.token.conf(lvl).name);
    add<Label>(join(lvl, game.texts.getLanguage("lingpaijiwenzi"), name), 18)
        .tinted(kFontColor)
        .anchored(0, 0)
        .at(30, 0);
    // A missing bonus leaves its line empty.
    float y = -10;
    // y goes down for empty lines too, so each bonus has a fixed row, at -10, -30 and -50, and a
    // missing one leaves a gap.
    for (const std::string& line : tokenBonuses(game, lvl)) {
        add<Label>(line, 18).tinted(kFontCyan).anchored(0, 1).at(30, y);
        y -= 20;
    }
}

TigerTallyItem::TigerTallyItem(Game& game, int lvl) : InfoBox(game, kBox) {
    named("tigerTally");
    describe(*this, lvl);
    box.add<Sprite>(tokenPicture(game, lvl)).at(kIcon);
    const struct {
        const char* title;
        int tab;
    } ways[] = {{"xingyunhecheng", 2}, {"putonghecheng", 3}, {"lingpaifenjie", 4}};
    float x = 60;
    // The centres come to 60, 180 and 300, which is even across the box's width of 360.
    for (const auto& [title, tab] : ways) {
        box.add<Button>(game, ButtonLook{"nanniu_lan.png", {}, "nanniu_huang.png"})
            .titled(text(title), 40)
            .scaled(0.4f)
            .at(x, -30)
            .onTap([this, tab] {
                // Of the two scenes asked for, the last one is shown.
                this->game.backStack.popLast();
                // The member is meant here: the constructor's parameter of the same name isn't
                // captured, only this and the tab.
                this->game.scenes.enterScene("TokenScene", Value::map({{"tab", tab}}));
            });
        x += 120;
    }
    onTapOutside(box, [this] { removeself(); });
}

}  // namespace shanhe
