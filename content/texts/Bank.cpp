/*
 * Registers the texts of the bank, the market and the test store, each with a key, the English and
 * the Russian wording. Code asks for them by group and key, so "Title" in the group "Bank" is
 * found as "Bank/Title". A renamed key must therefore be renamed where it is asked for.
 */
#include "content/texts/Texts.h"

TEXTS("Bank") {
  text("Title", "Bank", "Банк");
  // These four keys are also the size names in Packs, which puts "Bank/" before them. A new size
  // there needs its text here.
  text("Handful", "Handful", "Горсть");
  text("Pouch", "Pouch", "Мешочек");
  text("Case", "Case", "Чемодан");
  text("Vault", "Vault", "Сейф");
  text("BestPrice", "Best price", "Выгодно");
  text("Choice", "Popular", "Популярно");
  text("NoAds", "No ads", "Без рекламы");
  text("GoldComes", "New levels and chests bring gold, too, for free.",
       "Золото дают и бесплатно: за новые уровни и в сундуках.");
  text("CashComes", "Matches and chests bring cash, too, for free.",
       "Наличные дают и бесплатно: за каждый матч и в сундуках.");
  text("Exchange", "Gold into cash", "Золото на наличные");
  text("ExchangeAsk", "Exchange gold for cash?", "Обменять золото на наличные?");
  text("Threefold", "Every pack gives three times as much", "Каждый набор даёт втрое больше");
  text("Offer", "The bank gives three times as much", "Банк даёт втрое больше денег");
  text("Plain", "Packs of money", "Наборы денег");
  text("ToBank", "To the bank", "В банк");
  // Three messages for a purchase that has not arrived: the server has yet to answer, the player
  // has to be in the lobby, or the payment is not confirmed. The last needs {0} in both languages,
  // for the order.
  text("ComesLater", "Your purchase is safe. It arrives as soon as the server answers.",
       "Покупка не пропала. Она придёт, как только ответит сервер.");
  text("WaitsForLobby", "Your purchase arrives in the lobby.", "Покупка ждёт вас в лобби.");
  text("Refused", "This payment could not be confirmed. Ask the app store about order {0}.",
       "Платёж не подтверждён. Обратитесь в магазин приложений, заказ {0}.");
  text("Reward", "You have got", "Вы получили");
  text("Free", "Free money", "Бесплатно");
  text("FreeMoney", "Free", "Даром");  // below a coin
  // Three texts of the video page: its title, the line above the next reward, and the notice that
  // replaces the offer when the day's videos are used up.
  text("Daily", "Money for a video", "Деньги за ролик");
  text("DailyAsk", "The next video pays", "Следующий ролик принесёт");
  text("DailyOver", "That was the last video for today. New ones come tomorrow.",
       "Это был последний ролик на сегодня. Новые будут завтра.");
}

TEXTS("Market") {
  text("cash_title", "Cash", "Наличные");
  text("gold_title", "Gold", "Золото");
}

/// Of the device's store, which sells nothing here.
TEXTS("Store") {
  text("Title", "Test store", "Тестовый магазин");
  text("Nothing", "Nothing is really sold here: no money is taken.", "Здесь ничего не продаётся: деньги не спишутся.");
  text("Pay", "Pay", "Оплатить");
  text("Cancel", "Cancel", "Отмена");
}

TEXTS("Lobby_X3") { text("ends", "Ends in", "До конца"); }
