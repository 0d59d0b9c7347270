/*
 * Converts account data to and from the loose records in which it is kept. SavedAccount passes its
 * password through Credentials, sealing it on the way out and opening it on the way in.
 * LocalAccount begins in made with every name in kFirsts; value writes each name still in the set
 * as a true field of its own, and from looks for those fields again.
 */
#include "player/SavedAccount.h"

#include <array>

#include "player/Credentials.h"

namespace shanhe {

using ink::Value;

namespace {

// Each name becomes a field at the top level of the record, beside id, timeRegister, speeds and
// unlockSpeeds, so it must differ from those. LocalAccount::from restores only names listed here.
constexpr std::array kFirsts{"firstMission",       "first_30qiandao",    "first_7qiandao",     "first_autofight",
                             "first_big1",         "first_edittroop",    "first_gonggaoEnter", "first_gotbig1reward",
                             "first_mall",         "first_mysteryman",   "first_savetroop",    "first_small1_1",
                             "first_small1_2_win", "first_small1_4_win", "first_troop",        "first_troopedit_back"};

std::map<std::string, int> stepsFrom(const Value& table) {
    std::map<std::string, int> steps;
    table.each([&](const Value::Key& server, const Value& step) { steps[server.text()] = step.toInt(); });
    return steps;
}

Value stepsValue(const std::map<std::string, int>& steps) {
    auto table = Value::map();
    for (const auto& [server, step] : steps) table.set(server, step);
    return table;
}

}  // namespace

SavedAccount SavedAccount::from(const Value& record, const Credentials& credentials) {
    SavedAccount account{
        .id = record["id"].text(),
        .password = record["password"].text(),
        .nickname = record["nickname"].text(),
        .avatar = record["avatar"].text(),
        .email = record["email"].text(),
        .platform = {},
        .serverId = record["serverId"].text(),
        .serverName = record["serverName"].text(),
    };
    // Comes after the plain reading, so that a sealed form, if there is one, overrides it.
    if (const auto& sealed = record["password"]["sealed"])
        account.password = credentials.open(sealed.str()).value_or("");
    // value writes a login type as a number and a device as text under this one field, so a text
    // here leaves platform unset.
    if (record["platform"].isNumber()) account.platform = static_cast<LoginType>(record["platform"].toInt());
    return account;
}

Value SavedAccount::value(const Credentials& credentials, const std::string& device) const {
    auto record = Value::map();
    // Leaves empty texts out of the record altogether.
    const auto set = [&](const char* field, const std::string& text) {
        if (!text.empty()) record.set(field, text);
    };
    set("id", id);
    set("nickname", nickname);
    set("avatar", avatar);
    set("email", email);
    set("serverId", serverId);
    set("serverName", serverName);
    if (platform) {
        record.set("platform", static_cast<int>(*platform));
    } else if (!id.empty()) {
        // With neither a platform nor an id, the field is left out.
        record.set("platform", device);
    }
    // If sealing fails, the record goes out without a password rather than with a readable one.
    if (password.empty()) return record;
    // A table, so that no password can be taken for a sealed one.
    if (const auto sealed = credentials.seal(password)) record.set("password", Value::map({{"sealed", *sealed}}));
    return record;
}

LocalAccount LocalAccount::made(std::string id, std::int64_t now) {
    return {.id = std::move(id),
            .timeRegister = now,
            .speeds = {},
            .unlockSpeeds = {},
            .firsts = {kFirsts.begin(), kFirsts.end()}};
}

LocalAccount LocalAccount::from(const Value& record) {
    LocalAccount account{.id = record["id"].text(),
                         .timeRegister = record["timeRegister"].integer(),
                         .speeds = stepsFrom(record["speeds"]),
                         .unlockSpeeds = stepsFrom(record["unlockSpeeds"]),
                         .firsts = {}};
    for (const char* first : kFirsts) {
        // An absent or false field counts as done, so a name added to the list later doesn't turn
        // up for accounts already stored.
        if (record[first]) account.firsts.insert(first);
    }
    return account;
}

Value LocalAccount::value() const {
    auto record = Value::map({{"id", id},
                              {"timeRegister", timeRegister},
                              {"speeds", stepsValue(speeds)},
                              {"unlockSpeeds", stepsValue(unlockSpeeds)}});
    for (const auto& first : firsts) record.set(first, true);
    return record;
}

}  // namespace shanhe
