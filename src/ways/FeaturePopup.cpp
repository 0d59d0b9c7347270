/*
 * Announces an opened feature in a popup whose button leads to it. The feature's name is looked up
 * in a table that gives its icon and its scene; a name that isn't there leads to a tutorial battle
 * instead. The button takes go(), while leave() handles closing without it and may put the same
 * popup up again. `closed` runs only through close(), so not when the player sets off for a scene
 * or the battle.
 */
#include "ways/FeaturePopup.h"

#include "core/Game.h"
#include "core/Scenes.h"
#include "core/Sounds.h"
#include "core/Switches.h"
#include "net/ServerLink.h"
#include "player/Tutorial.h"
#include "player/User.h"
#include "scene/Engine.h"
#include "ui/Dialog.h"
#include "ui/Popup.h"
#include "ui/Scene.h"
#include "ui/Ui.h"
#include "ways/Fight.h"

namespace shanhe {
namespace {

// `param` and `value` become the one entry of the map that the scene is entered with: "pvp_final"
// opens ArenaScene with `idxPvp` 2. Without a `param` the scene gets a nil value.
struct Place {
    std::string_view feature;
    const char* icon;
    /// Nothing for a feature that has no screen of its own.
    const char* scene;
    const char* param = nullptr;
    int value = 0;
};

constexpr Place kPlaces[] = {
    {"pvp_rank", "icon_sword.png", "ArenaScene", "idxPvp", 1},
    {"pvp_final", "icon_sword.png", "ArenaScene", "idxPvp", 2},
    {"pvp_train", "icon_sword.png", "ArenaScene", "idxPvp", 3},
    {"store_skill", "icon_scroll.png", "SkillScene"},
    {"skill_hero", "icon_crown.png", "HeroSkillScene"},
    {"equp_open", "icon_shield.png", "EquipmentScene"},
    {"qiyu_yunyou", "icon_bag.png", "AdventureScene", "fightheader", 3},
    {"tt_open", "icon_sword.png", "AdventureScene", "fightheader", 4},
    {"qiyu_yuanzheng", "icon_flag.png", "AdventureScene", "fightheader", 5},
    {"bangpai_open", "icon_flag.png", "ArmyGroupScene"},
    {"bangpai_fuben", "icon_flag.png", "ArmyGroupScene", "fightheader", 1},
    {"zwfuben", "icon_scroll.png", nullptr},
};

class FeaturePopup : public Popup {
 public:
    FeaturePopup(Game& game, FeatureNews news, std::function<void()> closed)
        : Popup(game, {500, 240}),
          news_(std::move(news)),
          place_(std::ranges::find(kPlaces, news_.name, &Place::feature)),
          closed_(std::move(closed)) {
        named("featurePopup");
        box.setName(news_.name);
        const Vec2 middle = box.box().center();
        addTitle(text("gongneng_jiesuo"));
        // The news's own icon wins, then the one from the table, then the crown for names the
        // table doesn't have.
        const std::string icon = !news_.icon.empty() ? news_.icon : known() ? place_->icon : "icon_crown.png";
        box.add<Sprite>("reward_frame.png").at(middle + Vec2{-168, -20});
        box.add<Sprite>(icon).at(middle + Vec2{-168, -20}).scaled(1.5f);
        box.add<Label>(news_.text, 20).tinted(kFontColor).wrapped(190).spaced(4).at(middle + Vec2{-12, -20});
        // The tutorial's pointer has its hole exactly there.
        box.add<Button>(game, plateLook(Plate::main, {102, 50}))
            .titled(text("qianwang"))
            .at(middle + Vec2{144, -20})
            .named("go")
            .onTap([this] { go(); });
    }

 private:
    // For an unknown name `place_` points past the end of the table, so it must not be read before
    // this has said yes.
    bool known() const { return place_ != std::end(kPlaces); }

    void go() {
        if (!known()) {
            fightTransformed();
        } else if (!place_->scene) {
            close();
        } else {
            game.scenes.enterScene(place_->scene,
                                   place_->param ? Value::map({{place_->param, place_->value}}) : Value());
            // Where there is no such scene yet, the player goes on with this one.
            remove();
        }
    }

    void fightTransformed() {
        static constexpr int kStage = 4;
        // Covers the game until the room answers. The reply takes the cover away before anything
        // else, even when it failed, or the player would be stuck behind it.
        showModalLayerBlack(game, true);
        game.server.ask(
            *this, "tutfubenroom#start", Value::map({{"dg", 1}, {"xg", kStage}}),
            [this](const Reply& reply) {
                showModalLayerBlack(game, false);
                if (!reply) return;
                if (game.tutorial.isopen("bianshen")) game.server.send("user#settut", Value::map({{"k", "bianshen"}}));
                enterBattle(game, reply.message, lessonIntro(game, kStage), game.scenes.runningName());
            },
            "tutfubenroom#initok");
    }

    // With `newTeach` on, a player of level 16 gets the popup again, one of level 17 is let go.
    void leave() override {
        constexpr int kFreeFrom = 17;
        if (!game.switches.newTeach || game.user.lvl >= kFreeFrom) return close();
        // `closed_` moves to the new popup and is left empty here; otherwise the close() below
        // would run it now and the new popup a second time.
        globalPopOpenFunc(game, *game.engine.scene(), news_, std::exchange(closed_, {})).setOrder(zorder::kPopup - 1);
        close();
    }

    void close() {
        remove();
        if (auto* scene = Scene::running(game)) scene->removeTutorial();
        // Comes last, so that removeTutorial() can't take away a tutorial that `closed_` starts.
        if (closed_) closed_();
    }

    // Has to be declared before `place_`: members are initialised in this order, and `place_` is
    // found by `news_.name`.
    const FeatureNews news_;
    const Place* place_;
    std::function<void()> closed_;
};

}  // namespace

Layer& globalPopOpenFunc(Game& game, Node& parent, const FeatureNews& news, std::function<void()> closed) {
    return parent.add<FeaturePopup>(game, news, std::move(closed));
}

}  // namespace shanhe
