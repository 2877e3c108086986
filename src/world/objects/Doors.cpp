/*
 * Opens and shuts doors by way of room properties and shows the player which ones he can use. Each
 * DoorUnit registers with the DoorController once that exists. A tap or the button only writes the
 * property; the controller's Update reads it back for the doors nearby and lets them turn, so a
 * door moves the same way whoever used it. Prompts are worked out after that, in one of two ways
 * that the options choose between.
 */
#include "world/objects/Doors.h"

#include "buffs/sources/BuffController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"
#include "engine/input/Input.h"
#include "engine/localisation/LocalisedLabel.h"
#include "engine/network/Room.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Mixer.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/touch/KeyFingers.h"
#include "foundation/storage/CustomiseSettings.h"
#include "hud/Showing.h"
#include "hud/windows/KeySigns.h"
#include "hud/windows/WalkWindow.h"
#include "inventory/screens/InventoryUI.h"
#include "match/GameController.h"

DESCRIBE(DoorUnit, Component) {
  FIELD(pivot).Required();
  FIELD(collider).Required();
  FIELD(uiPivot).Required();
  FIELD(openDoor).Required();
  FIELD(closeDoor).Required();
  // Not required: Register adds a source where a door has none.
  FIELD(audioSource);
  FIELD(audioClipOpenDoor);
  FIELD(audioClipCloseDoor);
  FIELD(isOpen);
  FIELD(_doorIsBlocked);
}

DESCRIBE(DoorController, Component) {
  FIELD(syncDimension);
  FIELD(distanceToShowDoorBtn);
  FIELD(distanceToDoor);
  FIELD(mask);
  FIELD(audioClipOpenDoor);
  FIELD(audioClipCloseDoor);
  FIELD(mixerGroup);
}

DESCRIBE(OpenDoorButton, TouchButtonDelayed) { FIELD(prompt).Required(); }

thread_local Ref<DoorController> DoorController::instance;

// --- One door ---

Routine DoorUnit::Register() {
  while (!DoorController::instance) co_await NextFrame();
  // A door may start before the controller wakes, hence the wait. Without a controller the routine
  // goes on waiting and the door stays unregistered.
  DoorController& doors = *DoorController::instance;
  // The id has to be there before the door enters the list, since Update uses it as the key of the
  // room property.
  id = GenerateId();
  doors.listDoors.push_back(this);
  ShowUi(false);
  // A door with a source of its own also keeps its own clips; the controller's sounds come only
  // with the added source.
  if (audioSource) co_return;
  audioSource = object.Add<AudioSource>();
  audioSource->output = doors.mixerGroup;
  audioClipOpenDoor = doors.audioClipOpenDoor;
  audioClipCloseDoor = doors.audioClipCloseDoor;
}

std::string DoorUnit::GenerateId() const {
  // Cuts off instead of rounding: 12.37 metres become 123.7 and then "123".
  const auto tenths = [](float metres) {
    const std::string text = ToText(metres * 10);
    return text.substr(0, text.find('.'));
  };
  const Vector3 place = object.Position();
  return tenths(place.x) + tenths(place.y) + tenths(place.x);
}

void DoorUnit::SwitchDoor(bool open) {
  // Update calls this every frame, so an unchanged state must end here, or the sound and the swing
  // would start over.
  if (open == std::exchange(isOpen, open)) return;
  turnedAt = Clock::GameTime();
  // Off while the leaf swings. Rays miss it as well, so for that time the door is neither in sight
  // nor hit by a tap.
  collider->SetEnabled(false);
  if (const Ref<AudioClip> clip = open ? audioClipOpenDoor : audioClipCloseDoor; clip && audioSource) {
    audioSource->clip = clip;
    audioSource->Play();
  }
  // A door reversed in mid-swing must not have two tweens pulling at its hinge.
  Tweens::KillAllOf(*pivot);
  Tweens::LocalRotation(*pivot, Quaternion::Euler(0, open ? -90 : 0, 0), 0.25f).OnComplete(this, [this] {
    collider->SetEnabled(true);
  });
}

void DoorUnit::ShowUi(bool show) {
  if (_doorIsBlocked) return;
  const bool hasButton = CustomiseSettings::OpenDoorInterfaceButton;
  // All doors share this one button. With the option off it is hidden whatever show says.
  if (WalkWindow::instance) SetShown(WalkWindow::instance->butOpenDoor, hasButton && show);
  if (hasButton) return HidePrompt();
  uiPivot->SetActive(show);
  // The signs name what can be done: a closed door shows openDoor.
  openDoor->SetActive(!isOpen);
  closeDoor->SetActive(isOpen);
}

void DoorUnit::HidePrompt() {
  for (const Ref<SceneObject>& part : {uiPivot, openDoor, closeDoor}) part->SetActive(false);
}

// --- All of them ---

Ref<PlayerBehavior> DoorController::TargetedPlayer() {
  return GameController::instance ? GameController::instance->TargetedPlayer() : nullptr;
}

void DoorController::Update() {
  const Ref<PlayerBehavior> player = TargetedPlayer();
  if (!player || !Room::IsJoined()) return;
  FindNearDoors(player->object.Position());
  // A door without a property in the room keeps its present state, as that is the default passed
  // in.
  for (const Ref<DoorUnit>& door : actualDoorUnits) door->SwitchDoor(Room::Get(door->id, door->isOpen));
  if (CustomiseSettings::OpenDoorInterfaceButton) OfferByButton(*player);
  else OfferByTap(*player);
}

void DoorController::FindNearDoors(Vector3 place) {
  constexpr float wayBetweenSearches = 10;
  // Height is left out, so climbing stairs does not count towards the next search.
  place.y = 0;
  std::erase(actualDoorUnits, nullptr);
  // The list is reused until the player has gone 10 metres or a door has registered. With
  // syncDimension at 100, a door just outside it may thus come as near as about 90 before it is
  // picked up.
  if (listDoors.size() == _searchedAmong && Distance(place, _searchedAt) < wayBetweenSearches) return;
  _searchedAt = place;
  _searchedAmong = listDoors.size();
  actualDoorUnits.clear();
  for (const Ref<DoorUnit>& door : listDoors)
    if (door && CheckIsNear(*door, place, syncDimension)) actualDoorUnits.push_back(door);
}

bool DoorController::CheckIsNear(const DoorUnit& door, Vector3 position, float distance) {
  const Vector3 way = door.object.Position() - position;
  // A square and not a circle: with a distance of 100, a door 90 off along both axes is near,
  // though about 127 metres away.
  return std::abs(way.x) < distance && std::abs(way.z) < distance;
}

bool DoorController::IsInSight(const DoorUnit& door, Vector3 from, float reach) const {
  // The first thing hit has to be the door itself. A wall in between is hit instead, and beyond
  // reach nothing is.
  return Physics::CastRay(from, door.uiPivot->Position() - from, reach, mask).collider == door.collider;
}

void DoorController::OfferByButton(const PlayerBehavior& player) {
  const Ref<DoorUnit> previous = std::exchange(choosedDoor, nullptr);
  const Vector3 place = player.object.Position();
  // Shrinks with each closer door, so the nearest one within reach remains. In a car none is
  // chosen.
  float nearest = distanceToShowDoorBtn;
  for (const Ref<DoorUnit>& door : actualDoorUnits)
    if (const float distance = Distance(place, door->object.Position()); !player.inCar && distance < nearest) {
      choosedDoor = door;
      nearest = distance;
    }
  // Only the nearest door is tested for sight; a farther one does not take its place.
  if (choosedDoor && IsInSight(*choosedDoor, place, distanceToShowDoorBtn)) choosedDoor->ShowUi(true);
  // Going straight from one door to another leaves the button up, since both use the same one.
  if (previous && !choosedDoor) previous->ShowUi(false);
  if (choosedDoor && KeySigns::instance && WalkWindow::instance)
    KeySigns::instance->keys->SetAhead(*WalkWindow::instance->butOpenDoor, IsAhead(*choosedDoor));
}

void DoorController::OfferByTap(const PlayerBehavior& player) {
  // Last frame's prompts are all taken down first, and the doors still in reach put theirs up
  // again below.
  for (const Ref<DoorUnit>& door : std::exchange(choosedDoors, {}))
    if (door) door->ShowUi(false);
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me || player.inCar || (WalkWindow::instance && !WalkWindow::instance->object.IsActive())) return;
  if (InventoryUI::instance && InventoryUI::instance->IsOpen()) return;

  for (const Ref<DoorUnit>& door : actualDoorUnits) {
    // Reach is measured from the own player, sight on the next line from the targeted one.
    if (Distance(me->object.Position(), door->object.Position()) >= distanceToDoor) continue;
    if (!IsInSight(*door, player.object.Position(), distanceToDoor)) continue;
    choosedDoors.push_back(door);
    door->ShowUi(true);
    if (CheckMobileInput(*door) || CheckEditorInput(*door)) SwitchCurrentDoor(*door);
  }
}

bool DoorController::CheckMobileInput(const DoorUnit& door) const {
  return std::ranges::any_of(Input::Touches(), [&](const Touch& touch) {
    // Only the frame in which a touch begins counts, so a finger held down does not switch the
    // door again and again.
    return touch.phase == TouchPhase::Began && IsAt(door, touch.position);
  });
}

bool DoorController::CheckEditorInput(const DoorUnit& door) const {
  return Input::HasMouse() && Input::WentDown("Left Mouse") && IsAhead(door);
}

bool DoorController::IsAhead(const DoorUnit& door) const {
  const Vector2 screen{static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height())};
  return IsAt(door, screen / 2);
}

bool DoorController::IsAt(const DoorUnit& door, Vector2 pixel) const {
  const Ref<Camera> camera = Camera::Main();
  // The 100 is merely the length of the ray from the camera. How near the player must be is
  // checked by the callers.
  return camera && Physics::CastRay(camera->ScreenRay(pixel), 100, mask).collider == door.collider;
}

/// Who wants to go through as another one opens it does not mean to shut it.
void DoorController::SwitchCurrentDoor(const DoorUnit& door) {
  constexpr double timeToNotice = 0.4;
  // If a door turned at 10.0, a tap at 10.3 is dropped and one at 10.5 goes through. A door that
  // has not turned yet has turnedAt at minus infinity and passes.
  if (Clock::GameTime() < door.turnedAt + timeToNotice) return;
  if (BuffController::instance) BuffController::instance->CancelBuff();
  // Nothing turns here: the door swings when Update reads the property back.
  Room::Set(door.id, !door.isOpen);
}

void DoorController::SwitchCurrentDoor() {
  // With no door chosen, a click does nothing.
  if (choosedDoor) SwitchCurrentDoor(*choosedDoor);
}

void OpenDoorButton::Update() {
  TouchButtonDelayed::Update();
  // The wording follows the door's state here, so it changes once the door has begun to turn and
  // not at the click.
  const char* term = DoorController::instance->IsCurrentDoorOpen() ? "KeyPrompts/CloseDoor" : "KeyPrompts/OpenDoor";
  if (prompt->term != term) prompt->SetTerm(term);
}

void OpenDoorButton::SetClicked() { DoorController::instance->SwitchCurrentDoor(); }
