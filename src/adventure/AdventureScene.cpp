#include "adventure/AdventureScene.h"

#include <algorithm>

#include "adventure/HallEntry.h"
#include "core/Game.h"
#include "core/Switches.h"
#include "net/ServerLink.h"
#include "player/TutorialConf.h"
#include "rules/Rules.h"
#include "ui/Dialog.h"
#include "ui/Features.h"
#include "widgets/MainHotNode.h"
#include "widgets/RewardPopup.h"

namespace shanhe {
namespace {

/// By their numbers.
constexpr HallPlace kPlaces[] = {
    {"lingqutili", "datubiao_tililingqu.png", "", "", "GetPowerLayer", {-352, 80}},
    {"zhegnshou", "datubiao_zhengshou.png", "", "", "GetCoinLayer", {-180, -114}},
    {"yunyou", "datubiao_yunyou.png", "datubiao_yunyouhui.png", "qiyu_yunyou", "TravelLayer", {352, 80}},
    {"tianti", "datubiao_tianti.png", "datubiao_tiantihui.png", "tt_open", "LadderLayer", {0, 80}},
    {"huarongdao", "datubiao_huarong.png", "datubiao_huarongdaohui.png", "qiyu_yuanzheng", "HuaRongLayer", {180, -114}},
};

constexpr char kLadderLesson[] = "lvlup_8";

const HallPlace& placeOf(int door) {
    return kPlaces[door - 1];
}

}  // namespace

AdventureScene::AdventureScene(Game& game, const Value& params)
    : FeatureScene(game, "AdventureScene", {.background = "adventure_hall.png"}), params_(params) {}

void AdventureScene::layOut() {
    hall_ = &add<Group>().at(center());
    showModalLayer(game, true);
    // Also without an answer the player finds his way back from here.
    game.server.ask(*this, "qiyuhall#enter", {}, [this](const Reply& reply) {
        showModalLayer(game, false);
        // A late one finds them there.
        if (doors_.empty()) showDoors(std::max<std::int64_t>(0, reply.data()["begintime"].integer()));
    });
}

void AdventureScene::onTutEventHandler(const Value& event) {
    Value next = event;
    // Whatever else waits is taught elsewhere.
    if (event.has("tut") && game.tutorialconf.offers(kLadderLesson)) next.child("tut").set("name", kLadderLesson);
    FeatureScene::onTutEventHandler(next);
}

void AdventureScene::showDoors(std::int64_t expeditionBegins) {
    for (int door = kStamina; door <= kExpedition; ++door) {
        const HallPlace& place = placeOf(door);
        doors_[door] = &hall_->add<HallEntry>(game, place, [this, door] { open(door); });
        if (*place.feature && !checkOpenFunc(*this, place.feature, true))
            doors_[door]->lock(game.rules.constant.fun_lock(place.feature).value_or(0));
    }
    doors_.at(kExpedition)->waitUntil(expeditionBegins);

    const std::string room = params_["fightheader"].text();
    const int asked = room == "yuanzheng" ? kExpedition : room == "ttroom" ? kLadder : params_["fightheader"].toInt();
    // The ladder's lesson begins at its door.
    const bool isTaught = game.switches.newTeach && game.tutorialconf.offers(kLadderLesson);
    if (asked != kLadder || !isTaught) open(asked);
    addBadges();
    showReward();
}

void AdventureScene::addBadges() {
    const auto at = [this](int door) { return Ref<Node>(doors_.at(door)->sign()); };
    hall_->add<MainHotNode>(game,
                            std::vector<HotPointEntry>{{"tili", BadgePlace::plateCorner, at(kStamina)},
                                                       {"zhengshou", BadgePlace::plateCorner, at(kLevy)},
                                                       {"yunyou", BadgePlace::plateCorner, at(kTravel)},
                                                       {"tianti", BadgePlace::plateCorner, at(kLadder)},
                                                       {"huarongdao", BadgePlace::plateCorner, at(kExpedition)}},
                            std::vector<HotPointEntry>{{"yunyou_xin", BadgePlace::plateCorner, at(kTravel)},
                                                       {"tianti_xin", BadgePlace::plateCorner, at(kLadder)},
                                                       {"huarongdao_xin", BadgePlace::plateCorner, at(kExpedition)}});
}

void AdventureScene::open(int door) {
    if (door < kStamina || door > kExpedition || layers_[door]) return;
    const HallPlace& place = placeOf(door);
    if (*place.feature && !checkOpenFunc(*this, place.feature)) return;
    if (door == kExpedition && doors_.at(door)->waits()) return toast(text("huarongdaoweidao"));
    if (door == kTravel) {
        return askOnce("yunyou#enter", {}, [this](const Reply& reply) {
            // Another door may have been opened meanwhile.
            const bool isElsewhere =
                std::ranges::any_of(layers_, [](const auto& one) { return static_cast<bool>(one.second); });
            if (reply && !isElsewhere && reply.data().has("conds")) openLayer(kTravel, {.data = reply.data()});
        });
    }
    const bool wantsMore = door == kLadder || door == kExpedition;
    openLayer(door, {.data = door == kLadder ? params_["resultdata"]["errMsg"] : Value(),
                     .index = wantsMore ? params_["idx"].toInt() : 0});
}

void AdventureScene::openLayer(int door, LayerArgs args) {
    args.callback = guard(std::function([this, door](std::string_view event) {
        if (event != "delete" || (door != kLadder && door != kExpedition)) return;
        params_.remove("idx");
        params_.remove("resultdata");
    }));
    Layer* layer = game.layers.open(game, placeOf(door).layer, *this, args);
    if (!layer) return toast(text("zanweikaiqi"));
    layers_[door] = Ref<Layer>(*layer);
}

void AdventureScene::showReward() {
    const RewardList bonus = rewardsFrom(params_["resultdata"]["bonus"]);
    // The ladder's battles may earn no coins.
    const bool isEmpty = !bonus.empty() && bonus.front().kind == "ttbi" && bonus.front().count == 0;
    if (!isEmpty) getRewardBigEffect(game, bonus);
    if (params_.has("resultdata")) params_.child("resultdata").remove("bonus");
}

}  // namespace shanhe
