/*
 * Disconnects and clears the server's handler before leaving for the login scene, which gets
 * `bRebuild` along.
 */
#include "ui/Session.h"

#include "core/Game.h"
#include "core/SceneStack.h"
#include "net/ServerLink.h"

namespace shanhe {

void logout(Game& game) {
    game.server.disconnect();
    game.server.clearHandler();
    game.backStack.leaveFor("LoginScene", ink::Value::map({{"bRebuild", true}}));
}

}  // namespace shanhe
