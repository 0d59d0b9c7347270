/*
 * Tells the campaign's rooms from others and turns the conditions of a stage into rows with a
 * star, which the victory layer fills and animates.
 */
#include "campaign/ResultParts.h"

#include "ui/Ui.h"

namespace shanhe {

bool isCampaignRoom(std::string_view header) {
    return header == "fubenroom" || header == "zwfubenroom" || header == "jyfubenroom" || header == "tutfubenroom";
}

std::vector<std::string> conditionsOf(const Value& texts) {
    std::vector<std::string> conditions;
    // Empty texts are dropped, so the result may be shorter than the table, or empty.
    const auto add = [&](const Value& words) {
        if (!words.text().empty()) conditions.push_back(words.text());
    };
    if (texts.isTable()) {
        texts.each([&](const Value::Key&, const Value& words) { add(words); });
    } else {
        add(texts);
    }
    return conditions;
}

Node& addCondition(Node& board, const std::string& words, bool isMet, float y) {
    constexpr float kStar = 36, kText = 76;
    // On a board 640 wide the row is 510 wide, which leaves 510 - 76 - 16 = 418 for the words;
    // longer ones shrink.
    const float width = board.size().width - 130;
    auto& row = board.add<Group>().sized(width, kConditionRow).at(board.size().width / 2, y);
    row.add<NineSlice>("panel_plate.png", Size{width, 48}).at(row.box().center()).faded(0.8f);
    // The victory layer looks the star up by this name.
    row.add<Sprite>(isMet ? "fight-winStarMeet.png" : "fight-winStarNotMeet.png")
        .at(kStar, kConditionRow / 2)
        .named("star");
    row.add<Label>(words, 24)
        .tinted(isMet ? kFontColor : Color{150, 140, 125})
        .shrunkTo(width - kText - 16)
        .anchored(0, 0.5f)
        .at(kText, kConditionRow / 2);
    return row;
}

}  // namespace shanhe
