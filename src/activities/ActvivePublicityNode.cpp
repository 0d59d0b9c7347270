/*
 * Shows one publicity page, picked by a tag from 1 to 5: its picture, a sample of its rewards, and
 * buttons that lead to the mode. Both constructors end up in build; the one that takes LayerArgs
 * adds a dimmed frame and goes away when a tap lands outside the page. The hero, the community
 * icon and the main button all call go, which checks whether the way is open before it enters a
 * scene or follows a link. Channels that keep players in get fewer of these ways.
 */
#include "activities/ActvivePublicityNode.h"

#include "core/Channel.h"
#include "core/Config.h"
#include "core/Game.h"
#include "core/Host.h"
#include "core/Scenes.h"
#include "rules/Rules.h"
#include "ui/Links.h"
#include "ways/Publicity.h"
#include "widgets/Avatar.h"
#include "widgets/RewardRow.h"

namespace shanhe {
namespace {

constexpr int kFinal = 2, kCommunity = 4, kLadder = 5;
constexpr Size kPage{780, 400};
/// Where everything begins.
constexpr float kLeft = 40;
/// Who stands for these pages.
constexpr int kChampion = 37, kClimber = 23;

struct Mode {
    const char* picture;
    const char* rewards;
};
// Entry tag - 1 belongs to the tag, so the order has to agree with kFinal, kCommunity and kLadder
// and with the cases of rewardsOf.
constexpr Mode kModes[] = {{"paiweisai", "paiweijiangli"},
                           {"qunxiongzhulu", "saishijiangli"},
                           {"qiecuosai", "duijuejiangli"},
                           {"shequfuli", "shequjiangli"},
                           {"tiantiduijue", "duijuejiangli"}};

// Tags 1 and 2 show the first entry of their bonus table, so they follow the rules; the others
// have fixed lists that must be changed here. The ladder, tag 5, is served by default.
RewardList rewardsOf(const Rules& rules, int tag) {
    switch (tag) {
        case 1: return rewardsFrom(rules.table("pvprankbonus")["toprankbonus"][1]["bonus"]);
        case kFinal: return rewardsFrom(rules.table("pvpfinalbonus")["finalbonus"][1]["bonus"]);
        case 3:
            return {{.kind = "yuanbao", .count = 480},
                    {.kind = "kaquan", .count = 10},
                    {.kind = "jinengquan", .count = 10}};
        case kCommunity: return {{.kind = "yuanbao", .count = 300}, {.kind = "kaquan", .count = 10}};
        default:
            return {{.kind = "yuanbao", .count = 120},
                    {.kind = "hun", .id = 28, .count = 3},
                    {.kind = "ttbi", .count = 450}};
    }
}

}  // namespace

ActvivePublicityNode::ActvivePublicityNode(Game& game, int tag, std::function<void(std::string_view)>) : Layer(game) {
    sized(kPage).anchored(0.5f, 0.5f);
    build(tag);
}

ActvivePublicityNode::ActvivePublicityNode(Game& game, const LayerArgs& args) : Layer(game) {
    named("publicity").dim(kDim);
    add<NineSlice>("feast_panel.png", Size{kPage.width + 28, kPage.height + 28}).at(center());
    // build indexes kModes with tag - 1 and checks nothing, so a tag from outside is brought into
    // range first: 0 becomes 1 and 9 becomes 5. It also sets page_, which the touch handler below
    // needs.
    build(std::clamp(args.data["tag"].toInt(1), 1, static_cast<int>(std::size(kModes))));
    TouchListener away;
    away.ended = [this](const Touch& touch) {
        constexpr float kStray = 5;
        const Vec2 way = touch.moved();
        if (std::abs(way.x) < kStray && std::abs(way.y) < kStray && !page_->hit(touch.place)) remove();
    };
    setTouch(std::move(away));
}

void ActvivePublicityNode::build(int tag) {
    const Mode& mode = kModes[tag - 1];
    const bool hall = tag == kCommunity && game.channel.is(12) && game.host.platform == "windows";
    auto& page = add<Sprite>(wordPicture(hall ? "shequfuli_360" : mode.picture)).at(box().center());
    page_ = &page;
    if (tag == 1 || tag == kLadder) {
        page.add<Label>(text("xuanchuanshijian"), 17).tinted({222, 196, 150}).anchored(0, 0.5f).at(kLeft, 268);
    }
    page.add<Label>(text(mode.rewards) + ":", 20).tinted({255, 222, 140}).anchored(0, 0.5f).at(kLeft, 214);
    addRewardRow(game, page, rewardsOf(game.rules, tag), {.place = {kLeft - 5, 148}, .scale = 0.72f});

    const bool store = game.channel.keepsPlayersIn();
    // These two pages show a large card that is itself a button and does the same as the main one.
    // For the ladder its touch is switched off where the channel keeps players in, so the card
    // stays as a picture; for the final it keeps working.
    if (tag == kFinal || tag == kLadder) {
        constexpr Size kHero{236, 330};
        auto& hero = page.add<Button>(game, ButtonLook{.size = kHero}).anchored(0.5f, 0).at(628, 35);
        addFramedCard(game, hero, tag == kFinal ? kChampion : kClimber, kHero, hero.box().center());
        hero.named("hero").onTap([this, tag] { go(tag); });
        if (tag == kFinal) hero.run(breathing(0.91f, 1, 0.6s));
        // The stores want no way to the ladder here.
        hero.setTouchEnabled(tag == kFinal || !store);
    }
    // Neither the community icon nor the main button is built past this point, which leaves the
    // final's card as the one way out of these pages on such a channel.
    if (store) return;
    if (tag == kCommunity) {
        // The same test picks the link in go; change both together, or the icon will promise one
        // community and open another.
        const bool server = game.channel.isAbroad();
        auto& icon = page.add<Button>(game, ButtonLook{server ? "discord_main.png" : "qqgroup_main.png"});
        icon.at(640, 220).named("communityIcon").onTap([this] { go(kCommunity); }).run(breathing(1, 1.1f, 0.6s));
    }
    auto& button = page.add<Button>(game, Plate::main, text(tag == kCommunity ? "jiarushequ" : "qianwang"));
    // The lock sits 8 inside the button's upper right corner. The community page has none, as it
    // leads to a link and not to a feature of the game.
    if (tag != kCommunity)
        addLock(*this, button, Vec2{button.size().width - 8, button.size().height - 8}, publicFeature(tag));
    button.at(kLeft + button.size().width / 2, 56)
        .named("go")
        .onTap([this, tag] { go(tag); })
        .run(breathing(0.9f, 1, 0.6s));
}

void ActvivePublicityNode::go(int tag) {
    // Every button comes through here, so this one check covers the card, the icon and the main
    // button alike.
    if (!mayFollow(*this, tag, false)) return;
    if (tag == kCommunity) {
        const bool server = game.channel.isAbroad();
        followLink(*this, game.config.text(server ? "links.communityServer" : "links.communityGroup"));
    } else if (tag == kLadder) {
        game.scenes.enterScene("AdventureScene", Value::map({{"fightheader", 4}}));
    } else {
        // Tags 1 to 3 are left, and the arena gets the tag itself as the page to show.
        game.scenes.enterScene("ArenaScene", Value::map({{"idxPvp", tag}}));
    }
}

}  // namespace shanhe
