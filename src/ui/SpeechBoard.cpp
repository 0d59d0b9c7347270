/*
 * Puts a half-size picture at x 90 and the words, wrapped at 60 % of the board's width, around 62
 * % of it.
 */
#include "ui/SpeechBoard.h"

#include "core/Colors.h"
#include "nodes/Label.h"

namespace shanhe {

SpeechBoard::SpeechBoard(ink::Engine& engine, const std::string& words) : Fluent(engine, "xs-shuohua.png") {
    const ink::Size board = size();
    add<ink::Sprite>("tou_38.png").scaled(0.5f).at(90, board.height / 2);
    add<ink::Label>(words, 28).tinted(kFontColor).wrapped(board.width * 0.6f).at(board.width * 0.62f, board.height / 2);
}

}  // namespace shanhe
