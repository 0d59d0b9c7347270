#pragma once

#include <array>
#include <optional>
#include <string>

#include "core/PushCenter.h"
#include "teams/TeamEditor.h"
#include "tutorial/FeatureScene.h"

namespace shanhe {

class ForceItem;

/// The player's teams, one at a time: which one attacks and which one defends, the editors of all that a team is made
/// of, and whole teams put together by one tap.
///
/// `params` may name the team (`teamno`); without it the attacking one is shown. After a one-click operation the scene
/// enters itself anew with `isYijian`, and with the lesson to go on with in `tutorial`.
class ForcesScene : public FeatureScene {
 public:
    ForcesScene(Game& game, const ink::Value& params);

 protected:
    void layOut() override;
    void onTutEventHandler(const ink::Value& event) override;

 private:
    struct Editor;
    static const std::array<Editor, 5> kEditors;

    void addEditorButtons();
    void addTeamButtons();
    void openEditor(const Editor& editor);
    void save(const Editor& editor, int teamno, const ink::Value& list);
    /// Enters the scene anew, but never closes an editor: it waits until the player has done so. Nil for what waits.
    void beginAnew(const ink::Value& params);
    void openTokenEditor();
    void openTeamMenu();
    void chooseTeam(int teamno);
    void openOneClickMenu();
    void chooseOneClick(int row);
    void defend();

    /// The cards flash when one tap has put the team together.
    void showTeam(bool flashes = false);
    void showDefence();
    int columns() const;
    ink::Vec2 buttonPlace(int column) const;
    /// One of the buttons along the lower edge.
    Button& addButton(Plate plate, int column, const char* name);

    // The guided tutorial: ForcesLessons.cpp.
    void goOnTeaching(const std::string& flag);

    const ink::Value params_;
    int curTeam_;
    /// The lesson that goes on after a one-click operation.
    std::string kTutorial_;
    /// The sheet is built anew with each change, but stays below the bar's drawer.
    Node* ground_ = nullptr;
    ink::Ref<ForceItem> sheet_;
    ink::Ref<Layer> editor_;
    ink::Value anew_;
    Button* teamButton_ = nullptr;
    Button* defenceButton_ = nullptr;
    EventListener news_;
};

}  // namespace shanhe
