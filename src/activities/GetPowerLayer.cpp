/*
 * Shows three meals side by side and lets the player claim those that are open. The constructor
 * asks the server once; layoutUI then builds the tables and fills buttons_, and refresh sets every
 * button from content_. A claim replaces content_ with the server's answer and runs refresh alone,
 * so the tables are built just once. refresh follows the pointers in buttons_ without a check and
 * must therefore not run before layoutUI has filled them.
 */
#include "activities/GetPowerLayer.h"

#include "core/Game.h"
#include "core/Numbers.h"
#include "rules/Rules.h"
#include "widgets/RewardPopup.h"

namespace shanhe {

GetPowerLayer::GetPowerLayer(Game& game, const LayerArgs& args)
    : Page(game, {.background = "feast_hall.png", .help = "gl_lqtl"}, args), tables_(add<Group>().at(center())) {
    named("feast");
    askOnce("tili#enter", {}, [this](const Reply& reply) {
        // Without the table of hours there is nothing to lay out, so the page keeps its background
        // and no buttons.
        if (!reply || !reply.data()["tili_duan"].isTable()) return;
        content_ = reply.data();
        layoutUI();
    });
}

void GetPowerLayer::layoutUI() {
    constexpr float kStep = 290;
    for (int meal = 1; meal <= static_cast<int>(buttons_.size()); ++meal) {
        // Meals count from 1, and the middle one stands at the centre: meals 1, 2 and 3 land at
        // -290, 0 and 290.
        auto& table = tables_.add<Group>().at(kStep * static_cast<float>(meal - 2), -10).named(join("meal", meal));
        table.add<Sprite>(meal == 3 ? "tili_di2.png" : "tili_di1.png").at(0, 30);
        addGift(table, meal);
        auto& button = table.add<Button>(game, ButtonLook{wordPicture("lingqu_wenzi1")}).at(0, -128);
        button.named("claim").onTap([this, meal] {
            claimReward(*this, "tili#req", Value::map({{"index", meal}}), [this](const Value& data) {
                // The answer must carry the whole state and not just the change, since it takes
                // the place of all that refresh reads.
                content_ = data;
                refresh();
            });
        });
        // A plain pointer that owns nothing: it holds good as long as the button stays among the
        // children of tables_.
        buttons_.at(static_cast<std::size_t>(meal - 1)) = &button;
        const Value& hours = content_["tili_duan"][meal];
        const auto hour = [&](const char* end) { return join(localDate(hours[end].integer()).tm_hour, ":00"); };
        table.add<NineSlice>("store_strip.png", Size{204, 32}).at(0, -176);
        table.add<Label>(join(hour("s"), "-", meal == 3 ? text("ciri") : "", hour("e"), text("kelingqu")), 18)
            .tinted(kFontColor)
            .outlined(1, kBlack)
            .at(0, -176);
    }
    refresh();
}

// Gives each item a slot of 104 and centres the slots on the table. Two items make a strip of 208
// with slots at -52 and 52; a single one sits at 0. Any kind other than yuanbao gets the tili
// picture.
void GetPowerLayer::addGift(Node& table, int meal) {
    const RewardList gift = rewardsFrom(game.rules.table("constant")["TILI_DUAN"][meal]["bonus"]);
    const auto count = static_cast<float>(gift.size());
    table.add<NineSlice>("store_strip.png", Size{104 * count, 36}).at(0, -74);
    float x = -52 * (count - 1);
    for (const RewardItem& item : gift) {
        table.add<Sprite>(item.kind == "yuanbao" ? "icon_yuanbao.png" : "icon_tili.png").at(x - 20, -74);
        table.add<Label>(std::to_string(item.count), 24)
            .tinted({255, 222, 140})
            .outlined(1, kBlack)
            .anchored(0, 0.5f)
            .at(x + 6, -74);
        x += 104;
    }
}

void GetPowerLayer::refresh() {
    for (int meal = 1; meal <= static_cast<int>(buttons_.size()); ++meal) {
        Button& button = *buttons_.at(static_cast<std::size_t>(meal - 1));
        // An open meal wins over a taken one in the choice of picture. A meal that is neither
        // keeps the plain caption, and its button is disabled just like that of a taken one.
        const bool open = static_cast<bool>(content_["reqs"][meal]),
                   taken = static_cast<bool>(content_["isreqs"][meal]);
        button.setLook(ButtonLook{wordPicture(open ? "lingqu_wenzi1kase" : taken ? "lingqu_wenzi0" : "lingqu_wenzi1")});
        button.setEnabled(open);
    }
}

}  // namespace shanhe
