#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/core/content/Value.h"

class AudioClip;

/// A trigger before the local player: a dash ends at whatever solid thing it meets but for other players.
class DashCollider : public Component {
 public:
  static thread_local Event<> OnCollision;

  void Start() override;
  void OnTriggerEnter(Collider& other) override { OnTriggerStay(other); }
  void OnTriggerStay(Collider& other) override;
};

/// An engine that runs while its weapon is in the hands.
class Chainsaw : public Component {
 public:
  Ref<AudioClip> chainsawOn;

  void OnEnable() override;
};

/// The rounds that are seen on a weapon, such as the rocket in a launcher: as many as its magazine holds.
class DisableObjectOnShoot : public Component {
 public:
  std::vector<Ref<SceneObject>> obj;  // the last one goes first

  /// The other players are told by way of the carrier's WeaponManager.
  void SetAmmo(int count);

  void Start() override;

 private:
  void ShowRounds();
  void OnChangeChargerAmmo(const Ref<Object>&, const ValueList& arguments);
};
