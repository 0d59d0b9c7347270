/*
 * Walks a whole table and reports every id or kind in it that the loaded rules don't know. The
 * walk calls itself for each nested table and recognises what a value is by the columns it has,
 * not by which file it came from, so one walker serves tables of different shapes. The place grows
 * with each step down and goes into the fault. Cards, skills, tokens, equipment and the stage
 * lines must be loaded before, since the ids are looked up there.
 */
#include "rules/TableCheck.h"

#include <algorithm>
#include <array>
#include <string>

#include "rules/Rules.h"
#include "rules/TableReader.h"

namespace shanhe {

namespace {

// A kind that is missing here is reported wherever a table pays it, so a new kind needs an entry.
constexpr std::array kKinds{"exp",        "vipexp",    "coin",        "yuanzhengbi", "yuanbao", "yueka",   "kaquan",
                            "jinengquan", "dayueka",   "kawanneng",   "jiwanneng",   "ttbi",    "card",    "hun",
                            "jianghun",   "jinjiedan", "tianmingshi", "gongxian",    "tili",    "sm",      "skill",
                            "token",      "equp",      "em",          "tianshu",     "pvpcoin", "hunling", "huoyuedu"};

class Walk {
 public:
    Walk(const TableFile& table, const Rules& rules) : table_(table), rules_(rules) {}

    // The tests below don't exclude each other: one value can be a reward and have sources too.
    // Its nested tables are visited after it.
    void at(const Value& value, const std::string& place) {
        // Rewards name their kind by a text; conditions use a number under the same column, skills their trigger.
        if (value["t"].isText() && !value.has("subclass")) reward(value, place);
        if (value.has("chuchu")) sources(value, place);
        // A skill names the cards that suit it; cards name skills there, which their rules check.
        if (value.has("subclass")) cards(value, "peidai", place);
        // Only conditions of type 1 ask for a card by its id; the other types hold no id to look
        // up.
        if (value["t"] == Value(1) && value.has("conds")) {
            value["conds"].each([&](auto&, const Value& cond) { card(cond["id"].toInt(), place + ", column conds"); });
        }
        // Where "t" is a text the value is a reward or a skill row, and "skill" would be something
        // else than a table with an id.
        if (!value["t"].isText() && value["skill"].isTable()) {
            const auto& id = value["skill"]["id"];
            if (!rules_.skill.data().contains(id.toInt())) {
                table_.fault(place + ", column skill", "no skill " + id.text());
            }
        }
        if (value.has("cards")) {
            cards(value, "cards", place);
            card(value["hero"].toInt(), place + ", column hero");
        }
        // Numbered entries are named by position and id, others by their key, so a place reads
        // like "data row 3 (id 12)". Plain values end the descent.
        value.each([&](const Value::Key& key, const Value& entry) {
            if (!entry.isTable()) return;
            const auto name = key.isNumber() ? rowName(entry, static_cast<std::size_t>(key.number())) : key.text();
            at(entry, place.empty() ? name : place + " " + name);
        });
    }

 private:
    void card(int id, const std::string& place) {
        if (!rules_.card.data().contains(id)) table_.fault(place, "no card " + std::to_string(id));
    }

    void cards(const Value& row, const char* column, const std::string& place) {
        row[column].each([&](auto&, const Value& id) { card(id.toInt(), place + ", column " + column); });
    }

    void reward(const Value& value, const std::string& place) {
        const auto item = RewardItem::from(value);
        // Nothing more can be checked for an unknown kind, because the kind decides which table
        // its id belongs to.
        if (std::ranges::find(kKinds, item.kind) == kKinds.end()) {
            table_.fault(place + ", column t", "no reward of the kind " + item.kind);
            return;
        }
        const auto column = place + ", column " + item.kind;
        if (item.count < 1) table_.fault(column, "pays nothing");
        if (!RewardItem::hasId(item.kind)) return;
        // "hun" carries a card's id and "sm" a skill's, so they share those tables. A token level
        // has no row to look up here; its price is 0 when there is none. The kinds left over that
        // have an id are looked up as equipment.
        const bool known = item.kind == "card" || item.kind == "hun"   ? rules_.card.data().contains(item.id)
                           : item.kind == "skill" || item.kind == "sm" ? rules_.skill.data().contains(item.id)
                           : item.kind == "token"                      ? rules_.token.price(item.id) > 0
                                                                       : rules_.equp.data().contains(item.id);
        if (!known) table_.fault(column, "no " + item.kind + " " + std::to_string(item.id));
    }

    void sources(const Value& item, const std::string& place) {
        const auto& known = rules_.table("chuchuconf")["data"];
        item["chuchu"].each([&](const Value::Key& source, const Value& where) {
            bool found = false;
            // Compared as texts, since the source is a key and the id a column.
            known.each([&](auto&, const Value& row) { found = found || row["id"].text() == source.text(); });
            if (!found) table_.fault(place + ", column chuchu", "no source " + source.text());
            // Only these two sources name a chapter that can be traced to a stage: the first must
            // pay "hun", the second "sm", with the item's own id. Other sources pass.
            const bool paid = source.text() == "jyfuben"   ? pays(rules_.stages.jyfuben, where, "hun", item)
                              : source.text() == "zwfuben" ? pays(rules_.stages.zwfuben, where, "sm", item)
                                                           : true;
            if (!paid) {
                table_.fault(place + ", column chuchu",
                             "no stage of " + source.text() + " chapter " + where["index"].text() + " pays it");
            }
        });
    }

    /// Whether a stage of the source's chapter pays the item's shards each time.
    static bool pays(const StageLine& line, const Value& source, std::string_view shards, const Value& item) {
        // Looks at the rewards for every clearing only; an item paid just for the first clearing
        // doesn't count, as it can't be collected again.
        return std::ranges::any_of(line.stages(), [&](const StageBonus& stage) {
            return stage.dg == source["index"].toInt() &&
                   std::ranges::any_of(stage.tongguan, [&](const RewardItem& reward) {
                       return reward.kind == shards && reward.id == item["id"].toInt();
                   });
        });
    }

    const TableFile& table_;
    const Rules& rules_;
};

}  // namespace

// The walk starts with an empty place, so the first names stand without a leading space.
void checkReferences(const TableFile& table, const Rules& rules) {
    Walk(table, rules).at(table.value(), "");
}

}  // namespace shanhe
