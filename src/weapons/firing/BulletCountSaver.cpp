/*
 * Keeps magazine and reserve counts by weapon name and copies their sum to the stored settings;
 * Bullets separately splits one total into packs.
 */
#include "weapons/firing/BulletCountSaver.h"

#include "foundation/storage/settings.h"
#include "weapons/firing/BaseWeapon.h"

thread_local std::map<std::string, BulletCountSaver::InGameAmmoCount> BulletCountSaver::ammoCounts;

BulletCountSaver::InGameAmmoCount BulletCountSaver::Counts(const std::string& name) {
  // Looks up without operator[], which would add an entry for an unknown name.
  const auto found = ammoCounts.find(name);
  return found != ammoCounts.end() ? found->second : InGameAmmoCount();
}

void BulletCountSaver::OnChangeWeapon(const BaseWeapon& weapon) {
  // insert leaves a known name untouched, so counts survive a change of weapons. Stored rounds all
  // start in the reserve, with an empty magazine.
  if (weapon.SaveBullet) ammoCounts.insert({weapon.name, {0, settings::GetConsumableCount(weapon.name), true}});
  else ammoCounts.insert({weapon.name, {weapon.MaxChargerAmmo(), 0, false}});
}

void BulletCountSaver::SetAmmo(const std::string& name, int rounds) {
  if (ammoCounts.contains(name)) ammoCounts[name].ammo = rounds;
}

void BulletCountSaver::SetChargerAmmo(const std::string& name, int rounds) {
  if (ammoCounts.contains(name)) ammoCounts[name].chargerAmmo = rounds;
}

void BulletCountSaver::MinusOneConsumble(const std::string& name) {
  if (Counts(name).saveBullet) settings::SetConsumableCount(name, AllAmmo(name) - 1);
}

void BulletCountSaver::SaveConsumble(const std::string& name) {
  // With the table cleared, AllAmmo gives 0 and would wipe the stored count.
  if (!ammoCounts.empty() && settings::GetConsumableCount(name) != AllAmmo(name))
    settings::SetConsumableCount(name, AllAmmo(name));
}

int Bullets::getRestBullets() const {
  if (BulletPackCount == 0) return 0;
  const int inFullPacks = BulletAllCount / BulletPackCount * BulletPackCount;
  // With packs of 12, 30 rounds leave 24 outside; 36 also leave 24, as one full pack is in use.
  // While a reload is due, that pack still counts as outside.
  return !needReload && inFullPacks == BulletAllCount ? inFullPacks - BulletPackCount : inFullPacks;
}

void Bullets::minusOneBullet() {
  // Checked before the count drops: 25 becomes 24 and shows "0/24" until reloadBullets makes it
  // "12/12".
  needReload |= getCurrentBulletsToPack() == 1;
  --BulletAllCount;
}

void Bullets::ResetCountBullet() {
  if (bulletSave) return;
  BulletAllCount = StartBulletCount;
  needReload = false;
}

std::string Bullets::getCountBullets() const { return Join(getCurrentBulletsToPack(), "/", getRestBullets()); }

std::string Bullets::getCountBulletsForDoubleHanded(bool addOne) const {
  return Join(2 * getCurrentBulletsToPack() + addOne, "/", 2 * getRestBullets());
}
