/*
 * Draws one chapter of the map into a list cell: a city with its ring and banner, and marks for
 * progress, a required level and a waiting chest. fillChapterCell clears the cell and builds it
 * anew from the Chapter it is given, so a changed state is shown by filling it again. Everything
 * hangs on the city node, so positions are relative to the city and scale with it.
 */
#include "campaign/ChapterCell.h"

#include "campaign/CampaignLine.h"
#include "core/Game.h"
#include "core/Texts.h"
#include "ui/Life.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

/// The ring around a city, by line.
constexpr const char* kRings[] = {"fb_datu1.png", "fb_datu1jy.png", "fb_datu1cl.png"};

// Ten pictures serve all chapters in turn: 3 and 13 share fubentu_3.png, while 10, 20 and the
// prologue's 0 use fubentu_10.png.
std::string picture(int number) {
    return join("fubentu_", number % 10 ? number % 10 : 10, ".png");
}

}  // namespace

// Odd and even chapters lie to either side of a common height. In a cell 448 high that is 244, so
// chapter 1 is at y 278 and chapter 2 at 210.
Vec2 cityPlace(int dg) {
    constexpr float kBend = 34;
    return {kChapterCell.width / 2, kChapterCell.height / 2 + 20 + (dg % 2 ? kBend : -kBend)};
}

void fillChapterCell(Game& game, Group& cell, const Chapter& chapter, std::function<void()> entered) {
    const bool isClosed = chapter.state == Chapter::State::closed, isCurrent = chapter.state == Chapter::State::current;
    const bool isElite = chapter.line->is(CampaignLine::kElite);
    // The number ends the text keys: chapter 4 reads "zhangjiebt4", the prologue "zhangjiebtxu".
    const std::string number = chapter.dg ? std::to_string(chapter.dg) : "xu";
    const auto words = [&](const char* key) { return game.texts.getLanguage(key + number); };
    cell.removeChildren();

    auto& city = cell.add<Group>().at(cityPlace(chapter.dg)).scaled(isCurrent ? 1.03f : 0.96f);
    if (chapter.glows) {
        auto& glow = city.add<Sprite>(isElite ? "fb_dazhangljy.png" : "fb_dazhangl.png").glowing();
        glow.run(forever(sequence({fadeTo(1.1s, 0.45f).ease(sineInOut), fadeTo(1.1s, 1).ease(sineInOut)})));
    }
    city.add<Sprite>(picture(chapter.dg));
    auto& button = city.add<Button>(game, ButtonLook{kRings[chapter.line->tab - 1]}).named(join("chapter", chapter.dg));
    // The callback is moved away here and is empty for anything below.
    button.onTap(std::move(entered)).setEnabled(!isClosed);
    if (isClosed) city.add<Sprite>("fb_anzhao.png");

    auto& banner = city.add<Sprite>("fb_banner.png").at(0, -84);
    const Vec2 middle = banner.box().center();
    banner.add<Label>(words("zhangjiebt"), 24).tinted({58, 26, 14}).shrunkTo(140).at(middle + Vec2{0, -1});
    // Mountains may lie behind it.
    city.add<Label>(words("zhangjie"), 17).tinted({70, 36, 20}).outlined(2, {232, 210, 168}).at(0, -116);

    if (!chapter.progress.empty()) {
        auto& plate = city.add<Sprite>("fb_progress.png").at(0, -142);
        auto& label = plate.add<Label>(chapter.progress, 17).tinted(isClosed ? kWhite : kFontColor);
        plate.add<Sprite>(isElite ? "icon_sword.png" : "fb_star.png").scaled(isElite ? 0.5f : 0.34f).at(22, 14);
        label.at(62, 14);
    }
    if (chapter.fromLevel) {
        auto& plate = city.add<NineSlice>("fb_zhanlidi.png", Size{132, 34});
        plate.add<Label>(game.texts.getLanguage("xjijiesuo", {{"lvl", chapter.fromLevel}}), 18)
            .tinted(kFontColor)
            .shrunkTo(120)
            .at(plate.box().center());
    }
    if (chapter.hasChest) city.add<Sprite>("tishihongdian.png").scaled(0.35f).at(54, 58);
    // A current chapter that still waits for a level shows the plate with that level, and no arrow
    // invites the player in.
    if (isCurrent && !chapter.fromLevel) {
        auto& arrow = city.add<Sprite>(isElite ? "fb_arrowjy.png" : "fb_arrow.png").at(0, 104);
        hover(arrow, 10, 0.5s);
    }
}

}  // namespace shanhe
