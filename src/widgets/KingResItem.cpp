/*
 * Draws one reward as an icon with an amount. A kind found in kKinds is a resource: it gets a
 * frame chosen by its amount, a picture, and a tap that opens ResourceInfo. Other kinds go through
 * addThing, which checks the id against the rules and puts in the icon for that card, skill, piece
 * of equipment or token. The amount's label is made last in both cases, and the calls that restyle
 * it later, scaled among them, count on it.
 */
#include "widgets/KingResItem.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "player/Force.h"
#include "player/User.h"
#include "rules/Display.h"
#include "rules/Rules.h"
#include "ui/Popup.h"
#include "ui/Ui.h"
#include "widgets/CardItem.h"
#include "widgets/EquipmentItem.h"
#include "widgets/LingpaiItem.h"
#include "widgets/Opens.h"
#include "widgets/ShowCardInfoLayer.h"
#include "widgets/ShowEquipInfoLayer.h"
#include "widgets/ShowFuMoInfoLayer.h"
#include "widgets/SkillItem.h"

namespace shanhe {
namespace {

// From the lowest frame to the highest; frameFor picks by index, so the order matters.
constexpr std::array kFrames{"ret_kuang4.png", "ret_kuang.png", "ret_kuang3.png", "ret_kuang2.png"};

constexpr float kNameWidth = KingResItem::kWidth + 24;

// As a limit it matches whatever amount is left, so a kind that ends with it doesn't reach the top
// frame.
constexpr long long kAny = std::numeric_limits<long long>::max();

struct Kind {
    std::string_view kind;
    const char* picture;
    float scale;
    /// The highest amounts of the three lower frames; 0 leaves a frame out.
    std::array<long long, 3> most;
};

constexpr std::array kKinds{
    Kind{"exp", "res_jingyan.png", 1, {50, 100, kAny}},
    Kind{"vipexp", "vip_rmb.png", 1, {50, 100, kAny}},
    Kind{"coin", "res_jinbi.png", 0.5f, {100, 1000, 5000}},
    Kind{"yuanzhengbi", "res_huarongdaohuobi.png", 1, {0, 100, 500}},
    Kind{"yuanbao", "res_yuanbao.png", 1, {0, 50, 200}},
    Kind{"yueka", "res_yueka.png", 1, {}},
    Kind{"kaquan", "res_kapaichouqujuan.png", 0.8f, {0, 5, kAny}},
    Kind{"jinengquan", "res_jinengchouqujuan.png", 0.8f, {0, 5, kAny}},
    Kind{"dayueka", "res_dayueka.png", 1, {}},
    Kind{"kawanneng", "res_kapaiwannengsueipian.png", 1, {0, 0, 1000}},
    Kind{"jiwanneng", "res_jinengwannengsueipian.png", 1, {0, 0, 1000}},
    Kind{"ttbi", "res_tiantihuobi.png", 1, {0, 100, 500}},
    Kind{"jianghun", "res_jianghun.png", 0.5f, {10, 100, 500}},
    Kind{"jinjiedan", "res_jinjiedan.png", 0.5f, {10, 100, 500}},
    Kind{"tianmingshi", "res_tianmingshi.png", 1, {}},
    Kind{"gongxian", "res_juntuanjinbi.png", 1, {}},
    Kind{"tili", "res_tili.png", 1, {30, 60, kAny}},
    Kind{"tianshu", "res_tianshu.png", 0.5f, {}},
    Kind{"pvpcoin", "res_pvphuobi.png", 1, {0, 100, 500}},
    Kind{"hunling", "res_hunxiabi.png", 1, {0, 0, 100}},
    Kind{"huoyuedu", "res_huoyudu.png", 1, {}},
};

// Null means that the reward isn't a resource. The pointer leads into a constant table and stays
// valid.
const Kind* kindOf(const RewardItem& reward) {
    const auto found = std::ranges::find(kKinds, reward.kind, &Kind::kind);
    return found == kKinds.end() ? nullptr : &*found;
}

// The first limit that isn't below the amount picks the frame, and past all three it is the top
// one: coins get frame 0 up to 100, 1 up to 1000, 2 up to 5000 and 3 from 5001. A limit of 0 can't
// match, since amounts below 1 are dealt with before, so yuanbao starts at frame 1. A last limit
// of 0 marks kinds that have the top frame whatever the amount.
const char* frameFor(const Kind& kind, long long amount) {
    if (kind.most[2] == 0) return kFrames[3];
    if (amount < 1) return kFrames[0];
    return kFrames[static_cast<std::size_t>(
        std::ranges::find_if(kind.most, [&](long long most) { return amount <= most; }) - kind.most.begin())];
}

/// The texts that name rewards of a kind, if they have names.
const char* namesOf(std::string_view kind) {
    return kind == "card" || kind == "hun"   ? "card_name_"
           : kind == "skill" || kind == "sm" ? "skill_name_"
           : kind == "equp" || kind == "em"  ? "equp_name_"
           : kind == "token"                 ? "token_name_"
                                             : nullptr;
}

/// How much of a resource the player has.
std::int64_t owned(const Game& game, std::string_view kind) {
    constexpr int kAlwaysFull = 999999;
    // Kinds that aren't read as plain fields of the user come first; the rest are looked up under
    // the kind's own name.
    if (kind == "yueka" || kind == "dayueka") return 1;
    if (kind == "huoyuedu") return kAlwaysFull;
    if (kind == "tili") return game.user.caltili();
    if (kind == "hunling") return game.user.gethunling();
    return game.user.get(std::string(kind)).integer();
}

/// What a resource is for.
class ResourceInfo : public Popup {
 public:
    ResourceInfo(Game& game, const RewardItem& reward) : Popup(game, {540, 240}) {
        named("resourceInfo");
        closeOnAnyTap();
        addTitle(text("wupinxinxi"));
        box.add<NineSlice>("tx_di1.png", Size{510, 148}).at(270, 100);
        box.add<KingResItem>(game, reward).resetStr("").scaled(0.8f).at(76, 116);
        const auto label = [&](std::string words, float size, Color color, float x, float y) -> Label& {
            return box.add<Label>(std::move(words), size).tinted(color).at(x, y);
        };
        const std::string name(resourceName(reward.kind));
        label(text(name), 22, kFontColor, 144, 148).anchored(0, 0.5f).shrunkTo(150);
        auto& caption = label(text("wodeshuliang") + ":", 22, kFontColor, 306, 148).anchored(0, 0.5f);
        // The number gets what the caption leaves of the line up to 510: a caption 110 wide puts
        // it at 424, with 86 to fill.
        const float after = 314 + caption.size().width;
        label(std::to_string(owned(game, reward.kind)), 22, kFontCyan, after, 148)
            .anchored(0, 0.5f)
            .shrunkTo(510 - after);
        label(text("res_desc_" + name), 18, kFontColor, 144, 126).anchored(0, 1).wrapped(366);
    }
};

}  // namespace

// frame_ is a reference, so it is made for every reward, before what lies on it; addThing hides it
// again for cards, skills and equipment.
KingResItem::KingResItem(Game& game, const RewardItem& reward)
    : Fluent(game.engine), resdata(reward), game_(game), frame_(add<Sprite>(kFrames[0])) {
    if (const Kind* kind = kindOf(reward)) {
        frame_.show(frameFor(*kind, reward.count));
        add<Sprite>(kind->picture).scaled(kind->scale);
        // Coins are as bright as their number.
        add<Sprite>("xiaotouxiang-kuang_an.png").at(0, -33);
        listen();
    } else {
        addThing();
    }
    count_ = &add<Label>("x" + std::to_string(reward.count), 20)
                  .tinted({225, 232, 190})
                  .outlined(2, {29, 23, 11})
                  .anchored(1, 0.5f)
                  .shrunkTo(84)
                  .at(41, -33);
}

// Below 0.75 the labels are enlarged to make up for it: at 0.5 the factor is 0.75 / 0.5 = 1.5, and
// the amount's width limit falls to 84 / 1.5 = 56, so that it takes up no more of the icon. From
// 0.75 up the factor is 1. The name is treated likewise if it exists, so call withName first.
KingResItem& KingResItem::scaled(float scale) {
    constexpr float kLeast = 0.75f;
    // What grows in from nothing ends at its full size.
    const float larger = scale > 0 ? std::max(1.0f, kLeast / scale) : 1;
    count_->shrunkTo(84 / larger).setScale(larger);
    if (name_) name_->shrunkTo(kNameWidth / larger).setScale(larger);
    return Fluent::scaled(scale);
}

void KingResItem::addThing() {
    const Rules& rules = game_.rules;
    const std::string& kind = resdata.kind;
    const int id = resdata.id;
    const bool known = kind == "card" || kind == "hun"   ? rules.card.data().contains(id)
                       : kind == "skill" || kind == "sm" ? rules.skill.data().contains(id)
                       : kind == "equp" || kind == "em"  ? rules.equp.data().contains(id)
                       : kind == "token"                 ? id >= 1 && id <= TokenRules::kMaxLvl
                                                         : false;
    // Checked before the lookups by id below. An unknown kind or id is logged and leaves just the
    // lowest frame and the amount.
    if (!known) {
        log::warning("unknown reward ", kind, " ", id);
        return;
    }
    // A token returns early and so keeps the lowest frame behind it.
    if (kind == "token") {
        add<LingpaiItem>(game_, LingpaiItem::MEDAL_BTN, id, [this, id](IconEvent event) {
            if (event == IconEvent::show)
                LingpaiItem::showMedal(game_, *game_.engine.scene(), id).above(zorder::kPopup);
        }).scaled(0.8f);
        return;
    }
    frame_.setVisible(false);
    if (kind == "card" || kind == "hun") {
        const SharedCard card = shared(rules.card.info(rules.card.base(id), &game_.force));
        auto& icon = add<CardItem>(game_, CARD_FORCE_LITTLE, card, [this, card](CardItem::Event event, const Touch&) {
            if (event == CardItem::Event::showcard)
                game_.engine.scene()->add<ShowCardInfoLayer>(game_, *card).above(zorder::kPopup);
        });
        if (kind == "hun") icon.setHun();
    } else if (kind == "skill" || kind == "sm") {
        const SkillInfo skill = rules.skill.info(rules.skill.base(id));
        auto& icon = add<SkillItem>(game_, SKILL_STORE, skill, opens<ShowFuMoInfoLayer>(game_, zorder::kPopup, skill));
        icon.scaled(0.44f);
        if (kind == "sm") icon.setHun();
    } else {
        const EqupInfo equp = rules.equp.info(rules.equp.base(id));
        auto& icon =
            add<EquipmentItem>(game_, EQUP_LITTLE, equp, opens<ShowEquipInfoLayer>(game_, zorder::kPopup, equp));
        icon.scaled(1.1f);
        if (kind == "em") icon.setHun();
    }
}

void KingResItem::listen() {
    TouchListener touch;
    // What lies beneath gets the touch too. A finger that has moved 5 or more along either axis
    // opens nothing, so scrolling a list doesn't bring up the popup.
    touch.swallow = false;
    touch.ended = [this](const Touch& at) {
        constexpr float kTap = 5;
        if (std::abs(at.moved().x) < kTap && std::abs(at.moved().y) < kTap)
            game_.engine.scene()->add<ResourceInfo>(game_, resdata).above(zorder::kPopup);
    };
    frame_.setTouch(std::move(touch));
}

// Goes by the kind alone and doesn't check that the id exists.
bool KingResItem::hasName(const RewardItem& reward) {
    return namesOf(reward.kind);
}

// Leaves name_ null for kinds without names. The text's key is the kind's prefix with the id, and
// shards set the name they find into a second text. The label stands at -98 / 2 - 14 = -63.
KingResItem& KingResItem::withName() {
    const std::string& kind = resdata.kind;
    if (const char* names = namesOf(kind)) {
        const std::string name = game_.texts.getLanguage(join(names, resdata.id));
        const bool isShards = kind == "hun" || kind == "sm" || kind == "em";
        name_ = &add<Label>(isShards ? game_.texts.getLanguage("suipianming", {{"name", name}}) : name, 18)
                     .tinted(kFontColor)
                     .shrunkTo(kNameWidth)
                     .at(0, -kWidth / 2 - 14);
    }
    return *this;
}

KingResItem& KingResItem::tagged(const std::string& words) {
    // On the upper edge, where no face is, and as short as it can be: the rarity stands there, too.
    auto& ribbon = add<NineSlice>("fb_zhanlidi.png").anchored(1, 0.5f).at(52, 37);
    auto& label = ribbon.add<Label>(words, 18).tinted({120, 230, 150}).shrunkTo(70);
    // The ribbon is sized by its words before its centre is taken: a label 40 wide makes it 48 by
    // 26. Its right edge stays at 52, so it grows to the left.
    label.at(ribbon.sized(label.size().width + 8, 26).box().center());
    return *this;
}

}  // namespace shanhe
