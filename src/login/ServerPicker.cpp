/*
 * Lists the game servers in two columns and hands the picked id to its owner. One tab shows the
 * whole list at once; the other asks the web API for the zones where the account has a role and
 * filters the same list by them. Both go through show, which rebuilds the buttons, and each way
 * out ends in finish. The box is sized once, by the number of servers when it opens.
 */
#include "login/ServerPicker.h"

#include <algorithm>
#include <set>

#include "core/Endpoints.h"
#include "core/Game.h"
#include "login/Gate.h"
#include "player/Accounts.h"

namespace shanhe {
namespace {

/// With the longest list in view.
constexpr Size kBox{760, 520};
constexpr Rect kList{176, 28, 560, 330};
constexpr float kRow = 74;
constexpr float kColumns[] = {130, 420};
constexpr float kRecentY = 412;

struct Mark {
    const char* state;
    const char* flag;
    const char* words;
};
// The last entry must stay last: markOf falls back on it for an unknown state, and its lack of
// words makes addServerButton leave the flag out.
constexpr Mark kMarks[] = {
    {"x", "dl_lvqizi.png", "xinfu"},   {"b", "dl_huiqizi.png", "huobao"}, {"w", "dl_lvqizi.png", "weihu"},
    {"t", "dl_lvqizi.png", "tuijian"}, {"", "dl_lvqizi.png", ""},
};

const Mark& markOf(const ServerEntry& server) {
    const auto mark = std::ranges::find(kMarks, server.state, &Mark::state);
    return mark == std::end(kMarks) ? std::end(kMarks)[-1] : *mark;
}

/// How much lower the box is when there are few servers.
float spareHeight(const Game& game) {
    // Two servers share a row, and the rows count as at least 2 and at most 4. Five servers make 3
    // rows and a box 74 lower; up to four make it 148 lower, seven or more leave it whole.
    const auto rows = static_cast<int>((game.servers.all().size() + 1) / 2);
    return kRow * static_cast<float>(4 - std::clamp(rows, 2, 4));
}

}  // namespace

ServerPicker::ServerPicker(Game& game, OnPick picked)
    : Popup(game, {kBox.width, kBox.height - spareHeight(game)}),
      picked_(std::move(picked)),
      list_(box.add<ScrollView>(Size{kList.width, kList.height - spareHeight(game)})) {
    const float spare = spareHeight(game);
    // Half the spare height keeps the list's lower edge at 28: with 148 spare the centre drops
    // from 193 to 119 and the height from 330 to 182. What stands above the list moves down by the
    // full amount.
    list_.at(kList.center() - Vec2{0, spare / 2});
    named("servers");
    addTitle(text("xuanzefuwuqi"));
    addTab("quanbuqufu", 328 - spare);
    addTab("yongyoujuese", 264 - spare);
    box.add<Label>(text("zuijindenglu") + "：", 22)
        .tinted(kFontColor)
        .anchored(1, 0.5f)
        .at(kList.x + kColumns[0] - 140, kRecentY - spare);
    addServerButton(box, game.servers.getServerById(game.accounts.userInfoLast().serverId))
        .at(kList.x + kColumns[0], kRecentY - spare);
    tabs_.light(1);
    showAll();
    closeOnAnyTap();
}

void ServerPicker::addTab(const char* title, float y) {
    auto& tab = box.add<Button>(game, tabLook({136, 52}));
    tabs_.add(tab.titled(text(title)).at(kList.x / 2, y));
}

void ServerPicker::showAll() {
    // Otherwise a role query still under way could replace the full list after the player has
    // changed tabs.
    asking_.cancel();
    show(game.servers.all());
}

void ServerPicker::showWithRole() {
    asking_ = game.http.send(
        HttpRequest::get(game.endpoints.publicRoles + "?" + Gate::queryOf(game)), [this](const HttpReply& reply) {
            const Value zones = reply.ok() ? parseJsonOr(reply.body)["server_list"] : Value();
            // A failed or unreadable reply leaves the list that is already shown.
            if (!zones.isTable()) return;
            std::set<int> withRole;
            zones.each([&](const auto&, const Value& zone) { withRole.insert(zone.toInt()); });
            std::vector<ServerEntry> servers = game.servers.all();
            std::erase_if(servers, [&](const ServerEntry& server) { return !withRole.contains(server.zone); });
            show(servers);
        });
}

void ServerPicker::show(const std::vector<ServerEntry>& servers) {
    list_.content().removeChildren();
    // At least the view's height, so a short list starts at the top. With five servers and a
    // height of 256, the fifth goes to the left column at 256 - 2.5 * 74 = 71.
    const float height = std::max(list_.size().height, static_cast<float>((servers.size() + 1) / 2) * kRow);
    list_.setContentSize({kList.width, height});
    if (servers.empty())
        list_.content().add<Label>(text("haimeiyoujuese"), 22).tinted(kFontColor).at(kList.width / 2, height / 2);
    for (std::size_t i = 0; i < servers.size(); ++i) {
        addServerButton(list_.content(), &servers[i])
            .at(kColumns[i % 2], height - (static_cast<float>(i / 2) + 0.5f) * kRow);
    }
}

Button& ServerPicker::addServerButton(Node& parent, const ServerEntry* server) {
    auto& button = parent.add<Button>(game, ButtonLook{"tgjl_1.png", "", "", true, {268, 52}});
    const Vec2 middle = button.box().center();
    button.add<Sprite>("tgjl_2.png").at(middle + Vec2{118, 0});
    if (!server) return button.onTap([this] { finish({}); });

    if (!server->name.empty())
        button.titled(text("xqu", {{"qu", server->name}}), 24).title().shrunkTo(150).at(middle + Vec2{18, 0});
    if (const Mark& mark = markOf(*server); *mark.words) {
        auto& flag = button.add<Sprite>(mark.flag).at(middle + Vec2{-92, 0});
        // State w shares its picture with x and t, and the grey sets it apart.
        flag.setGrey(server->state == "w");
        flag.add<Label>(text(mark.words), 17).tinted(kWhite).outlined(1, kBlack).at(flag.box().center());
    }
    // The id is copied because the entry may belong to the filtered list, which ends with the
    // reply's callback.
    return button.onTap([this, id = server->id] { finish(id); });
}

void ServerPicker::finish(std::optional<std::string> serverId) {
    remove();
    picked_(std::move(serverId));
}

}  // namespace shanhe
