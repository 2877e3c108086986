/*
 * Draws the districts on the city's map, with their state, progress and waiting money. When the
 * manager is enabled it asks for fresh data, then hands each district the record found under its
 * scene name. Every frame it turns their world positions into places on the map. The money label
 * is filled from the same record and pulses when its amount changes.
 */
#include "progression/reputation/MapControl.h"

#include "backend/loading/SceneLoadBar.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/localisation/Localisation.h"
#include "engine/network/Network.h"
#include "engine/picture/Texture.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "foundation/CityScene.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/Showing.h"
#include "hud/messages/MessageWindow.h"
#include "net/maps/ManagerPVPLevels.h"
#include "progression/reputation/ReputationManager.h"
#include "world/map/UIWorldMap.h"

DESCRIBE(MapControl, Component) {
  FIELD(worldPosition);
  FIELD(sceneName);
  FIELD(locked).Required();
  FIELD(repuatationBar).Required();
  FIELD(battle).Required();
  FIELD(icon);
  FIELD(greenProgress).Required();
  FIELD(blueProgress).Required();
  FIELD(districtName).Required();
  FIELD(getLevel).Required();
  OPERATION(GoGame);
}

DESCRIBE(MapControlManager, Component) {
  FIELD(mapControls);
  FIELD(showDistrict).Required();
  FIELD(hideDistrict).Required();
  OPERATION(SwitchVisible);
}

DESCRIBE(LbFarmReputationMoney, Component) {
  FIELD(cashIcon).Required();
  FIELD(goldIcon).Required();
  FIELD(backGround).Required();
  FIELD(lbMoney).Required();
  FIELD(cashColor);
  FIELD(goldColor);
}

// --- A district ---

bool MapControl::Visible() const { return object.IsActiveSelf(); }
void MapControl::SetVisible(bool isVisible) { object.SetActive(isVisible); }
void MapControl::UpdatePosition(float x, float y) { object.SetLocalPosition({x, y, 0}); }
void MapControl::HideBattle() { SetShown(battle, false); }

void MapControl::Wake() {
  HideBattle();
  // The name is text already translated, so a change of language has to write it again.
  Localisation::OnChange().Add(this, &MapControl::ShowName);
}

void MapControl::ShowName() { districtName->text = ScriptLocalization::Get("PVP_map_info/" + sceneName); }

void MapControl::OnEnable() {
  ShowName();
  if (icon) icon->texture = Resources::Load<Texture>("ReputationMap/Icons/" + sceneName);
}

void MapControl::SetInfo(const ReputationMapInfo& info) {
  const bool isLocked = info.state == DistrictState::Locked, isHeld = info.state == DistrictState::Captured;
  SetShown(locked, isLocked);
  // An open district without any reputation shows no bar at all.
  SetShown(repuatationBar, !isLocked && info.curReputation > 0);
  SetShown(icon, !isLocked);
  SetShown(districtName, !isLocked);
  if (isLocked) {
    // An elite district names the number of captures that it asks for, the others a level.
    getLevel->text = info.elite
                         ? Join(ScriptLocalization::Get("PVP_map_info/elite_locked_get"), " ", info.needCaptureToUnlock)
                         : Join(ScriptLocalization::Get("PVP_map_info/get_level"), " ", info.requiredLevel);
    return;
  }
  // The two bars exclude each other: green for a captured district, blue for one still being won.
  // Only the one on show is filled.
  SetShown(greenProgress, isHeld);
  SetShown(blueProgress, !isHeld);
  (isHeld ? greenProgress : blueProgress)->SetFillAmount(info.reputationPercent());
}

void MapControl::GoGame() {
  SceneLoadBar::showHalfBar = false;
  // The loading panel goes up before the room is left, so that it covers the departure.
  MessageWindow::instance->SetVisiblePanelLoading(true, "");
  Network::LeaveRoom();
}

// --- All of them ---

void MapControlManager::Wake() {
  // In other scenes the whole map switches itself off, and the districts are not tied to it.
  if (Scenes::Active() != cityScene) return object.SetActive(false);
  for (const Ref<MapControl>& district : mapControls) district->master = this;
  ShowSwitch();
}

void MapControlManager::OnEnable() {
  ManagerPVPLevels::instance->InitRoomList();
  ReputationManager& reputation = ReputationManager::Instance();
  // Asked for before the records are read. What is drawn below is what the manager holds at this
  // moment.
  reputation.TryDownloadJson();
  const ReputationManager::Infos infos = reputation.GetInfo(false);
  // A district without a record keeps the look it had.
  for (const Ref<MapControl>& district : mapControls)
    if (const auto info = infos.find(district->sceneName); info != infos.end()) Show(*district, info->second);
}

void MapControlManager::Show(MapControl& district, const ReputationMapInfo& info) {
  district.SetInfo(info);
  LbFarmReputationMoney& yield = *district.object.FindBelow<LbFarmReputationMoney>(Among::All);
  // Money waits once the time has run down: 0 or less counts, 5 doesn't. An elite district is
  // drawn in gold even when its next yield is not marked as gold.
  const bool isWaiting = info.spawnCash && info.timeToSpawnMoney <= 0, isGold = info.elite || info.nextSpawnGold;
  if (isWaiting) yield.ShowMoneyFarm(info.nextSpawnGold ? info.nextSpawnGoldCount : info.cashCount, isGold);
  else yield.HidePunel();
}

// Placed late in the frame, after the ordinary updates, so that the markers follow a map that was
// moved in them.
void MapControlManager::LateUpdate() {
  for (const Ref<MapControl>& district : mapControls) {
    const Vector2 place = UIWorldMap::instance->WorldToMap(district->worldPosition);
    district->UpdatePosition(place.x, place.y);
  }
}

void MapControlManager::SwitchVisible() {
  districtVisible = !districtVisible;
  // This switches the districts' own objects. The manager stays active and goes on placing them,
  // so they are in the right spot when they return.
  for (const Ref<MapControl>& district : mapControls) district->SetVisible(districtVisible);
  ShowSwitch();
}

void MapControlManager::ShowSwitch() {
  // Just one of the two is on show, the one that offers the opposite of the present state.
  SetShown(showDistrict, !districtVisible);
  SetShown(hideDistrict, districtVisible);
}

void MapControlManager::HideButton() {
  for (const Ref<MapControl>& district : mapControls) district->HideBattle();
}

// --- Its money ---

void LbFarmReputationMoney::SetLBMoney(int value) {
  const std::string text = Join(value);
  // The map may be refreshed with the same amount, and that must not set off the pulse again.
  if (lbMoney->text == text) return;
  lbMoney->text = text;
  // A pulse still under way would pull the label back to its normal size while the new one
  // enlarges it.
  Tweens::KillAllOf(lbMoney->object);
  // Half a second up to one and a half times the size, then half a second back.
  Tweens::Scale(lbMoney->object, Vector3::One * 1.5f, 0.5f).OnComplete(this, [this] {
    Tweens::Scale(lbMoney->object, Vector3::One, 0.5f);
  });
}

void LbFarmReputationMoney::ShowMoneyFarm(int cashCount, bool isElite) {
  SetShown(cashIcon, !isElite);
  SetShown(goldIcon, isElite);
  // The colour follows the same flag as the icons, so the number matches the one beside it.
  lbMoney->color = isElite ? goldColor : cashColor;
  SetShown(backGround, true);
  SetShown(lbMoney, true);
  SetLBMoney(cashCount);
}

void LbFarmReputationMoney::HidePunel() {
  SetShown(lbMoney, false);
  // Hides both icons, since either may have been left on by the last call of ShowMoneyFarm.
  for (const Ref<SceneObject>& part : {cashIcon, goldIcon, backGround}) SetShown(part, false);
}
