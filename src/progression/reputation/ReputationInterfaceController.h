#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/core/Routine.h"
#include "progression/reputation/ReputationMapInfo.h"

class BoxCollider;
class Camera;
class CenterOnChild;
class Label;
class MapDistrict;
class ScrollView;
class Sprite;

/// Where a district lies on the map.
struct MapDistrictSettings {
  std::string sceneName;
  Ref<SceneObject> districtAnchor;      // its tile comes here
  Ref<SceneObject> districtBackground;  // its ground: a picture that is tapped, with a BtnDistrictChoose
};

/// The lobby's map of the districts.
class ReputationInterfaceController : public Component {
 public:
  /// None while there is no such map.
  static thread_local Ref<ReputationInterfaceController> instance;

  // --- To the districts ---
  static thread_local Event<bool> UpdateInfo;  // true: each shows again what it knows
  static thread_local Event<bool> ShowStats;
  static thread_local Event<> ShowNewCaptured;
  static thread_local Event<bool> networkAvailable;  // every five seconds

  float zoomOnAnimationFactor = 0.95f;
  Ref<SceneObject> mapBackground;  // behind a district whose buttons are open
  Ref<BoxCollider> mapBackgroundCollider;
  Ref<ScrollView> scrollView;
  Ref<CenterOnChild> centerOnChild;
  Ref<SceneObject> centerMap;
  Ref<SceneObject> map;  // above the districts
  Ref<Sprite> levelBar;
  Ref<Label> levelLable;
  Ref<SceneObject> connect, disconnect;
  Ref<SceneObject> messageNoInternet, messageMapUnAvailable;
  std::vector<MapDistrictSettings> districtsSetting;

  std::vector<Ref<MapDistrict>> districsList;
  std::map<std::string, ReputationMapInfo, std::less<>> districsInfos;  // by their scenes

  /// For two seconds.
  void ShowNoInternet();
  void HideNoInternet();
  void ShowMapUnAvailable();
  void HideMapUnAvailable();
  void SetOnline(bool isOnline);

  void Wake() override;
  void Start() override;
  void OnEnable() override;
  void OnDisable() override;
  void OnPause(bool isPaused) override;
  void OnDestroy() override;

 private:
  void InitMap();
  Routine CheckDistrics();
  void StartCheckNetwork();
  Routine CheckNetworkStatus();
  void ZoomOut();
  void ZoomIn();
  void EndOfReputationAnimationEventHandler(const std::string& sceneName);

  Ref<Camera> _camera;
  RoutineHandle cns, _checkDistrics;
  bool _changeDistrictState = false;  // one was captured or lost, which is still to be shown
  bool isZoomOut = false;
};
