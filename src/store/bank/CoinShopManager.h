#pragma once

#include <string>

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

// STAND-IN: only what its buttons read of a pack of money
class InAppProduct : public Component {
 public:
  bool canBuy = false;
  std::string idItems;
  int kolAddMoneySave = 0;       // the cash that it gives
  int alternativePriceSave = 0;  // in gold
};
