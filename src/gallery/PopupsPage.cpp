/*
 * Opens the game's popups from a grid of buttons, and lets rich text be tried out on the page
 * itself. The popups are hung in the scene that runs at the tap, mostly raised to the popup order
 * so that they cover the gallery. Where a popup reports back, its answer is shown as a toast. The
 * data is made up here, so nothing needs to be won, bought or fought first.
 */
#include "base/Log.h"
#include "core/Game.h"
#include "gallery/Pages.h"
#include "scene/Engine.h"
#include "scene/Scene.h"
#include "ui/CountPicker.h"
#include "ui/Notices.h"
#include "ui/Progress.h"
#include "ui/Scene.h"
#include "ui/SubLayers.h"
#include "ui/TextLines.h"
#include "ui/Toast.h"
#include "ui/Ui.h"
#include "ways/FeaturePopup.h"
#include "ways/LevelUp.h"
#include "widgets/RewardPopup.h"
#include "widgets/RichLabel.h"
#include "widgets/Sources.h"

namespace shanhe {
namespace {

// Samples for the rich label: links with ids, colours, sizes, a bold part, a scaled picture, and a
// line whose brackets are no tag and are shown as written.
constexpr const char* kMarkup[] = {
    "[fontColor=F1D14F id=1]赵云[/fontColor]在[fontColor=11C0D9]长坂坡[/fontColor]七进七出，救回幼主。"
    "[image=icon_crown.png scale=0.8][/image]全军得赏[fontColor=FFC600 fontBold=1 fontSize=32]三千铜钱[/fontColor]！",
    "[fontSize=20]短句[/fontSize]",
    "军师[fontColor=F1D14F id=2]【诸葛亮】[/fontColor]说：今夜有东风。",
    "没有标记的一行，[括号]照原样显示。",
};

// Lays out a rich label with a frame behind it and three touchable words that change its width,
// change its text or play its reveal.
void addRichText(Node& page) {
    constexpr Vec2 kPlace{40, 190};
    // Added before the label so that it lies behind it.
    auto& frame = page.add<ColorLayer>(Color{10, 10, 10, 90});
    auto& label = page.add<RichLabel>(kMarkup[0], RichLabel::Look{.fontSize = 24, .color = kFontColor});
    auto& info = page.add<Label>("", 18).tinted(kFontColor).anchored(0, 0.5f).at(kPlace.x, 24).named("info");
    // The frame is not tied to the label, so this must be called after each change of text or
    // width. The frame hangs from its upper left corner at the label's position.
    const auto measure = [&frame, &label] { frame.sized(label.size()).anchored(0, 1).at(label.position()); };
    // The width is set before the first measuring, since it decides how many lines there are and
    // so how high the label is.
    label.wrapped(520).at(kPlace).onLink([&info](const std::string& id) { info.setText("link " + id); });
    measure();

    const std::pair<const char*, std::function<void()>> samples[] = {
        {"大小测试",
         [&label, &info, measure] {
             // Steps of ten: a draw of 10 gives 150, a draw of 50 gives 550.
             const int width = 50 + 10 * label.engine().random.between(10, 50);
             label.wrapped(static_cast<float>(width));
             measure();
             info.setText(join("setSize: ", width, "  TextSize: ", label.size().width, " x ", label.size().height));
         }},
        {"设置文字测试",
         [&label, measure, next = 0]() mutable {
             // The first sample is already on show, so the first tap brings the second; after the
             // fourth it starts again. The counter lives in the handler, which is why that is
             // mutable.
             next = (next + 1) % static_cast<int>(std::size(kMarkup));
             label.setText(kMarkup[next]);
             measure();
         }},
        {"动画测试", [&label] { label.reveal(); }},
    };
    float y = 170;
    for (const auto& [name, act] : samples) {
        auto& words = page.add<Label>(name, 24).tinted(kFontCyan).at(kPageSize.width - 110, y);
        TouchListener touch;
        // Shrinks the words as a sign of the touch, then returns true to claim it, so that its end
        // is reported here too.
        touch.began = [&words](const Touch&) { return words.scaled(0.9f), true; };
        // The action is copied into the handler, because the table it comes from is gone once this
        // function returns.
        touch.ended = [&words, act = act](const Touch& at) mutable {
            words.scaled(1);
            // Acts only if the finger is lifted over the words, so sliding off cancels. The scale
            // is restored first, and the test is made at full size.
            if (words.hit(at.place)) act();
        };
        words.touched(std::move(touch));
        y -= 50;
    }
}

/// The end of a battle, as the campaign's rooms tell it.
void showResult(Game& game, const char* layer) {
    // The popup is opened by its layer's name with an invented result. Both endings get the same
    // data, with five stars and a rise in experience from 1 to 6.
    Node& scene = *game.engine.scene();
    // The callback has to be handed over before the popup exists, so the two share this slot,
    // which is filled after opening. As long as it is empty, the callback removes nothing.
    const auto opened = std::make_shared<Ref<Node>>();
    const auto rewards =
        Value::list({Value::map({{"t", "coin"}, {"coin", 3000}}), Value::map({{"t", "kaquan"}, {"kaquan", 1}}),
                     Value::map({{"t", "hun"}, {"hun", Value::map({{"id", 44}, {"count", 10}})}})});
    const auto data =
        Value::map({{"from", "MissionScene"},
                    {"msgheader", "fubenroom"},
                    {"big", 3},
                    {"small", 2},
                    {"strConditionWin", Value::list({"取得战斗胜利", "主公生命不少于55%", "阵亡武将不多于1名"})},
                    {"star", 5},
                    {"lvl0", 1},
                    {"lvl1", 1},
                    {"exp0", 1},
                    {"exp1", 6},
                    {"bonus", rewards}});
    auto* popup =
        game.layers.open(game, layer, scene, {.data = data, .callback = [&game, opened](std::string_view event) {
                                                  // Shows the event's name, which tells what the popup
                                                  // reported, before the popup is removed.
                                                  showErrorWindow(*Scene::running(game), std::string(event));
                                                  if (*opened) (*opened)->remove();
                                              }});
    // Opening may yield nothing; then there is no popup to raise and the slot stays empty.
    if (!popup) return;
    popup->setOrder(zorder::kPopup);
    *opened = Ref<Node>(*popup);
}

}  // namespace

void fillPopups(Game& game, Node& page) {
    const auto scene = [&game]() -> Node& { return *game.engine.scene(); };
    // Makes a callback that shows the given words when a popup has finished. The words are copied,
    // as it may be called long after this function has returned.
    const auto done = [&game, scene](const std::string& words) {
        return [&game, scene, words] { showErrorWindow(*Scene::running(game), words); };
    };
    const RewardList rewards{
        {.kind = "coin", .count = 123456, .op = {}},      {.kind = "card", .id = 22, .count = 1, .op = {}},
        {.kind = "hun", .id = 1, .count = 30, .op = {}},  {.kind = "skill", .id = 5, .count = 1, .op = {}},
        {.kind = "token", .id = 3, .count = 2, .op = {}}, {.kind = "yuanbao", .count = 50, .op = {}}};
    // The openers are kept by the buttons, so they take copies of the rewards and of the local
    // helpers, and only the game by reference.
    const std::pair<const char*, std::function<void()>> samples[] = {
        {"获得奖励", [&game, rewards, done] { getRewardBigEffect(*Scene::running(game), rewards, done("领取完毕")); }},
        {"单个奖励", [&game, rewards] { getRewardBigEffect(game, {rewards[1]}); }},
        {"主公升级",
         [&game, scene, done] { globalLvlUpLayer(game, scene(), 7, 8, done("升级完毕")).above(zorder::kPopup); }},
        {"功能开启",
         [&game, scene] {
             globalPopOpenFunc(game, scene(), {"tt_open", "天梯对决已经开启，主公可前往一观。"}).above(zorder::kPopup);
         }},
        {"武将途径",
         [&game, scene] {
             generateGetResLayer(game, scene(), {Wanted::Kind::card, 44}).above(zorder::kPopup);
         }},
        {"铜钱途径", [&game, scene] { generateGetResLayer(game, scene(), {}).above(zorder::kPopup); }},
        {"选择数量",
         [&game, scene] {
             createMaxLayer(
                 *Scene::running(game),
                 [&game](std::optional<int> count) {
                     // No count means that the player cancelled; a chosen one is shown as a
                     // number.
                     showErrorWindow(*Scene::running(game), count ? join("选了 ", *count) : "取消");
                 },
                 scene().box().center(), 120);
         }},
        {"强化进度", [&game, scene, done] { showProgress(game, scene(), done("强化完毕")); }},
        {"战斗胜利", [&game] { showResult(game, "MissionSuccessLayer"); }},
        {"战斗失败", [&game] { showResult(game, "MissionFailLayer"); }},
        {"暂未开启", [&game] { createAssertExcept(game); }},
        {"关卡提示", [&game] { createFigitingTips(*Scene::running(game), 5, 3); }},
    };
    int place = 0;
    for (const auto& [name, open] : samples) {
        // Five to a row: place 11 is column 1 of row 2, hence x 270 and y 250.
        const float x = 100 + 170 * static_cast<float>(place % 5), y = 390 - 70 * static_cast<float>(place / 5);
        page.add<Button>(game, Plate::other, name).at(x, y).onTap(open);
        ++place;
    }
    // The fifteen characters at eight to a line make two lines, of eight and seven.
    newlineTTF(page, {.text = "逐行文字每行八个字，左边对齐。", .size = 18, .length = 8, .color = kFontColor})
        .setPosition({400, 275});
    addRichText(page);
}

}  // namespace shanhe
