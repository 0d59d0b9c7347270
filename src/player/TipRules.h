#pragma once

#include <functional>
#include <string_view>

#include "core/PushCenter.h"

namespace shanhe {

class Campaign;
class DungeonLine;
class Force;
class Rules;
class TipLogic;
class User;

/// The red dots that follow from what the client already holds. Each rule removes every key under its beginnings, the
/// server's too, and adds those that hold now. Unread chat lines add theirs as they arrive.
class TipRules {
 public:
    /// Whether a feature, by its key, is open to the player; shows nothing.
    using IsOpen = std::function<bool(std::string_view)>;

    TipRules(TipLogic& tips, const User& user, const Force& force, const Campaign& campaign, const Rules& rules,
             IsOpen isOpen, PushCenter& bus);

    void update();

 private:
    void updateTeam();
    void updateCards();
    void updateChests(const char* area, const DungeonLine& line);
    void chatArrived(const ink::Value& line);

    TipLogic& tips_;
    const User& user_;
    const Force& force_;
    const Campaign& campaign_;
    const Rules& rules_;
    IsOpen isOpen_;
    EventListener listener_;
};

}  // namespace shanhe
