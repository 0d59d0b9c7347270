/*
 * Lets a player exchange up to two starting cards for stamina before the battle. The constructor
 * lays out two card backs and a locked confirm button; initCards() turns the backs into cards and
 * unlocks the buttons through one shared Done. toggle() puts a mark on a card or takes it off, and
 * these marks are the only record of the choice: marked() counts them, and changeCards() hands the
 * seq of the unmarked cards to done_. removeSelf() then fades the layer out.
 */
#include "battle/PvpLoadLayer.h"

#include "battle/FightingScene.h"
#include "channels/ChannelServices.h"
#include "core/Game.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "ui/Backdrop.h"
#include "ui/Dialog.h"
#include "ui/Toast.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

// A turned card grows from 0.1 to this size in show().
constexpr float kFaceScale = 0.6f;
/// Of the cards' middles from the screen's.
constexpr std::array kPlaces{Vec2{-238, 30}, Vec2{242, 30}};

}  // namespace

PvpLoadLayer::PvpLoadLayer(FightingScene& fight, bool bself, std::function<void(Value)> done)
    : Layer(fight.game), fight_(fight), done_(std::move(done)) {
    dim({0, 0, 0, 150}).faded(0).run(fadeIn(0.6s));
    addBackdrop(*this, "zc_beijing_p.png");
    auto& title = add<NineSlice>("zdmj_1.png", Size{550, 70}).at(center() + Vec2{0, 250});
    title.add<Label>(text("ghkpdjs"), 34).tinted(kFontColor).outlined(1, kBlack).at(title.box().center());
    addNotice(bself);
    countDown();
    for (std::size_t i = 0; i < choices_.size(); ++i) {
        choices_[i].back = add<Sprite>("dika.png").at(center() + kPlaces[i]).scaled(0.75f).rotated(180);
    }
    btnOK_ = &add<Button>(game, plateLook(Plate::main));
    // An observer gets the button too, only hidden, so the other methods can use btnOK_ without a
    // test.
    btnOK_->titled(text("qrsfkp")).at(center() - Vec2{0, 230}).hidden(fight.start.bObserver).named("confirmhand");
    btnOK_->onTap([this] { confirm(); }).setEnabled(false);
}

void PvpLoadLayer::addNotice(bool bself) {
    constexpr int kUsualBonus = 25;
    const int percent = game.rules.constant["PVP_BLOOD_ADD"].toInt(kUsualBonus);
    const Vec2 place{size().width - 150, 36};
    add<Label>(text(bself ? "wodexianshou" : "direnxianshou"), 20).tinted(kFontColor).at(place + Vec2{0, 30});
    auto& bar = add<NineSlice>("global_tiao.png", Size{250, 36}).at(place);
    bar.add<Label>(text(bself ? "direnjiaxie" : "wojiaxie", {{"percent", percent}}), 18)
        .tinted(kFontColor)
        .at(bar.box().center());
}

/// It only informs: the server's own time decides.
void PvpLoadLayer::countDown() {
    constexpr int kSeconds = 10;
    add<Sprite>("daojishi-shalou.png").scaled(0.8f).at(center() + Vec2{102, -230});
    auto& left = add<Label>(std::to_string(kSeconds), 25).tinted(kFontCyan).at(center() + Vec2{130, -230});
    // The label's own text is the counter, so it must stay a plain number for std::stoi. Ten steps
    // of a second lead from 10 to 0. The action runs on the label itself, which keeps the captured
    // reference valid.
    left.run(repeat(sequence({delay(1s), call([&left] { left.setText(std::to_string(std::stoi(left.text()) - 1)); })}),
                    kSeconds));
}

void PvpLoadLayer::initCards(const std::vector<SharedCard>& cards) {
    // One callback serves both cards, so the buttons open together. A place that got no card has
    // no btnChange and is passed over.
    const Done shown{*this, [this] {
                         for (Choice& choice : choices_) {
                             if (choice.btnChange) choice.btnChange->setEnabled(true);
                         }
                         btnOK_->setEnabled(true);
                     }};
    // With a single card dealt, the second back is taken away; cards beyond the second are
    // ignored.
    for (std::size_t i = 0; i < choices_.size(); ++i) {
        if (i < cards.size()) {
            show(choices_[i], cards[i], shown);
        } else if (choices_[i].back) {
            choices_[i].back->remove();
        }
    }
}

void PvpLoadLayer::show(Choice& choice, const SharedCard& card, const Done& shown) {
    // After a lost connection they come again.
    if (choice.card || !choice.back) return;
    const Vec2 place = choice.back->position();
    choice.back->run(sequence({scaleTo(0.2s, 0.1f), ink::removeSelf()}));
    // The card is captured by value, since a touch may come long after the list given to
    // initCards() is gone.
    auto& face = add<CardItem>(game, CARD_SHOW_INFO, card, [this, card](CardItem::Event event, const Touch&) {
        if (event == CardItem::Event::showcard) fight_.details.showCard(*card, this);
    });
    face.at(place).scaled(0.1f).hidden();
    // The face waits, hidden, for the 0.2s in which the back shrinks to 0.1, then grows from that
    // same size, so the two look like one card turning. The empty call does nothing but hold a
    // copy of shown until the growth has ended.
    face.run(sequence({delay(0.2s), ink::show(), scaleTo(0.3s, kFaceScale).ease(backOut), call([shown] {})}));
    choice.card = Ref<CardItem>(face);

    auto& change = add<Button>(game, plateLook(Plate::other));
    change.titled(text("gegnhuan")).at(place.x, center().y - 180).hidden(fight_.start.bObserver);
    // The reference stays good because choices_ is a fixed array within this layer.
    change.onTap([this, &choice] { toggle(choice); }).setEnabled(false);
    change.add<Sprite>("zc_tili.png").scaled(0.35f).at(change.size().width + 16, change.size().height / 2);
    change.add<Label>(std::to_string(price(1)), 20)
        .tinted(kFontCyan)
        .anchored(0, 0.5f)
        .at(change.size().width + 34, change.size().height / 2);
    choice.btnChange = Ref<Button>(change);
}

int PvpLoadLayer::marked() const {
    return static_cast<int>(std::ranges::count_if(choices_, [](const Choice& choice) { return bool(choice.marksel); }));
}

int PvpLoadLayer::price(int cards) const {
    return cards * game.rules.constant.integer("PVPRANK_TILI_CHANGECARD");
}

void PvpLoadLayer::toggle(Choice& choice) {
    // Taking a mark off costs nothing and is not checked. Once removed, the mark must read as
    // empty, because the title below and marked() go by it.
    if (choice.marksel) {
        choice.marksel->remove();
    } else if (game.user.caltili() < price(marked() + 1)) {
        return showErrorWindow(*this, text("tilibuzu"), {}, {.order = 100});
    } else {
        choice.marksel = choice.card->add<Sprite>("hongca_1.png").scaled(1.6f).at(0, 20).above(cardorder::ZOrderText);
    }
    choice.btnChange->titled(text(choice.marksel ? "quxiao" : "gegnhuan"));
}

void PvpLoadLayer::confirm() {
    const int cards = marked();
    // Without marks there is no price to agree to, so the question is skipped and both cards are
    // kept.
    if (cards == 0) return changeCards();
    layerConfirm_ =
        showConfirmLayer(*this, text("xhtlghkp", {{"tili", price(cards)}, {"cards", cards}}), [this](Answer answer) {
            if (answer == Answer::ok) changeCards();
        });
}

void PvpLoadLayer::changeCards() {
    auto kept = Value::list();
    for (Choice& choice : choices_) {
        if (choice.btnChange) choice.btnChange->setEnabled(false);
        // A place without a card adds nothing, so the list may be shorter than two, or empty when
        // both cards are marked.
        if (choice.card && !choice.marksel) kept.add(choice.card->getCardData().seq);
    }
    btnOK_->setVisible(false);
    add<Label>(text("dengdaidirenhuanka"), 24).tinted(kFontColor).at(btnOK_->position());
    if (const int changes = marked(); changes > 0) {
        game.services.reportEvent("更换首发卡牌_" + fight_.start.msgheader,
                                  Value::map({{"msgheader", fight_.start.msgheader}, {"changes", changes}}));
    }
    // done_ is emptied before the call, so it can't be called a second time, even from within
    // itself.
    if (const auto done = std::exchange(done_, {})) done(std::move(kept));
}

void PvpLoadLayer::removeSelf() {
    // The question may still be open when the layer is told to go.
    if (layerConfirm_) layerConfirm_->remove();
    btnOK_->setEnabled(false);
    // The prefix is needed: inside the class, the plain name means this method and not the action.
    run(sequence({fadeOut(1s), ink::removeSelf()}));
}

}  // namespace shanhe
