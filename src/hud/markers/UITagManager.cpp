/*
 * Hides and shows HUD objects in groups by tag. A tagged object enters the manager's list when it
 * wakes and leaves it when destroyed; a toggle picks from that list, or from one it is given, such
 * as an earlier toggle's answer. The container layer works apart from tags and counts requests to
 * hide it.
 */
#include "hud/markers/UITagManager.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "hud/Showing.h"

DESCRIBE(UITaggedOject, Component) { FIELD(uiTag); }

DESCRIBE(UITagManager, Component) {}

thread_local Ref<UITagManager> UITagManager::_instance;

DESCRIBE(ContainerControllerUI, Component) { FIELD(itemContainerUIPrefab); }

thread_local Ref<ContainerControllerUI> ContainerControllerUI::instance;

bool UITaggedOject::ContainsTag(UITag tag) const {
  return MembersOf(tag).Has(static_cast<int>(tag)) && Any(uiTag & tag);
}

void UITaggedOject::Wake() { UITagManager::instance().AddUITagedObject(*this); }

void UITaggedOject::OnDestroy() {
  // Asks `_instance` directly, since `instance()` would create a new manager just to remove
  // something from it.
  if (UITagManager::_instance) UITagManager::_instance->RemoveUITagedObject(*this);
}

UITagManager& UITagManager::instance() {
  if (!_instance) _instance = SceneObject::Create("UITagManager").Add<UITagManager>();
  return *_instance;
}

void UITagManager::AddUITagedObject(UITaggedOject& tagged) {
  if (std::ranges::count(_uiTaggedObjects, Ref(tagged)) == 0) _uiTaggedObjects.emplace_back(tagged);
}

void UITagManager::RemoveUITagedObject(UITaggedOject& tagged) { std::erase(_uiTaggedObjects, Ref(tagged)); }

std::vector<Ref<SceneObject>> UITagManager::ToggleUIobjects(UITag tag, bool enable) {
  std::vector<Ref<SceneObject>> changed;
  for (const Ref<UITaggedOject>& tagged : _uiTaggedObjects)
    if (tagged->ContainsTag(tag) && tagged->object.IsActiveSelf() != enable) changed.emplace_back(tagged->object);
  // Switched only after the search, so an object that wakes or goes because of it can't change the
  // list under the loop.
  for (const Ref<SceneObject>& each : changed) SetShown(each, enable);
  return changed;
}

void UITagManager::ToggleUIobjects(UITag tag, bool enable, const std::vector<Ref<SceneObject>>& objects) {
  for (const Ref<SceneObject>& each : objects)
    if (const auto tagged = each ? each->Find<UITaggedOject>() : nullptr; tagged && tagged->ContainsTag(tag))
      each->SetActive(enable);
}

void ContainerControllerUI::SetActive(bool value) {
  // Two hides make 2, and one show leaves 1, still hidden. A surplus show stays at 0, so the next
  // hide works at once.
  _countActiveFalse = std::max(_countActiveFalse + (value ? -1 : 1), 0);
  object.SetActive(_countActiveFalse == 0);
}

SceneObject& ContainerControllerUI::CreateInfoPanel() { return CopyBelow(*itemContainerUIPrefab, object); }
