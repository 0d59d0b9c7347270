/*
 * Runs a card once it is built: it turns touches into events for the owner and carries new battle
 * numbers to the labels. Which parts exist depends on the card's type, so the methods for one look
 * test a part first and leave other cards alone. New health goes into the shared data, then
 * through showHp to bar, number and colour; attack goes a similar way in addAttack.
 */
#include "widgets/CardItem.h"

#include "core/Game.h"
#include "core/Scenes.h"
#include "core/Sounds.h"
#include "rules/Rules.h"
#include "scene/Engine.h"
#include "widgets/CardPicture.h"

namespace shanhe {

using namespace ink;
using namespace std::chrono_literals;

namespace {

constexpr Color kStrong{133, 254, 61};

/// How a number is coloured against its reference; nothing when both are 0.
std::optional<Color> strengthColor(int value, int reference) {
    // Against a reference of 100, 101 is green, 100 white, 51 amber and 50 red.
    if (value == 0 && reference == 0) return {};
    if (value > reference) return kStrong;
    if (value == reference) return kWhite;
    // A purer red could hardly be read on the black plate.
    return value * 2 > reference ? Color{255, 192, 0} : Color{255, 96, 80};
}

void colorBy(const Ref<BitmapLabel>& label, int value, int reference) {
    const auto color = strengthColor(value, reference);
    if (label && color) label->setColor(*color);
}

}  // namespace

void CardItem::listen() {
    TouchListener touch;
    touch.swallow = false;
    touch.lifts = true;
    touch.began = [this](const Touch& at) {
        if (callback_) engine().sound.play(game_.sounds.sfx("Click"));
        tell(Event::began, at);
        // Read after the owner has heard of the touch, so a scale he sets then is the one that
        // release and cancel restore.
        orgScale_ = scale().x;
        setScale(orgScale_ * pressScale);
        return true;
    };
    touch.moved = [this](const Touch& at) {
        constexpr float kDrag = 70;
        // The owner may remove the card when he hears of the drag. This reference tells whether it
        // still stands for the second event.
        const Ref<CardItem> here(this);
        if (canDrag_ && std::abs(at.moved().y) > kDrag) tell(Event::drag, at);
        if (here) tell(Event::moved, at);
    };
    touch.cancelled = [this](const Touch& at) {
        setScale(orgScale_);
        tell(Event::cancelled, at);
    };
    touch.ended = [this](const Touch& at) { release(at); };
    block->setTouch(std::move(touch));
}

void CardItem::release(const Touch& touch) {
    constexpr float kTap = 50;
    setScale(orgScale_);
    const Vec2 moved = touch.moved();
    // A finger that moved exactly 50 either way still taps; 51 is too far. A touch that scrolls is
    // no tap, however short its way.
    if (touch.scrolls || std::abs(moved.x) > kTap || std::abs(moved.y) > kTap) return tell(Event::ended, touch);
    if (callback_) {
        // A second tap at once would open what the first one opens.
        block->setTouchEnabled(false);
        after(0.1s, [this] { block->setTouchEnabled(true); });
    }
    // Told last, with the scale restored and the timer set, because the owner may do anything with
    // the card in answer.
    tell(Event::showcard, touch);
}

void CardItem::tell(Event event, const Touch& touch) {
    if (callback_) callback_(event, touch);
}

void CardItem::onEnter() {
    // The card screen shows the skill beside the card.
    if (attachedSkill_) attachedSkill_->setVisible(game_.scenes.runningName() != "CardScene");
}

void CardItem::fadeInCard(Seconds time) {
    setOpacity(0);
    run(fadeIn(time));
}

void CardItem::fadeOutCard(Seconds time, std::function<void()> done) {
    run(sequence({fadeOut(time), call([done = std::move(done)] {
                      if (done) done();
                  })}));
}

void CardItem::sheepCard() {
    // Only a card on the field has this node. It lies between art and frame, so the sheep covers
    // the one and not the other.
    if (sheepNode_) sheepNode_->add<Sprite>("card_sheep.png").scaled(0.9f);
}

void CardItem::bingCard() {
    if (!sheepNode_) return;
    isBingCard = true;
    sheepNode_->add<Sprite>("card_dunbing.png").scaled(0.9f);
}

void CardItem::transform() {
    // Only buildAtWar makes this frame, and it makes labelAttack before it calls here. That is why
    // the label is used below without a test.
    if (!heti_) return;
    heti_->setVisible(true);
    hideTaiji();
    showHp();
    labelAttack->setText("g" + std::to_string(dataCard->attack));
    setAttackColor();
}

void CardItem::hideTaiji() {
    if (trans) trans->setVisible(false);
}

void CardItem::hideSkillTypes() {
    for (const auto& icon : skillstype_) {
        // A slot stays empty when its skill has no icon.
        if (icon) icon->setVisible(false);
    }
}

void CardItem::setHpColor() {
    // What a lord wears counts as his own: only a gain makes him stronger than he is.
    colorBy(labelHp, dataCard->hp, typeCard == CARD_HERO ? dataCard->hpMax : dataCard->hpOrigin);
}
void CardItem::setAttackColor() {
    colorBy(labelAttack, dataCard->attack, dataCard->attackOrigin);
}

void CardItem::showHp() {
    const CardData& card = *dataCard;
    if (heroBloodBar) {
        // Health 45 of 60 moves the bar to 75. A maximum of 0 gives an empty bar instead of a
        // division by zero.
        const float percent =
            card.hpMax > 0 ? 100.0f * static_cast<float>(card.hp) / static_cast<float>(card.hpMax) : 0;
        heroBloodBar->run(percentTo(0.1s, percent));
    }
    // Beside a bar the number stands alone; without one it keeps the "x" that buildAtWar gives it.
    if (labelHp) labelHp->setText((heroBloodBar ? "" : "x") + std::to_string(card.hp));
    setHpColor();
}

CardItem::Change CardItem::addHp(const Health& health) {
    CardData& card = *dataCard;
    // Going from 30 of 30 to 25 of 30 returns -5 and 0. The comparison leaves out the base, so a
    // new base alone is not taken over.
    const Change change{health.hp - card.hp, health.hpMax - card.hpMax};
    if (change.hp == 0 && change.hpMax == 0) return change;
    card.hp = health.hp;
    card.hpOrigin = health.hpBase;
    card.hpMax = health.hpMax;
    showHp();
    return change;
}

CardItem::Change CardItem::updateHp(int hp) {
    // Origin and maximum are passed back as they are, so only the health moves and its colour
    // keeps its reference.
    return addHp({hp, dataCard->hpOrigin, dataCard->hpMax});
}

int CardItem::addAttack(int attack, int attackOrigin) {
    CardData& card = *dataCard;
    const int change = attack - card.attack;
    if (change == 0) return 0;
    card.attack = attack;
    card.attackOrigin = attackOrigin;
    if (labelAttack) labelAttack->setText("g" + std::to_string(attack));
    setAttackColor();
    return change;
}

void CardItem::addMaxHp(int amount) {
    // A loss greater than the maximum stops at 0, which showHp draws as an empty bar.
    dataCard->hpMax = std::max(0, dataCard->hpMax + amount);
    if (labelHp) labelHp->setColor(kStrong);
}

void CardItem::sharpen() {
    if (picture_) picture_->sharpen();
}

void CardItem::showHead(bool shown) {
    if (!picture_) return;
    constexpr std::string_view kSpine = "spine";
    if (Node* spine = picture_->child(kSpine)) spine->setVisible(shown);
    const CardArt& art = game_.rules.card.art(dataCard->id);
    // The crop that buildFace began with, so hiding the head undoes the turn below.
    if (!shown) return picture_->turnTo(art.teamClip);
    // The round avatar knows where the head is.
    constexpr float kLarger = 2.3f;
    constexpr Vec2 kMiddle{58, 112};
    const Crop& head = art.avatarClip;
    // The picture ends beside the numbers, below a dark spine.
    constexpr float kEnd = 108;
    const float scale = head.scale * kLarger;
    // With a head scale of 0.5 the picture is drawn at 1.15, and a head x of 10 asks for 58 + 23 =
    // 81. The minimum keeps x less half the scaled width at -108 or lower, so the picture's left
    // end stays under the spine.
    picture_->turnTo({.scale = scale,
                      .x = std::min(kMiddle.x + head.x * kLarger, Crop::kWidth * scale / 2 - kEnd),
                      .y = kMiddle.y + head.y * kLarger,
                      .rotate = 0});
    // Made at the first showing and found by name afterwards, so repeated calls don't pile up
    // spines.
    if (!picture_->child(kSpine))
        picture_->add<Sprite>("card_spine.png")
            .anchored(0, 0.5f)
            .at(0, picture_->size().height / 2)
            .named(std::string(kSpine));
}

void CardItem::setTransColor() {
    // Only a full face has these two labels; elsewhere both are null.
    for (Label* label : {attacklb_, bloodlb_}) {
        if (label) label->setColor({76, 218, 55});
    }
    if (!picture_) return;
    // His strength shines through him and around him, and crowns him.
    const Vec2 middle = picture_->box().center();
    add<Sprite>("fight-flameWaiting.png").scaled(1, 1.2f).above(cardorder::ZOrderShadow);
    // One pulse takes 2.2 seconds: down to half strength and back to full.
    picture_->add<Sprite>("glow.png")
        .glowing()
        .tinted({255, 110, 30})
        .at(middle)
        .scaled(4, 5)
        .run(forever(sequence({fadeTo(1.1s, 0.5f), fadeTo(1.1s, 1)})));
    block->add<Sprite>("icon_crown.png").scaled(2.2f).at(block->size().width / 2, block->size().height + 6);
}

void CardItem::setHun() {
    // Only the small head with badges has this group. Its rarity sign hangs on the frame itself
    // and stays visible.
    if (!stars_) return;
    block->show("hj_1.png");
    stars_->setVisible(false);
}

}  // namespace shanhe
