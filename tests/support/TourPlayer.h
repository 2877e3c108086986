#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "client/Profile.h"
#include "engine/input/Input.h"
#include "engine/picture/gpu/PictureWindow.h"
#include "foundation/TypeGame.h"
#include "support/OnScreen.h"

class Tour;

/// A player's device, and how the game is started on it.
struct TourStart {
  std::string name;                     // empty: Ada, Bob, Cleo, Dan …
  std::string scene;                    // as ./play --scene
  std::string room;                     // as ./play --room
  TypeGame mode = TypeGame::deathmath;  // as ./play --mode
  bool hasTools = false;                // as ./play --tools
  int width = 1280;
  int height = 720;
  std::string language = "en";
  bool isAtHome = false;  // in the local network of the others who are
  bool hasMouse = false;  // which the game may take for looking around; else he has only fingers and keys
  /// Writes his store before the first start, in a game of its own. It is given his name.
  std::function<void(const std::string&)> stored;
};

/// Somebody who plays in a tour. Whatever he does takes game time, and throws if it cannot be done in good time. Copies
/// are the same person.
class Player {
 public:
  using Condition = std::function<bool()>;
  static constexpr double patience = 30;  // seconds

  const std::string& Name() const { return _device->start.name; }

  // --- The usual ways (TourWays.cpp) ---
  /// From the start, through whatever is asked on the way.
  void GoToLobby();
  /// From the lobby, by the card of that mode.
  void ChooseMode(TypeGame mode);
  /// From the lobby, until he stands on the island, alone and offline.
  void GoIntoMatch();
  void WaitForSpawn();
  /// From the sky towards that place, steeply and with "W" held, which is fast. His parachute opens by itself.
  void Dive(Vector3 towards = {});
  /// The same, until he stands on the ground.
  void Land(Vector3 towards = {});

  // --- Looking ---
  /// Runs in his game and gives the answer. No other player may act in it, and no `Ref` may leave it.
  template <typename Function>
  auto Ask(Function function) const {
    decltype(function()) answer{};
    Read([&] { answer = function(); });
    return answer;
  }
  void Read(const std::function<void()>& look) const;
  bool Sees(const OnScreen& what) const;
  bool CanTap(const OnScreen& what) const;
  void WaitFor(const OnScreen& what, double limit = patience);
  /// The condition is asked in his game after each frame; `what` ends the sentence "He waits until …".
  void WaitUntil(const std::string& what, const Condition& condition, double limit = patience);
  /// Saves build/pictures/<tour>/<name>.png; with TOUR_SHAPES=1 one each for a phone, a tablet and a desktop. It costs
  /// as much as some thousand frames.
  void Picture(const std::string& name);
  std::string DescribeScreen() const;

  // --- Fingers. Each waits until the control is uncovered and stands still. Pixels count from the lower left. ---
  void Tap(const OnScreen& what);
  /// Says whether he could. Without a limit it takes no time to find that he cannot.
  bool TapIfOffered(const OnScreen& what, double limit = 0);
  void TapAt(Vector2 pixel);
  void HoldOn(const OnScreen& what, double seconds);
  /// A finger of its own stays on it while he does something else.
  void HoldOn(const OnScreen& what, const std::function<void()>& meanwhile);
  void Drag(const OnScreen& what, const OnScreen& onto);
  /// The same for what has to be held for a moment first.
  void Carry(const OnScreen& what, const OnScreen& onto, const std::function<void()>& beforeTheDrop = [] {});
  void DragBy(const OnScreen& what, Vector2 pixels, double seconds = 0.3);
  void DragAt(Vector2 pixel, Vector2 way, double seconds = 0.3);
  /// Drags the list that holds it until it can be tapped.
  void ScrollTo(const OnScreen& what);

  // --- Keys: "W", "Space", "Escape", "Left Mouse", "Right Mouse" … ---
  void Press(const std::string& key);
  void Hold(const std::string& key, double seconds);
  void KeyDown(const std::string& key);
  void KeyUp(const std::string& key);
  /// Into the field that was tapped; "\b" takes a character back and "\n" submits.
  void Type(const std::string& text);
  void MoveMouse(Vector2 pixels);

  // --- In a match (TourWalking.cpp) ---
  /// Of his character's feet.
  Vector3 Place() const;
  /// Whatever the height, and around what stands in his way.
  void WalkTo(Vector3 place, float within = 0.7f);
  /// To the nearest object of that name.
  void WalkTo(const char* object, float within = 1.5f);
  /// Brings the crosshair onto it.
  void TurnTo(Vector3 point);
  void TurnTo(const std::function<Vector3()>& movingPoint);
  /// Onto the other's character as this game shows it, so high above its feet.
  void TurnTo(const Player& other, float height = 1.1f);

  // --- The device ---
  /// No server can be reached. The room server is not told, and finds out by the silence.
  void CutLink();
  /// As a telephone does that leaves the reach of a wireless network.
  void ChangeAddress();
  void RestoreLink();
  void Quit();
  /// As a system short of memory does: nothing more is written.
  void Kill();
  /// With the same profile; a game that still runs is quit first. `Start()` may be changed before.
  void Restart();
  TourStart& Start() { return _device->start; }

 private:
  friend class Tour;
  struct Device {
    TourStart start;
    std::filesystem::path folder;
    std::optional<int> game;  // while it runs
    bool isOnline = true;
    bool isActing = false;  // the story goes on in his thread
    int heldFingers = 0;
    std::unique_ptr<Profile> profile;
    std::unique_ptr<PictureWindow> window;  // from the first picture on
  };
  class ViewFinger;

  Player(Tour& tour, Device& device) : _tour(&tour), _device(&device) {}

  /// Notes it in the diary and does it in his game.
  void Act(const std::string& what, const std::function<void()>& action);
  void PictureOnAllShapes(const std::string& name);
  // These run in his game.
  void OpenWindow(int width, int height);
  void SaveScreen(const std::string& name) const;
  void NextFrame();
  void Until(const std::string& what, const Condition& condition, double limit = patience);
  Vector2 Reach(const OnScreen& what);
  void Touch(TouchPhase phase, Vector2 pixel);
  void Stroke(Vector2 from, Vector2 way, double seconds);
  /// The finger stays down.
  void Move(Vector2 from, Vector2 way, double seconds, double rest = 0);

  Tour* _tour;
  Device* _device;
};
