#pragma once

#include <functional>
#include <vector>

#include "nodes/Label.h"
#include "nodes/ScrollView.h"
#include "widgets/CardItem.h"

namespace shanhe {

/// A row of cards that opens a gap where another would come to lie. Cards out of view aren't built.
class TroopRow : public ink::Fluent<TroopRow, ink::ScrollView> {
 public:
    struct Look {
        CardType type;
        float scale;
        float slotWidth;
        /// Whether it says so when it has no card to choose from.
        bool offers = false;
    };
    /// Told of the touches on the cards.
    using OnCard = std::function<void(int cid, CardItem::Event event, const ink::Touch& touch)>;

    TroopRow(Game& game, ink::Size size, Look look, OnCard callback);

    const std::vector<CardInfo>& cards() const { return cards_; }
    const CardInfo& card(int cid) const;
    std::vector<int> cids() const;
    void fill(std::vector<CardInfo> cards);
    /// Shows only the cards that pass; hidden ones keep their place among the others.
    void filter(const std::function<bool(const CardInfo&)>& passes);

    /// The card's slot is empty while the player carries the card.
    void lift(int cid, bool lifted);
    void take(int cid);
    /// Puts a card between those left and right of the place.
    void insert(const CardInfo& card, ink::Vec2 onScreen);

    /// Moves the cards right of the finger aside; closeGap brings them back.
    void openGap(ink::Vec2 onScreen);
    void closeGap();

    /// The card as it lies in this row.
    CardItem& picture(ink::Node& parent, const CardInfo& card) const;

 protected:
    void onScrolled() override;

 private:
    struct Place {
        CardItem* widget = nullptr;
        bool passes = true;
        bool lifted = false;
        bool aside = false;
    };

    std::size_t find(int cid) const;
    /// How many cards, hidden ones included, lie left of a place.
    std::size_t countLeftOf(ink::Vec2 onScreen) const;
    ink::Vec2 slot(std::size_t shown) const;
    void layOut();
    void slide(std::size_t index, ink::Vec2 to, ink::Seconds time);

    Game& game_;
    const Look look_;
    const OnCard callback_;
    std::vector<CardInfo> cards_;
    /// One for each card.
    std::vector<Place> places_;
    ink::Label& none_;
};

}  // namespace shanhe
