#pragma once

#include <functional>

#include "ui/Ui.h"

namespace shanhe {

class LoginForm;
class RegisterForm;

/// Where the player signs in with an account of our own or registers one: two forms under two tabs.
///
/// It waits unseen until open(). A sign-in or registration saves the account, closes the panel and posts "chooseID" with
/// `result` kLoginSuccess or kRegisterSuccess.
class AccountPanel : public Layer {
 public:
    static constexpr char kLoginSuccess[] = "LOGIN_SUCCESS";
    static constexpr char kRegisterSuccess[] = "REGISTER_SUCCESS";

    /// `dismissed` hears of a touch outside the forms, which has closed the panel.
    AccountPanel(Game& game, std::function<void()> dismissed);

    /// Shows the login form, filled from the saved account.
    void open();
    void close();
    /// After a logout: nothing of the old account stays in the fields.
    void clearFields();

 private:
    enum class Tab { login, registration };

    void show(Tab tab);
    void onTouch(Vec2 place);

    std::function<void()> dismissed_;
    LoginForm& login_;
    RegisterForm& registration_;
    Button& loginTab_;
    Button& registerTab_;
};

}  // namespace shanhe
