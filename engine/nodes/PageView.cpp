/*
 * Lays pages out in a scroll view's content and lets each swipe come to rest on a whole page. Two
 * inverse conversions carry it: passed() turns the offset into pages, offsetOf() a page into an
 * offset. The scroll view calls restFor() when a finger lets go and onScrolled() after each move.
 */
#include "nodes/PageView.h"

namespace ink {

PageView::PageView(Engine& engine, Size size, Way way) : Fluent(engine, size, way) {}

Group& PageView::addPage() {
    Group& page = content().add<Group>().anchored(0, 0).sized(size());
    pages_.push_back(&page);
    // setContentSize() jumps to the start, so the offset is kept for the sideways case.
    const Vec2 before = offset();
    const auto count = static_cast<float>(pages_.size());
    const bool sideways = direction() == Way::horizontal;
    setContentSize(sideways ? Size{size().width * count, size().height} : Size{size().width, size().height * count});
    for (std::size_t i = 0; i < pages_.size(); ++i) {
        const auto place = static_cast<float>(i);
        pages_[i]->setPosition(sideways ? Vec2{place * size().width, 0} : Vec2{0, (count - 1 - place) * size().height});
    }
    if (sideways) setOffset(before);
    return page;
}

// Upright, page 1 lies at the top: with three pages of 100, offset -200 gives 0 and -100 gives 1.
float PageView::passed() const {
    return direction() == Way::horizontal ? -offset().x / size().width
                                          : (offset().y + content().size().height - size().height) / size().height;
}

Vec2 PageView::offsetOf(int page) const {
    const auto before = static_cast<float>(std::clamp(page, 1, std::max(1, pages())) - 1);
    return direction() == Way::horizontal ? Vec2{-before * size().width, 0}
                                          : Vec2{0, size().height - content().size().height + before * size().height};
}

void PageView::scrollToPage(int page, Seconds time) {
    if (time > Seconds(0)) return glideTo(offsetOf(page), time, sineOut);
    stop();
    setOffset(offsetOf(page));
}

// A flick goes on to the next edge, a slow release to the nearest: from 1.2, ceil gives page 3,
// round page 2.
Vec2 PageView::restFor(Vec2 speed) const {
    constexpr float kFlick = 200;
    const float along = direction() == Way::horizontal ? -speed.x : speed.y;
    const float now = passed();
    const float next = along > kFlick ? std::ceil(now) : along < -kFlick ? std::floor(now) : std::round(now);
    return offsetOf(static_cast<int>(next) + 1);
}

void PageView::onScrolled() {
    const int shown = std::clamp(static_cast<int>(std::round(passed())) + 1, 1, std::max(1, pages()));
    if (shown == page_) return;
    // Set before the call, so that the callback already reads the new page().
    page_ = shown;
    if (turned_) turned_(shown);
}

}  // namespace ink
