#include "server/world/Features.h"
#include "server/world/Refusals.h"

namespace shanhe::server {
namespace {

/// The player has seen what is new.
Value forget(Call& call) {
    const auto badge = call.data["k"].text();
    if (badge.starts_with("X:")) call.player.tips.erase(badge);
    return Value::map();
}

/// The player has looked at one card, skill or piece of equipment: its red dot has done its work.
template <const char* Area>
Value lock(Call& call) {
    const int id = call.data["id"].toInt();
    if (id < 1 || id > 999) return refused(kBroken);
    call.player.tips.insert(std::string("L:") + Area + (id < 10 ? ":0" : ":") + std::to_string(id));
    return Value::map();
}

/// Cards may be raised further than before: their red dots have something to say again.
Value unlockCards(Call& call) {
    std::erase_if(call.player.tips, [](const std::string& tip) { return tip.starts_with("L:CARD:"); });
    return Value::map();
}

constexpr char kCard[] = "CARD", kSkill[] = "SKILL", kEqup[] = "EQUP";

}  // namespace

void addBadges(Features& features) {
    features["user#killx"] = forget;
    features["user#unlockcardshengji"] = unlockCards;
    features["user#lockcard"] = lock<kCard>;
    features["user#lockskill"] = lock<kSkill>;
    features["user#lockequp"] = lock<kEqup>;
}

}  // namespace shanhe::server
