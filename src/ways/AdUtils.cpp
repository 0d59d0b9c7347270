/*
 * Pays for a server request with a rewarded video. playReward() first gets an order from the web
 * service, unless the channel plays without one, and then play() covers the scene and starts the
 * video. What play() sets up is undone in its `finish`, which also passes the result on. The
 * request itself travels inside the order or, without an order, is sent to the game server after
 * an "ok".
 */
#include "ways/AdUtils.h"

#include "channels/ChannelServices.h"
#include "core/Channel.h"
#include "core/Endpoints.h"
#include "core/Game.h"
#include "core/Host.h"
#include "core/Switches.h"
#include "net/HttpClient.h"
#include "net/ServerLink.h"
#include "nodes/Particles.h"
#include "player/Accounts.h"
#include "player/User.h"
#include "ui/Scene.h"
#include "ui/Toast.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

using Result = std::function<void(const std::string&)>;

/// No touch counts while the video is shown over the game.
Layer& cover(Scene& scene) {
    constexpr int kAboveAll = 100000;
    auto& cover = scene.add<Layer>(scene.game).dim({10, 10, 10, 180}).above(kAboveAll).named("video");
    auto& words = cover.add<Label>(scene.text("load_ad"), 28).at(cover.box().center());
    words.run(forever(sequence({moveBy(0.4s, {0, 6}), moveBy(1s, {0, -6}).ease(bounceOut)})));
    return cover;
}

void play(Scene& scene, const std::string& order, const Value& action, const Result& callback) {
    Game& game = scene.game;
    // The connection outlives the scene and even the application around it; a video may last longer than both.
    const auto tell = [&server = game.server](const std::string& name, const Value& data) {
        if (server.isConnected()) server.send(name, data);
    };
    tell("pauseheart", Value::map());
    Layer& curtain = cover(scene);
    // With an order, the action has already gone out as its `senddata`; sending it here too would
    // ask for it twice. Read now, so that `finish` needs neither scene nor game.
    const bool sendsAction = game.services.playsWithoutOrder();
    // Holds copies and a Ref to the curtain, because the scene may be gone when the video ends;
    // the Ref is then empty and there is nothing to remove.
    const Result finish = [=, curtain = Ref<Layer>(curtain)](const std::string& result) {
        if (curtain) curtain->remove();
        tell("resumeheart", Value::map());
        if (sendsAction && result == "ok") tell(action["name"].text(), action["data"]);
        if (callback) callback(result);
    };
    // In test mode no video plays: two seconds of curtain count as one watched to the end.
    if (game.switches.testAd) {
        curtain.after(2s, [finish] { finish("ok"); });
    } else {
        game.services.playReward(order, finish);
    }
}

}  // namespace

void playReward(Game& game, const Value& action, Result callback) {
    Scene* scene = Scene::running(game);
    // Without a running scene there is nothing to cover, and `callback` hears nothing.
    if (!scene) return;
    if (game.services.playsWithoutOrder()) return play(*scene, "", action, callback);
    const auto order = Value::map({{"roleName", game.user.nickname},
                                   {"channel", game.channel.id()},
                                   {"uid", game.user.userid},
                                   {"zoneId", game.accounts.userInfoLast().serverId},
                                   {"senddata", toJson(action)},
                                   {"os", game.host.platform}});
    const auto answered = [scene, action, callback](const HttpReply& answer) {
        const Value reply = answer.ok() ? parseJsonOr(answer.body) : Value();
        // A failed request becomes a nil value and ends here, like a body that isn't a map.
        if (!reply.isMap()) return showErrorWindow(*scene, scene->text("guanggaoqingqiusb"));
        // A reply without `err` reads as -1 and so counts as refused.
        if (reply["err"].integer(-1) != 0) return showErrorWindow(*scene, reply["msg"].text());
        play(*scene, reply["out_trade_no"].text(), action, callback);
    };
    // `answered` holds the scene as a bare pointer, so it is handed over through the scene's
    // safe().
    game.http.send(HttpRequest::json(game.endpoints.webApi + "/ad_unified_order", order), scene->safe(answered))
        .release();
}

void btnEffect(Button& button) {
    button.add<Particles>("zhucheng_lizi.plist").removedWhenDone().scaled(1.2f).at(button.box().center());
    // Swells to 1.1 and shrinks back, two seconds a round.
    button.run(forever(sequence({scaleTo(1s, 1), scaleTo(1s, 1.1f)})));
}

}  // namespace shanhe
