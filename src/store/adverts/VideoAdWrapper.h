#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/text/Enums.h"

/// Where in the game an advertisement may come.
NAMED_ENUM(ADSLocation, None = 0, Start = 1, Lobby = 2, PvP = 3, LoadAdventure = 4, LoadSandbox = 5, PvpMatchEnd = 6,
           LeavePvp = 7, LeaveSandbox = 8, LeaveAdventure = 9, LeaveTutorial = 10, TransilitionToThePost = 11);

/// Shows advertisements. There may be none of it.
// STAND-IN: no advertisement is shown
class VideoAdWrapper : public Component {
 public:
  static thread_local Ref<VideoAdWrapper> instance;
  /// One begins, or is over.
  static inline thread_local Event<bool> adsInProgress;

  ADSLocation leaveLocation = ADSLocation::None;  // due at the next return to the lobby

  /// Says whether one was shown; without settings that allow it none is.
  bool ShowAds(ADSLocation, bool) { return false; }

  void Wake() override { instance = this; }
};
