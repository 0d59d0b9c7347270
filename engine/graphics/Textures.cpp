#include "graphics/Textures.h"

#ifdef __GLIBC__
#include <malloc.h>
#endif

#include <array>

#include "base/Log.h"
#include "files/Files.h"
#include "graphics/Arrival.h"
#include "graphics/Pages.h"

namespace ink {

Textures::Textures(const Files& files, Pages& pages, std::size_t budget)
    : files_(files), pages_(pages), budget_(budget) {
#ifdef __GLIBC__
    // To get new memory from the system takes several times as long as to fill it. So what one picture leaves is for
    // the next, whichever thread reads it; only the largest go back, as their room on the heap would stay taken.
    mallopt(M_ARENA_MAX, 1);
    mallopt(M_MMAP_THRESHOLD, 1500 * 1024);
    // Nor does the heap shrink and grow again with each frame.
    mallopt(M_TRIM_THRESHOLD, 10 << 20);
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
            placeholder_ = std::make_shared<Texture>(pages_.place(2, 2, pixels), 2, 2, 1.0f / 24);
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
    const auto file = files_.findAny(names);
    if (!file) return nullptr;
    const float scale = file->name < 2 ? 2 : 1;
    std::function<Image()> read = [name, place = file->place] {
        Image image = Image::decode(Files::readAt(place).value_or(""));
        if (!image) log::warning("broken picture ", name);
        return image;
    };
    auto outline = Image::outlineOfPacked(Files::readAt(file->place, Image::kFirstBytes).value_or(""));
    if (!outline) {
        // Other pictures don't tell beforehand what is clear.
        Image image = read();
        if (!image) return nullptr;
        outline = image.outline();
        read = [image = std::move(image)]() mutable { return std::move(image); };
    }
    const auto [width, height, kept] = *outline;
    const PixelBox box = whole ? PixelBox{0, 0, width, height} : kept;
    const auto arrival = std::make_shared<Arrival>(pages_, box, whole, std::move(read));
    const auto texture = std::make_shared<Texture>(arrival, box.width, box.height, scale);
    texture->setMargins({static_cast<float>(width), static_cast<float>(height)},
                        {static_cast<float>(box.x), static_cast<float>(height - box.y - box.height)});
    std::erase_if(arriving_, [](const auto& other) { return other.expired() || other.lock()->hasArrived(); });
    arriving_.push_back(texture);
    if (reader_) reader_->add(arrival);
    return texture;
}

void Textures::readAhead() {
    reader_ = std::make_unique<Reader>();
}

bool Textures::bringIn(Seconds most) {
    using Time = std::chrono::steady_clock;
    const auto end = Time::now() + most;
    // With each frame anew: a call that comes just before the other thread falls asleep isn't heard.
    if (reader_ && !arriving_.empty()) reader_->goOn();
    while (!arriving_.empty() && Time::now() < end) {
        const auto next = arriving_.front().lock();
        if (next && !next->isRead()) return false;
        if (next) next->arrive();
        arriving_.pop_front();
    }
    return arriving_.empty();
}

void Textures::forget() {
    byName_.clear();
    entries_.clear();
    bytes_ = 0;
    placeholder_.reset();
    // Their files may be gone when they are next looked at.
    if (reader_) readAhead();
    for (const auto& held : arriving_) {
        if (const auto texture = held.lock()) texture->arrive();
    }
    arriving_.clear();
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
