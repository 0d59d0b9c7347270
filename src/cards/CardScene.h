#pragma once

#include <optional>
#include <vector>

#include "core/PushCenter.h"
#include "nodes/TableView.h"
#include "rules/CardRules.h"
#include "tutorial/FeatureScene.h"
#include "ui/Button.h"

namespace shanhe {

class CardManagerLayer;

/// Every card of the game, owned or not. A tap makes one out of its shards, or opens all that there is about it.
class CardScene : public FeatureScene {
 public:
    CardScene(Game& game, const ink::Value& params);

 protected:
    void layOut() override;
    void onTutEventHandler(const ink::Value& event) override;

 private:
    enum class From { start, samePlace };

    void addFilters();
    void pickKingdom();
    void reloadCardList(From from = From::start);
    /// The lessons on growing begin with cards that can.
    const CardInfo* firstToRaise(bool byLevel) const;
    bool pointAtZhangfei();
    void addCard(ink::Node& row, const CardInfo& card, ink::Vec2 place);
    void tapCard(const CardInfo& card);
    void open(const CardInfo& card);
    void close();

    EventListener news_;
    std::optional<int> shili;
    bool inteam = false;
    std::vector<CardInfo> allCards;
    ink::TableView* _tabelViewCard = nullptr;
    /// The one that the lesson points at, by its id.
    int lessonCard_ = 0;
    bool hasPointedAtZhangfei_ = false;
    Button* btnFaction = nullptr;
    ink::Ref<CardManagerLayer> infolayer;
};

}  // namespace shanhe
