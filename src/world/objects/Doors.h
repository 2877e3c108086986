#pragma once

#include <string>
#include <vector>

#include "controls/buttons/TouchButtonDelayed.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Vector.h"
#include "engine/physics/Layers.h"

class AudioClip;
class AudioSource;
class BoxCollider;
class LocalisedLabel;
class MixerGroup;
class PlayerBehavior;

/// A door that anybody may open. Whether it is open is a property of the room, which the DoorController reads.
class DoorUnit : public Component {
 public:
  Ref<SceneObject> pivot;                // the hinge
  Ref<BoxCollider> collider;             // of the leaf
  Ref<SceneObject> uiPivot;              // the prompt, within the leaf: players have to see this point
  Ref<SceneObject> openDoor, closeDoor;  // its two signs
  Ref<AudioSource> audioSource;          // without one it sounds as the controller says
  Ref<AudioClip> audioClipOpenDoor, audioClipCloseDoor;
  bool isOpen = false;
  bool _doorIsBlocked = false;  // it shows no prompt
  double turnedAt = -Infinity;  // in game time, here

  std::string id;

  /// Made of x and y alone: a level must not have two doors that agree in both.
  std::string GenerateId() const;
  /// Here only.
  void SwitchDoor(bool open);
  void ShowUi(bool show);

  void Wake() override { HidePrompt(); }
  void Start() override { StartRoutine(Register()); }

 private:
  Routine Register();
  void HidePrompt();
};

/// Keeps the doors around the player as the room has them, and offers him those within reach: by a button, or to be
/// tapped, as his options say.
class DoorController : public Component {
 public:
  /// None in levels without doors.
  static thread_local Ref<DoorController> instance;

  float syncDimension = 100;  // doors so far off along x or z are left as they are
  float distanceToShowDoorBtn = 4, distanceToDoor = 4;
  LayerMask mask = Layers::None;  // doors, and what hides them
  Ref<AudioClip> audioClipOpenDoor, audioClipCloseDoor;
  Ref<MixerGroup> mixerGroup;

  std::vector<Ref<DoorUnit>> listDoors;  // they enter themselves

  static void SwitchCurrentDoor(const DoorUnit& door);
  /// The one that the button stands for, if any.
  void SwitchCurrentDoor();
  bool IsCurrentDoorOpen() const { return choosedDoor && choosedDoor->isOpen; }

  void Wake() override { instance = this; }
  void Update() override;

 private:
  static Ref<PlayerBehavior> TargetedPlayer();
  static bool CheckIsNear(const DoorUnit& door, Vector3 position, float distance);
  void FindNearDoors(Vector3 place);
  bool IsInSight(const DoorUnit& door, Vector3 from, float reach) const;
  void OfferByButton(const PlayerBehavior& player);
  void OfferByTap(const PlayerBehavior& player);
  bool CheckMobileInput(const DoorUnit& door) const;
  /// A mouse that turns the view is no finger: it points through the middle of the screen.
  bool CheckEditorInput(const DoorUnit& door) const;
  bool IsAhead(const DoorUnit& door) const;
  bool IsAt(const DoorUnit& door, Vector2 pixel) const;

  std::vector<Ref<DoorUnit>> actualDoorUnits;
  Vector3 _searchedAt;
  std::size_t _searchedAmong = 0;
  Ref<DoorUnit> choosedDoor;                // by the button
  std::vector<Ref<DoorUnit>> choosedDoors;  // to be tapped
};

class OpenDoorButton : public TouchButtonDelayed {
 public:
  Ref<LocalisedLabel> prompt;  // for who plays with keys

  void Update() override;

 protected:
  void SetClicked() override;
};
