#pragma once

#include "nodes/Sprite.h"
#include "rules/EqupRules.h"
#include "widgets/IconPress.h"

namespace shanhe {

struct Game;

/// How a piece of equipment is drawn.
enum EqupType {
    EQUP_BIG = 1,     ///< with name, level and kingdom
    EQUP_LITTLE = 2,  ///< with its stars
    EQUP_LIU = 3,     ///< round
};

class EquipmentItem : public ink::Fluent<EquipmentItem> {
 public:
    EquipmentItem(Game& game, EqupType type, const EqupInfo& equp, OnIcon callback = {});

    ink::Rect getEqpBoundingBox() const { return block_->boxInParent(); }
    ink::Size getEqpContentSize() const { return block_->size(); }
    /// Makes it the picture of the piece's shards.
    EquipmentItem& setHun();

 private:
    void buildBig(Game& game, const std::string& art, const EqupInfo& equp);
    void buildLittle(const std::string& art, int star);

    ink::Sprite* block_ = nullptr;
    ink::Node* stars_ = nullptr;
};

}  // namespace shanhe
