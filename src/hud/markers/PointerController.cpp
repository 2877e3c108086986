/*
 * Keeps the list of pointers on the HUD and does the geometry that places them. The AddPointer
 * overloads copy an example below this object, fill in the look and set the target; from then on
 * each panel moves itself, asking WorldToUI where its target is seen and FreePlaceAtBorder where
 * its arrow may stand. The order of the list matters, because earlier pointers keep their place
 * and later ones give way. Wake has to run before either question is asked, as it finds the root
 * and the border widget.
 */
#include "hud/markers/PointerController.h"

#include <algorithm>

#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"
#include "engine/input/Input.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/Anchors.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/WidgetRoot.h"
#include "engine/widgets/map/MapSheet.h"
#include "foundation/TypeGame.h"
#include "hud/Showing.h"
#include "hud/markers/PointerPanel.h"
#include "match/GameController.h"

DESCRIBE(PointerController, Component) {
  FIELD(pointerPanelPrefab).Required();
  FIELD(lerpSpeed);
  FIELD(mainCamera);
  FIELD(frameForFingers);
  FIELD(frameForTablets);
  FIELD(frameForKeys);
}

thread_local Ref<PointerController> PointerController::instance;

namespace {

/// What lies behind is seen mirrored. It comes out at the side to which he turns for it, or else below.
Vector3 BeyondEdge(Vector3 mirrored) {
  // At least one unit downwards keeps the division below from meeting zero. On a screen of 1000 by
  // 500, (100, 20) becomes (-100, -20), which is 0.2 of the way to the edge, and dividing by that
  // gives (-500, -100), on the left edge. What already lies outside is divided by 1 and stays.
  const Vector3 place{-mirrored.x, -std::max(std::abs(mirrored.y), 1.0f), 0};
  const float ofScreen = 2 * std::max(std::abs(place.x) / Screen::Width(), -place.y / Screen::Height());
  return place / std::min(ofScreen, 1.0f);
}

/// Ways along it go clockwise from its left upper corner.
struct Border {
  // Half the width and half the height, with the middle at zero.
  float right, top;

  float Length() const { return 4 * (right + top); }

  // The place must lie on the border, since whatever matches none of the first three sides is
  // taken to be on the left one. With right 400 and top 200, (400, 0) is 800 + 200 - 0 = 1000
  // along.
  float WayTo(Vector3 place) const {
    if (place.y >= top) return right + place.x;
    if (place.x >= right) return 2 * right + top - place.y;
    if (place.y <= -top) return 3 * right + 2 * top - place.x;
    return 4 * right + 3 * top + place.y;
  }

  Vector3 At(float way) const {
    // std::fmod keeps the sign, so a length is added first. With right 400 and top 200 the length
    // is 2400: a way of -84 becomes 2316, which is (-400, 116), 84 below the left upper corner.
    way = std::fmod(way + Length(), Length());
    if (way < 2 * right) return {way - right, top, 0};
    if (way < 2 * (right + top)) return {right, 2 * right + top - way, 0};
    if (way < 4 * right + 2 * top) return {3 * right + 2 * top - way, -top, 0};
    return {-right, way - 4 * right - 3 * top, 0};
  }

  // The shorter way round, also across the corner where counting starts: 10 and 2390 on a length
  // of 2400 are 20 apart.
  float Between(float one, float other) const { return std::abs(std::remainder(one - other, Length())); }
};

}  // namespace

void PointerController::Wake() {
  instance = this;
  uiRoot = object.FindAbove<WidgetRoot>();
  borderWidget = object.Find<Widget>();
}

void PointerController::Start() {
  // The event only tells of later changes, so the frames are also set once directly.
  Input::OnWayChange().Add(this, &PointerController::FollowWay);
  FollowWay();
}

void PointerController::FollowWay() {
  // A screen of 1024 by 768 has a ratio of 1.33 and counts as a tablet; 1920 by 1080 has 1.78 and
  // does not.
  const bool hasKeys = Input::Way() == InputWay::Keys, isTablet = Screen::Width() < 1.5f * Screen::Height();
  if (frameForFingers) frameForFingers->SetEnabled(!hasKeys && !isTablet);
  if (frameForTablets) frameForTablets->SetEnabled(!hasKeys && isTablet);
  if (frameForKeys) frameForKeys->SetEnabled(hasKeys);
}

Vector3 PointerController::WorldToUI(Vector3 position) const {
  const Ref<Camera> camera = mainCamera ? mainCamera : Camera::Main();
  if (!camera) return {};
  const Vector3 pixel = camera->WorldToScreen(position);
  const Vector3 fromMiddle{pixel.x - Screen::Width() / 2.0f, pixel.y - Screen::Height() / 2.0f, 0};
  // The root has its own height in units: 720 units on 1440 pixels make half a unit per pixel.
  const float unitsPerPixel = static_cast<float>(uiRoot->ActiveHeight()) / Screen::Height();
  return (pixel.z < 0 ? BeyondEdge(fromMiddle) : fromMiddle) * unitsPerPixel;
}

Vector3 PointerController::FreePlaceAtBorder(const PointerPanel& pointer, Vector3 place) const {
  constexpr float size = 84;  // with its distance
  const Border border{borderWidget->width / 2.0f, borderWidget->height / 2.0f};
  std::vector<float> taken;
  for (const Ref<PointerPanel>& other : _allPointers) {
    // Only pointers before this one in the list are avoided. If both gave way to each other, they
    // could keep swapping places.
    if (other.Get() == &pointer) break;  // who came first stays
    if (other && other->object.IsActive() && other->placeAtBorder) taken.push_back(border.WayTo(*other->placeAtBorder));
  }
  const auto isFree = [&](float way) {
    // The one unit of slack lets a place exactly `size` away from another pass in spite of
    // rounding.
    return std::ranges::none_of(taken, [&](float other) { return border.Between(way, other) < size - 1; });
  };
  if (isFree(border.WayTo(place))) return place;

  // This is still the arrow's place from the last update, because the panel moves its arrow only
  // after this call.
  const float before = border.WayTo(pointer.arrowObject->LocalPosition());
  std::optional<float> nearest;  // to where it was, so that it does not change sides to and fro as the view turns
  // The candidates stand directly beside a taken place. With 1000 taken, 1030 wanted and the arrow
  // last at 1100, the choice is between 916 and 1084, and 1084 wins. If none is free, the pointer
  // overlaps at the place it wanted.
  for (const float other : taken)
    for (const float way : {other - size, other + size})
      if (isFree(way) && (!nearest || border.Between(way, before) < border.Between(*nearest, before))) nearest = way;
  return nearest ? border.At(*nearest) : place;
}

// --- Making ---

auto PointerController::LookOnMap(std::string_view kind) -> Look {
  const Ref<MapSheet> map = MapSheet::instance;
  const MapKind* found = map ? map->KindOf(map->TypeNamed(kind)) : nullptr;
  return found ? Look{.iconSpriteName = found->sprite, .color = found->color} : Look{};
}

PointerPanel& PointerController::Make(const PointerPanel& example) {
  std::erase(_allPointers, nullptr);
  // The reference is to the panel itself and not to the list's entry, so it stays good when the
  // list grows.
  return *_allPointers.emplace_back(CopyBelow(example, object));
}

PointerPanel& PointerController::Make(const Look& look) {
  PointerPanel& pointer = Make(*pointerPanelPrefab);
  if (!look.iconSpriteName.empty()) pointer.iconSprite->sprite = look.iconSpriteName;
  if (look.color) pointer.iconSprite->color = *look.color;
  if (!look.arrowSpriteName.empty()) pointer.arrowSprite->sprite = look.arrowSpriteName;
  // PointerPanel::Start reads liveTime and showDistance, so changing them after it has run starts
  // no countdown and clears no label.
  pointer.liveTime = look.liveTime;
  pointer.drawIconOnVisibleTarget = look.drawIconOnVisibleTarget;
  pointer.drawArrow = look.drawArrow;
  pointer.showDistance = look.showDistance;
  return pointer;
}

void PointerController::EnlargeForCreatures(PointerPanel& pointer, const Look& look) {
  if (!look.iconSpriteName.empty() && GameController::IsPlaying(TypeGame::Critterra))
    pointer.iconSprite->object.SetLocalScale(Vector3::One * 2);
}

Ref<PointerPanel> PointerController::AddPointer(const Ref<SceneObject>& target, const Look& look) {
  if (!target || (!look.multiplePointersOnTarget && IsPointerExist(target))) return nullptr;
  PointerPanel& pointer = Make(look);
  pointer.target = target;
  EnlargeForCreatures(pointer, look);
  return pointer;
}

Ref<PointerPanel> PointerController::AddPointer(Vector3 targetVector, const Look& look) {
  if (!look.multiplePointersOnTarget && IsPointerExist(targetVector)) return nullptr;
  PointerPanel& pointer = Make(look);
  pointer.pointToVector = true;
  pointer.targetVector = targetVector;
  EnlargeForCreatures(pointer, look);
  return pointer;
}

PointerPanel& PointerController::AddPointer(SceneObject& target, PointerPanel& example) {
  PointerPanel& pointer = Make(example);
  pointer.target = target;
  return pointer;
}

Ref<PointerPanel> PointerController::AddPointer(Vector3 target, SceneObject& floatingObject,
                                                const std::string& arrowSpriteName) {
  // A place that already has a pointer gives none, and the floating object is then left as it was.
  const Ref<PointerPanel> pointer = AddPointer(target, {.showDistance = false});
  if (!pointer) return nullptr;
  floatingObject.SetParent(&object);
  floatingObject.SetPosition({});
  floatingObject.SetLocalScale(Vector3::One);
  pointer->floatingObject = floatingObject;
  pointer->iconSprite->sprite.clear();
  pointer->arrowSprite->sprite = arrowSpriteName;
  return pointer;
}

Ref<PointerPanel> PointerController::AddPointer(const Ref<SceneObject>& target, const Look& look,
                                                bool drawIconByDistance, float distanceToDraw, int iconScaleX,
                                                int iconScaleY) {
  // Pointers that the target already has are not looked for here, so `multiplePointersOnTarget`
  // has no effect.
  if (!target) return nullptr;
  PointerPanel& pointer = Make(look);
  pointer.object.SetActive(false);
  pointer.target = target;
  pointer.drawIconByDistance = drawIconByDistance;
  pointer.distanceToDraw = distanceToDraw;
  pointer.iconSprite->width = iconScaleX;
  pointer.iconSprite->height = iconScaleY;
  return pointer;
}

// --- Finding and removing ---

Ref<PointerPanel> PointerController::FindPointer(const Ref<SceneObject>& target) const {
  // Without the check for a target, an empty one would match the pointers to fixed places, whose
  // own target is empty too.
  for (const Ref<PointerPanel>& pointer : _allPointers)
    if (target && pointer && pointer->target == target) return pointer;
  return nullptr;
}

Ref<PointerPanel> PointerController::FindPointer(Vector3 targetVector) const {
  for (const Ref<PointerPanel>& pointer : _allPointers)
    if (pointer && pointer->pointToVector && pointer->targetVector == targetVector) return pointer;
  return nullptr;
}

bool PointerController::RemovePointer(const Ref<PointerPanel>& pointer) {
  if (!pointer) return false;
  pointer->Remove();
  // It leaves the list at once, so its target can get a new pointer while this one still fades.
  // The copy keeps the compared value apart from the entries that std::erase moves.
  std::erase(_allPointers, Ref<PointerPanel>(pointer));
  return true;
}

bool PointerController::RemovePointer(Vector3 targetVector) {
  const Ref<PointerPanel> pointer = FindPointer(targetVector);
  if (pointer) pointer->Remove();
  return bool(pointer);
}

void PointerController::RemoveAllPointers() {
  // The list is emptied before the first pointer is destroyed, so nothing that runs meanwhile
  // finds one of them in it.
  for (const Ref<PointerPanel>& pointer : std::exchange(_allPointers, {}))
    if (pointer) Destroy(pointer->object);
}
