#pragma once

#include <functional>
#include <vector>

#include "login/Notice.h"
#include "ui/ScrollBox.h"
#include "ui/Tabs.h"

namespace shanhe {

/// The game's notices: titles on the left, the chosen one's text on the right. A touch outside takes it away.
class NoticePopup : public ScrollBox {
 public:
    /// `closed` runs once the popup is gone.
    NoticePopup(Game& game, std::vector<Notice> notices, std::function<void()> closed = {});

 private:
    void addTitles();
    void choose(int which);

    const std::vector<Notice> notices_;
    Label& heading_;
    Tabs titles_{[this](int which) { choose(which); }};
};

}  // namespace shanhe
