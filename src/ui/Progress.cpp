/*
 * Builds a bar with a travelling spark on the parent, and a layer on the running scene that blocks
 * touches and keeps the time. The two have different owners, so either screen part may go first.
 */
#include "ui/Progress.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "nodes/ProgressBar.h"
#include "scene/Engine.h"
#include "scene/Scene.h"
#include "ui/Spark.h"
#include "ui/Ui.h"

namespace shanhe {

void showProgress(Game& game, Node& parent, std::function<void()> callback, int order) {
    constexpr Seconds kTime = 1.5s;
    Node* scene = game.engine.scene();
    // Without a running scene no bar appears and the callback is never called.
    if (!scene) return;
    auto& track =
        parent.add<Sprite>("progress_track.png").at(parent.screen().width / 2, 92).above(order).named("progress");
    const Vec2 middle = track.box().center();
    auto& bar = track.add<ProgressBar>("progress_bar.png").at(middle);
    bar.run(percentTo(kTime, 100));
    track.add<Label>(game.texts.getLanguage("zhengzaiqianghua"), 20)
        .tinted(kFontColor)
        .outlined(1, kFontOutline)
        .at(middle.x, 40);
    const float width = bar.size().width;
    // Starts at the bar's left end and covers its width in the time of the filling, to keep to the
    // tip of the bar.
    track.add<Spark>().at(middle.x - width / 2, middle.y).run(moveBy(kTime, {width, 0}));

    // The blocker keeps the time: it must go even when the bar's screen is closed before.
    auto& blocker = scene->add<Layer>(game).blocking().above(zorder::kToast);
    blocker.after(kTime, [&blocker, track = Ref<Node>(track), callback = std::move(callback)] {
        blocker.remove();
        // The track went with its screen, so nobody is left to call back.
        if (!track) return;
        track->remove();
        if (callback) callback();
    });
}

}  // namespace shanhe
