/*
 * Turns what a player does into input for his own game, and waits until the game answers. Code
 * that looks into the game or feeds it goes through Read, which marks the device as acting; Act
 * also notes the deed in the tour's diary. Until lets frames pass while a condition is false, and
 * the waits and Reach are built on it. A gesture gets its pixel from Reach or from the caller, and
 * Touch feeds its phases one frame at a time. Copies of a player share one Device, and with it the
 * count of held fingers.
 */
#include "support/TourPlayer.h"

#include "client/DirectMatch.h"
#include "engine/core/Scenes.h"
#include "engine/device/Keyboard.h"
#include "engine/device/Screen.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/layout/ScrollView.h"
#include "engine/widgets/touch/Touchables.h"
#include "support/Tour.h"

namespace {

constexpr float still = 3;  // pixels in a frame; a button may throb

std::string Quoted(const std::string& text) { return '"' + text + '"'; }
std::string PixelText(Vector2 pixel) { return Join(Rounded(pixel.x), " ", Rounded(pixel.y)); }

// Layers may be drawn by different cameras, so the pixel comes from the one that draws this
// object.
Vector2 PixelOf(const SceneObject& object, Vector3 point) {
  const Vector3 pixel = Camera::Drawing(object.Layer())->WorldToScreen(point);
  return {pixel.x, pixel.y};
}

}  // namespace

void Player::Read(const std::function<void()>& look) const {
  if (!_device->game) throw std::logic_error("The game of " + Name() + " does not run");
  // Reads nest, for instance an Ask within an Act, so the earlier value is put back instead of
  // plain false.
  const bool wasActing = std::exchange(_device->isActing, true);
  // A shared pointer calls its deleter even for null, so the mark is restored on each way out,
  // exceptions included.
  const std::shared_ptr<void> afterwards(nullptr, [&](void*) { _device->isActing = wasActing; });
  _tour->_rooms.In(*_device->game, look);
}

void Player::Act(const std::string& what, const std::function<void()>& action) {
  // Noted before it is done, so after a failure the diary ends with the deed that failed.
  _tour->Note(Name() + " " + what);
  Read(action);
}

void Player::NextFrame() { _tour->Step(_tour->frameSeconds); }

void Player::Until(const std::string& what, const Condition& condition, double limit) {
  // The condition comes before the clock: one that already holds costs no frame, and one that
  // comes true in the last frame still counts. From time 100 with a limit of 30, the first vain
  // check after 130 throws.
  for (const double end = _tour->Time() + limit; !condition(); NextFrame())
    if (_tour->Time() > end) throw std::runtime_error(Join(Name(), " has waited ", limit, " s in vain until ", what));
}

// --- Looking ---

bool Player::Sees(const OnScreen& what) const {
  return Ask([&] { return what.IsShown(); });
}

bool Player::CanTap(const OnScreen& what) const {
  return Ask([&] { return what.Point().has_value(); });
}

void Player::WaitFor(const OnScreen& what, double limit) {
  WaitUntil(Quoted(what.name) + " is shown", [&] { return what.IsShown(); }, limit);
}

void Player::WaitUntil(const std::string& what, const Condition& condition, double limit) {
  Act("waits until " + what, [&] { Until(what, condition, limit); });
}

void Player::Picture(const std::string& name) {
  if (std::getenv("TOUR_SHAPES")) return PictureOnAllShapes(name);
  Read([&] {
    OpenWindow(Screen::Width(), Screen::Height());
    SaveScreen(name);
  });
}

void Player::PictureOnAllShapes(const std::string& name) {
  const auto turnInto = [&](int width, int height) {
    Screen::SetSize(width, height);
    for (int frame = 0; frame < 2; ++frame) NextFrame();  // anchors follow, then what follows them
  };
  Act("is pictured on other devices", [&] {
    // Wide enough for the phone's 1600 and high enough for the tablet's 768, since the window is
    // opened just once.
    OpenWindow(1600, 768);
    for (const auto& [shape, width, height] :
         {std::tuple("phone", 1600, 720), {"tablet", 1024, 768}, {"desktop", 1280, 720}}) {
      turnInto(width, height);
      SaveScreen(Join(name, "-", shape));
    }
    // Later gestures count in pixels of the usual screen, so its size has to come back.
    turnInto(_device->start.width, _device->start.height);
  });
}

void Player::OpenWindow(int width, int height) {
  // A second call keeps the first window, whatever size it asks for.
  if (_device->window) return;
  _device->window = PictureWindow::Offscreen(width, height);
  _device->window->drawsEveryFrame = false;
}

void Player::SaveScreen(const std::string& name) const {
  _device->window->SaveScreenshot(_tour->_pictures / (name + ".png"));
}

std::string Player::DescribeScreen() const {
  return Ask([&] {
    std::string text = Join(Name(), " is in the scene ", Quoted(Scenes::Active()), "\n  can touch:");
    for (const Touchable& touchable : FindTouchables())
      text += " " + Quoted(touchable.object->name) + (touchable.text.empty() ? "" : " (" + touchable.text + ")");
    text += "\n  reads:";
    for (const std::string& shown : OnScreen::Texts()) text += " " + Quoted(shown);
    return text;
  });
}

// --- Fingers ---

Vector2 Player::Reach(const OnScreen& what) {
  std::optional<Vector2> point;
  Until(Quoted(what.name) + " can be touched", [&] {
    // Two looks in a row must find the control less than three pixels apart. Of the positions 100,
    // 140 and 141 the third is taken. If it is covered in between, the comparison starts over, and
    // at least one frame passes in any case.
    const std::optional<Vector2> before = std::exchange(point, what.Point());
    return before && point && Distance(*before, *point) < still;
  });
  return *point;
}

void Player::Touch(TouchPhase phase, Vector2 pixel) {
  if (_device->start.hasMouse) Input::FeedWay(InputWay::Keys);  // its button
  // The count of held fingers is the number of the next free one: while finger 0 stays on a
  // control, other gestures use finger 1.
  Input::FeedTouch(_device->heldFingers, phase, pixel);
  // Each phase gets a frame of its own, so that the game sees a finger come down before it is
  // lifted.
  NextFrame();
}

void Player::Stroke(Vector2 from, Vector2 way, double seconds) {
  Move(from, way, seconds);
  Touch(TouchPhase::Ended, from + way);
}

void Player::Move(Vector2 from, Vector2 way, double seconds, double rest) {
  Touch(TouchPhase::Began, from);
  for (; rest > 0; rest -= _tour->frameSeconds) NextFrame();
  // Half a second in frames of 0.1 makes five moves, each a fifth of the way, and the last lands
  // exactly on the end. With no seconds there is no move at all, which makes a stroke a tap.
  const int frames = RoundedUp(seconds / _tour->frameSeconds);
  for (int frame = 1; frame <= frames; ++frame) Touch(TouchPhase::Moved, from + way * (1.0f * frame / frames));
}

void Player::Tap(const OnScreen& what) {
  Act("taps " + Quoted(what.name), [&] { Stroke(Reach(what), {}, 0); });
}

bool Player::TapIfOffered(const OnScreen& what, double limit) {
  return Ask([&] {
    const double end = _tour->Time() + limit;
    // With no limit and nothing to tap, the loop is not entered and no frame passes. If there is
    // something, it still gets one frame to prove that it stands still.
    for (std::optional<Vector2> point = what.Point(); point || _tour->Time() < end;) {
      NextFrame();
      const std::optional<Vector2> before = std::exchange(point, what.Point());
      if (before && point && Distance(*before, *point) < still) {
        Act("taps " + Quoted(what.name), [&] { Stroke(*point, {}, 0); });
        return true;
      }
      if (_tour->Time() >= end) break;
    }
    return false;
  });
}

void Player::TapAt(Vector2 pixel) {
  Act("taps at " + PixelText(pixel), [&] { Stroke(pixel, {}, 0); });
}

void Player::HoldOn(const OnScreen& what, double seconds) {
  HoldOn(what, [&] { _tour->Wait(seconds); });
}

// What happens meanwhile runs outside of Act, so that other players can act too while the finger
// is down.
void Player::HoldOn(const OnScreen& what, const std::function<void()>& meanwhile) {
  Vector2 point;
  Act("holds " + Quoted(what.name), [&] { Touch(TouchPhase::Began, point = Reach(what)); });
  // Raised only after the finger is down and lowered before it is lifted, so that both phases go
  // to the same finger while the gestures in between use the next one.
  ++_device->heldFingers;
  meanwhile();
  --_device->heldFingers;
  Act("lets go of " + Quoted(what.name), [&] { Touch(TouchPhase::Ended, point); });
}

void Player::Drag(const OnScreen& what, const OnScreen& onto) {
  Act("drags " + Quoted(what.name) + " onto " + Quoted(onto.name), [&] {
    const Vector2 from = Reach(what);
    Stroke(from, Reach(onto) - from, 0.5);
  });
}

void Player::Carry(const OnScreen& what, const OnScreen& onto, const std::function<void()>& beforeTheDrop) {
  Vector2 end;
  Act("carries " + Quoted(what.name) + " onto " + Quoted(onto.name), [&] {
    const Vector2 from = Reach(what);
    // Kept outside of the first act, because the finger has to be lifted where it came to rest.
    end = Reach(onto);
    // The finger rests for 0.4 seconds before it moves, which is what sets this apart from Drag.
    Move(from, end - from, 0.3, 0.4);
  });
  ++_device->heldFingers;
  beforeTheDrop();
  --_device->heldFingers;
  Act("drops " + Quoted(what.name), [&] { Touch(TouchPhase::Ended, end); });
}

void Player::DragBy(const OnScreen& what, Vector2 pixels, double seconds) {
  Act("drags " + Quoted(what.name) + " by " + PixelText(pixels), [&] { Stroke(Reach(what), pixels, seconds); });
}

void Player::DragAt(Vector2 pixel, Vector2 way, double seconds) {
  Act("drags from " + PixelText(pixel) + " by " + PixelText(way), [&] { Stroke(pixel, way, seconds); });
}

void Player::ScrollTo(const OnScreen& what) {
  Act("scrolls to " + Quoted(what.name), [&] {
    constexpr int settling = 10;  // frames: a row of cards may still turn to another one
    int framesInSight = 0;
    Until(Quoted(what.name) + " comes into sight", [&] {
      // It has to be tappable at eleven looks in a row; a single miss starts the count anew.
      if (what.Point()) return ++framesInSight > settling;
      framesInSight = 0;
      for (const Ref<SceneObject>& control : what.Controls())
        if (const Ref<ScrollView> list = control->FindAbove<ScrollView>()) {
          const Vector2 middle = PixelOf(*control, list->WorldCenter());
          const Vector2 way = middle - PixelOf(*control, control->Position());
          // The finger starts in the middle of the list and pulls the control towards it, along
          // the axes in which the list moves and by 150 pixels at most. A control 400 pixels below
          // the middle calls for an upward pull of 400, so this stroke makes 150 of them and the
          // next look measures the rest.
          Stroke(middle, MoveToward(Vector2{}, {list->movesX ? way.x : 0, list->movesY ? way.y : 0}, 150.0f), 0.4);
          break;
        }
      return false;
    });
  });
}

// --- Keys ---

void Player::Press(const std::string& key) { Hold(key, 0.1); }

void Player::Hold(const std::string& key, double seconds) {
  Act(Join("holds the key ", key, " for ", seconds, " s"), [&] {
    Input::FeedKey(key, true);
    _tour->Wait(seconds);
    Input::FeedKey(key, false);
    _tour->Wait(2 * _tour->frameSeconds);  // the finger of a key is a frame behind it
  });
}

void Player::KeyDown(const std::string& key) {
  // No frame passes here: the game notices the key with whatever lets time go on next.
  Act("holds the key " + key, [&] { Input::FeedKey(key, true); });
}

void Player::KeyUp(const std::string& key) {
  Act("lets go of the key " + key, [&] { Input::FeedKey(key, false); });
}

void Player::Type(const std::string& text) {
  Act("types " + Quoted(text), [&] {
    // The text goes to the keyboard and not to a field, so a field has to be tapped first; without
    // one this throws after the usual patience.
    Until("the keyboard opens", Keyboard::IsOpen);
    Keyboard::Feed(text);
    NextFrame();
  });
}

void Player::MoveMouse(Vector2 pixels) {
  Act("moves the mouse by " + PixelText(pixels), [&] {
    Input::FeedMouseMovement(pixels);
    NextFrame();
  });
}

// --- The device ---

void Player::ChangeAddress() {
  Act("changes the network", [&] { _tour->_rooms.ChangeAddress(*_device->game); });
}

void Player::CutLink() {
  // One expression stores the state in the device and hands it on, so that the two cannot differ.
  Act("loses the link", [&] { _tour->_rooms.SetOnline(*_device->game, _device->isOnline = false); });
}

void Player::RestoreLink() {
  Act("has a link again", [&] { _tour->_rooms.SetOnline(*_device->game, _device->isOnline = true); });
}

void Player::Quit() {
  _tour->Note(Name() + " quits");
  // Called from outside of his game, not through Act, since it ends the very game that Act would
  // run in.
  _tour->Close(*_device, false);
}

void Player::Kill() {
  _tour->Note("The game of " + Name() + " is killed");
  _tour->Close(*_device, true);
}

void Player::Restart() {
  // After Kill or Quit no game is left to end, so this serves for those cases too.
  if (_device->game) Quit();
  _tour->Note(Name() + " starts the game");
  _tour->Launch(*_device);
  const TourStart& start = _device->start;
  // He waits for his character only if the start leads into a match: by a room, or by a scene that
  // is a map. The second is asked in the new game, so it has to come after the launch.
  if (!start.room.empty() || (!start.scene.empty() && Ask([&] { return DirectMatch::IsMap(start.scene); })))
    WaitForSpawn();
}
