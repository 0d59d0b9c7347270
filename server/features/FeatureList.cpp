#include "server/features/FeatureList.h"

namespace shanhe::server {

Value refused(int code) {
    return Value::map({{"err", code}});
}

const Features& allFeatures() {
    static const Features features = [] {
        Features all;
        for (const auto add :
             {addHeartbeat,      addChat,        addMail,       addFriends,     addWelfare,    addLimitedEvents,
              addLogin,          addLoading,     addGuild,      addGuildBosses, addProfile,    addTutorial,
              addCards,          addSkills,      addEqups,      addBadges,      addTeams,      addCampaign,
              addSweeps,         addReplays,     addSparring,   addArena,       addRanked,     addScoreStage,
              addStamina,        addTasks,       addTravels,    addExpedition,  addExchange,   addStore,
              addSoulBox,        addTokens,      addVipGifts,   addBracket,     addLadder,     addLeaderboards,
              addTokenWarehouse, addTokenMarket, addTokenTrade, addTeamTokens,  addTokenForge, addMeltingRoom,
              addTutorialRanked}) {
            add(all);
        }
        return all;
    }();
    return features;
}

}  // namespace shanhe::server
