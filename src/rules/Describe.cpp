/*
 * Turns one row of the game tables into a page of plain text. The describe function at the end
 * picks a Page method by kind and hands it the id; the method looks up rows in Rules, takes names
 * from Texts and appends lines to the page's stream, which it returns as a whole. The private
 * helpers return pieces of a line instead of writing them. An id that can't be found ends as an
 * empty page or as std::out_of_range, and both become the same "No ..." line.
 */
#include "rules/Describe.h"

#include <functional>
#include <map>
#include <sstream>

#include "core/Texts.h"
#include "rules/Display.h"
#include "rules/Rules.h"

namespace shanhe {

namespace {

// Good for a single description: out_ gathers everything written and is never cleared, so a second
// call would repeat the first page. Rules and texts are held by reference and must outlive the
// page.
class Page {
 public:
    Page(const Rules& rules, const Texts& texts) : rules_(rules), texts_(texts) {}

    std::string card(int id) {
        const auto& row = rules_.card.conf(id);
        out_ << text("card_name_", id) << "（武将" << id << "）　";
        // countryName answers with one of its kingdoms for every number, so without this check an
        // NPC would be listed under a kingdom.
        if (row.profession != kProfessionNpc) out_ << texts_.getLanguage(countryName(row.profession)) << "　";
        out_ << texts_.getLanguage(rarity(row.xiyoudu).name) << "\n" << text("card_history_", id) << "\n\n";
        out_ << "等级　生命　攻击　战力　升级消耗\n";
        // This one record serves both tables below: its level changes in the first loop, its star
        // in the second.
        auto record = rules_.card.base(id);
        for (record.lvl = 1; record.lvl <= CardRules::kHighestLvl; ++record.lvl) {
            const auto info = rules_.card.info(record);
            out_ << record.lvl << "　" << info.hp << "　" << info.attack << "　" << info.zhanli << "　"
                 << items(rules_.card.calshengji(id, record.lvl)) << "\n";
        }
        // The loop leaves the level one above the highest; the talents by star have to be worked
        // out at a valid level.
        record.lvl = 1;
        out_ << "\n合成　" << items(rules_.card.calhecheng(id)) << "\n星级　天赋　升星消耗\n";
        for (record.star = 0; record.star <= kFeiShengStar; ++record.star) {
            // A star may come without a talent; its column then stays empty, but the row with the
            // cost is still printed.
            const auto talent = rules_.card.info(record).s1;
            out_ << record.star << "　" << (talent ? skill(talent->id, talent->lvl) : "") << "　"
                 << items(rules_.card.calstar(id, record.star)) << "\n";
        }
        out_ << "\n推荐附魔　" << names("skill_name_", row.peidai) << "\n飞升之后　"
             << names("skill_name_", row.feishengpeidai) << "\n获取途径　" << sources(row.chuchu) << "\n";
        return out_.str();
    }

    std::string skill(int id) {
        const auto& row = rules_.skill.conf(id);
        out_ << text("skill_name_", id) << "（技能" << id << "）　" << texts_.getLanguage(rarity(row.xiyoudu).name)
             << "　" << texts_.getLanguage(row.t) << "\n"
             << text("skill_how_", id) << "\n\n";
        // A skill's rows begin at its own starting level `sl`, not at 1.
        for (int lvl = row.sl; lvl <= SkillRules::kHighestLvl; ++lvl) {
            const auto info = rules_.skill.info(rules_.skill.baselvl(id, lvl));
            out_ << lvl << "　战力" << info.zhanli << "　" << rules_.skill.skillDesc(lvl, id, texts_) << "　"
                 << items(rules_.skill.calshengji(id, lvl)) << "\n";
        }
        // A "shoudong" skill is worn by the lord, so it has a slot and an unlocking level; the
        // others list the cards they suit.
        if (row.t == "shoudong") {
            out_ << "\n第" << row.pos << "格，主公" << rules_.constant.heroLockLvl(id) << "级解锁\n";
        } else {
            out_ << "\n推荐武将　" << names("card_name_", row.peidai) << "\n";
        }
        out_ << "获取途径　" << sources(row.chuchu) << "\n";
        return out_.str();
    }

    std::string equp(int id) {
        out_ << text("equp_name_", id) << "（装备" << id << "）\n";
        // Runs through the highest star too, where calstar returns no cost and the last column is
        // blank.
        for (int star = 0; star <= EqupRules::kHighestStar; ++star) {
            out_ << star << "星　" << rules_.equp.getEqpDesc(star, id, texts_) << "　"
                 << items(rules_.equp.calstar(id, star)) << "\n";
        }
        out_ << "集齐套装　主公生命提高" << tenths(rules_.equp.caltaoaddUpgrade(id).hh) << "\n";
        return out_.str();
    }

    std::string token(int lvl) {
        const auto& row = rules_.token.conf(lvl);
        const auto bonus = rules_.token.caladdUpgrade(lvl);
        out_ << texts_.getLanguage(row.name) << "（令牌" << lvl << "级）　" << texts_.getLanguage(row.intro) << "\n价格"
             << rules_.token.price(lvl) << "元宝　主公生命提高" << tenths(bonus.hh) << "　武将生命提高"
             << tenths(bonus.ch) << "　武将攻击提高" << tenths(bonus.ca) << "\n";
        return out_.str();
    }

    std::string medal(int id) {
        out_ << text("xunzhang", id) << "（勋章" << id << "）\n";
        // Each threshold fills the `count` of the same sentence, which gives one line for each
        // step of the medal.
        for (const int threshold : rules_.medal.shengjicost(id)) {
            out_ << texts_.getLanguage("xunzhang" + std::to_string(id) + "desc", {{"count", threshold}}) << "\n";
        }
        return out_.str();
    }

    std::string stage(int dg, int xg) {
        const std::pair<const char*, const StageLine*> lines[]{
            {"普通", &rules_.stages.fuben}, {"精英", &rules_.stages.jyfuben}, {"策略", &rules_.stages.zwfuben}};
        // The same numbers can name a stage in several lines; a line that lacks it is skipped, the
        // rest follow each other on the page.
        for (const auto& [name, line] : lines) {
            const auto* stage = line->stage(dg, xg);
            if (stage == nullptr) continue;
            out_ << name << dg << "-" << xg << "　主公" << stage->lvl << "级　武将" << stage->kalvl << "级"
                 << stage->star << "星　" << names("card_name_", stage->cards) << stars(stage->tiaojian) << "\n首通　"
                 << items(stage->shoutong) << "\n通关　" << items(stage->tongguan) << "\n";
        }
        // Nothing written means that none of the three lines has the stage; the empty result makes
        // describe say so.
        if (out_.str().empty()) return {};
        // Looked up by chapter alone, so all stages of a chapter show the same expected day, level
        // and strength.
        const auto& ready = rules_.table("zhunbeiconf")[dg];
        out_ << "玩家到此　第" << ready["day"].text() << "天　" << ready["lvl"].text() << "级　战力"
             << ready["zhanli"].text() << "，敌方" << rules_.stages.fuben.stage(dg, xg)->zhanli << "\n";
        return out_.str();
    }

 private:
    // Joins key and id, as "card_name_" and 12 to "card_name_12". A missing text leaves an empty
    // place on the page.
    std::string text(const char* key, int id) const {
        const auto name = key + std::to_string(id);
        return texts_.has(name) ? texts_.getLanguage(name) : "";
    }

    // Unlike the public overload with one argument, this returns the name and level and writes
    // nothing to out_, so it can be used in the middle of a row.
    std::string skill(int id, int lvl) const { return text("skill_name_", id) + std::to_string(lvl) + "级"; }

    std::string names(const char* key, const std::vector<int>& ids) const {
        std::string list;
        for (const int id : ids) list += (list.empty() ? "" : "、") + text(key, id);
        return list;
    }

    // Bonuses are stored in tenths of a percent: 125 stands for 12.5. Dividing by 10.0 and not by
    // 10 keeps the fraction.
    static std::string tenths(int value) { return Value(value / 10.0).text() + "%"; }

    std::string items(const RewardList& rewards) const {
        // The text key's prefix and a suffix for each kind that has an id. "hun" with id 5 reads
        // as the text of "card_name_5" followed by the word for shards.
        static const std::map<std::string, std::pair<const char*, const char*>> kNames{
            {"card", {"card_name_", ""}},    {"hun", {"card_name_", "碎片"}}, {"skill", {"skill_name_", ""}},
            {"sm", {"skill_name_", "碎片"}}, {"equp", {"equp_name_", ""}},    {"em", {"equp_name_", "碎片"}},
            {"token", {"token_name_", ""}},
        };
        std::string list;
        for (const auto& item : rewards) {
            // A kind outside the map is a plain resource such as coin, named by its kind alone;
            // its id is ignored.
            const auto named = kNames.find(item.kind);
            list += list.empty() ? "" : "、";
            list += named == kNames.end() ? texts_.getLanguage(resourceName(item.kind))
                                          : text(named->second.first, item.id) + named->second.second;
            list += " " + std::to_string(item.count);
        }
        return list;
    }

    std::string stars(const Value& conditions) const {
        std::string list;
        // The elite line asks for victory alone.
        conditions.each([&](const Value::Key&, const Value& condition) {
            const auto comparison = texts_.getLanguage(comparisonName(condition["cond"].text()));
            // The heading comes with the first condition, so a stage without conditions gets no
            // heading either.
            list += (list.empty() ? "\n三星　" : "、") +
                    texts_.getLanguage("wincondition_" + condition["t"].text(),
                                       {{"cond", comparison}, {"val", condition["val"]}});
        });
        return list;
    }

    std::string sources(const Value& chuchu) const {
        std::string list;
        chuchu.each([&](const Value::Key& source, const Value& where) {
            list += (list.empty() ? "" : "、") + texts_.getLanguage("chuchu_" + source.text());
            // Only a source with an `index` leads to a certain chapter.
            if (where.has("index")) list += "第" + where["index"].text() + "章";
        });
        return list;
    }

    const Rules& rules_;
    const Texts& texts_;
    std::ostringstream out_;
};

}  // namespace

std::string describe(const Rules& rules, const Texts& texts, std::string_view kind, std::string_view id) {
    // Read before the kind is known; the stage entry ignores it and takes its two numbers from
    // `id` itself.
    const auto number = static_cast<int>(Value(id).integer());
    const auto dash = id.find('-');
    const std::map<std::string_view, std::function<std::string(Page&)>> kinds{
        {"card", [&](Page& page) { return page.card(number); }},
        {"skill", [&](Page& page) { return page.skill(number); }},
        {"equp", [&](Page& page) { return page.equp(number); }},
        {"token", [&](Page& page) { return page.token(number); }},
        {"medal", [&](Page& page) { return page.medal(number); }},
        {"stage",
         [&](Page& page) {
             // "5-3" has its dash at 1 and splits into "5" and "3". Without a dash the empty
             // string leads to the "No stage" answer.
             if (dash == std::string_view::npos) return std::string();
             return page.stage(Value(id.substr(0, dash)).toInt(), Value(id.substr(dash + 1)).toInt());
         }},
    };
    const auto page = kinds.find(kind);
    if (page == kinds.end()) {
        return "No kind \"" + std::string(kind) + "\": card, skill, equp, token, medal or stage.\n";
    }
    std::string text;
    // The text is assigned only when the method returns, so whatever a page had written before it
    // threw is dropped.
    try {
        Page empty(rules, texts);
        text = page->second(empty);
    } catch (const std::out_of_range&) {
        // The tables don't hold the id.
    }
    return text.empty() ? "No " + std::string(kind) + " " + std::string(id) + ".\n" : text;
}

}  // namespace shanhe
