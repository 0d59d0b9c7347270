#include "profile/DeleteAccount.h"

#include "core/Channel.h"
#include "core/Endpoints.h"
#include "core/Game.h"
#include "core/Scenes.h"
#include "net/HttpClient.h"
#include "net/LoginSession.h"
#include "net/ServerLink.h"
#include "player/Accounts.h"
#include "player/User.h"
#include "ui/Dialog.h"
#include "ui/Scene.h"
#include "ui/Toast.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

void finish(const Engine& engine, const std::string& account, const HttpReply& reply) {
    auto* scene = shanhe::Scene::running(engine);
    // Who has signed in with another account meanwhile keeps that.
    if (!scene || scene->game.accounts.userInfoLast().id != account) return;
    Game& game = scene->game;
    showModalLayerBlack(game, false);
    const Value answer = reply.ok() ? parseJsonOr(reply.body) : Value();
    const std::string told = answer["msg"].text();
    if (told.empty()) return void(createAlertlayer(*scene, scene->text("zhuxiaosb")));
    if (told != "success") return void(createAlertlayer(*scene, told));
    game.server.disconnect();
    game.accounts.eraseUser();
    createAlertlayer(*scene, scene->text("zhuxiaocg"), [&game] { game.scenes.enterScene("LoginScene"); });
}

/// Everybody knows a player's id. Only he has the secret of this login, and nothing that is sent tells it.
std::string proof(const Game& game) {
    GameGreeting claim = game.login.greeting;
    claim.qudao = "delete_account";
    return claim.signedWith(game.login.secret);
}

}  // namespace

void deleteAccount(Screen& asker) {
    Game& game = asker.game;
    createSureOrCancellayer(asker, asker.text("zhuxiaoqr"), [&game](Answer answer) {
        if (answer != Answer::ok) return;
        // One request at a time: nothing can be tapped until it is answered.
        showModalLayerBlack(game, true);
        auto request = HttpRequest::get(join(game.endpoints.webApi, "delete_account?q=", urlEncode(game.channel.text()),
                                             "&uid=", game.user.userid));
        request.headers.emplace_back("X-Proof", proof(game));
        const auto answered = [&engine = game.engine, account = game.accounts.userInfoLast().id](
                                  const HttpReply& reply) { finish(engine, account, reply); };
        game.http.send(std::move(request), answered).release();
    });
}

}  // namespace shanhe
