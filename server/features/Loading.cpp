/*
 * Hands the client the player's data in parts, one request for each kind. Most handlers wrap a
 * piece of the player's state under the key for that kind. Tokens may take several replies, which
 * loadToken puts in call.earlier before it returns the last. loadhotpoint closes the sequence by
 * stamping the connection's loadedAt; while that is 0, matchWaiting drops the player's searches.
 */
#include "server/world/Features.h"
#include "server/world/Peer.h"
#include "server/world/World.h"

namespace shanhe::server {
namespace {

/// Tokens can be many, and a message has its limit.
constexpr std::size_t kTokensInAReply = 500;

Value nothing(Call&) {
    return Value::map();
}

Value loadEqup(Call& call) {
    const auto force = forceValue(call.player.force, call.world.rules);
    auto ems = Value::list();
    // The force holds these as counts by id, and the reply turns them into a list of entries with
    // id and count.
    force["_em"].each([&](const Value::Key& id, const Value& count) {
        ems.add(Value::map({{"id", id.number()}, {"count", count}}));
    });
    return Value::map({{"equpinfo", force["_equps"]}, {"ems", std::move(ems)}});
}

Value loadForce(Call& call) {
    auto force = forceValue(call.player.force, call.world.rules);
    // These two have loadings of their own.
    force.remove("_token");
    force.remove("_medals");
    return Value::map({{"force", std::move(force)}});
}

Value loadToken(Call& call) {
    auto part = Value::map();
    for (const auto& [cid, token] : call.player.force.getalltokens()) {
        // Tested before a token is added, so a part is closed only when another token follows:
        // 1200 tokens make 500, 500 and 200, and exactly 500 make a single reply. Without tokens
        // the reply is an empty map. Only the last part has sendok true.
        if (part.size() == kTokensInAReply) {
            call.earlier.push_back(Value::map({{"tokeninfo", std::move(part)}, {"sendok", false}}));
            // The full map was moved away, so the next part needs a fresh one.
            part = Value::map();
        }
        part.set(cid, token.value());
    }
    return Value::map({{"tokeninfo", std::move(part)}, {"sendok", true}});
}

}  // namespace

void addLoading(Features& features) {
    features["loading#loadequp"] = loadEqup;
    features["loading#loadplayerinfo"] = [](Call& call) { return Value::map({{"userinfo", call.player.userinfo}}); };
    features["loading#loadforce"] = loadForce;
    features["loading#loadtoken"] = loadToken;
    features["loading#loadmedal"] = [](Call& call) {
        return Value::map({{"medalinfo", recordsValue(call.player.force.getallmedals())}});
    };
    features["loading#loadfuben"] = [](Call& call) {
        return Value::map({{"fubeninfo", numbersValue(call.player.campaign.fuben.entries())}});
    };
    features["loading#loadzwfuben"] = [](Call& call) {
        return Value::map({{"fubeninfo", numbersValue(call.player.campaign.zwfuben.entries())}});
    };
    features["loading#loadtutfuben"] = [](Call& call) {
        return Value::map({{"tutfubeninfo", numbersValue(call.player.campaign.tutfuben.entries())}});
    };
    features["loading#loadjyfuben"] = [](Call& call) {
        return Value::map({{"jyfubeninfo", numbersValue(call.player.campaign.jyfuben.entries())}});
    };
    features["loading#loadtut"] = [](Call& call) {
        return Value::map({{"tutinfo", numbersValue(call.player.tutinfo)}});
    };
    // A player without a connection gets his tips all the same, but no time is stamped.
    features["loading#loadhotpoint"] = [](Call& call) {
        // The last of the loading.
        if (const auto peer = call.world.connectionOf(call.player)) peer->loadedAt = call.action.now();
        return Value::map({{"tip", listValue(call.player.tips)}});
    };
    // The collection has brought these already.
    for (const char* name : {"loadskill", "loadcard", "loadhun", "loadsm", "loadactivity"})
        features[std::string("loading#") + name] = nothing;
}

}  // namespace shanhe::server
