#pragma once

#include <deque>
#include <map>

#include "battle/playback/Done.h"
#include "battle/playback/Place.h"
#include "player/Force.h"
#include "prototype/boardwidgets.h"
#include "prototype/tcgwdcard.h"
#include "prototype/tcgwdhand.h"
#include "ui/HeldSheets.h"

namespace shanhe {

/// The board. It keeps its room's messages in a queue, plays the first deal and hands every fight record to the widget
/// at its place. The next records wait until every widget has reported, the next message until all records are played.
///
/// Places are numbered as the player sees them: his lord is 1, his lanes 2 to 6, the other side 7 to 12.
class tcgfightlayer : public tcgobj {
 public:
    /// From the room's first message.
    tcgfightlayer(Game& game, const ink::Value& initcmd);

    /// A message of the server. Those of other rooms are ignored.
    void onContent(const ink::Value& message);
    ink::Vec2 getKengPos(int viewpos) const { return m_wd_pos.at(viewpos)->position(); }
    tcgwdcard* getCardObj(int viewpos) const;
    /// All that came has been played.
    bool isIdle() const;

    struct Spot {
        ink::Vec2 place;
        float rotation;
    };
    /// Where the cards of a hand lie, from left to right.
    std::vector<Spot> calcCardPos(int count, int viewchair) const;

 protected:
    void onMsg(const ink::Value& payload) override;

 private:
    bool ispvp() const { return m_msgheader != "fubenroom" && m_msgheader != "jyfubenroom"; }
    int viewpos(const ink::Value& record) const;
    void initWidget();
    template <typename T, typename... Params>
    T& put(ink::Vec2 place, Params&&... params);

    void onloop();
    void dispatch(const ink::Value& record);
    void post(int viewpos, const ink::Value& record);
    void cmd_fight_4002(const ink::Value& record);

    // The first deal.

    void cmd_deal(const ink::Value& data);
    void actonDeal(int chair, const ink::Value& data, Done done);
    void actdealCardsWaiting(std::vector<CardData> cards, int viewchair, bool reset, Done done);
    void actrelayoutWaitingCards(int viewchair, Done done);
    void actshowRound(const std::string& words);
    CardData dealtCard(int chair, const ink::Value& cardinfo) const;
    /// Below which the hands are centred.
    float posMid() const { return getKengPos(3).x; }

    const std::string m_msgheader;
    const int m_mychairid;
    int m_curturn;
    const bool m_auto;
    const ByChair<Force> m_meta;
    HeldSheets m_plists;
    bool m_loadingcomplete = false;

    std::deque<ink::Value> m_msgqueue;
    /// The timelines of the message under way that wait for the one before.
    std::deque<ink::Value> m_stackfightqueue;
    /// The places that still play.
    std::set<int> m_cards_state;
    /// What holds the next message back, by name.
    std::set<std::string> m_core_tags;

    std::map<int, ink::Ref<tcgwdcard>> m_cards;
    std::map<int, tcgobj*> m_wd_pos;
    /// By side of the screen, the player's first.
    std::array<std::vector<tcgobj*>, 2> m_cardsWaiting;
    std::array<tcgwdcost*, 2> m_wd_cost{};
    tcgwdbegin* m_wd_begin = nullptr;
    tcgwdauto* m_wd_auto = nullptr;
    tcgwdround* m_wd_round = nullptr;
    /// Takes every touch while cards are dealt.
    tcgobj* m_wd_lockscreen = nullptr;
};

}  // namespace shanhe
