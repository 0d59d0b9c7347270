/*
 * Draws the card of one army group from the data it is given, with the emblem, four captioned
 * lines and the notice; it asks the server for nothing.
 */
#include "guild/ArmyInfoLayer.h"

#include "core/Game.h"
#include "guild/Emblem.h"
#include "guild/GuildRow.h"
#include "ui/Ui.h"
#include "widgets/SkillItem.h"

namespace shanhe {
namespace {

constexpr Size kBox{530, 400}, kNotice{424, 118};

}  // namespace

ArmyInfoLayer::ArmyInfoLayer(Game& game, const LayerArgs& args) : Popup(game, kBox, args, "banner") {
    named("guildCard").above(zorder::kPopup);
    const Value& guild = args.data;
    addTitle(text("juntuanxiangqing"));
    addEmblem(game, box, guild["avatar"].toInt(1)).scaled(0.9f).at(104, 268);

    const struct {
        const char* caption;
        std::string value;
    } lines[] = {{"juntuannicheng", guild["name"].text()},
                 {"leijihuoyue", std::to_string(guild["leijihuoyuedu"].integer())},
                 {"tuanzhangnicheng", guild["huizhangname"].text()},
                 {"juntuanrenshu", memberCount(guild)}};
    // The lines step down by 35 and stand at 320, 285, 250 and 215.
    float y = 320;
    for (const auto& [caption, value] : lines) {
        auto& words = box.add<Label>(text(caption) + "：", 20).tinted({180, 196, 226}).anchored(0, 0.5f).at(184, y);
        // The value begins where its caption ends, whatever the language makes of its width. A
        // caption 100 wide puts it at 284 and leaves it 530 - 40 - 284 = 206 before it shrinks.
        const float after = 184 + words.size().width;
        box.add<Label>(value, 21).tinted(kFontColor).shrunkTo(kBox.width - 40 - after).anchored(0, 0.5f).at(after, y);
        y -= 35;
    }
    const float middle = kBox.width / 2;
    // The field is 460 by 132 and the text 424 by 118 about the same centre, which leaves a rim of
    // 18 at the sides and 7 above and below.
    box.add<NineSlice>("banner_field.png", Size{kNotice.width + 36, kNotice.height + 14}).at(middle, 92);
    box.add<Label>(text("gonghuixuanyan"), 20).tinted({255, 214, 120}).at(middle, 176);
    box.add<Label>(noticeOf(guild, game.texts), 20).tinted(kFontColor).boxed(kNotice).at(middle, 92);
}

}  // namespace shanhe
