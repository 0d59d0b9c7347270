#pragma once

/// The names of the bus's events. A misspelt one would be silence, so nobody spells them twice.
namespace shanhe::event {

/// A decoded reply or push of the game server.
inline constexpr char kData[] = "data";
inline constexpr char kConnected[] = "connected";
inline constexpr char kFailure[] = "failure";
inline constexpr char kClose[] = "close";

inline constexpr char kTutorial[] = "tut_cast";
inline constexpr char kTutorialStep[] = "sub_tut_cast";
inline constexpr char kGameStart[] = "gameStart";
inline constexpr char kChooseId[] = "chooseID";
inline constexpr char kChat[] = "msgChatCast";
inline constexpr char kUserChanged[] = "msg_userinfo_update";
/// The collection changed, told once for each message and before the screen hears of that. `data` names what did: the
/// ids of cards, skills, equp, medals and tokens (their `cid`), of the shards hun, sm and em (the `id` that they are
/// for) and of teams, each as `data["card"].has(cid)`.
inline constexpr char kForceChanged[] = "force_changed";
inline constexpr char kRedDotsChanged[] = "msg_hot_xin_update";

/// What the channel's own service reports.
inline constexpr char kChannelLogin[] = "CB_LOGIN";
inline constexpr char kChannelLogout[] = "CB_LOGOUT";
inline constexpr char kChannelSwitchAccount[] = "CB_SWITCH_ACCOUNT";
inline constexpr char kChannelPay[] = "CB_PAY";
inline constexpr char kChannelExit[] = "CB_EXIT";

/// The steps of a tutorial battle.
inline constexpr char kFightTeachEnter[] = "FIGHT_TEACH_EVENT_ENTER";
inline constexpr char kFightTeachMessage[] = "FIGHT_TEACH_EVENT_POPMSG";
inline constexpr char kFightTeachDealt[] = "FIGHT_TEACH_EVENT_FINISHDEAL";
inline constexpr char kFightTeachPlaced[] = "FIGHT_TEACH_EVENT_FINISHENTERWAR";
inline constexpr char kFightTeachOver[] = "FIGHT_TEACH_EVENT_GAMEOVER";
inline constexpr char kFightTeachOpenCard[] = "FIGHT_TEACH_EVENT_OPEN_CARDINFO";
inline constexpr char kFightTeachCloseCard[] = "FIGHT_TEACH_EVENT_CLOSE_CARDINFO";

}  // namespace shanhe::event
