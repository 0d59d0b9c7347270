#pragma once

#include <functional>
#include <vector>

#include "ui/Popup.h"

namespace shanhe {

/// The three grades in which a member worships another, once a day.
class WorshipPopup : public Popup {
 public:
    /// `worship` hears the grade.
    WorshipPopup(Game& game, std::int64_t activity, std::function<void(int grade)> worship);

 private:
    void addGrade(int grade, ink::Vec2 place, std::function<void()> chosen);
};

/// Buttons one below the other, of which one is taken.
class ChoicePopup : public Popup {
 public:
    struct Choice {
        const char* key;
        std::function<void()> chosen;
        /// The popup stays open after the tap.
        bool stays = false;
    };
    ChoicePopup(Game& game, const std::vector<Choice>& choices);
};

}  // namespace shanhe
