#pragma once

#include <algorithm>
#include <array>
#include <string>
#include <vector>

#include "engine/core/Scenes.h"
#include "engine/maths/Random.h"
#include "engine/physics/Physics.h"
#include "engine/text/Text.h"

class BoxCollider;
class Camera;
class Material;
class NetPlayer;
class PlayerBehavior;
class Renderer;
class Tween;
enum class DayOfWeek : int;
enum class Team : int;
enum class TypeGame : int;

/// Small helpers that the whole game shares.
class ZAVExtensions {
 public:
  // --- Random choice ---
  /// An empty list is an error.
  template <typename T>
  static const T& RandomElement(const std::vector<T>& list) {
    return Random::Shared().Pick(list);
  }
  template <typename T>
  static std::vector<T> Shuffle(const std::vector<T>& list) {
    std::vector<std::pair<int, T>> keyed;
    for (const T& item : list) keyed.emplace_back(Random::Shared().Range(0, INT32_MAX), item);
    std::ranges::stable_sort(keyed, {}, &std::pair<int, T>::first);
    std::vector<T> shuffled;
    for (auto& [key, item] : keyed) shuffled.push_back(std::move(item));
    return shuffled;
  }
  static Vector3 GetRandomPointOnCircle(Vector3 centre, float radius);
  static Vector3 Randomize(Vector3 direction, float radius);

  /// 0, 1, 2 … in the order of asking. No tween takes no number.
  static void SetUniqueId(const Ref<Tween>& tween);

  // --- Flags and comparisons ---
  /// Whether they share a bit.
  template <typename T>
  static bool ContainsFlag(T a, T b) {
    return (static_cast<int>(a) & static_cast<int>(b)) != 0;
  }
  static bool isEven(int value) { return (value & 1) == 0; }
  static bool isEven(float value);
  static bool Within(float value, float min, float max) { return min <= value && value <= max; }
  /// On the ground: a square, not a circle.
  static bool CheckDistance2D(Vector3 source, Vector3 target, float distance);

  // --- Angles; each by one full turn at most ---
  /// To (-180, 180].
  static float FixAngle(float angle);
  /// Pitch and yaw.
  static Vector3 FixAngles(Vector3 angles);
  static float Angle_0_360(float angle) { return angle < 0 ? angle + 360 : angle; }

  // --- Sides, game types, days ---
  static Team GetOppositeTeam(Team team);
  /// Exactly one of the types with two sides.
  static bool IsTeamType(TypeGame type);
  /// Monday is 1, Sunday 7.
  static int ToInt(DayOfWeek day);
  /// That player's character in the match, or none.
  static Ref<PlayerBehavior> NetPlayerToPlayerBehavior(const NetPlayer& player);

  // --- Texts ---
  static std::string ToStringFull(Vector3 vector);
  /// Without the tags of mode and upgrade.
  static std::string GetMaterialName(std::string weaponName);
  /// A path from the root takes the place of what came before it.
  static std::string CombinePaths(const std::vector<std::string>& paths);
  template <typename T>
  static std::string ToFullString(const std::vector<T>& list) {
    std::string text;
    for (const T& item : list) text += (text.empty() ? "" : " | ") + std::string(ToText(item));
    return text;
  }
  /// 5, 1:05, 1:02:05; days are left out.
  static std::string SecondsToTimeShort(int seconds);
  /// 01:02:05; days are left out.
  static std::string SecondsToTimeLong(int seconds);
  /// "2 hours 5 minutes" in the player's language.
  static std::string SecondsToHoursAndMinutes(int seconds);

  // --- Drawing order ---
  /// The own materials of all renderers on the object and below.
  static std::vector<Ref<Material>> CollectMaterials(const Ref<SceneObject>& object);
  static void SetRenderQueue(const std::vector<Ref<Material>>& materials, int queue);
  static void SetRenderQueue(const std::vector<Ref<Renderer>>& renderers, int queue);
  static void SetRenderQueue(const Ref<SceneObject>& object, int queue);

  // --- Scene and cameras ---
  static std::vector<Ref<SceneObject>> GetChildren(const SceneObject& parent) { return parent.Children(); }
  template <typename T>
  static std::vector<Ref<T>> GetObjects(bool includeInactive = false) {
    return Scenes::FindAll<T>(includeInactive ? Among::All : Among::Active);
  }
  /// As it was at the first call.
  static Vector3 screenCenter();
  static Ref<Camera> mainCamera();
  /// The place in front of one camera that lies where the other one sees the position.
  static Vector3 WorldToUI(Vector3 position, const Camera& world, const Camera& gui);
  static Vector3 Central(Vector3 a, Vector3 b) { return a + b; }
  static RayHit RaycastDraw(Vector3 origin, Vector3 direction, float distance, LayerMask layers) {
    return Physics::CastRay(origin, direction, distance, layers);
  }

  // --- Box colliders ---
  /// In the world: the four corners of the floor, then those above them.
  static std::array<Vector3, 8> GetColliderBoundPositions(const BoxCollider& box);
  /// A point inside the box, in the world; each factor goes from -1 to 1.
  static Vector3 TransformPoint(const BoxCollider& box, float x, float y, float z);
};
