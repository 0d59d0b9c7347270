#pragma once

#include <initializer_list>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "rules/Records.h"

namespace ink {
class Files;
}

namespace shanhe {

/// Everything that is wrong with the tables, each with its file, row and column, so that one start shows all of it.
class TableFaults {
 public:
    void add(const std::string& place, const std::string& what) { list_.push_back(place + ": " + what); }
    const std::vector<std::string>& list() const { return list_; }
    bool empty() const { return list_.empty(); }
    std::string text() const;

 private:
    std::vector<std::string> list_;
};

struct TableError : std::runtime_error {
    explicit TableError(const TableFaults& faults) : std::runtime_error(faults.text()), faults(faults.list()) {}
    std::vector<std::string> faults;
};

/// One row of a table. A column without `otherwise` must be there; reading it wrongly is a fault, never an exception.
class TableRow {
 public:
    TableRow(const Value& row, std::string place, TableFaults& faults)
        : row_(row), place_(std::move(place)), faults_(faults) {}

    int integer(const char* column) const;
    int integer(const char* column, int otherwise) const;
    double number(const char* column, double otherwise) const;
    std::string text(const char* column) const;
    std::string text(const char* column, std::string_view otherwise) const;
    std::vector<int> integers(const char* column) const;
    /// A number from `least` to `most`.
    int within(const char* column, int least, int most) const;

    const Value& value() const { return row_; }
    const Value& operator[](const char* column) const { return row_[column]; }
    const std::string& place() const { return place_; }
    void fault(const char* column, const std::string& what) const;

 private:
    const Value& row_;
    std::string place_;
    TableFaults& faults_;
};

/// One file of `tables/`.
class TableFile {
 public:
    TableFile(const ink::Files& files, const std::string& name, TableFaults& faults);

    /// The rows of a part of the file, by the keys that lead to it. A missing or empty part is a fault.
    std::vector<TableRow> rows(std::initializer_list<const char*> path) const;
    /// A part of `confs` that counts something above 0 for each rarity.
    ByRarity byRarity(const char* column) const;
    const Value& at(std::initializer_list<const char*> path) const;
    const Value& value() const { return value_; }
    void fault(const std::string& where, const std::string& what) const;

 private:
    std::string name_;
    TableFaults& faults_;
    Value value_;
};

/// What a fault calls a row: its position, and its id when it has one.
std::string rowName(const Value& row, std::size_t position);

}  // namespace shanhe
