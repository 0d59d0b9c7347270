#include "widgets/InfoBox.h"

#include "core/Game.h"
#include "core/Sounds.h"
#include "ui/Ui.h"

namespace shanhe {

InfoBox::InfoBox(Game& game, Size size, std::function<void()> closed)
    : Layer(game), box(add<NineSlice>("fb_bordDi2.png", size)) {
    dim(kDim);
    game.engine.sound.play(game.sounds.sfx("TanChuang"));
    box.at(center()).scaled(0.1f).run(scaleTo(0.2s, 1).ease(sineOut));
    onTapOutside(box, [this, closed = std::move(closed)] {
        remove();
        if (closed) closed();
    });
}

}  // namespace shanhe
