/*
 * Makes a new folder when constructed and deletes it with its content when destroyed. It can't be
 * copied, since two owners would delete the same path.
 */
#pragma once

#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <string>

namespace ink {

/// A folder of its own for each test, gone with it.
class TemporaryFolder {
 public:
    TemporaryFolder() {
        std::string name = (std::filesystem::temp_directory_path() / "ink-test-XXXXXX").string();
        // mkdtemp replaces the X's in place, so it needs a writable buffer; path_ copies the
        // result.
        path_ = mkdtemp(name.data());
    }
    ~TemporaryFolder() { std::filesystem::remove_all(path_); }
    TemporaryFolder(const TemporaryFolder&) = delete;
    TemporaryFolder& operator=(const TemporaryFolder&) = delete;

    std::filesystem::path operator/(std::string_view name) const { return path_ / name; }
    const std::filesystem::path& path() const { return path_; }
    void write(std::string_view name, std::string_view bytes) const {
        // An ofstream makes no folders: for "a/b.txt" the folder "a" must exist first.
        std::filesystem::create_directories((path_ / name).parent_path());
        std::ofstream(path_ / name, std::ios::binary) << bytes;
    }

 private:
    std::filesystem::path path_;
};

}  // namespace ink
