/*
 * Sets up two buttons in a scene with a badge node over them and checks which badge sprites show
 * as the tip flags change. Each change clears the flags, sets a new list and pushes
 * kRedDotsChanged on the bus, and visibility is then read from sprites found by name under the
 * buttons. The steps build on each other: a button goes first, then the badge node, and events
 * keep coming after both.
 */
#include <gtest/gtest.h>

#include "app/Script.h"
#include "core/Events.h"
#include "game/Application.h"
#include "support/OffScreen.h"
#include "ui/Scene.h"
#include "ui/Ui.h"
#include "widgets/MainHotNode.h"

namespace shanhe {
namespace {

TEST(MainHotNode, ADotHidesWhatIsNewAndFollowsTheFlags) {
    const ink::TemporaryFolder folder;
    Application application{offScreen(folder)};
    Game& game = application.game();
    game.engine.show(std::make_unique<Scene>(game, "TestScene"));
    game.engine.frame(0s);
    Scene& scene = dynamic_cast<Scene&>(*game.engine.scene());
    const auto change = [&](std::initializer_list<const char*> flags) {
        game.tips.clear();
        for (const char* flag : flags) game.tips.setval(flag);
        game.bus.pushEvent(event::kRedDotsChanged);
    };

    auto& store = scene.add<Group>().sized(100, 80).scaled(0.5f);
    auto& mail = scene.add<Group>();
    // Both store flags are set here, and the dot wins: hotSpr shows and xinSpr stays hidden.
    change({"X:STORE", "H:STORE:FREE", "H:MAIL"});
    auto& badges =
        scene.add<MainHotNode>(game,
                               std::vector<HotPointEntry>{{"store", BadgePlace::hubBar, Ref<Node>(store)},
                                                          {"mail", BadgePlace::roundButton, Ref<Node>(mail), true}},
                               std::vector<HotPointEntry>{{"store_xin", BadgePlace::hubBar, Ref<Node>(store)}});
    const auto seen = [](Node& button, const char* badge) { return button.child(badge)->visible(); };
    EXPECT_TRUE(seen(store, "hotSpr"));
    EXPECT_FALSE(seen(store, "xinSpr"));
    EXPECT_FALSE(seen(mail, "hotSpr"));
    EXPECT_EQ(store.child("hotSpr")->scale(), (Vec2{1, 1}));
    EXPECT_EQ(store.child("hotSpr")->position(), (Vec2{135, 67}));

    change({"X:STORE", "H:MAIL"});
    EXPECT_FALSE(seen(store, "hotSpr"));
    EXPECT_TRUE(seen(store, "xinSpr"));
    EXPECT_TRUE(seen(mail, "hotSpr")) << "the lock counted at the beginning only";

    // The entry for mail is still in the node's list when its button goes, and the next event must
    // still reach the store.
    mail.remove();
    change({"H:STORE:FREE"});
    EXPECT_TRUE(seen(store, "hotSpr"));
    // An event without flags would hide the dot if the node still heard it. That hotSpr stays also
    // shows that it lives on the button and not in the node.
    badges.remove();
    game.engine.frame(0s);
    change({});
    EXPECT_TRUE(seen(store, "hotSpr"));
}

}  // namespace
}  // namespace shanhe
