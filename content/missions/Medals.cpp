/*
 * Sets up the medals that a player can earn in a match. One table holds the name, wording, look
 * and points of each medal, and the functions below join its rows to the event tests and set the
 * conditions for earning them. The match piece creates one object, adds the event components to it
 * and passes their tests through Medal, directly or by way of Series. The name is the key
 * throughout: it finds the row, is stored in the test and becomes the key of the text.
 */
#include "content/match/Match.h"
#include "content/texts/Texts.h"
#include "engine/core/SceneObject.h"
#include "missions/events/AllEvents.h"
#include "missions/events/GameplayEventsManager.h"

namespace {

/// What a medal is called, and how much it weighs against others that wait to be shown.
struct MedalRow {
  // Must match the string given to Medal letter for letter, capitals included. The search stops at
  // the first match, so a second row of the same name would have no effect on the tests.
  const char* name;
  const char *english, *russian;
  // Several medals may share a look, as the eight from DoubleKill to Godlike share MultiKill. In
  // the rows, the quoted word is the medal's name and the bare word is the look.
  RewardMessages look;
  // Medal copies it into the test's pvpXP.
  int points;
};

using enum RewardMessages;
// clang-format off
constexpr MedalRow medalRows[] = {
  {"EscapeFromPolice", "Clean getaway", "Ушёл от погони", EscapeFromPolice, 50},
  {"ISeeYou", "I see you", "Я тебя вижу", GhostKill, 30},
  {"HitTheBird", "Clay pigeon", "Влёт", Birdbane, 30},
  {"DeathFromAbove", "From above", "С высоты", JetShoot, 30},
  {"Headshot", "Point blank", "В упор", Headshoot, 20},
  {"Bullseye", "Bullseye", "В яблочко", Headshoot, 30},
  {"Marksman", "Marksman", "Меткий стрелок", Headshoot, 50},
  {"DoubleHeadshot", "Two heads", "Две головы", Headshoot, 60},
  {"BeatDown", "Beatdown", "Взбучка", Mincer, 40},
  {"Mincer", "Mincer", "Мясорубка", Mincer, 60},
  {"Machete", "Whirlwind", "Вихрь", Mincer, 100},
  {"BoomKill", "Boom!", "Бум!", BoomKill, 50},
  {"BOOOOOMKILL", "Kaboom!", "Ба-бах!", BoomKill, 100},
  {"DoubleKill", "One-two", "Раз-два", MultiKill, 30},
  {"TripleKill", "Hat trick", "Хет-трик", MultiKill, 50},
  {"MultiKill", "Four of a kind", "Каре", MultiKill, 75},
  {"Unstoppable", "High five", "Дай пять", MultiKill, 100},
  {"Dominating", "Dominating", "Превосходство", MultiKill, 125},
  {"Extermination", "Clean sweep", "Зачистка", MultiKill, 150},
  {"NoMercy", "No mercy", "Без пощады", MultiKill, 200},
  {"Godlike", "Legend", "Легенда", MultiKill, 300},
  {"CarKill", "Run over", "Наезд", CarKill, 20},
  {"CarSPLIT", "Split", "Сплит", CarKill, 40},
  {"CarSTRIKE", "Strike", "Страйк", CarKill, 80},
  {"VehicleGun", "Gunner", "Бортстрелок", VehicleGunKill, 20},
  {"RAGE", "Road rage", "Дорожная ярость", VehicleGunKill, 50},
  {"SPLATTER", "Rolling fortress", "Крепость на колёсах", VehicleGunKill, 100},
  {"Civilian5", "Public nuisance", "Нарушитель порядка", KillCitizens, 25},
  {"Civilian15", "Public menace", "Гроза улиц", KillCitizens, 50},
  {"Civilian30", "Public enemy", "Враг общества", KillCitizens, 100},
  {"Zombie10", "Gravedigger", "Могильщик", KillZombies, 25},
  {"Zombie30", "Exorcist", "Экзорцист", KillZombies, 50},
  {"Zombie60", "The cure", "Лекарство", KillZombies, 100},
  {"Aggressive3", "Tough customer", "Крепкий орешек", KillAgressive, 25},
  {"Aggressive10", "Gang buster", "Гроза банд", KillAgressive, 50},
  {"Aggressive20", "King of the block", "Король района", KillAgressive, 100},
  {"Police3", "Resisting arrest", "Сопротивление", KillPolice, 25},
  {"Police10", "Outlaw", "Вне закона", KillPolice, 50},
  {"Police20", "Armed and dangerous", "Особо опасен", KillPolice, 100},
  {"spaunKill", "Warm welcome", "Тёплый приём", SpawnKill, 5},
  {"HIGHFLY", "High flyer", "Высокий полёт", Driving, 25},
  {"CRAZYJUMP", "Crazy jump", "Безумный прыжок", Driving, 60},
  {"DEADLYWHEEL", "Loop the loop", "Мёртвая петля", Driving, 60},
  {"CityVehicleDestroy", "Write-off", "В утиль", Destruction, 25},
  {"CityVehicleCRASH", "Pile-up", "Завал", Destruction, 60},
  {"PrivatCarDestroy", "Not insured", "Без страховки", Destruction, 40},
  {"PrivateCarDestruction", "Scrap dealer", "Сборщик лома", Destruction, 80},
  {"PrivatTankDestroy", "Can opener", "Консервный нож", Destruction, 60},
  {"PrivateTankDestruction", "Tank hunter", "Истребитель танков", Destruction, 120},
  {"BallGoal1", "Goal!", "Гол!", BoostballGoal_1, 50},
  {"BallGoal2", "Two goals", "Дубль", BoostballGoal_2, 75},
  {"BallGoal3", "Three goals", "Три мяча", BoostballGoal_3, 100},
  {"BallGoal4", "Four goals", "Четыре мяча", BoostballGoal_4, 125},
  {"BallGoal5", "Five goals", "Пять мячей", BoostballGoal_5, 150},
  {"BallGoal6", "Goal machine", "Машина голов", BoostballGoal_6, 200},
  {"BallSave", "Saved!", "Сейв!", BoostballGoal_Save, 40},
  {"steal5Vehicles", "Car collector", "Коллекционер", StealCars, 50},
};
// clang-format on

/// One that has no row above is not shown.
template <typename Test>
Test& Medal(Test& test, const std::string& name) {
  // The name is set before the search, so a test without a row still gets its name while its
  // reward settings stay as they were.
  test.name = name;
  // The name is a std::string, so this compares the letters and not the pointers.
  const auto* row = std::ranges::find(medalRows, name, &MedalRow::name);
  if (row == std::end(medalRows)) return test;
  test.rewardType = GameplayRewardType::GameplayEventMessage;
  test.rewardMessagesSettings = row->look;
  test.pvpXP = row->points;
  test.offlineXP = 0;  // no round counts them there
  // The same test comes back in its own type, so callers can set its conditions in the same
  // statement.
  return test;
}

/// So many kills within so many seconds.
template <typename Test>
Test& Series(Test& test, const std::string& name, int kills, float seconds) {
  // For example, DoubleKill asks for 2 kills within 4 seconds.
  test.neededKills = kills;
  test.neededTime = seconds;
  return Medal(test, name);
}

void AddShootingMedals(AllKillEvents& all) {
  Medal(all.ISeeYou, "ISeeYou").needeIndisible = true;
  Medal(all.HitTheBird, "HitTheBird").needeVictemJetpack = true;
  Medal(all.DeathFromAbove, "DeathFromAbove").needeKillerJetpack = true;
  // The three medals split the range: up to 5, from 30 and from 60. A shot from 70 meets the lower
  // limits of both Bullseye and Marksman, and their points, 30 and 50, rank the second higher.
  Medal(all.Headshot, "Headshot").maxDistance = 5;
  Medal(all.Bullseye, "Bullseye").minDistance = 30;
  Medal(all.Marksman, "Marksman").minDistance = 60;
  Series(all.DoubleHeadshot, "DoubleHeadshot", 2, 8).neededHeadshot = true;
  // The chain gives all four tests the same weapon type. It can stand apart from the lines above
  // because Medal and Series do not touch that field.
  all.Headshot.weaponType = all.Bullseye.weaponType = all.Marksman.weaponType = all.DoubleHeadshot.weaponType =
      WeaponType::LongRange;
  Series(all.BeatDown, "BeatDown", 2, 10).weaponType = WeaponType::ShortRange;
  Series(all.Mincer, "Mincer", 3, 20).weaponType = WeaponType::ShortRange;
  Series(all.Machete, "Machete", 5, 40).weaponType = WeaponType::ShortRange;
  // With a window of one second, the kills have to come almost together, as from a single blast.
  Series(all.BoomKill, "BoomKill", 2, 1).weaponType = WeaponType::Bomb;
  Series(all.BOOOOOMKILL, "BOOOOOMKILL", 4, 1).weaponType = WeaponType::Bomb;
  // No weapon type is set for these eight. The time allowed grows faster than the kills, from 2
  // seconds a kill here (4 / 2) to 10 a kill at Godlike (200 / 20). A long streak passes several
  // steps on its way, and the points rise with each.
  Series(all.DoubleKill, "DoubleKill", 2, 4);
  Series(all.TripleKill, "TripleKill", 3, 8);
  Series(all.MultiKill, "MultiKill", 4, 14);
  Series(all.Unstoppable, "Unstoppable", 5, 22);
  Series(all.Dominating, "Dominating", 7, 45);
  Series(all.Extermination, "Extermination", 10, 80);
  Series(all.NoMercy, "NoMercy", 15, 140);
  Series(all.Godlike, "Godlike", 20, 200);
  Medal(all.spaunKill, "spaunKill");
  Medal(all.EscapeFromPolice, "EscapeFromPolice");
}

// Called once for each kind of vehicle, always with the same three names. Cars, tanks, boats and
// bikes therefore share wording, look and points, and only the weapon type tells their tests
// apart. Changing the "CarKill" row changes the medal for all four.
void AddRunOverMedals(WeaponType vehicle, KillEvent& one, TimedKillEvent& two, TimedKillEvent& four) {
  Medal(one, "CarKill").weaponType = vehicle;
  Series(two, "CarSPLIT", 2, 4).weaponType = vehicle;
  Series(four, "CarSTRIKE", 4, 8).weaponType = vehicle;
}

void AddStreetMedals(AllKillEvents& all) {
  // Builds the medal's name from the enemy and the number, so Civilian and 5 must give "Civilian5"
  // as in the table. The time is 10 seconds a kill: 5 civilians within 50 seconds, 60 zombies
  // within 600. Another number needs a row of its own, or Medal finds nothing to show.
  const auto hunt = [](TimedMobKillEvent& test, GPE_EnemyType enemy, int kills) {
    Series(test, Join(enemy, kills), kills, 10.0f * kills).enemyType = enemy;
  };
  using Enemy = GPE_EnemyType;
  // The tests for a single kill get just their enemy type. They do not pass through Medal, so no
  // name or reward is set for them here.
  all.Civilian1.enemyType = Enemy::Civilian;
  all.Zombie1.enemyType = Enemy::Zombie;
  all.Aggressive1.enemyType = Enemy::Aggressive;
  all.Police1.enemyType = Enemy::Police;
  hunt(all.Civilian5, Enemy::Civilian, 5);
  hunt(all.Civilian15, Enemy::Civilian, 15);
  hunt(all.Civilian30, Enemy::Civilian, 30);
  hunt(all.Zombie10, Enemy::Zombie, 10);
  hunt(all.Zombie30, Enemy::Zombie, 30);
  hunt(all.Zombie60, Enemy::Zombie, 60);
  hunt(all.Aggressive3, Enemy::Aggressive, 3);
  hunt(all.Aggressive10, Enemy::Aggressive, 10);
  hunt(all.Aggressive20, Enemy::Aggressive, 20);
  hunt(all.Police3, Enemy::Police, 3);
  hunt(all.Police10, Enemy::Police, 10);
  hunt(all.Police20, Enemy::Police, 20);

  // The order of the arguments matters: one kill, then two within 4 seconds, then four within 8.
  // The last two have the same type, so the compiler would not notice a swap.
  AddRunOverMedals(WeaponType::Car, all.CarKill, all.CarSPLIT, all.CarSTRIKE);
  AddRunOverMedals(WeaponType::Tank, all.TankKill, all.TankSPLIT, all.TankSTRIKE);
  AddRunOverMedals(WeaponType::Boat, all.BoatKill, all.BoatSPLIT, all.BoatSTRIKE);
  AddRunOverMedals(WeaponType::Bike, all.BikeKill, all.BikeSPLIT, all.BikeSTRIKE);
  Medal(all.VehicleGun, "VehicleGun").weaponType = WeaponType::VehicleGun;
  Series(all.RAGE, "RAGE", 3, 15).weaponType = WeaponType::VehicleGun;
  Series(all.SPLATTER, "SPLATTER", 6, 30).weaponType = WeaponType::VehicleGun;
}

void AddWreckMedals(AllVehicleDestroyEvents& all) {
  // Gives a pair of tests the same kind of target. The first is for a single wreck, the second for
  // 2 within 45 seconds.
  const auto wrecks = [](VehicleDestroyEvent& one, TimedVehicleDestroyEvent& two, bool isPrivate, bool isTank) {
    one.neededPrivateCar = two.neededPrivateCar = isPrivate;
    one.neededTank = two.neededTank = isTank;
    two.neededVehicleDestroy = 2;
    two.neededTime = 45;
  };
  wrecks(Medal(all.CityVehicleDestroy, "CityVehicleDestroy"), Medal(all.CityVehicleCRASH, "CityVehicleCRASH"), false,
         false);
  wrecks(Medal(all.PrivatCarDestroy, "PrivatCarDestroy"), Medal(all.PrivateCarDestruction, "PrivateCarDestruction"),
         true, false);
  // Private tanks set both flags, while private cars set only the first and city vehicles neither.
  // The flags are written in every case, false included, so nothing here rests on their defaults.
  wrecks(Medal(all.PrivatTankDestroy, "PrivatTankDestroy"), Medal(all.PrivateTankDestruction, "PrivateTankDestruction"),
         true, true);
}

void AddBallMedals(AllBallEvents& all) {
  // Each number of goals has a look of its own, unlike the kill streaks. Only the name and reward
  // are set here, with no further condition.
  Medal(all.boostballGoal_1, "BallGoal1");
  Medal(all.boostballGoal_2, "BallGoal2");
  Medal(all.boostballGoal_3, "BallGoal3");
  Medal(all.boostballGoal_4, "BallGoal4");
  Medal(all.boostballGoal_5, "BallGoal5");
  Medal(all.boostballGoal_6, "BallGoal6");
  Medal(all.boostballGoal_Save, "BallSave");
}

}  // namespace

/// What hears of the player's deeds in a match, and the medals that they earn.
MATCH_PIECE(30) {
  SceneObject& medals = SceneObject::Create("medals");
  medals.Add<GameplayEventsManager>();
  // Shooting and street medals are fields of the same component, so it is added once and passed to
  // both functions.
  AllKillEvents& kills = medals.Add<AllKillEvents>();
  AddShootingMedals(kills);
  AddStreetMedals(kills);
  AddWreckMedals(medals.Add<AllVehicleDestroyEvents>());
  AddBallMedals(medals.Add<AllBallEvents>());
  Medal(medals.Add<AllVehicleStealEvents>().steal5Vehicles, "steal5Vehicles");
  AllDrivingEvents& stunts = medals.Add<AllDrivingEvents>();
  // Both jumps are told apart by distance alone: one of 60 meets both limits, 20 and 50, and the
  // points, 25 and 60, favour the longer. The next medal gets no distance.
  Medal(stunts.HIGHFLY, "HIGHFLY").minDistance = 20;
  Medal(stunts.CRAZYJUMP, "CRAZYJUMP").minDistance = 50;
  Medal(stunts.DEADLYWHEEL, "DEADLYWHEEL");
}

TEXTS("Gameplay_Event_Message") {
  // The texts come from the same table as the rewards, so a new row brings its wording in both
  // languages with it. A renamed row also changes the key of its text.
  for (const MedalRow& row : medalRows) text(row.name, row.english, row.russian);
}
