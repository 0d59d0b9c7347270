/*
 * Shows the player's VIP level beside the next one, with a bar for the points on the way there.
 * The constructor creates the nodes once, and refresh() fills them, first directly and then on
 * each kUserChanged event. Level and points come from the user and the thresholds from the
 * constants, so no copy is kept here that could go stale. At the highest level a picture takes the
 * place of the words about what is missing.
 */
#include "recharge/VipHeader.h"

#include "core/Events.h"
#include "core/Game.h"
#include "core/Texts.h"
#include "player/User.h"
#include "rules/Rules.h"

namespace shanhe {
namespace {

constexpr float kWidth = 880, kBadgeX = 76, kNextX = 600, kBarX = (kBadgeX + kNextX) / 2, kBarY = 28, kLineY = 58;

std::string vip(int level) {
    return "VIP" + std::to_string(level);
}

}  // namespace

VipHeader::VipHeader(Game& game)
    : Fluent(game.engine),
      game_(game),
      level_(addBadge(kBadgeX)),
      next_(addBadge(kNextX)),
      bar_(add<Sprite>("vip_track.png").at(kBarX, kBarY).add<ProgressBar>("vip_bar.png")),
      points_(add<Label>("", 17)),
      missing_(add<Group>()),
      highest_(add<Sprite>(game.texts.getPicNameByLang("VIP_wenzi"))),
      events_(game.bus) {
    sized(kWidth, kHeight);
    add<NineSlice>("vip_header.png", size()).at(box().center()).above(-1);
    bar_.at(bar_.parent()->box().center());
    points_.tinted(kWhite).outlined(2, kBlack).at(kBarX, kBarY);
    missing_.setPosition({kBarX, kLineY});
    highest_.at(kBarX, kLineY);
    events_.on(event::kUserChanged, [this](const Value&) { refresh(); });
    refresh();
}

BitmapLabel& VipHeader::addBadge(float x) {
    auto& badge = add<Sprite>("vip_badge.png").at(x, kHeight / 2);
    return badge.add<BitmapLabel>("vip.fnt").at(badge.box().center()).scaled(0.62f);
}

Button& VipHeader::addButton(const std::string& title) {
    return add<Button>(game_, Plate::main, title).at(kWidth - 100, kHeight / 2);
}

void VipHeader::refresh() {
    const auto& constant = game_.rules.constant;
    const int highest = constant.integer("MAX_VIP_LVL");
    // A level above MAX_VIP_LVL counts as the highest, or the test for done would fail: with a
    // highest of 15, a user at 16 is shown as 15 and done.
    const int level = std::min(game_.user.vip, highest);
    const int needed = constant.vipExp(level + 1);
    const bool done = level == highest;
    level_.setText(vip(level));
    next_.setText(vip(std::min(level + 1, highest)));
    const std::int64_t exp = game_.user.vipexp;
    points_.setText(done ? std::to_string(constant.vipExp(highest)) : join(exp, '/', needed));
    // With 30 of 120 points the bar stands at 25. When done, no threshold for a further level is
    // needed, and the division by it is left out.
    bar_.setPercent(done ? 100 : 100 * static_cast<float>(exp) / static_cast<float>(needed));

    highest_.hidden(!done);
    missing_.setVisible(!done);
    // The words of the last refresh go first, or they would pile up with every event.
    missing_.removeChildren();
    const std::pair<std::string, Color> words[]{{game_.texts.getLanguage("zaichongzhi"), kFontColor},
                                                {std::to_string(needed - exp), Color{255, 210, 90}},
                                                {game_.texts.getLanguage("shengjidao"), kFontColor}};
    float x = 0;
    for (const auto& [word, color] : words) {
        x +=
            missing_.add<Label>(word, 20).tinted(color).outlined(1, kBlack).anchored(0, 0.5f).at(x, 0).size().width + 6;
    }
    // x has grown to the width of the whole line, so starting half of it left of the bar's middle
    // centres the words, however long the number is.
    missing_.setPosition({kBarX - x / 2, kLineY});
}

}  // namespace shanhe
