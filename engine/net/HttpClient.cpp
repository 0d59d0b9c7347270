/*
 * Runs HTTP requests side by side on one curl multi handle, moved on by each poll() of the net
 * loop. send() wraps a request in a Transfer and start() gives it to curl; poll() lets bytes flow
 * into its body or file, then calls the progress and done callbacks. The caller's HttpCall and the
 * running list share the Transfer, and its cancelled flag tells poll() to take it out of curl
 * without an answer. Nothing here is locked, so sending, cancelling and polling must not overlap
 * on different threads.
 */
#include "net/HttpClient.h"

#include <curl/curl.h>

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <utility>

#include "base/Log.h"

namespace ink {

// Works byte by byte: a space becomes %20, and a letter of two UTF-8 bytes becomes two such
// groups, as in %C3%A9.
std::string urlEncode(std::string_view text) {
    static constexpr char kHex[] = "0123456789ABCDEF";
    static constexpr std::string_view kPlain = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789-_.~";
    std::string encoded;
    for (const char c : text) {
        if (kPlain.find(c) != std::string_view::npos) {
            encoded += c;
        } else {
            // A plain char may be negative, and shifting it would give an index before the start
            // of kHex.
            const auto byte = static_cast<unsigned char>(c);
            encoded += {'%', kHex[byte >> 4], kHex[byte & 15]};
        }
    }
    return encoded;
}

HttpRequest HttpRequest::get(std::string url) {
    HttpRequest request;
    request.url = std::move(url);
    return request;
}

HttpRequest HttpRequest::form(std::string url, const std::map<std::string, std::string>& fields) {
    auto request = get(std::move(url));
    request.post = true;
    request.bodyType = "application/x-www-form-urlencoded";
    for (const auto& [name, value] : fields) {
        // Each field adds at least its '=', so the body is empty only before the first one.
        if (!request.body.empty()) request.body += '&';
        request.body += urlEncode(name) + '=' + urlEncode(value);
    }
    return request;
}

HttpRequest HttpRequest::json(std::string url, const Value& body) {
    auto request = get(std::move(url));
    request.post = true;
    request.bodyType = "application/json";
    request.body = toJson(body);
    return request;
}

// One request from start to answer. Curl holds its address and that of the request's body, so it
// can't be copied and must stay alive while its handle is in the multi handle.
struct HttpCall::Transfer {
    Transfer(HttpRequest what, HttpClient::Done whenDone, HttpClient::Progress whenMore)
        : request(std::move(what)), done(std::move(whenDone)), progress(std::move(whenMore)), easy(curl_easy_init()) {}

    ~Transfer() {
        // The handle goes before the header list it points to. A file still open here was never
        // completed, so it is removed.
        curl_easy_cleanup(easy);
        curl_slist_free_all(headers);
        if (file.is_open()) discardFile();
    }
    Transfer(const Transfer&) = delete;
    Transfer& operator=(const Transfer&) = delete;

    int status() const {
        // Stays 0 while no response has come.
        long code = 0;
        curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &code);
        return static_cast<int>(code);
    }

    void discardFile() {
        file.close();
        std::error_code ignored;
        std::filesystem::remove(request.file, ignored);
    }

    /// False ends the transfer.
    bool take(const char* bytes, std::size_t size) {
        // Subtracting can't wrap, as received never passes largest, while adding could overflow.
        // With largest 100 and 90 received, 10 more bytes pass and 11 end the transfer.
        if (size > request.largest - received) {
            tooLarge = true;
            return false;
        }
        received += size;
        // Only the content of a 200 goes to the file; an error page is kept in body for the caller
        // to read.
        if (request.file.empty() || status() != 200) {
            body.append(bytes, size);
            return true;
        }
        if (!file.is_open()) file.open(request.file, std::ios::binary);
        return file.write(bytes, static_cast<std::streamsize>(size)).good();
    }

    static std::size_t onBody(char* bytes, std::size_t, std::size_t size, void* transfer) {
        // Any count other than size makes curl stop with CURLE_WRITE_ERROR.
        return static_cast<Transfer*>(transfer)->take(bytes, size) ? size : 0;
    }

    /// An empty body leaves an empty file.
    bool completeFile() {
        if (!file.is_open()) file.open(request.file, std::ios::binary);
        if (!file.is_open()) return false;
        // Flushing brings out late errors such as a full disk. On failure the file stays open, by
        // which finish() knows to discard it.
        if (file.flush()) {
            file.close();
            return true;
        }
        return false;
    }

    // Settles the outcome. An answer with status 404 is no error here: its code is 0 and it keeps
    // its body, so callers must look at the status too. A failed transfer gives no body and leaves
    // no partial file.
    HttpReply finish(CURLcode result) {
        // Curl itself only saw a refused write, so the real reason is put in its place.
        if (tooLarge) result = CURLE_FILESIZE_EXCEEDED;
        if (result == CURLE_OK && status() == 200 && !request.file.empty() && !completeFile())
            result = CURLE_WRITE_ERROR;
        if (result == CURLE_OK) return {status(), std::move(body), 0, {}};
        if (file.is_open()) discardFile();
        return {status(), {}, result, curl_easy_strerror(result)};
    }

    const HttpRequest request;
    const HttpClient::Done done;
    const HttpClient::Progress progress;
    CURL* const easy;
    curl_slist* headers = nullptr;
    std::ofstream file;
    std::string body;
    std::uint64_t received = 0;
    std::uint64_t reported = 0;
    // Clock time by which the whole transfer must be over, redirects included.
    Seconds deadline{0};
    bool tooLarge = false;
    bool cancelled = false;
};

HttpCall& HttpCall::operator=(HttpCall&& other) noexcept {
    // Without this check, assigning a call to itself would cancel it.
    if (this != &other) {
        cancel();
        transfer_ = std::move(other.transfer_);
    }
    return *this;
}

void HttpCall::cancel() {
    // The running list may hold the Transfer too, so letting go of this pointer alone wouldn't end
    // it.
    if (transfer_) transfer_->cancelled = true;
    transfer_.reset();
}

class HttpClient::Transfers : public NetLoop::Turn {
 public:
    explicit Transfers(const Clock& clock) : clock_(clock) {
        static const auto once = curl_global_init(CURL_GLOBAL_DEFAULT);
        static_cast<void>(once);
        multi_ = curl_multi_init();
    }

    ~Transfers() override {
        // Curl wants handles taken out before the multi handle is cleaned up. They aren't freed
        // here, as an HttpCall may still share the Transfer.
        for (const auto& transfer : running_) curl_multi_remove_handle(multi_, transfer->easy);
        curl_multi_cleanup(multi_);
    }

    void start(const std::shared_ptr<HttpCall::Transfer>& transfer) {
        auto& request = transfer->request;
        CURL* const easy = transfer->easy;
        transfer->deadline = clock_.now() + request.timeout;

        // Ignores case, so "HTTPS:" counts as well.
        const bool secure = curl_strnequal(request.url.c_str(), "https:", 6);
        curl_easy_setopt(easy, CURLOPT_URL, request.url.c_str());
        curl_easy_setopt(easy, CURLOPT_PATH_AS_IS, 1L);
        curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
        // What was asked for in secret isn't sent on in the open.
        curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, secure ? "https" : "http,https");
        curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(easy, CURLOPT_MAXREDIRS, 5L);
        // Curl copies the strings it is given here, so a temporary will do; CURLOPT_POSTFIELDS
        // below is the exception.
        curl_easy_setopt(easy, CURLOPT_NOPROXY, directHosts().c_str());
        curl_easy_setopt(easy, CURLOPT_PRIVATE, transfer.get());
        curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, &HttpCall::Transfer::onBody);
        curl_easy_setopt(easy, CURLOPT_WRITEDATA, transfer.get());
        for (const auto& [name, value] : request.headers)
            transfer->headers = curl_slist_append(transfer->headers, (name + ": " + value).c_str());
        if (request.post) {
            transfer->headers = curl_slist_append(transfer->headers, ("Content-Type: " + request.bodyType).c_str());
            // With the size given, the body may contain zero bytes. Curl reads it in place, from
            // the request that the Transfer keeps.
            curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
            curl_easy_setopt(easy, CURLOPT_POSTFIELDS, request.body.data());
        }
        if (transfer->headers) curl_easy_setopt(easy, CURLOPT_HTTPHEADER, transfer->headers);
        curl_multi_add_handle(multi_, easy);
        running_.push_back(transfer);
    }

    /// Requests still running report nothing, released ones neither.
    void stop() {
        for (const auto& transfer : running_) transfer->cancelled = true;
    }

    void poll() override {
        // Before curl_multi_perform(), so that cancelled transfers receive no further bytes.
        std::erase_if(running_, [this](const auto& transfer) {
            if (transfer->cancelled) curl_multi_remove_handle(multi_, transfer->easy);
            return transfer->cancelled;
        });
        int count = 0;
        curl_multi_perform(multi_, &count);

        // A callback may start, cancel or destroy anything, so all that curl has to tell is collected first.
        const auto finished = takeFinished();
        // A copy, since a callback that sends a new request grows running_ and would break the
        // loop. It also keeps each Transfer alive when its HttpCall is dropped meanwhile.
        const auto running = running_;
        for (const auto& transfer : running) reportProgress(*transfer);
        for (const auto& [transfer, result] : finished) {
            // Reports the last bytes before the answer.
            reportProgress(*transfer);
            const auto reply = transfer->finish(result);
            // Asked only now, because the progress callback just above or an earlier answer may
            // have cancelled it.
            if (!transfer->cancelled && transfer->done) guarded("HTTP answer", [&] { transfer->done(reply); });
        }
    }

 private:
    using Finished = std::vector<std::pair<std::shared_ptr<HttpCall::Transfer>, CURLcode>>;

    Finished takeFinished() {
        Finished finished;
        int left = 0;
        while (const CURLMsg* message = curl_multi_info_read(multi_, &left)) {
            if (message->msg != CURLMSG_DONE) continue;
            const auto at = std::ranges::find(running_, message->easy_handle, [](const auto& t) { return t->easy; });
            if (at != running_.end()) finished.emplace_back(*at, message->data.result);
        }
        for (const auto& transfer : running_) {
            // A transfer that curl finished in the same round as its deadline keeps curl's result
            // and isn't listed twice.
            const bool done = std::ranges::count(finished, transfer, &Finished::value_type::first) > 0;
            if (!done && clock_.now() >= transfer->deadline) finished.emplace_back(transfer, CURLE_OPERATION_TIMEDOUT);
        }
        // Only after both loops: a message from curl doesn't outlive the removal of its handle,
        // and erasing would upset the walk over running_.
        for (const auto& [transfer, result] : finished) {
            curl_multi_remove_handle(multi_, transfer->easy);
            std::erase(running_, transfer);
        }
        return finished;
    }

    static void reportProgress(HttpCall::Transfer& transfer) {
        if (!transfer.progress || transfer.cancelled || transfer.received == transfer.reported) return;
        transfer.reported = transfer.received;
        curl_off_t total = 0;
        curl_easy_getinfo(transfer.easy, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &total);
        guarded("HTTP progress", [&] {
            // Curl says -1 when the length is unknown; the callback gets 0 then.
            transfer.progress(transfer.received, static_cast<std::uint64_t>(std::max<curl_off_t>(total, 0)));
        });
    }

    /// The player's proxy can't reach a server on the player's own machine.
    static std::string directHosts() {
        // CURLOPT_NOPROXY replaces what curl would read from the environment, so the user's own
        // list is put in front.
        const char* own = std::getenv("no_proxy");
        if (!own) own = std::getenv("NO_PROXY");
        return join(own ? own : "", ",localhost,127.0.0.1,::1");
    }

    const Clock& clock_;
    CURLM* multi_ = nullptr;
    std::vector<std::shared_ptr<HttpCall::Transfer>> running_;
};

HttpClient::HttpClient(NetLoop& loop) : transfers_(std::make_shared<Transfers>(loop.clock())) {
    loop.add(transfers_);
}

HttpClient::~HttpClient() {
    transfers_->stop();
}

HttpCall HttpClient::send(HttpRequest request, Done done, Progress progress) {
    auto transfer = std::make_shared<HttpCall::Transfer>(std::move(request), std::move(done), std::move(progress));
    transfers_->start(transfer);
    return HttpCall(std::move(transfer));
}

}  // namespace ink
