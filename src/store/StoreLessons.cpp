#include "core/Game.h"
#include "core/Words.h"
#include "net/ServerLink.h"
#include "player/TeachListener.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "store/StoreDrawLayer.h"
#include "store/StoreScene.h"
#include "tutorial/TeachFunc.h"
#include "widgets/SideBar.h"

// The guided tutorial's lesson on drawing cards for tickets. Each part waits until the player has followed the one
// before.

namespace shanhe {

void StoreScene::onTutEventHandler(const Value& event) {
    const Value& step = event["tut"];
    if (!sameName(event["name"].str(), "newtut") || !sameName(step["scene_name"].str(), name()) ||
        step["name"].str() != kLesson || !sideBar)
        return;
    // The lesson begins in the street, and is offered again until it can.
    if (content_.isNil() || layerDraw_ || soulsBoxLayer_) return;
    if (game.user.kaquan < game.rules.constant.integer("STORE_KAQUAN10")) {
        // Nobody is held up by a draw that he can't pay.
        game.server.send("user#settut", Value::map({{"k", kLesson}}));
        game.teach.waitForComplete(kLesson);
        return;
    }
    for (const char* part : {"SHOW_KAQUAN_1", "SHOW_KAQUAN_2", "SHOW_KAQUAN_3", "SHOW_KAQUAN_4", "SHOW_KAQUAN_5"})
        pushMsg(Value::map({{"name", "newtut"}, {"tutname", step["name"]}, {"sub_name", part}}));
}

void StoreScene::onTutMsgHandler(const Value& message) {
    const std::string& part = message["sub_name"].str();
    auto back = NpcTeachLayer::Look::at(backPos(size()), {60, 60});
    if (part == "SHOW_KAQUAN_1") {
        pointAt(*this, NpcTeachLayer::Look::at(center() - Vec2{300, 0}, {230, 230}));
    } else if (part == "SHOW_KAQUAN_2") {
        pointAt(*this, NpcTeachLayer::Look::at(center() + Vec2{200, -155}, {150, 54}));
    } else if (part == "SHOW_KAQUAN_3") {
        back.adviser = NpcTeachLayer::Adviser::right;
        back.chat = text("tut_out_48");
        // The reveal shows it when all cards lie open.
        pointAt(*this, std::move(back)).setVisible(false);
    } else if (part == "SHOW_KAQUAN_4") {
        pointAt(*this, std::move(back));
    } else if (part == "SHOW_KAQUAN_5") {
        sideBar->touchEvent(SideBar::kArrow);
        go2fun_force(*this);
    }
}

}  // namespace shanhe
