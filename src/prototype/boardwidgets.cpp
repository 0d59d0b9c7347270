/*
 * Builds the small board widgets out of sprites, buttons and labels. Those that change during a
 * battle keep a pointer to the child they rewrite, and their setters touch only that child.
 * Several constructors create it blank and call their own setter, so the first text and later ones
 * take the same way.
 */
#include "prototype/boardwidgets.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "ui/Ui.h"

namespace shanhe {

namespace {

Button& addButton(tcgobj& widget, Game& game, ButtonLook look) {
    // The look is taken by value, so the caller's own stays as it was. Board buttons keep their
    // picture's size.
    look.stretched = false;
    return widget.add<Button>(game, std::move(look));
}

}  // namespace

tcgwdcost::tcgwdcost(Game& game, int viewchairid, int cost, int count) : tcgobj(game) {
    const bool own = viewchairid == 1;
    auto& pile = add<Sprite>(own ? "xiahufu-di.png" : "zd-shengyu.png");
    TouchListener touch;
    // The pile listens for touches without swallowing them, so they can still reach what lies
    // beneath.
    touch.swallow = false;
    pile.setTouch(std::move(touch));
    const Vec2 middle = pile.box().center();
    // The first mark goes first.
    for (int mark = 1; mark <= 2; ++mark) {
        const std::string name = join("fight-kindlings-", own ? 1 : 2, '-', mark);
        // A cost of 2 shows both marks, 1 only the second, and any other number neither. Hidden
        // marks are still built and can be found by name.
        const bool shown = cost == 2 || (cost == 1 && mark == 2);
        auto& half = pile.add<Sprite>(name + ".png").at(middle).hidden(!shown).named(join("mark", mark));
        half.add<Sprite>(name + "_0.png").at(65, 68);
    }
    pile.add<Label>(game.texts.getLanguage("kashu"), 18).tinted({190, 176, 150}).at(middle - Vec2{0, 24});
    label_ = &pile.add<BitmapLabel>("fntForCard.fnt", std::to_string(count)).at(middle + Vec2{0, 8});
}

void tcgwdcost::setCardCount(int count) {
    label_->setText(std::to_string(count));
}

tcgwdgrave::tcgwdgrave(Game& game, int viewchairid, int count) : tcgobj(game) {
    auto& button = addButton(*this, game, {.normal = viewchairid == 1 ? "zhenwang-hong.png" : "zhenwang-lan.png"});
    button.add<Label>(std::to_string(count), 16).outlined(1, kBlack).at(button.box().center() + Vec2{20, 1});
}

tcgwdbegin::tcgwdbegin(Game& game, int chair, int curturn) : tcgobj(game), chair_(chair) {
    addButton(*this, game,
              {.normal = "zdcj-kaishi.png", .pressed = "fight-beginSel.png", .disabled = "fight-beginDisable.png"});
    label_ = &add<Label>("", 16).outlined(1, kBlack).at(0, -40);
    // chair_ is set in the initializer list and label_ just above; setcurturn() needs both.
    setcurturn(curturn);
}

void tcgwdbegin::setcurturn(int curturn) {
    // For a player on chair 2, a curturn of 2 gives the text for his own side and any other number
    // that for the opponent.
    label_->setText(game.texts.getLanguage(curturn == chair_ ? "wofang" : "duifang"));
}

tcgwdauto::tcgwdauto(Game& game, bool on) : tcgobj(game) {
    button_ = &addButton(*this, game, {.normal = "fight-bgSkip.png"});
    setAuto(on);
}

void tcgwdauto::setAuto(bool on) {
    // The title names the mode that is on now, not the one a tap would bring.
    button_->titled(game.texts.getLanguage(on ? "zidong" : "zhandoushoudong"));
}

tcgwdround::tcgwdround(Game& game, int round) : tcgobj(game) {
    auto& badge = add<Sprite>("fight_huihe.png");
    label_ = &badge.add<Label>("", 16).tinted(kFontColor).at(badge.box().center());
    setRound(round);
}

void tcgwdround::setRound(int round) {
    label_->setText(std::to_string(round));
}

tcgwdpos::tcgwdpos(Game& game) : tcgobj(game) {
    add<Sprite>("zhandouwei.png");
    add<Sprite>("zd-zhandouweiliang.png").hidden();
}

}  // namespace shanhe
