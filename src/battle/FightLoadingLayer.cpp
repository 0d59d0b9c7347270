/*
 * Shows a screen over the fight and drives the loading from it: a timer calls updateImage, which
 * loads a sheet and moves the bar. Without playerheros, showTip starts that timer at once. With
 * them, showPlayers first lets both sides arrive and calls runProgress only when the sign between
 * them has landed, so this layer loads nothing during the arrival. Once the sheets are complete,
 * the layer fades, calls done_ and removes itself.
 */
#include "battle/FightLoadingLayer.h"

#include "battle/FightingScene.h"
#include "battle/VersusPanel.h"
#include "core/Game.h"
#include "core/Texts.h"
#include "ui/Backdrop.h"
#include "ui/Ui.h"
#include "widgets/Avatar.h"

namespace shanhe {
namespace {

/// Of the tip, left of the hero.
constexpr float kAside = 150, kTipWidth = 450;

/// A hero in his landscape and the tips that go with him.
struct Tips {
    int card;
    float x;  ///< of his middle from the screen's
    // A key may stand here more than once to come up more often: 8 of the first hero's 16 are the
    // same, so an even draw gives that one half of the time.
    std::vector<const char*> keys;
};
const std::array kTips{
    Tips{33,
         180,
         {"teshufubenyou", "teshufubenyou", "teshufubenyou", "teshufubenyou", "teshufubenyou", "teshufubenyou",
          "teshufubenyou", "teshufubenyou", "xunishangjiekehuode", "tiantirongyukeduihuan", "daojudiyudechuzhanduiwu",
          "meipaidengjiyuegao", "shenhailonggongzhinengshiyoong", "cangbinggekeduihaun", "guanjunzhengbameizhouzhi",
          "gumushidaliang"}},
    Tips{30,
         154,
         {"zhujueshengjikedafu", "zhujueshengjikejiesuo", "kapaipinzhiyuegao", "qianghuakapaikedafu",
          "kapaishengxingketisheng", "fumojiyutianfujiheli", "yingxiongjideshifangshiji", "zhuangbeiketishengkapaigx",
          "taozhuangkedafu"}},
    Tips{6,
         200,
         {"meihuihezhinengshifang", "sanshihuiheshifu", "chaofengkeqiangzhi", "yongyoutaijitub", "jiangrenyikapaituo",
          "kapaibianshenkexiaochu", "kapaibianshenkedafu", "yibianshenkapaiwushi", "zhangwobianshenshiji"}},
    Tips{29,
         220,
         {"lianxuqiandaosanshi", "qiangzhizhengshouzuiduo", "haohuaqiandaojingxidaj", "liangzhongyuekajl",
          "jidechakanviplibao", "dengjilibaojianglifh"}}};

}  // namespace

FightLoadingLayer::FightLoadingLayer(FightingScene& fight, std::function<void()> done)
    : Layer(fight.game), fight_(fight), done_(std::move(done)) {
    blocking();
    if (fight.start.playerheros.isNil()) {
        showTip();
    } else {
        showPlayers();
    }
}

void FightLoadingLayer::showTip() {
    Random& random = engine().random;
    // The hero is drawn first and the tip then from his own keys, so the two belong together.
    const Tips& tips = random.oneOf(kTips);
    addBackdrop(*this, "fight_loading.png");
    // A bust has no legs to stand on: its lower edge is the screen's.
    addCardPicture(*this, tips.card).scaled(0.5f).anchored(0.5f, 0).at(center().x + tips.x, 0);
    add<Sprite>("card_firepoit.png").at(center() - Vec2{kAside, 0});
    auto& box = add<NineSlice>("assert.png", Size{kTipWidth, 110}).at(center() + Vec2{-kAside, 40});
    box.add<Label>(text(random.oneOf(tips.keys)), 30)
        .tinted(kFontColor)
        .boxed({364, 82}, Align::center)
        .aligned(Align::center)
        .at(box.box().center());
    runProgress(false);
}

void FightLoadingLayer::showPlayers() {
    addBackdrop(*this, "zc_beijing_p.png");
    for (const int chair : {1, 2}) showPlayer(chair);
    // Has to agree with showPlayer, where the opponent's panel waits 0.5 s and slides for 0.3 s.
    // The sign shows at 1.0 s, shrinks from three times its size until 1.3 s, and only then does
    // the loading begin.
    constexpr Seconds kArrived = 0.8s;
    auto& sign = add<Sprite>(wordPicture("pipei_zhan")).at(center() + Vec2{44, 70}).scaled(3).hidden();
    sign.run(sequence(
        {delay(kArrived + 0.2s), show(), scaleTo(0.3s, 1).ease(backOut), call([this] { runProgress(true); })}));
}

void FightLoadingLayer::showPlayer(int chair) {
    const Value& player = fight_.start.playerheros[chair];
    const bool own = fight_.board.isPlayer(chair);
    // He rises behind his panel to the screen's upper edge.
    const Vec2 foot = center() + Vec2{own ? -316.0f : 316.0f, -112};
    // The scale makes the picture reach from the foot to the upper edge. On a screen 640 high the
    // foot is at 320 - 112 = 208, so a picture 720 high gets (640 - 208) / 720 = 0.6.
    const auto arrive = [&](auto& picture) {
        picture.anchored(0.5f, 0)
            .at(foot)
            .scaled((size().height - foot.y) / picture.size().height)
            .faded(0)
            .run(own ? sequence({fadeIn(0.4s)}) : sequence({delay(0.2s), fadeIn(0.3s)}));
    };
    // Few lords have an army in their own picture.
    arrive(add<Sprite>("pipei_host.png"));
    arrive(addLordPicture(game, *this, player["avatar"].toInt()));

    const Vec2 place = center() + VersusPanel::place(own);
    // Starts 500 beyond the player's own side of the screen. His panel arrives after 0.7 s, the
    // opponent's after 0.8 s, which kArrived counts on.
    add<VersusPanel>(fight_, chair, kFontCyan)
        .at(own ? -500 : size().width + 500, place.y)
        .run(sequence({delay(own ? 0.4s : 0.5s), moveTo(0.3s, place).ease(backOut)}));
}

void FightLoadingLayer::runProgress(bool versus) {
    // Beside the hero, below his words.
    const Vec2 place = versus ? Vec2{center().x, 66} : Vec2{center().x - kAside, 150};
    auto& track = add<Sprite>(versus ? "fb_star_progress_bg.png" : "ld-jindutiaodi.png").at(place).above(80);
    // A track 300 wide is scaled by 1.5 to the width of the tip above it. The bar and its spark
    // are its children and grow with it.
    if (!versus) track.scaled(kTipWidth / track.size().width);
    bar_ = &track.add<ProgressBar>(versus ? "fb_star_progress.png" : "ld-jindutiao.png").at(track.box().center());
    runner_ = bar_->add<Spark>();
    add<Sprite>("professtionsBlack.png").scaled(1.4f, 0.7f).at(place + Vec2{0, 30});
    add<Label>(text("zhengzaijiazai"), 28).tinted({201, 182, 146}).shadowed({1, -1}, kBlack).at(place + Vec2{0, 30});
    percent_ = &add<Label>("0%", 24).tinted({0, 193, 250}).outlined(2, kBlack).at(place - Vec2{0, 30});
    // Must come last, since updateImage uses bar_, runner_ and percent_ without asking whether
    // they are there. An interval of 0 calls it every frame.
    frames_ = every(0s, [this] { updateImage(); });
}

void FightLoadingLayer::updateImage() {
    fight_.sheets.loadNext();
    const float percent = fight_.sheets.progress();
    bar_->setPercent(percent);
    // The cast cuts off the fraction, so 99.6 still reads 99%.
    percent_->setText(join(static_cast<int>(percent), "%"));
    // Keeps the spark at the tip of the filled part: a bar 400 wide at 25 percent puts it at 400 *
    // 25 / 100 - 6 = 94.
    runner_->setPosition({bar_->size().width * percent / 100 - 6, 10});
    if (!fight_.sheets.isComplete()) return;

    // Stopped first, so that done_ comes only once although the layer lives on for the second of
    // its fading.
    frames_.stop();
    runner_->remove();
    bar_->run(fadeOut(1s));
    // The fading layer must no longer catch touches meant for the board beneath it.
    setTouchEnabled(false);
    run(sequence({fadeOut(1s), ink::removeSelf()}));
    done_();
}

}  // namespace shanhe
