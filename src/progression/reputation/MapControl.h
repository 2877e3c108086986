#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"

class Image;
class Label;
class MapControlManager;
class Sprite;
struct ReputationMapInfo;

/// The mark of a district on the map of the city.
class MapControl : public Component {
 public:
  Vector3 worldPosition;
  std::string sceneName;
  Ref<SceneObject> locked, repuatationBar, battle;
  Ref<Image> icon;
  Ref<Sprite> greenProgress, blueProgress;  // of a captured district, and of another
  Ref<Label> districtName, getLevel;
  Ref<MapControlManager> master;

  bool Visible() const;
  void SetVisible(bool isVisible);
  void UpdatePosition(float x, float y);
  void SetInfo(const ReputationMapInfo& info);
  /// Leaves the room for a battle.
  void GoGame();
  /// Battles are not begun from here in this release.
  void ShowBattleButton() { HideBattle(); }
  void HideBattle();

  void Wake() override;
  void OnEnable() override;

 private:
  void ShowName();
};

/// Lays the districts over the map of the city, which it sits on, and takes them off.
class MapControlManager : public Component {
 public:
  std::vector<Ref<MapControl>> mapControls;
  Ref<SceneObject> showDistrict, hideDistrict;  // the two buttons

  void SwitchVisible();
  void HideButton();

  void Wake() override;
  void OnEnable() override;
  void LateUpdate() override;

 private:
  static void Show(MapControl& district, const ReputationMapInfo& info);
  void ShowSwitch();

  bool districtVisible = true;
};

/// The money that waits in a district. A new amount jumps.
class LbFarmReputationMoney : public Component {
 public:
  Ref<SceneObject> cashIcon, goldIcon, backGround;
  Ref<Label> lbMoney;
  Color cashColor, goldColor;

  void SetLBMoney(int value);
  void ShowMoneyFarm(int cashCount, bool isElite);
  void HidePunel();
};
