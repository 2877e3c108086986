/*
 * Texts of a round in progress and of the awards for kills and deeds. "Match" is a plain list of
 * terms; "Killstreaks" goes through a small helper that turns one line into two terms, a title and
 * a subtext. Both end in the same writer, which refuses an empty language and a repeated term, so
 * an id may be given to the helper only once.
 */
#include "content/texts/Texts.h"

TEXTS("Match") {
  text("Broken", "Broken: {0}. The shop repairs it", "Сломалось: {0}. Починят в магазине");
  text("TrainingGroup", "Wave {0} is coming", "Волна {0}");
  text("PlayersToStart", "{0} more needed to start", "Нужно {0} человек до старта");
  text("RetakeFlag", "Retake the flag", "Отбейте флаг");
  text("HoldFlag", "Hold the flag", "Удержите флаг");
  text("ContestedFlag", "Both teams are here: drive the others off", "Здесь обе команды: прогоните соперников");
  // This text and the next two differ in how flags score: a single flag, all flags only together,
  // or each flag by itself.
  text("OnePoint", "Take the flag: it scores while you hold it", "Захватите флаг: пока он ваш, идут очки");
  text("AllPoints", "Take all flags: together they score", "Захватите все флаги: вместе они дают очки");
  text("Flags", "Take the flags: each scores while you hold it", "Захватите флаги: каждый даёт очки, пока он ваш");
  text("FortDefend", "Defend your flag until time runs out", "Защищайте свой флаг, пока не выйдет время");
  text("FortAttack", "Take their flag, and hold it for half a minute", "Захватите флаг врага и удержите полминуты");
}

TEXTS("Killstreaks") {
  // Takes both English texts first and both Russian ones after, then pairs them by language for
  // the writer. "Spree" becomes the terms Spree and SubText_Spree. All four texts are plain
  // strings, so a mixed-up order still compiles.
  const auto streak = [&](const std::string& id, const char* title, const char* about, const char* titleRu,
                          const char* aboutRu) {
    text(id, title, titleRu);
    text("SubText_" + id, about, aboutRu);
  };
  streak("Headshot", "Headshot", "Well aimed", "В голову", "Точный выстрел");
  streak("Brawler", "Brawler", "Up close", "Задира", "В ближнем бою");
  streak("Revenge", "Revenge", "Now you are even", "Месть", "Теперь вы квиты");
  streak("Avenger", "Avenger", "For a teammate", "Мститель", "За товарища");
  streak("Assist", "Assist", "You helped", "Помощь", "Вы помогли");
  // The counts 3, 5 and 10 are fixed in the words, without a slot, so they have to be kept in step
  // with the rule that grants the award.
  streak("Spree", "Spree", "3 kills in one life", "Серия", "3 убийства за жизнь");
  streak("Rampage", "Rampage", "5 kills in one life", "Буйство", "5 убийств за жизнь");
  streak("Unstoppable", "Unstoppable", "10 kills in one life", "Неудержимый", "10 убийств за жизнь");
  streak("DoubleKill", "Double kill", "Two in a row", "Двойное убийство", "Двое подряд");
  streak("TripleKill", "Triple kill", "Three in a row", "Тройное убийство", "Трое подряд");
  streak("MegaKill", "Mega kill", "Four in a row", "Мегаубийство", "Четверо подряд");
  streak("Medic_Human", "Medic", "Health restored", "Медик", "Здоровье восстановлено");
  streak("Medic_Zombie", "Undying", "Health restored", "Живучий", "Здоровье восстановлено");
  streak("SkyBlock", "Block delivered", "Your road has grown", "Блок доставлен", "Ваша дорога растёт");
  streak("Delivery", "Delivered", "A creature for your team", "Доставлено", "Зверёк для вашей команды");
  streak("Gate", "Gate open", "Your ammo is filled up", "Ворота открыты", "Патроны пополнены");
  streak("Capture", "Capture", "You are taking the flag", "Захват", "Вы захватываете флаг");
}
