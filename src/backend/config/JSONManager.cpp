/*
 * Runs a clock set by the server and keeps copies of remote files in the preferences. RefreshTime
 * asks for the time again and again, and GetServerTime adds the real time that has passed since
 * the last answer. A return from the background makes the clock unknown until a new answer comes.
 * For files, RefreshFiles compares the server's hashes with the stored ones and has LoadFile fetch
 * what differs; GetJSON reads only the stored copy.
 */
#include "backend/config/JSONManager.h"

#include "backend/URLs.h"
#include "backend/ZAVServer.h"
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/http/Http.h"
#include "engine/http/HttpForm.h"
#include "engine/store/Preferences.h"
#include "engine/text/Json.h"
#include "foundation/storage/settings.h"

DESCRIBE(JSONManager, Component) {}

namespace {

thread_local Ref<JSONManager> instance;

constexpr std::string_view keyLastTimeInGame = "LastTimeInGameOnline";

/// What the server calls the file. It knows files by names that are cut where the version file's folder ends.
std::string ServerPath(const std::string& url) {
  // The place to cut is measured in the version file's address, so it fits addresses that begin
  // the same way. The limit keeps substr from throwing on a shorter one, which gives an empty
  // name.
  constexpr std::string_view folder = "zav-config/";
  return url.substr(std::min(URLs::CheckVersion().find(folder) + folder.size(), url.size()));
}

std::string FileKey(const std::string& url) {
  std::string key = ServerPath(url);
  std::erase(key, '/');
  return key;
}

}  // namespace

JSONManager& JSONManager::Instance() {
  // Wake sets the instance, so it has to run within Add for the line below to find one.
  if (!instance) SceneObject::Create("JSONManager").Add<JSONManager>();
  return *instance;
}

void JSONManager::Wake() {
  if (instance) return Destroy(object);
  instance = this;
  object.Persist();
  urls = {URLs::adChestSettingsPath()};
  StartRoutine(RefreshFiles(urls));
  _refresh = StartRoutine(RefreshTime());
}

// --- The clock ---

int JSONManager::GetServerTime() const {
  // With an answer of 1000 received at 20, a call at 50.7 starts from 1030.7.
  return _isTimeKnown ? Truncated(_serverTime + Clock::RealTime() - _receivedAt) : 0;
}

int JSONManager::lastTimeInGameOnline() { return ZAVStorage::Get<int>(keyLastTimeInGame); }

Routine JSONManager::LoadServerTime() {
  constexpr int attempts = 3;
  settings::UpdateIdPlayer();
  for (int i = 0; i < attempts; ++i) {
    // Noted anew for each attempt, so that an answer which a return has overtaken is dropped and
    // the next attempt can still succeed.
    const int returns = _returns;
    const auto request = ZAVServer::Post(HttpForm().Add("action", "get_time").Add("app_version", ZAVServer::version),
                                         URLs::pathToServer() + "tessergrad/action.php");
    co_await request;
    const std::optional<int> time = ReadInt(ZAVServer::Sanitize(request));
    // No real time passes in the background, so an answer from before it would be late by all of it.
    if (time && returns == _returns) {
      _serverTime = *time;
      _receivedAt = Clock::RealTime();
      // The event comes only when the time turns from unknown to known, and after both values are
      // set, so that listeners can use the clock. Later answers correct it silently.
      if (!std::exchange(_isTimeKnown, true)) serverTimeUpdate();
      co_return;
    }
    co_await Seconds(0.5);
  }
}

Routine JSONManager::RefreshTime() {
  for (;;) {
    StartRoutine(LoadServerTime());
    // While no answer has arrived when the wait begins, the next request follows after 5 seconds
    // instead of 600.
    co_await Seconds(_isTimeKnown ? 600 : 5);
  }
}

void JSONManager::OnPause(bool isPaused) {
  if (isPaused) return;
  // The clock stood still in the background, so on return it still shows the time of leaving. It
  // must be stored before the flag falls, since GetServerTime gives 0 afterwards.
  if (_isTimeKnown) ZAVStorage::Set<int>(keyLastTimeInGame, GetServerTime(), true);
  _isTimeKnown = false;
  ++_returns;
  _refresh.Stop();
  _refresh = StartRoutine(RefreshTime());
}

// --- Remote files ---

std::string JSONManager::GetJSON(const std::string& url) { return Preferences::Text("JSONFile_" + FileKey(url)); }

Routine JSONManager::RefreshFiles(std::vector<std::string> addresses) {
  Json names = Json::array();
  for (const std::string& url : addresses) names.push_back(ServerPath(url));
  if (names.empty()) co_return;

  const auto request =
      Http::Post(URLs::pathToServer() + "get_files_info.php",
                 HttpForm().Add("app_version", ":").Add("prefix", "zav-config").Add("names", WriteJson(names)));
  co_await request;
  const auto hashes = request->HasSucceeded() ? ReadJson(request->body) : std::nullopt;
  if (!hashes || !hashes->is_object()) co_return;

  for (const std::string& url : addresses) {
    const auto hash = hashes->find(ServerPath(url));
    if (hash == hashes->end() || !hash->is_string()) continue;
    const std::string known = Preferences::Text("JSONHash_" + FileKey(url));
    // A file without a stored hash is loaded in any case.
    if (known.empty() || known != hash->get<std::string>()) StartRoutine(LoadFile(url, hash->get<std::string>()));
  }
}

Routine JSONManager::LoadFile(std::string url, std::string hash) {
  const auto request = Http::Get(url);
  co_await request;
  if (!request->HasSucceeded()) co_return;
  // The hash is stored only along with a body that arrived. After a failure the old pair stays,
  // and the next comparison tries again.
  Preferences::SetText("JSONFile_" + FileKey(url), request->body);
  Preferences::SetText("JSONHash_" + FileKey(url), hash);
  Preferences::Flush();
}
