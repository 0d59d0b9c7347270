/*
 * Holds references only, so every copy reaches the same player objects, and these must outlive
 * whoever keeps a copy.
 */
#pragma once

namespace shanhe {

class Accounts;
class Campaign;
class ChatLog;
class Force;
class ServerClock;
class TipLogic;
class TipRules;
class Tutorial;
class User;

/// All that the server's messages change.
struct PlayerState {
    Accounts& accounts;
    User& user;
    Force& force;
    Campaign& campaign;
    Tutorial& tutorial;
    TipLogic& tips;
    TipRules& tipRules;
    ChatLog& chatLog;
    ServerClock& clock;
};

}  // namespace shanhe
