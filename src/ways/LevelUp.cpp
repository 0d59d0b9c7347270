/*
 * Celebrates a new level with a popup that compares the old level with the new one, and reports
 * the level to the channel, the account and the server as soon as the popup is up. The popup lists
 * only the values that rose and takes its height from their number. When it is left, it either
 * hands over to the popup of a feature that this level opens or runs `closed` itself.
 */
#include "ways/LevelUp.h"

#include <span>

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
#include "ui/Celebration.h"
#include "ui/Popup.h"
#include "ui/Scene.h"
#include "ui/Ui.h"
#include "ways/FeaturePopup.h"
#include "widgets/Avatar.h"
#include "widgets/CardItem.h"

namespace shanhe {
namespace {

/// Worth a popup of their own when a level opens them.
constexpr const char* kFeatures[] = {"pvp_rank", "pvp_final",  "pvp_train",   "bangpai_open",   "bangpai_fuben",
                                     "tt_open",  "skill_hero", "store_skill", "qiyu_yuanzheng", "qiyu_yunyou"};

class LevelUpLayer : public Popup {
 public:
    LevelUpLayer(Game& game, int before, int now, std::function<void()> closed)
        : Popup(game, {}), now_(now), closed_(std::move(closed)) {
        const int team = game.force.getAttackTeamNO();
        const auto& rules = game.rules;
        // Both levels are asked with the same team, so a difference comes from the level alone.
        const auto blood = [&](int lvl) { return game.force.get_team_hero_blood(lvl, team); };
        const Gain gains[] = {{"shengji_xueliang", blood(before), blood(now)},
                              {"shengji_kapaidengji", rules.card.maxlvl(before), rules.card.maxlvl(now)},
                              {"shengji_duiwurenshu", rules.userconf.kalimit(before), rules.userconf.kalimit(now)}};

        constexpr float kLord = 112, kMiddle = 396, kLeastHeight = 226, kTop = 114;
        // Must count by the same test that addGains() skips by, or the box won't fit its rows.
        const auto rises = std::ranges::count_if(gains, [](const Gain& gain) { return gain.now > gain.before; });
        // One rise would need 138 + 50 = 188 and gets the least height of 226; two make 238 and
        // three 288.
        const Size size{620, std::max(kLeastHeight, 138 + kGainRow * static_cast<float>(rises))};
        // The box hangs from `kTop` and grows downwards: at a height of 238 its bottom is at 114 -
        // 238 = -124 and its middle at -5, both from the screen's centre.
        const float bottom = kTop - size.height, level = size.height - 62, lord = size.height / 2 + 10;
        named("levelPopup");
        opensAsPage();
        celebrate(*this, wordPicture("caption_levelup"), center() + Vec2{0, 188});
        box.at(center() + Vec2{0, kTop - size.height / 2}).above(1).setSize(size);
        add<Label>(text("shengji_jixu"), 20).tinted(kFontColor).at(center() + Vec2{0, bottom - 34}).above(1);

        box.add<Sprite>("glow.png").glowing().at(kLord, lord).scaled(1.5f).faded(0.6f);
        box.add<CardItem>(game, CARD_HERO_TITLE, avatarCard(rules, game.user.avatar)).at(kLord, lord);
        box.add<Label>(lordName(game), 20).tinted(kFontColor).shrunkTo(160).at(kLord, lord - 84);

        box.add<Label>(text("xji", {{"lvl", before}}), 30).tinted(kFontColor).at(kMiddle - 100, level);
        box.add<Sprite>("icon_arrow.png").at(kMiddle, level);
        auto& reached = box.add<Label>(text("xji", {{"lvl", now}}), 46).tinted(kGold).outlined(2, {90, 30, 10});
        // Starts at scale 0 and pops up after 0.35 s, shortly before the first gain fades in.
        reached.at(kMiddle + 100, level).scaled(0).run(sequence({delay(0.35s), scaleTo(0.3s, 1).ease(backOut)}));
        addGains(gains, level - 64);
    }

 private:
    struct Gain {
        // The key of a text, not the text itself.
        const char* name;
        int before, now;
    };
    static constexpr Color kGold{255, 214, 110};
    // Used for the height of the box and for the step between rows, so the two stay in line.
    static constexpr float kGainRow = 50;

    /// What stays as it was is left out.
    void addGains(std::span<const Gain> gains, float y) {
        // Rows fade in one after another, at 0.5, 0.62 and 0.74 s.
        Seconds comes = 0.5s;
        for (const auto& [name, before, now] : gains) {
            // Skipped before `y` and `comes` move on, so a value that didn't rise leaves neither a
            // gap nor a pause.
            if (now <= before) continue;
            auto& row = box.add<Group>().at(396, y).faded(0);
            row.add<NineSlice>("panel_plate.png", Size{380, 44});
            row.add<Label>(text(name), 22).tinted(kFontColor).anchored(0, 0.5f).at(-170, 0);
            row.add<Label>(std::to_string(before), 22).tinted(kFontColor).at(38, 0);
            row.add<Sprite>("icon_arrow.png").at(88, 0).scaled(0.6f);
            row.add<Label>(std::to_string(now), 26).tinted(kFontCyan).at(142, 0);
            row.run(sequence({delay(comes), fadeIn(0.2s)}));
            y -= kGainRow;
            comes += 0.12s;
        }
    }

    void leave() override {
        // The feature's popup hangs on the running scene, because this layer is about to be
        // removed.
        Node* running = game.engine.scene();
        // Finds the first entry of `kFeatures` whose lock is exactly the new level; if several
        // open at once, the order of that list decides.
        const auto* feature = std::ranges::find_if(
            kFeatures, [this](const char* name) { return game.rules.constant.fun_lock(name) == now_; });
        if (feature != std::end(kFeatures)) {
            // The feature's name is itself a text: "pvp_rank" is looked up as "gongneng_pvp_rank".
            const std::string words = text("gongneng_jiesuo_ti", {{"name", text(join("gongneng_", *feature))}});
            globalPopOpenFunc(game, *running, {*feature, words}, closed_).setOrder(zorder::kPopup - 1);
        }
        remove();
        // With a feature to show, `closed_` has gone to its popup and must not run here as well.
        if (feature == std::end(kFeatures) && closed_) closed_();
        if (auto* scene = dynamic_cast<Scene*>(running)) scene->removeTutorial();
    }

    const int now_;
    const std::function<void()> closed_;
};

/// What else hears of the new level.
void reportLevel(Game& game, int before, int now) {
    game.services.reportLevelUp();
    // Saved only when the step from `before` to `now` unlocks a battle speed.
    if (const auto speed = unlockedSpeed(&FightSpeed::level, before, now)) game.accounts.setUnlockSpeed(*speed);
    // The server hears of it only if the highest card level changed too; without a connection the
    // message is dropped, not kept for later.
    if (game.rules.card.maxlvl(before) != game.rules.card.maxlvl(now) && game.server.isConnected()) {
        game.server.send("user#unlockcardshengji");
    }
}

}  // namespace

Layer& globalLvlUpLayer(Game& game, Node& parent, int before, int now, std::function<void()> closed) {
    game.engine.sound.play(game.sounds.sfx("LevelUp"));
    auto& layer = parent.add<LevelUpLayer>(game, before, now, std::move(closed));
    // Also above a page's resource bar and way back.
    layer.setOrder(zorder::kPopup - 1);
    // Runs when the popup opens, so the reports don't wait for the player to close it.
    reportLevel(game, before, now);
    return layer;
}

}  // namespace shanhe
