/*
 * Supplies the words of the lobby and its windows, in English and Russian: modes and notices, the
 * search for a battle, the profile with its statistics, and the options. Each window has a
 * category of its own, so the same term can be worded differently in each, as Title and Welcome
 * are. Some wordings quote names of modes or repeat a label from another category, and these have
 * to be changed together.
 */
#include "content/texts/Texts.h"

TEXTS("Lobby") {
  text("Ok", "OK", "ОК");
  text("Cancel", "Cancel", "Отмена");
  text("Back", "Back", "Назад");
  text("Start", "Start", "Начать");
  text("Notice", "Please note", "Внимание");
  text("Sure", "Are you sure?", "Вы уверены?");
  text("Welcome", "Welcome!", "Добро пожаловать!");
  // Four lines, one for each place to go, parted by \n. The pieces of a language are joined by the
  // compiler, so the \n at the end of the first piece is what puts the shop on its own line. The
  // names before the colon should match the labels the player looks for, such as Training below.
  text("AfterTutorial",
       "Play: battles with other players\nTraining: opponents who come to you\nCity: people with a job for you\n"
       "Shop: weapons for what you have earned",
       "Играть — матчи с другими игроками\nТренировка — противники придут сами\nГород — люди, у которых есть дело\n"
       "Магазин — оружие на заработанное");
  // In small letters, as a remark beside a level and not as a heading.
  text("MaxLevel", "max level", "макс. уровень");

  text("ChooseMode", "Choose a mode", "Выберите режим");
  text("New", "NEW", "НОВОЕ");
  text("ComingSoon", "Coming soon", "Скоро");
  text("OnlyLeader", "The leader starts it", "Запускает лидер");
  text("BrokenGear", "Some of your gear is broken", "Часть снаряжения сломана");
  text("BrokenWeapon", "One of your weapons is broken", "Часть вашего оружия сломана");
  text("FindGame", "Random battle", "Случайный бой");
  text("FindGameHint", "Play with others of your level", "Игра с соперниками вашего уровня");
  // Other wordings quote this name: AfterTutorial, WaitingOrTraining in Hud, AloneOrTraining in
  // Search, and a hint on the loading screens. A new name has to go into all of them, and in
  // Russian with the right ending, as in «Тренировке».
  text("Training", "Training", "Тренировка");
  text("TrainingHint", "Opponents come in ever stronger waves. No connection is needed.",
       "Противники идут волнами, каждая сильнее прошлой. Связь не нужна.");
  text("TrackHint", "Nobody comes, and no clock runs: try every car, mech and helicopter.",
       "Ни противников, ни таймера: пробуйте любые машины, мехов и вертолёты.");
  text("OfflineOffer", "Would you like to play offline?", "Сыграть без сети?");

  text("Leaders", "Leaders", "Лидеры");
  text("AllModes", "All modes", "Все режимы");
  text("LeadersHint", "You and your friends. Every round that you finish brings stars.",
       "Вы и ваши друзья. Каждый сыгранный раунд приносит звёзды.");

  text("NoConnection", "No connection", "Нет соединения");
  text("Unsaved", "No free space: nothing is saved", "Нет места: ничего не сохраняется");
  text("Reconnecting", "The game keeps trying to reach its servers.", "Игра продолжает искать свои серверы.");
  // One number serves both protocols: with 7000 it reads "port 7000, UDP and TCP".
  text("CheckPort", "Check your network: port {0}, UDP and TCP.", "Проверьте сеть: порт {0}, UDP и TCP.");
  text("SlowConnection", "Slow connection", "Медленная связь");
  // The first of several explanations for a match that went on or ended without the player: slow
  // connection, standing still, a long loss of connection, the end of the match, or the game being
  // closed. Each names its own cause, so that the player knows what to do differently.
  text("LeftForPing", "The connection was too slow to go on with the match.",
       "Связь была слишком медленной, чтобы продолжать матч.");
  text("LeftForIdling", "You stood still for too long, so the match went on without you.",
       "Вы слишком долго стояли на месте, и матч продолжился без вас.");
  text("LinkLost", "You were disconnected for too long to rejoin the match.",
       "Связи не было слишком долго: вернуться в матч нельзя.");
  text("MatchIsOver", "The match ended while you were disconnected.", "Матч закончился, пока не было связи.");
  text("ClosedInMatch", "The game closed during a battle royale, which went on without you.",
       "Игра закрылась посреди королевской битвы, и та продолжилась без вас.");
  // A full sentence of its own, so it can follow any of the explanations above. In Russian the sum
  // stands behind a colon, which spares the noun an ending for each number.
  text("PaidForLost", "The match brings you {0} in cash.", "Матч принёс вам наличные: {0}.");
  text("RoomFull", "This room is full. Please try another one.", "Эта комната заполнена. Попробуйте другую.");
}

TEXTS("Search") {
  // Repeats the wording of FindGame in the Lobby category, so that the window carries the name of
  // what was chosen there.
  text("Title", "Random battle", "Случайный бой");
  text("Looking", "Looking for players…", "Ищем игроков…");
  text("Alone", "You are the only one waiting.", "Пока вы ждёте в одиночку.");
  // Adds to Alone a way to play at once, just as WaitingOrTraining does to Waiting in the Hud
  // category.
  text("AloneOrTraining", "You are the only one waiting. \"Training\" has opponents at once.",
       "Пока вы ждёте в одиночку. В «Тренировке» противники есть сразу.");
  text("Waiting", "Players waiting: {0}", "Игроков в ожидании: {0}");
  text("Found", "Battle found!", "Матч найден!");
}

TEXTS("Profile") {
  text("Title", "Profile", "Профиль");
  text("General", "General", "Общее");
  text("Achievements", "Achievements", "Достижения");
  text("HiddenCoins", "Hidden coins", "Спрятанные монеты");
  text("Online", "Online", "В сети");
  // Means playing without a connection, hence "Без сети". In the Friends category the same English
  // word describes a person who is away, and there the Russian is "Не в сети".
  text("Offline", "Offline", "Без сети");
  text("TimePlayed", "Time played", "Время в игре");
  text("CashEarned", "Cash earned", "Заработано");
  text("CashSpent", "Cash spent", "Потрачено");
  text("Missions", "Missions done", "Пройдено миссий");
  text("Id", "Player ID", "ID игрока");
  // Stands in for an empty ring and tells how to fill it: this one through play with others,
  // OfflineHint through the city.
  text("OnlineHint", "Nothing yet. Play with others to fill this ring.",
       "Пока пусто. Играйте с другими, чтобы заполнить кольцо.");
  text("OfflineHint", "Nothing yet. Explore the city to fill this ring.",
       "Пока пусто. Исследуйте город, чтобы заполнить кольцо.");
  text("InMatches", "In matches", "В матчах");
  text("InCity", "In the city", "В городе");
  text("Destroyed", "Vehicles destroyed", "Уничтожено техники");
  text("Cars", "Cars", "Машины");
  text("Tanks", "Tanks", "Танки");
  text("Helicopters", "Helicopters", "Вертолёты");
  text("Boats", "Boats", "Лодки");
  text("Bikes", "Motorbikes", "Мотоциклы");
  text("Cops", "Police", "Полицейские");
  text("Citizens", "Citizens", "Горожане");
  text("Bandits", "Bandits", "Бандиты");
  text("Zombies", "Zombies", "Зомби");

  text("Statistics", "Statistics", "Статистика");
  text("Copy", "Copy ID", "Копировать");
  text("Rounds", "Rounds", "Раунды");
  text("Wins", "Wins", "Победы");
  // First place is left out although the term suggests five places, because it is counted under
  // Wins. Of 10 rounds with 2 first places and 3 finishes from second to fifth, Wins would show 2
  // and Top5 would show 3.
  text("Top5", "Places 2 to 5", "Места 2–5");
  text("Kills", "Kills", "Убийства");
  text("Headshots", "Headshots", "В голову");
  text("MostKills", "Most kills in a round", "Рекорд убийств за раунд");
  // The label promises a share for each round and not a percentage: 2 wins in 10 rounds are 0.2.
  // Top5Rate and KillRate are worded in the same way.
  text("WinRate", "Wins per round", "Побед за раунд");
  text("Top5Rate", "Places 2 to 5 per round", "Мест 2–5 за раунд");
  text("KillRate", "Kills per round", "Убийств за раунд");
  text("KillsPerDeath", "Kills per death", "Убийств на одну смерть");

  text("AskName", "What is your name?", "Как вас зовут?");
  text("NameHint", "Other players will see it. You can change it in your profile.",
       "Это имя увидят другие игроки. Сменить его можно в профиле.");
  text("Another", "Another", "Другое");
  text("MyOwn", "My own", "Своё");
  text("Done", "Done", "Готово");
  text("LevelUp", "New level!", "Новый уровень!");
  text("Great", "Great!", "Отлично!");
}

TEXTS("Options") {
  text("Title", "Options", "Настройки");
  text("General", "General", "Общие");
  text("Sound", "Sound", "Звук");
  text("Music", "Music", "Музыка");
  text("Language", "Language", "Язык");
  text("Quality", "Picture quality", "Качество графики");
  // The Russian forms of Low, Mid and High are neuter to agree with "качество" in Quality. They
  // would be wrong beside a setting whose noun has another gender.
  text("Low", "Low", "Низкое");
  text("Mid", "Medium", "Среднее");
  text("High", "High", "Высокое");
  text("Shadows", "Simple shadows", "Простые тени");
  text("FrameRate", "Frames per second", "Кадров в секунду");
  text("Privacy", "Privacy policy", "Ваши данные");
  text("Welcome", "First steps", "С чего начать");
  text("StartAgain", "Start again", "Начать заново");
  text("Restore", "Restore purchases", "Восстановить покупки");
  text("Community", "Community", "Сообщество");

  text("Controls", "Controls", "Управление");
  text("Looking", "Sensitivity", "Чувствительность");
  text("Aiming", "While aiming", "При прицеливании");
  text("Doors", "Open doors", "Открывать двери");
  // An answer to Doors that continues its sentence: in Russian the form "Кнопкой" means "with a
  // button". ByTap does the same, so neither works as a heading.
  text("ByButton", "With a button", "Кнопкой");
  text("ByTap", "With a tap", "Касанием");
  text("Driving", "Steer cars", "Рулить");
  text("Arrows", "Arrows", "Стрелки");
  text("Stick", "Stick", "Джойстик");
  text("Invert", "Invert the camera", "Инверсия камеры");
  text("Layout", "Arrange the buttons", "Расставить кнопки");

  text("Fight", "Combat", "Бой");
  text("AutoFire", "Auto fire", "Автоогонь");
  // The condition about touching the view holds for fingers only, so the _keys twin drops it. The
  // Tutorial category has its own pair under the same terms, which should tell the player the
  // same.
  text("AutoFireHint", "Fires at an enemy in the crosshair while you touch the view.",
       "Стреляет по врагу в прицеле, пока палец на экране.");
  text("AutoFireHint_keys", "Your weapon fires when an enemy is in the crosshair.",
       "Оружие стреляет само, когда враг в прицеле.");
  text("AimHelp", "Aim assist", "Помощь в наведении");
  text("AimHelpHint", "The crosshair follows an enemy a little.", "Прицел немного следует за врагом.");
  text("AutoZoom", "Auto zoom", "Автоприближение");
  text("AutoZoomHint", "The view closes in on your target.", "Камера сама приближает цель.");
  text("Damage", "Show damage", "Показывать урон");
  text("DamageHint", "Marks show the hits of a fight.", "Отметки показывают попадания.");
  text("PressToAim", "Press hard to aim", "Прицел по нажиму");
  text("PressToJump", "Press hard to jump", "Прыжок по нажиму");

  // Dragging and touching do different things to the same button, so the hint has to name both:
  // the one moves it, the other leads to its size.
  text("LayoutHint", "Drag a button to move it. Touch it to change its size.",
       "Перетащите кнопку. Коснитесь её, чтобы изменить размер.");
  text("OnFoot", "On foot", "Пешком");
  text("InCar", "In a car", "В машине");
  text("LeftHand", "Left-handed", "Для левши");
  text("RightHand", "Right-handed", "Для правши");
  text("Reset", "Reset", "Сброс");
  text("Undo", "Undo", "Вернуть");
  // The Russian is feminine because it speaks of a button, "кнопка". It cannot be reused for
  // things of another gender.
  text("Shown", "Shown", "Видна");
}
