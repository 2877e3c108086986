#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"

class ClipPlayer;
class LocalizeObject;
class Material;
class Particles;

/// A pile of gold that appears a little after the lobby.
class LobbyGold : public Component {
 public:
  static thread_local Ref<LobbyGold> instance;

  float appearanceTime = 2;
  float alphaTime = 1;
  Ref<ClipPlayer> goldAnimation;       // plays once it is there
  Ref<SceneObject> firstOn, secondOn;  // when it begins to appear, and when it is there
  Ref<LocalizeObject> goldLabel;

  void Wake() override;
  void Start() override { StartRoutine(Appear()); }

 private:
  Routine Appear();
  void SetAlpha(float alpha);

  Ref<Material> material;
};

/// Sparks in the air, which follow these fields at once.
class Partikle_Lobby_Volume_Sparks : public Component {
 public:
  Ref<Particles> ps;  // else those on its object
  float intensity = 1;
  float size = 0.04f;
  float speed = 1;
  float amount = 20;  // in a second
  float lifetime = 10;
  std::vector<Color> colorOverLifetime;

  void LateUpdate() override;
};
