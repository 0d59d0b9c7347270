/*
 * Reads the held sheets step by step from a timer and moves a bar with a spark along. When the
 * last is read it stops the timer, starts fading and tells its owner.
 */
#include "prototype/loadinglayer.h"

#include "nodes/Sprite.h"

namespace shanhe {

using namespace ink;
using namespace std::chrono_literals;

loadinglayer::loadinglayer(Game& game, HeldSheets& plists, std::function<void()> callback)
    : tcgobj(game, Built::layer), plists(plists), m_callback(std::move(callback)) {
    setTouch({});
    runProgress();
}

void loadinglayer::runProgress() {
    auto& track = add<Sprite>("ld-jindutiaodi.png").at(size().width / 2, 100);
    progressPlayerLayout = &track.add<ProgressBar>("ld-jindutiao.png").at(track.box().center());
    runner_ = progressPlayerLayout->add<Spark>();
    // An interval of zero runs loadNext() once a frame, so the bar can be drawn between two
    // sheets.
    frames_ = every(0s, [this] { loadNext(); });
}

/// The bar shows what was read before this frame.
void loadinglayer::loadNext() {
    const float percent = plists.progress();
    progressPlayerLayout->setPercent(percent);
    // The spark keeps 6 behind the bar's end: at 50 percent of a width of 400 it stands at 194.
    runner_->setPosition({progressPlayerLayout->size().width * percent / 100 - 6, 10});
    plists.loadNext();
    if (!plists.isComplete()) return;

    // The layer lives on for a second while it fades. Without this stop loadNext() would run on
    // and call m_callback again.
    frames_.stop();
    runner_->remove();
    progressPlayerLayout->run(fadeOut(1s));
    run(sequence({fadeOut(1s), removeSelf()}));
    m_callback();
}

}  // namespace shanhe
