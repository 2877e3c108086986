#pragma once

#include <vector>

#include "npc/mobs/FakeZombie.h"

/// Who sits at the wheel of a car of the street. Put out of it, he runs for his life.
class StreetDriver : public FakeZombie {
 public:
  float runSpeed = 4.6f;

  /// The car carries him.
  void SitDown();
  /// From place to place; at the last one he is gone.
  void Flee(std::vector<Vector3> way);

  void Update() override;

 private:
  void SwitchShapes(bool areOn);

  bool _sits = false;
  std::vector<Vector3> _way;
};
