/*
 * Finds the icon and amount for a draw from the name of its request, and puts such a price on a
 * button.
 */
#include "store/DrawPrice.h"

#include "rules/Constants.h"
#include "ui/Lettering.h"
#include "ui/Ui.h"

namespace shanhe {

// The ticket amount depends on the number of draws alone, the yuanbao amount on cards or skills as
// well: "store#rndcardByYuanBao1" reads STORE_CARD1, "store#rndskillByKaQuan10" reads
// STORE_KAQUAN10.
DrawPrice DrawPrice::of(std::string_view draw, const Constants& constant) {
    const bool many = draw.ends_with("10"), cards = (draw.find("rndcard") != draw.npos);
    if ((draw.find("KaQuan") != draw.npos)) {
        return {cards ? "res_kapaichouqujuan.png" : "res_jinengchouqujuan.png",
                constant.integer(many ? "STORE_KAQUAN10" : "STORE_KAQUAN1")};
    }
    return {"zc_yuanbao.png", constant.integer(join(cards ? "STORE_CARD" : "STORE_SKILL", many ? 10 : 1))};
}

Group& addPrice(Button& button, const DrawPrice& price) {
    const Size size = button.size();
    button.title().setPosition({size.width * 0.3f, size.height / 2});
    auto& group = button.add<Group>().at(size.width * 0.62f, size.height / 2).named("price");
    group.add<Sprite>(price.icon).scaled(0.42f);
    letterPlate(group.add<Label>(std::to_string(price.amount), 22).anchored(0, 0.5f).at(24, 0));
    return group;
}

}  // namespace shanhe
