#include "guild/dungeon/ArmyHeroNode.h"

#include "core/Game.h"
#include "guild/dungeon/HeroTiers.h"
#include "rules/Display.h"
#include "rules/Rules.h"
#include "widgets/CardItem.h"
#include "widgets/SkillItem.h"
#include "widgets/SkillRow.h"

namespace shanhe {
namespace {

constexpr Color kCyan{0, 205, 236};
constexpr float kLeft = 32, kPicture = 572;

}  // namespace

ArmyHeroNode::ArmyHeroNode(Game& game, const LayerArgs& args) : GuildPage(game, args) {
    const int tier = game.rules.bpherologic.getjie(guild()["huoyuedu"].toInt()).jie;
    const CardInfo hero = game.rules.bpherologic.getcardinfo(tier);
    addHero(hero);
    addNumbers(hero);
    addPicture(hero);
    board.add<Button>(game, "btn_red", text("jinjieyulan")).at(kPicture, 46).named("tiers").onTap([this, tier] {
        add<HeroTiers>(this->game, tier).above(zorder::kPopup - 1);
    });
}

void ArmyHeroNode::addHero(const CardInfo& hero) {
    constexpr float kHead = 404;
    board.add<CardItem>(game, CARD_FORCE_LITTLE, shared(hero)).setPressScale(1).at(kLeft + 50, kHead);
    float x = kLeft + 156, y = 226;
    const auto addSkill = [&](const std::optional<SkillInfo>& skill, SkillRow::Kind kind) {
        if (!skill || skill->id == 0) return;
        const SkillInfo base = game.rules.skill.info(game.rules.skill.base(skill->id));
        board.add<SkillItem>(game, SKILL_LIU, base).setPressScale(0.96f).scaled(0.8f).at(x, kHead);
        x += 92;
        y -= board.add<SkillRow>(game, kind, *skill, false, 370.0f).at(kLeft, y).depth() + 40;
    };
    addSkill(hero.s1, SkillRow::Kind::talent);
    addSkill(hero.s2, SkillRow::Kind::enchanted);
}

void ArmyHeroNode::addNumbers(const CardInfo& hero) {
    const CardInfo mixed = CardRules::mix(hero);
    const NamedColor rare = rarity(hero.xiyoudu);
    int number = 0;
    const auto tell = [&](const char* caption, const std::string& value, Color color) {
        const Vec2 at{kLeft + 190 * static_cast<float>(number % 2), 334 - 32 * static_cast<float>(number / 2)};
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
    board.add<Sprite>("glow.png").glowing().tinted({120, 150, 240}).faded(0.5f).scaled(1.6f).at(kPicture, 250);
    auto& picture = board.add<Sprite>(join("card_", hero.id, ".png"));
    constexpr float kHeight = 330;
    picture.scaled(kHeight / picture.size().height).at(kPicture, 246);
    auto& strip = board.add<Sprite>("banner_heading.png").at(kPicture, kSize.height - 40);
    strip.add<Label>(text("juntuanyingxionghuizai"), 20).tinted(kFontColor).at(strip.box().center());
}

}  // namespace shanhe
