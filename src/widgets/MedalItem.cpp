/*
 * Draws a medal in its ring, with the ladder cup as a special case, and words its name and its
 * condition. MedalItem picks the pictures from the record's id and level, and getDesc asks the
 * medal rules for the next threshold. MedalInfo combines both in a box, where level 0 means not
 * yet earned and turns the title plate and its colour.
 */
#include "widgets/MedalItem.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "rules/Rules.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

class MedalInfo : public InfoBox {
 public:
    MedalInfo(Game& game, const MedalRecord& medal) : InfoBox(game, kBox) {
        named("medalInfo");
        const bool earned = medal.lvl > 0;
        box.add<Sprite>("main_pop_light.png").at(175, 40).scaled(0.6f);
        box.add<Sprite>(earned ? "ghxz_1.png" : "ghxz_2.png").at(175, 98);
        box.add<Label>(text(join("xunzhang", medal.id)), 20)
            .tinted(earned ? kFontColor : Color{220, 220, 220})
            .at(175, 99);
        box.add<MedalItem>(game, medal).at(175, 170);
        box.add<Label>(MedalItem::getDesc(game, medal), 18).tinted(kFontColor).shrunkTo(kBox.width - 24).at(175, 40);
    }

 private:
    static constexpr Size kBox{350, 250};
};

}  // namespace

// Turns the count around, since levels rise with success and ranks fall. With a constant of 26,
// level 26 has rank 1 and level 20 has rank 7.
int cupRank(const Game& game, int lvl) {
    return game.rules.constant.integer("PVP_CUP_MAX_DUAN") - lvl + 1;
}

// The ring's level is held between 1 and 7: a medal not yet earned wears the first ring, and
// higher levels, which the cup can have, keep the seventh.
MedalItem::MedalItem(Game& game, const MedalRecord& medal, OnIcon callback)
    : Fluent(game.engine), frame_(add<Sprite>(join("xunzhang_lvl", std::clamp(medal.lvl, 1, 7), ".png"))) {
    add<Sprite>("xunzhang_23.png").above(-1);
    if (medal.id < kCup) {
        add<Sprite>(game.texts.getPicNameByLang(join("xunzhang_", medal.id)));
    } else if (medal.id == kCup) {
        addCup(game, medal.lvl);
    }
    answerPresses(game, *this, frame_, std::move(callback));
}

void MedalItem::addCup(Game& game, int lvl) {
    constexpr int kPerCup = 5;
    constexpr Vec2 kBoard{0, -48};
    // Who has won no cup yet stands at the bottom.
    const int rank = cupRank(game, std::max(lvl, 1));
    // Rank 1 has a cup to itself, and after it every five ranks share one: 2 to 6 give cup 2, 7 to
    // 11 give cup 3.
    const int cup = rank <= 1 ? 1 : (rank - 2) / kPerCup + 2;
    auto& place = add<Group>().scaled(0.5f).at(0, 6);
    place.add<Sprite>(join("jiangbei_", cup, ".png"));
    // The highest rank gets a picture on the board. The others are numbered from the one below it,
    // so rank 2 reads 1.
    if (rank <= 1) {
        place.add<Sprite>(game.texts.getPicNameByLang("chuanshou_2")).scaled(0.66f).at(kBoard);
    } else {
        const float left = rank - 1 > 10 ? 5 : 0;
        place.add<Label>(std::to_string(rank - 1), 20).tinted(kFontColor).scaled(2).at(kBoard - Vec2{left, 0});
    }
}

InfoBox& MedalItem::showMedal(Game& game, Node& parent, const MedalRecord& medal) {
    return parent.add<MedalInfo>(game, medal);
}

std::string MedalItem::getName(const Game& game, const MedalRecord& medal) {
    const std::string name = game.texts.getLanguage(join("xunzhang", medal.id));
    return medal.id == kCup ? name : join(name, medal.lvl);
}

std::string MedalItem::getDesc(const Game& game, const MedalRecord& medal) {
    const MedalRules& rules = game.rules.medal;
    const auto condition = [&](int count) {
        // The text's key is made from the id, as in xunzhang3desc, and the count fills its
        // placeholder.
        return game.texts.getLanguage(join("xunzhang", medal.id, "desc"), {{"count", count}});
    };
    // At the highest level there is no next threshold to ask for, so the last one is told, without
    // a heading.
    if (rules.ismax(medal.id, medal.lvl)) return condition(rules.shengjicost(medal.id).back());
    // From level 1 on the heading speaks of the next level, before that of getting the medal at
    // all.
    const char* kind = medal.lvl > 0 ? "shengjitiaojian" : "huoqutiaojian";
    return game.texts.getLanguage(kind) + ":" + condition(rules.nextlvl(medal.id, medal.lvl, medal.count).threshold);
}

}  // namespace shanhe
