/*
 * Fills a scroll box with one tab per notice and shows the text of the tab that is tapped,
 * beginning with the first. The popup keeps its own list, and the tabs' numbers lead back into it.
 */
#include "login/NoticePopup.h"

#include "core/Game.h"
#include "core/Texts.h"

namespace shanhe {
namespace {

constexpr Rect kText{258, 28, 420, 302};
constexpr Rect kTitles{36, 20, 190, 326};
constexpr Size kTitle{170, 60};
constexpr float kGap = 3;

}  // namespace

NoticePopup::NoticePopup(Game& game, std::vector<Notice> notices, std::function<void()> closed)
    : ScrollBox(game, game.texts.getLanguage("youxigonggao"), kText, std::move(closed)),
      notices_(std::move(notices)),
      heading_(
          box.add<Label>("", 24).tinted({252, 210, 81}).shrunkTo(kText.width).at(kText.center().x, kText.top() + 26)) {
    addTitles();
    // Without a notice, choose(1) would read past the end of the list.
    if (notices_.empty()) return;
    titles_.light(1);
    choose(1);
}

void NoticePopup::addTitles() {
    auto& list = box.add<ScrollView>(kTitles.size()).at(kTitles.center());
    // Six notices need 6 * 63 = 378, more than the 326 in view, so the list scrolls; the first
    // title's centre is then at 348, the next at 285.
    const float height = std::max(kTitles.height, static_cast<float>(notices_.size()) * (kTitle.height + kGap));
    list.setContentSize({kTitles.width, height});
    float y = height - kTitle.height / 2;
    for (const Notice& notice : notices_) {
        auto& title = list.content().add<Button>(game, tabLook(kTitle));
        titles_.add(title.titled(notice.title).at(kTitles.width / 2, y));
        y -= kTitle.height + kGap;
    }
}

// Tabs count from 1, so tab 1 is notices_[0].
void NoticePopup::choose(int which) {
    const Notice& notice = notices_[static_cast<std::size_t>(which - 1)];
    heading_.setText(notice.title);
    showText(notice.content);
}

}  // namespace shanhe
