#pragma once

#include "engine/core/Component.h"

/// From the lobby into the test scene.
class BtnTestScene : public Component {
 public:
  static constexpr const char* scene = "TestGround";

  void OnClick();
};

/// Chooses how many players and parties the next battle royale waits for.
class TestCaseController : public Component {
 public:
  Ref<SceneObject> playersCount_15_Chek, playersCount_30_Chek, partyCount_2_Chek;  // the marks of the choices

  void SelectPlayersCount_15() { SelectPlayers(15); }
  void SelectPlayersCount_30() { SelectPlayers(30); }
  /// Or takes that back.
  void SelectPartyCount_2();

  void OnEnable() override { ShowChoice(); }

 private:
  void SelectPlayers(int count);
  void ShowChoice();
};
