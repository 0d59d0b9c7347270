/*
 * Plays a dialogue from the table newteachtalk. The constructor shows the first line, and each
 * touch clears the layer and has the next one drawn by the function it was given. After the last
 * line the dialogue is marked as told, the layer goes and the caller is called back.
 */
#include "tutorial/StoryChat.h"

#include "core/Game.h"
#include "core/Sounds.h"
#include "player/StoryFlags.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "ui/Ui.h"
#include "widgets/Avatar.h"
#include "widgets/RichLabel.h"

namespace shanhe {
namespace {

// The player's own lines are recorded twice: for speaker 0 a voice "x" becomes "x_m.ogg" or
// "x_w.ogg" by the gender of his avatar's card. Without a voice, whatever is sounding plays on.
void speak(Game& game, std::string voice, int speaker) {
    if (voice.empty()) return;
    if (speaker == 0) voice += game.rules.card.conf(game.user.avatar).gender == "male" ? "_m" : "_w";
    game.engine.sound.stopEffects();
    game.engine.sound.play(voice + ".ogg");
}

void showLine(StoryChat& story, const Value& line) {
    constexpr float kRate = 6, kFontSize = 25;
    Game& game = story.game;
    const Vec2 center = story.box().center();
    const std::string side = line["direction"].text();
    const bool left = side == "left", right = side == "right";
    const int speaker = line["nameId"].toInt();
    // This changes the picture alone; name and voice still go by nameId.
    const int shown = line["storyImgId"].toInt(speaker == 0 ? game.user.avatar : speaker);

    // From edge to edge: who speaks stands at a side of the screen.
    story.add<NineSlice>("xs-duihua2.png", Size{story.size().width - 40, 190}).anchored(0.5f, 0).at(center.x, -12);
    const Vec2 place = left ? Vec2{160, 176} : right ? Vec2{story.size().width - 160, 176} : center;
    const auto scale = static_cast<float>(line["roleScale"].number(0.4));
    auto& portrait = story.add<Group>().faded(0);
    portrait.at(place + Vec2{static_cast<float>(line["offX"].number()), static_cast<float>(line["offY"].number())});
    portrait.run(fadeIn(0.5s));
    addFramedCard(game, portrait, shown, {Crop::kWidth * scale, Crop::kHeight * scale}, {});

    // The words keep clear of a portrait at the side. With the center at 568, a speaker on the
    // right leaves them 143 to 705; one in the middle has the full 836.
    const float start = left ? 340 : center.x - 425, width = left || right ? 562 : 836;
    story.add<Label>(story.text(join("card_name_", speaker)) + "：", kFontSize)
        .tinted({255, 214, 120})
        .outlined(1, kBlack)
        .anchored(0, 1)
        .at(start, 152);
    auto& words = story.add<RichLabel>(story.text(line["msg"].str()),
                                       RichLabel::Look{.fontSize = kFontSize, .color = kFontColor});
    words.wrapped(width).at(start, 118);
    words.reveal(kRate);
    speak(game, line["sound"].text(), speaker);
}

}  // namespace

// lines_ is looked up with chatid_, not with the parameter, which has been moved from by then; so
// chatid_ has to stay declared before lines_.
StoryChat::StoryChat(Game& game, std::string chatid, ShowLine show, std::function<void()> over)
    : Layer(game),
      chatid_(std::move(chatid)),
      show_(std::move(show)),
      over_(std::move(over)),
      lines_(game.rules.table("newteachtalk")[Value::Key(chatid_)]) {
    named("story").above(zorder::kPopup + 1);
    TouchListener touch;
    touch.ended = [this](const Touch&) { goOn(); };
    setTouch(std::move(touch));
    showLine();
}

void StoryChat::goOn() {
    // Lines count from 1. Of three, the touches show 2 and 3, and the next one makes next_ 4 and
    // ends the story.
    if (++next_ <= static_cast<int>(lines_.size())) {
        engine().sound.play(game.sounds.sfx("QieHuan"));
        return showLine();
    }
    game.storyFlags.setNewTeach(chatid_, false);
    engine().sound.stopEffects();
    remove();
    // Comes last, so that the callback finds the dialogue told and its voice silent.
    if (over_) over_();
}

void StoryChat::showLine() {
    // What show_ hangs on the layer lasts for one line; otherwise the lines would pile up.
    removeChildren();
    show_(*this, lines_[next_]);
}

void createNewTeachLayerChat(Screen& asker, const std::string& chatid, std::function<void()> callback) {
    // Called without a check, so the callback must be set.
    if (asker.game.rules.table("newteachtalk")[Value::Key(chatid)].empty()) return callback();
    asker.ownScene().add<StoryChat>(asker.game, chatid, showLine, std::move(callback));
}

}  // namespace shanhe
