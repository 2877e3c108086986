#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"

class Grid;
class Label;
class PlayerBehavior;
class Sprite;

/// One member of the party: how he is, and whether he speaks.
class PartyHUDUnit : public Component {
 public:
  Ref<Label> nickNameLable, partyNumber;
  Ref<Sprite> healthBarFill, playerColorIcon, speakerIcon;

  /// Places count from 1.
  void Init(PlayerBehavior& player, int place);
  void Update() override;

 private:
  Ref<PlayerBehavior> observedPlayer;
  std::string observedplayerServerId;  // he may come back with another character
};

/// The members of the player's party, in a battle royale.
class PartyHUDController : public Component {
 public:
  static thread_local Ref<PartyHUDController> instance;

  Ref<PartyHUDUnit> example;
  Ref<Grid> grid;

  void Init(const std::vector<Ref<PlayerBehavior>>& members);

  void Wake() override { instance = this; }

 private:
  std::vector<Ref<PartyHUDUnit>> _units;
};
