#include "store/bank/CoinShopManager.h"

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"

DESCRIBE(CoinShopManager, Component) {
  FIELD(cashTab).Required();
  FIELD(goldTab).Required();
  FIELD(freeTab);
}

void CoinShopManager::Open(const Ref<SceneObject>& tab) {
  for (const Ref<SceneObject>& each : {cashTab, goldTab, freeTab})
    if (each) each->SetActive(each == tab);
}
