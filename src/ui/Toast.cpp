/*
 * Hangs a plate with words on the asker's scene and lets a single sequence of actions drive it
 * until it removes itself. With the default stay that takes 0.3 + 0.3 + 0.6 = 1.2 s. A blocking
 * toast adds a separate layer that is timed to last just as long.
 */
#include "ui/Toast.h"

#include "core/Game.h"
#include "core/Sounds.h"
#include "scene/Engine.h"
#include "scene/Scene.h"
#include "ui/Ui.h"

namespace shanhe {

void showErrorWindow(Screen& asker, const std::string& words, std::function<void()> after, ToastOptions options) {
    Game& game = asker.game;
    Node& scene = asker.ownScene();
    game.engine.sound.play(game.sounds.sfx("TanChuang"));

    constexpr Seconds kGrow = 0.3s, kRise = 0.6s;
    if (options.blocks) {
        auto& blocker = scene.add<Layer>(game).blocking().above(zorder::kToast);
        blocker.after(kGrow + options.stay + kRise, [&blocker] { blocker.remove(); });
    }

    constexpr float kPlateHeight = 60, kLeast = 240;
    const Vec2 at = options.at.value_or(game.engine.screen().vec() * 0.5f);
    auto& plate = scene.add<NineSlice>("assert.png").at(at).above(options.order).scaled(0.1f).named("toast");
    auto& label = plate.add<Label>(words, 26).tinted(kFontColor);
    // A long text gets more lines, not a plate wider than the screen.
    const float most = game.engine.screen().width * 0.6f;
    const float length = label.size().width;
    // With `most` at 600, a text 1300 wide needs 3 lines of 433; one font size more, 459, leaves
    // room for uneven breaks.
    if (length > most) label.wrapped(length / std::ceil(length / most) + label.fontSize()).aligned(Align::center);
    // Measured only now, since wrapping changes the label's size.
    plate.setSize({std::max(kLeast, label.size().width * 1.5f), std::max(kPlateHeight, label.size().height + 28)});
    label.setPosition(plate.box().center());

    plate.run(sequence({scaleTo(kGrow, 1).ease(backOut), delay(options.stay), moveBy(kRise, {0, 50}),
                        call([&plate, after = asker.guard(std::move(after))] {
                            plate.remove();
                            if (after) after();
                        })}));
}

}  // namespace shanhe
