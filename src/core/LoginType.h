#pragma once

namespace shanhe {

/// How a player signed in. The numbers are stored with saved accounts and sent to the account server: never renumber.
enum class LoginType {
    official = 1,
    googlePlay = 2,
    facebook = 3,
    appStore = 4,
    quickSdk = 5,
    drovikSdk = 6,
    qihooPc = 7,
    steam = 8,
    qqGame = 9,
    tavrelSdk = 10,
    xiaomi = 11,
    tapTap = 12,
    vivo = 13,
    oppo = 14,
    aliGames = 15,
    huawei = 16,
    rongyao = 17,
    weChat = 18,
};

}  // namespace shanhe
