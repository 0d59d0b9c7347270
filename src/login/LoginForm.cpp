/*
 * Builds a form with two fields and one or two buttons, and turns either way of signing in into a
 * saved account. logIn sends what was typed; logInWithWeChat first gets a code from WeChat, which
 * exchange trades for an id and a token. Both ways end with setLastUser and then a posted
 * LOGIN_SUCCESS. While inWeChat_ is set, neither button starts anything.
 */
#include "login/LoginForm.h"

#include "core/Channel.h"
#include "core/Config.h"
#include "core/Endpoints.h"
#include "core/Game.h"
#include "core/Host.h"
#include "core/Texts.h"
#include "login/WebQuery.h"
#include "player/Accounts.h"

namespace shanhe {
namespace {

constexpr int kLongest = 36;
constexpr float kButtonY = 78;

std::string passwordHint(const Game& game) {
    std::string hint = game.texts.getLanguage("mima_tishi");
    const std::string group = game.config.text("links.communityNumber");
    if (!group.empty() && game.channel.namesGroup()) {
        hint += game.texts.getLanguage("qqqunhao", {{"number", group}});
    }
    return hint;
}

}  // namespace

LoginForm::LoginForm(Game& game)
    : AccountForm(game, {540, 320}),
      user_(addField(text("yonghuming"), text("str_dl8"), 232)),
      password_(addField(text("mima"), passwordHint(game), 166)) {
    user_.named("user");
    password_.mode(EditBox::Mode::password).named("password");
    for (EditField* field : {&user_, &password_}) {
        // Beginning to edit empties the field, so a filled-in name or password is replaced as a
        // whole, not changed in part.
        field->onBegan([field] { field->setValue(""); });
        field->onReturn([this] { logIn(); });
    }

    const bool weChat = game.channel.hasWeChat();
    const float middle = box.size().width / 2;
    // Without WeChat the button is centred; otherwise the two sit 120 to either side, at 150 and
    // 390 for a middle of 270.
    addButton(text("denglu"), plateLook(Plate::main), {weChat ? middle - 120 : middle, kButtonY}, [this] {
        logIn();
    }).named("logIn");
    if (!weChat) return;
    auto& button =
        addButton(text("weixin_denglu"), {"login_wechat.png"}, {middle + 120, kButtonY}, [this] { logInWithWeChat(); });
    button.add<Sprite>("icon48_wx_logo.png").scaled(0.6f).at(26, button.size().height / 2);
    button.title().shrunkTo(150).at(button.box().center() + Vec2{14, 0});
}

void LoginForm::reset() {
    // Makes a WeChat answer that is still on its way count as too late.
    inWeChat_ = false;
    const SavedAccount& saved = game.accounts.userInfoLast();
    // A WeChat account's id is the uid from exchange, not a name to type here, so only an official
    // one is filled in.
    if (saved.platform == LoginType::official && !saved.id.empty()) user_.setValue(saved.id);
    if (!saved.password.empty()) password_.setValue(saved.password);
}

void LoginForm::clearFields() {
    user_.setValue("");
    password_.setValue("");
}

void LoginForm::logIn() {
    const std::string user = user_.value(), password = password_.value();
    if (!accepts(user, password, kLongest) || inWeChat_) return;
    const std::string query = webQuery({{"qudao", game.channel.text()}, {"id", user}, {"pwd", password}});
    ask(game.endpoints.accountLogin + query, "dengluyanzhengsb", [this, user, password](const AccountReply& reply) {
        if (!reply.answered) return fail(text("dengluyanzhengsb"));
        // This runs for any answered attempt, refused ones included; without an answer the saved
        // account isn't touched.
        game.accounts.clearUserIfo();
        if (reply.code == AccountReply::noSuchAccount || reply.code == AccountReply::wrongPassword) {
            showRefusal(*this, reply);
            return;
        }
        // Bans and the server's other words come when the start button signs in with this account.
        if (!game.host.extraChannel.isNil()) game.channel.replace(game.host.extraChannel);
        // Stored before the post, so that whoever hears LOGIN_SUCCESS finds the new account
        // already set.
        game.accounts.setLastUser({.id = user, .password = password, .platform = LoginType::official});
        post(Value::map({{"result", LOGIN_SUCCESS}, {"type", static_cast<int>(LoginType::official)}}));
    });
}

void LoginForm::logInWithWeChat() {
    if (asking() || inWeChat_) return;
    inWeChat_ = true;
    game.services.signIn(LoginType::weChat, safe([this](const ChannelServices::SignIn& answer) {
                             // Too late: the panel was opened anew since.
                             if (!inWeChat_) return;
                             // Cleared before the outcome is looked at, so that after a cancelled
                             // or failed sign-in the player can try again either way.
                             inWeChat_ = false;
                             using Outcome = ChannelServices::SignIn::Outcome;
                             if (answer.outcome == Outcome::cancelled) return;
                             // A proof without a code reads as "error" and goes the same way as a
                             // failed sign-in.
                             const std::string code = answer.proof["code"].text("error");
                             if (answer.outcome == Outcome::failed || code == "error")
                                 return toast(text("weixin_shibai", {{"code", code}}));
                             exchange(code);
                         }));
}

void LoginForm::exchange(const std::string& weChatCode) {
    const std::string address = game.endpoints.tokenExchange(LoginType::weChat) + urlEncode(game.channel.text()) + "&";
    ask(address + webQuery({{"code", weChatCode}}), "dengluyanzhengsb", [this](const AccountReply& reply) {
        if (reply.answered) game.accounts.clearUserIfo();
        if (!reply.answered || reply.err != 0) return fail(text("dengluyanzhengsb"));
        // The token takes the password's place, so both kinds of account fit the same
        // SavedAccount.
        game.accounts.setLastUser({.id = reply.uid,
                                   .password = reply.jwt,
                                   .platform = LoginType::weChat,
                                   .nickname = reply.name,
                                   .avatar = reply.avatar});
        post(Value::map({{"result", LOGIN_SUCCESS}, {"nickname", reply.name}}));
    });
}

}  // namespace shanhe
