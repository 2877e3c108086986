#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class Mortal;
class Renderer;

/// The round shadow at a character's feet, on the object that shows it. The plainest picture alone has it, while he is
/// seen on foot and the ground is near. Who stands still, or is out of sight, needs no look at the ground.
class ZAVShadow : public Component {
 public:
  Ref<Renderer> ownerRenderer;  // the character's body

  /// As the player has chosen.
  static bool AreOn();
  static void TurnOn(bool areOn);

  void Wake() override;
  void LateUpdate() override;
  void OnDisable() override;

 private:
  bool IsWanted() const;

  Ref<Mortal> _person;
  Ref<Renderer> _disc;
  Vector3 _seenFrom;
};
