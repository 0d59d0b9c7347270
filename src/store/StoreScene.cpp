/*
 * Lines up three houses in the street, asks the server for the state of the draws, then opens the
 * panel that was asked for on entry. Taps on the houses go through showLayer, which opens the draw
 * panel or the soul box, and does nothing while either is open. A draw runs from draw() to the
 * server and on to take(), which brings content_ up to date and opens the reveal. The reveal's
 * button for another try calls draw() again, while the panel stays hidden and an hourglass stands
 * in for it.
 */
#include "store/StoreScene.h"

#include <algorithm>

#include "channels/ChannelServices.h"
#include "core/Game.h"
#include "net/ServerLink.h"
#include "rules/Rules.h"
#include "store/StoreDrawLayer.h"
#include "store/StoreHouse.h"
#include "store/reveal/ResultLayer.h"
#include "store/reveal/RevealSheets.h"
#include "ui/DailyCap.h"
#include "ui/Dialog.h"
#include "ui/Features.h"
#include "widgets/MainHotNode.h"
#include "widgets/SideBar.h"

namespace shanhe {
namespace {

constexpr char kPrefix[] = "store#";
constexpr char kLessonDraw[] = "store#rndcardByKaQuan10";
constexpr float kBetween = 300;

// One house of the street. An empty `feature` means that it is never locked, and `lockedLabel` is
// then not read.
struct Entry {
    StoreHouse::Look look;
    const char* feature;
    const char* lockedLabel;
};
// The order is fixed: addStrip counts panels up from kCards row by row, and hangs its hot points
// on the signs by the same positions.
constexpr Entry kEntries[] = {
    {{"store_cards", "kapaichouqu", "card_37.png", {0, -36}}, "", ""},
    {{"store_skills", "jinengchouqu", "card_14.png", {0, -36}}, "store_skill", "xjijiesuo"},
    {{"store_souls", "hunxia", "card_15.png", {0, 0}, true}, "hunxia", "dengjidadaoxjijiesuo"},
};

/// What draws change of the state that came with the entry.
constexpr const char* kDrawFields[] = {"nextFree1Time", "nextFree1Times", "cardadcount",
                                       "cardadtotal",   "skilladcount",   "skilladtotal"};

}  // namespace

StoreScene::StoreScene(Game& game, const Value& params)
    : FeatureScene(game, "StoreScene", {.background = "store_street.png"}), first_(params["popid"].toInt()) {
    add<RevealSheets>();
}

void StoreScene::layOut() {
    addStrip();
    showModalLayer(game, true);
    game.server.ask(*this, "store#enter", {}, [this](const Reply& reply) {
        // Taken down before the reply is looked at, so that a failed one frees the street as well.
        showModalLayer(game, false);
        // A failure leaves an empty map, into which take() can still set fields.
        content_ = reply ? reply.data() : Value::map();
        showLayer(std::exchange(first_, 0));
    });
}

void StoreScene::addStrip() {
    strip_ = &add<Group>().at(center());
    std::vector<Ref<Node>> signs;
    for (int panel = kCards; const Entry& entry : kEntries) {
        // `panel` is captured by value, since the loop counts it on and each tap must keep the
        // number of its own house.
        auto& house = strip_->add<StoreHouse>(game, entry.look, [this, panel] { showLayer(panel); });
        // Panels 1, 2 and 3 come to stand at -300, 0 and 300, with the skills in the middle.
        house.at(kBetween * static_cast<float>(panel - kSkills), 0);
        if (*entry.feature && !checkOpenFunc(*this, entry.feature, true))
            house.lock(text(entry.lockedLabel, {{"lvl", game.rules.constant.fun_lock(entry.feature).value_or(0)}}));
        signs.emplace_back(house.sign());
        ++panel;
    }
    strip_->add<MainHotNode>(game,
                             std::vector<HotPointEntry>{{"sangumaolu", BadgePlace::recruitSign, signs[0]},
                                                        {"jinnangmiaoji", BadgePlace::recruitSign, signs[1]},
                                                        {"guoshiwushuang", BadgePlace::recruitSign, signs[2]}},
                             std::vector<HotPointEntry>{{"guoshiwushuang_xin", BadgePlace::recruitSign, signs[2]}});
}

void StoreScene::showLayer(int panel) {
    if (layerDraw_ || soulsBoxLayer_) return;
    if (panel == kSoulBox) {
        // The soul box needs its state from the server first, so it opens from the reply and not
        // from the tap.
        return askOnce("hunxia#enter", {}, [this](const Reply& reply) {
            if (reply) openSoulBox(reply.data());
        });
    }
    if (panel == kCards) {
        removeTutorial();
    } else if (panel != kSkills || !checkOpenFunc(*this, "store_skill")) {
        return;
    }
    openDraws(panel);
}

void StoreScene::openDraws(int panel) {
    strip_->setVisible(false);
    sideBar->showDrawer(false);
    // The panel's number is cast as it is, so kCards and kSkills must agree with the values of
    // StoreDrawLayer::Type.
    layerDraw_ = Ref(add<StoreDrawLayer>(*this, static_cast<StoreDrawLayer::Type>(panel), [this] {
        strip_->setVisible(true);
        sideBar->showDrawer(true);
        removeTutorial();
        layerDraw_->remove();
        // Only with this reference empty does showLayer open a panel again.
        layerDraw_ = nullptr;
    }));
}

void StoreScene::openSoulBox(const Value& state) {
    // Asked again here, because a draw panel may have opened while the request was under way.
    if (layerDraw_ || soulsBoxLayer_) return;
    const auto close = [this](std::string_view event) {
        if (event == "delete") strip_->setVisible(true);
    };
    Layer* layer = game.layers.open(game, "SoulsBoxLayer", *this, {.data = state, .callback = close});
    if (!layer) return toast(text("zanweikaiqi"));
    soulsBoxLayer_ = Ref(*layer);
    // Hidden only once the layer exists: when there is none, the toast appears over a street that
    // is still there.
    strip_->setVisible(false);
}

// Counts under the name without its prefix: "store#rndcardByKaQuan10" loses 6 characters and
// becomes "rndcardByKaQuan10". The array's size includes the closing zero, hence the - 1.
bool StoreScene::checkTakeCount(const std::string& draw) {
    constexpr int kDrawsADay = 999999;
    return countToday(*this, draw.starts_with(kPrefix) ? draw.substr(std::size(kPrefix) - 1) : draw, kDrawsADay);
}

bool StoreScene::draw(const std::string& name) {
    // The order matters: a tap during another request stops at the first test, and so doesn't
    // count as a try.
    if (game.server.isAsking(*this) || !checkTakeCount(name)) return false;
    game.server.ask(*this, name, {},
                    [this, name](const Reply& reply) { take(name, reply.data(), static_cast<bool>(reply)); });
    // The panel is hidden here only when the draw comes from a reveal, as take() hid it when the
    // one before was granted.
    if (layerDraw_ && !layerDraw_->visible()) showHourglass();
    return true;
}

void StoreScene::showHourglass() {
    constexpr Seconds kPatience = 0.3s, kTurn = 0.5s, kRest = 0.7s;
    auto& hourglass = add<Sprite>("store_waiting.png").at(center()).faded(0);
    hourglass_ = Ref<Node>(hourglass);
    // A reply within 0.3 s comes before anything can be seen. The first turn starts after 0.7 s,
    // when the fade has ended.
    hourglass.run(sequence({delay(kPatience), fadeIn(0.2s)}));
    hourglass.run(forever(sequence({delay(kRest), rotateBy(kTurn, 180).ease(sineInOut)})));
}

void StoreScene::take(const std::string& name, const Value& data, bool answered) {
    // Any error field tells of a refusal, whatever it holds.
    const bool granted = answered && !data.has("err");
    if (hourglass_) hourglass_->remove();
    // Fields that the reply lacks keep their old values. This comes before showFreeDraw, so that
    // whatever the panel reads through content() is already new.
    for (const char* field : kDrawFields) {
        if (data.has(field)) content_.set(field, data[field]);
    }
    if (layerDraw_) {
        layerDraw_->showFreeDraw();
        // A refused repeat brings back the panel that the last granted draw had hidden.
        layerDraw_->setVisible(!granted);
    }
    if (!granted) {
        if (name == kLessonDraw) {
            // Its lesson begins again later.
            endLesson();
        }
        return;
    }
    // The name decides which list of the reply is shown: "store#rndcardByKaQuan10" reads
    // "gencards", and names that begin otherwise read "genskills".
    const bool cards = name.starts_with("store#rndcard");
    showResultLayer(*this, data[cards ? "gencards" : "genskills"], name, [this] {
        if (layerDraw_) layerDraw_->setVisible(true);
    });
    if (name == kLessonDraw) game.server.send("user#settut", Value::map({{"k", kLesson}}));
    game.services.reportEvent(name, Value::map());
}

}  // namespace shanhe
