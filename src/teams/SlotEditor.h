#pragma once

#include <array>
#include <vector>

#include "core/PushCenter.h"
#include "nodes/Sprite.h"
#include "teams/TeamEditor.h"

namespace shanhe {

/// Three slots of a team, each for one kind of piece. The player chooses a slot, then one of the pieces that he owns
/// for it. Saves three cids, 0 for an empty slot.
class SlotEditor : public TeamEditor {
 public:
    struct Piece {
        int cid = 0;
        int id = 0;
        /// The slot that takes it, 1 to 3.
        int pos = 0;
    };
    struct Kind {
        std::array<const char*, 3> slots;
        /// With the id of a piece behind it this is the key of its name.
        const char* names;
        std::vector<Piece> (*owned)(const Game& game);
        /// Words between the slots and the pieces, if any.
        const char* hint;
        ink::Node& (*addIcon)(Game& game, ink::Node& parent, int cid, bool tellsMore);
        /// Whether the pieces that the team brings tell about themselves in their slots too.
        bool wornTellMore;
    };

    /// `worn` holds a cid for each slot; what it lacks is empty.
    SlotEditor(Game& game, const Kind& kind, const std::vector<int>& worn, OnClosed closed);

 private:
    struct Slot {
        ink::Node* ring = nullptr;
        /// Holds the piece's icon and name.
        ink::Node* content = nullptr;
        int cid = 0;
    };

    ink::Value result() override;
    void addSlot(int pos);
    void put(int pos, int cid, bool tellsMore);
    void reloadHeroList(int pos);
    /// A message brought or took pieces meanwhile.
    void reloadOwned();
    void fillCell(ink::Node& cell, const Piece& piece);
    const Piece* find(int cid) const;
    Slot& slot(int pos) { return slots_.at(static_cast<std::size_t>(pos - 1)); }

    const Kind& kind_;
    std::vector<Piece> owned_;
    std::array<Slot, 3> slots_;
    /// The slot whose pieces are listed.
    int chosen_ = 1;
    ink::Node& list_;
    EventListener news_;
};

}  // namespace shanhe
