#pragma once

#include <functional>
#include <string>

#include "login/AccountReply.h"
#include "net/HttpClient.h"
#include "ui/EditField.h"
#include "ui/Ui.h"

namespace shanhe {

/// What signing in and registering have in common: a box with a name and a password, and one request at a time.
class AccountForm : public Layer {
 public:
    /// Where the form lies; a touch outside isn't for it.
    NineSlice& box;

    /// The fields as they are when the form appears.
    virtual void reset() = 0;
    /// Forgets the request under way.
    void abandon();

 protected:
    AccountForm(Game& game, Size size);

    EditField& addField(const std::string& label, const std::string& placeholder, float y, bool needed = false);
    Button& addButton(const std::string& title, ButtonLook look, Vec2 place, std::function<void()> tap);

    /// Says what is wrong with the name or the password as they are typed.
    bool accepts(const std::string& user, const std::string& password, int longest);
    /// Asks the account server unless an earlier request is still under way. A request that fails leads to a fresh
    /// title screen with these words; `done` hears of every answer, also of one that can't be read.
    void ask(const std::string& address, const char* failure, std::function<void(const AccountReply&)> done);
    void fail(const std::string& words);
    /// The account is saved: the title screen goes on from here.
    void post(Value event);
    bool asking() const { return asking_; }

 private:
    bool asking_ = false;
    HttpCall call_;
};

}  // namespace shanhe
