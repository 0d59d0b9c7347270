/*
 * Shows the equipment as a grid of kinds by kingdoms, with a panel about the chosen piece beside
 * it. The scene keeps only the chosen id; chosen() looks the piece up again, so the panel can
 * follow changes in the player's force. Choosing a piece or a change in the force rebuilds both
 * the grid and the panel. The panel offers to compose the piece or raise its star, and when no
 * price is left shows it in splendour instead. A successful reply for the piece still chosen
 * redraws the panel with a celebration.
 */
#include "cards/EquipmentScene.h"

#include "cards/Badges.h"
#include "cards/Costs.h"
#include "cards/Shine.h"
#include "core/Events.h"
#include "core/Game.h"
#include "net/ServerLink.h"
#include "player/CostCheck.h"
#include "player/Force.h"
#include "player/Sorting.h"
#include "player/TipLogic.h"
#include "rules/Rules.h"
#include "ui/Features.h"
#include "ui/Frames.h"
#include "ui/Life.h"
#include "ui/Ui.h"
#include "widgets/EquipmentItem.h"
#include "widgets/KingResItem.h"
#include "widgets/RedDot.h"

namespace shanhe {
namespace {

constexpr Size kCell{162, 116};
constexpr float kBoardFromMiddle = -140, kRows = 4;
constexpr Size kInfo{298, 486};
constexpr float kMiddle = kInfo.width / 2;
constexpr Color kCyan{0, 205, 236}, kName{243, 210, 79};
// Indexed by pos - 1, so a piece's pos must be 1 to 3.
constexpr std::array kNameColors{Color{249, 238, 94}, Color{254, 153, 50}, Color{65, 213, 226}};
constexpr Vec2 kIcon{66, 408};
// The first two frame the star line at 405 and the power line at 373, so they must move along with
// those.
constexpr Rect kStarRow{118, 390, 168, 30}, kPowerRow{118, 358, 168, 30}, kTextArea{10, 212, 278, 100};

}  // namespace

EquipmentScene::EquipmentScene(Game& game, const Value&)
    : FeatureScene(game, "EquipmentScene",
                   {.help = "gl_zb", .sheets = {"zhuangbei_shengxing"}, .lessons = Lessons::none}),
      news_(game.bus) {}

void EquipmentScene::layOut() {
    addHeads();
    board_ = &add<Group>().at(center().x + kBoardFromMiddle, center().y - 54);
    // The first piece in the rules is chosen at the start, so their table must not be empty. This
    // goes before reloadEqup, which frames the chosen piece.
    chosen_ = game.rules.equp.data().begin()->first;
    reloadEqup();
    showEqupInfo(chosen());
    news_.on(event::kForceChanged, [this](const Value&) {
        reloadEqup();
        showEqupInfo(chosen());
    });
}

// Falls back to the base record when the player has none of his own, so an unowned piece can be
// shown too.
EqupInfo EquipmentScene::chosen() const {
    const EqupRecord* own = game.force.get_my_equp_by_id(chosen_);
    return game.rules.equp.info(own ? *own : game.rules.equp.base(chosen_), &game.force);
}

void EquipmentScene::addHeads() {
    // The same point as board_ in layOut; the heads line up with the pieces only while both agree.
    const Vec2 board{center().x + kBoardFromMiddle, center().y - 54};
    add<NineSlice>("panel_plate.png", Size{3 * kCell.width + 70, kRows * kCell.height + 54}).at(board + Vec2{-24, 18});
    for (int column = -1; const char* key : {"wuqi", "hujia", "bingshu"}) {
        add<Label>(text(key), 24)
            .tinted(kNameColors[static_cast<std::size_t>(column + 1)])
            .outlined(1, kBlack)
            .at(board + Vec2{kCell.width * static_cast<float>(column), kRows * kCell.height / 2 + 18});
        ++column;
    }
    // Rows go down from 1.5 cells above the middle: 174, 58, -58 and -174.
    for (int row = 0; const char* key : {"wei", "shu", "wu2", "qun"}) {
        add<Label>(text(key), 28)
            .tinted(kFontColor)
            .outlined(1, kBlack)
            .at(board + Vec2{-1.5f * kCell.width - 22, kCell.height * (1.5f - static_cast<float>(row))});
        ++row;
    }
}

void EquipmentScene::reloadEqup() {
    board_->removeChildren();
    for (const EqupInfo& equp : game.force.get_collec_equp_info()) {
        // pos 1 to 3 gives x of -162, 0 and 162, and profession 1 to 4 gives y from 174 down to
        // -174, which matches the heads.
        addPiece(equp, {kCell.width * static_cast<float>(equp.pos - 2),
                        kCell.height * (2.5f - static_cast<float>(equp.profession))});
    }
}

void EquipmentScene::addPiece(const EqupInfo& equp, Vec2 place) {
    // The icon sits 12 above the cell's middle to leave room for the name below it.
    const Vec2 middle = place + Vec2{0, 12};
    if (equp.id == chosen_) board_->add<NineSlice>("shengji_kuang2.png", Size{132, 114}).at(place).named("chosen");
    board_
        ->add<EquipmentItem>(game, EQUP_LITTLE, equp,
                             [this, equp](IconEvent event) {
                                 if (event == IconEvent::show) choose(equp);
                             })
        .at(middle);
    if (equp.cid <= 0) board_->add<NineSlice>("zhezhao_kapai.png", Size{86, 86}).at(middle).above(2);
    const HotSigns hot(game.tips, game.user, game.rules, game.switches);
    addBadge(*board_, middle + Vec2{40, 36}, hot.isHotEquipment(equp.id), isNew(game, "EQUP", equp.id));
    board_->add<Label>(text(join("equp_name_", equp.id)), 19)
        .tinted(kNameColors[static_cast<std::size_t>(equp.pos - 1)])
        .outlined(1, kBlack)
        .shrunkTo(kCell.width - 12)
        .at(place - Vec2{0, 44});
}

void EquipmentScene::choose(const EqupInfo& equp) {
    // Set before the grid is rebuilt, since addPiece compares with it to place the frame. equp is
    // the tapped icon's own copy and goes with that icon, so the delayed call captures only the
    // scene.
    chosen_ = equp.id;
    showEqupInfo(equp);
    tellSeen(game, "EQUP", equp.id, "user#lockequp");
    // The icon that was tapped is still under way in its own callback.
    after(0s, [this] { reloadEqup(); });
}

// Builds the panel anew each time. The celebration is for a step that has just succeeded, so
// ordinary redraws leave it out.
void EquipmentScene::showEqupInfo(const EqupInfo& equp, bool celebrates) {
    if (info_) info_->remove();
    info_ = &add<Group>().sized(kInfo).at(center().x + 262, center().y - 48).named("equipmentInfo");
    info_->add<EquipmentItem>(game, EQUP_LITTLE, equp).at(kIcon);
    const auto value = [this](const char* caption, const std::string& words, float y) {
        info_->add<Label>(text(caption) + ":", 20).tinted(kFontColor).anchored(0, 0.5f).at(124, y);
        info_->add<Label>(words, 20).tinted(kCyan).anchored(0, 0.5f).at(182, y);
    };
    value("leibie", text(join("zhuangbei", equp.pos)), 437);
    value("xingji", std::to_string(equp.star) + text("xing"), 405);
    value("zhanli", std::to_string(equp.zhanli), 373);
    info_->add<Sprite>("main_pop_light.png").scaled(0.56f, 0.7f).at(kMiddle, 330);
    info_->add<Label>(text("zhuangbeixms"), 20).tinted(kFontColor).outlined(1, kBlack).at(kMiddle, 330);
    info_->add<Label>(text(join("equp_name_", equp.id)) + std::to_string(equp.star), 21)
        .tinted(kName)
        .anchored(0, 0.5f)
        .at(24, 294);
    info_->add<Label>(game.rules.equp.getEqpDesc(equp.star, equp.id, game.texts), 18)
        .tinted(kFontColor)
        .wrapped(254)
        .anchored(0, 1)
        .at(24, 276);
    // At -2 the board lies behind everything else, with -1 left free for the rays of addGlory.
    info_->add<NineSlice>("main_pop.png", kInfo).anchored(0, 0).above(-2);
    if (!addAction(equp)) addGlory(equp);
    if (!celebrates) return;
    playOnce(*info_, {"zhuangbei_shengxing", 25, 0.06s}, kIcon);
    shineInTurn(*info_, {{kStarRow}, {kPowerRow}, {kTextArea, 1s, "shengji_kuang2.png"}}, 1s);
}

/// At its highest star a piece asks for nothing more, and is shown in its splendour.
void EquipmentScene::addGlory(const EqupInfo& equp) {
    constexpr Vec2 kStand{kMiddle, 128};
    auto& rays = info_->add<Sprite>("reveal_rays.png").tinted({255, 190, 90}).glowing().at(kStand).above(-1);
    rays.scaled(0.78f).faded(0.8f).run(forever(rotateBy(40s, 360)));
    auto& piece = info_->add<EquipmentItem>(game, EQUP_LITTLE, equp).at(kStand).scaled(1.3f);
    hover(piece, 5, 1.6s);
    info_->add<Label>(text("zhuangbeimanxing"), 20).tinted(kName).outlined(1, kBlack).at(kMiddle, 38);
}

// Returns false before adding anything when there is no price, which leaves the lower half free
// for addGlory.
bool EquipmentScene::addAction(const EqupInfo& equp) {
    const bool owned = equp.cid > 0;
    const auto& rules = game.rules.equp;
    const CostList costs = owned ? rules.calstar(equp.id, equp.star) : rules.calhecheng(equp.id);
    if (costs.empty()) return false;
    for (const RewardItem& price : costs) {
        // Each kind has its place, whatever else the price asks for.
        const float x = price.kind == "em" ? -64.0f : price.kind == "coin" ? 64.0f : 0.0f;
        // Around the middle at 149, "em" stands at 85, "coin" at 213 and any other kind at 149.
        addCost(game, *info_, price, {kMiddle + x, 168});
    }
    const char* request = owned ? "force#equpshengxing" : "force#equphecheng";
    auto& button = info_->add<Button>(game, plateLook(Plate::main));
    button.titled(text(owned ? "shengxing" : "hecheng")).at(kMiddle, 54).named("grow");
    button.onTap([this, request, id = equp.id] { grow(request, id); });
    // Whether a star can be paid is up to the server.
    button.setEnabled(owned || isenough(costs, game.user, game.force, game.rules).ok);
    // The flag is tested first, so checkOpenFunc is asked only for a piece that has something
    // waiting.
    const auto waits = [this, id = equp.id] {
        return game.tips.hasflag("H", "EQUP", "SHENGXING", twoDigits(id)) && checkOpenFunc(*this, "equp_open", true);
    };
    button.add<RedDot>(game, waits).scaled(0.28f).at(button.size().width - 10, 48);
    return true;
}

void EquipmentScene::grow(const char* request, int id) {
    askOnce(request, Value::map({{"id", id}}), [this](const Reply& reply) {
        // The player may look at another piece by now.
        if (reply && reply.data()["ok"] && reply.data()["id"].toInt() == chosen_) showEqupInfo(chosen(), true);
    });
}

}  // namespace shanhe
