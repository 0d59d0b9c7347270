/*
 * Runs the army group scene: it asks the server where the player belongs and opens either the list
 * of groups or the pages of his own. load() asks, take() decides between the two, and arrive()
 * follows the scene's parameters once. After that a tap goes through touchList() to ask() or
 * load(), and the answer to show() and openPage(). shown_ is the tab on view and wanted_ the one
 * last asked for; comparing them with a late answer keeps it from replacing a newer page. Pages
 * and popups talk back through hear().
 */
#include "guild/ArmyGroupScene.h"

#include <utility>

#include "core/Game.h"
#include "core/Scenes.h"
#include "guild/GuildDialog.h"
#include "guild/GuildPage.h"
#include "net/ServerLink.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "ui/Features.h"
#include "ui/Notices.h"
#include "ui/Ui.h"
#include "widgets/MainHotNode.h"
#include "widgets/RewardPopup.h"

namespace shanhe {
namespace {

// What a tab needs to be shown. The title is both a text key and the name of the button.
struct Page {
    const char* title;
    /// Empty for one that isn't open yet.
    const char* request;
    // The name under which game.layers opens the page; openPage() also names the node so.
    const char* layer;
};

// Ordered as in Tab, which starts at 1: kDungeon is 3 and finds its entry at kPages[2]. A new page
// must go into the same place in both.
constexpr Page kPages[] = {{"gonghuixinxi", "bangpai#enter", "ArmyMsgNode"},
                           {"gonghuizhan", "", "ArmyFightNode"},
                           {"gonghuifuben", "bangpai#enterfuben", "ArmyFuBenNode"},
                           {"gonghuiyingxiong", "pvpfinal#rank", "ArmyHeroNode"}};
/// Pages that the server may show by itself. It alone opens the war.
constexpr std::pair<const char*, ArmyGroupScene::Tab> kUnasked[] = {{"bangpai#enterhall", ArmyGroupScene::kWar},
                                                                    {"bangpai#enterfuben", ArmyGroupScene::kDungeon}};
/// And what then lies over them.
constexpr std::pair<const char*, const char*> kPopups[] = {{"bangpai#fubenlist", "FuBenList"},
                                                           {"bangpai#getpref", "PrefList"},
                                                           {"bangpai#getfubenconf", "EnemyBoard"},
                                                           {"bangpai#baominglist", "MemList"},
                                                           {"bangpai#bzduizhen", "WarReport"}};
constexpr char kDungeonLock[] = "bangpai_fuben";
constexpr Size kTab{136, 52};
constexpr float kTabX = 82;

}  // namespace

ArmyGroupScene::ArmyGroupScene(Game& game, const Value& params)
    : FeatureScene(game, "ArmyGroupScene", {.background = "banner_page.png"}), params_(params) {}

void ArmyGroupScene::layOut() {
    pages_ = Ref<Node>(add<Group>());
    popups_ = Ref<Node>(add<Group>().named("popups"));
    // exchange() clears the flag as it reads it, so one own change excuses one reload and the next
    // one begins the scene anew.
    game.server.hear(*this, "bangpai#reload", [this](const Value&) {
        if (!std::exchange(ownChange_, false)) enterAnew();
    });
    for (const auto& [reply, tab] : kUnasked) {
        // Without tabs the player is not known to be a member, and a page of a group has nothing
        // to stand on.
        game.server.hear(*this, reply, [this, tab](const Value& data) {
            if (tabs_) show(tab, data);
        });
    }
    for (const auto& [reply, layer] : kPopups) {
        game.server.hear(*this, reply, [this, layer](const Value& data) {
            if (tabs_) openPopup(layer, data);
        });
    }
    load();
}

void ArmyGroupScene::load() {
    // Set before asking, so that an answer still on its way for another tab is dropped in ask().
    wanted_ = kInfo;
    game.server.ask(*this, "bangpai#enter", {}, [this](const Reply& reply) {
        if (reply) return take(reply.data());
        // The tap has already lit the info tab; a refusal gives the light back to the page that
        // still shows.
        light(shown_);
    });
}

// The tabs go along with the membership, and shown_ becomes 0, which is no tab, before the list of
// groups opens.
void ArmyGroupScene::take(const Value& data) {
    if (data["bpid"].integer() <= 0) {
        if (tabs_) tabs_->remove();
        guild_ = {};
        shown_ = 0;
        return openPage("ApplyItem", data);
    }
    guild_ = data["mybpdata"];
    // Must come before addTabs(), which gives the settings button to a leader alone.
    role_ = guild_["_ulist"][Value::Key(std::to_string(game.user.userid))]["role"].toInt();
    if (!tabs_) addTabs();
    arrive(data);
}

// Taking the parameters out leaves params_ empty, so later answers fall through to the plain info
// page. With popid 1, touchList() loads a second time, and that second answer shows the page.
void ArmyGroupScene::arrive(const Value& data) {
    const Value params = std::exchange(params_, {});
    // Takes precedence over popid and bonus, which are then dropped with the other parameters.
    if (params["fightheader"].toInt() == 1) return touchList(kDungeon);
    const int tab = params["popid"].toInt();
    if (tab < kInfo || tab > kSettings) {
        // The player has gone on to another page meanwhile.
        if (wanted_ == kInfo) show(kInfo, data);
        return;
    }
    getRewardBigEffect(game, rewardsFrom(params["bonus"]));
    touchList(tab);
}

void ArmyGroupScene::addTabs() {
    constexpr float kBar = 92, kAbove = 226, kStep = 62;
    tabs_ = Ref<Node>(pages_->add<Group>());
    // At a height of 720 this gives (720 - 92) / 2 + 226 = 540, and the four tabs stand at 540,
    // 478, 416 and 354.
    const float top = (size().height - kBar) / 2 + kAbove;
    // Ends at kHero: chat, store and settings have no page in kPages and no place in buttons_.
    for (int tab = kInfo; tab <= kHero; ++tab) {
        auto& button = tabs_->add<Button>(game, tabLook(kTab)).titled(text(kPages[tab - 1].title), 22);
        button.at(kTabX, top - kStep * static_cast<float>(tab - 1)).named(kPages[tab - 1].title);
        button.onTap([this, tab] { touchList(tab); });
        buttons_[static_cast<std::size_t>(tab - 1)] = Ref<Button>(button);
    }
    addTool("zc_liaotian", {kTabX - 34, top - 266}, kChat);
    addTool("zhuchangjing_dhsc", {kTabX + 36, top - 266}, kStore);
    if (role_ == GuildPage::kLeader) {
        tabs_->add<Button>(game, tabLook(kTab))
            .titled(text("juntuanshezhi"), 22)
            .at(kTabX, top - 346)
            .named("juntuanshezhi")
            .onTap([this] { touchList(kSettings); });
    }
    light(kInfo);

    const bool isLocked = !checkOpenFunc(*this, kDungeonLock, true);
    const auto corner = [this](int tab) { return Ref<Node>(*buttons_[static_cast<std::size_t>(tab - 1)]); };
    tabs_->add<MainHotNode>(
        game,
        std::vector<HotPointEntry>{{"armyShenqing", BadgePlace::plateCorner, corner(kInfo)},
                                   {"armyFuBen", BadgePlace::plateCorner, corner(kDungeon), isLocked},
                                   {"armyHero", BadgePlace::plateCorner, corner(kHero)}},
        std::vector<HotPointEntry>{{"armyFuBen_xin", BadgePlace::plateCorner, corner(kDungeon), isLocked},
                                   {"armyHero_xin", BadgePlace::plateCorner, corner(kHero)}});
}

// One name serves three times: zc_liaotian gives the picture zc_liaotian.png, the caption
// zc_liaotian_wenzi and the name of the button.
void ArmyGroupScene::addTool(const char* picture, Vec2 place, int tab) {
    tabs_->add<Button>(game, ButtonLook{join(picture, ".png")})
        .captioned(wordPicture(join(picture, "_wenzi")), 1, {0, -42})
        .scaled(0.56f)
        .at(place)
        .named(picture)
        .onTap([this, tab] { touchList(tab); });
}

void ArmyGroupScene::light(int tab) {
    if (!tabs_) return;
    // The lit tab is the disabled one, so it can't be tapped again. With 0, as after a refusal
    // before any page has shown, all four are enabled.
    for (int one = kInfo; one <= kHero; ++one) buttons_[static_cast<std::size_t>(one - 1)]->setEnabled(one != tab);
    if (checkOpenFunc(*this, kDungeonLock, true)) return;
    // Must follow the loop, which has just enabled the dungeon like the others. While it is
    // locked, it shows the level it needs and stays disabled.
    Button& dungeon = *buttons_[kDungeon - 1];
    dungeon.setLook(plateLook(Plate::other, kTab));
    dungeon.titled(text("xjijiesuo", {{"lvl", game.rules.constant.fun_lock(kDungeonLock).value_or(0)}}), 20);
    dungeon.setEnabled(false);
}

// War, chat, store and settings return before light(), since they leave the page beneath as it is.
void ArmyGroupScene::touchList(int tab) {
    if (tab == kWar) return createAssertExcept(game);
    if (tab == kChat) return openLayer("TalkingLayer", 3);
    if (tab == kStore) return openLayer("ExchangeStoreLayer", 3);
    if (tab == kSettings) {
        // Asked again although only a leader has the button, because popid can lead here as well.
        if (role_ == GuildPage::kLeader)
            popupsOf(*this).add<GuildDialog>(
                game, guild_, [this] { enterAnew(); }, icon_);
        return;
    }
    light(tab);
    // The locked button can't be tapped, but fightheader, popid and the event "changed" come here
    // without it.
    if (tab == kDungeon && !checkOpenFunc(*this, kDungeonLock)) return;
    // The info page goes through load(), so that take() can notice when the player no longer
    // belongs to the group.
    if (tab == kInfo) return load();
    ask(tab);
}

// Tapping the dungeon and then the heroes sets wanted_ to 3 and then to 4, so the dungeon's answer
// finds 4 and is dropped, even if it comes last.
void ArmyGroupScene::ask(int tab) {
    wanted_ = tab;
    game.server.ask(*this, kPages[tab - 1].request, {}, [this, tab](const Reply& reply) {
        // The player has gone on to another page meanwhile.
        if (wanted_ != tab || !tabs_) return;
        if (reply) return show(tab, reply.data());
        light(shown_);
    });
}

void ArmyGroupScene::show(int tab, Value data) {
    light(tab);
    // wanted_ is set too, because the server may show a page unasked; an answer awaited for
    // another tab must not replace it afterwards.
    shown_ = wanted_ = tab;
    // Not each answer carries the group, so the last one known is kept and handed to the page that
    // opens.
    if (data.has("mybpdata")) guild_ = data["mybpdata"];
    openPage(kPages[tab - 1].layer, data.set("mybpdata", guild_).set("role", role_));
}

// The old page and what lies over it go first. page_ stays empty if the new one can't be opened,
// and openLayer() reads that when its layer closes.
void ArmyGroupScene::openPage(const char* layer, Value data) {
    if (page_) page_->remove();
    popups_->removeChildren();
    page_ = nullptr;
    Layer* page = game.layers.open(
        game, layer, *pages_,
        {.data = std::move(data), .callback = guard(std::function([this](std::string_view event) { hear(event); }))});
    if (!page) return toast(text("zanweikaiqi"));
    // Below the tabs, which share the parent pages_ and must stay in reach of a tap.
    page->named(layer).above(-1);
    page_ = Ref<Layer>(*page);
}

// Lies over the current page and leaves shown_ and wanted_ alone; the next openPage() clears
// popups_.
void ArmyGroupScene::openPopup(const char* layer, Value data) {
    game.layers.open(game, layer, popupsOf(*this),
                     {.data = data.set("mybpdata", guild_),
                      .callback = guard(std::function([this](std::string_view event) { hear(event); }))});
}

void ArmyGroupScene::openLayer(const char* layer, int index) {
    // One such layer at a time: a second tap while it is open does nothing.
    if (layer_) return;
    LayerArgs args{.data = {}, .index = index};
    args.callback = guard(std::function([this](std::string_view event) {
        // Who came for the store alone finds his group behind it.
        if (event == "delete" && !page_ && tabs_) load();
    }));
    // Its parent is the scene and not popups_, so it stays open when the page beneath changes.
    if (Layer* opened = game.layers.open(game, layer, *this, args)) layer_ = Ref<Layer>(opened->above(kOverPages));
}

// While the heroes are awaited, "enter" is passed over, since wanted_ is 4 and a request is under
// way. Once nothing is being asked, it loads the info page from any tab.
void ArmyGroupScene::hear(std::string_view event) {
    // Whoever is on his way to another page isn't called back.
    if (event == "enter" && (wanted_ == kInfo || !game.server.isAsking(*this))) load();
    if (event == "reenter") enterAnew();
    // Must arrive before the server's echo, or the reload would begin the scene anew. If the wish
    // is refused and no reload has come, the flag is still set and "nochange" merely clears it.
    if (event == "ownchange") ownChange_ = true;
    // A refused wish has no echo: what was passed over meanwhile was news, such as that he was sent away.
    if (event == "nochange" && !std::exchange(ownChange_, false)) enterAnew();
    if (event == "changed") touchList(kDungeon);
}

// Enters the same scene by its own name and passes no parameters on, so a reward or a starting tab
// isn't repeated.
void ArmyGroupScene::enterAnew() {
    game.scenes.enterScene(name());
}

}  // namespace shanhe
