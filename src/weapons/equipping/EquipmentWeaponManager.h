#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/core/Component.h"
#include "engine/core/Event.h"

class BaseWeapon;
class ItemBase;
class NetView;
class PlayerBehavior;

/// Puts weapons into the hands of a player's character or of an enemy, and has its copies do the same. Each template is
/// copied once and then kept, hidden. That takes a few frames: of several requests the last one wins.
class EquipmentWeaponManager : public Component {
 public:
  Ref<SceneObject> _parentForWeapon;  // for weapons that the hands reach for
  Ref<SceneObject> _weaponHolderRight, _weaponHolderLeft;
  Ref<SceneObject> backPackPoint;
  float _timeForHideproduct = 0.01f;

  Ref<BaseWeapon> equipWeapon;   // in the hand
  std::string equippedIDWeapon;  // asked for last
  Event<BaseWeapon&, const std::shared_ptr<ItemBase>&> onChangeWeapon;

  /// By the id of a product, with its item or without. What is no weapon changes nothing.
  void EquipWeapon(std::string loadWeapon, std::shared_ptr<ItemBase> item, bool mobWeapon);
  void SendOnlineEquipWeapon(const std::string& loadWeapon, const std::string& item);
  /// The others learn what is mounted now on the weapon in his hands.
  void SendAttachments() const;
  /// While a deathmatch loads, so that no change of weapons has to wait later.
  Routine EquipeAllWeapon();

  /// The old one is being put away.
  bool IsChangingWeapon() const { return _isChangingWeapon; }
  const Ref<SceneObject>& LeftHand() const { return _weaponHolderLeft; }
  const Ref<SceneObject>& RightHand() const { return _weaponHolderRight; }

  void Wake() override;
  void OnEnable() override;
  void OnDisable() override { _isChangingWeapon = false; }

 private:
  bool IsMine() const;
  Routine EquipFromProperties();
  Routine Equip(std::string id, std::shared_ptr<ItemBase> item, bool synchronyze, bool mobWeapon);
  Routine Load(std::string templateId);
  void LowerWeapon(bool wasAiming);
  Routine PutAway();
  void Send(const std::string& id, const std::shared_ptr<ItemBase>& item) const;
  void Publish(const std::string& id, const std::shared_ptr<ItemBase>& item) const;
  void TakeIntoHand(BaseWeapon& weapon);

  Ref<NetView> _netView;
  Ref<PlayerBehavior> _player;                                       // none on an enemy
  std::map<std::string, Ref<BaseWeapon>> _dictionaryEquippedWeapon;  // by their templates
  int _indexEquipLoad = 0;                                           // of the last request
  bool _isChangingWeapon = false;
  bool _isTold = false;  // by his calls, since he stands here
};
