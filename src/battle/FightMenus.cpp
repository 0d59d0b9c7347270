/*
 * Gives the fight its expanding menu, the list of winning conditions and the chat, which the kMenu
 * and kChat buttons open. The layers of addMenu and showConditions share the name kOpen, by which
 * closeMenus finds them. A chosen chat line goes to the room as a number, and onChat turns a
 * received number into a bubble beside the sender's lord.
 */
#include "battle/FightingScene.h"
#include "battle/playback/Entrance.h"
#include "battle/playback/Marks.h"
#include "core/Game.h"
#include "core/Sounds.h"
#include "core/Switches.h"
#include "ui/Toast.h"
#include "ui/Ui.h"

// The battle's menu and its chat.

namespace shanhe {

using namespace zorder::fight;

namespace {

/// Whatever is open of them.
constexpr char kOpen[] = "fightmenu";

/// A layer that the next touch takes away, with a plate on it.
NineSlice& addMenu(FightingScene& fight, Size size, Vec2 place, int order) {
    // Callers get only the plate and reach this layer as its parent when they want to close the
    // menu.
    auto& layer = fight.add<Layer>(fight.game).above(order).named(kOpen);
    auto& plate = layer.add<NineSlice>("fb_bordDi2.png", size).at(place);
    layer.onTapOutside(plate, [&layer] { layer.remove(); });
    return plate;
}

void showConditions(FightingScene& fight) {
    constexpr float kTop = 190, kRow = 65, kLeft = 60;
    const Vec2 middle = fight.box().center();
    auto& layer = fight.add<Layer>(fight.game).dim({0, 0, 0, 150}).above(kResult).named(kOpen);
    auto& plate = layer.add<NineSlice>("fb_bordDi2.png", Size{440, 250}).at(middle);
    for (const float y : {0.0f, plate.size().height}) plate.add<Sprite>("main_pop_light.png").at(220, y).scaled(0.6f);
    // Either a table of conditions or a single one, which is wrapped in a list so that both take
    // the same path.
    const Value& conditions = fight.start.strConditionWin;
    float y = kTop;
    (conditions.isTable() ? conditions : Value::list({conditions})).each([&](const Value::Key&, const Value& words) {
        // An empty condition takes no row. Rows lie at 190, 125 and 60, so the plate of 250 has
        // room for three.
        if (words.text().empty()) return;
        plate.add<Sprite>("fight-winStarMeet.png").at(kLeft, y);
        plate.add<Label>(words.text(), 26).tinted(kFontColor).shrunkTo(320).anchored(0, 0.5f).at(kLeft + 36, y);
        y -= kRow;
    });
    TouchListener touch;
    // Unlike a menu of addMenu, this closes at the end of any touch, on the plate too, as nothing
    // on it can be pressed.
    touch.ended = [&layer](const Touch&) { layer.remove(); };
    layer.setTouch(std::move(touch));
}

}  // namespace

void FightingScene::onExpandMenu() {
    constexpr float kRow = 70;
    const bool publish = game.switches.publish;
    struct Item {
        bool offered;
        std::string title;
        std::function<void()> act;
    };
    // The first item depends on the build's switch: with publish it only shows the conditions and
    // needs a room with tips; without it the item is there in every room and also tells the room
    // "win", unless a spectator taps it.
    const Item items[] = {
        {!room.tips.empty() || !publish, text(publish ? "xingjirenwu" : "qiangzhishengli"),
         [this, publish] {
             if (!publish && !start.bObserver) tellRoom("win");
             showConditions(*this);
         }},
        {true, text(start.bObserver ? "likaiguanzhan" : "touxiangtuichu"),
         [this] {
             // A spectator leaves at once. A player only tells the room and stays in the scene.
             tellRoom(start.bObserver ? "close" : "lose");
             if (start.bObserver) end.leave();
         }},
        {!room.tips.empty(), text("guanqiatedian"),
         [this] {
             // In fubenroom, big 2 and small 5 give the key jiqiao2-5.
             const std::string tip = join(room.tips, start.big, "-", start.small);
             showErrorWindow(*this, text(tip), {}, {.order = 100});
         }},
    };
    const auto offered = static_cast<float>(std::ranges::count(items, true, &Item::offered));
    // Three items make 3 * 70 + 30 = 240. The first then stands at 240 - 15 - 35 = 190, the others
    // at 120 and 50, which leaves a margin of 15 above and below.
    const Size size{180, kRow * offered + 30};
    auto& plate = addMenu(*this, size, center() + Vec2{-310, 0}, kResult);
    float y = size.height - 15 - kRow / 2;
    for (const Item& item : items) {
        if (!item.offered) continue;
        plate.add<Button>(game, Plate::other, item.title)
            .at(size.width / 2, y)
            .onTap([layer = plate.parent(), act = item.act] {
                layer->remove();
                act();
            });
        y -= kRow;
    }
}

void FightingScene::closeMenus() {
    mark::remove(*this, kOpen);
    // The button must exist by now, so addOthers has to have run.
    buttons.button(FightButtons::kMenu)->setEnabled(false);
}

void FightingScene::onPvpChatMenu() {
    if (start.bObserver) return showErrorWindow(*this, text("pangguanbufayan"), {}, {.order = 100});
    constexpr const char* kLines[] = {"wenhou", "chengzan", "ganxie", "jingtan", "shiwuzi", "weixie"};
    auto& plate = addMenu(*this, {270, 100}, center() + Vec2{-160, -230}, kSelectedCard);
    for (int i = 0; i < 6; ++i) {
        // Three to a row: i at 4 gives column 1 of the lower row, at x 49 + 86 = 135 and y 28.
        const Vec2 place{49 + 86 * static_cast<float>(i % 3), i < 3 ? 72.0f : 28.0f};
        auto& line = plate.add<Button>(game, ButtonLook{.normal = "tianti_161.png"}).scaled(0.84f).at(place);
        line.titled(text(kLines[i])).onTap([this, layer = plate.parent(), i] {
            layer->remove();
            // Lines are numbered from 1 for the room, and onChat takes the 1 off again. No bubble
            // is made here.
            tellRoom("chat", Value::map({{"chatid", i + 1}, {"sender", board.chairs.player}}));
        });
    }
}

void FightingScene::onChat(const Value& message, Done) {
    // Same order as kLines in onPvpChatMenu: a line added or moved there must be here as well.
    constexpr const char* kSaid[] = {"wenhoutt", "chengzantt", "ganxiett", "jingtantt", "shiwuzitt", "weixiett"};
    const Value& data = message["data"];
    const int line = data["chatid"].toInt(), sender = data["sender"].toInt();
    // The numbers come from a message, so a line outside 1 to 6 or a sender who is neither chair
    // is ignored before they serve as indices.
    if (line >= 1 && line <= 6 && (sender == 1 || sender == 2)) createSayWhat(sender, text(kSaid[line - 1]));
}

void FightingScene::createSayWhat(int chair, const std::string& words) {
    game.engine.sound.play(game.sounds.sfx("TanChuang"));
    auto& bubble = add<NineSlice>("fight-bgHeroSay.png", Size{240, 100});
    bubble.at(board.getFightPos(Place::lord(chair)) + Vec2{170, 20}).above(kHint).scaled(0.1f);
    bubble.add<Label>(words, 20)
        .outlined(1, kBlack)
        .boxed({180, 80}, Align::center)
        .at(bubble.box().center() + Vec2{8, 0});
    // The bubble starts at a tenth of its size for sayHero to play, and is removed when that is
    // over.
    sayHero(playerSkill, bubble, {}, playerSkill.then([&bubble] { bubble.remove(); }));
}

}  // namespace shanhe
