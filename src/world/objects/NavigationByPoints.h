#pragma once

#include <map>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/maths/Vector.h"

// Platforms whose place follows from the clock that all players share, so that nothing is sent for them.

class Navigation {
 public:
  /// Runs from 0 to `iBaseValue` once in every `iDuringTime` seconds.
  static float GetValue(bool isOnline, float iDuringTime, float iBaseValue, float iStartTime);
};

/// Knows the platforms of a level by their keys.
class SelfMovingObjectManager : public Component {
 public:
  /// None in levels without any.
  static thread_local Ref<SelfMovingObjectManager> instance;

  /// The first one keeps a key.
  void Add(int key, SceneObject& mover);
  /// Throws for an unknown key.
  SceneObject& Get(int key) const { return *platform.at(key); }

  void Wake() override { instance = this; }

 private:
  std::map<int, Ref<SceneObject>> platform;
};

/// Base of them. Far from the player it moves only now and then.
class NavigationByPoints : public Component {
 public:
  int key = 0;

  /// The local position so many seconds into a cycle.
  virtual Vector3 CalcPositiion(float value);

  void Start() override;
  void Update() override;

 protected:
  /// Seconds into the present cycle.
  float TimeInCycle() const;

  float _moveTime = 0;  // of a cycle

 private:
  float waitTime = 0;
};

/// There and back, with a wait at each end.
class NavigationByTwoPoints : public NavigationByPoints {
 public:
  int moveTime = 0;    // of all that
  Vector3 moveVector;  // from its parent's origin to the far end
  float timeWait = 5;

  Vector3 CalcPositiion(float value) override;
  /// Seconds since it has last come to that end.
  float SinceArrival(bool atFarEnd) const;

  void Start() override;
};

struct NavigationPath {
  Vector3 point;
  float speed = 0;      // from here to the next
  float timeWait = 0;   // here
  float timeRoute = 0;  // of its arrival, within the cycle; not authored
};

/// Goes before a platform.
struct Deer {
  float shift = 0;  // metres ahead
  Ref<SceneObject> tr;
  Vector3 lookPosition;
};

/// Round a smooth loop, with stops. It is not there in team matches.
class NavigationBySeveralPoints : public NavigationByPoints {
 public:
  static constexpr int INTERTP_POINT_COUNT = 20;  // from one point to the next
  static constexpr float TIME_MESSAGE_STAY = 10;

  std::vector<NavigationPath> path;
  Ref<SceneObject> parent;  // the points count from its place
  std::vector<Deer> deersShift;

  Event<bool> OnStayPointNear;  // a stop is coming, or lies behind

  float CycleTime() const { return _moveTime; }
  Vector3 CalcPositiion(float value) override;

  void Wake() override;
  void Update() override;

 private:
  void SampleLoop();
  std::size_t SegmentAt(float time) const;
  Vector3 PlaceOn(std::size_t segment, float time) const;
  bool IsStopNear(float time) const;
  void Lead(Deer& deer, std::size_t segment, float time) const;

  std::vector<NavigationPath> interPath;
  Vector3 lookPosition;
  bool isStayPointNear = false;
};
