/*
 * Decides who counts as a mate, who leads and who is immortal, and switches what is seen and
 * active of a player. Sides come from TeamController or from the party, depending on the mode.
 * ElectLeader compares points and SetImLeader passes the mark on, while SetIsImmortal ties the
 * outline colour to the state. Being shown and being active are separate switches, yet on the own
 * device both write to the DetailGroup, so the later call wins.
 */
#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/looks/PlayerOutlineShader.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/network/Room.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/renderers/DetailGroup.h"
#include "engine/picture/renderers/Renderer.h"
#include "engine/widgets/map/MapItem.h"
#include "foundation/MapTypes.h"
#include "foundation/Team.h"
#include "foundation/storage/settings.h"
#include "hud/markers/PointerController.h"
#include "hud/markers/PointerPanel.h"
#include "hud/windows/GameTopWindow.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/teams/TeamController.h"
#include "net/properties/NetPlayerExtentions.h"
#include "net/properties/PlayerPropsKeys.h"
#include "social/party/ConnectPartyController.h"
#include "vehicles/cars/CarBehavior.h"
#include "weapons/equipping/WeaponManager.h"

namespace {

bool IsInMyTeam(const PlayerBehavior& player) {
  // A match without a TeamController has no mates.
  const Ref<TeamController> teams = TeamController::OfMatch();
  return teams && teams->IsMyTeamMate(player);
}

}  // namespace

// --- Sides ---

void PlayerBehavior::SetLocalTeam(Team team) {
  if (team == _localTeam) return;
  // Leaving team A for None keeps A, so LastLocalTeam still answers A. Going from A straight to B
  // stores None, and LastLocalTeam answers B.
  _lastLocalTeam = team == Team::None ? _localTeam : Team::None;
  _localTeam = team;
}

Team PlayerBehavior::LastLocalTeam() const { return _lastLocalTeam != Team::None ? _lastLocalTeam : _localTeam; }

/// Where the rules make the sides, a party may be set against itself.
bool PlayerBehavior::IsTeammate() const {
  const bool doRulesDecide = GameController::IsPlaying(GameTypes::TeamScores | GameTypes::FreeForAlls);
  return doRulesDecide ? IsInMyTeam(*this) : IsPartyMate(*this);
}

bool PlayerBehavior::IsTeammate(const Ref<PlayerBehavior>& mate) {
  if (!mate || !GameController::instance) return false;
  // Outside team modes a party counts only in Brawlfields; in other modes the answer is no, even
  // for two of one party.
  if (TDMManager::isTeamGameType()) return IsInMyTeam(*mate);
  return GameController::IsPlaying(TypeGame::Brawlfields) && IsPartyMate(*mate);
}

bool PlayerBehavior::IsTeammate(int ownerId) {
  const Ref<PlayerBehavior> me = MyPlayer();
  if (!me) return false;
  if (TDMManager::isTeamGameType()) {
    // An owner whose player is not in the match is nobody's mate.
    const Ref<PlayerBehavior> player = GameController::instance->FindPlayer(ownerId);
    return player && IsInMyTeam(*player);
  }
  // Reads the properties of the network player, so the mate needs no PlayerBehavior here. Party
  // number and ConnectPartyController must both agree.
  return GameController::IsPlaying(TypeGame::Brawlfields) && me->props->IsInParty() &&
         me->props->partyId ==
             NetPlayerExtentions::GetValueByKey(Room::Player(ownerId), PlayerPropsKeys::partyId, -1) &&
         ConnectPartyController::Instance().IsMate(ownerId);
}

void PlayerBehavior::ShowOwnMapIcon() {
  if (!iconMiniMap) return;
  iconMiniMap->type = MapTypes::OwnPlayer;
  iconMiniMap->isOwnPlayer = true;
  iconMiniMap->depth = 10;
  iconMiniMap->SetEnabled(true);
}

void PlayerBehavior::SetTeammateIcons() {
  // The own player has the icon from ShowOwnMapIcon and needs no pointer to himself.
  if (this == MyPlayer().Get()) return;
  if (iconMiniMap) {
    iconMiniMap->type = MapTypes::Mate;
    iconMiniMap->color = partyColor;
    iconMiniMap->hasCustomColor = true;
    iconMiniMap->SetEnabled(true);
  }
  InitPointer();
}

void PlayerBehavior::InitPointer() {
  // Made once and used again; later calls only set its target and whether it shows.
  if (!_pointer && PointerController::instance)
    _pointer = PointerController::instance->AddPointer(object, {.iconSpriteName = "IconMap_Area", .color = partyColor});
  if (!_pointer) return;
  _pointer->target = object;
  _pointer->object.SetActive(MyPlayer() && MyPlayer()->isReconnect);
}

// --- Leadership ---

bool PlayerBehavior::IsLeader(const PlayerBehavior& player) {
  const std::vector<Ref<PlayerBehavior>>& players = GameController::instance->listPlayers;
  // The others must have strictly fewer points. With 6, 5 and 3 the first one leads; with 5, 5 and
  // 3 nobody does, nor does a player who is alone.
  return players.size() > 1 && std::ranges::all_of(players, [&](const Ref<PlayerBehavior>& other) {
           return !other || other.Get() == &player || other->Points() < player.Points();
         });
}

void PlayerBehavior::SetImLeader(bool isLeader) {
  const Ref<GameTopWindow> top = GameTopWindow::instance;
  // The time is taken only when the lead is won. An election that confirms him leaves
  // becomeLeaderTime as it was.
  if (isLeader && !_imLeader) {
    becomeLeaderTime = Clock::GameTime();
    if (top) top->SetLeader(*this);
  }
  if (!isLeader) becomeLeaderTime = 0;
  _imLeader = isLeader;
  if (top && isMine()) top->ShowLeaderIcon(isLeader);
  // This return also ends the calls below: each of them passes false and so goes no further.
  if (!isLeader) return;
  for (const Ref<PlayerBehavior>& other : GameController::instance->listPlayers)
    if (other && other.Get() != this) other->SetImLeader(false);
}

void PlayerBehavior::ElectLeader() {
  if (settings::offlineMode()) return;
  for (const Ref<PlayerBehavior>& player : GameController::instance->listPlayers)
    if (player) player->SetImLeader(IsLeader(*player));
}

// --- Immortality ---

void PlayerBehavior::SetIsImmortal(bool isImmortal) {
  // Must be read before the base class stores the new value.
  const bool hasChanged = isImmortal != IsImmortal();
  Humanoid::SetIsImmortal(isImmortal);
  // Respawn may set the same value twice in a row; without this return the outline would get a
  // second listener.
  if (!hasChanged) return;
  if (const Ref<PlayerOutlineShader> outline = playerOutlineShader()) {
    if (isImmortal) outline->onChangeColor.Add(this, &PlayerBehavior::ImmortalOutlineChangeColor);
    else outline->onChangeColor.Remove(this, &PlayerBehavior::ImmortalOutlineChangeColor);
    // The listener hears only of later changes, so the first colouring is done by hand.
    if (isImmortal) ImmortalOutlineChangeColor();
  }
  OnChangeIsImmortal(*this);
}

/// Whatever colours it meanwhile: enemies that cannot be hurt look so.
void PlayerBehavior::ImmortalOutlineChangeColor() {
  PlayerOutlineShader& outline = *playerOutlineShader();
  // The check of the type stops a circle, should SetColors call this listener in turn. Mates keep
  // their colour.
  if (outline.currentTypePlayer != TypePlayer::immortal && !IsTeammate())
    outline.SetColors(TypePlayer::immortal, false);
}

Ref<PlayerOutlineShader> PlayerBehavior::playerOutlineShader() {
  if (!_playerOutlineShader) _playerOutlineShader = object.Find<PlayerOutlineShader>();
  return _playerOutlineShader;
}

// --- Vehicles ---

void PlayerBehavior::SetCurrentCar(const Ref<EntityBehavior>& car) {
  if (car != _currentCar && isMine()) {  // the own car is drawn before all outlines
    constexpr int queueOfOthers = 2300, queueOfOwn = 2700;
    // On leaving, car is empty and the old vehicle gets its queue back, so this must run before
    // _currentCar is overwritten.
    const Ref<EntityBehavior>& concerned = car ? car : _currentCar;
    if (auto* drawn = dynamic_cast<CarBehavior*>(concerned.Get()))
      drawn->SetRenderQueue(car ? queueOfOwn : queueOfOthers);
  }
  _currentCar = car;
}

bool PlayerBehavior::IsDriver() const { return _currentCar && _currentCar->getMainHuman().Get() == this; }

bool PlayerBehavior::IsMyCurrentVehicle(const Ref<EntityBehavior>& vehicle) {
  const Ref<PlayerBehavior> me = MyPlayer();
  return vehicle && me && me->CurrentCar() == vehicle;
}

// --- Shown, hidden, switched on and off ---

float PlayerBehavior::invisibleAlpha() const {
  return isMine() ? invisibleAlphaForOurPlayer : invisibleAlphaForOtherPlayers;
}

void PlayerBehavior::SetStartInvisibleTime() {
  // A negative value means that no time is running; once it runs, further calls do not move the
  // start.
  if (startInvisibleTime < 0) startInvisibleTime = Clock::GameTime();
}

void PlayerBehavior::SetVisiblePlayerBesidesControl(bool isShown) {
  visible = isShown;
  const auto show = [](const std::vector<Ref<SceneObject>>& parts, bool areShown) {
    for (const Ref<SceneObject>& part : parts)
      if (part) part->SetActive(areShown);
  };
  if (const Ref<DetailGroup> models = object.Find<DetailGroup>()) models->SetEnabled(isShown);
  show(arrGameObjInPlayer, isShown);
  if (weaponManager) weaponManager->SetVisibleWeapon(isShown);
  // In first person the mech parts stay hidden even if he is shown, and _activateMeshForFPS takes
  // their place.
  if (animatorWrapper) show(animatorWrapper->playerMech, isShown && !FPSCameraEnabled);
  if (FPSCameraEnabled) show(_activateMeshForFPS, isShown);
}

void PlayerBehavior::SetActiveComponentBesidesControl(bool isActive) {
  SetEnabled(isActive);
  // Being switched on does not lift a stun: canShoot stays false as long as that state lasts.
  canShoot = isActive && !(tController && tController->playerState == PlayerState::Stun);
  if (isMine()) {
    // Set whichever way the switch goes; physics does not push his body on his own device.
    if (const Ref<RigidBody> body = object.Find<RigidBody>()) body->SetKinematic(true);
    if (tController) tController->SetEnabled(isActive);
    if (cController) cController->SetEnabled(isActive);
    if (const Ref<DetailGroup> models = object.Find<DetailGroup>()) models->SetEnabled(isActive);
  }
  if (eCollider) eCollider->SetActive(isActive);
  if (carHitCollider) carHitCollider->SetActive(isActive);
}

void PlayerBehavior::SetVisibleOnlyMeshObjPlayer(bool isShown) {
  if (!prefabPlayer) return;
  // Only the renderers are switched. The objects stay active, so whatever else hangs on them keeps
  // working.
  for (const Ref<Renderer>& part : prefabPlayer->FindAllBelow<Renderer>(Among::All))
    if (part->object.name != "M_Test") part->SetEnabled(isShown);
  SetVisibleJetpack(isShown);
}
