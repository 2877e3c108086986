/*
 * Chooses one track from a list of requests and turns a solid arrow towards it. Whatever changes
 * the list ends in OnUpdateTrack, unless its caller declines, and that picks the current track and
 * has UpdateTypeArrow fit the arrow's model. LateUpdate then runs down the time of the current
 * track, drops it when it is over or its object is lost, and otherwise turns the arrow.
 */
#include "hud/markers/TrackArrowController.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/picture/Camera.h"
#include "hud/Showing.h"
#include "match/GameController.h"

DESCRIBE_RECORD(InfoArrow) {
  FIELD(type);
  FIELD(objArrow).Required();
}

DESCRIBE(TrackArrowController, Component) { FIELD(arrows); }

thread_local Ref<TrackArrowController> TrackArrowController::instance;

void TrackArrowController::Wake() {
  instance = this;
  _arrowCam = object.FindBelow<Camera>(Among::All);
}

void TrackArrowController::Start() {
  SceneObject* camera = GameController::instance ? GameController::instance->cameraGame.Get() : nullptr;
  _objTrackCamera = SceneObject::Create("TrackArrow_Camera", camera);
}

void TrackArrowController::SetActivCamera(bool isEnabled) {
  if (_arrowCam) _arrowCam->SetEnabled(isEnabled);
}

void TrackArrowController::AddTrack(const InfoTrack& track, bool changeInfo) {
  const auto known = std::ranges::find(_allTrack, track.objTrack, &InfoTrack::objTrack);
  // The values are written into the shared track, so if it is the current one, `_curTrack` has
  // them as well, with the new time.
  if (changeInfo && known != _allTrack.end()) **known = track;
  else _allTrack.push_back(std::make_shared<InfoTrack>(track));
  OnUpdateTrack();
}

void TrackArrowController::DestroyAllTrackParent(const Ref<SceneObject>& fromObj, bool needUpdate) {
  std::erase_if(_allTrack, [&](const auto& track) { return track->fromObj == fromObj; });
  // Without the update, `_curTrack` still holds a removed track, and the arrow goes on following
  // it until the next choice.
  if (needUpdate) OnUpdateTrack();
}

void TrackArrowController::DestroyCurTrack() {
  std::erase(_allTrack, _curTrack);
  OnUpdateTrack();
}

void TrackArrowController::OnUpdateTrack() {
  // max_element gives the first of equals: with priorities 1, 3 and 3 the second entry is chosen.
  _curTrack = _allTrack.empty() ? nullptr : *std::ranges::max_element(_allTrack, {}, &InfoTrack::priority);
  if (_curTrack && _curTrack->unlimited) _allTrack = {_curTrack};
  UpdateTypeArrow();
}

void TrackArrowController::UpdateTypeArrow() {
  // An arrow of the right type is kept, so a change between two tracks of one type makes no new
  // copy.
  if (!_curTrack || !_curArrow || _curType != _curTrack->type) Destroy(std::exchange(_curArrow, nullptr));
  if (_curTrack && !_curArrow) {
    _curType = _curTrack->type;
    const auto example = std::ranges::find(arrows, _curType, &InfoArrow::type);
    if (example != arrows.end()) _curArrow = CopyBelow(*example->objArrow, object);
  }
  SetShown(_arrowCam, bool(_curArrow));  // a camera costs time even where it sees nothing
}

void TrackArrowController::LateUpdate() {
  if (!_curTrack) return;
  if (!_curTrack->unlimited) _curTrack->time -= Clock::FrameTime();
  // This has to be known before UpdateRotationArrow, which reads the object's position without
  // asking whether it exists.
  const bool isLost = _curTrack->trackTransform && !_curTrack->objTrack;
  if (isLost || (!_curTrack->unlimited && _curTrack->time <= 0)) DestroyCurTrack();
  else if (_curArrow) UpdateRotationArrow();
}

void TrackArrowController::UpdateRotationArrow() {
  Vector3 aim = _curTrack->trackTransform ? _curTrack->objTrack->Position() : _curTrack->positionTrack;
  // With both points at the camera's height the aim has no slope, so a target's height does not
  // tilt it.
  aim.y = _cashPosition.y = _objTrackCamera->Position().y;
  // In a frame of 0.02 seconds the point covers 1% of what is left, so the arrow swings over
  // gradually when the track changes.
  _cashPosition = Lerp(_cashPosition, aim, Clock::FrameTime() * 0.5f);
  _objTrackCamera->LookAt(_cashPosition);
  // The local rotation is relative to the game's camera above it, which makes the arrow answer to
  // the player's view.
  _curArrow->SetLocalRotation(_objTrackCamera->LocalRotation());
}
