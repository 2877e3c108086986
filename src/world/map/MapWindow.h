#pragma once

#include "engine/core/content/Resources.h"
#include "engine/maths/Shapes.h"
#include "hud/windows/BaseWindow.h"

class MapSheet;
class MapView;
class Slider;
class UIWorldMap;

/// What the picture "MiniMaps/<scene>" shows; it is "MiniMaps/Bounds/<scene>".
class ScenMapBounds : public Asset {
 public:
  Bounds bounds;
};

/// The minimap of a match, and in its place the map of the whole level.
class MapWindow : public BaseWindow {
 public:
  /// None outside of match scenes.
  static thread_local Ref<MapWindow> instance;

  Ref<SceneObject> panelMiniMap;
  Ref<MapView> miniMapView;
  float miniMapSpan = 130;  // metres across it, where the level is as large
  Ref<SceneObject> worldMapScreen;
  Ref<UIWorldMap> panelWorldMap;
  Ref<MapSheet> mapScript;
  Ref<Slider> sliderZoomWorldMap;
  float stepZoom = 0.5f;

  bool worldMapShow = false;

  /// In the place of all other windows. Deathmatches and zombies have none.
  void ShowWorldMap();
  static void HideWorldMap();
  void hideWorldMap();
  void returnPositionWorldMap();

  /// From 0 to 1.
  float GetZoomWorldMap() const;
  void setZoomWorldMap(float val);
  void zoomWorldMapIn() { ZoomBy(stepZoom); }
  void zoomWorldMapOut() { ZoomBy(-stepZoom); }

  /// Looks up again which ground the picture shows.
  static void ResetBoundsMap();

  void Wake() override;
  void Update() override;

 private:
  void FindBounds();
  void setSizeIconsOnMap(int size);
  void ZoomBy(float step);
};
