/*
 * Each refresh finds the own player, lets the view choose its middle, and then places the picture
 * and the icons around that middle. Scale and _middle drive both, so they stay aligned. Icon
 * entries are pooled: those whose item has gone become spares, and GetEntry hands them out again
 * before it makes new ones. WorldMapView changes only the choice of the middle, by a panning
 * offset that drags add to, and the depth of the own player.
 */
#include "engine/widgets/map/MapView.h"

#include <algorithm>

#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Texture.h"
#include "engine/widgets/Atlas.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/map/MapItem.h"
#include "engine/widgets/map/MapSheet.h"
#include "engine/widgets/touch/Finger.h"

DESCRIBE(MapView, Component) {
  FIELD(plane).Required();
  FIELD(iconRoot).Required();
  FIELD(zoom);
  FIELD(minZoom);
  FIELD(maxZoom);
}

DESCRIBE(WorldMapView, MapView) { OPERATION(OnDrag); }

namespace {

bool HasIcon(const Ref<MapItem>& item, const MapSheet& sheet) {
  return item && item->IsActive() && !item->isShopExhibit && sheet.KindOf(item->type);
}

}  // namespace

// A plane 300 wide over ground 200 wide at zoom 2 gives 3 units per metre, so Span is 100 metres
// across. The height uses the same scale.
float MapView::Scale() const { return zoom * static_cast<float>(plane->width) / MapSheet::instance->ground.width; }

Vector2 MapView::Span() const {
  return Vector2{static_cast<float>(plane->width), static_cast<float>(plane->height)} / Scale();
}

Vector2 MapView::WorldToMap(Vector3 place) const { return (Vector2{place.x, place.z} - _middle) * Scale(); }

Vector3 MapView::MapToWorld(Vector2 point) const {
  const Vector2 place = _middle + point / Scale();
  return {place.x, 0, place.y};
}

// Between refreshes the conversions use the middle of the last one. Without an own player, _player
// keeps its last value.
void MapView::Refresh() {
  if (!MapSheet::instance) return;
  const MapSheet& sheet = *MapSheet::instance;
  for (const Ref<MapItem>& item : MapItem::All())
    if (item->isOwnPlayer) _player = {item->object.Position().x, item->object.Position().z};
  _middle = ChooseMiddle(_player);
  ShowPicture(sheet);

  // Spares are freed before any item asks for an icon, so that a newcomer can take one in the same
  // refresh.
  for (MapIcon& icon : _icons)
    if (!HasIcon(icon.item, sheet)) {
      icon.item = nullptr;
      icon.sprite->object.SetActive(false);
    }
  // Loops over a copy, since handlers of iconMade may enable or disable items and so change the
  // list.
  for (const Ref<MapItem>& item : std::vector(MapItem::All()))
    if (MapIcon* icon = HasIcon(item, sheet) ? GetEntry(*item) : nullptr) Show(*icon, sheet);
}

/// Beyond its edges the picture goes on as it ends.
void MapView::ShowPicture(const MapSheet& sheet) const {
  const Rect& ground = sheet.ground;
  const Vector2 span = Span(), corner = _middle - span / 2;
  plane->texture = sheet.picture;
  // In shares of the ground: from -100, 200 wide, with the corner at -50 and a span of 100, x
  // starts at 0.25 and is 0.5 wide.
  plane->uv = {(corner.x - ground.x) / ground.width, (corner.y - ground.y) / ground.height, span.x / ground.width,
               span.y / ground.height};
}

// --- Icons ---

Ref<Sprite> MapView::IconOf(const MapItem& item) const {
  const auto icon = std::ranges::find_if(_icons, [&](const MapIcon& i) { return i.item.Get() == &item; });
  return icon != _icons.end() ? icon->sprite : nullptr;
}

bool MapView::NeedsNewIcon(const MapItem& item) const {
  return std::ranges::none_of(_icons, [&](const MapIcon& icon) { return !icon.item || icon.item.Get() == &item; });
}

// The returned pointer holds only until _icons grows.
MapIcon* MapView::GetEntry(MapItem& item) {
  if (const auto own = std::ranges::find(_icons, Ref(item), &MapIcon::item); own != _icons.end()) return &*own;
  if (NeedsNewIcon(item)) _icons.push_back({.sprite = AddSprite(Join("Icon", _icons.size()), *iconRoot)});
  // There is a spare by now: either NeedsNewIcon saw one, or the line above added it.
  MapIcon& icon = *std::ranges::find(_icons, Ref<MapItem>(), &MapIcon::item);
  icon.item = item;
  icon.sprite->object.SetActive(true);
  if (item.role != 0) MapSheet::instance->iconMade(item, *icon.sprite);
  return &icon;
}

Sprite& MapView::AddSprite(std::string name, SceneObject& parent) const {
  Sprite& sprite = SceneObject::Create(std::move(name), &parent).Add<Sprite>();
  sprite.atlas = MapSheet::instance->atlas;
  return sprite;
}

int MapView::DepthOf(const MapItem& item) const { return item.depth; }

void MapView::Show(MapIcon& icon, const MapSheet& sheet) const {
  const MapItem& item = *icon.item;
  const MapKind& kind = *sheet.KindOf(item.type);
  const auto style = [&](Sprite& sprite, const std::string& name, float scale, int above) {
    sprite.sprite = name;
    sprite.color = item.hasCustomColor ? item.color : kind.color;
    sprite.width = sprite.height = Rounded(static_cast<float>(sheet.iconSize) * scale);
    // Each depth takes three layers: backing 1, figure 2, border 3. The backing of the next depth
    // is at 4, above the whole icon below it.
    sprite.depth = plane->depth + 3 * DepthOf(item) + above;
  };
  style(*icon.sprite, kind.sprite, item.iconScale * sheet.figureShare, 2);
  SceneObject& shown = icon.sprite->object;
  if (!icon.backing) icon.backing = AddSprite("Backing", shown);
  style(*icon.backing, sheet.backing, item.iconScale, 1);
  icon.backing->color = sheet.backingColor;
  Vector2 place = WorldToMap(item.object.Position());
  if (item.isKeptInView) {
    // Needs the backing's width, which style has just set. A plane of 200 by 150 with a backing of
    // 30 leaves 60 to each side, a square even on an oblong map.
    const float play = static_cast<float>(std::min(plane->width, plane->height) - icon.backing->width) / 2;
    place = {std::clamp(place.x, -play, play), std::clamp(place.y, -play, play)};
  }
  shown.SetLocalPosition({place.x, place.y, 0});
  // Yaw grows clockwise seen from above, rotation on the map counterclockwise, hence the minus.
  shown.SetLocalEulerAngles({0, 0, item.isOwnPlayer ? -item.object.EulerAngles().y : 0});

  if (item.isInteractive) icon.sprite->FitCollider();
  // A reused icon may still have the collider of an earlier item that could be touched.
  if (const Ref<BoxCollider> box = shown.Find<BoxCollider>()) box->SetEnabled(item.isInteractive);
  if (item.isInteractive && !icon.border) icon.border = AddSprite("Selection", shown);
  if (icon.border) style(*icon.border, item.isInteractive ? kind.border : "", item.borderScale, 3);
}

// --- The large one ---

void WorldMapView::OnDrag(Vector2) {
  Finger& finger = Finger::Current();
  Finger before;
  before.camera = finger.camera;
  before.position = finger.position - finger.movement;
  // Both finger positions are taken in the plane of iconRoot, so the ground keeps pace with the
  // finger at any zoom. Subtracted, because the middle moves against the drag.
  _panning -= (finger.PlaceIn(*iconRoot) - before.PlaceIn(*iconRoot)) / Scale();
  if (finger.totalMovement.Length() > 12) finger.CancelClick();
}

int WorldMapView::DepthOf(const MapItem& item) const { return item.isOwnPlayer ? 20 : item.depth; }

Vector2 WorldMapView::ChooseMiddle(Vector2 player) {
  const Rect& ground = MapSheet::instance->ground;
  const Vector2 play = (Vector2{ground.width, ground.height} - Span()) / 2;
  const auto within = [&](Vector2 place) {
    // Where the window shows more than the ground along an axis, the middle stays at the ground's
    // center.
    const auto bounded = [](float way, float most) { return most > 0 ? std::clamp(way, -most, most) : 0; };
    const Vector2 way = place - ground.Center();
    return ground.Center() + Vector2{bounded(way.x, play.x), bounded(way.y, play.y)};
  };
  const Vector2 middle = within(within(player) + _panning);
  // Keeps only the panning that took effect. With play of 50, a player at 80 is held at 50 and a
  // further 20 becomes 0, so dragging back responds at once.
  _panning = middle - within(player);
  return middle;
}
