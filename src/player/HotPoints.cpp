/*
 * Answers whether the button of a given name should show a mark, by looking the name up in three
 * constant tables. request tries kFlagged first, for names that one flag and perhaps one feature
 * lock decide; then kAnyOf, whose entries call request again for other names; then kRows, whose
 * functions can also weigh cards, skills, equipment, the tutorial or the local hour. A name in two
 * tables would be settled by the first of them. Nothing is kept between calls: an answer is worked
 * out anew from the objects that HotPoints refers to, which must outlive it.
 */
#include "player/HotPoints.h"

#include <algorithm>
#include <ctime>
#include <initializer_list>
#include <stdexcept>
#include <string>

#include "core/Numbers.h"
#include "player/FeatureLock.h"
#include "player/Force.h"
#include "player/TipLogic.h"
#include "player/Tutorial.h"
#include "player/User.h"
#include "rules/Rules.h"

namespace shanhe {
namespace {

/// A flag that begins so, while the feature is open if one is named.
struct Flagged {
    std::string_view key;
    const char* flag;
    // Left empty where no lock applies; isOpen takes an empty name as open.
    std::string_view feature{};
    /// The whole flag: another one begins with it.
    bool exact = false;
};

// Keys that end in "_xin" look for flags under "X:", the rest under "H:". A flag is matched as a
// beginning, so "huodong" with "H:ACTIVITY" also lights up for "H:ACTIVITY:YUEKA". The LIAN10
// entries are exact, since "LIAN10" is also how "LIAN10S" begins and would answer for both.
constexpr Flagged kFlagged[] = {
    {"duizhan", "H:PVP", "pvp_train"},
    {"fuben", "H:FUBEN"},
    {"fuben_xin", "X:FUBEN"},
    {"clfuben", "H:CLFUBEN"},
    {"clfuben_xin", "X:CLFUBEN"},
    {"juntuan_xin", "X:BANGPAI", "bangpai_open"},
    {"paihangbang", "H:RANK"},
    {"qiyu", "H:QIYU"},
    {"store_xin", "X:STORE"},
    {"kaifu", "H:KAIFULIBAO"},
    {"shouchong", "H:SHOUCHONG"},
    {"huodong", "H:ACTIVITY"},
    {"huodong_xin", "X:ACTIVITY"},
    {"xianshihuodong", "H:XIANSHIACTIVITY"},
    {"xianshihuodong_xin", "X:XIANSHIACTIVITY"},
    {"duiwu", "H:FORCE"},
    {"zhugongji", "H:HEROSKILL"},
    {"tili", "H:QIYU:TILI"},
    {"zhengshou", "H:QIYU:ZHENGSHOU"},
    {"tianti", "H:QIYU:TT", "tt_open"},
    {"tianti_xin", "X:QIYU:TT", "tt_open"},
    {"yunyou", "H:QIYU:YUNYOU", "qiyu_yunyou"},
    {"huarongdao", "H:QIYU:YUANZHENG", "qiyu_yuanzheng"},
    {"huarongdao_xin", "X:QIYU:YUANZHENG", "qiyu_yuanzheng"},
    {"sangumaolu", "H:STORE:FREE"},
    {"jinnangmiaoji", "H:STORE:SFREE", "store_skill"},
    {"guoshiwushuang", "H:STORE:HUNLINGREQ"},
    {"guoshiwushuang_xin", "X:STORE:HUNXIA"},
    {"updateHeroSkill", "H:FORCE:HERO", "skill_hero"},
    {"updateEqup", "H:FORCE:EQUP", "equp_open"},
    {"updateMedal", "H:FORCE:GUOSHIWUSHUANG"},
    {"updateCard", "H:FORCE:KACAO"},
    {"updateSkill", "H:FORCE:SKILL", "store_skill"},
    {"armyShenqing", "H:BANGPAI:SHENQING"},
    {"armyFuBen_xin", "X:BANGPAI:FUBEN", "bangpai_fuben"},
    {"armyHero", "H:BANGPAI:HERO"},
    {"armyHero_xin", "X:BANGPAI:HERO"},
    {"vipreq", "H:VIP"},
    {"task", "H:TASK"},
    {"task_xin", "X:TASK"},
    {"maintask", "H:MAINTASK"},
    {"maintask_xin", "X:MAINTASK"},
    {"dialytask", "H:TASK:DIALYTASK"},
    {"dialytask_xin", "X:TASK:DIALYTASK"},
    {"medaltask", "H:TASK:MEDALTASK"},
    {"mail", "H:MAIL"},
    {"pvp_train", "H:PVP:PVPTRAIN", "pvp_train"},
    {"pvp_train_xin", "X:PVP:PVPTRAIN", "pvp_train"},
    {"pvp_rank", "H:PVP:PVPRANK", "pvp_rank"},
    {"pvp_store", "H:PVP:PVPSCORE", "pvp_final"},
    {"yueka", "H:ACTIVITY:YUEKA"},
    {"dengjilibao", "H:ACTIVITY:DENGJILIBAO"},
    {"chengzhangjihua", "H:ACTIVITY:CHENGZHANGJIHUA"},
    {"chengzhangjihua_xin", "X:ACTIVITY:CHENGZHANGJIHUA"},
    {"haohuacheckin", "H:ACTIVITY:HAOHUACHECKIN"},
    {"friendtask", "H:ACTIVITY:FRIENDTASK"},
    {"ladderRank", "H:QIYU:TT:TOPRANKBONUS", "tt_open"},
    {"yueqian", "H:ACTIVITY:YUEQIAN"},
    {"xinleichong", "H:XIANSHIACTIVITY:XINLEICHONG"},
    {"leichong", "H:XIANSHIACTIVITY:LEICHONG"},
    {"zhou6chong", "H:XIANSHIACTIVITY:ZHOU6CHONG"},
    {"zhou7chong", "H:XIANSHIACTIVITY:ZHOU7CHONG"},
    {"yuekaleichong", "H:XIANSHIACTIVITY:YUEKALEICHONG"},
    {"danrichong", "H:XIANSHIACTIVITY:DANRICHONG"},
    {"jierichong", "H:XIANSHIACTIVITY:JIERICHONG"},
    {"leixiao", "H:XIANSHIACTIVITY:LEIXIAO"},
    {"lian10", "H:XIANSHIACTIVITY:LIAN10", {}, true},
    {"lian10s", "H:XIANSHIACTIVITY:LIAN10S", {}, true},
    {"zhengshoudouble", "H:XIANSHIACTIVITY:ZHENGSHOUDOUBLE"},
    {"yuanzhengdouble", "H:XIANSHIACTIVITY:YUANZHENGDOUBLE"},
    {"ttdouble", "H:XIANSHIACTIVITY:TTDOUBLE"},
    {"rankdouble", "H:XIANSHIACTIVITY:RANKDOUBLE"},
    {"yunyoudouble", "H:XIANSHIACTIVITY:YUNYOUDOUBLE"},
    {"ltbcard", "H:XIANSHIACTIVITY:LTBCARD"},
    {"ltbskill", "H:XIANSHIACTIVITY:LTBSKILL"},
    {"leichong_xin", "X:XIANSHIACTIVITY:LEICHONG"},
    {"xinleichong_xin", "X:XIANSHIACTIVITY:XINLEICHONG"},
    {"zhou6chong_xin", "X:XIANSHIACTIVITY:ZHOU6CHONG"},
    {"zhou7chong_xin", "X:XIANSHIACTIVITY:ZHOU7CHONG"},
    {"yuekaleichong_xin", "X:XIANSHIACTIVITY:YUEKALEICHONG"},
    {"danrichong_xin", "X:XIANSHIACTIVITY:DANRICHONG"},
    {"jierichong_xin", "X:XIANSHIACTIVITY:JIERICHONG"},
    {"leixiao_xin", "X:XIANSHIACTIVITY:LEIXIAO"},
    {"lian10_xin", "X:XIANSHIACTIVITY:LIAN10", {}, true},
    {"lian10s_xin", "X:XIANSHIACTIVITY:LIAN10S", {}, true},
    {"zhengshoudouble_xin", "X:XIANSHIACTIVITY:ZHENGSHOUDOUBLE"},
    {"yuanzhengdouble_xin", "X:XIANSHIACTIVITY:YUANZHENGDOUBLE"},
    {"ttdouble_xin", "X:XIANSHIACTIVITY:TTDOUBLE"},
    {"rankdouble_xin", "X:XIANSHIACTIVITY:RANKDOUBLE"},
    {"yunyoudouble_xin", "X:XIANSHIACTIVITY:YUNYOUDOUBLE"},
    {"ltbcard_xin", "X:XIANSHIACTIVITY:LTBCARD"},
    {"ltbskill_xin", "X:XIANSHIACTIVITY:LTBSKILL"},
    {"chat", "H:CHAT"},
    {"medalUpdate_xin", "X:MEDAL:UPDATE"},
    {"duihuan_xin", "X:DUIHUANSHANGDIAN"},
    {"jingjiDH_xin", "X:DUIHUANSHANGDIAN:PVPHALLSHOP"},
    {"tiantiDH_xin", "X:DUIHUANSHANGDIAN:TTSHOP"},
    {"juntuanDH_xin", "X:DUIHUANSHANGDIAN:BANGPAISHOP"},
    {"yuanzhengDH_xin", "X:DUIHUANSHANGDIAN:YUANZHENGSHOP"},
};

// A key that holds when one of several others does, provided its own feature is open. The names in
// others are keys of these tables, not flags.
struct AnyOf {
    std::string_view key;
    std::initializer_list<std::string_view> others;
    std::string_view feature{};
};

// Each listed name goes back through request, so it must be a key of one of the three tables and
// must not lead back to its own entry, or the recursion wouldn't end. A misspelt name compiles and
// throws only once the search gets to it, as the search stops at the first name that holds.
const AnyOf kAnyOf[] = {
    {"duizhan_xin", {"pvp_train_xin", "pvp_rank_xin", "pvp_store_xin"}},
    {"fuben_all", {"fuben", "clfuben"}},
    {"juntuan", {"armyShenqing", "armyFight", "armyFuBen", "armyHero"}, "bangpai_open"},
    {"qiyu_xin", {"tianti_xin", "yunyou_xin", "huarongdao_xin"}},
    {"store", {"sangumaolu", "jinnangmiaoji", "guoshiwushuang"}},
    {"lajiantou", {"duiwu", "kapai", "jineng", "zhugongji", "zhuangbei"}},
    {"lajiantou_xin", {"zhugongji_xin", "kapai_xin", "jineng_xin"}},
};

// Pads to at least two digits: 7 gives "07", while 12 and 103 stay as they are.
std::string twoDigits(int id) {
    return (id < 10 ? "0" : "") + std::to_string(id);
}

using Points = const HotPoints&;

// Binds a key to a function of its own. Plain function pointers allow a constexpr table, so the
// lambdas in it can't capture and get everything through their argument.
struct Row {
    std::string_view key;
    bool (*holds)(Points);
};

bool flagged(Points points, const char* flag, int id) {
    return points.tips.hasflag(flag, twoDigits(id));
}

/// Whether something of a collection has a flag, and wasn't seen already.
template <typename Collection>
bool some(Points points, const Collection& collection, const char* seen, const char* flag) {
    // One item must meet both tests: a flagged item that was seen doesn't hide another that is
    // flagged and unseen. An empty collection gives false.
    return std::ranges::any_of(collection, [&](const auto& item) {
        return flagged(points, flag, item.id) && !flagged(points, seen, item.id);
    });
}

// Two flags can make a card count. SHENGJI needs the card_shengji feature and a level below what
// the user's level allows: with highest at 20, a card at 19 can count by it and one at 20 can't.
// SHENGXING needs neither. A card flagged under "L:CARD" is passed over for both.
bool cardToRaise(Points points) {
    const bool levelsOpen = points.isOpen("card_shengji");
    const int highest = points.rules.card.maxlvl(points.user.lvl);
    return std::ranges::any_of(points.force.get_collec_card_info(), [&](const CardInfo& card) {
        return !flagged(points, "L:CARD", card.id) &&
               ((levelsOpen && card.lvl < highest && flagged(points, "H:CARD:SHENGJI", card.id)) ||
                flagged(points, "H:CARD:SHENGXING", card.id));
    });
}

// Narrows a local copy of the skills to those that the rules call hero skills, so the force's own
// collection isn't touched.
bool newLordSkill(Points points) {
    auto skills = points.force.get_collec_skill_info();
    std::erase_if(skills, [&](const SkillInfo& skill) { return !points.rules.skill.isheroskill(skill.id); });
    return some(points, skills, "L:HEROSKILL", "X:HEROSKILL");
}

// Needs the feature open and one slot of YUNYOU_DUAN whose hour "e" has come and whose own row
// number is flagged. With "e" at 14, row 2 can count from 14:00 local time until midnight, by the
// flag with "02"; at 13:59 it can't.
bool travelsBack(Points points) {
    if (!points.isOpen("qiyu_yunyou")) return false;
    const int hour = localDate(points.user.ostime()).tm_hour;
    bool found = false;
    points.rules.constant["YUNYOU_DUAN"].each([&](const ink::Value::Key& row, const ink::Value& slot) {
        found =
            found || (hour >= slot["e"].toInt() && flagged(points, "X:QIYU:YUNYOU", static_cast<int>(row.number())));
    });
    return found;
}

// True on the given weekdays from the begin hour up to, but not including, the end hour: with 9
// and 21, 20:59 is in and 21:00 is out. The two strings name constants that hold the hours. Both
// bounds are tested against the hour of one day, so a window that runs past midnight can't be
// expressed.
bool inHours(Points points, std::initializer_list<int> weekdays, const char* begin, const char* end) {
    const std::tm now = localDate(points.user.ostime());
    const Constants& constant = points.rules.constant;
    // tm_wday counts from 0 for Sunday, so {5, 6} means Friday and Saturday.
    return std::ranges::find(weekdays, now.tm_wday) != weekdays.end() && now.tm_hour >= constant.integer(begin) &&
           now.tm_hour < constant.integer(end);
}

/// What takes more than flags.
constexpr Row kRows[] = {
    {"kapai", cardToRaise},
    {"kapai_xin", [](Points points) { return some(points, points.force.get_collec_card_info(), "L:CARD", "X:CARD"); }},
    {"jineng",
     [](Points points) { return some(points, points.force.get_collec_skill_info(), "L:SKILL", "H:SKILL:SHENGJI"); }},
    {"jineng_xin",
     [](Points points) { return some(points, points.force.get_collec_skill_info(), "L:SKILL", "X:SKILL"); }},
    {"zhugongji_xin", newLordSkill},
    {"zhuangbei",
     [](Points points) { return some(points, points.force.get_collec_equp_info(), "L:EQUP", "H:EQUP:SHENGXING"); }},
    {"zhuangbei_xin",
     [](Points points) { return some(points, points.force.get_collec_equp_info(), "L:EQUP", "X:EQUP"); }},
    {"jyfuben_xin",
     [](Points points) {
         // An absent tutorial entry becomes -1 and fails the test; 0 already passes.
         return points.tips.hasflag("X:FUBEN:JYFUBEN") && points.tutorial.get("fuben_2_2").value_or(-1) >= 0;
     }},
    {"yunyou_xin", travelsBack},
    {"armyFight", [](Points) { return false; }},
    {"armyFuBen",
     [](Points points) {
         return (points.tips.hasflag("H:BANGPAI:FUBEN") || points.tips.hasflag("H:BANGPAI:PREF")) &&
                points.isOpen("bangpai_fuben");
     }},
    {"pvp_rank_xin",
     [](Points points) {
         return points.tips.hasflag("X:PVP:PVPRANK") && points.isOpen("pvp_rank") &&
                inHours(points, {5, 6}, "PVPRANK_BEGIN", "PVPRANK_END");
     }},
    {"pvp_store_xin",
     [](Points points) {
         return points.tips.hasflag("X:PVP:PVPSCORE") && points.isOpen("pvp_final") &&
                inHours(points, {0}, "PVPSCORE_BEGIN", "PVPSCORE_END");
     }},
};

}  // namespace

// The empty name is answered before lockOf is asked, which lets table entries without a feature
// take the same path as the others.
bool HotPoints::isOpen(std::string_view feature) const {
    return feature.empty() || lockOf(feature, user, rules, switches).open;
}

bool HotPoints::request(std::string_view key) const {
    const auto named = [key](const auto& row) { return row.key == key; };
    if (const auto row = std::ranges::find_if(kFlagged, named); row != std::end(kFlagged)) {
        return (row->exact ? tips.haskey(row->flag) : tips.hasflag(row->flag)) && isOpen(row->feature);
    }
    if (const auto row = std::ranges::find_if(kAnyOf, named); row != std::end(kAnyOf)) {
        // The lock comes first: while bangpai_open is shut, "juntuan" is false and none of its
        // names is looked up.
        return isOpen(row->feature) &&
               std::ranges::any_of(row->others, [this](std::string_view other) { return request(other); });
    }
    if (const auto row = std::ranges::find_if(kRows, named); row != std::end(kRows)) return row->holds(*this);
    // A nested name from kAnyOf can end here too, and then the error tells that name, not the one
    // first asked for.
    throw std::out_of_range("没有对应的红点" + std::string(key));
}

}  // namespace shanhe
