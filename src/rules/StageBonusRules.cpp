/*
 * Reads one campaign line from its table into a list of stages in play order and a map of chapter
 * chests, then answers lookups on both. The checking happens in the constructor: a wrong row is
 * reported as a fault but still kept, so that reading goes on and later rows are checked too. A
 * lookup that finds nothing gives null or an empty list.
 */
#include "rules/StageBonusRules.h"

#include <algorithm>

#include "rules/TableReader.h"

namespace shanhe {

namespace {

/// The normal and strategy lines pay one item for the first clearing, the others a list.
RewardList oneOrMore(const Value& rewards) {
    // A single reward carries its own "t"; a list has none at its top level.
    if (rewards.has("t")) return {RewardItem::from(rewards)};
    return rewardsFrom(rewards);
}

}  // namespace

StageLine::StageLine(const TableFile& table) {
    for (const auto& row : table.rows({"stages"})) {
        StageBonus stage{
            .dg = row.integer("dg"),
            .xg = row.integer("xg"),
            .zhanli = row.integer("zhanli", 0),
            .hero = row.integer("hero"),
            .lvl = row.integer("lvl"),
            .cards = row.integers("cards"),
            .kalvl = row.integer("kalvl", 1),
            .star = row.integer("star", 0),
            .tiaojian = row["tiaojian"],
            .shoutong = oneOrMore(row["shoutong"]),
            .tongguan = rewardsFrom(row["tongguan"]),
        };
        // The first row must be 1-1; after 2-5 only 2-6 or 3-1 may come. Each row is compared with
        // the one kept just before it, so after a gap the count goes on from the new place.
        const bool next = stages_.empty() ? stage.dg == 1 && stage.xg == 1
                                          : (stage.dg == stages_.back().dg && stage.xg == stages_.back().xg + 1) ||
                                                (stage.dg == stages_.back().dg + 1 && stage.xg == 1);
        if (!next) row.fault("xg", "does not follow the stage before");
        if (stage.shoutong.empty()) row.fault("shoutong", "pays nothing");
        stages_.push_back(std::move(stage));
    }
    // The elite line and the prologue have no chests.
    table.at({"chapters"}).each([&](const Value::Key&, const Value& chapter) {
        for (int box = 1; box <= 2; ++box) {
            auto& chest = chests_[{chapter["dg"].toInt(), box}];
            chest = rewardsFrom(chapter["bonus"][box]);
            if (chest.empty())
                table.fault("chapters " + chapter["dg"].text(), "chest " + std::to_string(box) + " is empty");
        }
    });
}

const StageBonus* StageLine::stage(int dg, int xg) const {
    const auto found =
        std::ranges::find_if(stages_, [&](const StageBonus& stage) { return stage.dg == dg && stage.xg == xg; });
    return found == stages_.end() ? nullptr : &*found;
}

const RewardList& StageLine::chest(int dg, int box) const {
    // The result is a reference, so the empty list must outlive the call.
    static const RewardList kNothing;
    const auto found = chests_.find({dg, box});
    return found == chests_.end() ? kNothing : found->second;
}

}  // namespace shanhe
