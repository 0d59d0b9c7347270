#pragma once

#include <string_view>

#include "ui/Ui.h"

namespace shanhe {

class Constants;

/// What a draw costs when it isn't free.
struct DrawPrice {
    const char* icon;
    int amount;

    /// By the request's name, "store#rndcardByYuanBao1".
    static DrawPrice of(std::string_view draw, const Constants& constant);
};

/// Writes a price on a wide button, beside its words.
Group& addPrice(Button& button, const DrawPrice& price);

}  // namespace shanhe
