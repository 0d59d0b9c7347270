#include <cstdlib>

#include "core/Game.h"
#include "core/SceneStack.h"
#include "nodes/ScrollView.h"
#include "support/GameTest.h"
#include "support/Number.h"

namespace shanhe {
namespace {

/// What leads on, and what by chance alone hardly anybody would find.
constexpr const char* kWays[] = {"zhuchangjing_fb", "chapter1",        "stage1",        "fight",
                                 "store",           "sangumaolu",      "jinnangmiaoji", "guoshiwushuang",
                                 "YuanBao10",       "KaQuan10",        "again",         "draw",
                                 "refresh",         "claim",           "exchange1",     "zhuchangjing_dhsc",
                                 "zhuchangjing_qy", "zhuchangjing_rw", "products",      "viptequan",
                                 "maintask"};

/// Scenes that a link, a lesson or the way back can lead to from anywhere.
constexpr const char* kScenes[] = {"MainScene",      "StoreScene",     "RechargeScene", "VipStoreScene",
                                   "CardScene",      "SkillScene",     "ForcesScene",   "HeroSkillScene",
                                   "EquipmentScene", "AdventureScene", "MissionScene"};

/// Someone who taps and drags whatever is there, at times in great haste, on a server that answers late, twice,
/// garbled, with a refusal or not at all.
class CarelessPlayTest : public GameTest {
 protected:
    explicit CarelessPlayTest(bool teaches = false, bool rich = false) : GameTest(240, 160, teaches, rich) {}

    void play(int seed, int moves) {
        random_ = ink::Random(static_cast<std::uint64_t>(seed));
        const ink::log::Capture reader([&](ink::log::Level level, std::string_view line) {
            // The server sends nonsense at times, and the client may say so.
            if (level == ink::log::Level::error && !line.starts_with("a game message:"))
                faults_ += ink::join(line, '\n');
        });
        heal();
        enterHub();
        for (int move = 0; move < moves && faults_.empty(); ++move) {
            if (game.runningName() == "LoginScene") comeBack();
            if (chance(8)) disturb();
            if (chance(40)) leap();
            chance(5) ? fumble() : touch();
            script.until([] { return false; }, ink::Seconds(random_.real(0, 0.03f)));
            if (chance(4)) script.step(ink::Seconds(random_.real(0, 1)));
            if (chance(10)) server.advance(std::chrono::seconds(random_.between(1, 60)));
            if (chance(150)) server.cutConnections();
        }
        heal();
        EXPECT_EQ(faults_, "") << "after " << last_;
        EXPECT_TRUE(comesHome()) << "after " << last_ << '\n' << script.tree();
        EXPECT_EQ(faults_, "") << "after " << last_;
    }

 private:
    /// Blind taps can confirm even the deletion of the account, and whoever deletes it doesn't come back.
    void heal() {
        server.heal();
        server.refuse("delete_account", 503);
    }

    /// Logs in again, as a player who was thrown out.
    void comeBack() {
        heal();
        returnToTitle();
        script.step(1s);
        tap("start");
        script.until([this] { return game.runningName() != "LoginScene"; }, 5s);
    }

    bool chance(int in) { return random_.between(1, in) == 1; }
    int upTo(int most) { return random_.between(0, most); }
    decltype(auto) oneOf(const auto& list) {
        return list[static_cast<std::size_t>(upTo(static_cast<int>(std::size(list)) - 1))];
    }

    static void look(const ink::Node& node, const std::function<void(const ink::Node&)>& see) {
        if (!node.visible()) return;
        see(node);
        for (const auto& child : node.children()) look(*child, see);
    }
    ink::Vec2 anywhere() {
        const auto [width, height] = game.world().engine.scene()->size();
        return {random_.real(0, width), random_.real(0, height)};
    }
    /// Where the next touch goes.
    ink::Vec2 aim() {
        const ink::Scene* scene = game.world().engine.scene();
        std::vector<const ink::Node*> targets;
        look(*scene, [&](const ink::Node& node) {
            if (node.touchable() && node.boxOnScreen().width < 400) targets.push_back(&node);
        });
        ink::Vec2 place = anywhere();
        if (!targets.empty() && !chance(4)) {
            const ink::Node& target = *oneOf(targets);
            place = target.boxOnScreen().center();
            last_ = ink::join(scene->name(), ' ', target.name(), ' ', target.text());
        }
        // By chance alone hardly anybody comes into a battle.
        std::vector<const ink::Node*> ways;
        for (const char* name : kWays) {
            if (const ink::Node* way = script.find(name)) ways.push_back(way);
        }
        return !ways.empty() && chance(2) ? oneOf(ways)->boxOnScreen().center() : place;
    }
    void touch() {
        const ink::Scene* scene = game.world().engine.scene();
        const auto [width, height] = scene->size();
        const ink::Vec2 place = aim();
        if (scene->name() == "FightingScene" && chance(2)) {
            const ink::Vec2 hand{width / 2 + random_.real(-120, 120), 40},
                lane{random_.real(150, width - 150), random_.real(180, 300)};
            return script.drag(hand.x, hand.y, lane.x, lane.y, ink::Seconds(random_.real(0, 0.6f)));
        }
        if (chance(6)) {
            const ink::Vec2 to = anywhere();
            return script.drag(place.x, place.y, to.x, to.y);
        }
        script.tapAt(place.x, place.y);
        if (chance(3)) script.tapAt(place.x, place.y);
    }
    /// Pulls a list as far as it is long: a short one beyond its end.
    void pullList() {
        std::vector<const ink::ScrollView*> lists;
        look(*game.world().engine.scene(), [&](const ink::Node& node) {
            if (const auto* list = dynamic_cast<const ink::ScrollView*>(&node)) lists.push_back(list);
        });
        if (lists.empty()) return;
        const ink::ScrollView& list = *oneOf(lists);
        const auto [middle, length] = std::pair(list.boxOnScreen().center(), list.boxOnScreen().size());
        const float way = chance(2) ? 0.45f : -0.45f;
        const ink::Vec2 pull = list.direction() == ink::Way::horizontal ? ink::Vec2{way * length.width, 0}
                                                                        : ink::Vec2{0, way * length.height};
        script.drag(middle.x - pull.x, middle.y - pull.y, middle.x + pull.x, middle.y + pull.y, 0.1s);
    }
    /// Touches several things while a list still springs back and another finger lies somewhere; an answer comes late.
    void fumble() {
        constexpr int kOtherFinger = 1;
        ink::Engine& engine = game.world().engine;
        const auto asked = server.requests();
        const std::string late = oneOf(asked).name;
        server.hold(late);
        if (chance(2)) engine.touches.began(*engine.scene(), kOtherFinger, aim());
        pullList();
        for (int taps = upTo(3); taps >= 0; --taps) {
            const ink::Vec2 place = aim();
            script.tapAt(place.x, place.y);
            if (chance(3)) server.release(late);
            script.until([] { return false; }, ink::Seconds(random_.real(0, 0.02f)));
        }
        engine.touches.moved(kOtherFinger, anywhere());
        engine.touches.ended(kOtherFinger, anywhere());
        server.release(late);
    }
    /// Leaves in the midst of whatever it is.
    void leap() {
        const std::string from = game.runningName();
        if (teaches_ || from == "LoginScene" || from == "FightingScene") return;
        last_ = ink::join("a leap from ", from);
        if (chance(3)) {
            game.game().backStack.popLast();
            return;
        }
        if (chance(2)) game.game().backStack.pushRunning();
        const auto popup = ink::Value::map({{"popid", upTo(chance(2) ? 3 : 12)}, {"popidx", upTo(3)}});
        const char* favourite = std::getenv("SCENE");
        game.game().scenes.enterScene(favourite && !chance(3) ? favourite : oneOf(kScenes),
                                      chance(3) ? ink::Value() : popup);
    }
    void disturb() {
        const auto asked = server.requests();
        const std::string name = oneOf(asked).name;
        if (name.find('#') == name.npos) return heal();
        switch (upTo(9)) {
            case 0: return server.hold(name);
            case 1: return server.refuse(name, 2007);
            case 2: return server.refuseWhole(name, 2005);
            case 3: return server.repeat(name, 2);
            case 4: return server.repeat(name, 0);
            case 5: return server.garble(name);
            case 6: return server.answer(name, ink::Value::map());
            // Nobody has asked for it now.
            case 7: return server.push(ink::Value::map({{"name", name}, {"err", "0"}, {"data", ink::Value::map()}}));
            default: return heal();
        }
    }

    /// Whatever has happened, there is a way back to the hub by taps.
    bool comesHome() {
        // What was never answered is given up by now.
        script.step(40s);
        const auto tapped = [&](const char* what) { return script.find(what) && (script.tap(what), true); };
        const auto goHome = [&] {
            // A lesson leads on, and there is no way around it.
            if (script.find("hand") || script.find("drag") || script.find("newName")) return true;
            if (game.runningName() == "LoginScene") return comeBack(), false;
            if (game.runningName() == "MainScene" && !script.find("dialog") && !script.find("blklayer") &&
                !script.find("layerModal"))
                return true;
            script.step(0.5s);
            if (game.runningName() == "FightingScene") server.advance(5s);
            for (const char* way : {"queding", "return", "continue", "投降退出", "back"}) {
                if (tapped(way)) break;
            }
            // The battle's menu would close again with the next touch beside it.
            if (tapped("btn6")) return false;
            // A popup may cover the way that was found.
            script.tapAt(4, 4);
            return false;
        };
        return script.until(goHome, 60s);
    }

    ink::Random random_{1};
    std::string faults_, last_;
};

/// MOVES=5000 SEED=7 plays longer or another game, SCENE=StoreScene mostly there.
TEST_F(CarelessPlayTest, TheGameGoesOn) {
    play(number("SEED", 1), number("MOVES", 100));
}

class CarelessPupilTest : public CarelessPlayTest {
 protected:
    CarelessPupilTest() : CarelessPlayTest(true) {}
};

TEST_F(CarelessPupilTest, TheGameGoesOn) {
    play(number("SEED", 1), number("MOVES", 100));
}

class CarelessMagnateTest : public CarelessPlayTest {
 protected:
    CarelessMagnateTest() : CarelessPlayTest(false, true) {}
};

TEST_F(CarelessMagnateTest, TheGameGoesOn) {
    play(number("SEED", 1), number("MOVES", 100));
}

}  // namespace
}  // namespace shanhe
