/*
 * Redeems gift codes for players who are in the game. The typed text is brought into one spelling
 * and looked up, then the mark of use and the reward are put into the same action. The client
 * hears of the reward over its game connection, and only after the action has been kept.
 */
#include "server/sessions/GiftCodes.h"

#include <algorithm>

#include "server/goods/Purse.h"
#include "server/world/Action.h"
#include "server/world/Words.h"

namespace shanhe::server {
namespace {

struct GiftCode {
    const char* code;
    RewardList bonus;
};

// Codes must be written here in capitals and without spaces, or no input can match them.
const std::vector<GiftCode>& codes() {
    static const std::vector<GiftCode> all{
        {"SHANHE666", {{.kind = "yuanbao", .count = 200}, {.kind = "coin", .count = 10000}}},
        {"TAOYUAN", {{.kind = "kaquan", .count = 3}, {.kind = "jianghun", .count = 500}}},
        {"CHIBI2026", {{.kind = "jinengquan", .count = 3}, {.kind = "kawanneng", .count = 10}}},
        // What the community's page promises.
        {"TONGXING", {{.kind = "yuanbao", .count = 300}, {.kind = "kaquan", .count = 10}}}};
    return all;
}

Value refuse(const char* why) {
    return Value::map({{"err", 1}, {"msg", words(why)}});
}

}  // namespace

Value redeemCode(World& world, const WebRequest& request) {
    const Player* player = world.players.byId(request.field("uid"));
    if (!player || !world.connectionOf(*player)) return refuse("codeOutside");
    std::string typed = request.field("cdkey");
    // " shan he666" becomes "SHANHE666". The signs are unsigned because isspace and toupper are
    // undefined for negative values.
    std::erase_if(typed, [](unsigned char sign) { return std::isspace(sign); });
    std::ranges::transform(typed, typed.begin(), [](unsigned char sign) { return std::toupper(sign); });
    const auto code = std::ranges::find(codes(), typed, &GiftCode::code);
    if (code == codes().end()) return refuse("codeUnknown");
    Action action(world);
    Player& winner = action.edit(*player);
    // The mark "giftcode:SHANHE666" can be set once per player. A second try fails to insert it
    // and returns before anything is given or kept.
    if (!winner.claimed.emplace("giftcode:" + typed, 1).second) return refuse("codeUsed");
    const auto bonus = give(winner, code->bonus, world.rules);
    action.tell(winner, Value::map({{"name", "cdkexchange"}, {"data", Value::map({{"bonus", rewardsValue(bonus)}})}}));
    if (!action.keep()) return refuse("codeNotStored");
    action.send();
    return Value::map({{"err", 0}});
}

}  // namespace shanhe::server
