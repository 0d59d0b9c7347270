/*
 * Wraps stories around a battle that a Robot plays. send holds the login back, tells the opening
 * story and then passes the login on; onDealCompleted adds a hint in one particular battle, and
 * onResultShown tells a closing story after a win. Which story fits follows from `big` and
 * `small`, so they must be set before these calls. A story is told only if its flag is set, the
 * battle has no star yet and the table has lines for it.
 */
#include "tutorial/earlier/HookChat.h"

#include "core/Game.h"
#include "core/Sounds.h"
#include "player/StoryFlags.h"
#include "player/User.h"
#include "rules/Campaign.h"
#include "rules/Rules.h"
#include "tutorial/Dialogue.h"
#include "tutorial/StoryChat.h"
#include "tutorial/earlier/ModalTeachLayer.h"
#include "ui/Notices.h"
#include "ui/TextLines.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

/// Who speaks in the lines of these stories.
struct Role {
    std::string_view word;
    /// A card's id, 0 for the player's own.
    int portrait;
    bool left;
};
constexpr Role kRoles[] = {{"hero", 0, true}, {"guide", 38, true}, {"lvbu", 43, false}};

void speak(StoryChat& story, const std::string& voice, Seconds wait) {
    if (voice.empty()) return;
    // A voice without a wait cuts off what is playing; one with a wait joins it.
    if (wait == 0s) story.engine().sound.stopEffects();
    story.after(wait, [&story, voice] { story.engine().sound.play(voice); });
}

void showLine(StoryChat& story, const Value& line) {
    const User& user = story.game.user;
    const std::string word = line["role"].text();
    const auto* known = std::ranges::find(kRoles, word, &Role::word);
    // An unknown speaker gets the guide's portrait and side, but keeps the name that belongs to
    // the word in the line.
    const Role role = known == std::end(kRoles) ? kRoles[1] : *known;
    auto& board = story.add<AdviserBoard>(story.game, role.portrait ? role.portrait : user.avatar,
                                          role.left ? AdviserBoard::Side::left : AdviserBoard::Side::right, 800);
    board.at(story.box().center().x, 110);
    const std::string own = user.nickname.empty() ? story.text("ni") : user.nickname;
    board.say(line["msg"].text(), (word == "hero" ? own : story.text(word)) + "：");
    speak(story, line["sound"].text(), 0s);
    // A second voice may follow the first, `time` seconds after the line appears.
    speak(story, line["sound1"].text(), Seconds(line["time"].number()));
}

}  // namespace

std::string HookChat::chatid() const {
    // For big 2 and small 6 this is "mission2_6".
    return join("mission", big, "_", small);
}

bool HookChat::hasStory(const std::string& chatid) const {
    // A flag that was never set counts as no story.
    return game_.storyFlags.getNewTeach(chatid).value_or(false) &&
           game_.campaign.fuben.get_xg_star_count(big, small) < 1 &&
           !game_.rules.table("newteachtalk")[Value::Key(chatid)].empty();
}

bool HookChat::send(int cmdid, const Value& cmddata, Robot& robot) {
    // False tells the caller that nothing was held, so the command is still the caller's to send.
    if (cmdid != Robot::CMD_LOGIN || !hasStory(chatid())) return false;
    // The robot is captured by reference and must live until the story is over. The command's data
    // is copied.
    createNewTeachLayerChat(chatid(), [this, cmdid, cmddata, &robot] {
        // Set just before the login goes out, so that onDealCompleted finds it at the deal that
        // follows.
        bSkillFight_ = big == 2 && small == 6;
        robot.send(cmdid, cmddata);
    });
    return true;
}

void HookChat::onDealCompleted() {
    // Reading the flag also clears it, so later deals of the same battle bring no second hint.
    if (!std::exchange(bSkillFight_, false)) return;
    auto& hint = game_.engine.scene()->add<ModalTeachLayer>(game_);
    hint.above(zorder::tutorial::kTopLayer);
    hint.createNewTeachLayer({.direc = "l",
                              .chat = hint.text("bossqiangda"),
                              .handPos = hint.box().center() + Vec2{440, 170},
                              .callback = [this, &hint] {
                                  // Fetched while the hint is still in the scene, since the
                                  // dialogue opens after its removal.
                                  const std::string look = hint.text("shichangchakan");
                                  createFigitingTips(hint, big, small, zorder::fight::kHint);
                                  hint.removeSelfFromParent();
                                  dialogueBeginner(
                                      game_, {.text = look, .opacity = 60, .sound = game_.sounds.teach("XS_EMPTY")});
                              }});
}

void HookChat::onFireCompleted(int who, int round) {
    log::info("side ", who, " has fought in round ", round);
}

void HookChat::onResultShown(Robot& robot, bool hasEnemyLost) {
    // The closing story has a name of its own, such as "mission2_6End", and with it its own flag
    // and lines. The stars are still those of `big` and `small`, so it is told only while the
    // campaign counts none for this battle.
    const std::string end = chatid() + "End";
    if (!hasEnemyLost || !hasStory(end)) return;
    auto& layer = game_.engine.scene()->add<Layer>(game_).above(200);
    TouchListener touch;
    touch.began = [this, &robot, &layer, end](const Touch&) {
        robot.postMessage("DELETE_RESULT_LAYER");
        // Switched off before the story starts, so that a second touch can't start it again.
        layer.setTouchEnabled(false);
        createNewTeachLayerChat(end, [&robot] { robot.postMessage("ENTER_SMALL_SCENE"); });
        return true;
    };
    layer.setTouch(std::move(touch));
}

void HookChat::createNewTeachLayerChat(const std::string& chatid, std::function<void()> callback) {
    // The story asks showLine to draw its lines, and the callback is handed on to it.
    game_.engine.scene()->add<StoryChat>(game_, chatid, showLine, std::move(callback));
}

void HookChat::createMengban(std::function<void()> callback, const std::string& words, bool ishufu) {
    auto& layer = game_.engine.scene()->add<Layer>(game_).above(100);
    const Vec2 middle = layer.box().center();
    layer.add<ColorLayer>(Color{10, 10, 10, 200}).sized(layer.size().width, 150).at(middle);
    layer.add<Label>(words, 36).tinted(kFontColor).at(middle);
    layer.add<Label>(layer.text("dianjipingmujixuyx"), 20).tinted(kFontColor).at(middle - Vec2{0, 100});
    if (ishufu) {
        const Vec2 corner{layer.size().width - 190, 20};
        auto& hint = layer.add<Sprite>("assert.png").anchored(1, 0).at(corner);
        newlineTTF(hint, {.text = layer.text("zheshihufu"), .length = 8, .color = kFontColor})
            .setPosition({20, hint.size().height - 10});
        layer.add<Sprite>("shangjiantou.png")
            .rotated(90)
            .at(corner + Vec2{30, 36})
            .run(forever(sequence({moveBy(0.6s, {10, 0}), moveBy(0.6s, {-10, 0})})));
    }
    TouchListener touch;
    touch.began = [&layer, callback = std::move(callback)](const Touch&) {
        // The words are taken away before the callback runs, so whatever it opens isn't covered by
        // them. Without a callback the touch merely closes them.
        layer.remove();
        if (callback) callback();
        return true;
    };
    layer.setTouch(std::move(touch));
}

void HookChat::huiheEffect(Node* parent, bool shown) {
    constexpr char kName[] = "kaishizhandou";
    if (!parent) return;
    // The ring is made once and found again by its name; later calls just show or hide it. The
    // first call makes it even when `shown` is false.
    if (!parent->child(kName)) {
        std::vector<Frame> frames;
        // Ten frames of 0.2 seconds make a turn of two seconds.
        for (int i = 0; i < 10; ++i) frames.push_back(findFrame(parent->engine(), join("nima_guanghuan", i, ".png")));
        parent->add<Sprite>(frames.front())
            .at(parent->box().center() + Vec2{435, 22})
            .named(kName)
            .run(forever(animate(frames, Seconds(2.0 / 10))));
    }
    parent->child(kName)->setVisible(shown);
}

}  // namespace shanhe
