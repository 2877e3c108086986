/*
 * Texts for what happens in and around a match: hints and announcements, the ends of the modes,
 * rewards and chests, then the winner's messages, first-match bonuses and texts about maps and
 * districts. The blocks only hand terms to the writer; Texts.cpp collects them by group and joins
 * this "Game_Common" with the one in Vehicles.cpp. Within a group a term may stand once, whichever
 * file it comes from, while another group may use it again.
 */
#include "content/texts/Texts.h"

TEXTS("Game_Common") {
  text("lb_You", "You", "Вы");
  text("jetpack_taken", "A jetpack! Hold jump to fly", "Реактивный ранец! Удерживайте прыжок, чтобы лететь");
  text("no_fuel", "Out of fuel", "Топливо кончилось");
  text("become_leader", "{0} takes the lead", "{0} выходит вперёд");
  text("start_mis_checkpoint", "Go to the gate", "Доберитесь до ворот");

  // Ends of modes
  text("race_over", "The race is over", "Гонка окончена");
  text("coop_over", "The mission is over", "Операция окончена");
  text("cr_over", "The chase is over", "Погоня окончена");
  text("zombie_over", "The night is over", "Ночь окончена");
  text("boostball_over", "Final whistle", "Финальный свисток");
  text("sb_over", "The battle of the islands is over", "Битва островов окончена");
  text("tank_over", "The tank battle is over", "Танковый бой окончен");

  // The same words stand in sm_CopsAndRobbers_playersToStart. They are separate terms, so a new
  // wording here leaves the other as it was.
  text("zombie_start", "Players still needed: {0}", "Нужно ещё игроков: {0}");
  text("zombie_begin_soon", "It begins soon…", "Скоро начнётся…");
  text("sm_SkyBlock_takeBlock", "Steal the block from the other island!", "Украдите блок с чужого острова!");
  text("sm_SkyBlock_returnBlock", "Return to your island with it!", "Возвращайтесь с ним на свой остров!");
  text("sm_CopsAndRobbers_matchWillBegin", "The match begins soon", "Матч скоро начнётся");
  text("sm_CopsAndRobbers_playersToStart", "Players still needed: {0}", "Нужно ещё игроков: {0}");
  text("sm_CopsAndRobbers_copsJoinMatch", "You are a cop: keep the robbers from breaking the gates!",
       "Вы полицейский: не дайте грабителям сломать ворота!");
  text("sm_CopsAndRobbers_robbJoinMatch", "You are a robber: shoot all three gates open!",
       "Вы грабитель: расстреляйте все трое ворот!");
  // An opened gate is told in two ways: "cops" is the news for the defenders, "robb" urges the
  // attackers on. The number and the side are both part of the term, as in gate1cops and
  // gate1robb.
  text("sm_CopsAndRobbers_gate1cops", "The robbers have opened the first gate", "Грабители открыли первые ворота");
  text("sm_CopsAndRobbers_gate1robb", "The first gate is open. Go!", "Первые ворота открыты. Вперёд!");
  text("sm_CopsAndRobbers_gate2cops", "The robbers have opened the second gate", "Грабители открыли вторые ворота");
  text("sm_CopsAndRobbers_gate2robb", "The second gate is open. Run!", "Вторые ворота открыты. Бегите!");

  // Rewards
  text("vip_acc_withVipAcc", "With VIP", "С VIP");
  text("vip_acc_withoutVipAcc", "Without VIP", "Без VIP");
  text("Premium_btn_label1", "VIP", "VIP");
  text("Premium_days_label", "d", "д");
  text("Premium_hour_label", "h", "ч");
  text("Premium_min_label", "min", "мин");
  text("Premium_sec_label", "s", "с");
  text("money_notification_headline", "Your subscription pays", "Подписка приносит доход");
  text("money_notification_body", "Your daily reward is ready!", "Ежедневная награда готова!");
  text("chest_open", "Open", "Открыть");
  text("chest_unlock", "Unlock", "Разблокировать");
  text("chest_is_open", "Ready to open", "Можно открыть");
  text("chest_no_internet", "No connection", "Нет соединения");
  // Chests go by a bare word, without the chest_ prefix of the states above, so no other text of
  // "Game_Common" can be called Wooden or Golden.
  text("Wooden", "Wooden chest", "Деревянный сундук");
  text("Bronze", "Bronze chest", "Бронзовый сундук");
  text("Silvern", "Silver chest", "Серебряный сундук");
  text("Golden", "Golden chest", "Золотой сундук");

  text("CarM_gochaSkin", "Skin for", "Раскраска:");
  text("CarM_skinPurchased", "The skin is yours", "Раскраска ваша");
  text("CarM_moduleUpgrade", "Part upgraded", "Деталь улучшена");
  text("CarM_max_moduleUpgrade", "Part fully upgraded", "Деталь улучшена до предела");
}

TEXTS("Game_PVP_msg") {
  text("src_PlayerJoinedGame", "{0} has joined", "{0} в игре");
  // The tags enclose the name alone, and the rest of the sentence stays outside them. The name
  // opens the English text and closes the Russian one: each language places {0} for itself.
  text("src_PlayerWinner", "[ffd24a]{0}[-] wins!", "Победитель: [ffd24a]{0}[-]!");
  // No slot and no tags: the text begins with a space so that it can be put straight after a name.
  text("src_PlayerWinnerNoColor", " wins!", " побеждает!");
}

TEXTS("GameModes") {
  text("FirstMatchTwice", "First match: x2", "1-й матч: x2");
  text("FirstWinCash", "First win: {0}", "1-я победа: {0}");
  text("FirstWinGold", "First win: {0}", "1-я победа: {0}");
}

TEXTS("PVP_map_info") {
  text("get_level", "Level", "Уровень");
  text("elite_locked_get", "Districts to capture:", "Захватите районов:");
  text("block_in_tutor", "Finish the tutorial first", "Сначала завершите обучение");
  text("lb_text_LeaveBattle", "Leave for another map?", "Перейти на другую карту?");
  text("lb_title_notifi", "Your districts pay", "Районы приносят доход");
  text("lb_text_notifi", "Come and collect your money!", "Заберите свои деньги!");
  text("lb_Popularity_Few", "Few players", "Мало игроков");
  text("lb_Popularity_Many", "Many players", "Много игроков");
  text("lb_Popularity_Plenty", "Very many players", "Очень много игроков");
  // The last of four steps. Going by the texts the order is Few, Many, Plenty, Lots, so Lots
  // stands above Plenty.
  text("lb_Popularity_Lots", "Crowded", "Толпа");
}
