#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/text/Enums.h"

/// What an object of the HUD is hidden for.
NAMED_ENUM(UITag, DisableOn_Resurrection = 1, DisableOn_Spectator = 2, DisableOn_Inventory = 4, DisableOn_Aim = 8);
FLAG_OPERATORS(UITag);

class UITaggedOject : public Component {
 public:
  UITag uiTag{};

  /// False for a combination.
  bool ContainsTag(UITag tag) const;

  void Wake() override;
  void OnDestroy() override;
};

/// Hides and shows all objects of a tag that have woken.
class UITagManager : public Component {
 public:
  /// Made in each scene at the first call.
  static UITagManager& instance();

  void AddUITagedObject(UITaggedOject& tagged);
  void RemoveUITagedObject(UITaggedOject& tagged);
  /// Answers those that it changed.
  std::vector<Ref<SceneObject>> ToggleUIobjects(UITag tag, bool enable);
  /// Only among these.
  void ToggleUIobjects(UITag tag, bool enable, const std::vector<Ref<SceneObject>>& objects);

 private:
  friend class UITaggedOject;

  static thread_local Ref<UITagManager> _instance;
  std::vector<Ref<UITaggedOject>> _uiTaggedObjects;
};

/// The layer on which containers show what they hold. It is seen while nobody wants it hidden.
class ContainerControllerUI : public Component {
 public:
  static thread_local Ref<ContainerControllerUI> instance;

  Ref<SceneObject> itemContainerUIPrefab;

  /// False asks to hide it, true takes one such request back.
  void SetActive(bool value);
  SceneObject& CreateInfoPanel();

  void Wake() override { instance = this; }

 private:
  int _countActiveFalse = 0;
};
