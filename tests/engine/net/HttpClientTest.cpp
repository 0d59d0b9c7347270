/*
 * Runs HttpClient against a small web server in the same process and on the same NetLoop, so
 * polling that one loop moves both ends. A test stores raw HTTP answers by target, sends requests,
 * mostly through fetch(), and polls until the reply has come. The server keeps the requests it has
 * read, so their method, headers and body can be checked afterwards. The clock is virtual: a
 * timeout comes from advancing it and not from waiting.
 */
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <fstream>
#include <iterator>
#include <map>
#include <optional>
#include <vector>

#include "Loopback.h"
#include "net/HttpClient.h"

using namespace ink;
using namespace ink::test;
namespace beast = boost::beast;
namespace http = boost::beast::http;

namespace {

/// Answers by target, in the client's own loop. A target that it has no answer for stays without one.
class WebServer {
 public:
    using Request = http::request<http::string_body>;

    // Port 0 lets the system pick a free port, which url() reads back from the acceptor.
    explicit WebServer(NetLoop& loop)
        : acceptor_(loop.context(), tcp::endpoint(boost::asio::ip::make_address("127.0.0.1"), 0)) {
        accept();
    }

    std::string url(const std::string& target) const {
        return "http://127.0.0.1:" + std::to_string(acceptor_.local_endpoint().port()) + target;
    }

    // Whole responses, status line and headers included, so a test can also give a broken one.
    // They are looked up once a request has been read, not when it is sent.
    std::map<std::string, std::string> answers;
    std::vector<Request> requests;

 private:
    // One connection with what its pending operations refer to. Asio and Beast hold mere
    // references to these members, so the handlers capture the shared pointer to keep them alive
    // until they have run.
    struct Session {
        explicit Session(tcp::socket s) : socket(std::move(s)) {}
        tcp::socket socket;
        beast::flat_buffer buffer;
        Request request;
        std::string answer;
    };

    void accept() {
        acceptor_.async_accept([this](boost::system::error_code error, tcp::socket socket) {
            // An error, such as the acceptor being destroyed, ends the chain here, before `this`
            // is touched. Otherwise the handler waits for the next connection, as one async_accept
            // takes a single one.
            if (error) return;
            serve(std::make_shared<Session>(std::move(socket)));
            accept();
        });
    }

    void serve(const std::shared_ptr<Session>& session) {
        http::async_read(session->socket, session->buffer, session->request,
                         [this, session](boost::system::error_code error, std::size_t) {
                             if (error) return;
                             requests.push_back(session->request);
                             const auto found = answers.find(std::string(session->request.target()));
                             // Parking the session keeps its socket open, so the client meets
                             // silence. Without this copy of the pointer the last reference would
                             // go with the handler, and the client would see a closed connection
                             // instead.
                             if (found == answers.end()) return waiting_.push_back(session);
                             session->answer = found->second;
                             // The empty handler is there to hold the session, and with it the
                             // bytes being written. When it is gone the socket closes, as the
                             // answer's "Connection: close" has announced.
                             boost::asio::async_write(session->socket, boost::asio::buffer(session->answer),
                                                      [session](boost::system::error_code, std::size_t) {});
                         });
    }

    tcp::acceptor acceptor_;
    std::vector<std::shared_ptr<Session>> waiting_;
};

// Extra headers must each bring their own "\r\n", because the blank line that ends the head
// follows them directly. The length is counted in bytes: "no such page" gives "Content-Length:
// 12".
std::string answer(const std::string& status, const std::string& body, const std::string& headers = {}) {
    return "HTTP/1.1 " + status + "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n" +
           headers + "\r\n" + body;
}

struct HttpClientTest : testing::Test {
    // The handle in `call` has to live until the reply is in, since dropping it silences the call.
    // If the polling limit passes, the expectation fails and an empty reply is returned, so the
    // caller's own checks still run.
    HttpReply fetch(HttpRequest request) {
        std::optional<HttpReply> reply;
        const auto call = client.send(std::move(request), [&](const HttpReply& r) { reply = r; });
        EXPECT_TRUE(pollUntil(loop, [&] { return reply.has_value(); }));
        return reply.value_or(HttpReply{});
    }

    // The order matters: the loop needs the clock, and server and client need the loop.
    // Destruction runs backwards, so the loop outlives both of its users.
    Clock clock{Clock::Kind::virtualTime};
    NetLoop loop{clock};
    WebServer server{loop};
    HttpClient client{loop};
};

TEST_F(HttpClientTest, GetsWhatWasAskedForToTheLetter) {
    // The server compares targets letter by letter. Had the client resolved "..", merged "//" or
    // decoded "%26", no answer would be found and fetch() would run into its limit.
    server.answers["/a/../b//c?x=%26"] = answer("404 Not Found", "no such page");
    const auto reply = fetch(HttpRequest::get(server.url("/a/../b//c?x=%26")));
    // A 404 is still a finished exchange: completed() tells that an answer arrived, ok() that it
    // was a good one.
    EXPECT_TRUE(reply.completed());
    EXPECT_FALSE(reply.ok());
    EXPECT_EQ(reply.status, 404);
    EXPECT_EQ(reply.body, "no such page");
}

TEST_F(HttpClientTest, PostsFormsAndJson) {
    server.answers["/"] = answer("200 OK", "");
    EXPECT_TRUE(fetch(HttpRequest::form(server.url("/"), {{"pass", "a&b= 三"}, {"user", "liu"}})).ok());
    EXPECT_TRUE(fetch(HttpRequest::json(server.url("/"), Value::map({{"id", 7}}))).ok());
    ASSERT_EQ(server.requests.size(), 2);
    EXPECT_EQ(server.requests[0].method(), http::verb::post);
    // The space becomes "%20" and not "+", and "三" becomes its three UTF-8 bytes E4 B8 89. The "&"
    // and "=" inside the value are escaped, so they can't be taken for separators.
    EXPECT_EQ(server.requests[0].body(), "pass=a%26b%3D%20%E4%B8%89&user=liu");
    EXPECT_EQ(server.requests[1].body(), R"({"id":7})");
    EXPECT_EQ(server.requests[1][http::field::content_type], "application/json");
}

TEST_F(HttpClientTest, TimesOutByTheGivenClockWhileOthersGoOn) {
    std::optional<HttpReply> silent;
    // This target has no answer, so the call hangs while the next one is sent and served.
    const auto call = client.send(HttpRequest::get(server.url("/silent")).within(Seconds(30)),
                                  [&](const HttpReply& r) { silent = r; });
    server.answers["/"] = answer("200 OK", "quick");
    EXPECT_EQ(fetch(HttpRequest::get(server.url("/"))).body, "quick");
    // Polling doesn't move the virtual clock. 29 seconds leave the call pending, and one more
    // makes exactly 30, which is already enough.
    clock.advance(Seconds(29));
    loop.poll();
    EXPECT_FALSE(silent);
    clock.advance(Seconds(1));
    loop.poll();
    ASSERT_TRUE(silent);
    EXPECT_FALSE(silent->completed());
    EXPECT_FALSE(silent->reason.empty());
}

// Covers a handle that leaves its scope, one that is assigned over, and a released call whose
// client is destroyed. None of these may reach `hear`.
TEST_F(HttpClientTest, SaysNothingToWhoeverHasGone) {
    server.answers["/"] = answer("200 OK", "");
    bool heard = false;
    const auto hear = [&](const HttpReply&) { heard = true; };
    { const auto call = client.send(HttpRequest::get(server.url("/")), hear); }
    auto replaced = client.send(HttpRequest::get(server.url("/")), hear);
    replaced = HttpCall();
    {
        HttpClient gone(loop);
        // release() detaches the call from its handle, so it is the client's end that has to
        // silence it.
        gone.send(HttpRequest::get(server.url("/")), hear).release();
    }
    bool released = false;
    // A released call on a living client still gets its reply. It also gives the polling an end,
    // after which `heard` can be judged.
    client.send(HttpRequest::get(server.url("/")), [&](const HttpReply&) { released = true; }).release();
    ASSERT_TRUE(pollUntil(loop, [&] { return released; }));
    EXPECT_FALSE(heard);
}

TEST_F(HttpClientTest, AnAnswerMayDestroyTheClientAndOtherCalls) {
    server.answers["/"] = answer("200 OK", "");
    auto own = std::make_unique<HttpClient>(loop);
    std::vector<HttpCall> calls;
    int answered = 0;
    for (int i = 0; i < 3; ++i) {
        // The first reply destroys its own handle, the two others and the client, all from inside
        // the callback. The captures are used until the last statement, so the callback itself
        // must survive that.
        calls.push_back(own->send(HttpRequest::get(server.url("/")), [&](const HttpReply&) {
            ++answered;
            calls.clear();
            own.reset();
        }));
    }
    ASSERT_TRUE(pollUntil(loop, [&] { return !own; }));
    // Further polls give the other two replies a chance to slip through; the count must stay at 1.
    for (int i = 0; i < 10; ++i) loop.poll();
    EXPECT_EQ(answered, 1);
}

TEST_F(HttpClientTest, FollowsRedirectsWithinTheWebOnly) {
    server.answers["/moved"] = answer("302 Found", "", "Location: /here\r\n");
    server.answers["/here"] = answer("200 OK", "found");
    // A redirect must not lead to a local file, and neither may a direct request for one, which is
    // tried below.
    server.answers["/trap"] = answer("302 Found", "", "Location: file:///etc/hostname\r\n");
    EXPECT_EQ(fetch(HttpRequest::get(server.url("/moved"))).body, "found");
    EXPECT_FALSE(fetch(HttpRequest::get(server.url("/trap"))).completed());
    EXPECT_FALSE(fetch(HttpRequest::get("file:///etc/hostname")).completed());
}

TEST_F(HttpClientTest, DownloadsIntoAFileThatIsWholeOrAbsent) {
    // The process id keeps test runs at the same time from sharing a file.
    const auto file = std::filesystem::path(testing::TempDir()) / ("download-" + std::to_string(getpid()));
    const std::string whole(200000, 'z');
    server.answers["/whole"] = answer("200 OK", whole);
    server.answers["/empty"] = answer("200 OK", "");
    server.answers["/missing"] = answer("404 Not Found", "sorry");
    // The head still promises 200000 bytes, but the answer ends after 100000, head included, so
    // the connection closes in the middle of the body.
    server.answers["/cut"] = answer("200 OK", whole).substr(0, 100000);

    std::uint64_t seen = 0;
    std::uint64_t total = 0;
    std::optional<HttpReply> reply;
    const auto call = client.send(
        HttpRequest::get(server.url("/whole")).into(file).atMost(whole.size()), [&](const HttpReply& r) { reply = r; },
        [&](std::uint64_t received, std::uint64_t size) {
            // Progress must grow with each report, so neither a repeated count nor a report of
            // zero bytes passes.
            EXPECT_GT(received, seen);
            seen = received;
            total = size;
        });
    ASSERT_TRUE(pollUntil(loop, [&] { return reply.has_value(); }));
    EXPECT_TRUE(reply->ok());
    EXPECT_EQ(seen, whole.size());
    EXPECT_EQ(total, whole.size());
    std::ifstream stream(file, std::ios::binary);
    EXPECT_EQ(std::string(std::istreambuf_iterator<char>(stream), {}), whole);
    std::filesystem::remove(file);

    EXPECT_TRUE(fetch(HttpRequest::get(server.url("/empty")).into(file)).ok());
    // remove() returns true if there was something to remove, which proves that an empty body
    // still makes a file.
    EXPECT_TRUE(std::filesystem::remove(file));

    // The body of an error answer goes into the reply and not into the file.
    EXPECT_EQ(fetch(HttpRequest::get(server.url("/missing")).into(file)).body, "sorry");
    EXPECT_FALSE(fetch(HttpRequest::get(server.url("/cut")).into(file)).completed());
    // The limit is inclusive: 200000 passed above, while 199999 fails for the same body.
    EXPECT_FALSE(fetch(HttpRequest::get(server.url("/whole")).into(file).atMost(whole.size() - 1)).completed());
    EXPECT_FALSE(std::filesystem::exists(file));
    // Nothing exists at `file` by now, so the path below it has no folder to be created in.
    EXPECT_FALSE(fetch(HttpRequest::get(server.url("/whole")).into(file / "no such folder")).completed());
}

}  // namespace
