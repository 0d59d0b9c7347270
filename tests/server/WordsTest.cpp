/*
 * Checks that the word lists exist and read alike in both scripts, that an unknown name throws,
 * and that letters follow the player's script.
 */
#include "server/world/Words.h"

#include "TestClient.h"

namespace shanhe::server {
namespace {

TEST(Words, EverybodySeesTheSameNames) {
    // Called for its effect alone; the result isn't used.
    testRules();
    for (const char* name : {"lordNames", "lordTitles", "suggestedNames", "suggestedTitles", "groupNames", "rude",
                             "accountRule", "accountNotStored"}) {
        // Comparing comes second, since a missing list could equal its own conversion.
        EXPECT_FALSE(words(name).isNil()) << name;
        EXPECT_EQ(inScript(words(name), "tw"), words(name)) << name;
    }
    for (const Value& notice : words("notices").items()) EXPECT_EQ(inScript(notice[1], "tw"), notice[1]);
}

TEST(Words, AWrongNameIsTold) {
    testRules();
    ink::Random random(1);
    EXPECT_THROW(anyOf("lordNamess", random), std::logic_error);
}

TEST_F(ServerTest, SpeaksThePlayersScript) {
    start();
    play();
    // Set after play(), so it concerns the requests from here on.
    language = "tw";
    const Value letter = ask("mail#load")["box"][1];
    EXPECT_EQ(letter["title"].text(), "歡迎來到亂世");
}

}  // namespace
}  // namespace shanhe::server
