/*
 * Puts one district of the lobby map on screen from its ReputationMapInfo, and opens and closes
 * the buttons that lead to play. UpdateInfo() is the centre: it clears the look with Disable(),
 * settles dInfo, then goes one of four ways: just unlocked, just locked, locked, or open. The two
 * animated ways run as routines that come back to SetLocked() and SetUnlocked() here. Districts
 * reach one another through static events, so opening one closes another. InitDistrict() needs
 * nameScene, districtTexture and the icons set beforehand, as it loads the pictures and gathers
 * the widgets that ShowDistrict() raises.
 */
#include "progression/reputation/MapDistrict.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/localisation/Localisation.h"
#include "engine/picture/Texture.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/Button.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/settings.h"
#include "hud/Showing.h"
#include "lobby/controllerMenu.h"
#include "lobby/play/PlayButtons.h"
#include "lobby/widgets/SimpleButtons.h"
#include "net/maps/ManagerPVPLevels.h"
#include "progression/reputation/ReputationInterfaceController.h"

DESCRIBE(MapDistrict, Component) {
  FIELD(lockedColor);
  FIELD(IncreaseReputationCapturedColor);
  FIELD(IncreaseReputationNormalColor);
  FIELD(DecreaseReputationColor);
  FIELD(minBar);
  FIELD(maxBar);
  FIELD(lbName).Required();
  FIELD(lbNameElite).Required();
  FIELD(districtIcon).Required();
  FIELD(districtIconElite).Required();
  FIELD(stats).Required();
  FIELD(locked).Required();
  FIELD(glow).Required();
  FIELD(failGlow).Required();
  FIELD(lostedNote);
  FIELD(unlockedNote);
  FIELD(lockedLable).Required();
  FIELD(rootNormal).Required();
  FIELD(rootCaptured).Required();
  FIELD(rootCapturedElite).Required();
  FIELD(reputationNormalBar).Required();
  FIELD(reputationCapturedBar).Required();
  FIELD(reputationCapturedBarElite).Required();
  FIELD(reputationNormalAnimationBar).Required();
  FIELD(reputationCapturedAnimationBar).Required();
  FIELD(reputationCapturedAnimationBarElite).Required();
  FIELD(glowCyrcle).Required();
  FIELD(glowMoney).Required();
  FIELD(buttonSingle).Required();
  FIELD(buttonSingleElite).Required();
  FIELD(buttonPvp).Required();
  FIELD(buttonPvpElite).Required();
  FIELD(buttonSandbox).Required();
  FIELD(buttonSandboxElite).Required();
  FIELD(money).Required();
  FIELD(cash).Required();
  FIELD(gold).Required();
  FIELD(moneyBar).Required();
  // Not required, like moneyLableButtonElite: the code that writes to either tests it first.
  FIELD(moneyBarElite);
  FIELD(moneyLable).Required();
  FIELD(moneyLableButton).Required();
  FIELD(moneyLableButtonElite);
  FIELD(moneyTimer).Required();
  // ShowNewCapturedEventHandler() asks for this method by its name in a string, so a rename has to
  // be made there too.
  OPERATION(NormalState);
}

DESCRIBE(MapRoot, Component) { OPERATION(OnPress); }
DESCRIBE(LbDistrictPlayers, Component) {}

// One set of events per thread, shared by the districts on it; a listener added on another thread
// hears nothing from here.
thread_local Event<const std::string&> MapDistrict::EndOfChangeAmountReputationAnimation;
thread_local Event<> MapDistrict::EndOfAllAnimations;
thread_local Event<> MapDistrict::StartAnimations;
thread_local Event<> MapDistrict::OnTap;
thread_local Event<> MapRoot::OnMapPress;

namespace {

using Map = ReputationInterfaceController;

std::string MapText(std::string_view term) { return ScriptLocalization::Get(Join("PVP_map_info/", term)); }

/// The first mode that is played in the arena; none where it has no mode.
const SceneInfo* ModeOf(const std::string& arena) {
  // Takes the first mode, in the order of listSceneName, that has match settings for the arena.
  // The result points into that list, so use it at once rather than keep it.
  const ManagerPVPLevels& levels = *ManagerPVPLevels::instance;
  const auto mode = std::ranges::find_if(
      levels.listSceneName, [&](const SceneInfo& mode) { return bool(levels.GetMatchSettings(mode.type, arena)); });
  return mode == levels.listSceneName.end() ? nullptr : &*mode;
}

}  // namespace

void MapDistrict::Wake() {
  _animator = object.Find<Animator>();
  Map::UpdateInfo.Add(this, &MapDistrict::UpdateInfo);
  Map::ShowStats.Add(this, &MapDistrict::ShowStatsEventHandler);
  Map::ShowNewCaptured.Add(this, &MapDistrict::ShowNewCapturedEventHandler);
  // A touch on the ground and a tap on a district both end in CloseButtons(), which does nothing
  // where the buttons are closed already.
  MapRoot::OnMapPress.Add(this, &MapDistrict::CloseButtons);
  OnTap.Add(this, &MapDistrict::CloseButtons);
  Localisation::OnChange().Add(this, &MapDistrict::ShowTexts);
}

/// What it was showing ends with the map.
void MapDistrict::OnDisable() {
  // Also takes back the depth that ShowDistrict(true) added. With the object inactive,
  // OnDistictTap() starts no routine, and the buttons themselves are hidden by the next Disable().
  CloseButtons();
  // AnimationNewReputation() clears this at its end, which it does not reach if it is cut short.
  isReputationAnimationInProgres = false;
}

void MapDistrict::InitDistrict() {
  const std::string icon = "ReputationMap/Icons/" + nameScene;
  districtIcon->texture = Resources::Load<Texture>(icon);
  districtIconElite->texture = Resources::Load<Texture>(icon + "_Elite");
  allUiChilds = object.FindAllBelow<Widget>(Among::All);
  // Set from outside, so it is added by hand to rise and sink with the widgets found below this
  // object.
  allUiChilds.emplace_back(districtTexture);
  ShowTexts();
  Disable();
}

void MapDistrict::ShowTexts() {
  lbName->text = lbNameElite->text = MapText(nameScene);
  // The first reason that fits wins: elite, then the tutorial, then the level. An elite district
  // with needCaptureToUnlock 3 gets the elite text followed by 3, whatever its requiredLevel is.
  lockedLable->text = IsElite               ? Join(MapText("elite_locked_get"), " ", dInfo.needCaptureToUnlock)
                      : dInfo.lockedInTutor ? MapText("block_in_tutor")
                                            : Join(MapText("get_level"), " ", dInfo.requiredLevel);
}

// --- How it stands ---

void MapDistrict::Disable() {
  for (const Ref<SceneObject>& part : {cash, gold, locked, stats, money, glow, failGlow, rootNormal, rootCaptured,
                                       rootCapturedElite, glowCyrcle, glowMoney})
    part->SetActive(false);
  for (const Ref<Component>& part : std::initializer_list<Ref<Component>>{
           districtIcon, districtIconElite, buttonSingle, buttonSingleElite, buttonPvp, buttonPvpElite, buttonSandbox,
           buttonSandboxElite, lbName, lbNameElite, reputationNormalBar, reputationCapturedBar,
           reputationCapturedBarElite, reputationNormalAnimationBar, reputationCapturedAnimationBar,
           reputationCapturedAnimationBarElite, moneyLable, moneyLableButton, moneyTimer})
    part->object.SetActive(false);
  // The flag is cleared in the same step, so the raised depth is taken back just once. Lowering
  // without this test would sink the district by 50 at each update.
  if (std::exchange(isButtonsVisible, false)) ShowDistrict(false);
  if (Map::instance) SetShown(Map::instance->mapBackground, false);
}

void MapDistrict::UpdateInfo(bool singleDistrictUpdate) {
  infoIsUpdated = false;
  Map& map = *Map::instance;
  // Updates come again and again, so the district enters the list only if it is not there yet.
  if (std::ranges::find(map.districsList, Ref(*this)) == map.districsList.end()) map.districsList.emplace_back(*this);
  Disable();
  // A single update keeps dInfo as it is; OnMoneyTap() has just put the fresh info there.
  if (!singleDistrictUpdate) {
    const auto info = map.districsInfos.find(nameScene);
    const bool isKnown = info != map.districsInfos.end();
    dInfo = isKnown ? info->second : ReputationMapInfo{};
    // A district the map does not know stays as Disable() left it, hidden, but still counts as
    // updated.
    if (!isKnown) {
      infoIsUpdated = true;
      return;
    }
  }

  SetShown(lblPopLink, false);
  SetShown(lostedNote, dInfo.wasLosted);
  SetShown(unlockedNote, dInfo.wasUnlocked);
  // Raised before IsElite takes its new value, while dInfo is already the new one.
  if (dInfo.wasLosted) DistrictLost();

  IsElite = dInfo.elite;
  _animator->SetBool("Elite", IsElite);
  // The changes are tested before the state, because a district that was just locked and is in
  // state Locked would otherwise skip its animation.
  if (dInfo.wasUnlocked) {
    ShowAnimationUnlock();
  } else if (dInfo.wasLocked) {
    ShowAnimationLock();
  } else if (dInfo.state == DistrictState::Locked) {
    SetLocked();
  } else {
    _animator->SetTrigger("Interrupt");
    // InitStats() has to come first: it sets the look from before the change, and SetUnlocked()
    // may start the animation that leads away from it.
    InitStats();
    SetUnlocked();
  }
  ShowMoneyInfo();
  infoIsUpdated = true;
}

void MapDistrict::ShowMoneyInfo() {
  // The labels are filled even when no money is due; the bars and the timer need spawnCash.
  MoneyLablesInit(dInfo.nextSpawnGold ? dInfo.nextSpawnGoldCount : dInfo.cashCount);
  if (!dInfo.spawnCash) return;
  SetShown(moneyBar, !IsElite);
  SetShown(moneyBarElite, IsElite);
  StartTimer(dInfo.timeToSpawnMoney);
}

void MapDistrict::SetLocked() {
  districtButton->SetEnabled(false);
  SetShown(locked, true);
  SetShown(lockedLable, true);
  SetShown(districtIcon, false);
  SetShown(districtIconElite, false);
  Tint(lockedColor);
  // The reason shown depends on dInfo and IsElite, which may have changed since the text was last
  // written.
  ShowTexts();
}

void MapDistrict::SetUnlocked() {
  SetShown(stats, true);
  SetShown(locked, false);
  districtButton->SetEnabled(true);
  Tint({1, 1, 1, 1});
  // Gain() and Lose() divide by maxReputation, so it must be above zero. The button enabled above
  // is disabled again while the animation runs, and the cyclic glow then starts at its end instead
  // of here.
  if (dInfo.reputationChangedAmount != 0 && dInfo.maxReputation > 0) {
    StartAnimations();
    // Two of these at once would pull the same bars to different values.
    _reputationAnimation.Stop();
    _reputationAnimation = StartRoutine(AnimationNewReputation());
  } else {
    StartAnimationCycleGlow();
  }
}

void MapDistrict::Tint(const Color& color) { districtTexture->color = districtIcon->color = color; }

/// As it stood before what has changed.
void MapDistrict::InitStats() {
  // For a fresh change the old side is shown: a district just captured has wasHeld false and shows
  // rootNormal although its state is Captured, and one just lost still shows its captured root.
  // Without a change the state decides, and rootNormal appears only if there is some reputation to
  // show.
  const bool isNew = dInfo.wasCaptured || dInfo.wasLosted;
  const bool wasHeld = isNew ? dInfo.wasLosted : dInfo.state == DistrictState::Captured;
  const bool hasReputation = dInfo.curReputation > 0 || dInfo.reputationChangedAmount != 0;
  SetShown(rootNormal, isNew ? dInfo.wasCaptured : !wasHeld && hasReputation);
  SetShown(rootCaptured, wasHeld && !IsElite);
  SetShown(rootCapturedElite, wasHeld && IsElite);
  SetShown(IsElite ? districtIconElite : districtIcon, true);
  SetShown(IsElite ? lbNameElite : lbName, true);
  ChangeCurrentBar(dInfo.reputationPercent(), dInfo.state);
}

void MapDistrict::ChangeCurrentBar(float val, DistrictState state) {
  const bool isHeld = state == DistrictState::Captured;
  SetShown(reputationNormalBar, !isHeld);
  SetShown(reputationCapturedBar, isHeld && !IsElite);
  SetShown(reputationCapturedBarElite, isHeld && IsElite);
  // The normal bar takes the share as it is, the round ones only run from minBar to maxBar: with
  // 0.2 and 0.8, a share of 0.25 fills 0.35. Both round bars are set, but just one is shown.
  if (!isHeld) return reputationNormalBar->SetFillAmount(val);
  reputationCapturedBar->SetFillAmount(RoundFill(val));
  reputationCapturedBarElite->SetFillAmount(RoundFill(val));
}

void MapDistrict::ShowStatsEventHandler(bool isShown) { SetShown(stats, isShown); }

// --- Its buttons ---

void MapDistrict::CloseButtons() {
  // OnDistictTap() toggles, so without this test a tap on one district would open the others.
  if (isButtonsVisible) OnDistictTap();
}

void MapDistrict::OnDistictTap() {
  // Must come before the flag is turned. This district listens to OnTap as well, and would close
  // itself at once if it already counted as open.
  if (!isButtonsVisible) OnTap();
  isButtonsVisible = !isButtonsVisible;
  // An Interrupt still waiting could break off the animation asked for next.
  _animator->ResetTrigger("Interrupt");
  _animator->SetTrigger(isButtonsVisible ? "ButtonsReveal" : "ButtonsReverse");
  SetShown(lblPopLink, isButtonsVisible);
  // Done at once, while SwitchButtons() hides the closing buttons only half a second later.
  UpdateButtonsColliders(isButtonsVisible);
  _switchButtons.Stop();
  if (object.IsActive()) _switchButtons = StartRoutine(SwitchButtons());
  // Set after OnTap(), since the other district that closes there turns the background off.
  if (Map::instance) SetShown(Map::instance->mapBackground, isButtonsVisible);
  ShowDistrict(isButtonsVisible);
}

Routine MapDistrict::SwitchButtons() {
  // Opening waits a frame; closing leaves half a second for ButtonsReverse before the buttons
  // vanish. The flag is read again after the wait, and an earlier run has been stopped by then.
  if (isButtonsVisible) co_await NextFrame();
  else co_await Seconds(0.5);
  for (const Ref<ActivatableButton>& button : {buttonSingle, buttonSandbox})
    SetShown(button, isButtonsVisible && !IsElite);
  for (const Ref<ActivatableButton>& button : {buttonSingleElite, buttonSandboxElite})
    SetShown(button, isButtonsVisible && IsElite);
  // Without a mode for the arena LoadLevel() would start nothing, so the battle button is not
  // offered.
  const bool hasBattles = isButtonsVisible && ModeOf(nameScene);
  SetShown(buttonPvp, hasBattles && !IsElite);
  SetShown(buttonPvpElite, hasBattles && IsElite);
}

/// Above its neighbours while its buttons are open.
void MapDistrict::ShowDistrict(bool val) {
  // A relative shift keeps the order among the widgets: depths 3 and 5 become 53 and 55, then 3
  // and 5 again. Calls with true and false must therefore alternate, which isButtonsVisible sees
  // to.
  for (const Ref<Widget>& widget : allUiChilds)
    if (widget) widget->depth += val ? 50 : -50;
}

// Leaves the single-player buttons alone. The next OnDistictTap() sets these again, whatever was
// chosen here.
void MapDistrict::SetOnlineBtnActive(bool val) {
  for (const Ref<ActivatableButton>& button : {buttonPvp, buttonPvpElite, buttonSandbox, buttonSandboxElite})
    button->SetActiveButton(val);
}

void MapDistrict::UpdateButtonsColliders(bool val) {
  SetOnlineBtnActive(val);
  buttonSingle->SetActiveButton(val);
  buttonSingleElite->SetActiveButton(val);
}

void MapDistrict::OnLockedTap() { _animator->SetTrigger("Locked"); }

// --- The ways to play ---

void MapDistrict::LoadLevel() {
  // Money is saved before the scene is left, here and in the two methods below. Where the arena
  // has no mode, the save is all that happens.
  settings::SaveMoneyToStorager();
  if (const SceneInfo* mode = ModeOf(nameScene)) ButtonToBattle::JoinAsLeader(mode->type, nameScene);
}

void MapDistrict::LoadCity() {
  settings::SaveMoneyToStorager();
  ButtonToBattle::JoinAsLeader(TypeGame::normal);
}

void MapDistrict::LoadPVECity() {
  settings::SaveMoneyToStorager();
  controllerMenu::thisScript->playOfflineMode();
}

// --- Parts of the map ---

void LbDistrictPlayers::Wake() {
  lbl = object.Find<Label>();
  district = object.FindAbove<MapDistrict>();
  // Lets UpdateInfo() and OnDistictTap() show and hide this label, which stays off until the
  // buttons open.
  if (district) district->lblPopLink = lbl;
  object.SetActive(false);
}

void LbDistrictPlayers::OnEnable() {
  // Each time the label is shown it begins empty, so that an old number is not seen.
  if (district) lbl->text = "";
}
