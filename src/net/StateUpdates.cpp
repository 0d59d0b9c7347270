/*
 * Applies what the server sends to the objects behind `player_`. There are two ways in: `load`
 * takes whole tables, picked by the reply's name, and pushes no event itself, while `sync` takes
 * the changes that come with a message and tells the bus about them. `startLogin` comes before
 * both and decides whether the old state stays. `loaded_` ties them together: it turns true with
 * "loading#loadhotpoint", and until then `sync` leaves the rules for the red dots alone, since
 * they need the whole state.
 */
#include "net/StateUpdates.h"

#include <functional>
#include <map>

#include "base/Log.h"
#include "core/Events.h"
#include "core/PushCenter.h"
#include "core/ServerClock.h"
#include "net/ScreenDesk.h"
#include "player/Accounts.h"
#include "player/BattleSpeeds.h"
#include "player/ChatLog.h"
#include "player/Force.h"
#include "player/TipLogic.h"
#include "player/TipRules.h"
#include "player/Tutorial.h"
#include "player/User.h"
#include "rules/Campaign.h"

namespace shanhe {

using ink::Value;

namespace {

// Entries of another kind than "star" are skipped. For example {"t": "star", "dg": 3, "xg": 2,
// "star": 1} ends as set_star(3, 2, 1).
void addStars(DungeonLine& line, const Value& changes) {
    changes.each([&line](const Value::Key&, const Value& change) {
        if (change["t"].text() == "star")
            line.set_star(change["dg"].toInt(), change["xg"].toInt(), change["star"].toInt());
    });
}

/// Every record of a table, by the collection's own way to store one.
template <typename Record>
void addRecords(Force& force, const Value& records, void (Force::*add)(const Record&)) {
    // `Record` is deduced from the member function that the caller passes, so &Force::addequp
    // alone settles which type `from` has to build.
    records.each([&](const Value::Key&, const Value& record) { (force.*add)(Record::from(record)); });
}

using Load = void (*)(const PlayerState&, const Value& data);

// The functions capture nothing, because they must convert to the plain pointer `Load`: all they
// can reach is the PlayerState and the data. Replies that also need `desk_` or `loaded_` are
// therefore handled in `load`.
const std::map<std::string, Load> kLoads{
    {"loading#loadplayerinfo",
     [](const PlayerState& player, const Value& data) {
         player.user.merge(data["userinfo"]);
         // From here on it is known whose they are.
         player.chatLog.init();
     }},
    {"loading#loadforce",
     [](const PlayerState& player, const Value& data) {
         // A reply without the table leaves the collection as it was, instead of starting it
         // afresh.
         if (!data["force"].isTable()) return;
         // `startLogin` empties the collection with this same init(). Equipment, tokens and medals
         // are added to it by later replies, so this one has to come before them.
         player.force.init();
         player.force.init(data["force"]);
     }},
    {"loading#loadequp",
     [](const PlayerState& player, const Value& data) {
         addRecords(player.force, data["equpinfo"], &Force::addequp);
         data["ems"].each(
             [&](const Value::Key&, const Value& em) { player.force.addem(em["id"].toInt(), em["count"].toInt()); });
     }},
    {"loading#loadtoken", [](const PlayerState& player,
                             const Value& data) { addRecords(player.force, data["tokeninfo"], &Force::addtoken); }},
    {"loading#loadmedal", [](const PlayerState& player,
                             const Value& data) { addRecords(player.force, data["medalinfo"], &Force::addmedal); }},
    {"loading#loadfuben",
     [](const PlayerState& player, const Value& data) { player.campaign.fuben.merge(data["fubeninfo"]); }},
    {"loading#loadzwfuben",
     [](const PlayerState& player, const Value& data) { player.campaign.zwfuben.merge(data["fubeninfo"]); }},
    {"loading#loadtutfuben",
     [](const PlayerState& player, const Value& data) { player.campaign.tutfuben.merge(data["tutfubeninfo"]); }},
    {"loading#loadjyfuben",
     [](const PlayerState& player, const Value& data) { player.campaign.jyfuben.merge(data["jyfubeninfo"]); }},
    {"loading#loademfuben",
     [](const PlayerState& player, const Value& data) { player.campaign.emfuben.merge(data["emfubeninfo"]); }},
};

}  // namespace

// The chat log is held at every login, also when the same account returns;
// "loading#loadplayerinfo" calls its init() once the user is known.
void StateUpdates::startLogin() {
    player_.chatLog.hold();
    const std::string role = player_.accounts.role();
    // `loaded_` keeps its value on this path. It is the `sync` of a message of module "login" that
    // resets it.
    if (role == role_) return;
    role_ = role;
    player_.user.reset();
    player_.chatLog.clear();
    player_.tutorial.clear();
    player_.force.init();
    player_.campaign.clear();
    player_.tips.clear();
    loaded_ = false;
}

void StateUpdates::sync(const Value& block, const std::string& module) {
    // A copy from before any change. It is compared with the keys at the very end, so a key that
    // `setTips` drops and the rules put back causes no event.
    const auto tips = player_.tips.allkeys();
    if (block.has("userinfo")) syncUser(block["userinfo"]);
    addStars(player_.campaign.fuben, block["fuben"]);
    addStars(player_.campaign.zwfuben, block["zwfuben"]);
    if (block.has("tutinfo")) syncTutorial(block["tutinfo"]);
    player_.campaign.fuben.merge(block["fubeninfo"]);
    player_.campaign.zwfuben.merge(block["zwfubeninfo"]);
    addStars(player_.campaign.jyfuben, block["jyfuben"]);
    addStars(player_.campaign.tutfuben, block["tutfuben"]);
    if (block.has("tip")) setTips(block["tip"]);
    auto changed = Value::map();
    block["force"].each([&](const Value::Key&, const Value& change) { changeForce(player_.force, change, changed); });

    // A login message starts a new loading, even for an account whose state was kept. The rules
    // rest until "loading#loadhotpoint" sets the flag again.
    if (module == "login") loaded_ = false;
    if (loaded_) updateRules();
    // Only now: the server's list lacks what the rules add.
    if (player_.tips.allkeys() != tips) {
        bus_.pushEvent(event::kRedDotsChanged, Value::map({{"name", event::kRedDotsChanged}}));
    }
    // `changed` holds only what `changeForce` noted, so a block of nothing but unknown changes
    // tells nobody.
    if (!changed.empty()) {
        bus_.pushEvent(event::kForceChanged, Value::map({{"name", event::kForceChanged}, {"data", changed}}));
    }
}

void StateUpdates::syncUser(const Value& fields) {
    fields.each([this](const Value::Key& key, const Value& value) {
        const std::string field = key.text();
        if (field == "vip") {
            // Against the old level, so before the new one is stored.
            const auto step = unlockedSpeed(&FightSpeed::vip, player_.user.vip, value.toInt());
            if (step) player_.accounts.setUnlockSpeed(step);
        }
        player_.user.set(field, value);
    });
    // One event for all fields, after the last is stored, so that a listener finds them all new.
    // It is pushed even if no value differs, and before `sync` has applied the stars, tutorial
    // flags, tips and collection of the same block.
    bus_.pushEvent(event::kUserChanged, Value::map({{"name", event::kUserChanged}}));
}

void StateUpdates::syncTutorial(const Value& flags) {
    player_.tutorial.setprev();
    flags.each([this](const Value::Key& key, const Value& value) {
        const std::string step = key.text();
        const int now = value.toInt();
        const auto before = player_.tutorial.get(step);
        // Only a known flag that turns to 1 is reported: 0 to 1 is, but 1 to 1 isn't, nor is a 1
        // for a step that had no value yet. The old value has to be read before `set` below
        // overwrites it.
        if (before && *before != now && now == 1) {
            desk_.reportTutorialStep(step);
            if (step == "rename") desk_.reportRoleCreated();
        } else if (step == "rename") {
            // Whatever else is told about "rename" ends here, such as its first value or a
            // repeated 1.
            desk_.reportProgress();
        }
        player_.tutorial.set(step, now);
    });
}

void StateUpdates::setTips(const Value& keys) {
    // Which private lines are unread is known only here.
    auto unread = player_.tips.allkeys();
    // What remains is carried over; all other keys must come from the server's list. With
    // "H:CHAT:7" and "A" held and "B" sent, the result is "H:CHAT:7" and "B".
    std::erase_if(unread, [](const std::string& key) { return !key.starts_with("H:CHAT:"); });
    // This also drops the keys that the rules added, so `updateRules` has to run afterwards to
    // bring them back.
    player_.tips.clear();
    for (const std::string& key : unread) player_.tips.setval(key);
    keys.each([this](const Value::Key&, const Value& key) { player_.tips.setval(key.text()); });
}

void StateUpdates::updateRules() {
    // An object that the tables don't know costs the red dots, not every message from now on.
    ink::guarded("the red dots", [this] { player_.tipRules.update(); });
}

void StateUpdates::load(const std::string& name, const Value& data) {
    if (const auto load = kLoads.find(name); load != kLoads.end()) {
        load->second(player_, data);
    } else if (name == "loading#loadtut") {
        // The desk restarts the tutorial before the loaded flags are merged. They go in without
        // the reports that `syncTutorial` makes, so steps done long ago aren't reported again.
        desk_.restartTutorial();
        player_.tutorial.merge(data["tutinfo"]);
        player_.tutorial.setprev();
    } else if (name == "loading#loadhotpoint") {
        // This reply has to be the last of the loading. The rules are run directly, as `sync`
        // skips them while `loaded_` is false, and from here on every `sync` runs them.
        setTips(data["tip"]);
        updateRules();
        loaded_ = true;
    }
}

}  // namespace shanhe
