#include "game/LayerList.h"

#include "adventure/HuaRongLayer.h"
#include "adventure/TravelLayer.h"
#include "arena/RankLayer.h"
#include "campaign/MissionFailLayer.h"
#include "campaign/MissionSuccessLayer.h"
#include "cards/CardManagerLayer.h"
#include "cards/SkillManagerLayer.h"
#include "exchange/ExchangeStoreLayer.h"
#include "ladder/LadderLayer.h"
#include "soulbox/SoulsBoxLayer.h"
#include "tasks/MainTaskLayer.h"
#include "tasks/TaskLayer.h"
#include "teams/MedalLayer.h"
#include "ui/SubLayers.h"

namespace shanhe {

// `layers.add<MailLayer>("MailLayer");`, a line for each.
void addLayers(SubLayers& layers) {
    layers.add<CardManagerLayer>("CardManagerLayer");
    layers.add<SkillManagerLayer>("SkillManagerLayer");
    layers.add<MedalLayer>("MedalLayer");
    layers.add<MissionFailLayer>("MissionFailLayer");
    layers.add<MissionSuccessLayer>("MissionSuccessLayer");
    layers.add<HuaRongLayer>("HuaRongLayer");
    layers.add<TravelLayer>("TravelLayer");
    layers.add<MainTaskLayer>("MainTaskLayer");
    layers.add<TaskLayer>("TaskLayer");
    layers.add<ExchangeStoreLayer>("ExchangeStoreLayer");
    layers.add<SoulsBoxLayer>("SoulsBoxLayer");
    layers.add<RankLayer>("RankLayer");
    layers.add<LadderLayer>("LadderLayer");
}

}  // namespace shanhe
