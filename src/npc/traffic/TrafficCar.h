#pragma once

#include <optional>
#include <vector>

#include "engine/core/Component.h"
#include "engine/network/StateStream.h"
#include "npc/traffic/Traffic.h"

class CarBehavior;
class Collider;
class Mesh;
class OnlineWheel;
class StreetDriver;

/// A parked car that one of the street's people drives about, until a player takes it or hurts it. The game that owns
/// the car moves it along its lane; the others are told that somebody sits at the wheel.
class TrafficCar : public Component, public Streamed {
 public:
  Ref<StreetDriver> driver;  // a template
  Ref<Mesh> outfit;          // his
  Ref<SceneObject> bumper;   // runs people over; off while he drives
  float speed = 9, speedInTurns = 4.5f;

  void Wake() override;
  void Update() override;
  void LateUpdate() override;
  bool HasNews() override { return _isDriven != _toldDriven; }
  void WriteState(StateWriter& state) override;
  void ReadState(StateReader& state) override { _isDriven = state.Read<bool>(); }

  bool IsMine() const;
  bool IsDriven() const { return _isDriven; }
  /// At its place out of sight, whole and empty.
  bool IsWaiting() const;
  /// For long, behind something.
  bool IsStuck() const;
  void DriveFrom(Vector3 place, const TrafficWay& way);
  /// To its place out of sight, with its driver.
  void GoHome();
  /// Who is near hears of it whenever its owner speaks, all others sometimes. The group is its own.
  void SetHeard(bool isHeard, uint8_t group);

 private:
  /// Since it was put into the street, or taken over.
  struct Drive {
    std::optional<TrafficWay> way;  // none yet: it is found by where the car stands
    float speed = 0;
    bool isBlocked = false;
    double blockedSince = 0, nextLook = 0;
  };

  void Go();
  void Look(float toCorner);
  bool IsHailed() const;
  bool IsTurning() const;
  Ref<Collider> InTheWay(Vector2 middle, Vector2 size) const;
  bool MustGiveWay() const;
  float WantedSpeed(float toCorner) const;
  void Steer(Vector3 target);
  void LeaveToOthers();
  void ChooseListeners();
  bool IsSomebodyNear() const;

  void SeatDriver(bool isAtTheWheel);
  std::vector<Vector3> WayOfEscape() const;
  void Roll();

  Ref<CarBehavior> _car;
  Ref<StreetDriver> _person;
  std::vector<Ref<OnlineWheel>> _wheels;
  Drive _drive;
  bool _isDriven = false, _toldDriven = false;
  bool _isSeated = false;
  bool _isHeard = true;
  uint8_t _group = 0;
  double _toldAll = 0;  // when
  Vector3 _shownPlace;
  float _shownTurn = 0;
};
