/*
 * Builds the panel of a won battle and plays it in. The constructor chooses one of three shapes: a
 * single text for the arena, one condition row for other rooms, and for the campaign's rooms
 * conditions, experience, rewards and two buttons. It creates the board first, because conditions,
 * experience and rewards are placed on board_ and rely on its size. The buttons and, after a
 * delay, a tap end in close(), which only reports the choice.
 */
#include "campaign/MissionSuccessLayer.h"

#include "campaign/ResultParts.h"
#include "core/Game.h"
#include "core/Sounds.h"
#include "nodes/Particles.h"
#include "nodes/ProgressBar.h"
#include "rules/Rules.h"
#include "ui/Celebration.h"
#include "ui/Frames.h"
#include "ui/Spark.h"
#include "ui/Ui.h"
#include "widgets/KingResItem.h"

namespace shanhe {
namespace {

constexpr char kBurst[] = "jiesuan_huodexingxing", kGleam[] = "haohuaqiandao_guang";

constexpr float kWidth = 640;
constexpr float kExperience = 50, kRewards = 112, kMargin = 18;

}  // namespace

MissionSuccessLayer::MissionSuccessLayer(Game& game, const LayerArgs& args)
    : Layer(game), data_(args.data), onClose_(args.callback) {
    named("victory");
    dim({10, 4, 4, 185});
    // Needed by the burst over a star and the gleam behind a reward; the destructor removes both
    // sheets again.
    for (const char* sheet : {kBurst, kGleam}) engine().sheets.load(join(sheet, ".plist"));

    const std::string header = data_["msgheader"].text();
    const bool isShort = data_["from"].text() == kArenaScene, isCampaign = !isShort && isCampaignRoom(header);
    auto conditions = conditionsOf(data_["strConditionWin"]);
    // Elite stages show no condition rows at all. Outside the campaign, one general text replaces
    // whatever conditions came with the data.
    if (header == "jyfubenroom") conditions.clear();
    if (!isCampaign) conditions = {text(isShort ? "leijishengchang" : "zhandoushengli")};

    const float rows = kConditionRow * static_cast<float>(conditions.size());
    // Three conditions in the campaign make 36 + 180 + 162 + 24 = 402, an elite stage 222, and a
    // single row outside the campaign 120.
    const float height = 2 * kMargin + rows + (isCampaign ? kExperience + kRewards : 0) + 24;
    auto& board = add<NineSlice>("main_pop.png", Size{kWidth, height}).at(center() - Vec2{0, 30}).above(1);
    board_ = &board;
    const float top = board.position().y + height / 2, bottom = top - height;
    const Vec2 title{center().x, top + 66};
    celebrate(*this, wordPicture("fight-titleWin"), title);
    raiseBanners(title);
    if (isShort) {
        board.add<Label>(conditions.front(), 26).tinted(kFontColor).at(board.box().center());
    } else {
        addConditions(conditions);
    }
    if (isCampaign) {
        addExperience(kMargin + kRewards + kExperience / 2);
        addRewards(kMargin + kRewards / 2);
        addButtons(bottom - 40);
    } else {
        add<Label>(text("shengji_jixu"), 20).tinted(kFontColor).at(center().x, bottom - 30).above(1);
    }

    // The third condition appears after 1.2 s, so a tap can't close the layer before all rows have
    // shown. The buttons don't wait for this.
    after(1.5s, [this] { canDel_ = true; });
    TouchListener touch;
    touch.ended = [this](const Touch&) {
        if (canDel_) close("close");
    };
    setTouch(std::move(touch));
}

MissionSuccessLayer::~MissionSuccessLayer() {
    for (const char* sheet : {kBurst, kGleam}) engine().sheets.remove(join(sheet, ".plist"));
}

/// Banners come to the word from both sides.
void MissionSuccessLayer::raiseBanners(Vec2 title) {
    // A horizontal scale of -1 mirrors the left banner. Both start 120 beyond their edge of the
    // screen and stop 245 from the middle of the title.
    for (const float side : {-1.0f, 1.0f}) {
        auto& banner = add<Sprite>("result_banner.png").scaled(side, 1).above(1);
        banner.at(center().x + side * (size().width / 2 + 120), title.y - 4);
        banner.run(moveTo(0.5s, title + Vec2{side * 245, -4}).ease(backOut));
    }
    add<Particles>("result_gold.plist").at(center().x, size().height + 20).above(4);
}

void MissionSuccessLayer::addConditions(const std::vector<std::string>& conditions) {
    // The lessons are meant to be won whole.
    const int star = data_["msgheader"].text() == "tutfubenroom" ? 7 : data_["star"].toInt();
    const auto [first, second, third] = get_star_one_by_one(star);
    const bool met[] = {first != 0, second != 0, third != 0};
    // On a board 402 high the rows are centred at 336, 276 and 216. The last one ends at 186 and
    // so clears the experience bar, whose middle lies at 155.
    float y = board_->size().height - kMargin - 18 - kConditionRow / 2;
    // There are three flags, so a fourth condition would get no row.
    for (std::size_t i = 0; i < conditions.size() && i < std::size(met); ++i, y -= kConditionRow) {
        Node& row = addCondition(*board_, conditions[i], met[i], y);
        row.setVisible(false);
        // Rows follow each other at 0.4, 0.8 and 1.2 s, and a met one plays Star1, Star2 or Star3.
        // The star is found by the name that addCondition() gives it.
        after(Seconds(0.4 * static_cast<double>(i + 1)), [this, &row, isMet = met[i], chime = join("Star", i + 1)] {
            row.setVisible(true);
            Node& star = *row.child("star");
            star.setScale(isMet ? 2.2f : 1);
            star.run(scaleTo(0.25s, 1).ease(backOut));
            if (!isMet) return;
            engine().sound.play(game.sounds.sfx(chime));
            playOnce(row, {kBurst, 12, Seconds(1.0 / 12)}, star.position()).glowing();
        });
    }
}

void MissionSuccessLayer::addExperience(float y) {
    constexpr Size kTrack{330, 24};
    const int before = data_["lvl0"].toInt(), now = data_["lvl1"].toInt();
    const auto exp0 = data_["exp0"].integer(), exp1 = data_["exp1"].integer();
    const auto& rules = game.rules.userconf;
    // Both ends of the bar are measured against the level held before the battle.
    const auto total = rules.nextlvlexp(before, 0);
    // Nothing leads on from the highest level.
    const auto share = [total](std::int64_t exp) {
        return total > 0 ? std::min(100.0f, 100 * static_cast<float>(exp) / static_cast<float>(total)) : 100;
    };
    // With 200 needed, going from 50 to 150 moves the bar from 25 to 75 percent. A new level fills
    // it to 100 and stops there, as exp1 then counts towards another level.
    const float from = share(exp0), to = before < now ? 100 : share(exp1);

    auto& track = board_->add<NineSlice>("progress_track.png", kTrack).at(kWidth / 2, y);
    auto& bar = track.add<ProgressBar>("progress_bar.png").at(track.box().center()).named("experience");
    bar.setScale({(kTrack.width - 8) / bar.size().width, 1});
    bar.setPercent(from);
    bar.run(percentTo(1s, to));
    auto& spark = track.add<Spark>();
    // Keeps the bar's inset of 4 on either side: 50 percent gives 4 + 161 = 165, the middle of the
    // track. The spark takes the same second as the bar, so it rides on its end.
    const auto place = [&spark, y = kTrack.height / 2](float percent) {
        spark.setPosition({4 + (kTrack.width - 8) * percent / 100, y});
    };
    place(from);
    spark.run(tween(1s, [from, to, place](float t) { place(from + (to - from) * t); }));

    board_->add<Label>(text("xji", {{"lvl", before}}), 24).tinted(kFontColor).anchored(1, 0.5f).at(kWidth / 2 - 180, y);
    board_->add<Label>(join("+", rules.subtract(before, exp0, now, exp1)), 24)
        .tinted({255, 214, 110})
        .anchored(0, 0.5f)
        .at(kWidth / 2 + 186, y);
}

void MissionSuccessLayer::addRewards(float y) {
    constexpr float kStrip = 560;
    const RewardList rewards = rewardsFrom(data_["bonus"]);
    // One part more than there are rewards leaves equal room at both ends: three rewards are 140
    // apart, at 180, 320 and 460 on the board.
    const float step = kStrip / static_cast<float>(rewards.size() + 1);
    // A great many stand closer.
    const float scale = std::min(0.8f, step / (KingResItem::kWidth + 6));
    for (std::size_t i = 0; i < rewards.size(); ++i) {
        const auto number = static_cast<float>(i + 1);
        const Vec2 place{(kWidth - kStrip) / 2 + step * number, y};
        auto& icon = board_->add<KingResItem>(game, rewards[i]).at(place).scaled(2).faded(0);
        // Each icon takes 0.2 s longer than the one before, so they settle from left to right.
        // Fading in and shrinking from double size run side by side, and the gleam starts once the
        // size is reached.
        const Seconds time(0.2 * number);
        icon.run(fadeIn(time));
        icon.run(sequence({scaleTo(time, scale).ease(backOut), call([this, place, scale] {
                               playForever(*board_, {kGleam, 10}, place).glowing().scaled(scale);
                           })}));
    }
}

void MissionSuccessLayer::addButtons(float y) {
    // The buttons belong to the layer, not to the board, because y lies below the board's lower
    // edge.
    add<Button>(game, Plate::other, text("fight-txtReplay"))
        .at(center().x - 120, y)
        .above(5)
        .named("refight")
        .onTap([this] { close("refight"); });
    add<Button>(game, Plate::main, text("fight-txtContinue"))
        .at(center().x + 120, y)
        .above(5)
        .named("continue")
        .onTap([this] { close("continue"); });
}

void MissionSuccessLayer::close(std::string_view event) {
    // Whoever hears it takes this layer away.
    if (const auto call = onClose_) call(event);
}

}  // namespace shanhe
