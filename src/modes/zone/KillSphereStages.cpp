// How the master lays out the zone's stages, and how the others get them.

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/maths/Random.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "modes/zone/KillSphere.h"
#include "net/connection/NetworkSession.h"

namespace {

/// A circle of that radius, anywhere around the last one.
Vector3 GetRandomVector(Random& random, float radius, float lastRadius) {
  const float x = random.Value() - 0.5f, z = random.Value() - 0.5f;
  return Vector3{x, 0, z}.Normalized() * random.Range(0.0f, std::max(0.0f, radius - lastRadius));
}

bool InEyeIntersection(Vector3 point, Vector3 center, float radius) {
  const float x = point.x - center.x, z = point.z - center.z;
  return x * x + z * z <= radius * radius;
}

}  // namespace

// --- Laying them out ---

/// From the last and smallest circle outward: each holds the one before it. All games of the room would draw the same.
std::vector<SphereInfo> KillSphere::GenerateSpheres() const {
  Random random(static_cast<uint64_t>(Room::Get<int32_t>(ToText(TypeCustomProperties::TimeStartRoom))));
  std::vector<SphereInfo> stages;
  for (int i = static_cast<int>(sphereInfoList.size()) - 1; i >= 0; --i) {
    SphereInfo stage = sphereInfoList[i];
    const auto radius = static_cast<float>(stage.diameter);
    if (stages.empty()) {
      stage.position = random.Pick(listPoints);
    } else {
      const Vector3 lastCenter = stages.back().position;
      const float lastRadius = static_cast<float>(stages.back().diameter) / 2;
      const bool isBetween = stages.size() > 1 && i > 0;  // those stay on the land that is played on
      stage.position = isBetween ? GetRandomPointInCirclesIntersection(random, lastCenter, lastRadius, radius)
                                 : lastCenter + GetRandomVector(random, radius, lastRadius);
    }
    stage.diameter *= 2;
    stages.push_back(stage);
  }
  return stages;
}

Vector3 KillSphere::GetRandomPointInCirclesIntersection(Random& random, Vector3 lastCenter, float lastRadius,
                                                        float radius) const {
  const float play = radius - lastRadius, playInBorder = _radiusBorderSphere - radius;
  std::vector<Vector3> candidates;
  for (float x = lastCenter.x - play; x <= lastCenter.x + play; ++x)
    for (float z = lastCenter.z - play; z <= lastCenter.z + play; ++z)
      if (const Vector3 point{x, 0, z};
          playInBorder >= 0 && InEyeIntersection(point, lastCenter, play) && InEyeIntersection(point, {}, playInBorder))
        candidates.push_back(point);
  if (!candidates.empty()) return random.Pick(candidates);
  // Where they hardly overlap, they do so between those points.
  const Vector3 inward = lastCenter - lastCenter.Normalized() * std::min(play, lastCenter.Length());
  if (inward.Length() < playInBorder + 0.1f) return inward;
  Log::Error("No circle of the zone holds the next one and stays on the land: check its radii.");
  return lastCenter + GetRandomVector(random, radius, lastRadius);
}

// --- In the room ---

void KillSphere::GetSphereSettings() {
  if (!Room::IsMaster() || TakeStages()) return;
  const SpheresSettings settings{.startTime = Network::Time(), .pointSpheres = GenerateSpheres()};
  NetworkSession::SetCustomProperties(TypeCustomProperties::RavloSphereSettings, settings.ToText());
  TakeStages();
}

/// Only where the circles lie is the master's to say, and only before the start.
bool KillSphere::TakeStages() {
  if (_start) return true;
  const auto text = NetworkSession::GetCustomProperties<std::string>(TypeCustomProperties::RavloSphereSettings);
  const std::optional<SpheresSettings> settings = SpheresSettings::FromText(text, sphereInfoList.size());
  if (!settings) return false;
  std::vector<SphereInfo> stages(sphereInfoList.rbegin(), sphereInfoList.rend());
  for (std::size_t i = 0; i < stages.size(); ++i) {
    stages[i].position = settings->pointSpheres[i].position;
    stages[i].diameter *= 2;
  }
  if (!AreOnTheLand(stages)) return false;
  _listPointsSphere = std::move(stages);
  return true;
}

/// The last circle lies where one may, and each holds the one before it.
bool KillSphere::AreOnTheLand(const std::vector<SphereInfo>& stages) const {
  constexpr float tolerance = 1;
  const auto isLast = [&](Vector3 point) { return Distance(point, stages.front().position) < tolerance; };
  if (std::ranges::none_of(listPoints, isLast)) return false;
  for (std::size_t i = 1; i < stages.size(); ++i) {
    const float play = static_cast<float>(stages[i].diameter - stages[i - 1].diameter) / 2;
    if (Distance(stages[i].position, stages[i - 1].position) > play + tolerance) return false;
  }
  return true;
}

// --- Asking for them ---

std::optional<SphereInfo> KillSphere::GetCurrentSphere() const {
  const bool isThere = 0 < _stage && _stage < std::ssize(_listPointsSphere);
  return isThere ? std::optional(_listPointsSphere[_stage - 1]) : std::nullopt;
}

Vector3 KillSphere::GetSafeSphereCenter(int stage) const { return GetUnSafeSphereCenter(stage - 1); }

float KillSphere::GetSafeSphereRadius(int stage) const { return GetUnSafeSphereRadius(stage - 1); }

float KillSphere::GetSafeSphereRadius() const { return GetCurrentSphere() ? GetSafeSphereRadius(_stage) : 0; }

Vector3 KillSphere::GetUnSafeSphereCenter(int stage) const { return _listPointsSphere.at(stage).position; }

float KillSphere::GetUnSafeSphereRadius(int stage) const {
  return static_cast<float>(_listPointsSphere.at(stage).diameter / 2);
}

float KillSphere::GetTimeUntillWaitTimeStage(int stage) const {
  float seconds = _prestartTimer;
  for (int i = static_cast<int>(_listPointsSphere.size()) - 1; i > stage; --i)
    seconds += _listPointsSphere[i].waitTime + _listPointsSphere[i].startMoveTime;
  return seconds;
}

float KillSphere::GetWaitTimeBeforeStage(int stage) const { return _listPointsSphere.at(stage).waitTime; }
