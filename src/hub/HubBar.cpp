#include "hub/HubBar.h"

#include "core/Game.h"
#include "core/Sounds.h"
#include "ui/Scene.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr float kHeight = 50;
constexpr float kLeft = 75, kBeside = 150;

constexpr const char* kPictures[HubBar::kCells] = {"zhuchangjing_dw",  "zhuchangjing_kp", "zhuchangjing_jn",
                                                   "zhuchangjing_zgj", "zhuchangjing_zb", "zhuchangjing_gh",
                                                   "zhuchangjing_phb"};

}  // namespace

HubBar::HubBar(Game& game, std::function<void(Cell)> tapped, std::function<void()> storeTapped)
    : Layer(game), tapped_(std::move(tapped)) {
    const float width = (size().width - kBeside) / kCells;
    add<NineSlice>("zc_topdi.png", Size{size().width, kHeight}).at(size().width / 2, kHeight / 2);
    for (int i = 0; i < kCells; ++i) {
        addCell(static_cast<Cell>(i), width);
        if (i < kCells - 1) add<Sprite>("mainBottomLine.png").at(width * static_cast<float>(i) + 130, kHeight / 2);
    }
    auto& store = add<Button>(game, ButtonLook{"zhuchangjing_scan.png"}).at(size().width - 70, kHeight).named("store");
    store.captioned(wordPicture("zhuchangjing_sc_wenzi"), 1, {0, -26}).onTap(std::move(storeTapped));
    store_ = &store;
}

void HubBar::addCell(Cell cell, float width) {
    // Its own points are half as large as the screen's, which is what its badges count on.
    constexpr float kScale = 0.5f, kStill = 1.2f, kPressed = 1.4f;
    auto& place = add<Group>().sized(width / kScale, kHeight / kScale).scaled(kScale).named(kPictures[cell]);
    place.at(width * static_cast<float>(cell) + kLeft, kHeight / 2);
    const Vec2 middle = place.box().center();
    auto& icon = place.add<Sprite>(join(kPictures[cell], ".png")).scaled(kStill).at(middle - Vec2{50, 0});
    place.add<Sprite>(wordPicture(join(kPictures[cell], "_wenzi"))).at(middle + Vec2{50, 0});

    TouchListener touch;
    touch.began = [&icon](const Touch&) { return icon.scaled(kPressed), true; };
    touch.cancelled = [&icon](const Touch&) { icon.scaled(kStill); };
    touch.ended = [this, &icon, cell](const Touch& touch) {
        constexpr float kStray = 20;
        icon.scaled(kStill);
        const Vec2 way = touch.moved();
        if (std::abs(way.x) >= kStray || std::abs(way.y) >= kStray) return;
        if (auto* scene = Scene::running(game); !scene || !scene->acceptsTap()) return;
        engine().sound.play(game.sounds.sfx("Click"));
        tapped_(cell);
    };
    place.setTouch(std::move(touch));
    cells_[cell] = &place;
}

}  // namespace shanhe
