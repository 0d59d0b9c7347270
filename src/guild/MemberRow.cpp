/*
 * Fills one row of a fixed size in one of two ways: with a member's head, name, level, role,
 * contribution and buttons, or as a dimmed free seat. Both ways clear the children first, so the
 * same row can be filled again and can change from one to the other. The row decides nothing
 * itself: a tap only runs the function that the caller gave for it.
 */
#include "guild/MemberRow.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "guild/Emblem.h"
#include "guild/GuildPage.h"
#include "ui/Ui.h"
#include "widgets/PlayerHead.h"
#include "widgets/SkillItem.h"

namespace shanhe {
namespace {

constexpr Size kButton{104, 46};

// Gives a text key, which the caller still has to look up. A role other than leader or deputy gets
// the key of a plain member.
const char* titleOf(int role) {
    return role == GuildPage::kLeader ? "huizhang" : role == GuildPage::kDeputy ? "fuhuizhang" : "bangzhong";
}

}  // namespace

MemberRow::MemberRow(Game& game) : Fluent(game.engine), game_(game) {}

void MemberRow::show(const Value& member, Taps taps) {
    constexpr float kMiddle = kSize.height / 2, kText = 98;
    constexpr Color kFaint{180, 196, 226}, kGold{255, 214, 120};
    const int role = member["role"].toInt();
    removeChildren();
    add<NineSlice>("banner_row.png", Size{kSize.width - 4, kSize.height - 6}).at(box().center());
    Value person = member;
    if (person["avatar"].toInt() == 0) person.set("avatar", 1);
    addPlayerHead(game_, *this, person).scaled(0.6f).at(50, kMiddle);
    // The name starts at 98 and shrinks to 180, so it ends by 278, short of the role centred at
    // 334.
    add<Label>(member["name"].text(), 22).tinted(kFontColor).shrunkTo(180).anchored(0, 0.5f).at(kText, kMiddle + 14);
    add<Label>(join("LVL：", member["lvl"].integer()), 17).tinted(kFaint).anchored(0, 0.5f).at(kText, kMiddle - 16);
    add<Label>(game_.texts.getLanguage(titleOf(role)), 20)
        .tinted(role == GuildPage::kMember ? kFaint : kGold)
        .at(334, kMiddle + 14);
    add<Label>(join(game_.texts.getLanguage("gongxianzi"), "：", member["gongxian"].integer()), 17)
        .tinted(kFaint)
        .at(334, kMiddle - 16);
    // The buttons stand at 530 and 646 and are 104 wide, which leaves 12 between them. `taps` came
    // by value, so its functions can be moved into the buttons.
    if (taps.worship) {
        add<Button>(game_, plateLook(Plate::other, kButton))
            .titled(game_.texts.getLanguage("mobai"))
            .at(kSize.width - 186, kMiddle)
            .named("mobai")
            .onTap(std::move(taps.worship));
    }
    if (taps.operate) {
        add<Button>(game_, plateLook(Plate::other, kButton))
            .titled(game_.texts.getLanguage("caozuo"))
            .at(kSize.width - 70, kMiddle)
            .named("caozuo")
            .onTap(std::move(taps.operate));
    }
}

void MemberRow::showFree(int emblem, const std::string& words) {
    removeChildren();
    add<NineSlice>("banner_row.png", Size{kSize.width - 4, kSize.height - 6}).at(box().center()).faded(0.5f);
    addEmblem(game_, *this, emblem).scaled(0.44f).at(50, kSize.height / 2).faded(0.35f);
    add<Label>(words, 20).tinted({150, 168, 204}).anchored(0, 0.5f).at(98, kSize.height / 2);
}

}  // namespace shanhe
