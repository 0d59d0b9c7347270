#pragma once

#include <array>

#include "battle/playback/Board.h"
#include "ui/Button.h"
#include "ui/Layer.h"

namespace shanhe {

class FightingScene;

/// Before the first turn, a player may exchange his starting cards for stamina.
class PvpLoadLayer : public Layer {
 public:
    /// `bself`: the player moves first. `done` hears the `seq` of the cards that he keeps, once.
    PvpLoadLayer(FightingScene& fight, bool bself, std::function<void(Value kept)> done);

    /// Turns the cards over that were dealt.
    void initCards(const std::vector<SharedCard>& cards);
    void removeSelf() override;

 private:
    struct Choice {
        ink::Ref<ink::Node> back;
        ink::Ref<CardItem> card;
        ink::Ref<Button> btnChange;
        ink::Ref<ink::Node> marksel;
    };

    void addNotice(bool bself);
    void countDown();
    void show(Choice& choice, const SharedCard& card, const Done& shown);
    void toggle(Choice& choice);
    int marked() const;
    int price(int cards) const;
    void confirm();
    void changeCards();

    FightingScene& fight_;
    std::function<void(Value)> done_;
    std::array<Choice, 2> choices_;
    Button* btnOK_ = nullptr;
    ink::Ref<ink::Node> layerConfirm_;
};

}  // namespace shanhe
