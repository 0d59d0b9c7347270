/*
 * Shows the war's page in two layers. The constructor lays the group names and the tool buttons on
 * the board once, while turnState empties and refills the state_ group from a hall reply, whose
 * "state" picks the sign-up or the fighters. A sign-up is followed by a fresh hall reply, which
 * goes through turnState again. Lists, rewards and the report open as popups over the page.
 */
#include "guild/war/ArmyFightNode.h"

#include "core/Game.h"
#include "guild/war/PlayerChooseLayer.h"
#include "guild/war/WarRewards.h"
#include "net/ServerLink.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "ui/Ui.h"
#include "widgets/PlayerHead.h"
#include "widgets/SkillItem.h"

namespace shanhe {
namespace {

// These are the numbers that the server sends as "state", so they can't be reordered freely.
enum State { kAfter = 0, kSignUp = 1, kDrawn = 2, kFought = 3 };
// Handed to MemList as its first tab, which counts from 1 in the same order.
enum ListTab { kLive = 1, kRelay = 2 };

constexpr float kMiddle = GuildPage::kSize.width / 2;
constexpr Color kPale{176, 190, 218};
/// The three modes stand side by side.
constexpr float kModes[] = {150, kMiddle, GuildPage::kSize.width - 150};
constexpr float kModeTop = 360;
/// From one button to the next.
constexpr float kStep = 168;

// The visitor can't stop the walk, so a match is gathered with |= and a later miss doesn't undo
// it. An empty list gives false.
bool holds(const Value& uids, std::int64_t uid) {
    bool found = false;
    uids.each([&](const Value::Key&, const Value& one) { found |= one.integer() == uid; });
    return found;
}

}  // namespace

// The tools come before turnState because addTools sets report_, which turnState uses at once.
ArmyFightNode::ArmyFightNode(Game& game, const LayerArgs& args) : GuildPage(game, args), state_(board.add<Group>()) {
    addHelp("gl_jtz", {kSize.width - 66, kSize.height - 60});
    addGroups();
    addTools();
    turnState(args.data);
}

void ArmyFightNode::addGroups() {
    constexpr float kTop = kSize.height - 62;
    // `side` is -1 or 1 and mirrors the emblem and the name about the middle. The name is anchored
    // at its inner edge, so a longer one grows outward and not over the emblem.
    const auto addGroup = [&](const char* words, int emblem, float side) {
        board.add<SkillItem>(game, SKILL_LITTLE, game.rules.skill.info(game.rules.skill.base(emblem)))
            .scaled(0.56f)
            .at(kMiddle + side * 110, kTop);
        board.add<Label>(text(words), 24)
            .tinted(kFontColor)
            .anchored(side < 0 ? 1 : 0, 0.5f)
            .at(kMiddle + side * 156, kTop);
    };
    addGroup("wodejuntuan", 1, -1);
    addGroup("duishoujuntuan", 2, 1);
    board.add<Sprite>(wordPicture("tianti_15")).at(kMiddle, kTop);
}

void ArmyFightNode::addTools() {
    // Four buttons a step of 168 apart are centered by starting one and a half steps to the left:
    // -252, -84, 84 and 252 from the middle.
    float x = kMiddle - 1.5f * kStep;
    const auto addTool = [&](const char* words, std::function<void()> act) -> Button& {
        auto& button = board.add<Button>(game, Plate::other, text(words)).at(x, 58).named(words).onTap(std::move(act));
        x += kStep;
        return button;
    };
    // addTool moves x on with each call, so the order of the calls is the order from left to
    // right. The button lies on the board and not in state_, so the pointer stays good when the
    // state is rebuilt.
    report_ = &addTool("shanglunzhanbao", [this] { openReport(); });
    addTool("jiangliyulan", [this] { popupsOf(*this).add<WarRewards>(game); });
    addTool("huizhanpaihang",
            [this] { game.layers.open(game, "ArmyRankLayer", popupsOf(*this), {.data = Value::list()}); });
    addTool("baomingmingdan", [this] { openList(kLive); });
}

void ArmyFightNode::turnState(const Value& reply) {
    // Without this, each further reply would draw its state over the last one.
    state_.removeChildren();
    constexpr const char* kNames[] = {"1v1sspk", "3v3sspk", "chelunzhan"};
    for (std::size_t mode = 0; mode < std::size(kNames); ++mode) {
        state_.add<NineSlice>("banner_row.png", Size{220, 74}).at(kModes[mode], kModeTop);
        state_.add<Label>(text(kNames[mode]), 24).tinted(kFontColor).at(kModes[mode], kModeTop + 13);
        state_.add<Label>(text("shishiduiju"), 16).tinted(kPale).at(kModes[mode], kModeTop - 17);
    }
    // An earlier reply may have turned the report off in addFighters, so each one starts with it
    // on.
    report_->setEnabled(true);
    // A reply without a state becomes -1 and leaves just the three mode plates.
    switch (reply["state"].toInt(-1)) {
        case kSignUp: addSignUp(reply); break;
        case kAfter:
        case kDrawn:
        case kFought: addFighters(reply); break;
        default: break;
    }
}

void ArmyFightNode::addSignUp(const Value& reply) {
    state_.add<Label>(text("jinri24xt"), 22).tinted(kFontColor).at(kMiddle, 272);
    state_.add<Label>(text("jinri24xt1"), 18).tinted(kPale).at(kMiddle, 238);
    const Value& names = reply["baominglist"];
    // A player takes part in one way only: a place in either list disables both buttons, and just
    // the chosen one changes its words.
    const bool isLive = holds(names["pvp"], game.user.userid), isRelay = holds(names["arena"], game.user.userid);
    // `style` is both the button's name and the word sent to the server. It must be a string
    // literal, since the tap handler keeps the bare pointer.
    const auto addButton = [&](bool isIn, const char* style, float x) {
        state_.add<Button>(game, Plate::main, text(isIn ? "yibaoming" : "baomingcansai"))
            .at(x, 172)
            .named(style)
            .onTap([this, style] { signUp(style); })
            .setEnabled(!isLive && !isRelay);
    };
    // The first is for both live modes.
    addButton(isLive, "pvp", (kModes[0] + kModes[1]) / 2);
    addButton(isRelay, "arena", kModes[2]);
}

void ArmyFightNode::addFighters(const Value& reply) {
    constexpr float kHeads = 240, kHeadStep = 96, kLists = 136;
    constexpr int kMost = 4;
    const int state = reply["state"].toInt();
    state_.add<Label>(text("canjiashishipk"), 20).tinted(kFontColor).at(kMiddle, 302);
    // "cancel" counts only in the drawn state. A notice then takes the place of the heads, and the
    // report can't be opened.
    if (state == kDrawn && reply["cancel"]) {
        state_.add<Label>(text("jinri24xt2"), 28).tinted({255, 214, 120}).at(kMiddle, kHeads);
        report_->setEnabled(false);
    } else {
        // One for the single match, three for the other.
        constexpr float kPlaces[kMost] = {-1.75f, -0.25f, 0.75f, 1.75f};
        // Index 0 lies under the lone head. Index 2 is the middle of the other three, which stand
        // at -0.25, 0.75 and 1.75 steps.
        for (const auto& [mode, place] : {std::pair{"1v1sspk", 0}, {"3v3sspk", 2}})
            state_.add<Label>(text(mode), 18).tinted(kFontColor).at(kMiddle + kHeadStep * kPlaces[place], kHeads - 48);
        // The server's places count from 1 and kPlaces from 0. A place without a player gets an
        // empty frame, so the row keeps its shape.
        for (int place = 1; place <= kMost; ++place) {
            const Value& player = reply["pvp"][place];
            Node& head = player ? static_cast<Node&>(addPlayerHead(game, state_, player))
                                : state_.add<Sprite>("force_place.png");
            head.setScale(0.8f);
            head.setPosition({kMiddle + kHeadStep * kPlaces[place - 1], kHeads});
        }
    }
    // After the war the list button stands alone in the middle. Otherwise it moves 84 to the left,
    // and the button for changing cards takes the right side.
    const bool changes = state != kAfter;
    state_.add<Button>(game, Plate::other, text("dianjichakan"))
        .at(kMiddle - (changes ? kStep / 2 : 0), kLists)
        .named("dianjichakan")
        .onTap([this] { openList(kRelay); });
    if (!changes) return;
    state_.add<Button>(game, Plate::other, text("gegnhuan"))
        .at(kMiddle + kStep / 2, kLists)
        .named("gegnhuan")
        .onTap([this] { popupsOf(*this).add<PlayerChooseLayer>(game, [] {}); });
}

void ArmyFightNode::signUp(const char* style) {
    // A second tap while a request of this page is under way is dropped, so nobody signs up twice
    // by tapping fast.
    if (game.server.isAsking(*this)) return;
    game.server.ask(*this, "bangpai#baoming", Value::map({{"style", style}}), [this](const Reply&) {
        // Also after a refusal: the page then shows what the server knows.
        game.server.ask(*this, "bangpai#enterhall", {}, [this](const Reply& reply) {
            // When the hall's reply fails, the page stays as it was.
            if (reply) turnState(reply.data());
        });
    });
}

void ArmyFightNode::openList(int tab) {
    askOnce("bangpai#baominglist", {}, [this, tab](const Reply& reply) {
        if (reply) game.layers.open(game, "MemList", popupsOf(*this), {.data = reply.data(), .index = tab});
    });
}

void ArmyFightNode::openReport() {
    askOnce("bangpai#bzduizhen", {}, [this](const Reply& reply) {
        if (reply) game.layers.open(game, "WarReport", popupsOf(*this));
    });
}

}  // namespace shanhe
