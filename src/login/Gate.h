#pragma once

#include <functional>
#include <vector>

#include "base/Value.h"
#include "net/HttpClient.h"
#include "ui/Layer.h"

namespace shanhe {

/// What the title screen asks the game's web API: which servers there are and whether play is open, this device's
/// address, and the notices. It hangs on the scene; an answer that comes after the scene has gone is never heard.
class Gate : public Layer {
 public:
    explicit Gate(Game& game);

    enum class Answer { open, maintenance, failed };
    /// Takes over the server list and a tester's switches before `done` hears.
    void query(std::function<void(Answer)> done);

    enum class Registration { done, unreachable, refused };
    void activeDevice(const std::string& deviceId, std::function<void(Registration)> done);

    /// Hears nothing when the request fails.
    void askNotices(std::function<void(const ink::Value& notices)> done);

    /// `q`, `p`, `isyueyu`, `id` and `pkg`, as the gate and the list of roles want them.
    static std::string queryOf(const Game& game);

 private:
    Answer takeOver(const ink::HttpReply& reply);
    void ask(std::string url, ink::HttpClient::Done done);

    std::vector<ink::HttpCall> calls_;
};

}  // namespace shanhe
