/*
 * Builds two plans of seven days, each day with three tasks and a reward, and hands them to the
 * WeeklyQuestController. The small functions make one kind of task each, and the two plans put
 * them together with the amounts of the lowest band. ForBand turns such a plan into settings
 * raised for one band, and ForAllBands does so for three. The term of a task is also the key of
 * its line in the texts at the end, so the two must change together.
 */
#include "content/catalogue/Possessions.h"
#include "content/missions/Rewards.h"
#include "content/texts/Texts.h"
#include "missions/weekly/WeeklyQuestController.h"

// A week of days, each with three tasks. None needs other players: opponents in a training count as well as they do,
// and so does a round that was fought there. Whoever is of a higher band of levels gets more to do, and more for it.
namespace {

// The functions below fill the fields by position, so a new one belongs at the end, with a
// default. The strings are bare pointers, which holds as long as they are literals.
struct Task {
  const char* term;
  const char* icon;
  WeeklyDayTaskType type;
  int count;
  // Play and OpenFreeChest leave this at its defaults; the other tasks set just the one field that
  // narrows their type.
  WeeklyDayTaskSettings which = {};
};

struct Day {
  std::vector<Task> tasks;
  Reward reward;
};

Task Play(int matches) { return {"Play", "flag", WeeklyDayTaskType::playMatch, matches}; }
Task Defeat(int players) {
  return {"Defeat", "skull", WeeklyDayTaskType::killPlayer, players, {.categoryWeapon = WeaponSubCategory::All}};
}
Task DefeatWithPistol(int players) {
  return {"Pistol", "pistol", WeeklyDayTaskType::killPlayer, players, {.categoryWeapon = WeaponSubCategory::Pistols}};
}
Task DefeatByHand(int players) {
  return {"Melee", "fist", WeeklyDayTaskType::killPlayer, players, {.categoryWeapon = WeaponSubCategory::Melee}};
}
Task HitHeads(int times) {
  return {"Headshot", "headshot", WeeklyDayTaskType::killStreakAchieved, times, {.killStreakId = "Headshot"}};
}
Task DefeatTwoAtOnce(int times) {
  return {"DoubleKill", "lightning", WeeklyDayTaskType::killStreakAchieved, times, {.killStreakId = "DoubleKill"}};
}
// What counts is whole streaks, not kills: 2 asks for the streak "Spree" twice.
Task DefeatThreeInOneLife(int times) {
  return {"Spree", "fire", WeeklyDayTaskType::killStreakAchieved, times, {.killStreakId = "Spree"}};
}
Task BuySupplies(int pieces) {
  return {"Supplies", "bag", WeeklyDayTaskType::buyProduct, pieces, {.productCategoryName = "Supplies"}};
}
// The count is fixed at 1, and Wanted keeps it there in higher bands.
Task OpenFreeChest() { return {"FreeChest", "Chests", WeeklyDayTaskType::giveFreeChest, 1}; }

// These are the amounts of band 0. The seventh day has no Play task, but three of the harder
// kinds.
std::vector<Day> FirstSteps() {
  return {
      {{Play(1), Defeat(3), BuySupplies(3)}, Cash(300)},
      {{Play(2), Defeat(5), HitHeads(1)}, Pack("Boost_Speed", 2)},
      {{Play(2), DefeatByHand(1), Defeat(6)}, Gold(5)},
      {{Play(2), DefeatWithPistol(3), HitHeads(2)}, Pack("Medkit_Kit", 2)},
      {{Play(3), DefeatThreeInOneLife(1), OpenFreeChest()}, Gold(8)},
      {{Play(3), DefeatTwoAtOnce(1), Defeat(10)}, {RewardGroups::Product, "Chest_Bronze"}},
      {{DefeatThreeInOneLife(2), HitHeads(3), Defeat(12)}, {RewardGroups::Product, "Chest_Silvern"}},
  };
}

// Pays the same as FirstSteps except on days 2 and 4, so that neither plan is worth much more than
// the other if these two are kept alike.
std::vector<Day> Sharpshooter() {
  return {
      {{Play(1), HitHeads(1), Defeat(3)}, Cash(300)},
      {{Play(2), DefeatWithPistol(2), BuySupplies(3)}, Pack("Weapon_Frag01", 3)},
      {{Play(2), HitHeads(2), Defeat(6)}, Gold(5)},
      {{Play(2), DefeatThreeInOneLife(1), Defeat(6)}, Pack("Boost_Regeneration", 2)},
      {{Play(3), DefeatByHand(2), HitHeads(2)}, Gold(8)},
      {{Play(3), DefeatWithPistol(4), BuySupplies(5)}, {RewardGroups::Product, "Chest_Bronze"}},
      {{DefeatThreeInOneLife(2), DefeatTwoAtOnce(2), HitHeads(4)}, {RewardGroups::Product, "Chest_Silvern"}},
  };
}

// Adds half the amount for each band. It multiplies before it halves, since band / 2 in whole
// numbers would give band 1 nothing. 3 becomes 3, 4 and 6 in bands 0, 1 and 2; 1 stays 1 in band 1
// and becomes 2 in band 2.
int Raised(int amount, int band) { return amount + amount * band / 2; }

/// Of free chests there is only one in some hours.
int Wanted(const Task& task, int band) {
  return task.type == WeeklyDayTaskType::giveFreeChest ? task.count : Raised(task.count, band);
}

WeeklyQuestConfig ForBand(const std::vector<Day>& days, int band) {
  // Comes to 120, 180 and 240 in the three bands, whatever the task.
  constexpr int cashForTask = 120;
  WeeklyQuestConfig quest;
  for (const Day& day : days) {
    // The reference points into the list that grows here, so it holds only until the next day is
    // added.
    WeeklyDayQuestConfig& config = quest.dayQuests.emplace_back();
    config.isCheckPoint = true;  // so that whoever does not come each day gets on, too
    config.dayQuestReward = day.reward;
    // The kind of reward was copied with the line before, and only its amount depends on the band:
    // 5 becomes 7 in band 1.
    config.dayQuestReward.rewardAmount = Raised(day.reward.rewardAmount, band);
    for (const Task& task : day.tasks)
      config.tasks.push_back({.localizationKey = Join("Quests/", task.term),
                              .iconName = task.icon,
                              .taskType = task.type,
                              .maxProgress = Wanted(task, band),
                              .taskSettings = task.which,
                              .taskReward = Cash(Raised(cashForTask, band))});
  }
  return quest;
}

// The place in the list is the band, from the lowest up. A further band needs an entry of its own
// here.
WeeklyQuestBoilerConfig ForAllBands(const char* id, const std::vector<Day>& days) {
  return {id, {ForBand(days, 0), ForBand(days, 1), ForBand(days, 2)}};
}

}  // namespace

POSSESSION(50) {
  root.Add<WeeklyQuestController>()._weeklyConfigQuests = {ForAllBands("FirstSteps", FirstSteps()),
                                                           ForAllBands("Sharpshooter", Sharpshooter())};
}

// The first four lines belong to no task. The others bear the terms of the tasks, which ForBand
// joins to "Quests/".
TEXTS("Quests") {
  text("Title", "Quests", "Задания");
  text("Today", "Today. Training counts, too.", "Сегодня. Тренировка тоже считается.");
  text("NextDay", "Next day in", "Новый день через");
  // Holds only while each Day above has exactly three tasks.
  text("Hint", "Finish all three tasks in one day to move on. If you miss a day, its flag holds your place.",
       "Выполните все три задания за день, чтобы идти дальше. Если пропустите день, флажок удержит вас на месте.");
  text("Play", "Play matches to the end", "Доиграйте матчи до конца");
  text("Defeat", "Defeat opponents", "Победите противников");
  text("Pistol", "Defeat opponents with a pistol", "Уложите противников из пистолета");
  text("Melee", "Defeat opponents hand to hand", "Победите противников в ближнем бою");
  text("Headshot", "Defeat opponents with headshots", "Победите противников выстрелом в голову");
  text("DoubleKill", "Defeat two opponents in a row, quickly", "Быстро победите двух противников подряд");
  text("Spree", "Defeat three opponents in one life", "Победите трёх противников за одну жизнь");
  text("Supplies", "Buy grenades, medicine or boosts", "Купите гранаты, лекарства или бустеры");
  text("FreeChest", "Open the free chest, under \"Chests\"", "Откройте бесплатный сундук в «Сундуках»");
}
