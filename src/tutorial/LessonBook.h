#pragma once

#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace shanhe {

class BaseScene;

/// The hand points at a control by its name; "chestPreview/claim" is a button inside a popup.
struct Pointer {
    std::string target;
    /// The adviser's words beside it, and his voice.
    const char* line = "";
    const char* voice = "";
    /// A list that is shown from its start, should the control be out of view there.
    const char* list = "";
    /// What the words are about: it is framed meanwhile.
    const char* frame = "";
};

/// One thing of a lesson; the next follows when the player has done it.
struct LessonStep {
    /// The last one has to be used. The others lead there, from wherever the player is: the hand goes to the furthest
    /// that he can touch.
    std::vector<Pointer> way{};
    /// In place of pointing, something happens. A layer that it lays over the scene with addTutorial is waited for.
    std::function<void(BaseScene&)> act{};
};

/// What one scene teaches for a flag of the tutorial. A lesson may begin in one scene and go on in another.
struct Lesson {
    /// Empty for what any scene teaches that has no row of its own.
    std::string_view scene;
    std::string_view flag;
    std::vector<LessonStep> steps;
    /// Not before a control of this name can be touched.
    std::string_view when{};
};

/// All lessons, in no order: TutorialConf knows which comes next.
std::span<const Lesson> lessonBook();
/// Null when that scene has nothing to teach for it. Without a scene, what any scene teaches.
const Lesson* findLesson(std::string_view scene, std::string_view flag);

/// The steps that rows are made of.
namespace lesson {

LessonStep pointAt(std::string target, const char* line = "", const char* voice = "");
LessonStep lead(std::vector<Pointer> way);
/// The speaker is a card's id; 0 is the player.
LessonStep say(const char* line, const char* voice = "", int speaker = 38);
/// Pulls out the collections beside the resource bar, unless they are.
LessonStep openDrawer();
LessonStep enter(const char* scene);
/// Asks the server to pass a step, and offers no other lesson until it has.
LessonStep pass(std::string flag);

}  // namespace lesson
}  // namespace shanhe
