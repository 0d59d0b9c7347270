/*
 * Shows the draws of one kind on two plates that slide in from the sides, yuanbao on the left and
 * tickets on the right. A row of kOffers holds all that differs between cards and skills, so the
 * code itself has no branches for the kind. Taps on the draw buttons go to the store scene, which
 * also holds the time of the next free draw. Events for red dots and user changes refresh the free
 * draw and the ticket count, and a tap on the layer slides the plates out and closes it.
 */
#include "store/StoreDrawLayer.h"

#include "core/Events.h"
#include "core/Game.h"
#include "core/Numbers.h"
#include "player/TipLogic.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "store/Showcase.h"
#include "store/StoreScene.h"

namespace shanhe {

struct StoreDrawLayer::Offer {
    /// What all requests of its draws begin with.
    const char* request;
    // A flag in the tips that says whether a draw is free now, and the key in the store's content
    // for the time of the next one.
    const char* freeFlag;
    const char* freeTime;
    // A pointer to member, so that the same code can read either ticket count from the user.
    std::int64_t User::*tickets;
    const char* ticketIcon;
    const char* ticketLabel;
    const char* yuanbaoPromise;
    const char* ticketPromise;
    const char* help;
    Showcase::Cast yuanbaoCast, ticketCast;
};

namespace {

constexpr Size kPlate{384, 452};
constexpr float kPlateX = 200, kBeyond = 210, kMiddle = kPlate.width / 2;
/// From a plate's lower edge. The tutorial points at the lower button.
constexpr float kShowcaseY = 330, kNoteY = 205, kSingleY = 141, kMultiY = 71, kPromiseY = 28;

constexpr Size kButton{262, 56};
// Matches the place addPrice gives the title, so that showFreeDraw can put it back there after a
// free draw had it centred.
constexpr Vec2 kTitleBesidePrice{kButton.width * 0.3f, kButton.height / 2};
constexpr Color kFree{160, 240, 140};

// The order follows StoreDrawLayer::Type, which starts at 1: the constructor reads row type - 1.
// The layer keeps a reference to its row, which lasts as long as the program.
constexpr StoreDrawLayer::Offer kOffers[] = {
    {.request = "store#rndcardBy",
     .freeFlag = "H:STORE:FREE",
     .freeTime = "nextFree1Time",
     .tickets = &User::kaquan,
     .ticketIcon = "res_kapaichouqujuan.png",
     .ticketLabel = "wodekaquan",
     .yuanbaoPromise = "bideshishijk",
     .ticketPromise = "bideshishijk20",
     .help = "gl_sgml",
     .yuanbaoCast = {"store_stage_gold.png", false, {39, 1, 37}},
     .ticketCast = {"store_stage_jade.png", false, {23, 29, 16}}},
    {.request = "store#rndskillBy",
     .freeFlag = "H:STORE:SFREE",
     .freeTime = "nextFree1Times",
     .tickets = &User::jinengquan,
     .ticketIcon = "res_jinengchouqujuan.png",
     .ticketLabel = "wodejinengquan",
     .yuanbaoPromise = "bideshishijj",
     .ticketPromise = "bideshishijj20",
     .help = "gl_sgml1",
     .yuanbaoCast = {"store_stage_gold.png", true, {10, 21, 34}},
     .ticketCast = {"store_stage_jade.png", true, {3, 4, 28}}},
};

}  // namespace

StoreDrawLayer::StoreDrawLayer(StoreScene& store, Type type, std::function<void()> callback)
    : Page(store.game, {.background = "", .help = kOffers[type - 1].help}, std::move(callback)),
      store_(store),
      offer_(kOffers[type - 1]),
      left_(add<NineSlice>("main_pop.png", kPlate)),
      right_(add<NineSlice>("main_pop.png", kPlate)),
      news_(store.game.bus) {
    dim();
    // The handler that closes the layer is set after 0.8 s, when the plates have long finished
    // their 0.2 s slide. Until then a tap on the layer doesn't close it.
    after(0.8s, [this] {
        TouchListener touch;
        touch.began = [](const Touch&) { return true; };
        touch.ended = [this](const Touch&) { slideOut(); };
        setTouch(std::move(touch));
    });
    left_.at(-kBeyond, center().y).run(moveTo(0.2s, center() - Vec2{kPlateX, 0}).ease(sineOut));
    right_.at(screen().width + kBeyond, center().y).run(moveTo(0.2s, center() + Vec2{kPlateX, 0}).ease(sineOut));
    // Both plates have to be built before the listeners are set, because showFreeDraw and
    // showTickets write through pointers that are filled in here.
    addYuanbaoPlate();
    addTicketPlate();
    news_.on(event::kRedDotsChanged, [this](const Value&) { showFreeDraw(); });
    news_.on(event::kUserChanged, [this](const Value&) { showTickets(); });
}

void StoreDrawLayer::addYuanbaoPlate() {
    const DrawPrice single = priceOf("YuanBao1"), ten = priceOf("YuanBao10");
    left_.add<Showcase>(game, offer_.yuanbaoCast).at(kMiddle, kShowcaseY);
    single_ = &addDraw(left_, kSingleY, "danchou", "YuanBao1");
    dot_ = &single_->add<Sprite>("tishihongdian.png").scaled(0.25f).at(kButton.vec() - Vec2{6, 6});
    wait_ = &left_.add<Sprite>("store_strip.png").at(kMiddle, kNoteY);
    hourglass_ = &wait_->add<Sprite>("store_wait.png").at(wait_->box().center() - Vec2{58, 0});
    // The flag decides on the words for a free draw, not the time left, so the text agrees with
    // the dot and the colour set in showFreeDraw.
    const auto words = [this](std::int64_t left) {
        return game.tips.hasflag(offer_.freeFlag) ? text("bencimianfei") : clockTime(left);
    };
    countdown_ = &wait_->add<Countdown>(game, 20.0f, words).named("countdown").at(wait_->box().center());
    price_ = &addPrice(*single_, single);

    auto& tenfold = addDraw(left_, kMultiY, "10lianchou", "YuanBao10");
    auto& badge = tenfold.add<Sprite>("store_discount.png").at(kButton.vec() - Vec2{14, 4});
    // Ten draws for the price of nine single ones, say 900 against 100, give 900 / 100 = 9, which
    // is the price in tenths. The division is between integers, and the single price must not be
    // 0.
    badge.add<Label>(join(ten.amount / single.amount, text("zhe")), 17).at(badge.box().center());
    addPrice(tenfold, ten);
    addPromise(left_, offer_.yuanbaoPromise);
    // Comes last, since it needs the dot, strip, hourglass, price and countdown made above.
    showFreeDraw();
}

void StoreDrawLayer::addTicketPlate() {
    right_.add<Showcase>(game, offer_.ticketCast).at(kMiddle, kShowcaseY);
    auto& held = right_.add<Sprite>("store_strip.png").at(kMiddle, kNoteY);
    held.add<Label>(text(offer_.ticketLabel), 20)
        .tinted(kFontColor)
        .anchored(1, 0.5f)
        .at(held.size().width / 2 - 22, held.size().height / 2);
    held.add<Sprite>(offer_.ticketIcon).scaled(0.42f).at(held.box().center());
    tickets_ = &held.add<Label>("", 20)
                    .tinted(kFontColor)
                    .anchored(0, 0.5f)
                    .at(held.size().width / 2 + 24, held.size().height / 2);
    addPrice(addDraw(right_, kSingleY, "danchou", "KaQuan1"), priceOf("KaQuan1"));
    addPrice(addDraw(right_, kMultiY, "5lianchou", "KaQuan10"), priceOf("KaQuan10"));
    addPromise(right_, offer_.ticketPromise);
    showTickets();
}

// name is both the node's name and the end of the request. The tap handler keeps the pointer, so
// it has to be a string that lasts, like the literals passed here.
Button& StoreDrawLayer::addDraw(Node& plate, float y, const char* title, const char* name) {
    // Comparing floats for equality works because the callers pass the constant kMultiY itself.
    auto& button = plate.add<Button>(game, plateLook(y == kMultiY ? Plate::main : Plate::other, kButton));
    button.titled(text(title), 22).at(kMiddle, y).named(name).onTap([this, name] {
        // The lesson goes on from here.
        if (std::string_view(name) == "KaQuan10") store_.removeTutorial();
        store_.draw(join(offer_.request, name));
    });
    return button;
}

// Joins the name just as the tap handler in addDraw does, so the price shown belongs to the
// request that is sent.
DrawPrice StoreDrawLayer::priceOf(const char* name) const {
    return DrawPrice::of(join(offer_.request, name), game.rules.constant);
}

void StoreDrawLayer::addPromise(Node& plate, const char* key) {
    plate.add<Label>(text(key), 18).tinted({255, 210, 90}).shrunkTo(340).at(kMiddle, kPromiseY);
}

void StoreDrawLayer::showFreeDraw() {
    const bool free = game.tips.hasflag(offer_.freeFlag);
    const std::int64_t next = store_.content()[offer_.freeTime].integer();
    dot_->setVisible(free);
    // With no free draw now and no time for a next one, the whole strip is hidden, countdown
    // included.
    wait_->setVisible(free || next > 0);
    hourglass_->setVisible(!free);
    price_->setVisible(!free);
    // A free draw hides the price, so the title moves to the middle of the button; otherwise it
    // goes back beside the price.
    single_->title().setPosition(free ? single_->box().center() : kTitleBesidePrice);
    countdown_->until(next).setColor(free ? kFree : kFontColor);
}

void StoreDrawLayer::showTickets() {
    tickets_->setText(std::to_string(game.user.*offer_.tickets));
}

void StoreDrawLayer::slideOut() {
    // Nothing can be tapped meanwhile, so the layer closes once.
    add<Group>().sized(size()).anchored(0, 0).touched({});
    left_.run(moveTo(0.4s, {-kBeyond, center().y}).ease(backIn));
    // Both plates take 0.4 s, so goBack can hang on one of them and is called once, when both are
    // out of sight.
    right_.run(
        sequence({moveTo(0.4s, {screen().width + kBeyond, center().y}).ease(backIn), call([this] { goBack(); })}));
}

}  // namespace shanhe
