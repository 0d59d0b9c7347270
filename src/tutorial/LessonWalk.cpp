#include "tutorial/LessonWalk.h"

#include "base/Log.h"
#include "core/Game.h"
#include "core/Sounds.h"
#include "nodes/ScrollView.h"
#include "player/TutorialConf.h"
#include "tutorial/BaseScene.h"
#include "tutorial/Dialogue.h"
#include "tutorial/NpcTeachLayer.h"
#include "tutorial/Targets.h"
#include "tutorial/TeachFunc.h"
#include "ui/Ui.h"
#include "widgets/SideBar.h"

namespace shanhe {
namespace {

/// For what a reply still has to bring.
constexpr Seconds kPatience = 15s;
/// What a tap opens may take that long before the hand comes back.
constexpr Seconds kUnderWay = 3s;
constexpr Seconds kStill = 0.1s;
/// What never stands still locks nobody out.
constexpr Seconds kLongestWait = 1s;
/// A control that was used so often and led nowhere, or each time back to itself, is given up. Once or twice the player
/// may have gone back of his own accord.
constexpr int kTries = 3;

}  // namespace

void LessonWalk::add(const std::string& flag, const std::vector<LessonStep>& steps) {
    const Seconds now = scene_.engine().clock.now();
    if (steps_.empty() && !flag.empty() && flag == flag_) {
        if (now - since_ > kPatience) rest("it was taught, but not passed");
        return;
    }
    if (steps_.empty()) next();
    flag_ = flag;
    steps_.insert(steps_.end(), steps.begin(), steps.end());
}

void LessonWalk::clear() {
    steps_.clear();
    flag_.clear();
}

void LessonWalk::next() {
    if (!steps_.empty()) steps_.pop_front();
    since_ = scene_.engine().clock.now();
    used_.reset();
    times_ = 0;
    turns_.clear();
    candidate_ = {};
}

bool LessonWalk::goOn() {
    if (steps_.empty()) return false;
    // First the player reads what his new level brings, and is taught that. Then this lesson is offered again.
    if (findShown(scene_, "levelPopup")) {
        if (!flag_.empty()) clear();
        return false;
    }
    // A step may end the lesson, and with it itself.
    const LessonStep step = steps_.front();
    if (step.act) {
        next();
        step.act(scene_);
        return true;
    }
    if (used_ && *used_ + 1 == step.way.size()) {
        next();
        return true;
    }
    return lead(step);
}

bool LessonWalk::lead(const LessonStep& step) {
    const Seconds now = scene_.engine().clock.now();
    bool covered = false;
    for (std::size_t i = step.way.size(); i-- > 0;) {
        const Found found = find(step.way[i]);
        if (!clearView(found)) return false;
        covered = covered || found.covered;
        if (!found.node) continue;
        if (used_ == i && now - since_ < kUnderWay) return false;
        if (used_ == i && times_ >= kTries) return rest(step.way[i].target + " leads nowhere"), false;
        if (!standsStill(*found.node)) return now - found_ < kLongestWait;
        if (used_ != i && turns_[i] >= kTries) return rest("the way leads back to " + step.way[i].target), false;
        pointAt(step.way[i], i, *found.node);
        return true;
    }
    candidate_ = {};
    // The player may look at a popup as long as he likes.
    if (covered) since_ = now;
    if (now - since_ > kPatience) rest("there is no " + step.way.back().target);
    return false;
}

LessonWalk::Found LessonWalk::find(const Pointer& pointer) const {
    Found found;
    eachShown(scene_, pointer.target, [&](Node& node) {
        if (canBeTapped(scene_, node)) found.node = &node;
        if (isEnabled(node)) found.covered = &node;
    });
    if (found.node) found.covered = nullptr;
    if (found.node || found.covered || !*pointer.list) return found;
    if (auto* list = dynamic_cast<ink::ScrollView*>(findShown(scene_, pointer.list)); list && !list->scrolling())
        list->setOffset({0, list->offset().y});
    return found;
}

bool LessonWalk::clearView(const Found& found) const {
    const Node* target = found.node ? found.node : found.covered;
    bool clear = true;
    if (!target) return clear;
    eachShown(scene_, "sideBar", [&](Node& node) {
        auto* bar = dynamic_cast<SideBar*>(&node);
        const Node* drawer = bar ? bar->drawer() : nullptr;
        if (!drawer || isPartOf(target, *drawer)) return;
        // Below a popup the player may do as he likes.
        if (found.covered && !drawer->boxOnScreen().contains(target->boxOnScreen().center())) return;
        bar->pushIn();
        clear = false;
    });
    return clear;
}

bool LessonWalk::standsStill(Node& target) {
    const Seconds now = scene_.engine().clock.now();
    const Vec2 place = target.boxOnScreen().center();
    if (!candidate_) found_ = now;
    if (candidate_.get() != &target || (place - place_).length() > 0.5f) still_ = now;
    candidate_ = Ref<Node>(target);
    place_ = place;
    return now - still_ >= kStill;
}

void LessonWalk::pointAt(const Pointer& pointer, std::size_t number, Node& target) {
    auto look = NpcTeachLayer::Look::at(target);
    if (*pointer.line) {
        look.adviser =
            look.handPos->x < scene_.size().width / 2 ? NpcTeachLayer::Adviser::right : NpcTeachLayer::Adviser::left;
        look.chat = scene_.text(pointer.line);
    }
    look.used = [this, number] {
        if (used_ != number) ++turns_[number];
        times_ = used_ == number ? times_ + 1 : 1;
        used_ = number;
        since_ = scene_.engine().clock.now();
        candidate_ = {};
    };
    auto& layer = shanhe::pointAt(scene_, std::move(look));
    if (const Node* framed = *pointer.frame ? findShown(scene_, pointer.frame) : nullptr) {
        const Rect box = framed->boxOnScreen();
        layer.add<NineSlice>("shengji_kuang2.png", Size{box.width, box.height})
            .at(box.center())
            .faded(0)
            .run(forever(sequence({delay(0.3s), fadeIn(1.2s), fadeOut(1.2s)})));
    }
    if (!*pointer.voice) return;
    // The pointer has silenced every other effect.
    setMusicBehindVoice(scene_.game, true);
    scene_.engine().sound.play(scene_.game.sounds.teach(pointer.voice));
}

void LessonWalk::rest(const std::string& why) {
    ink::log::warning("the lesson ", flag_, " rests in ", scene_.name(), ": ", why);
    scene_.game.tutorialconf.rest(flag_);
    clear();
}

}  // namespace shanhe
