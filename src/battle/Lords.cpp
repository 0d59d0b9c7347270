/*
 * Puts both lords on their panels with health and skill buttons, and tracks whether the player may
 * use a skill. addPanels has to run first, since later methods dereference the panel and button
 * refs it stores. onEmbattle then fills one side from the fight data: the card, the health, the
 * skills, and last the entrance. From there on the uses left in a slot and the visibility of its
 * glow together decide what canUse answers, while setUses and enableHeroSkills change them.
 */
#include "battle/Lords.h"

#include "battle/playback/Entrance.h"
#include "core/Game.h"
#include "ui/Ui.h"
#include "widgets/SkillItem.h"

namespace shanhe {

using namespace zorder::fight;

namespace {

// panelY and the slot positions count from the middle of the scene, healthY inside the panel. The
// slot text is the start of a file name: with slot 2, "anniushang-" becomes "anniushang-2.png".
struct PanelLook {
    const char* panel;
    float panelY;
    /// Of the health's number on the panel: away from the skills.
    float healthY;
    const char* slot;
    std::array<Vec2, kLordSkillSlots> slots;
};
const PanelLook kOwn{"playerherobg.png", -235, 28, "anniushang-", {{{-440, -142}, {-342, -148}, {-294, -228}}}};
const PanelLook kOther{"enemyherobg.png", 226, 156, "anniuxia-", {{{-440, 136}, {-340, 140}, {-295, 222}}}};

// Either chair may be the player's, so the look follows isPlayer and not the chair number.
const PanelLook& lookOf(const Board& board, int chair) {
    return board.isPlayer(chair) ? kOwn : kOther;
}

}  // namespace

void Lords::addPanels() {
    Board& board = player_.board;
    const Vec2 middle = board.scene.box().center();
    for (const int chair : {1, 2}) {
        const bool own = board.isPlayer(chair);
        const PanelLook& look = lookOf(board, chair);
        board.controls[chair].bgHero =
            board.scene.add<Sprite>(look.panel).at(middle + Vec2{-396, look.panelY}).above(kHeroBackground);
        // Slots count from one, as the server's lists do, but the positions lie in a plain array,
        // hence the minus one below. The buttons stay hidden until addSkills finds a skill for
        // them.
        for (int slot = 1; slot <= slots_[chair].size(); ++slot) {
            const std::string picture = join(look.slot, slot, ".png");
            auto& button = board.scene.add<Button>(board.game, ButtonLook{.normal = picture, .stretched = false});
            button.at(middle + look.slots[static_cast<std::size_t>(slot - 1)]).above(kHeroSkillBackground).hidden();
            // The other side's buttons get no handler. This one passes on taps at all times;
            // whether the skill may be used is decided after the tap.
            if (own) button.onTap([this, slot] { onSkill_(slot); }).named(join("heroskill", slot));
            slots_[chair][slot].bg = Ref<ink::Button>(button);
        }
    }
}

void Lords::onEmbattle(int chair, std::function<void()> onTap, Done done) {
    Board& board = player_.board;
    const SideData& side = board.dataFight[chair];
    CardData data;
    data.id = side.hero.id;
    data.lvl = side.hero.lvl;
    data.hp = side.hero.hp;
    data.hpBase = side.hero.hpOrigin;
    data.hpMax = side.hero.hpMax;

    // A reference, so that the assignment below stores the new lord on the board.
    auto& hero = board.controls[chair].hero;
    // After a lost connection he enters again.
    if (hero) hero->remove();
    auto& lord = board.scene.add<CardItem>(board.game, CARD_HERO, shared(std::move(data)),
                                           [onTap = std::move(onTap)](CardItem::Event event, const Touch&) {
                                               if (event == CardItem::Event::showcard) onTap();
                                           });
    // The ref is stored before the entrance starts, so areBothHere already counts a lord who is
    // still on his way in.
    lord.at(board.getFightPos(Place::lord(chair))).above(kHero).hidden();
    hero = Ref<CardItem>(lord);
    addHealth(chair, lord);
    addSkills(chair);
    embattleHero(player_, chair, std::move(done));
}

bool Lords::areBothHere() const {
    return std::ranges::all_of(player_.board.controls, [](const SideControls& side) { return bool(side.hero); });
}

// Empties the panel first, so a lord who enters again doesn't get a second bar and number on top
// of the old ones.
void Lords::addHealth(int chair, CardItem& lord) {
    const Board& board = player_.board;
    Node& panel = *board.controls[chair].bgHero;
    panel.removeChildren();
    const CardData& data = lord.getCardData();
    auto& bar = panel.add<ProgressBar>("zd-xueliang.png", ProgressBar::Way::bottomToTop).at(panel.box().center());
    // With 15 of 20 health the bar stands at 75 percent. A maximum of zero gives an empty bar
    // instead of a division by zero.
    bar.setPercent(data.hpMax > 0 ? 100.0f * static_cast<float>(data.hp) / static_cast<float>(data.hpMax) : 0);
    lord.heroBloodBar = Ref<ProgressBar>(bar);
    lord.labelHp = panel.add<BitmapLabel>("atWarFont.fnt", std::to_string(data.hp))
                       .scaled(1.15f)
                       .at(panel.size().width / 2, lookOf(board, chair).healthY);
    lord.setHpColor();
}

// Brings all slots of a side in line with the lord's skills. It may run again for the same side,
// so it clears what an earlier run left before it builds anew.
void Lords::addSkills(int chair) {
    Board& board = player_.board;
    for (int number = 1; number <= slots_[chair].size(); ++number) {
        const LordSkill& known = skill(chair, number);
        Slot& slot = slots_[chair][number];
        slot.bg->removeChildren();
        // Empty times mean that the slot has no skill, which canUse and setUses rely on; zero
        // means a skill that is used up.
        slot.times.reset();
        slot.bg->setVisible(known.id != 0);
        if (known.id == 0) continue;
        slot.times = known.times;
        slot.img =
            slot.bg->add<Sprite>(skillPicture(board.game.engine, known.id)).scaled(0.4f).at(slot.bg->box().center());
        if (!board.isPlayer(chair)) continue;
        // The glow is a child of the scene and not of the button, so that it can lie above the
        // cards. Clearing the button's children therefore doesn't take it away, and an old one is
        // removed by hand below.
        auto& glow = board.scene.add<Group>().at(slot.bg->position() + Vec2{2, 10}).above(kEffectAboveCard).hidden();
        player_.runSeqs({FrameAnimation("yingxiongji_shifang", 21, 1.5s).on(glow).looping()});
        if (slot.btn) slot.btn->remove();
        slot.btn = glow;
    }
}

// Never fails: a slot beyond the list gives the shared empty skill. With two skills, slot 3
// becomes place 2 and is out of range; slot 0 wraps to a huge number and is out of range too. The
// empty skill is static, so the reference stays valid.
const LordSkill& Lords::skill(int chair, int slot) const {
    static const LordSkill kNone{};
    const auto& skills = player_.board.dataFight[chair].hero.skills;
    const auto place = static_cast<std::size_t>(slot - 1);
    return place < skills.size() ? skills[place] : kNone;
}

// The order matters: a locked skill is reported as locked even if it has no uses left. With uses
// left, the glow decides between ready and waits, so hiding the glow is what blocks a skill.
Lords::Use Lords::canUse(int number) const {
    const int chair = player_.board.chairs.player;
    const Slot& slot = slots_[chair][number];
    if (skill(chair, number).lock) return Use::locked;
    if (!slot.times) return Use::none;
    if (*slot.times == 0) return Use::usedUp;
    return slot.btn && slot.btn->visible() ? Use::ready : Use::waits;
}

void Lords::enableHeroSkills(bool show) {
    const int chair = player_.board.chairs.player;
    for (int number = 1; number <= slots_[chair].size(); ++number) {
        Slot& slot = slots_[chair][number];
        if (!slot.btn) continue;
        const bool locked = skill(chair, number).lock;
        // The lock is added once, however often this runs. The glow of a locked skill isn't
        // touched here and keeps the hidden state it was created with.
        if (locked && !slot.lock) {
            slot.lock = slot.bg->add<Sprite>("fight-lockHeroskill.png").at(slot.bg->box().center()).above(16);
        } else if (!locked) {
            if (slot.lock) slot.lock->remove();
            // With two uses left the glow follows show; with none it stays dark even in the
            // player's own turn.
            slot.btn->setVisible(show && *slot.times > 0);
        }
    }
}

// Also puts out the glows of both sides, so canUse answers waits for a skill with uses left until
// enableHeroSkills(true) is called.
void Lords::setUses(const Value& herocd) {
    for (const int chair : {1, 2}) {
        for (int number = 1; number <= slots_[chair].size(); ++number) {
            Slot& slot = slots_[chair][number];
            if (!slot.times) continue;
            slot.times = herocd[chair][number].toInt();
            if (slot.img && *slot.times == 0) slot.img->setVisible(false);
            if (slot.btn) slot.btn->setVisible(false);
        }
    }
}

// Acts on the buttons alone; uses and glows stay as they are.
void Lords::setButtonsEnabled(bool enabled) {
    for (Slot& slot : slots_[player_.board.chairs.player]) slot.bg->setEnabled(enabled);
}

// Hides the nodes but keeps the refs, so areBothHere still counts a fallen lord.
void Lords::hide(int chair) {
    const SideControls& side = player_.board.controls[chair];
    if (side.hero) side.hero->setVisible(false);
    side.bgHero->setVisible(false);
    for (Slot& slot : slots_[chair]) {
        slot.bg->setVisible(false);
        if (slot.btn) slot.btn->setVisible(false);
    }
}

}  // namespace shanhe
