#pragma once

#include <functional>
#include <memory>
#include <string>

#include "base/Random.h"
#include "base/Value.h"
#include "net/HttpClient.h"

namespace ink {
class Files;
}

namespace shanhe {

class Config;
class Texts;

/// Services outside the game that suggest nicknames and judge what players write. A callback may come long after its
/// asker has closed; the asker guards it.
class WordServices {
 public:
    /// How a request leaves; HttpClient's send, but in tests.
    using Send = std::function<ink::HttpCall(ink::HttpRequest, ink::HttpClient::Done)>;

    WordServices(const Config& config, const ink::Files& files, Send send, ink::Random random = ink::Random());

    /// Gives a nickname. When the service refuses, the name comes from our own word lists and `refusal` says why.
    /// Without an answer nothing is called.
    void getRandomName(std::function<void(const std::string& name, const std::string& refusal)> done);

    struct Verdict {
        bool accepted = false;
        /// The service's first reason; empty when it gave none.
        std::string reason;

        /// What a player reads whose words were refused.
        std::string refusal(const Texts& texts) const;
    };
    /// Without a valid answer only `failed` is called, when given.
    void replaceSensitiveWords(const std::string& text, std::function<void(const Verdict&)> done,
                               std::function<void()> failed = {});

 private:
    /// Drops the answer when this object is gone by then.
    void request(ink::HttpRequest request, ink::HttpClient::Done done);
    void withToken(std::function<void(const std::string& token)> done, std::function<void()> failed);
    std::string inventName();

    const Config& config_;
    Send send_;
    ink::Random random_;
    ink::Value words_;
    std::string token_;
    std::shared_ptr<void> life_ = std::make_shared<char>();
};

}  // namespace shanhe
