#include "graphics/Textures.h"

#ifdef __GLIBC__
#include <malloc.h>
#endif

#include <array>

#include "base/Log.h"
#include "files/Files.h"
#include "graphics/Pages.h"

namespace ink {
namespace {

/// Clear pixels cost as much to keep and to draw as any others. A large picture loses its clear margins when that is
/// worth it; small ones, which may be stretched or cut, stay as they are.
std::shared_ptr<const Texture> withoutMargins(Pages& pages, const Image& image, float scale) {
    constexpr int kLarge = 512;
    int left = 0, top = 0, right = image.width, bottom = image.height;
    if (image.width > kLarge && image.height > kLarge) {
        const auto rowIsClear = [&](int y) {
            const auto* row = image.pixels.data() + 4 * static_cast<std::ptrdiff_t>(y) * image.width;
            for (int x = 0; x < image.width; ++x) {
                if (row[4 * x + 3]) return false;
            }
            return true;
        };
        const auto columnIsClear = [&](int x) {
            for (int y = top; y < bottom; ++y) {
                if (image.at(x, y).a) return false;
            }
            return true;
        };
        while (top < bottom - 1 && rowIsClear(top)) ++top;
        while (bottom > top + 1 && rowIsClear(bottom - 1)) --bottom;
        while (left < right - 1 && columnIsClear(left)) ++left;
        while (right > left + 1 && columnIsClear(right - 1)) --right;
    }
    const int width = right - left, height = bottom - top;
    const bool worthIt = static_cast<double>(width) * height < 0.8 * image.width * image.height;
    if (!worthIt) return pages.add(image, scale);
    const Image rest = image.part(left, top, width, height);
    auto texture = pages.add(rest, scale);
    texture->setMargins({static_cast<float>(image.width), static_cast<float>(image.height)},
                        {static_cast<float>(left), static_cast<float>(image.height - bottom)});
    return texture;
}

}  // namespace

Textures::Textures(const Files& files, Pages& pages, std::size_t budget)
    : files_(files), pages_(pages), budget_(budget) {
#ifdef __GLIBC__
    // Pictures come and go by the megabyte; on the common heap their room would stay taken.
    mallopt(M_MMAP_THRESHOLD, 256 * 1024);
    // Nor does the heap shrink and grow again with each frame.
    mallopt(M_TRIM_THRESHOLD, 8 << 20);
#endif
}

std::shared_ptr<const Texture> Textures::find(std::string_view name, bool whole) {
    std::string key(name);
    if (auto known = byName_.find(key); known != byName_.end()) {
        entries_.splice(entries_.begin(), entries_, known->second);
        const auto& texture = entries_.front().texture;
        return texture == placeholder_ ? nullptr : texture;
    }
    auto texture = load(key, whole);
    if (!texture) return nullptr;
    bytes_ += texture->bytes();
    entries_.push_front({key, texture});
    byName_.emplace(std::move(key), entries_.begin());
    shrinkTo(budget_);
    return texture;
}

std::shared_ptr<const Texture> Textures::get(std::string_view name) {
    if (auto texture = find(name)) return texture;
    if (byName_.contains(std::string(name))) return placeholder_;
    if (!placeholder_) {
        placeholder_ = load("missing.png");
        if (!placeholder_) {
            const std::uint8_t pixels[] = {200, 0, 200, 255, 40, 0, 40, 255, 40, 0, 40, 255, 200, 0, 200, 255};
            placeholder_ = pages_.add(2, 2, 1.0f / 24, pixels);
        }
    }
    // Kept under the missing name too, so that the log tells it once.
    log::warning("no picture ", name);
    std::string key(name);
    entries_.push_front({key, placeholder_});
    byName_.emplace(std::move(key), entries_.begin());
    return placeholder_;
}

std::shared_ptr<const Texture> Textures::load(const std::string& name, bool whole) {
    const std::string sharp = sharpName(name);
    const std::array<std::string, 4> names{packedName(sharp), sharp, packedName(name), name};
    const auto file = files_.readAny(names);
    if (!file) return nullptr;
    const float scale = file->name < 2 ? 2 : 1;
    Image image = Image::decode(file->bytes, std::move(room_));
    if (!image) return log::warning("broken picture ", name), nullptr;
    auto texture = whole ? pages_.add(image, scale) : withoutMargins(pages_, image, scale);
    room_ = std::move(image.pixels);
    return texture;
}

void Textures::forget() {
    byName_.clear();
    entries_.clear();
    bytes_ = 0;
    placeholder_.reset();
}

void Textures::shrinkTo(std::size_t bytes) {
    for (auto entry = entries_.end(); entry != entries_.begin() && bytes_ > bytes;) {
        --entry;
        if (entry->texture.use_count() > 1) continue;
        bytes_ -= entry->texture->bytes();
        byName_.erase(entry->name);
        entry = entries_.erase(entry);
    }
}

}  // namespace ink
