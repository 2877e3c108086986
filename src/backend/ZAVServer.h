#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "backend/URLs.h"
#include "engine/core/Component.h"
#include "foundation/TypeGame.h"

class HttpForm;
struct HttpRequest;

/// The client of the game's own backend. It gets the player his id there, and reports who he is, where he plays and
/// what he pays.
class ZAVServer : public Component {
 public:
  static thread_local Ref<ZAVServer> instance;
  /// The player's id on the backend; none yet while TryParseIdPlayer refuses it.
  static thread_local std::string idPlayer;
  /// Of the protocol: every request says it as "app_version".
  static constexpr std::string_view version = "1:1.0.3";

  /// Makes the client where there is none.
  static void Init();

  // --- What every request to the backend needs ---
  /// Sends a form, whose first field is "action", with its signature and the proof of who sends it.
  static std::shared_ptr<HttpRequest> Post(const HttpForm& form, const std::string& address = URLs::zavServer());
  static std::string HashForPush(std::string_view body);
  /// The trimmed reply to a finished request; empty where it failed.
  static std::string Sanitize(const std::shared_ptr<HttpRequest>& request);
  /// The same, but none where the backend refused or said nothing.
  static std::optional<std::string> Result(const std::shared_ptr<HttpRequest>& request);
  static bool TryParseIdPlayer(std::string_view id);
  /// Until the player has an id, however long that takes.
  static Routine WaitForId();

  // --- Reports that others cause ---
  /// After a change of name or looks.
  void UpdatePlayerData() { StartRoutine(SendPlayerData()); }
  /// One more loop that says where the player is.
  void SendInfoPVP() { StartRoutine(SendPVPInfo()); }
  /// For the caller to run.
  Routine SendPaying(float dollars, std::string transactionId);

  // --- Numbers and versions as they are sent ---
  /// -1 for what has none.
  static int GetIdModeByTypeGame(TypeGame type);
  static TypeGame GetTypeGameByIdMode(int id);
  /// -1 for an older, 0 for an equal, 1 for a newer first one, by their digits alone; -1 where one has none.
  static int CompareNetVersion(std::string_view first, std::string_view second);
  static std::string PlayerLevel();
  /// Whole seconds since 1970, by the device.
  static int GetLocalUnixTime();

  void Wake() override;
  void Start() override;
  void OnPause(bool isPaused) override;

 private:
  Routine CreatIDPlayer();
  Routine RegisterAnew();
  static void SetIdPlayer(const std::string& id);
  Routine SendInfoLastOpening(bool immediatelySend);
  /// Where the player is, every 15 s.
  Routine SendPVPInfo();
  Routine SendPlayerData();
};
