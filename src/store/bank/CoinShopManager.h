#pragma once

#include "engine/core/Component.h"
#include "engine/core/Ref.h"

class Image;

/// The bank's tabs: one for each money, and what is earned without paying.
class CoinShopManager : public Component {
 public:
  Ref<SceneObject> tabGold, tabCash;
  Ref<SceneObject> tabFree;     // the shop's own panel; nothing reads this yet
  Ref<Image> bgDollar, bgGold;  // behind the tabs

  void OpenTabCash() { Open(false); }
  void OpenTabGold() { Open(true); }
  void OpenTabFree();

 private:
  void Open(bool isGold);
};
