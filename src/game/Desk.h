#pragma once

#include "net/ScreenDesk.h"
#include "scene/Node.h"

namespace shanhe {

struct Game;

/// Shows on the running scene what the server connection has to say.
class Desk : public ScreenDesk {
 public:
    /// The application as it runs now; told anew after every restart.
    void serve(Game& game);

    const Channel& channel() const override;
    const Texts& texts() const override;
    const std::string& version() const override { return version_; }
    ink::Size screen() const override;

    void toast(const std::string& words, int order, std::function<void()> after) override;
    void alert(const std::string& words) override;
    void ask(const std::string& words, std::function<void(bool)> answer) override;
    void showConnectionLost(const std::string& why) override;
    void showWeakNetwork(bool weak) override;

    bool showsTutorial() const override;
    void restartTutorial() override;
    void showPlayer(const ink::Value& uinfo) override;
    void showRewards(const ink::Value& bonus) override;
    void openScene(const std::string& name, const ink::Value& params) override;
    void startFight(const ink::Value& message, const std::string& from) override;

    void restart() override;
    void showTitle(ink::Seconds delay) override;
    void exitGame() override;

    void reportTutorialStep(const std::string& step) override;
    void reportRoleCreated() override;
    void reportProgress() override;

 private:
    Game* game_ = nullptr;
    std::string version_;
    /// The dialog that says so; it goes with its scene.
    ink::Ref<ink::Node> connectionLost_;
};

}  // namespace shanhe
