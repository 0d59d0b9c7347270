/*
 * Turns a result from the beauties into the settings of an OutcomeBox, with one set of words for a
 * token that can rise further and one for a token that can't.
 */
#include "forge/BhResultLayer.h"

namespace shanhe {
namespace {

constexpr ForgeResult::Keys kOpen{"qianghuashibai", "qianghuabaoji", "qianghuachenggong", "qianghuayueji"};
constexpr ForgeResult::Keys kOver{"qianghuashibai", "qianghuabaojizuida", "qianghuacgsjzuida", "qianghuayuejizuida"};

}  // namespace

// A failure passes level 0 instead of the result's own level.
BhResultLayer::BhResultLayer(Game& game, const ForgeResult& result, std::function<void(Choice)> chosen)
    : OutcomeBox(game,
                 {.won = "beauty_won",
                  .lost = "beauty_lost",
                  .lvl = result.failed() ? 0 : result.lvl(),
                  .words = result.words(game, kOpen, kOver),
                  .success = !result.failed(),
                  .takesBack = !result.failed()},
                 std::move(chosen)) {}

}  // namespace shanhe
