/*
 * Turns the server's state into TravelTask values and answers what the chosen cards achieve. from
 * reads the raw tables; cards, met and conditions work from cids and the rule tables on every call
 * and store nothing, so they follow each change that the picker makes. The free functions at the
 * end draw the parts that the page, popup and picker have in common.
 */
#include "adventure/TravelTask.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "nodes/Clip.h"
#include "player/Force.h"
#include "rules/Rules.h"
#include "ui/Ui.h"
#include "widgets/KingResItem.h"

namespace shanhe {
namespace {

constexpr const char* kNames[] = {"chujirenwu", "zhongjirenwu", "gaojirenwu"};
// Indexed by a condition's kingdom number, 1 to 4; the empty first entry fills place 0.
constexpr const char* kKingdoms[] = {"", "wieguo", "shuguo", "wuguo", "qunxiong"};

std::vector<int> numbersFrom(const Value& list) {
    std::vector<int> numbers;
    list.each([&](auto&, const Value& number) { numbers.push_back(number.toInt()); });
    return numbers;
}

// Builds one sentence from whichever fields the condition has; a missing one becomes an empty
// string and drops out. A condition with just a zu of 2 and a count gets words for country and
// count, while jie, id and star stay empty.
std::string describe(const Texts& texts, const Value& condition) {
    const auto part = [&](const char* field, const char* key) {
        return condition.has(field) ? texts.getLanguage(key, {{field, condition[field]}}) : std::string();
    };
    const int id = condition["id"].toInt(), kingdom = condition["zu"].toInt();
    return texts.getLanguage("yunyoutaskdesc",
                             {{"jie", part("lvl", "xji")},
                              {"id", id ? texts.getLanguage(join("card_name_", id)) + "*1" : ""},
                              {"count", part("count", "xwei")},
                              {"country", kingdom > 0 && kingdom < 5 ? texts.getLanguage(kKingdoms[kingdom]) : ""},
                              {"star", part("star", "xxing")}});
}

}  // namespace

// The server's lists count from 1, as number does. Without a table of conditions the result is
// empty, otherwise it holds three tasks in order, on which callers rely when they use number - 1
// as an index.
std::vector<TravelTask> TravelTask::from(const Value& state) {
    std::vector<TravelTask> tasks;
    if (!state["conds"].isTable()) return tasks;
    for (int number = 1; number <= 3; ++number) {
        TravelTask task{.number = number,
                        .cids = numbersFrom(state["cids"][number]),
                        .conds = numbersFrom(state["conds"][number]),
                        .bonus = rewardsFrom(state["reqbonus"][number]),
                        .claimed = static_cast<bool>(state["isreq"][number]),
                        .claimable = static_cast<bool>(state["canreq"][number]),
                        .enabled = static_cast<bool>(state["enable"][number]),
                        .started = state["starttime"][number].integer(),
                        .published = state["yunyou_duan"][number]["s"].integer()};
        // Pads a short or missing list with zeros, the mark of an empty slot: {7} becomes {7, 0,
        // 0}. TravelLayer::start reads all three entries unchecked.
        task.cids.resize(3);
        tasks.push_back(std::move(task));
    }
    return tasks;
}

const char* TravelTask::name() const {
    return kNames[number - 1];
}

// Skips each cid that isn't among the player's cards, so the result can be shorter than cids and
// its positions needn't match the slots.
std::vector<CardInfo> TravelTask::cards(const Game& game) const {
    std::vector<CardInfo> cards;
    for (const int cid : cids) {
        if (game.force.get_my_card_by_cid(cid)) cards.push_back(game.force.getCardInfoByCID(cid));
    }
    return cards;
}

yunyouparser::Met TravelTask::met(const Game& game) const {
    return yunyouparser::count(conds, game.rules, cards(game));
}

// Each id in conds names a row of the rules, and a row may hold several conditions, so the result
// can be longer than conds. All conditions of a row are judged by the row's own t.
std::vector<TravelTask::Condition> TravelTask::conditions(const Game& game) const {
    const auto chosen = cards(game);
    std::vector<Condition> conditions;
    for (const int id : conds) {
        const Value& row = game.rules.table("yunyouconf")["conds"][id];
        row["conds"].each([&](auto&, const Value& condition) {
            conditions.push_back({.words = describe(game.texts, condition),
                                  .met = yunyouparser::parse(row["t"].toInt(), condition, chosen),
                                  .cardId = condition["id"].toInt()});
        });
    }
    return conditions;
}

// Draws the rewards in a row centred on middle and marks the earned ones: with 2 tiers earned, the
// first two get a ring. The ring is added before its reward, so it lies behind.
void addTiers(Game& game, Node& parent, const TravelTask& task, Vec2 middle, float step, float scale) {
    const std::size_t earned = task.met(game).tiers();
    Vec2 place = middle - Vec2{step * static_cast<float>(task.bonus.size() - 1) / 2, 0};
    for (std::size_t tier = 0; tier < task.bonus.size(); ++tier) {
        if (tier < earned) parent.add<Sprite>("jg_yuantiao.png").scaled(scale).at(place).named("earned");
        parent.add<KingResItem>(game, task.bonus[tier]).scaled(scale).at(place);
        place.x += step;
    }
}

void addCondition(Node& parent, const TravelTask::Condition& condition, Vec2 middle, float width) {
    constexpr Color kMet{0, 255, 0};
    auto& slip = parent.add<NineSlice>("adventure_wait.png", Size{width, 34}).at(middle);
    slip.add<Sprite>(condition.met ? "check_on.png" : "check_off.png").scaled(0.7f).at(20, 17);
    // The words start at 40 and may take width - 52, which leaves 12 free at the right: on a slip
    // of 188 they end by 176.
    slip.add<Label>(condition.words, 19)
        .tinted(condition.met ? kMet : kFontColor)
        .shrunkTo(width - 52)
        .anchored(0, 0.5f)
        .at(40, 17);
}

// Shows a strip of the picture, scaled to the full width and clipped to size. top is the share of
// its height hidden above the strip: if the scaled picture is 500 high, a top of 0.4 and a strip
// 188 high show what lies 200 to 388 below its upper edge. The frame stands out by 7 on each side.
void addPainting(Node& parent, Vec2 middle, Size size, float top) {
    parent.add<NineSlice>("paper_row.png", Size{size.width + 14, size.height + 14}).at(middle);
    auto& land = parent.add<Clip>(size).at(middle).add<Sprite>("paper_page.png");
    const float scale = size.width / land.size().width;
    land.scaled(scale).anchored(0.5f, 1).at(size.width / 2, size.height + top * scale * land.size().height);
}

}  // namespace shanhe
