#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "base/Value.h"
#include "net/NetLoop.h"

namespace ink {

/// Everything but letters, digits and `-_.~` as %XX.
std::string urlEncode(std::string_view text);

struct HttpRequest {
    static HttpRequest get(std::string url);
    static HttpRequest form(std::string url, const std::map<std::string, std::string>& fields);
    static HttpRequest json(std::string url, const Value& body);

    HttpRequest& within(Seconds limit) { return timeout = limit, *this; }
    /// A successful answer's body goes to this file, which is complete or absent when the answer is reported.
    HttpRequest& into(std::filesystem::path target) { return file = std::move(target), *this; }
    HttpRequest& atMost(std::uint64_t bytes) { return largest = bytes, *this; }

    std::string url;
    bool post = false;
    std::string body;
    std::string bodyType;
    std::vector<std::pair<std::string, std::string>> headers{};
    Seconds timeout{30};
    std::filesystem::path file;
    std::uint64_t largest = 64 << 20;
};

struct HttpReply {
    /// An answer came, whatever its status. Without one, `error` and `reason` say why.
    bool completed() const { return error == 0; }
    bool ok() const { return completed() && status == 200; }

    int status = 0;
    std::string body;
    int error = 0;
    std::string reason;
};

/// A request under way. Destroying it cancels the request, so that whoever keeps it never hears from it afterwards.
class [[nodiscard]] HttpCall {
 public:
    HttpCall() = default;
    ~HttpCall() { cancel(); }
    HttpCall(HttpCall&&) noexcept = default;
    HttpCall& operator=(HttpCall&& other) noexcept;

    void cancel();
    /// Lets the request run on by itself.
    void release() { transfer_.reset(); }

 private:
    friend class HttpClient;
    struct Transfer;
    explicit HttpCall(std::shared_ptr<Transfer> transfer) : transfer_(std::move(transfer)) {}

    std::shared_ptr<Transfer> transfer_;
};

/// Asynchronous HTTP and HTTPS requests, any number at once.
class HttpClient {
 public:
    using Done = std::function<void(const HttpReply&)>;
    /// The bytes received so far and the size of the whole, 0 while unknown.
    using Progress = std::function<void(std::uint64_t received, std::uint64_t total)>;

    explicit HttpClient(NetLoop& loop);
    ~HttpClient();
    HttpClient(const HttpClient&) = delete;
    HttpClient& operator=(const HttpClient&) = delete;

    HttpCall send(HttpRequest request, Done done, Progress progress = {});

 private:
    class Transfers;
    std::shared_ptr<Transfers> transfers_;
};

}  // namespace ink
