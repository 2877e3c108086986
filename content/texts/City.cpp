/*
 * Registers two lobby texts about the city and the texts of the map, each with a key, the English
 * and the Russian wording.
 */
#include "content/texts/Texts.h"

TEXTS("Lobby") {
  text("City", "City", "Город");
  text("CityOnline", "City online", "Город онлайн");
}

TEXTS("Map") {
  text("Title", "Map", "Карта");
  text("FindMe", "Find me", "Где я");
  text("Legend", "Legend", "Значки");
  text("Hint", "Tap the map to set a marker", "Коснитесь карты, чтобы поставить метку");
  // The same hint in other words: "Hint" speaks of a tap and this one of a click, so a change in
  // meaning belongs in both.
  text("Hint_keys", "Click the map to set a marker", "Щёлкните по карте, чтобы поставить метку");
  text("Leave", "Leave", "Уйти");
  text("Player", "You", "Вы");
  text("Marker", "Marker", "Метка");
  text("Lift", "Lift to a roof", "Лифт на крышу");
  text("helicopter", "Helicopter", "Вертолёт");
  text("Ferry", "Ferry", "Паром");
  text("Entrance", "To another map", "На другую карту");
  text("Mission", "Mission", "Миссия");
  text("Police", "Police", "Полиция");
  text("Aggressive", "Enemy", "Враг");
  text("Fight", "Fight online", "В бой по сети");
  text("MyCar", "Your vehicle", "Ваша машина");
}
