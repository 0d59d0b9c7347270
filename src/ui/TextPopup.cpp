/*
 * Shows one text in a scroll box of fixed measures, which also gets `closed`.
 */
#include "ui/TextPopup.h"

namespace shanhe {

TextPopup::TextPopup(Game& game, const std::string& title, const std::string& words, std::function<void()> closed)
    : ScrollBox(game, title, {60, 32, 600, 320}, std::move(closed)) {
    showText(words);
}

}  // namespace shanhe
