#pragma once

#include <array>
#include <optional>

#include "core/PushCenter.h"
#include "nodes/Label.h"
#include "nodes/Sprite.h"
#include "rules/Records.h"
#include "teams/TeamEditor.h"
#include "widgets/DragHand.h"

namespace ink {
class TableView;
}

namespace shanhe {

/// The medals that a team shows. The player drags them from the list into the second and third slot, and out again; the
/// first one isn't his to change. Saves three cids, 0 for an empty slot.
class UpdateMedalLayer : public TeamEditor {
 public:
    UpdateMedalLayer(Game& game, int teamno, OnClosed closed);

 private:
    struct Slot {
        ink::Sprite* ring = nullptr;
        /// Holds the medal and its name.
        ink::Node* content = nullptr;
        int cid = 0;
    };

    ink::Value result() override;
    void addSlot(std::size_t place);
    void put(std::size_t place, const MedalRecord* medal);
    void addList();
    void loadMedals();
    void showMedal(ink::Node& cell, const MedalRecord& medal);
    void tell(const MedalRecord& medal);

    void lift(const MedalRecord& medal);
    void drop(const MedalRecord& medal, ink::Vec2 place);
    std::optional<std::size_t> slotAt(ink::Vec2 place) const;
    void highlight(std::optional<std::size_t> slot);

    std::vector<MedalRecord> allmedals_;
    /// What the team showed when the editor opened.
    std::vector<int> inteammedals_;
    std::array<Slot, 3> slots_;
    ink::TableView& list_;
    ink::Label& hint_;
    DragHand& hand_;
    EventListener news_;
};

}  // namespace shanhe
