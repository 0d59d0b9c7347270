/*
 * Turns a reward into a framed icon by looking up its kind in a table that gives the picture and,
 * for some kinds, the prefix of the text with the object's name. Count and name are added only
 * where they exist, and the frame is returned unplaced.
 */
#include "widgets/RewardIcon.h"

#include <array>

#include "core/Game.h"
#include "core/Numbers.h"
#include "core/Texts.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

struct Kind {
    std::string_view kind;
    std::string_view picture;
    /// Where the names of its objects stand among the texts.
    std::string_view names{};
};

// A picture that ends in an underscore is a prefix to be completed with the reward's id; the
// others are whole file names. Kinds without a third entry get no name label.
constexpr std::array kKinds{
    Kind{"card", "tou_", "card_name_"},
    Kind{"hun", "tou_", "card_name_"},
    Kind{"skill", "icon_scroll.png", "skill_name_"},
    Kind{"sm", "icon_scroll.png", "skill_name_"},
    Kind{"equp", "icon_shield.png", "equp_name_"},
    Kind{"em", "icon_shield.png", "equp_name_"},
    Kind{"token", "icon_flag.png", "token_name_"},
    Kind{"coin", "icon_coin.png"},
    Kind{"yuanbao", "icon_yuanbao.png"},
    Kind{"jianghun", "icon_jianghun.png"},
    Kind{"jinjiedan", "icon_jianghun.png"},
    Kind{"tili", "icon_tili.png"},
    Kind{"exp", "icon_crown.png"},
    Kind{"kaquan", "icon_scroll.png"},
    Kind{"jinengquan", "icon_scroll.png"},
};

}  // namespace

Node& rewardIcon(Game& game, Node& parent, const RewardItem& reward) {
    constexpr Kind kOther{"", "icon_gift.png"};
    // A kind the table doesn't know falls back to the gift picture, without a name.
    const auto found = std::ranges::find(kKinds, reward.kind, &Kind::kind);
    const Kind& kind = found == kKinds.end() ? kOther : *found;

    auto& frame = parent.add<Sprite>("reward_frame.png").named("reward");
    const Vec2 middle = frame.box().center();
    std::string picture(kind.picture);
    // For a "card" with id 12, "tou_" becomes "tou_12.png".
    if (picture.ends_with('_')) picture += std::to_string(reward.id) + ".png";
    auto& icon = frame.add<Sprite>(picture).at(middle);
    constexpr float kRoom = 72;
    // Fits the longer side into 72, but enlarges by 1.6 at most, since the divisor never falls
    // below 45. A picture 144 wide is halved; one of 30 by 30 grows to 48, not 72.
    icon.scaled(kRoom / std::max({kRoom / 1.6f, icon.size().width, icon.size().height}));
    if (reward.count > 0) {
        frame.add<Label>("x" + resetNumber(reward.count, game.texts), 20)
            .tinted({225, 232, 190})
            .outlined(2, {29, 23, 11})
            .anchored(1, 0.5f)
            .at(frame.size().width - 6, 16);
    }
    if (!kind.names.empty()) {
        frame.add<Label>(game.texts.getLanguage(join(kind.names, reward.id)), 18)
            .tinted(kFontColor)
            .shrunkTo(kRewardIconWidth + 8)
            .at(middle.x, -16);
    }
    return frame;
}

}  // namespace shanhe
