/*
 * Runs the button by which the local player gets into a vehicle or out of it. OnEnable and Update
 * switch its object off while he is being resurrected, and OnEnable also does so in modes where
 * the button has no use. SetCarType picks the picture, and OnPress acts on the touch. Nothing here
 * switches the object on again.
 */
#include "vehicles/ButtonCar.h"

#include "combatants/movement/ControllsModifire.h"
#include "combatants/player/PlayerAreaBehavior.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/touch/KeyFingers.h"
#include "hud/windows/KeySigns.h"
#include "match/GameController.h"
#include "tutorial/course/TutorialManagerOld.h"
#include "vehicles/cars/MotoBehavior.h"
#include "vehicles/garage/PrivateCarManager.h"
#include "weapons/aiming/EnemyWatcher.h"

DESCRIBE(ButtonCar, Component) {
  FIELD(sprite);
  FIELD(carDoor);
  FIELD(motoDoor);
  FIELD(tankDoor);
  FIELD(boatDoor);
  FIELD(helicopterDoor);
  OPERATION(OnPress);
}

namespace {

bool IsBusyWithResurrection(const Ref<PlayerBehavior>& player) {
  return player && (player->waitingResurrection || player->resurrectionInProgress);
}

}  // namespace

void ButtonCar::Wake() {
  if (!sprite) sprite = object.Find<Sprite>();
}

void ButtonCar::OnEnable() {
  using enum TypeGame;
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  const bool isInTitan = me && me->CurrentCar() && me->CurrentCar()->Type == CarType::Titan;
  // The driven and robot modes hide the button from everybody; MechdropV2 hides it only from a
  // player who sits in a Titan.
  if (IsBusyWithResurrection(me) || GameController::IsPlaying(GameTypes::Driven | WalkingRobots) ||
      (isInTitan && GameController::IsPlaying(MechdropV2)))
    object.SetActive(false);
}

void ButtonCar::Update() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (IsBusyWithResurrection(me)) return object.SetActive(false);
  if (!me || !me->enemyWatcher || !KeySigns::instance) return;
  // The sign goes ahead only while the player aims at the very vehicle he stands next to.
  KeySigns::instance->keys->SetAhead(object, me->enemyWatcher->mortalLookTarget == me->areaBehavior->nearCar);
}

void ButtonCar::SetCarType(CarType types) {
  using enum CarType;
  // A type without a row here, such as Titan, leaves the former picture in place.
  const std::pair<CarType, const std::string&> doors[] = {
      {Car, carDoor}, {Tank, tankDoor}, {Boat, boatDoor}, {Helicopter, helicopterDoor}, {Motorcycle, motoDoor}};
  for (const auto& [type, door] : doors)
    if (type == types && sprite) sprite->sprite = door;
}

void ButtonCar::OnPress(bool isDown) {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me || !object.IsActive()) return;
  // Comes before the test of isDown, so the ladder is told on press and release alike.
  if (const Ref<ControllsModifire> ladder = GameController::instance->curScriptLestnica)
    ladder->OnStair(false, nullptr);
  // Only the press goes on. Otherwise one tap could get the player in when pressed and out again
  // when released.
  if (!isDown || me->isShock()) return;
  if (me->inCar || me->inHelic) {
    // The cast gives null for a vehicle that is no MotoBehavior, which tells GetOutOfCar the kinds
    // apart. While the tutorial is working the press does nothing.
    if (!TutorialManagerOld::TuturialWorking()) me->GetOutOfCar(dynamic_cast<MotoBehavior*>(me->CurrentCar().Get()));
    return;
  }
  me->GetInCar();
  if (PrivateCarManager::instance) PrivateCarManager::instance->RemovePointer();
}
