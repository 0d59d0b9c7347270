#include "forge/BeautifulHouseScene.h"

#include <ctime>

#include "core/Game.h"
#include "forge/Beauty.h"
#include "forge/BhResultLayer.h"
#include "net/ServerLink.h"
#include "ui/Dialog.h"
#include "ui/Progress.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr float kBoardScale = 0.55f;

}  // namespace

BeautifulHouseScene::BeautifulHouseScene(Game& game, const Value& params)
    : Workshop(game, "BeautifulHouseScene", {.background = "beauty_hall.png", .sheets = {"loading"}}, "BeautyLoop") {
    if (!params.has("context")) return;
    lvlBegin_ = params["lvlBegin"].toInt();
    lvlBeauty_ = params["lvlBeauty"].toInt();
    curCnt_ = params["curCnt"].toInt();
    context_ = ForgeResult(params["context"]);
}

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
    createHero(center() - Vec2{200, 110});
    const Vec2 first = center() + Vec2{-396, 46};
    for (int i = 0; i < Beauty::kCount; ++i) {
        auto& beauty = room().add<Beauty>(game, i + 1, [this, i] { tapBeauty(i + 1); });
        beauty.at(first + Vec2{160.0f * static_cast<float>(i), i % 2 ? 18.0f : 0.0f});
        beauties_[static_cast<std::size_t>(i)] = &beauty;
    }
    envoy_ = &room().add<Envoy>(game, [this] { openPicker(); }).at(center() + Vec2{-60, 30});
    title_ = &room().add<Group>().at(center() + Vec2{-125, 176}).above(2).named("title");
    title_->add<Sprite>("jade_heading.png");
    titleWords_ = &title_->add<Label>("", 24).tinted(kFontColor).outlined(1.5f, kBlack);
    showTitle();
    createLuckRank();
    setBhVisible(false);
    askRank();
    reenter();
}

void BeautifulHouseScene::createLuckRank() {
    board_ = &room().add<WallBoard>(
        game,
        WallBoard::Look{
            .title = text("jinrixingyunbang"), .subtitle = text("meirishuaxin"), .rowHeight = 50, .visibleRows = 6},
        luckyColumns(*this));
    board_->scaled(kBoardScale).above(20);
    board_->at(size().width - board_->size().width * kBoardScale / 2 - 36, center().y + 10);
}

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
    if (isAsking_) return toast(text("zhengzaiqianghua"));
    if (!context_ && usable(lvlBeauty_) == 0) return toast(text("noTTtip", {{"lvl", lvlBeauty_}}));
    playSfx(join("Beauty", number).c_str());
    if (context_) return showResultLayer(context_);
    const std::string words =
        text("shifoujiaogeiqianghua", {{"lvl", lvlBeauty_}, {"name", text(join("meiren", number))}});
    showConfirmLayer(*this, words, [this](Answer answer) {
        if (answer == Answer::ok) strengthen(Value::map({{"lvl", lvlBeauty_}}));
    });
}

void BeautifulHouseScene::strengthen(Value data) {
    if (std::exchange(isAsking_, true)) return;
    const auto ask = [this, data = std::move(data)] {
        game.server.ask(*this, "force#bhforge", data, [this, attempt = ++attempt_](const Reply& reply) {
            if (attempt != attempt_) return;
            if (reply.outcome == Reply::Outcome::silent) {
                ++attempt_;
                return reenter();
            }
            isAsking_ = false;
            if (reply) take(ForgeResult(reply.data()));
        });
    };
    showProgress(game, *this, ask);
}

void BeautifulHouseScene::take(const ForgeResult& result) {
    if (layerResult_) {
        ink::log::warning("同一时刻只能有一个强化结果！");
        return;
    }
    showResultLayer(result);
    curCnt_ = result.attempts();
    if (result.data.has("bhlvl")) {
        lvlBeauty_ = result.data["bhlvl"].toInt();
        askRank();
    }
    report("令牌强化", Value::map({{"result", result.name()},
                                   {"oldlvl", result.data["oldlvl"]},
                                   {"lvl", result.data["bhlvl"]},
                                   {"currentcnt", result.data["currentcnt"]}}));
}

void BeautifulHouseScene::showResultLayer(ForgeResult result) {
    context_ = ForgeResult();
    known_ = result;
    playSfx(result.failed() ? "TokenFail" : "TokenSuccess");
    auto& box = add<BhResultLayer>(game, result, [this, result](Choice choice) {
        layerResult_ = nullptr;
        leaveResult(result, choice);
    });
    layerResult_ = Ref<Layer>(box.above(zorder::kPopup));
}

void BeautifulHouseScene::leaveResult(const ForgeResult& result, Choice choice) {
    if (result.failed()) {
        rest();
        if (choice == Choice::hide) tell("force#leavebhforge", {});
        return setBhVisible(false);
    }
    if (choice == Choice::cancel || result.isOver()) {
        sayInBag();
        rest();
        askRank();
        if (choice != Choice::cancel) return;
        known_ = ForgeResult();
        return tell("force#unbhforge", {});
    }
    if (choice == Choice::ok) return strengthen(Value::map({{"cid", result.data["cid"]}}));
    context_ = result;
}

void BeautifulHouseScene::rest() {
    lvlBeauty_ = lvlBegin_;
    context_ = ForgeResult();
}

void BeautifulHouseScene::reenter() {
    game.server.ask(*this, "force#reenterbhforge", {}, [this, isMissing = isAsking_](const Reply& reply) {
        // Who has asked a beauty since hears from her.
        if (isAsking_ != isMissing) return;
        if (reply) return resume(reply.data());
        isAsking_ = false;
    });
}

void BeautifulHouseScene::resume(const Value& data) {
    const ForgeResult result(data["context"]);
    if (std::exchange(isAsking_, false)) return tellMissed(result);
    // Whoever has gone in meanwhile is there. What he brought back himself may be over by now.
    if (!envoy_->visible()) return;
    lvlBegin_ = curCnt_ = 0;
    context_ = ForgeResult();
    known_ = result;
    if (!data["reenterok"] || !result || result.failed() || result.isOver()) return;
    context_ = result;
    lvlBegin_ = data["enterlvl"].toInt();
    lvlBeauty_ = result.data["lvl"].toInt(lvlBegin_);
    curCnt_ = result.attempts();
    showTitle();
    setBhVisible(true);
    askRank();
}

/// The answer to an attempt got lost: the player hears of it now, or finds everything as it was before.
void BeautifulHouseScene::tellMissed(const ForgeResult& result) {
    if (result && (result.data["cid"] != known_.data["cid"] || result.attempts() != known_.attempts()))
        return take(result);
    if (result && !result.failed() && !result.isOver()) context_ = result;
}

void BeautifulHouseScene::goBack() {
    if (isAsking_) return;
    if (lvlBegin_ == 0) return Workshop::goBack();
    if (context_) {
        sayInBag();
        context_ = known_ = ForgeResult();
        tell("force#unbhforge", {});
    }
    tell("force#leavebhforge", {});
    setBhVisible(false);
    lvlBegin_ = curCnt_ = 0;
}

void BeautifulHouseScene::askRank() {
    tell("force#getbeautifulhouserank", {}, [this](const Value& data) {
        board_->show(luckiestFirst(data["listdata"]));
        showTitle();
    });
}

}  // namespace shanhe
