/*
 * Supplies wordings shared by many parts of the game, in English and Russian: results of matches,
 * warnings, purchases, time units and a few short categories of their own. Each TEXTS block names
 * a category, and each text call in it gives a term, the English wording and the Russian one, in
 * that order. Numbered placeholders such as {0} mark where a value goes, so a wording may move or
 * leave out a value but must not renumber it. The literals are plain narrow strings with Cyrillic
 * in them, so the file must keep an encoding that the compiler reads correctly.
 */
#include "content/texts/Texts.h"

TEXTS("Common") {
  text("UpdateGame", "Version {0} is out. Please update the game.", "Вышла версия {0}. Пожалуйста, обновите игру.");
  // Does not say which side is behind, so the same words fit an old game with a new server and the
  // reverse.
  text("OtherVersion", "The versions of game and servers differ. Update the older one, and restart both.",
       "Версии игры и серверов различаются. Обновите то, что старее, и перезапустите всё.");
  text("Info_Bands", "This map is still being downloaded.", "Эта карта ещё загружается.");
  text("InfoParty_Bands", "Someone in your party is still downloading this map.",
       "У кого-то из группы эта карта ещё загружается.");

  // Matches
  text("TeamWin", "Victory!", "Победа!");
  text("TeamLose", "Defeat", "Поражение");
  text("TeamDraw", "Draw", "Ничья");
  text("ravloWin", "You are the last one standing!", "Вы последний выживший!");
  text("ravloPartyWin", "Your party has won!", "Ваша группа победила!");
  text("ravloOutlived", "You have outlived all others!", "Вы пережили всех остальных!");
  // Claims no victory, unlike ravloWin and ravloOutlived, because without opponents there was
  // nothing to win.
  text("ravloAlone", "There was nobody to beat", "Соперников не было");
  text("ravloLose", "Better luck next time", "В другой раз повезёт");
  text("ravloWaitTeam", "Your team fights on", "Ваша команда ещё в бою");
  text("lb_You", "You", "Вы");
  text("lb_HPdamage", "HP", "ОЗ");
  text("ravlCar", "Car", "Машина");
  // {0} is who did it, {1} the victim, {2} the means and {3} the number left. With Ann, Bob, Rifle
  // and 7 the English gives "Ann took out Bob with Rifle. 7 left", the Russian "Вы выбили игрока
  // Bob (Rifle). Осталось: 7". The Russian has no {0}, yet the other values keep their numbers, so
  // both languages can share one list.
  text("ravloMainStats", "{0} took out {1} with {2}. {3} left", "Вы выбили игрока {1} ({2}). Осталось: {3}");
  text("dmMainStats", "{0} took out {1} with {2}", "Вы выбили игрока {1} ({2})");
  text("suicide", "Nobody to blame", "Винить некого");
  text("Kill_Poison", "Poison", "Яд");
  text("Airdrop_go", "A supply drop is on its way!", "Груз уже в пути!");
  text("sphereStartNow", "The safe zone is shrinking!", "Безопасная зона сужается!");
  // The number stands behind a colon, so the Russian noun need not change its ending: the same
  // words fit 1, 3 and 12.
  text("lb_palyersforstart", "Waiting for players: {0}", "Ждём игроков: {0}");
  text("cantGetUpHere", "There is no room to stand up here", "Здесь нельзя встать");
  text("cantLieDownHere", "There is no room to lie down here", "Здесь нельзя лечь");
  text("cantCallCarHere", "There is no room for your car here", "Здесь нет места для машины");
  text("standStillToHeal", "Stand still to heal", "Стойте на месте, чтобы подлечиться");
  text("standStillToDrink", "Stand still to drink it", "Стойте на месте, чтобы выпить");
  text("backpackNoSpace", "Your backpack is full", "Рюкзак полон");
  text("lootIsSearched", "Somebody else is searching this", "Здесь роется кто-то другой");
  text("backpackTooSmall", "This backpack is too small for your things", "Этот рюкзак слишком мал для ваших вещей");

  // Lobby
  text("Key_0000", "From level {0}", "С уровня {0}");
  text("Key_0007", "Your free chest is ready", "Бесплатный сундук готов");
  text("Key_0008", "Come and see what is inside!", "Загляните, что внутри!");
  text("Key_0012", "Watch", "Смотреть");
  text("Key_0013", "Open", "Открыть");
  text("Key_0020", "Wait…", "Подождите…");
  text("PushContract_title", "New quests", "Новые задания");
  text("PushContract_text", "Today's quests are waiting for you!", "Сегодняшние задания ждут вас!");
  text("wrongNickName", "Please enter a name", "Введите имя");
  text("lobbyPlayerInvite", "{0} invites you to a party", "{0} зовёт вас в группу");

  text("restoring_purchases", "Restoring your purchases…", "Восстанавливаем покупки…");
  text("restored_purchases", "Your purchases are back", "Покупки восстановлены");
  // The two endings without success are kept apart: this one leaves the player nothing to do,
  // while not_restored_purchases2 asks for a sign-in and another try.
  text("not_restored_purchases1", "There is nothing to restore", "Восстанавливать нечего");
  text("not_restored_purchases2", "Please sign in and try again", "Войдите в учётную запись и попробуйте ещё раз");

  text("rateOurApp1", "Do you like the game?", "Нравится игра?");
  text("rateOurApp2", "Please take a moment to rate it.", "Пожалуйста, оцените её.");
  text("rateOurApp3", "Rate", "Оценить");
  text("rateOurApp4", "Later", "Позже");
  text("rateOurApp5", "No, thanks", "Нет, спасибо");

  // For 1, for 2 to 4, for 5 and more
  text("Hours_nominativ", "h", "час");
  text("Hours_genetiv", "h", "часа");
  text("Hours_plural", "h", "часов");
  // These forms suit a bare count, as in "21 минута". After a word such as "через" Russian wants
  // "минуту", so they do not fit into every sentence.
  text("Minutes_nominativ", "min", "минута");
  text("Minutes_genetiv", "min", "минуты");
  text("Minutes_plural", "min", "минут");
}

TEXTS("Quests") { text("Day", "Day {0}", "День {0}"); }

TEXTS("Lobby_LevelUp") { text("3d_map_level", "Level", "Уровень"); }

TEXTS("Game_Pause") {
  text("lb_mission_prigress_lost", "Your progress in the current mission will be lost.",
       "Прогресс текущей миссии будет потерян.");
}
