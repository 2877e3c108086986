#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/content/Resources.h"

class Label;
class PlayerAnimatorWrapper;
class Product;

/// On the root of the player's character in the lobby.
class GameObjectForRotation : public Component {
 public:
  Ref<SceneObject> playerRotation;  // what a finger turns
  Ref<SceneObject> floatingName;    // where his name stands

  void Start() override;
};

struct WeaponPreset {
  std::string name;           // of a weapon's preview
  std::string animationType;  // the trigger of the pose
};

/// Weapons that are held in the lobby in another way than those of their kind.
class LobbyWeaponSettings : public Asset {
 public:
  /// Empty for any other.
  static std::string Get(std::string_view weaponName);

  std::vector<WeaponPreset> weaponsList;
};

/// Puts one of his weapons into the character's hand.
class LobbyPlayerGunManager : public Component {
 public:
  static constexpr const char *HANDGUN_IDLE = "LI_Handgun", *RIFLE_IDLE = "LI_Rifle";

  Ref<SceneObject> _weaponHolder;
  Ref<PlayerAnimatorWrapper> animatorWrapper;

  /// The one that he equipped last, if that is another.
  void Reequip();

  void Start() override;

 private:
  void Show(const Ref<Product>& weapon);
  void PutIntoHand(const std::string& preview);

  Ref<Product> _currentUquippedWeaponProduct;
  Ref<SceneObject> _currentPreview;
};

/// Lets the character load his weapon or look around now and then.
class LobbyPlayerAnimationController : public Component {
 public:
  float minSecondsToAnimation = 2;
  float maxSecondsToAnimation = 3;

  void OnEnable() override { StartRoutine(Fidget()); }
  void OnDisable() override { StopAllRoutines(); }

 private:
  Routine Fidget();
};

/// Shows the player's name. A short tap opens his statistics; a longer press is meant to turn him.
class LobbyPlayerButton : public Component {
 public:
  Ref<Label> playerNameLabel;

  void OnPress(bool isPressed);

  void Wake() override;

 private:
  void UpdateName();

  double startPresTime = 0;
};
