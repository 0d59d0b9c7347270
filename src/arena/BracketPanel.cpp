/*
 * Draws the bracket of the best eight around the middle of the screen and lets the player look
 * closer at whoever sits in it. The constructor sends the server's results through `advance`, then
 * `addSeat` draws each seat with the line that leads on from it, and the winner of the final is
 * shown once more in the centre. A tap on a player opens a menu to see his data, write to him or
 * watch his game. The seats are drawn once from `info`; after that only the time bar moves on its
 * own.
 */
#include "arena/BracketPanel.h"

#include "arena/HallOfFame.h"
#include "channels/ChannelServices.h"
#include "core/Game.h"
#include "core/Numbers.h"
#include "net/ServerLink.h"
#include "nodes/ProgressBar.h"
#include "player/ChatLog.h"
#include "player/User.h"
#include "ui/Ui.h"
#include "widgets/Avatar.h"
#include "widgets/CardItem.h"
#include "widgets/SideBar.h"
#include "widgets/StonePopup.h"

namespace shanhe {
namespace {

using namespace bracket;

/// From the screen's middle, by game and seat.
constexpr Vec2 kSeats[][2] = {{{-424, 130}, {-424, 36}},   {{424, 130}, {424, 36}},    {{424, -56}, {424, -150}},
                              {{-424, -56}, {-424, -150}}, {{-300, 82}, {-300, -102}}, {{300, 82}, {300, -102}},
                              {{-110, -154}, {110, -154}}, {{-190, 0}, {190, 0}}};
constexpr Vec2 kChampion{0, -14};
constexpr float kField = 68;
constexpr Color kGold{255, 206, 96}, kStone{146, 122, 88};

// Both numbers count from 1. The empty seat that `nextSeat` may give has no place, so its game
// must be checked for 0 first.
Vec2 placeOf(Seat seat) {
    return kSeats[seat.game - 1][seat.number - 1];
}

void addLine(Node& root, Vec2 from, Vec2 to, Color color) {
    constexpr float kPicture = 4, kWidth = 4;
    root.add<Sprite>("white.png")
        .tinted(color)
        .at((from + to) * 0.5f)
        .scaled((std::abs(to.x - from.x) + kWidth) / kPicture, (std::abs(to.y - from.y) + kWidth) / kPicture)
        .above(color == kGold ? -1 : -2);
}

/// What a place in the last games is called.
const char* titleOf(int game, bool decided, bool won) {
    // The first four games give no title. Whoever reaches a semifinal has his at once, while the
    // last two games give theirs only when they are decided.
    if (game < kFirstSemifinal) return nullptr;
    if (game < kThirdPlace) return "siqiang";
    if (!decided) return nullptr;
    if (game == kFinal) return won ? "guanjun" : "yajun";
    return won ? "jijun" : "dianjun";
}

void watch(Game& game, const Value& player, int room, const Value& times) {
    const auto request = Value::map({{"roomid", room}, {"uid", player["uid"]}, {"roundtime", times}});
    Value event = request;
    game.services.reportEvent("八强赛观战",
                              event.set("serverid", player["serverid"]).set("nickname", player["nickname"]));
    game.server.send("pvpfinal#ob", request);
}

}  // namespace

BracketPanel::BracketPanel(Game& game, const Value& info, const Value&, std::function<void()> back)
    : ChampionshipPanel(game, "pvpfinal", reported("群雄逐鹿八强赛"), std::move(back)),
      info_(info),
      root_(add<Group>().at(center())) {
    auto& title = add<Sprite>("stone_heading.png").at(center() + Vec2{0, 206});
    title.add<Label>(text("guanjunzhengba"), 26).tinted(kFontColor).at(title.box().center());
    addTools({chat(),
              {"res_mingrentang",
               [this] {
                   askOnce("pvpfinal#finalrank", {}, [this](const Reply& reply) {
                       if (reply) open<HallOfFame>(HallOfFame::kTitles, reply.data());
                   });
               }},
              ranks(),
              rewards(),
              store()},
             {54, 56}, 5);
    // Without the starting times of the stages there is no bar at all.
    if (!info["duan"].empty()) addTimes();
    // Its handle would lie on the players at the right. The bar has it once it is on the screen.
    after(0s, [this] { sideBar->showDrawer(false); });

    // Fills seats that the server has left empty though the game before them is decided.
    const Value games = advance(info["roomresult"]);
    for (int number = 1; number <= kGames; ++number) {
        const std::string winner = games[number]["winneruid"].text();
        for (const int seat : {1, 2}) addSeat({number, seat}, games[number]["players"][seat], winner);
    }
    // What the empty seats are for.
    const auto name = [this](const char* key, float y) {
        auto& strip = root_.add<NineSlice>("store_strip.png", Size{110, 34}).at(0, y);
        strip.add<Label>(text(key), 19).tinted(kGold).at(strip.box().center());
    };
    // The cup and the name keep the centre only until there is a winner, whom `addChampion` then
    // draws in the same place.
    if (games[kFinal]["winneruid"].text().empty()) {
        name("juesai", 0);
        root_.add<Sprite>("phb_jin.png").scaled(1.3f).at(0, 46).faded(0.5f).setGrey(true);
    }
    if (games[kThirdPlace]["winneruid"].text().empty()) name("jijun", placeOf({kThirdPlace, 1}).y);
}

void BracketPanel::addTimes() {
    constexpr const char* kNames[] = {"baqiangsai", "siqiangsai", "juesai"};
    constexpr float kLength = 292;
    const Value& starts = info_["duan"];
    const Vec2 middle{size().width - 216, 56};
    add<NineSlice>("progress_track.png", Size{kLength + 8, 24}).at(middle);
    auto& bar = add<ProgressBar>("progress_bar.png").at(middle);
    // Runs from the first stage's start to the last one's. With starts at 1000 and 4000, the
    // moment 1750 gives 100 * 750 / 3000 = 25 percent. If the two don't lie apart in the right
    // order, the bar is empty before the first start and full from then on, which avoids a
    // division by zero.
    const auto show = [this, &bar, first = starts[1].integer(), last = starts[3].integer()] {
        const auto passed = static_cast<float>(game.user.ostime() - first);
        bar.setPercent(last > first ? 100 * passed / static_cast<float>(last - first) : passed >= 0 ? 100.0f : 0.0f);
    };
    show();
    bar.every(1s, show);
    for (int i = 0; i < 3; ++i) {
        // The labels stand at -146, 0 and 146 from the bar's middle, whatever time lies between
        // the stages. The bar may therefore pass the middle label before or after the hour written
        // there.
        const Vec2 place = middle + Vec2{kLength / 2 * static_cast<float>(i - 1), 0};
        add<Label>(text(kNames[i]), 17).tinted(kFontColor).at(place + Vec2{0, 25});
        add<Label>(dateText(localDate(starts[i + 1].integer()), "%H:%M"), 17)
            .tinted(kFontColor)
            .at(place - Vec2{0, 25});
    }
}

// Each seat draws the way its winner would take, in stone if he lost or nothing is decided. Seat 1
// of game 1 at x -424 is left at -390, seat 1 of game 5 at -300 is entered at -334, and the line
// turns halfway, at -362.
void BracketPanel::addPath(Seat seat, bool isWinners) {
    const Color color = isWinners ? kGold : kStone;
    // From edge to edge: the empty fields are clear.
    const Vec2 edge{placeOf(seat).x < 0 ? kField / 2 : -kField / 2, 0};
    const Vec2 from = placeOf(seat) + edge;
    // Nothing follows the final: its lines run straight to the middle, where the champion is
    // shown.
    if (seat.game == kFinal) return addLine(root_, from, {0, from.y}, color);
    const Seat next = nextSeat(seat, true);
    // The game for the third place leads nowhere and gets no line.
    if (next.game == 0) return;
    const Vec2 to = placeOf(next) - edge;
    const float bend = (from.x + to.x) / 2;
    addLine(root_, from, {bend, from.y}, color);
    addLine(root_, {bend, from.y}, {bend, to.y}, color);
    addLine(root_, {bend, to.y}, to, color);
}

void BracketPanel::addSeat(Seat seat, const Value& player, const std::string& winner) {
    constexpr float kScale = 0.62f;
    const Vec2 place = placeOf(seat);
    // An undecided game has an empty winner, which would otherwise equal the empty id of a free
    // seat.
    const bool won = !winner.empty() && player["uid"].text() == winner;
    addPath(seat, won);
    root_.add<Sprite>("arena_seat.png").at(place);
    // A free seat still has its path and its stone, so the bracket's shape is whole from the
    // start.
    if (!player.has("uid")) return;
    root_
        .add<CardItem>(game, FRIEND_LITTLE, avatarCard(game.rules, player["avatar"].toInt()),
                       [this, player, seat, place](CardItem::Event event, const Touch&) {
                           if (event == CardItem::Event::showcard) openMenu(player, seat.game, place);
                       })
        .scaled(kScale)
        .at(place)
        .named(join("seat", seat.game, "-", seat.number))
        // The last games are lost by somebody who has a place of honour.
        .setGrey(!winner.empty() && !won && seat.game < kThirdPlace);
    root_.add<Label>(player["nickname"].text(), 15)
        .tinted(player["uid"].text() == std::to_string(game.user.userid) ? kGold : kFontColor)
        .outlined(1, kBlack)
        .shrunkTo(104)
        .at(place - Vec2{0, 40});
    if (const char* title = titleOf(seat.game, !winner.empty(), won))
        root_.add<Label>(text(title), 17).tinted(kGold).outlined(1, kBlack).at(place + Vec2{0, 42});
    const Vec2 corner = place + Vec2{26, 24};
    // A running fight comes before the marks for won and lost, as both would take the same corner.
    if (player["isfighting"]) {
        auto& swords = root_.add<Sprite>("icon_sword.png").at(corner).named("fighting");
        swords.run(forever(sequence({scaleTo(0.4s, 1.25f), scaleTo(0.4s, 0.9f)})));
    } else if (!winner.empty()) {
        root_.add<Sprite>(wordPicture(won ? "pvp_sheng" : "pvp_bai")).scaled(0.7f).at(corner);
    }
    if (seat.game == kFinal && won) addChampion(player);
}

// Added besides the card in his seat of the final, and a tap on it opens the same menu for the
// same game.
void BracketPanel::addChampion(const Value& player) {
    auto& rays = root_.add<Sprite>("reveal_rays.png").tinted(kGold).glowing().scaled(0.85f).at(kChampion);
    rays.run(forever(rotateBy(40s, 360)));
    auto& glow = root_.add<Sprite>("glow.png").glowing().scaled(1.6f).at(kChampion);
    glow.run(forever(sequence({fadeTo(0.5s, 0.5f), fadeTo(0.5s, 1)})));
    root_
        .add<CardItem>(game, FRIEND_LITTLE, avatarCard(game.rules, player["avatar"].toInt()),
                       [this, player](CardItem::Event event, const Touch&) {
                           if (event == CardItem::Event::showcard) openMenu(player, kFinal, kChampion);
                       })
        .at(kChampion)
        .named("champion");
    root_.add<Sprite>("phb_jin.png").scaled(1.3f).at(kChampion + Vec2{0, 68});
    auto& strip = root_.add<NineSlice>("store_strip.png", Size{170, 34}).at(kChampion - Vec2{0, 68});
    strip.add<Label>(player["nickname"].text(), 20).tinted(kGold).shrunkTo(150).at(strip.box().center());
}

void BracketPanel::openMenu(const Value& player, int room, Vec2 place) {
    constexpr Size kBox{240, 290};
    auto& menu = open<StonePopup>(kBox, player["nickname"].text());
    menu.named("playerMenu");
    // Keeps the menu 8 from the screen's sides. On a width of 960 the reach is 480 - 120 - 8 =
    // 352, so a seat at 424 gets its menu at 352. Upwards, a seat at 130 gets it at 80.
    const float reach = size().width / 2 - kBox.width / 2 - 8;
    menu.box.at(center() + Vec2{std::clamp(place.x, -reach, reach), std::clamp(place.y, -120.0f, 80.0f)});
    // The choices run after the menu is told to go, so they hold the player by value and capture
    // nothing of the menu.
    const std::pair<const char*, std::function<void()>> kChoices[] = {
        {"chakanxinxi",
         [&game = game, player] {
             game.server.send("user#uinfo", Value::map({{"serverid", player["serverid"]}, {"uid", player["uid"]}}));
         }},
        {"siliao",
         [&game = game, &scene = ownScene(), player] {
             const auto reader = Value::map({{"uid", player["uid"]}, {"nickname", player["nickname"]}});
             if (Layer* chat =
                     game.layers.open(game, "TalkingLayer", scene, {.data = reader, .index = ChatLog::kPrivate}))
                 chat->setOrder(zorder::kPopup);
         }},
        {"guanzhan", [&game = game, player, room, times = info_["roundtime"]] { watch(game, player, room, times); }}};
    float y = 196;
    // Each button takes a copy of its action, because the array ends with this method and the tap
    // comes later.
    for (const auto& [name, act] : kChoices) {
        menu.box.add<Button>(game, Plate::other, text(name))
            .at(kBox.width / 2, y)
            .named(name)
            .onTap([&menu, act = act] {
                menu.removeSelf();
                act();
            });
        y -= 66;
    }
}

}  // namespace shanhe
