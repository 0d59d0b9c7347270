/*
 * Shows a popup of seven rows, filled from a fixed table of options in which the caller picks a
 * list by name. The constructor looks the list up once, and the table view builds its rows from
 * it. A tap on a row with an option reports that option's value and picture and then closes the
 * popup; a tap on a spare row just closes it.
 */
#include "widgets/CardRankLayer.h"

#include <map>
#include <vector>

#include "core/Game.h"
#include "nodes/TableView.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr Size kBox{360, 470};
// The same for every list. The longest, "prof" and "classes", fill all seven; an eighth entry
// would get no row, so a longer list needs a higher count here.
constexpr int kRows = 7;

// `title` is a text key, looked up when the row is built. `image` isn't drawn here, but handed to
// the callback as it is.
struct Option {
    const char* title;
    Value value;
    const char* image;
};

// The lists and the empty fallback are static and constant, so the reference outlives any popup.
// The row buttons rely on that, since they keep pointers to the options.
const std::vector<Option>& optionsOf(std::string_view ranktype) {
    // Values aren't positions: "lanse" is 3 in "color" and in "color3" alike, though it is the
    // second entry of the latter. A shortened list has to keep the numbers of the full one.
    static const std::map<std::string_view, std::vector<Option>> lists{
        {"rank",
         {{"gongjijiangxu", CardRankLayer::attackDown, "rank_gongjijiang.png"},
          {"huodeshijian", CardRankLayer::getTime, "rank_huodeshijian.png"},
          {"qianghuadengji", CardRankLayer::strongLvl, "rank_kapaiming.png"},
          {"xiyoudu", CardRankLayer::notMuch, "rank_xiyoudu.png"},
          {"xueliangjiangxu", CardRankLayer::bloodDown, "rank_xueliangjiang.png"},
          {"lingdaolijiangxu", CardRankLayer::leaderCnt, "rank_lingdaolijiang.png"}}},
        {"rankScroll",
         {{"huodeshijian", CardRankLayer::getTime, "rank_huodeshijian.png"},
          {"qianghuadengji", CardRankLayer::strongLvl, "rank_kapaiming.png"},
          {"xiyoudu", CardRankLayer::notMuch, "rank_xiyoudu.png"}}},
        {"rankEqp",
         {{"huodeshijian", CardRankLayer::getTime, "rank_huodeshijian.png"},
          {"qianghuadengji", CardRankLayer::strongLvl, "rank_kapaiming.png"},
          {"xiyoudu", CardRankLayer::notMuch, "rank_xiyoudu.png"}}},
        {"rankMotel",
         {{"suoyouzhonglei", {}, "rank_suoyouzhonglei.png"},
          {"wuqizb", CardRankLayer::wq, "rank_wuqi.png"},
          {"dunjia", CardRankLayer::kj, "rank_hujia.png"},
          {"shipin", CardRankLayer::sp, "rank_shipin.png"}}},
        {"prof",
         {{"quanzhongzu", {}, "rank_quanzhongzu.png"},
          {"shen", 1, "rank_shen.png"},
          {"mo", 2, "rank_mo.png"},
          {"xian", 3, "rank_xian.png"},
          {"yao", 4, "rank_yao.png"},
          {"renzu", 5, "rank_ren.png"},
          {"gui", 6, "rank_gui.png"}}},
        {"select",
         {{"quanxingji", {}, "rank_quanxingji.png"},
          {"yixing", 1, "rank_yixing.png"},
          {"erxing", 2, "rank_erxing.png"},
          {"sanxing", 3, "rank_sanxing.png"},
          {"sixing", 4, "rank_sixingji.png"},
          {"wuxing", 5, "rank_wuxing.png"}}},
        {"select3",
         {{"quanxingji", {}, "rank_quanxingji.png"},
          {"sanxing", 3, "rank_sanxing.png"},
          {"sixing", 4, "rank_sixingji.png"},
          {"wuxing", 5, "rank_wuxing.png"}}},
        {"color",
         {{"quanpinzhi", {}, "rank_quanpinzhi.png"},
          {"baise", 1, "rank_baise.png"},
          {"lvse", 2, "rank_lvse.png"},
          {"lanse", 3, "rank_lanse.png"},
          {"zise", 4, "rank_zise.png"},
          {"chengse", 5, "rank_chengse.png"}}},
        {"color3",
         {{"quanpinzhi", {}, "rank_quanpinzhi.png"},
          {"lanse", 3, "rank_lanse.png"},
          {"zise", 4, "rank_zise.png"},
          {"chengse", 5, "rank_chengse.png"}}},
        {"select3s",
         {{"shaixuan", {}, "rank_shaixuan.png"},
          {"lanse", 3, "rank_lanse.png"},
          {"zise", 4, "rank_zise.png"},
          {"chengse", 5, "rank_chengse.png"},
          {"yifumo", "yifumo", "rank_yifumo.png"},
          {"weifumo", "weifumo", "rank_weifumo.png"}}},
        {"select3shc",
         {{"shaixuan", {}, "rank_shaixuan.png"},
          {"lanse", 3, "rank_lanse.png"},
          {"zise", 4, "rank_zise.png"},
          {"chengse", 5, "rank_chengse.png"}}},
        {"classes",
         {{"quanleibie", {}, "rank_quanleibie.png"},
          {"wuli", 1, "rank_wuli.png"},
          {"fashu", 2, "rank_fashu.png"},
          {"fuzhu", 3, "rank_fuzhu.png"},
          {"xianzhi", 4, "rank_yizhi.png"},
          {"qishu", 5, "rank_qishu.png"},
          {"fangyu", 6, "rank_fangyu.png"}}},
    };
    static const std::vector<Option> none;
    const auto found = lists.find(ranktype);
    return found == lists.end() ? none : found->second;
}

}  // namespace

CardRankLayer::CardRankLayer(Game& game, std::string_view ranktype, Callback callback) : Popup(game, kBox) {
    named("cardRank");
    const Size area{kBox.width - 40, kBox.height - 40};
    auto& list = box.add<TableView>(area).at(box.box().center());
    list.setBounceEnabled(false);
    // 430 / 7 gives rows of about 61, of which the button leaves 6 free.
    const Size row{area.width, area.height / kRows};
    list.cellSize(row).cellCount([] { return kRows; });
    // `&options` binds to the static list itself and not to a copy. The callback moves in here,
    // and each button then gets its own copy.
    list.onCell([this, row, &options = optionsOf(ranktype), callback = std::move(callback)](Group& cell, int index) {
        // Rows count from 1. With the three entries of "rankScroll", row 3 gives place 2, the last
        // option, and row 4 gives place 3, which has none.
        const auto place = static_cast<std::size_t>(index - 1);
        // Rows past the end are there to be seen, and close the list as any other.
        const Option* option = place < options.size() ? &options[place] : nullptr;
        auto& bar =
            cell.add<Button>(this->game, ButtonLook{.normal = "panel_plate.png", .size = {row.width, row.height - 6}});
        if (option) bar.titled(text(option->title), 22);
        // The choice is reported before the popup closes. An empty callback is allowed and
        // skipped.
        bar.at(cell.box().center()).named(join("option", index)).onTap([this, option, callback] {
            if (option && callback) callback(option->value, option->image);
            deleteSelf();
        });
    });
    list.reloadData();
}

}  // namespace shanhe
