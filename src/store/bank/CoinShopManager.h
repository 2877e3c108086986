#pragma once

#include "engine/core/Component.h"
#include "engine/core/Ref.h"

class SceneObject;

// STAND-IN: there is no bank; its tabs only say which money is lacking and how it is earned
class CoinShopManager : public Component {
 public:
  Ref<SceneObject> cashTab, goldTab;
  Ref<SceneObject> freeTab;

  void OpenTabCash() { Open(cashTab); }
  void OpenTabGold() { Open(goldTab); }
  void OpenTabFree() { Open(freeTab); }

 private:
  void Open(const Ref<SceneObject>& tab);
};
