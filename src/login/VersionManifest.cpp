/*
 * Splits version texts into numbers to compare them, and turns a manifest's JSON into a map of
 * files whose paths, digests and sizes have been checked. One unusable entry voids the whole
 * manifest, so a caller gets the full list or nothing.
 */
#include "login/VersionManifest.h"

#include <array>
#include <charconv>

#include "base/Log.h"
#include "base/Value.h"
#include "core/Words.h"
#include "files/Files.h"

namespace shanhe {
namespace {

std::array<int, 3> numbers(std::string_view version) {
    std::array<int, 3> parts{};
    for (int& part : parts) {
        // A missing part stays 0, so "1.2" reads as {1, 2, 0}. The arrays compare as numbers from
        // the left, which puts 9 before 10.
        const auto end = std::min(version.find('.'), version.size());
        std::from_chars(version.data(), version.data() + end, part);
        version.remove_prefix(std::min(end + 1, version.size()));
    }
    return parts;
}

bool isDigest(std::string_view text) {
    return text.size() == 32 && text.find_first_not_of("0123456789abcdefABCDEF") == text.npos;
}

}  // namespace

bool olderVersion(std::string_view one, std::string_view other) {
    return numbers(one) < numbers(other);
}

std::optional<VersionManifest> VersionManifest::parse(std::string_view json) {
    const ink::Value record = ink::parseJsonOr(json);
    VersionManifest manifest{record["EngineVersion"].text(), record["GameVersion"].text(), {}};
    if (manifest.engineVersion.empty() || manifest.gameVersion.empty()) return {};

    bool sound = true;
    record["asserts"].each([&](const ink::Value::Key& key, const ink::Value& file) {
        const std::int64_t size = file[2].integer(-1);
        const std::string digest = lower(file[1].text());
        if (!ink::staysInside(key.text()) || !isDigest(digest) || size < 0) {
            if (sound) ink::log::warning("a manifest lists an unusable file: ", key.text());
            sound = false;
            // Ends this entry alone. The rest are still gone through, and the flag keeps later
            // ones out of the log.
            return;
        }
        manifest.files[key.text()] = {digest, static_cast<std::uint64_t>(size)};
    });
    if (!sound) return {};
    return manifest;
}

}  // namespace shanhe
