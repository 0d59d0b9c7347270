/*
 * Loads a table file and hands out its rows, collecting what is wrong instead of stopping at the
 * first fault. A TableFile parses the JSON once, rows() wraps each entry with its place, and the
 * typed readers of a row report to the one shared TableFaults. After a fault the readers still
 * return a value, so the caller must look at the collected faults before it relies on what was
 * read.
 */
#include "rules/TableReader.h"

#include <algorithm>

#include "files/Files.h"

namespace shanhe {

std::string TableFaults::text() const {
    // One broken table is missed by every row that refers to it.
    constexpr std::size_t kMost = 40;
    // With 45 faults this gives 40 lines and then "and 5 more".
    std::string text;
    for (std::size_t i = 0; i < std::min(kMost, list_.size()); ++i) text += (i ? "\n" : "") + list_[i];
    if (list_.size() > kMost) text += "\nand " + std::to_string(list_.size() - kMost) + " more";
    return text;
}

void TableRow::fault(const char* column, const std::string& what) const {
    faults_.add(place_ + ", column " + column, what);
}

int TableRow::integer(const char* column) const {
    if (!row_[column].isInteger()) fault(column, row_.has(column) ? "not a whole number" : "missing");
    return row_[column].toInt();
}

int TableRow::integer(const char* column, int otherwise) const {
    // The default covers only an absent column; one that is there but holds something else is
    // still a fault.
    return row_.has(column) ? integer(column) : otherwise;
}

double TableRow::number(const char* column, double otherwise) const {
    if (!row_.has(column)) return otherwise;
    if (!row_[column].isNumber()) fault(column, "not a number");
    return row_[column].number(otherwise);
}

std::string TableRow::text(const char* column) const {
    // An empty text is a fault as well, reported as "not a text".
    if (!row_[column].isText() || row_[column].str().empty()) {
        fault(column, row_.has(column) ? "not a text" : "missing");
    }
    return row_[column].text();
}

std::string TableRow::text(const char* column, std::string_view otherwise) const {
    return row_.has(column) ? text(column) : std::string(otherwise);
}

std::vector<int> TableRow::integers(const char* column) const {
    std::vector<int> numbers;
    // An absent column gives an empty list without a fault, unlike the required columns.
    if (row_.has(column) && !row_[column].isTable()) fault(column, "not a list");
    row_[column].each([&](const Value::Key&, const Value& entry) {
        if (!entry.isInteger()) fault(column, "holds something other than whole numbers");
        // A wrong entry is reported but still added, so the entries after it keep their positions.
        numbers.push_back(entry.toInt());
    });
    return numbers;
}

int TableRow::within(const char* column, int least, int most) const {
    const int number = integer(column);
    if (number < least || number > most) {
        fault(column,
              std::to_string(number) + " is not within " + std::to_string(least) + " to " + std::to_string(most));
    }
    // A number outside the bounds is returned as it is, not clamped; only the fault tells of it.
    return number;
}

std::string rowName(const Value& row, std::size_t position) {
    auto name = "row " + std::to_string(position);
    if (row["id"].isInteger() || row["id"].isText()) name += " (id " + row["id"].text() + ")";
    return name;
}

TableFile::TableFile(const ink::Files& files, const std::string& name, TableFaults& faults)
    : name_("tables/" + name + ".json"), faults_(faults) {
    const auto text = files.read(name_);
    // After either failure the value stays nil, which rows() uses to tell an unreadable file from
    // an empty part.
    if (!text) {
        faults_.add(name_, "no such file");
        return;
    }
    try {
        value_ = ink::parseJson(*text);
    } catch (const ink::ParseError& error) {
        faults_.add(name_, error.what());
    }
}

const Value& TableFile::at(std::initializer_list<const char*> path) const {
    const Value* value = &value_;
    for (const char* key : path) value = &(*value)[key];
    return *value;
}

std::vector<TableRow> TableFile::rows(std::initializer_list<const char*> path) const {
    std::string part;
    for (const char* key : path) part += (part.empty() ? "" : ".") + std::string(key);
    std::vector<TableRow> rows;
    at(path).each([&](const Value::Key&, const Value& row) {
        // The row refers to the entry and the faults without copying them, so it must not outlive
        // this file. Positions count from 1.
        rows.emplace_back(row, name_ + ", " + part + " " + rowName(row, rows.size() + 1), faults_);
    });
    // A file that can't be read has its fault already.
    if (rows.empty() && !value_.isNil()) faults_.add(name_ + ", " + part, "has no rows");
    return rows;
}

ByRarity TableFile::byRarity(const char* column) const {
    const auto& numbers = at({"confs", column});
    ByRarity found{};
    for (int rarity = 1; rarity <= static_cast<int>(found.size()); ++rarity) {
        // Rarities count from 1 and the array from 0: rarity 1 lands in slot 0.
        auto& number = found[static_cast<std::size_t>(rarity - 1)];
        number = numbers[rarity].toInt();
        if (number <= 0) fault(std::string("confs.") + column, "needs a number for rarity " + std::to_string(rarity));
    }
    return found;
}

void TableFile::fault(const std::string& where, const std::string& what) const {
    faults_.add(where.empty() ? name_ : name_ + ", " + where, what);
}

}  // namespace shanhe
