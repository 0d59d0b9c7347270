/*
 * Shows what can be done to a picture: tints and turns, clipping, stretching, frame animation,
 * particles and progress bars. Small local functions place a sample and its caption together. Most
 * samples move on their own from the start, and the page itself starts a new burst of particles
 * every second.
 */
#include "core/Game.h"
#include "gallery/Pages.h"
#include "nodes/Clip.h"
#include "nodes/Particles.h"
#include "nodes/ProgressBar.h"
#include "scene/Engine.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

/// Frames of a sheet that is held for as long as the node that shows them.
class Loading : public Fluent<Loading, Sprite> {
 public:
    // Begins with an empty frame, because the sheet has to be loaded before its frames can be
    // fetched. The six frames take 0.48 seconds a round.
    explicit Loading(Engine& engine) : Fluent(engine, Frame()) {
        engine.sheets.load("loading.plist");
        std::vector<Frame> frames;
        for (int i = 1; i <= 6; ++i) frames.push_back(engine.sheets.frame(join("loading", i, ".png")));
        run(forever(animate(frames, 0.08s)));
    }
    // Gives back the sheet the constructor loaded.
    ~Loading() override { engine().sheets.remove("loading.plist"); }
};

}  // namespace

void fillPictures(Game&, Node& page) {
    const auto named = [&](const char* words, float x, float y) {
        page.add<Label>(words, 16).tinted(kFontColor).at(x, y);
    };

    float x = 70;
    // Places an emblem over its caption and returns it for the caller to alter. The step to the
    // next column comes before the return, so the picture goes at x - 105: for the first, 175 -
    // 105 = 70, the same as its caption.
    const auto emblem = [&](const char* words) -> Sprite& {
        named(words, x, 305);
        x += 105;
        return page.add<Sprite>("banner_shu.png").at(x - 105, 380).scaled(0.8f);
    };
    emblem("原样");
    emblem("染色").tinted({90, 160, 255});
    emblem("灰").setGrey(true);
    // The 0.8 is repeated so that the mirrored emblem keeps the size of the others.
    emblem("镜像").scaled(-0.8f, 0.8f);
    emblem("半透明").faded(0.5f);
    emblem("旋转").rotated(20);
    emblem("倾斜").setSkew({12, 6});
    emblem("发光").glowing();

    // The picture inside is scaled by the clip's height, 100 / 180 or about 0.56 for the first,
    // and swings 20 to the right and back, so that the edge can be seen cutting it.
    const auto filled = [&](Clip& clip, const char* words, float at) {
        clip.at(at, 225)
            .add<Sprite>("tou_22.png")
            .scaled(clip.size().height / 180)
            .at(clip.box().center())
            .run(forever(sequence({moveBy(1s, {20, 0}), moveBy(1s, {-20, 0})})));
        named(words, at, 155);
    };
    filled(page.add<Clip>(Size{100, 100}), "方框裁剪", 80);
    filled(page.add<Clip>(Size{90, 90}).rotated(30), "转过的框", 220);
    // Here a picture gives the clip its shape.
    filled(page.add<Clip>("icon_shield.png").scaled(2.4f), "图形裁剪", 360);
    page.add<NineSlice>("panel_paper.png", Size{130, 110}).at(500, 225);
    named("九宫格", 500, 155);
    page.add<Loading>().at(620, 225);
    named("逐帧动画", 620, 155);
    page.add<Particles>("touchfire.plist").at(720, 225);
    // Each burst removes itself when done; without that the page would gain a node every second.
    page.every(1s, [&page] { page.add<Particles>("touchfire.plist").removedWhenDone().at(720, 225); });
    page.add<Particles>("petals.plist").at(440, 440);
    named("粒子", 720, 155);

    float y = 110;
    for (const char* bar : {"progress_bar.png", "progress_bar_red.png", "progress_bar_green.png"}) {
        page.add<Sprite>("progress_track.png").at(200, y);
        // The bar lies over its track at the same place, fills in two seconds and empties in one.
        page.add<ProgressBar>(bar).at(200, y).run(forever(sequence({percentTo(2s, 100), percentTo(1s, 0)})));
        y -= 34;
    }
    // Lies beneath the bar of the same picture and size, so the coloured part seems to rise
    // through the grey one.
    page.add<Sprite>("icon_yuanbao.png").scaled(2).at(430, 75).setGrey(true);
    page.add<ProgressBar>("icon_yuanbao.png", ProgressBar::Way::bottomToTop)
        .scaled(2)
        .at(430, 75)
        .run(forever(sequence({percentTo(2s, 100), delay(0.5s), percentTo(0s, 0)})));
    named("自下而上", 430, 22);
    // Shows how a sprite looks when its picture cannot be found.
    page.add<Sprite>("no_such_picture.png").at(560, 75);
    named("缺图", 560, 22);
}

}  // namespace shanhe
