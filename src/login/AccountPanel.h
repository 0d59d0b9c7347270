#pragma once

#include <functional>

#include "login/LoginForm.h"
#include "login/RegisterForm.h"

namespace shanhe {

/// Where the player signs in with an account of our own or registers one: two forms under two tabs. It waits unseen
/// until open(). Success is posted as "chooseID"; the title screen closes the panel then.
class AccountPanel : public Layer {
 public:
    static constexpr auto& kLoginSuccess = LoginForm::LOGIN_SUCCESS;
    static constexpr auto& kRegisterSuccess = RegisterForm::REGISTER_SUCCESS;

    /// `dismissed` hears of a touch outside the forms, which has closed the panel.
    AccountPanel(Game& game, std::function<void()> dismissed);

    /// Shows the login form, filled from the saved account.
    void open();
    void close();
    /// After a logout: nothing of the old account stays in the fields.
    void clearFields() { login_.clearFields(); }

 private:
    Button& addTab(const char* title, const char* picture, const char* chosen, AccountForm& form);
    void show(AccountForm& form);
    void onTouch(Vec2 place);

    std::function<void()> dismissed_;
    LoginForm& login_;
    RegisterForm& registration_;
    Button& loginTab_;
    Button& registerTab_;
    Seconds openedAt_{0};
};

}  // namespace shanhe
