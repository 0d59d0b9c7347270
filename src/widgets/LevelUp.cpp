/*
 * Shows the popup for a new level and passes the news on. globalLvlUpLayer plays the sound, adds
 * the layer to the parent and then reports the level to the services, the accounts and the server.
 * A tap outside the box closes the layer; if the level opens one of kFeatures, that feature's
 * popup follows. The caller's `closed` is handed to that popup or called directly, not both.
 */
#include "widgets/LevelUp.h"

#include "channels/ChannelServices.h"
#include "core/Game.h"
#include "core/Sounds.h"
#include "net/ServerLink.h"
#include "player/Accounts.h"
#include "player/BattleSpeeds.h"
#include "player/Force.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "scene/Engine.h"
#include "ui/FeaturePopup.h"
#include "ui/Scene.h"
#include "ui/Ui.h"
#include "widgets/Avatar.h"
#include "widgets/CardItem.h"

namespace shanhe {
namespace {

/// Worth a popup of their own when a level opens them.
constexpr const char* kFeatures[] = {"pvp_rank", "pvp_final",  "pvp_train",   "bangpai_open",   "bangpai_fuben",
                                     "tt_open",  "skill_hero", "store_skill", "qiyu_yuanzheng", "qiyu_yunyou"};

class LevelUpLayer : public Layer {
 public:
    LevelUpLayer(Game& game, int before, int now, std::function<void()> closed)
        : Layer(game), now_(now), closed_(std::move(closed)) {
        constexpr Size kBox{640, 330};
        constexpr float kRows = 190;
        dim();
        named("levelUp");
        auto& box = add<NineSlice>("main_pop.png", kBox).at(center());
        box.add<Sprite>(wordPicture("caption_levelup")).at(kBox.width / 2, kBox.height - 18);
        box.add<Label>(text("shengji_jixu"), 18).tinted(kFontColor).faded(0.7f).at(kBox.width / 2, 32);

        box.add<CardItem>(game, CARD_HERO_TITLE, avatarCard(game.rules, game.user.avatar)).at(104, kBox.height / 2 + 4);
        box.add<Label>(lordName(game), 20).tinted(kFontColor).shrunkTo(150).at(104, kBox.height / 2 - 76);

        const int team = game.force.getAttackTeamNO();
        // Both healths are worked out for the attacking team as it is now, so the gain shown is
        // the level's alone.
        const auto blood = [&](int lvl) { return game.force.get_team_hero_blood(lvl, team); };
        const auto& rules = game.rules;
        float y = kBox.height - 104;
        // All four tuples need the same type, or the braced list won't compile; keep their figures
        // int like the levels. The rows stand at 226, 180, 134 and 88.
        for (const auto& [key, from, to] :
             {std::tuple("shengji_dengji", before, now), std::tuple("shengji_xueliang", blood(before), blood(now)),
              std::tuple("shengji_kapaidengji", rules.card.maxlvl(before), rules.card.maxlvl(now)),
              std::tuple("shengji_duiwurenshu", rules.userconf.kalimit(before), rules.userconf.kalimit(now))}) {
            box.add<Label>(text(key), 24).tinted(kFontColor).anchored(0, 0.5f).at(kRows, y);
            box.add<Label>(std::to_string(from), 24).tinted(kFontColor).at(kRows + 222, y);
            box.add<Sprite>("icon_arrow.png").at(kRows + 284, y).scaled(0.7f);
            box.add<Label>(std::to_string(to), 26).tinted(to > from ? kFontCyan : kFontColor).at(kRows + 350, y);
            y -= 46;
        }
        box.scaled(0.1f).run(scaleTo(0.2s, 1).ease(backOut));
        // The touch that brought the level may still be under way.
        after(0s, [this, &box] { onTapOutside(box, [this] { close(); }); });
    }

 private:
    // The first entry of kFeatures whose level equals now_ wins, so two features of the same level
    // bring one popup.
    void close() {
        Node* running = game.engine.scene();
        const auto* feature = std::ranges::find_if(
            kFeatures, [this](const char* name) { return game.rules.constant.fun_lock(name) == now_; });
        if (feature != std::end(kFeatures)) {
            const std::string words = text("gongneng_jiesuo_ti", {{"name", text(join("gongneng_", *feature))}});
            globalPopOpenFunc(game, *running, {*feature, words}, closed_).setOrder(zorder::kPopup - 1);
        }
        remove();
        // With a feature, closed_ has gone to that feature's popup, and calling it here too could
        // run it twice.
        if (feature == std::end(kFeatures) && closed_) closed_();
        // The running node needn't be a Scene; the cast gives null then and the step is skipped.
        if (auto* scene = dynamic_cast<Scene*>(running)) scene->removeTutorial();
    }

    const int now_;
    const std::function<void()> closed_;
};

/// What else hears of the new level.
void reportLevel(Game& game, int before, int now) {
    game.services.reportLevelUp();
    if (const auto speed = unlockedSpeed(&FightSpeed::level, before, now)) game.accounts.setUnlockSpeed(*speed);
    // The server hears of the level only when it raises or otherwise changes the highest card
    // level and a connection is up; without one the message isn't kept for later.
    if (game.rules.card.maxlvl(before) != game.rules.card.maxlvl(now) && game.server.isConnected()) {
        game.server.send("user#unlockcardshengji");
    }
}

}  // namespace

Layer& globalLvlUpLayer(Game& game, Node& parent, int before, int now, std::function<void()> closed) {
    game.engine.sound.play(game.sounds.sfx("QieHuan"));
    auto& layer = parent.add<LevelUpLayer>(game, before, now, std::move(closed));
    reportLevel(game, before, now);
    return layer;
}

}  // namespace shanhe
