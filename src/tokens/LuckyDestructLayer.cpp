/*
 * Checks the token in the single input socket, asks how many of its level to break up, and sends
 * the request. The reply, granted or not, clears the dial and recounts before any gains are shown.
 */
#include "tokens/LuckyDestructLayer.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "ui/CountPicker.h"

namespace shanhe {

void LuckyDestructLayer::work() {
    constexpr int kNothingChosen = 2009;
    const int lvl = inputs[0]->lvl();
    if (lvl == 0) return toast(game.texts.getErrDes(kNothingChosen));
    if (lvl <= 1) return toast(text("lingpaibukefenjie"));
    const auto picked = [this, lvl](std::optional<int> count) {
        if (count) send("force#tokendecomposes", Value::map({{"lvl", lvl}, {"count", *count}}));
    };
    // The list has already taken off the token in the socket, so it is added back: of 5 owned,
    // left() says 4 and the picker allows 5.
    createMaxLayer(*this, picked, dialMiddle(), left(lvl) + 1);
}

void LuckyDestructLayer::receive(const Value& data, bool) {
    emptyInputs();
    clearOutputs();
    reload();
    if (!data["ok"]) return;
    showGained(data["sync"]["force"]);
    // Each token broken up counts as two gained: 3 finished are told as 6.
    toast(text("chenggongfenjie", {{"count", 2 * data["finished"].toInt()}, {"lvl", data["lvl"].toInt()}}));
}

void LuckyDestructLayer::showGained(const Value& changes) {
    std::size_t next = 0;
    changes.each([&](const Value::Key&, const Value& change) {
        const int lvl = change["token"]["lvl"].toInt();
        if (lvl > 0 && next < outputs.size()) outputs[next++]->show(lvl);
    });
}

}  // namespace shanhe
