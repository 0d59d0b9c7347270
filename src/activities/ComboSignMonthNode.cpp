/*
 * Shows a month of daily rewards as a scrolling grid, with one button that signs today or, once
 * today is signed, makes up a missed day for a price. The constructor fills days_ with one cell
 * per entry of reqs before stamp marks the signed ones. Each successful answer replaces content_
 * as a whole; stamp then adds the missing stamps, reveal scrolls to the newest, and redraw sets
 * the button and the price. Days count from 1 throughout, while days_ is indexed from 0.
 */
#include "activities/ComboSignMonthNode.h"

#include "core/Game.h"
#include "nodes/Clip.h"
#include "rules/Rules.h"
#include "ui/Life.h"
#include "widgets/Avatar.h"
#include "widgets/KingResItem.h"
#include "widgets/RewardPopup.h"

namespace shanhe {
namespace {

constexpr int kPerRow = 5;
/// Whole rows, and as many as fit.
constexpr Size kDay{104, 98};
// Five cells of 104 by four of 98 make a window of 520 by 392, which fits the panel's height of
// 400.
constexpr int kRows = 4;
constexpr char kStamp[] = "stamp";

}  // namespace

ComboSignMonthNode::ComboSignMonthNode(Game& game, const Value& data)
    : ActivityPanel(game, data),
      calendar_(add<ScrollView>(Size{kDay.width * kPerRow, kDay.height * kRows})),
      sign_(add<Button>(game, Plate::main, text("qiandao"))),
      price_(add<Group>()),
      priceLabel_(price_.add<Label>("", 21)) {
    addFeaturedCard();
    addDays();
    sign_.at(120, 34).named("sign").onTap([this] { sign(); });
    price_.at(120, 78).add<Sprite>("icon_yuanbao.png").scaled(0.6f).at(-22, 0);
    priceLabel_.tinted({255, 222, 140}).anchored(0, 0.5f).at(0, 0).named("makeUpPrice");
    stamp();
    redraw();
}

void ComboSignMonthNode::addFeaturedCard() {
    int card = 1;
    // Each reward of kind "hun" overwrites the one before, so the last one visited is featured.
    // Card 1 stands in when there is none, or when the rules don't know the card.
    content_["configbonus"].each([&](const Value::Key&, const Value& reward) {
        if (const RewardItem item = RewardItem::from(reward); item.kind == "hun") card = item.id;
    });
    if (!game.rules.card.data().contains(card)) card = 1;
    constexpr Vec2 kMiddle{120, 246};
    constexpr float kHeight = 264, kFoot = 30;
    auto& stage = add<Clip>(Size{204, 292}).at(kMiddle);
    stage.add<Sprite>("tengift_stage.png").at(stage.box().center());
    auto& portrait = addCardPicture(stage, card);
    // Scales the portrait to a height of 264 whatever its own size, and sets its foot 30 above the
    // stage's lower edge, which puts the centre at 162.
    portrait.scaled(kHeight / portrait.size().height).at(stage.size().width / 2, kFoot + kHeight / 2);
    breathe(portrait);
    auto& frame = add<Sprite>("sign_portrait.png").at(kMiddle);
    frame.add<Label>(text(join("card_name_", card)), 20).tinted({255, 222, 140}).at(frame.size().width / 2, 29);
}

void ComboSignMonthNode::addDays() {
    const int count = static_cast<int>(content_["reqs"].size());
    // Rounds up, so 31 days take (31 + 4) / 5 = 7 rows.
    const int rows = (count + kPerRow - 1) / kPerRow;
    const Size window = calendar_.size();
    calendar_.at(kPanel.width - window.width / 2 - 4, kPanel.height / 2).named("calendar");
    // Heights count from the bottom, so days are placed down from the top of the content. With 7
    // rows it is 686 high and day 7 lands in the second column of the second row, at (156, 539). A
    // short month still fills the window, or its rows would not start at the top.
    const float height = std::max(window.height, kDay.height * static_cast<float>(rows));
    calendar_.setContentSize({window.width, height});
    const int today = content_["today"].toInt();
    for (int day = 1; day <= count; ++day) {
        const Vec2 place{kDay.width * (static_cast<float>((day - 1) % kPerRow) + 0.5f),
                         height - kDay.height * (static_cast<float>((day - 1) / kPerRow) + 0.5f)};
        auto& cell = calendar_.content().add<Group>().at(place).named(join("day", day));
        cell.add<NineSlice>(day == today ? "sign_today.png" : "panel_plate.png", Size{kDay.width - 6, kDay.height - 6});
        cell.add<KingResItem>(game, RewardItem::from(content_["configbonus"][day])).scaled(0.64f).at(0, 9);
        cell.add<Label>(text("xtian", {{"day", day}}), 14)
            .tinted(day == today ? kWhite : Color{222, 196, 150})
            .outlined(1, kBlack)
            .at(0, -34);
        days_.push_back(&cell);
    }
    const float row = static_cast<float>((std::max(today, 1) - 1) / kPerRow);
    // The scale runs over the rows that don't fit. Of 7 rows 3 are hidden, so day 12, in row 2
    // counted from 0, scrolls to 67 percent, and day 23, in row 4, is capped at 100. The test on
    // rows also keeps the divisor above zero.
    if (rows > kRows) calendar_.scrollToPercentVertical(std::min(100.0f, row / static_cast<float>(rows - kRows) * 100));
}

bool ComboSignMonthNode::hasMissed(int upTo) const {
    for (int day = 1; day <= upTo; ++day) {
        if (!isSigned(day)) return true;
    }
    return false;
}

void ComboSignMonthNode::sign() {
    // Whoever taps on and on pays for one day at a time.
    rest();
    // Noted before asking, because the answer replaces content_ and today counts as signed from
    // then on.
    const bool isFree = !isSigned(content_["today"].toInt());
    askOnce("yueqian#req", {}, [this, isFree](const Reply& reply) {
        if (!reply) return;
        content_ = reply.data();
        // The stamps need the new content_, and reveal needs the day that stamp returns. After a
        // refusal none of this runs, and the button wakes up again through its timer.
        reveal(stamp());
        redraw();
        // The taps that put the free reward away aren't meant for the price that the button has asked since.
        getRewardBigEffect(*this, rewardsFrom(content_["bonus"]), [this, isFree] {
            if (isFree) rest();
        });
    });
}

void ComboSignMonthNode::rest() {
    sign_.setTouchEnabled(false);
    // Stops the earlier timer, which would otherwise cut the new pause short.
    resting_.stop();
    resting_ = after(1s, [this] { sign_.setTouchEnabled(true); });
}

int ComboSignMonthNode::stamp() {
    int latest = 0;
    for (int day = 1; day <= static_cast<int>(days_.size()); ++day) {
        Node& cell = *days_[static_cast<std::size_t>(day - 1)];
        // A cell that has its stamp is skipped, so repeated calls don't pile stamps up, and the
        // result is the highest day that was newly stamped.
        if (!isSigned(day) || cell.child(kStamp)) continue;
        auto& stamp = cell.add<NineSlice>("panel_plate.png", Size{84, 66}).at(0, 9).above(2).named(kStamp);
        stamp.add<Sprite>(wordPicture("yq-tiao")).at(stamp.box().center());
        latest = day;
    }
    return latest;
}

// Scrolls no further than needed, counting in rows. With 31 days, 3 rows are hidden; day 28 is in
// row 5, so the first visible row must lie between 5 - 4 + 1 = 2 and 3. From the top that gives 2,
// or 67 percent. A row already in full view stays where it is. Day 0 means that nothing was
// stamped.
void ComboSignMonthNode::reveal(int day) {
    const int rows = (static_cast<int>(days_.size()) + kPerRow - 1) / kPerRow, hidden = rows - kRows;
    if (day == 0 || hidden <= 0) return;
    const int row = (day - 1) / kPerRow;
    const auto all = static_cast<float>(hidden);
    const float first = calendar_.percent().y / 100 * all;
    const float wanted =
        std::clamp(first, static_cast<float>(std::max(row - kRows + 1, 0)), static_cast<float>(std::min(row, hidden)));
    if (wanted != first) calendar_.scrollToPercentVertical(wanted / all * 100, 0.3s);
}

void ComboSignMonthNode::redraw() {
    const int today = content_["today"].toInt();
    const bool makesUp = isSigned(today);
    // The button stays enabled as long as some day up to today is unsigned, so after today's
    // signing it serves the missed ones and goes dead when none is left.
    sign_.titled(text(makesUp ? "buqian" : "qiandao")).setEnabled(hasMissed(today));
    price_.hidden(!makesUp);
    priceLabel_.setText(content_["buqianprice"].text());
}

}  // namespace shanhe
