#pragma once

#include <string>
#include <vector>

#include "buffs/kinds/BuffApplyer.h"
#include "engine/core/content/Value.h"
#include "engine/physics/Layers.h"
#include "engine/tweens/Ease.h"

class AudioClip;
class AudioSource;
class NimbrelPlayerTrigger;
class Particles;
class PlayerBehavior;
class Product;

/// What a blast leaves on the ground for a while. It comes from a pool (`GameController::SetZone`); every game runs its
/// own, and lets it work on its own player.
class ZoneEffect : public BuffObject {
 public:
  std::string poolId;
  float duration = 15;  // negative: until the round ends

  double begun = 0;  // by `Now`: so it goes out for all at once, whoever is away meanwhile
  int ownerId = -1;  // the view of the thrower's character
  bool isActive = false;

  /// The parameters are the thrower's view and the id of his weapon. With others it stays off.
  virtual void Set(Vector3 position, int ownerId, const ValueList& additionalParameters);
  virtual void Remove();

  /// The clock that all players share. Alone, he can stop it.
  static double Now();
  /// The seconds that one has left which began at that moment.
  double TimeLeft(double beginning) const;

  void Update() override;
};

/// One that is seen and heard, and looks at who stands in it.
class ZoneEffecParticles : public ZoneEffect {
 public:
  Ref<SceneObject> pointsPresetHolder;  // towards its children it spreads
  float particlesBackOffset = 1.5f;     // from so high
  float particlesRayDistance = 2;
  LayerMask particleRaysLayerMask = Layers::None;
  Ref<Particles> particles;  // an example
  bool placeParticlesOnWall = true;
  float moveParticlesTime = 1;
  Ease moveParticlesEase = Ease::Unset;

  Ref<AudioSource> audioSource;
  Ref<AudioClip> soundOnStart;
  float audioVolume = 0.5f;

  float manageTimeStep = 0.25f;
  Ref<NimbrelPlayerTrigger> bigTrigger, smallTrigger;
  LayerMask damagePlayerLayerMask = Layers::None;  // the player, and what shields him

  void Set(Vector3 position, int ownerId, const ValueList& additionalParameters) override;
  void Remove() override;

  void OnEnable() override;
  void OnDisable() override;
  void Update() override;

 protected:
  Particles& GetParticles();
  void ReturnParticles();
  bool MayLieOn(Vector3 normal) const;
  virtual void SetParticles();
  virtual void OnManagePlayers() {}

  /// The one who plays here, if he is in there and nothing shields him.
  Ref<PlayerBehavior> ExposedPlayer(const NimbrelPlayerTrigger& trigger) const;
  /// Whom it is to be credited with, should they die: on the thrower's device, the others in there.
  std::vector<Ref<PlayerBehavior>> Victims(const NimbrelPlayerTrigger& trigger) const;
  void RememberFire(PlayerBehavior& victim) const;

  int playerOwnerId = 0;
  Ref<Product> productSource;

 private:
  Routine ManagePlayers();

  Vector3 spheresCenter;
  std::vector<Ref<Particles>> particlesInUse, particlesPool;
};

/// Fire: it hurts in the big trigger, and sets alight in the small one. It spares the thrower's team mates.
class ZoneEffecMolotov : public ZoneEffecParticles {
 public:
  float damagPercent = 1;  // each time
  float buffsTimer = 0;    // seconds that one burns on

 protected:
  void OnManagePlayers() override;

 private:
  const BuffList& fireBuffs();
  void SetAlight(PlayerBehavior& player);

  BuffList _fireBuffs;
};

/// Gas: it hurts all the living, and heals zombies.
class ZoneEffecZombie : public ZoneEffecParticles {
 public:
  float zombieHealingPercent = 5;
  float humanDamagPercent = 5;

 protected:
  void SetParticles() override;
  void OnManagePlayers() override;
};
