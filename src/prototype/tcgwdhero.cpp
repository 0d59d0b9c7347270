/*
 * Plays record 4002 alone, with one animation for a caster in the viewer's chair and another for
 * the rest; other records start nothing.
 */
#include "prototype/tcgwdhero.h"

#include "prototype/tcganimation.h"
#include "prototype/tcgpos.h"

namespace shanhe {

void tcgwdhero::play(const ink::Value& record) {
    if (record["id"].toInt() != 4002) return;
    const int chair = tcgpos::convertworld2playerandpos(record["caster"].toInt()).chair;
    runTimeLine(*tcganimation::find(chair == m_viewchairid ? "effect_4002_0_1" : "effect_4002_0_7"));
}

}  // namespace shanhe
