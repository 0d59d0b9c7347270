/*
 * Turns the server's flat list of rewards into results, one for each `index`. Rewards of one place
 * are gathered first, then one of them is chosen as what the player gets and one as what is shown.
 */
#include "store/reveal/DrawResult.h"

#include <algorithm>
#include <map>

#include "rules/Rules.h"

namespace shanhe {
namespace {

struct Entry {
    RewardItem reward;
    int id;
};
using Entries = std::vector<Entry>;

/// The first of these kinds that there is; null for none.
const Entry* firstOf(const Entries& entries, std::initializer_list<const char*> kinds) {
    // The order of `kinds` decides, not that of the entries. The result points into `entries`.
    for (const char* kind : kinds) {
        const auto found = std::ranges::find(entries, kind, [](const Entry& entry) { return entry.reward.kind; });
        if (found != entries.end()) return &*found;
    }
    return nullptr;
}

/// A card that this client doesn't know yet counts as a common one.
int rarityOf(const Rules& rules, bool isCard, int id) {
    const bool known = isCard ? rules.card.data().contains(id) : rules.skill.data().contains(id);
    if (!known) return 1;
    // Glory::of uses the rarity as a position among four, so it must stay within 1 to 4.
    return std::clamp(isCard ? rules.card.getxiyoudu(id) : rules.skill.getxiyoudu(id), 1, 4);
}

}  // namespace

std::vector<DrawResult> DrawResult::from(const Value& entries, const Rules& rules) {
    std::map<int, Entries> places;
    entries.each([&](const Value::Key&, const Value& entry) {
        const RewardItem reward = RewardItem::from(entry);
        places[entry["index"].toInt()].push_back({reward, reward.id ? reward.id : entry["id"].toInt()});
    });
    std::vector<DrawResult> results;
    for (const auto& [place, given] : places) {
        // With "kawanneng" and card 22 in one place, the player gets the "kawanneng", while card
        // 22 is shown.
        const Entry* reward = firstOf(given, {"kawanneng", "jiwanneng", "hun", "sm", "card", "skill"});
        if (!reward) continue;
        const Entry* card = firstOf(given, {"hun", "card", "kawanneng"});
        // Never null: a reward was found, and if it is of no card kind, it is one of these three.
        const int id = (card ? card : firstOf(given, {"sm", "skill", "jiwanneng"}))->id;
        results.push_back({reward->reward, card != nullptr, id, rarityOf(rules, card != nullptr, id)});
    }
    return results;
}

}  // namespace shanhe
