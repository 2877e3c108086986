#pragma once

#include <optional>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class Widget;

/// One mark of `HitMarks`. As an arrow it keeps pointing at where the hit came from while it fades.
class MarkAnimation : public Component {
 public:
  Ref<Widget> widget;

  std::optional<Vector3> position;  // of the attacker, while the arrow is taken

  /// Fades it out from the alpha that it has.
  void Init(float duration);
  void Reset();

  void Update() override;
};

/// Shows the local player where he is hurt from: the harder, the brighter.
class HitMarks : public Component {
 public:
  static thread_local Ref<HitMarks> instance;

  Ref<MarkAnimation> centralMark;              // points down at rest
  std::vector<Ref<MarkAnimation>> marks;       // eight, clockwise from ahead
  std::vector<Ref<MarkAnimation>> arrowMarks;  // point up at rest
  int MinAlpha_0_100 = 30, MaxAlpha_0_100 = 100;
  float DurationSec = 1.5f;
  int maxDamage = 50;  // lights a mark fully

  /// Degrees from where he looks to the attacker, to the right.
  static float RotateDamage(Vector3 enemyPosition);
  /// None for an attacker who is not there.
  static std::optional<float> RotateDamage(int enemyID);

  /// The central mark, and that of the sector.
  void ShowHit(std::optional<float> angle, float damage);
  /// An arrow, if one is free.
  void ShowStartHit(std::optional<float> angle, float damage, Vector3 enemyPosition);
  float CurrentSize(float alpha) const;
  void ResetMark();

  void Wake() override;
  void OnEnable() override;

 private:
  void Light(MarkAnimation& mark, float damage) const;
};
