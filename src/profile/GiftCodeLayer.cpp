/*
 * Shows a box with one text field and one button, and both the return key and the button lead to
 * redeem(). That sends the code by HTTP and judges the JSON reply, which may arrive after the
 * dialog has gone. So the reply handler finds the running scene through the engine and tests its
 * reference to the dialog before it uses it.
 */
#include "profile/GiftCodeLayer.h"

#include "core/Channel.h"
#include "core/Endpoints.h"
#include "core/Game.h"
#include "core/Words.h"
#include "player/Accounts.h"
#include "player/User.h"
#include "ui/Scene.h"
#include "ui/Toast.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr Size kBox{520, 270};
constexpr int kLongest = 20;

}  // namespace

GiftCodeLayer::GiftCodeLayer(Game& game, std::function<void()> closed)
    : InfoBox(game, kBox, std::move(closed)), field_(box.add<EditField>(text("qingshurudhm"))) {
    addTitle(text("libaoduihuan"));
    field_.limit(kLongest).sized(400, 60).at(kBox.width / 2, kBox.height / 2 + 10).named("giftCode").onReturn([this] {
        redeem();
    });
    box.add<Button>(game, Plate::main, text("duihuan")).at(kBox.width / 2, 52).named("redeem").onTap([this] {
        redeem();
    });
}

void GiftCodeLayer::redeem() {
    if (trimmed(field_.value()).empty()) return;
    const std::string address = join(
        game.endpoints.webApi, "api/cdkey/exchangecdk?serverid=", urlEncode(game.accounts.userInfoLast().serverId),
        "&cdkey=", urlEncode(field_.value()), "&uid=", game.user.userid, "&channel=", urlEncode(game.channel.text()));
    // The answer is told also to who has closed the dialog.
    game.http
        .send(HttpRequest::get(address),
              [&engine = game.engine, self = Ref<GiftCodeLayer>(*this)](const HttpReply& reply) {
                  auto* scene = shanhe::Scene::running(engine);
                  // A request that was never completed ends without a word, and so does a reply
                  // that finds no running scene.
                  if (!reply.completed() || !scene) return;
                  const Value answer = reply.ok() ? parseJsonOr(reply.body) : Value();
                  // A failed status leaves an empty value, which is no table, so it ends in the
                  // same message as a body that cannot be read.
                  if (!answer.isTable()) return showErrorWindow(*scene, scene->text("duihuanmabucunzai"));
                  if (answer["err"].integer() != 0) return showErrorWindow(*scene, answer["msg"].text());
                  if (self && self->redeemed_) self->redeemed_();
              })
        .release();
}

}  // namespace shanhe
