/*
 * Both ways out lead through close(): going back passes nil, saving passes result().
 */
#include "teams/TeamEditor.h"

#include "core/Game.h"
#include "ui/Ui.h"

namespace shanhe {

TeamEditor::TeamEditor(Game& game, OnClosed closed)
    : Page(game, {}, [this] { close({}); }), closed_(std::move(closed)) {}

Button& TeamEditor::addSaveButton(Vec2 place) {
    auto& button = add<Button>(game, plateLook(Plate::main, {130, 50}));
    button.captioned(wordPicture("ghkp_wenzi9")).at(place).named("save").onTap([this] {
        // On nil the tap does nothing and the editor stays open.
        if (const Value saved = result(); !saved.isNil()) close(saved);
    });
    return button;
}

void TeamEditor::close(const Value& saved) {
    remove();
    closed_(saved);
}

}  // namespace shanhe
