/*
 * Builds a stone popup that tells how a match ended: the title depends on win or loss, and each
 * change gets one row, laid from the top down. The box is sized by the number of changes before
 * the rows are placed.
 */
#include "arena/ResultPopup.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

// The box is kFrame plus one kRow per change high, so two changes make 120 + 2 * 70 = 260.
constexpr float kRow = 70, kFrame = 120;

}  // namespace

ResultPopup::ResultPopup(Game& game, bool won, const std::vector<Change>& changes, std::function<void()> closed)
    : StonePopup(game, {450, kFrame + kRow * static_cast<float>(changes.size())},
                 game.texts.getLanguage(won ? "zhandoushengli" : "zhandoushibai"), std::move(closed)) {
    named("result");
    const float middle = box.size().width / 2;
    float y = box.size().height - 106;
    for (const Change& change : changes) {
        box.add<NineSlice>("stone_row.png", Size{390, kRow - 8}).at(middle, y);
        // What was lost brings its own sign.
        const std::string by = join(" ( ", won ? "+" : "", change.by, " )");
        box.add<Label>(join(text(change.name), "：", change.now, by), 24)
            .tinted(won ? Color{255, 214, 120} : kFontColor)
            .shrunkTo(360)
            .at(middle, y);
        y -= kRow;
    }
}

}  // namespace shanhe
