/*
 * Builds message boxes and puts them over a scene, and blocks or frees the touches of the running
 * one. Questions go through ask(), which chooses the buttons and the order; createAlertlayer adds
 * its one-button dialog itself. Callbacks are wrapped by the asker's guard on the way in, and a
 * button then removes the dialog and passes its answer on. The disconnection notice and the
 * blockers are layers found again by name, so that a second isn't stacked on the first.
 */
#include "ui/Dialog.h"

#include <stdexcept>

#include "core/Game.h"
#include "core/Sounds.h"
#include "core/Texts.h"
#include "scene/Engine.h"
#include "scene/Scene.h"
#include "ui/SpeechBoard.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr float kFontSize = 24;

Node& runningScene(Game& game) {
    Node* scene = game.engine.scene();
    if (!scene) throw std::logic_error("a dialog before the first scene");
    return *scene;
}

Dialog& ask(Screen& asker, Node& parent, const std::string& words, OnAnswer answer, Size box, int order) {
    // A lost connection leaves nothing to choose.
    const bool noChoice = words == asker.text("wangluoyichang") || words == asker.text("zhanghaoyidenglu");
    // The words are compared whole, so a message that merely contains one of these texts still
    // gets two buttons.
    const auto buttons = noChoice ? Dialog::Buttons::toLogin : Dialog::Buttons::okAndCancel;
    auto& dialog = parent.add<Dialog>(asker.game, words, buttons, asker.guard(std::move(answer)), box);
    dialog.setOrder(order);
    return dialog;
}

void toggleBlocker(Game& game, bool on, const char* name, Color dim) {
    Node& scene = runningScene(game);
    Node* present = scene.child(name);
    // Asking for the state that is already there does nothing, so calls aren't counted: one "off"
    // ends any number of "on".
    if (on && !present) {
        auto& layer = scene.add<Layer>(game);
        layer.blocking().above(zorder::kToast).named(name);
        // With an alpha of 0 the layer still blocks but gets no colour.
        if (dim.a > 0) layer.dim(dim);
    } else if (!on && present) {
        present->remove();
    }
}

}  // namespace

// The parameter hides Popup's own box, hence this->box. The words are added to bg, so bg has to
// stay declared before tt.
Dialog::Dialog(Game& game, const std::string& words, Buttons buttons, OnAnswer answer, Size box)
    : Popup(game, box, nullptr, "lf_new_background.png"),
      bg(this->box),
      tt(bg.add<Label>(words, kFontSize)),
      answer_(std::move(answer)) {
    constexpr float kMargin = 40, kButtonRoom = 84;
    named("dialog");
    // Long words make the box higher instead of leaving it.
    tt.tinted(kFontColor).wrapped(box.width - 2 * kMargin).aligned(Align::center).spaced(4);
    // Words 200 high need 200 + 84 + 80 = 364, so a box of 250 grows to that. The words must be
    // wrapped before they are measured.
    box.height = std::max(box.height, tt.size().height + kButtonRoom + 2 * kMargin);
    bg.setSize(box);
    // They are centred in the room above the buttons: at 224 in a box of 364, which leaves 40
    // above and below them.
    tt.at(box.width / 2, (box.height + kButtonRoom) / 2);

    const bool isQuestion = buttons == Buttons::okAndCancel;
    if (isQuestion) addButton("quxiao", Plate::out, 0.28f, Answer::cancel);
    auto& confirm = addButton("queding", Plate::main, isQuestion ? 0.72f : 0.5f, Answer::ok);
    // Only the title changes; the button keeps its name and still answers ok.
    if (buttons == Buttons::toLogin) confirm.titled(text("fanhuidenglu"));
}

// The place is a share of the box's width, so the box must have its final size before a button is
// added.
Button& Dialog::addButton(const char* title, Plate plate, float x, Answer answer) {
    auto& button = bg.add<Button>(game, plate, text(title)).at(bg.size().width * x, 58);
    button.named(title).onTap([this, answer] {
        remove();
        if (answer_) answer_(answer);
    });
    return button;
}

Dialog& createAlertlayer(Screen& asker, const std::string& words, std::function<void()> callback) {
    constexpr float kMargins = 100, kLeast = 400, kMost = 680;
    // A passing label measures the words on one line: 300 wide gives the least, 400, and 500 gives
    // 600. The 100 added exceeds the dialog's two margins of 40, so words within the limit stay on
    // one line.
    const float width = std::clamp(Label(asker.game.engine, words, kFontSize).size().width + kMargins, kLeast, kMost);
    const auto answer = [callback = asker.guard(std::move(callback))](Answer) {
        if (callback) callback();
    };
    auto& dialog = asker.ownScene().add<Dialog>(asker.game, words, Dialog::Buttons::ok, answer, Size{width, 210});
    dialog.setOrder(100);
    return dialog;
}

Dialog& createSureOrCancellayer(Screen& asker, const std::string& words, OnAnswer answer, int order) {
    return ask(asker, asker.ownScene(), words, std::move(answer), {520, 250}, order);
}

Dialog& createSureOrCancellayerLong(Screen& asker, const std::string& words, OnAnswer answer) {
    return ask(asker, asker.ownScene(), words, std::move(answer), {680, 400}, zorder::kToast);
}

Dialog& showConfirmLayer(Screen& asker, const std::string& words, OnAnswer answer, std::optional<Vec2> at, int order,
                         Node* parent) {
    auto& dialog = ask(asker, parent ? *parent : asker.ownScene(), words, std::move(answer), {520, 210}, order);
    // Only the box moves, with its words and buttons in it.
    if (at) dialog.bg.at(*at);
    return dialog;
}

void popupDisconnected(Screen& asker, int order, std::function<void()> callback, std::string words) {
    Game& game = asker.game;
    Node& scene = asker.ownScene();
    // While one notice is up, a further call is dropped along with its callback.
    if (scene.child("disconnected")) return;
    if (words.empty()) words = asker.text("lianjie_duankai");
    game.engine.sound.play(game.sounds.sfx("TanChuang"));

    auto& layer = scene.add<Layer>(game);
    layer.dim().above(order).named("disconnected");
    layer.add<SpeechBoard>(words).at(layer.box().center());
    TouchListener touch;
    touch.began = [&layer, callback = asker.guard(std::move(callback))](const Touch&) {
        layer.remove();
        if (callback) callback();
        return true;
    };
    layer.setTouch(std::move(touch));
}

void showModalLayer(Game& game, bool on) {
    toggleBlocker(game, on, "layerModal", {0, 0, 0, 0});
}
void showModalLayerBlack(Game& game, bool on) {
    toggleBlocker(game, on, "blklayer", kDim);
}

}  // namespace shanhe
