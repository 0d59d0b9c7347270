/*
 * Runs a card fight's board from the room's messages to the moving cards. Messages are queued as
 * they come and played by a short timer, which begins a timeline only when the cards that got
 * records have reported back over the shared channel, and a message only when the timelines are
 * used up and no banner is showing. Widgets exist only after loading has ended, so until then the
 * queue just grows. The first deal runs as a chain of Done objects: chair 1, then chair 2, then
 * touch is given back.
 */
#include "prototype/tcgfightlayer.h"

#include "core/FightSpeeds.h"
#include "core/Game.h"
#include "core/Sounds.h"
#include "core/Texts.h"
#include "core/Words.h"
#include "net/ServerLink.h"
#include "nodes/Particles.h"
#include "prototype/loadinglayer.h"
#include "prototype/tcgpos.h"
#include "rules/Rules.h"
#include "ui/Backdrop.h"
#include "ui/Ui.h"

namespace shanhe {

using namespace zorder::fight;

namespace {

constexpr int kPlaces = tcgpos::kPlaces;

/// "pvprankroom" and "deal" of "pvprankroom#deal".
std::pair<std::string, std::string> splitName(const std::string& name) {
    // Splits at the last '#', so a name with two keeps the first in the room part. Without any,
    // both halves are empty, and onContent drops such a message.
    const auto split = name.rfind('#');
    if (split == std::string::npos) return {};
    return {name.substr(0, split), name.substr(split + 1)};
}

std::vector<std::string> sheetsFor(const SkillRules& skills, const Value& initskillid) {
    std::vector<std::string> names{
        "attack",    "luodi", "kapai_jinchang",  "dika_jinchang",       "kapaisui",   "fenmu",
        "xiaoshifa", "hun",   "budabuxiaoshifa", "yingxiongji_shifang", "heti_yihao", "heti_erhao"};
    initskillid.each([&](const Value::Key&, const Value& id) {
        const auto skill = skills.data().find(id.toInt());
        if (skill != skills.data().end())
            names.insert(names.end(), skill->second.plists.begin(), skill->second.plists.end());
    });
    return names;
}

}  // namespace

tcgfightlayer::tcgfightlayer(Game& game, const Value& initcmd)
    : tcgobj(game, Built::layer),
      m_msgheader(splitName(initcmd["name"].str()).first),
      m_mychairid(initcmd["data"]["mychairid"].toInt(1)),
      m_curturn(initcmd["data"]["curturn"].toInt()),
      m_auto(initcmd["data"]["isauto"]),
      m_meta{game.force.fighting(initcmd["data"]["meta"][1]["force"]),
             game.force.fighting(initcmd["data"]["meta"][2]["force"])},
      m_plists(game.engine.sheets, sheetsFor(game.rules.skill, initcmd["data"]["initskillid"])) {
    // Needed for onMsg: the widgets' reports arrive on the channel, and without them m_cards_state
    // would never empty and onloop would stand still.
    connect();
    game.server.setHandler(*this,
                           {.onContent = [this](const std::string&, const Value& message) { onContent(message); }});
    every(0.01s, [this] { onloop(); });
    addBackdrop(*this, join("zd-beijing", game.engine.random.between(1, 2), ".png"));
    add<Particles>("beijingxue1.plist").at(size().width / 2, size().height + 10).above(kHint).removedWhenDone();

    auto& loading = add<loadinglayer>(game, m_plists, [this] { initWidget(); });
    loading.above(kLoading);
    if (!sameName(m_msgheader, "fubenroom") && !sameName(m_msgheader, "jyfubenroom")) return;
    addBackdrop(loading, "fight_loading.png");
    loading.add<Sprite>("card_firepoit.png").at(box().center() - Vec2{140, 0}).above(-1);
}

template <typename T, typename... Params>
T& tcgfightlayer::put(Vec2 place, Params&&... params) {
    T& widget = add<T>(game, std::forward<Params>(params)...);
    widget.setPosition(place);
    // The layer has to be set on each widget, as a SETPOS step asks it for the place's position.
    widget.setFightLayer(*this);
    return widget;
}

void tcgfightlayer::initWidget() {
    m_loadingcomplete = true;
    m_wd_lockscreen = &put<tcgobj>({}, Built::layer);
    m_wd_lockscreen->above(kResult).setTouch({});
    m_wd_lockscreen->setTouchEnabled(false);

    const Vec2 middle = box().center();
    m_wd_cost = {&put<tcgwdcost>(middle + Vec2{415, -256}, 1), &put<tcgwdcost>(middle + Vec2{415, 263}, 2)};
    put<tcgwdgrave>(middle + Vec2{-408, -70}, 1);
    put<tcgwdgrave>(middle + Vec2{-408, 70}, 2);
    m_wd_begin = &put<tcgwdbegin>(middle + Vec2{431, -16}, m_mychairid, m_curturn);
    m_wd_auto = &put<tcgwdauto>(middle + Vec2{422, -130}, m_auto);
    // Here `side` is the side of the screen, not a chair, so the results are view places: side 1
    // gives 1 to 6, and side 2, place 1 gives (1 + 5) % 12 + 1 = 7. getKengPos reads this map with
    // the same numbers.
    for (const int side : {1, 2}) {
        m_wd_pos[tcgpos::convertplayer2world(side, 1)] =
            &put<tcgwdheropos>(layoutPos(354, side == 1 ? 298 : 1214, size()));
        for (int place = 2; place <= kPlaces; ++place) {
            const float x = 410 + 250 * static_cast<float>(place - 1), y = side == 1 ? 586 : 958;
            m_wd_pos[tcgpos::convertplayer2world(side, place)] = &put<tcgwdpos>(layoutPos(x, y, size()));
        }
    }
    m_wd_round = &put<tcgwdround>(middle + Vec2{350, 1});
    m_wd_round->setVisible(false);
}

tcgwdcard* tcgfightlayer::getCardObj(int viewpos) const {
    const auto card = m_cards.find(viewpos);
    return card == m_cards.end() ? nullptr : card->second.get();
}

bool tcgfightlayer::isIdle() const {
    return m_loadingcomplete && m_msgqueue.empty() && m_stackfightqueue.empty() && m_cards_state.empty() &&
           m_core_tags.empty();
}

// The room's messages and the records in them.

void tcgfightlayer::onContent(const Value& message) {
    const auto [room, command] = splitName(message["name"].str());
    if (room.empty() || !sameName(room, m_msgheader)) return;
    Value waiting = message;
    waiting.set("name", command);
    m_msgqueue.push_back(std::move(waiting));
}

void tcgfightlayer::onloop() {
    // Both waits come before either queue is touched. Records of one timeline are sent out in the
    // same pass and play together; the next pass that gets beyond this line finds all their places
    // reported.
    if (!m_loadingcomplete || !m_cards_state.empty()) return;
    if (!m_stackfightqueue.empty()) {
        const Value timeline = std::move(m_stackfightqueue.front());
        m_stackfightqueue.pop_front();
        return timeline.each([this](const Value::Key&, const Value& record) { dispatch(record); });
    }
    // m_core_tags holds back messages only; timelines already queued go on while a banner shows.
    if (m_msgqueue.empty() || !m_core_tags.empty()) return;
    const Value message = std::move(m_msgqueue.front());
    m_msgqueue.pop_front();
    const Value& data = message["data"];
    if (message["name"].str() == "deal") return cmd_deal(data);
    if (message["name"].str() != "fight") return;
    data.each([this](const Value::Key& number, const Value& timeline) {
        // What else there is to say stands beside them. A file writes numbers as words.
        if (number.number() > 0) m_stackfightqueue.push_back(timeline);
    });
}

int tcgfightlayer::viewpos(const Value& record) const {
    const int caster = record["caster"].toInt();
    // Out of range gives 0, which is no place. For viewer 2, caster 9 is chair 2, place 3 and
    // becomes 3, while caster 3 is chair 1, place 3 and becomes 9.
    return caster >= 1 && caster <= 2 * kPlaces ? tcgpos::convertworld2viewpos(m_mychairid, caster) : 0;
}

void tcgfightlayer::dispatch(const Value& record) {
    // 4002 must go round the check below, since it brings the card that the check would look for.
    if (record["id"].toInt() == 4002) return cmd_fight_4002(record);
    // Where nobody stands there is nothing to wait for.
    if (const int place = viewpos(record); getCardObj(place)) post(place, record);
}

void tcgfightlayer::post(int viewpos, const Value& record) {
    // Entered before sending: an answer given during send would otherwise be erased too early, and
    // the place would then wait for good.
    m_cards_state.insert(viewpos);
    send(Value::map({{"name", "fight"}, {"receiver", viewpos}, {"data", record}}));
}

void tcgfightlayer::onMsg(const Value& payload) {
    // The layer also hears the "fight" messages that it sends itself, hence the test on the name.
    if (payload["name"].str() == "AllActionComplete") m_cards_state.erase(payload["sender"].toInt());
}

void tcgfightlayer::cmd_fight_4002(const Value& record) {
    const int place = viewpos(record);
    if (place == 0) return;
    CardData info = CardData::from(record["info"]);
    info.profession = game.rules.card.getprofession(info.id);
    // Two at one place would both answer for it.
    if (tcgwdcard* old = getCardObj(place)) old->remove();
    auto& card = put<tcgwdcard>({}, tcgwdcard::Params{std::move(info), place, m_mychairid});
    card.above(card.ishero() ? kHero : kAtWarCard).hidden();
    m_cards[place] = Ref<tcgwdcard>(card);
    post(place, record);
}

// The first deal.

CardData tcgfightlayer::dealtCard(int chair, const Value& cardinfo) const {
    // Starts from the rules' record for the id. The message's level and star replace its own,
    // which serve as fallback, and the force of the card's chair goes into the result.
    CardRecord record = game.rules.card.base(cardinfo["id"].toInt());
    record.lvl = cardinfo["lvl"].toInt(record.lvl);
    record.star = cardinfo["star"].toInt(record.star);
    CardData card = game.rules.card.info(record, &m_meta[chair]);
    card.seq = cardinfo["seq"].toInt();
    return card;
}

void tcgfightlayer::cmd_deal(const Value& data) {
    if (!data["start"]) return;
    m_wd_lockscreen->setTouchEnabled(true);
    // Nothing calls a Done outright. Its copies travel in callbacks and actions, and the code
    // counts on its function running when the last copy is let go. `dealt` is held by chair 1's
    // follow-up and then by chair 2's deal, so touch returns after both.
    const Done dealt{*this, [this, data] {
                         m_curturn = data["curturn"].toInt();
                         m_wd_lockscreen->setTouchEnabled(false);
                         m_wd_begin->setcurturn(m_curturn);
                     }};
    actonDeal(1, data, {*this, [this, data, dealt] { actonDeal(2, data, dealt); }});
}

void tcgfightlayer::actonDeal(int chair, const Value& data, Done done) {
    const bool own = chair == m_mychairid;
    if (data["curturn"].toInt() == chair) actshowRound(game.texts.getLanguage(own ? "nidehuihe" : "duishouhuihe"));
    after(0.3s, [this, chair, data, done] {
        const int viewchair = tcgpos::convertworld2viewchairid(m_mychairid, chair);
        m_wd_cost[static_cast<std::size_t>(viewchair - 1)]->setCardCount(data["cardleft"][chair].toInt());
        std::vector<CardData> cards;
        data["cards"].each([&](const Value::Key&, const Value& card) {
            if (card["chairid"].toInt() == chair) cards.push_back(dealtCard(chair, card["cardinfo"]));
        });
        // With start 2 and isfirst set this is true; start 1 makes it false whatever isfirst says.
        // It only changes the timing of the sounds.
        const bool reset = data["start"].toInt() != 1 && data["isfirst"];
        // This lambda keeps `done`, so the caller's follow-up can't run before the cards lie in
        // place and the widgets are set.
        actdealCardsWaiting(std::move(cards), viewchair, reset, {*this, [this, data, done] {
                                                                     m_wd_auto->setVisible(!ispvp());
                                                                     m_wd_round->setVisible(data.has("round"));
                                                                     m_wd_round->setRound(data["round"].toInt());
                                                                 }});
    });
}

void tcgfightlayer::actdealCardsWaiting(std::vector<CardData> cards, int viewchair, bool reset, Done done) {
    // Leaving here lets go of `done`, so a side without cards doesn't stop the deal.
    if (cards.empty()) return;
    auto& hand = m_cardsWaiting[static_cast<std::size_t>(viewchair - 1)];
    const auto order = [&] { return kWaitingCard + static_cast<int>(hand.size()) + 1; };
    if (viewchair == 2) {
        for (CardData& card : cards) {
            auto& back = put<tcgwdcardback>(size().vec() + Vec2{-50, 30}, std::move(card));
            hand.push_back(&back.above(order()));
        }
        return actrelayoutWaitingCards(viewchair, std::move(done));
    }

    // Each flight holds a copy in its empty last call, so the fan is laid out once, after the last
    // card has landed.
    const Done arrived{*this, [this, done] { actrelayoutWaitingCards(1, done); }};
    const double between = reset ? 0.25 : 0.3;
    const float y = getKengPos(3).y + 100;
    for (std::size_t i = 0; i < cards.size(); ++i) {
        auto& card = put<tcgwdhandcard>({size().width + 150, 30}, std::move(cards[i]));
        hand.push_back(&card.above(order()));
        card.carditem().shadow->setVisible(true);
        const float spacing = 1.1f * kScaleWaitingCard * card.carditem().getCardContentSize().width;
        const float fromMiddle = static_cast<float>(i) - static_cast<float>(cards.size() - 1) / 2;
        const Vec2 place{std::round(posMid() + fromMiddle * spacing), y};
        const auto number = static_cast<double>(i);
        const Seconds flight = 0.3s * m_speed;
        card.scaled(0.6f * kScaleWaitingCard).hidden();
        card.run(sequence({delay(0.25s + 0.05s * number), show(),
                           parallel({moveTo(flight, place), scaleTo(flight, kScaleWaitingCard)}), delay(0.2s * m_speed),
                           call([arrived] {})}));
        // For the third card that is 0.25 + 0.3 * 2 = 0.85 s, or 0.75 s on a reset, where the
        // fourth and later ones all sound at 0.05 s.
        after(Seconds(reset && i >= 3 ? 0.05 : 0.25 + between * number),
              [this] { game.engine.sound.play(game.sounds.fight("FaShouPai")); });
    }
}

std::vector<tcgfightlayer::Spot> tcgfightlayer::calcCardPos(int count, int viewchair) const {
    constexpr float kStep = 60;
    const bool own = viewchair == 1;
    const float d = own ? -1 : 1, firstStep = own ? 5 : 10, angleStep = own ? 5 : 10;
    const float y = box().center().y + (own ? -318.0f : 315.0f);
    std::vector<Spot> spots;
    for (int i = 0; i < count; ++i) {
        const float fromMiddle = static_cast<float>(i) - static_cast<float>(count - 1) / 2;
        // An even hand has two middle cards.
        const float k = std::floor(std::abs(fromMiddle));
        // Five own cards have k of 2, 1, 0, 1, 2 and lie 20, 5, 0, 5, 20 lower, turned by -10 to
        // 10. On the other side d is 1, so the outer cards rise instead, by 10 and 30, and the
        // turn is mirrored and twice as steep.
        const float away = k == 0 ? 0 : k * (firstStep + 5 * (k - 1));
        spots.push_back({{posMid() + fromMiddle * kStep, y + d * away}, -d * fromMiddle * angleStep});
    }
    return spots;
}

void tcgfightlayer::actrelayoutWaitingCards(int viewchair, Done done) {
    constexpr float kBack = 0.8f;
    constexpr int kFanning = 1;
    const auto& hand = m_cardsWaiting[static_cast<std::size_t>(viewchair - 1)];
    const auto spots = calcCardPos(static_cast<int>(hand.size()), viewchair);
    for (std::size_t k = 0; k < hand.size(); ++k) {
        // Null for the card backs of the other side, which get their own scale and no rest().
        auto* own = dynamic_cast<tcgwdhandcard*>(hand[k]);
        hand[k]->setOrder(kWaitingCard + static_cast<int>(k) + 1);
        // Two fans would pull at the card at once. Only an earlier fan carries this tag, and its
        // copy of `done` goes with it.
        hand[k]->stopActions(kFanning);
        hand[k]->run(sequence({parallel({moveTo(0.3s, spots[k].place), rotateTo(0.3s, spots[k].rotation),
                                         scaleTo(0.3s, own ? kScaleWaitingCard : kBack)}),
                               call([own, done] {
                                   if (own) own->rest();
                               })}),
                     kFanning);
    }
}

void tcgfightlayer::actshowRound(const std::string& words) {
    static constexpr char kTag[] = "myRound";
    // Held until the banner has shrunk away, at speed 1 about 1/6 + 2/15 + 1.2 + 0.15 = 1.65 s, so
    // that the next message can't start under it.
    m_core_tags.insert(kTag);
    auto& banner = add<NineSlice>("jtmb_1.png", Size{270, 80}).at(box().center() + Vec2{40, 10}).above(kHint);
    banner.add<Label>(words, 28).tinted(kFontColor).outlined(1, kBlack).at(banner.box().center());
    banner.scaled(0.1f).run(sequence({scaleTo(Seconds(1.0 / 6), 1.2f), scaleTo(Seconds(1.0 / 15), 0.9f),
                                      scaleTo(Seconds(1.0 / 15), 1), delay(1.2s * m_speed), scaleTo(0.15s, 0.1f),
                                      call([this] { m_core_tags.erase(kTag); }), removeSelf()}));
}

}  // namespace shanhe
