#pragma once

#include <array>

#include "content/figures/human/Human.h"
#include "engine/animation/Skeleton.h"

/// How a human stands at one moment, as an animator thinks of it: where hips, hands and feet are. The joints between
/// follow by themselves. Metres and degrees (pitch, yaw, roll); x is the figure's right, z its front.
///
/// Nothing but floats: movements mix postures number by number.
struct Posture {
  struct Arm {
    Vector3 hand{0, -0.52f, 0.04f};  // of the wrist, from the shoulder, in the chest's axes
    Vector3 elbow{0, 0, -1};         // the side to which the elbow points
    Vector3 turn;                    // of the hand against the forearm
    float holds = 0;                 // 1 has the hand on the weapon, wherever that is
  };
  struct Leg {
    Vector3 foot;           // of the ankle, from where it is when standing, in the figure's axes
    Vector3 turn;           // of the foot, in the figure's axes
    Vector3 knee{0, 0, 1};  // the side to which the knee points, in the figure's axes
    float isFree = 0;       // 1 has the foot follow the shin instead
  };

  Vector3 hips;  // from where they are when standing
  Vector3 hipsTurn;
  Vector3 waist;  // the chest against the hips
  Vector3 neck;   // the head against the chest
  Arm left{}, right{};
  Leg leftLeg{}, rightLeg{};
  Vector3 weapon{-0.12f, 0.12f, -0.16f};  // of its grip, in the chest's axes: slung over the back
  Vector3 weaponTurn{-50, 90, 0};
  Vector3 foreGrip{0, -0.01f, 0.23f};  // of the left hand, in the weapon's axes

  /// From the figure's axes into the chest's, where hands and weapon are told.
  Vector3 InChest(Vector3 inFigure) const;
  /// Puts the weapon to a place and a turn in the figure's axes.
  void PlaceWeapon(Vector3 inFigure, Vector3 turn = {});

  std::array<BonePose, human::NodeCount> Solve() const;
};

/// The same posture with something changed.
template <typename Change>
Posture With(Posture posture, Change change) {
  change(posture);
  return posture;
}
