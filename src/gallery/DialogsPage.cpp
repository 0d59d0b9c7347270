/*
 * Offers one button for each kind of toast and dialog, among them a short and a long text of the
 * same kind. The buttons come from a table of names and openers. Each opener looks up the running
 * scene when tapped and hangs its dialog there, not on the page.
 */
#include "core/Game.h"
#include "gallery/Pages.h"
#include "scene/Engine.h"
#include "ui/Dialog.h"
#include "ui/Scene.h"
#include "ui/Toast.h"
#include "ui/Ui.h"

namespace shanhe {

void fillDialogs(Game& game, Node& page) {
    const struct {
        const char* name;
        std::function<void()> open;
    } samples[] = {
        {"提示", [&game] { showErrorWindow(*Scene::running(game), "元宝不足"); }},
        {"长提示",
         [&game] { showErrorWindow(*Scene::running(game), "背包里放不下这么多东西，请先整理一下再来领取奖励"); }},
        {"通知", [&game] { createAlertlayer(*Scene::running(game), "公会申请已经送出，请等候会长答复。"); }},
        {"确认", [&game] { createSureOrCancellayer(*Scene::running(game), "花费 200 元宝招募一次？", {}); }},
        {"长确认",
         [&game] {
             createSureOrCancellayerLong(*Scene::running(game),
                                         "重置之后，这位武将的等级、技能与装备都会还原，所用的材料退还八成。此后三日之"
                                         "内不能再次重置。确定要这样做吗？",
                                         {});
         }},
        {"断线", [&game] { popupDisconnected(*Scene::running(game)); }},
    };
    int place = 0;
    for (const auto& [name, open] : samples) {
        // Three to a row, by whole-number division: place 4 is column 1 of row 1, hence x 440 and
        // y 190.
        const float x = 240 + 200 * static_cast<float>(place % 3), y = 300 - 110 * static_cast<float>(place / 3);
        page.add<Button>(game, Plate::other, name).at(x, y).onTap(open);
        ++place;
    }
}

}  // namespace shanhe
