#pragma once

#include "engine/core/Routine.h"
#include "match/teams/SpawnPointChief.h"

class CarBehavior;

/// The car that the local player chose for races. He has it in modes that are driven from the start to the end.
class RaceCar {
 public:
  /// None until it is brought.
  static Ref<CarBehavior> Mine();
  static void FillUp();
  /// After it was put somewhere else, with him in it.
  static void ShowFromBehind();
  /// Brings it there and seats him in it.
  static Routine Take(SpawnPoint place);
};
