/*
 * Gathers stateless helpers for random points, angles, teams, texts and box colliders, with two
 * pieces of state kept for each thread: the next tween number and the screen's centre. The time
 * texts split whole seconds by division and remainder. The corners of a box all come from
 * TransformPoint, which turns factors of its half size into world positions.
 */
#include "foundation/ZAVExtensions.h"

#include <cmath>
#include <filesystem>

#include "combatants/player/PlayerBehavior.h"
#include "engine/device/Screen.h"
#include "engine/network/NetPlayer.h"
#include "engine/physics/Collider.h"
#include "engine/tweens/Tween.h"
#include "foundation/Team.h"
#include "foundation/TypeGame.h"
#include "foundation/ZAVUtils.h"
#include "foundation/runtime/UnixTime.h"
#include "match/GameController.h"

namespace {
// Each thread counts for itself, so numbers are unique only within one thread.
thread_local uint32_t currentId = 0;
thread_local Vector3 cachedScreenCenter;
}  // namespace

// Picks a point in a square around 0 and stretches it to the radius. The result lies on the
// circle's edge, at the height of the centre.
Vector3 ZAVExtensions::GetRandomPointOnCircle(Vector3 centre, float radius) {
  const float x = Random::Shared().Value() - 0.5f, z = Random::Shared().Value() - 0.5f;
  return centre + Vector3{x, 0, z}.Normalized() * radius;
}

Vector3 ZAVExtensions::Randomize(Vector3 direction, float radius) {
  return direction + Random::Shared().InUnitBall() * radius;
}

void ZAVExtensions::SetUniqueId(const Ref<Tween>& tween) {
  if (tween) tween->Id(currentId++);
}

// A fraction is not even: 2.5 leaves 0.5. Negative numbers work, as -4 leaves -0, which equals 0.
bool ZAVExtensions::isEven(float value) { return std::fmod(value, 2.0f) == 0; }

bool ZAVExtensions::CheckDistance2D(Vector3 source, Vector3 target, float distance) {
  // With a distance of 5, a target 4 away on both axes passes, though it is about 5.7 away. The
  // limit itself is outside, so a distance of 0 fails even for the same point.
  return std::abs(source.x - target.x) < distance && std::abs(source.z - target.z) < distance;
}

// 270 becomes -90 and -180 becomes 180, but 900 only comes down to 540.
float ZAVExtensions::FixAngle(float angle) {
  if (angle <= -180) return angle + 360;
  return angle > 180 ? angle - 360 : angle;
}

Vector3 ZAVExtensions::FixAngles(Vector3 angles) { return {FixAngle(angles.x), FixAngle(angles.y), angles.z}; }

Team ZAVExtensions::GetOppositeTeam(Team team) {
  if (team == Team::One) return Team::Two;
  return team == Team::Two ? Team::One : Team::None;
}

bool ZAVExtensions::IsTeamType(TypeGame type) { return type == TypeGame::TDM || type == TypeGame::Zombie; }

// Only Sunday is moved; the other days keep the number of their enum value.
int ZAVExtensions::ToInt(DayOfWeek day) { return day == DayOfWeek::Sunday ? 7 : static_cast<int>(day); }

Ref<PlayerBehavior> ZAVExtensions::NetPlayerToPlayerBehavior(const NetPlayer& player) {
  if (!GameController::instance) return nullptr;
  for (const Ref<PlayerBehavior>& character : GameController::instance->listPlayers)
    if (character && character->netView() && character->netView()->Owner() == player.Number()) return character;
  return nullptr;
}

// --- Texts ---

std::string ZAVExtensions::ToStringFull(Vector3 v) { return Join("( ", v.x, " , ", v.y, " , ", v.z, " )"); }

std::string ZAVExtensions::GetMaterialName(std::string name) {
  // Each pass works on what the one before left, so a name can carry several tags.
  for (const std::string_view tag : {"RAVLO_", "_RAVLO", "_UP1", "_UP2", "_UP3", "_UP4"})
    name = Without(std::move(name), tag);
  return name;
}

std::string ZAVExtensions::CombinePaths(const std::vector<std::string>& paths) {
  if (paths.empty()) throw std::invalid_argument("no paths to combine");
  // Starts empty, so the first path gets no separator before it. An empty last path leaves one at
  // the end.
  std::filesystem::path combined;
  for (const std::string& path : paths) combined /= path;
  return combined.string();
}

std::string ZAVExtensions::SecondsToTimeShort(int seconds) {
  // Hours wrap at 24, so 86405 seconds, a day and 5 seconds, give just 5.
  const int hours = seconds / 3600 % 24, minutes = seconds / 60 % 60;
  if (hours >= 1) return Join(hours, ":", Padded(minutes, 2), ":", Padded(seconds % 60, 2));
  if (minutes >= 1) return Join(minutes, ":", Padded(seconds % 60, 2));
  return ToText(seconds % 60);
}

std::string ZAVExtensions::SecondsToTimeLong(int seconds) {
  return Join(Padded(seconds / 3600 % 24, 2), ":", Padded(seconds / 60 % 60, 2), ":", Padded(seconds % 60, 2));
}

std::string ZAVExtensions::SecondsToHoursAndMinutes(int seconds) {
  // Hours don't wrap here: 90000 seconds are 25 hours. Less than a minute gives an empty text.
  const int hours = seconds / 3600, minutes = seconds / 60 % 60;
  std::string text;
  if (hours > 0) text += Join(hours, " ", ZAVUtils::GetDeclension(hours, "Common/Hours"));
  if (minutes >= 1) text += Join(" ", minutes, " ", ZAVUtils::GetDeclension(minutes, "Common/Minutes"));
  return text;
}

// --- Screen ---

Vector3 ZAVExtensions::screenCenter() {
  // Zero stands for not yet measured.
  if (cachedScreenCenter == Vector3::Zero)
    cachedScreenCenter = {static_cast<float>(Screen::Width()) * 0.5f, static_cast<float>(Screen::Height()) * 0.5f, 0};
  return cachedScreenCenter;
}

// --- Box colliders ---

std::array<Vector3, 8> ZAVExtensions::GetColliderBoundPositions(const BoxCollider& box) {
  constexpr std::pair<float, float> corners[] = {{-1, -1}, {1, -1}, {1, 1}, {-1, 1}};
  std::array<Vector3, 8> positions;
  for (int i = 0; i < 8; ++i) {
    // Goes round the floor first and then repeats the same round at the top, so corner i + 4 lies
    // above corner i: 5 takes the pair {1, -1} of 1, with y = 1.
    const auto [x, z] = corners[i % 4];
    positions[i] = TransformPoint(box, x, i < 4 ? -1 : 1, z);
  }
  return positions;
}

Vector3 ZAVExtensions::TransformPoint(const BoxCollider& box, float x, float y, float z) {
  const Vector3 factors{std::clamp(x, -1.0f, 1.0f), std::clamp(y, -1.0f, 1.0f), std::clamp(z, -1.0f, 1.0f)};
  // A factor of 1 reaches half the size from the centre, which is the face. The offset is made in
  // the box's own space, so the object's placement applies to it afterwards.
  return box.object.PointToWorld(box.Center() + Scaled(factors, box.Size()) * 0.5f);
}
