#include "adventure/TravelLayer.h"

#include "adventure/TravelPicker.h"
#include "adventure/TravelPopup.h"
#include "core/Game.h"
#include "core/Numbers.h"
#include "core/Sounds.h"
#include "net/ServerLink.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "widgets/AboutGameLayer.h"
#include "widgets/CardItem.h"
#include "widgets/RewardPopup.h"
#include "widgets/SideBar.h"

namespace shanhe {
namespace {

constexpr Size kPanel{292, 436};
constexpr float kMiddle = kPanel.width / 2;

}  // namespace

TravelLayer::TravelLayer(Game& game, const LayerArgs& args)
    : Layer(game), callback_(args.callback), tasks_(TravelTask::from(args.data)), panels_(add<Group>().at(center())) {
    named("travel").blocking();
    engine().sound.play(game.sounds.sfx("QieHuan"));
    add<Sprite>("adventure_road.png").at(center()).above(-1);
    auto& hint = add<Sprite>("main_pop_light.png").at(center() + Vec2{0, 212});
    hint.add<Label>(text("yunyoutishi"), 19).tinted(kFontColor).shrunkTo(440).at(hint.box().center());
    addHelpButton(game, *this, "gl_yuny");
    add<SideBar>(game);
    addBackButton(game, *this).onTap([this] {
        const auto close = callback_;
        if (close) close("delete");
    });
    showTasks();
}

void TravelLayer::showTasks() {
    constexpr float kStep = 304, kBelow = 32;
    panels_.removeChildren();
    for (TravelTask& task : tasks_) addTask(task, {kStep * static_cast<float>(task.number - 2), -kBelow});
}

void TravelLayer::addTask(TravelTask& task, Vec2 place) {
    constexpr float kStep = 88;
    auto& panel = panels_.add<NineSlice>("paper_panel.png", kPanel).at(place).named(task.name());
    panel.add<Sprite>("paper_heading.png").scaled(0.76f, 1.2f).at(kMiddle, 402);
    panel.add<Sprite>(wordPicture(task.name())).at(kMiddle, 403);
    const auto cards = task.cards(game);
    float x = kMiddle - kStep * static_cast<float>(cards.size() - 1) / 2;
    for (const CardInfo& card : cards) {
        panel.add<CardItem>(game, CARD_FORCE_LITTLE, shared(card)).scaled(0.72f).at(x, 322);
        x += kStep;
    }
    addTiers(game, panel, task, {kMiddle, 220}, kStep, 0.78f);
    auto& published = panel.add<Label>(join(localDate(task.published).tm_hour, ":00"), 19);
    addCaption(panel, "renwufabushijian", published, 30);
    task.isRunning() ? addCountdown(panel, task) : addOffer(panel, task);
}

void TravelLayer::addCaption(Node& panel, const char* picture, Label& value, float y) {
    panel.add<Sprite>(wordPicture(picture)).at(kMiddle - 48, y);
    value.tinted(kFontOnGold).anchored(0, 0.5f).at(kMiddle + 16, y);
}

Button& TravelLayer::addButton(Node& panel, const char* words, const std::string& look, Vec2 place) {
    return panel
        .add<Button>(game, ButtonLook{look + ".png", look + "_pressed.png", look + "_disabled.png", true, {140, 52}})
        .captioned(wordPicture(words), 1)
        .at(place);
}

void TravelLayer::addCountdown(Node& panel, const TravelTask& task) {
    const auto whole = static_cast<std::int64_t>(game.rules.constant.integer("YUNYOU_WAIT"));
    auto& time = panel.add<Label>("", 19);
    addCaption(panel, "zhixingrenwushijian", time, 148);
    addButton(panel, "yy_wenzi3", "btn_red", {kMiddle - 44, 90}).named("hurry").onTap([this, &task] {
        ask("yunyou#req", task);
    });
    panel.add<Sprite>("icon_yuanbao.png").scaled(0.8f).at(kMiddle + 56, 90);
    auto& price = panel.add<Label>("", 21).tinted(kFontOnGold).anchored(0, 0.5f).at(kMiddle + 78, 90).named("price");
    const auto show = [this, &time, &price, whole, started = task.started] {
        const std::int64_t left = std::clamp<std::int64_t>(started + whole - game.user.ostime(), 0, whole);
        time.setText(clockTime(left));
        price.setText(std::to_string(yunyouparser::hurryPrice(left)));
        return left;
    };
    show();
    panel.every(1s, [this, show, renewed = false]() mutable {
        if (show() == 0 && !renewed) renewed = ask("yunyou#enter");
    });
}

void TravelLayer::addOffer(Node& panel, TravelTask& task) {
    const int hours = game.rules.constant.integer("YUNYOU_WAIT") / 3600;
    addCaption(panel, "zhixingrenwushijian", panel.add<Label>(join(hours, text("xiaoshi")), 19), 148);
    if (task.claimable) {
        addButton(panel, "travel_claim", "btn_gold", {kMiddle, 90}).named("claim").onTap([this, &task] {
            ask("yunyou#req", task);
        });
        return;
    }
    if (!task.claimed)
        panel.add<Label>(text("zanweikaishizhixingrenwu"), 20).tinted(kFontOnGold).faded(0.7f).at(kMiddle, 322);
    addButton(panel, task.claimed ? "yy_wenzi2" : "yy_wenzi1", "btn_red", {kMiddle, 90})
        .named("send")
        .onTap([this, &task] { openTask(task); })
        .setEnabled(task.enabled);
}

void TravelLayer::openTask(TravelTask& task) {
    add<TravelPopup>(
        game, task, [this, &task] { ask("yunyou#start", task); }, [this, &task] { pickCards(task); })
        .above(zorder::kPopup - 1);
}

void TravelLayer::pickCards(TravelTask& task) {
    std::vector<int> away;
    for (const TravelTask& other : tasks_) {
        if (!other.claimed) away.insert(away.end(), other.cids.begin(), other.cids.end());
    }
    add<TravelPicker>(game, task, away, [this, &task] { openTask(task); }).above(zorder::kPopup - 1);
}

void TravelLayer::ask(const char* request, const TravelTask& task) {
    auto data = Value::map({{"index", task.number}});
    if (std::string_view(request) == "yunyou#start")
        data.set("cids", Value::list({task.cids[0], task.cids[1], task.cids[2]}));
    ask(request, std::move(data));
}

bool TravelLayer::ask(const char* request, Value data) {
    if (game.server.isAsking(*this)) return false;
    game.server.ask(*this, request, std::move(data), [this](const Reply& reply) {
        if (reply) take(reply.data());
    });
    return true;
}

void TravelLayer::take(const Value& data) {
    getRewardBigEffect(game, rewardsFrom(data["bonus"]));
    auto tasks = TravelTask::from(data);
    if (tasks.size() != tasks_.size()) return;
    // In their places: a popup may be open for one of them.
    std::ranges::move(tasks, tasks_.begin());
    showTasks();
}

}  // namespace shanhe
