// The library would read headers of Boost that nothing here needs.
#define MSGPACK_NO_BOOST

#include <bit>
#include <msgpack.hpp>

#include "base/Value.h"

namespace ink {
namespace {

// Appends a value to `bytes_` depth first: write() picks the form by kind, and writeTable() calls
// it again for each item. take() moves the bytes out, so it comes last.
class Writer {
 public:
    std::string take() { return std::move(bytes_); }

    void write(const Value& value) {
        if (value.isNil()) {
            byte(0xc0);
        } else if (value.isBool()) {
            byte(value ? 0xc3 : 0xc2);
        } else if (value.isNumber() && static_cast<double>(value.integer()) == value.number()) {
            // However it is held here: the server reads a whole number only from an integer.
            writeInteger(value.integer());
        } else if (value.isNumber()) {
            // Reached by fractions and by numbers that no 64-bit integer holds. 2.0 went out as
            // the integer 2 above, 2.5 comes here, and so does 1e300, for which integer() gives 0.
            byte(0xcb);
            bigEndian(std::bit_cast<std::uint64_t>(value.number()), 8);
        } else if (value.isText()) {
            writeText(value.str());
        } else {
            writeTable(value);
        }
    }

 private:
    void byte(unsigned value) { bytes_.push_back(static_cast<char>(value)); }

    // Highest byte first, as MessagePack demands: 0x1234 with a count of 2 gives 0x12, then 0x34.
    // Bits above the count are dropped, which keeps a negative number right as long as it fits.
    void bigEndian(std::uint64_t value, int count) {
        while (count-- > 0) byte(static_cast<unsigned>(value >> (8 * count)) & 0xff);
    }

    void writeInteger(std::int64_t n) {
        const auto bits = static_cast<std::uint64_t>(n);
        // These numbers are their own single byte: 127 is 0x7f, -1 is 0xff and -32 is 0xe0.
        if (n >= -32 && n <= 127) return byte(static_cast<unsigned>(bits & 0xff));
        // A small positive number never travels as int8: the server reads 128 and up from int16 on.
        if (n < 0 && n >= INT8_MIN) return byte(0xd0), bigEndian(bits, 1);
        // The narrowest signed form that fits: 200 becomes d1 00 c8, while -100 has already left
        // as d0 9c.
        if (n >= INT16_MIN && n <= INT16_MAX) return byte(0xd1), bigEndian(bits, 2);
        if (n >= INT32_MIN && n <= INT32_MAX) return byte(0xd2), bigEndian(bits, 4);
        byte(0xd3);
        bigEndian(bits, 8);
    }

    /// Short forms up to `few`, then a 16-bit and a 32-bit count.
    void writeCount(std::size_t count, unsigned shortForm, std::size_t few, unsigned form16) {
        // The short form carries the count in its low bits: a text of 3 bytes starts with 0xa0 |
        // 3, which is 0xa3. The marker for 32 bits directly follows the one for 16, hence the
        // `form16 + 1` below.
        if (count <= few) return byte(shortForm | static_cast<unsigned>(count));
        if (count <= 0xffff) return byte(form16), bigEndian(count, 2);
        byte(form16 + 1);
        bigEndian(count, 4);
    }

    void writeText(const std::string& text) {
        // Five bits of count allow 31 bytes in the short form. A text of 40 bytes goes straight to
        // the 16-bit count, as da 00 28.
        writeCount(text.size(), 0xa0, 31, 0xda);
        bytes_ += text;
    }

    void writeTable(const Value& table) {
        // The count and the kind stand before the entries, so the table is walked twice. each()
        // runs in key order, which makes comparing with a running number enough. A list passes,
        // and so does an empty table, since nothing clears the flag; a text key "1" makes it a
        // map.
        bool array = true;
        std::int64_t next = 1;
        table.each(
            [&](const Value::Key& key, const Value&) { array = array && key.isNumber() && key.number() == next++; });
        array ? writeCount(table.size(), 0x90, 15, 0xdc) : writeCount(table.size(), 0x80, 15, 0xde);
        table.each([&](const Value::Key& key, const Value& item) {
            // An array carries no keys; its order implies them.
            if (!array) key.isNumber() ? writeInteger(key.number()) : writeText(std::get<std::string>(key.data));
            write(item);
        });
    }

    std::string bytes_;
};

// Copies everything out of the library's object, so the result doesn't depend on the unpacked
// memory. Nil and extension types give nil.
Value fromObject(const msgpack::object& object) {
    switch (object.type) {
        case msgpack::type::BOOLEAN: return object.via.boolean;
        case msgpack::type::POSITIVE_INTEGER:
            if (object.via.u64 > INT64_MAX) return static_cast<double>(object.via.u64);
            return static_cast<std::int64_t>(object.via.u64);
        case msgpack::type::NEGATIVE_INTEGER: return object.via.i64;
        case msgpack::type::FLOAT32:
        // The library widens a 32-bit float into the same field.
        case msgpack::type::FLOAT64: return object.via.f64;
        case msgpack::type::STR: return std::string(object.via.str.ptr, object.via.str.size);
        case msgpack::type::BIN: return std::string(object.via.bin.ptr, object.via.bin.size);
        case msgpack::type::ARRAY: {
            Value::List list;
            for (const auto& item : object.via.array) list.push_back(fromObject(item));
            return list;
        }
        case msgpack::type::MAP: {
            Value::Map map;
            for (const auto& entry : object.via.map) {
                const Value key = fromObject(entry.key);
                if (!key.isText() && !key.isNumber()) throw ParseError("a map key that is neither text nor number");
                Value value = fromObject(entry.val);
                if (value.isNil()) continue;
                // A fractional key loses its fraction, so 2.7 is stored under 2. If a key comes
                // twice, the later value that isn't nil stays.
                map.insert_or_assign(key.isText() ? Value::Key(key.str()) : Value::Key(key.integer()),
                                     std::move(value));
            }
            return map;
        }
        default: return {};
    }
}

}  // namespace

std::string toMessagePack(const Value& value) {
    Writer writer;
    writer.write(value);
    return writer.take();
}

Value parseMessagePack(std::string_view bytes) {
    // A frame can't hold more entries than bytes; a count that promises more is a lie that would only eat memory.
    constexpr std::size_t kDeepest = 100;
    const std::size_t most = bytes.size();
    try {
        std::size_t end = 0;
        // The depth limit also bounds the recursion in fromObject().
        const msgpack::unpack_limit limit(most, most, most, most, most, kDeepest);
        const auto handle = msgpack::unpack(bytes.data(), bytes.size(), end, nullptr, nullptr, limit);
        // unpack() stops after one complete value, so anything left over has to be noticed here.
        if (end != bytes.size()) throw ParseError("bytes after the end of a MessagePack value");
        // The copy is made while `handle` lives, because the handle owns the memory of the arrays
        // and maps.
        return fromObject(handle.get());
    } catch (const ParseError&) {
        // ParseError is a std::exception as well; without this clause the next one would replace
        // its message.
        throw;
    } catch (const std::exception&) {
        throw ParseError("broken MessagePack of " + std::to_string(bytes.size()) + " bytes");
    }
}

}  // namespace ink
