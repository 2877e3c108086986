#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class Image;
class MapItem;
class MapSheet;
class Sprite;

/// An item as one view shows it.
struct MapIcon {
  Ref<MapItem> item;  // none: a spare one
  Ref<Sprite> sprite;
  Ref<Sprite> backing, border;
};

/// A window onto the MapSheet that follows the own player, north up: a minimap as it is. Put it on a panel that clips.
/// Icons keep their true places also outside of it.
class MapView : public Component {
 public:
  Ref<Image> plane;           // shows the picture, and is as large as the window
  Ref<SceneObject> iconRoot;  // in the middle of it
  float zoom = 1;             // 1 shows the sheet's whole width
  float minZoom = 1, maxZoom = 5;

  /// Units of the window for a metre.
  float Scale() const;
  /// Between the ground and the window, whose middle is 0.
  Vector2 WorldToMap(Vector3 place) const;
  Vector3 MapToWorld(Vector2 point) const;
  /// None while the item has no icon here.
  Ref<Sprite> IconOf(const MapItem& item) const;
  /// It does so by itself in every frame.
  void Refresh();

  void LateUpdate() override { Refresh(); }

 protected:
  /// The x and z that are to be in the middle, given those of the own player.
  virtual Vector2 ChooseMiddle(Vector2 player) { return player; }
  /// The icon for an item: its own, a spare or a new one. After none it is asked again in the next frame.
  virtual MapIcon* GetEntry(MapItem& item);
  /// What lies over what.
  virtual int DepthOf(const MapItem& item) const;
  /// Whether GetEntry would have to make one.
  bool NeedsNewIcon(const MapItem& item) const;
  /// As much of the ground as the window shows, in metres.
  Vector2 Span() const;

 private:
  Sprite& AddSprite(std::string name, SceneObject& parent) const;
  void ShowPicture(const MapSheet& sheet) const;
  void Show(MapIcon& icon, const MapSheet& sheet) const;

  std::vector<MapIcon> _icons;
  Vector2 _player, _middle;
};

/// A large view that is dragged about, and does not leave the sheet. Its object needs a collider.
class WorldMapView : public MapView {
 public:
  /// Back to the own player.
  void ResetPanning() { _panning = {}; }

  void OnDrag(Vector2 pixels);

 protected:
  Vector2 ChooseMiddle(Vector2 player) override;
  /// The own player is looked for here: nothing hides him.
  int DepthOf(const MapItem& item) const override;

 private:
  Vector2 _panning;  // metres
};
