/*
 * Builds the one table of request handlers that the server works with, and sets the hooks that run
 * over a player's state. Each add function writes its handlers into the same Features object;
 * prepare and refresh are set once all have run. The table is made on the first call of
 * allFeatures and is constant from then on, so handlers must be registered within the initializer.
 */
#include "server/features/FeatureList.h"

#include "server/battle/Lineup.h"
#include "server/features/Welfare.h"
#include "server/goods/Deeds.h"
#include "server/goods/Draws.h"
#include "server/goods/Events.h"
#include "server/goods/Lessons.h"
#include "server/goods/Purse.h"
#include "server/goods/RedDots.h"
#include "server/goods/TaskLists.h"
#include "server/goods/TokenPurse.h"
#include "server/goods/Waits.h"
#include "server/world/Features.h"
#include "server/world/World.h"

namespace shanhe::server {

// One for each file of features/.
void addHeartbeat(Features& features);
void addLogin(Features& features);
void addLoading(Features& features);
void addGuild(Features& features);
void addGuildBosses(Features& features);
void addProfile(Features& features);
void addTutorial(Features& features);
void addChat(Features& features);
void addMail(Features& features);
void addFriends(Features& features);
void addWelfare(Features& features);
void addLimitedEvents(Features& features);
void addCards(Features& features);
void addSkills(Features& features);
void addEqups(Features& features);
void addBadges(Features& features);
void addTeams(Features& features);
void addCampaign(Features& features);
void addSweeps(Features& features);
void addReplays(Features& features);
void addSparring(Features& features);
void addArena(Features& features);
void addRanked(Features& features);
void addTutorialRanked(Features& features);
void addScoreStage(Features& features);
void addBracket(Features& features);
void addLadder(Features& features);
void addLeaderboards(Features& features);
void addStamina(Features& features);
void addTasks(Features& features);
void addTravels(Features& features);
void addExpedition(Features& features);
void addExchange(Features& features);
void addStore(Features& features);
void addVipGifts(Features& features);
void addSoulBox(Features& features);
void addTokens(Features& features);
void addTokenWarehouse(Features& features);
void addTokenMarket(Features& features);
void addTokenTrade(Features& features);
void addTeamTokens(Features& features);
void addTokenForge(Features& features);
void addMeltingRoom(Features& features);

namespace {

// Brings what follows from the player's state or the clock up to date, one concern at a time.
// `before` is the player as he was, which red dots, events and lessons get beside his present
// state. The steps share one player, so a later step sees what earlier ones changed; keep that in
// mind before moving one.
void refresh(const World& world, const Player& before, Player& player) {
    // Read once, so that the steps given a time all get the same one.
    const auto now = world.control.now();
    refreshTeamTokens(player.force);
    refreshStamina(player, now, world.rules);
    settleToday(world, player);
    refreshDeeds(player, world.rules, now);
    refreshRedDots(before, player, world.rules);
    refreshFreeDraws(player, now);
    refreshSoulBox(player, world.rules, now);
    refreshWelfare(player, world.rules, now);
    refreshEvents(before, player, now);
    refreshLimitedEvents(player, world.rules, now);
    refreshLessons(before, player, world.teaches, world.rules);
}

}  // namespace

const Features& allFeatures() {
    // A static local: C++ runs the lambda once, even when several threads call first.
    static const Features features = [] {
        Features all;
        // A new feature needs a declaration above and a place in this list; declared alone, it
        // compiles but answers nothing.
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
        // Captures nothing, so it stays valid after `all` has been handed over.
        all.prepare = [](const World& world, Player& player) {
            shortenWaits(player, world.rules, world.control.now());
        };
        all.refresh = refresh;
        return all;
    }();
    return features;
}

}  // namespace shanhe::server
