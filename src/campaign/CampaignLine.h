#pragma once

#include <string>

#include "rules/Campaign.h"
#include "rules/StageBonusRules.h"

namespace shanhe {

/// A line of the campaign, and what its screens know of it. The prologue is shown as chapter 0 of the normal line, but
/// it has a room of its own, in which it is chapter 1.
struct CampaignLine {
    enum Tab { kNormal = 1, kElite, kStrategy };

    Tab tab;
    /// Its requests and its battles carry this name.
    const char* room;
    DungeonLine Campaign::*progress;
    StageLine StageBonusRules::*stages;
    /// Begin the texts' keys of a stage: who waits there, and how to beat him.
    const char* enemy;
    const char* tips;
    bool isPrologue = false;

    static const CampaignLine& of(int tab);
    static const CampaignLine& prologue();

    bool is(Tab other) const { return tab == other && !isPrologue; }
    std::string request(const char* action) const { return std::string(room) + "#" + action; }
};

/// "3-2", as texts and pictures name a stage.
std::string stageName(int dg, int xg);

}  // namespace shanhe
