/*
 * Shows the one hero that the group's activity has reached, with skills, numbers and a large
 * picture. The constructor turns `huoyuedu` into a tier and the tier into a CardInfo, which it
 * hands to three helpers that each fill their own part of the board. The same tier goes to
 * HeroTiers, so the row lit there is the hero shown here.
 */
#include "guild/dungeon/ArmyHeroNode.h"

#include "core/Game.h"
#include "guild/dungeon/HeroTiers.h"
#include "rules/Display.h"
#include "rules/Rules.h"
#include "ui/Ui.h"
#include "widgets/Avatar.h"
#include "widgets/CardItem.h"
#include "widgets/SkillItem.h"
#include "widgets/SkillRow.h"

namespace shanhe {
namespace {

constexpr Color kCyan{0, 205, 236};
constexpr float kLeft = 52, kPicture = 582;
/// The middles of the plates behind them.
constexpr float kNumbers = 324, kSkills = 142;

}  // namespace

ArmyHeroNode::ArmyHeroNode(Game& game, const LayerArgs& args) : GuildPage(game, args) {
    const int tier = game.rules.bpherologic.getjie(guild()["huoyuedu"].toInt()).jie;
    const CardInfo hero = game.rules.bpherologic.getcardinfo(tier);
    // The plates reach from 268 to 380 and from 22 to 262, which leaves 6 between them. Labels and
    // skill rows are placed from the same two middles, so a plate and its content move together.
    for (const auto& [y, height] : {std::pair{kNumbers, 112.0f}, {kSkills, 240.0f}})
        board.add<NineSlice>("banner_row.png", Size{404, height}).at(238, y);
    addHero(hero);
    addNumbers(hero);
    addPicture(hero);
    // Written as this->game because the constructor's parameter of that name isn't captured.
    board.add<Button>(game, Plate::other, text("jinjieyulan")).at(kPicture, 46).named("tiers").onTap([this, tier] {
        popupsOf(*this).add<HeroTiers>(this->game, tier);
    });
}

void ArmyHeroNode::addHero(const CardInfo& hero) {
    constexpr float kHead = 436;
    board.add<CardItem>(game, CARD_FORCE_LITTLE, shared(hero)).setPressScale(1).at(kLeft + 50, kHead);
    float x = kLeft + 156, y = kSkills + 78;
    // A missing skill, or one with id 0, moves neither x nor y, so the second skill takes the
    // place of the first.
    const auto addSkill = [&](const std::optional<SkillInfo>& skill, SkillRow::Kind kind) {
        if (!skill || skill->id == 0) return;
        // The icon is that of the base skill, while the row below describes the skill the hero
        // really has.
        const SkillInfo base = game.rules.skill.info(game.rules.skill.base(skill->id));
        board.add<SkillItem>(game, SKILL_LIU, base).setPressScale(0.96f).scaled(0.8f).at(x, kHead);
        x += 92;
        // The next row starts below this one, however deep it came out: after a row 30 deep, y
        // goes from 220 to 128.
        y -= board.add<SkillRow>(game, kind, *skill, false, 370.0f).at(kLeft, y).depth() + 62;
    };
    addSkill(hero.s1, SkillRow::Kind::talent);
    addSkill(hero.s2, SkillRow::Kind::enchanted);
}

void ArmyHeroNode::addNumbers(const CardInfo& hero) {
    // Only attack and life come from the mixed card; rarity, stars and quality are read from the
    // hero as he is.
    const CardInfo mixed = CardRules::mix(hero);
    const NamedColor rare = rarity(hero.xiyoudu);
    int number = 0;
    const auto tell = [&](const char* caption, const std::string& value, Color color) {
        // Fills two columns from left to right, so the order of the calls below sets the places.
        // Number 3 lands at 242, 324 and number 4 at 52, 291. A value ends by 182 from its
        // caption's start, within the 190 of a column.
        const Vec2 at{kLeft + 190 * static_cast<float>(number % 2),
                      kNumbers + 33 - 33 * static_cast<float>(number / 2)};
        ++number;
        board.add<Label>(text(caption) + ":", 20).tinted(kFontColor).anchored(0, 0.5f).at(at);
        board.add<Label>(value, 20).tinted(color).anchored(0, 0.5f).shrunkTo(110).at(at + Vec2{72, 0});
    };
    tell("xiyoudu", text(rare.name), rare.color);
    tell("xingji", std::to_string(hero.star) + text("xing"), kCyan);
    tell("gongji", std::to_string(mixed.attack), kCyan);
    tell("xueliang", std::to_string(mixed.hp), kCyan);
    tell("pinzhi", qualityName(game, hero.lvl), quality(CardRules::color(hero.lvl)).color);
}

void ArmyHeroNode::addPicture(const CardInfo& hero) {
    addFramedCard(game, board, hero.id, {248, 340}, {kPicture, 262});
    auto& strip = board.add<Sprite>("banner_heading.png").at(kPicture, kSize.height - 62);
    strip.add<Label>(text("juntuanyingxionghuizai"), 20).tinted(kFontColor).at(strip.box().center());
}

}  // namespace shanhe
