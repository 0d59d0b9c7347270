#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "player/TeamSlots.h"
#include "rules/CardRules.h"
#include "rules/EqupRules.h"
#include "rules/Holdings.h"
#include "rules/TokenRules.h"

namespace shanhe {

class Rules;

/// Everything that a player owns, by `cid`, the shards by what they make, and the five teams. Only the server's replies
/// change the player's own. A copy is independent: screens preview a change on one.
///
/// Teams are numbered 1 to 5. Asking for an object that isn't owned or a team that isn't there throws, except where a
/// pointer is given back.
class Force : public Holdings {
 public:
    template <typename Record>
    using Owned = std::map<int, Record>;
    using Shards = std::map<int, int>;

    explicit Force(const Rules& rules) : rules_(&rules) {}

    /// Empties it.
    void init() { *this = Force(*rules_); }
    /// Takes over every field of a collection as a server sends it; those that it lacks stay.
    void init(const Value& data);
    /// A copy that holds another player's collection. What `data` lacks is the own player's. Views made on it still
    /// count the own player's skill and equipment shards.
    Force showing(const Value& data) const;
    /// The same, but what `data` lacks is empty: one side of a battle.
    Force fighting(const Value& data) const;

    void addcard(const CardRecord& card) { cards_[card.cid] = card; }
    void addskill(const SkillRecord& skill) { skills_[skill.cid] = skill; }
    void addequp(const EqupRecord& equp) { equps_[equp.cid] = equp; }
    void addtoken(const TokenRecord& token) { tokens_[token.cid] = token; }
    void addmedal(const MedalRecord& medal) { medals_[medal.cid] = medal; }
    void delcard(int cid) { cards_.erase(cid); }
    void deltoken(int cid) { tokens_.erase(cid); }

    /// Shards of cards, skills and equipment. A count may fall below 0.
    void addhun(int id, int count) { huns_[id] += count; }
    void addsm(int id, int count) { sms_[id] += count; }
    void addem(int id, int count) { ems_[id] += count; }
    void delhun(int id, int count) { huns_[id] -= count; }
    void delsm(int id, int count) { sms_[id] -= count; }
    void delem(int id, int count) { ems_[id] -= count; }
    void sethun(int id, int count) { huns_[id] = count; }
    void setsm(int id, int count) { sms_[id] = count; }
    void setem(int id, int count) { ems_[id] = count; }
    int gethun(int id) const override { return count(huns_, id); }
    int getsm(int id) const override { return count(sms_, id); }
    int getem(int id) const override { return count(ems_, id); }

    const Owned<CardRecord>& getallcards() const { return cards_; }
    const Owned<SkillRecord>& getallskills() const { return skills_; }
    const Owned<EqupRecord>& getallequps() const { return equps_; }
    const Owned<TokenRecord>& getalltokens() const { return tokens_; }
    const Owned<MedalRecord>& getallmedals() const { return medals_; }

    const CardRecord* get_my_card_by_cid(int cid) const;
    const SkillRecord* get_my_skill_by_cid(int cid) const override;
    const EqupRecord* get_my_equp_by_cid(int cid) const;
    const TokenRecord* get_my_token_by_cid(int cid) const;
    /// By the id in the tables; nobody owns two of one.
    const CardRecord* get_my_card_by_id(int id) const;
    const SkillRecord* get_my_skill_by_id(int id) const;
    const EqupRecord* get_my_equp_by_id(int id) const;

    /// Views of owned objects, without what a team adds.
    CardInfo getCardInfoByCID(int cid) const;
    SkillInfo getSkillInfoByCID(int cid) const;
    EqupInfo getEqupInfoByCID(int cid) const;
    const MedalRecord& getMedalInfoByCID(int cid) const;

    /// One view for everything that there is to own; `cid` is 0 for what the player lacks.
    std::vector<CardInfo> get_collec_card_info() const;
    std::vector<SkillInfo> get_collec_skill_info() const;
    std::vector<EqupInfo> get_collec_equp_info() const;
    CardInfo get_card_info(int id) const;

    struct UsableTokens {
        const TokenConfRow* conf = nullptr;
        int cnt = 0;
        std::vector<int> cids;
    };
    /// The free tokens by level. Levels outside the bounds are left out when the player owns tokens of them.
    std::map<int, UsableTokens> getMyTokensInCanuse(int startLvl, int endLvl) const;
    const TokenConfRow& get_token_conf_by_id(int lvl) const;

    int getAttackTeamNO() const { return attackno_; }
    int getDefTeamNO() const { return defno_; }
    void setattack(int teamno) { attackno_ = teamno; }
    void setdef(int teamno) { defno_ = teamno; }

    const std::vector<int>& getTeamCard(int teamno) const { return team(teamno).cards; }
    const std::vector<int>& getTeamEqup(int teamno) const { return team(teamno).equps; }
    const std::vector<int>& getTeamHeroSkill(int teamno) const { return team(teamno).herospells; }
    const std::vector<int>& getTeamMedal(int teamno) const { return team(teamno).medals; }
    const std::vector<int>& getTeamToken(int teamno) const { return team(teamno).tokens; }
    const std::vector<int>& getTeamTokenLvls(int teamno) const { return team(teamno).tokenlvls; }
    void setteamcards(int teamno, std::vector<int> cids) { team(teamno).cards = std::move(cids); }
    void setteamequps(int teamno, std::vector<int> cids) { team(teamno).equps = std::move(cids); }
    void setteamheroskill(int teamno, std::vector<int> cids) { team(teamno).herospells = std::move(cids); }
    void setteammedal(int teamno, std::vector<int> cids) { team(teamno).medals = std::move(cids); }
    void setteamtokens(int teamno, std::vector<int> cids) { team(teamno).tokens = std::move(cids); }
    void setteamtokenlvls(int teamno, std::vector<int> lvls) { team(teamno).tokenlvls = std::move(lvls); }

    /// An owned card with what the team's equipment and tokens add.
    CardInfo getTeamCardInfoByCID(int teamno, int cid) const;
    /// The cards that could still join, with what the team's equipment would add.
    std::vector<CardInfo> getValidCardInfoForTeam(int teamno) const;
    /// The lord's hit points at a lord's level.
    int get_team_hero_blood(int lvl, int teamno) const;
    /// The team's power at a lord's level.
    int get_team_zhanli(int lvl, int teamno) const;
    int getTeamEqupZhanli(int teamno) const;
    int getTeamHeroSkillZhanli(int teamno) const;

 private:
    static int count(const Shards& shards, int id);
    TeamSlots& team(int teamno) { return teams_.at(static_cast<std::size_t>(teamno - 1)); }
    const TeamSlots& team(int teamno) const { return teams_.at(static_cast<std::size_t>(teamno - 1)); }
    FightBonusRow equpBonus(const TeamSlots& team) const;
    FightBonusRow tokenBonus(const TeamSlots& team) const;

    const Rules* rules_;
    Owned<CardRecord> cards_;
    Owned<SkillRecord> skills_;
    Owned<EqupRecord> equps_;
    Owned<TokenRecord> tokens_;
    Owned<MedalRecord> medals_;
    Shards huns_;
    Shards sms_;
    Shards ems_;
    std::array<TeamSlots, 5> teams_;
    int attackno_ = 1;
    int defno_ = 1;
};

}  // namespace shanhe
