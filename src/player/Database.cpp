/*
 * Keeps texts under keys in one SQLite table. The constructor opens the file and tests it; damage
 * leads to one retry with a new file, and a database that still can't be used is replaced by one
 * in memory, filled with what can be read. The first change after a commit opens a transaction
 * that later changes join, and `commit` ends it. Reads use the same connection and so see changes
 * that aren't committed yet.
 */
#include "player/Database.h"

#include <sqlite3.h>

#include "base/Log.h"

namespace shanhe {
namespace {

using Handle = std::unique_ptr<sqlite3, int (*)(sqlite3*)>;
using Statement = std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)>;

constexpr auto kTable = "CREATE TABLE IF NOT EXISTS entries (key TEXT PRIMARY KEY, value TEXT NOT NULL) WITHOUT ROWID";

// When the SQL can't be prepared, for example because the table is missing, the statement is null.
// Stepping it gives an error code and no row, so the callers treat it like any other failure.
Statement prepare(sqlite3* handle, std::string_view sql) {
    sqlite3_stmt* statement = nullptr;
    sqlite3_prepare_v2(handle, sql.data(), static_cast<int>(sql.size()), &statement, nullptr);
    return {statement, sqlite3_finalize};
}

// SQLITE_TRANSIENT makes SQLite copy the text, so a temporary may be passed, as `inMemory` does
// with its address.
void bindText(const Statement& statement, int position, std::string_view text) {
    // An empty view may hold no address, which would bind NULL.
    sqlite3_bind_text64(statement.get(), position, text.empty() ? "" : text.data(), text.size(), SQLITE_TRANSIENT,
                        SQLITE_UTF8);
}

// Takes the length from SQLite, so a zero byte within the text doesn't cut it short. An empty
// value may come as a null pointer.
std::string column(const Statement& statement) {
    const auto* bytes = static_cast<const char*>(sqlite3_column_blob(statement.get(), 0));
    return bytes ? std::string(bytes, static_cast<std::size_t>(sqlite3_column_bytes(statement.get(), 0))) : "";
}

int run(sqlite3* handle, const char* sql) {
    return sqlite3_exec(handle, sql, nullptr, nullptr, nullptr);
}

// A failed open isn't reported here: it shows when `begin` runs its first statement.
// SQLITE_OPEN_URI also lets a later ATTACH on this connection take "file:" addresses, which
// `inMemory` needs. A lock held by another connection is waited for up to 500 milliseconds.
Handle open(const std::string& name) {
    sqlite3* handle = nullptr;
    sqlite3_open_v2(name.c_str(), &handle, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE | SQLITE_OPEN_URI, nullptr);
    sqlite3_busy_timeout(handle, 500);
    return {handle, sqlite3_close_v2};
}

bool isSound(sqlite3* handle) {
    const auto check = prepare(handle, "PRAGMA quick_check(1)");
    return check && sqlite3_step(check.get()) == SQLITE_ROW && column(check) == "ok";
}

/// Ready to read and write, or the reason why not.
int begin(sqlite3* handle) {
    // With a write-ahead log a commit doesn't wait for the disk, and a kill can't leave half of one.
    int result = run(handle, "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL");
    // Each step runs only after success, so the first error survives and the constructor can tell
    // damage from a file that can't be written.
    if (result == SQLITE_OK) result = run(handle, kTable);
    // SQLite quietly opens a write-protected file for reading only, and creating a table that
    // exists already succeeds there, so this has to be asked.
    if (result == SQLITE_OK && sqlite3_db_readonly(handle, "main") == 1) result = SQLITE_READONLY;
    if (result == SQLITE_OK && !isSound(handle)) result = SQLITE_CORRUPT;
    return result;
}

void setAside(const std::filesystem::path& file) {
    std::error_code ignored;
    // The log moves along with the database: left behind, it could be taken for the new file's
    // log. "x.db-wal" becomes "x.db.damaged-wal", the name that SQLite looks for beside
    // "x.db.damaged".
    for (const char* part : {"", "-wal", "-shm"}) {
        auto from = file;
        auto to = file;
        std::filesystem::rename(from += part, (to += ".damaged") += part, ignored);
    }
}

// These three letters have a meaning in a URI. "a?b.db" with "mode=ro" becomes
// "file:a%3fb.db?mode=ro"; unescaped, the name would end at "a".
std::string address(const std::filesystem::path& file, std::string_view option) {
    std::string text = "file:";
    for (const char letter : file.generic_string()) {
        if (letter == '%') {
            text += "%25";
        } else if (letter == '?') {
            text += "%3f";
        } else if (letter == '#') {
            text += "%23";
        } else {
            text += letter;
        }
    }
    return text.append("?").append(option);
}

Handle inMemory(const std::filesystem::path& file) {
    auto handle = open(":memory:");
    run(handle.get(), kTable);
    // In a folder that can't be written only an "immutable" file opens, and that leaves out what its log still holds.
    for (const char* option : {"mode=ro", "immutable=1"}) {
        const auto attach = prepare(handle.get(), "ATTACH ? AS disk");
        bindText(attach, 1, address(file, option));
        if (sqlite3_step(attach.get()) != SQLITE_DONE) continue;
        // A failed INSERT leaves no rows behind, so the second option starts with an empty table.
        // When both fail, the database in memory stays empty.
        const bool copied = run(handle.get(), "INSERT INTO entries SELECT key, value FROM disk.entries") == SQLITE_OK;
        // Frees the name "disk", which the next ATTACH uses again.
        run(handle.get(), "DETACH disk");
        if (copied) break;
    }
    return handle;
}

}  // namespace

Database::Database(const std::filesystem::path& file) : handle_(open(file.string())) {
    int result = begin(handle_.get());
    if (result == SQLITE_CORRUPT || result == SQLITE_NOTADB) {
        ink::log::error("The local database ", file, " is damaged. It is kept as ", file.filename().string(),
                        ".damaged, and a new one begins.");
        // The connection must be closed before its files are renamed.
        handle_.reset();
        setAside(file);
        handle_ = open(file.string());
        result = begin(handle_.get());
    }
    if (result == SQLITE_OK) return;
    ink::log::error("The local database ", file, " can't be written (", sqlite3_errstr(result),
                    "). Saved accounts, settings and chat lines last until the program ends.");
    lasting_ = false;
    handle_ = inMemory(file);
}

// Closing the connection rolls back an open transaction, so changes without a `commit` are lost.
Database::~Database() = default;

// A missing key gives nothing, a stored empty text gives an empty string.
std::optional<std::string> Database::getValue(std::string_view key) const {
    const auto query = prepare(handle_.get(), "SELECT value FROM entries WHERE key = ?");
    bindText(query, 1, key);
    if (sqlite3_step(query.get()) != SQLITE_ROW) return {};
    return column(query);
}

std::vector<std::string> Database::keys(std::string_view beginning) const {
    // Unlike LIKE, this takes "%" and "_" literally and tells upper from lower case. An empty
    // beginning matches all keys.
    const auto query = prepare(handle_.get(), "SELECT key FROM entries WHERE substr(key, 1, length(?1)) = ?1");
    bindText(query, 1, beginning);
    std::vector<std::string> found;
    while (sqlite3_step(query.get()) == SQLITE_ROW) found.push_back(column(query));
    return found;
}

bool Database::setValue(std::string_view key, std::string_view value) {
    return change("INSERT OR REPLACE INTO entries VALUES (?, ?)", key, value);
}

bool Database::delValue(std::string_view key) {
    // Deleting a key that isn't there also succeeds.
    return change("DELETE FROM entries WHERE key = ?", key, {});
}

bool Database::change(std::string_view statement, std::string_view key, std::optional<std::string_view> value) {
    // Autocommit is on only outside a transaction. Two calls of `setValue` and one `commit` thus
    // share one BEGIN, and both values reach the disk together or not at all.
    if (sqlite3_get_autocommit(handle_.get())) run(handle_.get(), "BEGIN IMMEDIATE");
    const auto prepared = prepare(handle_.get(), statement);
    bindText(prepared, 1, key);
    if (value) bindText(prepared, 2, *value);
    if (sqlite3_step(prepared.get()) == SQLITE_DONE) return true;
    ink::log::error("The local database can't store ", key, ": ", sqlite3_errmsg(handle_.get()));
    return false;
}

bool Database::commit() {
    // With no transaction open there is nothing to commit, which counts as success.
    if (sqlite3_get_autocommit(handle_.get()) || run(handle_.get(), "COMMIT") == SQLITE_OK) return true;
    ink::log::error("The local database can't commit: ", sqlite3_errmsg(handle_.get()));
    // Drops all changes since the last commit; otherwise the transaction would stay open and later
    // changes would join it. The message is logged first because this statement replaces it.
    run(handle_.get(), "ROLLBACK");
    return false;
}

}  // namespace shanhe
