/*
 * Keeps an on/off flag for each story dialogue and lesson, in memory and in the database, under
 * keys made of the account's role and the flag's name. initData() fills the map from the database,
 * setNewTeach() changes one flag in both places, and setAll() rewrites the fixed list of names. As
 * keys are built anew on each call, another role finds no entries until one of these has run for
 * it.
 */
#include "player/StoryFlags.h"

#include "base/Log.h"
#include "player/Accounts.h"
#include "player/Database.h"

namespace shanhe {
namespace {

// Runs against the others: on while they are off.
constexpr auto kContrary = "cardStrong_teach";

const char* stored(bool on) {
    return on ? "1" : "0";
}

}  // namespace

const std::vector<std::string>& StoryFlags::names() {
    static const auto all = [] {
        std::vector<std::string> names{"cardCompose_teach",
                                       kContrary,
                                       "fightDrag_teach",
                                       "hidePoint",
                                       "mainMenuOpen",
                                       "mission1_1_preludeChat",
                                       "mission1_1_preludeChatEnd",
                                       "tech001"};
        // Padded to two digits: lesson 3 gives tech03, lesson 10 gives tech10.
        for (int lesson = 1; lesson <= 10; ++lesson) names.push_back(ink::join("tech", lesson < 10 ? "0" : "", lesson));
        for (int chapter = 1; chapter <= 15; ++chapter) {
            // Chapter 1 has 4 stages and the others 10, each with a _chat and a _chatEnd.
            for (int stage = 1; stage <= (chapter == 1 ? 4 : 10); ++stage) {
                for (const char* end : {"_chat", "_chatEnd"})
                    names.push_back(ink::join("mission", chapter, '_', stage, end));
            }
        }
        return names;
    }();
    return all;
}

std::string StoryFlags::getKey(const std::string& name) const {
    return accounts_.role() + ":" + name;
}

void StoryFlags::setNewTeach(const std::string& name, bool on) {
    flags_[getKey(name)] = on;
    database_.store(getKey(name), stored(on));
}

std::optional<bool> StoryFlags::getNewTeach(const std::string& name) const {
    const auto flag = flags_.find(getKey(name));
    if (flag == flags_.end()) return {};
    return flag->second;
}

void StoryFlags::initData() {
    // Only a stored "0" reads as off.
    for (const auto& name : names()) flags_[getKey(name)] = database_.getValue(getKey(name)) != "0";
}

void StoryFlags::setAll(bool on) {
    for (const auto& name : names()) {
        // With on = true, cardStrong_teach is stored as "0" and the rest as "1".
        const bool flag = name == kContrary ? !on : on;
        flags_[getKey(name)] = flag;
        database_.setValue(getKey(name), stored(flag));
    }
    database_.commit();
}

}  // namespace shanhe
