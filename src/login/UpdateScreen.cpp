/*
 * Shows a download as a bar with a line of text above it. The constructor lays out the nodes once;
 * after that each call of show sets both from the progress it is given, and nothing is remembered
 * between calls.
 */
#include "login/UpdateScreen.h"

#include <cstdio>

#include "core/Channel.h"
#include "core/Game.h"
#include "ui/Backdrop.h"

namespace shanhe {

std::string megabytes(std::uint64_t bytes) {
    char text[32];
    // 1572864 bytes give "1.50"; a few thousand bytes give "0.00".
    std::snprintf(text, sizeof text, "%.2f", static_cast<double>(bytes) / 1048576);
    return text;
}

UpdateScreen::UpdateScreen(Game& game)
    : Layer(game), bar_(add<ProgressBar>("ld-jindutiao.png")), words_(add<Label>(text("banbengengxinzhong"), 20)) {
    constexpr float kBarY = 70;
    blocking();
    const bool moonlit = game.channel.is("dodivavizerez") || game.channel.is("qqgame");
    // The bar and the words are references and so were added in the initializer list, before this.
    // The negative levels put backdrop and track behind them.
    addBackdrop(*this, moonlit ? "dl-beijing-harrowfen.png" : "beijing3.png").above(-2);
    add<Sprite>("ld-jindutiaodi.png").at(center().x, kBarY).above(-1);
    bar_.at(center().x, kBarY);
    words_.tinted(kFontColor).outlined(1, kBlack).at(center().x, kBarY + 36);
}

void UpdateScreen::show(const Updater::Progress& progress) {
    const int percent = progress.percent();
    bar_.setPercent(static_cast<float>(percent));
    // The rounded figure decides, so the closing words come from 99.5 percent on.
    words_.setText(percent == 100 ? text("gengxinwanchengkxyx")
                                  : text("bbgengxinzhong", {{"files", progress.files},
                                                            {"count", progress.allFiles},
                                                            {"got", megabytes(progress.bytes)},
                                                            {"size", megabytes(progress.allBytes)},
                                                            {"percent", percent}}));
}

}  // namespace shanhe
