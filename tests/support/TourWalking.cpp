// How a player of a tour gets about in a match: with the keys, and with a finger on the view.

#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "controls/sticks/CameraZone.h"
#include "engine/core/Scenes.h"
#include "engine/device/Screen.h"
#include "engine/picture/Camera.h"
#include "match/GameController.h"
#include "support/Tour.h"
#include "support/WayAround.h"

namespace {

Vector3 OwnPlace() { return PlayerBehavior::MyPlayer()->object.Position(); }
Vector3 LevelWayTo(Vector3 place) { return ProjectOnPlane(place - OwnPlace(), Vector3::Up); }
std::string PlaceText(Vector3 place) { return Join(Rounded(place.x), " ", Rounded(place.y), " ", Rounded(place.z)); }

// Searches depth first and adds every match. An inactive object is skipped with all its children,
// so he is not sent to something switched off.
void CollectPlaces(SceneObject& object, std::string_view name, std::vector<Vector3>& places) {
  if (!object.IsActive()) return;
  if (object.name == name) places.push_back(object.Position());
  for (int i = 0; i < object.ChildCount(); ++i) CollectPlaces(object.Child(i), name, places);
}

/// Degrees to the right and upward.
Vector2 Bearing(Vector3 way) {
  // Zero is along z and 90 along x: {1, 0, 0} gives 90 and 0, {0, 1, 1} gives 0 and 45.
  return {Degrees(std::atan2(way.x, way.z)), Degrees(std::atan2(way.y, std::hypot(way.x, way.z)))};
}

// The yaw goes the short way round, from 350 to 10 by 20 degrees. The pitch stays between -90 and
// 90 and needs no such care.
Vector2 TurnBetween(Vector2 from, Vector2 to) { return {DeltaAngle(from.x, to.x), to.y - from.y}; }
Vector2 ViewBearing() { return Bearing(Camera::Main()->object.Forward()); }

}  // namespace

/// Lies on the view as long as it lives, unless the mouse does that.
class Player::ViewFinger {
 public:
  // The count of fingers already held serves as the number of this one, so it does not clash with
  // them.
  explicit ViewFinger(Player& player) : _finger(player._device->heldFingers) {
    if (Input::HasMouse()) return;
    _pixel = player.Reach(OnScreen("the view", [] { return Ref(Scenes::Find<CameraZone>()->object); }));
    player.Touch(TouchPhase::Began, *_pixel);
  }
  ~ViewFinger() {
    // Being in the destructor, this lifts the finger also when a wait throws.
    if (_pixel) Input::FeedTouch(_finger, TouchPhase::Ended, *_pixel);
  }

  /// One frame's move. Gives the degrees that are left, counting those that a dragged view will still glide. A camera
  /// that swings around the character follows what is close: `lever` says how much more it has to turn.
  float Steer(Vector2 bearing, float lever = 1) {
    constexpr float share = 0.3f, countsPerPoint = 12500 / 30.0f;  // for a degree
    const float glidingFrames = _pixel ? 2 : 0;
    const Vector2 now = ViewBearing(), left = TurnBetween(now, bearing);
    // What the last frame turned is taken as the speed of the glide. With 10 degrees left and 1.5
    // just turned, a finger counts on 3 more and drags for 0.3 * (10 - 3) = 2.1 degrees; the
    // result is 10 + 3 = 13.
    const Vector2 glide = TurnBetween(std::exchange(_last, now), now) * glidingFrames;
    // Dividing by the sensitivity makes a degree a degree, whatever the player's settings say.
    const float pixelsPerDegree =
        (_pixel ? Screen::Width() / 30.0f : countsPerPoint) / TPSCamera::instance->sensitivityX;
    const Vector2 move = (left * lever - glide) * (share * pixelsPerDegree);
    if (_pixel) Input::FeedTouch(_finger, TouchPhase::Moved, *_pixel += move);
    else Input::FeedMouseMovement(move);
    // The glide is added, so that a view that sweeps across its target does not pass for one at
    // rest on it.
    return left.Length() + glide.Length();
  }

 private:
  int _finger;
  std::optional<Vector2> _pixel;
  Vector2 _last = ViewBearing();
};

Vector3 Player::Place() const { return Ask(OwnPlace); }

// Each frame he turns the view to the next corner of the way and holds W while he roughly faces
// it. When he gets stuck he sidesteps and looks for a new way from there.
void Player::WalkTo(Vector3 place, float within) {
  constexpr float lookingDown = -10, ahead = 25;  // degrees
  constexpr float atCorner = 0.3f;                // metres
  constexpr double slowest = 1, look = 0.6;       // metres a second; seconds between two looks at the progress
  Act("walks to " + PlaceText(place), [&] {
    ViewFinger finger(*this);
    std::vector<Vector3> way = WayAround(OwnPlace(), place, within);
    const bool isSeen = !way.empty();  // else he tries it straight on
    Vector3 lastPlace = OwnPlace();
    double metres = 0, nextLook = _tour->Time() + look;
    // Adds up the legs of the way, as the time allowed below depends on its whole length and not
    // on the distance as the crow flies.
    for (Vector3 last = lastPlace; const Vector3 corner : way) metres += Distance(std::exchange(last, corner), corner);
    const auto walk = [&] {
      // Without a way the level distance alone decides, since IsAt might also ask for a clear view
      // of the goal.
      if (isSeen ? IsAt(OwnPlace(), place, within) : LevelWayTo(place).Length() <= within) return true;
      if (!way.empty() && LevelWayTo(way.front()).Length() <= atCorner) way.erase(way.begin());
      const float yaw = Bearing(LevelWayTo(way.empty() ? place : way.front())).x;
      finger.Steer({yaw, lookingDown});
      if (_tour->Time() > nextLook) {
        nextLook += look;
        // Less than 0.3 metres in 0.6 seconds counts as stuck, but only with W held: standing
        // still to turn is no reason to sidestep. The next look lets go of D again, because W is
        // up by then.
        const bool isSlow = Distance(std::exchange(lastPlace, OwnPlace()), OwnPlace()) < slowest * look / 2;
        Input::FeedKey("D", isSlow && Input::IsHeld("W"));
        if (Input::IsHeld("D")) way = WayAround(OwnPlace(), place, within);
      }
      // More than 25 degrees off he turns on the spot, or he would run in an arc into what stands
      // beside the way.
      Input::FeedKey("W", std::abs(DeltaAngle(ViewBearing().x, yaw)) < ahead && !Input::IsHeld("D"));
      return false;
    };
    // Allows a second for each metre on top of the usual patience, by the longer of the two
    // distances, as without a way the sum is 0.
    Until("the character is at " + PlaceText(place), walk,
          patience + std::max<double>(metres, LevelWayTo(place).Length()) / slowest);
    // Nothing else lets go of these keys, and he would run on past the place.
    for (const char* key : {"W", "D"}) Input::FeedKey(key, false);
  });
  _tour->Wait(0.2);
}

void Player::WalkTo(const char* object, float within) {
  const auto nearest = [&] {
    std::vector<Vector3> places;
    // Names may occur more than once, so all matches are gathered and the one nearest to him wins.
    for (const Ref<SceneObject>& root : Scenes::Roots()) CollectPlaces(*root, object, places);
    if (places.empty()) throw std::runtime_error(Name() + " finds no \"" + object + "\" to walk to");
    return std::ranges::min(places, {}, [](Vector3 place) { return Distance(place, OwnPlace()); });
  };
  WalkTo(Ask(nearest), within);
}

void Player::TurnTo(Vector3 point) {
  TurnTo([=] { return point; });
}

void Player::TurnTo(const std::function<Vector3()>& movingPoint) {
  constexpr float onIt = 0.3f, mostLever = 4;  // degrees; times
  Act("turns to " + PlaceText(Ask(movingPoint)), [&] {
    ViewFinger finger(*this);
    // Dying in the middle of the turn ends it without an error, while somebody who was dead from
    // the start still has to reach his target.
    const bool wasDead = PlayerBehavior::MyPlayer()->isDead();
    Until("the crosshair is on its target", [&] {
      if (PlayerBehavior::MyPlayer()->isDead() && !wasDead) return true;  // which takes the view from his finger
      const Vector3 point = movingPoint(), way = point - Camera::Main()->object.Position();
      // The camera stands apart from the character it swings around, so a close target shifts as
      // it turns. With 5 metres from camera to point and 2 from character to point the lever is
      // 2.5; far away it nears 1.
      const float lever = std::clamp(way.Length() / Distance(point, OwnPlace()), 1.f, mostLever);
      return finger.Steer(Bearing(way), lever) < onIt;
    });
  });
  _tour->Wait(_tour->frameSeconds);
}

void Player::TurnTo(const Player& other, float height) {
  // The id is asked of the other's game and then looked up in this player's own, where the other
  // is a different object.
  const int view = other.Ask([] { return PlayerBehavior::MyPlayer()->viewId(); });
  const auto character = [=] { return GameController::instance->FindPlayerViewId(view); };
  WaitUntil(other.Name() + " is there", [&] { return bool(character()); });
  TurnTo([&] { return character()->object.Position() + Vector3::Up * height; });
}
