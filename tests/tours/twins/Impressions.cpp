#include "tours/twins/Impressions.h"

#include "buffs/PlayerBuffManager.h"
#include "buffs/kinds/BuffType.h"
#include "combatants/looks/PlayerNick.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/Clock.h"
#include "engine/core/Scenes.h"
#include "engine/picture/Camera.h"
#include "engine/picture/renderers/Renderer.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/PanelLayout.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/map/MapLine.h"
#include "engine/widgets/map/MapView.h"
#include "engine/widgets/touch/Touchables.h"
#include "hud/markers/PointerController.h"
#include "hud/windows/GameTopWindow.h"
#include "inventory/chests/ChestController.h"
#include "match/GameController.h"
#include "match/objectives/GameTypeRulesController.h"
#include "match/rounds/RoomTimer.h"
#include "npc/traffic/TrafficCar.h"
#include "support/TestItems.h"
#include "support/TourFighting.h"
#include "vehicles/EntityBehavior.h"
#include "weapons/aiming/TargetMarks.h"
#include "weapons/equipping/WeaponManager.h"
#include "weapons/firing/BaseWeapon.h"
#include "world/audio/BackgroundSoundManager.h"
#include "world/map/MapWindow.h"

namespace {

std::string YesOrNo(bool value) { return value ? "yes" : "no"; }

/// By the names of what it is below, down from that object.
std::string PathOf(const SceneObject& object, const SceneObject& top) {
  if (&object == &top || !object.Parent()) return object.name;
  return PathOf(*object.Parent(), top) + "/" + object.name;
}

/// Counted in steps of that length.
std::string Counted(Vector3 place, float step) {
  return Join(Rounded(place.x / step), " ", Rounded(place.y / step), " ", Rounded(place.z / step));
}

std::string PlaceOf(const SceneObject& object) {
  constexpr int grid = 4;  // metres
  const Vector3 place = object.Position() / grid;
  return Join(Rounded(place.x) * grid, " ", Rounded(place.y) * grid, " ", Rounded(place.z) * grid);
}

std::string HealthOf(const Mortal& mortal) {
  return mortal.isDead() ? "dead" : Join(mortal.health(), " of ", mortal.maxHealth());
}

std::string NameOf(const EntityBehavior& vehicle) {
  if (!vehicle.privateCar) return Join(vehicle.object.name, " ", vehicle.viewId());
  const auto owner = GameController::instance->FindPlayer(vehicle.ownerId());
  return "the own car of " + (owner ? owner->nick() : "nobody");
}

std::string SeatsOf(const EntityBehavior& vehicle) {
  std::string seats = vehicle.blocked() ? "blocked" : "";
  for (int seat = 0; seat < std::ssize(vehicle.sitPoints); ++seat) {
    const auto human = vehicle.getHuman(seat);
    const auto* player = dynamic_cast<const PlayerBehavior*>(human.Get());
    seats += player ? " " + player->nick() : " free";
  }
  return seats;
}

/// One that somebody of the street drives: it is elsewhere with each look.
bool IsPassing(const EntityBehavior& vehicle) {
  const Ref<TrafficCar> traffic = vehicle.object.Find<TrafficCar>();
  return traffic && traffic->IsDriven();
}

}  // namespace

Impressions OwnState() {
  const PlayerBehavior& me = *PlayerBehavior::MyPlayer();
  const ThirdPersonController& motor = *me.tController;
  const TPSCamera& view = *TPSCamera::instance;
  Impressions found{
      {"stance", ToText(motor.playerState)},
      {"can move", YesOrNo(me.canMove)},
      {"can shoot", YesOrNo(me.canShoot)},
      {"runs", YesOrNo(motor.isRunning)},
      {"walking speed", ToText(Rounded(motor.WalkSpeed() * 10) / 10.0f)},
      {"running speed", ToText(Rounded(motor.RunSpeed() * 10) / 10.0f)},
      {"in water", YesOrNo(me.inWater())},
      {"weapon", me.Weapon() ? me.Weapon()->name : "none"},
      {"camera stands", Counted(me.object.PointToLocal(Camera::Main()->object.Position()), me.inCar ? 0.5f : 0.1f)},
      {"camera looks around", YesOrNo(view.IsObserving())},
      {"camera turns by", ToText(view.sensitivityX)},
      {"field of view", ToText(Rounded(Camera::Main()->fieldOfView))},
      {"time", ToText(Clock::TimeScale())},
      {"shown player",
       GameController::instance->TargetedPlayer() == PlayerBehavior::MyPlayer() ? "himself" : "another"},
  };
  if (const auto music = BackgroundSoundManager::instance) found["music"] = ToText(music->State());
  for (const Ref<BaseWeapon>& weapon : me.object.FindAllBelow<BaseWeapon>(Among::All))
    if (weapon->carPointForShoot()) found["muzzle of " + weapon->name] = "a vehicle's";
  if (me.buffManager)
    for (const auto& [name, value] : MembersOf(BuffType{}).All())
      if (const float buff = me.buffManager->GetBuffValueUnApply(static_cast<BuffType>(value)); buff != 0)
        found["buff " + name] = ToText(buff);
  return found;
}

Impressions ShownOnScreen() {
  constexpr float faded = 0.01f;
  const MapWindow& map = *MapWindow::instance;
  const auto hasReason = [&](const SceneObject& object) {  // it shows where things are, or who leads
    return object.IsBelow(*map.miniMapView->iconRoot) || object.Find<MapLine>() ||
           object.FindAbove<PointerController>() || object.FindAbove<TargetMarks>() ||
           &object == GameTopWindow::instance->leaderIcon.Get();
  };
  Impressions found;
  for (const Ref<Panel>& panel : PanelLayout::Panels())
    for (const Ref<Widget>& widget : panel->object.FindAllBelow<Widget>())
      if (widget->DrawOrder() && widget->ShownAlpha() > faded && widget->GetPanel() == panel &&
          !hasReason(widget->object))
        found[PathOf(widget->object, widget->object.Root())] = "shown";
  for (const Touchable& touchable : FindTouchables())
    if (!hasReason(*touchable.object)) found[PathOf(*touchable.object, touchable.object->Root())] = "can be touched";
  return found;
}

Impressions KnownOfTheMatch() {
  Impressions found;
  const GameController& match = *GameController::instance;
  found["game type"] = ToText(match.curTypeGame);
  for (const Ref<PlayerBehavior>& player : GameController::Players()) {
    const std::string name = player->nick();
    found["health of " + name] = HealthOf(*player);
    found["armour of " + name] = Join(player->armor(), " of ", player->maxArmor());
    found["place of " + name] = PlaceOf(player->object);
    found["weapon of " + name] = player->Weapon() ? player->Weapon()->name : "none";
    found["vehicle of " + name] = YesOrNo(player->inCar || player->CurrentCar());
    found["points of " + name] = ToText(player->Points());
  }
  for (const auto& vehicle : match.arrAllCar) {
    if (!vehicle) continue;
    const std::string name = NameOf(*vehicle);
    found["health of " + name] = HealthOf(*vehicle);
    found["seats of " + name] = SeatsOf(*vehicle);
    const bool isOutOfTheWorld = vehicle->object.Position().y < -900;  // it waits for its next ride
    if (isOutOfTheWorld || IsPassing(*vehicle)) continue;
    found["place of " + name] = PlaceOf(vehicle->object);
  }
  found["count of vehicles"] = ToText(std::ssize(match.arrAllCar));
  if (const auto chests = ChestController::instance)
    for (const Ref<BaseChest>& chest : chests->Chests())
      found[Join("chest ", chest->id)] = Join(chest->chestType, " ", Listed(chest->listItem));
  if (const auto rules = GameTypeRulesController::instance)
    found["rule"] = rules->CurrentRule() ? rules->CurrentRule()->object.name : "the map's own";
  if (const auto timer = RoomTimer::instance) found["round runs"] = YesOrNo(timer->TimerIsStarted());
  return found;
}

Impressions SeenOf(const std::string& name) {
  Impressions found;
  const PlayerBehavior& player = CharacterOf(name);
  for (const Ref<Renderer>& part : player.object.FindAllBelow<Renderer>())
    if (part->IsEnabled() && !part->object.FindAbove<PlayerNick>())  // sight and team decide on it
      found[PathOf(part->object, player.object)] = "shown";
  found["stance"] = ToText(player.tController->playerState);
  found["shoots"] = YesOrNo(player.isShootingFlow());
  return found;
}
