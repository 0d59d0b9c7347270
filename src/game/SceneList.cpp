#include "game/SceneList.h"

#include "battle/FightStage.h"
#include "battle/FightingScene.h"
#include "gallery/GalleryScene.h"
#include "hub/MainScene.h"
#include "login/LoginScene.h"

namespace shanhe {
namespace {

struct Entry {
    std::string_view name;
    std::unique_ptr<Scene> (*make)(Game&, const ink::Value&);
};

template <typename T>
std::unique_ptr<Scene> make(Game& game, const ink::Value& params) {
    return std::make_unique<T>(game, params);
}

constexpr Entry kScenes[] = {
    {"LoginScene", make<LoginScene>},
    {"MainScene", make<MainScene>},
    {"FightingScene", make<FightingScene>},
    {"FightStage", make<FightStage>},
    {"GalleryScene", make<GalleryScene>},
};

}  // namespace

std::unique_ptr<Scene> makeScene(std::string_view name, Game& game, const ink::Value& params) {
    for (const Entry& entry : kScenes) {
        if (entry.name == name) return entry.make(game, params);
    }
    return nullptr;
}

}  // namespace shanhe
