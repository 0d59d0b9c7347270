#include "store/StoreDrawLayer.h"

#include <cstdio>

#include "core/Game.h"
#include "core/Numbers.h"
#include "player/TipLogic.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "store/StoreScene.h"
#include "widgets/AboutGameLayer.h"
#include "widgets/SideBar.h"

namespace shanhe {

struct StoreDrawLayer::Offer {
    /// What all requests of its draws begin with.
    const char* request;
    const char* priceSingle;
    const char* priceTen;
    const char* freeFlag;
    const char* freeTime;
    std::int64_t User::*tickets;
    const char* ticketIcon;
    const char* ticketLabel;
    const char* yuanbaoPromise;
    const char* ticketPromise;
    const char* help;
};

namespace {

constexpr Size kPlate{380, 400};
constexpr float kPlateX = 200, kBeyond = 210, kSingle = 105, kMulti = 275, kButtonY = 128, kPriceY = 82;

constexpr StoreDrawLayer::Offer kOffers[] = {
    {"store#rndcardBy", "STORE_CARD1", "STORE_CARD10", "H:STORE:FREE", "nextFree1Time", &User::kaquan, "res_kapaichouqujuan.png",
     "wodekaquan", "bideshishijk", "bideshishijk20", "gl_sgml"},
    {"store#rndskillBy", "STORE_SKILL1", "STORE_SKILL10", "H:STORE:SFREE", "nextFree1Times", &User::jinengquan,
     "res_jinengchouqujuan.png", "wodejinengquan", "bideshishijj", "bideshishijj20", "gl_sgml1"},
};

}  // namespace

StoreDrawLayer::StoreDrawLayer(StoreScene& store, Type type, std::function<void()> callback)
    : Layer(store.game),
      store_(store),
      offer_(kOffers[type - 1]),
      callback_(std::move(callback)),
      left_(add<NineSlice>("main_pop.png", kPlate)),
      right_(add<NineSlice>("main_pop.png", kPlate)) {
    dim();
    after(0.8s, [this] {
        TouchListener touch;
        touch.began = [](const Touch&) { return true; };
        touch.ended = [this](const Touch&) { slideOut(); };
        setTouch(std::move(touch));
    });
    left_.at(-kBeyond, center().y).run(moveTo(0.2s, center() - Vec2{kPlateX, 0}).ease(sineOut));
    right_.at(screen().width + kBeyond, center().y).run(moveTo(0.2s, center() + Vec2{kPlateX, 0}).ease(sineOut));
    addYuanbaoPlate();
    addTicketPlate();

    add<SideBar>(game);
    addHelpButton(game, *this, offer_.help);
    add<Button>(game, ButtonLook{"btn_back.png"}).at(backPos(size())).named("back").onTap([this] { callback_(); });
}

void StoreDrawLayer::addYuanbaoPlate() {
    const auto& constant = game.rules.constant;
    auto& single = addDraw(left_, kSingle, "danchou", "YuanBao1");
    dot_ = &single.add<Sprite>("tishihongdian.png").at(single.size().width - 6, single.size().height - 6);
    countdown_ = &left_.add<Label>("", 20).tinted(kFontColor).at(kSingle, kButtonY + 48);
    price_ = &addPrice(left_, kSingle, "zc_yuanbao.png", constant.integer(offer_.priceSingle));
    addDraw(left_, kMulti, "10lianchou", "YuanBao10");
    addPrice(left_, kMulti, "zc_yuanbao.png", constant.integer(offer_.priceTen));
    left_.add<Label>(text(offer_.yuanbaoPromise), 20).tinted(kFontColor).at(kPlate.width / 2, 40);
    showFreeDraw();
    left_.every(1s, [this] { showFreeDraw(); });
}

void StoreDrawLayer::addTicketPlate() {
    const auto& constant = game.rules.constant;
    tickets_ = &right_.add<Label>("", 20).tinted(kFontColor).at(kPlate.width / 2, kPlate.height - 40);
    addDraw(right_, kSingle, "danchou", "KaQuan1");
    addPrice(right_, kSingle, offer_.ticketIcon, constant.integer("STORE_KAQUAN1"));
    addDraw(right_, kMulti, "5lianchou", "KaQuan10");
    addPrice(right_, kMulti, offer_.ticketIcon, constant.integer("STORE_KAQUAN10"));
    right_.add<Label>(text(offer_.ticketPromise), 20).tinted(kFontColor).at(kPlate.width / 2, 40);
    showTickets();
    right_.every(1s, [this] { showTickets(); });
}

Button& StoreDrawLayer::addDraw(Node& plate, float x, const char* title, const char* name) {
    return plate.add<Button>(game, "btn_red", text(title)).at(x, kButtonY).named(name).onTap([this, name] {
        // The lesson goes on from here.
        if (std::string_view(name) == "KaQuan10") store_.removeTutorial();
        store_.draw(join(offer_.request, name));
    });
}

Group& StoreDrawLayer::addPrice(Node& plate, float x, const char* icon, int price) {
    auto& group = plate.add<Group>().at(x, kPriceY);
    group.add<Sprite>(icon).scaled(0.5f).at(-26, 0);
    group.add<Label>(std::to_string(price), 22).tinted(kFontColor).anchored(0, 0.5f).at(-6, 0);
    return group;
}

void StoreDrawLayer::showFreeDraw() {
    const bool free = game.tips.hasflag(offer_.freeFlag);
    dot_->setVisible(free);
    if (free) {
        countdown_->setText(text("bencimianfei"));
        price_->setVisible(false);
        return;
    }
    const std::int64_t left = store_.content()[offer_.freeTime].integer() - game.user.ostime();
    // The time has come, and the server will say so any moment.
    if (left < 0) return;
    const TimeSpan span = caldatetime(left);
    char time[16];
    std::snprintf(time, sizeof time, "%02d:%02d:%02d", span.hours, span.minutes, span.seconds);
    countdown_->setText(time);
    price_->setVisible(true);
}

void StoreDrawLayer::showTickets() {
    tickets_->setText(text(offer_.ticketLabel) + " " + std::to_string(game.user.*offer_.tickets));
}

void StoreDrawLayer::slideOut() {
    // Nothing can be tapped meanwhile, so the layer closes once.
    add<Group>().sized(size()).anchored(0, 0).touched({});
    left_.run(moveTo(0.4s, {-150, center().y}).ease(backIn));
    right_.run(sequence({moveTo(0.4s, {screen().width + 150, center().y}).ease(backIn), call([this] { callback_(); })}));
}

}  // namespace shanhe
