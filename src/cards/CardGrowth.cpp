/*
 * Fills two drawers, each with a preview of the card one step further, the cost of that step and a
 * button to confirm it. The rules work the preview out from a base record with the new level or
 * star put in, so the player's own card isn't touched. Costs come from the same rules and decide
 * whether the button is enabled. The step itself is left to the callback that the opener passes;
 * for a star it runs behind the questions about shards and ascension.
 */
#include "cards/CardGrowth.h"

#include "cards/CardPanel.h"
#include "cards/Costs.h"
#include "core/Game.h"
#include "player/CostCheck.h"
#include "player/Force.h"
#include "player/User.h"
#include "rules/Display.h"
#include "rules/Rules.h"
#include "ui/Dialog.h"
#include "ui/Scene.h"
#include "ui/Ui.h"
#include "widgets/CardItem.h"
#include "widgets/SkillItem.h"
#include "widgets/SkillRow.h"

namespace shanhe {
namespace {

constexpr Color kGain{25, 206, 58};
constexpr float kMiddle = Drawer::kBox.width / 2;

void addHead(Game& game, Node& box, const CardInfo& card, Vec2 place) {
    box.add<CardItem>(game, CARD_FORCE_LITTLE, shared(card)).at(place).block->setTouchEnabled(false);
}

/// What grows. The guided tutorial frames it.
void markPreview(Node& box, float middle, float height) {
    box.add<Group>().sized(Drawer::kBox.width - 20, height).at(kMiddle, middle).named("preview");
}

Button& addConfirm(Game& game, Node& box, const std::string& title, bool enabled) {
    auto& button = box.add<Button>(game, plateLook(Plate::main));
    button.titled(title).at(kMiddle, 52).named("grow").setEnabled(enabled);
    return button;
}

}  // namespace

std::string lordLevelWanted(const Screen& asker, int cap) {
    return asker.text("tishengzhugongdj") + asker.text("xji", {{"lvl", asker.game.rules.card.userLvlBeyond(cap)}});
}

LevelUpDrawer::LevelUpDrawer(Game& game, const CardInfo& card, Entry entry, std::function<void()> closed,
                             std::function<void()> levelUp)
    : Drawer(game, entry, std::move(closed)) {
    named("levelUpDrawer");
    addTitle(text("jinjieyulan"), 462);
    // This copy serves the head and the grade. Its attack and life are still those of the present
    // level; the grown figures come from the rules below.
    CardInfo next = card;
    ++next.lvl;
    addHead(game, box, next, {84, 378});

    CardRecord record = game.rules.card.base(card.id);
    record.lvl = next.lvl;
    // The star is carried over so that the gain below compares two levels at the same star.
    record.star = card.star;
    const CardInfo grown = game.rules.card.info(record, &game.force);
    const NamedColor grade = quality(CardRules::color(next.lvl));
    const auto row = [&](const char* caption, const std::string& value, Color color, int gain, float y) {
        box.add<Label>(text(caption) + ":", 21).tinted(kFontColor).anchored(0, 0.5f).at(160, y);
        // The gain follows the number's width: a number 40 wide puts it at 232 + 40 = 272. With
        // attack 120 growing to 135 the row reads 120 and +15; a gain of 0 or less isn't shown.
        auto& number = box.add<Label>(value, 21).tinted(color).anchored(0, 0.5f).at(222, y);
        if (gain > 0)
            box.add<Label>(join("+", gain), 21).tinted(kGain).anchored(0, 0.5f).at(232 + number.size().width, y);
    };
    // This row tells the grade after the step, while the two below tell the present figure and its
    // gain.
    row("pinzhi", text(grade.name) + (CardRules::colorlvl(next.lvl) ? "+1" : ""), grade.color, 0, 414);
    row("gongji", std::to_string(card.attack), kFontCyan, grown.attack - card.attack, 378);
    row("xueliang", std::to_string(card.hp), kFontCyan, grown.hp - card.hp, 342);

    markPreview(box, 378, 124);

    const CostList costs = game.rules.card.calshengji(card.id, card.lvl);
    addTitle(text("jinjiexiaohao"), 274);
    addCosts(game, box, costs, {kMiddle, 190});
    if (const int cap = game.rules.card.maxlvl(game.user.lvl); card.lvl >= cap) {
        // Whoever can pay may still be too low himself.
        constexpr Color kRefused{255, 70, 50};
        box.add<Label>(lordLevelWanted(*this, cap), 18).tinted(kRefused).shrunkTo(kBox.width - 50).at(kMiddle, 100);
    }
    // The button looks at the costs alone. At the cap it can still be tapped, and
    // CardManagerLayer::levelUp() then refuses with a toast.
    addConfirm(game, box, text("jinjie"), isenough(costs, game.user, game.force, game.rules).ok)
        .onTap(std::move(levelUp));
}

StarUpDrawer::StarUpDrawer(Game& game, const CardInfo& card, Entry entry, std::function<void()> closed,
                           std::function<void()> starUp)
    : Drawer(game, entry, std::move(closed)) {
    // The step that reaches kFeiShengStar is the ascension, so the card stands one below it here.
    const bool ascends = card.star == kFeiShengStar - 1;
    named(ascends ? "ascensionDrawer" : "starUpDrawer");
    addTitle(text(ascends ? "feishengyulan" : "shengxingyulan"), 468);
    CardRecord record = game.rules.card.base(card.id);
    // Only the star is set, and the level stays that of the base record. The attack and life in
    // this info are therefore not the card's own, and addPreview() gives them no rows.
    record.star = card.star + 1;
    addPreview(game.rules.card.info(record, &game.force), ascends);
    markPreview(box, 348, 172);

    const CostList costs = game.rules.card.calstar(card.id, card.star);
    addTitle(text("shengxingxiaohao"), 238);
    addCosts(game, box, costs, {kMiddle, 172});
    addUniversalLine(*this, box, costs, {kMiddle, 96}, kBox.width - 50);
    const bool enough = isenough(costs, game.user, game.force, game.rules, true).ok;
    // Holds its own copy of the costs and takes over the callback, because the constructor's
    // locals are gone by the time the button is tapped.
    const auto pay = [this, costs, starUp = std::move(starUp)] { confirmShards(*this, costs, starUp); };
    addConfirm(game, box, text(ascends ? "feisheng" : "shengxing"), enough).onTap([this, ascends, pay] {
        if (!ascends) {
            // Written with this->, because plain game would name the constructor's parameter,
            // which the lambda doesn't capture.
            if (auto* scene = Scene::running(this->game)) scene->removeTutorial();
            return pay();
        }
        // An ascension is asked about before the shards are. With an answer other than ok nothing
        // is paid and the drawer stays as it is.
        createSureOrCancellayer(*this, text("feishengqiangzhixiex"), [pay](Answer answer) {
            if (answer == Answer::ok) pay();
        });
    });
}

void StarUpDrawer::addPreview(const CardInfo& next, bool ascends) {
    addHead(game, box, next, {70, 388});
    // A skill with id 0 counts as none. The icon is drawn from the skill's base info, the row from
    // the skill as the next star makes it.
    if (next.s1 && next.s1->id) {
        const SkillInfo base = game.rules.skill.info(game.rules.skill.base(next.s1->id));
        box.add<SkillItem>(game, SKILL_LIU, base).scaled(0.7f).at(70, 298);
        box.add<Sprite>(ascends ? "jnsj_1.png" : "xq_fumohui.png").scaled(0.92f).at(70, 298);
        auto& row = box.add<SkillRow>(game, SkillRow::Kind::talent, *next.s1, false, 250.0f).at(130, 350);
        if (ascends) markAscended(row);
    }
    // This is the star after the step: a card with three stars gets the green words about
    // transforming, unless the step is the ascension, whose own words come first.
    const bool transforms = next.star == 4;
    const char* words = ascends ? "feishengcgh" : transforms ? "feishengcgh11" : "feishengcgh1";
    box.add<Label>(text(words), 18).tinted(transforms ? kGain : kFontColor).wrapped(250).anchored(0, 0.5f).at(130, 404);
}

}  // namespace shanhe
