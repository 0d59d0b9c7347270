/*
 * Turns a result of the forge into the settings of an OutcomeBox, choosing its words by whether
 * the token can rise further.
 */
#include "forge/ForgeResultLayer.h"

namespace shanhe {
namespace {

constexpr ForgeResult::Keys kOpen{"duanzaoshibai", "duanzaobaoji", "duanzaocgsj", "duanzaoyueji"};
constexpr ForgeResult::Keys kOver{"duanzaoshibai", "duanzaobaojizuida", "duanzaocgsjzuida", "duanzaoyuejiuida"};

}  // namespace

// Taking back is offered only after a success that wasn't the last attempt. A failure passes level
// 0 instead of the result's own.
ForgeResultLayer::ForgeResultLayer(Game& game, const ForgeResult& result, std::function<void(Choice)> chosen)
    : OutcomeBox(game,
                 {.won = "forge_won",
                  .lost = "forge_lost",
                  .lvl = result.failed() ? 0 : result.lvl(),
                  .words = result.words(game, kOpen, kOver),
                  .success = !result.failed(),
                  .takesBack = !result.failed() && !result.isLastAttempt()},
                 std::move(chosen)) {}

}  // namespace shanhe
