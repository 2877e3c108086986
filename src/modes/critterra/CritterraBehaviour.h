#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/core/Event.h"

class MapItem;
class PointerPanel;

/// A creature that runs free. It belongs to the room, and is gone once somebody has caught it.
class CritterraBehaviour : public Component {
 public:
  /// The player here touches the creature of that name.
  static thread_local Event<const std::string&> OnCritterraCollision;

  std::string nameCritterra;
  Ref<SceneObject> _pointerOnCritterra;

  void ShowPointer();
  void HidePointer();

  void OnEnable() override;
  void Start() override;
  void OnDestroy() override;
  void OnTriggerStay(Collider& other) override;

 private:
  Ref<MapItem> _iconMiniMap;
  Ref<PointerPanel> _pointer;
};
