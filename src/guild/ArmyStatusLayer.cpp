/*
 * Shows the log of a group, one row for each entry, in the order given. fill puts the date at the
 * right and lets getLogDesc word the rest. That method picks a text by the entry's kind `t` and
 * fills it with the fields which that kind uses; being static, it can also word an entry without
 * the popup.
 */
#include "guild/ArmyStatusLayer.h"

#include <cstdio>

#include "core/Game.h"
#include "core/Numbers.h"
#include "core/Texts.h"
#include "guild/GuildPage.h"
#include "ui/Ui.h"

namespace shanhe {

ArmyStatusLayer::ArmyStatusLayer(Game& game, const LayerArgs& args)
    : GuildListPopup(game, {600, 400}, {580, 80}, game.texts.getLanguage("gonghuidongtai"), args) {
    named("guildLog");
    showRows(args.data["logs"], "zanwudongtai");
}

void ArmyStatusLayer::fill(Group& cell, const Value& entry, int) {
    constexpr Color kDate{255, 128, 112};
    const float middle = cell.size().height / 2, right = cell.size().width - 34;
    const std::tm day = localDate(entry["createtime"].integer());
    char date[32];
    // `tm_year` counts from 1900 and `tm_mon` from 0, so 124, 0 and 5 come out as 2024-01-05.
    std::snprintf(date, sizeof date, "%02d-%02d-%02d", day.tm_year + 1900, day.tm_mon + 1, day.tm_mday);
    // The date has to exist before the text, whose wrapping width depends on it. In a cell 580
    // wide `right` is 546; with a date 100 wide the text wraps at 396, ends at 430 and stays 16
    // clear of the date.
    auto& when = cell.add<Label>(date, 18).tinted(kDate).anchored(1, 0.5f).at(right, middle);
    cell.add<Label>(getLogDesc(game, entry), 20)
        .tinted(kFontColor)
        .wrapped(right - when.size().width - 50)
        .anchored(0, 0.5f)
        .at(34, middle);
}

std::string ArmyStatusLayer::getLogDesc(const Game& game, const Value& entry) {
    const auto text = [&](std::string_view key, const TextArgs& args = {}) {
        return game.texts.getLanguage(key, args);
    };
    const auto number = [&](const char* field) { return entry[field].integer(); };
    // Only the leader's role, 10, gets the first word; any other number is worded as a deputy.
    const auto officer = [&] {
        return text(entry["role"].toInt() == GuildPage::kLeader ? "tuanzhangdt" : "futuanzhangdt");
    };
    const auto between = [&](const char* key) {
        return text(key, {{"nickname", entry["nickname1"]}, {"nicknametz", entry["nickname2"]}});
    };
    const Value& name = entry["nickname"];
    switch (entry["t"].toInt()) {
        case 1: {
            constexpr const char* kBest[] = {"guanjundt", "yajundt", "jijundt", "dianjundt"};
            const int rank = entry["rank"].toInt();
            // Ranks 1 to 4 have a title of their own, rank 1 being kBest[0]. Others, such as 5 or
            // 0, go into the general text as a number, which also keeps the index within the
            // array.
            const std::string place = rank >= 1 && rank <= 4 ? text(kBest[rank - 1]) : text("xming", {{"ming", rank}});
            return text("dongtai1", {{"huoyuedu", number("huoyuedu")}, {"nickname", name}, {"rank", place}});
        }
        case 2:
            return text(entry["win"] ? "dongtai2" : "dongtai21",
                        {{"jie", number("jie")}, {"chang", number("chang")}, {"name", name}});
        case 3: return text("dongtai3", {{"lvl", entry["lvl"]}});
        case 4:
            return text("dongtai4", {{"who", officer()},
                                     {"nickname", name},
                                     {"oprate", text(entry["op"].toInt() == 0 ? "chongzhidt" : "jiesuodt")},
                                     {"zhang", entry["dg"]}});
        case 5:
            // `dg` 3 and `xg` 7 are joined to "3-7".
            return text("dongtai5", {{"nickname", name}, {"guan", join(entry["dg"].text(), '-', entry["xg"].text())}});
        case 6: return text("dongtai6", {{"nickname", name}, {"type", text(entry["quit"] ? "likai" : "jiaru")}});
        case 7:
            return text("dongtai7",
                        {{"nicknamego", entry["nickname1"]}, {"nickname", entry["nickname2"]}, {"who", officer()}});
        case 8: return between("dongtai8");
        case 9: return between("dongtai9");
        case 10: return text("dongtai10", {{"nickname", name}, {"huoyuedu", entry["huoyuedu"]}});
        // The row of such an entry still appears, with its date and no words.
        default: return {};
    }
}

}  // namespace shanhe
