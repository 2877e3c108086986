#pragma once

#include "foundation/runtime/EventCommander.h"

class EntityBehavior;
class Image;

/// What a widget needs to show a slot and to use it.
class ISlot {
 public:
  virtual ~ISlot() = default;
  virtual void SetActive(bool val) = 0;
  virtual Image& Texture() = 0;
  virtual EventCommander& eventCommander() = 0;
  virtual std::string slotName() const = 0;
  virtual std::string elementName() const = 0;
  virtual float interfaceAnimationTime() const = 0;
  virtual SceneObject& slotTransform() const = 0;
};

/// Holds the local player's own vehicle. Named events for what shows it: "TextureLoaded" (its image), "SlotSellected"
/// (the slot), "StartInterfaceAnimation" (seconds until the next call, true), "StopInterfaceAnimation".
class CarSlot : public EventCommander, public ISlot {
 public:
  bool loadImage = true;

  void Init() override;
  void OnEnable() override;

  const Ref<EntityBehavior>& car() const { return behavior; }
  void SetNewCar(const Ref<EntityBehavior>& car);
  void LoadAndAddTexture(const EntityBehavior& curCar);
  void StopAnimation();

  /// Calls the vehicle. The first time nothing happens: a widget selects its slot when it is set up.
  void SetActive(bool val) override;
  /// Holds the vehicle's picture, and never shows it.
  Image& Texture() override;
  EventCommander& eventCommander() override { return *this; }
  std::string slotName() const override;
  std::string elementName() const override;
  float interfaceAnimationTime() const override;
  SceneObject& slotTransform() const override { return object; }

 private:
  Ref<EntityBehavior> behavior;
  bool _isSetUp = false;
};
