#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class CharacterController;
class NetView;

/// Strolls about, and runs from whoever comes near until it is out of breath. Its master's copy chooses the way, the
/// others follow it; all of them hop.
class ShyCreature : public Component {
 public:
  float speed = 7;      // metres a second while it flees, which it can
  float breath = 4;     // seconds long,
  float rest = 3;       // and then not for so many
  float alertness = 9;  // metres at which it notices somebody
  float range = 40;     // from where its parent stands
  float leap = 0.3f;    // metres high and
  float stride = 1.2f;  // long
  Ref<SceneObject> look;

  void Wake() override;
  void Start() override;
  void Update() override;

 private:
  void Walk();
  void ChooseWay(const Vector3* hunter);
  float FreeWay(Vector3 direction) const;
  void Hop();

  Ref<NetView> _view;
  Ref<CharacterController> _legs;
  Vector3 _home;
  Vector3 _way;
  Vector3 _lastPlace;
  float _fall = 0;  // metres a second
  float _run = 0;   // seconds, since it rested
  double _restsUntil = 0;
  double _nextThought = 0;
  float _stridesMade = 0;
};
