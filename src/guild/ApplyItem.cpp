/*
 * Shows a player without an army group the groups he can apply to, a page at a time, with a search
 * by name and buttons to apply quickly or to found one. Pages and applications are answered
 * through take(), which keeps the answer in data_ and passes its rows to showRows(). A search goes
 * straight to showRows(), so data_ still holds the last page and the application noted there. The
 * table draws from rows_, and reqbpid in data_ tells which row is marked. Once the player belongs
 * to a group, the page reports that instead of drawing.
 */
#include "guild/ApplyItem.h"

#include <algorithm>

#include "core/Game.h"
#include "core/Layout.h"
#include "core/Words.h"
#include "guild/GuildDialog.h"
#include "net/ServerLink.h"
#include "player/User.h"
#include "ui/Dialog.h"
#include "ui/MoreHint.h"

namespace shanhe {
namespace {

constexpr Size kBoard{880, 530}, kSmallButton{132, 48};
constexpr float kHead = kBoard.height - 44, kFoot = 36;

std::vector<std::string> names(const std::vector<Value>& guilds) {
    std::vector<std::string> all;
    for (const Value& guild : guilds) all.push_back(guild["name"].text());
    return all;
}

}  // namespace

ApplyItem::ApplyItem(Game& game, const LayerArgs& args)
    : GuildPage(game, args, kBoard, 0),
      list_(board.add<TableView>(Size{GuildRow::kSize.width, 4 * GuildRow::kSize.height})),
      page_(board.add<Label>("", 22)),
      empty_(addEmptyNote(board, board.box().center(), text("meiyouzhaodaojuntuan"))),
      search_(board.add<GuildField>(250, text("qingshurugonghui"))) {
    list_.at(kBoard.width / 2, kBoard.height / 2 - 4).cellSize(GuildRow::kSize).named("guilds");
    list_.cellCount([this] { return static_cast<int>(rows_.size()); });
    list_.onCell<GuildRow>(
        [this](GuildRow& row, int place) {
            // Places count from 1, so place 1 reads rows_[0].
            const Value& guild = rows_[static_cast<std::size_t>(place - 1)];
            const bool isAwaited = data_.has("reqbpid") && guild["id"].text() == data_["reqbpid"].text();
            // The row gets a copy of the guild, because showRows() clears rows_ and a reference
            // into it would dangle by the time of the tap.
            row.show(guild, place, isAwaited, [this, guild] { apply(guild); });
        },
        game);
    addMoreHint(list_);
    addControls();
    // Comes last, since filling the page reloads the table, which needs its count and cell
    // callbacks by then.
    take(args.data);
}

void ApplyItem::addControls() {
    constexpr int kLongest = 9;
    search_.limit(kLongest).at(200, kHead).named("searchName").onReturn([this] { search(); });
    const auto addSmall = [&](const char* key, Vec2 place) -> Button& {
        return board.add<Button>(game, plateLook(Plate::other, kSmallButton)).titled(text(key)).at(place).named(key);
    };
    addSmall("sousuo", {400, kHead}).onTap([this] { search(); });
    board.add<Button>(game, Plate::main, text("kuaisushenqing")).at(560, kHead).named("kuaisushenqing").onTap([this] {
        // Success makes the owner begin the scene anew; a refusal leaves the list as it stands.
        askOnce("bangpai#kuaisushenqing", {}, [this](const Reply& reply) {
            if (reply) report("reenter");
        });
    });
    board.add<Button>(game, Plate::other, text("chuangjiangonghui"))
        .at(726, kHead)
        .named("chuangjiangonghui")
        .onTap([this] {
            popupsOf(*this).add<GuildDialog>(game, Value(), guard(std::function<void()>([this] { report("reenter"); })),
                                             icon_);
        });
    const float middle = kBoard.width / 2;
    // Stops at the first page: from page 1 it would go to 0, which max() lifts back to 1, so page
    // 1 is simply asked for again.
    addSmall("shangyiye", {middle - 130, kFoot}).onTap([this] {
        turnTo(std::max<std::int64_t>(data_["page"].integer(1) - 1, 1));
    });
    addSmall("xiayiye", {middle + 130, kFoot}).onTap([this] { turnTo(data_["page"].integer(1) + 1); });
    page_.tinted(kFontColor).at(middle, kFoot).named("page");
}

void ApplyItem::take(const Value& data) {
    // Accepted while he looked around.
    if (data["bpid"].integer() > 0) return report("enter");
    // Reached only without a group, so an answer with a bpid above 0 leaves data_ and rows_ as
    // they were.
    data_ = data;
    showRows(data["rank"], data["page"].toInt(1));
}

// rows_ must be complete before reloadData(), because the cell count is read from its size.
void ApplyItem::showRows(const Value& rows, int page) {
    rows_.clear();
    rows.each([this](const Value::Key&, const Value& guild) { rows_.push_back(guild); });
    empty_.setVisible(rows_.empty());
    page_.setText(std::to_string(page));
    list_.reloadData();
}

// The page number changes with the answer and not with the tap, so after a refusal the label still
// fits the rows.
void ApplyItem::turnTo(std::int64_t page) {
    askOnce("bangpai#enter", Value::map({{"page", page}}), [this](const Reply& reply) {
        if (reply) take(reply.data());
    });
}

void ApplyItem::search() {
    const std::string name = trimmed(search_.value());
    // An empty field leads back out of a search. Searching from page 3 shows page 1 of the
    // results, but data_ still says 3, so page 3 is asked for again.
    if (name.empty()) return turnTo(data_["page"].integer(1));
    askOnce("bangpai#searchbybpname", Value::map({{"bpname", name}}), [this](const Reply& reply) {
        if (reply) showRows(reply.data()["rank"], 1);
    });
}

// Checks the level, then asks for consent if another application would be given up, and only then
// sends. With a least level of 30, a player at 29 gets the toast and nothing is sent.
void ApplyItem::apply(const Value& guild) {
    const int least = leastLevel(guild);
    if (game.user.lvl < least) return toast(text("jikeshenqing", {{"lvl", least}}));
    if (!data_.has("reqbpid")) return sendApplication(guild["id"]);
    std::string before;
    // The answer gives the earlier application by id, so its name is looked up in the page in
    // data_; rows_ may hold search results instead.
    data_["rank"].each([&](const Value::Key&, const Value& one) {
        if (one["id"].text() == data_["reqbpid"].text()) before = one["name"].text();
    });
    // The id is copied, since the guild is only a reference and the answer comes after this method
    // has returned.
    createSureOrCancellayer(*this, text("quedingquxiaozhiq", {{"name", before}}),
                            [this, id = guild["id"]](Answer answer) {
                                if (answer == Answer::ok) sendApplication(id);
                            });
}

void ApplyItem::sendApplication(const Value& id) {
    askOnce("bangpai#shenqing", Value::map({{"id", id}}), [this](const Reply& reply) {
        if (!reply) return;
        search_.setValue("");
        // Names and offset are taken before take(), which replaces the rows and reloads the table.
        const auto shown = names(rows_);
        const Vec2 place = list_.offset();
        take(reply.data());
        // The button that he has just tapped stays under his finger.
        names(rows_) == shown ? list_.setOffset(place) : showAwaited();
    });
}

void ApplyItem::showAwaited() {
    const auto awaited = std::ranges::find_if(
        rows_, [this](const Value& guild) { return guild["id"].text() == data_["reqbpid"].text(); });
    if (awaited == rows_.end()) return;
    // Places count from 1 here too: the seventh row lies 6 behind begin() and is passed as 7,
    // along with the height of all rows together.
    const int count = static_cast<int>(rows_.size());
    list_.scrollToPercentVertical(getListPercentByIndex(list_.size().height,
                                                        GuildRow::kSize.height * static_cast<float>(count),
                                                        static_cast<int>(awaited - rows_.begin()) + 1, count));
}

}  // namespace shanhe
