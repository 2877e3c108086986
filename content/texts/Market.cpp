/*
 * English and Russian labels for buying, upgrading and paying, in four groups. Each TEXTS block is
 * a contribution: Texts.cpp runs it while it fills the table of that group, and the writer stores
 * a term as "group/term". Products.cpp and Shop.cpp add to "Market" as well, so a term here must
 * differ from theirs too, or filling the table throws. Where a text has the slot {0}, both
 * languages carry it.
 */
#include "content/texts/Texts.h"
#include "engine/text/Text.h"

TEXTS("Market") {
  text("itemBuy", "Buy", "Купить");
  text("Full", "Full", "Запас полон");
  text("itemEquip", "Equip", "Выбрать");
  text("itemUnequip", "Take off", "Снять");
  text("Tune", "Tune", "Тюнинг");
  // One title for each vehicle and part, eight terms in all. Another vehicle in this list would
  // get its four titles without a further line.
  for (const char* vehicle : {"Car", "Moto"}) {
    text(Join("BodyUp_", vehicle, "_title"), "Body", "Кузов");
    text(Join("EngineUp_", vehicle, "_title"), "Engine", "Двигатель");
    text(Join("IntakeUp_", vehicle, "_title"), "Intake", "Впуск");
    text(Join("WheelsUp_", vehicle, "_title"), "Wheels", "Колёса");
  }
  text("itemUpgrade", "Upgrade", "Улучшить");
  text("itemUpgradeToLv", "Upgrade at level {0}", "Улучшение с уровня {0}");
  text("itemLeagueRequired", "From level {0}", "С уровня {0}");
  // English has one word for both, but Russian has a verb in itemUpgrade and a noun here, so the
  // two terms cannot share a text.
  text("marketUpgrade_2", "Upgrade", "Улучшение");
  text("marketExport", "Export", "Экспорт");
  text("term_success_buy_product", "You have bought", "Вы купили:");
  text("term_success_upgrade_product", "You have upgraded", "Вы улучшили:");
  text("Efficiency", "Power", "Мощь");
  text("Durability", "Durability", "Прочность");

  text("RareType_Common", "Common", "Обычное");
  text("RareType_Uncommon", "Uncommon", "Необычное");
  text("RareType_Rare", "Rare", "Редкое");
  text("RareType_Epic", "Epic", "Эпическое");
  text("RareType_Legendary", "Legendary", "Легендарное");
  text("RareType_Airdrop", "Supply drop", "Из груза");
  text("RareType_Unique", "Unique", "Уникальное");
}

TEXTS("Bank") {
  text("lb_Cash", "Cash", "Наличные");
  text("lb_Gold", "Gold", "Золото");
  text("lb_getBonus", "Your bonus", "Ваш бонус");
  text("lb_getBonus_ads", "Your bonus for watching", "Бонус за просмотр");
  text("lb_watchVideo", "Watch a video for a bonus", "Посмотрите ролик и получите бонус");
  text("lb_nextVideo", "Next video in", "Следующий ролик через");
  text("lb_noVideoAvailable", "There is no video right now", "Сейчас нет доступных роликов");
  text("lb_levelupCooldown", "A new level: the next chest is ready!", "Новый уровень: следующий сундук готов!");
  text("lb_winstreakCooldown", "{0} wins in a row: the next chest is ready!",
       "Побед подряд: {0}. Следующий сундук готов!");
}

TEXTS("Lobby_ShopCoins") {
  text("lb_Cash", "Cash", "Наличные");
  text("lb_Gold", "Gold", "Золото");
  // A sign that is alike in both languages is still given twice, since the writer refuses an empty
  // text.
  text("currency_code_USD", "$", "$");
  text("currency_code_EUR", "€", "€");
  text("currency_code_RUB", "RUB", "руб.");  // its sign is not in the font
}

TEXTS("Marathon") {
  text("Cash", "Cash", "Наличные");
  text("Coins", "Gold", "Золото");
}
