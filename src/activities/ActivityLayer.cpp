/*
 * Holds the tables of tabs for two hubs and turns their rows into the tab lists that ActivityFrame
 * shows, each tab with a caption, a request and a factory for its panel. The welfare hub takes its
 * rows from a fixed table; the hub of limited events takes those whose name is found in args.data
 * and puts the publicity pages after them. Both leave out the rows marked hide when the channel
 * sells through a store. The limited hub also listens for purchases and reloads the open page when
 * one is reported.
 */
#include "activities/ActivityLayer.h"

#include <algorithm>

#include "activities/ActMonthCardNode.h"
#include "activities/ActSuperCheckNode.h"
#include "activities/ActTenGiftNode.h"
#include "activities/ActvivePublicityNode.h"
#include "activities/ComboSignMonthNode.h"
#include "activities/FriendApplyNode.h"
#include "activities/LevelGifts.h"
#include "activities/LimitBuyNode.h"
#include "activities/RechargeEventNode.h"
#include "core/Channel.h"
#include "core/Events.h"
#include "core/Game.h"
#include "core/Numbers.h"
#include "core/Texts.h"
#include "player/User.h"

namespace shanhe {
namespace {

using Panel = std::function<std::unique_ptr<Node>(Game&, const Value&)>;

struct Welfare {
    const char* name;
    const char* caption;
    const char* module;
    Panel panel;
    /// Has to do with recharging, which some stores don't want.
    bool hide = false;
    const char* fresh = "";
};

const Welfare kWelfare[] = {
    {"yueqian", "xyueqian", "yueqian", panel<ComboSignMonthNode>},
    {"haohuacheckin", "haohuaqiandao", "haohuacheckin", panel<ActSuperCheckNode>, true},
    {"chengzhangjihua", "chengzhangjihua", "chengzhangjihua", panel<ActGrowUpNode>, true, "chengzhangjihua_xin"},
    {"yueka", "yuekafuli", "yueka", panel<ActMonthCardNode>, true},
    {"dengjilibao", "dengjilibao", "dengjilibao", panel<ActLvlGiftNode>},
    {"friendtask", "haoyouyaoqing", "friendtask", panel<FriendApplyNode>}};

// The closure keeps the bare pointer, so family has to outlive the table; the string literals
// passed below do.
Panel recharge(const char* family) {
    return [family](Game& game, const Value& data) { return std::make_unique<RechargeEventNode>(game, data, family); };
}

// With the kind as a template argument, each instance is a plain function with the signature of
// Panel. The parameter Node hides the class of that name, so the return type has to spell out
// ink::Node.
template <typename Node, auto Kind>
std::unique_ptr<ink::Node> of(Game& game, const Value& data) {
    return std::make_unique<Node>(game, data, Kind);
}

struct Event {
    const char* name;
    const char* caption;
    Panel panel;
    bool hide = false;
    bool golden = false;
};

const Event kEvents[] = {{"xinleichong", "xinleijichongzhi", recharge("xinleichong"), true},
                         {"yuekaleichong", "yuekaleichong", recharge("yuekaleichong"), true},
                         {"danrichong", "danrichongzhi", recharge("danrichong"), true},
                         {"leichong", "leijichongzhi", recharge("leichong"), true},
                         {"leixiao", "leijixiaofei", recharge("leixiao"), true},
                         {"zhou6chong", "zhouliuchongzhi", recharge("zhou6chong"), true},
                         {"zhou7chong", "zhourichongzhi", recharge("zhou7chong"), true},
                         {"lian10", "shilianxiaofei", of<ActTenGiftNode, ActTenGiftNode::Kind::cards>},
                         {"lian10s", "shilianxiaofeis", of<ActTenGiftNode, ActTenGiftNode::Kind::skills>},
                         {"ltbcard", "xianshiwujiang", of<LimitBuyNode, LimitBuyNode::Kind::cards>, false, true},
                         {"ltbskill", "xianshifumo", of<LimitBuyNode, LimitBuyNode::Kind::skills>, false, true}};

struct Page {
    const char* name;
    const char* caption;
};
/// In the order of the publicity pages.
constexpr Page kPages[] = {{"pvpBounds", "paiweisai"},
                           {"pvpFinal", "guanjunzhengba"},
                           {"pvpTrain", "kapaiqiecuo"},
                           {"social", "shequfuli"},
                           {"tt", "ttduijue"}};

}  // namespace

ActivityLayer::ActivityLayer(Game& game, const LayerArgs& args)
    : ActivityFrame(
          game, args,
          [&game] {
              // The list is built while the base class is still waiting for its arguments, so this
              // lambda captures game and not the layer. Rows left out move the later ones up: in a
              // store dengjilibao is page 2 instead of 5, and args.index counts the tabs that
              // remain.
              const bool store = game.channel.sellsThroughStore();
              std::vector<Tab> tabs;
              for (const Welfare& row : kWelfare) {
                  if (store && row.hide) continue;
                  const auto caption = [&game, key = row.caption] {
                      // tm_mon runs from 0 to 11, so January's 0 becomes 1. The month is read at
                      // each call, which lets the caption follow the calendar.
                      const int month = localDate(game.user.ostime()).tm_mon + 1;
                      return game.texts.getLanguage(key, {{"month", month}});
                  };
                  tabs.push_back({row.name, caption, join(row.module, "#enter"), row.panel, row.fresh});
              }
              return tabs;
          }(),
          args.index) {
    named("welfare");
}

ActivityLimitLayer::ActivityLimitLayer(Game& game, const LayerArgs& args)
    : ActivityLimitLayer(game, args, tabsOf(game, args)) {}

// The public constructor delegates here because the list is needed twice, as the frame's tabs and
// to find the first page. It is copied and not moved into the frame: arguments are evaluated in no
// fixed order, and firstOf might find it empty.
ActivityLimitLayer::ActivityLimitLayer(Game& game, const LayerArgs& args, std::vector<Tab> tabs)
    : ActivityFrame(game, args, tabs, firstOf(tabs, args)), events_(game.bus) {
    named("limitedEvents");
    // The goods come with the push; the panel asks for what became of its sums.
    // It names what happened beside its data, so that whoever hears only those would miss it.
    events_.on(event::kData, [this](const Value& event) {
        const Value& message = event["data"];
        if (message["name"].text() != "system" || message["e"].text() != "purchase") return;
        toast(text("goumailingpaichenggong"));
        // The test for an open page has to come first, because showsPublicity looks up the tab at
        // page() - 1. Publicity pages have no request, so there is nothing to reload.
        if (book().page() > 0 && !showsPublicity()) book().reload();
    });
}

std::vector<ActivityFrame::Tab> ActivityLimitLayer::tabsOf(Game& game, const LayerArgs& args) {
    const bool store = game.channel.sellsThroughStore();
    const auto word = [&game](const char* key) { return [&game, key] { return game.texts.getLanguage(key); }; };
    std::vector<Tab> tabs;
    for (const Event& event : kEvents) {
        if (!args.data[Value::Key(event.name)] || (store && event.hide)) continue;
        tabs.push_back({event.name, word(event.caption), join(event.name, "#enter"), event.panel,
                        join(event.name, "_xin"), event.golden});
    }
    int number = 0;
    for (const Page& page : kPages) {
        // Each closure captures its own number, 1 to 5 in the order of kPages, which the node
        // takes as its tag; reordering the table would pair captions with the wrong pages. The
        // empty request is what showsPublicity tests for.
        tabs.push_back(
            {page.name, word(page.caption), "", [number = ++number, close = args.callback](Game& game, const Value&) {
                 return std::make_unique<ActvivePublicityNode>(game, number, close);
             }});
    }
    return tabs;
}

// Gives the page to open, counted from 1. The tab named by kActLimit wins, then the one named by
// limitPub, then the number in idx, with 1 to fall back on. With two events running, "pvpFinal" is
// found at index 3 and gives page 4. A name whose event isn't among the tabs is passed over.
int ActivityLimitLayer::firstOf(const std::vector<Tab>& tabs, const LayerArgs& args) {
    for (const char* field : {"kActLimit", "limitPub"}) {
        const std::string wanted = args.data[field].text();
        const auto tab = std::ranges::find_if(tabs, [&](const Tab& tab) { return wanted == tab.name; });
        if (tab != tabs.end()) return static_cast<int>(tab - tabs.begin()) + 1;
    }
    return args.data["idx"].toInt(1);
}

}  // namespace shanhe
