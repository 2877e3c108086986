#pragma once

#include <cstdint>

#include "engine/core/Component.h"

/// How the local player moves, which decides his controls.
enum class Movement : uint8_t {
  None,
  Plane,  // from which he will jump
  OnFoot,
  Swimming,
  Falling,
  Gliding,  // under his parachute
  Downed,   // crawls, and waits for a mate
  Driver,
  Passenger,
  Boat,
  Helicopter
};

/// All that decides what he sees of the HUD. It is read from the match anew in each frame, never remembered.
struct Situation {
  Movement movement = Movement::None;  // also for the dead, and between two rounds
  bool isPlaying = false;              // neither in a menu nor behind a loading screen
  bool isBetweenRounds = false;        // with the window that tells the results, or who is there
  bool isInventoryOpen = false;
  bool isLargeMapOpen = false;
  bool hasMinimap = false;
  bool isUpright = true;  // only then can he jump
  bool hasJetpack = false;
  bool hasWeapons = true;
  bool canCrouch = true;
  bool canRun = true;    // not where nobody gets out: who waits for his car has that key for its boost
  bool hasKeys = false;  // and mouse, instead of fingers

  static Situation Now();
};

/// What is shown beside the window that he has open.
struct ScreenParts {
  // Windows
  bool onFoot = false, inCar = false, inBoat = false, inHelicopter = false;
  bool map = false;

  // Controls
  bool actions = true;  // fire, grenades, stances; they stay as they are while their window is hidden
  bool quickSlots = true, areSlotsInCar = false;
  bool run = true, jump = false, jetpack = false, crouch = false;
  bool weapons = false, bag = false;
  bool crosshair = true;
  bool parachute = false;                     // what it does
  bool keySigns = false, keyPrompts = false;  // instead of buttons for fingers

  // Around them
  bool standing = true;  // how the round goes, its clock, and who has killed him
  bool health = true;
  bool lifeLeft = false;  // until somebody has helped him up
  bool hurtMarks = false;
  bool isKillFeedLow = false;  // to make room

  static ScreenParts For(const Situation& now);
};

/// Keeps the screen of a match true to the situation. A new way to move, or a mode that hides something, is a field or
/// a value above and a line in `ScreenParts::For`; nobody else switches these parts.
class MatchScreen : public Component {
 public:
  /// Sooner than at the end of this frame.
  static void Refresh();

  void Wake() override { _instance = this; }
  void LateUpdate() override;

 private:
  void Show(const ScreenParts& parts);

  static thread_local Ref<MatchScreen> _instance;
  ScreenParts _shown;  // of the parts that others switch too
};
