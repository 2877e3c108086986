/*
 * Labels of the developer's tools: commands, values to set, the figures of a tank, the world, a
 * test match and a workbench for painting the ground. They are plain terms of the one group
 * "Tools", so short names like Tanks, Chests or Cash may stand in other groups with other words.
 * They are translated too, because the writer takes no text without its Russian.
 */
#include "content/texts/Texts.h"

/// For those who work on the game.
TEXTS("Tools") {
  text("Console", "Developer's tools", "Инструменты разработчика");
  text("Apply", "Apply", "Применить");
  text("FrameRate", "Frame rate", "Частота кадров");
  text("Keys", "Keys in a match", "Клавиши в матче");
  text("KeyMouse", "Free the mouse", "Освободить мышь");
  text("KeyLook", "Look around", "Осмотреться");
  text("KeyShoot", "Shoot", "Стрелять");
  text("KeyJump", "Jump", "Прыгнуть");

  // Commands
  text("Chests", "Chests", "Сундуки");
  text("Reputation", "Reputation", "Репутация");
  text("Achievements", "Achievements", "Достижения");
  text("World", "Snow and zone", "Снег и зона");
  text("TestMatch", "Test match", "Тестовый матч");
  text("Everything", "VIP and all products", "VIP и все товары");

  text("Tanks", "My tank", "Мой танк");
  text("ReadSaves", "Read the cloud", "Читать облако");
  text("WriteSaves", "Write the cloud", "Писать в облако");

  // Values
  text("Bot", "A test player plays for me", "За меня играет тестовый игрок");
  // "He" is the test player of the line above, so the two texts belong together.
  text("BotHalfway", "He jumps at half the flight", "Он прыгает на полпути");
  text("Cash", "Cash", "Наличные");
  text("Gold", "Gold", "Золото");
  text("Pace", "Speed of time", "Скорость времени");

  // Chests
  text("Count", "Waiting", "Ждут");
  text("Add", "Add", "Добавить");
  text("RemoveAll", "Remove", "Убрать");
  text("OpenTime", "Set wait", "Задать время");
  text("Simulate", "Open all but one", "Открыть все, кроме одного");
  text("ClearLog", "Clear", "Очистить");

  // Reputation and achievements
  text("Captured", "Captured", "Захвачен");
  text("Locked", "Locked", "Заблокирован");
  text("Unlocked", "Unlocked", "Разблокирован");
  text("Save", "Save", "Сохранить");
  text("Revert", "As if never begun", "Как будто не начато");

  // A tank
  text("TurretTurn", "The turret turns, degrees a second", "Поворот башни, градусов в секунду");
  // Mind the units: the hull turns by degrees a step, the turret by degrees a second, so the two
  // figures cannot be compared as they stand.
  text("HullTurn", "The hull turns, degrees a step", "Поворот корпуса, градусов за шаг");
  text("TopSpeed", "Top speed, km/h", "Наибольшая скорость, км/ч");

  // The world
  text("SnowOn", "Let it snow", "Включить снег");
  text("SnowOff", "Stop the snow", "Выключить снег");
  text("ZoneHarmless", "The zone hurts nobody here", "Зона не наносит мне урона");
  text("ZoneStops", "The zone stands still", "Зона стоит на месте");

  // A test match
  text("Players15", "A battle royale waits for 15 players", "Королевская битва ждёт 15 игроков");
  text("Players30", "A battle royale waits for 30 players", "Королевская битва ждёт 30 игроков");
  // The dots carry on the sentence of Players15 or Players30, so this text makes sense only after
  // one of them.
  text("Parties2", "… and for 2 parties", "… и 2 команды");
  text("Enter", "To the test scene", "На тестовую сцену");

  // The workbench
  text("Painter", "Paint the ground", "Раскрасить землю");
  text("Red", "Red", "Красный");
  text("Green", "Green", "Зелёный");
  text("Blue", "Blue", "Синий");
  text("Black", "Black", "Чёрный");
  text("Brighten", "Brighten", "Ярче");
  // Blurring names the action and Blur, further down, its strength. Mixing up the two terms would
  // put the wrong label on a control.
  text("Blurring", "Blur", "Размыть");
  text("Plant", "Grass", "Трава");
  text("Radius", "Radius", "Радиус");
  text("Softness", "Softness", "Мягкость");
  text("Transparency", "TRANSPARENCY", "ПРОЗРАЧНОСТЬ");
  text("Brightness", "Darker / Brighter", "Темнее / Ярче");
  text("Blur", "Strength of the blur", "Сила размытия");
  text("Renderers", "Hide what is drawn", "Скрыть объекты");
  text("All", "Show all", "Показать всё");
  // By its words it takes one wall after another, and All above is the way back.
  text("HideObject", "Hide the next wall", "Скрыть следующую стену");
}
