#pragma once

#include <vector>

#include "catalogue/products/WeaponTypes.h"
#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class Sprite;

/// Marks around the middle that spring outwards with the spread. Any of them may be missing.
class AimPull : public Component {
 public:
  bool enablePull = true;
  bool useScale = false;  // the four straight ones grow instead of moving
  Ref<SceneObject> up, left, right, down, leftUp, rightUp, leftDown, rightDown;

  void Shot(float spread) { curShift = spread * (useScale ? 0.5f : 10); }
  void SetAimShift(float shift);

  void Wake() override { SetEnabled(enablePull); }
  void Update() override;

 private:
  float curShift = 0, lerpShift = 0;
};

/// Bars of which the first so many are seen.
class ShowgameObjectsFromPercent : public Component {
 public:
  std::vector<Ref<Sprite>> showingObjs;

  /// 1 is all, 2 half of them, and 0 none.
  void SetPertcent(float percent);
};

/// Shows the damage dealt lately; that of one second fills all bars.
class AimHit : public Component {
 public:
  float time = 3;  // seconds in which they empty
  std::vector<Ref<ShowgameObjectsFromPercent>> objectsForEnable;

  void SetDamage(float damage, float dps);

  void Update() override;

 private:
  float cDps = 0, cDamage = 0;
};

/// A second crosshair, made of such marks. The one that the game plays with is AimsController.
class AimHUD : public Component {
 public:
  struct Marks {
    Ref<AimPull> normal, hit, dead;
  };

  /// None outside of a match.
  static thread_local Ref<AimHUD> instance;

  Marks pistolAim, avtoAim, meleAim;
  Ref<AimPull> cantReachAim;
  Ref<SceneObject> allAims;
  float timeHit = 0.3f, timeDead = 0.3f;

  void ToggleAimHUD(bool value);
  void HideAimForTime(float time);
  /// Does not count as hidden.
  void SetActive(bool val);
  /// Or back where it began. Not before the tutorial is done.
  void SetPositionCenter(bool val);
  /// Shotguns and grenades keep the marks that are there.
  void SetAimType(AimTypes aimType);
  void Shot(float spread);
  void ShowAimHit(float damage, float DPS);
  void ShowAimDead() { ShowAim(_marks.dead, timeDead); }
  void ShowNormalAim();
  void hideNormalAim(bool val);
  void ShowCantReachTarget(bool enable);

  void Wake() override;

 private:
  void ShowAim(const Ref<AimPull>& mark, float time);
  Routine HideFor(float time);

  Marks _marks;
  Vector3 posStart;
  AimTypes curAimType = AimTypes::Pistol;
  bool aimHidden = false;
};
