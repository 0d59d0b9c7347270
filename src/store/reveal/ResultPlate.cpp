#include "store/reveal/ResultPlate.h"

#include <algorithm>

#include "core/Channel.h"
#include "core/Game.h"
#include "core/Texts.h"
#include "store/reveal/Glory.h"
#include "ui/Ui.h"

namespace shanhe {

ResultPlate::ResultPlate(Game& game, const std::vector<DrawResult>& results)
    : Fluent(game.engine),
      ground_(add<Group>().faded(0)),
      title_(add<Sprite>(game.texts.getPicNameByLang("kapahecheng_gongxihuode")).hidden()),
      titleScale_(game.channel.isAnyOf({"google", "appstore"}) ? 0.5f : 1) {
    const Size screen = game.engine.screen();
    const Vec2 center = screen.vec() * 0.5f;
    auto& lacquer = ground_.add<Sprite>("bg_lacquer.png").at(center).tinted({120, 96, 96});
    // Its sun stands behind a single icon.
    lacquer.scaled(1.25f * std::max(screen.width / lacquer.size().width, screen.height / lacquer.size().height));
    lacquer.setPosition(center - Vec2{0, 0.1f * lacquer.size().height * lacquer.scale().y});
    const auto best = std::ranges::max_element(results, {}, &DrawResult::rarity);
    if (best != results.end())
        ground_.add<Sprite>("reveal_rays.png")
            .at(center)
            .scaled(4.4f)
            .glowing()
            .tinted(Glory::of(*best).light)
            .faded(0.35f);
    title_.at(center + Vec2{0, 236});
}

void ResultPlate::appear(Seconds time) {
    ground_.run(fadeIn(time));
}

void ResultPlate::showTitle(Seconds time) {
    if (title_.visible()) return;
    title_.hidden(false).scaled(3 * titleScale_).run(scaleTo(time, titleScale_).ease(backOut));
}

}  // namespace shanhe
