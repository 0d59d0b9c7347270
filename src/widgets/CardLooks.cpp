/*
 * Builds the parts of a card for each type. The constructor picks one builder by type; the builder
 * must set block, since naming the card and listening for touches come after it and use it. Full
 * face and preview share buildFace and differ by a table of places, the small heads share
 * buildHead, and the lord and the round avatar differ only in their crop. Members that a builder
 * doesn't set stay null or empty, and later methods tell the looks apart by that.
 */
#include "base/Log.h"
#include "core/Game.h"
#include "core/Kinds.h"
#include "core/Texts.h"
#include "rules/Display.h"
#include "rules/Rules.h"
#include "scene/Engine.h"
#include "widgets/CardItem.h"
#include "widgets/CardPicture.h"
#include "widgets/SkillItem.h"

// How a card looks in each of its types.

namespace shanhe {

using namespace ink;

namespace {

constexpr Color kNumber{229, 215, 119};

// The order of this table and those below is the order of rank, from which ranked picks an entry.
// Rarity indexes this one and the skill rings, the colour of the level the three sets of frames.
constexpr std::array kRarities{"di-putong", "di-xiyou", "di-chuanqi", "di-jueshi"};
constexpr std::array kFrames{"ka-bai.png",   "ka-lv.png",   "ka-lan.png", "ka-zi.png",
                             "ka-cheng.png", "ka-hong.png", "ka-jin.png"};
constexpr std::array kPreviewFrames{"professionsKuang1.png", "professionsKuang2.png", "professionsKuang3.png",
                                    "professionsKuang4.png", "professionsKuang5.png", "professionsKuang6.png",
                                    "professionsKuang7.png"};
constexpr std::array kHeadFrames{"xiaotouxiang-kuang_1.png", "xiaotouxiang-kuang_2.png", "xiaotouxiang-kuang_3.png",
                                 "xiaotouxiang-kuang_4.png", "xiaotouxiang-kuang_5.png", "xiaotouxiang-kuang_6.png",
                                 "xiaotouxiang-kuang_7.png"};
// The numbers in these names don't follow the rank, so sorting the list would give skills the
// wrong rings.
constexpr std::array kSkillRings{"xiaotouxiang-jinenghuan4.png", "xiaotouxiang-jinenghuan2.png",
                                 "xiaotouxiang-jinenghuan3.png", "xiaotouxiang-jinenghuan1.png"};

}  // namespace

/// Where things stand on the frame of a full face.
struct CardItem::Face {
    // Held by reference, so the table must outlive the look. Both looks are static and point to
    // tables of this file.
    const std::array<const char*, 7>& frames;
    // Place and scale of the frame on the card, whose origin is its middle.
    Vec2 frameAt;
    Vec2 frameScale;
    // These are points on the frame itself and are scaled with it: in the preview an x of 46 lies
    // 46 * 1.28, about 59, from the frame's left edge.
    Vec2 rarity, trans, stars, faction, attack, health;
    bool named;
};

CardItem::CardItem(Game& game, CardType type, SharedCard card, Callback callback, bool canDrag)
    : Fluent(game.engine),
      dataCard(std::move(card)),
      typeCard(type),
      game_(game),
      callback_(std::move(callback)),
      canDrag_(canDrag) {
    // Static, so the looks are set up once and shared by all cards.
    static const Face kFull{.frames = kFrames,
                            .frameAt = {0, 12},
                            .frameScale = {1, 1},
                            .rarity = {56, 480},
                            .trans = {56, 416},
                            .stars = {313, 360},
                            .faction = {313, 474},
                            .attack = {48, 42},
                            .health = {203, 42},
                            .named = true};
    static const Face kPreview{.frames = kPreviewFrames,
                               .frameAt = {0, 0},
                               .frameScale = {1.28f, 1.15f},
                               .rarity = {46, 381},
                               .trans = {46, 317},
                               .stars = {223, 280},
                               .faction = {223, 394},
                               .attack = {34, 32},
                               .health = {146, 32},
                               .named = false};
    // This writes to the shared card: everyone who holds it sees the origin go back to the base,
    // also after addHp had moved it.
    dataCard->hpOrigin = dataCard->hpBase;
    // There is no default case. A new type needs its own line here, or block stays null when it is
    // named below.
    switch (type) {
        case CARD_SHOW_INFO: buildFace(kFull); break;
        case CARD_PREVIEW: buildFace(kPreview); break;
        case CARD_FORCE_LITTLE:
        case FRIEND_LITTLE: buildHead(type == CARD_FORCE_LITTLE); break;
        case CARD_ATWAR: buildAtWar(); break;
        case CARD_HERO: buildLord(game.rules.card.art(dataCard->id).heroClip); break;
        case CARD_HERO_TITLE: buildLord(game.rules.card.art(dataCard->id).avatarClip); break;
    }
    // From here on the frame exists, and the listener can be put on it.
    block->setName(join("card", dataCard->id));
    listen();
}

void CardItem::buildFace(const Face& look) {
    const CardData& card = *dataCard;
    shadow = add<Sprite>("ka-baiyingzi.png").scaled(1.2f).at(-27, -37).above(cardorder::ZOrderShadow).hidden();
    // Kept in picture_ by this builder alone, so sharpen and showHead work only on a face.
    picture_ = &add<CardPicture>("card_tem.png", cardBackground(card.profession), card.id,
                                 game_.rules.card.art(card.id).teamClip);
    block = &add<Sprite>(ranked(look.frames, CardRules::color(card.lvl)))
                 .at(look.frameAt)
                 .scaled(look.frameScale.x, look.frameScale.y);
    block->add<Sprite>(game_.texts.getPicNameByLang(ranked(kRarities, card.xiyoudu))).at(look.rarity).named("rarity");
    if (card.star >= 4) block->add<Sprite>("card_tran.png").at(look.trans).named("merges");
    // Without this test a card of no stars would still get the empty strip that addStars lays down
    // first.
    if (card.star > 0 && !card.isPaiweisai) addStars(look);
    if (const auto badge = professionImage(card.profession); !badge.empty())
        block->add<Sprite>(game_.texts.getPicNameByLang(badge)).at(look.faction);
    addNumber(look.attack, "ghkp_wenzi7.png", card.attack, attacklb_);
    addNumber(look.health, "ghkp_wenzi8.png", card.hp, bloodlb_);
    // The preview ends here. What both faces need must come before this line.
    if (!look.named) return;
    block
        ->add<Label>(game_.texts.getLanguage(countryName(card.profession)) + "." +
                         game_.texts.getLanguage(join("card_name_", card.id)),
                     32)
        .tinted({221, 213, 177})
        .outlined(1, kBlack)
        .shrunkTo(280)
        .at(block->size().width / 2, 516)
        .named("title");
}

void CardItem::addStars(const Face& look) {
    constexpr float kTop = 194, kStep = 24;
    auto& row = block->add<Sprite>("card_star_di.png").at(look.stars);
    const float middle = row.size().width / 2;
    // From this many stars on, one sign replaces the whole column.
    if (dataCard->star >= kFeiShengStar) {
        row.add<Sprite>(game_.texts.getPicNameByLang("zi_feisheng")).at(middle, 136);
        return;
    }
    // The column grows downwards: star 1 stands at 194 - 24 = 170, star 2 at 146, star 3 at 122.
    for (int star = 1; star <= dataCard->star; ++star)
        row.add<Sprite>("card_star.png").at(middle, kTop - kStep * static_cast<float>(star));
}

// The label goes back through the reference so that setTransColor can find it later. It starts 22
// to the right of the sign and is anchored at its left, so longer numbers grow away from the sign.
Sprite& CardItem::addNumber(Vec2 at, const char* sign, int number, Label*& label) {
    // As large as four digits allow: a hand of cards is shown at less than half its size.
    label = &block->add<Label>(std::to_string(number), 36)
                 .tinted(kNumber)
                 .outlined(1, kBlack)
                 .anchored(0, 0.5f)
                 .at(at + Vec2{22, 0});
    return block->add<Sprite>(sign).at(at);
}

void CardItem::buildHead(bool withBadges) {
    const CardData& card = *dataCard;
    auto& window = add<Clip>("bj-kuang2.1.png");
    window.add<Sprite>(join("tou_", card.id, ".png")).scaled(0.45f).at(window.box().center());
    block = &add<Sprite>(ranked(kHeadFrames, CardRules::color(card.lvl)));
    // A friend's head is complete here. Its stars_ stays null, which makes setHun pass it by.
    if (!withBadges) return;

    // Plate, number and star share one group, so that setHun can hide them together.
    auto& stars = block->add<Group>();
    stars_ = &stars;
    stars.add<Sprite>("xiaotouxiang-kuang_an.png").at(block->size().width / 2, 20);
    if (card.star >= kFeiShengStar) {
        stars.add<Sprite>(game_.texts.getPicNameByLang("feisheng_heng")).scaled(0.46f).at(30, 20);
    } else {
        stars.add<Label>(std::to_string(card.star), 20).anchored(0, 0.5f).at(14, 20);
        stars.add<Sprite>("fb_star.png").scaled(0.35f).at(36, 21);
    }
    block->add<Sprite>(game_.texts.getPicNameByLang(ranked(kRarities, card.xiyoudu))).scaled(0.54f).at(13, 83);
    if (CardRules::colorlvl(card.lvl) == 1) {
        block->add<Sprite>("head_plus.png").at(62, 80);
        block->add<Label>("+1", 18).tinted({13, 204, 173}).outlined(2, {0, 61, 34}).at(62, 80);
    }
    // The second skill may be absent or have the id 0; neither gets a ring.
    if (card.s2 && card.s2->id > 0) addAttachedSkill(*card.s2);
}

void CardItem::addAttachedSkill(const SkillInfo& skill) {
    auto& ring = add<Sprite>(ranked(kSkillRings, skill.xiyoudu)).scaled(0.9f).at(27, -28);
    // Ordered below its parent, so the ring's rim covers the edge of the picture.
    ring.add<Sprite>(skillPicture(engine(), skill.id)).scaled(0.33f).at(ring.box().center()).above(-1);
    // Kept for onEnter, which decides by the running scene whether it is seen.
    attachedSkill_ = &ring;
}

void CardItem::buildAtWar() {
    const CardData& card = *dataCard;
    shadow = add<Sprite>("zd-kakuangying1.png").at(-10, -10).above(cardorder::ZOrderShadow).hidden();
    add<CardPicture>("clipCardAtWar.png", cardBackground(card.profession), card.id,
                     game_.rules.card.art(card.id).warClip);
    // Added after the art and before the frame, so that what sheepCard and bingCard put here lies
    // between them.
    sheepNode_ = &add<Group>();
    block = &add<Sprite>("zhandoukuang-putong.png");
    const Vec2 middle = block->box().center();
    heti_ = &block->add<Sprite>("zhandoukuang-bianshen1.png").at(middle).hidden();
    // Below four stars there is no sign, and hideTaiji finds the reference empty.
    if (card.star >= 4) trans = add<Sprite>("card_tran.png").scaled(0.58f).at(0, 62).above(50);
    // Heights are given on the frame but the labels hang on the card, whose origin is the frame's
    // middle. Were the frame 130 high, 60 would become 60 - 65 = -5.
    const auto number = [&](std::string words, float y) -> BitmapLabel& {
        // Not on the frame: whatever burns or freezes the card lies below its numbers.
        return add<BitmapLabel>("atWarFont.fnt", std::move(words)).at(0, y - middle.y).above(cardorder::ZOrderText);
    };
    labelAttack = number(join("g", card.attack), 60);
    labelHp = number(join("x", card.hp), 44);
    addSkillTypes();
    // Comes last because transform uses the second frame, the sign and both labels made above.
    if (card.isTransformer) transform();
}

void CardItem::addSkillTypes() {
    // Beside the face: numbers of four digits need all of their plate.
    constexpr std::array places{Vec2{47, 4}, Vec2{47, 32}};
    // Counts icons, not slots, so there is no gap. If only the second skill has an icon, it takes
    // the first place but is kept in slot 1.
    std::size_t placed = 0;
    // Two slots at most: a third skill isn't looked at, and a card with fewer skills ends the loop
    // sooner.
    for (std::size_t slot = 0; slot < std::min(skillstype_.size(), dataCard->skills.size()); ++slot) {
        const auto& skills = game_.rules.skill.data();
        const auto skill = skills.find(dataCard->skills[slot].id);
        // Skills that the rules don't know are passed over, as are those of other kinds.
        if (skill == skills.end() || (skill->second.t != "huihe" && skill->second.t != "wangyu")) continue;
        skillstype_[slot] = add<Sprite>(skill->second.t == "huihe" ? "huiheji_tubiao.png" : "wangyuji_tubiao.png")
                                .scaled(0.58f)
                                .at(places[placed++])
                                .above(50);
    }
}

// Sets neither picture_ nor labels, so methods for faces and field cards find nothing to change
// until the battle hangs its own health here.
void CardItem::buildLord(const Crop& crop) {
    add<CardPicture>("zc_touxiangkuangkoutu.png", "card_bg.png", dataCard->id, crop).scaled(1.2f);
    block = &add<Sprite>("zc_touxiangkuang.png").scaled(1.25f);
}

}  // namespace shanhe
