#include "hub/HubLayers.h"

#include <algorithm>
#include <span>

#include "core/Game.h"
#include "ui/Toast.h"

namespace shanhe {
namespace {

constexpr int kPopupOrder = 9;

using Messages = std::span<const std::string_view>;

constexpr std::string_view kFirstRecharge[] = {"shouchong#req"};
constexpr std::string_view kOpeningGift[] = {"kaifulibao#req"};
constexpr std::string_view kLimitedEvents[] = {
    "leichong#enter",   "leichong#req",     "xinleichong#enter",  "xinleichong#req",       "zhou6chong#enter",
    "zhou6chong#req",   "zhou7chong#enter", "zhou7chong#req",     "yuekaleichong#enter",   "yuekaleichong#req",
    "danrichong#enter", "danrichong#req",   "jierichong#enter",   "jierichong#req",        "lian10#enter",
    "lian10#req",       "lian10s#enter",    "lian10s#req",        "zhengshoudouble#enter", "yuanzhengdouble#enter",
    "ttdouble#enter",   "rankdouble#enter", "yunyoudouble#enter", "leixiao#enter",         "leixiao#req",
    "ltbcard#enter",    "ltbskill#enter",   "ltbcard#yuanbaobuy", "ltbskill#yuanbaobuy",   "system"};
constexpr std::string_view kWelfare[] = {
    "yueka#enter",         "yueka#req",           "haohuacheckin#enter", "haohuacheckin#rnd",
    "haohuacheckin#req",   "dengjilibao#enter",   "dengjilibao#req",     "chengzhangjihua#enter",
    "chengzhangjihua#req", "chengzhangjihua#buy", "friendtask#enter",    "friendtask#req",
    "friendtask#invite",   "user#friendinfo",     "yueqian#enter",       "yueqian#req"};
constexpr std::string_view kMainTasks[] = {"maintask#req", "user#settut"};
constexpr std::string_view kTasks[] = {"dialytask#req", "dialytask#boxreq", "medaltask#enter", "medaltask#req"};
constexpr std::string_view kMail[] = {"mail#req"};
constexpr std::string_view kExchange[] = {
    "pvphall#duihuanshangdian",   "pvphall#duihuanshangdianduihuan",   "pvphall#duihuanshangdianrefresh",
    "tt#duihuanshangdian",        "tt#duihuanshangdianduihuan",        "tt#duihuanshangdianrefresh",
    "bangpai#duihuanshangdian",   "bangpai#duihuanshangdianduihuan",   "bangpai#duihuanshangdianrefresh",
    "yuanzheng#duihuanshangdian", "yuanzheng#duihuanshangdianduihuan", "yuanzheng#duihuanshangdianrefresh"};
constexpr std::string_view kRanks[] = {"user#pvprankrank", "bangpai#ranklist", "user#pvptotalwinrank",
                                       "user#zhanlirank", "user#fubenreplayrank"};
constexpr std::string_view kTeachPicker[] = {"tutfubenroom#initok"};

struct Row {
    std::string_view layer;
    /// The reply that opens it; without one the player's tap does.
    std::string_view opener;
    Messages takes{};
};

constexpr Row kRows[] = {
    {"FirstRecLayer", "shouchong#enter", kFirstRecharge},
    {"ActKaiFuGiftLayer", "kaifulibao#enter", kOpeningGift},
    {"ActivityLimitLayer", "activityhome#enter", kLimitedEvents},
    {"ActivityLayer", "", kWelfare},
    {"MainTaskLayer", "maintask#enter", kMainTasks},
    {"TaskLayer", "dialytask#enter", kTasks},
    {"MailLayer", "mail#load", kMail},
    {"ExchangeStoreLayer", "", kExchange},
    {"RankLayer", "", kRanks},
    {"NewTeachLayer", "", kTeachPicker},
    {"TalkingLayer", ""},
};

}  // namespace

HubLayers::HubLayers(Scene& hub, std::function<void(std::string_view, std::string_view)> reported)
    : hub_(hub), reported_(std::move(reported)) {}

void HubLayers::open(std::string_view name, const LayerArgs& args) {
    if (find(name)) return;
    LayerArgs heard = args;
    heard.callback = hub_.guard(std::function([this, name = std::string(name)](std::string_view event) {
        if (event == "delete") return close(name);
        reported_(name, event);
    }));
    Layer* layer = hub_.game.layers.open(hub_.game, name, hub_, heard);
    if (!layer) return showErrorWindow(hub_, hub_.text("zanweikaiqi"));
    layer->setOrder(kPopupOrder);
    open_[std::string(name)] = ink::Ref<Layer>(*layer);
}

Layer* HubLayers::find(std::string_view name) const {
    const auto layer = open_.find(name);
    return layer == open_.end() ? nullptr : layer->second.get();
}

void HubLayers::close(std::string_view name) {
    Layer* layer = find(name);
    if (!layer) return;
    open_.erase(open_.find(name));
    layer->removeSelf();
}

std::string_view HubLayers::openedBy(std::string_view message) {
    const auto* row = std::ranges::find(kRows, message, &Row::opener);
    return row == std::end(kRows) || message.empty() ? std::string_view() : row->layer;
}

bool HubLayers::forward(const ink::Value& message) const {
    const std::string& name = message["name"].str();
    const auto* row = std::ranges::find_if(
        kRows, [&](const Row& row) { return std::ranges::find(row.takes, name) != row.takes.end(); });
    Layer* layer = row == std::end(kRows) ? nullptr : find(row->layer);
    if (layer) layer->onSubMsgRsv(message);
    return layer;
}

}  // namespace shanhe
