/*
 * Finds a district by comparing x and z with the listed rectangles; height plays no part. A
 * routine begun in Start looks about once a second and keeps the name it finds.
 */
#include "world/city/DistrictDetector.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"

DESCRIBE_RECORD(DistrictInfo) {
  FIELD(districtName);
  FIELD(xStart);
  FIELD(xEnd);
  FIELD(zStart);
  FIELD(zEnd);
}

DESCRIBE(DistrictDetector, Component) { FIELD(districts); }

thread_local Ref<DistrictDetector> DistrictDetector::instance;

// Both ends count: with a = 10 and b = 2, the values 2, 5 and 10 are all within.
bool DistrictDetector::Contains(float value, float a, float b) {
  return std::min(a, b) <= value && value <= std::max(a, b);
}

std::string DistrictDetector::GetCurrentDistrictName(Vector3 pos) const {
  for (const DistrictInfo& district : districts)
    if (Contains(pos.x, district.xStart, district.xEnd) && Contains(pos.z, district.zStart, district.zEnd))
      return district.districtName;
  return {};
}

std::string DistrictDetector::GetCurrentDistrictName() {
  // Without a player the last known position stays in use.
  if (const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer()) playerPosition = player->object.Position();
  return GetCurrentDistrictName(playerPosition);
}

Routine DistrictDetector::DetectorCorutine() {
  for (;;) {
    co_await Seconds(1);
    // Outside of all districts the former name is kept.
    if (std::string name = GetCurrentDistrictName(); !name.empty()) currentDistrictName = std::move(name);
  }
}
