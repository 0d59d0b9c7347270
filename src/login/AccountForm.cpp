/*
 * Gives the account forms their box, fields and buttons, checks what was typed and sends one
 * request at a time. ask() turns each answer into an AccountReply for its caller, while a failed
 * request ends in fail(), which leads back to the title screen.
 */
#include "login/AccountForm.h"

#include "core/Events.h"
#include "core/Game.h"
#include "core/PushCenter.h"
#include "core/Scenes.h"
#include "core/Words.h"
#include "ui/Dialog.h"

namespace shanhe {

AccountForm::AccountForm(Game& game, Size size)
    : Layer(game), box(add<NineSlice>("fb_bordDi1.png", size).at(center())) {}

EditField& AccountForm::addField(const std::string& label, const std::string& placeholder, float y, bool needed) {
    constexpr float kLabelEnd = 126, kLabelWidth = 100;
    constexpr Size kField{380, 50};
    auto& words =
        box.add<Label>(label + "：", 20).tinted(kFontColor).shrunkTo(kLabelWidth).anchored(1, 0.5f).at(kLabelEnd, y);
    // The star stands 6 left of the words, which end at 126: a label 80 wide puts it at 126 - 80 -
    // 6 = 40.
    if (needed) box.add<Label>("*", 20).tinted({230, 60, 40}).at(kLabelEnd - words.size().width - 6, y - 3);
    auto& field = box.add<EditField>(placeholder);
    field.placeholder(placeholder, {249, 36, 114});
    return field.sized(kField).at(kLabelEnd + 4 + kField.width / 2, y);
}

Button& AccountForm::addButton(const std::string& title, ButtonLook look, Vec2 place, std::function<void()> tap) {
    // Overrides whatever size the caller's look had.
    look.size = {210, 54};
    return box.add<Button>(game, std::move(look)).titled(title, 22).at(place).onTap(std::move(tap));
}

bool AccountForm::accepts(const std::string& user, const std::string& password, int longest) {
    constexpr int kShortest = 6;
    const auto fits = [&](const std::string& words, TextRule::Kind kind) {
        return static_cast<bool>(isValidString(words, {kind, kShortest, longest}, game.texts));
    };
    // The comma lets one expression show the toast and yield false.
    const auto refuse = [&](const char* key) { return toast(text(key, {{"zuichang", longest}})), false; };
    // The checks stop at the first failure, so the player sees one message at a time.
    if (user.empty() || password.empty()) return refuse("yonghumingmmkong");
    if (!fits(user, TextRule::Kind::account)) return refuse("yonghuming_cuowu");
    if (!fits(password, TextRule::Kind::password)) return refuse("mima_cuowu");
    return true;
}

void AccountForm::ask(const std::string& address, const char* failure, std::function<void(const AccountReply&)> done) {
    if (asking_) return;
    asking_ = true;
    call_ = game.http.send(HttpRequest::get(address), [this, failure, done = std::move(done)](const HttpReply& reply) {
        // Cleared before `done` runs, so `done` may ask again.
        asking_ = false;
        if (!reply.ok()) return fail(text(failure));
        done(AccountReply::from(reply));
    });
}

void AccountForm::abandon() {
    call_.cancel();
    // The callback that otherwise clears this has been cancelled.
    asking_ = false;
}

void AccountForm::fail(const std::string& words) {
    // The callback holds the scenes and not `this`, so it doesn't depend on the form.
    popupDisconnected(
        *this, zorder::kPopup,
        [&scenes = game.scenes] {
            scenes.enterScene("LoginScene", Value::map({{"bSkipMp4", true}}));
        },
        words);
}

void AccountForm::post(Value event) {
    event.set("name", event::kChooseId);
    game.bus.pushEvent(event::kChooseId, event);
}

}  // namespace shanhe
