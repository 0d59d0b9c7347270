/*
 * Removes an account and its roles once the request has proved that it belongs to a login of that
 * account. All changes to guilds, chat, roles and the accounts file are gathered in one action and
 * kept together. Only when that has worked are the account, its connections, role files and logins
 * dropped, and the others told last.
 */
#include "server/sessions/Deletion.h"

#include <algorithm>

#include "net/protocol/GameGreeting.h"
#include "server/company/Guilds.h"
#include "server/goods/NewPlayer.h"
#include "server/world/Action.h"
#include "server/world/Peer.h"
#include "server/world/Words.h"

namespace shanhe::server {
namespace {

// The proof is a greeting like the one that opens a game connection, but its qudao must be
// "delete_account", so an ordinary greeting doesn't pass. Its subid leads to a login, whose user
// must be this account and whose secret must have signed the text.
bool isFromPlayer(const World& world, const Player& player, const std::string& proof) {
    const auto claim = readGreeting(proof);
    if (!claim || claim->qudao != "delete_account") return false;
    const auto login = world.logins.find(claim->subid);
    return login != world.logins.end() && login->second.token.user == player.account &&
           isSignedWith(proof, login->second.secret);
}

}  // namespace

Value deleteAccount(World& world, const WebRequest& request) {
    const auto told = [](const Value& message) { return Value::map({{"msg", message}}); };
    const Player* player = world.players.byId(request.field("uid"));
    if (!player || !isFromPlayer(world, *player, request.proof)) return told(words("deletionDoubtful"));

    // A copy, because the role that it comes from is overwritten below while the name is still
    // needed.
    const std::string account = player->account;
    Action action(world);
    latestUserid(action);
    const auto roles = world.players.rolesOf(account);
    for (const Player* role : roles) {
        const std::string uid = role->userinfo["userid"].text();
        if (auto guild = guildOf(world, *role)) {
            // Has to be asked before he leaves, since the guild may have another leader
            // afterwards.
            const bool led = guild->leader() == uid;
            leaveGuild(action, *guild, uid);
            keepGuild(action, *guild);
            // What the new leader may do has changed.
            if (led) reloadGuild(action, *guild);
        }
        for (Guild& guild : allGuilds(world)) {
            if (std::erase(guild.applicants, uid)) keepGuild(action, guild);
        }
        if (world.shared["chat"]["waiting"].has(uid)) action.edit("chat").child("waiting").remove(uid);
        // The blank player keeps server and account, because the role's file is still looked up
        // through it at the end.
        Player nobody(world.rules);
        nobody.server = role->server;
        nobody.account = account;
        action.edit(*role) = std::move(nobody);
        action.places().seats.erase(role);
        action.places().searches.erase(role);
    }
    action.store(world.accounts.fileWithout(account));
    // Up to here a failure can be reported with the account still known and its connections open.
    if (!action.keep()) return told(words("deletionFailed"));
    world.accounts.forget(account);
    world.vouched.erase(account);
    // On a server where he has no role yet he may stand, too.
    std::erase_if(world.online, [&](const auto& one) {
        if (one.first->account != account) return false;
        if (const auto peer = one.second.lock()) peer->close();
        return true;
    });
    for (const Player* role : roles) world.storage.remove(world.players.file(*role).first);
    std::erase_if(world.logins, [&](const auto& login) { return login.second.token.user == account; });
    // Those who knew him, now that he hears nothing any more.
    action.send();
    return told("success");
}

}  // namespace shanhe::server
