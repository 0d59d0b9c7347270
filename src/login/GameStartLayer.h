#pragma once

#include <memory>

#include "core/ServerList.h"
#include "login/SignInRoutes.h"
#include "net/protocol/LoginClient.h"
#include "nodes/CheckBox.h"
#include "player/SavedAccount.h"
#include "ui/Ui.h"

namespace shanhe {

/// From here the player enters the game: who plays, on which server, and the start button. Each step that the title
/// scene has to take is posted as event "gameStart".
class GameStartLayer : public Layer {
 public:
    // What "gameStart" tells as `result`.
    static constexpr char GAME_START[] = "msgOK";
    static constexpr char CHOOSE_ID[] = "msgID";
    static constexpr char CHOOSE_SERVER[] = "msgSERVER";
    static constexpr char CONNECT_ERR[] = "ERROR";

    /// `whenOpen` asks the gate anew and runs its argument when play is open.
    GameStartLayer(Game& game, std::function<void(std::function<void()>)> whenOpen);

    /// Shows the saved or picked server as the latest list has it. Without a saved one the first becomes it.
    void updateZoneSel();
    void pickServer(const std::string& id);
    void showAccount(const SavedAccount& account);
    void showAccountControls(bool shown);
    /// Takes presses again; whoever was signing in no longer is.
    void reset();

 private:
    void addAccountControls();
    void addTerms();
    void start();
    void enterGame();
    void connect(const ServerEntry& server);
    void refuse(const char* key, int order = zorder::kPopup);
    void post(const char* result, int code = 0);
    /// The picked server's entry, else the saved one's.
    const ServerEntry* server() const;

    SignInRoutes& routes_;
    Label* account_ = nullptr;
    Button* accountButton_ = nullptr;
    Label* serverName_ = nullptr;
    Button* serverButton_ = nullptr;
    std::string picked_;
    bool busy_ = false;
    std::unique_ptr<LoginClient> client_;
    /// Ends a handshake in which the login server falls silent.
    Timer patience_;
};

}  // namespace shanhe
