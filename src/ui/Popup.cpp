#include "ui/Popup.h"

#include "core/Game.h"
#include "core/Sounds.h"
#include "ui/Ui.h"

namespace shanhe {

Popup::Popup(Game& game, Size size, std::function<void()> closed, const std::string& picture)
    : Layer(game), box(add<NineSlice>(picture, size)), closed_(std::move(closed)) {
    dim(kDim);
    game.engine.sound.play(game.sounds.sfx("TanChuang"));
    // Only a grown box can be missed: the second tap of a double one would close it again.
    box.at(center()).scaled(0.1f).run(sequence({scaleTo(0.2s, 1).ease(sineOut), call([this] {
                                                    if (!leaving_) onTapOutside(box, [this] { leave(); });
                                                })}));
}

Popup::Popup(Game& game, Size size, const LayerArgs& args) : Popup(game, size, [args] { args.report("delete"); }) {}

void Popup::addTitle(const std::string& words) {
    const Vec2 place{box.size().width / 2, box.size().height - 36};
    box.add<Sprite>("main_pop_light.png").at(place);
    box.add<Label>(words, 26).tinted(kFontColor).outlined(1, kBlack).at(place);
}

void Popup::shrink(std::function<void()> then) {
    if (std::exchange(leaving_, true)) return;
    // Nothing can be tapped meanwhile.
    add<Group>().sized(size()).anchored(0, 0).above(zorder::kToast).touched({});
    box.stopActions();
    box.run(sequence({scaleTo(0.15s, 0.01f).ease(backIn), call([this, then = std::move(then)] {
                          remove();
                          if (then) then();
                      })}));
}

}  // namespace shanhe
