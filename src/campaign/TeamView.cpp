/*
 * Shows the two sides of a stage in a popup, one at a time, with a button that starts the fight.
 * Both sides come from the stage data, so switching between them asks the server nothing. show()
 * does the switching: it changes the title, the toggle's words and the sheet together, and own_
 * remembers which side is up.
 */
#include "campaign/TeamView.h"

#include "campaign/ShowSmallMissionLayer.h"
#include "core/Game.h"
#include "net/ServerLink.h"
#include "player/Force.h"
#include "ui/Popup.h"
#include "ui/Scene.h"
#include "widgets/ForceItem.h"

namespace shanhe {
namespace {

class TeamView : public Popup {
 public:
    TeamView(ShowSmallMissionLayer& chapter, const StagePanelData& stage)
        : Popup(chapter.game, kPlate), chapter_(chapter), stage_(stage) {
        named("teamView");
        box.at(center() - Vec2{0, 16}).add<Sprite>("main_pop_light.png").at(kPlate.width / 2, kPlate.height - 34);
        title_ = &box.add<Label>("", 26).tinted(kFontColor).at(kPlate.width / 2, kPlate.height - 32);

        auto& challenge = addButton(Plate::main, kChallenge, 320);
        challenge.titled(text("tiaozhan")).onTap([this, &challenge] {
            if (game.server.isAsking(chapter_)) return;
            // Stays off once the fight has been asked for, so it can't be started twice. The
            // handler passed to fight() turns it on again if the fight is refused.
            challenge.setEnabled(false);
            chapter_.fight(stage_, guard(std::function([&challenge] { challenge.setEnabled(true); })));
        });
        // Without the player's own side there is nothing to switch to: toggle_ stays null, and
        // show() leaves it alone.
        if (stage_.guandata0.isTable()) {
            toggle_ = &addButton(Plate::other, kOtherTeam, 154);
            toggle_->onTap([this] {
                chapter_.removeTutorial();
                show(!own_, true);
            });
        }
        // Comes last, as it writes to title_ and toggle_. The enemy is shown first, without the
        // flash that a switch brings.
        show(false, false);
    }

 private:
    static constexpr Size kPlate{874, 530};

    Button& addButton(Plate plate, const char* name, float x) {
        auto& button = box.add<Button>(game, plateLook(plate, {150, 54}));
        return button.at(kPlate.width / 2 + x, 46).named(name);
    }

    void show(bool own, bool flashes) {
        own_ = own;
        title_->setText(text(own ? "wodeduiwu" : "direnduiwu"));
        if (toggle_) toggle_->titled(text(own ? "chakandiren" : "chakanwofang"));
        // The old sheet goes before the new one is added at the same place; on the first call
        // there is none.
        if (sheet_) sheet_->remove();
        const Value& side = own ? stage_.guandata0 : stage_.guandata;
        const Value& lord = side["hero"];
        const ForceView view{.hero = lord["id"].toInt(),
                             .lvl = lord["lvl"].toInt(1),
                             .hp = lord.has("hp") ? std::optional(lord["hp"].toInt()) : std::nullopt,
                             .byijian = flashes};
        sheet_ = &box.add<ForceItem>(game, game.force.showing(side["force"]), view).onPlates(276);
    }

    ShowSmallMissionLayer& chapter_;
    const StagePanelData stage_;
    Label* title_ = nullptr;
    Button* toggle_ = nullptr;
    Ref<ForceItem> sheet_;
    bool own_ = false;
};

}  // namespace

void showTeams(ShowSmallMissionLayer& chapter, const StagePanelData& stage) {
    chapter.removeTutorial();
    chapter.ownScene().add<TeamView>(chapter, stage).above(zorder::kPopup - 1);
}

}  // namespace shanhe
