#include "campaign/StagePanel.h"

#include "campaign/ShowSmallMissionLayer.h"
#include "campaign/StageNode.h"
#include "core/Game.h"
#include "rules/Rules.h"
#include "widgets/KingResItem.h"

namespace shanhe {
namespace {

constexpr float kRight = 430;

/// Rewards from left to right, each with its tag below.
void addRewardRow(Game& game, Node& parent, const RewardList& rewards, Vec2 left, const std::string& tag = {}) {
    constexpr float kScale = 0.66f, kStep = 74;
    for (const RewardItem& reward : rewards) {
        auto& icon = parent.add<KingResItem>(game, reward).withName().scaled(kScale).at(left + Vec2{kStep / 2, 0});
        if (!tag.empty()) {
            icon.add<Label>(tag, 20).tinted(kFontCyan).outlined(3, kBlack).at(icon.box().center() + Vec2{0, 30});
        }
        left.x += kStep;
    }
}

}  // namespace

StagePanel::StagePanel(ShowSmallMissionLayer& chapter, StagePanelData data)
    : Layer(chapter.game),
      chapter_(chapter),
      data_(std::move(data)),
      conditions_(describeConditions()),
      board_(add<Group>().at(center())),
      left_(chapter.line.is(CampaignLine::kElite) ? -420.0f : -230.0f) {
    named("stagePanel");
    board_.add<NineSlice>("main_pop.png", Size{920, 492}).at(0, -14);
    if (!chapter.line.is(CampaignLine::kElite)) board_.add<StageNode>(chapter, data_.small).at(-340, 70);
    addTips();
    addConditions();
    addRewards();
    addButtons();
    if (chapter.line.tab == CampaignLine::kNormal) return;
    setPosition({-size().width, 0});
    run(moveTo(0.3s, {0, 0}).ease(sineOut));
}

Value StagePanel::describeConditions() const {
    constexpr std::pair<const char*, const char*> kComparisons[] = {
        {"eq", "dengyu"}, {"gt", "dayu"}, {"gte", "dayudengyu"}, {"lt", "xiaoyu"}, {"lte", "xiaoyudengyu"}};
    Value lines = Value::list();
    data_.conditionWin.each([&](const Value::Key&, const Value& condition) {
        const auto* found = std::ranges::find(kComparisons, condition["cond"].str(),
                                              [](const auto& row) { return std::string_view(row.first); });
        const std::string words = found == std::end(kComparisons) ? "" : text(found->second);
        lines.add(text("wincondition_" + condition["t"].text(), {{"val", condition["val"].toInt()}, {"cond", words}}));
    });
    return lines;
}

void StagePanel::heading(const char* key, Vec2 place) {
    auto& strip = board_.add<Sprite>("fb_heading.png").anchored(0, 0.5f).at(place - Vec2{12, 0});
    strip.add<Label>(text(key), 20).tinted(kFontColor).anchored(0, 0.5f).at(14, strip.size().height / 2);
}

void StagePanel::addTips() {
    heading("guanqiatedian", {left_, 192});
    board_.add<Label>(text(chapter_.line.tips + stageName(chapter_.big, data_.small)), 19)
        .tinted(kFontColor)
        .wrapped(kRight - left_)
        .spaced(4)
        .anchored(0, 1)
        .at(left_, 168);
}

void StagePanel::addConditions() {
    if (chapter_.line.is(CampaignLine::kElite)) {
        heading("tuijianzhanli", {left_, 72});
        board_.add<Label>(std::to_string(data_.fitpower), 26).tinted({255, 198, 0}).anchored(0, 0.5f).at(left_, 38);
        return;
    }
    heading("xingjirenwu", {left_, 72});
    float y = 44;
    for (int i = 1; i <= std::min<int>(3, static_cast<int>(conditions_.size())); ++i) {
        board_.add<Sprite>("fb_star.png").scaled(0.36f).at(left_ + 10, y);
        board_.add<Label>(conditions_[i].str(), 19).tinted(kFontColor).anchored(0, 0.5f).at(left_ + 30, y);
        y -= 27;
    }
}

void StagePanel::addRewards() {
    constexpr float kHeadings = -48, kIcons = -98;
    const float beside = 190;
    const StageBonus* stage = chapter_.stage(data_.small);
    if (!stage) return;
    const bool isElite = chapter_.line.is(CampaignLine::kElite);
    const bool isCleared = chapter_.progress().get_xg_star_count(chapter_.wireDg(), data_.small) >= 1;

    RewardList always = stage->tongguan, first = stage->shoutong;
    if (isElite) {
        const auto shards = std::ranges::stable_partition(always, [](const auto& one) { return one.kind != "hun"; });
        first.resize(std::min<std::size_t>(1, first.size()));
        addRewardRow(game, board_, {shards.begin(), shards.end()}, {beside + 84, kIcons});
        always.erase(shards.begin(), shards.end());
    }
    heading("tongguanjiangli", {left_, kHeadings});
    addRewardRow(game, board_, always, {left_, kIcons});
    heading(isElite ? "ewaijiangli" : "shoutongjiangli", {beside, kHeadings});
    addRewardRow(game, board_, first, {beside, kIcons},
                 isCleared ? text("yilingqu") : isElite ? text("shoutongjiangli") : "");
}

void StagePanel::addButtons() {
    constexpr float kButtons = -216;
    board_.add<Button>(game, ButtonLook{"btn_gold.png", "btn_gold_pressed.png", "btn_gold_disabled.png", true, {124, 50}})
        .titled(text("gkxq_wenzi10"))
        .titleColor(kFontOnGold)
        .at(388, kButtons)
        .named("fight")
        .onTap([this] { chapter_.fight(data_); });
    if (chapter_.line.isPrologue) return;
    const Constants& constant = game.rules.constant;
    board_.add<Sprite>("icon_tili.png").scaled(0.7f).at(372, kButtons + 40);
    board_.add<Label>(join("-", constant.integer("FUBEN_BEGIN_TILI") + constant.integer("FUBEN_END_TILI")), 20)
        .tinted(kFontColor)
        .at(400, kButtons + 40);
}

}  // namespace shanhe
