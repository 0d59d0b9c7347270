/*
 * Shows one card over the whole screen and lets its owner raise it. build() lays everything out
 * from carddata; updateBtns() then keeps the growth buttons in line with the player's own card. A
 * step goes from a button to a drawer, from its confirmation to grow(), which asks the server, and
 * on to raised(), which redraws the panel and reopens or closes the drawer. A card opened from an
 * event takes a shorter way: it keeps the event's figures and stops at endGrowth(). A card not yet
 * owned has no growth buttons until becomeOwned() builds the screen anew.
 */
#include "cards/CardManagerLayer.h"

#include "cards/Badges.h"
#include "cards/CardGrowth.h"
#include "cards/CardPanel.h"
#include "cards/CardViews.h"
#include "core/Events.h"
#include "core/Game.h"
#include "core/Scenes.h"
#include "core/Sounds.h"
#include "core/Switches.h"
#include "net/ServerLink.h"
#include "nodes/Clip.h"
#include "nodes/ScrollView.h"
#include "player/Force.h"
#include "player/TeachListener.h"
#include "player/TipLogic.h"
#include "player/Tutorial.h"
#include "player/TutorialConf.h"
#include "player/User.h"
#include "rules/Display.h"
#include "rules/Rules.h"
#include "tutorial/BaseScene.h"
#include "tutorial/TeachFunc.h"
#include "ui/Backdrop.h"
#include "ui/Features.h"
#include "ui/Life.h"
#include "ui/Scene.h"
#include "ui/Toast.h"
#include "ui/Ui.h"
#include "widgets/ShardBar.h"
#include "widgets/Sources.h"

namespace shanhe {
namespace {

constexpr Seconds kSlide = 0.4s;
constexpr float kLeftPanel = 14, kRightPanel = 172, kPanelsAbove = 18;
constexpr float kButtonsY = 36, kArtWidth = 472, kAside = -44;
constexpr std::array kBanners{"rwlz_bai.png",   "rwlz_lv.png",   "rwlz_lan.png", "rwlz_zi.png",
                              "rwlz_cheng.png", "rwlz_hong.png", "rwlz_jin.png"};
constexpr Size kButton{102, 46}, kGrowthButton{86, 46};

CardInfo ofEvent(const Game& game, const Value& record) {
    return game.rules.card.info(CardRecord::from(record), &game.force);
}

}  // namespace

CardManagerLayer::CardManagerLayer(Game& game, const LayerArgs& args)
    : Layer(game), carddata(ofEvent(game, args.data)), callback_(args.callback), follows_(false), news_(game.bus) {
    build();
}

CardManagerLayer::CardManagerLayer(Game& game, const CardInfo& card, Callback callback)
    : Layer(game), carddata(card), callback_(std::move(callback)), follows_(true), news_(game.bus) {
    build();
    news_.on(event::kForceChanged, [this](const Value&) { becomeOwned(); });
}

void CardManagerLayer::build() {
    named("cardManager");
    blocking();
    game.engine.sound.play(game.sounds.sfx("QieHuan"));
    addArt();
    showPanel();
    // Moved out by the same distance that it then slides back, so it ends where showPanel() put
    // it. The slide stands here because raised() also calls showPanel(), and there the new panel
    // must appear in place.
    nodeLeft_->setPosition(nodeLeft_->position() - Vec2{CardPanel::kSize.width + 40, 0});
    nodeLeft_->run(moveBy(kSlide, {CardPanel::kSize.width + 40, 0}).ease(backOut));
    addHistory();
    // Moves both the history and the hero, so addArt() and addHistory() must have run.
    showHistory(true);
    addButtons();
    // Without an owned card addButtons() leaves the growth buttons and the shard bar null.
    // updateBtns() and its timer would use them, so they must not start.
    if (!isOwned()) return openSources();
    updateBtns();
    // The player's level, shards and tips can change while the screen is open, without a step
    // taken here.
    every(1s, [this] { updateBtns(); });
}

void CardManagerLayer::becomeOwned() {
    // Null for an owned card too, so the rebuild happens once at most; later changes of the force
    // end at the next line.
    const CardRecord* own = isOwned() ? nullptr : game.force.get_my_card_by_id(carddata.id);
    if (!own) return;
    carddata = game.rules.card.info(*own, &game.force);
    // The screen is built anew because an owned card has more buttons. No timer runs yet, as
    // build() returned early the first time, so build() doesn't start a second one.
    removeChildren();
    // Cleared because showPanel() would otherwise remove a panel that has just gone with the other
    // children.
    nodeLeft_ = nullptr;
    build();
}

CardInfo CardManagerLayer::own() const {
    // Looked up by cid at each call, since the force can change while the screen is open. Use it
    // only for an owned card, whose cid is above 0.
    return game.force.getCardInfoByCID(carddata.cid);
}

void CardManagerLayer::addArt() {
    const Crop& crop = game.rules.card.art(carddata.id).showpos;
    // The hero hangs as a scroll from ceiling to floor, before the land of his kingdom in the dusk.
    addBackdrop(*this, std::string(cardBackground(carddata.profession)));
    add<ColorLayer>(Color{16, 8, 10, 130});
    for (const float side : {-0.5f, 0.5f}) {
        auto& shadow = add<Sprite>("scroll_shadow.png").at(center().x + side * (kArtWidth + 76), center().y);
        // One picture serves both sides: the left one is mirrored by a negative width.
        shadow.scaled(side < 0 ? -1.0f : 1.0f, screen().height / shadow.size().height);
    }
    auto& banner = add<Clip>(Size{kArtWidth, screen().height}).at(center());
    auto& land = banner.add<Sprite>(cardBackground(carddata.profession)).at(banner.box().center());
    // The larger ratio covers the banner both ways, and the clip cuts the rest. A picture of 1000
    // by 500 on a banner of 472 by 640 is scaled by 1.28, to 1280 by 640.
    land.scaled(std::max(kArtWidth / land.size().width, screen().height / land.size().height));
    // Measured on a screen as low as they come; a higher one shows him larger, down to its edge.
    const float larger = std::max(1.0f, screen().height / 640);
    // Sliding and breathing work on different nodes: showHistory() moves this group, breathe()
    // gets the sprite inside.
    hero_ = &banner.add<Group>();
    breathe(hero_->add<Sprite>(join("card_", carddata.id, ".png"))
                .at(banner.box().center() + Vec2{crop.x, crop.y} * larger)
                .scaled(crop.scale * larger));
    for (const float side : {-0.5f, 0.5f})
        add<NineSlice>("scroll_hem.png", Size{26, screen().height + 40}).at(center().x + side * kArtWidth, center().y);
    auto& ground = add<Sprite>("card_ground.png").anchored(0, 0);
    ground.scaled(screen().width / ground.size().width, 1);
    add<Sprite>("main_pop_light.png").at(center().x, screen().height - 34);
    add<Label>(text(countryName(carddata.profession)) + "." + text(join("card_name_", carddata.id)), 28)
        .tinted(kFontColor)
        .outlined(1, kBlack)
        .at(center().x, screen().height - 34);
}

void CardManagerLayer::showPanel() {
    if (nodeLeft_) nodeLeft_->remove();
    nodeLeft_ = &add<CardPanel>(game, carddata).at(kLeftPanel, center().y + kPanelsAbove);
}

void CardManagerLayer::addHistory() {
    constexpr float kWidth = 316, kTextWidth = 270, kMostText = 360, kAround = 110;
    nodeRight_ = &add<NineSlice>("main_pop.png").anchored(0.5f, 1).named("history");
    // Has no size yet: the text must be wrapped before its height is known, and view and frame are
    // then cut to fit. A story 200 high gets a frame of 310; one of 500 shows 360 in a frame of
    // 470 and scrolls.
    auto& view = nodeRight_->add<ScrollView>(Size{});
    auto& story = view.content().add<Label>(text(join("card_history_", carddata.id)), 18);
    story.tinted(kFontColor).wrapped(kTextWidth).spaced(6).anchored(0, 1);
    const float height = story.size().height, shown = std::min(height, kMostText);
    nodeRight_->setSize({kWidth, shown + kAround});
    // Anchored at its top, so its upper edge is level with the card panel's, however short the
    // story. It begins just beyond the right edge, where showHistory() fetches it.
    nodeRight_->setPosition({screen().width + kWidth / 2, center().y + kPanelsAbove + CardPanel::kSize.height / 2});
    view.sized(kTextWidth, shown).at(kWidth / 2, 34 + shown / 2);
    view.setContentSize({kTextWidth, height});
    // Heights count upwards, so a label anchored at its top begins at the content's full height.
    story.at(0, height);

    const Vec2 title{kWidth / 2, shown + 74};
    // Kept, because raised() changes the banner when a new level brings another colour.
    banner_ = &nodeRight_->add<Sprite>(ranked(kBanners, CardRules::color(carddata.lvl))).at(title);
    nodeRight_->add<Label>(text(join("card_name_", carddata.id)), 24).tinted(kFontColor).outlined(1, kBlack).at(title);
}

void CardManagerLayer::showHistory(bool shown) {
    // kRightPanel is half the history's width of 316 plus 14. Shown, it keeps 14 from the screen's
    // edge; hidden, it lies 14 beyond it.
    const float x = shown ? screen().width - kRightPanel : screen().width + kRightPanel;
    // A slide still under way is stopped, or the two would pull against each other. The new one
    // goes to a fixed place, so it ends right from wherever it starts.
    nodeRight_->stopActions();
    nodeRight_->run(moveTo(kSlide, {x, nodeRight_->position().y}).ease(shown ? backOut : backIn));
    // A drawer takes more room than the history, and his face stays between it and the numbers.
    hero_->stopActions();
    hero_->run(moveTo(kSlide, {shown ? 0.0f : kAside, 0}).ease(sineOut));
}

Button& CardManagerLayer::addButton(const char* key, Vec2 place, ButtonLook look, std::function<void()> action) {
    // The key is both the text's key and the node's name.
    auto& button = add<Button>(game, std::move(look)).titled(text(key));
    return button.at(place).named(key).onTap(std::move(action));
}

void CardManagerLayer::addButtons() {
    addBackButton(game, *this).named("closeCard").onTap([this] {
        removeTutorial();
        if (callback_) callback_("delete");
    });

    constexpr float kFirst = 62, kStep = 107;
    float x = kFirst;
    // Places the buttons from left to right at 62, 169, 276 and 383, and for an owned card 490.
    const auto next = [&](const char* key, std::function<void()> action) {
        addButton(key, {x, kButtonsY}, plateLook(Plate::other, kButton), std::move(action));
        x += kStep;
    };
    next("chakanbianshen", [this] { showTransLayer(*this, carddata); });
    next("kapaixiangqing", [this] { showCardMsgLayer(*this, carddata); });
    next("fumotuijian", [this] { showCardFitLayer(*this, carddata); });
    next("huoqutujing", [this] { openSources(); });
    // What follows acts on the player's own card. For any other, level_, star_, ascension_ and
    // shards_ stay null.
    if (!isOwned()) return;
    next("sheweitouxiang", [this] { setAvatar(); });

    // The tutorial points at these places.
    const auto growth = [&](const char* key, float fromRight, void (CardManagerLayer::*open)()) {
        auto& button = addButton(key, {screen().width - fromRight, kButtonsY}, plateLook(Plate::main, kGrowthButton),
                                 [this, open] { (this->*open)(); });
        auto& hot =
            button.add<Sprite>("tishihongdian.png").scaled(0.25f).at(kGrowthButton.width - 8, kGrowthButton.height - 6);
        return Growth{&button, &hot.hidden()};
    };
    level_ = growth("jinjie", 272, &CardManagerLayer::openLevelUp);
    star_ = growth("shengxing", 161, &CardManagerLayer::openStarUp);
    ascension_ = growth("feisheng", 50, &CardManagerLayer::openAscension);
    // A level button that isn't open yet tells the level it needs, or 0 if the rules name none.
    // Being disabled, it gets no red dot from updateBtns().
    if (!checkOpenFunc(*this, "card_shengji", true)) {
        level_.button->titled(text("xjijiesuo", {{"lvl", game.rules.constant.fun_lock("card_shengji").value_or(0)}}));
        level_.button->setEnabled(false);
    }
    // Gets its place and its numbers in updateBtns().
    shards_ = &add<ShardBar>().scaled(0.5f);
}

void CardManagerLayer::updateBtns() {
    const CardInfo card = own();
    const std::string id = twoDigits(card.id);
    const bool mayLevel = card.lvl < game.rules.card.maxlvl(game.user.lvl);
    // One flag serves both stars and ascension. The card's star decides which of the two buttons
    // gets the dot.
    const bool starHot = star_.button->enabled() && game.tips.hasflag("H", "CARD", "SHENGXING", id);
    const int last = kFeiShengStar - 1;
    level_.hot->setVisible(mayLevel && level_.button->enabled() && game.tips.hasflag("H", "CARD", "SHENGJI", id));
    star_.hot->setVisible(starHot && card.star < last);
    ascension_.hot->setVisible(starHot && card.star == last);

    // Changes the look alone. The button stays enabled, so a tap still reaches the open method,
    // whose toast gives the reason.
    const auto show = [](Button& button, bool open) {
        ButtonLook look = plateLook(Plate::main, kGrowthButton);
        // It says why it is closed.
        if (!open) look.normal = look.pressed = look.disabled;
        button.setLook(std::move(look));
    };
    show(*level_.button, card.lvl < CardRules::getlimitlvl());
    show(*star_.button, card.star < last);
    show(*ascension_.button, card.star == last);

    shards_->setVisible(card.star < kFeiShengStar);
    // After the last star there is no further cost to ask calstar() for.
    if (!shards_->visible()) return;
    // The bar hangs under the button that takes the shards next: the star's, and from the last
    // plain star on the ascension's.
    shards_->setPosition((card.star < last ? star_ : ascension_).button->position() - Vec2{0, 28});
    // The second entry of the cost list is what the owned shards are measured against, so this
    // relies on the order in which calstar() lists them.
    shards_->show(game.force.gethun(card.id),
                  static_cast<int>(game.rules.card.calstar(card.id, card.star).at(1).count));
}

void CardManagerLayer::removeSelf() {
    // The layer lives on for the 0.4 s of the slide, so touches are ended first.
    endTouches();
    showHistory(false);
    nodeLeft_->run(moveBy(kSlide, {-CardPanel::kSize.width - 40, 0}).ease(backIn));
    after(kSlide, [this] { remove(); });
}

void CardManagerLayer::removeTutorial() {
    if (auto* scene = shanhe::Scene::running(game)) scene->removeTutorial();
}

void CardManagerLayer::openSources() {
    generateGetResLayer(game, *this, {.kind = Wanted::Kind::card, .id = carddata.id}).above(zorder::kPopup);
}

void CardManagerLayer::setAvatar() {
    askOnce("user#setavatar", Value::map({{"id", carddata.id}}), [this](const Reply& reply) {
        if (reply) toast(text("sheweitouxiangcg"));
    });
}

bool CardManagerLayer::isTaught(const char* step) {
    // A step without a record counts as taught: no value becomes 1. A record of 0 keeps the way
    // closed, unless the tutorial's settings let the step rest or the switch for the new lessons
    // is off.
    const bool isTaught = game.tutorial.get(step).value_or(1) >= 1 || game.tutorialconf.rests(step);
    if (!game.switches.newTeach || isTaught) return true;
    showErrorWindow(*this, text("jiaoxuejiesuo"), [this] { game.scenes.enterScene("MissionScene"); });
    return false;
}

void CardManagerLayer::openLevelUp() {
    // Both gates come before removeTutorial(), so a refused tap leaves the pointer where it is.
    if (!checkOpenFunc(*this, "card_shengji") || !isTaught("fuben_1_baoxiang_2")) return;
    removeTutorial();
    if (own().lvl >= CardRules::getlimitlvl()) return toast(text("yijingmj"));
    showEvolve();
}

void CardManagerLayer::openStarUp() {
    if (!isTaught("maintaskreqfuben")) return;
    removeTutorial();
    // At this star only the ascension is left, which has its own button.
    if (own().star >= kFeiShengStar - 1) return toast(text("yijingfeishengs"));
    showStarUp();
}

void CardManagerLayer::openAscension() {
    const int star = own().star;
    if (star >= kFeiShengStar) return toast(text("yijingfeisheng2"));
    // Just one star passes both checks, kFeiShengStar - 1. StarUpDrawer tells the ascension by
    // that same star, so both ways share one drawer.
    if (star < kFeiShengStar - 1) return toast(text("yijingfeisheng"));
    showStarUp();
}

// Kind is a drawer whose constructor takes its arguments as LevelUpDrawer does; grow runs once the
// player has confirmed.
template <typename Kind>
void CardManagerLayer::showDrawer(bool again, void (CardManagerLayer::*grow)()) {
    if (drawer_) drawer_->remove();
    showHistory(false);
    // Built from own(), not carddata: on an event's page the two can differ, and the costs must be
    // those of the player's card.
    drawer_ = &add<Kind>(
        game, own(), again ? Drawer::Entry::inPlace : Drawer::Entry::slides,
        [this] {
            showHistory(true);
            removeTutorial();
        },
        [this, grow] { (this->*grow)(); });
}

void CardManagerLayer::showEvolve(bool again) {
    showDrawer<LevelUpDrawer>(again, &CardManagerLayer::levelUp);
}
void CardManagerLayer::showStarUp(bool again) {
    showDrawer<StarUpDrawer>(again, &CardManagerLayer::starUp);
}

void CardManagerLayer::levelUp() {
    // The lines below send the lesson's step before grow() asks, so a tap during an unanswered
    // request is turned away here.
    if (game.server.isAsking(*this)) return;
    const int cap = game.rules.card.maxlvl(game.user.lvl);
    // The drawer's button checks only the costs, so the cap is checked here. With a cap of 20 a
    // card at 19 passes and one at 20 is refused.
    if (own().lvl >= cap) return toast(lordLevelWanted(*this, cap));
    // Goes out at each level-up that gets this far, whether or not a lesson is running, and
    // doesn't wait for the reply to the level-up.
    game.server.send("user#settut", Value::map({{"k", "lvlup_3"}}));
    game.teach.waitForComplete("lvlup_3");
    removeTutorial();
    grow("force#cardshengji", true);
}

void CardManagerLayer::starUp() {
    grow("force#cardshengxing", false);
}

void CardManagerLayer::grow(const char* request, bool byLevel) {
    askOnce(request, Value::map({{"cid", carddata.cid}}), [this, byLevel](const Reply& reply) {
        if (reply) toast(text(byLevel ? "kapaijjcg" : "kapaisxcg"));
        // An event's page ends its growth on any reply. Otherwise a failed one leaves card and
        // drawer as they are, and the player can try again.
        if (!follows_) return endGrowth();
        if (reply) raised(CardRecord::from(reply.data()["updatecard"]), byLevel);
    });
}

void CardManagerLayer::endGrowth() {
    // Disabled before updateBtns(), which hides the dots of disabled level and star buttons.
    // Nothing enables them again on this page.
    for (const Growth& growth : {level_, star_, ascension_}) growth.button->setEnabled(false);
    updateBtns();
    if (drawer_) drawer_->removeSelf();
}

void CardManagerLayer::raised(const CardRecord& card, bool byLevel) {
    // The new card must be in carddata before showPanel() draws from it; the old one is kept for
    // celebrateStar(), which begins with its head.
    const CardInfo before = std::exchange(carddata, game.rules.card.info(card, &game.force));
    showPanel();
    updateBtns();
    // Null if the running scene isn't a BaseScene. Then no lesson counts as running and no
    // transformation is offered.
    auto* scene = dynamic_cast<BaseScene*>(shanhe::Scene::running(game));
    // A lesson raises one card once.
    const bool goesOn = drawer_ && !(scene && scene->teaches());
    if (byLevel) {
        nodeLeft_->celebrateLevel();
        banner_->show(ranked(kBanners, CardRules::color(carddata.lvl)));
        // Returns because showDrawer() has already replaced the old drawer. At the last level it
        // falls through, and the drawer closes below.
        if (goesOn && CardRules::canshengji(card)) return showEvolve(true);
    } else {
        nodeLeft_->celebrateStar(before);
        if (card.star == 4 && scene) offerTransformation(*scene);
        // The ascension has a panel of its own, which the player opens himself.
        if (goesOn && CardRules::canshengxing(card)) return showStarUp(true);
    }
    if (drawer_) drawer_->removeSelf();
}

}  // namespace shanhe
