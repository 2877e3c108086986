/*
 * Finds the ceiling for a camera by asking a list of volumes in turn, and passes changes of alpha
 * and gizmo visibility on to them through two events. Volumes join those events in Wake or when
 * added.
 */
#include "controls/camera/MapSettingsController.h"

#include "controls/camera/ItemMapClampingCamera.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"

DESCRIBE(MapSettingsController, Component) {
  FIELD(volumeTemplate);
  FIELD(items);
  FIELD(show);
}

thread_local Ref<MapSettingsController> MapSettingsController::instance;

void MapSettingsController::Wake() {
  instance = this;
  for (const Ref<ItemMapClampingCamera>& item : items) {
    Connect(*item);
    item->object.SetActive(false);  // its place and size are all that counts while playing
  }
}

float MapSettingsController::GetHeight(Vector3 position) const {
  // Where volumes overlap, the order of the list decides: of two with heights 20 and 10, the one
  // listed first wins, even if it is the higher.
  for (const Ref<ItemMapClampingCamera>& item : items)
    if (item && item->IsInside(position)) return item->object.Position().y;
  return 100;
}

void MapSettingsController::SetCurrentAlpha(float alpha) {
  // Listeners get the new value as an argument; currentAlpha() still returns the old one while
  // they run.
  if (alpha != _currentAlpha) OnChangeAlpha(alpha);
  _currentAlpha = alpha;
}

void MapSettingsController::SetIsViewAllGizmos(bool isViewed) {
  if (isViewed != _isViewAllGizmos) OnChangeViewGizmos(isViewed);
  _isViewAllGizmos = isViewed;
}

ItemMapClampingCamera& MapSettingsController::AddItemMap() {
  ItemMapClampingCamera& item = Copy(*volumeTemplate, {.parent = &object});
  item.mapSettingsController = this;
  // The copy has missed earlier events, so it takes over the current values here.
  item.Init(_currentAlpha, _isViewAllGizmos);
  Connect(item);
  items.push_back(item);
  return item;
}

void MapSettingsController::RemoveItemMap(ItemMapClampingCamera& item) {
  std::erase(items, Ref(item));
  DestroyNow(item.object);
}

void MapSettingsController::ShowItems(bool isShown) {
  for (const Ref<SceneObject>& child : object.Children()) child->SetActive(isShown);
}

void MapSettingsController::Connect(ItemMapClampingCamera& item) {
  OnChangeAlpha.Add(&item, &ItemMapClampingCamera::ChangeAlpha);
  OnChangeViewGizmos.Add(&item, &ItemMapClampingCamera::ChangeViewGizmos);
}
