/*
 * Lays two kinds of dimmed notices over the running scene. Each layer carries a fixed name, and
 * while a child of that name stands, a further call does nothing. One notice leaves by its own
 * timing, the other at a touch.
 */
#include "ui/Notices.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "scene/Engine.h"
#include "scene/Scene.h"
#include "ui/SpeechBoard.h"
#include "ui/Ui.h"

namespace shanhe {

void createAssertExcept(Game& game, int order) {
    constexpr char kName[] = "notOpenYet";
    Node* scene = game.engine.scene();
    if (!scene || scene->child(kName)) return;
    auto& layer = scene->add<Layer>(game).dim().above(order).named(kName);
    auto& board = layer.add<SpeechBoard>(game.texts.getLanguage("zanweikaiqi")).at(layer.box().center()).scaled(0.1f);
    // The layer goes after 1.1 s: 0.3 s to grow, 0.3 s to stand and 0.5 s to rise.
    board.run(sequence(
        {scaleTo(0.3s, 1).ease(backOut), delay(0.3s), moveBy(0.5s, {0, 20}), call([&layer] { layer.remove(); })}));
}

void createFigitingTips(Screen& asker, int chapter, int stage, int order, std::function<void()> callback) {
    Game& game = asker.game;
    constexpr char kName[] = "fightTips";
    Node* scene = game.engine.scene();
    // A call that stops here drops its callback too: it won't run later.
    if (!scene || scene->child(kName)) return;
    auto& layer = scene->add<Layer>(game).dim({10, 10, 10, 130}).above(order).named(kName);
    auto& board = layer.add<Sprite>("zd_ditu.png").at(layer.box().center());
    const Vec2 middle = board.box().center();

    const std::string picture = join("_", chapter, "_", stage, ".png");
    // Picture and title are both optional. A stage without them still gets the board and the line
    // that asks for a touch.
    if (game.engine.textures.find(picture)) board.add<Sprite>(picture).at(middle + Vec2{0, 6});
    if (const std::string title = join("fb_wenzi", chapter, "-", stage); game.texts.has(title)) {
        board.add<Label>(game.texts.getLanguage(title), 26).tinted(kFontOnGold).at(middle.x, board.size().height - 32);
    }
    board.add<Label>(game.texts.getLanguage("dianjipingmujixu"), 20)
        .tinted(kFontOnGold)
        .at(middle.x, 32)
        .run(forever(sequence({fadeTo(0.6s, 0.2f), fadeTo(0.6s, 1)})));

    TouchListener touch;
    // The guard makes the callback do nothing once the asker has gone, and leaves an empty one
    // empty, which the test below relies on.
    touch.began = [&layer, callback = asker.guard(std::move(callback))](const Touch&) {
        layer.remove();
        if (callback) callback();
        return true;
    };
    layer.setTouch(std::move(touch));
}

}  // namespace shanhe
