#pragma once

#include "engine/maths/Vector.h"

class SceneObject;

/// A test player in the place of the one who plays here: he leaves the plane, arms himself and walks into the zone.
/// Only the developer's console switches him on.
class PlayerBotManager {
 public:
  static PlayerBotManager& Instance();

  bool isActive = false;
  bool crowd = false;  // he jumps at half the flight, like all others, instead of anywhere

  bool IsActive() const { return isActive; }
  /// The way that he takes in a second.
  static Vector3 Drive(const SceneObject& character);
  /// Another flight begins.
  void ForgetExit() { _randDist = 0; }
  /// Whether he has flown far enough.
  bool WantsOut(float flown, float wholeWay);
  /// What he fights with.
  static void AddItemToInventory();

 private:
  float _randDist = 0;  // from the start of the flight to his exit; 0: not chosen yet
};
