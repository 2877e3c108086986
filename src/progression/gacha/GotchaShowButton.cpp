/*
 * Keeps the lobby's chest button in step with the chests. A refresh stops the running display
 * routine and starts another, which picks one chest and draws it closed with a countdown or open
 * with a caption. Enabling the button, a change of language and an update of the server time all
 * lead to a refresh. A tap goes its own way: a routine on the shared runner creates the chest
 * screen if there is none, then opens it.
 */
#include "progression/gacha/GotchaShowButton.h"

#include "backend/config/JSONManager.h"
#include "catalogue/products/ProductChest.h"
#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"
#include "engine/core/content/Describe.h"
#include "engine/localisation/Localisation.h"
#include "engine/text/Text.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "foundation/ZAVExtensions.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "progression/gacha/GotchaChest.h"
#include "progression/gacha/GotchaManager.h"
#include "progression/gacha/GotchaManagerUI.h"

DESCRIBE(GotchaShowButton, Component) {
  FIELD(texture).Required();
  FIELD(timer).Required();
  FIELD(info).Required();
  OPERATION(OnClick);
}

thread_local Ref<GotchaShowButton> GotchaShowButton::instance;

namespace {

/// `Non` where no chest waits.
GotchaChestType ChestToLookAt() {
  // An unlocked chest wins at once, in the manager's order. Otherwise the shortest wait of at
  // least 1 wins among chests with a count: of 30, 0 and 12 the last is taken.
  const GotchaChest* next = nullptr;
  for (GotchaChest* chest : GotchaManager::instance().allCests()) chest->ResetTimer();
  for (const GotchaChest* chest : GotchaManager::instance().allCests()) {
    if (chest->IsUnlocked()) return chest->type;
    if (chest->count() > 0 && chest->unlockTime() >= 1 && (!next || chest->unlockTime() < next->unlockTime()))
      next = chest;
  }
  return next ? next->type : GotchaChestType::Non;
}

}  // namespace

void GotchaShowButton::Wake() {
  instance = this;
  Localisation::OnChange().Add(this, &GotchaShowButton::SetUI);
  JSONManager::Instance().serverTimeUpdate.Add(this, &GotchaShowButton::SetUI);
}

void GotchaShowButton::SetUI() {
  // The old routine may be in its countdown loop. Left running, it would go on writing to the same
  // labels as the new one.
  _display.Stop();
  if (object.IsActive()) _display = StartRoutine(FindCestForDisplay());
}

Routine GotchaShowButton::FindCestForDisplay() {
  if (!JSONManager::Instance().ServerTimeLoad()) {
    Show("Disabled", GotchaChestType::Wooden, ScriptLocalization::Get("Game_Common/chest_no_internet"));
    co_return;
  }
  // A game that was killed during a spin still owes its prize.
  if (GotchaManager::gotLastSpinReward() && !GotchaManagerUI::instance) OnClick();
  const GotchaChestType type = ChestToLookAt();
  if (type == GotchaChestType::Non) Show("Disabled", GotchaChestType::Wooden, "");
  else co_await ShowChest(type);
}

Routine GotchaShowButton::ShowChest(GotchaChestType type) {
  const GotchaChest& chest = *GotchaManager::instance().ChestOf(type);
  while (!chest.IsUnlocked()) {
    // Show clears the timer, so the countdown has to be written after it.
    Show("Closed", type, "");
    if (JSONManager::Instance().ServerTimeLoad()) timer->text = ChestCountdownText(chest.SecondsLeft());
    co_await Seconds(1);
  }
  Show("Open", type,
       Fill(ScriptLocalization::Get("Game_Common/chest_is_open"),
            {ScriptLocalization::Get(Join("Game_Common/", type))}));
}

void GotchaShowButton::Show(const char* state, GotchaChestType type, const std::string& text) {
  ZAVExtensions::LoadTextureAndAlphaMask(texture, "AtlasShopGuns/", Join(state, "_Chest_", type));
  info->text = text;
  timer->text.clear();
}

void GotchaShowButton::OnClick() {
  // Further taps do nothing while the first is still opening the screen.
  if (GotchaManagerUI::RequireServerTime() && !_opening.IsRunning())
    _opening = CoroutineRunner::Instance().StartRoutine(ShowGotchaUI());
}

Routine GotchaShowButton::ShowGotchaUI() {
  co_await NextFrame();  // the lobby may be waking still
  // A frame has passed, so the button is asked for again before anything is created.
  if (!instance) co_return;
  if (!GotchaManagerUI::instance) co_await GotchaManagerUI::CreateInstance();
  if (GotchaManagerUI::instance) GotchaManagerUI::instance->ShowGotchaUI();
}
