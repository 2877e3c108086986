/*
 * Runs the chest screen, from choosing a tile through the spin to the prize panel. Selecting a
 * tile fills the reel with that chest's rewards, and Spin draws from that same list. The drawn
 * prize goes to storage first, and the reel calls ShowRewardPanel when it has stopped. Closing
 * that panel selects a chest again and so fills the reel anew. The selected tile and its rewards
 * are set and cleared together.
 */
#include "progression/gacha/GotchaManagerUI.h"

#include "backend/config/JSONManager.h"
#include "catalogue/products/ProductChest.h"
#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/layout/Grid.h"
#include "lobby/controllerMenu.h"
#include "lobby/scene/LoadingPanel.h"
#include "net/connection/NetworkStatusUI.h"
#include "progression/adverts/AdChestUI.h"
#include "progression/gacha/GotchaChest.h"
#include "progression/gacha/GotchaChestUI.h"
#include "progression/gacha/GotchaManager.h"
#include "progression/gacha/GotchaRewardList.h"
#include "progression/gacha/GotchaShowButton.h"
#include "tutorial/guided/InGameTutorial.h"
#include "world/audio/ZAVAudioResource.h"

DESCRIBE(GotchaManagerUI, Component) {
  FIELD(gotchaHolder).Required();
  FIELD(gotchaChestUIexample).Required();
  FIELD(chestsGtid).Required();
  FIELD(freeChests).Required();
  FIELD(rewardListUI).Required();
  FIELD(blockPanel).Required();
  FIELD(rewardPanel).Required();
  FIELD(resultRewardUI).Required();
  OPERATION(HideGotchaUI);
  OPERATION(HideRewardPanel);
}

thread_local Ref<GotchaManagerUI> GotchaManagerUI::instance;
thread_local Event<> GotchaManagerUI::OnHideGotcha;

namespace {

bool HasLobbyTutorialEnded() { return InGameTutorial::HasEnded("new_lobby_tutorial"); }

void StartChestTutorial(std::string_view step) {
  InGameTutorial::StartTutorial("new_tutorial_gotcha", controllerMenu::thisScript->panelMainMenu->object, step, false);
}

}  // namespace

Routine GotchaManagerUI::CreateInstance() {
  LoadingPanel::instance->ShowLoadingPanel(true);
  const auto load = Resources::LoadLater("Prefabs/GotchaUI");
  co_await load;
  if (!LoadingPanel::instance) co_return;  // the player has left the lobby
  Copy(*load->Get<SceneObject>(), {.parent = &*controllerMenu::thisScript->parentLobbyUI});
  LoadingPanel::instance->Hide();
}

bool GotchaManagerUI::RequireServerTime() {
  if (JSONManager::Instance().ServerTimeLoad()) return true;
  NetworkStatusUI::instance->OnNoConnect(true);
  return false;
}

void GotchaManagerUI::Start() {
  // A player still in the lobby tutorial gets the chest tutorial later, from HideRewardPanel.
  if (HasLobbyTutorialEnded()) StartChestTutorial("");
}

/// Whoever was led to the shop in the middle of a spin finds his prize on his way back; and what he bought there is no
/// longer on the reel.
void GotchaManagerUI::OnEnable() {
  // Nothing is selected when the screen is first enabled; ShowGotchaUI then does the filling.
  if (!selectedChest) return;
  if (GotchaManager::gotLastSpinReward()) ShowRewardPanel();
  else FillReel();
}

void GotchaManagerUI::Init() {
  using enum GotchaChestType;
  // Wooden has to stay first: _tiles.front() is the fallback choice, and only this grade is never
  // empty.
  for (const GotchaChestType type : {Wooden, Bronze, Silvern, Golden}) {
    _tiles.push_back(Copy(*gotchaChestUIexample, {.parent = &chestsGtid->object}));
    _tiles.back()->Init(type);
  }
  chestsGtid->LayOut();
  AdChestUI::instance->buttons->SetParent(&*freeChests, false);
  AdChestUI::instance->buttons->SetActive(true);
}

void GotchaManagerUI::ShowGotchaUI() {
  if (!RequireServerTime()) return;
  if (_tiles.empty()) Init();
  // Select ignores a tile that is already selected, so without this step a second visit would not
  // fill the reel.
  UnselectChest();
  gotchaHolder->SetActive(true);
  controllerMenu::AllowTurning(false);
  _tiles.front()->Select(true);
  // Comes last, as it raises the block panel that UnselectChest has just lowered.
  if (GotchaManager::gotLastSpinReward()) ShowRewardPanel();
}

void GotchaManagerUI::HideGotchaUI() {
  gotchaHolder->SetActive(false);
  controllerMenu::AllowTurning(true);
  OnHideGotcha();
  UnselectChest();
  GotchaShowButton::instance->SetUI();
}

// --- Choosing a chest ---

void GotchaManagerUI::SelectChest(GotchaChestUI& tile) {
  // Reached from Select(true) of the tile. The tile chosen before is told Select(false), which
  // does not call back here.
  if (selectedChest.Get() == &tile) return;
  if (selectedChest) selectedChest->Select(false);
  selectedChest = tile;
  FillReel();
}

void GotchaManagerUI::FillReel() {
  GotchaChest& chest = selectedChest->gotchaChest();
  // The list is kept for Spin, so the prize comes from the rewards on display. Spin weighs them
  // again with the same money box, so the chances shown are those of the draw.
  selectedChestActualRewards = chest.GetChestRewards();
  const float total = GotchaManager::Weigh(selectedChestActualRewards, chest);
  rewardListUI->SetPreviewScroll(selectedChestActualRewards, total);
}

void GotchaManagerUI::UnselectChest() {
  for (const Ref<GotchaChestUI>& tile : _tiles) tile->Select(false);
  selectedChest = nullptr;
  selectedChestActualRewards.clear();
  blockPanel->object.SetActive(false);
  rewardListUI->HideScroll();
}

// --- Its prize ---

void GotchaManagerUI::Spin() {
  if (!selectedChest) return Log::Error("Chest not selected!");
  GotchaChest& chest = selectedChest->gotchaChest();
  const std::optional<GotchaReward> resultReward =
      GotchaManager::instance().GetSpinReward(selectedChestActualRewards, chest);
  if (!resultReward) return Log::Error("Bad actual reward list!");
  // Stored before the reel moves, so the prize outlives a game that is closed during the
  // animation.
  GotchaManager::SetLastSpinReward(*resultReward);
  // The saved offer belonged to the chest that has just been used up.
  chest.ClearActualRewards();
  blockPanel->object.SetActive(true);
  rewardListUI->Spin(*resultReward);
}

void GotchaManagerUI::ShowRewardPanel() {
  ZAVAudioResource::Instance().PlaySound("SpinRewardClip", false);
  // Ends the opened look that OpenChest gave the tile and shows how the next chest stands.
  if (selectedChest) selectedChest->UpdateTimerAndUI();
  blockPanel->object.SetActive(true);
  // Read from storage and not from the spin, so a prize left over from an earlier session is shown
  // in the same way.
  resultRewardUI->Set(GotchaManager::lastSpinReward(), true, false);
  rewardPanel->SetActive(true);
  GotchaManager::GiveLastSpinReward();
}

void GotchaManagerUI::HideRewardPanel() {
  if (!HasLobbyTutorialEnded()) StartChestTutorial("GotchaEnd");
  rewardPanel->SetActive(false);
  // Kept in a copy, because UnselectChest clears selectedChest.
  const Ref<GotchaChestUI> lastSelectedChest = selectedChest;
  // Also lowers the block panel. Selecting afterwards builds the reel for the next chest, and the
  // wooden tile steps in where the last grade has run out.
  UnselectChest();
  (lastSelectedChest && lastSelectedChest->gotchaChest().count() > 0 ? lastSelectedChest : _tiles.front())
      ->Select(true);
}
