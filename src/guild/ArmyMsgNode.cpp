/*
 * Shows a member his own group: its figures and notice, a row of buttons and the list of members
 * with what he may do to each. The members are copied and sorted once in the constructor, and the
 * page doesn't edit them afterwards. A change goes to the server through change() and is followed
 * by the report "enter", upon which the owner loads a fresh page. Requests whose outcome must
 * outlast this page, such as leaving or worshipping, are made in the scene's name instead.
 */
#include "guild/ArmyMsgNode.h"

#include <algorithm>
#include <tuple>

#include "core/Game.h"
#include "core/Scenes.h"
#include "core/Words.h"
#include "guild/ApplyList.h"
#include "guild/Emblem.h"
#include "guild/GuildRow.h"
#include "guild/MemberPopups.h"
#include "guild/MemberRow.h"
#include "net/ServerLink.h"
#include "nodes/TableView.h"
#include "player/User.h"
#include "ui/Dialog.h"
#include "ui/NewDay.h"
#include "ui/Scene.h"
#include "ui/Ui.h"
#include "widgets/Avatar.h"
#include "widgets/MainHotNode.h"
#include "widgets/RewardPopup.h"
#include "widgets/SkillItem.h"

namespace shanhe {
namespace {

// Signed like the result of std::ranges::count, with which promote() compares it.
constexpr std::ptrdiff_t kMostDeputies = 2;
constexpr Size kSize = GuildPage::kSize, kButton{116, 46};
constexpr Color kFaint{180, 196, 226};
constexpr int kRowsSeen = 4;
/// What the free seats of a small group say, from the first on. Its leader has taken one of those in view.
constexpr const char* kFreeSeats[kRowsSeen] = {"juntuankongxi1", "juntuankongxi2", "juntuankongxi3", "juntuankongxi3"};

}  // namespace

ArmyMsgNode::ArmyMsgNode(Game& game, const LayerArgs& args) : GuildPage(game, args) {
    guild()["_ulist"].each([this](const Value::Key&, const Value& member) { members_.push_back(member); });
    // Highest role first, then level, then contribution: a level 40 with 10 stands before a level
    // 39 with 900 if their roles are equal. Full ties keep the order in which they were read.
    std::ranges::stable_sort(members_, std::greater(), [](const Value& member) {
        return std::tuple(member["role"].integer(), member["lvl"].integer(), member["gongxian"].integer());
    });
    addHeader();
    addButtons();
    addMembers();
    // The page that comes takes away what lies over this one.
    onNewDay(
        game, *this, [this] { report("enter"); }, [this] { return !hasPopups(*this); });
    onNewLord(game, *this, [this] { report("enter"); });
}

void ArmyMsgNode::addHeader() {
    constexpr int kWidest = 10;
    const Value& own = guild();
    addEmblem(game, board, own["avatar"].toInt(1)).scaled(0.74f).at(72, kSize.height - 72);
    board.add<Label>(getShortName(own["name"].text(), kWidest, kWidest), 26)
        .tinted(kFontColor)
        .outlined(1, kBlack)
        .anchored(0, 0.5f)
        .at(128, kSize.height - 40)
        .named("guildName");
    const struct {
        const char* caption;
        std::string value;
        // The height counts down from the upper edge and is turned round when the label is placed.
        Vec2 place;
    } figures[] = {{"leijihuoyuedu", std::to_string(own["leijihuoyuedu"].integer()), {128, 74}},
                   {"dangqianhuoyuedu", std::to_string(own["huoyuedu"].integer()), {128, 102}},
                   {"gonghuipaiming", own["_rank"].text(), {306, 74}},
                   {"chengyuanshu", memberCount(own), {306, 102}}};
    for (const auto& [caption, value, place] : figures) {
        // A limit of 170 keeps the columns apart: the left one ends at 128 + 170 = 298 and the
        // next begins at 306. That one ends at 476, just before the notice field at 482.
        board.add<Label>(join(text(caption), "：", value), 18)
            .tinted(kFaint)
            .shrunkTo(170)
            .anchored(0, 0.5f)
            .at(place.x, kSize.height - place.y);
    }
    constexpr Size kNotice{236, 76};
    const Vec2 place{612, kSize.height - 72};
    board.add<NineSlice>("banner_field.png", Size{kNotice.width + 24, kNotice.height + 16}).at(place);
    board.add<Label>(noticeOf(own, game.texts), 18)
        .tinted(kFontColor)
        .boxed(kNotice, Align::center)
        .at(place)
        .named("notice");
}

void ArmyMsgNode::addButtons() {
    constexpr float kStep = 126;
    const float y = kSize.height - 146;
    float x = 84;
    // Each call moves x on by 126, so the order of the calls is the order on the board. An
    // officer's buttons stand at 84, 210, 336 and 462; without the applicants, the one for leaving
    // moves up to 336.
    const auto addOne = [&](const char* key, Plate plate, std::function<void()> tapped) -> Button& {
        auto& button = board.add<Button>(game, plateLook(plate, kButton));
        button.titled(text(key), 18).at(x, y).named(key).onTap(std::move(tapped));
        x += kStep;
        return button;
    };
    addOne("gonghuidongtai", Plate::other, [this] { openPopup("bangpai#log", "ArmyStatusLayer", ""); });
    addOne("gonghuipaiming", Plate::other, [this] { openPopup("bangpai#ranklist", "ArmyRankLayer", "ranklist"); });
    // Leader and deputies only, like the list of applicants that it opens.
    if (role() >= kDeputy) {
        auto& applicants = addOne("shenqingliebiao", Plate::other, [this] { openApplicants(); });
        board.add<MainHotNode>(
            game, std::vector<HotPointEntry>{{"armyShenqing", BadgePlace::plateCorner, Ref<Node>(applicants)}});
    }
    addOne("tuichugonghui", Plate::out, [this] { chooseToLeave(); });
    addHelp("gl_jtgn", {kSize.width - 48, y});
}

void ArmyMsgNode::addMembers() {
    constexpr float kFoot = 36, kHead = 174;
    // What the header and the foot leave over; the centre of the list is therefore its foot plus
    // half its height.
    const Size area{MemberRow::kSize.width, kSize.height - kHead - kFoot};
    auto& list = board.add<TableView>(area).at(kSize.width / 2, kFoot + area.height / 2).named("members");
    list.cellSize(MemberRow::kSize).cellCount([this] {
        // A small group is filled up to four rows. With two members, places 3 and 4 are free
        // seats.
        return std::max(static_cast<int>(members_.size()), kRowsSeen);
    });
    list.onCell<MemberRow>(
        [this](MemberRow& row, int place) {
            const int taken = static_cast<int>(members_.size());
            if (place > taken) {
                // The first free seat takes the first text: with two members, place 3 gives 3 - 2
                // - 1 = 0. Free seats appear only up to place 4, so the index stays within the
                // four texts.
                const auto words = text(kFreeSeats[place - taken - 1], {{"cnt", kMostMembers - taken}});
                return row.showFree(guild()["avatar"].toInt(1), words);
            }
            const Value& member = members_[static_cast<std::size_t>(place - 1)];
            MemberRow::Taps taps;
            // The player's own row gets neither action.
            if (member["uid"].integer() != game.user.userid) {
                // Worship is offered upwards or among equals: at level 50 he may worship a 50 but
                // not a 49. The callbacks copy the member, since they run after this reference is
                // gone.
                if (member["lvl"].integer() >= game.user.lvl) taps.worship = [this, member] { worship(member); };
                taps.operate = [this, member] { operate(member); };
            }
            row.show(member, std::move(taps));
        },
        game);
    list.reloadData();
}

// Puts the group's id into the data and runs done on success alone, so a refusal leaves the page
// as it is.
void ArmyMsgNode::ask(const char* request, Value data, std::function<void(const Value&)> done) {
    if (data.isNil()) data = Value::map();
    askOnce(request, data.set("id", guild()["id"]), [done = std::move(done)](const Reply& reply) {
        if (reply) done(reply.data());
    });
}

// Reports whether or not the server agreed, because a refusal can mean that the members on view
// are out of date.
void ArmyMsgNode::change(const char* request, Value data) {
    askOnce(request, data.set("id", guild()["id"]), [this](const Reply&) { report("enter"); });
}

void ArmyMsgNode::openPopup(const char* request, const char* layer, const char* field) {
    ask(request, {}, [this, layer, field](const Value& data) {
        // With a field named, the layer gets that part of the answer alone, as the rank list does
        // with "ranklist".
        game.layers.open(game, layer, popupsOf(*this), {.data = *field ? data[field] : data});
    });
}

void ArmyMsgNode::openApplicants() {
    ask("bangpai#shenqingliebiao", {}, [this](const Value& data) {
        // Judging applicants may have brought new members, so the page is loaded again when the
        // list closes.
        popupsOf(*this).add<ApplyList>(game, data, guild()["id"], [this] { report("enter"); });
    });
}

// Only a leader has the choice between leaving and dissolving the group; anybody else goes
// straight to the question.
void ArmyMsgNode::chooseToLeave() {
    if (role() != kLeader) return leave("bangpai#tuichu", "shifouquerentuichujt", false);
    popupsOf(*this).add<ChoicePopup>(
        game, std::vector<ChoicePopup::Choice>{
                  {"tuichugonghui", [this] { leave("bangpai#tuichu", "shifouquerentuichujt", true); }},
                  {"jiesangonghui", [this] { leave("bangpai#jiesan", "shifouquerjsjt", false); }}});
}

void ArmyMsgNode::leave(const char* request, const char* question, bool isLong) {
    // The page may be made anew before the player has answered.
    Scene& scene = *Scene::running(game);
    // Holds the scene and a copy of the id but not this page, so the answer can still be carried
    // out when the page has been replaced.
    const auto answered = [&scene, request, id = guild()["id"]](Answer answer) {
        if (answer != Answer::ok) return;
        scene.game.server.ask(scene, request, Value::map({{"id", id}}), [&scene](const Reply& reply) {
            // Membership has changed, so the whole scene starts again and asks where the player
            // belongs now.
            if (reply) scene.game.scenes.enterScene(scene.name());
        });
    };
    if (isLong) {
        createSureOrCancellayerLong(scene, text(question), answered);
    } else {
        createSureOrCancellayer(scene, text(question), answered);
    }
}

void ArmyMsgNode::worship(const Value& member) {
    if (!data()["keyimobai"]) return toast(text("yijingmobai"));
    popupsOf(*this).add<WorshipPopup>(game, guild()["huoyuedu"].integer(), [this, uid = member["uid"]](int grade) {
        // The scene asks: the reward shows even if the player has gone on to another page.
        const auto refresh = guard(std::function<void()>([this] { report("enter"); }));
        game.server.ask(ownScene(), "bangpai#mobai", Value::map({{"uid", uid}, {"lvl", grade}}),
                        [&game = game, refresh](const Reply& reply) {
                            if (!reply) return;
                            // Uses the captured game and not a member of the page, which may be
                            // gone by now. Reloading the page comes second and goes through
                            // guard().
                            getRewardBigEffect(game, rewardsFrom(reply.data()["bonus"]));
                            refresh();
                        });
    });
}

// Gift and chat are offered for any other member, and the rank of both sides decides the rest. A
// deputy can send away a plain member but not another deputy; a leader can do so to both, and also
// raise or lower them.
void ArmyMsgNode::operate(const Value& member) {
    const int rank = member["role"].toInt();
    std::vector<ChoicePopup::Choice> choices{{"zengsongyueka", [this] { toast(text("zanweikaiqi")); }, true},
                                             {"liaotian", [this, member] { chat(member); }, true}};
    if (role() == kLeader) {
        const bool isDeputy = rank == kDeputy;
        choices.push_back({isDeputy ? "jiangweibangzhong" : "shengweizhanglao",
                           [this, member, isDeputy] { promote(member, isDeputy ? kMember : kDeputy); }});
    }
    if (role() == kLeader || (role() == kDeputy && rank == kMember)) {
        choices.push_back({"tichugonghui", [this, uid = member["uid"]] {
                               change("bangpai#tiren", Value::map({{"uid", uid}}));
                           }});
    }
    popupsOf(*this).add<ChoicePopup>(game, choices);
}

void ArmyMsgNode::promote(const Value& member, int role) {
    const auto deputies = std::ranges::count(members_, kDeputy, [](const Value& one) { return one["role"].toInt(); });
    // Concerns raising alone. With two deputies in members_ a third is turned down here without
    // asking the server, while lowering one goes through at any count.
    if (role == kDeputy && deputies >= kMostDeputies) return toast(text("fuhuizhangyiman"));
    change("bangpai#quanxian", Value::map({{"uid", member["uid"]}, {"role", role}}));
}

void ArmyMsgNode::chat(const Value& member) {
    constexpr int kPrivate = 4;
    // One private chat at a time: while it is open, choosing another member changes nothing.
    if (chat_) return;
    // Opened on the scene, so that the talk goes on when this page gives way to another.
    chat_ = Ref<Layer>(game.layers.open(
        game, "TalkingLayer", ownScene(),
        {.data = Value::map({{"uid", member["uid"]}, {"nickname", member["name"]}}), .index = kPrivate}));
}

}  // namespace shanhe
