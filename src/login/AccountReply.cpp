#include "login/AccountReply.h"

#include <cstdio>

#include "base/Log.h"
#include "core/Numbers.h"
#include "ui/Dialog.h"
#include "ui/Toast.h"

namespace shanhe {

AccountReply AccountReply::from(const ink::HttpReply& reply) {
    if (!reply.ok()) return {};
    const ink::Value body = ink::parseJsonOr(reply.body);
    if (!body.isMap()) return {};
    const ink::Value& data = body["data"];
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
            const TimeSpan left = caldatetime(reply.banLeft);
            char time[64];
            std::snprintf(time, sizeof time, "%02d天%02d小时%02d分%02d秒", static_cast<int>(left.days), left.hours,
                          left.minutes, left.seconds);
            createAlertlayer(asker, ink::join("账号封禁剩余时间：", time, "\n如有疑问，请咨询QQ群客服。"));
            return true;
        }
        case AccountReply::refused:
            if (takesWords) showErrorWindow(asker, reply.msg);
            return takesWords;
        default: return false;
    }
}

}  // namespace shanhe
