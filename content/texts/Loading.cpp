/*
 * Supplies the words for starting and loading, in English and Russian: progress, trouble with the
 * servers, the update, the policy, and the hints on the loading screens. The hints are not given
 * terms by hand: two local helpers build them from a running counter. The order of the calls
 * therefore decides which term a hint gets.
 */
#include "content/texts/Texts.h"

TEXTS("Start") {
  text("Starting", "Getting ready…", "Подготовка…");
  text("Loading", "Loading…", "Загрузка…");
  text("ToLobby", "Back to the lobby…", "Возвращаемся в лобби…");
  // Covers two causes at once, no connection and no free space, so it is right without knowing
  // which one applies. NoServers names the connection alone.
  text("NoDownload", "The servers cannot be reached, or there is no free space. The game goes on as soon as it can.",
       "Нет связи с серверами или свободного места. Игра продолжится, как только сможет.");
  text("NoServers", "The servers cannot be reached. The game goes on trying.",
       "Нет связи с серверами. Игра пробует снова.");
  text("Update", "Update", "Обновить");
  text("NewVersion", "New version", "Новая версия");
  text("PolicyTitle", "Before you play", "Прежде чем играть");
  // Each language is split into two literals that the compiler joins. The space at the end of the
  // first piece keeps "and" and "nothing" apart, and the comma between the languages keeps them
  // two arguments.
  text("Policy",
       "The game keeps your name, your progress and how you play on its servers, so that others can meet you and "
       "nothing gets lost.",
       "Игра хранит на своих серверах ваше имя, прогресс и то, как вы играете, чтобы другие могли вас встретить и "
       "ничего не пропало.");
  text("Accept", "Accept", "Принять");
  text("Play", "Play", "Играть");
}

TEXTS("Loading_Screens") {
  // Both helpers capture this by reference, so they share one count. It starts at 0 and is raised
  // before use, so the first hint gets 1 and the last one 15, without gaps.
  int number = 0;
  const auto hint = [&](const char* english, const char* russian) {
    text(Join("Lobby_to_Game_podskazki_", ++number), english, russian);
  };
  // Does not raise the counter, so it belongs to the hint right before it: after the first hint it
  // yields Lobby_to_Game_podskazki_1_keys. Call it at most once per hint and not before the first
  // one, or terms repeat or get the number 0.
  const auto hintForKeys = [&](const char* english, const char* russian) {  // for who plays with them
    text(Join("Lobby_to_Game_podskazki_", number, "_keys"), english, russian);
  };
  hint("Crouch: you are harder to hit, and you aim better.", "Присядьте: в вас труднее попасть, а целиться легче.");
  hintForKeys("Crouch with C: you are harder to hit, and you aim better.",
              "Присядьте клавишей C: в вас труднее попасть, а целиться легче.");
  hint("A shot to the head does the most damage.", "Выстрел в голову наносит больше всего урона.");
  hint("Reload behind cover, not in front of it.", "Перезаряжайтесь за укрытием, а не перед ним.");
  hint("Shotguns win in houses, rifles on the beach.", "В домах сильнее дробовик, на пляже — автомат.");
  hint("You cannot aim well on the run. Stop before you shoot.",
       "На бегу плохо целиться. Остановитесь перед выстрелом.");
  hint("Climb up: you will see everybody. And everybody will see you.",
       "Заберитесь повыше: увидите всех. Правда, и все увидят вас.");
  hint("Listen: steps tell you who is behind the wall.", "Прислушайтесь: шаги выдают того, кто за стеной.");
  hint("Move the buttons to where your fingers are: in the options.",
       "Передвиньте кнопки туда, где ваши пальцы: это можно в настройках.");
  // Replaces hint 8, which is about moving buttons on the screen and is of no use with keys. A
  // hint put in between would take this one over.
  hintForKeys("All keys are listed in the pause: press Esc.", "Все клавиши перечислены в паузе: нажмите Esc.");
  hint("Crouch on a roof, and hardly anybody will see you.", "Присядьте на крыше — и вас почти никто не заметит.");
  hint("New to a map? Get to know it in \"Training\" first.", "Новая карта? Изучите её в «Тренировке».");
  hint("Crates stop bullets. Barrels do, too.", "Ящики останавливают пули. Бочки тоже.");
  hint("Change to your pistol: that is faster than reloading.", "Возьмите пистолет: это быстрее, чем перезарядка.");
  hintForKeys("Turn the wheel to your pistol: that is faster than reloading.",
              "Возьмите пистолет колесом мыши: это быстрее, чем перезарядка.");
  hint("After each fight look around before you move on.", "После каждого боя осмотритесь, прежде чем идти дальше.");
  hint("In most modes you are back in seconds. So are your enemies.",
       "Почти во всех режимах вы вернётесь через секунды. Враги тоже.");
  // New hints are best added after this one. One inserted further up shifts the numbers of all
  // that follow, though each _keys wording moves along with its hint.
  hint("The middle of the map is the shortest way, and the most dangerous one.",
       "Середина карты — самый короткий путь и самый опасный.");
}
