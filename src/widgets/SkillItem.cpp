/*
 * Draws a skill as an icon in one of five forms, with frame and marks chosen by its rarity. The
 * constructor sets block_, the part that answers presses and gives the icon its bounds, and then
 * hangs the press handling on it. addBadges() sets rarity_ for the two large forms, which setHun()
 * later relies on for the store form.
 */
#include "widgets/SkillItem.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "rules/Display.h"
#include "ui/Ui.h"
#include "widgets/RoundIcon.h"

namespace shanhe {
namespace {

/// The pictures of a rarity.
struct Look {
    const char* frame;
    const char* level;
    // Without an extension, unlike the others, because getPicNameByLang() turns it into the
    // picture's name.
    const char* badge;
    const char* smallFrame;
    const char* shards;
};
constexpr std::array kLooks{
    Look{"ghjl_3.png", "ghjl_7.png", "ghjl_8", "ghjl_16.png", "hj_2.png"},
    Look{"ghjl_1.png", "ghjl_12.png", "ghjl_9", "ghjl_14.png", "hj_4.png"},
    Look{"ghjl_2.png", "ghjl_6.png", "ghjl_11", "ghjl_15.png", "hj_5.png"},
    Look{"ghjl_4.png", "ghjl_13.png", "ghjl_10", "ghjl_17.png", "hj_3.png"},
};

}  // namespace

std::string skillPicture(Engine& engine, int skillId) {
    std::string own = join("skillImage", skillId, ".png");
    // Falls back to the first skill's picture when there is no texture for this id.
    return engine.textures.find(own) ? own : "skillImage1.png";
}

// Wraps the callback so that drags are dropped unless canDrag is set; an empty callback is passed
// over.
SkillItem::SkillItem(Game& game, SkillType type, const SkillInfo& skill, OnIcon callback, bool canDrag)
    : Fluent(game.engine), skilldata(skill), game_(game), type_(type), callback_([callback, canDrag](IconEvent event) {
          if (callback && (canDrag || event != IconEvent::drag)) callback(event);
      }) {
    const std::string art = skillPicture(engine(), skill.id);
    const Look& look = ranked(kLooks, skill.xiyoudu);
    switch (type) {
        case SKILL_LITTLE:
            block_ = &add<Sprite>(look.smallFrame);
            add<Sprite>(art).scaled(0.9f);
            break;
        case SKILL_HERO:
            block_ = &add<Sprite>(look.frame).scaled(1.02f);
            add<Sprite>(art).scaled(1.6f).at(0, -2);
            break;
        case SKILL_BIG:
        case SKILL_STORE:
            block_ = &add<Sprite>(look.frame);
            // Hangs on the frame and not on the item, so it is placed from the frame's own box.
            block_->add<Sprite>(art).scaled(1.47f).at(block_->box().center());
            addBadges(game, type);
            break;
        case SKILL_LIU: block_ = &addRoundIcon(*this, art, 0.72f); break;
    }
    block_->setName(join("skill", skill.id));
    setPressScale(0.96f);
}

// Needs block_ to be set, as the marks are its children. The store form gets its rarity alone,
// without level.
void SkillItem::addBadges(Game& game, SkillType type) {
    const Look& look = ranked(kLooks, skilldata.xiyoudu);
    rarity_ = &block_->add<Sprite>(game.texts.getPicNameByLang(look.badge)).scaled(0.5f);
    if (type == SKILL_STORE) {
        rarity_->at(63, 164);
        return;
    }
    rarity_->at(30, 170);
    block_->add<Sprite>(look.level).scaled(0.5f).at(200, 60);
    block_->add<Label>(std::to_string(skilldata.lvl), 28).tinted({255, 192, 0}).at(200, 60);
}

SkillItem& SkillItem::setPressScale(float scale) {
    // The constructor has already called this with 0.96; a later call registers the presses again
    // with the new scale.
    answerPresses(game_, *this, *block_, callback_, {.scale = scale});
    return *this;
}

SkillItem& SkillItem::setHun() {
    // The small form gets an extra mark, the store form the shards' picture; the other forms stay
    // as they are.
    if (type_ == SKILL_LITTLE) add<Sprite>("kahun.png").at(30, 30);
    if (type_ == SKILL_STORE) {
        block_->add<Sprite>(ranked(kLooks, skilldata.xiyoudu).shards)
            .scaled(1.15f)
            .at(block_->box().center() + Vec2{2, -2});
        // The shards were added after the rarity and would cover it otherwise.
        rarity_->above(1);
    }
    return *this;
}

}  // namespace shanhe
