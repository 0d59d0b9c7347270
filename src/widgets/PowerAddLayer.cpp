/*
 * Builds a popup that sells stamina and keeps it in step with the server. The count of purchases
 * comes in with the opening offer, with the reply to a purchase and with the one asked for on a
 * new day; each time showOffer stores it and works out price, amount and remainder from the local
 * rules. A tap on the buy button goes to buy, which reads the stored count before it asks the
 * server.
 */
#include "widgets/PowerAddLayer.h"

#include "core/Channel.h"
#include "core/Game.h"
#include "net/ServerLink.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "rules/StaminaOffer.h"
#include "ui/NewDay.h"
#include "ui/Toast.h"
#include "ui/Ui.h"
#include "widgets/Recharge.h"

namespace shanhe {
namespace {

constexpr char kName[] = "addlayer";
constexpr int kOrder = 100;
constexpr Size kBox{540, 280};
constexpr float kButtonsY = 46;

}  // namespace

PowerAddLayer::PowerAddLayer(Game& game, const Value& offer, std::function<void()> closed)
    : Popup(game, kBox, std::move(closed)), price_(box.add<Label>("", 22)), remaining_(box.add<Label>("", 20)) {
    addTitle(text("buchongtili"));
    box.add<NineSlice>("tx_di1.png", Size{500, 130}).at(270, 146);
    price_.tinted(kFontColor).above(1).shrunkTo(480).at(270, 182);
    remaining_.tinted(kFontColor).above(1).at(270, 146);
    box.add<Label>(text("tishengvip"), 20)
        .tinted({242, 193, 78})
        .shrunkTo(480)
        .at(270, 110)
        .hidden(game.channel.hidesVip());
    showOffer(offer["count"].toInt());
    onNewDay(game, *this, [this] {
        askOnce("store#enterbuytili", {}, [this](const Reply& reply) {
            if (reply) showOffer(reply.data()["count"].toInt());
        });
    });

    // Two buttons stand 120 to either side of 270, the middle of the box that is 540 wide. Without
    // the recharge button, buying moves to the middle.
    const bool sells = !game.channel.keepsPlayersIn();
    box.add<Button>(game, plateLook(Plate::main))
        .titled(text("goumai"), 22)
        .at(sells ? 390 : 270, kButtonsY)
        .named("buy")
        .onTap([this] { buy(); });
    if (sells) {
        box.add<Button>(game, plateLook(Plate::other)).titled(text("vipchongzhi"), 22).at(150, kButtonsY).onTap([this] {
            openRecharge(*this);
        });
    }
}

void PowerAddLayer::showOffer(int bought) {
    // Kept because buy works out the offer again from it; the labels alone can't tell whether
    // anything is left.
    bought_ = bought;
    const auto offer = StaminaOffer::of(game.rules, game.user.vip, bought);
    price_.setText(text("shifouhuafeixxybgmtil", {{"yuanbao", offer.price}, {"tili", offer.tili}}));
    remaining_.setText(text("jinrihaikegoumaitl", {{"cnt", join(offer.left, "/", offer.limit)}}));
}

void PowerAddLayer::buy() {
    const auto say = [this](const std::string& words) { showErrorWindow(*this, words, {}, {.order = kOrder}); };
    // With nothing left no request goes out. Players below the highest VIP level read a different
    // text from those who have reached it.
    if (StaminaOffer::of(game.rules, game.user.vip, bought_).left == 0) {
        const bool highest = game.user.vip >= game.rules.constant.integer("MAX_VIP_LVL");
        return say(text(highest ? "tilizugou" : "tishengvip"));
    }
    askOnce("store#buytili", {}, [this, say](const Reply& reply) {
        if (!reply) return;
        showOffer(reply.data()["count"].toInt());
        const Value& error = reply.data()["err"];
        // A reply can succeed and still carry an error, where both nil and "0" mean none. A toast
        // already on the scene also holds back the success message.
        if ((error.isNil() || error == Value("0")) && !ownScene().child("toast")) say(text("goumaitilicg"));
    });
}

void createPowerAddLayer(Game& game, Node& scene, const Value& offer, std::function<void()> closed) {
    // The name serves as the lock: a second call finds the first popup, and its `closed` is never
    // run.
    if (scene.child(kName)) return;
    scene.add<PowerAddLayer>(game, offer, std::move(closed)).above(kOrder).named(kName);
}

}  // namespace shanhe
