/*
 * Handles each sample message again and again, each time with one part replaced by a value that
 * doesn't belong there, and checks that ordinary messages still work afterwards. damage() builds
 * the variants by recursion and passes them to a visitor, which gives them to the dispatcher
 * without any connection. The client is not set up anew between variants, so each one meets
 * whatever state the earlier ones left behind.
 */
#include <limits>

#include "Connected.h"
#include "base/Log.h"
#include "support/CapturedLog.h"

namespace shanhe {
namespace {

/// What a message may hold where something else belongs.
const Value kNonsense[] = {Value(),
                           true,
                           0,
                           -1,
                           std::numeric_limits<std::int64_t>::max(),
                           std::numeric_limits<std::int64_t>::min(),
                           2147483647,
                           1e300,
                           std::numeric_limits<double>::quiet_NaN(),
                           "",
                           "x",
                           "\xff{qu}[",
                           Value::list(),
                           Value::list({Value::list()}),
                           Value::map({{"x", -1}})};

/// Calls `visit` with every copy of a table in which one part is nonsense.
void damage(const Value& whole, const std::function<void(const Value&)>& visit) {
    // First the table as a whole is replaced, then each part inside it. A heartbeat sample has
    // five such places (the message, name, err, data and t), which with 15 values makes 75
    // variants.
    for (const Value& nonsense : kNonsense) visit(nonsense);
    // The recursion follows the intact parts, never the nonsense put in their place, and ends
    // where a part holds nothing.
    whole.each([&](const Value::Key& key, const Value& part) {
        damage(part, [&](const Value& damaged) {
            // A fresh copy for each variant keeps the damage to one place. For data.t, the inner
            // call yields a damaged `data`, and this level sets it into a copy of the message.
            Value copy = whole;
            copy.set(key, damaged);
            visit(copy);
        });
    });
}

// Damage reaches only fields that are present here, so a handler that reads a new field is tested
// against nonsense only once a sample carries that field.
constexpr const char* kMessages[] = {
    R"({"name": "heartbeat", "err": "0", "data": {"t": 1790000000}})",
    R"({"name": "msg#chat", "data": {"err": 1001, "jinyantime": 93784}})",
    R"({"name": "uchat", "data": {"msg": {"id": 1, "uid": 7, "t": 5, "nickname": "孟获", "msg": "a", "qudaoname": "x"}}})",
    R"({"name": "pchat", "data": {"msg": {"id": 1, "uid": 7, "recvuid": 8, "nickname1": "b", "msg": "a"}}})",
    R"({"name": "transaction#p2prequest", "data": {"ok": true}})",
    R"({"name": "transaction#p2pcancel", "data": {"user": {"data": {"userinfo": {"nickname": "孟获"}}}}})",
    R"({"name": "transaction#p2pstart", "data": {}})",
    R"({"name": "user#uinfo", "data": {"uinfo": {"name": "关羽"}}})",
    R"({"name": "user#changname", "err": "1001", "data": {"err": 1001}})",
    R"({"name": "cdkexchange", "data": {"bonus": [{"t": "coin", "coin": 5}]}})",
    R"({"name": "fuben#attack", "data": {"dg": 1, "xg": 1, "star": 7}})",
    R"({"name": "bangpai#enter", "data": {"bpid": 4, "mybpdata": {"name": "桃园"}}})",
    R"({"name": "login#login", "data": {"err": 0, "new_teach": true}})",
    R"({"name": "loading#loadplayerinfo", "data": {"userinfo": {"userid": 5, "nickname": "a", "avatar": 22, "lvl": 7, "vip": 3, "tiliend": 9, "coin": 1}}})",
    R"({"name": "loading#loadequp", "data": {"equpinfo": {"9": {"cid": 9, "id": 1, "star": 2}}, "ems": [{"id": 1, "count": 3}]}})",
    R"({"name": "loading#loadforce", "data": {"force": {"_cards": [{"cid": 1, "id": 22, "lvl": 1, "star": 0, "scid": 1}],
        "_skills": {"1": {"cid": 1, "id": 1, "lvl": 1, "ccid": 1}}, "_huns": {"22": 4}, "attackno": 1, "defno": 1,
        "team": [{"cards": [1], "equps": [9, 0, 0], "herospells": [1, 0, 0], "medals": [1], "tokens": [1], "tokenlvls": [1]}]}}})",
    R"({"name": "loading#loadtoken", "data": {"tokeninfo": {"1": {"cid": 1, "lvl": 2, "canuse": 1}}, "sendok": true}})",
    R"({"name": "loading#loadmedal", "data": {"medalinfo": {"1": {"cid": 1, "id": 1, "lvl": 1, "count": 5}}}})",
    R"({"name": "loading#loadfuben", "data": {"fubeninfo": {"1-1": 7, "s1-1": 1}}})",
    R"({"name": "loading#loadtut", "data": {"tutinfo": {"rename": 0}}})",
    R"({"name": "loading#loadhotpoint", "data": {"tip": ["H:MAIL:1"]}})",
    R"({"name": "a#b", "data": {"sync": {"userinfo": {"vip": 9, "lvl": 3}, "fuben": [{"t": "star", "dg": 1, "xg": 2, "star": 7}],
        "tutinfo": {"rename": 1}, "fubeninfo": {"s1-2": 1}, "tip": ["H:STORE:1"]}}})",
    R"({"name": "a#b", "data": {"sync": {"force": [{"op": "u", "t": "card", "card": {"cid": 1, "id": 22, "lvl": 3}}]}}})",
    R"({"name": "a#b", "data": {"sync": {"force": [{"op": "u", "t": "skill", "skill": {"cid": 1, "id": 1, "lvl": 3}}]}}})",
    R"({"name": "a#b", "data": {"sync": {"force": [{"op": "u", "t": "equp", "equp": {"cid": 9, "id": 1, "star": 3}}]}}})",
    R"({"name": "a#b", "data": {"sync": {"force": [{"op": "c", "t": "hun", "hun": {"id": 22, "count": 5}}]}}})",
    R"({"name": "a#b", "data": {"sync": {"force": [{"op": "u", "t": "teamset", "attack": 1}]}}})",
    R"({"name": "a#b", "data": {"sync": {"force": [{"op": "u", "t": "teamedit", "teamno": 1, "teamcard": [1], "teamequp": [9]}]}}})",
    R"({"name": "pvptraining#initok", "data": {}})",
};

/// A damaged message may change nothing or something odd. It never ends the client, nor what later messages do.
TEST_F(Connected, DamagedMessagesDoNoLastingHarm) {
    const ink::CapturedLog expected;
    // Red dots follow the state only once this message has come, and a login begins without them.
    // Repeating it after each variant restores that condition even after a damaged login message.
    const Value loaded = ink::parseJson(R"({"name": "loading#loadhotpoint", "data": {"tip": []}})");
    const Value news = ink::parseJson(R"({"name": "a#b", "data": {"sync": {"userinfo": {"coin": 1}}}})");
    dispatcher.handle(loaded);
    for (const char* text : kMessages) {
        damage(ink::parseJson(text), [&](const Value& message) {
            // The walk through the variants can't be broken off, so after the first failure the
            // rest are skipped here. This holds for the remaining samples too, so one run reports
            // one failing variant.
            if (HasFailure()) return;
            // This call stands outside EXPECT_NO_THROW: refusing the message with an exception is
            // allowed, and only the calls after it must not throw.
            ink::guarded("a damaged message", [&] { dispatcher.handle(message); });
            // The user may hold odd numbers by now, and caltili() has to cope with them. On
            // failure the intact sample is printed, not the variant that did the harm.
            EXPECT_NO_THROW({
                dispatcher.handle(loaded);
                dispatcher.handle(news);
                user.caltili();
            }) << text;
        });
        // Drops the lines and the pending toast callbacks without running them, so that they don't
        // pile up from sample to sample.
        desk.took();
        desk.toasts.clear();
    }
}

}  // namespace
}  // namespace shanhe
