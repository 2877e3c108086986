#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

struct DistrictInfo {
  std::string districtName;
  float xStart = 0, xEnd = 0, zStart = 0, zEnd = 0;  // each pair in either order
};

/// Knows in which district of the city a place lies.
class DistrictDetector : public Component {
 public:
  /// None outside of the city.
  static thread_local Ref<DistrictDetector> instance;

  std::vector<DistrictInfo> districts;  // where they overlap, the first counts
  std::string currentDistrictName;      // the last one that the player was seen in

  /// Empty outside of all.
  std::string GetCurrentDistrictName(Vector3 pos) const;
  /// Where the player is, or was last.
  std::string GetCurrentDistrictName();

  void Wake() override { instance = this; }
  void Start() override { StartRoutine(DetectorCorutine()); }

 private:
  static bool Contains(float value, float a, float b);
  Routine DetectorCorutine();

  Vector3 playerPosition;
};
