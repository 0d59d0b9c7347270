/*
 * Fills the table by which one feature opens a popup or panel of another by name, so that the
 * opener needs no header of the layer's class. The application's Half calls this on its own
 * SubLayers while it is being built, so a restart fills a new table. Callers reach it through
 * `game.layers` and have to use the very string given here.
 */
#include "game/LayerList.h"

#include "activities/ActMonthCardNode.h"
#include "activities/ActivityLayer.h"
#include "activities/ActvivePublicityNode.h"
#include "activities/GetCoinLayer.h"
#include "activities/GetPowerLayer.h"
#include "activities/GiftPopups.h"
#include "adventure/HuaRongLayer.h"
#include "adventure/TravelLayer.h"
#include "arena/RankLayer.h"
#include "campaign/MissionFailLayer.h"
#include "campaign/MissionSuccessLayer.h"
#include "cards/CardManagerLayer.h"
#include "cards/SkillManagerLayer.h"
#include "chat/ChatPreviewNode.h"
#include "chat/TalkingLayer.h"
#include "exchange/ExchangeStoreLayer.h"
#include "guild/ApplyItem.h"
#include "guild/ArmyInfoLayer.h"
#include "guild/ArmyMsgNode.h"
#include "guild/ArmyRankLayer.h"
#include "guild/ArmyStatusLayer.h"
#include "guild/dungeon/ArmyFuBenNode.h"
#include "guild/dungeon/ArmyHeroNode.h"
#include "guild/dungeon/EnemyBoard.h"
#include "guild/dungeon/FuBenList.h"
#include "guild/dungeon/PrefList.h"
#include "guild/war/ArmyFightNode.h"
#include "guild/war/MemList.h"
#include "guild/war/WarRewards.h"
#include "hub/NewTeachLayer.h"
#include "ladder/LadderLayer.h"
#include "mail/MailLayer.h"
#include "profile/PlayerInfoLayer.h"
#include "soulbox/SoulsBoxLayer.h"
#include "tasks/MainTaskLayer.h"
#include "tasks/TaskLayer.h"
#include "teams/MedalLayer.h"
#include "tokens/TokenShopLayer.h"
#include "ui/SubLayers.h"

namespace shanhe {

// `layers.add<MailLayer>("MailLayer");`, a line for each.
void addLayers(SubLayers& layers) {
    // The compiler checks the class but not the string. A slip in the string still builds and
    // comes to light only when somebody asks for the layer, and renaming a class doesn't rename
    // its key.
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
    layers.add<MailLayer>("MailLayer");
    layers.add<PlayerInfoLayer>("PlayerInfoLayer");
    layers.add<TalkingLayer>("TalkingLayer");
    layers.add<ChatPreviewNode>("ChatPreviewNode");
    layers.add<ActivityLayer>("ActivityLayer");
    layers.add<ActivityLimitLayer>("ActivityLimitLayer");
    // Class, header and key share this spelling, so the layer has to be asked for in just this
    // form.
    layers.add<ActvivePublicityNode>("ActvivePublicityNode");
    // This entry brings its own maker, which passes only `args.data` on to the constructor. The
    // stated return type turns the pointer to ActMonthCardNode into one to Layer.
    layers.add("ActMonthCardNode", [](Game& game, const LayerArgs& args) -> std::unique_ptr<Layer> {
        return std::make_unique<ActMonthCardNode>(game, args.data);
    });
    // No include above bears the name of this class or the next; they come in with another header,
    // as WarReport does.
    layers.add<FirstRecLayer>("FirstRecLayer");
    layers.add<ActKaiFuGiftLayer>("ActKaiFuGiftLayer");
    layers.add<GetCoinLayer>("GetCoinLayer");
    layers.add<GetPowerLayer>("GetPowerLayer");
    layers.add<SoulsBoxLayer>("SoulsBoxLayer");
    layers.add<RankLayer>("RankLayer");
    layers.add<LadderLayer>("LadderLayer");
    layers.add<NewTeachLayer>("NewTeachLayer");
    // The gallery's token page opens this one by its string, so a new key has to be changed there
    // too.
    layers.add<TokenShopLayer>("TokenShopLayer");
    layers.add<ApplyItem>("ApplyItem");
    layers.add<ArmyMsgNode>("ArmyMsgNode");
    layers.add<ArmyInfoLayer>("ArmyInfoLayer");
    layers.add<ArmyRankLayer>("ArmyRankLayer");
    layers.add<ArmyStatusLayer>("ArmyStatusLayer");
    layers.add<ArmyFuBenNode>("ArmyFuBenNode");
    layers.add<FuBenList>("FuBenList");
    layers.add<PrefList>("PrefList");
    layers.add<EnemyBoard>("EnemyBoard");
    layers.add<ArmyHeroNode>("ArmyHeroNode");
    layers.add<ArmyFightNode>("ArmyFightNode");
    layers.add<MemList>("MemList");
    layers.add<WarReport>("WarReport");
}

}  // namespace shanhe
