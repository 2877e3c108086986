/*
 * Defines the achievements as three tables of goals: for deeds, for kills and for wrecked
 * vehicles. All else is derived from them: the components that count progress, the texts for title
 * and description, and one icon for each goal. The tables share the base Goal, so texts, icons and
 * the order in lists come from one joined list, while AddAchievements goes through each table for
 * its special conditions. A match and the lobby each create their own set of components. To add an
 * achievement, a row is enough, provided that its id is new and its icon exists.
 */
#include <algorithm>

#include "content/lobby/LobbyScreen.h"
#include "content/match/Match.h"
#include "content/missions/AchievementPanels.h"
#include "content/missions/Rewards.h"
#include "content/texts/Texts.h"
#include "content/ui/icons/Icons.h"
#include "content/ui/icons/Motifs.h"
#include "engine/core/SceneObject.h"
#include "lobby/controllerMenu.h"
#include "missions/achievements/AchievementLists.h"
#include "missions/achievements/AchievementsManager.h"
#include "missions/achievements/DeedListener.h"

// All achievements, and their pictures: each is an icon with as many stars as it is hard.
namespace {

/// A kind of achievement: what is the same for all.
struct Goal {
  // Serves as the achievement's name, as the start of its text keys and as the name of its icon.
  // It has to be unique across all three tables.
  const char* id;
  // The target that counts, in the unit of the deed: 10000 for 10 kilometres is in metres, 1800
  // for half an hour in seconds. The description repeats it in words, so both have to change
  // together.
  int count;
  // An existing icon that the achievement's own picture is drawn from. An unknown name throws when
  // the icons are made.
  const char* icon;
  // From 1 to 3 in the tables. It sets the place in the list as well as the number of stars drawn.
  int stars;
  Reward reward;
  Words title, description;
};

// Braces within a row fill the Goal part first, then come the two fields below. `place` is a
// pointer to a member of AllUnitaryAchievements, so a row can say which field it fills without a
// switch over names.
struct NamedGoal : Goal {
  Achievement AllUnitaryAchievements::* place;  // none: beside the named ones
  // What moves the count. Several rows may name the same deed with different targets, as the ones
  // for 5 and 30 hidden coins do.
  Deed deed;
};

// Conditions on the kill. What a row leaves out stays Non or false and so asks for nothing
// special: "headshots_50" sets neither a weapon nor a kind, and its text speaks of headshots in
// general.
struct KillGoal : Goal {
  WeaponType weapon = WeaponType::Non;
  WeaponTypeSpecific kind = WeaponTypeSpecific::Non;
  bool isAimed = false, isHeadshot = false;
};

// Has no default for the vehicle, so each row has to name one.
struct WreckGoal : Goal {
  WeaponType vehicle;
};

using All = AllUnitaryAchievements;
// A pointer to the member, so a misspelt name doesn't compile. The id beside it is a plain string
// that the compiler can't compare with it.
#define NAMED(name) &All::name

// clang-format off
const std::vector<NamedGoal>& NamedGoals() {
  // Built at the first call and then shared, so the references that callers hold stay good. The
  // target is taken from the second value and never read out of the id: "upgradeGuns_5" asks for
  // 2. In the same way the last value decides which deed counts, whatever the id says. Rows with
  // nullptr have no field of their own and are appended to `more` in the order in which they stand
  // here. A new row in the middle shifts the sort index of those after it, but changes nothing
  // else about them.
  static const std::vector<NamedGoal> goals{
    {{"TravelOnFoot_10000", 10000, "run", 1, Cash(500), {"Morning jog", "Утренняя пробежка"}, {"Cover 10 kilometres on foot", "Пройдите 10 километров пешком"}}, NAMED(TravelOnFoot_10000), Deed::TravelOnFoot},
    {{"TravelInCar_100000", 100000, "wheel", 2, Cash(1500), {"Road trip", "Дальняя дорога"}, {"Drive 100 kilometres", "Проведите за рулём 100 километров"}}, NAMED(TravelInCar_100000), Deed::TravelInCar},
    {{"TravelInAir_50000", 50000, "helicopter", 3, Gold(25), {"Frequent flyer", "Свой в небе"}, {"Fly 50 kilometres by helicopter", "Пролетите 50 километров на вертолёте"}}, NAMED(TravelInAir_50000), Deed::TravelInAir},
    {{"TravelInWater_10000", 10000, "waves", 2, Cash(1500), {"Open water", "Открытая вода"}, {"Swim 10 kilometres", "Проплывите 10 километров"}}, NAMED(TravelInWater_10000), Deed::TravelInWater},
    {{"jump_1000", 1000, "jump", 1, Cash(500), {"Spring in the step", "Пружины в ботинках"}, {"Jump 1000 times", "Подпрыгните 1000 раз"}}, NAMED(jump_1000), Deed::Jump},
    {{"collectCash_100", 100, "cash", 2, Cash(1500), {"Deep pockets", "Глубокие карманы"}, {"Take money from 100 opponents in the city", "Заберите деньги у 100 противников в городе"}}, NAMED(collectCash_100), Deed::CollectCash},
    {{"collectBullets_50", 50, "upgrade_magazine", 1, Pack("Weapon_Frag01", 5), {"Waste not", "Всё в дело"}, {"Pick up ammunition 50 times", "Подберите патроны 50 раз"}}, NAMED(collectBullets_50), Deed::CollectBullets},
    {{"collectMedKits_50", 50, "medkit", 1, Pack("Medkit_Bandage", 5), {"First aid", "Первая помощь"}, {"Pick up medicine 50 times", "Подберите лекарства 50 раз"}}, NAMED(collectMedKits_50), Deed::CollectMedKit},
    {{"collectHiddenCoins_5", 5, "coin", 1, Cash(500), {"Treasure hunter", "Кладоискатель"}, {"Find 5 coins hidden in the city", "Найдите 5 монет, спрятанных в городе"}}, NAMED(collectHiddenCoins_5), Deed::CollectHiddenCoin},
    {{"collectHiddenCoins_30", 30, "coin", 3, Gold(50), {"Knows every corner", "Знает каждый угол"}, {"Find 30 coins hidden in the city", "Найдите 30 монет, спрятанных в городе"}}, NAMED(collectHiddenCoins_30), Deed::CollectHiddenCoin},
    {{"killMobsBandits_50", 50, "fist", 2, Cash(1000), {"Clean streets", "Чистые улицы"}, {"Take out 50 bandits in the city", "Победите 50 бандитов в городе"}}, NAMED(killMobsBandits_50), Deed::KillBandit},
    {{"killMobsPolice_50", 50, "shield", 2, Cash(1000), {"Above the law", "Выше закона"}, {"Take out 50 police officers in the city", "Победите 50 полицейских в городе"}}, NAMED(killMobsPolice_50), Deed::KillPolice},
    {{"killMobsZombies_150", 150, "grave", 2, Cash(1500), {"Back to the grave", "Обратно в могилу"}, {"Take out 150 zombies", "Победите 150 зомби"}}, NAMED(killMobsZombies_150), Deed::KillZombie},
    {{"killMobs_1000", 1000, "skull", 3, Gold(30), {"One against all", "Один против всех"}, {"Take out 1000 opponents in the city", "Победите в городе 1000 противников"}}, NAMED(killMobs_1000), Deed::KillMob},
    {{"escapeFromPolice_30", 30, "run", 2, Cash(1500), {"Vanished", "Как сквозь землю"}, {"Shake off the police 30 times", "Уйдите от полиции 30 раз"}}, NAMED(escapeFromPolice_30), Deed::EscapeFromPolice},
    {{"setWeponeffect_200_Fire", 200, "fire", 2, Cash(1500), {"Playing with fire", "Игра с огнём"}, {"Hit opponents with fire 200 times", "Обожгите противников 200 раз"}}, NAMED(setWeponeffect_200_Fire), Deed::HitWithFire},
    {{"setWeponeffect_200_Freeze", 200, "blast", 2, Cash(1500), {"Shock wave", "Ударная волна"}, {"Hit opponents with explosions 200 times", "Заденьте противников взрывом 200 раз"}}, NAMED(setWeponeffect_200_Freeze), Deed::HitWithBlast},
    {{"killOnlinePlayers_100", 100, "people", 2, Cash(2000), {"Known by name", "Знают в лицо"}, {"Take out 100 players online", "Победите 100 игроков по сети"}}, NAMED(killOnlinePlayers_100), Deed::KillPlayer},
    {{"killOnlinePlayers_1000", 1000, "crown", 3, Gold(60), {"Living legend", "Живая легенда"}, {"Take out 1000 players online", "Победите 1000 игроков по сети"}}, NAMED(killOnlinePlayers_1000), Deed::KillPlayer},
    {{"springboardJump_50", 50, "ramp", 1, Cash(800), {"Take-off", "Взлёт"}, {"Jump off ramps 50 times", "Прыгните с трамплина 50 раз"}}, NAMED(springboardJump_50), Deed::SpringboardJump},
    {{"springboardCrazyJump_20", 20, "ramp", 3, Gold(20), {"Who needs wings", "Крылья не нужны"}, {"Fly over 50 metres off a ramp 20 times", "Пролетите с трамплина больше 50 метров 20 раз"}}, NAMED(springboardCrazyJump_20), Deed::SpringboardCrazyJump},
    {{"flyOnJetpack_1800sec", 1800, "fuel", 2, Cash(1500), {"Head in the clouds", "Витает в облаках"}, {"Spend half an hour in the air with a jetpack", "Проведите полчаса в воздухе с ранцем"}}, NAMED(flyOnJetpack_1800sec), Deed::FlyOnJetpack},
    {{"upgradeGuns_5", 2, "upgrade_barrel", 2, Cash(1000), {"Gunsmith", "Оружейник"}, {"Improve a rifle to its last level", "Улучшите автомат до последнего уровня"}}, NAMED(upgradeGuns_5), Deed::UpgradeGun},
    {{"buyCars_5", 5, "car", 3, Gold(30), {"Full garage", "Полный гараж"}, {"Buy 5 vehicles", "Купите 5 машин"}}, NAMED(buyCars_5), Deed::BuyCar},

    {{"rounds_10", 10, "flag", 1, Cash(500), {"Warmed up", "Разминка"}, {"Play 10 rounds to the end", "Доиграйте до конца 10 раундов"}}, nullptr, Deed::PlayRound},
    {{"rounds_100", 100, "flag", 2, Cash(2000), {"Regular", "Завсегдатай"}, {"Play 100 rounds to the end", "Доиграйте до конца 100 раундов"}}, nullptr, Deed::PlayRound},
    {{"rounds_500", 500, "flag", 3, Gold(50), {"Veteran", "Ветеран"}, {"Play 500 rounds to the end", "Доиграйте до конца 500 раундов"}}, nullptr, Deed::PlayRound},
    {{"deathmatch_wins_5", 5, "trophy", 1, Cash(800), {"Every man for himself", "Каждый за себя"}, {"Win \"Free for all\" 5 times", "Победите 5 раз в режиме «Каждый за себя»"}}, nullptr, Deed::WinDeathmatch},
    {{"deathmatch_wins_50", 50, "trophy", 3, Gold(40), {"Alone at the top", "Один на вершине"}, {"Win \"Free for all\" 50 times", "Победите 50 раз в режиме «Каждый за себя»"}}, nullptr, Deed::WinDeathmatch},
    {{"team_wins_10", 10, "people", 1, Cash(800), {"Team player", "Командный игрок"}, {"Win 10 team battles", "Победите в 10 командных боях"}}, nullptr, Deed::WinTeamBattle},
    {{"team_wins_100", 100, "people", 3, Gold(40), {"Backbone of the team", "Опора команды"}, {"Win 100 team battles", "Победите в 100 командных боях"}}, nullptr, Deed::WinTeamBattle},
    {{"royale_wins_1", 1, "parachute", 2, Cash(1500), {"Last one standing", "Последний выживший"}, {"Win a battle royale", "Победите в королевской битве"}}, nullptr, Deed::WinBattleRoyale},
    {{"royale_wins_10", 10, "parachute", 3, Gold(50), {"King of the island", "Король острова"}, {"Win 10 battle royales", "Победите в 10 королевских битвах"}}, nullptr, Deed::WinBattleRoyale},
    {{"zombie_wins_10", 10, "grave", 3, Gold(25), {"Until dawn", "До рассвета"}, {"Hold out against the zombies 10 times", "Выстойте против зомби 10 раз"}}, nullptr, Deed::SurviveZombies},
    {{"race_wins_1", 1, "wheel", 1, Cash(800), {"Chequered flag", "Клетчатый флаг"}, {"Win a race", "Победите в гонке"}}, nullptr, Deed::WinRace},
    {{"race_wins_20", 20, "wheel", 3, Gold(30), {"Pole position", "Первый на старте"}, {"Win 20 races", "Победите в 20 гонках"}}, nullptr, Deed::WinRace},
    {{"tank_wins_10", 10, "Tanks", 2, Cash(2000), {"Heavy metal", "Тяжёлый металл"}, {"Win 10 tank battles", "Победите в 10 танковых боях"}}, nullptr, Deed::WinTankBattle},
    {{"medals_50", 50, "medal", 1, Cash(500), {"Decorated", "С наградами"}, {"Earn 50 medals for feats in fights", "Заслужите в боях 50 медалей"}}, nullptr, Deed::EarnMedal},
    {{"medals_1000", 1000, "medal", 3, Gold(40), {"Chest full of medals", "Вся грудь в медалях"}, {"Earn 1000 medals for feats in fights", "Заслужите в боях 1000 медалей"}}, nullptr, Deed::EarnMedal},
    {{"streaks_50", 50, "lightning", 2, Cash(1500), {"On a roll", "В ударе"}, {"Earn 50 kill streaks", "Сделайте 50 серий убийств"}}, nullptr, Deed::EarnStreak},
    {{"cars_taken_50", 50, "hand", 1, Cash(500), {"Just borrowed", "Только покататься"}, {"Drive off in somebody else's car 50 times", "Уедьте на чужой машине 50 раз"}}, nullptr, Deed::StealCar},
    {{"loops_10", 10, "loop", 2, Cash(1000), {"Upside down", "Вверх колёсами"}, {"Drive through a loop 10 times", "Проедьте мёртвую петлю 10 раз"}}, nullptr, Deed::DriveLoop},
    {{"missions_1", 1, "list", 1, Cash(500), {"First job", "Первое дело"}, {"Complete a mission in the city", "Выполните миссию в городе"}}, nullptr, Deed::FinishMission},
    {{"missions_10", 10, "list", 3, Gold(30), {"Everybody's friend", "Всем помог"}, {"Complete 10 missions in the city", "Выполните 10 миссий в городе"}}, nullptr, Deed::FinishMission}};
  return goals;
}

const std::vector<KillGoal>& KillGoals() {
  using Kind = WeaponTypeSpecific;
  // The values after the Goal part go by position: weapon, kind, aimed, headshot. A row that needs
  // a later one has to write out those before it, as "pistol_headshots_25" does with false for
  // aimed and true for headshot. Rows choose their weapon either by WeaponType, as for hand to
  // hand and cars, or by the kind, as for rifles and grenades, and leave the other at Non.
  static const std::vector<KillGoal> goals{
    {{"rifle_kills_100", 100, "rifle", 1, Cash(800), {"Infantry", "Пехота"}, {"Take out 100 opponents with rifles", "Уложите 100 противников из автомата"}}, WeaponType::Non, Kind::Rifles},
    {{"rifle_kills_1000", 1000, "rifle", 3, Gold(30), {"Guard of honour", "Гвардия"}, {"Take out 1000 opponents with rifles", "Уложите 1000 противников из автомата"}}, WeaponType::Non, Kind::Rifles},
    {{"pistol_kills_50", 50, "pistol", 1, Cash(500), {"Quick draw", "Быстрая рука"}, {"Take out 50 opponents with pistols", "Уложите 50 противников из пистолета"}}, WeaponType::Non, Kind::Pistols},
    {{"pistol_headshots_25", 25, "pistol", 2, Cash(1000), {"Duellist", "Дуэлянт"}, {"Score 25 headshots with pistols", "Попадите из пистолета в голову 25 раз"}}, WeaponType::Non, Kind::Pistols, false, true},
    {{"shotgun_kills_100", 100, "Shotguns", 2, Cash(1000), {"Knock, knock", "Тук-тук"}, {"Take out 100 opponents with shotguns", "Уложите 100 противников из дробовика"}}, WeaponType::Non, Kind::Shotguns},
    {{"sniper_kills_100", 100, "SniperRifles", 2, Cash(1000), {"Patience pays", "Терпение вознаграждается"}, {"Take out 100 opponents with sniper rifles", "Уложите 100 противников из снайперской винтовки"}}, WeaponType::Non, Kind::SniperRifles},
    {{"aimed_kills_50", 50, "aim", 1, Cash(500), {"Through the scope", "В перекрестье"}, {"Take out 50 opponents through a scope", "Уложите 50 противников, глядя в прицел"}}, WeaponType::Non, Kind::Non, true},
    {{"melee_kills_25", 25, "knife", 1, Cash(500), {"Up close", "Лицом к лицу"}, {"Take out 25 opponents hand to hand", "Уложите 25 противников в рукопашной"}}, WeaponType::ShortRange},
    {{"melee_kills_250", 250, "knife", 3, Gold(25), {"No bullets needed", "Обойдёмся без пуль"}, {"Take out 250 opponents hand to hand", "Уложите 250 противников в рукопашной"}}, WeaponType::ShortRange},
    {{"grenade_kills_50", 50, "grenade", 2, Pack("Weapon_Frag01", 10), {"Special delivery", "Срочная доставка"}, {"Take out 50 opponents with grenades", "Подорвите гранатами 50 противников"}}, WeaponType::Non, Kind::Grenades},
    {{"headshots_50", 50, "headshot", 1, Cash(800), {"Heads up", "Выше голову"}, {"Score 50 headshots", "Попадите в голову 50 раз"}}, WeaponType::Non, Kind::Non, false, true},
    {{"headshots_500", 500, "headshot", 3, Gold(30), {"Cold calculation", "Холодный расчёт"}, {"Score 500 headshots", "Попадите в голову 500 раз"}}, WeaponType::Non, Kind::Non, false, true},
    {{"car_kills_50", 50, "car", 2, Cash(1000), {"Right of way", "Главная дорога"}, {"Run over 50 opponents", "Собьте 50 противников"}}, WeaponType::Car},
    {{"gunner_kills_50", 50, "Tanks", 2, Cash(1000), {"Fire support", "Огневая поддержка"}, {"Take out 50 opponents with a vehicle's gun", "Уложите 50 противников из орудия машины"}}, WeaponType::VehicleGun}};
  // The same shared table at each call, as in NamedGoals.
  return goals;
}

const std::vector<WreckGoal>& WreckGoals() {
  // Here the vehicle is the one that is destroyed, whereas WeaponType::Car in a KillGoal is what
  // the player kills with.
  static const std::vector<WreckGoal> goals{
    {{"car_wrecks_10", 10, "car", 1, Cash(800), {"Scrap metal", "Металлолом"}, {"Destroy 10 cars with players in them", "Уничтожьте 10 машин с игроками"}}, WeaponType::Car},
    {{"bike_wrecks_10", 10, "motorbike", 2, Cash(1000), {"Two wheels less", "Минус два колеса"}, {"Destroy 10 motorbikes with players on them", "Уничтожьте 10 мотоциклов с игроками"}}, WeaponType::Bike},
    {{"tank_wrecks_10", 10, "Tanks", 3, Gold(25), {"Armour-piercing", "Бронебойный"}, {"Destroy 10 tanks with players in them", "Уничтожьте 10 танков с игроками"}}, WeaponType::Tank},
    {{"helicopter_wrecks_5", 5, "helicopter", 2, Cash(2000), {"Air defence", "Противовоздушная оборона"}, {"Shoot down 5 helicopters", "Сбейте 5 вертолётов"}}, WeaponType::Helicopter}};
  return goals;
}
// clang-format on

std::vector<Goal> AllGoals() {
  // Copies just the Goal part of each row: place, deed and weapons are cut off, as texts and icons
  // don't need them. The order of the three tables matters, for Fill takes an achievement's place
  // from it.
  std::vector<Goal> all(NamedGoals().begin(), NamedGoals().end());
  all.insert(all.end(), KillGoals().begin(), KillGoals().end());
  all.insert(all.end(), WreckGoals().begin(), WreckGoals().end());
  return all;
}

/// The easier ones come first.
void Fill(Achievement& achievement, const Goal& goal) {
  // Joined once and kept, since Fill runs for each goal and would otherwise copy the tables every
  // time.
  static const std::vector<Goal> all = AllGoals();
  // The string_view makes the search compare characters, where two plain pointers would be
  // compared by address. If an id occurred twice, both goals would get the place of the first.
  const auto place = std::ranges::find(all, std::string_view(goal.id), &Goal::id) - all.begin();
  achievement.achievementNameID = goal.id;
  // Stars weigh 100 and the place in the joined list breaks ties. "jump_1000" has one star and
  // place 4, which gives 104. "TravelInCar_100000" has two stars and place 1, which gives 201, and
  // "TravelInAir_50000" with three stars and place 2 gets 302. This sorts by stars as long as the
  // tables hold no more than 100 goals together: place 100 with one star would give 200, the same
  // as place 0 with two.
  achievement.sortIndex = 100 * goal.stars + static_cast<int>(place);
  achievement.neededCount = goal.count;
  achievement.reward = goal.reward;
}

/// The manager wakes first, for the lists add themselves to it.
void AddAchievements(SceneObject& holder) {
  holder.Add<AchievementsManager>();
  holder.Add<DeedListener>();
  AllUnitaryAchievements& named = holder.Add<AllUnitaryAchievements>();
  for (const NamedGoal& goal : NamedGoals()) {
    // Either the named field or a new element at the end of `more`. Both sides are lvalues of the
    // same type, so the reference binds to the stored achievement and not to a copy. A later
    // emplace_back may move the elements of `more`, therefore the reference isn't kept beyond this
    // turn of the loop.
    Achievement& achievement = goal.place ? named.*goal.place : named.more.emplace_back();
    Fill(achievement, goal);
    // Not a part of Fill, which sees the goal as a plain Goal without a deed.
    achievement.deed = goal.deed;
  }
  AllKillAchievements& kills = holder.Add<AllKillAchievements>();
  for (const KillGoal& goal : KillGoals()) {
    // Filled in place: first the common part, then the four conditions of a kill.
    KillAchievement& achievement = kills.simpleKillAchievements.emplace_back();
    Fill(achievement, goal);
    achievement.neededWeapon = goal.weapon;
    achievement.neededWeaponSpecific = goal.kind;
    // The two flags add to the weapon conditions: "pistol_headshots_25" needs a pistol and a
    // headshot.
    achievement.neededSniperMod = goal.isAimed;
    achievement.neededHeadshot = goal.isHeadshot;
  }
  AllDestroyAchievements& wrecks = holder.Add<AllDestroyAchievements>();
  for (const WreckGoal& goal : WreckGoals()) {
    // Needs a single condition beyond the common part, the type of the vehicle.
    DestroyAchievement& achievement = wrecks.simpleDestroyAchievements.emplace_back();
    Fill(achievement, goal);
    achievement.neededCarType = goal.vehicle;
  }
}

}  // namespace

// Runs before the managers exist at 50, so it makes an object of its own instead of using
// `match.managers`.
MATCH_PIECE(25) { AddAchievements(SceneObject::Create("achievements")); }

LOBBY_PIECE(200) {
  lobby.menu.panelAchievement = AddAchievementPopup(lobby.root, 505, {0, -220});
  // A second set of the same components for the lobby. Both are built from the same tables, so
  // ids, targets and rewards agree in the two places.
  AddAchievements(SceneObject::Create("achievements"));
}

TEXTS("Achivments") {
  // Two keys for each goal, such as "jump_1000_Title" and "jump_1000_Description". Code that shows
  // an achievement can thus build the key from its id, and changing an id changes the keys too.
  for (const Goal& goal : AllGoals()) {
    text(Join(goal.id, "_Title"), goal.title);
    text(Join(goal.id, "_Description"), goal.description);
  }
}

ICONS() {
  using namespace Figures;
  // One wave line out of three arcs: crest, trough, crest. For y = 24 the crests are circles
  // around y = 18 that reach up to 27, and the trough belongs to a circle around 31 that goes down
  // to 22. The arcs end 9 * 0.707, about 6.4, to either side of their middles. With the middles 12
  // apart, the ends overlap a little near x = 18 and x = 30, so the line has no gaps.
  const auto wave = [](float y) {
    return Arc({12, y - 6}, 9, 45, 135, 4) | Arc({24, y + 7}, 9, 225, 315, 4) | Arc({36, y - 6}, 9, 45, 135, 4);
  };
  icon("waves", wave(36) | wave(24) | wave(12));
  // A wedge that rises to the right, and above it an arrow made of a stroke and a triangle for its
  // head.
  icon("ramp", Polygon({{4, 6}, {40, 6}, {40, 24}}, 1) | Stroke({{12, 26}, {32, 37}}, 4) |
                   Polygon({{28, 43}, {43, 43}, {35, 31}}, 0.5f));
  // The circle's line has its lowest point at 27 - 15 = 12. The road is 6 thick around y = 9 and
  // reaches up to 12 as well, so the two join.
  icon("loop", Arc({24, 27}, 15, 0, 360, 6) | Stroke({{4, 9}, {44, 9}}, 6));
  // Minus binds tighter than the bar, so the stone needs its parentheses: the cross is cut out of
  // box and disc together. The ground is added last and stays whole.
  icon("grave", (Box({24, 22}, {26, 26}, 1) | Disc({24, 32}, 13)) - Box({24, 28}, {4, 18}) - Box({24, 31}, {12, 4}) |
                    Box({24, 6}, {40, 6}, 2));
}

/// After all icons, which these are drawn from.
CONTRIBUTE(SomeIcons, 1, const IconWriter& icon) {
  using namespace Figures;
  // Works on the joined list, so a new row in any of the three tables gets its picture without
  // further code.
  for (const Goal& goal : AllGoals()) {
    const auto base = icon.icons.find(goal.icon);
    // Names the achievement and the icon that is missing, so a typing error in a table is found
    // while the icons are made and not as an empty picture in the game.
    if (base == icon.icons.end())
      throw std::logic_error(Join("achievement \"", goal.id, "\" has no icon: there is no \"", goal.icon, "\""));
    // Made smaller and moved up by 6, to leave room for the stars at the lower edge. This is a new
    // figure, and the icon it comes from stays unchanged for other goals that use it, as "car"
    // serves several.
    Figure picture = Moved(Scaled(base->second, 0.72f), {0, 6});
    // The stars stand 11 apart and centred on x = 24. One stands at 24, two at 18.5 and 29.5,
    // three at 13, 24 and 35. The division by 2.0f matters: with whole numbers, two stars would be
    // off the middle by half a step.
    for (int i = 0; i < goal.stars; ++i)
      picture = picture | Star({24 + 11 * (static_cast<float>(i) - (goal.stars - 1) / 2.0f), 5}, 5);
    // Stored under the goal's id, the same string that Fill writes to `achievementNameID`. The
    // iterator `base` isn't used after this, so it does no harm if adding an icon makes it
    // invalid.
    icon(goal.id, picture);
  }
}
