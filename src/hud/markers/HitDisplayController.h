#pragma once

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector.h"

class Label;
class Mortal;
namespace ZAV::UI::Animation {
struct TweenSettings;
}

class HitDisplayItem;

/// The numbers of one target that are on the screen.
struct HitDisplayInfo {
  std::vector<Ref<HitDisplayItem>> listHitDisplayItems;  // the oldest first
};

/// A number out of a pool. Its label plays an animation whenever it is switched on.
class HitDisplayItem : public Component {
 public:
  Ref<Label> _uiLabelCountDamage;
  Color _colorDefault;
  std::string _poolName;
  float _lifeTime = 0.5f;
  float _minX = 0.1f, _maxX = 1, _minY = 0.1f, _maxY = 1;  // by so much each flies further than the animation says
  float _deltaRotate = 100;                                // beyond this, from the middle, it flies to the other side

  void Show(Vector3 position, int countDamage, bool prefersRight, std::shared_ptr<HitDisplayInfo> info);
  /// Back into its pool.
  void InActiveHit();

  void Wake() override;

 private:
  ZAV::UI::Animation::TweenSettings& Flight() const;
  float FreeHeight(float above) const;

  std::shared_ptr<HitDisplayInfo> _hitDisplayInfo;
  Vector3 _endPositionAnimation;
  float _height = 0;  // on the screen, where its flight ends
  RoutineHandle _coroutineKill;
};

/// The numbers that rise from whom the player hits.
class HitDisplayController : public Component {
 public:
  static thread_local Ref<HitDisplayController> instance;

  int MaxCountHitsOnPlayer = 3;             // at a time; a further one takes the place of the oldest
  bool _isRandom = false, _isRight = true;  // the side that they fly to

  /// Numbers rise from no one else, and never from the local player.
  void AddHitInfo(Mortal& mortal);
  void RemoveHitInfo(Mortal& mortal);
  void ClearHitsInfo() { _dictionaryHits.clear(); }
  void ShowHit(Mortal& mortal, Vector3 position, int countDamage, bool isCritical);

  void Wake() override { instance = this; }

 private:
  Ref<HitDisplayItem> InstanceHit(bool isCritical);

  std::unordered_map<Ref<Mortal>, std::shared_ptr<HitDisplayInfo>> _dictionaryHits;
};
