/*
 * Supplies the words that a player sees in and around a round, in English and Russian: waiting,
 * status, causes of death, the lists of players, the pause and the results. The terms follow the
 * course of a round, from waiting for others to the rewards and the way back to the lobby. A small
 * second category names the ranks of reputation.
 */
#include "content/texts/Texts.h"

TEXTS("Hud") {
  // During a round
  text("Waiting", "Looking for other players…", "Ищем других игроков…");
  text("WaitingForParty", "A party is still gathering…", "Группа ещё собирается…");
  text("NobodyElse", "Nobody else is here yet", "Здесь пока больше никого");
  // The unit is part of the wording and is the same in both languages, so the value has to be in
  // kilometres per hour already. The same holds for metres in Distance.
  text("Speed", "{0} km/h", "{0} км/ч");
  text("Distance", "{0} m", "{0} м");
  // Says the same as Waiting and adds a way out. It quotes the name of a mode, so it has to agree
  // with the term Training in the Lobby category.
  text("WaitingOrTraining", "Looking for other players… \"Training\" has opponents at once.",
       "Ищем других игроков… В «Тренировке» противники есть сразу.");
  text("OtherModes", "There are players in other modes. Join them", "В других режимах есть игроки. Перейти к ним");
  text("NewLevel", "New level: {0}!", "Новый уровень: {0}!");
  // The wording uses the values out of order: {0} is the thing lent and {1} the time. With "Rifle"
  // and "5 min" it gives "Try it for 5 min after you respawn: Rifle".
  text("Lent", "Try it for {1} after you respawn: {0}", "Проба на {1} после возрождения: {0}");
  text("Down", "You are down. A mate beside you can help you up: {0} s",
       "Вы ранены. Товарищ рядом может вас поднять: {0} с");
  text("NoAmmo", "No ammo", "Нет патронов");
  // Unfinished on purpose: a name has to follow. Killed is the complete sentence for when there is
  // no name to show.
  text("KilledBy", "Taken out by", "Вас выбил игрок");
  text("Killed", "You were taken out", "Вас выбили");
  // The DiedOf terms are bare nouns that name a cause, not sentences. A new cause should follow
  // that pattern, or it will not read like the others.
  text("DiedOfBlast", "An explosion", "Взрыв");
  text("DiedOfFire", "Fire", "Огонь");
  text("DiedOfCrash", "A crash", "Авария");
  text("DiedOfFall", "A long fall", "Падение с высоты");
  text("DiedOfDepth", "The depths", "Пучина");
  text("DiedOfZone", "The zone", "Зона");
  text("Panorama", "Overview", "Обзор");
  text("StopWatching", "Back", "Назад");
  text("Reconnecting", "Connection lost.\nReconnecting…", "Связь потеряна.\nВосстанавливаем…");
  text("Away", "no connection", "нет связи");
  text("MapUnavailable", "This map is not available", "Эта карта недоступна");

  // Lists
  text("Player", "Player", "Игрок");
  text("Score", "Score", "Очки");
  text("Kills", "Kills", "Убийства");
  text("Flag", "Flag", "Флаг");
  text("YourTeam", "Your team", "Ваша команда");
  text("OtherTeam", "Opponents", "Соперники");

  // Pause
  text("Pause", "Pause", "Пауза");
  text("Resume", "Resume", "Продолжить");
  text("Options", "Options", "Настройки");
  text("Replay", "Restart", "Начать заново");
  text("Leave", "Leave", "Выйти");
  text("GoesOn", "The match goes on meanwhile", "Матч тем временем продолжается");

  // Before and after a round
  text("GetReady", "Get ready", "Приготовьтесь");
  text("Start", "Start", "Начать");
  text("RoundOver", "The round is over", "Раунд окончен");
  // The For terms give the reasons for a reward, one for each line of a sum, so they stay short
  // and name the reason alone.
  text("ForRound", "Round", "Раунд");
  text("Experience", "Experience", "Опыт");
  text("ForOpponents", "Opponents", "Противники");
  text("ForFirstWin", "First win", "Первая победа");
  text("ForFirstMatch", "First match", "Первый матч");
  text("MatchOver", "The match is over", "Матч окончен");
  text("PlayOn", "Play on", "Ещё раунд");
  text("ToLobby", "Lobby", "В лобби");
  text("ZombiesWin", "The zombies win", "Победили зомби");
  text("HumansWin", "The humans win", "Победили люди");
  text("Survived", "You survived", "Вы уцелели");
  text("FirstPlace", "First place!", "Первое место!");
  text("SecondPlace", "Second place", "Второе место");
  text("ThirdPlace", "Third place", "Третье место");
  text("Reputation", "Reputation", "Репутация");
  text("Rewards", "Your reward", "Ваша награда");
  text("Take", "Take", "Забрать");
}

TEXTS("Game_Reputation") {
  text("Newcomer", "Newcomer", "Новичок");
  text("Local", "Local", "Местный");
  text("Boss", "Boss", "Босс");
  text("Legend", "Legend", "Легенда");
}
