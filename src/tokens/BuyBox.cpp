/*
 * Builds the box that names an offer, its total price and two buttons. The lines are put together
 * from looked-up texts and markup, then measured and centred. Both buttons close the box, but only
 * the confirming one runs the caller's function, so what a purchase does is left to the caller.
 */
#include "tokens/BuyBox.h"

#include "core/Game.h"
#include "rules/Rules.h"
#include "widgets/LingpaiItem.h"
#include "widgets/RichLabel.h"

namespace shanhe {
namespace {

constexpr Size kBox{520, 250};

std::string red(const std::string& words) {
    return "[fontColor=FF5A46]" + words + "[/fontColor]";
}

std::string picture(const std::string& file, const char* scale) {
    return join("[image=", file, " scale=", scale, "][/image]");
}

}  // namespace

BuyBox::BuyBox(Game& game, const Offer& offer, std::function<void()> confirmed)
    : Popup(game, kBox, nullptr, "jade_panel.png") {
    named("buyBox");
    // The width depends on the words, so each line is measured first: one 200 wide gets x = (520 -
    // 200) / 2 = 160.
    const auto addLine = [this](const std::string& words, float y) {
        auto& line = box.add<RichLabel>(words, RichLabel::Look{.fontSize = 23, .color = kFontColor});
        line.at((kBox.width - line.size().width) / 2, y + line.size().height / 2);
    };
    const std::string name = text(game.rules.token.coinGift().at(static_cast<std::size_t>(offer.lvl - 1)).name);
    // Multiplied in 64 bits, so that a high price times a large count can't overflow int.
    addLine(text("shifouhuafei") + red(std::to_string(std::int64_t{offer.yuanbao} * offer.cnt)) +
                picture("icon_yuanbao.png", "0.7"),
            196);
    addLine(text("goumai") + join(offer.lvl, text("lingpaijiwenzi"), ' ') +
                picture(tokenPicture(game, offer.lvl), "0.5") + ' ' + name + "：" +
                red(text("lingpaigeshu", {{"count", offer.cnt}})),
            138);
    const auto addButton = [this](const char* title, Plate plate, float x, std::function<void()> answer) {
        box.add<Button>(this->game, plate, text(title)).at(kBox.width * x, 54).named(title).onTap([this, answer] {
            removeSelf();
            // Cancel passes an empty function, and calling one would throw.
            if (answer) answer();
        });
    };
    addButton("quxiao", Plate::out, 0.28f, {});
    addButton("queding", Plate::main, 0.72f, std::move(confirmed));
}

}  // namespace shanhe
