/*
 * Shows the chests of one grade as a tile and opens the first of them on request. Init ties the
 * tile to its grade and to the events of the chest and of the server's clock; each refresh then
 * reads the chest anew. A routine updates the price and the time left once a second and is
 * replaced at each full refresh. Opening runs in a fixed order: select, check the offer, pay, use
 * up, spin.
 */
#include "progression/gacha/GotchaChestUI.h"

#include "backend/config/JSONManager.h"
#include "catalogue/products/ProductChest.h"
#include "engine/core/Component.h"
#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Vector.h"
#include "engine/text/Text.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/layout/Grid.h"
#include "foundation/ZAVExtensions.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/StoreTransaction.h"
#include "market/buying/PriceTags.h"
#include "progression/gacha/GotchaChest.h"
#include "progression/gacha/GotchaManager.h"
#include "progression/gacha/GotchaManagerUI.h"
#include "tutorial/guided/InGameTutorialObject.h"

DESCRIBE(GotchaChestUI, Component) {
  FIELD(name).Required();
  FIELD(texture).Required();
  FIELD(selectedBG).Required();
  FIELD(disabledFG).Required();
  FIELD(timerObject).Required();
  FIELD(countObject).Required();
  FIELD(openButton).Required();
  FIELD(timerLabel).Required();
  FIELD(countLabel).Required();
  FIELD(openLabel).Required();
  FIELD(openPriceTag).Required();
  FIELD(arrow).Required();
  OPERATION(OnClick);
  OPERATION(OpenChest);
}

void GotchaChestUI::Init(GotchaChestType grade) {
  // Without a grade ChestOf answers null, which gotchaChest() would dereference.
  if (grade == GotchaChestType::Non) return Log::Error("GotchaChestType is Non!");
  type = grade;
  object.name = Join("Chest_", type);
  // A new count only redraws the tile, while a new unlock time or server time also restarts the
  // countdown.
  gotchaChest().countChanged.Add(this, &GotchaChestUI::UpdateCestUI);
  gotchaChest().unlockTimeChanged.Add(this, &GotchaChestUI::UpdateTimerAndUI);
  JSONManager::Instance().serverTimeUpdate.Add(this, &GotchaChestUI::UpdateTimerAndUI);
  if (const auto hint = object.FindBelow<InGameTutorialBtn>(Among::All); hint && type == GotchaChestType::Wooden)
    hint->enableOnStart.push_back(arrow);
  UpdateTimerAndUI();
}

GotchaChest& GotchaChestUI::gotchaChest() const { return *GotchaManager::instance().ChestOf(type); }

void GotchaChestUI::OnEnable() {
  // The tile can be enabled before Init has given it a grade. Later this restarts the countdown,
  // which is not started while the tile is inactive.
  if (type != GotchaChestType::Non) UpdateTimerAndUI();
}

void GotchaChestUI::Select(bool isSelected) {
  // An empty grade can still be deselected, which matters after its last chest was used up.
  if (isSelected == selected || (isSelected && gotchaChest().count() == 0)) return;
  selected = isSelected;
  if (selected) GotchaManagerUI::instance->SelectChest(*this);
  object.SetLocalScale(Vector3::One * (selected ? 1.05f : 1));
  selectedBG->object.SetActive(selected);
}

// --- What it shows ---

void GotchaChestUI::UpdateTimerAndUI() {
  GotchaChest& chest = gotchaChest();
  chest.ResetTimer();
  // Must follow ResetTimer, which can raise unlockTimeChanged and so run this method once more
  // inside itself. The countdown started there is stopped here before another one begins.
  timerCoroutine.Stop();
  UpdateCestUI();
  if (object.IsActive() && !chest.IsUnlocked() && JSONManager::Instance().ServerTimeLoad())
    timerCoroutine = StartRoutine(TimerIEnumerator(chest.SecondsLeft()));
}

void GotchaChestUI::UpdateCestUI() {
  const int count = gotchaChest().count();
  // Together with the count this gives three looks: none left, waiting with time and price, and
  // ready without either.
  const bool isUnlocked = gotchaChest().IsUnlocked();
  name->text = ScriptLocalization::Get(Join("Game_Common/", type));
  disabledFG->SetActive(count < 1);
  timerObject->SetActive(count > 0 && !isUnlocked);
  countObject->SetActive(count > 1);
  countLabel->text = Join("x", count);
  openButton->SetActive(count > 0);
  openPriceTag->object.SetActive(!isUnlocked);
  openLabel->text = ScriptLocalization::Get(isUnlocked ? "Game_Common/chest_open" : "Game_Common/chest_unlock");
  openLabel->object.Parent()->Find<Grid>()->LayOut();  // without a price it stands in the middle
  ShowPicture(count < 1 ? "Disabled" : isUnlocked ? "Open" : "Closed");
}

void GotchaChestUI::ShowPicture(const char* state) {
  ZAVExtensions::LoadTextureAndAlphaMask(texture, "AtlasShopGuns/", Join(state, "_Chest_", type));
}

Routine GotchaChestUI::TimerIEnumerator(int seconds) {
  // The seconds are counted down from the start value, while the price is taken from the server's
  // clock at each step. With 0 or less the tile is redrawn at once.
  for (; seconds >= 1; --seconds) {
    GotchaChest& chest = gotchaChest();
    chest.SetActualOpenPrice();
    openPriceTag->SetPrice(chest.openMoney, chest.actualOpenPrice);
    timerLabel->text = ChestCountdownText(seconds);
    co_await Seconds(1);
  }
  UpdateCestUI();
}

// --- Opening ---

void GotchaChestUI::OpenChest() {
  GotchaChest& chest = gotchaChest();
  // Only one prize can be remembered, so a new spin has to wait until the last one is handed over.
  if (!GotchaManagerUI::RequireServerTime() || chest.count() < 1 || GotchaManager::gotLastSpinReward()) return;
  // Selecting fills the reel, so the check below is about this chest and comes before any money is
  // spent.
  Select(true);
  if (!GotchaManagerUI::instance->OffersRewards()) return;

  const StoreTransaction transaction;  // the price, the chest and the prize
  if (!chest.Unlock()) return UpdateTimerAndUI();
  chest.Open();
  // Set after Open, whose events have just redrawn the tile for the next chest. The opened look
  // stays until ShowRewardPanel refreshes the tile.
  ShowPicture("Open");
  disabledFG->SetActive(false);
  openButton->SetActive(false);
  timerObject->SetActive(false);
  GotchaManagerUI::instance->Spin();
}
