#include "login/SignInChooser.h"

namespace shanhe {

SignInChooser::SignInChooser(Game& game, std::function<void(LoginType)> chosen) : Layer(game) {
    constexpr float kSlot = 240, kFromBottom = 96;
    constexpr Size kButton{187, 47};
    const std::pair<LoginType, std::string> choices[] = {
        {LoginType::googlePlay, wordPicture("SigninwithGoogle")},
        {LoginType::facebook, wordPicture("SigninwithFacebook")},
        {LoginType::official, "fb_jyptB.png"},
    };
    float x = center().x - kSlot;
    for (const auto& [kind, picture] : choices) {
        const bool ours = kind == LoginType::official;
        auto& button = add<Button>(game, ButtonLook{picture, "", "", ours, ours ? kButton : Size{}}).at(x, kFromBottom);
        button.onTap([chosen, kind = kind] { chosen(kind); });
        if (ours) {
            button.titled(text("dengluzhanghao"));
        } else {
            button.setScale(0.5f);
        }
        x += kSlot;
    }
}

}  // namespace shanhe
