/*
 * Shows damage numbers that fly from the place of a hit. AddHitInfo has to register a target
 * first; ShowHit then takes a number from the pool and passes it the target's shared list, which
 * the number joins in Show and leaves in InActiveHit. That list limits how many are seen at once
 * and lets a new number find a height away from the others. Numbers return to the pool when their
 * time is up or when a newer one needs the place.
 */
#include "hud/markers/HitDisplayController.h"

#include <algorithm>
#include <cmath>

#include "combatants/health/Mortal.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Random.h"
#include "engine/text/Text.h"
#include "engine/widgets/Label.h"
#include "foundation/animations/UIAnimator.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/runtime/PoolManager.h"
#include "hud/Showing.h"
#include "hud/markers/PointerController.h"

DESCRIBE(HitDisplayItem, Component) {
  FIELD(_uiLabelCountDamage).Required();
  FIELD(_colorDefault);
  FIELD(_poolName);
  FIELD(_lifeTime);
  FIELD(_minX);
  FIELD(_maxX);
  FIELD(_minY);
  FIELD(_maxY);
  FIELD(_deltaRotate);
}

DESCRIBE(HitDisplayController, Component) {
  FIELD(MaxCountHitsOnPlayer);
  FIELD(_isRandom);
  FIELD(_isRight);
}

thread_local Ref<HitDisplayController> HitDisplayController::instance;

// --- A number ---

void HitDisplayItem::Wake() {
  _uiLabelCountDamage->object.SetActive(false);
  // Kept because Show overwrites the animation's end, and a pooled number can be shown many times.
  _endPositionAnimation = Flight().endVector;
}

/// Several are seen at a time, and each can be read: it flies where the others of its target leave most room. They stay
/// where he was hit, while he or the view has moved.
float HitDisplayItem::FreeHeight(float above) const {
  const int rows = std::max(HitDisplayController::instance->MaxCountHitsOnPlayer, 1);
  float freest = 0, mostRoom = -1;
  for (int row = 0; row < rows; ++row) {
    // Each row gives one candidate near its middle: with 4 rows, row 1 lands between 0.35 and 0.4
    // of the range.
    const float place = (static_cast<float>(row) + Random::Shared().Range(0.4f, 0.6f)) / static_cast<float>(rows);
    const float height = above + std::lerp(_minY, _maxY, place);
    // Stays infinite while no other number is shown, so the first row is taken then.
    float room = INFINITY;
    for (const Ref<HitDisplayItem>& other : _hitDisplayInfo->listHitDisplayItems)
      room = std::min(room, std::abs(other->_height - height));
    if (room > mostRoom) mostRoom = room, freest = height;
  }
  return freest;
}

ZAV::UI::Animation::TweenSettings& HitDisplayItem::Flight() const {
  using namespace ZAV::UI::Animation;
  for (AnimatorSequenceUnit& unit : _uiLabelCountDamage->object.Find<UIAnimator>()->sequence)
    for (TweenSettings& entry : unit.tweenSettings)
      if (entry.animationType == AnimType::Position) return entry;
  throw std::logic_error("the animation of a damage number has to move it");
}

void HitDisplayItem::Show(Vector3 position, int countDamage, bool prefersRight, std::shared_ptr<HitDisplayInfo> info) {
  _hitDisplayInfo = std::move(info);
  // Measured before this number joins the list, or it would keep away from its own old height.
  _height = FreeHeight(position.y + _endPositionAnimation.y);
  _hitDisplayInfo->listHitDisplayItems.emplace_back(this);

  // The flight is relative to the hit, while _height is not: a hit at 100 with a chosen height of
  // 170 flies up by 70.
  Vector3 end{_endPositionAnimation.x + Random::Shared().Range(_minX, _maxX), _height - position.y, 0};
  // With _deltaRotate at 50, a hit at x = 0 keeps its sideways direction if right is preferred and
  // is mirrored if not.
  if (position.x > (prefersRight ? _deltaRotate : -_deltaRotate)) end.x = -end.x;
  constexpr float besideHim = 0.6f;  // of the way: the player aims at what is there
  auto& flight = Flight();
  flight.endVector = end;
  flight.changeStartVector = true;
  flight.startVector = end * besideHim;

  object.SetLocalPosition(position);
  _uiLabelCountDamage->color = _colorDefault;
  _uiLabelCountDamage->text =
      Join(countDamage, " ", ScriptLocalization::GetOr("Common/lb_HPdamage", "Нет локализации"));
  _uiLabelCountDamage->object.SetActive(true);
  _coroutineKill = Later(this, _lifeTime, [this] { InActiveHit(); });
}

void HitDisplayItem::InActiveHit() {
  // An early end has to stop the timer, or it would later end whatever hit the pooled number shows
  // by then.
  _coroutineKill.Stop();
  if (const auto info = std::exchange(_hitDisplayInfo, nullptr)) std::erase(info->listHitDisplayItems, Ref(this));
  _uiLabelCountDamage->object.SetActive(false);
  PoolManager::instance->ReturnToPool(_poolName, object);
}

// --- All of them ---

void HitDisplayController::AddHitInfo(Mortal& mortal) {
  if (&mortal == PlayerBehavior::MyPlayer().Get()) return;
  std::erase_if(_dictionaryHits, [](const auto& entry) { return !entry.first; });
  _dictionaryHits.try_emplace(mortal, std::make_shared<HitDisplayInfo>());
}

// Numbers still in flight share ownership of the list and can leave it later.
void HitDisplayController::RemoveHitInfo(Mortal& mortal) { _dictionaryHits.erase(mortal); }

void HitDisplayController::ShowHit(Mortal& mortal, Vector3 position, int countDamage, bool isCritical) {
  const auto found = _dictionaryHits.find(mortal);
  if (found == _dictionaryHits.end() || &mortal == PlayerBehavior::MyPlayer().Get()) return;
  const std::vector<Ref<HitDisplayItem>>& shown = found->second->listHitDisplayItems;
  // The oldest goes first. The reference is copied since InActiveHit erases the very element it
  // came from, and the test for an empty list covers a maximum of 0.
  if (!shown.empty() && std::ssize(shown) >= MaxCountHitsOnPlayer) Ref<HitDisplayItem>(shown.front())->InActiveHit();

  const bool prefersRight = _isRandom ? Random::Shared().Range(0, 2) == 1 : _isRight;
  if (const Ref<HitDisplayItem> number = InstanceHit(isCritical))
    number->Show(PointerController::instance->WorldToUI(position), countDamage, prefersRight, found->second);
}

Ref<HitDisplayItem> HitDisplayController::InstanceHit(bool isCritical) {
  if (!PoolManager::instance) return nullptr;
  // The item goes back under its own _poolName, which therefore has to match the name asked for
  // here.
  const auto number = PoolManager::instance->TakeFromPool<HitDisplayItem>(isCritical ? "CriticalHit" : "Hit", &object);
  if (!number) return nullptr;
  number->object.SetLocalScale(Vector3::One);
  number->object.SetActive(true);
  return number;
}
