/*
 * Flies reward icons to the counters they belong to. `AddFlyingPoints` picks the look and the
 * destination for a kind of reward, copies the example icon below the controller, places it and
 * lets it fly. From there the icon runs on its own tweens: at the end it plays its sound, calls
 * back and destroys itself. The destination is read once at launch, so an icon does not follow a
 * counter that moves meanwhile.
 */
#include "hud/messages/FlyingPointsController.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/text/Text.h"
#include "engine/tweens/Ease.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "foundation/ZAVUtils.h"
#include "hud/Showing.h"
#include "hud/markers/PointerController.h"
#include "hud/status/JetpackFuelBehavior.h"
#include "hud/status/MoneyPanel.h"
#include "hud/windows/CarWindow.h"
#include "hud/windows/FlyWindow.h"
#include "hud/windows/GameTopWindow.h"
#include "hud/windows/WalkWindow.h"
#include "world/audio/ZAVAudioResource.h"

DESCRIBE_RECORD(FlyingPointsInfo) {
  FIELD(iconSpriteName);
  FIELD(color);
  FIELD(withAnimation);
  FIELD(startSound1);
  FIELD(endSound1);
  FIELD(volumeMultiplier);
  FIELD(flyTime);
}

DESCRIBE(FlyingPoints, Component) {
  FIELD(sprite).Required();
  FIELD(text);
  FIELD(anim).Required();
}

DESCRIBE(FlyingPointsController, Component) {
  FIELD(example).Required();
  FIELD(CashFlyingPointsInfo);
  FIELD(GoldFlyingPointsInfo);
  FIELD(HealtsFlyingPointsInfo);
  FIELD(AmmoFlyingPointsInfo);
  FIELD(JetpackFlyingPointsInfo);
}

thread_local Ref<FlyingPointsController> FlyingPointsController::instance;

void FlyingPoints::Fly(const FlyingPointsInfo& info, Vector3 destination, std::function<void()> callBack) {
  sprite->sprite = info.iconSpriteName;
  sprite->color = info.color;
  if (text) text->text.clear();
  if (info.withAnimation)
    anim->Play(Random::Shared().Range(1, 10) > 5 ? "FlyingPointsAnimation_1" : "FlyingPointsAnimation_2");

  // The parts overlap. With a `flyTime` of 1 the icon grows until 0.2, travels until 1, and
  // shrinks from 0.8 to 1.05, so it vanishes just after it arrives.
  const float time = info.flyTime;
  object.SetLocalScale(Vector3::Zero);
  Tweens::Scale(object, Vector3::One, time / 5).RealTime();
  Tweens::Position(object, destination, time).Ease(Ease::InOutExpo).RealTime();
  // `info` and `callBack` are captured by copy, because the caller's may be gone when the flight
  // ends; `info` can even be a temporary. The object is destroyed last, after the callback has
  // run.
  Tweens::Scale(object, Vector3::Zero, time / 4).Delay(time - time / 5).RealTime().OnComplete(this, [=, this] {
    FlyingPointsController::PlaySound(info.endSound1, info.volumeMultiplier);
    if (callBack) callBack();
    Destroy(object);
  });
}

// Nothing calls this yet.
Routine FlyingPointsController::AddFlyingPointsByAmountCorutine(Vector3 origin, PointsType pointsType, int amount,
                                                                bool worldToGUI) {
  while (amount > 0) {
    if (pointsType == PointsType::Cash) {
      // Takes the largest piece that still fits: 234 becomes two hundreds, three tens and four
      // ones, nine icons in all. The number of digits also selects the sprite.
      const int digits = amount >= 100 ? 3 : amount >= 10 ? 2 : 1;
      // A copy, so that the changed sprite name does not stay in the shared settings.
      FlyingPointsInfo bundle = CashFlyingPointsInfo;
      bundle.iconSpriteName = Join("Cash_animation_", digits);
      AddFlyingPoints(bundle, origin, MoneyPanel::instance->dollar->object.Position(), worldToGUI);
      amount -= digits == 3 ? 100 : digits == 2 ? 10 : 1;
    } else {
      AddFlyingPoints(origin, pointsType, worldToGUI);
      --amount;
    }
    // Waits in real time, as the flights do, so a change of game speed does not pull them apart.
    co_await ZAVUtils::WaitForRealSeconds(0.1f);
  }
}

void FlyingPointsController::AddFlyingPoints(Vector3 origin, PointsType pointsType, bool worldToGUI,
                                             std::function<void()> callBack) {
  // The counter is held by the callback and checked again there, since it may have gone while the
  // icon was flying. Without a counter the icon heads for the zero point and nothing pulses.
  const auto pulse = [&](const FlyingPointsInfo& info, const Ref<SceneObject>& counter) {
    AddFlyingPoints(info, origin, counter ? counter->Position() : Vector3::Zero, worldToGUI, [counter] {
      if (counter) GameTopWindow::BonusAnimation(*counter);
    });
  };
  switch (pointsType) {
    case PointsType::Cash:
      return AddFlyingPoints(CashFlyingPointsInfo, origin, MoneyPanel::instance->dollar->object.Position(), worldToGUI,
                             callBack);
    case PointsType::Gold:
      return AddFlyingPoints(GoldFlyingPointsInfo, origin, MoneyPanel::instance->gold->object.Position(), worldToGUI,
                             callBack);
    case PointsType::Healts:
      return pulse(HealtsFlyingPointsInfo, GameTopWindow::instance->healtsIcon);
    case PointsType::Ammo:
      return pulse(AmmoFlyingPointsInfo, AmmunitionCounter());
    case PointsType::Jetpack:
      return pulse(JetpackFlyingPointsInfo, WalkWindow::instance->fuelJetpack->object);
    default:
      // Kinds without a counter get a blank record: a fully transparent colour, no flight time and
      // no sounds. Nothing is seen or heard, but the callback is still passed on.
      return AddFlyingPoints({}, origin, Vector3::Zero, worldToGUI, callBack);
  }
}

/// None on foot.
Ref<SceneObject> FlyingPointsController::AmmunitionCounter() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  // The window is checked along with the player's state; if it does not exist, the search goes on
  // and may end with no counter.
  if (me && me->inCar && CarWindow::instance) return CarWindow::instance->labelBullet;
  if (me && me->inHelic && FlyWindow::instance) return FlyWindow::instance->labelBullet;
  return nullptr;
}

void FlyingPointsController::AddFlyingPoints(const FlyingPointsInfo& info, Vector3 origin, Vector3 destination,
                                             bool worldToGUI, std::function<void()> callBack) {
  FlyingPoints& icon = CopyBelow(*example, object);
  // A point in the world is turned into a local position below this controller, while a point on
  // the interface is taken as it is. Either must be set before `Fly`, which moves the icon from
  // where it stands.
  if (worldToGUI) icon.object.SetLocalPosition(PointerController::instance->WorldToUI(origin));
  else icon.object.SetPosition(origin);
  icon.Fly(info, destination, std::move(callBack));
  PlaySound(info.startSound1, info.volumeMultiplier);
}

void FlyingPointsController::PlaySound(const std::string& clip, float volumeMultiplier) {
  // An empty name means silence, which is also the default of a record.
  if (!clip.empty()) ZAVAudioResource::Instance().PlaySound(clip, volumeMultiplier, 1, false);
}
