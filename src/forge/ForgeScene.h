#pragma once

#include <optional>

#include "forge/Attempts.h"
#include "forge/Workshop.h"

namespace ink {
class ProgressBar;
}

namespace shanhe {

class Furnace;

/// The token forge: the player stakes a token in a workshop and decides after every attempt how far to push his luck.
/// The server keeps the chain; whoever leaves in its middle finds it as it was.
class ForgeScene : public Workshop {
 public:
    ForgeScene(Game& game, const ink::Value& params);

    ink::Value getSceneData() const override;

 protected:
    void furnish() override;
    void goBack() override;
    /// The figure walks round the furnace.
    void onStep(WalkingAvatar& hero) override;

 private:
    void showHall(bool show);
    void enterForge(int lvl);
    void tapFurnace();
    void onAnswer(const ForgeResult& result);
    void finish(const ForgeResult& result);
    /// Takes a copy: the one that lay waiting is cleared.
    void showResultLayer(ForgeResult result);
    void leaveResult(const ForgeResult& result, Choice choice);
    /// The next tap on the furnace begins a new chain.
    void rest();
    void resume(const ink::Value& data);
    /// The token lies in the furnace as it was.
    void leaveAsBefore(const ForgeResult& before);

    void askRank();
    void askFailures();
    /// Without a `current` there is nothing to show.
    void updateProgress(std::optional<int> current, std::optional<int> total);
    void glow();

    void ask(const char* what, ink::Value data, std::function<void(const ink::Value&)> done = {});
    void fail(bool releases);

    /// 0 for none, as long as the hall is shown.
    int lvlBegin_ = 0;
    int lvlForge_ = 0;
    int curCnt_ = 0;
    /// A success that the player left in the furnace.
    ForgeResult context_;
    /// Busy until the player has left the result.
    Attempts attempts_;
    std::optional<int> failcnt_;
    std::optional<int> maxfail_;
    float patience_ = 0;

    Furnace* furnace_ = nullptr;
    WallBoard* board_ = nullptr;
    ink::Node* pity_ = nullptr;
    ink::ProgressBar* pityBar_ = nullptr;
    ink::Ref<Layer> hall_;
};

}  // namespace shanhe
