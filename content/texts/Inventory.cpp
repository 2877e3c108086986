/*
 * Supplies the words of the inventory and of the panel with an item's properties, in English and
 * Russian. Inventory labels that come before a value end in a colon and a space, while those in
 * InfoElement are bare names.
 */
#include "content/texts/Texts.h"

TEXTS("Inventory") {
  text("Title", "Inventory", "Снаряжение");
  text("Nearby", "Nearby", "Рядом");
  text("Backpack", "Backpack", "Рюкзак");
  text("DropHere", "Hold an item, then drag it here to put it down",
       "Удерживайте предмет и перетащите сюда, чтобы выложить");
  text("Reorder", "Hold a weapon below, then drag it to another slot",
       "Удерживайте оружие внизу и перетащите в другую ячейку");
  text("Take", "Take", "Взять");
  // Keep the space at the end: a value can follow directly, and 30 gives "Magazine: 30".
  text("Magazine", "Magazine: ", "Магазин: ");
  text("Armor", "Armour: ", "Броня: ");
  text("Heals", "Heals, %: ", "Лечит, %: ");
  text("UseTime", "Use time, s: ", "Применение, с: ");
  text("AmmoFor", "For: ", "Для: ");
}

TEXTS("InfoElement") {
  text("Efficiency", "Power", "Мощь");
  text("FireRate", "Fire rate", "Темп огня");
  // The wording turns the term round: spread is bad, stability is good. A value shown under it
  // therefore has to grow as the shots scatter less.
  text("Spread", "Stability", "Кучность");
  text("Area", "Blast radius", "Радиус взрыва");
  text("HealthEffeciency", "Toughness", "Живучесть");
  text("Durability", "Durability", "Прочность");
  text("Protection", "Protection", "Защита");
  text("MedkitRecovery", "Heals, %", "Лечит, %");
  text("ActionTime", "Lasts, s", "Действует, с");
  text("MedkitCastTime", "Use time, s", "Применение, с");
  text("MedkitCooldown", "Cooldown, s", "Перезарядка, с");
}
