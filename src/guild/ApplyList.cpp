/*
 * Lets an officer approve or refuse those who want to join, singly or all at once. Both ways go
 * through answer(), which adds the group's id and shows the list that the server sends back. News
 * of a change from elsewhere runs refresh(), which fetches that same list, so rows are not removed
 * by hand.
 */
#include "guild/ApplyList.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "net/ServerLink.h"
#include "ui/Ui.h"
#include "widgets/Avatar.h"
#include "widgets/CardItem.h"

namespace shanhe {
namespace {

constexpr Size kBox{720, 500}, kRow{680, 92}, kSmallButton{110, 48};
constexpr float kFoot = 84;

}  // namespace

ApplyList::ApplyList(Game& game, const Value& data, const Value& guildId, std::function<void()> closed)
    : GuildListPopup(game, kBox, kRow, game.texts.getLanguage("shenqingliebiao"),
                     {.callback = [closed = std::move(closed)](std::string_view) { closed(); }}, kFoot),
      guildId_(guildId) {
    named("applicants");
    const float middle = kBox.width / 2;
    // Local to the constructor, so the buttons hold copies of it and not references.
    const auto all = [this](bool accepts) { answer("bangpai#yijianpizhun", Value::map({{"pizhun", accepts}})); };
    box.add<Button>(game, Plate::main, text("yijianpizhun")).at(middle - 110, 48).named("acceptAll").onTap([all] {
        all(true);
    });
    box.add<Button>(game, Plate::other, text("yijianjujue")).at(middle + 110, 48).named("refuseAll").onTap([all] {
        all(false);
    });
    showRows(data["shenqinglist"], "zanwushenqing");
    // Somebody has joined another group, or another officer has judged.
    game.server.hear(*this, "bangpai#shenqingnews", [this](const Value&) { refresh(); });
}

void ApplyList::fill(Group& cell, const Value& applicant, int) {
    const float middle = kRow.height / 2;
    // Copied for the callbacks below, which run long after the reference to the applicant was
    // passed in.
    const Value uid = applicant["userid"];
    cell.add<CardItem>(game, FRIEND_LITTLE, avatarCard(game.rules, applicant["avatar"].toInt(1)),
                       [this, uid](CardItem::Event event, const Touch&) {
                           if (event == CardItem::Event::showcard)
                               game.server.send("user#uinfo", Value::map({{"uid", uid}}));
                       })
        .scaled(0.62f)
        .at(56, middle);
    // At most 280 wide from x 112, the name ends at 392, clear of the accept button, whose left
    // edge is at 680 - 198 - 55 = 427.
    cell.add<Label>(applicant["nickname"].text(), 22)
        .tinted(kFontColor)
        .shrunkTo(280)
        .anchored(0, 0.5f)
        .at(112, middle + 15);
    cell.add<Label>(join(text("zhanli"), "：", applicant["attackzhanli"].integer()), 18)
        .tinted({255, 214, 120})
        .anchored(0, 0.5f)
        .at(112, middle - 17);
    const auto judge = [this, uid](bool accepts) {
        answer("bangpai#pizhun", Value::map({{"pizhun", accepts}, {"uid", uid}}));
    };
    // The two buttons span 427 to 537 and 549 to 659, which leaves 12 between them; a wider
    // kSmallButton needs new places.
    cell.add<Button>(game, plateLook(Plate::main, kSmallButton))
        .titled(text("pizhun"))
        .at(kRow.width - 198, middle)
        .named("accept")
        .onTap([judge] { judge(true); });
    cell.add<Button>(game, plateLook(Plate::other, kSmallButton))
        .titled(text("jujue"))
        .at(kRow.width - 76, middle)
        .named("refuse")
        .onTap([judge] { judge(false); });
}

// Success brings the new list along. After a refusal the rows may be out of date, for instance
// when another officer was quicker, so they are fetched again.
void ApplyList::answer(const char* request, Value data) {
    askOnce(request, data.set("id", guildId_), [this](const Reply& reply) {
        reply ? showRows(reply.data()["shenqinglist"], "zanwushenqing") : refresh();
    });
}

// If this fails too, the rows stay as they are; it does not try again by itself.
void ApplyList::refresh() {
    // In the list's name: the buttons answer meanwhile.
    game.server.ask(list, "bangpai#shenqingliebiao", Value::map({{"id", guildId_}}), [this](const Reply& reply) {
        if (reply) showRows(reply.data()["shenqinglist"], "zanwushenqing");
    });
}

}  // namespace shanhe
