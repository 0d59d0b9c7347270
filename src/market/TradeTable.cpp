/*
 * Draws one side of a trade from a TradeSide that it refers to but doesn't change. The constructor
 * builds the fixed parts, and refresh() then brings slots, amount, veil and buttons in line with
 * the side, so whoever changes the side has to call it. What the player does goes out through the
 * Touched callbacks, whose owner alters the side and refreshes. A table without a lock callback
 * counts as the partner's, and its controls stay disabled.
 */
#include "market/TradeTable.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "widgets/Avatar.h"
#include "widgets/CardItem.h"
#include "widgets/TokenTile.h"

namespace shanhe {
namespace {

constexpr Vec2 kSlots{296, 96};
constexpr float kPlayerX = 64, kButtonsX = 524, kAmountY = 216;
constexpr Size kSlot{68, 80};

Button& addControl(Node& parent, Game& game, Plate plate, Vec2 place) {
    return parent.add<Button>(game, plateLook(plate, {116, 50})).at(place);
}

/// What was typed as a number; anything else is none, "-5" and "1.5" too.
std::int64_t numberIn(const std::string& words) {
    const bool isNumber = std::ranges::all_of(words, [](char letter) { return letter >= '0' && letter <= '9'; });
    return isNumber ? Value(words).integer() : 0;
}

}  // namespace

void addOfferSlots(Game& game, Node& parent, const std::vector<TradeOfferEntry>& tokens,
                   const std::function<void(const TradeOfferEntry&)>& touched) {
    constexpr std::size_t kPerRow = 5;
    constexpr float kGap = 4;
    for (std::size_t i = 0; i < TradeSide::kMostKinds; ++i) {
        const auto column = static_cast<float>(i % kPerRow), row = static_cast<float>(i / kPerRow);
        // Columns 0 to 4 lie at x -144, -72, 0, 72 and 144, rows 0 and 1 at y 42 and -42. Slot 7,
        // for instance, is column 2 of row 1, at (0, -42).
        const Vec2 place{(column - 2) * (kSlot.width + kGap), (0.5f - row) * (kSlot.height + kGap)};
        if (i >= tokens.size()) {
            parent.add<NineSlice>("jade_field.png", kSlot).at(place);
            continue;
        }
        // Copied, because the tile's handler runs later, when the side may have got a new token
        // list.
        const TradeOfferEntry entry = tokens[i];
        auto& tile = parent.add<TokenTile>(game, entry.lvl, kSlot).count(entry.cnt).at(place);
        tile.named(join("offer", entry.lvl));
        if (!touched) continue;
        TouchListener touch;
        touch.began = [touched, entry](const Touch&) { return touched(entry), true; };
        tile.setTouch(std::move(touch));
    }
}

// The side is kept by reference and has to outlive the table.
TradeTable::TradeTable(Game& game, const TradeSide& side, Touched touched)
    : Panel(game),
      side_(side),
      touched_(std::move(touched)),
      slots_(add<Group>()),
      lock_(addControl(*this, game, Plate::other, {kButtonsX, 146})),
      trade_(addControl(*this, game, Plate::main, {kButtonsX, 84})),
      amount_(add<EditBox>(Size{170, 40}, "jade_field.png")),
      veil_(add<Group>()) {
    sized(kSize);
    add<NineSlice>("jade_panel.png", kSize).at(box().center()).above(-1);
    slots_.at(kSlots);
    // The offer lies under it and can't be changed any more.
    veil_.at(kSlots).above(1).named("veil");
    // Five slots of 68 with four gaps of 4 make 356, two of 80 with one gap make 164, so the shade
    // reaches 5 beyond them on each side.
    veil_.add<ColorLayer>(Color{6, 22, 18, 120}).sized(366, 174).anchored(0.5f, 0.5f);
    veil_.add<Sprite>("icon_lock.png").scaled(1.8f);
    addPlayer();
    addAmount();
    lock_.named("lock").onTap(touched_.lock);
    trade_.named("trade").onTap(touched_.trade);
    refresh(true, false);
}

void TradeTable::addPlayer() {
    const Value& info = side_.user["data"]["userinfo"];
    add<CardItem>(game, FRIEND_LITTLE, avatarCard(game.rules, info["avatar"].toInt())).at(kPlayerX, 146).scaled(0.8f);
    add<Label>("LV:" + info["lvl"].text(), 18).tinted(kFontColor).outlined(1, kBlack).at(kPlayerX, 86);
    add<Label>(info["nickname"].text(), 18).tinted({255, 226, 150}).outlined(1, kBlack).shrunkTo(86).at(kPlayerX, 60);
}

void TradeTable::addAmount() {
    constexpr int kDigits = 9;
    add<Sprite>("icon_yuanbao.png").scaled(0.8f).at(180, kAmountY);
    add<Label>(text("yuanbao"), 20).tinted(kFontColor).outlined(1, kBlack).at(222, kAmountY);
    amount_.at(340, kAmountY).named("amount");
    // What the partner offers is never cut short.
    amount_.font(Texts::kFont).fontSize(22).limit(isOwn() ? kDigits : 0);
    amount_.tinted({255, 226, 150}).onBegan([this] { isWriting_ = true; }).onEnded([this] { endAmount(); });
}

void TradeTable::endAmount() {
    // Cleared first, since the amount callback may refresh the table, and refresh() leaves the box
    // alone while writing goes on. A refused sum couldn't be taken back out of it otherwise.
    isWriting_ = false;
    const std::int64_t number = numberIn(amount_.value());
    amount_.setValue(std::to_string(number));
    // An unchanged number isn't reported, which spares a request.
    if (isOwn() && number != side_.yuanbao) touched_.amount(number);
}

void TradeTable::refresh(bool isOpen, bool canTrade) {
    const bool locked = side_.isLocked, confirmed = side_.isConfirmed, canChange = isOwn() && isOpen && !locked;
    slots_.removeChildren();
    addOfferSlots(game, slots_, side_.tokens, touched_.token);
    const std::string amount = std::to_string(side_.yuanbao);
    // News from the partner refreshes the table too, and mustn't wipe out what is half typed.
    if (!isWriting_ && amount_.value() != amount) amount_.setValue(amount);
    amount_.setEnabled(canChange);
    veil_.setVisible(locked);
    lock_.titled(text(locked ? "jiaoyiyisuoding" : isOwn() ? "jiaoyisuoding" : "jiaoyiweisuoding"));
    lock_.setEnabled(canChange);
    trade_.titled(text(confirmed ? "jiaoyiyijiaoyi" : isOwn() ? "jiaoyi" : "jiaoyiweijiaoyi"));
    trade_.setEnabled(isOwn() && isOpen && canTrade && !confirmed);
}

}  // namespace shanhe
