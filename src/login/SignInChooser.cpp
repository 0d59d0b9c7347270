/*
 * Lays three buttons side by side and passes the tapped one's login type to the callback, keeping
 * no state of its own.
 */
#include "login/SignInChooser.h"

namespace shanhe {

SignInChooser::SignInChooser(Game& game, std::function<void(LoginType)> chosen) : Layer(game) {
    constexpr float kSlot = 240, kFromBottom = 96;
    constexpr Size kButton{187, 47};
    const std::pair<LoginType, ButtonLook> choices[] = {
        {LoginType::googlePlay, {wordPicture("SigninwithGoogle")}},
        {LoginType::facebook, {wordPicture("SigninwithFacebook")}},
        {LoginType::official, plateLook(Plate::other, kButton)},
    };
    // The slots are 240 apart, so the second choice is centred.
    float x = center().x - kSlot;
    for (const auto& [kind, look] : choices) {
        auto& button = add<Button>(game, look).at(x, kFromBottom);
        button.onTap([chosen, kind = kind] { chosen(kind); });
        // The other two carry their words in the picture, shown at half size.
        if (kind == LoginType::official) {
            button.titled(text("dengluzhanghao"));
        } else {
            button.setScale(0.5f);
        }
        x += kSlot;
    }
}

}  // namespace shanhe
