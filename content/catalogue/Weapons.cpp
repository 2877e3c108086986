/*
 * Turns a table of weapons into products. WeaponRows expands the table once: it adds twins for
 * battle royale, two upgraded levels and a tutorial copy of one rifle, and the claws of the
 * zombies. AddWeapons then gives each row to BuildWeapon, which derives kind, slots, shooting,
 * recoil and shop figures from the few numbers in the row. The variants are made by functions that
 * take a row by value and return it changed, so the table row stays as it was. Callbacks refer to
 * rows in static lists, which must not change once they are made.
 */
#include "content/catalogue/Weapons.h"

#include "catalogue/products/ProductWeapon.h"
#include "combatants/health/DamageType.h"
#include "engine/maths/Maths.h"

namespace {

// clang-format off
std::vector<WeaponRow> WeaponTable() {
  using enum RareType;
  using enum WeaponTypeSpecific;
  using enum ChargeKind;
  using enum ShotType;
  // Figures: damage, pellets, magazine, reserve, interval, reload, range, least and most spread, kick, mobility.
  return {
    {{"Weapon_Rifle01", {"Recruit", "Рекрут"}, {"Steady at any range, best at none.", "Надёжен на любой дистанции, но нигде не лучший."}, Common, 1, Free},
     Rifles, Bullet, Automatic, {12, 1, 30, 120, 0.1f, 2, 100, 1, 5, 1, 50}},
    {{"Weapon_Smg01", {"Hornet", "Шершень"}, {"Light and furious up close. Fades with distance.", "Лёгкий и яростный вблизи. Вдали слабеет."}, Uncommon, 1, InCash(1400)},
     Rifles, Bullet, Automatic, {10, 1, 32, 160, 0.065f, 1.5f, 45, 1.6f, 6, 0.6f, 70}},
    {{"Weapon_Rifle02", {"Vanguard", "Авангард"}, {"Hits hard and kicks hard. Can be upgraded twice.", "Сильный удар и сильная отдача. Улучшается дважды."}, Uncommon, 3, InCash(2600)},
     Rifles, Bullet, Automatic, {17, 1, 25, 100, 0.125f, 2.3f, 110, 0.9f, 5.5f, 1.5f, 45}, 30000},
    {{"Weapon_Rifle03", {"Warden", "Страж"}, {"One exact shot for each pull. Punishes a miss.", "Один точный выстрел за нажатие. Промахов не прощает."}, Rare, 8, InCash(6500)},
     Rifles, Bullet, Single, {34, 1, 14, 70, 0.24f, 2.2f, 150, 0.3f, 3, 1.8f, 48}},
    {{"Weapon_Lmg01", {"Millstone", "Жёрнов"}, {"A belt that never ends, and a reload that feels the same.", "Бесконечная лента и такая же перезарядка."}, Epic, 14, InCash(14000)},
     Rifles, Bullet, Automatic, {17, 1, 90, 180, 0.09f, 4.8f, 100, 0.9f, 3, 1.1f, 22}, 20000},
    {{"Weapon_Beam01", {"Sunlance", "Солнечное копьё"}, {"A beam without spread or kick. Drains its cell fast.", "Луч без разброса и отдачи. Быстро садит батарею."}, Legendary, 22, InGold(180)},
     Rifles, Beam, Automatic, {8, 1, 40, 200, 0.05f, 2.8f, 55, 0, 0, 0, 42}, 24000},

    {{"Weapon_Shotgun01", {"Doorman", "Швейцар"}, {"Ends arguments in corridors.", "Решает споры в коридорах."}, Common, 1, Free},
     Shotguns, Bullet, Spread, {8, 8, 8, 32, 0.8f, 2.5f, 25, 6, 8, 3, 55}},
    {{"Weapon_Shotgun02", {"Twins", "Близнецы"}, {"Two huge blasts, then a pause for thought.", "Два мощных залпа и пауза на раздумья."}, Uncommon, 4, InCash(3200)},
     Shotguns, Bullet, Spread, {9, 10, 2, 24, 0.3f, 2.2f, 18, 8, 10, 4.5f, 62}},
    {{"Weapon_Shotgun03", {"Hailstorm", "Градобой"}, {"A drum of shot on full auto. Heavy and wild.", "Барабан дроби очередью. Тяжёлый и буйный."}, Epic, 12, InCash(11000)},
     Shotguns, Bullet, Automatic, {7, 7, 12, 48, 0.3f, 3.4f, 22, 5, 7.5f, 2.4f, 36}, 16000},
    {{"Weapon_Launcher01", {"Postman", "Почтальон"}, {"Lobs grenades over cover. Mind the walls near you.", "Закидывает гранаты за укрытия. Осторожно у стен."}, Rare, 10, InCash(8500)},
     Shotguns, Shell, Area, {70, 1, 4, 12, 0.9f, 3.2f, 50, 1, 2, 3, 40}},
    {{"Weapon_Wave01", {"Thunderclap", "Раскат"}, {"A wave that strikes everybody before you, but not far.", "Волна бьёт всех перед вами, но недалеко."}, Legendary, 18, InGold(140)},
     Shotguns, Wave, Area, {60, 1, 5, 25, 0.7f, 2.6f, 16, 0, 0, 3, 50}, 18000},

    {{"Weapon_Sniper01", {"Heron", "Цапля"}, {"Patient, exact and slow.", "Терпеливая, точная и медленная."}, Common, 1, Free},
     SniperRifles, Bullet, Sniper, {80, 1, 5, 20, 1.2f, 3, 200, 0.2f, 2, 4, 35}},
    {{"Weapon_Sniper02", {"Kestrel", "Пустельга"}, {"Two quick hits instead of one great one.", "Два быстрых попадания вместо одного мощного."}, Rare, 6, InCash(4800)},
     SniperRifles, Bullet, Sniper, {55, 1, 10, 40, 0.5f, 2.6f, 180, 0.3f, 3, 2.5f, 45}},
    {{"Weapon_Sniper03", {"Full Stop", "Точка"}, {"One hit is enough.", "Одного попадания хватит."}, Legendary, 25, InCash(32000)},
     SniperRifles, Bullet, Sniper, {125, 1, 3, 15, 1.9f, 3.8f, 300, 0.1f, 4, 7, 18}, 20000},
    {{"Weapon_Crossbow01", {"Whisper", "Шёпот"}, {"A silent bolt that stays where it hits. Aim ahead.", "Тихий болт остаётся в цели. Цельтесь с упреждением."}, Rare, 7, InGold(45)},
     SniperRifles, Arrow, Single, {125, 1, 1, 18, 0.4f, 1.5f, 90, 0.2f, 1, 1.5f, 60}},
    {{"Weapon_Rocket01", {"Housewarming", "Новоселье"}, {"One rocket clears a room or stops a car.", "Одна ракета зачистит комнату или остановит машину."}, Epic, 16, InCash(17000)},
     SniperRifles, Rocket, Area, {120, 1, 1, 6, 1, 3.2f, 150, 0.5f, 1, 5, 25}, 15000},
    {{"Weapon_Homing01", {"Bloodhound", "Ищейка"}, {"A smaller rocket that follows its target.", "Ракета поменьше, зато идёт за целью."}, Legendary, 28, InGold(240)},
     SniperRifles, Homing, Area, {110, 1, 2, 8, 1.2f, 3.8f, 150, 0.5f, 1, 4, 22}, 15000},

    {{"Weapon_Pistol01", {"Sparrow", "Воробей"}, {"Always there when the rifle is empty.", "Всегда под рукой, когда автомат пуст."}, Common, 1, Free},
     Pistols, Bullet, Single, {15, 1, 12, 60, 0.2f, 1.5f, 50, 1, 5, 1.2f, 70}},
    {{"Weapon_Pistol02", {"Sheriff", "Шериф"}, {"Six heavy rounds. Make them count.", "Шесть тяжёлых пуль. Не тратьте зря."}, Uncommon, 2, InCash(1800)},
     Pistols, Bullet, Single, {38, 1, 6, 36, 0.42f, 2.3f, 60, 0.6f, 5, 3, 66}},
    {{"Weapon_Pistol03", {"Chatterbox", "Трещотка"}, {"Empties itself in a second, mostly forwards.", "Опустошает магазин за секунду, в основном вперёд."}, Rare, 9, InCash(5600)},
     Pistols, Bullet, Automatic, {9, 1, 20, 120, 0.055f, 1.4f, 30, 1.4f, 5, 0.7f, 76}},
    {{"Weapon_Dart01", {"Gadfly", "Овод"}, {"Quiet darts that sting worst in the head.", "Тихие дротики. В голову жалят больнее."}, Rare, 13, InCash(7200)},
     Pistols, Dart, Single, {32, 1, 6, 36, 0.35f, 1.8f, 45, 0.3f, 2, 0.6f, 74}},
    {{"Weapon_Pistol04", {"Magnate", "Магнат"}, {"A rifle's punch in one hand, and its kick too.", "Мощь автомата в одной руке. Отдача тоже."}, Epic, 20, InGold(110)},
     Pistols, Bullet, Single, {48, 1, 7, 35, 0.36f, 1.9f, 70, 0.8f, 7, 4, 60}, 12000},

    {{"Weapon_knuckles", {"Fists", "Кулаки"}, {"They never need reloading.", "Не требуют перезарядки."}, Common, 1, Free},
     Melee, Blow, Single, {25, 1, 1, 0, 0.6f, 1, 1.6f, 0, 0, 0, 80}},
    {{"Weapon_Knife01", {"Splinter", "Заноза"}, {"Quick cuts, if you get close enough.", "Быстрые удары, если подойти вплотную."}, Uncommon, 2, InCash(900)},
     Melee, Blow, Single, {30, 1, 1, 0, 0.38f, 1, 1.5f, 0, 0, 0, 80}},
    {{"Weapon_Bat01", {"Home Run", "Подача"}, {"Two swings and a good reach.", "Два замаха и хорошая дальность."}, Rare, 5, InCash(2400)},
     Melee, Blow, Single, {72, 1, 1, 0, 0.75f, 1, 1.7f, 0, 0, 0, 70}},
    {{"Weapon_Hammer01", {"Demolisher", "Снос"}, {"One blow does it. They see it coming.", "Хватит одного удара. Но его видно заранее."}, Epic, 15, InCash(9500)},
     Melee, Blow, Single, {145, 1, 1, 0, 1.4f, 1, 1.7f, 0, 0, 0, 45}},
    {{"Weapon_Sword01", {"Crescent", "Полумесяц"}, {"Long and fast, but the edge needs care.", "Длинный и быстрый, но лезвию нужен уход."}, Legendary, 24, InGold(120)},
     Melee, Blow, Single, {72, 1, 1, 0, 0.55f, 1, 1.8f, 0, 0, 0, 72}, 8000},
  };
}

// The number after the slot is the magnification and only the sights have one; the rest keep the
// default. The "four times nearer" of the scope is the 4 in its row. BuildAttachmentSlots names
// both sights by id.
std::vector<AttachmentRow> AttachmentTable() {
  using enum RareType;
  using enum WeaponUpgradeType;
  return {
    {{"Upgrade_Sight01", {"Dot sight", "Коллиматор"}, {"A clear view of the target.", "Цель как на ладони."}, Common}, sight, 1.5f},
    {{"Upgrade_Sight02", {"Scope", "Оптика"}, {"Brings the target four times nearer.", "Приближает цель в четыре раза."}, Rare}, sight, 4},
    {{"Upgrade_Magazine01", {"Long magazine", "Длинный магазин"}, {"More rounds between reloads.", "Больше патронов до перезарядки."}, Uncommon}, magazine},
    {{"Upgrade_Handle01", {"Grip", "Рукоять"}, {"Tames the kick.", "Усмиряет отдачу."}, Uncommon}, handle},
    {{"Upgrade_Barrel01", {"Silencer", "Глушитель"}, {"Nobody hears where the shot came from.", "Никто не услышит, откуда стреляли."}, Rare}, barrel},
  };
}
// clang-format on

constexpr std::string_view upgradedWeapon = "Weapon_Rifle02";
// The text of the Vanguard says that it can be upgraded twice, so it has to change with this
// number.
constexpr int upgradeCount = 2;
// Compared with the product's id in BuildWeapon, so it must be the id of a row in the table.
constexpr std::string_view weaponOnSale = "Weapon_Sniper02";

// Names the steps of the upgrade chain. Level 0 is "Weapon_Rifle02" itself and level 2 is
// "Weapon_Rifle02_UP2". Below 0 and above upgradeCount the result is empty, which lets BuildWeapon
// ask for a neighbour of either end without a check.
std::string IdOfLevel(int level) {
  if (level < 0 || level > upgradeCount) return "";
  return level == 0 ? Join(upgradedWeapon) : Join(upgradedWeapon, "_UP", level);
}

// Expects the row of level 0, because all gains are counted from there and not from the level
// before. Level 2 of the Vanguard gets damage 17 + 3 = 20, a magazine of 25 + 6 = 31 and a reload
// of 2.3 - 0.3 = 2 seconds. All that is not touched here, such as model, kick and durability,
// stays that of the first rifle.
WeaponRow Upgraded(WeaponRow row, int level) {
  Offer& offer = row.offer;
  // One stroke more than the level, as the plain rifle counts as the first: level 1 is " II" and
  // level 2 is " III".
  const std::string mark = " " + std::string(level + 1, 'I');
  offer.id = IdOfLevel(level);
  offer.title = {offer.title.english + mark, offer.title.russian + mark};
  // Goes up one rarity for each level by adding to the number of the enumerator, so it relies on
  // the order of RareType and on enough values above the rifle's own.
  offer.rare = RareType(static_cast<int>(offer.rare) + level);
  offer.level += 4 * level;
  // The extra grows with the square of the level: 2600 becomes 4100 at level 1 and 8600 at level
  // 2.
  offer.cost.amount += 1500 * level * level;
  row.figures.damage += 1.5f * static_cast<float>(level);
  row.figures.magazine += 3 * level;
  row.figures.reload -= 0.15f * static_cast<float>(level);
  return row;
}

/// No chest of a battle royale holds shotguns, nor what explodes or glows.
bool HasTwin(const WeaponRow& row) {
  // The kind rules out all shotguns, including the launcher and the wave. Among the rest the
  // charge decides, so beam, arrow, rocket, homing and dart weapons get no twin either.
  return row.kind != WeaponTypeSpecific::Shotguns &&
         (row.charge == ChargeKind::Bullet || row.charge == ChargeKind::Blow);
}

WeaponRow TwinOf(WeaponRow row) {
  row.offer = row.offer.Twin();
  // The fists get an id of their own in place of the one that Twin() gave. The test uses the
  // model, which still names the original after the offer has been replaced.
  if (row.model == "Weapon_knuckles") row.offer.id = "RAVLO_knuckles";
  // Replaces whatever durability the original had, so a twin does not take over the wear of the
  // shop weapon.
  row.durability = -1;
  return row;
}

WeaponRow ForTutorial(WeaponRow row) {
  // The tutorial rifle starts from the twin's offer, but unlike TwinOf this keeps the durability
  // of the row. BuildWeapon knows the rifle by the id set here and marks it as temporary.
  row.offer = row.offer.Twin();
  row.offer.id = "Tutorial_Rifle";
  return row;
}

/// They hit harder than fists: by his tier, and those of gold most of all.
WeaponRow ZombieHands(int tier, bool isGold) {
  const Words title = isGold ? Words{"Golden claws", "Золотые когти"} : Words{"Claws", "Когти"};
  // Damage is 32, 34 and 36 for tiers 1 to 3, and 38, 40 and 42 in gold, against 25 for the fists.
  // They also strike a little faster, every 0.55 seconds instead of 0.6. They look like the fists,
  // so they need no model of their own.
  return {.offer = {.id = Join(isGold ? "Zombie_goldknuckles" : "Zombie_knuckles", tier),
                    .title = title,
                    .info = {"For zombies only.", "Только для зомби."},
                    .looksLike = "Weapon_knuckles"},
          .kind = WeaponTypeSpecific::Melee,
          .charge = ChargeKind::Blow,
          .shotType = ShotType::Single,
          .figures = {(isGold ? 36.0f : 30.0f) + 2.0f * static_cast<float>(tier), 1, 1, 0, 0.55f, 1, 1.6f, 0, 0, 0, 90},
          .isGiven = true};
}

void BuildKind(ProductWeapon& weapon, const WeaponRow& row) {
  using enum WeaponTypeSpecific;
  weapon.weaponTypeSpecific = row.kind;
  weapon.weaponType = row.kind == Melee ? WeaponType::ShortRange : WeaponType::LongRange;
  // Rifles and sniper rifles both end up with the last choice and are aimed alike. The ammunition
  // below does tell them apart.
  weapon.aimType = row.kind == Melee      ? AimTypes::Mele
                   : row.kind == Pistols  ? AimTypes::Pistol
                   : row.kind == Shotguns ? AimTypes::Shotgun
                                          : AimTypes::Rifle;
  // The kind decides, not the charge. So the crossbow and the rocket launchers draw on the same
  // ammunition as sniper rifles, and the grenade launcher and the wave on that of shotguns.
  weapon.ammoType = row.kind == Melee      ? WeaponAmmoType::none
                    : row.kind == Pistols  ? WeaponAmmoType::pistol
                    : row.kind == Shotguns ? WeaponAmmoType::shotgun
                    : row.kind == Rifles   ? WeaponAmmoType::rifle
                                           : WeaponAmmoType::sniperRifle;
  weapon.mountPoint = row.kind == Melee     ? MountPoint::LowerBack
                      : row.kind == Pistols ? MountPoint::Belt
                                            : MountPoint::Back;
  weapon.chestPresetPoint = row.kind == Pistols ? ChestPresetPoint::Small : ChestPresetPoint::Big;

  // Energy is asked for before the area: the Thunderclap is a wave and also hits an area, and with
  // the order reversed it would count as explosive. Blows fall through to kinetic damage.
  const bool isEnergy = row.charge == ChargeKind::Beam || row.charge == ChargeKind::Wave;
  weapon.damageType = isEnergy                         ? DamageType::Energy
                      : row.shotType == ShotType::Area ? DamageType::Explosive
                                                       : DamageType::Kinetic;

  weapon.shotType = row.shotType;
  // Melee rows say Single in the table, yet their mechanism is automatic, so the kind is asked as
  // well as the shot type.
  const bool isAutomatic = row.shotType == ShotType::Automatic || row.kind == Melee;
  weapon.mechanicType = isAutomatic ? MechanickType::Auto : MechanickType::HalfAuto;
  if (row.kind == Melee) return;  // a fist knows no bursts
  // The first entry is the weapon's natural way to fire. An automatic rifle with bullets can do
  // single shots too, whereas the automatic pistol, the automatic shotgun and the beam have Auto
  // alone.
  weapon.supportedShootingTypes = {isAutomatic ? ShootingType::Auto : ShootingType::Single};
  if (isAutomatic && row.kind == Rifles && !isEnergy) weapon.supportedShootingTypes.push_back(ShootingType::Single);
}

void BuildAttachmentSlots(ProductWeapon& weapon, const WeaponRow& row) {
  // What is made for long shots comes with a sight.
  if (row.shotType == ShotType::Sniper || row.charge == ChargeKind::Arrow) {
    // The crossbow and quick sniper rifles get the dot sight, slow ones the scope. The Kestrel
    // fires every 0.5 seconds and gets Upgrade_Sight01; the Heron needs 1.2 and gets
    // Upgrade_Sight02. A twin asks for the sight with "RAVLO_" before its id, so that must be the
    // id which WithTwins gives to the twins of the attachments.
    const bool isQuick = row.charge == ChargeKind::Arrow || row.figures.interval < 1;
    weapon.upgradeSlots = {{WeaponUpgradeType::sight,
                            Join(row.offer.IsTwin() ? "RAVLO_" : "", isQuick ? "Upgrade_Sight01" : "Upgrade_Sight02")}};
  }
  // What passes this line fires bullets and is a rifle, a sniper rifle or a pistol. Everything
  // else keeps its slots at their defaults, and the crossbow has just the sight from above.
  if (row.charge != ChargeKind::Bullet || row.kind == WeaponTypeSpecific::Shotguns) return;
  weapon.slot1 = WeaponUpgradeType::magazine;
  weapon.slot2 = WeaponUpgradeType::barrel;
  // Pistols stop at two slots, sniper rifles have three and only rifles have the fourth, for a
  // grip.
  if (row.kind != WeaponTypeSpecific::Pistols) weapon.slot3 = WeaponUpgradeType::sight;
  if (row.kind == WeaponTypeSpecific::Rifles) weapon.slot4 = WeaponUpgradeType::handle;
}

void BuildShooting(ProductWeapon& weapon, const WeaponRow& row) {
  const WeaponRow::Figures& gun = row.figures;
  weapon.damage = gun.damage;
  weapon.bulletInOneShoot = gun.pellets;
  // A weapon starts with a full magazine, and the reserve is counted apart from it.
  weapon.ammo = weapon.chargerAmmo = gun.magazine;
  weapon.maxAmmo = gun.reserve;
  weapon.reloadTime = gun.reload;
  weapon.timeBetweenShotsSource = weapon.timeBetweeenShotsSingleAssistedFire = gun.interval;
  weapon.maxDistance = weapon.rayLength = gun.range;
  // The pairs are a distance and a percentage. The Recruit, with a range of 100, has 100 at 50
  // metres and 50 at 100 metres.
  if (row.charge == ChargeKind::Bullet)  // all else is as hard wherever the crosshair is
    weapon.effectiveDistanceSettings = {{gun.range / 2, 100}, {gun.range, 50}};
  weapon.minSpreadWeapon = gun.minSpread;
  weapon.maxSpreadWeapon = gun.maxSpread;
  // A burst is at its widest after ten rounds, and a second later the weapon is steady again.
  const float leeway = gun.maxSpread - gun.minSpread;
  // The whole leeway goes back within one second, whatever the weapon.
  weapon.spreadReduction = weapon.spreadReductionSingleAssistedFire = leeway;
  // Between two shots the weapon recovers leeway * interval, so that much is added on top, and a
  // tenth of the leeway remains from each round. The Recruit has a leeway of 4 and an interval of
  // 0.1: a shot adds 0.8, the pause takes 0.4, and ten rounds make up the 4. With equal least and
  // most spread all of this is 0.
  weapon.spreadGrowth = leeway * (gun.interval + 0.1f);
  // Only the shotguns with several pellets scatter within a single shot.
  weapon.considerScatter = gun.pellets > 1;
  weapon.strength = weapon.minStrenght = weapon.maxSpeedShootFactor = weapon.aimSensivity = 1;
  weapon.impulseForce = 10;
  weapon.timeForSlow = 0.3f;
  weapon.timeDisabledShootParticle = 0.1f;
  weapon.emitParticleCount = 1;
}

/// It grows as a burst goes on, and is milder through the sight. Who does not hold his gun down soon shoots over heads.
void BuildKick(ProductWeapon& weapon, float kick) {
  // Melee weapons and the beam have no kick, and for them neither recoil nor camera shake is set.
  if (kick == 0) return;
  // The first point gives 60 percent of the amplitude and the last point all of it.
  const Curve growth{{{0, 0.6f}, {8, 1}}};
  const Vector3 amplitude{0.6f * kick, 0.4f * kick, 0};  // upward, and to either side
  // Both entries share the curve and differ only in strength. With a kick of 1 the amplitude is
  // 0.6 upward and 0.4 sideways, and through the sight 0.36 and 0.24.
  weapon.listParametrsRecoilAndScatter = {{TypeShooting::Normal, growth, amplitude},
                                          {TypeShooting::Aim, growth, amplitude * 0.6f}};
  weapon.timeScatterByAmmo = 0.08f;
  weapon.shakeSettingsItem = {
      .counterZoom = 1, .deltaZoom = 0.025f * kick, .deltaZoomIn = 0.03f, .deltaZoomOut = 0.07f};
}

/// How soon somebody falls, close by and 20 metres away. It is 1600 if he does at the first shot.
float PowerOf(const WeaponRow& row) {
  // Adds up 400 / time for both distances, where the time is half a second plus the pauses between
  // shots and the reloads. The Recruit needs 9 hits at 5 metres, which is 1.3 seconds and gives
  // 308, and 17 at 20 metres, which is 2.1 seconds and gives 190: together 498.
  const WeaponRow::Figures& gun = row.figures;
  float power = 0;
  for (const float distance : {5.0f, 20.0f}) {
    // How far a shot strays for each metre of distance and unit of spread, and how far it may
    // stray before it is likely to miss.
    constexpr float metresForSpread = 0.012f, halfABody = 0.35f;
    // Taken a tenth of the way from least to most spread, as in a short burst: 1.4 for the
    // Recruit. That makes 0.24 at 5 metres and 0.96 at 20. Beyond its range a weapon is rated as
    // if the target stood at the end of the range.
    const float spread =
        metresForSpread * std::min(distance, gun.range) * Lerp(gun.minSpread, gun.maxSpread, 0.1f) / halfABody;
    // The damage to expect from a shot with all its pellets. At a spread of 1 half of it counts,
    // and without spread all of it does.
    const float shot = gun.damage * static_cast<float>(gun.pellets) / (1 + spread * spread);
    // Reckons with a target of 100 health. The first shot costs no waiting, so only the later ones
    // are counted, and a shot of 100 or more leaves none.
    const int shotsAfterTheFirst = RoundedUp(100 / shot) - 1;
    // Whole magazines emptied before the last shot. Melee rows hold a magazine of 1, which would
    // add a reload to each blow, so they are left out. For all others the magazine must not be 0,
    // since it is the divisor.
    const int reloads = row.kind == WeaponTypeSpecific::Melee ? 0 : shotsAfterTheFirst / gun.magazine;
    power +=
        400 / (0.5f + static_cast<float>(shotsAfterTheFirst) * gun.interval + static_cast<float>(reloads) * gun.reload);
  }
  return std::round(power);
}

/// Scaled to the bars of the shop.
void BuildShopFigures(ProductWeapon& weapon, const WeaponRow& row) {
  const WeaponRow::Figures& gun = row.figures;
  // Needs an interval above 0. The Recruit with 0.1 gets 60, and the beam with 0.05 gets 120.
  weapon.fireRate = 6 / gun.interval;
  // The Recruit's most spread of 5 gives 110, and weapons without spread reach the full 200.
  weapon.spread = 200 - 18 * gun.maxSpread;  // shown as "stability": more is better
  weapon.efficiency = PowerOf(row);
  // Half the range, as in the distance settings for bullets, but at most 100. The Full Stop with a
  // range of 300 would have 150 and is cut.
  weapon.effectiveDistance = std::min(gun.range / 2, 100.0f);
  weapon.mobility = gun.mobility;
  weapon.bulletsPerShot = gun.pellets;
}

void BuildWeapon(ProductWeapon& weapon, const WeaponRow& row) {
  // These steps take their figures from the row, and none reads what another has written, so their
  // order is free. The checks further down compare weapon.id, which must be set before this is
  // called.
  BuildKind(weapon, row);
  BuildAttachmentSlots(weapon, row);
  BuildShooting(weapon, row);
  BuildKick(weapon, row.figures.kick);
  BuildShopFigures(weapon, row);
  weapon.maxDurability = row.durability;
  weapon.maxFixPrice = 600;
  weapon.isTemporary = weapon.id == "Tutorial_Rifle";
  if (weapon.id == weaponOnSale) weapon.salePercent = 25;
  // Links the upgradable rifle to its neighbours. The plain one has nothing before it and "_UP1"
  // after it, and "_UP2" has nothing after it. Products whose id is not one of the three, such as
  // the tutorial rifle, stay outside the chain.
  for (int level = 0; level <= upgradeCount; ++level)
    if (weapon.id == IdOfLevel(level)) {
      weapon.prevProductId = IdOfLevel(level - 1);
      weapon.nextProductId = IdOfLevel(level + 1);
    }
}

}  // namespace

const std::vector<WeaponRow>& WeaponRows() {
  // Built at the first call and not changed afterwards, so references to the rows stay valid. The
  // shop's model templates and the products are both made from this one list.
  static const std::vector<WeaponRow> rows = [] {
    std::vector<WeaponRow> all;
    for (const WeaponRow& row : WeaponTable()) {
      all.push_back(row);
      // The twin follows directly after its original, and both come before any upgraded level.
      if (HasTwin(row)) all.push_back(TwinOf(row));
      // Only the Vanguard goes on from here. It ends up with six rows: itself, its twin, two
      // levels, the twin of the upper level and the tutorial rifle.
      if (row.offer.id != upgradedWeapon) continue;
      for (int level = 1; level <= upgradeCount; ++level) all.push_back(Upgraded(row, level));
      all.push_back(TwinOf(Upgraded(row, upgradeCount)));
      // back() is the twin pushed just above, so nothing may be added between the two lines. Its
      // rarity replaces the one that Upgraded had worked out.
      all.back().offer.rare = RareType::Airdrop;
      all.push_back(ForTutorial(row));
    }
    // Three tiers, each plain and in gold, make six rows. They are added after the table and so
    // get no twins.
    for (const int tier : {1, 2, 3})
      for (const bool isGold : {false, true}) all.push_back(ZombieHands(tier, isGold));
    return all;
  }();
  return rows;
}

const std::vector<AttachmentRow>& AttachmentRows() {
  // Kept for the whole run like the weapons, because AddWeapons captures these rows by reference.
  static const std::vector<AttachmentRow> rows = WithTwins(AttachmentTable());
  return rows;
}

void AddWeapons(Catalogue& catalogue) {
  for (const WeaponRow& row : WeaponRows())
    catalogue.Add<ProductWeapon>(row.Folder(), row.offer, [&row](ProductWeapon& weapon) { BuildWeapon(weapon, row); });
  // Neither folder is a shelf of the shop: originals and twins are only kept apart.
  for (const AttachmentRow& row : AttachmentRows())
    catalogue.Add<ProductWeaponUpgrade>(row.offer.IsTwin() ? "RAVLO/Hidden" : "Hidden/Hidden", row.offer,
                                        [&row](ProductWeaponUpgrade& attachment) {
                                          attachment.weaponUpgradeType = row.slot;
                                          attachment.scope = row.scope;
                                        });
}
