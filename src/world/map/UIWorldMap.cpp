/*
 * Turns touches, the wheel and button clicks into changes of the large map. Zooming goes through
 * MapWindow, which converts between fractions and the view's zoom, so its instance must exist by
 * then. A tap toggles one marker that is copied once and then reused, and passes the change on to
 * the pointers and the party. New icons are rationed by frame.
 */
#include "world/map/UIWorldMap.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/widgets/controls/Slider.h"
#include "engine/widgets/map/MapItem.h"
#include "engine/widgets/touch/Finger.h"
#include "foundation/CityScene.h"
#include "foundation/MapTypes.h"
#include "hud/markers/PointerController.h"
#include "hud/windows/GameTopWindow.h"
#include "hud/windows/WindowManager.h"
#include "match/GameController.h"
#include "net/properties/NetPlayerProps.h"
#include "social/party/PartyManager.h"
#include "world/map/MapWindow.h"

DESCRIBE(UIWorldMap, WorldMapView) {
  FIELD(marker).Required();
  OPERATION(OnClick);
  OPERATION(OnWheel);
}
DESCRIBE(butShowWorldMap, Component) {
  FIELD(keyCap).Required();
  OPERATION(OnClick);
}
DESCRIBE(butCloseWorldMap, Component) { OPERATION(OnClick); }
DESCRIBE(butWorldMapReturnPosition, Component) { OPERATION(OnClick); }
DESCRIBE(butZoomInWorldMap, Component) { OPERATION(OnClick); }
DESCRIBE(butZoomOutWorldMap, Component) { OPERATION(OnClick); }
DESCRIBE(butShowHideInfoMap, Component) {
  FIELD(sprInfo).Required();
  OPERATION(OnClick);
}
DESCRIBE(sliderWorldMapChangeVal, Component) { OPERATION(changeValue); }

thread_local Ref<UIWorldMap> UIWorldMap::instance;

void UIWorldMap::ZoomMap() {
  constexpr float zoomForAPixel = 0.002f;
  // Cleared only with no finger left: lifting one of two must not let the other count as a tap.
  if (Input::Touches().empty()) _isPinched = false;
  if (Input::Touches().size() != 2) return;
  const Touch &a = Input::Touches()[0], &b = Input::Touches()[1];
  const Vector2 apart = a.position - b.position;
  // Taking back each finger's movement gives the distance one frame earlier. With a at 400 after
  // moving 30, and b at 100 after moving -20, they are 300 apart and were 250, so spread is 50 and
  // the zoom fraction grows by 0.1.
  const float spread = apart.Length() - (apart - a.movement + b.movement).Length();
  // Two resting fingers are no pinch yet.
  if (std::abs(spread) <= 0.01f) return;
  _isPinched = true;
  MapWindow& window = *MapWindow::instance;
  window.setZoomWorldMap(window.GetZoomWorldMap() + spread * zoomForAPixel);
  // The slider has to follow, or the next step of a button would leave it at odds with the pinch.
  window.sliderZoomWorldMap->SetValue(window.GetZoomWorldMap());
}

void UIWorldMap::OnWheel(int32_t notches) {
  // Only the sign counts: several notches at once make one step.
  if (notches > 0) MapWindow::instance->zoomWorldMapIn();
  else MapWindow::instance->zoomWorldMapOut();
}

void UIWorldMap::OnClick() {
  if (_isPinched) return;  // by the finger that rested
  const Vector3 place = MapToWorld(Finger::Current().PlaceIn(*iconRoot));
  // Read before the copy is made below, since a missing marker also means that this tap shows one.
  const bool isShown = !_CurMarker || !_CurMarker->object.IsActiveSelf();
  if (!_CurMarker) {
    _CurMarker = Copy(*marker);
    _CurMarker->object.name = "Marker";
  }
  if (isShown) {
    const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
    _CurMarker->object.SetPosition(place);
    // A partyId of -1 stands for no party, and the marker is then white.
    _CurMarker->color = me && me->props->partyId != -1 ? me->partyColor : Color{1, 1, 1, 1};
    _CurMarker->hasCustomColor = true;
    _CurMarker->type = MapTypes::Marker;
  }
  _CurMarker->object.SetActive(isShown);
  if (const Ref<PointerController>& pointers = PointerController::instance) {
    if (isShown) pointers->AddPointer(_CurMarker->object, {.color = _CurMarker->color});
    else pointers->RemovePointer(_CurMarker->object);
  }
  // When the marker is taken away, place is where the second tap fell, not where the marker stood.
  if (PartyManager::instance) PartyManager::instance->SetMapMarker(place, isShown);
}

/// One new icon in a frame, so that the map opens without a hitch.
MapIcon* UIWorldMap::GetEntry(MapItem& item) {
  // The exchange notes this frame and returns the one noted before. If 97 was noted, the first new
  // icon in frame 100 passes and the second finds 100 and gets none. Icons that exist already skip
  // the exchange and do not use up the frame's turn.
  if (NeedsNewIcon(item) && std::exchange(createdFrameNumber, Clock::FrameNumber()) == Clock::FrameNumber())
    return nullptr;
  return WorldMapView::GetEntry(item);
}

// --- Its buttons ---

void butShowWorldMap::Start() {
  const bool isCity = Scenes::Active() == cityScene || Scenes::Active() == "Level1_Offline";
  // MapWindow::ShowWorldMap itself refuses only two modes. In the others outside this list, the
  // disabled collider is what keeps a tap from opening the map.
  if (isCity || GameController::IsPlaying(GameTypes::Royale)) return;
  object.Find<Collider>()->SetEnabled(false);
  Destroy(*keyCap);
}

void butShowWorldMap::OnClick() { MapWindow::instance->ShowWorldMap(); }

void butCloseWorldMap::OnClick() { WindowManager::instance->ShowWindow<GameTopWindow>(true); }
void butWorldMapReturnPosition::OnClick() { MapWindow::instance->returnPositionWorldMap(); }
void butZoomInWorldMap::OnClick() { MapWindow::instance->zoomWorldMapIn(); }
void butZoomOutWorldMap::OnClick() { MapWindow::instance->zoomWorldMapOut(); }

// The slider and setZoomWorldMap share the scale of 0 to 1, so the value needs no conversion.
void sliderWorldMapChangeVal::changeValue() { MapWindow::instance->setZoomWorldMap(object.Find<Slider>()->Value()); }
