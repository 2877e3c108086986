/*
 * Runs SQL on one SQLite connection; each statement is prepared, bound, stepped once and finalized
 * within a single call, and failures become exceptions. Opening checks the file and sets a damaged
 * one aside. Where the file cannot be used, the work goes on in a copy in memory, until WriteBack
 * moves that into the file.
 */
#include "services/backend/Database.h"

#include <sqlite3.h>

#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/store/Files.h"
#include "engine/text/Text.h"

namespace {

class Statement {
 public:
  Statement(sqlite3* connection, const char* text, std::initializer_list<Database::Value> values)
      : _connection(connection) {
    Check(sqlite3_prepare_v2(connection, text, -1, &_statement, nullptr));
    int place = 0;
    for (const Database::Value& value : values) Bind(++place, value);
  }
  ~Statement() { sqlite3_finalize(_statement); }
  Statement(const Statement&) = delete;
  Statement& operator=(const Statement&) = delete;

  /// Whether there is a row.
  bool Step() {
    const int result = sqlite3_step(_statement);
    if (result != SQLITE_ROW && result != SQLITE_DONE) Check(result);
    return result == SQLITE_ROW;
  }

  /// Readable, whatever was stored: an answer about many players must not fail for the name of one.
  std::vector<std::string> Texts() const {
    std::vector<std::string> texts;
    for (int i = 0; i < sqlite3_column_count(_statement); ++i) {
      // The text is fetched before its length, as SQLite then counts the bytes of that same UTF-8
      // form. NULL gives a null pointer and length 0, thus an empty string.
      const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(_statement, i));
      texts.push_back(Readable(std::string(text ? text : "", sqlite3_column_bytes(_statement, i))));
    }
    return texts;
  }

 private:
  // Text is bound without a copy, so the values must outlive the statement; the lists given to Run
  // and Row do. A nullptr binds nothing, which SQLite reads as NULL.
  void Bind(int place, const Database::Value& value) {
    if (const auto* text = std::get_if<std::string>(&value))
      Check(sqlite3_bind_text(_statement, place, text->data(), static_cast<int>(text->size()), SQLITE_STATIC));
    else if (const auto* number = std::get_if<int64_t>(&value)) Check(sqlite3_bind_int64(_statement, place, *number));
  }
  void Check(int result) const {
    if (result != SQLITE_OK) throw std::runtime_error(std::string("the database: ") + sqlite3_errmsg(_connection));
  }

  sqlite3* _connection;
  sqlite3_stmt* _statement = nullptr;
};

}  // namespace

Database::Database(const std::filesystem::path& file) {
  try {
    OpenWhole(file);
  } catch (const std::runtime_error& failure) {
    if (file.empty()) throw;
    Log::Error("Ranks, friends and purchases are not kept until ", file.string(),
               " can be written again: ", failure.what());
    // Only a whole copy may wait to be moved back: a partial one would replace the fuller records
    // in the file.
    if (CopyIntoMemory(file)) _awaited = file;
    else Log::Error("It cannot be read either: all players begin anew until the services are started anew.");
  }
}

void Database::OpenWhole(const std::filesystem::path& file) {
  if (!Open(file)) {
    _connection = nullptr;
    Log::Error("The players' records in ", file.string(), " are damaged. They were kept as ", SetAside(file).string(),
               ", and the games register anew; put a backup in their place to have ranks and stars again.");
    Open(file);
  }
  Row("PRAGMA journal_mode = WAL", {});  // a killed server leaves whole records
  Run("PRAGMA synchronous = NORMAL");
  // Written on purpose: if this throws, the constructor turns to memory at once and not at a
  // player's first change.
  Run("PRAGMA user_version = 1");  // a full disk may still let it be read
}

/// Says whether all was copied.
static bool Copy(sqlite3* from, sqlite3* into) {
  sqlite3_backup* copy = sqlite3_backup_init(into, "main", from, "main");
  const bool isWhole = copy && sqlite3_backup_step(copy, -1) == SQLITE_DONE;
  // Finishing comes first, so that the copy is released even when it is not whole. For a null copy
  // it gives SQLITE_OK, hence the second condition.
  return sqlite3_backup_finish(copy) == SQLITE_OK && isWhole;
}

bool Database::CopyIntoMemory(const std::filesystem::path& file) {
  _connection = nullptr;
  Open("");
  sqlite3* opened = nullptr;
  sqlite3_open_v2(file.c_str(), &opened, SQLITE_OPEN_READWRITE, nullptr);
  const std::shared_ptr<sqlite3> stored(opened, &sqlite3_close);
  sqlite3_exec(opened, "PRAGMA locking_mode = EXCLUSIVE", nullptr, nullptr, nullptr);  // needs no new file beside it
  return Copy(opened, _connection.get());
}

void Database::MoveBackInto(const std::filesystem::path& file) {
  // Keeps the records in memory alive while OpenWhole replaces _connection; after a failure they
  // are put back and used further.
  const std::shared_ptr<sqlite3> memory = _connection;
  try {
    OpenWhole(file);
    if (!Copy(memory.get(), _connection.get())) throw std::runtime_error(sqlite3_errmsg(_connection.get()));
  } catch (...) {
    _connection = memory;
    throw;
  }
  Log::Info("Ranks, friends and purchases are kept in ", file.string(), " again");
}

bool Database::Open(const std::filesystem::path& file) {
  sqlite3* connection = nullptr;
  const int result = sqlite3_open(file.empty() ? ":memory:" : file.c_str(), &connection);
  // Owned before the result is checked, since SQLite usually hands out a connection to close even
  // when opening fails.
  _connection = {connection, &sqlite3_close};
  if (result != SQLITE_OK) throw std::runtime_error("The database " + file.string() + " cannot be opened.");
  if (!file.empty())
    std::filesystem::permissions(file, std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
  sqlite3_busy_timeout(connection, 2000);
  try {
    return Row("PRAGMA integrity_check(1)", {}).value().at(0) == "ok";
  } catch (const std::runtime_error&) {
    const int cause = sqlite3_errcode(connection);
    // Only these causes count as damage. Others, such as a lock or a failed read, are thrown on,
    // so that OpenWhole does not set a whole file aside for them.
    if (cause != SQLITE_CORRUPT && cause != SQLITE_NOTADB && cause != SQLITE_ERROR) throw;
    return false;
  }
}

int Database::Run(const char* statement, std::initializer_list<Value> values) {
  Statement(_connection.get(), statement, values).Step();
  // Tells of the latest INSERT, UPDATE or DELETE; after a statement of another kind the number is
  // still that of an earlier one.
  return sqlite3_changes(_connection.get());
}

std::optional<std::vector<std::string>> Database::Row(const char* text, std::initializer_list<Value> values) {
  Statement statement(_connection.get(), text, values);
  return statement.Step() ? std::optional(statement.Texts()) : std::nullopt;
}

int64_t Database::LastId() const { return sqlite3_last_insert_rowid(_connection.get()); }

int64_t Database::Bytes() {
  return ReadInt64(Row("SELECT page_count * page_size FROM pragma_page_count, pragma_page_size", {})->at(0)).value();
}

void Database::WriteBack() {
  // Cleared only after the move: if that throws, _awaited stays and the next call tries again.
  if (!_awaited.empty()) MoveBackInto(_awaited);
  _awaited.clear();
  Row("PRAGMA wal_checkpoint(TRUNCATE)", {});
}

// SQLite does not nest BEGIN, so the changes must not call this themselves.
void Database::AllOrNothing(const std::function<void()>& changes) {
  Run("BEGIN");
  try {
    changes();
    Run("COMMIT");
  } catch (...) {
    // After some failures, such as a full disk, SQLite may have rolled back by itself; another
    // ROLLBACK would throw and hide the first cause.
    if (!sqlite3_get_autocommit(_connection.get())) Run("ROLLBACK");
    throw;
  }
}
