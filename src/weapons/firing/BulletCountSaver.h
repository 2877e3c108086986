#pragma once

#include <map>
#include <string>

class BaseWeapon;

/// The rounds of weapons by their names, for those that keep them outside of an inventory.
class BulletCountSaver {
 public:
  /// One that is new gets its stored rounds, or a full magazine.
  static void OnChangeWeapon(const BaseWeapon& weapon);
  static void Destroy() { ammoCounts.clear(); }

  /// An unknown name has none, and takes none.
  static int GetAmmo(const std::string& name) { return Counts(name).ammo; }
  static int GetChargerAmmo(const std::string& name) { return Counts(name).chargerAmmo; }
  static int AllAmmo(const std::string& name) { return GetAmmo(name) + GetChargerAmmo(name); }
  static void SetAmmo(const std::string& name, int rounds);
  static void SetChargerAmmo(const std::string& name, int rounds);

  /// Into the player's store.
  static void MinusOneConsumble(const std::string& name);
  static void SaveConsumble(const std::string& name);

 private:
  struct InGameAmmoCount {
    int chargerAmmo = 0;
    int ammo = 0;
    bool saveBullet = false;
  };

  static InGameAmmoCount Counts(const std::string& name);

  static thread_local std::map<std::string, InGameAmmoCount> ammoCounts;
};

/// Counts rounds that come in packs.
class Bullets {
 public:
  Bullets(int packSize, int total, bool isKept)
      : StartBulletCount(total), BulletPackCount(packSize), BulletAllCount(total), bulletSave(isKept) {}

  int StartBulletCount, BulletPackCount, BulletAllCount;
  bool bulletSave;  // a reset gives none back
  bool needReload = false;

  /// Outside of the pack in use.
  int getRestBullets() const;
  int getCurrentBulletsToPack() const { return BulletAllCount - getRestBullets(); }
  void minusOneBullet();
  void reloadBullets() { needReload = false; }
  void ResetCountBullet();

  /// "12/24"
  std::string getCountBullets() const;
  std::string getCountBulletsForDoubleHanded(bool addOne) const;
  std::string getCountBulletsOnly() const { return std::to_string(BulletAllCount); }
};
