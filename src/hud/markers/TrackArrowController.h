#pragma once

#include <memory>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"
#include "engine/text/Enums.h"

class Camera;

NAMED_ENUM(TypeArrow, mob = 0, sector = 1, car = 2);

struct InfoArrow {
  TypeArrow type{};
  Ref<SceneObject> objArrow;
};

/// A wish for the arrow to point somewhere.
struct InfoTrack {
  Ref<SceneObject> fromObj{};   // who asks
  Ref<SceneObject> objTrack{};  // what it is about
  Vector3 positionTrack{};
  bool unlimited = false;  // once it is chosen, all others are dropped
  float time = 0;          // runs only while it is chosen
  TypeArrow type{};
  int priority = 0;             // the highest is chosen, the earliest among equals
  bool trackTransform = false;  // follows the object instead of the position
};

/// A solid arrow on the HUD, with a camera of its own, that points at the most urgent of what it is asked to.
class TrackArrowController : public Component {
 public:
  static thread_local Ref<TrackArrowController> instance;

  std::vector<InfoArrow> arrows;

  /// With `changeInfo` it takes the place of one for the same object.
  void AddTrack(const InfoTrack& track, bool changeInfo);
  void DestroyAllTrackParent(const Ref<SceneObject>& fromObj, bool needUpdate);
  void DestroyCurTrack();
  void OnUpdateTrack();
  const InfoTrack* curTrack() const { return _curTrack.get(); }
  void SetActivCamera(bool isEnabled);

  void Wake() override;
  void Start() override;
  void LateUpdate() override;

 private:
  void UpdateTypeArrow();
  void UpdateRotationArrow();

  std::vector<std::shared_ptr<InfoTrack>> _allTrack;
  std::shared_ptr<InfoTrack> _curTrack;
  Ref<SceneObject> _curArrow;
  TypeArrow _curType{};
  Ref<SceneObject> _objTrackCamera;  // below the game's camera; looks where the arrow shall point
  Vector3 _cashPosition;
  Ref<Camera> _arrowCam;
};
