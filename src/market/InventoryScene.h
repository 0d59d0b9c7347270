#pragma once

#include <functional>
#include <vector>

#include "tutorial/FeatureScene.h"
#include "ui/Tabs.h"
#include "ui/Ui.h"

namespace shanhe {

/// The token warehouse: the player's tokens on the left are dragged into the slots on the right, a tap on a slot brings
/// some back. The slots are the server's.
class InventoryScene : public FeatureScene {
 public:
    InventoryScene(Game& game, const Value& params);

    /// Shows the bag as the player's state has it.
    void refreshMyPackage();
    /// Shows the slots that a reply lists.
    void refreshMyWarehouse(const Value& data);

 private:
    void layOut() override;
    NineSlice& addBoard(float x, const char* title);
    void onTab(int room);
    void load();
    /// A load that is to be put away, or taken back: until the server has answered, the next one waits.
    void carry(const char* request, Value data);

    void pickUp(int lvl, const Touch& touch);
    void drag(const Touch& touch);
    void drop(const Node& tile, int lvl, const Touch& touch);
    void letGo();
    void store(int lvl, int slot);
    void takeBack(int slot, int lvl, int count);
    /// Marks the slot that a load would go into; 0 for none.
    void showZoom(int slot);

    Tabs tabs_{[this](int room) { onTab(room); }};
    Group* bag_ = nullptr;
    Group* warehouse_ = nullptr;
    /// By their number, counted from 1.
    std::vector<Node*> slots_;
    /// What the finger carries, and the mark on the slot below it.
    Ref<Node> replica_;
    Ref<Node> zoom_;
    int marked_ = 0;
    /// The room whose slots are shown.
    int shown_ = 0;
};

}  // namespace shanhe
