#pragma once

#include "server/world/Features.h"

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

}  // namespace shanhe::server
