/*
 * Shows a lost battle: a board with the conditions for winning and a tip, and buttons for what to
 * do next. The constructor decides from data_ which parts apply, adds up their heights to size the
 * board and then places them, leaving the buttons to addWays. Touches and buttons alike end in
 * close(), which passes the event to the opener's callback; the layer never removes itself.
 */
#include "campaign/MissionFailLayer.h"

#include "campaign/ResultParts.h"
#include "core/Game.h"
#include "core/Texts.h"
#include "ui/Celebration.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr float kWidth = 640;
constexpr float kTip = 84, kHelp = 74, kMargin = 18;

// Must match the keys that CampaignLine keeps in tips: stage 2 of chapter 3 gives "jyjiqiao3-2"
// for jyfubenroom, and "jiqiao3-2" for a room that isn't told apart here.
std::string tipKey(const std::string& header, int big, int small) {
    const char* line = header == "zwfubenroom" ? "zw" : header == "jyfubenroom" ? "jy" : "";
    return join(line, "jiqiao", big, "-", small);
}

}  // namespace

MissionFailLayer::MissionFailLayer(Game& game, const LayerArgs& args)
    : Layer(game), data_(args.data), onClose_(args.callback) {
    named("defeat");
    dim();
    // Defeats in the arena show a single sentence; conditions, tip and buttons are all left out.
    const bool isShort = data_["from"].text() == kArenaScene;
    const auto conditions = isShort ? std::vector<std::string>() : conditionsOf(data_["strConditionWin"]);
    const std::string tip = tipKey(data_["msgheader"].text(), data_["big"].toInt(), data_["small"].toInt());
    const bool hasTip = !isShort && game.texts.has(tip);
    const float rows = kConditionRow * static_cast<float>(conditions.size());
    const bool hasHelp = !isShort && isCampaignRoom(data_["msgheader"].text());
    // Each part adds its height only if it is shown. A tip and the help row without conditions
    // make 36 + 84 + 74 + 24 = 218.
    const float height = 2 * kMargin + rows + (hasTip || isShort ? kTip : 0) + (hasHelp ? kHelp : 0) + 24;
    auto& board = add<NineSlice>("main_pop.png", Size{kWidth, height}).at(center() - Vec2{0, 30}).above(1);
    // Some battles have nothing to tell beyond their end.
    board.setVisible(isShort || hasHelp || hasTip || rows > 0);
    const float top = board.position().y + height / 2;

    for (const float side : {-1.0f, 1.0f}) {
        auto& sword = add<Sprite>("result_broken.png").at(center().x + side * 230, top + 50).above(1);
        sword.rotated(side * 28).faded(0).run(fadeIn(0.5s));
    }
    addTitle(*this, wordPicture("SB-shibai"), {center().x, top + 60});

    TouchListener touch;
    // The callback may remove this layer, so nothing of it is used after close() returns.
    touch.began = [this](const Touch&) { return close("close"), true; };
    setTouch(std::move(touch));
    // No buttons are added on this path, so a touch is what reports the end.
    if (isShort) {
        board.add<Label>(text("leijishengchangbai"), 26).tinted(kFontColor).at(board.box().center());
        return;
    }

    // The middle of the topmost row; each condition then goes one row further down.
    float y = height - kMargin - 18 - kConditionRow / 2;
    for (const auto& words : conditions) {
        addCondition(board, words, false, y);
        y -= kConditionRow;
    }
    if (hasTip) {
        board.add<Label>(text(tip), 21)
            .tinted({240, 205, 130})
            .boxed({kWidth - 110, kTip - 8}, Align::center)
            .aligned(Align::center)
            .at(kWidth / 2, kMargin + kHelp + kTip / 2);
    }
    addWays(board, top - height);
}

// The buttons are children of the layer and not of the board, so they still show when the board is
// hidden. Their places are therefore in the layer's coordinates, and bottom is the board's lower
// edge there.
void MissionFailLayer::addWays(Node& board, float bottom) {
    struct Way {
        const char* event;
        Plate plate;
        const char* words;
        Vec2 place;
    };
    const std::string header = data_["msgheader"].text();
    const bool hasMap = isCampaignRoom(header), hasGuide = hasMap && header != "jyfubenroom";
    const float help = board.position().y - board.size().height / 2 + kMargin + kHelp / 2, next = bottom - 40;
    // Without "teach" its neighbour "strength" moves to the middle of the help row.
    const float apart = hasGuide ? 120 : 0;
    for (const Way& way : {Way{"teach", Plate::other, "SB-zhidianmijin-wenzi", {-apart, help}},
                           Way{"strength", Plate::other, "SB-woyaobianqiang-wenzi", {apart, help}},
                           Way{"refight", Plate::main, "fight-txtReplay", {-120, next}},
                           Way{"return", Plate::out, "SB-fanhuianniu-wenzi", {hasMap ? 120.0f : 0, next}}}) {
        const std::string_view event = way.event;
        // "return" is offered after every battle that gets here, "teach" needs a guide, and the
        // other two need a campaign room. Where "return" stands alone it is centred.
        if (event != "return" && !(event == "teach" ? hasGuide : hasMap)) continue;
        auto& button = add<Button>(game, way.plate, text(way.words)).at(center().x + way.place.x, way.place.y).above(5);
        // Captures the pointer to the literal and not way, whose list is gone once the loop ends.
        button.named(way.event).onTap([this, event = way.event] { close(event); });
    }
}

void MissionFailLayer::close(std::string_view event) {
    // Whoever hears it takes this layer away.
    if (const auto call = onClose_) call(event);
}

}  // namespace shanhe
