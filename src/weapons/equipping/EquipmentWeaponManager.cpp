/*
 * Turns the id of a product into a weapon in the hand. EquipWeapon starts the routine Equip, which
 * loads the template's copy or finds it in the map, puts the old weapon away, fills in the new one
 * and hangs it on a holder; onChangeWeapon then tells the listeners. Several runs may overlap, and
 * _indexEquipLoad decides which of them may go on. The owner sends his requests to the other
 * clients as calls and also writes them into his player properties, from which a client that has
 * heard no call yet catches up.
 */
#include "weapons/equipping/EquipmentWeaponManager.h"

#include "backend/bundles/AssetBundleCommander.h"
#include "catalogue/products/ProductConfig.h"
#include "catalogue/products/ProductWeapon.h"
#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/carrying/PlayerInventory.h"
#include "inventory/items/ItemFactoryRPCExporter.h"
#include "inventory/items/ItemWeapon.h"
#include "match/deathmatch/DeathMatchEquipManager.h"
#include "net/properties/NetPlayerExtentions.h"
#include "net/properties/PlayerPropsKeys.h"
#include "weapons/aiming/OpticalAIMShower.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(EquipmentWeaponManager, Component) {
  FIELD(_parentForWeapon);
  FIELD(_weaponHolderRight);
  FIELD(_weaponHolderLeft);
  FIELD(backPackPoint);
  FIELD(_timeForHideproduct);
  REMOTE(SendOnlineEquipWeapon, From::Owner);
}

namespace {

Ref<Product> WeaponProduct(const std::string& id) { return ProductConfig::GetProduct<ProductEquippableWeapon>(id); }

}  // namespace

void EquipmentWeaponManager::Wake() {
  _netView = object.Find<NetView>();
  _player = object.Find<PlayerBehavior>();
}

bool EquipmentWeaponManager::IsMine() const { return _netView && _netView->IsMine(); }

// --- Requests ---

void EquipmentWeaponManager::EquipWeapon(std::string loadWeapon, ItemPtr item, bool mobWeapon) {
  // A lent weapon is like any other in the hand.
  loadWeapon = Product::OriginalId(std::move(loadWeapon));
  // The item is shared, so whoever else holds it sees the original id from here on too.
  if (item) item->Id = Product::OriginalId(item->Id);
  if (!WeaponProduct(loadWeapon) || !object.IsActive()) return;
  StartRoutine(Equip(loadWeapon, item, true, mobWeapon));
  Send(loadWeapon, item);
}

void EquipmentWeaponManager::Send(const std::string& id, const ItemPtr& item) const {
  // The copies come through EquipWeapon as well when they carry out a call; without this test they
  // would send it on again.
  if (IsMine())
    _netView->Call("SendOnlineEquipWeapon", To::Others, id, ItemFactoryRPCExporter::ConvectorItemToString(item));
}

void EquipmentWeaponManager::SendAttachments() const {
  if (!equipWeapon || equipWeapon->name != equippedIDWeapon) return;  // another is on its way
  Send(equippedIDWeapon, equipWeapon->ItemWeapon());
  Publish(equippedIDWeapon, equipWeapon->ItemWeapon());
}

void EquipmentWeaponManager::SendOnlineEquipWeapon(const std::string& loadWeapon, const std::string& item) {
  // Set before the request, so that EquipFromProperties stops polling and an older property cannot
  // undo this call.
  _isTold = true;
  EquipWeapon(loadWeapon, ItemFactoryRPCExporter::ConvectorStringToItem(item), false);
}

void EquipmentWeaponManager::OnEnable() {
  if (_player && !IsMine()) StartRoutine(EquipFromProperties());
}

/// For who joins late. His properties lag behind his calls: what they say holds, and changes, until the first call.
Routine EquipmentWeaponManager::EquipFromProperties() {
  _isTold = false;
  for (std::string last; !_isTold; co_await Seconds(0.5f)) {
    const std::string weapon = _player->props ? _player->props->weaponName : "";
    // The exchange stores the id just read and returns the one before. Reading A, A, B equips A,
    // passes over the second and equips B; an empty name is skipped without touching last.
    if (weapon.empty() || std::exchange(last, weapon) == weapon) continue;
    EquipWeapon(weapon, ItemFactoryRPCExporter::ConvectorStringToItem(_player->props->itemWeaponExport), false);
  }
}

// Waits for each weapon of the loadout in turn, so that its copy lies in _dictionaryEquippedWeapon
// afterwards. It goes straight to Equip with synchronyze false, so these passing weapons are
// neither sent nor published.
Routine EquipmentWeaponManager::EquipeAllWeapon() {
  const ItemList loadout = DeathMatchEquipManager::Instance().equipItems;
  for (const ItemPtr& item : loadout) {
    if (!ItemAs<ItemWeapon>(item)) continue;
    _player->SetVisiblePlayerBesidesControl(true);
    co_await Equip(item->Id, item, false, false);
  }
  const Ref<PlayerInventory> inventory = InventoryController::Inventory();
  if (!inventory) co_return;
  const ItemPtr selected = inventory->SelectedWeapon();
  inventory->SetSelectedWeapon(nullptr);
  inventory->SetSelectedWeapon(selected);
  co_await NextFrame();
}

// --- From one weapon to the next ---

Routine EquipmentWeaponManager::Equip(std::string id, ItemPtr item, bool synchronyze, bool mobWeapon) {
  const Ref<Product> product = WeaponProduct(id);
  if (!product) co_return;
  const std::string templateId = product->GetPrefabId();
  // The number of this run, compared with the counter after the waits below. If run 4 is still
  // loading when run 5 begins, run 4 then finds 5 and leaves without touching the hand.
  const int request = ++_indexEquipLoad;
  equippedIDWeapon = id;
  // Read before the old weapon is put away, since equipWeapon later stands for the new one.
  const bool wasAiming = equipWeapon && _player && _player->inAdditionalAim;
  LowerWeapon(wasAiming);

  // The brackets create an empty entry for a template not met before, which is why readers of the
  // map test each Ref.
  if (!_dictionaryEquippedWeapon[templateId]) co_await Load(templateId);
  if (request != _indexEquipLoad) co_return;
  const Ref<BaseWeapon> weapon = _dictionaryEquippedWeapon[templateId];
  if (!weapon) {  // he keeps what he has
    // The load failed. The id goes back to the weapon in the hand, so that SendAttachments finds
    // the two equal again, and what LowerWeapon switched off is switched on, except for a mob's
    // weapon.
    equippedIDWeapon = equipWeapon ? equipWeapon->name : "";
    if (equipWeapon) equipWeapon->SetEnabled(!equipWeapon->isMobWeapon());
    co_return;
  }
  if (_player && _player->inCar) _player->animatorWrapper->SaveBones();
  if (equipWeapon) co_await PutAway();
  if (request != _indexEquipLoad) co_return;

  equipWeapon = weapon;
  // One copy serves all products that share its template, so the name, the item and the mob flag
  // have to be set anew each time.
  weapon->name = id;
  weapon->SetItemWeapon(ItemAs<ItemWeapon>(item));
  weapon->SetIsMobWeapon(mobWeapon);
  weapon->InitWeapon();
  if (synchronyze) Publish(id, item);
  // wasAiming can only be true with a player, so _player needs no test here.
  if (wasAiming && !_player->isDead() && weapon->OpticalAimShower()) _player->StartAdditionalAiming(false);

  while (_player && _player->isDead()) co_await NextFrame();
  if (request != _indexEquipLoad) co_return;
  if (_player && _player->inCar) _player->animatorWrapper->HardChangeBones();
  TakeIntoHand(*weapon);
  // Comes after TakeIntoHand, which activates the weapon: WeaponManager hides it again in answer
  // to this event when the player sits in a car, and the other order would show it there.
  onChangeWeapon(*weapon, item);
  co_await NextFrame();
}

void EquipmentWeaponManager::LowerWeapon(bool wasAiming) {
  if (!equipWeapon) return;
  equipWeapon->SetEnabled(false);
  const Ref<OpticalAIMShower> sight = equipWeapon->OpticalAimShower();
  // If he was aiming, the sight is left as it is, because Equip goes on aiming when the next
  // weapon has a sight too.
  if (!sight || !IsMine() || wasAiming) return;
  if (sight->IsEnabled()) sight->SetEnabled(false);
  else sight->Reset();
}

Routine EquipmentWeaponManager::Load(std::string templateId) {
  constexpr std::string_view bundle = AssetBundleCommander::AB_WEAPON_PREFABS;
  if (!AssetBundleCommander::IsBundleLoaded(bundle)) co_await AssetBundleCommander::LoadBundle(std::string(bundle));
  co_await NextFrame();
  const Ref<BaseWeapon> original = AssetBundleCommander::GetAsset<BaseWeapon>(bundle, templateId);
  // Tested again after the waits: two runs may load the same template at once, and a second copy
  // would push the first out of the map while it still hangs on this object.
  if (!original || _dictionaryEquippedWeapon[templateId]) co_return;
  // Here it wakes at once, also while the body with the hands is hidden.
  BaseWeapon& weapon = Copy(*original, {.name = templateId, .parent = &object});
  weapon.object.SetActive(false);
  weapon.myPlayer = _player;
  _dictionaryEquippedWeapon[templateId] = weapon;
}

Routine EquipmentWeaponManager::PutAway() {
  // Two runs may wait here together. The first to finish clears equipWeapon, so each needs a
  // reference of its own.
  const Ref<BaseWeapon> old = equipWeapon;
  if (_player && old->weaponTypeSpecific == WeaponTypeSpecific::Grenades) _player->SetIsShooting(false);
  _isChangingWeapon = true;
  co_await Seconds(_timeForHideproduct);
  if (old) old->object.SetActive(false);
  equipWeapon = nullptr;
  _isChangingWeapon = false;
}

/// An enemy's weapon is not the player's, whoever runs him.
void EquipmentWeaponManager::Publish(const std::string& id, const ItemPtr& item) const {
  if (!_player || !IsMine()) return;
  NetPlayer& me = NetPlayer::Me();
  NetPlayerExtentions::UpdateProperty(me, PlayerPropsKeys::weapon, id);
  NetPlayerExtentions::UpdateProperty(me, PlayerPropsKeys::itemWeaponExport,
                                      ItemFactoryRPCExporter::ConvectorItemToString(item));
  NetPlayerExtentions::UpdateProperty(me, PlayerPropsKeys::hasWeapon, true);
}

void EquipmentWeaponManager::TakeIntoHand(BaseWeapon& weapon) {
  for (const auto& [id, other] : _dictionaryEquippedWeapon)
    if (other && other.Get() != &weapon) other->object.SetActive(false);
  // Weapons the hands reach for go to _parentForWeapon, the others to _weaponHolderRight. If one
  // of the two is not set, the other takes its place; with neither, the weapon stays where it is.
  const bool isReachedFor = _parentForWeapon && weapon.ikType != WeaponInverseKinematikType::none;
  if (const Ref<SceneObject> holder = isReachedFor || !_weaponHolderRight ? _parentForWeapon : _weaponHolderRight) {
    weapon.object.SetParent(holder.Get());
    weapon.object.SetLocalPosition(Vector3::Zero);
    weapon.object.SetLocalRotation(Quaternion::Identity);
    weapon.object.SetLocalScale(Vector3::One);
  }
  weapon.object.SetActive(true);
  weapon.SetWeapnGraphics(_player && IsMine());
}
