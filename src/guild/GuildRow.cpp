/*
 * Draws one group as a row with an apply button, and holds the small helpers that turn a group's
 * raw fields into what is shown. The row doesn't store the group: show draws everything from its
 * arguments, and the emblem's tap handler keeps a value of its own.
 */
#include "guild/GuildRow.h"

#include <algorithm>

#include "core/Game.h"
#include "core/Texts.h"
#include "guild/Emblem.h"
#include "guild/GuildPage.h"
#include "player/User.h"
#include "ui/Scene.h"
#include "ui/SubLayers.h"
#include "ui/Ui.h"
#include "widgets/SkillItem.h"

namespace shanhe {

// `place` must be at least 1, since it is used as an index less one: 1 takes the first picture, 3
// the last, and 4 is written as a number.
void addPlace(Node& row, int place, Vec2 at) {
    constexpr const char* kBest[] = {"phb_jin.png", "phb_yin.png", "phb_tong.png"};
    if (place <= 3) {
        row.add<Sprite>(kBest[place - 1]).at(at);
    } else {
        row.add<Label>(std::to_string(place), 30).tinted(kFontColor).shrunkTo(64).at(at);
    }
}

// Never below 1, so a group that names 0 as its level reads as open from level 1.
int leastLevel(const Value& guild) {
    return std::max(guild["kuaishenlvl"].toInt(), 1);
}

std::string memberCount(const Value& guild) {
    return join(guild["_ulist"].size(), '/', GuildPage::kMostMembers);
}

std::string noticeOf(const Value& guild, const Texts& texts) {
    const std::string notice = guild["notice"].text();
    // An empty notice and the stored filler both become the client's own words for having none.
    return notice.empty() || notice == kNoNotice ? texts.getLanguage("zanwuxuanyan") : notice;
}

GuildRow::GuildRow(Game& game) : Fluent(game.engine), game_(game) {}

void GuildRow::show(const Value& guild, int place, bool isAwaited, std::function<void()> apply) {
    constexpr float kText = 158, kMiddle = kSize.height / 2, kRoom = 250;
    constexpr Color kFaint{180, 196, 226};
    const auto text = [this](const char* key, const TextArgs& args = {}) { return game_.texts.getLanguage(key, args); };
    // A row can be shown again for another group; without this the old labels and button would
    // stay beneath the new ones.
    removeChildren();
    add<NineSlice>("banner_row.png", Size{kSize.width - 4, kSize.height - 6}).at(box().center());
    addPlace(*this, place, {44, kMiddle});
    addEmblem(game_, *this, guild["avatar"].toInt(1),
              [this, guild] { game_.layers.open(game_, "ArmyInfoLayer", *Scene::running(game_), {.data = guild}); })
        .scaled(0.48f)
        .at(112, kMiddle);
    add<Label>(guild["name"].text(), 23).tinted(kFontColor).shrunkTo(kRoom).anchored(0, 0.5f).at(kText, kMiddle + 15);
    add<Label>(join(text("tuanzhangnicheng"), "：", guild["huizhangname"].text()), 17)
        .tinted(kFaint)
        .shrunkTo(kRoom)
        .anchored(0, 0.5f)
        .at(kText, kMiddle - 16);
    // The colour warns a player whose level is too low: at 14 a demand of 15 is reddish, at 15 it
    // is yellow. It has no effect on the button, which depends on `isAwaited` alone.
    add<Label>(text("jikeshenqing", {{"lvl", leastLevel(guild)}}), 18)
        .tinted(game_.user.lvl < leastLevel(guild) ? Color{255, 120, 96} : Color{255, 214, 120})
        .shrunkTo(190)
        .at(510, kMiddle + 13);
    add<Label>(join(text("juntuanrenshu"), "：", memberCount(guild)), 17).tinted(kFaint).at(510, kMiddle - 16);
    auto& button = add<Button>(game_, Plate::other, text(isAwaited ? "yishenqing" : "shenqing"));
    // An awaited application leaves the button in its place, with another caption and disabled.
    button.scaled(0.86f).at(kSize.width - 96, kMiddle).named("apply").onTap(std::move(apply)).setEnabled(!isAwaited);
}

}  // namespace shanhe
