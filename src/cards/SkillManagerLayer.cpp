/*
 * Fills the screen with three panels about one skill: its present state on the left, advice and
 * recommended cards in the middle, and the next step with its price on the right. Both
 * constructors end in build(), but only the first listens for changes of the force. A cid above 0
 * marks the skill as owned and decides whether the price panel offers to make or to raise it.
 * After either step skill_ is replaced first, and then the left and right panels are rebuilt from
 * it; the middle one is drawn once.
 */
#include "cards/SkillManagerLayer.h"

#include "cards/Badges.h"
#include "cards/Costs.h"
#include "cards/Shine.h"
#include "core/Events.h"
#include "core/Game.h"
#include "core/Sounds.h"
#include "net/ServerLink.h"
#include "nodes/TableView.h"
#include "player/CostCheck.h"
#include "player/Force.h"
#include "player/TipLogic.h"
#include "rules/Display.h"
#include "rules/Rules.h"
#include "ui/Backdrop.h"
#include "ui/Features.h"
#include "ui/MoreHint.h"
#include "ui/Shelf.h"
#include "ui/Ui.h"
#include "widgets/CardItem.h"
#include "widgets/RedDot.h"
#include "widgets/ShowCardInfoLayer.h"
#include "widgets/SkillItem.h"
#include "widgets/Sources.h"

namespace shanhe {
namespace {

constexpr Size kPanel{304, 490};
// Panels are 304 wide and stand 312 apart, which leaves a gap of 8 between neighbours.
constexpr float kMiddle = kPanel.width / 2, kStep = 312;
constexpr Color kCyan{0, 205, 236}, kName{243, 210, 79}, kGain{25, 206, 58};
// These areas are in the summary panel's own coordinates and are lit by levelUp(). They have to
// move along with what showSummary() places: kLevelRow, for one, runs from 346 to 378, around the
// level's line at 362.
constexpr Rect kIconArea{16, 312, 100, 100}, kLevelRow{124, 346, 172, 32}, kPowerRow{124, 314, 172, 32},
    kTextArea{8, 142, 288, 140};

std::string_view className(int klass) {
    constexpr std::array<std::string_view, 4> kNames{"wuli", "fashu", "xianzhi", "fuzhu"};
    return ranked(kNames, klass);
}

// The value starts 6 past the measured width of its caption, so captions of different lengths
// never run into it.
void addValue(Node& panel, const std::string& caption, const std::string& value, Color color, Vec2 at) {
    auto& name = panel.add<Label>(caption + ":", 20).tinted(kFontColor).anchored(0, 0.5f).at(at);
    panel.add<Label>(value, 20).tinted(color).anchored(0, 0.5f).at(at + Vec2{name.size().width + 6, 0});
}

/// A band from edge to edge sets words apart, and leaves them all its width.
void addBand(Node& panel, float top, float height) {
    // The scale is the wanted size divided by the picture's side: the width of 304 - 18 = 286
    // needs 71.5, and a height of 104 needs 26. The anchor is at the top edge, so `top` is where
    // the band begins and it reaches downwards.
    constexpr float kPicture = 4, kEdge = 9;
    panel.add<Sprite>("white.png")
        .tinted(kBlack)
        .faded(0.4f)
        .anchored(0.5f, 1)
        .scaled((kPanel.width - 2 * kEdge) / kPicture, height / kPicture)
        .at(kMiddle, top);
}

void addHeading(Node& panel, const std::string& words, float y) {
    panel.add<Sprite>("main_pop_light.png").scaled(0.5f, 0.7f).at(kMiddle, y);
    panel.add<Label>(words, 20).tinted(kFontColor).outlined(1, kBlack).at(kMiddle, y);
}

}  // namespace

// The panels are built before listening starts, so becomeOwned() finds them in place.
SkillManagerLayer::SkillManagerLayer(Game& game, const SkillInfo& skill, Callback callback)
    : Layer(game), skill_(skill), callback_(std::move(callback)), follows_(true), news_(game.bus) {
    build();
    news_.on(event::kForceChanged, [this](const Value&) { becomeOwned(); });
}

// No listener is set here, so a change of the force does not redraw the record's figures. follows_
// is false, which also makes levelUp() take its shorter way.
SkillManagerLayer::SkillManagerLayer(Game& game, const LayerArgs& args)
    : Layer(game),
      skill_(game.rules.skill.info(SkillRecord::from(args.data), &game.force)),
      callback_(args.callback),
      follows_(false),
      news_(game.bus) {
    build();
}

void SkillManagerLayer::build() {
    named("skillManager");
    blocking();
    game.engine.sound.play(game.sounds.sfx("QieHuan"));
    addBackdrop(*this, "bg_lacquer.png");
    add<ColorLayer>(Color{10, 6, 6, 90});

    add<Sprite>("main_pop_light.png").at(center().x, screen().height - 34);
    add<Label>(text(className(skill_.klass)) + "." + text(join("skill_name_", skill_.id)), 28)
        .tinted(kFontColor)
        .outlined(1, kBlack)
        .at(center().x, screen().height - 34);
    addBackButton(game, *this).named("closeSkill").onTap([this] {
        if (callback_) callback_(DELETE);
    });
    add<Button>(game, Plate::other, text("huoqutujing"))
        .at(center().x, center().y - 282)
        .named("sources")
        .onTap([this] { openSources(); });
    showSummary();
    showAnalysis();
    showPreview();
    // A skill not yet owned opens with its sources at once, over the panels that were just built.
    if (skill_.cid <= 0) openSources();
}

// Column -1 is the left panel, 0 the middle and 1 the right; they are placed around the screen's
// centre, so column -1 sits 312 to the left of it.
Node& SkillManagerLayer::addPanel(const std::string& title, int column) {
    auto& panel = add<NineSlice>("main_pop.png", kPanel);
    panel.at(center() + Vec2{kStep * static_cast<float>(column), 8});
    panel.add<Sprite>("main_pop_light.png").scaled(0.56f, 0.8f).at(kMiddle, 454);
    panel.add<Label>(title, 22).tinted(kFontColor).outlined(1, kBlack).shrunkTo(250).at(kMiddle, 454);
    return panel;
}

// The level is passed apart from skill_ because the preview describes the next level while the
// summary describes the present one. `top` is the middle of the heading; the band starts 17 above
// it and the text hangs down from 18 below it.
void SkillManagerLayer::addDescription(Node& panel, const std::string& heading, int lvl, float top) const {
    addBand(panel, top + 17, 104);
    panel.add<Label>(heading, 21).tinted(kName).anchored(0, 0.5f).shrunkTo(270).at(18, top);
    panel.add<Label>(game.rules.skill.skillDesc(lvl, skill_.id, game.texts), 18)
        .tinted(kFontColor)
        .wrapped(270)
        .anchored(0, 1)
        .at(18, top - 18);
}

void SkillManagerLayer::showSummary() {
    // The panel is replaced as a whole, so anything added to the old one, such as a running shine,
    // goes with it.
    if (summary_) summary_->remove();
    summary_ = &addPanel(text("jinengxms"), -1);
    summary_->add<SkillItem>(game, SKILL_LITTLE, skill_).scaled(0.78f).at(kIconArea.center());
    const NamedColor rare = rarity(skill_.xiyoudu);
    addValue(*summary_, text("xiyoudu"), text(rare.name), rare.color, {130, 394});
    addValue(*summary_, text("dengji"), std::to_string(skill_.lvl), kCyan, {130, 362});
    addValue(*summary_, text("zhanli"), std::to_string(skill_.zhanli), kCyan, {130, 330});
    addDescription(*summary_, text(join("skill_name_", skill_.id)) + std::to_string(skill_.lvl), skill_.lvl, 271);

    constexpr Vec2 kWearer{84, 84}, kWearerName{144, 84};
    addHeading(*summary_, text("peidaikapai"), 160);
    // The wearer is looked up only if the skill names a card and that card is among the player's
    // own. In all other cases an empty place is shown and the method ends here.
    if (skill_.ccid <= 0 || !game.force.get_my_card_by_cid(skill_.ccid)) {
        summary_->add<Sprite>("force_place.png").at(kWearer);
        summary_->add<Label>(text("weipeidai"), 20).tinted(kFontColor).faded(0.7f).anchored(0, 0.5f).at(kWearerName);
        return;
    }
    const CardInfo card = game.force.getCardInfoByCID(skill_.ccid);
    // The wearer's icon is there to be looked at only, so its touch is turned off.
    summary_->add<CardItem>(game, CARD_FORCE_LITTLE, shared(card)).at(kWearer).block->setTouchEnabled(false);
    summary_->add<Label>(text(join("card_name_", card.id)), 22).tinted(kName).anchored(0, 0.5f).at(kWearerName);
}

// Nothing here depends on the level, only on the skill's id, so build() draws this panel once and
// no pointer to it is kept.
void SkillManagerLayer::showAnalysis() {
    constexpr Size kPlace{140, 136};
    Node& panel = addPanel(text("jinengfenxi"), 0);
    constexpr float kTop = 432, kHeight = 84;
    addBand(panel, kTop, kHeight);
    panel.add<Label>(text(join("skill_how_", skill_.id)), 18)
        .tinted(kFontColor)
        .boxed({268, kHeight - 10}, Align::center)
        .spaced(3)
        .at(kMiddle, kTop - kHeight / 2);
    addHeading(panel, text("tuijiankapai"), 324);

    // The shelf's callbacks hold this list by reference, so it has to live as long as the table
    // does.
    const std::vector<int>& cards = game.rules.skill.conf(skill_.id).peidai;
    // The view is 280 by 272 and shows two rows of two cards; longer lists scroll.
    auto& list = panel.add<TableView>(Size{2 * kPlace.width, 2 * kPlace.height}).at(kMiddle, 164).named("recommended");
    showShelf(list, {.perRow = 2,
                     .place = kPlace,
                     .count = [&cards] { return cards.size(); },
                     .add =
                         [this, &cards](Node& row, std::size_t item, Vec2 middle) {
                             addRecommended(row, cards[item], middle + Vec2{0, 12});
                         }});
    list.reloadData();
    addMoreHint(list);
}

void SkillManagerLayer::addRecommended(Node& row, int id, Vec2 place) {
    // The card is made from the rules' base record, so it does not show how far the player's own
    // copy has come.
    const CardInfo card = game.rules.card.info(game.rules.card.base(id));
    row.add<CardItem>(game, CARD_FORCE_LITTLE, shared(card),
                      [this, card](CardItem::Event event, const Touch&) {
                          if (event == CardItem::Event::showcard) ownScene().add<ShowCardInfoLayer>(game, card);
                      })
        .at(place);
    row.add<Label>(text(join("card_name_", id)), 19).tinted(kFontColor).at(place - Vec2{0, 64});
}

void SkillManagerLayer::showPreview() {
    if (preview_) preview_->remove();
    const bool owned = skill_.cid > 0;
    // The player's own skill is what grows, whatever figures an event tells.
    const SkillInfo skill = owned ? game.force.getSkillInfoByCID(skill_.cid) : skill_;
    // The limit decides the panel's form. Below it an owned skill of level 7 shows "7 → 8" and the
    // text for level 8; at the limit it shows its own level's text. An unowned skill is described
    // at the level it already carries in skill_.
    const bool highest = skill.lvl >= SkillRules::getlimitlvl();
    preview_ = &addPanel(text(highest ? "manjishuxing" : owned ? "shengjiyulan" : "hechengyulan"), 1);
    const std::string name = text(join("skill_name_", skill.id));
    const int lvl = owned && !highest ? skill.lvl + 1 : skill.lvl;
    addValue(*preview_, text("zhanli"), std::to_string(skill.zhanli), kCyan, {18, 412});
    addValue(*preview_, text("dengji"),
             highest ? text("yimanji") : text("xji", {{"lvl", owned ? join(skill.lvl, " → ", lvl) : join(lvl)}}), kCyan,
             {18, 382});
    addDescription(*preview_, name + std::to_string(lvl), lvl, 346);
    // The order of these returns matters: an unowned skill ends with the price of making it, and a
    // finished one gets no gain, price or button. Only then is a next level worked out.
    if (!owned) return addPrice(*preview_, game.rules.skill.calhecheng(skill.id));
    if (highest) return;
    // The gain is the power in the rules' record for the next level less the present power: 520
    // against 480 gives +40.
    const int gain = game.rules.skill.info(game.rules.skill.baselvl(skill.id, lvl)).zhanli - skill.zhanli;
    preview_->add<Label>(join("+", gain), 20).tinted(kGain).anchored(0, 0.5f).at(150, 412);
    addPrice(*preview_, game.rules.skill.calshengji(skill.id, skill.lvl));
}

void SkillManagerLayer::addPrice(Node& panel, const CostList& costs) {
    const bool owned = skill_.cid > 0;
    addHeading(panel, text(owned ? "shengjixiaohao" : "hechengxiaohao"), 232);
    addCosts(game, panel, costs, {kMiddle, 170});
    // Universal shards raise a skill, but make none.
    if (owned) addUniversalLine(*this, panel, costs, {kMiddle, 96}, 270);

    auto& button = panel.add<Button>(game, plateLook(Plate::main));
    button.titled(text(owned ? "shengji" : "hecheng")).at(kMiddle, 50);
    // The button stays disabled while the costs are not met, and for good once an event's page has
    // raised its skill.
    button.setEnabled(!hasRaised_ && isenough(costs, game.user, game.force, game.rules, owned).ok);
    if (!owned) {
        button.named("compose").onTap([this] { compose(*this, "force#skillhecheng", skill_.id); });
        return;
    }
    // The costs are captured by copy, because the tap comes long after the list passed to
    // addPrice() is gone. levelUp() runs only when confirmShards() calls back.
    button.named("levelUp").onTap([this, costs] { confirmShards(*this, costs, [this] { levelUp(); }); });
    // The dot needs all three: a page that has not raised its skill, a tip flag for this skill,
    // and the feature being open.
    const auto waits = [this] {
        return !hasRaised_ && game.tips.hasflag("H", "SKILL", "SHENGJI", twoDigits(skill_.id)) &&
               checkOpenFunc(*this, "store_skill", true);
    };
    button.add<RedDot>(game, waits).scaled(0.28f).at(button.size().width - 10, 48);
}

void SkillManagerLayer::becomeOwned() {
    // Once the skill is owned, later changes of the force are ignored here; levelUp() brings the
    // new figures itself.
    if (skill_.cid > 0) return;
    // The search goes by id, since a skill not yet owned has no cid to look for. If none is found,
    // skill_ stays and the panels are still redrawn.
    const auto own =
        std::ranges::find(game.force.getallskills(), skill_.id, [](const auto& one) { return one.second.id; });
    if (own != game.force.getallskills().end()) skill_ = game.rules.skill.info(own->second, &game.force);
    // Shards may have come, too.
    showSummary();
    showPreview();
}

void SkillManagerLayer::openSources() {
    generateGetResLayer(game, *this, {.kind = Wanted::Kind::skill, .id = skill_.id}).above(zorder::kPopup);
}

void SkillManagerLayer::levelUp() {
    askOnce("force#skillshengji", Value::map({{"cid", skill_.cid}}), [this](const Reply& reply) {
        // An event's page keeps the record it was given. It notes the raise and redraws the
        // preview, where addPrice() then finds hasRaised_ set and disables the button.
        if (!follows_) {
            hasRaised_ = true;
            return showPreview();
        }
        // Without an updated record there is nothing to show, so the screen stays as it is.
        if (!reply || !reply.data().has("updateskill")) return;
        // The new record has to be in skill_ before the panels are redrawn. The shine comes last
        // because showSummary() replaces the panel on which it plays.
        skill_ = game.rules.skill.info(SkillRecord::from(reply.data()["updateskill"]), &game.force);
        showSummary();
        showPreview();
        // The frames start 0.3 s apart: the icon at 0, the level at 0.3, the power at 0.6 and the
        // text at 0.9.
        shineInTurn(*summary_, {{kIconArea, 0.8s, "shengxing_kuang.png"},
                                {kLevelRow},
                                {kPowerRow},
                                {kTextArea, 1s, "shengji_kuang2.png"}});
    });
}

}  // namespace shanhe
