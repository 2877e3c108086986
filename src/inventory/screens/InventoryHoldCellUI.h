#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"
#include "inventory/items/ItemBase.h"

class Finger;
class InventoryCellBaseUI;

/// Tells a tap on a cell from a longer hold, which opens the popup about its item, and from a drag, which is neither.
class InventoryHoldCellUI : public Component {
 public:
  Ref<InventoryCellBaseUI> _myCellUI;
  float _offset = 0.1f;  // that the finger may move, in half heights of the screen
  float _delay = 0.5f;
  bool canDo = false;  // a release now is a tap

  void OnPress(bool isPressed);
  void OnDrag(Vector2);
  void OnDisable() override { Reset(); }

 private:
  void BeginPress();
  Routine ShowInfoLater();
  void Reset();

  Ref<Finger> _currentTouch;
  Vector2 _currentPos;  // where the press began, in pixels
  RoutineHandle _wait;
};

/// What a tap on a cell does.
class CellButtonUI : public Component {
 public:
  Ref<InventoryCellBaseUI> _inventoryCellUI;

  void Click();

 private:
  static bool CanAct();
  static void ReloadCurrentWeapon(const ItemPtr& item);
};
