/*
 * Builds the panel of a stage once, in the constructor, out of the server's stage data, the
 * chapter's reward table and the player's stars. The parts are laid on one board whose origin is
 * fixed, so they use plain coordinates and share the columns and edges named below. The chapter's
 * line decides which of them appear: elite shows a hero and a power in place of the stage's
 * picture and star conditions, and the prologue has a shorter board with fewer buttons. The
 * buttons hand over to the chapter's fight, the sweeps, the best clears and the teams.
 */
#include "campaign/StagePanel.h"

#include "campaign/BestClears.h"
#include "campaign/ShowSmallMissionLayer.h"
#include "campaign/StageNode.h"
#include "campaign/Sweeps.h"
#include "campaign/TeamView.h"
#include "core/Game.h"
#include "nodes/Clip.h"
#include "rules/Rules.h"
#include "ui/Life.h"
#include "widgets/Avatar.h"
#include "widgets/RewardRow.h"

namespace shanhe {
namespace {

// The text column, 638 wide, measured from the board's origin. heading() also compares with kLeft
// to know where a plate belongs.
constexpr float kLeft = -230, kRight = 408;

// The plate's upper edge above the board's origin, and how far the plate's middle lies below that
// of the screen.
constexpr float kTop = 232, kBelowMiddle = 14;
/// From the right, at equal distances.
constexpr float kFight = 346, kStep = 130, kButtons = 44;

}  // namespace

// The initialisers lean on the order in which the header declares the members: conditions_ reads
// data_, and board_ reads bottom_. From here on the stage is read from data_, as `data` has been
// moved away. The board is shifted so that the plate's middle ends up 14 below the screen's for
// either height: with a bottom of -260 the board sits at the centre and the plate at -14, with
// -150 the board goes 55 down and the plate 41 up.
StagePanel::StagePanel(ShowSmallMissionLayer& chapter, StagePanelData data)
    : Layer(chapter.game),
      chapter_(chapter),
      data_(std::move(data)),
      conditions_(describeConditions()),
      bottom_(chapter.line.isPrologue ? -150.0f : -260.0f),
      board_(add<Group>().at(center() - Vec2{0, kBelowMiddle + (kTop + bottom_) / 2})) {
    named("stagePanel");
    board_.setName("panel" + stageName(chapter.big, data_.small));
    board_.add<NineSlice>("main_pop.png", Size{920, kTop - bottom_}).at(0, (kTop + bottom_) / 2);
    if (chapter.line.is(CampaignLine::kElite)) {
        addPrize();
    } else {
        board_.add<StageNode>(chapter, data_.small).at(-340, 44).scaled(1.12f);
    }
    addTips();
    addConditions();
    addRewards();
    addButtons();
    // The normal line's panel appears in place; on the others it starts one screen width to the
    // left and slides in.
    if (chapter.line.tab == CampaignLine::kNormal) return;
    setPosition({-size().width, 0});
    run(moveTo(0.3s, {0, 0}).ease(sineOut));
}

// Turns the conditions into sentences, in the order the server sent them. That order matters,
// because addConditions() matches a sentence to its star by position.
Value StagePanel::describeConditions() const {
    constexpr std::pair<const char*, const char*> kComparisons[] = {
        {"eq", "dengyu"}, {"gt", "dayu"}, {"gte", "dayudengyu"}, {"lt", "xiaoyu"}, {"lte", "xiaoyudengyu"}};
    Value lines = Value::list();
    data_.conditionWin.each([&](const Value::Key&, const Value& condition) {
        const auto* found = std::ranges::find(kComparisons, condition["cond"].str(),
                                              [](const auto& row) { return std::string_view(row.first); });
        // A comparison that the table doesn't know leaves its word empty, and the sentence is
        // still added, so the later ones keep their stars.
        const std::string words = found == std::end(kComparisons) ? "" : text(found->second);
        lines.add(text("wincondition_" + condition["t"].text(), {{"val", condition["val"].toInt()}, {"cond", words}}));
    });
    return lines;
}

// Puts a title strip at `place`. A heading in the left column also brings the plate for its whole
// row, 666 wide and starting 20 above the strip's middle, so a second heading further right shares
// that plate and has to be added after the left one.
void StagePanel::heading(const char* key, Vec2 place) {
    constexpr float kField = 116, kMargin = 14, kAbove = 20;
    if (place.x == kLeft) {
        const Size field{kRight - kLeft + 2 * kMargin, kField};
        board_.add<NineSlice>("panel_plate.png", field).anchored(0, 1).at(place + Vec2{-kMargin, kAbove});
    }
    auto& strip = board_.add<Sprite>("fb_heading.png").anchored(0, 0.5f).at(place - Vec2{12, 0});
    strip.add<Label>(text(key), 20).tinted(kFontColor).anchored(0, 0.5f).at(14, strip.size().height / 2);
}

/// The hero whose shards are fought for.
void StagePanel::addPrize() {
    const StageBonus* stage = chapter_.stage(data_.small);
    // The niche is filled when the first reward for a first clear is of kind "hun"; otherwise its
    // place stays bare.
    if (!stage || stage->shoutong.empty() || stage->shoutong.front().kind != "hun") return;
    constexpr Vec2 kPlace{-342, 44};
    constexpr float kHeight = 252, kFoot = 38;
    const int card = stage->shoutong.front().id;
    auto& niche = board_.add<Clip>(Size{176, 290}).at(kPlace);
    niche.add<Sprite>("stage_prize_wall.png").at(niche.box().center());
    auto& portrait = addCardPicture(niche, card);
    // Scaled by height, so pictures of different sizes stand equally tall. The middle at 38 + 126
    // = 164 keeps the lower edge 38 above the niche's.
    portrait.scaled(kHeight / portrait.size().height).at(niche.size().width / 2, kFoot + kHeight / 2);
    breathe(portrait);
    auto& frame = board_.add<Sprite>("stage_prize.png").at(kPlace);
    frame.add<Label>(text(join("card_name_", card)), 22).tinted({255, 222, 140}).at(frame.size().width / 2, 29);
}

void StagePanel::addTips() {
    heading("guanqiatedian", {kLeft, 192});
    board_.add<Label>(text(chapter_.line.tips + stageName(chapter_.big, data_.small)), 19)
        .tinted(kFontColor)
        .wrapped(kRight - kLeft)
        .spaced(4)
        .anchored(0, 1)
        .at(kLeft, 168);
}

void StagePanel::addConditions() {
    if (chapter_.line.is(CampaignLine::kElite)) {
        heading("tuijianzhanli", {kLeft, 72});
        board_.add<Label>(std::to_string(data_.fitpower), 34).tinted({255, 198, 0}).anchored(0, 0.5f).at(kLeft, 24);
        return;
    }
    if (conditions_.empty()) return;
    heading("xingjirenwu", {kLeft, 72});
    // A set of bits rather than a number of stars: bit 0 belongs to the first condition. With 5,
    // the first and third stars are lit and the second is dark.
    const int won = chapter_.progress().get_xg_star_count(chapter_.wireDg(), data_.small);
    float y = 46;
    // The list of sentences counts from 1, hence the shift by i - 1 below. The row count is capped
    // at three.
    for (int i = 1; i <= std::min<int>(3, static_cast<int>(conditions_.size())); ++i) {
        const bool isWon = won & (1 << (i - 1));
        board_.add<Sprite>(isWon ? "fb_star.png" : "fb_star_an.png").scaled(0.36f).at(kLeft + 10, y);
        board_.add<Label>(conditions_[i].str(), 19).tinted(kFontColor).anchored(0, 0.5f).at(kLeft + 30, y);
        y -= 25;
    }
}

void StagePanel::addRewards() {
    // Where nothing is asked for, the rewards move up.
    const bool asks = !conditions_.empty() || chapter_.line.is(CampaignLine::kElite);
    // With conditions or a power above them the headings stand at -48 and the icons at -91;
    // without, they take that row's place at 72 and 29.
    const float headings = asks ? -48 : 72, icons = headings - 43;
    const StageBonus* stage = chapter_.stage(data_.small);
    if (!stage) return;
    const bool isElite = chapter_.line.is(CampaignLine::kElite);
    const bool isCleared = chapter_.progress().get_xg_star_count(chapter_.wireDg(), data_.small) >= 1;

    // Copies, since the elite branch cuts them down and the chapter's own table must stay whole.
    RewardList always = stage->tongguan, first = stage->shoutong, extra;
    const float beside = always.empty() ? kLeft : 190;
    if (isElite) {
        // Moves the "hun" rewards to the end without disturbing the order of either group, and
        // returns that end part. It has to be copied to `extra` before the erase: exp, hun, gold
        // becomes exp, gold in `always` and hun in `extra`.
        const auto shards = std::ranges::stable_partition(always, [](const auto& one) { return one.kind != "hun"; });
        // One icon at most, because the extra rewards begin 84 to the right of it.
        first.resize(std::min<std::size_t>(1, first.size()));
        extra.assign(shards.begin(), shards.end());
        always.erase(shards.begin(), shards.end());
    }
    if (!always.empty()) heading("tongguanjiangli", {kLeft, headings});
    addRewardRow(game, board_, always, {.place = {kLeft, icons}});
    heading(isElite ? "ewaijiangli" : "shoutongjiangli", {beside, headings});
    addRewardRow(game, board_, extra, {.place = {beside + 84, icons}});
    addRewardRow(game, board_, first,
                 {.place = {beside, icons},
                  .tag = isCleared ? text("yilingqu")
                         : isElite ? text("shoutongjiangli")
                                   : ""});
}

void StagePanel::addButtons() {
    const int xg = data_.small;
    const bool isElite = chapter_.line.is(CampaignLine::kElite);
    struct Item {
        const char* name;
        const char* title;
        /// Times the stamina of a battle.
        int battles;
        bool offered;
        std::function<void()> act;
    };
    // From right to left. The fight must stay first, as the loop recognises it by its address to
    // give it the main plate. An item with 0 battles gets no price tag.
    const Item items[] = {
        {"fight", "gkxq_wenzi10", chapter_.line.isPrologue ? 0 : 1, true, [this] { chapter_.fight(data_); }},
        {"sweep1", "gkxq_wenzi9", 1, !chapter_.line.isPrologue, [this, xg] { sweepStage(chapter_, xg, 1); }},
        {"sweep10", "gkxq_wenzi8", 10, !chapter_.line.isPrologue && !isElite,
         [this, xg] { sweepStage(chapter_, xg, 10); }},
        {"bestClearsOf", "gkxq_wenzi7", 0, !chapter_.line.isPrologue && !isElite,
         [this, xg] { askForBestClears(chapter_, xg); }},
        {"teams", "gkxq_wenzi6", 0, true, [this] { showTeams(chapter_, data_); }},
    };
    const Constants& constant = game.rules.constant;
    // A battle's stamina is the sum of two constants, one for its beginning and one for its end.
    // Ten sweeps show ten times that sum.
    const int price = constant.integer("FUBEN_BEGIN_TILI") + constant.integer("FUBEN_END_TILI");
    const auto addPrice = [&](float x, int stamina) {
        auto& tag = board_.add<Sprite>("stage_price.png").at(x, bottom_ + kButtons + 38);
        tag.add<Sprite>("icon_tili.png").scaled(0.66f).at(22, tag.size().height / 2);
        tag.add<Label>(std::to_string(stamina), 20).tinted({255, 232, 150}).at(48, tag.size().height / 2);
    };
    float x = kFight;
    for (const Item& item : items) {
        // Skipped before x moves, so an item that isn't offered leaves no gap: on the elite line
        // fight, sweep1 and teams stand at 346, 216 and 86.
        if (!item.offered) continue;
        const bool isFight = &item == items;
        const Plate plate = isFight ? Plate::main : Plate::other;
        board_.add<Button>(game, plateLook(plate, {118, 50}))
            .titled(text(item.title))
            .at(x, bottom_ + kButtons)
            .named(item.name)
            .onTap(item.act);
        if (item.battles) addPrice(x, price * item.battles);
        x -= kStep;
    }
}

}  // namespace shanhe
