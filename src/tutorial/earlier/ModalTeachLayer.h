#pragma once

#include "tutorial/AdviserBoard.h"
#include "ui/Layer.h"

namespace shanhe {

/// An earlier way to teach: the adviser's board slides in, writes, and a hand shows where to tap.
class ModalTeachLayer : public Layer {
 public:
    struct Params {
        /// "l" or "r", the side from which the board comes; any other keeps it off the screen.
        std::string direc{};
        std::string chat = "......";
        ink::Vec2 handPos{};
        /// "x" and "y" mirror the hand.
        std::string handR{};
        /// Runs when the target under the hand is tapped.
        std::function<void()> callback{};
        /// There is no hand: any touch runs the callback.
        bool nohand = false;
        /// Touches pass through.
        bool touchfalse = false;
        /// The board is there at once.
        bool notRun = false;
        std::string sound{};
        ink::Seconds uidelay{0};
    };

    explicit ModalTeachLayer(Game& game) : Layer(game) {}

    void createNewTeachLayer(Params params);
    void heroArriveFinished(const std::string& chat, const std::string& sound = {},
                            ink::Seconds sounddelay = ink::Seconds(0.2));
    /// `mainAst` leaves the hand alone, without a ring or a target.
    void createTouchHand(ink::Vec2 handPos, const std::string& handR, bool mainAst = false);
    /// Shows how a card, or with `bfumo` a skill, is dragged upwards.
    void createEditDragArrow(bool bfumo);
    /// A hint with its lower right corner at `pos`, or its lower left one.
    ink::Node& createAstBord(ink::Vec2 pos, bool bflip, const std::string& text);
    /// A hint with an arrow that points up.
    ink::Node& createAstBordUp(ink::Vec2 pos, const std::string& text);
    void removeSelfFromParent();
    /// The adviser's board, until the next touch.
    void createShuohua();

 private:
    void build();
    void touch();
    AdviserBoard& board(bool right = false);

    Params params_;
    ink::Ref<AdviserBoard> board_;
    bool isReady_ = false;
};

}  // namespace shanhe
