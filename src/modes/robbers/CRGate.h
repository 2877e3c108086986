#pragma once

#include <map>
#include <vector>

#include "combatants/health/Mortal.h"
#include "engine/network/StateStream.h"

/// A gate that robbers break by shooting at it. Its owner, the master, counts their hits and decides when it falls; all
/// others hear that from its state.
class CRGate : public Mortal {
 public:
  std::vector<Ref<SceneObject>> closedDate;  // what stands in the way,
  Ref<SceneObject> opendGate;                // and what is left of it
  Quaternion initialRotation;
  bool opend = false;

  void OpenGate(bool open);
  /// Until the first hit its strength goes by those who are there to break it. It is authored for one.
  void FitTo(int robbers);
  /// Whether a hit of that player harms it now. Gates fall one after the other, and cops break none.
  bool IsBreakableBy(const PlayerBehavior& player) const;

  /// Closes it for all.
  void Respawn() override;
  void RespawnCRGateRPC();

  using Mortal::GetDamage;
  void GetDamage(float damage, DamageType damageType, int iKillerId, Vector3 positionKiller,
                 std::optional<Vector3> hitPoint, int damagesCount, const std::string& weaponId) override;
  void Kill(int iKillerId, const std::string& killerWeaponId, Vector3 hitPoint, bool criticalDamage,
            const std::string& weaponId, const CallInfo& info) override;

  void Wake() override;

 protected:
  float AfterProtection(float damage, DamageType, int iKillerId) const override;

 private:
  bool IsWithinReachOf(const PlayerBehavior& robber, const std::string& weaponId) const;
  float MostDamage() const;
  /// What is left of that damage after all that he has done lately.
  float WithinStrengthOf(const PlayerBehavior& robber, float damage);

  struct Effort {
    float damage = 0;
    double time = 0;
  };
  std::map<int, Effort> _efforts;  // of the robbers, by their views
  bool _isHitFromHere = false;     // by the player here, since it was closed

  int _healthForOne = 0;
  Ref<SceneObject> _parent;
};

/// Tells the other games how much is left of a gate.
class CRGateSync : public Component, public Streamed {
 public:
  Ref<CRGate> crGate;

  void Wake() override;
  void WriteState(StateWriter& state) override;
  void ReadState(StateReader& state) override;
};
