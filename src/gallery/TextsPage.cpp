/*
 * Lays out samples of what a text on the screen can do: five sizes, outline and shadow, bitmap
 * digits, alignment in a box, wrapping, shrinking, and a row of turned, enlarged, faded and grey
 * words. Positions are fixed numbers, so a longer sample may run into its neighbour.
 */
#include "gallery/Pages.h"
#include "nodes/BitmapLabel.h"
#include "ui/Ui.h"

namespace shanhe {

void fillTexts(Game&, Node& page) {
    constexpr char kPoem[] = "滚滚长江东逝水，浪花淘尽英雄。是非成败转头空，青山依旧在，几度夕阳红。";
    float y = 410;
    for (const float size : {14.0f, 18.0f, 24.0f, 32.0f, 44.0f}) {
        page.add<Label>("山河一局 2026", size).tinted(kFontColor).anchored(0, 1).at(20, y);
        // The step grows with the size just drawn: the 14 label stands at 410, the 18 one at 410 -
        // 19.6 = 390.4.
        y -= size * 1.4f;
    }
    page.add<Label>("描边", 40).outlined(2, kFontOutline).tinted(kFontColor).at(90, 170);
    page.add<Label>("投影", 40).shadowed({2, -3}, kBlack).tinted({230, 80, 50}).at(200, 170);
    page.add<Label>("描边加投影", 30)
        .outlined(1.5f, {110, 20, 10})
        .shadowed({3, -3}, {0, 0, 0, 160})
        .tinted({255, 220, 130})
        .at(140, 115);
    page.add<BitmapLabel>("num_gold.fnt", "+12,345").at(90, 55);
    page.add<BitmapLabel>("num_red.fnt", "-678万").at(230, 55);

    // Plate and words share one point, and the words' box is 20 narrower and 16 lower than the
    // plate, which keeps them off its rim.
    const auto boxed = [&](float x, Align align, Align vertical, const char* words) {
        page.add<NineSlice>("panel_plate.png", Size{176, 200}).at(x, 320);
        page.add<Label>(words, 18).boxed({156, 184}, vertical).aligned(align).tinted(kFontColor).at(x, 320);
    };
    boxed(420, Align::start, Align::start, kPoem);
    boxed(605, Align::center, Align::center, kPoem);
    boxed(790, Align::end, Align::end, "Words in a line break between words, notInsideThemUnlessTheyMust.");

    page.add<Label>(kPoem, 20).wrapped(520).spaced(8).tinted(kFontColor).anchored(0, 1).at(335, 200);
    page.add<Label>("太长的一行字会缩小到给它的宽度里去，一个字也不少", 24)
        .shrunkTo(300)
        .tinted(kFontCyan)
        .anchored(0, 0.5f)
        .at(335, 105);
    page.add<NineSlice>("panel_plate.png", Size{520, 52}).at(595, 50);
    page.add<Label>("旋转", 24).tinted(kFontColor).at(400, 50).rotated(-20);
    page.add<Label>("放大", 16).tinted(kFontColor).at(500, 50).scaled(2);
    page.add<Label>("半透明", 24).tinted(kFontColor).at(610, 50).faded(0.4f);
    page.add<Label>("灰色", 24).tinted({230, 80, 50}).at(720, 50).setGrey(true);
}

}  // namespace shanhe
