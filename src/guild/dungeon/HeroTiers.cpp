/*
 * Lists each tier that the rules know, with its hero's card, activity, stars, quality, strength
 * and skills. Everything comes from the local rules, with no request to the server, and `current`
 * only decides which row is lit. qualityName() stands outside the class because ArmyHeroNode words
 * a hero's quality with it too.
 */
#include "guild/dungeon/HeroTiers.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "nodes/TableView.h"
#include "rules/Display.h"
#include "rules/Rules.h"
#include "ui/Ui.h"
#include "widgets/CardItem.h"

namespace shanhe {
namespace {

constexpr Size kBox{820, 520}, kRow{770, 116}, kList{kRow.width, 412};

}  // namespace

HeroTiers::HeroTiers(Game& game, int current) : Popup(game, kBox, LayerArgs{}, "banner"), current_(current) {
    named("heroTiers");
    opensAsPage();
    addTitle(text("jinjieyulan"));
    auto& list = box.add<TableView>(kList).at(kBox.width / 2, 24 + kList.height / 2);
    list.cellSize(kRow).cellCount([&game] { return game.rules.bpherologic.count(); });
    // The list counts its cells from 1, and that number is used directly as the tier.
    list.onCell([this](Group& cell, int tier) { showRow(cell, tier); });
    list.reloadData();
}

void HeroTiers::showRow(Group& cell, int tier) const {
    const auto& heroes = game.rules.bpherologic;
    const CardInfo hero = heroes.getcardinfo(tier);
    const bool isCurrent = tier == current_;
    cell.removeChildren();
    // The current tier differs in its plate and in the node's name, by which it can be found among
    // the rows.
    cell.add<NineSlice>(isCurrent ? "guild_row_lit.png" : "banner_row.png", Size{kRow.width - 4, kRow.height - 6})
        .at(cell.box().center())
        .named(isCurrent ? "currentTier" : "");
    cell.add<CardItem>(game, CARD_FORCE_LITTLE, shared(hero)).setPressScale(1).scaled(0.8f).at(62, kRow.height / 2);
    const auto write = [&](const std::string& words, float x, int line, Color color = kFontColor) {
        cell.add<Label>(words, 18).tinted(color).shrunkTo(170).anchored(0, 0.5f).at(
            x, kRow.height / 2 + 17 - 34 * static_cast<float>(line));
    };
    constexpr Color kGold{255, 214, 120};
    write(text("xjie", {{"jie", tier}}), 120, 0, kGold);
    write(text("xhuoyuedu", {{"huoyuedu", heroes.getjieinfo(tier).huoyuedu}}), 120, 1, kGold);
    // One star value has a word of its own and is shown without a number.
    write(text("xingji") + ":" +
              (hero.star == kFeiShengStar ? text("feisheng") : std::to_string(hero.star) + text("xing")),
          296, 0);
    write(text("pinzhi") + ":" + qualityName(game, hero.lvl), 296, 1, quality(CardRules::color(hero.lvl)).color);
    write(join(text("gongji"), ":", hero.attack), 440, 0);
    write(join(text("xueliang"), ":", hero.hp), 440, 1);
    // The line is fixed for each kind of skill. If the first is missing or has id 0, its line
    // stays blank and the second doesn't move up.
    const auto writeSkill = [&](const char* kind, const std::optional<SkillInfo>& skill, int line) {
        if (!skill || skill->id == 0) return;
        write(text(kind) + "：" + text(join("skill_name_", skill->id)) + text("xji", {{"lvl", skill->lvl}}), 580, line);
    };
    writeSkill("tianfuji", hero.s1, 0);
    writeSkill("fumoji", hero.s2, 1);
}

// Both the colour and the step within it are derived from `lvl`. Only step 1 adds "+1"; at any
// other step the bare colour name is returned.
std::string qualityName(const Game& game, int lvl) {
    return game.texts.getLanguage(quality(CardRules::color(lvl)).name) + (CardRules::colorlvl(lvl) == 1 ? "+1" : "");
}

}  // namespace shanhe
