/*
 * Lays the darkened street behind the results, with rays in the colour of the rarest, and holds
 * the title. Both start out unseen; ResultLayer brings them in with appear() and showTitle(), at
 * different moments for one result and for several.
 */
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
      titleScale_(game.channel.isAbroad() ? 0.5f : 1) {
    const Size screen = game.engine.screen();
    const Vec2 center = screen.vec() * 0.5f;
    auto& street = ground_.add<Sprite>("store_street.png").at(center).tinted({88, 64, 70});
    // The larger ratio fills the screen: 1200 x 640 over a picture of 960 x 640 gives 1.25.
    street.scaled(std::max(screen.width / street.size().width, screen.height / street.size().height));
    const auto best = std::ranges::max_element(results, {}, &DrawResult::rarity);
    // Without results there is no best one, and so no rays.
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
    // finish() asks for the title again after a single reveal, where it must not jump back to
    // three times its size.
    if (title_.visible()) return;
    title_.hidden(false).scaled(3 * titleScale_).run(scaleTo(time, titleScale_).ease(backOut));
}

}  // namespace shanhe
