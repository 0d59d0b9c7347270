/*
 * Builds a ring of rewards, a daily claim and the streak boxes, and plays the wheel after a draw.
 * The server's reply decides the prize before anything turns; the animation only leads to it.
 * initBord puts the prize in won_ and sets turns_, then schedules the flashes and the landing.
 * Whichever comes first, landing or leaving, clears turns_, lifts the modal layer and shows the
 * prize, so it is shown once.
 */
#include "activities/ActSuperCheckNode.h"

#include <utility>

#include "core/Game.h"
#include "rules/Rules.h"
#include "ui/Dialog.h"
#include "ui/Frames.h"
#include "widgets/KingResItem.h"
#include "widgets/RewardPopup.h"
#include "widgets/RewardRow.h"

namespace shanhe {
namespace {

constexpr float kSlotScale = 0.6f;
constexpr Vec2 kRing{196, 200};
constexpr float kStep = 118;
/// Clockwise from the upper left.
constexpr Vec2 kSlots[] = {{-1, 1}, {0, 1}, {1, 1}, {1, 0}, {1, -1}, {0, -1}, {-1, -1}, {-1, 0}};

struct StreakBox {
    const char* day;
    const char* times;
};
constexpr StreakBox kStreak[] = {{"diyitian", "yici"}, {"diertian", "sanci"}, {"disantian", "liuci"}};

}  // namespace

ActSuperCheckNode::ActSuperCheckNode(Game& game, const Value& data)
    : ActivityPanel(game, data),
      sheets_(engine().sheets, {"xiaojineng_jueshi", "xiaokaguang_jueshi"}),
      draw_(add<Button>(game, ButtonLook{wordPicture("haohuaqiandao_2"), "", wordPicture("haohuaqiandao_2hui")})),
      claim_(add<Button>(game, ButtonLook{wordPicture("lingqu_wenzi1")})),
      draws_(add<Label>("", 18)) {
    while (!sheets_.isComplete()) sheets_.loadNext();
    addRing();
    addClaim();
    addStreak();
    redraw();
}

void ActSuperCheckNode::onExit() {
    if (!std::exchange(turns_, false)) return;
    // Who leaves has still won.
    showModalLayer(game, false);
    getRewardBigEffect(game, won_);
}

void ActSuperCheckNode::addRing() {
    add<Sprite>("checkin_wheel.png").at(kRing).above(-1);
    const Value& rewards = game.rules.table("activityconf")["haohuaqiandao"];
    // The first offset, {-1, 1}, puts slot 1 at 196 - 118 = 78 across and 200 + 118 = 318 up.
    for (const Vec2 slot : kSlots) {
        // Reward rows count from 1 as the server's slots do, so number 1 goes to slots_[0]. Only
        // the row's first bonus is shown.
        const int number = static_cast<int>(slots_.size()) + 1;
        auto& item = add<KingResItem>(game, RewardItem::from(rewards[number]["bonus"][1]));
        slots_.push_back(&item.scaled(kSlotScale).at(kRing + slot * kStep));
    }
    draw_.at(kRing).named("draw").onTap([this] { draw(); });
    // Between the button and the slot below it.
    draws_.fontSize(15).tinted({255, 222, 140}).outlined(1, kBlack).at(kRing - Vec2{0, 73});
}

void ActSuperCheckNode::addClaim() {
    constexpr float kX = 586;
    add<NineSlice>("feast_row.png", Size{372, 212}).at(kX, 286).above(-1);
    add<Label>(text("meiriqiandaobide"), 19).tinted({255, 222, 140}).at(kX, 366);
    addRewardRow(game, *this, rewardsFrom(game.rules.table("activityconf")["haohuaqiandaobide"]),
                 {.place = {kX, 302}, .centred = true, .scale = 0.7f});
    claim_.at(kX - 70, 222).named("checkIn").onTap([this] { claim("haohuacheckin#req", {}, [this] { redraw(); }); });
    addRechargeWay({kX + 80, 222});
}

void ActSuperCheckNode::addStreak() {
    float x = 586 - 124;
    int day = 1;
    for (const StreakBox& box : kStreak) {
        // A streak of 2 lights the middle box; one outside 1 to 3 lights none. The boxes are built
        // once, and redraw leaves them alone.
        const bool isNow = content_["lianxu"].toInt() == day++;
        auto& plate = add<Sprite>(isNow ? "cJ_4.png" : "cJ_3.png").at(x, 92);
        const Vec2 middle = plate.box().center();
        const Color words = isNow ? Color{62, 26, 8} : kFontColor;
        plate.add<Label>(text(box.day), 19).tinted(words).at(middle + Vec2{0, 36});
        plate.add<Label>(text("ewaizengsong"), 15).tinted(words).at(middle);
        plate.add<Label>(text(box.times), 20).tinted(words).at(middle - Vec2{0, 32});
        x += 124;
    }
}

void ActSuperCheckNode::redraw() {
    const int draws = content_["dou"].toInt();
    draws_.setText(join(text("chouqucishuXci"), ":", draws));
    draw_.setEnabled(draws > 0);
    if (draws <= 0) {
        draw_.stopActions();
        // The breathing may be stopped at any size, so the button goes back to 1.
        draw_.scaled(1);
    } else if (!draw_.hasActions()) {
        draw_.run(breathing(1, 1.1f));
    }
    const bool open = content_["daydou"].toInt() > 0;
    // A waiting claim comes first, whatever istodaycheckin says; that flag only chooses between
    // the two captions of a disabled button.
    const char* caption = open ? "lingqu_wenzi1kase" : content_["istodaycheckin"] ? "lingqu_wenzi0" : "lingqu_wenzi1";
    claim_.setLook(ButtonLook{wordPicture(caption)});
    claim_.setEnabled(open);
}

void ActSuperCheckNode::draw() {
    askOnce("haohuacheckin#rnd", {}, [this](const Reply& reply) {
        if (!reply) return;
        content_ = reply.data();
        redraw();
        const RewardList won = rewardsFrom(content_["bonus"]);
        const int slot = content_["rnd"].toInt();
        if (won.empty()) return;
        // Without a slot of the ring to land on, the prize is shown at once instead of being lost.
        if (slot < 1 || slot > static_cast<int>(slots_.size())) return void(getRewardBigEffect(game, won));
        initBord(slot, won);
    });
}

void ActSuperCheckNode::initBord(int bingo, const RewardList& rwd) {
    won_ = rwd;
    turns_ = true;
    showModalLayer(game, true);
    const int count = static_cast<int>(slots_.size());
    for (int slot = 1; slot <= count; ++slot) after(0.15s * slot, [this, slot] { flash(slot); });
    // The first lap ends when its last slot has grown and shrunk again; then it runs out of breath.
    constexpr Seconds kLap = 1.4s;
    // The wait grows with the square, so the gaps widen: slots 1, 2 and 3 flash at 1.45, 1.6 and
    // 1.85 s. For a bingo of 5, slots 1 to 4 flash and the landing comes at 1.4 + 0.05 * 25 = 2.65
    // s.
    for (int slot = 1; slot < bingo; ++slot) after(kLap + 0.05s * slot * slot, [this, slot] { flash(slot); });
    after(kLap + 0.05s * bingo * bingo, [this] { land(); });
}

void ActSuperCheckNode::flash(int slot) {
    // The cast holds because addRing fills slots_ with KingResItem alone; something else in there
    // would break it.
    auto& item = static_cast<KingResItem&>(*slots_[static_cast<std::size_t>(slot - 1)]);
    const bool skill = item.resdata.kind == "skill";
    playOnce(*this, skill ? Frames{"xiaojineng_jueshi", 13, 0.04s} : Frames{"xiaokaguang_jueshi", 10, 0.04s},
             item.position())
        .scaled(skill ? 1.6f : 0.96f);
    item.run(sequence({scaleTo(0.1s, kSlotScale * 1.1f), scaleTo(0.1s, kSlotScale)}));
}

void ActSuperCheckNode::land() {
    turns_ = false;
    showModalLayer(game, false);
    getRewardBigEffect(game, won_);
}

}  // namespace shanhe
