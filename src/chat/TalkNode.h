#pragma once

#include <functional>

#include "base/Value.h"
#include "ui/Layer.h"

namespace shanhe {

/// One line of the chat window: who said it and when, and the words in their bubble. The player's own lines stand on
/// the right. It is a cell that shows one line after another.
class TalkNode : public ink::Fluent<TalkNode, ink::Group>, public Screen {
 public:
    enum class Event {
        showmsg,            ///< the player asks who that is
        privatechat,        ///< he wants to talk to him alone
        requestExchanging,  ///< he wants to trade with him
    };
    using Callback = std::function<void(Event, const ink::Value& line)>;

    static constexpr ink::Size kSize{640, 80};

    using Fluent::text;
    using Screen::text;

    /// Its menu hangs on the window, and goes with it.
    TalkNode(Game& game, ink::Node& window);

    void show(const ink::Value& line, Callback callback);

 private:
    void addFace(const ink::Value& line);
    void addWords();
    void addNews();
    void tapFace();
    /// The menu of what can be done with the one who spoke.
    void showOperation();

    ink::Node& window_;
    ink::Value line_;
    Callback callback_;
    bool own_ = false;
    float middle_ = 0;
};

}  // namespace shanhe
