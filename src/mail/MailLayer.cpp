/*
 * Shows the letters as a table and, after a tap, one of them in its place. The constructor and
 * each reply that brings a box pass through take, which fills letters_ and reloads the table. A
 * tap on a row leads to showMailDetail, which hides the table, and the button there leads to
 * finish, which asks the server and brings the table back. The table and the open letter share the
 * same box, so what one step hides the other must show again.
 */
#include "mail/MailLayer.h"

#include "core/Game.h"
#include "core/Numbers.h"
#include "net/ServerLink.h"
#include "nodes/ScrollView.h"
#include "rules/Rules.h"
#include "ui/Ui.h"
#include "widgets/KingResItem.h"
#include "widgets/RewardPopup.h"

namespace shanhe {
namespace {

constexpr Size kBox{760, 520};
constexpr Size kRow{680, 92};
constexpr Color kInk{58, 34, 18};

/// Letters of these kinds have their words here.
constexpr struct {
    const char* kind;
    const char* words;
    /// Tells which place was reached.
    bool isRanked = false;
} kTemplates[] = {{"PVP_SCORE", "scorebonus", true},           {"PVP_FINAL", "finalbonus", true},
                  {"QUALIFYING_SEASON", "qualifybonus"},       {"QUALIFYING_LEGEND", "legendbonus", true},
                  {"RETURN_YUANBAO", "returnyuanbao"},         {"LIANXUCHONGZHI", "lianxuchongzhi"},
                  {"LIANXUCHONGZHI_200", "lianxuchongzhi200"}, {"GUILD_SENT_AWAY", "guildsentaway"},
                  {"GUILD_DISBANDED", "guilddisbanded"}};

std::string sentAt(const Value& letter) {
    const std::tm date = localDate(letter["sendtime"].integer());
    // The format fills 19 characters for a year of four digits, and the closing zero makes 20.
    char text[32];
    std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", &date);
    return text;
}

}  // namespace

MailLayer::MailLayer(Game& game, const LayerArgs& args)
    : Popup(game, kBox, args, "bamboo"),
      list_(box.add<TableView>(Size{kRow.width, kBox.height - 110})),
      courier_(box.add<Sprite>(wordPicture("mail_post"))),
      nothing_(box.add<Label>(text("meiyouyoujian"), 22)) {
    named("mail");
    addTitle(text("youxiang"));
    courier_.at(kBox.width / 2, 218);
    list_.at(kBox.width / 2, list_.size().height / 2 + 30).above(1).cellSize(kRow);
    list_.cellCount([this] { return static_cast<int>(letters_.size()); });
    // The table counts its rows from 1, the vector from 0.
    list_.onCell([this](Group& row, int index) { showRow(row, letters_[static_cast<std::size_t>(index - 1)]); });
    nothing_.tinted(kInk).at(kBox.width / 2, kBox.height - 120);
    take(args.data["box"]);
}

void MailLayer::take(const Value& letters) {
    letters_.clear();
    letters.each([this](const Value::Key&, const Value& letter) {
        letters_.push_back(letter);
        // A letter whose number matches a kind here gets its title and content from the texts,
        // written over the copy in letters_. For a ranked kind the place reached goes before the
        // content, if the letter tells it.
        for (const auto& [kind, words, isRanked] : kTemplates) {
            if (letter["tempno"].toInt() != game.rules.table("constant")["MAIL_INDEX"][kind].toInt(-1)) continue;
            const std::string place =
                isRanked && letter.has("rank") ? text("bencimingci", {{"rank", letter["rank"]}}) : "";
            letters_.back()
                .set("title", text(join(words, "title")))
                .set("content", place + text(join(words, "content")));
        }
    });
    nothing_.hidden(!letters_.empty());
    list_.reloadData();
}

void MailLayer::showRow(Group& row, const Value& letter) {
    // The row may still hold what it showed for another letter.
    row.removeChildren();
    const float middle = kRow.height / 2;
    auto& plate = row.add<Button>(game, ButtonLook{"mail_row.png", "", "", true, {kRow.width - 8, kRow.height - 8}});
    // The letter is captured by value, because take clears letters_ and a reference into it would
    // dangle.
    plate.at(row.box().center()).onTap([this, letter] { showMailDetail(letter); });
    row.add<Sprite>("xx_weidakai.png").at(56, middle);
    row.add<Label>(letter["title"].text(), 23).tinted(kInk).shrunkTo(330).anchored(0, 0.5f).at(108, middle + 16);
    row.add<Label>(letter["sender"].text(), 17)
        .tinted({130, 84, 40})
        .shrunkTo(330)
        .anchored(0, 0.5f)
        .at(108, middle - 16);
    row.add<Label>(sentAt(letter), 16).tinted({130, 84, 40}).anchored(1, 0.5f).at(kRow.width - 28, middle - 16);
    if (!letter["bonus"].empty()) row.add<Sprite>("mail_gift.png").at(kRow.width - 46, middle + 16);
}

void MailLayer::showMailDetail(const Value& letter) {
    const bool gifts = letter.has("bonus");
    // The paper gives up 100 at its foot to make room for the gifts, and its upper edge stays put:
    // 196 + 236 and 96 + 336 both end at 432.
    const Size paper{660, gifts ? 236.0f : 336.0f};
    const float foot = 96 + (gifts ? 100 : 0);
    list_.hidden();
    courier_.faded(0.2f);
    auto& detail = box.add<Group>().named("letter");
    detail_ = Ref<Node>(detail);
    detail.add<NineSlice>("panel_paper.png", paper).at(kBox.width / 2, foot + paper.height / 2);
    auto& view = detail.add<ScrollView>(Size{paper.width - 100, paper.height - 88});
    view.at(kBox.width / 2, foot + paper.height / 2 + 10);
    auto words = std::make_unique<Label>(engine(), letter["content"].text(), 21.0f);
    // The width must be set before the height is read below, as wrapping decides how many lines
    // there are.
    words->wrapped(view.size().width).tinted(kInk).anchored(0, 1);
    // At least as high as the view, so that a short letter, hung by its upper left corner, begins
    // at the top of the paper.
    const float height = std::max(words->size().height, view.size().height);
    view.setContentSize({view.size().width, height});
    words->at(0, height);
    view.content().adopt(std::move(words));
    detail.add<Label>(text("fajianren") + ":" + letter["sender"].text(), 18)
        .tinted({130, 84, 40})
        .anchored(1, 0.5f)
        .at(kBox.width / 2 + paper.width / 2 - 50, foot + 34);

    if (gifts) {
        const auto count = static_cast<float>(letter["bonus"].size());
        // Spreads the items evenly by their place: three of them stand at 215, 380 and 545. An
        // entry that is no table is left out but still counts, so its place stays free.
        letter["bonus"].each([&](const Value::Key& place, const Value& item) {
            if (!item.isTable()) return;
            detail.add<KingResItem>(game, RewardItem::from(item))
                .scaled(0.7f)
                .at(50 + (kBox.width - 100) * static_cast<float>(place.number()) / (count + 1), 148);
        });
    }
    const auto done = [this, id = letter["_id"]] { finish(id); };
    if (gifts) {
        detail.add<Button>(game, ButtonLook{wordPicture("lingqu_wenzi1kase")})
            .at(kBox.width / 2, 62)
            .named("claim")
            .onTap(done);
    } else {
        detail.add<Button>(game, Plate::out, text("guanbi")).at(kBox.width / 2, 62).onTap(done);
    }
}

// Serves both buttons, so a letter without gifts is reported to the server as well when it is
// closed.
void MailLayer::finish(const Value& id) {
    // A second tap while the first request is under way does nothing.
    if (game.server.isAsking(*this)) return;
    game.server.ask(*this, "mail#req", Value::map({{"id", id}}), [this](const Reply& reply) {
        // Also a refusal may tell what is left.
        if (reply.data().has("box")) take(reply.data()["box"]);
        if (reply) getRewardBigEffect(game, rewardsFrom(reply.data()["bonus"]));
        // Whatever became of it, the list is the way on.
        if (detail_) detail_->remove();
        list_.hidden(false);
        courier_.faded(1);
    });
}

}  // namespace shanhe
