#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "net/maps/ManagerPVPLevels.h"

class Image;
class Label;

/// The card of a map.
class MapInfo : public Component {
 public:
  Ref<Image> levelPreview;
  Ref<Label> lbNameMap;
  Ref<SceneObject> selectMap;  // its frame
  Ref<SceneObject> arrow;      // the current mission is played there
  Ref<Label> labelPopularity;  // without it none is shown, as where one trains alone
  Ref<SceneObject> fewSprite, manySprite, plentySprite, lotsSprite;

  LevelsInfo curLevel;
  MapPopularity popularity = MapPopularity::Few;

  void ShowName();
  void SetPopularityInfo();
  void SetSelectionMap(bool val);

  void OnEnable() override;
};

/// The choice of maps, the most popular first. It sits on a grid that sorts by name.
class ManagerSelectMap : public Component {
 public:
  Ref<MapInfo> ExampleButton;
  Ref<SceneObject> randomArrow;  // the current mission is played anywhere
  bool LoadLevel = false;        // the choice stands

  std::vector<Ref<MapInfo>> arrMapInfo;

  void SelectMap(const MapInfo& needMap);
  void SortMaps();

  void Start() override;
  void OnEnable() override;
};
