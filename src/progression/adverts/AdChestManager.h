#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "progression/adverts/AdChest.h"
#include "progression/adverts/ServerPause.h"

/// The lobby's two chests that cost nothing. One pays for each video that is watched: its chests come one after the
/// other, with a pause after each, and all begin anew some time after the first video. The other one is only waited
/// for.
class AdChestManager : public Component {
 public:
  /// None outside of the lobby.
  static thread_local Ref<AdChestManager> instance;
  static thread_local Event<> onOpenFreeChest;

  AdChestsSettings settings;  // until others were served

  /// What does not read as settings changes nothing.
  void ApplySettingsJson(const std::string& text);

  // --- Seconds left ---
  int currentCoolDown() const { return _coolDown.SecondsLeft(); }
  static int freeChestCoolDown();
  int totalRefreshCoolDown() const { return _totalRefresh.SecondsLeft(); }
  /// The server's time is known.
  static bool internetConnected();

  // --- The chest for videos ---
  bool adsAvailable = true;
  int currentChestIndex() const;
  /// None where there are no such chests.
  const AdChest* currentChest() const;
  /// Looks for a video, and shows it once there is one.
  void ShowAd();
  void GiveUpWaiting();
  void MoveToNextChest();
  /// A new even level and a row of wins each end the pause.
  void ResetCoolDownIfNeeded();

  // --- The free one ---
  void OpenFreeChest();
  /// Drawn by weight with a number from 0 to 1.
  static const AdChest& Draw(const std::vector<AdChest>& chests, float number);

  void Wake() override;
  void Start() override;
  void OnPause(bool isPaused) override;

 private:
  void GoOnWithPauses();
  void OnAdAvailability(bool isAvailable);
  void OnSuccessfulAdWatch();
  void OnCanceledAdWatch();
  void EndCoolDown(const std::string& message);

  ServerPause _coolDown{"AdChestManager_CurrentCoolDown"};
  ServerPause _totalRefresh{"AdChestManager_TotalRefreshCoolDown"};
  bool adRequested = false;
  bool _isWatching = false;  // a video for the chest
};
