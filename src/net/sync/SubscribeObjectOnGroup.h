#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/text/Enums.h"

class CommonTransformNet;
class EntityBehavior;
class PlayerBehavior;

NAMED_ENUM(AdditionalConditions, none = 0, inCar = 1);

struct BehaviourTargetsOnSubscribe {
  Ref<Component> behavior;
  AdditionalConditions conditionsForDontEnable = AdditionalConditions::none;
};

/// An object whose details count only while it is near; the NetGroupManager says when that is. From afar it follows
/// its coarse position. Without a manager in the scene all is near.
class SubscribeObjectOnGroup : public Component {
 public:
  std::vector<BehaviourTargetsOnSubscribe> _arrayTarget;  // on while it is near
  Ref<CommonTransformNet> transfromNet;

  bool IsSubscribed() const { return _subscribeOn; }
  virtual void SubscribeOn() { Switch(true); }
  virtual void UnsubscribeOn() { Switch(false); }
  /// Since it was subscribed to.
  virtual bool HasChangedGroup() const { return false; }
  const Ref<CommonTransformNet>& GetCommonNet() const { return transfromNet; }

  void Start() override;
  void Update() override;

 protected:
  void Switch(bool isOn, bool isInCar = false);
  virtual void FollowFromAfar();

 private:
  bool _subscribeOn = false;
};

class SubscribeOnPlayerGroup : public SubscribeObjectOnGroup {
 public:
  Ref<PlayerBehavior> player;

  /// Not before he has a group.
  void SubscribeOn() override;
  void UnsubscribeOn() override;
  bool HasChangedGroup() const override;

  void Start() override;

 private:
  int _group = 0;  // that was switched on for him
};

class SubscribeObjectOnEntityGroup : public SubscribeObjectOnGroup {
 public:
  Ref<EntityBehavior> car;

  void SubscribeOn() override;
  void UnsubscribeOn() override;

  void Start() override;

 protected:
  void FollowFromAfar() override;
};
