#pragma once

#include <functional>

#include "adventure/ExpeditionState.h"
#include "nodes/ScrollView.h"
#include "ui/Ui.h"
#include "widgets/Page.h"

namespace shanhe {

class InfoBox;

/// The expedition: a way of stages, each held by another lord. Cards that fall stay away until the player brings them
/// back.
class HuaRongLayer : public Page {
 public:
    /// With an `index` its exchange store opens at once.
    HuaRongLayer(Game& game, const LayerArgs& args);

 private:
    void greet();
    void load();
    void take(const Value& data);
    /// The land that the way leads through.
    void addPasses(float width);
    void addStage(int number, Vec2 road);
    void addDefender(Node& place, int number);
    void addArrow(const char* picture, float side);

    void openStore();
    void preview(int number);
    void openDefender(int number);
    void openState(std::function<void()> closed);
    void challenge(int number);
    /// Shows a lord and his cards in a box over the stages, which stand still under it.
    InfoBox& openTeam(const std::string& title, const ExpeditionState::Side& side, const std::vector<int>& dead,
                      std::function<void()> closed = {});

    bool opensStore_;
    ExpeditionState state_;
    ScrollView& way_;
    Ref<Layer> store_;
};

}  // namespace shanhe
