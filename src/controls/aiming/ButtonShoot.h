#pragma once

#include "controls/buttons/TouchButtonDelayed.h"
#include "engine/maths/Color.h"

class ButtonPositionLoader;
class ItemBase;
class PlayerInventory;
class Sprite;

/// Fires: the weapon in hand, or those of the vehicle. There is one for each thumb.
class ButtonShoot : public TouchButtonDelayed {
 public:
  Ref<Sprite> uiSpriteIconKnukles, uiSpriteIconMelee, uiSpriteIconGrenade, uiSpriteIconRifle;
  Ref<ButtonPositionLoader> btnPositionLoader;

  void Start() override;
  void OnEnable() override;
  void OnDisable() override;
  void Update() override;

 protected:
  void SetPressed(bool isDown) override;

 private:
  void FollowInventory();
  void UpdateTexture(const std::shared_ptr<ItemBase>& item);
  void OnUseGranade(bool isUse);

  Ref<PlayerInventory> playerInventory;
  bool _isHeld = false;  // he fires as soon as he can again
  Color _colorDefaultIconGrenade;
};
