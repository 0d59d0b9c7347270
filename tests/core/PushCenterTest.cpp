/*
 * Sends events through a PushCenter whose listeners append their name and payload to one shared
 * text, so a single comparison shows who was called, in what order and with what. Listeners are
 * registered either directly under a tag or through an EventListener, which takes its registration
 * away when it is destroyed. The cases cover repeated tags, a listener that throws, and changes
 * made while an event is running.
 */
#include <gtest/gtest.h>

#include <optional>

#include "base/Log.h"
#include "core/PushCenter.h"

using namespace shanhe;

namespace {

struct Bus : testing::Test {
    PushCenter::Listener note(std::string name) {
        return [this, name](const ink::Value& payload) { heard += name + payload.text(); };
    }

    PushCenter bus;
    std::string heard;
    // Only the addresses matter, as tags of two different owners; the numbers are never read.
    int one = 0, two = 0;
};

TEST_F(Bus, CallsInOrderOfRegistrationAndOncePerTag) {
    bus.addListener("data", note("a"), &one);
    bus.addListener("data", note("b"), &two);
    // Tag one already listens to "data", so this call changes nothing: "a" stays and "again" is
    // never heard. The same tag may still listen to another event.
    bus.addListener("data", note("again"), &one);
    bus.addListener("close", note("c"), &one);
    bus.pushEvent("data", 1);
    EXPECT_EQ(heard, "a1b1");

    bus.removeListenerByNameAndTag("data", &one);
    bus.pushEvent("data", 2);
    bus.pushEvent("close", 3);
    EXPECT_EQ(heard, "a1b1b2c3");
    EXPECT_THROW(bus.addListener("data", note("x"), nullptr), std::invalid_argument);
}

TEST_F(Bus, AFailedListenerEndsAlone) {
    std::string log;
    const ink::log::Capture capture([&](auto, std::string_view line) { log += line; });
    bus.addListener(
        "data", [](const ink::Value&) { throw std::runtime_error("broken scene"); }, &one);
    bus.addListener("data", note("b"), &two);
    bus.pushEvent("data");
    EXPECT_EQ(heard, "b");
    EXPECT_NE(log.find("broken scene"), log.npos);
}

TEST_F(Bus, ListenersMayComeAndGoWhileAnEventRuns) {
    std::optional<EventListener> first(bus), last(bus), late(bus);
    // The running listener removes one that is still waiting, adds another and then destroys
    // itself. "gone" must stay silent, "late" must wait for the next event, and the function must
    // outlive its own removal, since it still writes "!" through what it captured.
    first->on("data", [&](const ink::Value&) {
        heard += "first";
        last.reset();
        late->on("data", note("late"));
        first.reset();
        heard += "!";
    });
    last->on("data", note("gone"));
    bus.pushEvent("data");
    EXPECT_EQ(heard, "first!");
    bus.pushEvent("data");
    EXPECT_EQ(heard, "first!late");
}

}  // namespace
