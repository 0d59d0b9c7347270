/*
 * Ties the names of scenes to the classes that implement them, so that the rest of the game can
 * ask for a scene by a string. One constant table holds a name and a maker for each; find()
 * searches it for both hasScene() and makeScene(), so the two can't disagree. The application asks
 * hasScene() first when it has a scene on which to show a notice, and otherwise relies on
 * makeScene() to throw.
 */
#include "game/SceneList.h"

#include <algorithm>
#include <stdexcept>

#include "adventure/AdventureScene.h"
#include "arena/ArenaScene.h"
#include "battle/FightStage.h"
#include "battle/FightingScene.h"
#include "campaign/MissionScene.h"
#include "cards/CardScene.h"
#include "cards/EquipmentScene.h"
#include "cards/HeroSkillScene.h"
#include "cards/SkillScene.h"
#include "forge/BeautifulHouseScene.h"
#include "forge/ForgeScene.h"
#include "forge/MelterScene.h"
#include "gallery/GalleryScene.h"
#include "guild/ArmyGroupScene.h"
#include "hub/MainScene.h"
#include "login/LoginScene.h"
#include "market/InventoryScene.h"
#include "market/TokenExchangeScene.h"
#include "market/TradingScene.h"
#include "prototype/TCGFightingScene.h"
#include "recharge/RechargeScene.h"
#include "recharge/VipStoreScene.h"
#include "store/StoreScene.h"
#include "store/reveal/RevealStage.h"
#include "teams/ForcesScene.h"
#include "tokens/TokenScene.h"

namespace shanhe {
namespace {

struct Entry {
    std::string_view name;
    // A plain function pointer, which lets the whole table be a compile-time constant.
    std::unique_ptr<Scene> (*make)(Game&, const ink::Value&);
};

// Gives constructors a common signature to be stored in the table. T has to derive from Scene and
// take the Game and the parameters, or its line in the table won't compile.
template <typename T>
std::unique_ptr<Scene> make(Game& game, const ink::Value& params) {
    return std::make_unique<T>(game, params);
}

// A new scene needs its include and a line here. Names have to differ, as the search stops at the
// first match.
constexpr Entry kScenes[] = {
    {"LoginScene", make<LoginScene>},
    {"MainScene", make<MainScene>},
    {"MissionScene", make<MissionScene>},
    {"AdventureScene", make<AdventureScene>},
    {"CardScene", make<CardScene>},
    {"SkillScene", make<SkillScene>},
    {"HeroSkillScene", make<HeroSkillScene>},
    {"EquipmentScene", make<EquipmentScene>},
    {"ForcesScene", make<ForcesScene>},
    {"StoreScene", make<StoreScene>},
    {"RechargeScene", make<RechargeScene>},
    {"VipStoreScene", make<VipStoreScene>},
    {"ArenaScene", make<ArenaScene>},
    {"FightingScene", make<FightingScene>},
    {"FightStage", make<FightStage>},
    {"RevealStage", make<RevealStage>},
    {"TokenScene", make<TokenScene>},
    {"InventoryScene", make<InventoryScene>},
    {"TokenExchangeScene", make<TokenExchangeScene>},
    {"TradingScene", make<TradingScene>},
    {"ForgeScene", make<ForgeScene>},
    {"BeautifulHouseScene", make<BeautifulHouseScene>},
    {"MelterScene", make<MelterScene>},
    {"GalleryScene", make<GalleryScene>},
    {"TCGFightingScene", make<TCGFightingScene>},
    {"ArmyGroupScene", make<ArmyGroupScene>},
};

// Null when the name is unknown. The match is exact, upper and lower case included, and the
// pointer stays good because the table lives as long as the program.
const Entry* find(std::string_view name) {
    const auto* entry = std::ranges::find(kScenes, name, &Entry::name);
    return entry == std::end(kScenes) ? nullptr : entry;
}

}  // namespace

std::vector<std::string> sceneNames() {
    std::vector<std::string> names;
    for (const Entry& entry : kScenes) names.emplace_back(entry.name);
    return names;
}

bool hasScene(std::string_view name) {
    return find(name);
}

std::unique_ptr<Scene> makeScene(std::string_view name, Game& game, const ink::Value& params) {
    if (const Entry* entry = find(name)) return entry->make(game, params);
    throw std::runtime_error("no scene " + std::string(name));
}

}  // namespace shanhe
