#pragma once

#include <optional>
#include <string>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/core/Routine.h"
#include "engine/outside/Advertisements.h"
#include "engine/text/Enums.h"

/// Where in the game an advertisement may come.
NAMED_ENUM(ADSLocation, None = 0, Start = 1, Lobby = 2, PvP = 3, LoadAdventure = 4, LoadSandbox = 5, PvpMatchEnd = 6,
           LeavePvp = 7, LeaveSandbox = 8, LeaveAdventure = 9, LeaveTutorial = 10, TransilitionToThePost = 11);

/// The one way to advertisements. Some come by themselves at certain places, where PromoActionManager's settings allow
/// it. Others are videos that a player chooses to watch: whoever pays for them listens to `successVideoWatch`. It is
/// there for the whole run; a test may have none.
class VideoAdWrapper : public Component {
 public:
  static thread_local Ref<VideoAdWrapper> instance;

  /// One begins, or is over.
  static inline thread_local Event<bool> adsInProgress;
  static inline thread_local Event<AdFormat> onAdFinish;

  // --- The account at the service; its token is a key ---
  std::string application;
  std::string requestParameter = "N-mkcc-nkd-lvixawmshi-ihjkmvq";

  // --- Those that come by themselves ---
  ADSLocation leaveLocation = ADSLocation::None;  // due at the next return to the lobby
  /// Says whether one was shown. Force passes the settings, but neither the pause after the last one nor its loading.
  bool ShowAds(ADSLocation location, bool force);
  void CheckAds();
  static inline thread_local bool firstShowDelay = true;  // the first one of this run is not due yet
  Routine FirstShowDelay();

  // --- Videos for a reward ---
  /// Answered by `videoAvailability`, at once or when one has loaded or none is to be had.
  void CheckRewardedVideo();
  static inline thread_local Event<bool> videoAvailability;
  bool rewardedVideoAvailable = false;
  void ShowRewardedVideo();
  static inline thread_local Event<> successVideoWatch, canceledVideoWatch;
  /// Says whether today still has one that pays, and tells what by `nextVideo`.
  bool CheckRVAvailability() const;
  static inline thread_local Event<int, const std::string&> nextVideo;  // amount; "gold" or "cash"
  static inline thread_local Event<> dailyCoinsUnavailable;

  void Wake() override;
  void Start() override;
  void Update() override;

 private:
  static bool IsAllowed(ADSLocation location);
  static double PauseBetween();
  void ShowInterstialAfterDelay();
  Routine WaitForNextInterstitial();
  Routine RequestAgain();

  // --- What the service tells ---
  void OnAvailable(const Advertisement& advertisement);
  void OnNotAvailable(AdFormat format);
  void OnRequestFailed(const std::string& error);
  void OnNativeError(const std::string& error);
  void OnFinished(AdFormat format, const std::string& message);
  void EndRewardedVideo(bool isSeenToEnd);

  std::optional<Advertisement> _rewardedVideoAd, _interstitialAd;
  bool checkRewardedVideoInProgress = false;
  int _day = 0;  // for which the videos were offered
  bool _interstititalReadyToShow = true;
  int _showTotal = 0;
  int _interstitialCurrentRequestCount = 0;  // repeated since the last pause
  RoutineHandle _waitForNewInterstitialShow, _waitSuccessInterstitialRequest;
};
