#pragma once

#include <functional>

#include "ui/Ui.h"

namespace shanhe {

/// A place on a dial for one token. A touch on the token in it calls back.
class TokenSocket : public Fluent<TokenSocket> {
 public:
    TokenSocket(Game& game, std::function<void()> touched);

    /// Shows a token of this level; 0 empties the socket.
    void show(int lvl);
    int lvl() const { return lvl_; }

 private:
    Game& game_;
    int lvl_ = 0;
    Ref<Sprite> token_;
};

}  // namespace shanhe
