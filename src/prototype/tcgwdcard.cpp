/*
 * Plays the fight records of one board place, one at a time. Messages join a queue; a timer takes
 * the front record, lets its command change the `now` figures and start timelines, and takes no
 * other until m_isrunning is cleared. The card's own figures lag behind: when a timeline asks for
 * them, buildmsg floats the difference between `now` and `shown` over the card, and a late step of
 * that number's timeline writes the new figure. A record that starts no timeline ends at once, so
 * it can't block the queue.
 */
#include "prototype/tcgwdcard.h"

#include "base/Log.h"
#include "core/Game.h"
#include "core/Words.h"
#include "core/ZOrders.h"
#include "prototype/tcganimation.h"
#include "prototype/tcgpos.h"
#include "prototype/tcgtmparser.h"
#include "scene/Engine.h"

namespace shanhe {

using namespace ink;
using namespace std::chrono_literals;

namespace {

constexpr int kTaunt = 10200;

}  // namespace

// Both halves of each figure start equal, so the first record shows just its difference. The
// initialisers read baseinfo before the body moves it away.
tcgwdcard::tcgwdcard(Game& game, Params params)
    : tcgobj(game),
      m_viewchairid(params.viewchairid),
      m_attack{params.baseinfo.attack, params.baseinfo.attack},
      m_hp{params.baseinfo.hp, params.baseinfo.hp},
      m_hpMax{params.baseinfo.hpMax, params.baseinfo.hpMax} {
    // ishero() works from m_pos, so this must come before the item's kind is chosen.
    m_pos = params.pos;
    m_carditem = &add<CardItem>(game, ishero() ? CARD_HERO : CARD_ATWAR, shared(std::move(params.baseinfo)));
    if (ishero()) buildLord();
    TouchListener touch;
    touch.swallow = false;
    m_carditem->block->setTouch(std::move(touch));
    connect();
    every(0.01s, [this] { onloop(); });
}

bool tcgwdcard::ishero() const {
    return tcgpos::convertworld2playerandpos(m_pos).place == 1;
}

// The bar and the label hang under the frame sprite but are handed to the card item's fields, so
// m_carditem has to exist by now.
void tcgwdcard::buildLord() {
    const bool own = m_pos == 1;
    auto& frame = add<Sprite>(own ? "playerherobg.png" : "enemyherobg.png");
    auto& blood = frame.add<ProgressBar>("zd-xueliang.png", ProgressBar::Way::bottomToTop).at(frame.box().center());
    blood.setPercent(100);
    m_carditem->heroBloodBar = Ref<ProgressBar>(blood);
    m_carditem->labelHp =
        frame.add<BitmapLabel>("atWarFont.fnt", std::to_string(m_hp.now)).at(frame.size().width / 2, own ? 28 : 156);
}

// The records.

void tcgwdcard::onMsg(const Value& payload) {
    if (payload["name"].str() == "fight" && payload["receiver"].toInt() == m_pos) m_msgqueue.push_back(payload["data"]);
}

void tcgwdcard::onloop() {
    if (m_isrunning || m_msgqueue.empty()) return;
    const Value record = std::move(m_msgqueue.front());
    m_msgqueue.pop_front();
    m_isrunning = true;
    guarded("prototype record", [&] { play(record); });
    // What starts nothing has been played.
    if (!isPlaying()) onAllActionComplete();
}

void tcgwdcard::onAllActionComplete() {
    // Clearing the flag within the test makes a second call for the same record do nothing. With
    // two records queued, the end of the first sends no report and the end of the second does.
    if (!std::exchange(m_isrunning, false) || !m_msgqueue.empty()) return;
    send(Value::map({{"name", "AllActionComplete"}, {"sender", m_pos}}));
}

void tcgwdcard::play(const Value& record) {
    switch (record["id"].toInt()) {
        case 3001: return cmd_3001(record);
        case 3003: return cmd_3003(record);
        case 4002: return cmd_4002(record);
        default: return;
    }
}

// The figures are taken even for a taunt, which plays nothing here; the difference then waits for
// a later timeline. Otherwise the common tracks run together with those found for the buf and
// skill: buf 5 and sid 12 look for effect_3001_5_12.
void tcgwdcard::cmd_3001(const Value& record) {
    const int buf = record["buf"].toInt();
    take(record);
    if (buf == kTaunt) return;
    // A copy, since the insert below must not change the timeline that others find.
    tcgtimeline timeline = *tcganimation::find("effect_3001_X_X");
    if (const auto* own = tcganimation::find(join("effect_3001_", buf, '_', record["sid"].toInt())))
        timeline.insert(timeline.end(), own->begin(), own->end());
    runTimeLine(timeline);
}

void tcgwdcard::cmd_3003(const Value& record) {
    take(record);
    if (record["state"].toInt() != kTaunt) return;
    // A repeated taunt replaces the shadow and the armour instead of stacking them.
    if (m_carditem->shadow) m_carditem->shadow->remove();
    m_carditem->shadow = m_carditem->add<Sprite>("tying.png").at(-10, -10).above(cardorder::ZOrderBelow).hidden();
    if (m_shieldTank) m_shieldTank->remove();
    const bool isMixed = m_carditem->getCardData().isTransformer;
    // Fully transparent until a shieldTank message makes buildmsg fade it in.
    m_shieldTank = m_carditem->add<Sprite>(isMixed ? "zhandoukuang-bianshen2.png" : "zd-kakuangt.png")
                       .above(cardorder::ZOrderBelow)
                       .faded(0);
    runEffect(join("effect_3003_", kTaunt, '_', record["sid"].toInt()));
    // Most skills that make a card taunt have no armour of their own.
    if (!isPlaying()) runTimeLine({{{.typeSeq = "MSG", .time = 0.1, .name = "shieldTank"}}});
}

// Goes from the particular to the general, with isPlaying() telling whether a try started
// anything: sid 7 at place 3 tries effect_4002_7_3, then effect_4002_7_X, then effect_4002_0_X.
void tcgwdcard::cmd_4002(const Value& record) {
    const std::string effect = join("effect_4002_", record["sid"].toInt(), '_');
    runEffect(effect + std::to_string(m_pos));
    if (!isPlaying()) runEffect(effect + "X");
    // However it comes, it has to be seen.
    if (!isPlaying()) runEffect("effect_4002_0_X");
}

void tcgwdcard::runEffect(const std::string& name) {
    if (const auto* timeline = tcganimation::find(name)) runTimeLine(*timeline);
}

// A field that the record lacks falls back to the present figure and so shows no change.
void tcgwdcard::take(const Value& record) {
    updateAttack(record["attack"].toInt(m_attack.now));
    updateHp(record["hp"].toInt(m_hp.now));
    updateHpMax(record["hpMax"].toInt(m_hpMax.now));
}

void tcgwdcard::updateAttack(int attack) {
    m_attack.now = attack;
}
void tcgwdcard::updateHp(int hp) {
    m_hp.now = hp;
}
void tcgwdcard::updateHpMax(int hpMax) {
    m_hpMax.now = hpMax;
}

// The numbers that the timelines ask for.

void tcgwdcard::buildmsg(const tcgstep& step) {
    const std::string name = lower(step.name);
    if (name == "update_attack") showAttack();
    if (name == "update_hp") showHp();
    if ((name == "shieldtank" || name == "fadein_shieldtank") && m_shieldTank)
        m_shieldTank->run(fadeIn(Seconds(step.time * m_speed)));
}

// Starts at a fifth of its size for the timelines to enlarge; their REMOVE step takes the node
// away again.
Node& tcgwdcard::addNumber(const char* font, const std::string& text, float y) {
    return add<BitmapLabel>(font, text).at(0, y).scaled(0.2f).above(zorder::fight::kDamage);
}

void tcgwdcard::showAttack() {
    // Marks the new figure as shown while reading the old: from 3 to 5 gives 2, and asking again
    // gives 0 and no second number.
    const int change = m_attack.now - std::exchange(m_attack.shown, m_attack.now);
    if (change == 0) return;
    const bool gain = change > 0;
    Node& number =
        gain ? addNumber("huangse.fnt", join('%', change, '%'), 10) : addNumber("zise.fnt", join('&', change, '&'), 20);
    number.setColor(gain ? Color{255, 220, 24} : Color{131, 28, 226});
    // The tracks run side by side. The number has faded by 0.2 + 0.1 + 0.4 = 0.7; at 1.2 the card
    // gets its figure and the number goes. The attack is captured by value, so a later record
    // can't alter what this step writes.
    tcgtmparser::run(
        game, number,
        {{{.typeSeq = "SCALETO", .time = 0.2, .scale = 0.65f},
          {.typeSeq = "DELAY", .time = 0.1},
          {.typeSeq = "FADEOUT", .time = 0.4}},
         {{.typeSeq = "DELAY", .time = 0.3}, {.typeSeq = "MOVETO", .time = 0.4, .pos = Vec2{0, gain ? 30.0f : -30.0f}}},
         {{.typeSeq = "DELAY", .time = 1.2},
          {.typeSeq = "FUNC", .func = [this, attack = m_attack.now] { m_carditem->updateAttack(attack); }},
          {.typeSeq = "REMOVE"}}},
        m_speed);
}

void tcgwdcard::showHp() {
    const int change = m_hp.now - std::exchange(m_hp.shown, m_hp.now);
    const int more = m_hpMax.now - std::exchange(m_hpMax.shown, m_hpMax.now);
    const tcgstep shows{.typeSeq = "FUNC", .func = [this, hp = m_hp.now, hpMax = m_hpMax.now] {
                            m_carditem->addHp({hp, m_carditem->getCardData().hpOrigin, hpMax});
                        }};
    // A raised maximum takes precedence over the change of hp: hp from 5 to 8 with the maximum
    // from 5 to 7 floats %2%, not +3.
    if (change > 0 || more > 0) {
        Node& number = addNumber("lvse.fnt", more > 0 ? join('%', more, '%') : join('+', change), 0);
        return tcgtmparser::run(game, number,
                                {{{.typeSeq = "SCALETO", .time = 0.04, .scale = 0.65f},
                                  {.typeSeq = "MOVEBY", .time = 0.8, .yOffset = 30},
                                  shows,
                                  {.typeSeq = "REMOVE"}},
                                 {{.typeSeq = "DELAY", .time = 0.6}, {.typeSeq = "FADEOUT", .time = 0.3}}},
                                m_speed);
    }
    if (change == 0) return;
    Node& number = addNumber("hongse.fnt", std::to_string(change), 0);
    // Hidden until the SHOW step at 0.31, or it would stand there small during the delay.
    number.setVisible(false);
    tcgtmparser::run(game, number,
                     {{{.typeSeq = "DELAY", .time = 0.31},
                       {.typeSeq = "SHOW"},
                       {.typeSeq = "SCALETO", .time = 0.07, .scale = 0.85f},
                       {.typeSeq = "SCALETO", .time = 0.04, .scale = 0.45f},
                       {.typeSeq = "SCALETO", .time = 0.1, .scale = 0.65f},
                       {.typeSeq = "DELAY", .time = 0.1},
                       {.typeSeq = "FADEOUT", .time = 0.4}},
                      {{.typeSeq = "DELAY", .time = 0.31}, {.typeSeq = "MOVETO", .time = 0.4, .pos = Vec2{0, 30}}},
                      {{.typeSeq = "DELAY", .time = 1}, shows, {.typeSeq = "REMOVE"}}},
                     m_speed);
}

}  // namespace shanhe
