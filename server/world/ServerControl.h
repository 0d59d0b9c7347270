#pragma once

#include <chrono>
#include <functional>
#include <map>
#include <mutex>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "base/Value.h"

namespace shanhe::server {

using ink::Value;

/// What a test sees of the server and does to its answers, from any thread.
///
/// An answer goes by the name of its message ("loading#loadequp") or by its web path ("api/gate/query", "login"). The
/// steps of the handshakes are "login:challenge", "login:exchange", "login:result" and "game:shake".
class ServerControl {
 public:
    virtual ~ServerControl() = default;

    /// Keeps an answer back until release() sends it.
    void hold(std::string_view name);
    void release(std::string_view name);
    /// Answers with an error instead of doing what was asked: `data.err` of a message, the code of a handshake, the
    /// status of a web answer or, from 1000 on, its `code`.
    void refuse(std::string_view name, int code);
    /// The same with the error in the message's own `err`.
    void refuseWhole(std::string_view name, int code);
    /// Answers with this `data` or web answer and does nothing else.
    void answer(std::string_view name, Value data);
    void repeat(std::string_view name, int times);
    /// Closes the connection after so many bytes of the answer.
    void cut(std::string_view name, std::size_t bytes = 0);
    /// Sends byte by byte.
    void split(std::string_view name);
    /// Sends nonsense in the answer's place, framed as it should be.
    void garble(std::string_view name);
    /// Ends all of the above for a name, or for every name. What is held back is sent.
    void heal(std::string_view name);
    void heal();

    struct Request {
        std::string name;
        /// The whole message, or the query of a web address.
        Value content;
    };
    /// Begins to keep what is asked: only tests may, since passwords are among it.
    void noteRequests();
    /// What was asked since then in order of its arrival, all or what goes by a name.
    std::vector<Request> requests(std::string_view name = {}) const;
    void forgetRequests();

    void setMaintenance(bool on);
    /// Puts the server's clock forward.
    void advance(std::chrono::seconds by);
    virtual std::int64_t now() const;

    struct Fault {
        std::optional<int> refusal;
        bool whole = false;
        std::optional<Value> answer;
        int times = 1;
        std::optional<std::size_t> cut;
        bool split = false;
        bool garble = false;
    };
    // For the server itself.
    Fault fault(std::string_view name) const;
    void note(std::string_view name, Value content);
    /// Takes over what sends an answer that is held back.
    bool keep(std::string_view name, const std::function<void()>& send);
    bool inMaintenance() const;

 protected:
    /// Runs something on the server's own thread.
    virtual void post(std::function<void()> action) = 0;

 private:
    template <typename Change>
    void change(std::string_view name, Change change);

    mutable std::mutex mutex_;
    std::map<std::string, Fault, std::less<>> faults_;
    std::map<std::string, std::vector<std::function<void()>>, std::less<>> held_;
    bool isNoting_ = false;
    std::vector<Request> requests_;
    bool maintenance_ = false;
    std::chrono::seconds ahead_{0};
};

}  // namespace shanhe::server
