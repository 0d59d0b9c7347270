#pragma once

#include "channels/ChannelServices.h"
#include "login/AccountForm.h"

namespace shanhe {

/// Signs in with an account of our own or through WeChat. An accepted account becomes the saved one.
class LoginForm : public AccountForm {
 public:
    static constexpr char LOGIN_SUCCESS[] = "LOGIN_SUCCESS";

    explicit LoginForm(Game& game);

    /// Fills the fields from the saved account.
    void reset() override;
    void clearFields();

 private:
    void logIn();
    void logInWithWeChat();
    void exchange(const std::string& weChatCode);

    EditField& user_;
    EditField& password_;
    /// The WeChat window is open.
    bool inWeChat_ = false;
};

}  // namespace shanhe
