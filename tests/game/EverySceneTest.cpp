/*
 * Opens every listed scene and a table of popups in both languages, and looks for missing
 * pictures, for characters of the other script and for popups hidden below others. The popup test
 * follows the table in order in a single game, so what one row does to the player holds for the
 * next. Further tests hold an answer back while something else is opened, and let a scene fail
 * while it is being laid out. Whether a popup is on top is decided by asking who would get a touch
 * in its middle.
 */
#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <set>

#include "base/Utf8.h"
#include "core/SceneStack.h"
#include "core/Texts.h"
#include "game/SceneList.h"
#include "net/ServerLink.h"
#include "support/GameTest.h"
#include "support/Number.h"
#include "tutorial/FeatureScene.h"
#include "ui/SubLayers.h"

namespace shanhe {
namespace {

/// Parameterized by the language.
class EverySceneTest : public GameTest, public testing::WithParamInterface<const char*> {
 protected:
    // Small by default, so that the many scenes draw quickly; WIDTH and HEIGHT change the window
    // for pictures.
    EverySceneTest() : GameTest(number("WIDTH", 240), number("HEIGHT", 160), false, true) {}

    // Requests belong to nodes, so the whole tree below the node is searched: one waiting button
    // deep inside a popup is enough.
    bool isAsking(ink::Node& node) {
        return game.game().server.isAsking(node) ||
               std::ranges::any_of(node.children(), [this](const auto& child) { return isAsking(*child); });
    }
};

/// Nothing else keeps a touch in its middle.
bool isOnTop(ink::Scene& scene, const ink::Node& popup) {
    std::vector<ink::Node*> asked;
    // If nobody would take the touch, nothing can cover the popup.
    if (!ink::Touches::wouldAsk(scene, popup.boxOnScreen().center(), asked)) return true;
    // Climbs from the node through its parents and tells whether it is the other one or lies
    // within it. Past the root the node is null, which means no.
    const auto holds = [](const ink::Node* node, const ink::Node* other) {
        while (node && node != other) node = node->parent();
        return node != nullptr;
    };
    // The last one asked may be a button inside the popup or a layer around it; both are fine. A
    // layer beside it is neither, and then the popup is covered.
    return holds(asked.back(), &popup) || holds(&popup, asked.back());
}

std::set<std::string> signsOf(const std::filesystem::path& texts) {
    std::set<std::string> signs;
    for (const auto& file : std::filesystem::directory_iterator(texts)) {
        std::ifstream stored(file.path());
        const std::string words(std::istreambuf_iterator<char>(stored), {});
        // Each character is stored as a string of its own, because the words of a file are gone
        // when the loop moves on.
        for (const auto sign : ink::utf8::characters(words)) signs.emplace(sign);
    }
    return signs;
}

/// What a reader of this language never finds in its texts, but one of the other does.
std::set<std::string> foreignSigns(const std::string& language) {
    auto simplified = signsOf(std::filesystem::path(folders::kData) / "text");
    auto traditional = signsOf(std::filesystem::path(folders::kTraditional) / "text_tw");
    // Everything but "cn" counts as traditional. A character used by both sides is erased, so with
    // 人 in both and 國 only in the traditional texts, "cn" gets 國 but not 人.
    auto& own = language == "cn" ? simplified : traditional;
    auto& other = language == "cn" ? traditional : simplified;
    for (const std::string& sign : own) other.erase(sign);
    return other;
}

/// What a player taps in a scene, one after the other, and what has opened then. `field=words` types.
struct Way {
    // Entered anew for each row, so the taps always start from the scene itself.
    const char* scene;
    std::vector<std::string> taps;
    // The name of a node that must be found, and be on top, after the last tap.
    const char* popup;
    /// What no tap leads to, but a battle or the server, or the message by which the server opens it.
    const char* layer = "";
    // Goes along with the layer or the message; a row that only taps leaves it empty.
    ink::Value data{};
};

// Has to stand above the table, whose last rows copy it while the file's constants are set up in
// their order. Victory and defeat both get the same result.
const ink::Value kResult =
    ink::Value::map({{"from", "MissionScene"},
                     {"msgheader", "fubenroom"},
                     {"big", 3},
                     {"small", 2},
                     {"star", 5},
                     {"lvl0", 7},
                     {"lvl1", 8},
                     {"bonus", ink::Value::list({ink::Value::map({{"t", "coin"}, {"coin", 9}})})}});

/// In this order: he joins an army group, leaves it and founds his own.
const Way kWays[] = {
    {"MainScene", {"addCoin"}, "sources"},
    {"MainScene", {"addTili"}, "addlayer"},
    {"MainScene", {"zhuchangjing_rw"}, "tasks"},
    {"MainScene", {"zhuchangjing_yj"}, "mail"},
    {"MainScene", {"zhuchangjing_zxrw"}, "mainTasks"},
    {"MainScene", {"zhuchangjing_kflb"}, "openingGifts"},
    {"MainScene", {"zhuchangjing_sclb"}, "firstRecharge"},
    {"MainScene", {"zhuchangjing_phb", "head"}, "playerSheet"},
    {"MainScene", {"zhuchangjing_phb", "rank_groups", "skill1"}, "guildCard"},
    {"MainScene", {"chatPreview"}, "chat"},
    {"MainScene", {"zhuchangjing_fl"}, "activityPanel"},
    {"MainScene", {"zhuchangjing_fl", "haohuacheckin"}, "activityPanel"},
    {"MainScene", {"zhuchangjing_fl", "chengzhangjihua"}, "activityPanel"},
    {"MainScene", {"zhuchangjing_fl", "yueka"}, "activityPanel"},
    {"MainScene", {"zhuchangjing_fl", "dengjilibao"}, "activityPanel"},
    {"MainScene", {"zhuchangjing_fl", "friendtask"}, "friendInvitation"},
    {"MainScene", {"zhuchangjing_xshd"}, "activityPanel"},
    {"MainScene", {"zhuchangjing_xshd", "lian10"}, "activityPanel"},
    {"MainScene", {"zhuchangjing_xshd", "ltbskill"}, "activityPanel"},
    {"MainScene", {"zhuchangjing_xshd", "pvpBounds"}, "limitedEvents"},
    {"MainScene", {"zhuchangjing_dhsc"}, "exchangeStore"},
    {"MainScene", {"zhuchangjing_dhsc", "help"}, "aboutGame"},
    {"MainScene", {"zhuchangjing_dhsc", "exchange1"}, "rewards"},
    // His own portrait leads to his profile.
    {"EquipmentScene", {"card37"}, "playerinfolayer"},
    {"EquipmentScene", {"card37", "xiugai"}, "newName"},
    {"EquipmentScene", {"card37", "xunzhang"}, "medalWall"},
    {"EquipmentScene", {"card37", "libaoduihuan"}, "giftCode"},
    {"EquipmentScene", {"card37", "zhuxiaozhanghao"}, "dialog"},
    {"ArenaScene", {"paiweisai"}, "ranked"},
    {"ArenaScene", {"paiweisai", "res_saijijiangli"}, "rewardTable"},
    {"ArenaScene", {"paiweisai", "res_mingrentang"}, "hallOfFame"},
    {"ArenaScene", {"paiweisai", "res_luxiang"}, "matches"},
    {"ArenaScene", {"paiweisai", "res_paihangbang", "head"}, "playerSheet"},
    {"ArenaScene", {"paiweisai", "chest1"}, "chestPreview"},
    {"ArenaScene", {"guanjunzhengba"}, "pvpscore"},
    {"ArenaScene", {"guanjunzhengba", "res_paihangbang"}, "championshipRanks"},
    {"ArenaScene", {"kapaiqiecuo"}, "sparring"},
    {"AdventureScene", {"lingqutili"}, "feast"},
    {"AdventureScene", {"zhegnshou"}, "levy"},
    {"AdventureScene", {"yunyou"}, "travel"},
    {"AdventureScene", {"yunyou", "send"}, "travelTask"},
    {"AdventureScene", {"yunyou", "send", "slot1"}, "travelPicker"},
    {"AdventureScene", {"tianti"}, "ladder"},
    {"AdventureScene", {"tianti", "buy"}, "dialog"},
    {"AdventureScene", {"tianti", "head"}, "playerSheet"},
    {"AdventureScene", {"tianti", "ladder_best"}, "bestRanks"},
    {"AdventureScene", {"tianti", "ladder_daily"}, "rewardTable"},
    {"AdventureScene", {"huarongdao", "dialogue", "card2"}, "defenderBox"},
    {"AdventureScene", {"huarongdao", "card2", "kapaifuhuo"}, "revival"},
    {"ForcesScene", {"cards"}, "cardInfo"},
    {"ForcesScene", {"skill77"}, "skillInfo"},
    {"ForcesScene", {"editTokens", "shelf1"}, "tokenInfo"},
    {"MissionScene", {"chapter16"}, "chapter"},
    {"MissionScene", {"chapter16", "stage6"}, "stagePanel"},
    {"MissionScene", {"chapter16", "chest1"}, "chestPreview"},
    {"StoreScene", {"kapaichouqu"}, "countdown"},
    {"StoreScene", {"hunxia"}, "soulbox"},
    {"CardScene", {"card48"}, "cardManager"},
    {"SkillScene", {"skill48"}, "skillManager"},
    {"TokenScene", {"tabLucky"}, "lucky"},
    {"TokenScene", {"tabDecompose"}, "decompose"},
    {"BeautifulHouseScene", {"envoy"}, "levels"},
    {"ArmyGroupScene", {"kuaisushenqing"}, "members"},
    {"ArmyGroupScene", {"mobai"}, "worship"},
    {"ArmyGroupScene", {"caozuo"}, "choices"},
    {"ArmyGroupScene", {"gonghuidongtai"}, "guildLog"},
    {"ArmyGroupScene", {"gonghuipaiming"}, "guildRanks"},
    {"ArmyGroupScene", {"gonghuiyingxiong", "tiers"}, "heroTiers"},
    {"ArmyGroupScene", {"gonghuifuben", "go1"}, "enemyBoard"},
    {"ArmyGroupScene", {"gonghuifuben", "reward1"}, "dungeonReward"},
    {"ArmyGroupScene", {"gonghuifuben", "jianglishenqing"}, "wishes"},
    {"ArmyGroupScene", {"gonghuifuben", "jianglishenqing", "kingdom1"}, "kingdomPieces"},
    {"ArmyGroupScene", {"tuichugonghui", "queding"}, "guilds"},
    {"ArmyGroupScene", {"chuangjiangonghui", "guildName=桃李", "confirmGuild"}, "members"},
    {"ArmyGroupScene", {"shenqingliebiao"}, "applicants"},
    {"ArmyGroupScene", {"juntuanshezhi", "changeEmblem"}, "emblems"},
    {"ArmyGroupScene", {"gonghuifuben", "kaiqifuben"}, "dungeonList"},
    {"ArmyGroupScene", {}, "dianjichakan", "bangpai#enterhall", ink::Value::map({{"state", 2}})},
    {"ArmyGroupScene", {}, "warNames", "MemList"},
    {"ArmyGroupScene", {}, "warReport", "WarReport"},
    {"MainScene", {}, "battlePicker", "NewTeachLayer"},
    {"MainScene", {}, "publicity", "ActvivePublicityNode", ink::Value::map({{"isFullScreen", true}, {"tag", 5}})},
    {"MainScene", {}, "tokenShop", "TokenShopLayer"},
    {"MissionScene", {}, "victory", "MissionSuccessLayer", kResult},
    {"MissionScene", {}, "defeat", "MissionFailLayer", kResult},
};

/// A scene that throws goes back where it came from, so the player would never see it.
TEST_P(EverySceneTest, Opens) {
    game.game().texts.setLanguage(GetParam());
    enterHub();
    std::set<std::string> foreign = foreignSigns(GetParam());
    // The telephone's region reads the same for everybody.
    for (const char* sign : {"國", "陸"}) foreign.erase(sign);
    for (const std::string& name : sceneNames()) {
        // It needs a battle; the stage shows it without one, under the same name.
        if (name == "FightingScene") continue;
        game.enterScene(name);
        script.step(2s);
        game.world().engine.draw();
        // The stage runs under the name of the battle scene, so its entry in the list differs from
        // the name it reports.
        EXPECT_EQ(game.runningName(), name == "FightStage" ? "FightingScene" : name);
        // Its name and its pictures are checked, but not its texts.
        if (name == "GalleryScene") continue;
        const std::string tree = script.tree();
        for (const auto sign : ink::utf8::characters(tree))
            EXPECT_FALSE(foreign.contains(std::string(sign))) << name << " shows " << sign;
    }
    // Looked through once at the end, so a picture missing in any of the scenes fails the test
    // with its line.
    for (const std::string& line : log.lines()) EXPECT_EQ(line.find("no picture"), line.npos) << line;
}

/// PICTURES=/tmp/popups WIDTH=2400 HEIGHT=1080 also takes a picture of each, in a window of that size.
TEST_P(EverySceneTest, OpensItsPopups) {
    game.game().texts.setLanguage(GetParam());
    enterHub();
    const std::set<std::string> foreign = foreignSigns(GetParam());
    const char* pictures = std::getenv("PICTURES");
    // A second script on the same engine, used for all steps of this test in place of the
    // fixture's.
    ink::Script hasty(game.world().engine, 0.05s);
    // A popup often waits for an answer before it is complete, so every tap is followed by waiting
    // until no node of the scene is asking any more.
    const auto settle = [&] {
        hasty.step(0.1s);
        EXPECT_TRUE(hasty.until([&] { return !isAsking(*game.world().engine.scene()); }));
    };
    for (int number = 1; const Way& way : kWays) {
        game.enterScene(way.scene);
        settle();
        for (const std::string& place : way.taps) {
            // In "guildName=桃李" the field is guildName and the rest after the sign is typed.
            // Without a sign the whole text is the field, equals the place and is tapped.
            const std::string field = place.substr(0, place.find('='));
            ASSERT_TRUE(hasty.until([&] { return hasty.find(field); })) << place << " leads to " << way.popup;
            hasty.step(0.3s);
            field == place ? hasty.tap(place) : hasty.type(field, place.substr(field.size() + 1));
            settle();
        }
        // A name with "#" is a message and comes from the server to the player; any other name is
        // a layer and is opened directly. An empty one leaves the result to the taps.
        if (std::string_view(way.layer).find('#') != std::string_view::npos)
            server.push(ink::Value::map({{"name", way.layer}, {"data", way.data}}), kUser);
        else if (*way.layer)
            game.game().layers.open(game.game(), way.layer, *game.world().engine.scene(), {.data = way.data});
        EXPECT_TRUE(hasty.until([&] { return hasty.find(way.popup); })) << way.popup;
        settle();
        // Waits instead of looking once, since the popup may need a few steps until it takes its
        // touches.
        EXPECT_TRUE(hasty.until([&] { return isOnTop(*game.world().engine.scene(), *hasty.find(way.popup)); }))
            << way.popup << " lies below another";
        const std::string tree = hasty.tree();
        // Covers the whole tree, so the scene behind the popup is checked along with it.
        for (const auto sign : ink::utf8::characters(tree))
            EXPECT_FALSE(foreign.contains(std::string(sign))) << way.popup << " shows " << sign;
        // Without the variable the row ends here, and the number below counts pictures only.
        if (!pictures) continue;
        hasty.step(1s);
        // With PICTURES=/tmp/popups the first row gives /tmp/popups/1-sources.png, and the numbers
        // keep the order of the table.
        hasty.screenshot(ink::join(pictures, '/', number++, '-', way.popup, ".png"));
    }
    for (const std::string& line : log.lines()) EXPECT_EQ(line.find("no picture"), line.npos) << line;
}

// The language becomes the end of each test's name, so a filter such as *Opens/cn runs one of them
// alone.
INSTANTIATE_TEST_SUITE_P(InBothScripts, EverySceneTest, testing::Values("cn", "tw"),
                         [](const auto& info) { return info.param; });

// Takes the same options as the scene tests, but a fixed size and no language.
struct LateAnswerTest : GameTest {
    LateAnswerTest() : GameTest(240, 160, false, true) {}
};

TEST_F(LateAnswerTest, OpensOnTopOfWhatWasOpenedMeanwhile) {
    enterHub();
    // One battle in the history, prepared before any row runs, for the popup of the ladder
    // reports.
    server.answer("tt#zhanbao", ink::parseJson(R"({"history": [{"tm": 1, "r1": 2, "r2": 1, "uinfo": {"uid": 5}}]})"));
    // Each row enters a scene and a page in it, taps what asks the server, and opens something
    // else before the answer is there. An empty page stands for the scene itself.
    const struct {
        const char* scene;
        const char* page;
        const char* asks;
        const char* request;
        const char* meanwhile;
        const char* popup;
    } cases[] = {
        {"ArenaScene", "paiweisai", "res_mingrentang", "pvprank#finalrank", "res_paihangbang", "hallOfFame"},
        {"ArenaScene", "paiweisai", "res_luxiang", "pvprank#replay", "res_paihangbang", "matches"},
        {"ArenaScene", "paiweisai", "res_luxiang", "pvprank#replay", "card37", "matches"},
        {"ArmyGroupScene", "kuaisushenqing", "gonghuidongtai", "bangpai#log", "zc_liaotian", "guildLog"},
        {"ArmyGroupScene", "", "gonghuipaiming", "bangpai#ranklist", "card37", "guildRanks"},
        {"AdventureScene", "tianti", "ladder_reports", "tt#zhanbao", "zhuchangjing_dhsc", "reports"},
        {"AdventureScene", "tianti", "head", "user#ttinfo", "zhuchangjing_dhsc", "playerSheet"},
    };
    for (const auto& [scene, page, asks, request, meanwhile, popup] : cases) {
        game.enterScene(scene);
        script.step(0.5s);
        if (*page) tap(page);
        // A tap would be lost under the blocking layer, so both its end and the button are waited
        // for.
        ASSERT_TRUE(script.until([&] { return script.find(asks) && !script.find("blklayer"); }));
        server.hold(request);
        // The same request occurs in more than one row, so an earlier one must not pass for the
        // one this tap sends.
        server.forgetRequests();
        tap(asks);
        ASSERT_TRUE(script.until([&] { return !server.requests(request).empty(); })) << request;
        // Must come after the request has reached the server and before the release, or the answer
        // would not be late.
        tap(meanwhile);
        script.step(1s);
        server.release(request);
        ASSERT_TRUE(script.until([&] { return script.find(popup); })) << popup;
        // The popup of the late answer has to take the touches, although the other one was opened
        // after the tap that asked for it.
        EXPECT_TRUE(script.until([&] { return isOnTop(*game.world().engine.scene(), *script.find(popup)); })) << popup;
    }
}

// Stands for any scene that fails while it is built up.
class BrokenScene : public FeatureScene {
 public:
    explicit BrokenScene(Game& game) : FeatureScene(game, "BrokenScene", {}) {}

 private:
    // Thrown here and not in the constructor, so the scene object exists and the error arises only
    // when it is laid out.
    void layOut() override { throw std::runtime_error("a picture with words is missing"); }
};

TEST_F(GameTest, ABrokenSceneLeadsBackWhereItCameFrom) {
    enterHub();
    game.enterScene("CardScene");
    script.step(0.5s);
    // The scene is shown directly through the engine, so the way back has to be put on the stack
    // by hand; without it there would be no CardScene to return to.
    game.game().backStack.pushRunning();
    game.world().engine.show(std::make_unique<BrokenScene>(game.game()));
    script.step(0.5s);
    EXPECT_EQ(game.runningName(), "CardScene");
    // The player only sees the scene he came from, so the log must keep the reason.
    EXPECT_TRUE(log.has("a picture with words is missing"));
}

}  // namespace
}  // namespace shanhe
