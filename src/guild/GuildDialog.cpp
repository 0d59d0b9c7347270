/*
 * Builds one form for founding and for editing a group, told apart by whether the given group is
 * nil. A confirmation runs through three steps: confirm checks a new name, judge puts the notice
 * and the name to the word service one at a time, and send asks the server. While a verdict is
 * awaited `judging_` is set, and further confirmations are dropped. The chosen emblem lives in a
 * shared number, so a caller that keeps the pointer can hand it to the next dialog.
 */
#include "guild/GuildDialog.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "core/WordServices.h"
#include "core/Words.h"
#include "guild/Emblem.h"
#include "guild/GuildRow.h"
#include "guild/UpdateIconLayer.h"
#include "net/ServerLink.h"
#include "rules/Rules.h"
#include "ui/Ui.h"
#include "widgets/SkillItem.h"

namespace shanhe {
namespace {

constexpr Size kBox{640, 500};
constexpr float kCaption = 170, kField = 188;

}  // namespace

// `done` must be callable, since it is called without a test once the server agrees. A numeric
// `kuaishen` counts as true only above 0; a value of another type is judged by its own conversion
// to bool.
GuildDialog::GuildDialog(Game& game, const Value& guild, std::function<void()> done, std::shared_ptr<int> icon)
    : Popup(game, kBox, LayerArgs{}, "banner"),
      guild_(guild),
      done_(std::move(done)),
      icon_(icon ? std::move(icon) : std::make_shared<int>(0)),
      joins_(guild["kuaishen"].isNumber() ? guild["kuaishen"].integer() > 0 : static_cast<bool>(guild["kuaishen"])) {
    named("guildDialog");
    // 0 means that nothing has been picked yet. A shared icon of 7 from an earlier dialog stays 7,
    // while 0 takes the group's `avatar`, with 1 as the fallback.
    if (*icon_ == 0) *icon_ = guild["avatar"].toInt(1);
    layOut();
}

void GuildDialog::layOut() {
    constexpr int kLongestName = 9, kLongestNotice = 25, kLongestLevel = 9;
    addTitle(text(isNew() ? "chuangjiangonghui" : "juntuanshezhi"));
    box.add<Label>(text("gonghuitubiao"), 21).tinted(kFontColor).anchored(1, 0.5f).at(kCaption, 382);
    box.add<Button>(game, plateLook(Plate::other, {110, 46}))
        .titled(text("gegnhuan"))
        .at(kField + 180, 382)
        .named("changeEmblem")
        .onTap([this] { pickEmblem(); });
    showEmblem();
    // The fields go downwards in steps of 66. A new group has its name at 294, notice at 228 and
    // level at 162; when editing there is no name, so the notice moves up to 294 and the level to
    // 228. `name_` then stays empty and may be used only if isNew().
    float y = 294;
    if (isNew()) {
        name_ = Ref<GuildField>(addField("gonghuimingzi", y, kLongestName).named("guildName"));
        y -= 66;
    }
    notice_ = Ref<GuildField>(addField("gonghuixuanyan", y, kLongestNotice).named("guildNotice"));
    // The filler for a missing notice isn't put into the field, so the player needn't delete it
    // before typing.
    if (const std::string notice = guild_["notice"].text(); notice != kNoNotice) notice_->setValue(notice);
    y -= 66;
    level_ = Ref<GuildField>(addField("zuididengji", y, kLongestLevel, 120).named("guildLevel"));
    level_->setValue(guild_["kuaishenlvl"].text());
    join_ = Ref<Button>(box.add<Button>(game, ButtonLook{"check_off.png"}).at(kField + 166, y).named("joinAtOnce"));
    join_->onTap([this] { tick(!joins_); });
    box.add<Label>(text("kuaisujiaru"), 20).tinted(kFontColor).anchored(0, 0.5f).at(kField + 194, y);
    // Gives the box, built unticked, the picture that fits `joins_`. It must follow the assignment
    // of `join_`, which tick uses.
    tick(joins_);

    constexpr float kFoot = 54;
    box.add<Button>(game, Plate::main, text(isNew() ? "chuangjian" : "shezhi"))
        .at(kBox.width / 2, kFoot)
        .named("confirmGuild")
        .onTap([this] { confirm(); });
    if (!isNew()) return;
    const int price = game.rules.constant.integer("CREATE_BANGPAI_PRICE");
    box.add<Sprite>("icon_yuanbao.png").scaled(0.8f).at(kBox.width / 2 + 112, kFoot);
    box.add<Label>(join(price, text("yuanbao")), 20)
        .tinted({255, 214, 120})
        .anchored(0, 0.5f)
        .at(kBox.width / 2 + 134, kFoot);
}

GuildField& GuildDialog::addField(const char* caption, float y, int longest, float width) {
    box.add<Label>(text(caption), 21).tinted(kFontColor).anchored(1, 0.5f).at(kCaption, y);
    auto& field = box.add<GuildField>(width);
    field.limit(longest).at(kField + width / 2, y);
    // A new group costs something.
    if (!isNew()) field.onReturn([this] { confirm(); });
    return field;
}

// Runs once for the layout and again after a pick. The old emblem has to go first, or both would
// lie on the same spot.
void GuildDialog::showEmblem() {
    if (emblem_) emblem_->remove();
    emblem_ = Ref<Node>(addEmblem(game, box, *icon_).scaled(0.7f).at(kField + 44, 382));
}

// The dialog is only hidden while the picker is open, so its fields keep what was typed. The
// picker hangs on the dialog's parent, one order higher, and not on the hidden dialog itself.
// Without a parent nothing happens.
void GuildDialog::pickEmblem() {
    if (!parent()) return;
    setVisible(false);
    parent()
        ->add<UpdateIconLayer>(game, *icon_, guard(std::function([this](int skill) {
                                   setVisible(true);
                                   *icon_ = skill;
                                   showEmblem();
                               })))
        .above(order() + 1);
}

void GuildDialog::tick(bool on) {
    joins_ = on;
    join_->setLook({on ? "check_on.png" : "check_off.png"});
}

void GuildDialog::confirm() {
    // A second tap during a verdict or a request must not found or change the group twice. The
    // request is looked up by the parent, the same node that send gives to the server link, so the
    // dialog must be hanging in a scene here.
    if (judging_ || game.server.isAsking(*parent())) return;
    std::vector<std::string> words{notice_->value()};
    if (isNew()) {
        const std::string name = name_->value();
        // What no font shows would stand there as empty boxes for good.
        if (filter_spec_chars(name) != name) return toast(text("mingzifeifa"));
        const TextRule rule{.minLength = 1, .maxLength = game.texts.longestNickname()};
        if (const Validity judged = isValidString(name, rule, game.texts); !judged)
            return toast(judged.message.empty() ? text("minzichangdudwu") : judged.message);
        words.push_back(name);
    }
    judge(std::move(words), [this] { send(); });
}

// Works through the list by calling itself with the rest after each accepted word. For an empty
// notice and the name "Wolves" it drops the first without asking, asks about the second, and then
// finds the list empty and runs `accepted`. If there is nothing to ask about, `accepted` runs at
// once.
void GuildDialog::judge(std::vector<std::string> words, std::function<void()> accepted) {
    while (!words.empty() && words.front().empty()) words.erase(words.begin());
    // Stays true from the first question to the last verdict and falls back when the list is used
    // up. A refusal or a failed request must clear it too, or confirm would never get past its
    // first line again.
    judging_ = !words.empty();
    if (words.empty()) return accepted();
    // A copy, because the erase below destroys or overwrites the front element.
    const std::string first = words.front();
    words.erase(words.begin());
    game.words.replaceSensitiveWords(first,
                                     guard(std::function([this, words, accepted](const WordServices::Verdict& verdict) {
                                         if (verdict.accepted) return judge(words, accepted);
                                         judging_ = false;
                                         toast(text("mingziweijinzi"));
                                     })),
                                     guard(std::function<void()>([this] {
                                         // Without a verdict nothing is sent; the player can
                                         // confirm again.
                                         judging_ = false;
                                         toast(text("wangluoyichang"));
                                     })));
}

void GuildDialog::send() {
    auto data = Value::map(
        {{"notice", notice_->value()}, {"kuaishen", joins_}, {"kuaishenlvl", level_->value()}, {"avatar", *icon_}});
    if (isNew()) {
        // Only a new group gets the filler; an edit sends an emptied notice as it is. layOut turns
        // the filler back into an empty field.
        if (notice_->value().empty()) data.set("notice", kNoNotice);
        data.set("name", name_->value());
    }
    // What was paid for shows even if the dialog has been closed before the answer comes.
    game.server.ask(*parent(), isNew() ? "bangpai#create" : "bangpai#edit", std::move(data),
                    [done = done_](const Reply& reply) {
                        // After a failed reply `done` isn't called, so the caller doesn't take the
                        // change for made.
                        if (reply) done();
                    });
}

}  // namespace shanhe
