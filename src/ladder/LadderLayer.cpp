/*
 * Keeps the ladder's state in one Value, ladder_, and draws the list, the standing, the summit,
 * the chests and the gift from it. load() asks the server for the whole state and take() replaces
 * it and redraws; smaller replies go through patch(), which overwrites single fields before the
 * part concerned is shown again. The tool buttons and the index given at opening meet in use(),
 * where the best ranks and buying wait until the state has come. Challenges end in attack(), which
 * lets one fight begin at a time.
 */
#include "ladder/LadderLayer.h"

#include <algorithm>

#include "core/Game.h"
#include "ladder/BestRanks.h"
#include "ladder/DefenceReports.h"
#include "ladder/Standing.h"
#include "net/ServerLink.h"
#include "nodes/Particles.h"
#include "player/Accounts.h"
#include "player/Force.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "ui/Dialog.h"
#include "ui/NewDay.h"
#include "ui/Ui.h"
#include "ways/Fight.h"
#include "widgets/ChestBar.h"
#include "widgets/MainHotNode.h"
#include "widgets/PlayerSheet.h"
#include "widgets/RewardPopup.h"
#include "widgets/RewardTable.h"

namespace shanhe {
namespace {

// The x shared by the mountain picture, the three best and the player's standing.
constexpr float kPath = 390;

}  // namespace

LadderLayer::LadderLayer(Game& game, const LayerArgs& args)
    : ToolPage(
          game, "gl_tianti", reported("天梯"), [args] { args.report("delete"); }, "ladder_page.png"),
      rivals_{[this](const Value& who) { askWho(who, true); }, [this](const Value& who) { challenge(who); }},
      list_(add<TableView>(Size{LadderRow::kSize.width, size().height - 172})),
      standing_(add<Standing>(
          game, [this] { showSelf(); }, [this] { use(kBuy); })),
      best_(add<Group>()),
      chests_(add<ChestBar>(
          *this,
          ChestBar::Look{
              .rows = game.rules.table("ttbonus")["liansheng"], .unit = "chest_ci", .claim = "tt#reqliansheng"},
          [this](const Value& data) {
              // Only this field is taken over from the chest bar's reply; showTries() then draws
              // the bar from it.
              patch(data, {"lianshengreqs"});
              showTries();
          })) {
    named("ladder");
    add<Sprite>("datubiao_tianti.png").scaled(0.86f).at(kPath, size().height / 2 + 66).above(-1);
    addTools({{"ladder_daily", [this] { use(kDailyRewards); }},
              {"ladder_best", [this] { use(kBestRanks); }},
              {"ladder_reports", [this] { use(kReports); }},
              {"ladder_renew", [this] { use(kRenew); }},
              store(2)});
    // addTools() has to come first, since the hot point hangs on the button named "ladder_best",
    // which is looked up here.
    add<MainHotNode>(
        game, std::vector<HotPointEntry>{{"ladderRank", BadgePlace::roundButton, Ref<Node>(child("ladder_best"))}});
    list_.at(size().width - 216, list_.size().height / 2 + 22).cellSize(LadderRow::kSize);
    list_.cellCount([this] { return static_cast<int>(entrants_.size()); });
    // The table counts its cells from 1 and entrants_ from 0, so cell 1 shows entrants_[0].
    list_.onCell<LadderRow>(
        [this](LadderRow& row, int index) { row.show(entrants_[static_cast<std::size_t>(index - 1)]); }, game, rivals_);
    standing_.at(kPath, 204);
    chests_.at(ChestBar::kSize.width / 2 + 16, ChestBar::kSize.height / 2 + 12);
    // load() hasn't run yet and ladder_ is nil, so an index of kBestRanks or kBuy does nothing
    // here.
    use(args.index);
    if (!args.data.text().empty()) createAlertlayer(*this, args.data.text());
    load();
    // The counts in ladder_ are those of one day, so a new day asks for them again.
    onNewDay(game, *this, [this] { load(); });
}

// Runs a control by its number, whether it comes from a button or from whoever opened the page. A
// number outside the enum, such as 0 or the skipped 5, does nothing.
void LadderLayer::use(int control) {
    const Value& bonuses = game.rules.table("ttbonus");
    if (control == kDailyRewards) {
        open<RewardTable>(text("tiantijiangli"),
                          std::vector<RewardTable::Page>{{{}, text("meiri18d"), bonuses["bonus"], "dixming"}});
    } else if (control == kBestRanks && !ladder_.isNil()) {
        // The popup gets the claims as they stand at opening. claim() updates them in ladder_,
        // where the next opening reads them.
        open<BestRanks>(ladder_["toprankreqs"], safe([this](int row) {
                            claim("tt#reqtoprank", Value::map({{"index", row}}));
                        }));
    } else if (control == kReports) {
        askForReports();
    } else if (control == kBuy && !ladder_.isNil()) {
        buy();
    } else if (control == kRenew) {
        load();
    } else if (control == kStore) {
        store(2).tapped();
    }
}

void LadderLayer::load() {
    // What is there already can be read meanwhile.
    const bool covers = ladder_.isNil();
    // Only a load without earlier state covers the page. The flag is captured because ladder_ may
    // have changed by the time the reply comes.
    if (covers) showModalLayerBlack(game, true);
    askOnce("tt#enter", {}, [this, covers](const Reply& reply) {
        // Uncovered before the reply is checked, so a failed request doesn't leave the page
        // blocked. ladder_ then keeps what it had.
        if (covers) showModalLayerBlack(game, false);
        if (reply) take(reply.data());
    });
}

// entrants_ is the sorted copy from which the list's callbacks read, so it has to be complete
// before reloadData().
void LadderLayer::take(const Value& ladder) {
    ladder_ = ladder;
    entrants_.clear();
    ladder["enemy"].each([this](const Value::Key&, const Value& entrant) { entrants_.push_back(entrant); });
    // The smallest rank number comes first: 12, 7, 9 become 7, 9, 12. Equal ranks keep the order
    // in which each() gave them.
    std::ranges::stable_sort(entrants_, {}, [](const Value& entrant) { return entrant["rank"].integer(); });
    list_.reloadData();
    showTries();
    showBest();
    showGift();
}

// A named field that the reply lacks keeps its old value. Nothing is drawn here; the caller shows
// the changed part afterwards.
void LadderLayer::patch(const Value& data, std::initializer_list<const char*> fields) {
    for (const char* field : fields) {
        if (data.has(field)) ladder_.set(field, data[field]);
    }
}

void LadderLayer::showTries() {
    standing_.show(ladder_);
    // Tries fought are those given plus those bought, less those left. With TT_INIT_COUNT at 10, 2
    // bought and 5 left, that is 2 + 10 - 5 = 7.
    const int fought =
        ladder_["buycount"].toInt() + game.rules.constant.integer("TT_INIT_COUNT") - ladder_["remaincount"].toInt();
    chests_.show(fought, ladder_["lianshengreqs"], text("ladder_fought", {{"count", fought}}));
}

void LadderLayer::showBest() {
    constexpr const char* kCrowns[] = {"phb_jin.png", "phb_yin.png", "phb_tong.png"};
    constexpr Vec2 kPlaces[] = {{0, 128}, {-112, 34}, {112, 34}};
    // Shown for a lord whose zhanli is missing.
    constexpr int kUnknownPower = 999;
    best_.setPosition({kPath, size().height / 2 + 32});
    // This runs after each take(), so the old heads go first or they would pile up.
    best_.removeChildren();
    for (std::size_t i = 0; i < std::size(kPlaces); ++i) {
        // top3 counts from 1: i = 0 reads top3[1] and gets the first crown and the highest place.
        // A missing lord leaves his place empty.
        const Value& lord = ladder_["top3"][static_cast<int>(i) + 1];
        if (lord.isNil()) continue;
        const bool isSelf = lord["uid"].text() == std::to_string(game.user.userid);
        auto& place = best_.add<Group>().at(kPlaces[i]);
        if (isSelf) {
            auto& glow = place.add<Sprite>("glow.png").glowing();
            glow.run(forever(sequence({fadeTo(0.5s, 0.4f), fadeTo(0.5s, 1)})));
        }
        // `lord` is a reference into ladder_, so the tap captures a copy that outlasts the next
        // take().
        addLadderHead(game, place, lord, [this, lord] { askWho(lord, false); }).setScale(0.7f);
        place.add<Sprite>(kCrowns[i]).scaled(0.66f).at(0, 46);
        place.add<NineSlice>("stone_field.png", Size{136, 46}).at(0, -56);
        place.add<Label>(nameOnLadder(game, lord), 17).tinted(kFontColor).shrunkTo(124).at(0, -47);
        place.add<Label>(join(text("zhanli"), " ", lord["zhanli"].toInt(kUnknownPower)), 15)
            .tinted({255, 214, 120})
            .at(0, -66);
    }
}

void LadderLayer::showGift() {
    // A filled gift_ means that the button exists, so a renewed load doesn't add a second one.
    if (gift_ || !ladder_["canboxreq"]) return;
    auto& gift = add<Button>(game, ButtonLook{"res_baoxiangman.png"}).at(104, 232).named("gift");
    gift.add<Particles>("campaign_chest.plist").at(gift.box().center());
    gift.onTap([this] { claim("tt#boxreq", {}); });
    // The two moves cancel out, 12 up and 12 down, so the chest doesn't drift however long it
    // bounces.
    gift.run(forever(sequence({moveBy(0.4s, {0, 12}), moveBy(1s, {0, -12}).ease(bounceOut)})));
    gift_ = Ref<Node>(gift);
}

void LadderLayer::buy() {
    // Taken from Standing, so the question names the same price as the panel.
    const auto price = Standing::price(game, ladder_);
    createSureOrCancellayer(*this, text("quedingxiaohaoyuanbaoma1", {{"yuanbao", price}}), [this](Answer answer) {
        if (answer != Answer::ok) return;
        askOnce("tt#buy", {}, [this](const Reply& reply) {
            if (!reply) return;
            // Both fields are needed: the count of tries fought rests on the two together, and the
            // next price on buycount.
            patch(reply.data(), {"remaincount", "buycount"});
            showTries();
        });
    });
}

void LadderLayer::askForReports() {
    askOnce("tt#zhanbao", {}, [this](const Reply& reply) {
        if (!reply) return;
        if (reply.data()["history"].empty()) return toast(text("tiantifangshouzhanbao"));
        // A fight from a report goes straight to attack(), without the look at remaincount that
        // challenge() takes.
        open<DefenceReports>(reply.data()["history"],
                             LadderRow::Taps{safe([this](const Value& who) { askWho(who, false); }),
                                             safe([this](const Value& who) { attack(who); })});
    });
}

void LadderLayer::claim(const char* request, Value data) {
    claimReward(*this, request, std::move(data), [this](const Value& reply) {
        patch(reply, {"toprankreqs"});
        // The gift button exists only once showGift() has made it, and a reply without canboxreq
        // leaves it as it is.
        if (gift_ && reply.has("canboxreq")) gift_->setVisible(static_cast<bool>(reply["canboxreq"]));
    });
}

void LadderLayer::askWho(const Value& entrant, bool challenges) {
    auto who = Value::map({{"rank", entrant["rank"]}});
    for (const char* field : {"uid", "serverid"}) who.set(field, entrant[field]);
    askOnce("user#ttinfo", std::move(who), [this, entrant, challenges](const Reply& reply) {
        const Value& player = reply.data()["uinfo"];
        // A failed reply, or one whose uinfo isn't a table, opens no sheet.
        if (!reply || !player.isTable()) return;
        auto& sheet = open<ShowEachPlayerInfoLayer>(player, game.force.showing(player["force"]["force"]), true,
                                                    challenges ? 52.0f : 0.0f);
        if (!challenges) return;
        // This button goes through challenge(), so a player without tries is told so instead of
        // starting a fight.
        sheet.bg()
            .add<Button>(game, Plate::main, text("tiaozhan"))
            .at(sheet.bg().size().width - 128, 46)
            .named("challenge")
            .onTap(safe([this, entrant] { challenge(entrant); }));
    });
}

// Builds the player's own record from what is known locally, in the shape the sheet reads, so no
// request is needed. Only the rank comes from ladder_.
void LadderLayer::showSelf() {
    const auto& user = game.user;
    const auto hero = Value::map({{"id", user.avatar},
                                  {"lvl", user.lvl},
                                  {"nickname", user.nickname},
                                  {"vip", user.vip},
                                  {"serverid", game.accounts.userInfoLast().serverId}});
    open<ShowEachPlayerInfoLayer>(Value::map({{"force", Value::map({{"hero", hero}})}, {"ttrank", ladder_["myrank"]}}),
                                  game.force);
}

void LadderLayer::challenge(const Value& entrant) {
    if (ladder_["remaincount"].toInt() <= 0) return toast(text("qingxianbuchongtiaozcs"));
    attack(entrant);
}

void LadderLayer::attack(const Value& entrant) {
    // exchange() hands back the old value while setting the new one: the first call goes on, and a
    // second before the reply returns here.
    if (std::exchange(attacking_, true)) return;
    // Nobody leaves, or begins another fight, on the way into this one.
    showModalLayer(game, true);
    game.server.ask(
        *this, "tt#start", Value::map({{"uid", entrant["uid"]}, {"rank", entrant["rank"]}}),
        [this](const Reply& reply) {
            // The flag and the cover are undone before the reply is checked, so a refused start
            // leaves the page usable.
            attacking_ = false;
            showModalLayer(game, false);
            if (!reply) return;
            // The reply is const, so its message goes into a local before msgheader is set.
            Value room = reply.message;
            goFight(game, room.set("msgheader", "ttroom"), "AdventureScene");
        },
        "ttroom#initok");
}

}  // namespace shanhe
