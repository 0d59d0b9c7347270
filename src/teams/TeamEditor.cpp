#include "teams/TeamEditor.h"

#include "core/Game.h"
#include "ui/Ui.h"
#include "widgets/SideBar.h"

namespace shanhe {

TeamEditor::TeamEditor(Game& game, OnClosed closed) : Layer(game), closed_(std::move(closed)) {
    blocking();
    auto& background = add<Sprite>("bg_lacquer.png").at(center()).above(-1);
    background.scaled(std::max(size().width / background.size().width, size().height / background.size().height));
    add<SideBar>(game).above(1);
    addBackButton(game, *this).above(1).onTap([this] { close({}); });
}

Button& TeamEditor::addSaveButton(Vec2 place) {
    auto& button = add<Button>(game, ButtonLook{"btn_gold.png", "btn_gold_pressed.png", {}, true, {130, 50}});
    button.captioned(wordPicture("ghkp_wenzi9")).at(place).named("save").onTap([this] {
        if (const Value saved = result(); !saved.isNil()) close(saved);
    });
    return button;
}

void TeamEditor::close(const Value& saved) {
    remove();
    closed_(saved);
}

}  // namespace shanhe
