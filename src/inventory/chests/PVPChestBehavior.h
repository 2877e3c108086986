#pragma once

#include <optional>

#include "engine/core/Component.h"
#include "inventory/chests/PVPChestConfig.h"

class PlayerBehavior;
class PVPChest;
class Renderer;
class Texture;
class WorldText;

struct PVPChestTexture {
  PVPChestIcon type = PVPChestIcon::Armor;
  Ref<Texture> texture;
};

struct PVPChestCooldown;

/// Floats above a refilling chest: what it holds or will hold, and how long that takes.
class PVPChestIconUI : public Component {
 public:
  std::vector<PVPChestTexture> _textureList;
  Ref<Renderer> icon;
  Ref<WorldText> timer;

  void SetTexture(PVPChestIcon type);
  void NeedShowIcon(bool isShown);

  void LateUpdate() override;
};

/// A place where a chest is filled again some time after it was emptied, each time with the next of its fillings. All
/// games count along; only the master's fills a chest that they share.
class PVPChestBehavior : public Component {
 public:
  int chestID = 0;
  Ref<PVPChest> chest;
  Ref<PVPChestIconUI> chestIcon;

  void SetPropertiesFromConfig(const PVPChestConfig& config, int numberOfTier);
  /// The round has begun.
  void InitChest();
  /// Goes on with a countdown that began without this game, or else learns from the items which filling they are.
  void CheckForCooldown(bool afterReconnect);
  /// This game is the master now: what the old one failed to do is done.
  void HandleChangeMaster();
  void ResetChest();
  /// The others may have it.
  bool IsMissing() const { return !chest && !_config.isLocal && !_appearance.IsRunning(); }

 private:
  Routine Appear();
  void CreateChest();
  void SetChest(int id);
  void SetUpIcon();
  void ShowIconToTeam(PlayerBehavior& player);
  void OnChestBecameEmpty();
  Routine CountDown(float elapsed);
  void Refill();
  int NextNumber() const { return (_numberOfCurrentItems + 1) % listItems.size(); }
  ItemList NextItems();
  /// Until it is full again.
  std::optional<PVPChestCooldown> RunningCooldown() const;

  PVPChestConfig _config;
  std::vector<PVPChestItemsConfig> listItems;  // in the order of use
  int _numberOfCurrentItems = -1;
  RoutineHandle _appearance, _countdown;
};
