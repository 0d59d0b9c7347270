/*
 * Stores the steps of battles as MessagePack files under replays/. For a stage in a room, add()
 * reads the clears through at(), puts the new one in, ranks them and writes the best back. keep()
 * and kept() handle single battles under a name of their own, without any ranking. stepsOf() picks
 * the steps to show from what a room has recorded.
 */
#include "server/kept/ReplayFiles.h"

#include <algorithm>
#include <iterator>
#include <set>
#include <tuple>

#include "base/Log.h"
#include "files/Files.h"
#include "server/battle/Room.h"

namespace shanhe::server {
namespace {

constexpr std::size_t kKept = 6;

std::string fileOf(const std::string& room, Stage stage) {
    return ink::join("replays/", room, '-', stage.dg, '-', stage.xg);
}

// Smaller sorts first: clears with jingdian, then more stars, then less zhanli. One with jingdian
// and a single star begins (false, -1) and comes before (true, -3).
auto rank(const Clear& clear) {
    return std::tuple(!clear.jingdian, -calstar_count(clear.star), clear.zhanli);
}

}  // namespace

Value Clear::value() const {
    return Value::map({{"id", id}, {"nickname", nickname}, {"zhanli", zhanli}, {"star", star}, {"jingdian", jingdian}});
}

std::vector<Clear> ReplayFiles::at(const std::string& room, Stage stage) const {
    std::vector<Clear> clears;
    const auto file = ink::contentOf(files_.writable() / fileOf(room, stage));
    if (!file) return clears;
    // It stays empty when parsing fails, so there are no clears then, and the next add() starts
    // the list afresh.
    Value stored;
    // A damaged file costs no player his victory.
    ink::guarded(fileOf(room, stage), [&] { stored = ink::parseMessagePack(*file); });
    stored.each([&](const Value::Key&, const Value& entry) {
        Clear clear{.id = entry["id"].toInt(),
                    .nickname = entry["nickname"].text(),
                    .zhanli = entry["zhanli"].toInt(),
                    .star = entry["star"].toInt(),
                    .jingdian = static_cast<bool>(entry["jingdian"]),
                    .steps = {}};
        entry["steps"].each([&](const Value::Key&, const Value& step) { clear.steps.push_back(step); });
        clears.push_back(std::move(clear));
    });
    return clears;
}

void ReplayFiles::add(const std::string& room, Stage stage, Clear clear) const {
    auto clears = at(room, stage);
    // The new id is one above the highest kept: after 2 and 5 it is 6.
    for (const auto& other : clears) clear.id = std::max(clear.id, other.id);
    ++clear.id;
    clears.push_back(std::move(clear));
    // Equal clears keep their order, and the new one was put last, so the older one stays ahead.
    std::ranges::stable_sort(clears, {}, rank);
    std::set<std::string> names;
    // This works only after the sorting: the first clear under a nickname is then its best, and
    // later ones go, even if that is the new one.
    std::erase_if(clears, [&](const Clear& each) { return !names.insert(each.nickname).second; });
    if (clears.size() > kKept) clears.resize(kKept);

    auto stored = Value::list();
    for (auto& each : clears) {
        auto entry = each.value();
        // value() leaves out the steps, so they are added here for at() to read.
        stored.add(entry.set("steps", Value(Value::List(each.steps.begin(), each.steps.end()))));
    }
    files_.write(fileOf(room, stage), ink::toMessagePack(stored));
}

bool ReplayFiles::keep(const std::string& name, const std::vector<Value>& steps) const {
    return files_.write("replays/" + name, ink::toMessagePack(Value(Value::List(steps.begin(), steps.end()))));
}

std::vector<Value> ReplayFiles::kept(const std::string& name) const {
    const auto file = ink::contentOf(files_.writable() / "replays" / name);
    Value steps;
    if (file) ink::guarded(name, [&] { steps = ink::parseMessagePack(*file); });
    // A file that is missing, damaged or not a list gives no steps.
    return steps.isList() ? steps.items() : std::vector<Value>();
}

std::vector<Value> stepsOf(const Room& room) {
    static const std::set<std::string_view> kShown{"initok", "heroenterok", "reset",     "deal",     "enter",
                                                   "fight",  "transform",   "heroskill", "roundend", "gameover"};
    std::vector<Value> steps;
    for (const auto& message : room.record()) {
        // A name is the room's header, one sign and the command: after a header of 5 signs the
        // command starts at 6. substr() throws for a name shorter than that.
        const auto command = message["name"].text().substr(room.header().size() + 1);
        if (!kShown.contains(command) || message["data"]["err"].toInt() != 0) continue;
        auto step = message;
        step.set("name", "replay#" + command);
        if (command == "initok") step.child("data").set("islookon", true);
        // Whoever gives up cuts his battle short, not what others see of it.
        if (command == "gameover") step.child("data").set("e", "over");
        steps.push_back(std::move(step));
    }
    return steps;
}

}  // namespace shanhe::server
