/*
 * Lays out the hub's lower bar. The constructor gathers the cells to show, shares the width among
 * them, and has addCell make each a touch area that reports its enum value through tapped_. The
 * store is an ordinary button with its own callback. Pointers to both kinds are kept so that
 * badges can be hung on them.
 */
#include "hub/HubBar.h"

#include "core/Game.h"
#include "core/Sounds.h"
#include "core/Switches.h"
#include "ui/Scene.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr float kHeight = 50;
constexpr float kLeft = 75, kBeside = 150;
/// What lies on the bar is measured in points half as large as the screen's, and so are its badges.
constexpr float kScale = 0.5f;

// Indexed by Cell, so the order must follow the enum. Each name also serves as the node's name
// and, with "_wenzi", as its word picture.
constexpr const char* kPictures[HubBar::kCells] = {"zhuchangjing_dw",  "zhuchangjing_kp", "zhuchangjing_jn",
                                                   "zhuchangjing_zgj", "zhuchangjing_zb", "zhuchangjing_lp",
                                                   "zhuchangjing_gh",  "zhuchangjing_phb"};

}  // namespace

HubBar::HubBar(Game& game, std::function<void(Cell)> tapped, std::function<void()> storeTapped)
    : Layer(game), tapped_(std::move(tapped)) {
    std::vector<Cell> cells;
    for (int i = 0; i < kCells; ++i) {
        // Without the tokens switch this cell isn't built and its pointer stays null, so
        // cell(kTokens) may be called only when the switch is on.
        if (i != kTokens || game.switches.tokens) cells.push_back(static_cast<Cell>(i));
    }
    // On a screen 1136 wide, eight cells get 123.25 each and seven about 140.9.
    const float width = (size().width - kBeside) / static_cast<float>(cells.size());
    add<NineSlice>("zc_topdi.png", Size{size().width, kHeight}).at(size().width / 2, kHeight / 2);
    auto& row = add<Group>().scaled(kScale);
    for (float x = kLeft; const Cell cell : cells) {
        addCell(row, cell, x, width);
        // The lines lie on the layer itself and not in the scaled row, so their places are in
        // screen points.
        if (cell != cells.back()) add<Sprite>("mainBottomLine.png").at(x + width / 2, kHeight / 2);
        x += width;
    }
    auto& store = row.add<Button>(game, ButtonLook{"zhuchangjing_scan.png"}).named("store");
    // Dividing by the scale turns screen points into the row's: a height of 50 becomes 100.
    store.at(Vec2{size().width - 70, kHeight} * (1 / kScale));
    store.captioned(wordPicture("zhuchangjing_sc_wenzi"), 1, {0, -62}).onTap(std::move(storeTapped));
    store_ = &store;
}

void HubBar::addCell(Node& row, Cell cell, float x, float width) {
    constexpr float kStill = 1.2f, kPressed = 1.4f;
    auto& place = row.add<Group>().sized(width / kScale, kHeight / kScale).named(kPictures[cell]);
    place.at(Vec2{x, kHeight / 2} * (1 / kScale));
    const Vec2 middle = place.box().center();
    auto& icon = place.add<Sprite>(join(kPictures[cell], ".png")).scaled(kStill).at(middle - Vec2{48, 0});
    place.add<Sprite>(wordPicture(join(kPictures[cell], "_wenzi"))).scaled(0.9f).at(middle + Vec2{46, 0});

    TouchListener touch;
    // The comma lets the handler enlarge the icon and still answer true, by which it claims the
    // touch.
    touch.began = [&icon](const Touch&) { return icon.scaled(kPressed), true; };
    touch.cancelled = [&icon](const Touch&) { icon.scaled(kStill); };
    // The icon shrinks before any check, so a refused tap doesn't leave it large. A finger that
    // moved 20 points or more along either axis doesn't count as a tap.
    touch.ended = [this, &icon, cell](const Touch& touch) {
        constexpr float kStray = 20;
        icon.scaled(kStill);
        const Vec2 way = touch.moved();
        if (std::abs(way.x) >= kStray || std::abs(way.y) >= kStray) return;
        // Checked before the sound, so a tap that the scene refuses stays silent.
        if (auto* scene = Scene::running(game); !scene || !scene->acceptsTap()) return;
        engine().sound.play(game.sounds.sfx("Click"));
        tapped_(cell);
    };
    place.setTouch(std::move(touch));
    cells_[cell] = &place;
}

}  // namespace shanhe
