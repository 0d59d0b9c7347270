/*
 * Simulates a player who fights through the normal line and spends what he wins. playThrough walks
 * the stages in order, compares the power of a Traveller with that of the enemy from askedBy, and
 * lets him repeat earlier stages until he is ready or the patience runs out. The Traveller holds
 * the whole state of the play: level, cards and purse. Rewards enter through take and have no
 * effect on his cards' levels and stars until spend is called.
 */
#include "rules/Progress.h"

#include <algorithm>
#include <map>

#include "rules/Rules.h"

namespace shanhe {

namespace {

constexpr int kTeamSize = 12;
/// A slow start: a game server may hand out more.
constexpr int kFirstCards = 3;
/// A drawn card that the player has already turns into shards.
constexpr int kShardsOfDuplicate = 10;
/// Ends the play where tables leave a player no way on.
constexpr int kPatience = 5000;

class Traveller {
 public:
    explicit Traveller(const Rules& rules) : rules_(rules) {
        // Draws bring common cards; the order only has to mix the kingdoms.
        for (const int id : rules.card.ids()) {
            if (rules.card.getxiyoudu(id) <= 2) drawable_.push_back(id);
        }
        // A fixed key instead of chance makes runs comparable: ids 1, 2 and 3 get the keys 17, 34
        // and 2, so 3 is drawn first.
        std::ranges::sort(drawable_, {}, [](int id) { return id * 17 % 49; });
        // Comes after the list is filled and sorted, because draw() picks from it by position.
        for (int i = 0; i < kFirstCards; ++i) draw();
    }

    int lvl() const { return lvl_; }
    int cards() const { return std::min(kTeamSize, static_cast<int>(cards_.size())); }

    std::vector<CardRecord> bestCards() const {
        std::vector<CardRecord> records;
        for (const int id : team()) records.push_back(cards_.at(id));
        return records;
    }

    int zhanli() const {
        int sum = rules_.constant.heroBlood(lvl_) / 2;
        for (const int id : team()) sum += rules_.card.info(cards_.at(id)).zhanli;
        return sum;
    }

    void take(const RewardList& rewards) {
        for (const auto& reward : rewards) {
            if (reward.kind == "exp") {
                gain(static_cast<int>(reward.count));
            } else if (reward.kind == "kaquan") {
                for (int i = 0; i < reward.count; ++i) draw();
            } else {
                // Other kinds pile up under kind and id, whether or not spend() ever asks for
                // them.
                purse_[{reward.kind, reward.id}] += reward.count;
            }
        }
    }

    /// Composes what he can, then raises the weakest of his team again and again.
    void spend() {
        for (const int id : rules_.card.ids()) {
            // The test for ownership stands first because pay() takes the price as soon as it can
            // be met.
            if (!cards_.contains(id) && pay(rules_.card.calhecheng(id))) cards_[id] = rules_.card.base(id);
        }
        // The team is chosen anew on each pass, since a raise can change who belongs to it and who
        // is weakest. A pass that buys nothing ends the loop.
        for (bool raised = true; raised;) {
            raised = false;
            for (const int id : team()) {
                auto& card = cards_.at(id);
                // A card gets at most one star and one level per pass, the star first, so the
                // purse is spread over the team instead of emptied on one card.
                if (card.star < kFeiShengStar && pay(rules_.card.calstar(id, card.star))) {
                    ++card.star;
                    raised = true;
                }
                if (card.lvl < rules_.card.maxlvl(lvl_) && pay(rules_.card.calshengji(id, card.lvl))) {
                    ++card.lvl;
                    raised = true;
                }
            }
        }
    }

 private:
    /// The strongest twelve, the weakest first.
    std::vector<int> team() const {
        std::vector<std::pair<int, int>> byPower;
        for (const auto& [id, card] : cards_) byPower.emplace_back(rules_.card.info(card).zhanli, id);
        // Pairs sort by power and then by id, which settles ties the same way every time.
        std::ranges::sort(byPower);
        std::vector<int> team;
        // cards() is never more than the number of cards owned, so the start can't fall before the
        // first entry.
        for (auto card = byPower.end() - cards(); card != byPower.end(); ++card) team.push_back(card->second);
        return team;
    }

    void gain(int exp) {
        exp_ += exp;
        // A level that asks for 0 ends the climb, and further experience just gathers. With steps
        // of 100 and 80, 150 points lead from level 1 to level 2 and leave 50.
        while (rules_.constant.userExp(lvl_) > 0 && exp_ >= rules_.constant.userExp(lvl_)) {
            exp_ -= rules_.constant.userExp(lvl_);
            ++lvl_;
        }
    }

    void draw() {
        // Goes round the list without end: with 40 drawable cards, the 41st draw brings the first
        // one again, now as shards.
        const int id = drawable_[static_cast<std::size_t>(drawn_++) % drawable_.size()];
        if (cards_.contains(id)) {
            purse_[{"hun", id}] += kShardsOfDuplicate;
        } else {
            cards_[id] = rules_.card.base(id);
        }
    }

    bool pay(const CostList& cost) {
        const auto held = [&](const RewardItem& item) -> long long& { return purse_[{item.kind, item.id}]; };
        // The whole price is checked before anything is taken, so a refusal leaves the purse as it
        // was. An empty price counts as paid.
        if (!std::ranges::all_of(cost, [&](const RewardItem& item) { return held(item) >= item.count; })) return false;
        for (const auto& item : cost) held(item) -= item.count;
        return true;
    }

    const Rules& rules_;
    int lvl_ = 1;
    int exp_ = 0;
    std::map<int, CardRecord> cards_;  // by card id
    std::map<std::pair<std::string, int>, long long> purse_;
    std::vector<int> drawable_;
    int drawn_ = 0;
};

// Adds up the same terms as Traveller::zhanli, half the lord's health and the cards' power,
// because playThrough compares the two numbers directly.
int askedBy(const Rules& rules, const StageBonus& stage) {
    int sum = rules.constant.heroBlood(stage.lvl) / 2;
    for (const int id : stage.cards) {
        auto card = rules.card.base(id);
        card.lvl = stage.kalvl;
        card.star = stage.star;
        sum += rules.card.info(card).zhanli;
    }
    return sum;
}

}  // namespace

std::vector<StageReadiness> playThrough(const Rules& rules) {
    std::vector<StageReadiness> way;
    Traveller player(rules);
    // Both stay null until a stage has been won, so the first stage is entered without repeats.
    const StageBonus* newest = nullptr;
    const StageBonus* newestElite = nullptr;
    for (const auto& stage : rules.stages.fuben.stages()) {
        StageReadiness ready;
        ready.stage = {stage.dg, stage.xg};
        ready.asked = askedBy(rules, stage);
        // A function rather than a value, because the level can rise with each repeated battle.
        const auto closed = [&] { return player.lvl() < rules.constant.fubenLvlLock(stage.dg); };
        player.spend();
        while (newest != nullptr && (closed() || player.zhanli() < ready.asked) &&
               ready.forLvl + ready.forTeam < kPatience) {
            ++(closed() ? ready.forLvl : ready.forTeam);
            // Every second repeat takes the elite stage once there is one: the first is normal,
            // the second elite.
            const bool elite = newestElite != nullptr && (ready.forLvl + ready.forTeam) % 2 == 0;
            player.take((elite ? newestElite : newest)->tongguan);
            player.spend();
        }
        // Taken after the repeats but before this stage's own rewards, so it shows him as he
        // arrives.
        ready.lvl = player.lvl();
        ready.cards = player.cards();
        ready.zhanli = player.zhanli();
        ready.team = player.bestCards();
        way.push_back(ready);

        player.take(stage.shoutong);
        player.take(stage.tongguan);
        newest = &stage;
        if (const auto* elite = rules.stages.jyfuben.stage(stage.dg, stage.xg)) {
            player.take(elite->shoutong);
            // Without an elite stage of the same number, the earlier one stays the one to repeat.
            newestElite = elite;
        }
        // No stage with the next number means that the chapter ends here, and its chest is due.
        if (rules.stages.fuben.stage(stage.dg, stage.xg + 1) == nullptr) {
            player.take(rules.stages.fuben.chest(stage.dg, 1));
        }
    }
    return way;
}

int battlesOfDay(const Rules& rules) {
    constexpr int kStaminaOfDay = 24 * 60 / 5;
    // The 288 points of a day are divided by what a battle costs at its start and end together: 2
    // and 4 would allow 48. A remainder is dropped.
    return kStaminaOfDay / (rules.constant.integer("FUBEN_BEGIN_TILI") + rules.constant.integer("FUBEN_END_TILI"));
}

}  // namespace shanhe
