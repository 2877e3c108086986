/*
 * Holds the texts under which events are counted, as compile-time constants with no state or
 * logic. Most are whole event names, while a few begin with a space and are endings to be joined
 * to a name. AnalyticsWrapper passes them to LogEvent, and also uses three of them as keys in the
 * player's storage, where a changed text would lose what is already saved. The list is sorted by
 * constant in byte order, with the underscore after capitals and digits, so a new entry has one
 * fixed place.
 */
#pragma once

#include <string_view>

/// What the events are called where they are counted. A name that changes there begins a new series.
struct AnalyticsEvents {
  // The spelling is part of the counted name. The constant can be renamed along with its uses, but
  // the text has to stay as it is for the series to go on.
  static constexpr std::string_view EV_ACHIVEMENTS_COMPLETE = "Achievments Complete";
  static constexpr std::string_view EV_ADV_BANER = "Adv banner";
  // Also a storage key: UpdateAvaregeKill keeps the kills of the last 15 matches under this text.
  // Changing it would make every player's average start from nothing.
  static constexpr std::string_view EV_AVAREGE_KILL = "Avarege Kill";
  // Not the same series as EV_CASH_COLLECTED_ON_LEVEL further down, though the two texts read much
  // alike.
  static constexpr std::string_view EV_AVERAGE_COLLECTED_CASH = "Average Collected Cash to the end of Level";
  static constexpr std::string_view EV_AVERAGE_COLLECTED_GOLD = "Average Collected Gold to the end of Level";
  static constexpr std::string_view EV_AVERAGE_DISTRICTS_CAPTURED = "Average districts captured per player";
  static constexpr std::string_view EV_AVERAGE_TIME_TO_FULLY_CAPTURE_DISTRICT =
      "Average time to fully capture district";
  // The space at the end belongs to the text. Trimming it would change the name, and anything
  // joined on would no longer stand apart.
  static constexpr std::string_view EV_BUY_ITEM = "Shop Purchases Total ";
  // Ends in a space for the same reason: joined with "3" it reads "Shop Purchases on league 3".
  static constexpr std::string_view EV_BUY_ITEM_LEAGUE = "Shop Purchases on league ";
  static constexpr std::string_view EV_BUY_SKIN = "Buy Skin ";
  static constexpr std::string_view EV_CAMERA_TYPE = "Camera selected type of control";
  static constexpr std::string_view EV_CAR_CONTROL_TYPE = "Car selected type of control";
  static constexpr std::string_view EV_CASH_COLLECTED_ON_LEVEL = "Average Cash collected on Level";
  static constexpr std::string_view EV_CASH_SPENDING_BY_TIER = "Cash Spending By Tier";
  static constexpr std::string_view EV_CHECKING_DISTRICTS_MAP_PER_SESSION = "Checking districts map per session";
  static constexpr std::string_view EV_CHESTS_OPEN_TYPE = "Chests_open_type";
  // Sent at each pause with one parameter for each chest type, whose value is the stored counter
  // of that type.
  static constexpr std::string_view EV_CHESTS_QUANTITY = "Chests_quantity";
  static constexpr std::string_view EV_CITY_SPAWN_USAGE = "City spawn usage";
  static constexpr std::string_view EV_CONTROLL_CHANGES = "Custom Constrols Changes";
  // The kill rate goes into the parameter's name and the paying suffix into its value, so each
  // distinct rate makes a parameter of its own.
  static constexpr std::string_view EV_CONVERSION_BY_KILL_RATE = "Conversion Buy By KillRate";
  static constexpr std::string_view EV_COPS_AND_ROBBERS_STATS = "Cops_and_robbers_stats";
  static constexpr std::string_view EV_COUNT_SESSION_REPUTATION_RECIEVED_REWARD =
      "Session reputation recieved reward count";
  // The text speaks of stats where the constant speaks of victory; search the counted events by
  // the text.
  static constexpr std::string_view EV_CRITTERRA_VICTORY = "Critterra_stats";
  // Sent without parameters in SendSessionStatistics, so from there it counts pauses and carries
  // no number of cups.
  static constexpr std::string_view EV_CUPS_PER_SESSION = "Cups_per_session";
  static constexpr std::string_view EV_CURENCY_IN_APPS_PURCHASES_ON_GAME_MODE =
      "Currency in-Apps purchases on Game Mode";
  static constexpr std::string_view EV_CURENCY_PAYMENT_ON_GAME_MODE = "Currency Payment on Game Mode";
  static constexpr std::string_view EV_DAILY_CURRENCY_STATS = "Daily currency stats";
  static constexpr std::string_view EV_DAILY_EARNED_CASH = "Daily_earned_cash_in_sandbox_by_active_users";
  // Here the text is the constant's own name, unlike the entry above. The two are separate series,
  // and the gold pair below is built the same way.
  static constexpr std::string_view EV_DAILY_EARNED_CASH_PER_DAY = "EV_DAILY_EARNED_CASH_PER_DAY";
  static constexpr std::string_view EV_DAILY_EARNED_GOLD = "Daily_earned_gold_in_sandbox_by_active_users";
  static constexpr std::string_view EV_DAILY_EARNED_GOLD_PER_DAY = "EV_DAILY_EARNED_GOLD_PER_DAY";
  static constexpr std::string_view EV_DAILY_MARATHON_STATS = "Daily marathon stats";
  // Used in OnPause as a storage key for the length of the session in seconds; it is not sent
  // there.
  static constexpr std::string_view EV_ELAPSED_TIME_LEVEL = "Elapsed Time To Each Level";
  static constexpr std::string_view EV_EVENT_COMPLETE = "Events Complete";
  static constexpr std::string_view EV_FIRST_IN_APP_PURCHASE_BY_LEVEL = "First in-app purchase";
  // Cash and gold differ only in the brackets at the end, which keep the two series apart.
  static constexpr std::string_view EV_FIRS_SHOP_FOR_PURCHASED_CASH = "First Shop for purchased money (cash)";
  static constexpr std::string_view EV_FIRS_SHOP_FOR_PURCHASED_GOLD = "First Shop for purchased money (gold)";
  // Carries seven counters at each pause. They are set back right after the sending, so each event
  // covers the time since the last one.
  static constexpr std::string_view EV_FRIENDS_PER_SESSION = "Friends per session";
  static constexpr std::string_view EV_GAME_MODES = "Games Modes";
  static constexpr std::string_view EV_GAME_SESSION_ON_LEVEL = "Average Game Session on Level";
  static constexpr std::string_view EV_GOLD_SPENDING_BY_TIER = "Gold Spending By Tier";
  static constexpr std::string_view EV_HIDEN_COINS = "Hidden Coins Finded";
  static constexpr std::string_view EV_ITEM_QUANTITY_BY_TIER = "Items Quantity Buying By Tier";
  static constexpr std::string_view EV_LAUNCH_CREATEGAME = "Launch CreateGame";
  static constexpr std::string_view EV_LAUNCH_FREEPLAY = "Freeplay";
  static constexpr std::string_view EV_LAUNCH_HERO_ROOM = "Open Hero Room";
  static constexpr std::string_view EV_LAUNCH_ONLINE = "Launch Online";
  static constexpr std::string_view EV_LAUNCH_QUICKGAME = "Launch Quickgame";
  static constexpr std::string_view EV_LAUNCH_ROOM = "Launch Room";
  static constexpr std::string_view EV_LEVEL_DISRIBUTION = "Level Distribution";
  // An ending, not an event: the leading space lets it follow a name directly, as in "Reached
  // level [11-20]".
  static constexpr std::string_view EV_LVL_11_20 = " [11-20]";
  static constexpr std::string_view EV_LVL_1_10 = " [1-10]";
  static constexpr std::string_view EV_MECHDROP_STATS = "Mechdrop_stats";
  static constexpr std::string_view EV_MODES_LEAVES_RATING = "Modes_leaves_rating";
  static constexpr std::string_view EV_MOST_POPULAR_DISTRICTS = "Most popular districts to capture";
  static constexpr std::string_view EV_MULTIPLAYER_MODE_RATING = "Multiplayer Mode Rating";
  static constexpr std::string_view EV_NEW_PAYING_PLAYERS = "New Paying Players";
  static constexpr std::string_view EV_NEW_PLAYERS = "New Players";
  // Forms a pair with EV_PAING. GetPayingSuffix has other wording, " (Paying)" and " (Non
  // Paying)", so swapping one pair for the other would split a series.
  static constexpr std::string_view EV_NOT_PAING = " (Not paing user)";
  static constexpr std::string_view EV_OPEN_SHOP_G = "Open Shop_Game";
  static constexpr std::string_view EV_OPEN_SHOP_M = "Open Shop_Menu";
  static constexpr std::string_view EV_PAING = " (Paing user)";
  static constexpr std::string_view EV_PAYMENT_BY_IOS_DEVICES = "Payment distribution by ios devices";
  static constexpr std::string_view EV_PAYMENT_DISTRIBUTION = "Payment Distribution";
  static constexpr std::string_view EV_PING_BOOSTBALL = "Ping_boostball";
  // Serves twice: as the event that is sent three times at each pause, for ordinary, titan and
  // tank rates, and as the storage key of the ordinary rates alone.
  static constexpr std::string_view EV_PLAYER_KILLRATE = "Player Kill Rate";
  static constexpr std::string_view EV_POST_TO_SOCIAL_A = "Post to A";
  static constexpr std::string_view EV_POST_TO_SOCIAL_B = "Post to B";
  static constexpr std::string_view EV_PVP_BATTLES_WITH_BONUS_REPUTATION_PLACES =
      "Pvp battles with bonus reputation places";
  static constexpr std::string_view EV_PVP_MAP_METRIX = "PVP maps metrix";
  static constexpr std::string_view EV_QUESTS_FINISHED = "Quests Finished";
  static constexpr std::string_view EV_REACHED_LEVEL = "Reached level";
  static constexpr std::string_view EV_RECOMENDED_ITEMS_FOR_MODE = "Recomended_items_for_mode";
  static constexpr std::string_view EV_REPUTATION_RETURN_TO_LOBBY_STAGE_OFFLINE =
      "Reputation_return_to_lobby_stage_offline";
  static constexpr std::string_view EV_REPUTATION_RETURN_TO_LOBBY_STAGE_ONLINE =
      "Reputation_return_to_lobby_stage_online";
  static constexpr std::string_view EV_REPUTATION_TUTRORIAL = "Reputation tutrorial";
  static constexpr std::string_view EV_ROUNDS_COUNT_BY_MODES = "Rounds_count_by_modes";
  static constexpr std::string_view EV_SALES_ITEMS = "Sales_items";
  static constexpr std::string_view EV_SHOP_PURCHASES_BY_ACTIVE_USERS = "Shop Purchases by active users";
  static constexpr std::string_view EV_SKYBLOCKS_STATS = "Skyblocks_stats";
  static constexpr std::string_view EV_SPECIAL_OFFER_SALES = "Special_offer_sales";
  static constexpr std::string_view EV_STARTER_PACKS_STATS = "Starter_packs";
  static constexpr std::string_view EV_TANKS_MODE_KILLRATE = "Tanks_mode_killrate";
  static constexpr std::string_view EV_TDM_VICTORY_CONDITION = "Tdm_victory_condition";
  // Sent once a minute while there is a match, so the number of events measures the minutes
  // played. The space at the end is sent along.
  static constexpr std::string_view EV_TIME_IN_GAME_MODES_BY_LEAGUE = "Time in game modes by league ";
  static constexpr std::string_view EV_TIME_IN_PVP_MAPS_BY_LVL = "Time in pvp maps by level";
  // Goes out in the same minute loop, but not in scenes with "lobby" in their name, and carries
  // the mode as its value.
  static constexpr std::string_view EV_TIME_TOTAL_AMMOUNT_BU_MODES_AND_PVP_MAPS =
      "Time total amount by modes and pvp maps";
  static constexpr std::string_view EV_TOP_USED_WEAPON_MODES = "Top Used Weapon (Modes)";
  // The constant speaks of closing, but the counted name is just "Tutorial".
  static constexpr std::string_view EV_TUTORIAL_CLOSE = "Tutorial";
  static constexpr std::string_view EV_X3_TRANSATION = "x3 Transition";
  static constexpr std::string_view EV_ZOMBIE_MODE_STATS = "Zombie_mode_stats";
};
