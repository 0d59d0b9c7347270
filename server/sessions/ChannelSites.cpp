#include "server/sessions/ChannelSites.h"

#include <map>

#include "net/protocol/Crypto.h"
#include "server/world/Features.h"
#include "server/world/Refusals.h"
#include "server/world/Words.h"

namespace shanhe::server {
namespace {

/// The exchanges, and under which name each says who the player is.
const std::map<std::string, const char*> kExchanges{
    {"quick_native_login", "uid"},     {"qihoo_native_check_login", "uid"}, {"steam_native_login", "uid"},
    {"qqgame_native_login", "id"},     {"xiaomi_native_login", "uid"},      {"taptap_native_login", "uid"},
    {"vivo_native_login", "uid"},      {"oppo_native_login", "uid"},        {"aligames_native_login", "uid"},
    {"huawei_native_login", "openId"}, {"rongyao_native_login", "openId"},  {"drovik_native_check_login", "uid"},
    {"tavrel_native_login", "userid"}, {"wx_native_login", "code"},
};

bool mayVouch(const WebRequest& request, const std::string& player) {
    constexpr std::size_t kLongest = 128;
    const bool isHere = request.address == "127.0.0.1" || request.address == "::1";
    return isHere && !player.empty() && player.size() <= kLongest;
}

Value exchange(const WebRequest& request, const std::string& player, World& world) {
    if (!mayVouch(request, player)) return refused(kClosed);
    // Nobody can register such a name himself.
    const std::string account = request.path.substr(0, request.path.find('_')) + ':' + player;
    const std::string token = crypto::toBase64(crypto::randomBytes(18));
    if (!world.accounts.set(account, token)) return refused(kNotKept);
    return Value::map({{"err", 0}, {"jwt", token}, {"data", Value::map({{"uid", account}})}});
}

/// Google's and Facebook's players keep the id and the token that their library gave them, and log in with those.
Value confirm(const WebRequest& request, const std::string& player, World& world) {
    if (!mayVouch(request, player) || world.accounts.hasPassword(player)) return refused(kClosed);
    // The name is taken at once: he could delete whatever somebody else began under it.
    if (!world.accounts.has(player) && !world.accounts.reserve(player)) return refused(kNotKept);
    world.vouched.insert(player);
    return Value::map({{"err", 0}});
}

}  // namespace

Value answerChannel(const WebRequest& request, World& world) {
    if (request.path == "google_native_login") return confirm(request, request.field("uid"), world);
    if (const auto found = kExchanges.find(request.path); found != kExchanges.end())
        return exchange(request, request.field(found->second), world);
    if (request.path == "drovik_get_reg_uid") {
        const Player* player = world.players.byId(request.field("uid"));
        if (!player) return Value::map({{"data", Value::map()}});
        return Value::map(
            {{"data", Value::map({{"uid", player->amount("userid")}, {"nickname", player->nickname()}})}});
    }
    // There are no videos, and what pays for nothing mustn't give anything.
    if (request.path == "ad_unified_order") return refused(kClosed).set("msg", words("noVideos"));
    if (request.path == "logs/drovik" || request.path == "logs/qihoo/t/gameinfo/log") return Value::map({{"err", 0}});
    return {};
}

}  // namespace shanhe::server
