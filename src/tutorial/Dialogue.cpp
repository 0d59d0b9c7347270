/*
 * Shows one spoken line over the running scene and keeps sound and music in step with it.
 * dialogueBeginner() silences the last voice and sets the music's volume before it adds the layer.
 * The layer starts the voice after its delay, and the touch that closes it brings the music back
 * and runs the callback.
 */
#include "tutorial/Dialogue.h"

#include "core/Game.h"
#include "player/Accounts.h"
#include "player/User.h"
#include "tutorial/AdviserBoard.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

class DialogueLayer : public Layer {
 public:
    DialogueLayer(Game& game, DialogueLine line)
        : Layer(game), line_(std::move(line)), began_(game.engine.clock.now()) {
        dim({0, 0, 0, static_cast<std::uint8_t>(line_.opacity)}).named("dialogue").above(zorder::kToast);
        addBoard();
        if (!line_.sound.empty()) {
            after(line_.sounddelay, [this] {
                engine().sound.stopEffects();
                engine().sound.play(line_.sound);
            });
        }
        TouchListener touch;
        touch.ended = [this](const Touch&) { close(); };
        setTouch(std::move(touch));
    }

 private:
    void addBoard() {
        constexpr float kWidth = 620, kMiddle = 390, kHeight = 130;
        // For role 0 the portrait is the player's avatar, while the name below is still looked up
        // by the role itself, as card_name_0.
        const int speaker = line_.roleID == 0 ? game.user.avatar : line_.roleID;
        auto& board =
            add<AdviserBoard>(game, speaker, line_.rit ? AdviserBoard::Side::right : AdviserBoard::Side::left, kWidth);
        board.at(line_.rit ? screen().width - kMiddle : kMiddle, kHeight);
        board.say(line_.text, text(join("card_name_", line_.roleID)) + "：");
        board.add<Label>(text("dianjipingmujixu"), 18)
            .tinted(kFontColor)
            .outlined(1, kBlack)
            .at(board.size().width / 2, 34)
            .run(forever(sequence({fadeTo(1.4s, 0.4f), fadeTo(1.4s, 1)})));
    }

    void close() {
        // The layer takes early touches without closing: with the default of 0.2 s, one that ends
        // after 0.1 s does nothing.
        if (engine().clock.now() - began_ < line_.showAllCd) return;
        remove();
        engine().sound.stopEffects();
        setMusicBehindVoice(game, false);
        // Comes last because it may open the next line. Run earlier, that line's music would be
        // raised again by the call above.
        if (line_.callback) line_.callback();
    }

    const DialogueLine line_;
    const Seconds began_;
};

}  // namespace

Layer& dialogueBeginner(Game& game, DialogueLine line) {
    game.engine.sound.stopEffects();
    setMusicBehindVoice(game, !line.sound.empty());
    return game.engine.scene()->add<DialogueLayer>(game, std::move(line));
}

void setMusicBehindVoice(Game& game, bool low) {
    // With the music switched off the volume isn't touched, so the end of a voice can't make it
    // audible.
    if (game.accounts.isAudioBGMOn()) game.engine.sound.setMusicVolume(low ? 0.1f : 0.5f);
}

}  // namespace shanhe
