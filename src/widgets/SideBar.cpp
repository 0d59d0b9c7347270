/*
 * Keeps the player's name, level and three amounts at the top of a scene and, outside the hub, a
 * drawer of shortcuts at the right edge. The first onEnter() builds the parts; after that
 * refresh() brings them up to date, on a change of the user and on a timer. Buttons go through
 * touchEvent(), which leads to the sources, the recharge, the stamina offer or the drawer. The
 * arrow, the panel and out_ belong together: togglePanel() is the one place that moves them and
 * flips the flag.
 */
#include "widgets/SideBar.h"

#include <cmath>

#include "core/Channel.h"
#include "core/Events.h"
#include "core/Game.h"
#include "core/Numbers.h"
#include "core/SceneStack.h"
#include "core/Texts.h"
#include "net/Reply.h"
#include "net/ServerLink.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "ui/Features.h"
#include "ui/Notices.h"
#include "ui/SubLayers.h"
#include "ui/Ui.h"
#include "widgets/Avatar.h"
#include "widgets/CardItem.h"
#include "widgets/MainHotNode.h"
#include "widgets/Marquee.h"
#include "widgets/PowerAddLayer.h"
#include "widgets/Recharge.h"
#include "widgets/Sources.h"

namespace shanhe {
namespace {

constexpr float kFromTop = 40;
// The arrow and the panel both travel kPull, so their distance stays the same.
constexpr float kPanelOverArrow = 18, kPull = 112;
constexpr Seconds kPullTime = 0.2s;

struct Shortcut {
    const char* picture;
    const char* scene;
    /// Empty for one that is always open.
    const char* feature;
    const char* dot;
    // Empty for a shortcut without this second kind of mark.
    const char* badge;
};
// The order counts: an entry's index sets its row in the drawer, from the top down, and its place
// in btnsRight_, which has room for five.
constexpr std::array<Shortcut, 5> kShortcuts{{
    {"zc_duiwu", "ForcesScene", "", "duiwu", ""},
    {"zc_kapai", "CardScene", "", "kapai", "kapai_xin"},
    {"zc_jineng", "SkillScene", "store_skill", "jineng", "jineng_xin"},
    {"zc_zhugongji", "HeroSkillScene", "skill_hero", "zhugongji", "zhugongji_xin"},
    {"zc_zhuangbei", "EquipmentScene", "equp_open", "zhuangbei", "zhuangbei_xin"},
}};

}  // namespace

SideBar::SideBar(Game& game) : Fluent(game.engine), Screen(game, *this), events_(game.bus) {
    const Size screen = game.engine.screen();
    // The bar's origin is the middle of the screen's width, 40 below the top; the parts are placed
    // from there.
    at(screen.width / 2, screen.height - kFromTop).named("sideBar");
    // Also whoever was refused for want of it gets the offer here.
    game.server.hear(*this, "store#enterbuytili", [this](const Value& offer) { offerStamina(offer); });
}

void SideBar::onEnter() {
    // Subscribed on entering because onExit() drops the events again.
    events_.on(event::kUserChanged, [this](const Value&) { refresh(); });
    // A bar that comes back to the screen still has its children and must not be built twice.
    if (children().empty()) build();
}

void SideBar::onExit() {
    events_.offAll();
}

void SideBar::build() {
    const Size screen = game.engine.screen();
    add<Marquee>(game);
    add<NineSlice>("zc_topshang.png", Size{screen.width, 92}).at(0, kFromTop - 46);
    add<Sprite>("main_backdi.png").at(0, 13);
    addValues();
    // In the hub the collections have buttons of their own.
    if (ownScene().name() != "MainScene") addPanel();
    addPlayer();
    // The labels were added empty; this first call fills them at once, without counting up.
    refresh();
    // Stamina grows by itself.
    every(3s, [this] { refresh(); });
    addBadges();
}

void SideBar::addValues() {
    // The order of the rows must match the values in refresh(), as both are joined by index
    // through amounts_.
    const struct {
        float x;
        const char* icon;
        const char* name;
        Tag tag;
        bool sold;
    } rows[] = {{-20, "zc_jinbi.png", "addCoin", kCoin, true},
                {180, "zc_yuanbao.png", "addYuanbao", kYuanbao, !game.channel.hidesRecharge()},
                {386, "zc_tili.png", "addTili", kTili, true}};
    std::size_t place = 0;
    for (const auto& [x, icon, name, tag, sold] : rows) {
        add<Sprite>("zc_jinbidi.png").at(x, 6);
        add<Sprite>(icon).scaled(0.5f).at(x - 68, 6);
        amounts_[place++].label = Ref<Label>(add<Label>("", 20).tinted(kFontColor).shrunkTo(86).at(x, 6));
        // An amount that isn't sold is still shown, just without its plus button.
        if (!sold) continue;
        add<Button>(game, ButtonLook{"zc_jiahao.png"}).scaled(0.5f).at(x + 64, 6).named(name).onTap([this, tag] {
            touchEvent(tag);
        });
    }
}

void SideBar::addPanel() {
    const Size screen = game.engine.screen();
    // Sits 16 left of the screen's right edge and 16 below its middle: at a height of 640 the bar
    // is at 600, y is 24 - 320 = -296, and that makes 304.
    const Vec2 place{screen.width / 2 - 16, 24 - screen.height / 2};
    auto& panel = add<Sprite>("zc_lachudi.png").anchored(0, 0.5f).at(place + Vec2{-kPanelOverArrow, 4});
    panel_ = Ref<Node>(panel);
    // The board itself takes touches; the grip beside it must not hide what stands at the screen's edge.
    constexpr float kGrip = 40;
    panel.add<Group>().sized(panel.size().width - kGrip, panel.size().height).anchored(0, 0).at(kGrip, 0).touched({});
    float y = 412;
    for (std::size_t i = 0; i < kShortcuts.size(); ++i) {
        const Shortcut& shortcut = kShortcuts[i];
        const std::string picture = shortcut.picture;
        auto& button = panel.add<Button>(game, ButtonLook{picture + ".png"});
        button.captioned(wordPicture(picture + "zi"), 1, {0, -62}).scaled(0.5f).at(96, y).named(shortcut.scene);
        // The reference to the shortcut stays valid after the loop, since kShortcuts lives as long
        // as the program.
        button.onTap([this, &shortcut] {
            if (*shortcut.feature == 0 || checkOpenFunc(*this, shortcut.feature))
                game.backStack.leaveFor(shortcut.scene);
        });
        if (*shortcut.feature) addLock(*this, button, button.box().center() + Vec2{44, 40}, shortcut.feature);
        btnsRight_[i] = Ref<Node>(button);
        y -= 88;
    }
    arrow_ = Ref<Button>(
        add<Button>(game, ButtonLook{"zc_jiantou.png"}).at(place).named("arrow").onTap([this] { touchEvent(kArrow); }));
}

void SideBar::addPlayer() {
    add<Sprite>("main_touxiangd.png").at(-232, -1);
    // The news runs past behind the lord and his level.
    headbase_ = Ref<Node>(add<Group>().above(2));
    // A tap beside the round picture isn't for what lies below the bar.
    headbase_->add<Group>().sized(100, 100).at(-298, 0).touched({});
    resetAvatar();
    // A later change of lord draws the avatar anew through the same method.
    onNewLord(game, *headbase_, [this] { resetAvatar(); });
    nickname_ = Ref<Label>(add<Label>("", 20).tinted(kFontColor).shrunkTo(98).at(-194, 18));
    add<Button>(game, ButtonLook{.size = {90, 30}}).at(-192, -6).named("vip").onTap([this] {
        game.backStack.leaveFor("VipStoreScene");
    });
    vip_ = Ref<Label>(add<Label>("", 18).tinted({255, 210, 90}).at(-192, -8).hidden(game.channel.hidesVip()));
    auto& badge = add<Sprite>("ghjl_7.png").scaled(0.3f).at(-275, -30).above(3);
    level_ = Ref<Label>(badge.add<Label>("", 54).tinted(kFontColor).at(badge.box().center()));
}

void SideBar::resetAvatar() {
    // Takes the old avatar away first; on the first call there is none.
    if (avatar_) avatar_->remove();
    auto& avatar = headbase_->add<CardItem>(game, CARD_HERO_TITLE, avatarCard(game.rules, game.user.avatar),
                                            [this](CardItem::Event event, const Touch&) {
                                                if (event == CardItem::Event::showcard) openProfile();
                                            });
    avatar_ = Ref<Node>(avatar.at(-298, 0).scaled(0.56f));
}

void SideBar::openProfile() {
    Node& scene = ownScene();
    // The name given below marks an open profile, so a second tap doesn't stack another one on it.
    if (scene.child("playerinfolayer")) return;
    Layer* profile = game.layers.open(game, "PlayerInfoLayer", scene);
    if (!profile) return createAssertExcept(game);
    profile->above(zorder::kPopup).named("playerinfolayer");
}

// Runs last in build(), because the entries point at the panel, its buttons and headbase_. In the
// hub there is no panel, and the avatar's two entries are what remains.
void SideBar::addBadges() {
    std::vector<HotPointEntry> dots, badges;
    if (panel_) {
        for (std::size_t i = 0; i < kShortcuts.size(); ++i) {
            const Shortcut& shortcut = kShortcuts[i];
            // Read once while building; a shortcut with an empty feature is never locked.
            const bool locked = *shortcut.feature && !checkOpenFunc(*this, shortcut.feature, true);
            dots.push_back({shortcut.dot, BadgePlace::shortcut, btnsRight_[i], locked});
            if (*shortcut.badge) badges.push_back({shortcut.badge, BadgePlace::shortcut, btnsRight_[i], locked});
        }
        dots.push_back({"lajiantou", BadgePlace::shortcutPanel, panel_});
        badges.push_back({"lajiantou_xin", BadgePlace::shortcutPanel, panel_});
    }
    dots.push_back({"vipreq", BadgePlace::avatar, headbase_, false, 1});
    badges.push_back({"medalUpdate_xin", BadgePlace::avatar, headbase_, false, 1});
    add<MainHotNode>(game, std::move(dots), std::move(badges));
}

void SideBar::refresh() {
    const User& user = game.user;
    nickname_->setText(lordName(game));
    vip_->setText(join("VIP", user.vip));
    level_->setText(std::to_string(user.lvl));
    // Stamina below zero is shown as 0.
    const std::int64_t values[] = {user.coin, user.yuanbao, std::max(0, user.caltili())};
    for (std::size_t i = 0; i < amounts_.size(); ++i) show(amounts_[i], values[i]);
}

void SideBar::show(Amount& amount, std::int64_t value) {
    constexpr Seconds kCount = 0.5s, kSwell = 0.12s;
    // An amount not shown yet holds no value, which equals no number, so the first call goes on.
    if (amount.value == value) return;
    const auto write = [this, &label = *amount.label](std::int64_t number) {
        label.setText(resetNumber(number, game.texts));
    };
    // On the first call this falls back to the new value, so the number is written directly below.
    const std::int64_t from = amount.value.value_or(value);
    // Stored before the counting starts, so that a refresh in between finds it equal and leaves
    // the animation alone.
    amount.value = value;
    if (from == value) return write(value);
    // A newer change ends a running count. The next one starts from the previous target, and its
    // last step brings the scale back to 1.
    amount.label->stopActions();
    // From 100 to 160, a part of 0.25 writes 100 + 15 = 115. The label swells for 0.12 s, holds
    // for 0.26 s and shrinks for 0.12 s, which fills the 0.5 s of the count.
    amount.label->run(parallel(
        {tween(kCount, [write, from,
                        value](float part) { write(from + std::llround(static_cast<double>(value - from) * part)); })
             .ease(sineOut),
         sequence({scaleTo(kSwell, 1.2f), delay(kCount - 2 * kSwell), scaleTo(kSwell, 1)})}));
}

void SideBar::touchEvent(Tag tag) {
    switch (tag) {
        case kCoin: generateGetResLayer(game, ownScene(), {}).above(zorder::kPopup); break;
        case kYuanbao: openRecharge(*this); break;
        case kTili:
            // Further taps are ignored while a request of this bar is under way.
            if (game.server.isAsking(*this)) break;
            game.server.ask(*this, "store#enterbuytili", {}, [this](const Reply& reply) {
                if (reply) offerStamina(reply.data());
            });
            break;
        case kArrow: togglePanel(); break;
    }
}

void SideBar::showDrawer(bool shown) {
    // addPanel() makes the arrow and the panel together, so the one check covers both; in the hub
    // neither exists.
    if (!arrow_) return;
    arrow_->setVisible(shown);
    panel_->setVisible(shown);
}

void SideBar::pullOut() {
    if (!out_) togglePanel();
}

void SideBar::pushIn() {
    if (out_) togglePanel();
}

const Node* SideBar::drawer() const {
    // A drawer on its way in still counts as out until the arrow has stopped.
    return out_ || (arrow_ && arrow_->hasActions()) ? panel_.get() : nullptr;
}

void SideBar::togglePanel() {
    // Calls during a move are dropped, pullOut() and pushIn() included; two moves at once would
    // leave the drawer off its end positions.
    if (!arrow_ || arrow_->hasActions()) return;
    out_ = !out_;
    const Vec2 way{out_ ? -kPull : kPull, 0};
    // The arrow turns after the move. out_ can't have changed by then, as toggling is refused
    // until the arrow is done.
    arrow_->run(sequence({moveBy(kPullTime, way), call([this] { arrow_->setRotation(out_ ? 180.0f : 0.0f); })}));
    panel_->run(moveBy(kPullTime, way));
}

void SideBar::offerStamina(const Value& offer) {
    // Serves both the server's own message and the reply to a tap; data without a count opens
    // nothing.
    if (offer.has("count")) createPowerAddLayer(game, ownScene(), offer);
}

}  // namespace shanhe
