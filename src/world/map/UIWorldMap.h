#pragma once

#include "engine/core/SceneObject.h"
#include "engine/widgets/map/MapView.h"

/// The map of the whole level. Two fingers zoom it, and the wheel; a tap sets a marker, which the party sees, and the
/// next takes it away.
class UIWorldMap : public WorldMapView {
 public:
  /// None outside of match scenes.
  static thread_local Ref<UIWorldMap> instance;

  Ref<MapItem> marker;  // a template

  /// None until the first tap.
  Ref<MapItem> CurMarker() const { return _CurMarker; }

  void OnClick();
  void OnWheel(int32_t notches);
  void Update() override { ZoomMap(); }

 protected:
  MapIcon* GetEntry(MapItem& item) override;

 private:
  void ZoomMap();

  Ref<MapItem> _CurMarker;
  int createdFrameNumber = -1;
  bool _isPinched = false;  // until all fingers are up
};

// Its buttons.

/// Only where the level is large. Elsewhere the minimap is no button.
class butShowWorldMap : public Component {
 public:
  Ref<SceneObject> keyCap;

  void Start() override;
  void OnClick();
};

class butCloseWorldMap : public Component {
 public:
  void OnClick();
};

class butWorldMapReturnPosition : public Component {
 public:
  void OnClick();
};

class butZoomInWorldMap : public Component {
 public:
  void OnClick();
};

class butZoomOutWorldMap : public Component {
 public:
  void OnClick();
};

/// Shows and hides what the icons mean.
class butShowHideInfoMap : public Component {
 public:
  Ref<SceneObject> sprInfo;

  void OnClick() { sprInfo->SetActive(!sprInfo->IsActiveSelf()); }
  void Start() override { sprInfo->SetActive(false); }
};

/// Beside the slider of the zoom, which runs `changeValue`.
class sliderWorldMapChangeVal : public Component {
 public:
  void changeValue();
};
