/*
 * Runs a dialog that takes a new name through several checks before it is sent. Leaving the field
 * calls judgeInput, which may correct the text; confirm then tests the name locally, has the word
 * service judge it and hands it to send. The flag accepted_ links these steps: it is down while
 * the text is being edited or has been corrected unseen. From the word check to the server's
 * answer a modal layer covers the game, and each way out has to lift it.
 */
#include "widgets/RenameLayer.h"

#include "core/Game.h"
#include "core/Sounds.h"
#include "core/Texts.h"
#include "core/WordServices.h"
#include "core/Words.h"
#include "net/ServerLink.h"
#include "player/User.h"
#include "rules/Rules.h"
#include "ui/Dialog.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr Size kBox{542, 300};
constexpr int kLongestInput = 20;

}  // namespace

RenameLayer::RenameLayer(Game& game, Price price, std::function<void()> closed)
    : InfoBox(game, kBox, std::move(closed)), field_(box.add<EditField>(text("str_piInputNewname"))) {
    const Vec2 middle = box.box().center();
    addTitle(text("qiming"));
    box.add<Label>(text("qingzhugongqiming"), 20)
        .tinted(kFontColor)
        .shrunkTo(kBox.width - 60)
        .at(middle.x, kBox.height - 92);

    field_.limit(kLongestInput).sized(360, 60).at(middle + Vec2{-26, 4}).named("newName");
    field_.onBegan([this] { accepted_ = false; }).onEnded([this] { judgeInput(); });
    addSuggestion(middle + Vec2{196, 4});
    if (price == Price::shown) {
        addPrice({110, 56});
    } else {
        // The return key confirms only where no price is shown, so a paid change takes a tap on
        // the button.
        field_.onReturn([this] { confirm(); });
    }
    box.add<Button>(game, Plate::main, text("queding")).at(middle.x, 56).named("confirmName").onTap([this] {
        confirm();
    });
}

void RenameLayer::addSuggestion(Vec2 place) {
    auto& dice = box.add<Button>(game, ButtonLook{"res_shuijiqiming.png"}).at(place).named("suggestName");
    dice.run(forever(sequence({rotateTo(0.3s, 5), rotateTo(0.3s, -5)})));
    dice.onTap([this] {
        game.words.getRandomName(guard(std::function([this](const std::string& name, const std::string& refusal) {
            // A refusal is told, but the name that came with it still goes into the field.
            if (!refusal.empty()) toast(refusal);
            field_.setValue(name);
            // A suggested name wasn't typed, so there is no correction the player would have to
            // look at first.
            accepted_ = true;
        })));
    });
}

void RenameLayer::addPrice(Vec2 place) {
    box.add<Sprite>("icon_yuanbao.png").at(place);
    box.add<Label>(std::to_string(game.rules.constant.integer("CHANG_NAME_PRICE")), 22)
        .tinted(kFontColor)
        .anchored(0, 0.5f)
        .at(place + Vec2{26, 0});
}

void RenameLayer::judgeInput() {
    const std::string written = field_.value(), kept = filter_spec_chars(written);
    // Filters first and cuts afterwards, so that characters that are dropped don't use up the
    // permitted length.
    const std::string fitting = strSub(kept, 1, game.texts.longestNickname());
    accepted_ = fitting == written;
    if (accepted_) return;
    field_.setValue(fitting);
    // If the filter changed nothing, the text was merely too long; otherwise it held forbidden
    // characters, and that message wins even when it was too long as well.
    toast(text(kept == written ? "minzichangdudwu" : "mingzifeifa"));
}

void RenameLayer::confirm() {
    const std::string name = trimmed(field_.value());
    if (!accepted_) {
        // The first tap after a correction only asks the player to look at the name. Raising the
        // flag here lets the second tap through.
        accepted_ = true;
        return toast(text("qqrnc"));
    }
    if (name.empty()) return toast(text("qsrnc"));
    if (name == game.user.nickname) return toast(text("xinjiuchongfu"));
    const TextRule rule{TextRule::Kind::nickname, 1, game.texts.longestNickname()};
    if (const Validity judged = isValidString(name, rule, game.texts); !judged) {
        return toast(judged.message.empty() ? text("mingzifeifa") : judged.message);
    }

    showModalLayerBlack(game, true);
    // Lifts the modal layer before telling why; both a refused name and a failed word check end
    // here.
    const auto refuse = [this](const std::string& why) {
        showModalLayerBlack(game, false);
        toast(why);
    };
    game.words.replaceSensitiveWords(name,
                                     guard(std::function([this, name, refuse](const WordServices::Verdict& verdict) {
                                         if (verdict.accepted) return send(name);
                                         refuse(verdict.refusal(game.texts));
                                     })),
                                     guard(std::function<void()>([this, refuse] { refuse(text("wangluoyichang")); })));
}

void RenameLayer::send(const std::string& name) {
    game.server.ask(*this, "user#changname", Value::map({{"name", name}}), [this](const Reply& reply) {
        // Lifted before the reply is looked at, as a failed request would otherwise leave the game
        // covered.
        showModalLayerBlack(game, false);
        if (reply && renamed_) renamed_();
    });
}

}  // namespace shanhe
