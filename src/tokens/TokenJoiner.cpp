/*
 * Holds what both ways of joining share: the check of the two input sockets, the request, and the
 * update of the dial after the reply. A caller gets the level from joinable and passes it to join
 * only if it isn't 0.
 */
#include "tokens/TokenJoiner.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "rules/TokenRules.h"

namespace shanhe {

int TokenJoiner::joinable() {
    constexpr int kMissing = 2010, kDiffer = 2011, kHighest = 2012;
    const int first = inputs[0]->lvl(), second = inputs[1]->lvl();
    // Empty sockets are looked for first: levels 0 and 3 also differ, but the player should hear
    // that a token is missing.
    const int fault = !first || !second              ? kMissing
                      : first != second              ? kDiffer
                      : first >= TokenRules::kMaxLvl ? kHighest
                                                     : 0;
    if (!fault) return first;
    toast(game.texts.getErrDes(fault));
    return 0;
}

void TokenJoiner::join(const char* type, int lvl) {
    send("force#tokencompound", Value::map({{"type", type}, {"lvl1", lvl}, {"lvl2", lvl}}));
}

void TokenJoiner::showResult(const Value& data) {
    clearOutputs();
    // Has to come before reload, which takes the tokens in the input sockets off the counts.
    if (succeeded(data)) emptyInputs();
    reload();
    if (succeeded(data)) outputs[0]->show(data["lvl"].toInt());
}

}  // namespace shanhe
