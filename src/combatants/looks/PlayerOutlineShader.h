#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/maths/Color.h"
#include "engine/text/Enums.h"

class Material;
class PlayerBehavior;
class Renderer;

/// What a player is to the one who plays here. Each has a colour for the edge of his figure and one for where a wall
/// hides him; the names are parts of their keys.
NAMED_ENUM(TypePlayer, none = 0, team = 1, party = 2, enemy = 3, killer = 4, enemyInRAVLO = 5, spectator = 6,
           immortal = 7, enemyDead = 8);

/// The colours around another player's character and his weapon. The own character has none.
class PlayerOutlineShader : public Component {
 public:
  // Mates are drawn first, so that only walls count as hiding them.
  static constexpr int RENDER_QUEUE_Teammate = 2300, RENDER_QUEUE_My = 2350, RENDER_QUEUE_Enemy = 2400;

  Ref<PlayerBehavior> _player;
  Ref<SceneObject> _skinnedMeshRendererParent;
  std::string _myShader = "Character", _teamShader = "Character", _enemyShader = "Character";
  float colorChangeDuration = 1;

  TypePlayer currentTypePlayer = TypePlayer::none;
  Event<> onChangeColor;

  void Wake() override;
  void Start() override;

  /// At once, or blended. The next change cuts a blend short.
  void SetColors(TypePlayer typePlayer, bool isForced);
  /// For materials that are new.
  void UpdateColors() { SetColors(currentTypePlayer, true); }
  void SetRenderQueuePlayer(TypePlayer typePlayer);
  /// Of a mate or of an enemy.
  void SetShaders();

  /// What these have of their own to be coloured, each once. One line will run around all of them.
  static std::vector<Ref<Material>> MaterialsOf(const std::vector<Ref<Renderer>>& renderers, SceneObject& figure);
  static Color GetRimColor(TypePlayer typePlayer);
  static Color GetWallColor(TypePlayer typePlayer);
  static int GetRenderQueue(TypePlayer typePlayer);
  const std::string& GetShader(TypePlayer typePlayer) const;
  Color GetRimColor() const { return GetRimColor(currentTypePlayer); }
  Color GetWallColor() const { return GetWallColor(currentTypePlayer); }
  int GetRenderQueue() const { return GetRenderQueue(currentTypePlayer); }
  const std::string& GetShader() const { return GetShader(currentTypePlayer); }

 private:
  /// Of body and weapon, each once.
  std::vector<Ref<Material>> Materials();
  void ApplyColor(const Ref<Material>& material, const std::string& name, const Color& color, bool isForced);

  std::vector<Ref<Renderer>> _renderers;  // of the body
};
