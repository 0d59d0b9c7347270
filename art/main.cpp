/*
 * Paints the pictures that JSON lists describe. With --sheet they all go onto one contact sheet;
 * otherwise the run locks the result folder, sweeps out what belongs to lists that are gone, and
 * reads each remaining list into entries, seeds and a Record. Entries of which the Record lacks a
 * file become jobs, and paintAll spreads these over threads. The records are closed and ninja is
 * told after the last job, and a run with a failed job ends before that.
 */
#include "Brushes.h"
#include "List.h"
#include "Noise.h"
#include "Paper.h"
#include "Record.h"
#include "Sheet.h"
#include "Text.h"

#include <fcntl.h>
#include <sys/file.h>

#include <atomic>
#include <cerrno>
#include <cmath>
#include <cstdio>
#include <fstream>
#include <functional>
#include <map>
#include <mutex>
#include <thread>

using namespace art;
namespace fs = std::filesystem;

namespace {

/// Two painters would write the same files, and one whose build was killed paints on. The first one's end lets the next
/// begin.
void waitForOthers(const fs::path& result) {
    // The descriptor stays open until the process ends, because the lock goes with it: closing it
    // here would let the next painter in while this one still works.
    const int folder = open(result.c_str(), O_RDONLY);
    // A signal can break off the wait with EINTR before the lock is held, so it is asked for
    // again.
    while (flock(folder, LOCK_EX) != 0 && errno == EINTR) {
    }
}

/// A list that has gone takes its pictures along: the game would find them before those of the others.
void sweepLists(const fs::path& lists, const fs::path& result) {
    // Folders are gathered first and removed afterwards, since removing them during the walk would
    // take directories away from under the iterator.
    std::vector<fs::path> gone;
    for (const fs::path& file : fs::recursive_directory_iterator(result)) {
        if (file.filename() != ".painted") continue;
        const fs::path folder = file.parent_path();
        // Undoes the naming in main: RESULT/ui/icons/.painted belongs to ART/ui/icons.json.
        if (!fs::exists(lists / folder.lexically_relative(result).concat(".json"))) gone.push_back(folder);
    }
    for (const fs::path& folder : gone) fs::remove_all(folder);
}

// The folder stays empty for a contact sheet, which doesn't write its pictures one by one.
struct Job {
    Entry entry;
    fs::path folder;
};

/// Runs the work on several threads. Returns false when one failed, after telling why.
bool paintAll(const std::vector<Job>& jobs, unsigned threads, const std::function<void(const Job&)>& work) {
    std::atomic<size_t> next = 0;
    std::atomic<bool> sound = true;
    std::mutex console;
    std::vector<std::jthread> painters;
    for (unsigned i = 0; i < threads; ++i)
        painters.emplace_back([&] {
            // Each index is handed out once, so a thread with quick jobs takes more of them. A
            // thread ends when it draws an index past the last: 3 jobs on 2 threads leave the
            // counter at 5.
            for (size_t job; (job = next++) < jobs.size();) {
                // An exception that left the thread would end the whole program. Caught here, it
                // costs one job and the others are still painted.
                try {
                    work(jobs[job]);
                } catch (const std::exception& error) {
                    const std::lock_guard lock(console);
                    std::fprintf(stderr, "paint: %s\n", error.what());
                    sound = false;
                }
            }
        });
    // Destroying the threads joins them, so the result is read after the last job is done.
    painters.clear();
    return sound;
}

/// Every picture at one size in rows with its name: the quickest way to look over what changed.
void contactSheet(std::vector<Job> jobs, const fs::path& file, unsigned threads) {
    // Has to be done before painting starts, because a picture's place on the sheet is its index
    // in this vector.
    std::erase_if(jobs, [](const Job& job) {
        return job.entry.kind == "sheet" || job.entry.kind == "bitmapfont" || job.entry.kind == "particles";
    });
    constexpr int cell = 220, columns = 7;
    // Rounds up: 15 pictures make (15 + 6) / 7 = 3 rows, 14 make 2. No pictures make 0, hence the
    // minimum of one row below.
    const int rows = static_cast<int>(jobs.size() + columns - 1) / columns;
    const Paper sheet = newPaper(columns * cell, std::max(1, rows) * cell);
    cairo_t* cr = cairo_create(sheet.get());
    cairo_set_source_rgb(cr, 0.36, 0.34, 0.33);
    cairo_paint(cr);
    std::mutex table;
    paintAll(jobs, threads, [&](const Job& job) {
        const Paper picture = paintPicture(job.entry);
        // Pictures are painted in parallel, but all threads draw on the same cairo context, which
        // can't serve two at once.
        const std::lock_guard lock(table);
        // Works because paintAll passes on a reference into this very vector; a copied job would
        // have no index. Index 9 gives column 2, row 1, so its centre is at 550, 320.
        const auto place = static_cast<int>(&job - jobs.data());
        const double width = cairo_image_surface_get_width(picture.get()),
                     height = cairo_image_surface_get_height(picture.get());
        // Shrinks but never enlarges, and leaves room for the name below: a picture of 408 by 100
        // gets min(1, 204 / 408, 184 / 100) = 0.5.
        const double scale = std::min({1.0, (cell - 16) / width, (cell - 36) / height});
        cairo_save(cr);
        cairo_translate(cr, place % columns * cell + cell / 2.0, place / columns * cell + cell / 2.0 - 10);
        cairo_scale(cr, scale, scale);
        cairo_set_source_surface(cr, picture.get(), -width / 2, -height / 2);
        cairo_paint(cr);
        cairo_restore(cr);
        cairo_set_source_rgb(cr, 1, 1, 1);
        textPath(cr, job.entry.picture.name, 13, place % columns * cell + cell / 2.0,
                 place / columns * cell + cell - 10.0);
        cairo_fill(cr);
    });
    cairo_destroy(cr);
    save(sheet.get(), file);
}

int usage() {
    std::fputs(
        "paint ART-FOLDER RESULT-FOLDER [--jobs N]   paints what changed in every list\n"
        "paint --sheet OUT.png LIST.json...          shows whole lists at a glance\n",
        stderr);
    return 2;
}

}  // namespace

int main(int count, char** values) {
    std::vector<std::string> arguments(values + 1, values + count);
    unsigned threads = std::max(1u, std::thread::hardware_concurrency());
    // Counts only as the last two arguments and is cut off, so that the checks below see just the
    // paths. A value that isn't a number becomes 0 and then one thread.
    if (arguments.size() > 2 && arguments[arguments.size() - 2] == "--jobs") {
        threads = static_cast<unsigned>(std::max(1, std::atoi(arguments.back().c_str())));
        arguments.resize(arguments.size() - 2);
    }
    if (arguments.size() < 2) return usage();
    try {
        std::vector<Job> jobs;
        if (arguments[0] == "--sheet") {
            for (size_t i = 2; i < arguments.size(); ++i)
                for (Entry& entry : readList(arguments[i])) jobs.push_back({std::move(entry), {}});
            contactSheet(std::move(jobs), arguments[1], threads);
            return 0;
        }

        fs::create_directories(arguments[1]);
        // The folder must exist before it can be locked, and the lock must be held before
        // sweepLists deletes anything in it.
        waitForOthers(arguments[1]);
        sweepLists(arguments[0], arguments[1]);
        const Brushes brushes(arguments[0]);
        std::vector<Record> records;
        std::map<std::string, fs::path> lists;
        for (const fs::path& file :
             fs::recursive_directory_iterator(arguments[0], fs::directory_options::follow_directory_symlink)) {
            const fs::path list = file.lexically_relative(arguments[0]);
            // Looks at the first part of the path alone: sound/effects.json is skipped,
            // ui/sound.json is read.
            if (file.extension() != ".json" || list.begin()->string() == "sound") continue;
            const fs::path folder = arguments[1] / list.parent_path() / list.stem();
            std::vector<Entry> entries = readList(file);
            Record::Seeds seeds;
            for (const Entry& entry : entries) {
                const std::uint32_t seed = seedOf(entry.picture.params.dump()) ^ brushes.seedOf(entry);
                for (const std::string& name : filesOf(entry)) {
                    // The game would find one of them alone, whichever screen asks, and in either size.
                    std::string asked = name;
                    if (const auto size = asked.find("@2x"); size != std::string::npos) asked.erase(size, 3);
                    if (const auto [other, isNew] = lists.emplace(asked, file); !isNew)
                        throw std::runtime_error(file.string() + ": " + asked + " is in " + other->second.string() +
                                                 " already");
                    seeds.emplace(name, std::to_string(seed));
                }
            }
            // The reference is good for this round only, as the next emplace_back may move the
            // records.
            const Record& record = records.emplace_back(folder / ".painted", std::move(seeds));
            for (Entry& entry : entries) {
                // One lacking file is enough to paint the whole entry again.
                if (std::ranges::any_of(filesOf(entry), [&](const std::string& name) { return record.lacks(name); }))
                    jobs.push_back({std::move(entry), folder});
            }
        }
        const bool sound = paintAll(jobs, threads, [](const Job& job) {
            // True means that makeTable has dealt with the entry; the rest are painted as single
            // pictures.
            if (makeTable(job.entry, job.folder)) return;
            save(paintPicture(job.entry).get(), job.folder / fileName(job.entry.picture.name, job.entry.scale));
        });
        if (!sound) return 1;
        for (const Record& record : records) record.close();
        Record::tellNinja(fs::path(arguments[1]) / "painted", records);
        if (!jobs.empty()) std::printf("painted %zu pictures\n", jobs.size());
    } catch (const std::exception& error) {
        std::fprintf(stderr, "paint: %s\n", error.what());
        return 1;
    }
    return 0;
}
