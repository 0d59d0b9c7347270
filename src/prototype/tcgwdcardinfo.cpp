/*
 * Shows a card either scaled down with two skill panels as its children, or as a popup that
 * removes itself when closed.
 */
#include "prototype/tcgwdcardinfo.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "rules/Rules.h"
#include "ui/Ui.h"
#include "widgets/ShowCardInfoLayer.h"

namespace shanhe {

// createSkillDesc adds to m_carditem, so that field must stay declared before m_skillwidget.
tcgwdcardinfo::tcgwdcardinfo(Game& game, const CardInfo& baseinfo)
    : tcgobj(game),
      m_carditem(add<CardItem>(game, CARD_SHOW_INFO, shared(baseinfo)).scaled(0.6f)),
      m_skillwidget{&createSkillDesc(1, baseinfo.s1), &createSkillDesc(2, baseinfo.s2)} {
    autolayout();
}

// Reads the present position, so it must run again after a move. At x 800 on a screen 1280 wide,
// 800 + 500 is too much and the panels go left; the second lies at 86 - 193 = -107.
void tcgwdcardinfo::autolayout() {
    constexpr float kRoom = 500;
    const float x = position().x + kRoom > screen().width ? -281 : 277;
    float y = 86;
    for (Node* panel : m_skillwidget) {
        panel->setPosition({x, y});
        y -= 193;
    }
}

Node& tcgwdcardinfo::createSkillDesc(int index, const std::optional<SkillInfo>& skill) {
    constexpr int kPanelTag = 6;
    const Texts& texts = game.texts;
    auto& holder = m_carditem.add<Group>().scaled(1.4f).tagged(kPanelTag);
    auto& panel = holder.add<NineSlice>("fb_bordDi2.png", Size{330, 130});
    const auto write = [&](const std::string& words, float size, float y) -> Label& {
        return panel.add<Label>(words, size).tinted(kFontColor).anchored(0, 1).at(24, y);
    };
    write(texts.getLanguage(index == 1 ? "tianfuji" : "fumoji"), 20, 116);
    // Without a skill the panel shows the wuarena text as its name and no description.
    const std::string name =
        skill ? join(texts.getLanguage(join("skill_name_", skill->id)), skill->lvl) : texts.getLanguage("wuarena");
    write(name, 20, 116).at(130, 116);
    if (skill) write(game.rules.skill.skillDesc(skill->lvl, skill->id, texts), 17, 84).wrapped(280);
    return holder;
}

tcgwdcardoriginfo::tcgwdcardoriginfo(Game& game, const CardInfo& baseinfo) : tcgobj(game, Built::layer) {
    add<ShowCardInfoLayer>(game, baseinfo, [this] { remove(); });
}

}  // namespace shanhe
