#pragma once

#include "login/AccountForm.h"

namespace shanhe {

/// Registers an account of our own, which becomes the saved one.
class RegisterForm : public AccountForm {
 public:
    static constexpr char REGISTER_SUCCESS[] = "REGISTER_SUCCESS";

    explicit RegisterForm(Game& game);

    /// Empties the fields.
    void reset() override;
    /// False when the list of areas wasn't open.
    bool closeAreas();

 private:
    EditField& addPhone(float y);
    void chooseArea(int area);
    void toggleAreas();
    void registerAccount();

    /// Comes before the phone's field, which is built around it.
    Button* areaButton_ = nullptr;
    EditField& user_;
    EditField& password_;
    EditField& phone_;
    EditField& mail_;
    Ref<Node> areas_;
    int area_ = 0;
};

}  // namespace shanhe
