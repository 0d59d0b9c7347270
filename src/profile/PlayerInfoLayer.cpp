/*
 * Builds the account card in one pass: portrait on the left, two columns of captioned values, a
 * column of buttons on the right, switches and links at the bottom. The parts share the box and
 * its row grid, and the counters entries_ and links_ give each new button the next free place.
 * Dialogs opened from here hide the box through makeRoom() and show it again when they close. Most
 * values are read from the game once, while the name and the stamina times are written again
 * later.
 */
#include "profile/PlayerInfoLayer.h"

#include "channels/ChannelServices.h"
#include "channels/Platform.h"
#include "core/Channel.h"
#include "core/Config.h"
#include "core/Game.h"
#include "core/Host.h"
#include "core/Numbers.h"
#include "core/Scenes.h"
#include "core/Texts.h"
#include "nodes/ProgressBar.h"
#include "player/Accounts.h"
#include "player/Force.h"
#include "player/User.h"
#include "profile/DeleteAccount.h"
#include "profile/GiftCodeLayer.h"
#include "rules/Rules.h"
#include "ui/Links.h"
#include "ui/Session.h"
#include "ui/Ui.h"
#include "widgets/Avatar.h"
#include "widgets/MainHotNode.h"
#include "widgets/RenameLayer.h"

namespace shanhe {
namespace {

constexpr Size kBox{900, 580};
// Row 0 has its middle at 580 - 102 = 478, and each further row lies 42 lower, so row 3 is at 352.
constexpr float kTop = kBox.height - 102, kRowHeight = 42;
/// The left edges of the two columns of values, and their width.
constexpr float kFirstColumn = 262, kSecondColumn = 496, kColumnWidth = 202;
constexpr Color kCaption{196, 164, 116}, kValue{255, 232, 190};

}  // namespace

// addRank() lays the plates under both columns, so it comes before addStamina() and addHoldings(),
// which write on the second one. In the same way addSwitches() lays the plate that addLinks()
// uses.
PlayerInfoLayer::PlayerInfoLayer(Game& game, const LayerArgs& args) : Popup(game, kBox, args) {
    // Hardly anything of a small screen is left beside the box.
    closeOnAnyTap();
    addTitle(text("zhugongxinxi"));
    addPortrait();
    addRank();
    addStamina();
    addHoldings();
    addEntries();
    addSwitches();
    addLinks();
}

void PlayerInfoLayer::addPortrait() {
    constexpr Size kFrame{202, 338};
    // The frame's upper edge is at kTop + 20 = 498, so its middle is at 498 - 169 = 329 and its
    // lower edge at 160. The button hangs 40 below that.
    constexpr Vec2 kPlace{130, kTop + 20 - kFrame.height / 2};
    addFramedCard(game, box, avatarCard(game.rules, game.user.avatar)->id, kFrame, kPlace);
    auto& change = box.add<Button>(game, Plate::other, text("gaitouxiang"));
    change.scaled(0.86f).at(kPlace.x, kPlace.y - kFrame.height / 2 - 40).named("changePortrait");
    change.onTap([this] { game.scenes.enterScene("CardScene"); });
}

// The caption starts at x and the value 84 or 116 further right; each shrinks to its share. In the
// first column that is 78 for the caption and 202 - 84 = 118 for the value. The label is returned
// so that callers can name, tint or rewrite it.
Label& PlayerInfoLayer::addValue(const char* caption, std::string value, float x, int row) {
    // The second column's captions are longer.
    const float beside = x == kSecondColumn ? 116 : 84;
    const float y = kTop - kRowHeight * static_cast<float>(row);
    // The divider lies half a row above the text, between this row and the one before, so row 0
    // has none.
    if (row > 0)
        box.add<Sprite>("divider.png")
            .faded(0.4f)
            .scaled(kColumnWidth / 320, 1)
            .at(x + kColumnWidth / 2, y + kRowHeight / 2);
    box.add<Label>(text(caption), 18).tinted(kCaption).shrunkTo(beside - 6).anchored(0, 0.5f).at(x, y);
    auto& label = box.add<Label>(std::move(value), 19).tinted(kValue).anchored(0, 0.5f).shrunkTo(kColumnWidth - beside);
    return label.at(x + beside, y);
}

void PlayerInfoLayer::addRank() {
    constexpr int kRows = 8;
    // Each plate is 42 * 8 + 12 = 348 high and starts 6 above row 0, which leaves a margin of 6
    // above and below the eight rows.
    for (const float x : {kFirstColumn, kSecondColumn})
        box.add<NineSlice>("panel_plate.png", Size{226, kRowHeight * kRows + 12})
            .anchored(0, 1)
            .at(x - 12, kTop + kRowHeight / 2 + 6);
    const User& user = game.user;
    auto& name = addValue("nicheng", lordName(game), kFirstColumn, 0).named("nickname");
    onNewLord(game, name, [this, &name] { name.setText(lordName(game)); });
    addValue("zhanghaoid", std::to_string(user.userid), kFirstColumn, 1);
    addValue("gonghui", user.bpid > 0 && !user.bpname.empty() ? user.bpname : text("zanwugonghui"), kFirstColumn, 2);
    addValue("dengji", std::to_string(user.lvl), kFirstColumn, 3);

    // The rules tell what is still missing, not the level's whole size. With 300 gained and 700
    // missing the row reads 300/1000 and the bar stands at 30 percent.
    const std::int64_t needed = game.rules.userconf.nextlvlexp(user.lvl, user.exp), all = user.exp + needed;
    // On the highest level nothing is left to gain.
    addValue("jingyan", needed > 0 ? join(user.exp, '/', all) : text("yimanji"), kFirstColumn, 4);
    constexpr Size kTrack{kColumnWidth, 18};
    // The bar takes the place of row 5, at 478 - 205.8 = 272.2, which is why this column's values
    // go on from row 4 to row 6.
    const Vec2 middle{kFirstColumn + kTrack.width / 2, kTop - kRowHeight * 4.9f};
    box.add<NineSlice>("progress_track.png", kTrack).at(middle);
    auto& bar = box.add<ProgressBar>("progress_bar.png").at(middle).named("exp");
    // The picture is stretched to 202 - 8 = 194, so 4 of the track is seen at either end.
    bar.scaled((kTrack.width - 8) / bar.size().width, 0.7f);
    // With nothing missing the bar is full. This case also keeps the division from a zero total.
    bar.setPercent(needed > 0 ? 100.0f * static_cast<float>(user.exp) / static_cast<float>(all) : 100);

    const int team = game.force.getAttackTeamNO();
    addValue("zhanli", std::to_string(game.force.get_team_zhanli(user.lvl, team)), kFirstColumn, 6);
    addValue("shangzhenkapaishu", join(game.force.getTeamCard(team).size(), '/', game.rules.userconf.kalimit(user.lvl)),
             kFirstColumn, 7);
    // Only the VIP row may follow this return; a row for everybody has to be added above it.
    if (game.channel.hidesVip()) return;
    addValue("vipdengji", join("VIP", user.vip), kSecondColumn, 6).tinted({255, 196, 70});
}

void PlayerInfoLayer::addStamina() {
    const auto& constant = game.rules.constant;
    // The upper limit is the base from the constants plus what they grant for the player's VIP
    // level.
    addValue("tili", join(game.user.caltili(), '/', constant.integer("BASE_TILI") + constant.tiliTequan(game.user.vip)),
             kSecondColumn, 0);
    auto& next = addValue("xiadianhuifu", "", kSecondColumn, 1);
    auto& full = addValue("quanbuhuifu", "", kSecondColumn, 2);
    // tiliman() counts below zero towards the full stamina, so its sign is dropped for the clock.
    const auto tell = [this, &next, &full] {
        next.setText(clockTime(game.user.nexttili()));
        full.setText(clockTime(std::abs(game.user.tiliman())));
    };
    // Both labels are created empty. This first call fills them at once instead of a second later.
    tell();
    next.every(1s, tell);
}

void PlayerInfoLayer::addHoldings() {
    addValue("jinbi", std::to_string(game.user.coin), kSecondColumn, 3);
    addValue("kawanneng", std::to_string(game.user.kawanneng), kSecondColumn, 4);
    addValue("jiwanneng", std::to_string(game.user.jiwanneng), kSecondColumn, 5);
}

// Buttons stand in the order of the calls, the first at 472 and each next one 63 lower. The
// counter rises only for buttons that are really added, so one that a channel lacks leaves no gap.
// All seven reach down to 94. The caption's text key is the button's name too.
Button& PlayerInfoLayer::addEntry(const char* caption, Plate plate, std::function<void()> tapped) {
    constexpr float kX = 802, kStep = 63;
    auto& button = box.add<Button>(game, plate, text(caption)).named(caption);
    button.at(kX, kTop - 6 - kStep * static_cast<float>(entries_++)).scaled(0.92f).onTap(std::move(tapped));
    return button;
}

void PlayerInfoLayer::addEntries() {
    // Buttons that can carry a badge are collected here and handed over together at the end, so a
    // new one must be pushed before the MainHotNode is added.
    std::vector<HotPointEntry> hot, fresh;
    addEntry("xiugai", Plate::other, [this] { rename(); });
    if (!game.channel.hidesVip()) {
        auto& vip = addEntry("chakantequan", Plate::other, [this] { game.scenes.enterScene("VipStoreScene"); });
        hot.push_back({"vipreq", BadgePlace::tab, Ref<Node>(vip)});
    }
    auto& medals = addEntry("xunzhang", Plate::other, [this] {
        // makeRoom() runs at the tap, not when the button is built, so the box stays visible until
        // the medals are opened.
        game.layers.open(game, "MedalLayer", *this, {.callback = [back = makeRoom()](std::string_view) { back(); }});
    });
    fresh.push_back({"medalUpdate_xin", BadgePlace::tab, Ref<Node>(medals)});
    if (!game.channel.is("appstore")) {
        // Closing the dialog brings the box back, while a redeemed code removes this whole layer.
        addEntry("libaoduihuan", Plate::other,
                 [this] { add<GiftCodeLayer>(game, makeRoom()).onRedeemed([this] { remove(); }); });
    }
    addEntry("bendihua", Plate::other, [this] { popLanguage(); });
    addEntry("zhuxiaozhanghao", Plate::out, [this] { deleteAccount(*this); });
    // A desktop's window has its own way to close.
    if (game.host.isPhone()) addEntry("tuichuyouxi", Plate::out, [this] { exit(); });
    box.add<MainHotNode>(game, hot, fresh);
}

void PlayerInfoLayer::exit() {
    // iOS has no programs that end themselves.
    if (game.host.platform == "ios") return logout(game);
    // The callback keeps the platform and not this layer, so it does not depend on the card still
    // being open.
    game.services.askToExit([&platform = game.platform] { platform.exitGame(); });
}

void PlayerInfoLayer::addSwitches() {
    Accounts& accounts = game.accounts;
    constexpr float y = 116;
    // The way to the makers stands on it, too.
    box.add<NineSlice>("panel_plate.png", Size{460, 116}).at(kBox.width / 2 + 30, 84);
    // The switches keep no state of their own. They read and write the accounts' settings through
    // these pairs of functions.
    addSwitch(
        "shengyin", {kFirstColumn, y}, [&accounts] { return accounts.isAudioBGMOn(); },
        [&accounts](bool on) { accounts.setAudioBGM(on); });
    addSwitch(
        "yinxiao", {kSecondColumn, y}, [&accounts] { return accounts.isAudioEffectOn(); },
        [&accounts](bool on) { accounts.setAudioEffect(on); });
}

// The knob stands at the left when the setting is on and kWay = 60 further right when it is off.
// isOn is asked again at each tap, so a setting changed elsewhere in the meantime is still turned
// the right way.
void PlayerInfoLayer::addSwitch(const char* caption, Vec2 place, std::function<bool()> isOn,
                                std::function<void(bool)> set) {
    constexpr float kWay = 60;
    box.add<Label>(text(caption), 19).tinted(kCaption).anchored(0, 0.5f).at(place);
    auto& track = box.add<Button>(game, ButtonLook{"playerinfo_kuang.png"}).at(place + Vec2{142, 0}).named(caption);
    const Vec2 left{track.size().width / 2 - kWay / 2, track.size().height / 2};
    auto& knob = track.add<Sprite>("playerinfo_btn.png").at(left + Vec2{isOn() ? 0 : kWay, 0});
    // The knob lies under the word that holds.
    auto& yes = track.add<Label>(text("on"), 17).at(left);
    auto& no = track.add<Label>(text("off"), 17).at(left + Vec2{kWay, 0});
    // The word under the knob gets the dark-plate colour's counterpart kFontOnGold, the other one
    // the caption's colour.
    const auto light = [&yes, &no](bool on) {
        yes.setColor(on ? kFontOnGold : kCaption);
        no.setColor(on ? kCaption : kFontOnGold);
    };
    light(isOn());
    // The callback outlives this function, so it owns the two functions and copies of left and
    // light. The nodes it refers to are the track and its children.
    track.onTap([&track, &knob, left, light, isOn = std::move(isOn), set = std::move(set)] {
        const bool on = !isOn();
        set(on);
        // The setting is already stored. The track stays disabled for the half second of the
        // slide, so a second tap cannot start another move, and the words change colour when the
        // knob arrives.
        track.setEnabled(false);
        knob.run(sequence({moveTo(0.5s, left + Vec2{on ? 0 : kWay, 0}), call([&track, light, on] {
                               light(on);
                               track.setEnabled(true);
                           })}));
    });
}

void PlayerInfoLayer::addLinks() {
    const Channel& channel = game.channel;
    // Channels abroad get two places to meet whatever keepsPlayersIn() says; the others get one,
    // or none if it holds.
    if (channel.isAbroad()) {
        addMeetingPlace("discord_h.png", "links.communityServer");
        addMeetingPlace("facebook_h.png", "links.communityPage");
    } else if (!channel.keepsPlayersIn()) {
        addMeetingPlace("qq_h.png", "links.communityGroup");
    }
    // One channel goes without this line everywhere, and channel 12 only on Windows.
    if (!channel.is("dodivavizerez") && !(channel.is(12) && game.host.platform == "windows"))
        box.add<Label>(text(channel.keepsPlayersIn() ? "lianxishangdian" : "lianxiwomen"), 16)
            .tinted(kCaption)
            .at(kBox.width / 2 + 50, 58);
}

// The first button stands at x = 350 and the next at 284. The address is a key of the
// configuration, looked up at the tap. The pointer itself is kept, so callers must pass text that
// lasts, as the literals in addLinks() do.
void PlayerInfoLayer::addMeetingPlace(const char* picture, const char* address) {
    auto& button = box.add<Button>(game, ButtonLook{picture}).at(350 - 66 * static_cast<float>(links_++), 58);
    button.named(picture).onTap([this, address] { followLink(*this, game.config.text(address)); });
    button.run(forever(sequence({moveBy(1s, {0, 4}), moveBy(1s, {0, -4})})));
}

// The box is hidden by the call itself, so call this only when a dialog really opens. The returned
// function shows it again, and a second call of that changes nothing.
std::function<void()> PlayerInfoLayer::makeRoom() {
    box.hidden();
    return guard(std::function<void()>([this] { box.hidden(false); }));
}

void PlayerInfoLayer::rename() {
    const auto back = makeRoom();
    auto& dialog = add<RenameLayer>(game, RenameLayer::Price::shown, back);
    // The same function serves both ways out: the dialog gets it for closing, and the handler
    // below calls it after a new name was taken.
    dialog.onRenamed([this, &dialog, back] {
        toast(text("chongmingmingcg"));
        dialog.remove();
        back();
        game.services.reportRename();
    });
}

void PlayerInfoLayer::popLanguage() {
    auto& menu = add<Layer>(game).dim(kDim).named("languages");
    const float from = center().x + 150;
    TouchListener away;
    // A tap that reaches the layer beside the buttons closes the menu.
    away.ended = [&menu](const Touch&) { menu.remove(); };
    menu.setTouch(std::move(away));
    // The plate comes out of the button's side with its two choices.
    const Tween out = moveBy(0.1s, {130, 0});
    menu.add<NineSlice>("fb_bordDi2.png", Size{204, 172}).at(from, center().y).run(out);
    float y = center().y + 36;
    // Each language is named in its own script and not through the texts, so its readers find it
    // whatever is set now. The buttons lie 36 above and 36 below the middle.
    for (const auto& [language, words] : {std::pair{"tw", "繁體中文"}, {"cn", "简体中文"}}) {
        auto& button = menu.add<Button>(game, Plate::other, words).at(from, y).named(language);
        button.run(out);
        button.onTap([this, language = std::string(language)] {
            // The language is set first, so that the scene entered next is built with the new
            // words.
            game.texts.setLanguage(language);
            game.scenes.enterScene("MainScene");
        });
        y -= 72;
    }
}

}  // namespace shanhe
