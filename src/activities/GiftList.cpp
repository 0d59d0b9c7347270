#include "activities/GiftList.h"

#include "core/Game.h"
#include "core/Layout.h"
#include "core/Texts.h"
#include "widgets/RewardRow.h"

namespace shanhe {
namespace {

/// The half row at the foot tells that there are more.
constexpr float kRowsSeen = 3.5f;
constexpr const char* kCaptions[] = {"lingqu_wenzi1", "lingqu_wenzi1kase", "lingqu_wenzi0"};

}  // namespace

GiftList::GiftList(Game& game, Size size)
    : Fluent(game.engine, size), game_(game), rowHeight_(size.height / kRowsSeen) {
    cellSize({size.width, rowHeight_}).cellCount([this] { return static_cast<int>(gifts_.size()); });
    onCell([this](Group& row, int number) { fill(row, number); });
    named("gifts");
}

void GiftList::show(std::vector<Gift> gifts, std::function<void(int)> claim) {
    gifts_ = std::move(gifts);
    claim_ = std::move(claim);
    reloadData();
}

void GiftList::refresh(std::vector<Gift> gifts) {
    gifts_ = std::move(gifts);
    reloadDataInPos();
}

void GiftList::scrollToOpen() {
    const auto open = std::ranges::find(gifts_, Gift::State::open, &Gift::state);
    if (open == gifts_.end()) return;
    const int total = static_cast<int>(gifts_.size());
    scrollToPercentVertical(getListPercentByIndex(size().height, rowHeight_ * static_cast<float>(total),
                                                  static_cast<int>(open - gifts_.begin()) + 1, total),
                            1s);
}

void GiftList::fill(Group& row, int number) {
    const Gift& gift = gifts_[static_cast<std::size_t>(number - 1)];
    row.removeChildren();
    const float middle = rowHeight_ / 2, width = size().width;
    row.add<NineSlice>("feast_row.png", Size{width - 6, rowHeight_ - 8}).at(width / 2, middle);
    row.add<Label>(gift.title, 20)
        .tinted({255, 222, 140})
        .outlined(1, kBlack)
        .shrunkTo(180)
        .anchored(0, 0.5f)
        .at(24, middle);
    addRewardRow(game_, row, gift.bonus, {.place = {214, middle + 5}, .scale = std::min(0.66f, rowHeight_ / 155)});
    auto& button =
        row.add<Button>(game_, ButtonLook{game_.texts.getPicNameByLang(kCaptions[static_cast<int>(gift.state)])});
    button.at(width - 82, middle).named(join("claim", number)).onTap([this, number] { claim_(number); });
    button.setEnabled(gift.state == Gift::State::open);
}

}  // namespace shanhe
