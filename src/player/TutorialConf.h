#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace shanhe {

struct Switches;
class Tutorial;
class User;

/// A lesson of the guided tutorial: its flag, and the scene that teaches it.
struct TutStep {
    std::string name;
    std::string scene_name;
    /// Added at run time, and gone with the next login.
    bool custom = false;
};

/// The lessons in the order in which they are taught. Which one is next follows from the player's flags alone.
class TutorialConf {
 public:
    TutorialConf(Tutorial& tutorial, const User& user, const Switches& switches);

    /// The first open step; null when none waits.
    const TutStep* next();
    /// Whether a step waits, be it the first or not.
    bool offers(const std::string& name) const;

    /// Adds a step at a position, counted from 1.
    void insertMsg(TutStep step, int position);
    /// Passes over a lesson that can't be taught now, until the next login. What it keeps closed is open meanwhile.
    void rest(const std::string& name) { resting_.insert(name); }
    bool rests(const std::string& name) const { return resting_.contains(name); }
    /// Forgets the added ones, and lets the others begin again.
    void init();

 private:
    Tutorial& tutorial_;
    const User& user_;
    const Switches& switches_;
    std::vector<TutStep> steps_;
    std::set<std::string> resting_;
};

}  // namespace shanhe
