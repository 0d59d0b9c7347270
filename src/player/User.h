#pragma once

#include <cstdint>
#include <string>

#include "base/Value.h"

namespace shanhe {

class Rules;
class ServerClock;

/// The player's account as the game server keeps it. Times are seconds since 1970.
struct PlayerAccount {
    std::int64_t userid = 0;
    std::string nickname = "-";  // until the lord is named
    std::string qudao = "-";     // the channel that the account belongs to
    int avatar = 1;              // the card shown as the portrait
    std::int64_t regtime = 0;

    int lvl = 1;
    std::int64_t exp = 0;
    int vip = 0;
    std::int64_t vipexp = 0;
    int hidevip = 0;

    std::int64_t tiliend = 0;  // when the regenerating stamina is full again
    int fujiatili = 0;         // stamina granted on top of it

    std::int64_t yuanbao = 0;      // premium currency
    std::int64_t coin = 1000;      // gold
    std::int64_t jianghun = 100;   // soft currency
    std::int64_t kawanneng = 0;    // universal card shards
    std::int64_t jiwanneng = 0;    // universal skill shards
    std::int64_t kaquan = 0;       // card draw tickets
    std::int64_t jinengquan = 0;   // skill draw tickets
    std::int64_t ttbi = 0;         // ladder currency
    std::int64_t pvpcoin = 0;      // arena currency
    std::int64_t yuanzhengbi = 0;  // expedition currency
    std::int64_t gongxian = 0;     // army-group contribution
    std::int64_t tianshu = 0;
    std::int64_t jinjiedan = 0;
    std::int64_t tianmingshi = 0;

    std::int64_t xiaohaoyuanbao = 0;  // premium currency spent in total
    std::int64_t xiaohaohunling = 0;  // soul-box points used
    std::int64_t hunling = 0;         // soul-box points granted
    std::int64_t hunlingbuy = 0;      // soul-box purchases
    std::int64_t hunlingreq = 0;      // soul-box bonuses claimed

    std::int64_t bpid = 0;  // the army group, 0 for none
    std::string bpname;
};

/// The signed-in player's account with what follows from it. Only the server's replies change it.
class User : public PlayerAccount {
 public:
    User(const ServerClock& clock, const Rules& rules);

    /// Forgets the account.
    void reset();
    /// Takes over every field of a reply's `userinfo`; those that it lacks stay.
    void merge(const ink::Value& userinfo);
    void set(const std::string& field, const ink::Value& value);
    /// A field by the server's name for it, also one that has no place above; nil when the server never sent that.
    ink::Value get(const std::string& field) const;

    /// The server's time, once a heartbeat has told it.
    std::int64_t ostime() const;

    /// The stamina now.
    int caltili() const;
    /// Seconds to the next point of stamina, 0 when full.
    std::int64_t nexttili() const;
    /// Minus the seconds until the stamina is full.
    std::int64_t tiliman() const;

    /// Soul-box points to spend.
    std::int64_t gethunling() const;
    /// Soul-box bonuses to claim.
    std::int64_t gethunlingreq() const;

    bool ishidevip() const { return hidevip == 1; }

 private:
    const ServerClock& clock_;
    const Rules& rules_;
    ink::Value others_ = ink::Value::map();
};

}  // namespace shanhe
