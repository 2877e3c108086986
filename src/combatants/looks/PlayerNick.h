#pragma once

#include <string>

#include "combatants/movement/PlayerState.h"
#include "engine/core/Component.h"
#include "engine/maths/Vector.h"
#include "engine/physics/Layers.h"

class HealthBar3D;
class Material;
class Mortal;
class PlayerBehavior;
class Renderer;
class Tween;
class WorldText;

/// The plate above another player. It faces the camera, and is about as large from near as from far. Enemies show
/// their names while their heads are in sight; mates always do, with their health, and from far away a pointer.
class PlayerNick : public Component {
 public:
  static constexpr const char *COLOR_TEAM = "PlayerNickTeam", *COLOR_PARTY = "PlayerNickParty",
                              *COLOR_ENEMY = "PlayerNickEnemy";

  Ref<WorldText> textField;
  Ref<Material> teamMaterial;     // of the text
  Ref<Renderer> playerIndicator;  // with the name
  Ref<Renderer> pointer;          // instead of it
  Ref<HealthBar3D> healthBar;
  Ref<Renderer> spectatorHealth;  // fills: how long a downed mate will last,
  Ref<Renderer> reloadTime;       // and how far he has reloaded
  Ref<WorldText> awaySign;        // above the name, while his link is broken
  float standUpPositionOffset = 0, crouchPositionOffset = 0, lieDownPositionOffset = 0;
  LayerMask mask = Layers::None;  // what hides a head
  float maxDistance = 80;         // of names
  float minDistance = 5;          // from here on it rises,
  float coef = 0.03f;             // by so much a metre
  float minScale = 0.02f, maxScale = 0.45f;

  bool needShowNickRAVLO = false;  // in a battle royale: he has left the plane

  /// Shows the plate, which is switched off until then.
  void SetLable(PlayerBehavior& player, const std::string& nick);
  /// In two lines, if it has a blank.
  const std::string& nickname() const { return _nicknameForLabel; }
  void SetNickname(const std::string& nick);
  void SetPositionOffset(PlayerState state);
  void ReloadPlayer(float time);
  void StopReload();
  /// Nothing of it is seen in this frame.
  void Deactivate() { Show({}); }

  void LateUpdate() override;

 private:
  struct Parts {
    bool name = false, pointer = false, health = false, revival = false;
    const char* color = COLOR_ENEMY;
  };

  Parts NickNameTDM() const;
  Parts NickNameRAVLO() const;
  void Show(const Parts& parts);
  void Place();
  float CameraDistance() const;
  bool IsHeadInSight() const;
  bool IsInFocus() const;
  bool IsAway() const;

  Ref<PlayerBehavior> player;
  std::string _nickname, _nicknameForLabel;
  float _positionOffset = 0;
  std::string_view _shownColor;
  Ref<Tween> _reloading;
};
