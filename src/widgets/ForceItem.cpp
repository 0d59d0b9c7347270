/*
 * Lays out a sheet for one team from a Force and a ForceView. The constructor settles the team
 * number first, then builds the lord's column, the medals and the card grid, reading the Force
 * there and keeping no reference to it. Two of those steps leave flags behind: addLord notes
 * armour for addName, and addMedals notes medals for onPlates. The grid's rows are filled through
 * a callback, which works from the stored cards, view and game.
 */
#include "widgets/ForceItem.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "nodes/TableView.h"
#include "player/Force.h"
#include "player/Sorting.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "ui/Ui.h"
#include "widgets/Avatar.h"
#include "widgets/CardItem.h"
#include "widgets/CardPicture.h"
#include "widgets/EquipmentItem.h"
#include "widgets/MedalItem.h"
#include "widgets/Opens.h"
#include "widgets/ShowCardInfoLayer.h"
#include "widgets/ShowEquipInfoLayer.h"
#include "widgets/ShowFuMoInfoLayer.h"
#include "widgets/SkillItem.h"

namespace shanhe {
namespace {

constexpr int kPerRow = 5;
constexpr Size kRow{550, 110};
constexpr float kStep = 111;

// A `teamno` other than 0 wins over `battack`; 0 stands for "not named".
int teamOf(const Force& force, const ForceView& view) {
    if (view.teamno) return view.teamno;
    return view.battack ? force.getAttackTeamNO() : force.getDefTeamNO();
}

}  // namespace

// Members are set in the order of the header, so view_ is ready when teamOf reads it; the
// parameter has been moved from by then.
ForceItem::ForceItem(Game& game, const Force& force, ForceView view)
    : Fluent(game.engine),
      heroNode(add<Group>().at(-480, -60)),
      game_(game),
      view_(std::move(view)),
      team_(teamOf(force, view_)) {
    named("force");
    addLord(force);
    addMedals(force);
    addCards(force);
}

// Call it once, and after the sheet has a parent, whose width centres it: another call would add
// two more plates and lift a grid without medals by 35 again.
ForceItem& ForceItem::onPlates(float middle) {
    constexpr float kScale = 0.885f, kAside = 38, kMiddle = 60, kHeight = 425;
    for (const auto& [x, width] : {std::pair{-336.0f, 338.0f}, {132.0f, 574.0f}})
        add<NineSlice>("panel_plate.png", Size{width, kHeight}).at(x, kMiddle).above(-1);
    // The lord's column reaches from his uppermost skill to his last figure.
    constexpr float kColumnMiddle = 137;
    // This sets the height outright, to 60 - 137 = -77, so a lift from addName lasts only if
    // addName is called afterwards.
    heroNode.at(heroNode.position().x, kMiddle - kColumnMiddle);
    // Without medals over them the heroes stand in the plate's middle.
    if (Node* cards = child("cards"); !hasMedals_) cards->setPosition(cards->position() + Vec2{0, 35});
    // The plates sit 60 above the origin, which scaling turns into 53.1; taking that off puts
    // their middle at `middle`.
    return scaled(kScale).at(parent()->size().width / 2 + kAside, middle - kMiddle * kScale);
}

void ForceItem::addName(const std::string& name) {
    // Where armour fills that place, it stands below his figures.
    if (hasArmour_) heroNode.setPosition(heroNode.position() + Vec2{0, 12});
    // The middle piece of equipment lies at (143, 108), so the place at 98 is free only without
    // armour; -68 is below the last figure, which stands at -34.
    heroNode.add<Label>(game_.texts.getLanguage("nicheng") + "：" + name, 19)
        .tinted({255, 222, 140})
        .shrunkTo(240)
        .at(140, hasArmour_ ? -68 : 98);
}

void ForceItem::addLord(const Force& force) {
    constexpr Vec2 kEqups[] = {{56, 162}, {143, 108}, {225, 162}}, kSkills[] = {{55, 238}, {142, 292}, {224, 238}};
    const auto& medals = force.getTeamMedal(team_);
    // Empty medal slots hold 0 and are passed over before the lookup. One cup of rank 1 or lower
    // is enough for the champion's frame and title.
    const bool isChampion = std::ranges::any_of(medals, [&](int cid) {
        if (cid == 0) return false;
        const MedalRecord& medal = force.getMedalInfoByCID(cid);
        return medal.id == MedalItem::kCup && cupRank(game_, medal.lvl) <= 1;
    });
    addPortrait(isChampion);

    constexpr Color kCyan{0, 205, 236}, kYellow{255, 198, 0};
    addValue("duiwu_wenzi1", view_.lvl, kCyan, 46);
    // `hp` is tested for being set, not for being above 0, so a given health of 0 is shown as 0.
    addValue("duiwu_wenzi2", view_.hp ? *view_.hp : force.get_team_hero_blood(view_.lvl, team_), kCyan, 6);
    addValue("duiwu_wenzi3", force.get_team_zhanli(view_.lvl, team_), kYellow, -34);

    hasArmour_ = force.getTeamEqup(team_).at(1) != 0;
    // One slot number serves the equipment, the skills and both tables of places. A cid of 0 is an
    // empty slot and gets no icon.
    for (std::size_t slot = 0; slot < std::size(kEqups); ++slot) {
        if (const int cid = force.getTeamEqup(team_).at(slot)) {
            const EqupInfo equp = force.getEqupInfoByCID(cid);
            heroNode
                .add<EquipmentItem>(game_, EQUP_LITTLE, equp, opens<ShowEquipInfoLayer>(game_, zorder::kPopup, equp))
                .scaled(0.7f)
                .at(kEqups[slot]);
        }
        if (const int cid = force.getTeamHeroSkill(team_).at(slot)) {
            const SkillInfo skill = force.getSkillInfoByCID(cid);
            heroNode.add<SkillItem>(game_, SKILL_HERO, skill, opens<ShowFuMoInfoLayer>(game_, zorder::kToast, skill))
                .scaled(0.28f)
                .at(kSkills[slot]);
        }
    }
}

void ForceItem::addPortrait(bool champion) {
    const int card = avatarCard(game_.rules, view_.hero)->id;
    constexpr Vec2 kLord{140, 200}, kTitle{140, 235};
    heroNode.add<CardPicture>("zc_touxiangkuangkoutu.png", "card_bg.png", card, game_.rules.card.art(card).avatarClip)
        .at(kLord);
    for (const char* frame :
         {"force_hero_1.png", champion ? "force_hero_2.png" : "force_hero_3.png", "force_hero_4.png"})
        heroNode.add<Sprite>(frame).scaled(0.5f).at(kLord);
    if (!champion) return;
    heroNode.add<Sprite>("chuanshou_1.png").scaled(0.5f).at(kTitle);
    heroNode.add<Sprite>(game_.texts.getPicNameByLang("chuanshou_2")).scaled(0.5f).at(kTitle);
}

// Caption and number hang on the plate and use its coordinates, hence half its height. The number
// is anchored at its left edge, so a longer one grows away from the caption.
void ForceItem::addValue(const char* caption, int value, Color color, float y) {
    auto& plate = heroNode.add<Sprite>("force_cnt_bg.png").at(140, y);
    const float middle = plate.size().height / 2;
    plate.add<Sprite>(game_.texts.getPicNameByLang(caption)).scaled(0.5f).at(46, middle);
    plate.add<Label>(std::to_string(value), 20).tinted(color).anchored(0, 0.5f).at(96, middle);
}

void ForceItem::addMedals(const Force& force) {
    constexpr float kRight = 360, kBeside = 80, kTop = 210;
    constexpr int kOrder = 105;
    std::vector<MedalRecord> medals;
    for (const int cid : force.getTeamMedal(team_)) {
        if (cid) medals.push_back(force.getMedalInfoByCID(cid));
    }
    hasMedals_ = !medals.empty();
    // Cups come first; the stable partition keeps the team's order within both groups.
    std::ranges::stable_partition(medals, [](const MedalRecord& medal) { return medal.id == MedalItem::kCup; });
    // The row ends at a fixed right edge: three medals start at 360 - 80 * 2 = 200 and stand at
    // 200, 280 and 360.
    float x = kRight - kBeside * static_cast<float>(medals.size() - 1);
    for (const MedalRecord& medal : medals) {
        add<MedalItem>(game_, medal,
                       [this, medal](IconEvent event) {
                           if (event == IconEvent::show)
                               MedalItem::showMedal(game_, *game_.engine.scene(), medal).setOrder(kOrder);
                       })
            .scaled(0.55f)
            .at(x, kTop);
        x += kBeside;
    }
}

// The cards are gathered and ranked before the grid loads, because addRow picks them from
// inteamcards_ by position.
void ForceItem::addCards(const Force& force) {
    constexpr int kRowsInView = 3;
    for (const int cid : force.getTeamCard(team_)) {
        if (cid) inteamcards_.push_back(force.getTeamCardInfoByCID(team_, cid));
    }
    inteamcards_ = globalRankCardsForce(std::move(inteamcards_));
    // Rounds up to full rows, but shows three at least: 11 cards need (11 + 4) / 5 = 3 rows, 16
    // need 4.
    const int rows = std::max(kRowsInView, (static_cast<int>(inteamcards_.size()) + kPerRow - 1) / kPerRow);

    auto& grid = add<TableView>(Size{kRow.width, 350}).anchored(0, 0).at(-140, -160).named("cards");
    grid.setBounceEnabled(false);
    grid.cellSize(kRow).cellCount([rows] { return rows; }).onCell([this](Group& cell, int row) { addRow(cell, row); });
    grid.reloadData();
}

void ForceItem::addRow(Node& cell, int row) {
    // Emptied first, so that filling a cell again doesn't stack new places on the old ones.
    cell.removeChildren();
    for (int column = 0; column < kPerRow; ++column) {
        // Rows count from 1 here and columns from 0: row 2, column 3 is place 5 + 3 + 1 = 9, the
        // card at index 8. Places past the last card are free up to TEAM_CARDS_CNT; beyond that
        // the group stays empty.
        const int number = (row - 1) * kPerRow + column + 1;
        auto& place = cell.add<Group>().at(50 + kStep * static_cast<float>(column), 55);
        if (number <= static_cast<int>(inteamcards_.size())) {
            addCard(place, inteamcards_[static_cast<std::size_t>(number - 1)]);
        } else if (number <= game_.rules.constant.integer("TEAM_CARDS_CNT")) {
            addFreePlace(place, number);
        }
    }
}

void ForceItem::addCard(Node& place, const CardInfo& card) {
    place.add<CardItem>(game_, CARD_FORCE_LITTLE, shared(card), [this, card](CardItem::Event event, const Touch&) {
        if (event != CardItem::Event::showcard) return;
        game_.engine.scene()->add<ShowCardInfoLayer>(game_, card).setOrder(zorder::kPopup);
    });
    if (std::ranges::find(view_.deadcids, card.cid) != view_.deadcids.end()) {
        auto& veil = place.add<Sprite>("force_fallen.png");
        veil.add<Label>(game_.texts.getLanguage("yizhenwang"), 20).tinted({197, 212, 235}).at(veil.box().center());
    }
    if (view_.byijian) {
        // Starts unseen, brightens for 0.3 s, fades for 0.8 s and then removes itself. Nothing
        // switches `byijian` off, so a row that is filled again flashes again.
        place.add<Sprite>("force_flash.png")
            .glowing()
            .faded(0)
            .run(sequence({fadeIn(0.3s), fadeOut(0.8s), removeSelf()}));
    }
}

void ForceItem::addFreePlace(Node& place, int number) {
    const std::vector<int> levels = game_.rules.userconf.getcardlock();
    const auto at = static_cast<std::size_t>(number - 1);
    // Place n has its level in entry n - 1: if entry 6 is 20, place 7 is locked at level 19 and
    // open at 20. Places past the table's end count as open, and the size test must stand before
    // the access. The level compared is the player's own, so other teams show no locks.
    const bool locked = view_.bself && at < levels.size() && game_.user.lvl < levels[at];
    place.add<Sprite>(locked ? "force_add.png" : "force_place.png");
    if (!locked) return;
    place.add<Sprite>("icon_lock.png").at(0, 12).scaled(0.9f);
    place.add<Label>(game_.texts.getLanguage("xjijiesuo", {{"lvl", levels[at]}}), 15)
        .tinted(kFontColor)
        .shrunkTo(84)
        .at(0, -26);
}

}  // namespace shanhe
