#include "campaign/TeamView.h"

#include "campaign/ShowSmallMissionLayer.h"
#include "core/Game.h"
#include "net/ServerLink.h"
#include "player/Force.h"
#include "ui/Scene.h"
#include "widgets/CardItem.h"

namespace shanhe {
namespace {

class TeamView : public Layer {
 public:
    TeamView(ShowSmallMissionLayer& chapter, const StagePanelData& stage)
        : Layer(chapter.game), chapter_(chapter), stage_(stage), plate_(add<NineSlice>("main_pop.png", kPlate)) {
        named("teamView").dim();
        plate_.at(center() - Vec2{0, 16}).add<Sprite>("main_pop_light.png").at(kPlate.width / 2, kPlate.height - 34);
        title_ = &plate_.add<Label>("", 26).tinted(kFontColor).at(kPlate.width / 2, kPlate.height - 32);
        onTapOutside(plate_, [this] { remove(); });

        auto& challenge = addButton("btn_gold", kChallenge, 320);
        challenge.titled(text("tiaozhan")).titleColor(kFontOnGold).onTap([this, &challenge] {
            if (game.server.isAsking(chapter_)) return;
            challenge.setEnabled(false);
            chapter_.fight(stage_, guard(std::function([&challenge] { challenge.setEnabled(true); })));
        });
        if (stage_.guandata0.isTable()) {
            toggle_ = &addButton("btn_red", kOtherTeam, 100);
            toggle_->onTap([this] {
                chapter_.removeTutorial();
                show(!own_);
            });
        }
        show(false);
    }

 private:
    static constexpr Size kPlate{900, 530};

    Button& addButton(const std::string& look, const char* name, float x) {
        constexpr float kBelow = 220;
        auto& button = add<Button>(game, ButtonLook{look + ".png", look + "_pressed.png", look + "_disabled.png", true, {150, 54}});
        return button.at(center() + Vec2{x, -kBelow}).named(name);
    }

    void show(bool own) {
        own_ = own;
        title_->setText(text(own ? "wodeduiwu" : "direnduiwu"));
        if (toggle_) toggle_->titled(text(own ? "chakandiren" : "chakanwofang"));
        if (sheet_) sheet_->remove();
        sheet_ = &plate_.add<Group>().at(kPlate.width / 2, kPlate.height / 2);

        constexpr int kPerRow = 6;
        const Value& side = own ? stage_.guandata0 : stage_.guandata;
        const Force force = game.force.fighting(side["force"]);
        int place = 0;
        for (const int cid : force.getTeamCard(force.getDefTeamNO())) {
            if (cid == 0) continue;
            sheet_->add<CardItem>(game, CARD_FORCE_LITTLE, shared(force.getTeamCardInfoByCID(force.getDefTeamNO(), cid)))
                .at(-290 + 116 * static_cast<float>(place % kPerRow), 110 - 120 * static_cast<float>(place / kPerRow));
            ++place;
        }
    }

    ShowSmallMissionLayer& chapter_;
    const StagePanelData stage_;
    NineSlice& plate_;
    Label* title_ = nullptr;
    Button* toggle_ = nullptr;
    Ref<Group> sheet_;
    bool own_ = false;
};

}  // namespace

void showTeams(ShowSmallMissionLayer& chapter, const StagePanelData& stage) {
    chapter.removeTutorial();
    chapter.ownScene().add<TeamView>(chapter, stage).above(zorder::kPopup - 1);
}

}  // namespace shanhe
