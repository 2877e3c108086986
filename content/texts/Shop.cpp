/*
 * Labels of the shop, of the figures that describe a product, and of the chests. The first block
 * joins the "Market" group, which Market.cpp and Products.cpp fill as well, so a state such as
 * Owned or Broken must not be named like a catalogue folder there. "Title" stands in both "Market"
 * and "Chests" without a clash, because the group is part of the full term: Market/Title and
 * Chests/Title.
 */
#include "content/texts/Texts.h"

TEXTS("Market") {
  text("Title", "Shop", "Магазин");
  text("Owned", "Owned", "Куплено");
  text("Equipped", "Equipped", "Выбрано");
  text("Rented", "Rented", "В аренде");
  // Both states at once have a text of their own; it is not put together from Rented and Equipped.
  text("RentedAndEquipped", "Rented, equipped", "Аренда, выбрано");
  text("Broken", "Broken", "Сломано");
  text("Soon", "Soon", "Скоро");
  text("New", "New", "Новинка");
  text("BestPrice", "Bargain", "Выгодно");
  text("NotSold", "Not for sale", "Не продаётся");
  text("NothingYet", "Nothing here yet", "Здесь пока пусто");
  text("Repair", "Repair", "Починить");
  text("RepairAll", "Repair all", "Чинить всё");
  text("NotForRaces", "Not for races", "Не для гонок");
  text("OnlyForTitans", "Only for mech battles", "Только для битв мехов");
  text("DamageOverDistance", "Damage in %, by distance in metres", "Урон в % по дистанции в метрах");
  text("NotForRoyale", "In the \"Battle royale\" all start empty-handed: nothing from the shop goes there.",
       "Покупки не попадают в королевскую битву: там все начинают с пустыми руками.");
  text("RentEnded", "Your rental has ended", "Аренда закончилась");
  text("TrialEnded", "The trial is over", "Пробный срок истёк");
  text("KeepForGood", "Buy these, and they are yours for good.", "Купите, и они останутся у вас навсегда.");
  text("DamageType_Kinetic", "Impact", "Удар");
  text("DamageType_Explosive", "Explosion", "Взрыв");
  text("DamageType_Fire", "Fire", "Огонь");
}

TEXTS("InfoElement") {
  text("Firerate", "Fire rate", "Темп огня");
  text("Stability", "Stability", "Кучность");
  text("DistanceEffeciency", "Range", "Дальность");
  text("Scope", "Sight", "Прицел");
  // The Russian word is the same as in the shop's Title above: there it means a shop, here a
  // magazine.
  text("AmmoCapacity", "Magazine", "Магазин");
  text("GreandeCount", "You have", "У вас есть");
  text("MedkitCount", "You have", "У вас есть");
  text("GrenadeArea", "Blast radius", "Радиус взрыва");
  // The unit is part of the label, here seconds and in the next four lines percent.
  text("GrenadeCooldown", "Cooldown, s", "Перезарядка, с");
  text("ReloadSpeed", "Reload time, %", "Перезарядка, %");
  text("RunningSpeedChange", "Running, %", "Бег, %");
  text("SpreadFromShooting", "Spread, %", "Разброс, %");
  text("CashChange", "Cash, %", "Наличные, %");
  text("Speed", "Speed", "Скорость");
  text("Acceleration", "Acceleration", "Разгон");
  text("Control", "Handling", "Управляемость");
  text("MainWeapon", "Main weapon", "Главное орудие");
  text("SecondWeapon", "Second weapon", "Второе орудие");
  text("Strength", "Toughness", "Прочность");
}

TEXTS("Chests") {
  text("Title", "Chests", "Сундуки");
  text("None", "From the shop and for new levels", "В магазине и за новые уровни");
  text("YouWon", "You have won!", "Ваш приз!");
}
