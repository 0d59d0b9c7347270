#include <stdexcept>

#include "server/goods/TokenPurse.h"
#include "server/world/Features.h"

namespace shanhe::server {
namespace {

/// The client names levels; which of the player's tokens stand for them is settled here. Several teams may carry the
/// same one, a team each one once.
Value setTokens(Call& call) {
    constexpr std::size_t kPlaces = 6;
    const int teamno = call.data["teamno"].toInt();
    if (teamno < 1 || teamno > 5) throw std::out_of_range("there is no such team");
    const std::vector<int> lvls = TeamSlots::cids(call.data["lvls"], kPlaces);
    if (lvls.size() > kPlaces) throw std::runtime_error("a team with too many tokens");

    Force& force = call.player.force;
    auto groups = TokenRules::getArrayByLvl(force.getalltokens());
    std::vector<int> cids;
    for (const int lvl : lvls) {
        if (lvl == 0) {
            cids.push_back(0);
            continue;
        }
        if (lvl < 1 || lvl > TokenRules::kMaxLvl) throw std::out_of_range("there is no such token");
        auto& free = groups[static_cast<std::size_t>(lvl - 1)].cidsCanUse;
        if (free.empty()) return refused(kTooFewTokens);
        cids.push_back(free.front());
        free.erase(free.begin());
    }
    force.setteamtokens(teamno, std::move(cids));
    return Value::map();
}

}  // namespace

void addTeamTokens(Features& features) {
    features["force#setteamtoken"] = setTokens;
}

}  // namespace shanhe::server
