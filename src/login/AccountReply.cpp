/*
 * Turns an HTTP answer into an AccountReply and shows the player the refusals that have a message.
 * Missing fields fall back to defaults, so callers test `answered` first and then err and code.
 */
#include "login/AccountReply.h"

#include "core/Game.h"
#include "core/Numbers.h"
#include "ui/Dialog.h"
#include "ui/Toast.h"

namespace shanhe {

AccountReply AccountReply::from(const ink::HttpReply& reply) {
    if (!reply.ok()) return {};
    const ink::Value body = ink::parseJsonOr(reply.body);
    if (!body.isMap()) return {};
    const ink::Value& data = body["data"];
    // The values follow the order of the struct's members; a member moved there has to move here
    // too.
    return {true,
            body["err"].toInt(-1),
            body["code"].toInt(),
            body["jwt"].text(),
            data["uid"].text(),
            data["name"].text(),
            data["avatar"].text(),
            body["fh_time"].integer(),
            body["msg"].text()};
}

bool showRefusal(Screen& asker, const AccountReply& reply, bool takesWords) {
    switch (reply.code) {
        case AccountReply::noSuchAccount: return showErrorWindow(asker, asker.text("yonghubucunzai")), true;
        case AccountReply::wrongPassword: return showErrorWindow(asker, asker.text("mimacuowu")), true;
        case AccountReply::banned: {
            if (reply.banLeft <= 0) return true;
            createAlertlayer(asker,
                             asker.text("zhanghaofengjin", {{"time", longTime(reply.banLeft, asker.game.texts)}}));
            return true;
        }
        // Without takesWords nothing is shown and false is returned, which leaves the answer to
        // the caller.
        case AccountReply::refused:
            if (takesWords) showErrorWindow(asker, reply.msg);
            return takesWords;
        default: return false;
    }
}

}  // namespace shanhe
