#pragma once

#include <array>
#include <vector>

#include "core/PushCenter.h"
#include "rules/EqupRules.h"
#include "tutorial/FeatureScene.h"

namespace shanhe {

/// The twelve pieces of equipment, a column for each slot and a row for each kingdom; the chosen one can be made or
/// raised.
class EquipmentScene : public FeatureScene {
 public:
    EquipmentScene(Game& game, const ink::Value& params);

 protected:
    void layOut() override;

 private:
    void addHeads();
    void reloadEqup();
    void addPiece(const EqupInfo& equp, ink::Vec2 place);
    void choose(const EqupInfo& equp);
    void showEqupInfo(const EqupInfo& equp, bool celebrates = false);
    /// Shows what the next step costs; false when there is none.
    void addGlory(const EqupInfo& equp);
    bool addAction(const EqupInfo& equp);
    void grow(const char* request, int id);

    EqupInfo chosen() const;

    EventListener news_;
    int chosen_ = 0;
    ink::Node* board_ = nullptr;
    ink::Node* info_ = nullptr;
};

}  // namespace shanhe
