/*
 * Checks the game's tables and texts themselves, and the checks that Rules makes when it reads
 * them. Each test works on a private copy, which it may spoil with change or write before it
 * builds Rules. Building is the moment of truth, as all faults come out of it in one TableError.
 * Most of the other tests take the untouched tables and compare them with the texts, or with each
 * other, to find a missing key or a source that pays nothing.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <fstream>
#include <functional>
#include <set>

#include "GameTables.h"
#include "core/Texts.h"
#include "rules/Describe.h"
#include "rules/Rules.h"
#include "rules/TableReader.h"
#include "rules/Tasks.h"
#include "support/Folders.h"

using namespace shanhe;

namespace {

/// The game's tables, of which a test may spoil some.
struct Tables : testing::Test, GameTables {
    // The copy has to exist before the base mounts it, so it is made while the base's argument is
    // worked out. The function is static because no member is there yet.
    Tables() : GameTables(copyOfData()) {}

    static std::filesystem::path copyOfData() {
        // The folder member can't be used here, so its path is formed again in the same way. The
        // two must stay alike: write goes through the member, and the base's destructor deletes
        // the copy together with the folder.
        const auto copy = std::filesystem::temp_directory_path() / ("rules_tests_" + std::to_string(getpid())) / "data";
        std::filesystem::create_directories(copy);
        for (const char* part : {"tables", "text"}) {
            // Copying doesn't overwrite and fails on a file that is already there, so it counts on
            // the test before having removed its folder.
            std::filesystem::copy(std::filesystem::path(folders::kData) / part, copy / part,
                                  std::filesystem::copy_options::recursive);
        }
        return copy;
    }

    // Reads the table as it stands in the copy, so several edits of one table add up. Rules built
    // earlier don't see them.
    void change(const std::string& table, const std::function<void(ink::Value&)>& edit) {
        auto value = ink::parseJson(*files.read("tables/" + table + ".json"));
        edit(value);
        write(table, ink::toJson(value));
    }
    void write(const std::string& table, const std::string& text) {
        // The stream is a temporary, closed at the end of the statement, so the text is on disk
        // when write returns. It may be broken JSON on purpose.
        std::ofstream(folder / "data/tables" / (table + ".json")) << text;
    }

    std::vector<std::string> faults() {
        try {
            // The object is thrown away, as only its construction matters. Other exceptions aren't
            // caught and fail the test.
            Rules rules(files);
        } catch (const TableError& error) {
            return error.faults;
        }
        return {};
    }
};

TEST_F(Tables, AreWithoutFault) {
    EXPECT_EQ(faults(), std::vector<std::string>{});
}

TEST_F(Tables, ADescriptionTakesItsNumbersFromTheRow) {
    change("skillconf", [](ink::Value& table) {
        auto& row = table.child("data").child(1);
        // A value is its base plus its growth times the level: 15 + 15 = 30 and 40 + 50 = 90. The
        // second # moves on to v2, and $ shows 90 again. Chances are stored in tenths of a per
        // cent, so 500 + 50 reads as 55%.
        row.set("v1", 15).set("v1p", 15).set("v2", 40).set("v2p", 50).set("pv1", 500).set("pv1p", 50);
    });
    const Rules rules(files);
    EXPECT_EQ(rules.skill.fill("#d，#d，$d，@d%", 1, 1), "30，90，90，55%");
}

TEST_F(Tables, EveryFaultIsNamedWithItsPlace) {
    change("cardconf", [](ink::Value& table) {
        // The spoiled cells are of different sorts: ids that no row has, a text where a number
        // belongs, a source that doesn't pay the skill, an unknown kind of reward. The rows are
        // far apart so that each fault can be told by its place.
        table.child("data").child(3).set("sid", 143);
        table.child("data").child(5).set("hp0", "viel");
    });
    change("skillconf", [](ink::Value& table) {
        table.child("data").child(19).set("chuchu", ink::parseJson(R"({"zwfuben": {"index": 1}})"));
        table.child("data").child(20).set("peidai", ink::parseJson("[149]"));
    });
    change("constant",
           [](ink::Value& table) { table.child("UNLOCK_HERO_SKILL").child(2).child("skill").set("id", 186); });
    change("yunyouconf",
           [](ink::Value& table) { table.child("conds").child(4).child("conds").child(1).set("id", 136); });
    change("ttbonus",
           [](ink::Value& table) { table.child("liansheng").child(1).child("bonus").child(1).set("t", "gold"); });
    // This file can't even be parsed. The others must still be checked, or one broken table would
    // hide all the rest.
    write("medalconf", "{");
    const auto found = faults();
    // True if a single fault holds all the parts. Parts spread over several faults don't count,
    // which ties the value to its file, row and column.
    const auto names = [&](std::initializer_list<const char*> parts) {
        return std::ranges::any_of(found, [&](const std::string& fault) {
            return std::ranges::all_of(parts, [&](const char* part) { return fault.find(part) != std::string::npos; });
        });
    };
    const auto all = testing::PrintToString(found);
    EXPECT_TRUE(names({"cardconf.json", "row 3 (id 3)", "column sid", "143"})) << all;
    EXPECT_TRUE(names({"cardconf.json", "row 5 (id 5)", "column hp0"})) << all;
    EXPECT_TRUE(names({"skillconf.json", "row 19", "column chuchu", "zwfuben chapter 1"})) << all;
    EXPECT_TRUE(names({"skillconf.json", "row 20", "column peidai", "149"})) << all;
    EXPECT_TRUE(names({"constant.json", "UNLOCK_HERO_SKILL row 2", "column skill", "186"})) << all;
    EXPECT_TRUE(names({"yunyouconf.json", "row 4", "column conds", "136"})) << all;
    EXPECT_TRUE(names({"ttbonus.json", "liansheng", "column t", "gold"})) << all;
    EXPECT_TRUE(names({"medalconf.json"})) << all;
}

TEST_F(Tables, EverythingHasItsTexts) {
    const Rules rules(files);
    const Texts texts(files, settings);
    std::vector<std::string> missing;
    // Collects the missing keys instead of failing at the first, so that one run names them all.
    const auto need = [&](const std::string& key) {
        if (!texts.has(key)) missing.push_back(key);
    };
    for (const int id : rules.card.ids()) {
        const auto name = std::to_string(id);
        // The variant with _fs has to exist for every card, not only for some.
        for (const auto& key : {"card_name_" + name, "card_how_" + name, "card_how_" + name + "_fs"}) need(key);
        need("card_history_" + name);
    }
    for (const auto& [id, skill] : rules.skill.data()) {
        for (const char* key : {"skill_name_", "skill_desc_", "skill_how_"}) need(key + std::to_string(id));
        // Every mark of a description is filled.
        const auto desc = rules.skill.skillDesc(1, id, texts);
        // These three characters mark the places for numbers, so one left over means that the text
        // has more marks than the row has values for.
        EXPECT_EQ(desc.find_first_of("#@$"), std::string::npos) << desc;
    }
    for (const auto& [id, equp] : rules.equp.data()) need("equp_name_" + std::to_string(id));
    for (const auto& token : rules.token.data()) {
        need(token.name);
        need(token.intro);
    }
    for (const auto& gift : rules.token.coinGift()) {
        need(gift.name);
        need(gift.intro);
    }
    for (int medal = 1; medal <= 15; ++medal) {
        need("xunzhang" + std::to_string(medal));
        need("xunzhang" + std::to_string(medal) + "desc");
    }
    rules.table("chuchuconf")["data"].each([&](auto&, const ink::Value& row) { need("chuchu_" + row["id"].text()); });
    EXPECT_EQ(missing, std::vector<std::string>{});
}

TEST_F(Tables, StagesTasksAndStoriesHaveTheirTexts) {
    const Rules rules(files);
    const Texts texts(files, settings);
    std::vector<std::string> missing;
    const auto need = [&](const std::string& key) {
        if (!texts.has(key)) missing.push_back(key);
    };
    // A line of stages with the prefixes of its enemy names and its advice. The third line borrows
    // the enemy names of the first and has advice of its own.
    const std::tuple<const StageLine*, const char*, const char*> lines[]{
        {&rules.stages.fuben, "fuben", "jiqiao"},
        {&rules.stages.jyfuben, "jingying", "jyjiqiao"},
        {&rules.stages.zwfuben, "fuben", "zwjiqiao"}};
    for (const auto& [line, enemy, advice] : lines) {
        for (const auto& stage : line->stages()) {
            // Keys end in chapter and stage, such as fuben2-3 for the third stage of the second
            // chapter.
            const auto name = std::to_string(stage.dg) + "-" + std::to_string(stage.xg);
            for (const char* key : {enemy, advice, "fb_wenzi"}) need(key + name);
        }
    }
    // Tasks have no id of their own here; their texts go by the row number, which starts at 1.
    for (std::size_t task = 1; task <= rules.table("dialytaskconf")["task"].size(); ++task) {
        for (const char* key : {"task_tt_", "task_desc_"}) need(key + std::to_string(task));
    }
    rules.table("yunyouconf")["conds"].each([&](auto&, const ink::Value& row) {
        for (const char* key : {"yunyou_biaoti", "yunyou_renwu"}) need(key + row["desc"].text());
    });
    rules.table("newteachtalk").each([&](auto&, const ink::Value& dialogue) {
        dialogue.each([&](auto&, const ink::Value& line) {
            need(line["msg"].text());
            // The speaker is a card, so his name comes from the card texts.
            need("card_name_" + line["nameId"].text());
        });
    });
    EXPECT_EQ(missing, std::vector<std::string>{});
}

TEST_F(Tables, EachStageHasATeamOfItsOwnAndATipAboutIt) {
    const Rules rules(files);
    const Texts texts(files, settings);
    const std::tuple<const StageLine*, std::string, bool> lines[]{{&rules.stages.fuben, "jiqiao", true},
                                                                  {&rules.stages.jyfuben, "jyjiqiao", true},
                                                                  {&rules.stages.zwfuben, "zwjiqiao", false}};
    for (const auto& [line, tips, beginsWithStory] : lines) {
        // Sets of sets, so the same heroes in another order are still the same team. It starts
        // anew for each line, and a team may therefore return in another line.
        std::set<std::set<int>> teams;
        for (const auto& stage : line->stages()) {
            const std::set team(stage.cards.begin(), stage.cards.end());
            auto tip = texts.getLanguage(tips + std::to_string(stage.dg) + "-" + std::to_string(stage.xg));
            EXPECT_TRUE(teams.insert(team).second) << tip;
            // In two of the lines the tip opens with a sentence of story, which may name heroes
            // who don't fight there. Only what follows the first full stop is advice.
            if (beginsWithStory) tip.erase(0, tip.find("。"));
            for (const int id : rules.card.ids()) {
                const bool isNamed =
                    tip.find(texts.getLanguage("card_name_" + std::to_string(id))) != std::string::npos;
                // Works one way only: a hero named in the advice must be in the team, but the team
                // may hold others who aren't named.
                EXPECT_TRUE(!isNamed || team.contains(id)) << tip;
            }
        }
    }
}

TEST_F(Tables, AscensionIsWorthMoreThanTheStarBefore) {
    const Rules rules(files);
    for (const int id : rules.card.ids()) {
        CardRecord card = rules.card.base(id);
        // Compared at the highest card level. Star 8 exchanges the card's own skill for another,
        // so a weak replacement in the table could make a card lose strength by rising.
        card.lvl = 13;
        card.star = 7;
        const int before = rules.card.info(card).zhanli;
        card.star = 8;
        EXPECT_GT(rules.card.info(card).zhanli, before) << id;
    }
}

TEST_F(Tables, EveryDailyTaskCanBeDone) {
    const Rules rules(files);
    const auto offers = [&](const char* code, int lvl, int weekday) {
        // dailyTasks gives row numbers, which are turned back into codes through the same table.
        const auto tasks = dailyTasks(rules, lvl, weekday);
        return std::ranges::any_of(
            tasks, [&](int row) { return rules.table("dialytaskconf")["task"][row]["code"].str() == code; });
    };
    EXPECT_FALSE(offers("bangfuben", 80, 1)) << "the army group isn't open to players";
    EXPECT_FALSE(offers("tuanzhanbaoming", 80, 1));
    // yunyou appears exactly at level 20. guanjun depends on the day too: at the same level it is
    // missing on day 4 and offered on day 5.
    EXPECT_FALSE(offers("yunyou", 19, 1));
    EXPECT_TRUE(offers("yunyou", 20, 1));
    EXPECT_FALSE(offers("guanjun", 20, 4));
    EXPECT_TRUE(offers("guanjun", 20, 5));
}

TEST_F(Tables, OpenStagesPayTheFragmentsOfAllEquipment) {
    const Rules rules(files);
    std::set<int> paid;
    for (const StageBonus& stage : rules.stages.fuben.stages()) {
        // Only the rewards of tongguan count here. The ids go into a set, so a fragment paid by
        // many stages is counted once, and the sizes agree only if no piece is left out.
        for (const RewardItem& reward : stage.tongguan) {
            if (reward.kind == "em") paid.insert(reward.id);
        }
    }
    EXPECT_EQ(paid.size(), rules.equp.data().size());
}

/// The cards or skills that something in `table` pays, itself or its shards.
std::set<int> paidBy(const ink::Value& table, const char* whole, const char* shards) {
    std::set<int> ids;
    const std::string kind = table["t"].text();
    // A reward names its kind in t and keeps its data under that same name: for {"t": "hun",
    // "hun": {"id": 3}} the id is 3, whether cards or their shards were wanted.
    if (kind == whole || kind == shards) ids.insert(table[ink::Value::Key(kind)]["id"].toInt());
    // Goes down into every part, whatever it is called, so rewards are found at any depth of a
    // table.
    table.each([&](auto&, const ink::Value& part) { ids.merge(paidBy(part, whole, shards)); });
    return ids;
}

TEST_F(Tables, WhatPaysACardOrSkillIsNamedAmongItsSources) {
    const Rules rules(files);
    const auto& activities = rules.table("activityconf");
    // The name by which a card or skill gives its source, and the part of the tables that pays it.
    // These refer into the tables of rules, which has to outlive them.
    const std::pair<const char*, const ink::Value&> sources[]{
        {"xunzhangrenwu", rules.table("medaltaskconf")}, {"haohuaqiandao", activities["haohuaqiandao"]},
        {"dengjilibao", activities["dengjilibao"]},      {"shouchong", activities["shouchong"]},
        {"kaifulibao", activities["kaifulibao"]},        {"vip", rules.table("constant")["VIP_LIBAO"]},
    };
    for (const auto& [source, table] : sources) {
        std::set<int> cards, skills;
        for (const int id : rules.card.ids()) {
            if (rules.card.conf(id).chuchu.has(source)) cards.insert(id);
        }
        for (const auto& [id, skill] : rules.skill.data()) {
            if (skill.chuchu.has(source)) skills.insert(id);
        }
        // The sets must be equal, so it fails in both directions: for a reward whose card doesn't
        // name the source, and for a card that names a source which doesn't pay it.
        EXPECT_EQ(cards, paidBy(table, "card", "hun")) << source;
        EXPECT_EQ(skills, paidBy(table, "skill", "sm")) << source;
    }
}

TEST_F(Tables, HeroesAreAPyramidOfFourEqualKingdoms) {
    const Rules rules(files);
    ASSERT_EQ(rules.card.ids().size(), 48u);
    std::map<int, int> rarities;
    for (const int id : rules.card.ids()) {
        // Twelve ids in a row make a kingdom: 12 gives 11 / 12 + 1 = 1, and 13 gives 2. With 48
        // cards that makes four of equal size.
        EXPECT_EQ(rules.card.getprofession(id), (id - 1) / 12 + 1);
        ++rarities[rules.card.getxiyoudu(id)];
    }
    // Each rarity must have strictly fewer cards than the one before.
    EXPECT_GT(rarities[1], rarities[2]);
    EXPECT_GT(rarities[2], rarities[3]);
    EXPECT_GT(rarities[3], rarities[4]);
}

TEST_F(Tables, DescribeKnowsEveryKind) {
    const Rules rules(files);
    const Texts texts(files, settings);
    // Kind, id and a piece of the expected text. The last three are an unknown card, a stage that
    // isn't written as chapter-stage and an unknown kind; they must be answered in words and not
    // with an exception.
    const std::tuple<const char*, const char*, const char*> cases[]{
        {"card", "22", "张飞"},     {"skill", "4", "魅惑"},       {"equp", "3", "孟德新书"},
        {"token", "8", "校尉令"},   {"stage", "5-3", "玩家到此"}, {"card", "999", "No card"},
        {"stage", "x", "No stage"}, {"horse", "1", "No kind"}};
    for (const auto& [kind, id, part] : cases) {
        EXPECT_NE(describe(rules, texts, kind, id).find(part), std::string::npos) << kind << " " << id;
    }
}

}  // namespace
