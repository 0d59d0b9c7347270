/*
 * Switches a hub between its tabs and loads each panel when it is wanted. open lights the tab and
 * asks the server, or goes straight to show when the page has no request; show makes the panel and
 * swaps it in. wanted_ is the page last asked for and page_ the one on view, and they differ while
 * a reply is due.
 */
#include "widgets/PageBook.h"

#include "core/Game.h"
#include "net/ServerLink.h"
#include "ui/NewDay.h"
#include "ui/Ui.h"
#include "widgets/MainHotNode.h"

namespace shanhe {

PageBook::PageBook(Game& game, Vec2 place, std::vector<Page> pages, std::function<void(int)> shown)
    : Layer(game),
      pages_(std::move(pages)),
      shown_(std::move(shown)),
      tabs_([this](int page) { open(page); }),
      holder_(add<Group>().at(place)) {
    std::vector<HotPointEntry> hot, fresh;
    for (const Page& page : pages_) {
        tabs_.add(*page.tab);
        if (!page.hot.empty()) hot.push_back({page.hot, BadgePlace::plateCorner, Ref<Node>(*page.tab)});
        if (!page.fresh.empty()) fresh.push_back({page.fresh, BadgePlace::plateCorner, Ref<Node>(*page.tab)});
    }
    add<MainHotNode>(game, hot, fresh);
}

void PageBook::open(int page) {
    wanted_ = page >= 1 && page <= tabs_.count() ? page : 1;
    tabs_.light(wanted_);
    const std::string& request = pages_[static_cast<std::size_t>(wanted_ - 1)].request;
    if (request.empty()) return show(wanted_, {});
    // Only the first page is covered while it loads; later the old panel stays usable.
    if (page_ == 0) wait(true);
    game.server.ask(*this, request, {}, [this, page = wanted_](const Reply& reply) {
        // The player has gone on to another page meanwhile.
        if (page != wanted_) return;
        if (reply) return show(page, reply.data());
        // The refused one can be tapped again.
        wait(false);
        // The light goes back to the page whose panel is still there.
        tabs_.light(page_);
    });
}

void PageBook::show(int page, const Value& data) {
    wait(false);
    tabs_.light(page);
    const Page& shown = pages_[static_cast<std::size_t>(page - 1)];
    auto panel = shown.panel(game, data);
    // The reload is tied to the panel, and pages without a request have nothing to ask for anew.
    if (!shown.request.empty()) onNewDay(game, *panel, [this] { reload(); });
    holder_.removeChildren();
    holder_.adopt(std::move(panel));
    page_ = page;
    if (shown_) shown_(page);
}

void PageBook::wait(bool waits) {
    // The old cover goes first in either case, so there is never more than one.
    if (cover_) cover_->remove();
    if (waits) cover_ = Ref<Node>(add<Layer>(game).dim(kDim).above(zorder::kToast).named("waiting"));
}

}  // namespace shanhe
