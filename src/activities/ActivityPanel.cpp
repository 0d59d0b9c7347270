/*
 * Supplies the parts that the activity panels share: the board beside a list, the line with the
 * period, breathing buttons that lead elsewhere, and the claiming of rewards. The panel keeps the
 * server's state in content_, and claim replaces it before the derived panel's redraw runs, so
 * redraw can read everything from there.
 */
#include "activities/ActivityPanel.h"

#include "core/Channel.h"
#include "core/Game.h"
#include "core/Numbers.h"
#include "core/SceneStack.h"
#include "widgets/RewardPopup.h"

namespace shanhe {

ActivityPanel::ActivityPanel(Game& game, const Value& data) : Layer(game), content_(data) {
    sized(kPanel).anchored(0.5f, 0.5f).named("activityPanel");
}

Sprite& ActivityPanel::addBoard(const char* picture, Node& list) {
    // With its anchor in the middle, a list 568 wide gets its centre at 496 and spans 212 to 780;
    // the picture is centred in the 212 left over, less 2.
    list.setPosition({kPanel.width - kBesideBoard.width / 2, kPanel.height / 2});
    return add<Sprite>(picture).at((kPanel.width - kBesideBoard.width) / 2 - 2, kPanel.height / 2);
}

Label& ActivityPanel::addPeriod(Vec2 place) {
    auto& label = add<Label>(periodText(*this, content_["starttime"], content_["endtime"]), 17);
    return label.tinted({222, 196, 150}).anchored(0, 0.5f).at(place);
}

Button& ActivityPanel::addWay(const std::string& caption, Vec2 place, std::function<void()> tapped) {
    auto& button = add<Button>(game, Plate::main, caption).at(place).onTap(std::move(tapped));
    button.run(breathing(0.74f, 0.82f));
    return button;
}

void ActivityPanel::addRechargeWay(Vec2 place) {
    if (game.channel.sellsThroughStore()) return;
    addWay(text("qianwangchongzhi"), place, [this] { leaveFor("RechargeScene"); }).named("recharge");
}

void ActivityPanel::leaveFor(const char* scene, const Value& params) {
    game.backStack.leaveFor(scene, params);
}

void ActivityPanel::claim(const std::string& request, Value data, std::function<void()> redraw) {
    // The answer comes after this method has returned, so the closure owns redraw instead of
    // referring to the parameter.
    claimReward(*this, request, std::move(data), [this, redraw = std::move(redraw)](const Value& state) {
        content_ = state;
        redraw();
    });
}

std::string periodText(const Screen& screen, const Value& start, const Value& end) {
    TextArgs args;
    // The side is put before each key, giving "smonth" for the start and "emonth" for the end.
    // Hours, minutes and seconds are padded to two digits, 9 to "09"; month and day are not.
    const auto add = [&args](const std::string& side, std::int64_t seconds) {
        const std::tm date = localDate(seconds);
        const auto two = [](int number) { return join(number < 10 ? "0" : "", number); };
        args.set(side + "month", std::to_string(date.tm_mon + 1));
        args.set(side + "day", std::to_string(date.tm_mday));
        args.set(side + "hour", two(date.tm_hour));
        args.set(side + "min", two(date.tm_min));
        args.set(side + "sec", two(date.tm_sec));
    };
    add("s", start.integer());
    add("e", end.integer());
    return screen.text("geshihuaniannew", args);
}

Action breathing(float small, float large, Seconds half) {
    // Each direction takes half, so a whole breath lasts 0.6 s by default.
    return forever(sequence({scaleTo(half, small), scaleTo(half, large)}));
}

}  // namespace shanhe
