/*
 * Deletes an account on a web request that carries a signed proof. The proof is checked first
 * against the running logins; then each role is disconnected, taken out of its guild and blanked
 * within one Action. The account itself goes after that Action is stored, and its logins go last.
 */
#include "server/Deletion.h"

#include "net/protocol/GameGreeting.h"
#include "server/Action.h"
#include "server/Guilds.h"
#include "server/Peer.h"
#include "server/Words.h"

namespace shanhe::server {
namespace {

bool isFromPlayer(const World& world, const Player& player, const std::string& proof) {
    // The greeting's subid picks the login, whose user must own the role and whose secret must
    // have signed the proof. The fixed qudao keeps a greeting made for another purpose from
    // counting here.
    const auto claim = readGreeting(proof);
    if (!claim || claim->qudao != "delete_account") return false;
    const auto login = world.logins.find(claim->subid);
    return login != world.logins.end() && login->second.token.user == player.account &&
           isSignedWith(proof, login->second.secret);
}

}  // namespace

Value deleteAccount(World& world, const WebRequest& request) {
    const auto told = [](const Value& message) { return Value::map({{"msg", message}}); };
    const auto uid = request.query.find("uid");
    const Player* player = uid == request.query.end() ? nullptr : world.players.byId(uid->second);
    if (!player || !isFromPlayer(world, *player, request.proof)) return told(words("deletionDoubtful"));

    const std::string account = player->account;
    Action action(world);
    for (const Player* role : world.players.rolesOf(account)) {
        if (const auto peer = world.connectionOf(*role)) peer->close();
        world.rooms.erase(role);
        world.online.erase(role);
        // The guild has to be left before the role is blanked, because leaveGuild() needs the
        // userid that the role still holds.
        if (auto guild = guildOf(world, *role)) {
            leaveGuild(action, *guild, role->userinfo["userid"].text());
            keepGuild(action, *guild);
        }
        Player nobody(world.rules);
        nobody.server = role->server;
        nobody.account = account;
        action.edit(*role) = std::move(nobody);
    }
    // The order matters: when keep() fails, remove() isn't called and the account stays.
    if (!action.keep() || !world.accounts.remove(account)) return told(words("deletionFailed"));
    std::erase_if(world.logins, [&](const auto& login) { return login.second.token.user == account; });
    return told("success");
}

}  // namespace shanhe::server
