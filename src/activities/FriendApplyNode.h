#pragma once

#include "net/Reply.h"
#include "nodes/TableView.h"
#include "ui/Tabs.h"
#include "ui/Ui.h"

namespace shanhe {

class EditField;

/// The panel of the welfare hub about players whom this one invited: the tasks that they fulfil for him, the one who
/// invited him, and his own code with those who used it. `data` is the server's state of all that.
class FriendApplyNode : public Layer {
 public:
    static constexpr Size kPanel{740, 400};

    FriendApplyNode(Game& game, const Value& data);

 private:
    void reloadFrndList(int page);
    void showTasks();
    void loadReward();
    void showFriends();
    void take(const Reply& reply, int page);

    void showTask(Group& row, const Value& task);
    void showFriend(Group& row, const Value& person);
    void addPerson(Node& parent, const Value& person, Vec2 place);
    void bind();
    void offerInviter(const Value& hero);
    const Value& taskRow(const Value& task) const;

    Value content_;
    Tabs tabs_;
    Group& page_;
    Ref<TableView> tasks_;
    Ref<EditField> code_;
    std::string appUid_;
    Ref<Layer> talkingLayer_;
};

}  // namespace shanhe
