#pragma once

#include <functional>
#include <string>

#include "base/Value.h"
#include "scene/Node.h"

namespace shanhe {

struct Game;

/// Plays a side of a battle for the computer, in the earlier battles. Whoever hooks into it may hold what it sends.
class Robot {
 public:
    static constexpr int CMD_LOGIN = 1;

    virtual ~Robot() = default;
    virtual void send(int cmdid, const ink::Value& cmddata) = 0;
    virtual void postMessage(const std::string& name) = 0;
};

/// Tells a story around a battle that a Robot plays: before it, at the first deal of the strongest foe, and after it.
/// It outlives whatever it shows.
class HookChat {
 public:
    explicit HookChat(Game& game) : game_(game) {}

    int big = 0, small = 0;

    /// True when the command is held until the story has been told.
    bool send(int cmdid, const ink::Value& cmddata, Robot& robot);
    /// No message is held back.
    static bool recv(int, const ink::Value&) { return false; }
    void onDealCompleted();
    static void onFireCompleted(int who, int round);
    void onResultShown(Robot& robot, bool hasEnemyLost);

    /// Tells the lines of that name, one a touch.
    void createNewTeachLayerChat(const std::string& chatid, std::function<void()> callback);
    /// Words across the screen until the first touch; `ishufu` explains the tally too.
    void createMengban(std::function<void()> callback, const std::string& text, bool ishufu = false);
    /// The call to begin, over and over.
    static void huiheEffect(ink::Node* parent, bool shown);

 private:
    std::string chatid() const;
    bool hasStory(const std::string& chatid) const;

    Game& game_;
    bool bSkillFight_ = false;
};

}  // namespace shanhe
