#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Vector.h"

class EntityBehavior;
class NavigationByTwoPoints;
class PlayerBehavior;
class WorldText;

/// A ferry's line between two landings. It knows how long a crossing takes; a NavigationByTwoPoints makes it.
class Parom : public Component {
 public:
  Vector3 startPoint, endPoint;  // in the world
  float speedMove = 5;

  float timeMove = 10;
  bool isControlParom = false;  // this game owns it

  void StartParom();
  void moveToEnd() { TimeWayTo(endPoint); }
  void moveToStart() { TimeWayTo(startPoint); }

  void Start() override;
  void Update() override { StartParom(); }

 private:
  bool IsMine() const;
  void TimeWayTo(Vector3 landing);
};

/// At a landing: says how long the ferry stays, or when it comes.
class FerrySign : public Component {
 public:
  Ref<NavigationByTwoPoints> ferry;
  bool isAtFarEnd = false;
  std::vector<Ref<WorldText>> faces;

  void Update() override;

 private:
  int _shownSecond = -1;
};

/// Around a ferry's hull, in its middle, and some metres ahead of it: whoever swims into its way is taken aboard, and a
/// boat is pushed aside. Vehicles on deck go along.
class FerryHull : public Component {
 public:
  Vector3 deck;  // half of what is free to stand on, and its height

  void OnTriggerEnter(Collider& other) override { OnTriggerStay(other); }
  void OnTriggerStay(Collider& other) override;
  void Start() override { _place = object.Position(); }
  void LateUpdate() override;

 private:
  void TakeAboard(PlayerBehavior& swimmer) const;
  void PushAside(EntityBehavior& boat) const;

  Vector3 _place;  // in the frame before
};
