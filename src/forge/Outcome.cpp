/*
 * Puts the outcome of a token into words and shows it in a box that reports at most one choice.
 * ForgeResult only reads the server's data and picks a report name or text key by its bonus.
 * OutcomeBox lays itself out from a Look, which its caller fills in beforehand. Its buttons and a
 * tap elsewhere all end in choose(), which takes the box away and passes the choice on.
 */
#include "forge/Outcome.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "nodes/Particles.h"
#include "rules/TokenRules.h"
#include "ui/Celebration.h"
#include "ui/Life.h"
#include "ui/Ui.h"
#include "widgets/LingpaiItem.h"

namespace shanhe {

bool ForgeResult::isOver() const {
    return isLastAttempt() || lvl() == TokenRules::kMaxLvl;
}

const char* ForgeResult::name() const {
    constexpr const char* kReported[] = {"失败", "保级", "升1级", "跳3级", "成功"};
    // A bonus outside 0 to 3 is reported by the last entry.
    return kReported[bonus() >= 0 && bonus() < 4 ? bonus() : 4];
}

std::string ForgeResult::words(const Game& game, const Keys& open, const Keys& over) const {
    // Both key lists have four entries, one for each bonus; anything else gives an empty text. A
    // bonus of 2 on the last attempt, for example, takes over[2], and on an earlier one open[2],
    // unless the highest level is reached.
    if (bonus() < 0 || bonus() > 3) return {};
    // A token that keeps its level can't have reached the highest.
    const bool ends = bonus() == 1 ? isLastAttempt() : isOver();
    return game.texts.getLanguage((ends ? over : open)[static_cast<std::size_t>(bonus())],
                                  {{"oldlvl", data["oldlvl"]},
                                   {"lvl", lvl()},
                                   {"currentcnt", attempts()},
                                   {"extra", data["award"]},
                                   {"reparations", data["bonuscoin"].integer()}});
}

// The base class gets an empty callback because leave() is overridden to report through choose().
OutcomeBox::OutcomeBox(Game& game, const Look& look, std::function<void(Choice)> chosen, Size size)
    : Popup(game, size, std::function<void()>(), "jade_panel.png"), chosen_(std::move(chosen)) {
    named("outcome");
    closeOnAnyTap();
    const Vec2 title{center().x, center().y + size.height / 2 + 12};
    const std::string picture = wordPicture(look.success ? look.won : look.lost);
    (look.success ? celebrate : shanhe::addTitle)(*this, picture, title);
    // The light of the title lies behind the box.
    box.above(1);
    const float middle = size.width / 2;
    // Level 0 shows no token; the words then move up from 132 to 224, into the room it leaves.
    if (look.lvl > 0) showToken(look.lvl);
    if (!look.success) box.add<Particles>("forge_smoke.plist").at(middle, 250).removedWhenDone();
    box.add<Label>(look.words, 22)
        .tinted(kFontColor)
        .aligned(Align::center)
        .wrapped(size.width - 76)
        .spaced(4)
        .at(middle, look.lvl > 0 ? 132 : 224)
        .named("words");
    // What is won already is the main thing: nobody stakes it again by habit.
    const float apart = look.takesBack ? 96 : 0;
    // Without a second button, ok is the main one and stands in the middle; with it, ok moves 96
    // to the left and takes the plainer plate.
    box.add<Button>(game, look.takesBack ? Plate::other : Plate::main, text("queding"))
        .at(middle - apart, 52)
        .named("ok")
        .onTap([this] { choose(Choice::ok); });
    if (look.takesBack)
        box.add<Button>(game, Plate::main, text("quhui")).at(middle + apart, 52).named("takeBack").onTap([this] {
            choose(Choice::cancel);
        });
}

void OutcomeBox::showToken(int lvl) {
    const Vec2 place{box.size().width / 2, 252};
    box.add<Sprite>("glow.png").glowing().at(place).scaled(2.2f).tinted({255, 214, 130});
    // Starts at a fifth of its size so that it can spring up to 1.35 after a short delay.
    auto& token = box.add<Sprite>(tokenPicture(game, lvl)).at(place).scaled(0.2f).named("token");
    token.run(sequence({delay(0.15s), scaleTo(0.35s, 1.35f).ease(backOut)}));
    hover(token, 6, 1.4s);
}

void OutcomeBox::choose(Choice choice) {
    // The first call sets the flag and later ones return here, so two quick taps can't report two
    // choices.
    if (std::exchange(isChosen_, true)) return;
    removeSelf();
    if (chosen_) chosen_(choice);
}

}  // namespace shanhe
