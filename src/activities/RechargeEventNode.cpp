#include "activities/RechargeEventNode.h"

#include <algorithm>

#include "core/Game.h"
#include "rules/Rules.h"

namespace shanhe {

struct RechargeEventNode::Family {
    std::string_view name;
    /// The rewards' place in the table of activities; nothing for those that come with the state.
    const char* rewards;
    bool scrolls = false;
    bool spending = false;
};

const RechargeEventNode::Family RechargeEventNode::kFamilies[] = {
    {"leichong", "leichong", true},     {"xinleichong", "xinleichong", true},
    {"danrichong", "danrichong", true}, {"leixiao", "leixiao", true, true},
    {"zhou6chong", "leichong6"},        {"zhou7chong", "leichong7"},
    {"yuekaleichong", "yuekaleichong"}, {"jierichong", nullptr}};

RechargeEventNode::RechargeEventNode(Game& game, const Value& data, std::string_view family)
    : ActivityPanel(game, data),
      family_(*std::ranges::find(kFamilies, family, &Family::name)),
      list_(add<GiftList>(game, kBesideBoard, GiftLook{"recharge_row", GiftLook::Mark::hoard})) {
    const Vec2 foot = addBoard("recharge_board.png", list_).position() - Vec2{0, kPanel.height / 2};
    auto& period = addPeriod(foot + Vec2{0, 126}).fontSize(15).aligned(Align::center).anchored(0.5f, 0.5f);
    std::string days = period.text();
    if (const auto gap = days.rfind(' '); gap != days.npos) days[gap] = '\n';
    period.setText(std::move(days));
    add<Label>(
        text(family_.spending ? "dangqianxiaofei" : "dangqianchongzhi", {{"rmb", content_["totalyuanbao"].text("0")}}),
        18)
        .tinted({255, 222, 140})
        .shrunkTo(176)
        .at(foot + Vec2{0, 92})
        .named("total");
    // Before he pays for it, not after.
    if (lacksCard()) add<Label>(text("ykleichong"), 18).tinted(kFontColor).outlined(1, kBlack).at(foot + Vec2{0, 364});
    const Vec2 way = foot + Vec2{0, 46};
    if (family_.spending) {
        addWay(text("qianwangshangcheng"), way, [this] { leaveFor("StoreScene"); }).named("shop");
    } else {
        addRechargeWay(way);
    }
    reloadList();
}

std::vector<Gift> RechargeEventNode::gifts() const {
    struct Row {
        std::int64_t sum;
        Gift gift;
    };
    std::vector<Row> rows;
    const auto title = [this](const Value& sum) {
        return text(family_.spending ? "leijixiaofeiyb" : "zonggongzhongzhi", {{"count", sum}});
    };
    if (!family_.rewards) {
        std::vector<Gift> gifts;
        content_["sections"].each([&](const Value::Key&, const Value& row) {
            gifts.push_back({title(row["yuanbao"]), rewardsFrom(row["bonus"]),
                             row["req"] ? Gift::State::claimed : Gift::State::open});
        });
        return gifts;
    }
    game.rules.table("activityconf")[family_.rewards].each([&](const Value::Key&, const Value& row) {
        // Some events change their rewards from time to time.
        if (row.has("index") && row["index"].toInt() != content_["index"].toInt(1)) return;
        rows.push_back({row["yuanbao"].integer(), {title(row["yuanbao"]), rewardsFrom(row["bonus"])}});
    });
    std::ranges::stable_sort(rows, {}, &Row::sum);
    std::vector<Gift> gifts;
    for (Row& row : rows) {
        const bool claimed = static_cast<bool>(content_["req"][static_cast<int>(gifts.size()) + 1]);
        row.gift.have = content_["totalyuanbao"].integer();
        row.gift.need = row.sum;
        if (row.gift.have >= row.sum) {
            row.gift.state = claimed ? Gift::State::claimed : Gift::State::open;
        }
        gifts.push_back(std::move(row.gift));
    }
    return gifts;
}

void RechargeEventNode::reloadList() {
    list_.show(gifts(), [this](int number) { tap(number); });
    if (family_.scrolls) list_.scrollToOpen();
}

bool RechargeEventNode::lacksCard() const {
    return family_.name == "yuekaleichong" && !content_["yuekavalid"];
}

void RechargeEventNode::tap(int number) {
    if (lacksCard()) return toast(text("ykleichong"));
    claim(join(family_.name, "#req"), Value::map({{"index", number}}), [this] { reloadList(); });
}

}  // namespace shanhe
