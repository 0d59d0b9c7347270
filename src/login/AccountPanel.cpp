/*
 * Shows one of two account forms at a time under its tab and closes on a touch outside. Every
 * switch goes through show(), which resets both forms and moves the tabs to the top of the visible
 * box.
 */
#include "login/AccountPanel.h"

namespace shanhe {

AccountPanel::AccountPanel(Game& game, std::function<void()> dismissed)
    : Layer(game),
      dismissed_(std::move(dismissed)),
      login_(add<LoginForm>(game)),
      registration_(add<RegisterForm>(game)),
      loginTab_(addTab("dengluzhanghao", "dl-biaoti.png", "dl-biaotian.png", login_)),
      registerTab_(addTab("zhucezhanghao", "dl-biaoti1.png", "dl-biaotian1.png", registration_)) {
    dim({8, 3, 4, 150});
    TouchListener touch;
    // onTouch() returns nothing; the comma makes the listener answer true for every touch.
    touch.began = [this](const Touch& touch) { return onTouch(touch.place), true; };
    setTouch(std::move(touch));
    // Starts unseen, with the login form already chosen and the tabs placed. dismissed_ isn't
    // called for this.
    close();
}

Button& AccountPanel::addTab(const char* title, const char* picture, const char* chosen, AccountForm& form) {
    auto& tab = add<Button>(game, ButtonLook{picture, "", chosen, true, {}});
    return tab.titled(text(title), 22).onTap([this, &form] { show(form); });
}

void AccountPanel::open() {
    show(login_);
    setVisible(true);
    openedAt_ = engine().clock.now();
}

void AccountPanel::close() {
    // The player goes on with the account saved before. A registration can't be taken back, so its answer still counts.
    login_.abandon();
    show(login_);
    setVisible(false);
}

void AccountPanel::show(AccountForm& form) {
    const bool login = &form == &login_;
    login_.setVisible(login);
    registration_.setVisible(!login);
    // The tab of the visible form is disabled, so only the other can be tapped.
    loginTab_.setEnabled(!login);
    registerTab_.setEnabled(login);
    login_.reset();
    registration_.reset();

    constexpr float kAboveBox = 22;
    // A box 400 high puts the tabs 200 + 22 = 222 above the centre, with 8 between them.
    const Vec2 top = center() + Vec2{0, form.box.size().height / 2 + kAboveBox};
    loginTab_.setPosition(top - Vec2{loginTab_.size().width / 2 + 4, 0});
    registerTab_.setPosition(top + Vec2{registerTab_.size().width / 2 + 4, 0});
}

void AccountPanel::onTouch(Vec2 place) {
    const AccountForm& form = login_.visible() ? static_cast<AccountForm&>(login_) : registration_;
    // A touch that closeAreas() reports as used goes no further.
    if (registration_.closeAreas() || form.box.hit(place)) return;
    // The second tap of a double one isn't meant for what the first has opened.
    if (engine().clock.now() - openedAt_ < 0.3s) return;
    close();
    dismissed_();
}

}  // namespace shanhe
