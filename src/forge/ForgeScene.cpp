/*
 * Runs the token forge, from choosing a workshop in the hall to deciding what becomes of each
 * result. A tap on the furnace starts an attempt, whose answer passes through onAnswer(), the
 * furnace's animation, finish() and the result layer to leaveResult(), which either tries again,
 * leaves the token in the furnace or ends the chain. lvlBegin_ is the workshop entered and
 * lvlForge_ the level the token has reached; their difference and the count of failures set the
 * fire. A waiting success lies in context_, and many steps depend on whether it is empty.
 */
#include "forge/ForgeScene.h"

#include <ctime>

#include "core/Game.h"
#include "core/SceneStack.h"
#include "forge/ForgeHall.h"
#include "forge/ForgeResultLayer.h"
#include "forge/Furnace.h"
#include "nodes/ProgressBar.h"
#include "ui/Dialog.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr int kFurnaceOrder = 8, kBefore = 9, kBehind = 7;
constexpr int kUsualPatience = 200;
constexpr float kBoardScale = 0.6f;

Value levelled(int lvl) {
    return Value::map({{"lvl", lvl}});
}

}  // namespace

ForgeScene::ForgeScene(Game& game, const Value&)
    : Workshop(game, "ForgeScene", {.background = "forge_hall.png", .sheets = {"forge_node", "forge_success"}},
               "ForgeLoop"),
      attempts_(*this, "force#forge", "force#reenterforge",
                {.answered = [this](const ForgeResult& result) { onAnswer(result); },
                 .refused = [this] { fail(true); },
                 .found = [this](const Value& data) { resume(data); },
                 .lost = [this](const ForgeResult& before) { leaveAsBefore(before); }}) {}

// Levels and count are left out while they are 0, so a missing key means that there is none.
Value ForgeScene::getSceneData() const {
    auto data = Value::map({{"scene", name()}, {"time", std::time(nullptr)}, {"context", context_.data}});
    if (lvlBegin_ > 0) data.set("lvlBegin", lvlBegin_);
    if (lvlForge_ > 0) data.set("lvlForge", lvlForge_);
    if (curCnt_ > 0) data.set("curCnt", curCnt_);
    return data;
}

void ForgeScene::furnish() {
    createHero(center() - Vec2{200, 0}, kSmithyFloor);
    furnace_ = &room().add<Furnace>(game).onPress([this] { tapFurnace(); });
    furnace_->at(center()).above(kFurnaceOrder);

    // Makes a column's function from a text key, the name of its placeholder and the field of the
    // row that fills it. The inner function copies all three, because it outlives this call.
    const auto counted = [this](const char* key, const char* name, const char* field) {
        return [=, this](const Value& row) { return text(key, {{name, row[field]}}); };
    };
    board_ = &room().add<WallBoard>(
        game, WallBoard::Look{.title = text("jinrixingyunbang"), .subtitle = text("meirishuaxin")},
        std::vector<WallColumn>{
            {text("wanjiamingcheng"), 160, [](const Value& row) { return row["nickname"].text(); }},
            {text("duanzaocishu"), 104, counted("chest_ci", "count", "currentcnt")},
            {text("lingpaidengji"), 104, counted("xji", "lvl", "lvl")},
            {text("shijian"), 84, [](const Value& row) { return hourOf(row["time"]); }},
        });
    board_->scaled(kBoardScale).above(20);
    // Half of the scaled width is taken off, since size() gives the board's width before scaling.
    board_->at(size().width - board_->size().width * kBoardScale / 2 - 38, center().y + 6);

    pity_ = &room().add<Group>().at(center().x, 172).above(20).hidden().named("pity");
    pity_->add<Sprite>("progress_track.png");
    pityBar_ = &pity_->add<ProgressBar>("progress_bar_red.png");
    pity_->add<Label>(text("xiacibichengxuli"), 18).tinted(kFontColor).outlined(1.5f, kBlack).at(0, 24);

    // The hall comes after the furnace and the bar, because showing it resets both. It also
    // precedes the question about an earlier chain, whose answer may close it again.
    showHall(true);
    attempts_.reenter();
}

void ForgeScene::onStep(WalkingAvatar& hero) {
    // A hero lower on the screen is nearer, so he is drawn in front of the furnace (9 over 8),
    // otherwise behind it (7).
    const int order = hero.position().y < furnace_->position().y ? kBefore : kBehind;
    if (hero.order() != order) hero.setOrder(order);
}

void ForgeScene::showHall(bool show) {
    if (hall_) std::exchange(hall_, nullptr)->remove();
    if (!show) return;
    // Opening the hall ends whatever was under way. The levels must be 0 before updateProgress(),
    // which resets the patience only when no workshop is entered.
    lvlBegin_ = lvlForge_ = curCnt_ = 0;
    context_ = ForgeResult();
    updateProgress({}, {});
    hall_ = Ref<Layer>(cover().add<ForgeHall>(
        game, [this](int lvl) { return usable(lvl); },
        [this](int lvl) {
            // Set first, because enterForge() takes the subtitle and its questions from lvlBegin_,
            // not from its argument.
            lvlBegin_ = lvl;
            enterForge(lvl);
        }));
}

void ForgeScene::enterForge(int lvl) {
    lvlForge_ = lvl;
    board_->setSubtitle(text("gongfangshuaxin", {{"lvl", lvlBegin_}}));
    // The token of a chain under way lies in the furnace already.
    if (!context_ && usable(lvl) == 0) {
        // The hall is still open, so the player counts as being in no workshop.
        lvlBegin_ = 0;
        return askToBuy(text("meiyoulingpaigoumai", {{"lvl", lvl}}));
    }
    showHall(false);
    askFailures();
    askRank();
    // A chain that was resumed is already known to the server, so only a fresh visit is announced.
    if (context_) return;
    ask("enterforge", levelled(lvl));
}

// A tap has three meanings: a notice while an attempt runs, the waiting result shown again, or a
// new stake after a confirmation.
void ForgeScene::tapFurnace() {
    if (attempts_.isBusy()) return toast(text("zhengzaiduanzao"));
    if (context_) return showResultLayer(context_);
    showConfirmLayer(*this, text("shifouduanzaocilp", {{"lvl", lvlForge_}}), [this](Answer answer) {
        // The answer may come much later than the tap, so both the busy state and the tokens are
        // checked again.
        if (answer == Answer::cancel || attempts_.isBusy()) return;
        if (usable(lvlForge_) == 0) return toast(text("noTTtip", {{"lvl", lvlForge_}}));
        attempts_.make(levelled(lvlForge_));
    });
}

void ForgeScene::onAnswer(const ForgeResult& result) {
    playSfx("FireForge");
    // Levels and bar change only after the animation, so that nothing gives the result away early.
    // The result is copied because the callback outlives this call.
    furnace_->forge(!result.failed(), [this, result] { finish(result); });
}

void ForgeScene::finish(const ForgeResult& result) {
    curCnt_ = result.attempts();
    // Must precede updateProgress(), which hides the bar above the highest workshop and sets the
    // fire by this level.
    lvlForge_ = result.lvl();
    const Value& failures = result.data["failcnt"];
    // Without a known limit the bar is left alone. A result without a failure count hides it.
    if (maxfail_) updateProgress(failures.isNil() ? std::optional<int>() : failures.toInt(), maxfail_);
    showResultLayer(result);
    report("令牌锻造", Value::map({{"result", result.name()},
                                   {"oldlvl", result.data["oldlvl"]},
                                   {"lvl", result.data["lvl"]},
                                   {"currentcnt", result.data["currentcnt"]}}));
}

void ForgeScene::showResultLayer(ForgeResult result) {
    context_ = ForgeResult();
    attempts_.know(result);
    playSfx(result.failed() ? "TokenFail" : "TokenSuccess");
    if (result.bonus() == 2 || result.bonus() == 3) askRank();
    add<ForgeResultLayer>(game, result, [this, result](Choice choice) {
        leaveResult(result, choice);
    }).above(zorder::kPopup);
}

// A failure or a finished chain empties the furnace. Cancelling after a success also gives the
// token back with "unforge". In an unfinished chain, ok goes straight into the next attempt under
// the same cid and stays busy, while any other choice leaves the token waiting in context_.
void ForgeScene::leaveResult(const ForgeResult& result, Choice choice) {
    if (result.failed()) {
        rest();
        return askFailures();
    }
    if (choice == Choice::cancel || result.isOver()) {
        rest();
        if (choice == Choice::cancel) {
            attempts_.know(ForgeResult());
            ask("unforge", {});
        } else if (choice == Choice::ok) {
            askRank();
        }
        return sayInBag();
    }
    if (choice == Choice::ok) return attempts_.make(Value::map({{"cid", result.data["cid"]}}));
    attempts_.setBusy(false);
    context_ = result;
    glow();
}

void ForgeScene::rest() {
    attempts_.setBusy(false);
    // The level falls back to the workshop's own before the bar is judged again.
    lvlForge_ = lvlBegin_;
    context_ = ForgeResult();
    // It was hidden while the token stood above every workshop.
    updateProgress(failcnt_, maxfail_);
}

void ForgeScene::resume(const Value& data) {
    // Whoever has chosen a workshop meanwhile is in it.
    if (lvlBegin_ > 0) return;
    if (!data["reenterok"]) {
        if (!hall_) showHall(true);
        return;
    }
    lvlBegin_ = data["enterlvl"].toInt();
    const ForgeResult result(data["context"]);
    attempts_.know(result);
    // With nothing left to continue, the workshop is entered afresh, which needs a usable token.
    if (!result || result.failed() || result.isOver()) return enterForge(lvlBegin_);
    curCnt_ = result.attempts();
    // Must be set before enterForge(), which would otherwise demand another token and announce a
    // new visit.
    context_ = result;
    enterForge(result.lvl());
    // The failure count is still on its way, so the fire shows the levels already gained at once.
    glow();
}

void ForgeScene::leaveAsBefore(const ForgeResult& before) {
    // Everything is cleared first, then the earlier token and its level are put back. The bar is
    // judged a second time because that level may lie above every workshop.
    rest();
    if (!before) return;
    lvlForge_ = before.lvl();
    context_ = before;
    updateProgress(failcnt_, maxfail_);
}

void ForgeScene::goBack() {
    if (attempts_.isBusy()) return;
    if (lvlBegin_ == 0) return Workshop::goBack();
    // A waiting token is released before the workshop is left. The hall comes last, since showing
    // it clears context_ and lvlBegin_.
    if (context_) {
        sayInBag();
        attempts_.know(ForgeResult());
        ask("unforge", {});
    }
    ask("leaveforge", {});
    showHall(true);
}

void ForgeScene::askRank() {
    ask("getforgerank", levelled(lvlBegin_),
        [this](const Value& data) { board_->show(luckiestFirst(data["listdata"])); });
}

void ForgeScene::askFailures() {
    ask("forgefailcnt", levelled(lvlBegin_), [this](const Value& data) {
        maxfail_ = data["maxfail"].toInt(kUsualPatience);
        updateProgress(data["failcnt"].toInt(), maxfail_);
    });
}

// With 50 failures of 200 the patience is 0.25 and the bar stands at 25. A total of 0 or less
// counts as full, which avoids dividing by it. While the bar is hidden inside a workshop,
// patience_ keeps its value and the fire doesn't cool; only the hall resets it.
void ForgeScene::updateProgress(std::optional<int> current, std::optional<int> total) {
    failcnt_ = current;
    const bool isShown = current && total && lvlBegin_ > 0 && lvlForge_ <= ForgeHall::kHighest;
    pity_->setVisible(isShown);
    if (isShown) {
        patience_ = *total <= 0 ? 1 : static_cast<float>(*current) / static_cast<float>(*total);
        pityBar_->setPercent(100 * patience_);
    } else if (lvlBegin_ == 0) {
        patience_ = 0;
    }
    glow();
}

/// The fire knows both how far the token has risen and how near a sure success is.
void ForgeScene::glow() {
    const int risen = lvlBegin_ > 0 ? lvlForge_ - lvlBegin_ : 0;
    // One level gained or half the patience gives heat 1, three levels or full patience heat 2. So
    // 100 failures of 200 are enough for 1 without any gain.
    furnace_->setHeat(risen >= 3 || patience_ >= 1 ? 2 : risen >= 1 || patience_ >= 0.5f ? 1 : 0);
}

void ForgeScene::ask(const char* what, Value data, std::function<void(const Value&)> done) {
    // A failed "unforge" must not send another one, or the two would call each other without end.
    const bool releases = std::string_view(what) != "unforge";
    tell(join("force#", what), std::move(data), std::move(done), [this, releases] { fail(releases); });
}

/// Whoever was refused has been told why. Taking back a token that can't be had back isn't asked for again.
void ForgeScene::fail(bool releases) {
    attempts_.forget();
    rest();
    if (releases) ask("unforge", {});
}

}  // namespace shanhe
