/*
 * Runs a hall in which an envoy lets the player in with a token and beauties then strengthen it.
 * An attempt goes from the tap through a question and a progress bar to attempts_, whose answer
 * reaches take and opens the result layer. What the player chooses there decides in leaveResult
 * whether to go on, stop or leave the result open. An open result waits in context_; lvlBegin_
 * keeps the level he came in with, to which rest returns.
 */
#include "forge/BeautifulHouseScene.h"

#include <ctime>

#include "core/Game.h"
#include "forge/Beauty.h"
#include "forge/BhResultLayer.h"
#include "ui/Dialog.h"
#include "ui/Progress.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr float kBoardScale = 0.55f;

}  // namespace

BeautifulHouseScene::BeautifulHouseScene(Game& game, const Value& params)
    : Workshop(game, "BeautifulHouseScene", {.background = "beauty_hall.png", .sheets = {"loading"}}, "BeautyLoop"),
      attempts_(*this, "force#bhforge", "force#reenterbhforge",
                {.answered =
                     [this](const ForgeResult& result) {
                         // Without this the next attempt and the way back would both stay blocked.
                         attempts_.setBusy(false);
                         take(result);
                     },
                 .refused = [this] { attempts_.setBusy(false); },
                 .found = [this](const Value& data) { resume(data); },
                 .lost = [this](const ForgeResult& before) { context_ = before; }}) {
    if (!params.has("context")) return;
    lvlBegin_ = params["lvlBegin"].toInt();
    lvlBeauty_ = params["lvlBeauty"].toInt();
    curCnt_ = params["curCnt"].toInt();
    context_ = ForgeResult(params["context"]);
}

// The constructor reads lvlBegin, lvlBeauty, curCnt and context back under these very names, so
// change both together.
Value BeautifulHouseScene::getSceneData() const {
    return Value::map({{"scene", name()},
                       {"lvl", lvlBeauty_},
                       {"time", std::time(nullptr)},
                       {"lvlBegin", lvlBegin_},
                       {"lvlBeauty", lvlBeauty_},
                       {"curCnt", curCnt_},
                       {"context", context_.data}});
}

void BeautifulHouseScene::furnish() {
    createHero(center() - Vec2{200, 110}, kHallFloor);
    const Vec2 first = center() + Vec2{-400, 31};
    for (int i = 0; i < Beauty::kCount; ++i) {
        auto& beauty = room().add<Beauty>(game, i + 1, [this, i] { tapBeauty(i + 1); });
        // Every second one stands 18 higher: the fourth is 3 * 160 = 480 to the right of the first
        // and raised.
        beauty.at(first + Vec2{160.0f * static_cast<float>(i), i % 2 ? 18.0f : 0.0f});
        beauties_[static_cast<std::size_t>(i)] = &beauty;
    }
    envoy_ = &room().add<Envoy>(game, [this] { openPicker(); }).scaled(1.4f).at(center() - Vec2{60, 40});
    title_ = &room().add<Group>().at(center() + Vec2{-125, 176}).above(2).named("title");
    title_->add<Sprite>("jade_heading.png");
    titleWords_ = &title_->add<Label>("", 24).tinted(kFontColor).outlined(1.5f, kBlack);
    showTitle();
    createLuckRank();
    // Touches the beauties, the title and the envoy, so all of them must have been made before.
    setBhVisible(false);
    askRank();
    // Comes last because the answer may open the hall again through resume, which needs all that
    // was set up above.
    attempts_.reenter();
}

void BeautifulHouseScene::createLuckRank() {
    board_ = &room().add<WallBoard>(
        game,
        WallBoard::Look{
            .title = text("jinrixingyunbang"), .subtitle = text("meirishuaxin"), .rowHeight = 50, .visibleRows = 6},
        luckyColumns(*this));
    board_->scaled(kBoardScale).above(20);
    // Beside the pillar, which grows with the hall, and below the lantern.
    board_->at(size().width * 0.93f - board_->size().width * kBoardScale / 2, center().y - 20);
}

// Envoy and beauties take turns, never both at once. resume relies on this and takes a visible
// envoy as the sign that nobody has gone in.
void BeautifulHouseScene::setBhVisible(bool visible) {
    for (Node* beauty : beauties_) {
        beauty->setVisible(visible);
        beauty->setTouchEnabled(visible);
    }
    title_->setVisible(visible);
    envoy_->setVisible(!visible);
    envoy_->setTouchEnabled(!visible);
}

void BeautifulHouseScene::showTitle() {
    titleWords_->setText(text("meirendiandinceng", {{"lvl", lvlBeauty_}}));
}

void BeautifulHouseScene::openPicker() {
    if (picker_) return;
    picker_ = Ref<BhSelectTokenLayer>(
        cover().add<BhSelectTokenLayer>(game, [this](std::string_view choice, int lvl) { choose(choice, lvl); }));
}

void BeautifulHouseScene::choose(std::string_view choice, int lvl) {
    if (choice == "enter") {
        // The hall opens only once the server has agreed, and at the level that its reply names.
        tell("force#enterbhforge", Value::map({{"bhlvl", lvl}}),
             [this](const Value& data) { enter(data["bhlvl"].toInt()); });
    } else if (choice == "buy") {
        askToBuy(
            text("meiyoulingpaigoumai", {{"lvl", lvl}}),
            [this] {
                lvlBegin_ = curCnt_ = 0;
                context_ = ForgeResult();
            },
            [this] { picker_->removeSelf(); });
    }
}

void BeautifulHouseScene::enter(int lvl) {
    lvlBegin_ = lvlBeauty_ = lvl;
    context_ = ForgeResult();
    showTitle();
    setBhVisible(true);
    askRank();
}

void BeautifulHouseScene::tapBeauty(int number) {
    if (attempts_.isBusy()) return toast(text("zhengzaiqianghua"));
    // An open result needs no further token, so only a fresh start is checked for one.
    if (!context_ && usable(lvlBeauty_) == 0) return toast(text("noTTtip", {{"lvl", lvlBeauty_}}));
    playSfx(join("Beauty", number).c_str());
    // Shows the open result again in place of a new attempt; from there the player goes on or
    // stops.
    if (context_) return showResultLayer(context_);
    const std::string words =
        text("shifoujiaogeiqianghua", {{"lvl", lvlBeauty_}, {"name", text(join("meiren", number))}});
    showConfirmLayer(*this, words, [this](Answer answer) {
        if (answer == Answer::ok) strengthen(Value::map({{"lvl", lvlBeauty_}}));
    });
}

void BeautifulHouseScene::strengthen(Value data) {
    if (attempts_.isBusy()) return;
    // Set before the progress bar and not just when the request leaves, so that no second tap or
    // step back comes in between.
    attempts_.setBusy(true);
    showProgress(game, *this, [this, data = std::move(data)] { attempts_.make(data); });
}

void BeautifulHouseScene::take(const ForgeResult& result) {
    if (layerResult_) {
        ink::log::warning("同一时刻只能有一个强化结果！");
        return;
    }
    showResultLayer(result);
    curCnt_ = result.attempts();
    // A result without bhlvl leaves level and ranking as they are.
    if (result.data.has("bhlvl")) {
        lvlBeauty_ = result.data["bhlvl"].toInt();
        askRank();
    }
    report("令牌强化", Value::map({{"result", result.name()},
                                   {"oldlvl", result.data["oldlvl"]},
                                   {"lvl", result.data["bhlvl"]},
                                   {"currentcnt", result.data["currentcnt"]}}));
}

// Takes a copy on purpose: tapBeauty passes context_ itself, which the first line empties.
void BeautifulHouseScene::showResultLayer(ForgeResult result) {
    context_ = ForgeResult();
    // From now on this is what attempts_ compares with when an answer gets lost.
    attempts_.know(result);
    playSfx(result.failed() ? "TokenFail" : "TokenSuccess");
    auto& box = add<BhResultLayer>(game, result, [this, result](Choice choice) {
        // Cleared before the choice is acted on, because take turns a new result away while a
        // layer is still set.
        layerResult_ = nullptr;
        leaveResult(result, choice);
    });
    layerResult_ = Ref<Layer>(box.above(zorder::kPopup));
}

void BeautifulHouseScene::leaveResult(const ForgeResult& result, Choice choice) {
    // After a failure the level of entry is restored and the envoy comes back, whatever was
    // chosen; the server is told only on Choice::hide.
    if (result.failed()) {
        rest();
        if (choice == Choice::hide) tell("force#leavebhforge", {});
        return setBhVisible(false);
    }
    if (choice == Choice::cancel || result.isOver()) {
        sayInBag();
        rest();
        // The reply also writes the title anew, with the level that rest has just put back.
        askRank();
        // A result that is over needs no more word to the server; one given up early has to be
        // released there.
        if (choice != Choice::cancel) return;
        attempts_.know(ForgeResult());
        return tell("force#unbhforge", {});
    }
    // Going on names the token by its cid, whereas a first attempt names a level.
    if (choice == Choice::ok) return strengthen(Value::map({{"cid", result.data["cid"]}}));
    // Any other choice leaves the result open, and the next tap on a beauty brings it back.
    context_ = result;
}

void BeautifulHouseScene::rest() {
    lvlBeauty_ = lvlBegin_;
    context_ = ForgeResult();
}

void BeautifulHouseScene::resume(const Value& data) {
    // Whoever has gone in meanwhile is there. What he brought back himself may be over by now.
    if (!envoy_->visible()) return;
    // Drops what the constructor restored, so that old values don't survive when the server has
    // nothing open.
    lvlBegin_ = curCnt_ = 0;
    context_ = ForgeResult();
    const ForgeResult result(data["context"]);
    attempts_.know(result);
    // Nothing to go on with: the envoy stays, and with lvlBegin_ at 0 the next step back leaves
    // the scene.
    if (!data["reenterok"] || !result || result.failed() || result.isOver()) return;
    context_ = result;
    lvlBegin_ = data["enterlvl"].toInt();
    // Without a level in the result the level of entry stands in, so lvlBegin_ must be set first.
    lvlBeauty_ = result.data["lvl"].toInt(lvlBegin_);
    curCnt_ = result.attempts();
    showTitle();
    setBhVisible(true);
    askRank();
}

void BeautifulHouseScene::goBack() {
    if (attempts_.isBusy()) return;
    // With a level of entry set, going back leads only as far as the envoy and clears it; the next
    // call then leaves the scene.
    if (lvlBegin_ == 0) return Workshop::goBack();
    // An open result is given up first, before the server hears that the player leaves the hall.
    if (context_) {
        sayInBag();
        context_ = ForgeResult();
        attempts_.know(ForgeResult());
        tell("force#unbhforge", {});
    }
    tell("force#leavebhforge", {});
    setBhVisible(false);
    lvlBegin_ = curCnt_ = 0;
}

void BeautifulHouseScene::askRank() {
    tell("force#getbeautifulhouserank", {}, [this](const Value& data) {
        board_->show(luckiestFirst(data["listdata"]));
        // Callers that have changed lvlBeauty_ count on this to bring the title up to date.
        showTitle();
    });
}

}  // namespace shanhe
