/*
 * Collects a name, a password, an optional phone number and mail, and asks the web API to create
 * the account. The area list opens beside the phone field and sets area_, whose prefix goes in
 * front of the number. On success the new account replaces the saved one, the form empties, and a
 * REGISTER_SUCCESS event is posted; a refusal leaves the fields as they are for another try.
 */
#include "login/RegisterForm.h"

#include "core/Channel.h"
#include "core/Endpoints.h"
#include "core/Game.h"
#include "core/Host.h"
#include "login/AreaCodes.h"
#include "login/WebQuery.h"
#include "nodes/TableView.h"
#include "player/Accounts.h"

namespace shanhe {
namespace {

constexpr int kLongest = 12;
/// A longer password is accepted, but easily mistyped on a phone.
constexpr std::size_t kHandyPassword = 8;

}  // namespace

RegisterForm::RegisterForm(Game& game)
    : AccountForm(game, {540, 420}),
      user_(addField(text("yonghuming"), text("str_dl8"), 340, true)),
      password_(addField(text("mima"), text("str_dl8"), 280, true)),
      phone_(addPhone(220)),
      mail_(addField(text("youxiangfbt"), text("youxiangsr"), 160)) {
    user_.named("newUser");
    password_.mode(EditBox::Mode::password).named("newPassword");
    mail_.limit(100).named("mail");
    // Starting to type in a field closes the area list, which would otherwise stay open over the
    // form.
    for (EditField* field : {&user_, &password_, &phone_, &mail_}) {
        field->onBegan([this] { closeAreas(); });
        field->onReturn([this] { registerAccount(); });
    }
    user_.onReturn([this] {
        if (user_.value().size() > kLongest) return toast(text("zhanghaochangduda8ge"));
        registerAccount();
    });
    password_.onEnded([this] {
        if (password_.value().size() > kHandyPassword) toast(text("mimachangduda8ge"));
    });
    addButton(text("zhuce"), plateLook(Plate::main), {box.size().width / 2, 70}, [this] {
        registerAccount();
    }).named("register");
    // Needs the area button that addPhone made, and gives it a title that agrees with area_ from
    // the start.
    chooseArea(game.channel.isAbroad() ? kTaiwan : kMainland);
}

// Runs while the members are being initialised. It builds an ordinary field, then shrinks it to
// make room for the area button, so the row keeps its outer edges.
EditField& RegisterForm::addPhone(float y) {
    constexpr Size kArea{154, 46};
    constexpr float kGap = 6;
    auto& phone = addField(text("shoujihao"), text("str_dlcanChoose"), y);
    phone.mode(EditBox::Mode::number).limit(18).named("phone");
    // The area takes the left part of the row.
    const float left = phone.position().x - phone.size().width / 2;
    areaButton_ = &box.add<Button>(game, ButtonLook{"daanniu.png", "", "", true, kArea});
    areaButton_->at(left + kArea.width / 2, y).named("area").onTap([this] { toggleAreas(); });
    areaButton_->add<Sprite>("sanjiao.png").scaled(0.7f).at(kArea.width - 18, kArea.height / 2);
    // The button and the gap take 154 + 6 = 160 from the row; a field 400 wide would keep 240,
    // with its right edge where it was.
    const float width = phone.size().width - kArea.width - kGap;
    return phone.sized(width, phone.size().height).at(left + kArea.width + kGap + width / 2, y);
}

void RegisterForm::reset() {
    for (EditField* field : {&user_, &password_, &phone_, &mail_}) field->setValue("");
    closeAreas();
}

bool RegisterForm::closeAreas() {
    if (!areas_) return false;
    // The reference is emptied as the node goes, so another call finds nothing to remove.
    // toggleAreas relies on the returned true to know that this tap was for closing.
    std::exchange(areas_, nullptr)->remove();
    return true;
}

// Takes an index into kAreaCodes, counted from 0.
void RegisterForm::chooseArea(int area) {
    area_ = area;
    areaButton_->titled(kAreaCodes[area].text(), 16);
}

void RegisterForm::toggleAreas() {
    if (closeAreas()) return;
    constexpr Size kPlate{210, 280}, kCell{186, 34};
    // Beside the button, which closes it again.
    const float left = areaButton_->position().x + areaButton_->size().width / 2 + 6;
    auto& plate = box.add<NineSlice>("ditu.png", kPlate)
                      .at(left + kPlate.width / 2, box.size().height / 2)
                      .above(1)
                      .named("areas");
    areas_ = Ref<Node>(plate);
    auto& list = plate.add<TableView>(Size{kCell.width, kPlate.height - 24}).at(plate.box().center());
    list.setBounceEnabled(false);
    list.cellCount([] { return static_cast<int>(std::size(kAreaCodes)); })
        .cellSize(kCell)
        .onCell([this, kCell](Group& cell, int row) {
            // A cell can still hold the button from an earlier fill, so it is emptied first.
            cell.removeChildren();
            auto& button =
                cell.add<Button>(game, ButtonLook{"xiaoanniu.png", "", "", true, {kCell.width, kCell.height - 2}});
            // Table rows count from 1: row 1 shows and chooses kAreaCodes[0].
            button.titled(kAreaCodes[row - 1].text(), 16).at(cell.box().center()).onTap([this, row] {
                chooseArea(row - 1);
                closeAreas();
            });
        });
    list.reloadData();
}

void RegisterForm::registerAccount() {
    // Copies, because the reply comes later and the fields may have changed by then; the account
    // saved is the one that was sent.
    const std::string user = user_.value(), password = password_.value(), mail = mail_.value();
    if (!accepts(user, password, kLongest)) return;
    const std::string query = webQuery({{"qudao", game.channel.text()},
                                        {"id", user},
                                        {"pwd", password},
                                        {"phone", kAreaCodes[area_].prefix + phone_.value()},
                                        {"email", mail}});
    ask(game.endpoints.accountRegister + query, "zhuceyonghushibaijc",
        [this, user, password, mail](const AccountReply& reply) {
            // A taken name has words of its own, and a refusal with a message shows the server's.
            // What is left of the range, such as a refusal without a message, gets the general
            // words, as does a missing answer.
            if (reply.code == AccountReply::nameTaken) return toast(text("yonghuyicunzai"));
            if (reply.code == AccountReply::refused && !reply.msg.empty()) return toast(reply.msg);
            const bool refused = reply.code >= AccountReply::noSuchAccount && reply.code <= AccountReply::refused;
            if (!reply.answered || refused) return toast(text("zhuceyonghushibaijc"));

            if (!game.host.extraChannel.isNil()) game.channel.replace(game.host.extraChannel);
            // Cleared first, so nothing of the previous account, such as its nickname, stays
            // beside the new fields.
            game.accounts.clearUserIfo();
            game.accounts.setLastUser(
                {.id = user, .password = password, .platform = LoginType::official, .email = mail});
            game.accounts.registerNewUser(user);
            reset();
            post(Value::map(
                {{"result", REGISTER_SUCCESS}, {"username", user}, {"type", static_cast<int>(LoginType::official)}}));
        });
}

}  // namespace shanhe
