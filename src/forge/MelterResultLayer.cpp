/*
 * Turns the server's message about a melted token into a finished outcome box. Title, shown level,
 * sentence and success flag are all worked out from one Value before the base class is built, so
 * the layer keeps no state of its own. A loss outweighs whatever bonus the message holds, both in
 * the sentence and in the reported name.
 */
#include "forge/MelterResultLayer.h"

#include "core/Game.h"
#include "core/Texts.h"

namespace shanhe {
namespace {

using ink::Value;

bool isWon(const Value& result) {
    return static_cast<bool>(result["result"]);
}

int lvlAfter(const Value& result) {
    return result["info"]["t"]["lvl"].toInt();
}

std::string wordsOf(const Game& game, const Value& result) {
    const int before = result["oldlvl"].toInt(), lvl = lvlAfter(result);
    // Comes before the switch because a lost stake has its own text, whatever its bonus says.
    if (!isWon(result))
        return game.texts.getLanguage("ronglianshibai",
                                      {{"lvl", before}, {"reparations", result["bonuscoin"].integer()}});
    switch (result["info"]["bonus"].toInt()) {
        case 0: return game.texts.getLanguage("wentuobaoji", {{"extra", result["info"]["bonustokenlvl"]}});
        case 1: return game.texts.getLanguage("ronglianshengji", {{"oldlvl", before}, {"lvl", lvl}});
        default:
            return game.texts.getLanguage("ronglianyueji",
                                          {{"oldlvl", before}, {"lvl", lvl}, {"skiplvl", lvl - before}});
    }
}

}  // namespace

// A loss passes level 0, for which the box shows no token. The caller's callback hears of every
// way out alike, as the Choice is dropped.
MelterResultLayer::MelterResultLayer(Game& game, const Value& result, std::function<void()> closed)
    : OutcomeBox(game,
                 {.won = "melt_won",
                  .lost = "melt_lost",
                  .lvl = isWon(result) ? lvlAfter(result) : 0,
                  .words = wordsOf(game, result),
                  .success = isWon(result)},
                 [closed = std::move(closed)](Choice) {
                     if (closed) closed();
                 },
                 {417, 396}) {}

const char* MelterResultLayer::nameOf(const Value& result) {
    constexpr const char* kReported[] = {"保级", "升1级", "跳5级", "跳7级", "失败"};
    const int bonus = result["info"]["bonus"].toInt();
    // Entry 4 serves both a loss and a bonus outside 0 to 3, so the index stays within the five
    // names.
    return kReported[isWon(result) && bonus >= 0 && bonus < 4 ? bonus : 4];
}

}  // namespace shanhe
