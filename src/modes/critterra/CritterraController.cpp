/*
 * Runs the hunt: the master draws an order of creatures and places into the room, lets them out by
 * the clock and rules on catches and deliveries. Players only send requests, and their own state
 * changes when the master's calls come back. Carriers and delivered names are kept in every game,
 * so a new master can go on from them, and latecomers ask for them until they are answered. Icons,
 * flags and pointers are drawn from that state, so it has to be changed before they are refreshed.
 */
#include "modes/critterra/CritterraController.h"

#include <algorithm>
#include <numeric>
#include <set>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Destroy.h"
#include "engine/maths/Random.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "engine/physics/Physics.h"
#include "engine/sound/AudioSource.h"
#include "engine/text/Split.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/runtime/PoolManager.h"
#include "hud/markers/PointerController.h"
#include "hud/messages/GameplayNotificationController.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/rounds/GameModeControllerBase.h"
#include "match/rounds/PVPManager.h"
#include "match/rounds/RoomTimer.h"
#include "modes/critterra/CritterraBehaviour.h"
#include "modes/critterra/CritterraIcons.h"
#include "modes/critterra/DocStantion.h"
#include "net/properties/TypeCustomProperties.h"

thread_local Ref<CritterraController> CritterraController::instance;
thread_local Event<> CritterraController::MeCatchCritterra;
thread_local Event<> CritterraController::MeDropCritterra;

namespace {

using Keys = TypeCustomProperties;

std::string IconOf(std::string_view creature) { return Join("CritterraIcpn_", creature); }

/// A place in a list that the room names; none where the room has no such entry.
std::optional<int> EntryInRoom(Keys key, int index) {
  // With "4 0 7" in the room, index 2 gives 7 and index 3 gives none. An entry that is no number
  // counts as 0.
  const std::vector<std::string> entries = SplitFilled(Room::Get<std::string>(ToText(key)), ' ');
  if (index < 0 || index >= std::ssize(entries)) return std::nullopt;
  return ReadInt(entries[index]).value_or(0);
}

}  // namespace

void CritterraController::Wake() {
  // In other modes the object goes before instance is set, so code that tests instance finds no
  // hunt there.
  if (!GameController::IsPlaying(TypeGame::Critterra)) return Destroy(object);
  instance = this;
  // Not PVPManager's event: a master who only watches has to let the creatures out too.
  GameModeControllerBase::OnStartRound.Add(this, &CritterraController::StartGame);
  GameModeControllerBase::OnEndRound.Add(this, &CritterraController::EndGame);
  CritterraBehaviour::OnCritterraCollision.Add(this, &CritterraController::TryCatckCritterra);
  DocStantion::OnStantionCollision.Add(this, &CritterraController::DropCritterraInDocStantion);
  PlayerBehavior::OnTeamChange.Add(this, &CritterraController::FollowTeam);
  // Deaths are noted in every game, though only the master's Update acts on them; whoever becomes
  // master next already has the mark.
  PlayerBehavior::OnDead.Add(this, [this](PlayerBehavior& dead) { DropCritterraFromPlayer(dead); });
  // A new master's word holds, also if he came while the last one was away, and knows of no carrier.
  Room::masterChanged.Add(this, [this](const NetPlayer& master) {
    const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
    if (me && !master.IsMe()) GetInfoFromMaster(*me);
  });
  // His character can come after the word that he carries something.
  GameController::OnAddPlayer.Add(this, &CritterraController::ShowCarrier);
}

void CritterraController::Start() {
  UpdateColorObjects();
  // Started in every game and not only the master's: the routine tests the role each second, so a
  // change of master needs no restart.
  StartRoutine(CheckTimeSpawn());
}

void CritterraController::Update() {
  if (!Room::IsJoined() || !Room::IsMaster() || !RoomTimer::IsRoundRunning()) return;
  FreeDropped();
  RemoveDoubles();
}

void CritterraController::OnDestroy() {
  if (instance.Get() == this) instance = nullptr;
}

// --- A round ---

void CritterraController::StartGame() {
  constexpr float late = 3;
  winnerTeam = TDMResult::None;
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  // Who still had to read of the last one has missed what the others have done since.
  if (RoomTimer::instance && RoomTimer::instance->GetTimeSinseRoundStarted() > late)
    return me ? GetInfoFromMaster(*me) : void();
  if (!Room::IsMaster()) return;
  GenerateListCritterrasAndPoints();
  Room::Set({{ToText(NetTeam::red), 0}, {ToText(NetTeam::blue), 0}, {ToText(Keys::StartRoundTime), Network::Time()}});
}

void CritterraController::GenerateListCritterrasAndPoints() {
  std::vector<int> creatures(_listCritterras.size()), points(pointSpawnCritterra.size());
  std::iota(creatures.begin(), creatures.end(), 0);
  std::iota(points.begin(), points.end(), 0);
  std::string creatureOrder, pointOrder;
  // Takes a random index out of the pool and appends it, so no index is drawn twice.
  const auto draw = [](std::vector<int>& pool, std::string& order) {
    const auto drawn = pool.begin() + Random::Shared().Range(0, static_cast<int>(pool.size()));
    order += Join(*drawn, " ");
    pool.erase(drawn);
  };
  // Both pools shrink together, and the drawing ends with the shorter one: 10 creatures and 6
  // points give 6 pairs. The entry at a given index in one list belongs to the same index in the
  // other.
  while (!creatures.empty() && !points.empty()) {
    draw(creatures, creatureOrder);
    draw(points, pointOrder);
  }
  Room::Set({{ToText(Keys::ListIndexPoint), pointOrder},
             {ToText(Keys::ListIndexCritterra), creatureOrder},
             {ToText(Keys::IndexSpawnCritterra), 0}});
}

void CritterraController::SwitchMaster() {
  // A drawn order is kept, because a new draw would also set the spawn index back to 0 in the
  // middle of a round.
  if (!Room::Has(ToText(Keys::ListIndexPoint)) || !Room::Has(ToText(Keys::ListIndexCritterra)))
    GenerateListCritterrasAndPoints();
}

Routine CritterraController::CheckTimeSpawn() {
  for (;;) {
    // Index 0 is due at 0 seconds, index 1 at 30 and index 4 at 120. If the limit on the scene
    // holds one back, the index stays, and overdue ones then follow at one attempt per second.
    if (Room::IsJoined() && Room::IsMaster() && PVPManager::instance && RoomTimer::IsRoundRunning() &&
        timeSpawnCritterra * static_cast<float>(Room::Get<int>(ToText(Keys::IndexSpawnCritterra))) <=
            PVPManager::instance->GetTime())
      SpawnNextCritterra();
    co_await Seconds(1);
  }
}

void CritterraController::SpawnNextCritterra() {
  const int next = Room::Get<int>(ToText(Keys::IndexSpawnCritterra));
  const int delivered = Room::Get<int>(ToText(NetTeam::red)) + Room::Get<int>(ToText(NetTeam::blue));
  // Carried creatures still count as out: with 3 let out and 1 delivered, 3 - 1 = 2 reaches the
  // limit and nothing comes until the next delivery.
  if (next - delivered >= maxCountCritterraOnScene) return;
  const std::optional<int> creature = EntryInRoom(Keys::ListIndexCritterra, next);
  const std::optional<int> point = EntryInRoom(Keys::ListIndexPoint, next);
  // Past the end of the drawn lists the index stays where it is, and nothing more is let out by
  // the clock.
  if (!creature || !point) return;
  // Moved on before the checks below, so an entry that cannot be used is passed by instead of
  // being tried again each second.
  Room::Set(ToText(Keys::IndexSpawnCritterra), next + 1);

  const auto isIn = [](int index, const auto& list) { return 0 <= index && index < std::ssize(list); };
  if (!isIn(*creature, _listCritterras) || !isIn(*point, pointSpawnCritterra)) return;
  const std::string& name = _listCritterras[*creature].nameCritterra;
  if (IsTaken(name) || IsFree(name)) return;
  const SpawnPoint& place = pointSpawnCritterra[*point];
  // The ray starts a little above the point and goes down, to set the creature on the ground;
  // where it hits nothing, none is made.
  if (const RayHit ground = Physics::CastRay(place.position + Vector3::Up, -Vector3::Up, 10000))
    Network::CreateForRoom("Critterra/" + name, ground.point, place.rotation);
}

/// Carried or delivered.
bool CritterraController::IsTaken(const std::string& name) const {
  const auto has = [&](const std::vector<std::string>& list) { return std::ranges::count(list, name) > 0; };
  const auto isCarried = [&](const Carrier& carrier) { return carrier.creature == name && carrier.player != nobody; };
  return std::ranges::any_of(carriers, isCarried) || has(_redTeamCapturedCritterra) || has(_blueTeamCapturedCritterra);
}

bool CritterraController::IsFree(const std::string& name) const {
  return std::ranges::count(actualCritterras, name, &CritterraBehaviour::nameCritterra) > 0;
}

void CritterraController::EndGame() {
  // Must come before the round is reset. The reset clears hasCritterra silently, and SetCarrying
  // would then see no change, leaving the pointer to the dock and raising no MeDropCritterra.
  SetCarrying(false);
  // Creatures and scores go only if the room does not say that a round has started, so a master
  // who ends the old round late does not wipe the new one.
  if (Room::IsJoined() && Room::IsMaster() && !RoomTimer::RoomSaysStarted()) {
    for (const Ref<SceneObject>& child : object.Children())
      if (child->Find<NetView>()) Network::Destroy(child);
    Room::Set({{ToText(NetTeam::red), 0}, {ToText(NetTeam::blue), 0}});
  }
  // Only the CritterraRound part is replaced: carriers, delivered names and the two flags.
  // winnerTeam lies outside it and keeps the result until StartGame.
  static_cast<CritterraRound&>(*this) = {};
  _redDocStantion->ClearCritterra();
  _blueDocStantion->ClearCritterra();
  ShowCarriers();
  UpdateInterface();
}

// --- Who comes and goes ---

void CritterraController::GetInfoFromMaster(const PlayerBehavior& player) {
  // An earlier loop is stopped first, so that only one keeps asking.
  _askingMaster.Stop();
  _askingMaster = StartRoutine(AskMaster(player.ownerId()));
}

Routine CritterraController::AskMaster(int player) {
  // The first request goes out at once, then one every 3 seconds, each to whoever is master at
  // that time. It ends when SendInfo stops it or when this player becomes the master himself.
  for (; !Room::IsMaster(); co_await Seconds(3)) object.Find<NetView>()->Call("ConnectNewPlayer", To::Master, player);
}

void CritterraController::ConnectNewPlayer(int player) {
  if (!Room::IsJoined() || !Room::IsMaster() || player == NetPlayer::Me().Number()) return;
  std::string carried, red, blue;
  // All creatures are listed, also free ones with -1, as SendInfo changes only those that are
  // named. The way is not sent.
  for (const Carrier& carrier : carriers) carried += Join(carrier.creature, " ", carrier.player, ",");
  for (const std::string& name : _redTeamCapturedCritterra) red += name + " ";
  for (const std::string& name : _blueTeamCapturedCritterra) blue += name + " ";
  object.Find<NetView>()->Call("SendInfo", player, carried, red, blue);
}

void CritterraController::DropCritterraFromPlayer(const PlayerBehavior& player) {
  const int number = player.netView()->Creator();  // who has left owns nothing any more
  // This only leaves a mark with place and rotation. The creature comes back when the master's
  // FreeDropped finds it, and the mark goes when SwitchInterface replaces the entry.
  if (Carrier* carried = CarriedBy(number)) carried->way.dropped = {player.object.Position(), player.object.Rotation()};
}

void CritterraController::ForgetPlayer(const PlayerBehavior& player) {
  if (&player == PlayerBehavior::MyPlayer().Get()) return SetCarrying(false);
  // A character can also go while its player stays in the room; then he keeps what he carries. It
  // is dropped only if the room no longer knows him.
  const bool hasLeft = Room::IsJoined() && !Room::Player(player.netView()->Creator());
  if (hasLeft) DropCritterraFromPlayer(player);
}

// --- What the player here does ---

bool CritterraController::IsMyHand(const Collider& collider) {
  const Ref<PlayerBehavior> player = collider.object.FindAbove<PlayerBehavior>();
  return player && player == PlayerBehavior::MyPlayer() && !player->isDead() && !player->CurrentCar();
}

/// What he asks of a master can be lost with him: so he asks again, but not in every step.
bool CritterraController::MayAsk() {
  // Catching and handing in share this one timer: after a request at 10.0 seconds, either is
  // refused until 10.4.
  if (Clock::GameTime() < _nextRequest) return false;
  _nextRequest = Clock::GameTime() + 0.4;
  return true;
}

void CritterraController::TryCatckCritterra(const std::string& name) {
  // hasCritterra is tested first, so touching a creature while carrying another does not use up
  // the wait that a delivery needs. The flag is not set here; that waits for the master's answer.
  if (!hasCritterra && MayAsk())
    object.Find<NetView>()->Call("CritterraCaught", To::Master, name, NetPlayer::Me().Number());
}

void CritterraController::DropCritterraInDocStantion(NetTeam dock) {
  if (!hasCritterra || !MayAsk()) return;
  const int me = NetPlayer::Me().Number();
  if (const Carrier* carried = CarriedBy(me))
    object.Find<NetView>()->Call("SendMasterCapturedCritterra", To::Master, dock, me, std::string(carried->creature));
}

void CritterraController::SetCarrying(bool isCarrying) {
  // Only a real change goes on, so SendInfo can repeat the same state without a second
  // notification or pointer.
  if (std::exchange(hasCritterra, isCarrying) == isCarrying) return;
  ShowPointerOnDocStantion(isCarrying);
  if (!isCarrying) return MeDropCritterra();
  MeCatchCritterra();
  if (GameplayNotificationController::instance)
    GameplayNotificationController::instance->AddTopNotification(ScriptLocalization::Get("Creatures/BringHome"), 0,
                                                                 TypeOfNotification::Default);
}

// --- Who has what ---

CritterraController::Carrier* CritterraController::FindCarrier(std::string_view creature) {
  const auto found = std::ranges::find(carriers, creature, &Carrier::creature);
  return found == carriers.end() ? nullptr : &*found;
}

CritterraController::Carrier* CritterraController::CarriedBy(int player) {
  // Free creatures have nobody as their player, so a search for nobody would find the first of
  // them; hence the extra test below.
  const auto found = std::ranges::find(carriers, player, &Carrier::player);
  return player == nobody || found == carriers.end() ? nullptr : &*found;
}

/// Also what somebody keeps from all others; that comes out far from him.
void CritterraController::FreeDropped() {
  // Bound by reference, so that the mark set below lands in the entry itself.
  for (auto& [creature, carrier, way] : carriers) {
    if (carrier == nobody) continue;
    const Ref<PlayerBehavior> player = GameController::instance->FindPlayer(carrier);
    // Someone who has carried too long loses the creature to the spawn point farthest from him. If
    // his character is gone, only a mark left earlier can free it.
    if (player && way.IsTooLong()) way.dropped = BurrowFarFrom(player->object.Position());
    if (!way.dropped) continue;
    const std::string name(creature);
    Vector3 place = way.dropped->position;
    if (const RayHit ground = Physics::CastRay(place + Vector3::Up, -Vector3::Up, 1000)) place = ground.point;
    Network::CreateForRoom("Critterra/" + name, place, way.dropped->rotation);
    // This resets the entry to nobody and clears the mark with it; while the mark stands, each
    // pass would let out another creature.
    object.Find<NetView>()->Call("SwitchInterface", To::All, carrier, false, name);
  }
}

/// The last master may have let free the same one just before he lost his link.
void CritterraController::RemoveDoubles() {
  std::set<std::string> names;
  // The first free one of a name stays and later ones go; if the name is carried or delivered, all
  // of them go. The copy is needed because OnDestroy erases from the list.
  for (const Ref<CritterraBehaviour>& creature : std::vector(actualCritterras))
    if (const std::string& name = creature->nameCritterra; IsTaken(name) || !names.insert(name).second)
      Network::Destroy(creature->object);
}

const SpawnPoint& CritterraController::BurrowFarFrom(Vector3 place) const {
  // The list must hold at least one point, as the result is dereferenced directly. Between equally
  // far ones the first is taken.
  return *std::ranges::max_element(pointSpawnCritterra, {},
                                   [&](const SpawnPoint& burrow) { return Distance(burrow.position, place); });
}

const Ref<DocStantion>& CritterraController::DockOf(NetTeam team) const {
  // Anything but red means blue here, also none, so callers have to rule out none beforehand, as
  // Display does.
  return team == NetTeam::red ? _redDocStantion : _blueDocStantion;
}

std::vector<std::string>& CritterraController::CapturedBy(NetTeam team) {
  return team == NetTeam::red ? _redTeamCapturedCritterra : _blueTeamCapturedCritterra;
}

void CritterraController::Display(NetTeam team, const std::string& name) {
  const auto creature = std::ranges::find(_listCritterras, name, &Critterra::nameCritterra);
  // Returning before both steps keeps the list of names and the models at the dock in step: an
  // unknown creature appears in neither.
  if (team == NetTeam::none || creature == _listCritterras.end()) return;
  CapturedBy(team).push_back(name);
  DockOf(team)->SpawnCaughtCritterra(creature->go);
}

// --- What is seen ---

void CritterraController::AddCreature(CritterraBehaviour& creature) {
  actualCritterras.emplace_back(creature);
  UpdateInterface();
}

void CritterraController::FollowTeam(PlayerBehavior& player) {
  // Another player's change concerns only his own flag. When the player here changes sides, "ours"
  // and "theirs" swap, so docks, flags and rows are all drawn anew.
  if (&player != PlayerBehavior::MyPlayer().Get()) return ShowCarrier(player);
  UpdateColorObjects();
  ShowCarriers();
  UpdateInterface();
}

void CritterraController::ShowCarrier(PlayerBehavior& player) {
  // An empty result also matters: it switches off the flag of someone who carries nothing any
  // more.
  const Carrier* carried = CarriedBy(player.ownerId());
  player.SwitchFlag(carried, carried ? std::string(carried->creature) : "");
}

void CritterraController::ShowCarriers() {
  for (const Ref<PlayerBehavior>& player : GameController::Players()) ShowCarrier(*player);
}

void CritterraController::UpdateInterface() {
  if (!CritterraIcons::instance) return;
  CritterraIcons::Names onScene, red, blue;
  // A creature just caught may still be in the list until it is destroyed; leaving it out here
  // keeps it from being counted again below.
  for (const Ref<CritterraBehaviour>& creature : actualCritterras)
    if (FindCarrier(creature->nameCritterra)->player == nobody) onScene.push_back(IconOf(creature->nameCritterra));
  // Adds one blank entry for each carried creature: one free and one carried give two entries, the
  // second without a name.
  onScene.resize(onScene.size() + std::ranges::count_if(carriers, [](const Carrier& c) { return c.player != nobody; }));
  for (const std::string& name : _redTeamCapturedCritterra) red.push_back(IconOf(name));
  for (const std::string& name : _blueTeamCapturedCritterra) blue.push_back(IconOf(name));
  const bool isRed = TDMManager::MyTeam() == Team::One;
  // The own side comes first and the other last. Whoever is not in Team::One sees blue as his own,
  // as in UpdateColorObjects.
  CritterraIcons::instance->Show(isRed ? red : blue, onScene, isRed ? blue : red);
}

void CritterraController::UpdateColorObjects() {
  const bool isRed = TDMManager::MyTeam() == Team::One;
  _redDocStantion->SetColor(isRed ? _ourTeamColor : _enemyTeamColor);
  _blueDocStantion->SetColor(isRed ? _enemyTeamColor : _ourTeamColor);
}

void CritterraController::ShowPointerOnDocStantion(bool isShown) {
  if (!PointerController::instance) return;
  const Ref<DocStantion>& dock = DockOf(TDMManager::MyTeam() == Team::One ? NetTeam::red : NetTeam::blue);
  if (isShown) PointerController::instance->AddPointer(dock->pointerOnDocStantio, {.iconSpriteName = "home"});
  else PointerController::instance->RemovePointer(dock->pointerOnDocStantio);
}

void CritterraController::ShowCapturedCritterraParticle(Vector3 place) {
  const Ref<PoolManager>& pools = PoolManager::instance;
  // Without a pool, or if it has nothing to give, the effect is left out but the sound below still
  // plays.
  if (const Ref<SceneObject> effect = pools ? pools->TakeFromPool(keyPoolParticle, &object) : nullptr) {
    effect->SetPosition(place);
    effect->SetActive(true);
    StartRoutine(PushToPool(effect));
  }
  _audioCaughtCritterra->object.SetPosition(place);
  _audioCaughtCritterra->Play();
}

Routine CritterraController::PushToPool(Ref<SceneObject> effect) {
  co_await Seconds(3);
  // The pool is looked up again, as it may have gone during the 3 seconds.
  if (PoolManager::instance) PoolManager::instance->ReturnToPool(keyPoolParticle, effect);
}
