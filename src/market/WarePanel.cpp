/*
 * Shows one ware of the token market with its picture, bonuses, price and a single action button.
 * show() and clear() empty content_ and fill it again, while the plate behind it stays. The price
 * lives in stepper_, which the action button reads when it is tapped, so the callback gets the
 * price as it stands then and not as it was when the ware was shown.
 */
#include "market/WarePanel.h"

#include "core/Game.h"
#include "rules/Rules.h"
#include "widgets/LingpaiItem.h"

namespace shanhe {
namespace {

constexpr float kMiddle = WarePanel::kSize.width / 2;

}  // namespace

WarePanel::WarePanel(Game& game) : Panel(game), content_(add<Group>()) {
    sized(kSize);
    add<NineSlice>("jade_panel.png", kSize).at(box().center()).above(-1);
    clear();
}

void WarePanel::clear() {
    shown_.reset();
    content_.removeChildren();
    content_.add<Sprite>("jade_empty.png").at(kMiddle, 290).scaled(0.8f);
    content_.add<Label>(text("xuanyimeilingpai"), 18)
        .tinted(kFontColor)
        .wrapped(180)
        .aligned(Align::center)
        .at(kMiddle, 190);
}

void WarePanel::show(const MarketListing& ware, const std::string& action, std::function<void(int price)> acted) {
    shown_ = ware;
    // A ware with a count starts at the level's price from the rules and can be stepped; one
    // without keeps the price of its listing. stepper_ and shown_ must be set before addPrice(),
    // which reads both.
    stepper_ = PriceStepper(ware.count > 0 ? game.rules.token.price(ware.lvl) : ware.price);
    content_.removeChildren();
    addToken(ware.lvl);
    addPrice(112);
    content_.add<Button>(game, plateLook(Plate::main, {150, 54}))
        .titled(action, 22)
        .at(kMiddle, 52)
        .named("act")
        .onTap([this, acted = std::move(acted)] { acted(stepper_.price()); });
}

void WarePanel::addToken(int lvl) {
    const TokenConfRow& conf = game.rules.token.conf(lvl);
    content_.add<Sprite>(tokenPicture(game, lvl)).at(kMiddle, 412);
    content_.add<Sprite>("jade_heading.png").at(kMiddle, 336).scaled(0.6f, 1);
    content_.add<Label>(text(conf.name), 22).tinted(kFontColor).outlined(1, kBlack).at(kMiddle, 336);
    float y = 300;
    for (const std::string& line : tokenBonuses(game, lvl)) {
        // An empty line takes no room. Three bonuses stand at 300, 276 and 252, and the
        // introduction then hangs from 228 + 4 = 232.
        if (line.empty()) continue;
        content_.add<Label>(line, 18).tinted({255, 226, 150}).anchored(0, 0.5f).at(42, y);
        y -= 24;
    }
    content_.add<Label>(text(conf.intro), 17)
        .tinted(kFontColor)
        .boxed({196, 74})
        .aligned(Align::center)
        .anchored(0.5f, 1)
        .at(kMiddle, y + 4);
}

void WarePanel::addPrice(float y) {
    const bool isChosen = shown_->count > 0;
    content_.add<NineSlice>("jade_field.png", Size{132, 40}).at(kMiddle, y);
    content_.add<Sprite>("icon_yuanbao.png").scaled(0.7f).at(kMiddle - 46, y);
    auto& price = content_.add<Label>(std::to_string(stepper_.price()), 22).tinted({255, 226, 150}).shrunkTo(86);
    price.at(kMiddle + 16, y).named("price");
    if (!isChosen) return;
    // Label and buttons are children of content_ and are removed together, so the handlers may
    // hold the label by reference.
    for (const int by : {-1, 1}) {
        const std::string look = by < 0 ? "btn_minus" : "btn_plus";
        content_.add<Button>(game, ButtonLook{look + ".png", look + "_pressed.png"})
            .scaled(0.8f)
            .at(kMiddle + 90 * static_cast<float>(by), y)
            .named(by < 0 ? "-" : "+")
            .onTap([this, &price, by] {
                stepper_.step(by);
                price.setText(std::to_string(stepper_.price()));
            });
    }
}

}  // namespace shanhe
