#pragma once

#include <deque>
#include <list>
#include <memory>
#include <string>
#include <unordered_map>

#include "base/Clock.h"
#include "graphics/Reader.h"
#include "graphics/Texture.h"

namespace ink {

class Files;
class Pages;

/// Pictures by file name, each loaded once. One that no node uses any more stays at hand until the budget needs its
/// place. `name@2x.png`, where it exists, is taken for `name.png`: the same size in points, twice as sharp.
class Textures {
 public:
    Textures(const Files& files, Pages& pages, std::size_t budget = 40u << 20);

    /// A missing or broken picture gives a marked placeholder and one line in the log.
    std::shared_ptr<const Texture> get(std::string_view name);
    /// Nothing in place of the placeholder. A sheet needs its picture `whole`, with all clear margins.
    std::shared_ptr<const Texture> find(std::string_view name, bool whole = false);

    /// From now on pixels are read on another thread, and brought in by and by. Without this each picture is read when
    /// it is first drawn.
    void readAhead();
    /// Brings in pictures that were read, for about as long; true when none is on its way any more.
    bool bringIn(Seconds most);

    /// Frees every picture that nobody uses.
    void releaseUnused() { shrinkTo(0); }
    /// Reads every picture anew when it is next asked for: other files hold by now. Those in use stay with their users.
    void forget();
    std::size_t bytes() const { return bytes_; }

 private:
    struct Entry {
        std::string name;
        std::shared_ptr<const Texture> texture;
    };

    std::shared_ptr<const Texture> load(const std::string& name, bool whole = false);
    void shrinkTo(std::size_t bytes);

    const Files& files_;
    Pages& pages_;
    std::size_t budget_;
    std::size_t bytes_ = 0;
    /// Latest used first.
    std::list<Entry> entries_;
    std::unordered_map<std::string, std::list<Entry>::iterator> byName_;
    std::shared_ptr<const Texture> placeholder_;
    /// Those asked for whose pixels aren't there yet, the first one first.
    std::deque<std::weak_ptr<const Texture>> arriving_;
    std::unique_ptr<Reader> reader_;
};

}  // namespace ink
