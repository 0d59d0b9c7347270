#pragma once

#include <functional>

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
    explicit ChoicePopup(Game& game);

    /// `stays` keeps the popup open after the tap.
    void addChoice(const char* key, std::function<void()> chosen, bool stays = false);

 private:
    int count_ = 0;
};

}  // namespace shanhe
