#pragma once

#include "battle/teach/BattleScript.h"
#include "core/PushCenter.h"
#include "ui/Layer.h"
#include "widgets/CardData.h"

namespace shanhe {

class CardItem;

/// Gives the lesson of a scripted battle: it hears what happens in the battle, allows the one move that is taught, and
/// shows one step after the other. When the taught move can't be made any more, it lets the player go: no lesson holds
/// a battle.
class TechMonitor : public Layer {
 public:
    /// Nothing happens in a battle without a lesson.
    static void attend(FightingScene& fight);

    TechMonitor(FightingScene& fight, const BattleScript& script);

    bool askEnterWar(int lane, const CardData& card);
    bool askFire();
    void takeBack();
    bool askFinishHeroEmbattle();

 protected:
    void onExit() override;

 private:
    using Task = TeachStep::Task;

    void handler(const ink::Value& event);
    void readMessage(const ink::Value& message);
    void readRecords(const ink::Value& timelines);
    bool happened(const Cue& cue) const;

    const TeachStep& step() const { return script_.steps[begun_ - 1]; }
    /// That is what the player is to do now.
    bool isAt(Task task) const { return begun_ > 0 && isShown_ && !isDone_ && step().task == task; }
    /// Begins whichever step is due.
    void goOn();
    void begin(std::size_t number);
    void prepare();
    void show();
    void speak();
    void point(ink::Node& bubble);
    void pointAtLane(ink::Node& bubble);
    void finish();
    void clear();
    /// From now on everything is allowed.
    void end();
    /// The same when the lesson can't go on: nothing of it remains.
    void letGo();

    /// Looks now and then whether the player can still do what he is taught.
    void watch();
    bool isPossible() const;
    CardItem* inHand(int cid) const;
    ink::Vec2 gripOf(int cid) const;
    CardItem* standing(int lane) const;

    FightingScene& fight_;
    const BattleScript& script_;
    EventListener listener_;

    /// How many steps have begun; the last of them is the one under way.
    std::size_t begun_ = 0;
    /// Its pause is over; it has been done.
    bool isShown_ = true, isDone_ = true;
    bool isOver_ = false;
    ink::Ref<ink::Node> bubble_, glow_, blocker_;

    // What happened so far.
    bool lordsStand_ = false;
    bool isReading_ = false;
    /// A card has been let in that leaves the player free to end his turn.
    bool canFight_ = false;
    int deals_ = 0;
    /// The places that cards have left and entered.
    std::vector<int> left_, entered_;

    /// How often in a row the player was found unable to go on.
    int stuck_ = 0;
};

}  // namespace shanhe
