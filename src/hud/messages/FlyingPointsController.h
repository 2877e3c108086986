#pragma once

#include <functional>
#include <string>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector.h"
#include "engine/text/Enums.h"

class ClipPlayer;
class Label;
class Sprite;

NAMED_ENUM(PointsType, Non = 0, Cash = 1, Gold = 2, Reputation = 3, Healts = 4, Ammo = 5, Jetpack = 6, Stars = 7);

struct FlyingPointsInfo {
  std::string iconSpriteName;
  Color color{0, 0, 0, 0};
  bool withAnimation = false;  // it wobbles
  std::string startSound1, endSound1;
  float volumeMultiplier = 1;
  float flyTime = 0;
};

/// One icon on its way, in real time: it grows, flies, shrinks and is gone.
class FlyingPoints : public Component {
 public:
  Ref<Sprite> sprite;
  Ref<Label> text;
  Ref<ClipPlayer> anim;

  void Fly(const FlyingPointsInfo& info, Vector3 destination, std::function<void()> callBack);
};

/// Sends icons from a reward to the counter that receives it.
class FlyingPointsController : public Component {
 public:
  static thread_local Ref<FlyingPointsController> instance;

  Ref<FlyingPoints> example;
  FlyingPointsInfo CashFlyingPointsInfo, GoldFlyingPointsInfo, HealtsFlyingPointsInfo, AmmoFlyingPointsInfo,
      JetpackFlyingPointsInfo;

  /// Shows nothing in this release.
  void AddFlyingPointsByAmount(Vector3, PointsType, int, bool) {}
  /// An icon for each, ten a second; cash comes in hundreds, tens and ones.
  Routine AddFlyingPointsByAmountCorutine(Vector3 origin, PointsType pointsType, int amount, bool worldToGUI);
  /// With `worldToGUI` the origin lies in the game's world, else on the interface.
  void AddFlyingPoints(Vector3 origin, PointsType pointsType, bool worldToGUI,
                       std::function<void()> callBack = nullptr);
  void AddFlyingPoints(const FlyingPointsInfo& info, Vector3 origin, Vector3 destination, bool worldToGUI,
                       std::function<void()> callBack = nullptr);
  static void PlaySound(const std::string& clip, float volumeMultiplier);

  void Wake() override { instance = this; }

 private:
  static Ref<SceneObject> AmmunitionCounter();
};
