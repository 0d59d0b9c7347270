#pragma once

#include "core/PushCenter.h"
#include "nodes/NineSlice.h"
#include "ui/Screen.h"

namespace shanhe {

/// The server's news, running across the top of the screen one after another. It waits above the screen's edge while
/// there are none.
class Marquee : public ink::Fluent<Marquee>, public Screen {
 public:
    explicit Marquee(Game& game);

 private:
    void onChatCast(const ink::Value& line);
    void scroll();
    void slideTo(float y, ink::Seconds wait, std::function<void()> then = {});

    EventListener events_;
    ink::NineSlice& strip_;
    ink::Group& headbar_;
    /// Of the texts on the strip with the gaps between them.
    float headbarwidth_ = 0;
    bool stopScroll_ = true;
};

}  // namespace shanhe
