#pragma once

#include "nodes/Label.h"
#include "nodes/Sprite.h"
#include "rules/Records.h"

namespace shanhe {

struct Game;

/// One reward, price or grant: its picture in a frame that grows richer with the amount, and how much of it there is. A
/// tap tells more about it.
class KingResItem : public ink::Fluent<KingResItem> {
 public:
    KingResItem(Game& game, const RewardItem& reward);

    const RewardItem resdata;

    /// Another text in the amount's place, such as "12/50".
    KingResItem& resetStr(std::string text) { return count_->setText(std::move(text)), *this; }
    KingResItem& resetColor(ink::Color color) { return count_->setColor(color), *this; }
    KingResItem& resetPos(ink::Vec2 place) { return count_->setPosition(place), *this; }
    KingResItem& resetAPos(ink::Vec2 anchor) { return count_->setAnchor(anchor), *this; }

    /// The words stay readable on a small icon.
    KingResItem& scaled(float scale);
    /// A tap on it is for what it lies on.
    KingResItem& untouched() { return frame_.setTouchEnabled(false), *this; }
    /// The name of a card, skill, piece of equipment or token, beneath the icon. The others are known by their picture.
    KingResItem& withName();
    static bool hasName(const RewardItem& reward);
    /// A ribbon with a word about it, such as "已领取".
    KingResItem& tagged(const std::string& words);

    static constexpr float kWidth = 98;

 private:
    void addThing();
    void listen();

    Game& game_;
    ink::Sprite& frame_;
    ink::Label* count_ = nullptr;
    ink::Label* name_ = nullptr;
};

}  // namespace shanhe
