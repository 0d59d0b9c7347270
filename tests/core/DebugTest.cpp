/*
 * Describes a nested value and checks that the texts under password, token, key and secret names
 * stay out of the result at every depth, while harmless entries remain readable.
 */
#include <gtest/gtest.h>

#include "core/Debug.h"

using namespace shanhe;

TEST(DebugDump, HidesSecretsAtEveryDepth) {
    const ink::Value value = ink::parseJson(
        R"({"user": "lord", "pass": "p1", "deep": {"access_token": "p2", "auth_key": "p3", "clientSecret": {"x": "p4"}, "lvl": 7}})");
    const std::string text = describe(value);
    EXPECT_NE(text.find("lord"), text.npos);
    EXPECT_NE(text.find("lvl = 7"), text.npos);
    for (const char* secret : {"p1", "p2", "p3", "p4"}) EXPECT_EQ(text.find(secret), text.npos) << text;
    // With a depth of 1 the inner map isn't opened, so its lvl is gone too.
    EXPECT_EQ(describe(value, 1).find("lvl"), text.npos);
}
