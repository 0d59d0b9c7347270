/*
 * Shows one of the player's teams on a sheet above a bar of buttons, and sends the changes made
 * there to the server. kEditors drives the bar: each entry says which layer its button opens and
 * how the list that comes back from it is saved. curTeam_ picks the team, and showTeam rebuilds
 * the sheet when the player's force changes. Replies that call for the scene to be entered anew
 * leave their params in anew_, and beginAnew acts on them only once editor_ is empty. Tokens go a
 * separate way, since their editor reports changes while it stays open.
 */
#include "teams/ForcesScene.h"

#include "core/Events.h"
#include "core/Game.h"
#include "core/PushCenter.h"
#include "core/Scenes.h"
#include "core/Switches.h"
#include "net/ServerLink.h"
#include "player/FeatureLock.h"
#include "player/Force.h"
#include "player/Tutorial.h"
#include "player/User.h"
#include "teams/ForcesEditLayer.h"
#include "teams/LingpaiEditLayer.h"
#include "teams/SkillEditLayer.h"
#include "teams/UpdateEqupLayer.h"
#include "teams/UpdateHeroSkillLayer.h"
#include "teams/UpdateMedalLayer.h"
#include "ui/Toast.h"
#include "ui/Ui.h"
#include "widgets/Avatar.h"
#include "widgets/FilterMenu.h"
#include "widgets/ForceItem.h"
#include "widgets/MainHotNode.h"

namespace shanhe {
namespace {

constexpr int kEditorOrder = 10;
/// The teams that the player may look after; the server may give him a fifth.
constexpr int kTeams = 4;

// Each instance has the same signature whatever layer it creates, so kEditors can keep a plain
// function pointer for every editor.
template <typename Editor>
Layer& open(ForcesScene& scene, int teamno, TeamEditor::OnClosed closed) {
    return scene.add<Editor>(scene.game, teamno, std::move(closed));
}

}  // namespace

// One button of the bar with the editor behind it. Taps and server callbacks capture an entry by
// reference, which works because kEditors is static and outlives the scene.
struct ForcesScene::Editor {
    const char* caption;
    const char* name;
    // Key of the feature that unlocks the editor; without one the editor is open from the start.
    const char* feature = "";
    const char* badge;
    Layer& (*open)(ForcesScene&, int teamno, TeamEditor::OnClosed);
    /// What saves the editor's list, and its name there.
    const char* request;
    const char* field;
    // False for a list that belongs to no single team: save then leaves teamno out of the request.
    bool ofTeam = true;
    /// The whole scene begins anew with what was saved, on the attacking team.
    bool reenters = false;
};

// The order here is the order on the bar, starting at column 2. The names matter outside this
// table too: a lesson looks up editCards to place its copy of that button.
const std::array<ForcesScene::Editor, 5> ForcesScene::kEditors{{
    {.caption = "duiwu_wenzi4",
     .name = "editLordSkills",
     .feature = "skill_hero",
     .badge = "updateHeroSkill",
     .open = open<UpdateHeroSkillLayer>,
     .request = "force#setteamheroskill",
     .field = "heroskills",
     .reenters = true},
    {.caption = "duiwu_wenzi5",
     .name = "editEquipment",
     .feature = "equp_open",
     .badge = "updateEqup",
     .open = open<UpdateEqupLayer>,
     .request = "force#setteamequp",
     .field = "equps",
     .reenters = true},
    {.caption = "duiwu_wenzi6",
     .name = "editMedals",
     .badge = "updateMedal",
     .open = open<UpdateMedalLayer>,
     .request = "force#setteammedal",
     .field = "medals"},
    {.caption = "duiwu_wenzi7",
     .name = "editCards",
     .badge = "updateCard",
     .open = open<ForcesEditLayer>,
     .request = "force#setteamcard",
     .field = "cards"},
    {.caption = "duiwu_wenzi8",
     .name = "editSkills",
     .feature = "store_skill",
     .badge = "updateSkill",
     .open = open<SkillEditLayer>,
     .request = "force#setcardfumo",
     .field = "fumo",
     .ofTeam = false},
}};

ForcesScene::ForcesScene(Game& game, const Value& params)
    : FeatureScene(game, "ForcesScene", {.help = "gl_duiw"}),
      params_(params),
      curTeam_(params["teamno"].toInt(game.force.getAttackTeamNO())),
      news_(game.bus) {}

// The order counts. The group for the sheet is added before the buttons, showTeam writes on the
// two team buttons and so needs them to exist, and the lessons come last because they look for an
// editor button by name. Only this first sheet can flash; later calls of showTeam leave the flag
// at false.
void ForcesScene::layOut() {
    add<NineSlice>("panel_plate.png", Size{size().width + 20, 72}).at(center().x, buttonPlace(0).y);
    ground_ = &add<Group>();
    addTeamButtons();
    addEditorButtons();
    showTeam(static_cast<bool>(params_["isYijian"]));
    goOnTeaching(params_["tutorial"].text());
    news_.on(event::kForceChanged, [this](const Value&) { showTeam(); });
    onNewLord(game, *this, [this] { showTeam(); });
}

// Two team buttons, five editors and the one-click menu make 8; the token editor, when switched
// on, makes 9.
int ForcesScene::columns() const {
    return game.switches.tokens ? 9 : 8;
}

// Spreads the columns evenly about the centre, at most 128 apart. With 9 columns, column 4 stands
// in the middle and column 0 four steps to its left; with 8, the middle falls between columns 3
// and 4.
Vec2 ForcesScene::buttonPlace(int column) const {
    const auto count = static_cast<float>(columns());
    const float step = std::min(size().width / count, 128.0f);
    return {center().x + step * (static_cast<float>(column) - (count - 1) / 2), 46};
}

Button& ForcesScene::addButton(Plate plate, int column, const char* name) {
    // The width follows the distance between neighbours, so that a gap remains: at the full step
    // of 128 a button is 110 wide, at a step of 100 it shrinks to 96.
    const Size size{std::min(110.0f, buttonPlace(1).x - buttonPlace(0).x - 4), 50};
    return add<Button>(game, plateLook(plate, size)).at(buttonPlace(column)).named(name);
}

void ForcesScene::addEditorButtons() {
    std::vector<HotPointEntry> badges;
    int column = 2;
    for (const Editor& editor : kEditors) {
        auto& button = addButton(Plate::other, column++, editor.name).onTap([this, &editor] { openEditor(editor); });
        const FeatureLock lock = *editor.feature ? lockOf(editor.feature, game.user, game.rules, game.switches)
                                                 : FeatureLock{.open = true, .level = {}};
        if (lock.open) {
            button.captioned(wordPicture(editor.caption));
        } else {
            // A locked editor keeps its place in the bar, but shows the level it needs and can't
            // be tapped.
            button.titled(text("xjijiesuo", {{"lvl", lock.level.value_or(0)}}), 18).setEnabled(false);
        }
        badges.push_back({editor.badge, BadgePlace::teamTool, Ref<Node>(button), !lock.open});
    }
    if (game.switches.tokens) {
        // After the loop column is 7, the place between the last editor and the one-click menu.
        addButton(Plate::other, column, "editTokens").captioned(wordPicture("duiwu_lingpai")).onTap([this] {
            openTokenEditor();
        });
    }
    add<MainHotNode>(game, badges);
}

void ForcesScene::addTeamButtons() {
    // onTutEventHandler takes a null teamButton_ to mean that the scene isn't laid out yet, and
    // ignores the event.
    teamButton_ = &addButton(Plate::other, 0, "team").onTap([this] { openTeamMenu(); });
    defenceButton_ = &addButton(Plate::other, 1, "defend").onTap([this] { defend(); });
    addButton(Plate::main, columns() - 1, "oneClick").captioned(wordPicture("duiwu_wenzi9")).onTap([this] {
        openOneClickMenu();
    });
}

void ForcesScene::showTeam(bool flashes) {
    // The button shows either a picture or a number, so what the last team left must go first.
    // Teams 1 to 4 use duiwu_wenzi16 to duiwu_wenzi19; a fifth gets the plain text 5.
    if (Node* caption = teamButton_->child("caption")) caption->remove();
    if (curTeam_ <= kTeams) {
        teamButton_->titled("").captioned(wordPicture(join("duiwu_wenzi", 15 + curTeam_)));
    } else {
        teamButton_->titled(std::to_string(curTeam_));
    }
    showDefence();

    if (sheet_) sheet_->remove();
    const ForceView view{.hero = game.user.avatar,
                         .lvl = game.user.lvl,
                         .battack = true,
                         .teamno = curTeam_,
                         .byijian = flashes,
                         .bself = true};
    // The force can change while an editor is open; the new sheet then stays hidden until the
    // editor closes.
    sheet_ = &ground_->add<ForceItem>(game, game.force, view)
                  .at(center() + Vec2{17, -28})
                  .hidden(static_cast<bool>(editor_));
    if (game.force.getTeamCard(curTeam_).empty()) {
        sheet_->add<Label>(text("haimeiyoubuzhen"), 20).tinted(kFontColor).outlined(1, kBlack).at(140, -176);
    }
}

void ForcesScene::showDefence() {
    const bool defends = curTeam_ == game.force.getDefTeamNO();
    defenceButton_->titled(text(defends ? "dangqianfangyuduiwu" : "sheweifangyuduiwu"), 18).setEnabled(!defends);
}

void ForcesScene::openEditor(const Editor& editor) {
    removeTutorial();
    sheet_->setVisible(false);
    // A late reply may show another team meanwhile.
    editor_ = editor.open(*this, curTeam_, [this, &editor, teamno = curTeam_](const Value& list) {
        sheet_->setVisible(true);
        // Nil means that there is nothing to save, so a re-entry that waited for this editor can
        // go ahead now.
        list.isNil() ? beginAnew({}) : save(editor, teamno, list);
    });
    editor_->above(kEditorOrder);
}

void ForcesScene::openTokenEditor() {
    removeTutorial();
    sheet_->setVisible(false);
    auto changed = [this, teamno = curTeam_](const Value& lvls) {
        // The player has gone back: the sheet catches up with the tokens saved meanwhile, and a
        // waiting re-entry goes ahead.
        if (lvls.isNil()) {
            showTeam();
            return beginAnew({});
        }
        const auto data = Value::map({{"teamno", teamno}, {"lvls", lvls}});
        game.server.ask(*this, "force#setteamtoken", data, [this](const Reply& reply) {
            // The reply may come after the player has gone back or opened another editor. The cast
            // then gives null, and just the sheet is renewed.
            auto* editor = dynamic_cast<LingpaiEditLayer*>(editor_.get());
            if (!editor) return showTeam();
            editor->reloadLingpaiList();
            // Of several changes the last one holds.
            if (!reply && !game.server.isAsking(*this)) editor->reloadSlots();
        });
    };
    editor_ = add<LingpaiEditLayer>(game, curTeam_, std::move(changed)).above(kEditorOrder);
}

// On success the team is redrawn in place or, with reenters, the scene begins anew. A failed save
// leaves the sheet as it was, yet still ends in beginAnew({}), because another reply may have left
// a re-entry waiting.
void ForcesScene::save(const Editor& editor, int teamno, const Value& list) {
    auto data = Value::map({{editor.field, list}});
    if (editor.ofTeam) data.set("teamno", teamno);
    game.server.ask(*this, editor.request, std::move(data), [this, &editor](const Reply& reply) {
        if (reply && editor.reenters) return beginAnew(Value::map());
        if (reply) {
            game.bus.pushEvent(event::kRedDotsChanged);
            showTeam();
        }
        beginAnew({});
    });
}

// Example: the reply to a saved equipment list arrives while the medal editor is open. The empty
// map is kept in anew_ and nothing happens yet; when the medal editor closes without a change,
// beginAnew({}) finds the map and enters the scene. Newer params replace those that wait.
void ForcesScene::beginAnew(const Value& params) {
    if (!params.isNil()) anew_ = params;
    if (!editor_ && !anew_.isNil()) game.scenes.enterScene(name(), anew_);
}

void ForcesScene::openTeamMenu() {
    add<FilterMenu>(game, FilterMenu::Set::team, teamButton_->position(), FilterMenu::Unfolds::up,
                    [this](const FilterMenu::Choice& choice) { chooseTeam(choice.klass.toInt()); });
}

void ForcesScene::chooseTeam(int teamno) {
    // An empty team can't attack: it is shown to be filled.
    if (game.force.getTeamCard(teamno).empty()) return game.scenes.enterScene(name(), Value::map({{"teamno", teamno}}));
    game.server.ask(*this, "force#setattack", Value::map({{"teamno", teamno}}), [this](const Reply& reply) {
        if (!reply) return;
        // The number is read back from the player's state, not taken from the tap, so the sheet
        // shows the team that really attacks now.
        curTeam_ = game.force.getAttackTeamNO();
        showTeam();
    });
}

void ForcesScene::defend() {
    // Disabled before the request goes out, so that a second tap can't repeat it. showDefence sets
    // the button by the player's state, whether the request succeeds or fails.
    defenceButton_->setEnabled(false);
    game.server.ask(*this, "force#setdef", Value::map({{"teamno", curTeam_}}), [this](const Reply& reply) {
        showDefence();
        if (reply) showErrorWindow(*this, text("shezhifangyucg"), {}, {.order = 100});
    });
}

void ForcesScene::openOneClickMenu() {
    removeTutorial();
    add<FilterMenu>(game, FilterMenu::Set::oneClick, buttonPlace(columns() - 1), FilterMenu::Unfolds::up,
                    [this](const FilterMenu::Choice& choice) { chooseOneClick(choice.klass.toInt()); });
}

// The row counts from 1 and must lie between 1 and 6 to stay inside kRows. Row 1 sends
// force#yijian with zu 0, row 3 sends force#yijianzu with zu 4, and row 6 the same with zu 1.
void ForcesScene::chooseOneClick(int row) {
    static constexpr struct {
        const char* request;
        int zu;
    } kRows[] = {{"force#yijian", 0},   {"force#yijianxiexiaskill", 0}, {"force#yijianzu", 4},
                 {"force#yijianzu", 3}, {"force#yijianzu", 2},          {"force#yijianzu", 1}};
    removeTutorial();
    const auto& [request, zu] = kRows[row - 1];
    askOnce(request, Value::map({{"teamno", curTeam_}, {"zu", zu}}), [this](const Reply& reply) {
        if (!reply) return;
        auto params = Value::map({{"isYijian", true}});
        // A step reported by the tutorial itself goes before the one that onTutEventHandler kept
        // in kTutorial_.
        const std::string step = game.tutorial.ischanged().value_or(kTutorial_);
        if (!step.empty()) params.set("tutorial", step);
        beginAnew(params);
    });
}

}  // namespace shanhe
