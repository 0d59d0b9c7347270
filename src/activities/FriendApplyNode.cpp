/*
 * Runs the invitation panel with its three pages: tasks with rewards, the reward for entering an
 * inviter's code, and the friends invited so far. All pages are drawn from content_, the state
 * last received, and a change of tab clears page_ and builds the chosen page anew. Claiming a task
 * and binding an inviter both end in take, which stores the new state, shows the reward and
 * refreshes the page. Binding goes in steps: bind checks the code and asks who owns it,
 * offerInviter shows that player, and a yes sends the invitation.
 */
#include "activities/FriendApplyNode.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "net/ServerLink.h"
#include "player/Accounts.h"
#include "player/ChatLog.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "ui/Dialog.h"
#include "ui/EditField.h"
#include "ui/SubLayers.h"
#include "widgets/Avatar.h"
#include "widgets/CardItem.h"
#include "widgets/RewardPopup.h"
#include "widgets/RewardRow.h"

namespace shanhe {
namespace {

constexpr Size kPage{FriendApplyNode::kPanel.width, 340};
// The tasks' cell size, also used to work out how far to scroll; the friends' list keeps the width
// and sets its own height.
constexpr Size kRow{kPage.width - 10, 118};
constexpr std::size_t kShortestCode = 12;
constexpr int kLongestCode = 18;
constexpr Color kGold{255, 222, 140};

// A task is open when it is fulfilled and its reward has not been fetched; the button's state and
// the first scroll both rest on this.
bool isOpen(const Value& task) {
    return task["canreq"] && !task["isreq"];
}

}  // namespace

// The three tabs stand 232 apart, at 138, 370 and 602, and the order in which they are added gives
// the page numbers that reloadFrndList receives.
FriendApplyNode::FriendApplyNode(Game& game, const Value& data)
    : Layer(game), content_(data), tabs_([this](int page) { reloadFrndList(page); }), page_(add<Group>()) {
    sized(kPanel).anchored(0.5f, 0.5f).named("friendInvitation");
    float x = 138;
    for (const char* caption : {"haoyouyaoqing", "shouyaojiangli", "wodeyaoqing"}) {
        tabs_.add(add<Button>(game, tabLook({200, 48})).titled(text(caption)).at(x, kPanel.height - 28).named(caption));
        x += 232;
    }
    tabs_.light(1);
    reloadFrndList(1);
}

void FriendApplyNode::reloadFrndList(int page) {
    // Takes away the nodes of the page before, among them those that tasks_ and code_ refer to, so
    // neither may be counted on after a change of page.
    page_.removeChildren();
    if (page == 1) return showTasks();
    page == 2 ? loadReward() : showFriends();
}

const Value& FriendApplyNode::taskRow(const Value& task) const {
    // The result is a reference, so a task without a row in the rules gets this lasting empty
    // value and not a temporary one.
    static const Value none;
    const Value* found = &none;
    game.rules.table("friendtaskconf")["task"].each([&](const Value::Key&, const Value& row) {
        // Both index and idx must agree, as the pair names a task. The search runs through the
        // whole table, and a later match would win.
        if (row["index"] == task["index"] && row["idx"] == task["idx"]) found = &row;
    });
    return *found;
}

void FriendApplyNode::showTasks() {
    auto& list = page_.add<TableView>(kPage).at(kPanel.width / 2, kPage.height / 2).named("invitationTasks");
    // The count and the tasks are read from content_ whenever the table asks, so a reload after
    // take shows the new state without new callbacks.
    list.cellSize(kRow).cellCount([this] { return static_cast<int>(content_["task"].size()); });
    list.onCell([this](Group& row, int index) { showTask(row, content_["task"][index]); });
    list.reloadData();
    tasks_ = Ref(list);

    const int count = static_cast<int>(content_["task"].size());
    int first = 1;
    while (first <= count && !isOpen(content_["task"][first])) ++first;
    // With no open task the list stays as reloadData left it.
    if (first > count) return;
    const float above = kRow.height * static_cast<float>(first - 1);
    // Puts the first open task at the upper edge. For the fourth of 10 tasks 354 lies above it and
    // 1180 - 340 = 840 can be scrolled, which makes 42 percent. When all rows fit, the difference
    // is zero or less, and the 1 keeps the division sound.
    list.scrollToPercentVertical(100 * above / std::max(1.0f, kRow.height * static_cast<float>(count) - kPage.height));
}

void FriendApplyNode::showTask(Group& row, const Value& task) {
    // A row can come back with what it showed before, as after a reload, so it is emptied before
    // it is filled.
    row.removeChildren();
    const Value& conf = taskRow(task);
    row.add<NineSlice>("feast_row.png", Size{kRow.width - 6, kRow.height - 8}).at(row.box().center());
    const bool byVip = conf.has("vip");
    row.add<Label>(text(byVip ? "gebeiyaoqinghaoyoudadaovip" : "gebeiyaoqinghaoyoudadao",
                        {{"count", conf["count"]}, {"lvl", conf["lvl"]}, {"vip", conf["vip"]}}),
                   20)
        .tinted(kGold)
        .shrunkTo(300)
        .anchored(0, 0.5f)
        .at(22, 76);
    row.add<Label>(join(text("renwujindu"), ":", task["count"].text("0"), "/", conf["count"].text()), 18)
        .tinted({150, 214, 140})
        .anchored(0, 0.5f)
        .at(22, 42);
    addRewardRow(game, row, rewardsFrom(conf["bonus"]), {.place = {336, kRow.height / 2}, .scale = 0.6f});
    // There are three states: already fetched, ready to fetch, and not yet fulfilled. Each has its
    // own picture, and the button is enabled in the second alone.
    const bool claimed = static_cast<bool>(task["isreq"]), open = isOpen(task);
    auto& button = row.add<Button>(game, ButtonLook{wordPicture(claimed ? "lingqu_wenzi0"
                                                                : open  ? "lingqu_wenzi1kase"
                                                                        : "lingqu_wenzi1")});
    // The closure holds its own task instead of looking it up by position, since content_ may be
    // replaced before the tap. While an answer is pending further taps are dropped, so one reward
    // isn't asked for twice.
    button.at(kRow.width - 76, kRow.height / 2).named("claim").onTap([this, task] {
        if (game.server.isAsking(*this)) return;
        game.server.ask(*this, "friendtask#req", Value::map({{"index", task["index"]}, {"idx", task["idx"]}}),
                        [this](const Reply& reply) { take(reply, 1); });
    });
    button.setEnabled(open);
}

void FriendApplyNode::take(const Reply& reply, int page) {
    // A refusal leaves state and page as they were.
    if (!reply) return;
    content_ = reply.data();
    getRewardBigEffect(game, rewardsFrom(content_["bonus"]));
    // The next one is as near as this one was.
    if (page == 1 && tasks_) return tasks_->reloadDataInPos();
    // Reached after binding, and also after a claim whose list is gone because another tab was
    // opened meanwhile; the page that the answer belongs to is lit and built again.
    tabs_.light(page);
    reloadFrndList(page);
}

// Adds a small portrait for the inviter or an invited friend. A tap asks for that player's details
// by user id and server; the handler of the answer is empty, as nothing in this panel uses the
// result.
void FriendApplyNode::addPerson(Node& parent, const Value& person, Vec2 place) {
    parent
        .add<CardItem>(game, FRIEND_LITTLE, avatarCard(game.rules, person["avatar"].toInt()),
                       [this, uid = person["userid"]](CardItem::Event event, const Touch&) {
                           if (event != CardItem::Event::showcard) return;
                           game.server.ask(
                               *this, "user#uinfo",
                               Value::map({{"uid", uid}, {"serverid", game.accounts.userInfoLast().serverId}}),
                               [](const Reply&) {});
                       })
        .scaled(0.75f)
        .at(place);
}

void FriendApplyNode::loadReward() {
    const Value limit = game.rules.constant.integer("FRIEND_INVITE_LVL");
    const float x = kPanel.width / 2;
    // The presence of friendinfo decides between two forms of the page: the inviter, with the
    // reward marked as received, or the field for entering a code.
    const bool bound = content_.has("friendinfo");
    page_.add<Label>(text("qingtianxieyqm"), 21).tinted(kGold).at(x, kPage.height - 26);
    addRewardRow(game, page_, rewardsFrom(game.rules.table("friendtaskconf")["bonus"]),
                 {.place = {x, kPage.height - 96}, .centred = true, .tag = bound ? text("yilingqu") : ""});
    if (bound) {
        const Value& inviter = content_["friendinfo"];
        // An inviter's entry may lack the avatar, and then no portrait is added; the name has a
        // fallback text of its own.
        if (inviter.has("avatar")) addPerson(page_, inviter, {x, 120});
        page_.add<Label>(inviter["nickname"].text(text("yaoqingrenzhuxiao")), 20)
            .tinted(kFontColor)
            .shrunkTo(220)
            .at(x, 62);
        return;
    }
    auto& field = page_.add<EditField>(text("shuruyaoqingma"));
    field.limit(kLongestCode).sized(380, 56).at(x - 80, 146).named("inviteCode").onReturn([this] { bind(); });
    // bind reads the code through this. Both of its callers, the field's return key and the
    // button, are built on this same page.
    code_ = Ref<EditField>(field);
    page_.add<Button>(game, Plate::main, text("bangding")).at(x + 200, 146).onTap([this] { bind(); });
    page_.add<Label>(text("wenxintishibangding", {{"lvl", limit}}), 17).tinted({196, 164, 116}).at(x, 82);
}

void FriendApplyNode::bind() {
    // Kept in a member because the invitation is sent later, from the dialog, and must carry the
    // code that was checked here even if the field has changed since.
    appUid_ = code_->value();
    const int limit = game.rules.constant.integer("FRIEND_INVITE_LVL");
    // Eleven characters are refused and twelve pass. The check also guards the substr(3) below,
    // which throws for a text shorter than three.
    if (appUid_.size() < kShortestCode) return toast(text("E15003"));
    // A player exactly at the limit may still bind; one level more is too many.
    if (game.user.lvl > limit) return toast(text("bangdinglimit1", {{"lvl", limit}}));
    if (game.server.isAsking(*this)) return;
    // The lookup goes by the code without its first three characters, so a code of 12 sends 9. The
    // invitation later sends the code whole.
    game.server.ask(*this, "user#friendinfo",
                    Value::map({{"uid", appUid_.substr(3)}, {"flag", Value::map({{"user", 1}})}}),
                    [this](const Reply& reply) {
                        if (reply) offerInviter(reply.data()["uinfo"]["force"]["hero"]);
                    });
}

void FriendApplyNode::offerInviter(const Value& hero) {
    auto& question = createSureOrCancellayer(*this, text("ninjiangyuxiamianwj"), [this, hero](Answer answer) {
        if (answer != Answer::ok) return;
        // The inviter's level is checked after the yes, so the player sees who it is before
        // hearing that the level is too low. A level equal to the limit is enough.
        const int limit = game.rules.constant.integer("FRIEND_CODE_LVL");
        if (hero["lvl"].toInt() < limit) return toast(text("bangdinglimit", {{"lvl", limit}}));
        // The answer goes to take for page 2, which is then built again and shows the inviter if
        // the new state has friendinfo.
        game.server.ask(*this, "friendtask#invite", Value::map({{"uid", appUid_}}),
                        [this](const Reply& reply) { take(reply, 2); });
    });
    // The standard dialog is made 340 high and its text raised by 114, to make room in the middle
    // for the card and, below it, the name.
    question.bg.setSize({question.bg.size().width, 340});
    question.tt.at(question.tt.position() + Vec2{0, 114});
    const Vec2 middle = question.bg.box().center();
    question.bg.add<CardItem>(game, FRIEND_LITTLE, avatarCard(game.rules, hero["id"].toInt()))
        .scaled(0.8f)
        .at(middle + Vec2{0, 24});
    question.bg.add<Label>(hero["nickname"].text(), 20).tinted(kGold).shrunkTo(220).at(middle - Vec2{0, 42});
}

void FriendApplyNode::showFriends() {
    const float x = kPanel.width / 2;
    page_.add<Label>(text("wodeyaoqingma") + ":" + content_["code"].text(), 24).tinted(kGold).at(x, kPage.height - 26);
    page_.add<Label>(text("hyyq15", {{"lvl", game.rules.constant.integer("FRIEND_CODE_LVL")}}), 17)
        .tinted({196, 164, 116})
        .at(x, kPage.height - 58);
    // The count is taken once and shared by the label and the table, so the two agree; the page is
    // built anew when the tab is opened again.
    const std::size_t count = content_["friends"].size();
    page_.add<Label>(join(text("yiyaoqingwanjiazuiduo"), count, text("yiyaoqingwanjiazuiduo1")), 18)
        .tinted(kFontColor)
        .at(x, kPage.height - 86);
    // The list is 340 - 108 = 232 high with its centre at 116, so it fills the page from the
    // bottom up to 232, below the last line of text at 254.
    auto& list = page_.add<TableView>(Size{kPage.width, kPage.height - 108}).at(x, kPage.height / 2 - 54);
    list.cellSize({kRow.width, 92}).cellCount([count] { return static_cast<int>(count); });
    list.onCell([this](Group& row, int index) { showFriend(row, content_["friends"][index]); });
    list.reloadData();
}

void FriendApplyNode::showFriend(Group& row, const Value& person) {
    // Clears the row for the same reason as showTask does, then adds portrait, name and a button
    // for a private talk.
    row.removeChildren();
    row.add<NineSlice>("feast_row.png", Size{kRow.width - 6, 86}).at(row.box().center());
    addPerson(row, person, {64, 46});
    row.add<Label>(person["nickname"].text(), 21).tinted(kFontColor).shrunkTo(220).anchored(0, 0.5f).at(124, 46);
    row.add<Button>(game, Plate::other, text("siliao")).at(kRow.width - 100, 46).onTap([this, person] {
        // One reference serves all rows: while a talk is open, a tap on any friend's button does
        // nothing, so layers don't stack up.
        if (talkingLayer_) return;
        talkingLayer_ = Ref<Layer>(
            game.layers.open(game, "TalkingLayer", ownScene(),
                             {.data = Value::map({{"uid", person["userid"]}, {"nickname", person["nickname"]}}),
                              .index = ChatLog::kPrivate}));
    });
}

}  // namespace shanhe
