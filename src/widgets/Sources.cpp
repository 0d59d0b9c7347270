/*
 * Lists the places where a card, a skill or coins can be had and takes the player to the one
 * tapped. The wanted item's sources, keyed by place id, are matched against the rules' table of
 * places; those on offer become rows of a scroll view. A tap closes the popup, checks the place's
 * lock once more and enters its scene with parameters put together from the place and the source.
 */
#include "widgets/Sources.h"

#include "core/Game.h"
#include "core/Numbers.h"
#include "core/Scenes.h"
#include "core/Sounds.h"
#include "nodes/ScrollView.h"
#include "player/FeatureLock.h"
#include "player/TipLogic.h"
#include "rules/Rules.h"
#include "scene/Engine.h"
#include "ui/Popup.h"
#include "ui/Ui.h"
#include "widgets/KingResItem.h"

namespace shanhe {
namespace {

/// The sources by their ids, each with what leads to the right place there.
Value sourcesOf(const Wanted& wanted, const Rules& rules) {
    switch (wanted.kind) {
        case Wanted::Kind::card: return rules.card.conf(wanted.id).chuchu;
        case Wanted::Kind::skill: return rules.skill.conf(wanted.id).chuchu;
        case Wanted::Kind::coins: break;
    }
    // Coins have no entry of their own, so three fixed place ids stand here; their empty maps add
    // nothing to a scene's parameters.
    return Value::map({{"yuanzheng", Value::map()}, {"jyfuben", Value::map()}, {"fuben", Value::map()}});
}

/// The campaign takes the whole source, every other place what stands in it.
bool isCampaign(const Value& place) {
    return place["scene"].str() == "MissionScene";
}

RewardItem pictureOf(const Wanted& wanted) {
    switch (wanted.kind) {
        case Wanted::Kind::card: return {.kind = "card", .id = wanted.id, .op = {}};
        case Wanted::Kind::skill: return {.kind = "skill", .id = wanted.id, .op = {}};
        case Wanted::Kind::coins: break;
    }
    return {.kind = "coin", .op = {}};
}

class SourcesLayer : public Popup {
 public:
    SourcesLayer(Game& game, Wanted wanted, std::function<void()> closed) : Popup(game, {}, std::move(closed)) {
        const Value sources = sourcesOf(wanted, game.rules);
        std::vector<const Value*> places;
        // The table, not the source map, gives the rows their order. The pointers aim into the
        // rules' data, which has to stay in place while the popup is up.
        game.rules.table("chuchuconf")["data"].each([&](auto&, const Value& place) {
            if (sources.has(place["id"].text()) && isOffered(place)) places.push_back(&place);
        });
        constexpr float kRowHeight = 70, kWidth = 380, kTitle = 72, kBelow = 28, kLeast = 150;
        const float height = kRowHeight * static_cast<float>(places.size());
        // A row cut in half says that there are more.
        const float shown = places.size() > 4 ? 3.6f * kRowHeight : height;
        // Five places make a content 350 high in a window of 252; two need 140, so the frame takes
        // kLeast and the list sits in its middle.
        const float room = std::max(shown, kLeast);
        const Size frame{600, kTitle + room + kBelow};
        const Vec2 middle{frame.width / 2 + 80, kBelow + room / 2};

        named("sources");
        box.setSize(frame);
        addTitle(text("huoqutujing"));
        box.add<KingResItem>(game, pictureOf(wanted)).withName().resetStr("").at(100, middle.y + 10);
        auto& view = box.add<ScrollView>(Size{kWidth, shown});
        view.named("places").at(middle);
        view.setContentSize({kWidth, height});
        // Rows are placed by their centres from the top down: three make y start at 175, then 105
        // and 35.
        float y = height - kRowHeight / 2;
        for (const Value* place : places) {
            addRow(view.content(), *place, sources[(*place)["id"].text()], {kWidth / 2, y});
            y -= kRowHeight;
        }
        if (places.empty()) box.add<Label>(text("zanwutujing"), 22).tinted(kFontColor).at(middle);
    }

 private:
    FeatureLock lock(const Value& place) const {
        const std::string feature = place["lock"].text();
        // A place that names no lock is open to everybody.
        return feature.empty() ? FeatureLock{true, {}} : lockOf(feature, game.user, game.rules, game.switches);
    }

    /// What no level opens isn't there yet, and some gifts come only once.
    bool isOffered(const Value& place) const {
        // A place that is closed but has a level still gets a row, and go answers its tap with a
        // message.
        const FeatureLock found = lock(place);
        return (found.open || found.level) && !(place.has("taken") && game.tips.hasflag(place["taken"].text()));
    }

    void addRow(Node& box, const Value& place, const Value& source, Vec2 at) {
        constexpr Size kRow{370, 62};
        auto& row = box.add<NineSlice>("panel_plate.png", kRow).at(at);
        std::string words = text("chuchu_" + place["id"].text(), {{"index", source["index"].integer()}});
        if (isCampaign(place) && source.has("index"))
            words += text("tujing_zhang", {{"zhang", numberToChinese(source["index"].integer())}});
        row.add<Label>(words, 22).tinted(kFontColor).anchored(0, 0.5f).shrunkTo(230).at(20, kRow.height / 2);
        // The source is copied into the tap's function because the map it comes from ends with the
        // constructor.
        row.add<Button>(game, plateLook(Plate::other, {102, 46}))
            .titled(text("qianwang"))
            .at(kRow.width - 64, kRow.height / 2)
            .named("go_" + place["id"].text())
            .onTap([this, &place, source] { go(place, source); });
    }

    void go(const Value& place, const Value& source) {
        remove();
        if (!lock(place).open) return toast(text("zanweikaiqi"));
        Value params = place["param"];
        if (isCampaign(place)) {
            if (!source.empty()) params.set("source", source);
        } else {
            // Set after the place's own parameters, a source's value replaces one under the same
            // key.
            source.each([&](const Value::Key& key, const Value& value) { params.set(key, value); });
        }
        game.scenes.enterScene(place["scene"].text(), params);
    }
};

}  // namespace

Layer& generateGetResLayer(Game& game, Node& parent, Wanted wanted, std::function<void()> closed) {
    return parent.add<SourcesLayer>(game, wanted, std::move(closed));
}

}  // namespace shanhe
