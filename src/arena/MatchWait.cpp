/*
 * Runs the search for an opponent: the popup tells the server to begin as soon as it is built, and
 * stays until the search is cancelled or refused. Both ways out go through end(), which closes the
 * popup and tells the owner. A separate function renews a mode's page at the change of day, and
 * recognises a running search by this popup's name.
 */
#include "arena/MatchWait.h"

#include "base/Random.h"
#include "core/Game.h"
#include "core/Texts.h"
#include "net/ServerLink.h"
#include "player/User.h"
#include "ui/NewDay.h"
#include "ui/Ui.h"
#include "widgets/Avatar.h"
#include "widgets/CardItem.h"

namespace shanhe {
namespace {

constexpr char kName[] = "matchWait";
constexpr float kWidth = 552, kMiddle = kWidth / 2;

}  // namespace

MatchWait::MatchWait(Game& game, std::string mode, Faces faces, std::function<void()> ended)
    : StonePopup(game, {kWidth, faces == Faces::none ? 210.0f : 300.0f}, game.texts.getLanguage("zhengzaipipeiduishou"),
                 {}),
      mode_(std::move(mode)),
      ended_(std::move(ended)) {
    named(kName);
    auto& dots = box.add<Label>("", 30).tinted(kFontColor).at(kMiddle, 112);
    every(1s, [this, &dots] {
        // Runs 1, 2, 3, 1 and so on, so the label is never blank after the first second.
        dots_ = dots_ % 3 + 1;
        dots.setText(std::string(static_cast<std::size_t>(dots_), '.'));
    });
    if (faces == Faces::passing) addFaces();
    box.add<Button>(game, Plate::out, text("quxiaopipei")).at(kMiddle, 52).named("cancel").onTap([this] {
        this->game.server.send(mode_ + "#cancelfight");
        end();
    });
    // A good answer leaves the popup open, since the search has only begun. After a failure it
    // closes just as the cancel button closes it.
    game.server.ask(*this, mode_ + "#readyfight", {}, [this](const Reply& reply) {
        if (reply) return;
        // Nobody waits for a search that there isn't.
        if (reply.outcome == Reply::Outcome::silent) this->game.server.send(mode_ + "#cancelfight");
        end();
    });
}

void MatchWait::end() {
    remove();
    if (ended_) ended_();
}

void MatchWait::addFaces() {
    constexpr float kSide = 120, kFaces = 180;
    box.add<CardItem>(game, FRIEND_LITTLE, avatarCard(game.rules, game.user.avatar)).at(kMiddle - kSide, kFaces);
    box.add<Sprite>("icon_sword.png").scaled(1.4f).at(kMiddle, kFaces);
    auto& other = box.add<Group>().at(kMiddle + kSide, kFaces);
    const auto pass = [this, &other, random = ink::Random()]() mutable {
        constexpr int kHeroes = 48;
        // Never the same one twice in a row.
        const int next = random.between(1, kHeroes - 1);
        // Drawing from 47 numbers and skipping the current one gives each other hero the same
        // chance. With face 5 showing, a 4 stays 4 and a 5 becomes 6. At the start face_ is 0, so
        // nothing is skipped.
        face_ = next < face_ || face_ == 0 ? next : next + 1;
        other.removeChildren();
        other.add<CardItem>(game, FRIEND_LITTLE, avatarCard(game.rules, face_)).named(join("face", face_));
    };
    other.every(0.2s, pass);
}

void renewDaily(Layer& page, const std::string& mode, std::function<void(const Value&)> take) {
    // `mode` and `take` are copied because the renewal runs long after this function has returned.
    const auto renew = [&page, mode, take = std::move(take)] {
        page.askOnce(mode + "#enter", {}, [take](const Reply& reply) {
            if (reply) take(reply.data());
        });
    };
    // Whoever enters looks for nobody any more.
    onNewDay(page.game, page, renew, [&page] { return !page.child(kName); });
}

}  // namespace shanhe
