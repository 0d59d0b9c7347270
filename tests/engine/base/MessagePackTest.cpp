/*
 * Compares written MessagePack with exact bytes, reads the same bytes back, and feeds the reader
 * damaged input. The cases sit on both sides of each limit where the writer moves to a wider form.
 * Values compare by content and not by form, which is why a map written as a list still equals the
 * original after reading.
 */
#include <gtest/gtest.h>

#include "base/Value.h"

namespace ink {
namespace {

// Taking the literal's length keeps zero bytes, at which a plain C string would end.
std::string operator""_b(const char* bytes, std::size_t size) {
    return {bytes, size};
}

std::string head(const Value& value, std::size_t count) {
    return toMessagePack(value).substr(0, count);
}

// Unsigned forms aren't written, so 128 takes a signed 16-bit number instead of one byte. A whole
// double such as -129.0 is written as an integer, while 1e19 exceeds 64 signed bits and stays a
// double. A map numbered 1, 2 becomes a list, as does an empty one; a map that begins at 2, or has
// the text "1" as its key, stays a map.
TEST(MessagePack, WritesEachFormUpToItsLastValue) {
    const std::pair<Value, std::string> cases[] = {
        {nullptr, "\xc0"_b},
        {false, "\xc2"_b},
        {true, "\xc3"_b},
        {0, "\0"_b},
        {127, "\x7f"_b},
        {128, "\xd1\x00\x80"_b},
        {32767, "\xd1\x7f\xff"_b},
        {32768, "\xd2\x00\x00\x80\x00"_b},
        {2147483647, "\xd2\x7f\xff\xff\xff"_b},
        {2147483648ll, "\xd3\x00\x00\x00\x00\x80\x00\x00\x00"_b},
        {-1, "\xff"_b},
        {-32, "\xe0"_b},
        {-33, "\xd0\xdf"_b},
        {-128, "\xd0\x80"_b},
        {-129, "\xd1\xff\x7f"_b},
        {-32769, "\xd2\xff\xff\x7f\xff"_b},
        {-2147483649ll, "\xd3\xff\xff\xff\xff\x7f\xff\xff\xff"_b},
        {0.5, "\xcb\x3f\xe0\x00\x00\x00\x00\x00\x00"_b},
        {-129.0, "\xd1\xff\x7f"_b},
        {1e19, "\xcb\x43\xe1\x58\xe4\x60\x91\x3d\x00"_b},
        {Value::list(), "\x90"_b},
        {Value::map(), "\x90"_b},
        {Value::map({{1, "a"}, {2, "b"}}), "\x92\xa1\x61\xa1\x62"_b},
        {Value::map({{2, true}}), "\x81\x02\xc3"_b},
        {Value::map({{"1", true}}), "\x81\xa1\x31\xc3"_b},
    };
    for (const auto& [value, bytes] : cases) {
        EXPECT_EQ(toMessagePack(value), bytes) << toJson(value);
        EXPECT_EQ(parseMessagePack(bytes), value) << toJson(value);
    }
}

// The short form holds up to 31 bytes (a0 + 31 = bf). At 32 the writer goes straight to the 16-bit
// count da, passing over the 8-bit form d9.
TEST(MessagePack, WritesCountsWithoutStr8) {
    EXPECT_EQ(head(std::string(31, 'x'), 1), "\xbf"_b);
    EXPECT_EQ(head(std::string(32, 'x'), 3), "\xda\x00\x20"_b);
    EXPECT_EQ(head(std::string(65535, 'x'), 3), "\xda\xff\xff"_b);
    EXPECT_EQ(head(std::string(65536, 'x'), 5), "\xdb\x00\x01\x00\x00"_b);
    EXPECT_EQ(head(Value::List(15, 1), 1), "\x9f"_b);
    EXPECT_EQ(head(Value::List(16, 1), 3), "\xdc\x00\x10"_b);
}

// Some cases announce up to 4294967295 entries with hardly a byte behind them, so a count can't be
// believed before the data is there. Others have a second value after the first, the unused byte
// c1, or nil and a list as map keys. The deep one nests 100000 lists and must meet a limit before
// the call stack ends.
TEST(MessagePack, RefusesWhatIsDamaged) {
    std::string deep(100000, '\x91');
    const std::string cases[] = {
        "",
        "\xda\x00\x05"_b + "abc",
        "\xdd\xff\xff\xff\xff"_b,
        "\xdf\xff\xff\xff\xff\x01"_b,
        "\x01\x02"_b,
        "\xc1"_b,
        "\x81\xc0\x01"_b,
        "\x81\x90\x01"_b,
        deep + '\x01',
        "\xdb\x7f\xff\xff\xff"_b + "x",
    };
    for (const std::string& bytes : cases) EXPECT_THROW(parseMessagePack(bytes), ParseError) << bytes.substr(0, 10);
}

}  // namespace
}  // namespace ink
