/*
 * Runs the dial and the token list that joining and breaking up have in common. A touch in the
 * list puts a token into the first free input socket, a touch on a socket takes it out, and after
 * either reload works out what is left. The work button calls the subclass, which checks the
 * inputs and calls send; the reply comes back through its receive. Sockets only set tokens aside
 * on the screen: what the player owns is read from game.force at each reload.
 */
#include "tokens/TokenWorkshop.h"

#include <algorithm>

#include "core/Game.h"
#include "core/Sounds.h"
#include "net/ServerLink.h"
#include "player/Force.h"
#include "rules/TokenRules.h"
#include "widgets/TokenTile.h"

namespace shanhe {
namespace {

/// Beside the help button.
constexpr Size kBoard{704, 530};
constexpr Vec2 kDial{204, 290};
/// The hollows in the dial's picture, seen from its middle.
constexpr Vec2 kHub{0, -74}, kLeft{-118, 150}, kRight{118, 150};
constexpr Size kList{240, 420}, kCell{80, 70};
constexpr int kInRow = 3;

}  // namespace

// The board is narrower than the room by 56 and moved left by half of that, so the left edges meet
// and the free strip is on the right.
TokenWorkshop::TokenWorkshop(Game& game, Dial dial, const char* action)
    : TokenPanel(game),
      board_(add<NineSlice>("jade_panel.png", kBoard).at(middle() - Vec2{(kRoom.width - kBoard.width) / 2, 0})) {
    addDial(dial, action);
    constexpr float kBesides = 46;  // the frame's ornaments stay free
    auto& ground = board_.add<NineSlice>("jade_field.png", Size{kList.width + 24, kList.height + 68});
    ground.at(kBoard.width - kBesides - ground.size().width / 2, kBoard.height / 2);
    const float middle = ground.size().width / 2, top = ground.size().height;
    ground.add<Sprite>("jade_heading.png").scaled(0.7f, 1).at(middle, top - 26);
    ground.add<Label>(text("keyonglingpai"), 20).tinted(kFontColor).at(middle, top - 26);
    list_ = &ground.add<Group>().sized(kList).at(middle, 12 + kList.height / 2).named("levels");
}

void TokenWorkshop::addDial(Dial dial, const char* action) {
    const bool joins = dial == Dial::joins;
    board_.add<Sprite>("token_dial.png").rotated(joins ? 0 : 180).at(kDial);
    const auto socket = [&](Vec2 place, const char* name, std::function<void()> touched) {
        return &board_.add<TokenSocket>(game, std::move(touched)).at(place).named(name);
    };
    const auto input = [&](Vec2 place, const char* name) {
        // The number is read before the socket is added, so the first handler gets 0 and the
        // second 1. It finds its socket by that number, as the socket doesn't exist yet when the
        // handler is made.
        inputs.push_back(socket(place, name, [this, number = inputs.size()] {
            inputs[number]->show(0);
            reload();
        }));
    };
    const auto output = [&](Vec2 place, const char* name) {
        // No recount here: tokens in the output sockets aren't taken off the list.
        outputs.push_back(socket(place, name, [this, number = outputs.size()] { outputs[number]->show(0); }));
    };
    if (joins) {
        input(kDial + kLeft, "left_TT");
        input(kDial + kRight, "right_TT");
        output(kDial + kHub, "result");
    } else {
        // The dial is turned by 180 degrees for breaking up, so the offsets change sign: the
        // single input lies at 290 + 74 = 364, above the middle, and the outputs at 290 - 150 =
        // 140, below it.
        input(kDial - kHub, "center_TT");
        output(kDial - kLeft, "result1");
        output(kDial - kRight, "result2");
    }
    board_.add<Button>(game, Plate::main, text(action)).at(kDial.x, 44).named("work").onTap([this] { work(); });
}

void TokenWorkshop::reset() {
    // The sockets are emptied before the recount, or their tokens would still be taken off.
    emptyInputs();
    clearOutputs();
    reload();
}

void TokenWorkshop::emptyInputs() {
    for (TokenSocket* input : inputs) input->show(0);
}

void TokenWorkshop::clearOutputs() {
    for (TokenSocket* output : outputs) output->show(0);
}

void TokenWorkshop::reload() {
    list_->removeChildren();
    left_.clear();
    const auto groups = TokenRules::getArrayCanUseByLvl(game.force.getalltokens());
    for (int number = 0; const TokenLevelGroup& group : groups) {
        const auto column = static_cast<float>(number % kInRow), row = static_cast<float>(number / kInRow);
        // Of 5 owned with two in the sockets, 3 are left. A level used up keeps its tile, faded,
        // so the others don't move.
        const auto used = std::ranges::count(inputs, group.lvl, &TokenSocket::lvl);
        const int left = left_[group.lvl] = group.cntCanUse - static_cast<int>(used);
        auto& tile = list_->add<TokenTile>(game, group.lvl, Size{kCell.width - 4, kCell.height - 4}).count(left);
        // Three columns of 80 and rows of 70 fill the list with 18 levels.
        tile.at(kCell.width * (column + 0.5f), kList.height - kCell.height * (row + 0.5f));
        tile.named(join("level", group.lvl)).faded(left > 0 ? 1 : 0.5f);
        TouchListener touch;
        touch.began = [this, lvl = group.lvl](const Touch&) { return place(lvl), true; };
        tile.setTouch(std::move(touch));
        ++number;
    }
    if (groups.empty()) list_->add<Sprite>("jade_empty.png").at(list_->box().center());
}

int TokenWorkshop::left(int lvl) const {
    const auto found = left_.find(lvl);
    // A level without usable tokens has no entry and counts as 0.
    return found == left_.end() ? 0 : found->second;
}

Vec2 TokenWorkshop::dialMiddle() const {
    // The dial's middle is 204 - 352 = -148 from the board's centre. The result is in the
    // coordinates of this page, ready for placing a dialog.
    return board_.boxInParent().center() + Vec2{kDial.x - kBoard.width / 2, 0};
}

void TokenWorkshop::place(int lvl) {
    // left() already allows for tokens in the sockets, so a player with a single token can't put
    // it in twice.
    if (left(lvl) <= 0) return;
    // Level 0 marks a free socket; the first one in the order they were added is taken.
    const auto free = std::ranges::find(inputs, 0, &TokenSocket::lvl);
    if (free == inputs.end()) return toast(text("meiyoukongweilingpai"));
    engine().sound.play(game.sounds.sfx("Click"));
    (*free)->show(lvl);
    reload();
}

void TokenWorkshop::send(const char* request, Value data) {
    // Refusals arrive at receive too, with false as the second argument.
    game.server.ask(*this, request, std::move(data),
                    [this](const Reply& reply) { receive(reply.data(), static_cast<bool>(reply)); });
    // A second tap on the work button finds no tokens and sends nothing. The list isn't counted
    // anew here, so the tokens taken from the sockets stay off it until the next reload.
    emptyInputs();
}

}  // namespace shanhe
