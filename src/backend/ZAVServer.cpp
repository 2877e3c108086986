/*
 * Registers the player with the backend and keeps telling it about him. Waking loads the stored
 * id, starts a registration if that is no valid one, and starts an endless loop that reports where
 * he is. That loop, the opening report and the purchase report wait until an id is there, so they
 * may start before registration ends. Requests go out through Post, which signs the body and adds
 * the player's secret with a growing number. If the backend answers the loop with 401, he
 * registers anew.
 */
#include "backend/ZAVServer.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/crypto/Crypto.h"
#include "engine/device/DeviceFacts.h"
#include "engine/http/Http.h"
#include "engine/http/HttpForm.h"
#include "engine/http/ServiceKeys.h"
#include "engine/network/Room.h"
#include "engine/store/Preferences.h"
#include "foundation/BuildNumberForInapps.h"
#include "foundation/storage/SaveAndLoad.h"
#include "foundation/storage/settings.h"
#include "lobby/profile/PlayerProfile.h"
#include "match/GameController.h"
#include "progression/levels/LevelManager.h"
#include "social/party/ConnectPartyController.h"

DESCRIBE(ZAVServer, Component) {}

// One client and one id for each thread, so games on different threads do not share a player.
thread_local Ref<ZAVServer> ZAVServer::instance;
thread_local std::string ZAVServer::idPlayer;

namespace {

constexpr int longestName = 19;

/// By their numbers on the backend.
constexpr TypeGame modes[] = {TypeGame::Offline,        TypeGame::Lobby,      TypeGame::TDM,        TypeGame::deathmath,
                              TypeGame::race,           TypeGame::tanks,      TypeGame::Zombie,     TypeGame::normal,
                              TypeGame::CopsAndRobbers, TypeGame::SkyBlock,   TypeGame::Boostball,  TypeGame::Critterra,
                              TypeGame::WalkingRobots,  TypeGame::MechdropV2, TypeGame::Brawlfields};

/// The number of the mode that others see the player in.
int GetGameModeNumber() {
  // In `modes` 7 belongs to `normal`, but that type is told as lobby below, so a 7 from here means
  // offline play alone.
  constexpr int lobby = 1, offline = 7;
  // Comes before the offline check: without a match, even an offline player counts as in the
  // lobby.
  if (!GameController::instance) return lobby;
  if (settings::offlineMode()) return offline;
  const TypeGame type = GameController::instance->curTypeGame;
  if (type == TypeGame::normal || type == TypeGame::race) return lobby;
  // Lifts both -1, for a type that is not in the table, and 0 to the lobby's number.
  return std::max(ZAVServer::GetIdModeByTypeGame(type), lobby);
}

std::string Presence() { return Join(GetGameModeNumber(), " ", Room::Name()); }

std::string Digits(std::string_view text) {
  std::string digits;
  std::ranges::copy_if(text, std::back_inserter(digits), [](char c) { return c >= '0' && c <= '9'; });
  return digits;
}

/// 1.3.3 is sent as 133, and 1.3 as 130.
std::string Build() {
  std::string build(BuildNumberForInapps::BuildNumber);
  std::erase(build, '.');
  if (!ReadInt(build)) return "0";
  // Only two digits are filled up: 1.10 is already 110 and stays so.
  return build.size() == 2 ? build + "0" : build;
}

/// The player's secret, and a number that no request has had. That also goes by the clock, since a killed game forgets
/// its last ones.
std::string ProofOfPlayer() {
  constexpr std::string_view secretKey = ZAVStorage::keyPlayerSecret, numberKey = "LastRequestNumber";
  // Made once, before the first request: 20 random bytes, written as 40 hex digits.
  if (ZAVStorage::Get<std::string>(secretKey).empty())
    ZAVStorage::Set<std::string>(secretKey, ToHex(RandomBytes(20)), true);
  // At 1,700,000,000 s the clock gives 1,700,000,000,000. More requests in that second count on by
  // one from the stored number, and a clock set back cannot lower it, as the stored number plus
  // one then wins.
  const int64_t number =
      std::max<int64_t>(ReadInt64(Preferences::Text(numberKey)).value_or(0) + 1, Clock::DeviceTime() * 1000);
  // Stored before the request goes out, so one that fails has used up its number as well.
  Preferences::SetText(numberKey, ToText(number));
  return Join(ZAVStorage::Get<std::string>(secretKey), ":", number);
}

std::string EquippedSkin() { return Preferences::Text("skin"); }

}  // namespace

void ZAVServer::Init() {
  if (!instance) SceneObject::Create("ZAVServer").Add<ZAVServer>();
}

// --- Requests ---

std::shared_ptr<HttpRequest> ZAVServer::Post(const HttpForm& form, const std::string& address) {
  // The signature covers the body as it is now, so the form has to be complete before it comes
  // here.
  return Http::Post(address, form,
                    {.headers = {{"Authorization", HashForPush(form.Body())}, {"X-Player", ProofOfPlayer()}}});
}

std::string ZAVServer::HashForPush(std::string_view body) { return ToHex(HmacSha1(ServiceKeys::Backend(), body)); }

std::string ZAVServer::Sanitize(const std::shared_ptr<HttpRequest>& request) {
  // No request counts as a failed one, but asking before the reply is there is a mistake of the
  // caller and throws.
  if (!request) return "";
  if (!request->isDone) throw std::logic_error("Request should be done.");
  return request->HasSucceeded() ? Trim(request->body) : "";
}

std::optional<std::string> ZAVServer::Result(const std::shared_ptr<HttpRequest>& request) {
  std::string reply = Sanitize(request);
  if (reply.empty() || reply == "fail") return std::nullopt;
  return reply;
}

// Takes whole numbers above zero. An empty text, "0" and "fail" are all refused, so replies and
// stored ids can be tested alike.
bool ZAVServer::TryParseIdPlayer(std::string_view id) { return ReadInt64(id).value_or(0) > 0; }

Routine ZAVServer::WaitForId() {
  while (!TryParseIdPlayer(idPlayer)) co_await Seconds(1);
}

// --- The player's id ---

Routine ZAVServer::CreatIDPlayer() {
  // Goes on until a reply is a valid id, with ten seconds between tries, so a backend out of reach
  // only delays the registration.
  for (;;) {
    const auto request = Post(HttpForm()
                                  .Add("action", "create_player")
                                  .Add("name", settings::tekName)
                                  .Add("app_version", version)
                                  .Add("device", DeviceFacts::Mine().uniqueId)
                                  .Add("version", Build()));
    co_await request;
    const std::string reply = Sanitize(request);
    if (TryParseIdPlayer(reply)) {
      SetIdPlayer(reply);
      co_return;
    }
    co_await Seconds(10);
  }
}

/// The backend has lost its records, or is another one than last time.
Routine ZAVServer::RegisterAnew() {
  Log::Warning("the backend does not know the player ", idPlayer, ", who registers anew");
  // The old id stays in place until a new one arrives, so WaitForId does not hold back other
  // reports meanwhile.
  co_await CreatIDPlayer();
  // The new record knows little more than the name and device; this adds the level, the skin and
  // whether he pays, without the usual delay.
  co_await SendInfoLastOpening(true);
}

void ZAVServer::SetIdPlayer(const std::string& id) {
  idPlayer = id;
  ZAVStorage::Set<std::string>(settings::keyIdPlayer, id, true);
  ZAVStorage::Set<int>(settings::keyFirstStartApplication, GetLocalUnixTime());
  // Comes last, when the new id is already stored.
  settings::UpdateIdPlayer();
}

// --- Reports ---

Routine ZAVServer::SendInfoLastOpening(bool immediatelySend) {
  // The delay comes before the wait for an id, and the form is filled after both, so it carries
  // the values of that moment.
  if (!immediatelySend) co_await Seconds(5);
  co_await WaitForId();
  co_await Post(HttpForm()
                    .Add("action", "update_player")
                    .Add("name", Cut(ZAVStorage::Get<std::string>(settings::keyCryptoName), 0, longestName))
                    .Add("id", idPlayer)
                    .Add("app_version", version)
                    .Add("paying", Load::LoadBool(settings::keyPayment) ? 1 : 0)
                    .Add("skin", EquippedSkin())
                    .Add("netVersion", settings::verConnectNet)
                    .Add("rank", PlayerLevel())
                    .Add("device", DeviceFacts::Mine().uniqueId)
                    .Add("version", Build()));
}

Routine ZAVServer::SendPVPInfo() {
  // Starts empty, while `looks` has at least the space between level and skin. The first round
  // that succeeds therefore sends the looks.
  std::string toldLooks;  // friends see them
  for (;;) {
    co_await WaitForId();
    // Taken before the request. If he changes rooms while it is under way, the wait below ends at
    // once and the next round reports the new room.
    const std::string told = Presence();
    HttpForm form;
    form.Add("action", "update_player_online").Add("id", idPlayer);
    if (!Room::Name().empty()) form.Add("roomName", Room::Name());
    form.Add("app_version", version).Add("game_mode", GetGameModeNumber()).Add("map", Scenes::Active());
    if (!NetPlayer::Me().UserId().empty()) form.Add("netUserId", NetPlayer::Me().UserId());
    if (!ConnectPartyController::partyID.empty()) form.Add("group_id", ConnectPartyController::partyID);
    const auto request = Post(form);
    co_await request;
    if (request->status == 401) co_await RegisterAnew();
    const std::string looks = Join(PlayerLevel(), " ", EquippedSkin());
    // The exchange runs only after a success, so a failed round keeps the old looks and the next
    // one compares again.
    if (request->HasSucceeded() && std::exchange(toldLooks, looks) != looks) co_await SendPlayerData();
    // Friends see at once when he comes into a match, or leaves it.
    for (int seconds = 0; seconds < 15 && Presence() == told; ++seconds) co_await Seconds(1);
  }
}

Routine ZAVServer::SendPlayerData() {
  co_await Post(HttpForm()
                    .Add("action", "update_player")
                    .Add("id", idPlayer)
                    .Add("name", Cut(settings::tekName, 0, longestName))
                    .Add("skin", EquippedSkin())
                    .Add("netVersion", settings::verConnectNet)
                    .Add("rank", PlayerLevel())
                    .Add("app_version", version));
}

// The id of the transaction is taken by value, since the routine may wait long after the caller's
// text is gone. The price goes out in cents and is rounded: 4.99 as a float is slightly less, and
// cutting it off would give 498.
Routine ZAVServer::SendPaying(float dollars, std::string transactionId) {
  co_await WaitForId();
  co_await Post(HttpForm()
                    .Add("action", "add_purchase")
                    .Add("app_version", version)
                    .Add("id", idPlayer)
                    .Add("inapp", std::lrint(dollars * 100.0))
                    .Add("transaction_id", transactionId)
                    .Add("rank", PlayerLevel()));
}

// --- Numbers and versions ---

int ZAVServer::GetIdModeByTypeGame(TypeGame type) {
  // The position in the table is the number, so TDM is 2. Moving an entry changes what is sent,
  // and new ones belong at the end.
  const auto found = std::ranges::find(modes, type);
  return found == std::end(modes) ? -1 : static_cast<int>(found - modes);
}

TypeGame ZAVServer::GetTypeGameByIdMode(int id) {
  return id >= 0 && id < std::ssize(modes) ? modes[id] : TypeGame::Unknown;
}

int ZAVServer::CompareNetVersion(std::string_view first, std::string_view second) {
  std::string a = Digits(first), b = Digits(second);
  if (!ReadInt(a) || !ReadInt(b)) return -1;
  // Zeros on the right make both equally long, so comparing them as text orders them as numbers:
  // 1.3 against 1.2.9 becomes 130 against 129, and the first is newer. 1.3 and 1.3.0 are equal.
  const std::size_t length = std::max(a.size(), b.size());
  a.resize(length, '0');
  b.resize(length, '0');
  return a == b ? 0 : a < b ? -1 : 1;
}

std::string ZAVServer::PlayerLevel() { return ToText(LevelManager::CurrentLevel()); }

int ZAVServer::GetLocalUnixTime() { return static_cast<int>(Clock::DeviceTime()); }

// --- The component ---

void ZAVServer::Wake() {
  // A second client removes its own object and returns before it starts any routine, so the first
  // keeps its place.
  if (instance) return Destroy(object);
  instance = this;
  object.Persist();
  idPlayer = ZAVStorage::Get<std::string>(settings::keyIdPlayer);
  // Registration runs beside the loop started next, which waits for its id.
  if (!TryParseIdPlayer(idPlayer)) StartRoutine(CreatIDPlayer());
  StartRoutine(SendPVPInfo());
}

void ZAVServer::Start() {
  StartRoutine(SendInfoLastOpening(true));
  PlayerProfile::onPlayerNameChenged.Add(this, &ZAVServer::UpdatePlayerData);
}

void ZAVServer::OnPause(bool isPaused) {
  // Going into the background reports at once, as the game may not run much longer; coming back
  // reports after five seconds. The first loading scene does neither.
  if (Scenes::Active() != "FirstLoading") StartRoutine(SendInfoLastOpening(isPaused));
}
