#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/physics/Layers.h"

class Collider;

/// A probe for free space: it knows which colliders are inside its trigger.
class TriggerEnterCollector : public Component {
 public:
  LayerMask layersToIgnore = Layers::None;
  std::vector<std::string> ignorNameGO;  // parts of the names of objects that do not count, if `_ignoreDoors`
  Ref<Collider> _trigger;                // its own, if left empty
  bool _needToCheckCollidersEnable = false;
  bool _workOnlyWithDefaultLayer = false;
  bool _ignoreDoors = false;

  Event<> OnChangeAmountCollidersInside;

  const std::vector<Ref<Collider>>& CollidersInside() const { return _collidersInside; }
  const std::vector<Ref<Collider>>& CollidersToIgnore() const { return _collidersToIgnore; }
  void SetCollidersToIgnore(std::vector<Ref<Collider>> colliders);
  /// Off, it holds nothing.
  void TurnOnCollider(bool value);
  void ClearCollidersInside();

  void Wake() override;
  void OnDestroy() override;
  void OnTriggerEnter(Collider& other) override;
  void OnTriggerExit(Collider& other) override;

 private:
  bool Counts(const Collider& other) const;
  Routine CheckCollidersInsideEnabled();

  std::vector<Ref<Collider>> _collidersInside;
  std::vector<Ref<Collider>> _collidersToIgnore;
  RoutineHandle _checkCollidersInsideEnabled;
};
