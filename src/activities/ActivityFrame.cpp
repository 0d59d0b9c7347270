/*
 * Builds a framed layer with a strip of tabs over a PageBook that shows the panel of the chosen
 * tab. The constructor makes the tab buttons together with the page descriptions, hands the pages
 * and turnTo to the book, and opens the first page last, when title, strip and buttons are in
 * place. Pages count from 1, while tabs_ and buttons_ are vectors indexed from 0 in the same
 * order, hence the page - 1 in each lookup.
 */
#include "activities/ActivityLayer.h"
#include "activities/TabStrip.h"
#include "core/Game.h"
#include "core/Sounds.h"

namespace shanhe {
namespace {

constexpr Size kFrame{860, 520};
/// Six tabs, between the ornaments of the corners.
constexpr Size kTab{130, 50};
constexpr float kCaption = 19;
constexpr float kStrip = 6 * kTab.width;
/// Above and below the tabs, for their red dots.
constexpr float kRoom = 12;

}  // namespace

ActivityFrame::ActivityFrame(Game& game, const LayerArgs& args, std::vector<Tab> tabs, int first)
    : Layer(game),
      callback_(args.callback),
      tabs_(std::move(tabs)),
      bg_(add<NineSlice>("feast_panel.png", kFrame)),
      title_(bg_.add<Label>("", 25)) {
    dim(kDim);
    game.engine.sound.play(game.sounds.sfx("TanChuang"));
    bg_.at(center() - Vec2{0, 14});
    title_.tinted(kFontColor).outlined(1, kBlack).at(kFrame.width / 2, kFrame.height - 27);
    auto pages = addTabs();
    book_ =
        &bg_.add<PageBook>(game, bg_.position() - Vec2{0, 34}, std::move(pages), [this](int page) { turnTo(page); });
    // As large as the screen, it covers all of it while it waits.
    book_->at(bg_.box().center() - bg_.position());

    TouchListener away;
    away.ended = [this](const Touch& touch) {
        constexpr float kStray = 5;
        const Vec2 way = touch.moved();
        // A tap closes when the finger strayed less than 5 on both axes and lifted outside the
        // frame: a way of (4, 3) does, (6, 0) doesn't, so a drag that ends outside is ignored. The
        // layer doesn't remove itself here; whoever gave the callback hears "delete".
        if (std::abs(way.x) >= kStray || std::abs(way.y) >= kStray || bg_.hit(touch.place)) return;
        if (callback_) callback_("delete");
    };
    setTouch(std::move(away));
    book_->open(first);
}

std::vector<PageBook::Page> ActivityFrame::addTabs() {
    strip_ =
        &bg_.add<TabStrip>(game, Size{kStrip, kTab.height + 2 * kRoom}, kTab.width, static_cast<int>(tabs_.size()));
    strip_->at(kFrame.width / 2, kFrame.height - 72).above(2);
    std::vector<PageBook::Page> pages;
    for (const Tab& tab : tabs_) {
        ButtonLook look = tabLook({kTab.width - 6, kTab.height - 4});
        if (tab.golden) look.normal = "activity_tab_gold.png";
        auto& button = strip_->addTab<Button>(static_cast<int>(pages.size()) + 1, game, look);
        button.titled(tab.caption(), kCaption).named(tab.name);
        buttons_.push_back(&button);
        // An empty request marks a page that the server isn't asked about, and such a tab gets no
        // key for a red dot either.
        pages.push_back({.tab = &button,
                         .hot = tab.request.empty() ? "" : tab.name,
                         .fresh = tab.fresh,
                         .request = tab.request,
                         .panel = tab.panel});
    }
    return pages;
}

void ActivityFrame::turnTo(int page) {
    const std::string caption = tabs_[static_cast<std::size_t>(page - 1)].caption();
    title_.setText(caption);
    buttons_[static_cast<std::size_t>(page - 1)]->titled(caption, kCaption);
    strip_->reveal(page);
}

bool ActivityFrame::showsPublicity() const {
    return tabs_[static_cast<std::size_t>(book_->page() - 1)].request.empty();
}

void ActivityFrame::removeSelf() {
    // A second call returns here, so the frame starts to shrink once however often it is told to
    // go.
    if (std::exchange(leaving_, true)) return;
    shrinkAway(bg_);
}

}  // namespace shanhe
