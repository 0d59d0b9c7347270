#pragma once

#include <array>
#include <functional>

#include "nodes/BitmapLabel.h"
#include "nodes/Label.h"
#include "nodes/ProgressBar.h"
#include "nodes/Sprite.h"
#include "widgets/CardData.h"

namespace shanhe {

struct Game;
class CardPicture;

/// How a card is drawn.
enum CardType {
    CARD_SHOW_INFO = 1,     ///< the full face
    CARD_FORCE_LITTLE = 2,  ///< a head with its level's frame, stars and rarity
    CARD_ATWAR = 4,         ///< on the field of a battle
    CARD_HERO = 5,          ///< a battle's lord
    CARD_HERO_TITLE = 6,    ///< a round avatar
    FRIEND_LITTLE = 8,      ///< a head with its level's frame alone
    CARD_PREVIEW = 9,       ///< a full face without a name
};

inline constexpr float CARD_SCALE_CARDSCENE = 0.6f;
inline constexpr float CARD_SCALE_FORCEEDITSCENE = 0.51f;

/// The orders in which a battle lays its effects over a card.
namespace cardorder {
inline constexpr int ZOrderShadow = -6, ZOrderBelow = -1, jiaBuff = 40, bingBuff = 50, duBuff = 52, yinBuff = 54,
                     meiBuff = 55, moBuff = 57, jiBuff = 58, ZOrderHero = 59, ZOrderText = 60;
}

/// One card. Its middle is its origin, and it tells its owner about the touches on it; they also reach what lies below.
///
/// ```cpp
/// add<CardItem>(game, CARD_SHOW_INFO, shared(game.force.get_card_info(id)), [this](CardItem::Event event, auto&) {
///     if (event == CardItem::Event::showcard) open();
/// }).at(center()).scaled(CARD_SCALE_CARDSCENE);
/// ```
class CardItem : public ink::Fluent<CardItem> {
 public:
    enum class Event {
        began,
        moved,
        drag,  ///< besides "moved", while the finger is far above or below its start
        cancelled,
        showcard,  ///< a tap: the finger ended near its start
        ended,
    };
    using Callback = std::function<void(Event, const ink::Touch&)>;

    struct Health {
        int hp = 0;
        int hpBase = 0;
        int hpMax = 0;
    };
    /// By how much the numbers rose.
    struct Change {
        int hp = 0;
        int hpMax = 0;
    };

    CardItem(Game& game, CardType type, SharedCard card, Callback callback = {}, bool canDrag = false);

    const SharedCard dataCard;
    const CardType typeCard;
    float pressScale = 0.96f;

    /// The frame: what is touched.
    ink::Sprite* block = nullptr;
    /// Hidden until the owner lifts the card. A battle may put another in its place.
    ink::Ref<ink::Sprite> shadow;
    /// Health and attack on the field. A lord's health stands where the battle hangs it.
    ink::Ref<ink::BitmapLabel> labelHp, labelAttack;
    ink::Ref<ink::ProgressBar> heroBloodBar;
    /// The sign on the field that the card can be transformed.
    ink::Ref<ink::Sprite> trans;
    bool isBingCard = false;

    const CardData& getCardData() const { return *dataCard; }
    /// Of the frame, in the card's own coordinates.
    ink::Rect getCardBoundingBox() const { return block->boxInParent(); }
    ink::Size getCardContentSize() const { return block->size(); }
    CardItem& setPressScale(float scale) { return pressScale = scale, *this; }

    void fadeInCard(ink::Seconds time);
    void fadeOutCard(ink::Seconds time, std::function<void()> done = {});

    // On the field.

    void sheepCard();
    void bingCard();
    void transform();
    void hideTaiji();
    void hideSkillTypes();

    void setHpColor();
    void setAttackColor();
    /// Takes over new numbers and shows them; unchanged ones change nothing, not even the colour.
    Change addHp(const Health& health);
    Change updateHp(int hp);
    int addAttack(int attack, int attackOrigin);
    int updateAttack(int attack) { return addAttack(attack, dataCard->attackOrigin); }
    void addMaxHp(int amount);

    /// For a full face that is shown large.
    void sharpen();
    /// Of a card in a hand only the upper part is seen, and its left edge holds numbers: the head comes into the rest.
    void showHead(bool shown);
    /// A full face as it will be once transformed: in flames, and with green numbers.
    void setTransColor();
    /// Makes a small head the picture of its shards.
    void setHun();

 protected:
    void onEnter() override;

 private:
    struct Face;

    void buildFace(const Face& look);
    void buildHead(bool withBadges);
    void buildAtWar();
    void buildLord(const Crop& crop);
    void addStars(const Face& look);
    void addAttachedSkill(const SkillInfo& skill);
    void addSkillTypes();
    ink::Sprite& addNumber(ink::Vec2 at, const char* sign, int number, ink::Label*& label);
    void listen();
    void release(const ink::Touch& touch);
    void tell(Event event, const ink::Touch& touch);
    void showHp();

    Game& game_;
    const Callback callback_;
    const bool canDrag_;
    float orgScale_ = 1;

    CardPicture* picture_ = nullptr;
    ink::Label* attacklb_ = nullptr;
    ink::Label* bloodlb_ = nullptr;
    ink::Node* stars_ = nullptr;
    ink::Node* attachedSkill_ = nullptr;
    /// Holds what covers the art of a card that was turned into something else.
    ink::Node* sheepNode_ = nullptr;
    ink::Sprite* heti_ = nullptr;
    std::array<ink::Ref<ink::Sprite>, 2> skillstype_;
};

}  // namespace shanhe
