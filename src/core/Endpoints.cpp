/*
 * Puts the servers' addresses together from the channel's settings and the configured ports. The
 * public strings are finished copies, so a replaced channel or another network shows in them only
 * after initServer() has run again. tokenExchange() joins its address when asked, but on the
 * webApi of the last initServer().
 */
#include "core/Endpoints.h"

#include "base/Log.h"
#include "core/Channel.h"
#include "core/Config.h"

namespace shanhe {
namespace {

// Each path ends where the caller goes on: after "?" with the query, or for weChat after "qudao="
// with that value. The kinds that break out give nullptr, which tokenExchange() turns into an
// empty text.
const char* exchangePath(LoginType type) {
    switch (type) {
        case LoginType::quickSdk: return "quick_native_login?";
        case LoginType::qihooPc: return "qihoo_native_check_login?";
        case LoginType::steam: return "steam_native_login?";
        case LoginType::qqGame: return "qqgame_native_login?";
        case LoginType::xiaomi: return "xiaomi_native_login?";
        case LoginType::tapTap: return "taptap_native_login?";
        case LoginType::vivo: return "vivo_native_login?";
        case LoginType::oppo: return "oppo_native_login?";
        case LoginType::aliGames: return "aligames_native_login?";
        case LoginType::huawei: return "huawei_native_login?";
        case LoginType::rongyao: return "rongyao_native_login?";
        case LoginType::googlePlay: return "google_native_login?";
        case LoginType::drovikSdk: return "drovik_native_check_login?";
        case LoginType::tavrelSdk: return "tavrel_native_login?";
        case LoginType::weChat: return "wx_native_login?qudao=";
        case LoginType::official:
        case LoginType::facebook:
        case LoginType::appStore: break;
    }
    return nullptr;
}

}  // namespace

Endpoints::Endpoints(const Config& config, const Channel& channel, bool testNetwork)
    : config_(config), channel_(channel) {
    initServer(testNetwork);
}

void Endpoints::initServer(bool testNetwork) {
    const std::string host = channel_.setting(testNetwork ? "testHost" : "host").text();
    webApi = ink::join("http://", host, ':', config_.integer("ports.web"), '/');
    gate = webApi + "api/gate/query";
    publicRoles = webApi + "api/gate/myserver";
    drovikUserId = webApi + "drovik_get_reg_uid?";
    rechargePrice = webApi + "api/recharge/rechargeprice?qudao=";
    activateDevice = webApi + "api/device/reg?";
    notices = webApi + "api/notice/alllist?language=";

    // The accounts answer on the same host as the web API, on a port of their own.
    const std::string accounts = ink::join("http://", host, ':', config_.integer("ports.accounts"), '/');
    accountLogin = accounts + "login?";
    accountRegister = accounts + "reg?";
    updateStorage = channel_.setting(testNetwork ? "testStorage" : "storage").text();
    // Overwrites the whole struct, so a server chosen from the list is forgotten and must be
    // chosen again after this call.
    gameServer = {host, config_.integer("ports.login"), config_.integer("ports.game")};
}

std::string Endpoints::tokenExchange(LoginType type) const {
    // The null test must stay: appending a null pointer to a string is undefined behaviour.
    const char* path = exchangePath(type);
    return path ? webApi + path : std::string();
}

}  // namespace shanhe
