#pragma once

#include "core/LoginType.h"
#include "core/PushCenter.h"
#include "login/LoadingQueue.h"
#include "login/TitleScreen.h"
#include "ui/Scene.h"
#include "ui/Ui.h"

namespace shanhe {

class AccountPanel;
class GameStartLayer;
class Gate;
class HotUpdate;
class LoadingScreen;
class SignInChooser;

/// The title screen: every run begins here, and every logout and failed sign-in comes back. It asks for the servers,
/// lets an update run, hosts the panels of the sign-in, and loads the player's state before the hub opens.
class LoginScene : public Scene {
 public:
    LoginScene(Game& game, const ink::Value& params);
    ~LoginScene() override;

 protected:
    void onEnter() override;
    void onExit() override;

 private:
    // In the order in which the panels lie.
    static constexpr int kStartOrder = 2, kAccountOrder = 3, kPickerOrder = 4, kNoticeOrder = 5, kProgressOrder = 10;

    void addControls();
    Button& addCorner(const char* picture, const char* caption, const char* name, std::function<void()> tap);
    void placeCorners();
    void addFooter();

    /// Asks the gate, lets an update run, and shows the panel to start from.
    void beginSignIn();
    void whenOpen(std::function<void()> play);
    /// The box of a lost connection; a touch makes the scene anew.
    void failWith(const std::string& words, bool first = false);
    void updateStateText(const std::string& words);

    void onStartPanel(const ink::Value& event);
    void onAccount(const ink::Value& event);
    void showAccountPanel();
    void dismissAccountPanel();
    void choose(LoginType kind);
    void pickServer();
    void switchServers(TitleScreen::Servers servers);
    void activateDevice();
    void showNotices();
    void showAgeAdvice();
    void askToLogOut();
    void logOut();

    void beginLoading();
    void connect();
    void sendNextStep();
    void request(const std::string& name);
    void onLoadingMessage(const ink::Value& message);
    void stopLoading(const std::string& words);
    void finishLoading();

    const bool first_;
    const bool rebuild_;
    EventListener events_;
    LoadingQueue queue_;

    Gate* gate_ = nullptr;
    HotUpdate* update_ = nullptr;
    GameStartLayer* start_ = nullptr;
    AccountPanel* accounts_ = nullptr;
    SignInChooser* chooser_ = nullptr;
    LoadingScreen* loading_ = nullptr;
    Button* notice_ = nullptr;
    Button* logout_ = nullptr;
    Button* community_ = nullptr;
    Label* state_ = nullptr;
    bool choosing_ = false;
    /// The login has succeeded: the game loads, and the title's controls count no more.
    bool entering_ = false;
    /// Ends a loading whose answer stays away.
    Timer patience_;
};

}  // namespace shanhe
