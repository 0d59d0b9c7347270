/*
 * Turns an event sent by the server into markup and a function that answers taps on its links. A
 * Line finds the event's kind by its number, queues the kind's links, writes the text and may
 * append more links with it; take then moves both out. Links are numbered from 1 in the order they
 * were added, and the ids in the markup must follow that same order. Id 0 marks plain text, or the
 * privacy policy where the line is about that.
 */
#include "widgets/Syschat.h"

#include <array>
#include <memory>
#include <vector>

#include "core/Config.h"
#include "core/Device.h"
#include "core/Game.h"
#include "core/Texts.h"
#include "net/ServerLink.h"
#include "player/Force.h"
#include "rules/Rules.h"
#include "ui/SubLayers.h"
#include "ui/Ui.h"
#include "widgets/LingpaiItem.h"
#include "widgets/MedalItem.h"

namespace shanhe {
namespace {

// An event without a player's uid or server sends nothing. The answer isn't awaited here.
void showPlayer(Screen& asker, const Value& player) {
    if (player["uid"].text().empty() || player["serverid"].text().empty()) return;
    asker.game.server.send("user#uinfo", Value::map({{"uid", player["uid"]}, {"serverid", player["serverid"]}}));
}

void showManager(Screen& asker, const char* layer, Value record) {
    Layer* opened = asker.game.layers.open(asker.game, layer, asker.ownScene(), {.data = std::move(record)});
    if (opened) opened->setOrder(zorder::kPopup);
}

// The group is known by name alone, so the server is asked for it first. The first entry of its
// rank list is shown; an empty list opens nothing, and guard drops an answer that comes after the
// asker has gone.
void showGroup(Screen& asker, const Value& event) {
    const std::function<void(const Reply&)> show = [&asker](const Reply& reply) {
        const Value& found = reply.data()["rank"];
        if (!found.empty()) showManager(asker, "ArmyInfoLayer", found[1]);
    };
    asker.game.server.ask(asker.ownScene(), "bangpai#searchbybpname", Value::map({{"bpname", event["jtname"]}}),
                          asker.guard(show));
}

void showCard(Screen& asker, int id, int star, int lvl) {
    const auto& rules = asker.game.rules.card;
    if (!rules.data().contains(id)) return;
    CardRecord card = rules.base(id);
    const CardRecord* own = asker.game.force.get_my_card_by_id(id);
    // A cid of 0 stands for a card that the player doesn't own. Star and level are the caller's,
    // even where the player's own card has others.
    card.cid = own ? own->cid : 0;
    card.star = star;
    card.lvl = lvl;
    showManager(asker, "CardManagerLayer", card.value());
}

void showSkill(Screen& asker, int id, bool highest) {
    const auto& rules = asker.game.rules.skill;
    if (!rules.data().contains(id)) return;
    SkillRecord skill = rules.base(id);
    const SkillRecord* own = asker.game.force.get_my_skill_by_id(id);
    skill.cid = own ? own->cid : 0;
    // Otherwise the level stays that of the base record, whatever the player's own skill has
    // reached.
    if (highest) skill.lvl = SkillRules::getlimitlvl();
    showManager(asker, "SkillManagerLayer", skill.value());
}

bool isMedal(int id) {
    return id >= 1 && id <= MedalItem::kCup;
}

void showMedal(Screen& asker, int id, int count) {
    if (!isMedal(id)) return;
    const int reached = asker.game.rules.medal.callvl(id, count);
    // A count that reaches no level shows the medal at its highest one.
    const int lvl = reached > 0 ? reached : asker.game.rules.medal.maxlvl(id);
    MedalItem::showMedal(asker.game, asker.ownScene(), {.id = id, .lvl = lvl, .count = count}).above(zorder::kPopup);
}

void showToken(Screen& asker, const Value& event) {
    const int lvl = event["tokenlvl"].toInt();
    if (lvl < 1 || lvl > TokenRules::kMaxLvl) return;
    LingpaiItem::showMedal(asker.game, asker.ownScene(), lvl).above(zorder::kToast);
}

/// The counter that a medal's step asks for, 0 for a step that there isn't.
int stepOf(const Game& game, const Value& event) {
    const int id = event["xzid"].toInt(), step = event["xzsid"].toInt();
    if (!isMedal(id) || step < 1 || step > game.rules.medal.maxlvl(id)) return 0;
    // Steps count from 1 and the costs from 0, so step 3 reads the cost at index 2. Step 0 was
    // refused above, as it would turn into a huge index here.
    return game.rules.medal.shengjicost(id)[static_cast<std::size_t>(step - 1)];
}

using Link = void (*)(Screen& asker, const Value& event);

/// What an event's links show, the first one first.
struct Kind {
    // Looked up in the rules to get the number that the server sends.
    const char* name;
    std::vector<Link> links{};
};

// Built at the first call and kept, so that the iterators which tell takes from separate calls
// belong to one list.
const std::vector<Kind>& kinds() {
    static const std::vector<Kind> all{
        {"PVPRANK_FIRST_CHUANSHUO", {showPlayer}},
        {"QUNXIONGZHULU_TOP_THREE"},
        {"FUBEN_LAST_GUAN", {showPlayer}},
        {"GUOSHIWUSHAUNG_GET_JUESHI",
         {showPlayer, [](Screen& asker, const Value& event) { showCard(asker, event["cardid"].toInt(), 0, 1); }}},
        {"TIANTI_FIRST", {showPlayer}},
        {"HUARONGDAO_TONGGUAN", {showPlayer}},
        {"XUNZHANG_LVL_MAX",
         {showPlayer,
          [](Screen& asker, const Value& event) { showMedal(asker, event["xzid"].toInt(), event["count"].toInt()); }}},
        {"PLAYER_LVL_MAX", {showPlayer}},
        {"CARD_FEISHENG",
         {showPlayer,
          [](Screen& asker, const Value& event) {
              showCard(asker, event["cardid"].toInt(), CardRules::getlimitstar(), event["lvl"].toInt(1));
          }}},
        {"SKILL_LVL_MAX",
         {showPlayer, [](Screen& asker, const Value& event) { showSkill(asker, event["skillid"].toInt(), true); }}},
        {"JUNTUAN_HERO_LVL_MAX", {showGroup}},
        {"FORGE_GET_LVL_8_ABOVE", {showPlayer, showToken}},
        {"BH_GET_LVL_8_ABOVE", {showPlayer, showToken}},
        {"MELTER_GET_LVL_13_ABOVE", {showPlayer, showToken}},
        {"GM_NOTICE"},
        {"NAMING", {showPlayer}},
        {"GET_CHUANSHUO_CARD", {showPlayer}},
        {"GET_CHUANSHUO_SKILL", {showPlayer}},
        {"TIANTI_TOP10", {showPlayer}},
        {"FINISH_DAGUAN", {showPlayer}},
        {"FINISH_XUNZHANG_TASK",
         {showPlayer, [](Screen& asker,
                         const Value& event) { showMedal(asker, event["xzid"].toInt(), stepOf(asker.game, event)); }}},
        {"PVPSCORE_NOTIFY"},
        {"PVPFINAL_NOTIFY"},
        {"USER_POLICY"},
    };
    return all;
}

/// A line being put together: each link's id is its place among the links.
class Line {
 public:
    // events_ and event_ refer into the caller's line, so a Line may not outlive it. Events are
    // numbered from 1, and event_ must be set up after events_.
    Line(Screen& asker, const Value& line)
        : asker_(asker), game_(asker.game), events_(line["data"]), event_(events_[1]) {
        tell(line["m_id"].toInt());
    }

    // Leaves the Line spent, for its markup and links are moved out. The function holds its own
    // links and policy address and nothing of the Line, so it may be called long after.
    SystemLine take() {
        return {std::move(markup_),
                [links = std::move(links_), policy = policy(), opensPolicy = opensPolicy_](const std::string& id) {
                    // With two links, id 2 runs links[1] and id 3 is refused. A negative id
                    // becomes a huge number here and is refused likewise.
                    const auto place = static_cast<std::size_t>(Value(id).integer());
                    if (place == 0) return opensPolicy && openLink(policy);
                    if (place > links.size()) return false;
                    links[place - 1]();
                    return true;
                }};
    }

 private:
    void tell(int number) {
        const auto kind = std::ranges::find_if(
            kinds(), [&](const Kind& kind) { return game_.rules.constant.sysEvent(kind.name) == number; });
        // A number that no kind has gives the error text, without links.
        if (kind == kinds().end()) {
            markup_ = game_.texts.getLanguage("syschat_cuowu");
            return;
        }
        const std::string_view name = kind->name;
        // These come first: a text that names id1 means the first link added.
        for (const Link link : kind->links) add(link, event_);
        if (name == "QUNXIONGZHULU_TOP_THREE") {
            // The winners' links get ids 1 to 3, matching nickname1 to nickname3.
            for (const int place : {1, 2, 3}) add(showPlayer, events_[place]);
        }
        if (name == "PVPSCORE_NOTIFY") return tellScore(number);
        // The final's text is filed one number below its event: 20 would read syschat19.
        if (name == "PVPFINAL_NOTIFY") return tellOpening(number - 1, 20, finalName());
        if (name == "USER_POLICY") {
            opensPolicy_ = true;
            markup_ = game_.texts.getMarkup("yonghuxieyi", {{"url", policy()}});
            return;
        }
        // An operator may use markup; what players wrote is taken as it stands.
        if (name == "GM_NOTICE") {
            markup_ = game_.texts.getLanguage(join("syschat", number), arguments());
            return;
        }
        markup_ = game_.texts.getMarkup(join("syschat", number), arguments());
        // The drawn cards are appended to the finished sentence; the player holds id 1, so they
        // count from 2.
        if (name == "GET_CHUANSHUO_CARD")
            addDrawn("card_name_", [](Screen& asker, int id) { showCard(asker, id, 0, 1); });
        if (name == "GET_CHUANSHUO_SKILL")
            addDrawn("skill_name_", [](Screen& asker, int id) { showSkill(asker, id, false); });
    }

    template <typename Show, typename What>
    void add(Show show, const What& what) {
        // The event is captured by value, as the caller's line may be gone by the tap. guard keeps
        // the link from running once the asker is gone.
        links_.push_back(asker_.guard(std::function<void()>([&asker = asker_, show, what] { show(asker, what); })));
    }

    std::string named(const char* key, const char* field) const {
        return game_.texts.getLanguage(key + event_[field].text());
    }

    /// Everything that a text may name.
    TextArgs arguments() const {
        const auto& texts = game_.texts;
        const auto oneOf = [&](const char* field, std::initializer_list<std::pair<const char*, const char*>> keys) {
            for (const auto& [value, key] : keys) {
                if (event_[field].text() == value) return texts.getLanguage(key);
            }
            return std::string();
        };
        // The ids that the texts put into their links, in the order of links_.
        TextArgs arguments{{"id1", 1}, {"id2", 2}, {"id3", 3}};
        for (const char* field : {"nickname", "jtname", "scenelvl", "tokenlvl", "msg"}) {
            arguments.set(field, event_[field].text());
        }
        for (const int place : {1, 2, 3}) arguments.set(join("nickname", place), events_[place]["nickname"].text());
        if (event_.has("cardid")) arguments.set("cardname", named("card_name_", "cardid"));
        if (event_.has("skillid")) arguments.set("skillname", named("skill_name_", "skillid"));
        if (event_.has("xzid")) arguments.set("xunzhangname", named("xunzhang", "xzid"));
        arguments.set("by", oneOf("gettype", {{"yuanbao", "yuanbao"}, {"kaquan", "kaquan"}}));
        arguments.set("num", oneOf("getcnt", {{"1", "danchou"}, {"5", "5lianchou"}, {"10", "10lianchou"}}));
        arguments.set(
            "missionName",
            oneOf("gtype", {{"putong", "putongfuben"}, {"jingying", "jingyingfuben"}, {"celue", "celuefuben"}}));
        arguments.set("missionNum", event_["gidx"].text());
        arguments.set("rankNum", event_["rank"].text());
        arguments.set("xznum", event_["xzsid"].text());
        // A step that doesn't exist gives 0 and leaves the description out.
        if (const int count = stepOf(game_, event_)) {
            arguments.set("xzdescription",
                          texts.getLanguage("xunzhang" + event_["xzid"].text() + "desc", {{"count", count}}));
        }
        return arguments;
    }

    std::string link(const std::string& name) const {
        // links_.size() is the id of the link added last, so add has to be called just before
        // this.
        return game_.texts.getMarkup("syschat_lianjie", {{"id", links_.size()}, {"name", name}});
    }

    template <typename Show>
    void addDrawn(const char* names, Show show) {
        event_["chuanqilist"].each([&](auto&, const Value& id) {
            add(show, id.toInt());
            markup_ += link(game_.texts.getLanguage(names + id.text()));
        });
    }

    void tellScore(int number) {
        const std::string stage = event_["tp"].text();
        if (stage == "start") return tellOpening(number, 19, "jifensai");
        // Any other stage leaves the markup empty and adds no link.
        if (stage != "end") return;
        markup_ = game_.texts.getMarkup(join("syschat", number + 1));
        const Value& players = event_["uids"];
        players.each([&](const Value::Key& place, const Value& player) {
            add(showPlayer, player);
            // Places count from 1, so among three players the third is last and gets a space
            // instead of the separator. Rank and separator carry id 0, which opens nothing in this
            // kind of line.
            const bool last = place.number() == static_cast<std::int64_t>(players.size());
            markup_ += join("[id=0]", game_.texts.getLanguage("dixming", {{"rank", place.text()}}), "[/id]",
                            link(player["nickname"].text()), last ? "[id=0] [/id]" : "[id=0]、[/id]");
        });
    }

    void tellOpening(int number, int hour, const char* game) {
        const auto part = [&](const char* field, int otherwise) {
            // The event's own time wins; without one, hour 19 and minute 0 make "19:00", as a zero
            // is written with two digits.
            const int value = event_[field].toInt(otherwise);
            return value == 0 ? std::string("00") : std::to_string(value);
        };
        markup_ = game_.texts.getMarkup(join("syschat", number),
                                        {{"typeGame", game_.texts.getLanguage(game)},
                                         {"openTime", part("starthour", hour) + ":" + part("startmin", 0)}});
    }

    const char* finalName() const {
        const int left = event_["tp"].toInt();
        return left == 4 ? "siqiangsai" : left == 2 ? "juesai" : "baqiangsai";
    }

    std::string policy() const { return game_.config.text("site") + "/privacy"; }

    Screen& asker_;
    const Game& game_;
    const Value& events_;
    const Value& event_;
    std::string markup_;
    // The link at index i answers to id i + 1.
    std::vector<std::function<void()>> links_;
    bool opensPolicy_ = false;
};

}  // namespace

SystemLine systemLine(Screen& asker, const Value& line) {
    return Line(asker, line).take();
}

}  // namespace shanhe
