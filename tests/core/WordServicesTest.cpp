/*
 * Runs WordServices without a network. The fixture passes it a sender that only stores the request
 * and its callback, and each test then plays the server through answer or breakDown. Since a
 * judgement may first need a token, one call can lead to two requests, one after the other. The
 * tests follow both, look at what was sent, and check what the caller hears.
 */
#include <gtest/gtest.h>

#include <optional>

#include "GameData.h"
#include "core/Config.h"
#include "core/Texts.h"
#include "core/WordServices.h"

using namespace shanhe;

namespace {

struct Services : testing::Test, GameData {
    void answer(int status, const std::string& body) {
        // The callback is taken out before it runs, because it may send the next request at once
        // and fill waiting again.
        const auto done = std::exchange(waiting, {});
        ASSERT_TRUE(done);
        done({.status = status, .body = body, .error = 0, .reason = {}});
    }
    void breakDown() { std::exchange(waiting, {})({.status = 0, .body = {}, .error = 7, .reason = "refused"}); }

    ink::HttpRequest asked;
    ink::HttpClient::Done waiting;
    Config config{files, {"services.moderation.clientId=me"}};
    // Optional, so that a test can destroy the services while a request is still open.
    std::optional<WordServices> services{std::in_place, config, files,
                                         [this](ink::HttpRequest request, ink::HttpClient::Done done) {
                                             asked = std::move(request);
                                             waiting = std::move(done);
                                             return ink::HttpCall();
                                         }};
    std::string heard;
};

TEST_F(Services, JudgeWordsWithOneTokenForAll) {
    const auto judge = [this] {
        services->replaceSensitiveWords(
            "赵&云",
            [this](const auto& verdict) { heard = verdict.accepted ? "yes" : verdict.refusal(Texts(files, settings)); },
            [this] { heard = "failed"; });
    };
    judge();
    EXPECT_NE(asked.body.find("client_id=me"), std::string::npos);
    // The token request fails, which the caller hears as a failure. Nothing is remembered, so the
    // next call asks for a token again.
    answer(500, "");
    EXPECT_EQ(heard, "failed");

    judge();
    // Inside this answer the services send the real request, so asked already holds it on the next
    // line.
    answer(200, R"({"access_token": "t/1"})");
    // The slash in the token and the & in the text are percent-encoded; a bare & would end the
    // form field early.
    EXPECT_TRUE(asked.url.ends_with("?access_token=t%2F1"));
    EXPECT_EQ(asked.body, "text=%E8%B5%B5%26%E4%BA%91");
    answer(200, R"({"accepted": true})");
    EXPECT_EQ(heard, "yes");

    // The token is kept, so from here on one answer is enough for each judgement.
    judge();
    answer(200, R"({"accepted": false, "reasons": ["rude", "long"]})");
    EXPECT_EQ(heard, "rude");
    judge();
    answer(200, R"({"accepted": false})");
    // A refusal without reasons falls back to a text of the game's own.
    EXPECT_EQ(heard, "内容含有禁用词，请重新输入");
    judge();
    answer(200, "<html>");
    EXPECT_EQ(heard, "failed");
}

TEST_F(Services, InventANameWhenTheServiceRefuses) {
    const auto suggest = [this] {
        heard.clear();
        services->getRandomName(
            [this](const std::string& name, const std::string& refusal) { heard = name + "|" + refusal; });
    };
    suggest();
    answer(200, R"({"name": "云中客"})");
    EXPECT_EQ(heard, "云中客|");
    suggest();
    answer(200, R"({"error": "quota"})");
    // Something must stand before the bar: a name is made up when the service gives none. The
    // search result npos is also greater than 0, hence the second check.
    EXPECT_GT(heard.find("|quota"), 0u);
    EXPECT_NE(heard.find("|quota"), std::string::npos);
    suggest();
    breakDown();
    // A callback would have written at least the bar, so an empty text shows that it wasn't
    // called.
    EXPECT_EQ(heard, "");

    suggest();
    services.reset();
    // The stored callback outlives the services and must notice that they are gone.
    answer(200, R"({"name": "late"})");
    EXPECT_EQ(heard, "");
}

}  // namespace
