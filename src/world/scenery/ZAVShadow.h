#pragma once

#include "engine/core/Component.h"

class PlayerBehavior;
class Renderer;

/// The round shadow at a character's feet, on the object that shows it. The plainest picture alone has it, while he is
/// seen on foot and the ground is near.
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

  Ref<PlayerBehavior> _player;
  Ref<Renderer> _disc;
};
