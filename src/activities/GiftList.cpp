/*
 * Draws a scrolling list of rewards, with a mark at the left, the items in the middle and a button
 * at the right. The owner hands over complete rows through show or refresh, and the table view
 * calls fill to build a cell from gifts_. A tap passes the row's number to claim_ and changes
 * nothing here; the owner is expected to come back with new rows. Row numbers start at 1 while
 * gifts_ starts at 0, hence the "number - 1" at each access.
 */
#include "activities/GiftList.h"

#include "core/Game.h"
#include "core/Layout.h"
#include "core/Texts.h"
#include "widgets/RewardRow.h"

namespace shanhe {
namespace {

/// The half row at the foot tells that there are more.
constexpr float kRowsSeen = 3.5f;
constexpr Color kGold{255, 222, 140};
// Indexed by the value of Gift::State, so the order has to stay closed, open, claimed.
constexpr const char* kCaptions[] = {"lingqu_wenzi1", "lingqu_wenzi1kase", "lingqu_wenzi0"};

}  // namespace

// The row height follows from the height of the list: 410 gives rows of about 117. The callbacks
// read gifts_ when they are called, so they need not be set again for new rows.
GiftList::GiftList(Game& game, Size size, GiftLook look)
    : Fluent(game.engine, size), game_(game), rowHeight_(size.height / kRowsSeen), look_(std::move(look)) {
    cellSize({size.width, rowHeight_}).cellCount([this] { return static_cast<int>(gifts_.size()); });
    onCell([this](Group& row, int number) { fill(row, number); });
    named("gifts");
}

void GiftList::show(std::vector<Gift> gifts, std::function<void(int)> claim) {
    gifts_ = std::move(gifts);
    claim_ = std::move(claim);
    reloadData();
}

// The claim callback of the last show stays in force, so the new rows must be the same rewards in
// the same order, or a tap would claim another one.
void GiftList::refresh(std::vector<Gift> gifts) {
    gifts_ = std::move(gifts);
    reloadDataInPos();
}

void GiftList::scrollToOpen() {
    const auto open = std::ranges::find(gifts_, Gift::State::open, &Gift::state);
    // With nothing to claim the list stays where it is.
    if (open == gifts_.end()) return;
    const int total = static_cast<int>(gifts_.size());
    scrollToPercentVertical(getListPercentByIndex(size().height, rowHeight_ * static_cast<float>(total),
                                                  static_cast<int>(open - gifts_.begin()) + 1, total),
                            1s);
}

// The value returned is the x at which fill starts the items, so it has to grow with the width
// that a mark takes up.
float GiftList::addMark(Group& row, int number) {
    const Gift& gift = gifts_[static_cast<std::size_t>(number - 1)];
    const float middle = rowHeight_ / 2;
    const auto addWords = [&](float fontSize) -> Label& {
        return row.add<Label>(gift.title, fontSize).tinted(kGold).outlined(1, kBlack);
    };
    switch (look_.mark) {
        case GiftLook::Mark::milestone: addMilestone(row, gift); return 96;
        case GiftLook::Mark::hoard: {
            constexpr int kHoards = 7;
            // There are seven pictures; row 8 and those after it use the seventh again.
            row.add<Sprite>(join("hoard_", std::min(number, kHoards), ".png")).scaled(0.56f).at(82, middle + 12);
            addWords(17).shrunkTo(136).at(82, middle - 30);
            return 158;
        }
        default: addWords(20).shrunkTo(180).anchored(0, 0.5f).at(24, middle); return 214;
    }
}

void GiftList::addMilestone(Group& row, const Gift& gift) {
    constexpr float kRail = 40;
    // Goes by progress and not by the state: a milestone lights up once its need is met, even if
    // the gift is still closed.
    const bool isReached = gift.have >= gift.need;
    const std::string state = isReached ? "_on.png" : ".png";
    // The rail is 12 taller than the row, so it reaches 6 into each neighbour and the pieces join
    // into one line.
    row.add<NineSlice>("growth_rail" + state, Size{12, rowHeight_ + 12}).at(kRail, rowHeight_ / 2);
    auto& mark = row.add<Sprite>("growth_mark" + state).at(kRail, rowHeight_ / 2);
    mark.add<Label>(gift.title, 20)
        .tinted(kFontColor)
        .outlined(1, kBlack)
        .shrunkTo(mark.size().width - 16)
        .at(mark.box().center());
}

// Called while have is below need, so the bar stays short of the full track. Its room is 112 wide:
// 30 of 40 gives 84, while 2 of 40 would give 5.6, which is under 8 and draws no bar.
void GiftList::addProgress(Group& row, const Gift& gift) {
    constexpr Size kTrack{116, 20};
    auto& track = row.add<NineSlice>("gift_track.png", kTrack).at(size().width - 82, rowHeight_ / 2 - 30);
    const float full = (kTrack.width - 4) * static_cast<float>(gift.have) / static_cast<float>(gift.need);
    if (full >= 8) track.add<NineSlice>("gift_bar.png", Size{full, kTrack.height - 4}).anchored(0, 0).at(2, 2);
    track.add<Label>(join(gift.have, '/', gift.need), 15)
        .tinted(kFontColor)
        .outlined(1, kBlack)
        .shrunkTo(kTrack.width - 8)
        .at(track.box().center());
}

void GiftList::fill(Group& row, int number) {
    const Gift& gift = gifts_[static_cast<std::size_t>(number - 1)];
    // The same row can be filled again, so what it held before has to go first.
    row.removeChildren();
    const float middle = rowHeight_ / 2, width = size().width;
    const bool isOpen = gift.state == Gift::State::open, isClaimed = gift.state == Gift::State::claimed;
    const float left = look_.mark == GiftLook::Mark::milestone ? 80 : 3;
    row.add<NineSlice>(look_.row + (isOpen ? "_on.png" : ".png"), Size{width - left - 3, rowHeight_ - 8})
        .at((left + width - 3) / 2, middle);
    const float begin = addMark(row, number);
    // What was taken steps back behind what can still be had.
    auto& rewards = row.add<Group>().faded(isClaimed ? 0.5f : 1);
    addRewardRow(game_, rewards, gift.bonus,
                 {.place = {begin, middle + 5},
                  .scale = std::min(look_.mark == GiftLook::Mark::hoard ? 0.6f : 0.66f, rowHeight_ / 155)});
    // Gifts that only time brings have 0 for both numbers, so they are not ahead and get no bar.
    // For the others the button moves up by 12 to leave room for it.
    const bool isAhead = gift.have < gift.need;
    auto& button =
        row.add<Button>(game_, ButtonLook{game_.texts.getPicNameByLang(kCaptions[static_cast<int>(gift.state)])});
    button.at(width - 82, middle + (isAhead ? 12 : 0)).named(join("claim", number)).onTap([this, number] {
        claim_(number);
    });
    button.setEnabled(isOpen);
    if (isAhead) addProgress(row, gift);
}

}  // namespace shanhe
