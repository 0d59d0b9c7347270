#pragma once

#include <deque>

#include "prototype/tcgobj.h"
#include "widgets/CardItem.h"

namespace shanhe {

/// A card or lord on the board. It plays the fight records addressed to its place one after another, and reports each
/// time that none is left.
class tcgwdcard : public tcgobj {
 public:
    struct Params {
        /// As the entering record describes it.
        CardData baseinfo{};
        int pos = 0;
        /// The player's own chair.
        int viewchairid = 1;
    };
    tcgwdcard(Game& game, Params params);

    bool ishero() const;
    CardItem& carditem() const { return *m_carditem; }

    /// What a record tells; the card shows it once a timeline says so.
    void updateAttack(int attack);
    void updateHp(int hp);
    void updateHpMax(int hpMax);

 protected:
    void onMsg(const ink::Value& payload) override;
    void onAllActionComplete() override;
    void buildmsg(const tcgstep& step) override;

    virtual void play(const ink::Value& record);
    void cmd_4002(const ink::Value& record);

    const int m_viewchairid;

 private:
    struct Number {
        int now;
        /// What the card still shows.
        int shown;
    };

    void onloop();
    void cmd_3001(const ink::Value& record);
    void cmd_3003(const ink::Value& record);
    void take(const ink::Value& record);
    void runEffect(const std::string& name);

    void buildLord();
    void showAttack();
    void showHp();
    ink::Node& addNumber(const char* font, const std::string& text, float y);

    CardItem* m_carditem;
    ink::Ref<ink::Node> m_shieldTank;
    Number m_attack, m_hp, m_hpMax;
    std::deque<ink::Value> m_msgqueue;
    bool m_isrunning = false;
};

}  // namespace shanhe
