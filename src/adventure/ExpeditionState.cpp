#include "adventure/ExpeditionState.h"

#include "widgets/ForceItem.h"

namespace shanhe {

std::vector<int> cidsFrom(const Value& list) {
    std::vector<int> cids;
    list.each([&](auto&, const Value& cid) { cids.push_back(cid.toInt()); });
    return cids;
}

ExpeditionState::Side ExpeditionState::Side::from(const Value& value) {
    const Value& hero = value["hero"];
    return {.hero = hero["id"].toInt(),
            .lvl = hero["lvl"].toInt(1),
            .hp = hero["hp"].toInt(),
            .nickname = hero["nickname"].text(),
            .force = value["force"]};
}

ForceView ExpeditionState::Side::view(const std::vector<int>& dead) const {
    return {.hero = hero, .lvl = lvl, .hp = hp ? std::optional(hp) : std::nullopt, .battack = true, .deadcids = dead};
}

ExpeditionState ExpeditionState::from(const Value& data) {
    ExpeditionState state{.enemies = {},
                          .enemyDead = cidsFrom(data["enemydead"]),
                          .own = Side::from(data["mydata"]),
                          .dead = cidsFrom(data["deadcards"]),
                          .free = data["freecount"].toInt(),
                          .bought = data["fuhuocount"].toInt()};
    data["enemydata"].each([&](auto&, const Value& enemy) { state.enemies.push_back(Side::from(enemy)); });
    return state;
}

int ExpeditionState::current() const {
    for (std::size_t stage = enemies.size(); stage > 0; --stage) {
        if (enemies[stage - 1].hero) return static_cast<int>(stage);
    }
    return static_cast<int>(enemies.size()) + 1;
}

ExpeditionState::Stage ExpeditionState::stage(int number) const {
    if (enemies[static_cast<std::size_t>(number - 1)].hero) return Stage::open;
    return number < current() ? Stage::cleared : Stage::locked;
}

}  // namespace shanhe
