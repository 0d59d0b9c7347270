/*
 * Sends form requests to two outside services, one that suggests nicknames and one that judges
 * texts, with addresses and credentials out of the config. All of them leave through request,
 * which ties each answer to the life of this object. A judgement needs an access token first,
 * which withToken fetches and keeps in token_ for later checks. Nicknames need none, and can be
 * put together from the lists in nicknames.json.
 */
#include "core/WordServices.h"

#include "base/Log.h"
#include "core/Config.h"
#include "core/Texts.h"
#include "files/Files.h"

namespace shanhe {

std::string WordServices::Verdict::refusal(const Texts& texts) const {
    return reason.empty() ? texts.getLanguage("mingziweijinzi") : reason;
}

WordServices::WordServices(const Config& config, const ink::Files& files, Send send, ink::Random random)
    : config_(config),
      send_(std::move(send)),
      random_(random),
      words_(ink::parseJsonOr(files.read("nicknames.json").value_or(""))) {}

void WordServices::request(ink::HttpRequest request, ink::HttpClient::Done done) {
    // The callbacks below hold a bare `this`. life_ dies with the object, so an expired pointer
    // means that `done` must not run.
    const std::weak_ptr<void> life = life_;
    send_(std::move(request), [life, done = std::move(done)](const ink::HttpReply& reply) {
        if (!life.expired()) done(reply);
    }).release();
}

std::string WordServices::inventName() {
    std::string name;
    for (const char* part : {"adjectives", "nouns"}) {
        const ink::Value& words = words_[part];
        // Values count from 1, hence the bounds. An empty list adds nothing, so with both lists
        // empty the name is empty too.
        if (!words.empty()) name += words[random_.between(1, static_cast<int>(words.size()))].text();
    }
    return name;
}

void WordServices::getRandomName(std::function<void(const std::string&, const std::string&)> done) {
    const std::map<std::string, std::string> fields{{"client_id", config_.text("services.nicknames.clientId")},
                                                    {"client_secret", config_.text("services.nicknames.clientSecret")}};
    request(ink::HttpRequest::form(config_.text("services.nicknames.url"), fields),
            [this, done = std::move(done)](const ink::HttpReply& reply) {
                if (!reply.completed()) return ink::log::warning("no nickname suggested: ", reply.reason);
                const ink::Value answer = ink::parseJsonOr(reply.body);
                if (std::string name = answer["name"].text(); reply.ok() && !name.empty()) return done(name, "");
                // Any completed reply without a usable name ends here, a status of 200 included.
                // Status 500 without an error field gives the refusal "HTTP 500".
                done(inventName(), answer["error"].text(ink::join("HTTP ", reply.status)));
            });
}

void WordServices::withToken(std::function<void(const std::string&)> done, std::function<void()> failed) {
    // With a token at hand `done` runs at once, before this method returns.
    if (!token_.empty()) return done(token_);
    const std::map<std::string, std::string> fields{
        {"grant_type", "client_credentials"},
        {"client_id", config_.text("services.moderation.clientId")},
        {"client_secret", config_.text("services.moderation.clientSecret")}};
    request(ink::HttpRequest::form(config_.text("services.moderation.tokenUrl"), fields),
            [this, done = std::move(done), failed = std::move(failed)](const ink::HttpReply& reply) {
                if (reply.ok()) token_ = ink::parseJsonOr(reply.body)["access_token"].text();
                // Looks at the member, not at this reply: a token that another request brought
                // meanwhile serves as well.
                if (!token_.empty()) return done(token_);
                ink::log::warning("the moderation service gives no access: ", reply.reason, " HTTP ", reply.status);
                if (failed) failed();
            });
}

void WordServices::replaceSensitiveWords(const std::string& text, std::function<void(const Verdict&)> done,
                                         std::function<void()> failed) {
    // Keeps its own copy of the text, since the token may arrive long after the caller's string is
    // gone.
    const auto judge = [this, text, done = std::move(done), failed](const std::string& token) {
        const std::string url = config_.text("services.moderation.url") + "?access_token=" + ink::urlEncode(token);
        request(ink::HttpRequest::form(url, {{"text", text}}), [done, failed](const ink::HttpReply& reply) {
            const ink::Value answer = reply.ok() ? ink::parseJsonOr(reply.body) : ink::Value();
            // Only a real boolean counts as a verdict. A failed reply became a nil value above, so
            // it falls through to the warning instead of passing for a refusal.
            if (answer["accepted"].isBool()) {
                return done({static_cast<bool>(answer["accepted"]), answer["reasons"][1].text()});
            }
            ink::log::warning("the moderation service gives no verdict: ", reply.reason, " HTTP ", reply.status);
            if (failed) failed();
        });
    };
    withToken(judge, failed);
}

}  // namespace shanhe
