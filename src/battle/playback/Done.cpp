/*
 * Runs the callback when the last copy lets go of the shared state, if the owner still exists.
 */
#include "battle/playback/Done.h"

#include "base/Log.h"
#include "scene/Node.h"

namespace shanhe {

struct Done::Waiting {
    ink::Ref<ink::Node> owner;
    std::function<void()> then;

    ~Waiting() {
        // An exception that left a destructor would end the program, hence the guard.
        if (owner) ink::guarded("what follows a battle's step", then);
    }
};

Done::Done(ink::Node& owner, std::function<void()> then)
    : waiting_(std::make_shared<Waiting>(ink::Ref<ink::Node>(owner), std::move(then))) {}

}  // namespace shanhe
