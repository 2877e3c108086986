/*
 * Fills the catalogue with what gets used up, such as grenades, medkits, boosts and ammunition,
 * and with the VIP day and the chests. Tables hold the figures; AddSupplies walks through them,
 * picks a folder for each row and passes a callback that copies the row into the product. The
 * grenade, medkit and boost tables go through WithTwins first, and the twins land in RAVLO
 * folders. GrenadeRows can be called from other files, so its list is made once and kept, while
 * the other tables live only as long as the loop that reads them.
 */
#include "content/catalogue/Supplies.h"

#include "catalogue/products/ProductChest.h"
#include "catalogue/products/ProductComsumable.h"
#include "combatants/health/DamageType.h"
#include "engine/sound/AudioClip.h"
#include "progression/rewards/Reward.h"
#include "store/vip/ProductVIP.h"

namespace {

struct MedkitRow {
  Offer offer;
  int healthPercent;
  float seconds;  // that it takes to use
  int pack;
};

struct BoostRow {
  Offer offer;
  BuffParameters buff;
  float seconds;     // that it lasts
  const char* icon;  // speed and regeneration have bars of their own
};

struct AmmoRow {
  Offer offer;
  WeaponAmmoType type;
  int stack;
};

// clang-format off
std::vector<GrenadeRow> GrenadeTable() {
  using enum RareType;
  using enum GrenadeKind;
  // After the offer come kind, damage, radius and pack. The frag grenade does 90 within a radius
  // of 6 and is sold by three.
  return {
    {{"Weapon_Frag01", {"Frag grenade", "Лимонка"}, {"Bounces, waits, and bursts.", "Отскакивает, ждёт и взрывается."}, Common, 1, InCash(150)}, Fuse, 90, 6, 3},
    {{"Weapon_Sticky01", {"Burr", "Репей"}, {"Sticks to whatever it hits. A small blast.", "Липнет к тому, во что попал. Взрыв небольшой."}, Uncommon, 4, InCash(270)}, Sticky, 110, 4, 3},
    {{"Weapon_Fire01", {"Firepot", "Зажигалка"}, {"Leaves a fire that nobody wants to cross.", "Оставляет огонь, через который не пройти."}, Uncommon, 6, InCash(300)}, Fire, 30, 5, 3},
    {{"Weapon_Mine01", {"Doormat", "Коврик"}, {"Waits for a foot. Online, yours will do.", "Ждёт, кто наступит. В сети это можете быть и вы."}, Rare, 9, InCash(360)}, Mine, 110, 4.5f, 2},
    {{"Weapon_Remote01", {"Parcel", "Посылка"}, {"Goes off when you say so.", "Взрывается по вашей команде."}, Epic, 13, InGold(4)}, Remote, 140, 7, 2},
  };
}

std::vector<MedkitRow> MedkitTable() {
  using enum RareType;
  // The texts repeat the figures in words: "a quarter of your health" is the 25 at the end of the
  // row. Whoever changes a percentage has to change both languages too.
  return {
    {{"Medkit_Bandage", {"Bandage", "Бинт"}, {"Quickly heals a quarter of your health.", "Быстро лечит четверть здоровья."}, Common, 1, InCash(100)}, 25, 1.2f, 5},
    {{"Medkit_Kit", {"Medkit", "Аптечка"}, {"Heals most wounds, given a quiet moment.", "Лечит почти всё, если есть минутка."}, Uncommon, 3, InCash(210)}, 60, 2.5f, 3},
    {{"Medkit_Case", {"Doctor's case", "Чемодан врача"}, {"As good as new. Find cover first.", "Будете как новенький. Сначала найдите укрытие."}, Rare, 8, InGold(3)}, 100, 4, 3},
  };
}

std::vector<BoostRow> BoostTable() {
  using enum RareType;
  // Here too the texts repeat the figures. "20% faster for 30 seconds" is the valueX of 20 and the
  // 30 after the buff, and nothing keeps them in step but the hand that edits them.
  return {
    {{"Boost_Speed", {"Fizz", "Шипучка"}, {"Run 20% faster for 30 seconds.", "Бег быстрее на 20% в течение 30 секунд."}, Uncommon, 2, InCash(180)},
     {.buffType = BuffType::RunningSpeedChange, .valueX = 20}, 30, ""},
    {{"Boost_Regeneration", {"Tonic", "Тоник"}, {"Heals you little by little for 30 seconds.", "Понемногу лечит в течение 30 секунд."}, Uncommon, 5, InCash(240)},
     {.buffType = BuffType::Regeneration, .valueX = 3, .valueY = 1}, 30, ""},
    {{"Boost_Damage", {"Hot sauce", "Острый соус"}, {"15% more damage for 20 seconds.", "Урон выше на 15% в течение 20 секунд."}, Rare, 11, InGold(4)},
     {.buffType = BuffType::DamageChange, .valueX = 15}, 20, "star"},
  };
}

std::vector<AmmoRow> AmmoTable() {
  // These rows are used as they stand and do not go through WithTwins, so those meant for the
  // RAVLO folder carry the prefix in their ids already. The last figure is how many rounds fit in
  // one cell.
  return {
    {{"RAVLO_ammoPistol", {"Pistol rounds", "Пистолетные патроны"}, {"For every pistol.", "Для любого пистолета."}}, WeaponAmmoType::pistol, 120},
    {{"RAVLO_ammoRifle", {"Rifle rounds", "Автоматные патроны"}, {"For every rifle.", "Для любого автомата."}}, WeaponAmmoType::rifle, 200},
    {{"RAVLO_ammoShotgun", {"Shells", "Дробовые патроны"}, {"For every shotgun.", "Для любого дробовика."}}, WeaponAmmoType::shotgun, 48},
    {{"RAVLO_ammoSniperRifle", {"Heavy rounds", "Тяжёлые патроны"}, {"For every sniper rifle.", "Для любой снайперской винтовки."}}, WeaponAmmoType::sniperRifle, 40},
    {{"ammoAll", {"Ammunition crate", "Ящик патронов"}, {"Fills up all that you carry.", "Пополняет всё ваше оружие."}}, WeaponAmmoType::allAmmo, 1},
  };
}

std::vector<std::pair<Offer, GotchaChestType>> ChestTable() {
  using enum RareType;
  using enum GotchaChestType;
  // The hours are told only in the texts. The code passes on nothing but the chest type, so a text
  // must agree with whatever waiting time belongs to that type.
  return {
    {{"Chest_Wooden", {"Wooden chest", "Деревянный сундук"}, {"A little something. Ready in 4 hours. Open it in the lobby.", "Приятная мелочь. Откроется в лобби через 4 часа."}, Common}, Wooden},
    {{"Chest_Bronze", {"Bronze chest", "Бронзовый сундук"}, {"Worth a look. Ready in 6 hours. Open it in the lobby.", "Стоит заглянуть. Откроется в лобби через 6 часов."}, Uncommon, 1, InGold(10)}, Bronze},
    {{"Chest_Silvern", {"Silver chest", "Серебряный сундук"}, {"It rattles promisingly. Ready in 12 hours. Open it in the lobby.", "Гремит многообещающе. Откроется в лобби через 12 часов."}, Rare, 1, InGold(25)}, Silvern},
    {{"Chest_Golden", {"Golden chest", "Золотой сундук"}, {"The best that luck can bring. Ready in 23 hours. Open it in the lobby.", "Лучшее, что дарит удача. Откроется в лобби через 23 часа."}, Legendary, 1, InGold(60)}, Golden},
  };
}

// It stands outside GrenadeTable because it must not get a twin; GrenadeRows appends it after the
// twins are made.
const Offer zombieGrenade{"Weapon_ZombieGrenade", {"Plague flask", "Чумная склянка"}, {"Burns the living.", "Жжёт живых."}};
const Offer vipDay{"VIP_Day", {"VIP day", "VIP-день"}, {"One more day of your VIP account. No advantage in a match.", "Ещё день VIP-аккаунта. Преимуществ в матче не даёт."}, RareType::Rare, 1, InGold(9)};
const Offer supplyBundle{"Chest_Supplies", {"Supply bundle", "Набор припасов"}, {"Grenades, medkits and a drink.", "Гранаты, аптечки и напиток."}, RareType::Uncommon};
// clang-format on

void BuildGrenade(ProductComsumable& grenade, const GrenadeRow& row) {
  grenade.weaponTypeSpecific = WeaponTypeSpecific::Grenades;
  grenade.aimTypes = AimTypes::Grenade;
  // Only the Fire kind burns; the other four count as explosions. The flask of the zombies is of
  // the Fire kind as well.
  grenade.damageType = row.kind == GrenadeKind::Fire ? DamageType::Fire : DamageType::Explosive;
  grenade.damage = row.damage;
  grenade.area = row.radius;
  // One figure made of harm and reach. The frag grenade gets 90 * 6 / 10 = 54, the sticky one 110
  // * 4 / 10 = 44 and the firepot 30 * 5 / 10 = 15, so fire ranks low although it covers more
  // ground than the sticky blast.
  grenade.efficiency = std::round(row.damage * row.radius / 10);
  grenade.addCount = row.pack;
  grenade.maxCount = 99;
}

void BuildMedkit(ProductConsumableCooldown& medkit, const MedkitRow& row) {
  medkit.buffEnum = BuffEnum::healpack;
  medkit.nameIconBoost = "heart";
  medkit.buffSettings = {.audioClip = Resources::Load<AudioClip>("Sounds/Buffs/Bandage"),
                         .timeToApplication = row.seconds,
                         .cooldown = 4,
                         .isInterruptible = true,
                         .healthPercent = row.healthPercent};
  // A medkit is rated by the share of health it restores, so the three in the table get 25, 60 and
  // 100.
  medkit.efficiency = static_cast<float>(row.healthPercent);
  medkit.addCount = row.pack;
  medkit.maxCount = 99;
}

void BuildBoost(ProductBoost& boost, const BoostRow& row) {
  boost.buffEnum = BuffEnum::boost;
  // A boost has exactly one buff, the one in its row. How long it lasts is not part of the buff
  // and goes into timeToAction.
  boost.listBuffs = {row.buff};
  boost.nameIconBoost = row.icon;
  boost.timeToAction = row.seconds;
  // Each boost takes the same second to use and has the same cooldown, unlike medkits, whose time
  // of use comes from the row.
  boost.buffSettings = {
      .audioClip = Resources::Load<AudioClip>("Sounds/Buffs/Drink"), .timeToApplication = 1, .cooldown = 5};
  // BoostRow has no pack, so all boosts come by three.
  boost.addCount = 3;
  boost.maxCount = 99;
}

void AddChests(Catalogue& catalogue) {
  // A chest without an offered price is still added, but to the hidden folder, so that other
  // products and rewards can name it by its id. The type is captured by value because the table is
  // gone after the loop.
  for (const auto& [offer, type] : ChestTable())
    catalogue.Add<ProductChest>(offer.cost.isOffered ? "Supplies/Chests" : "Hidden/Hidden", offer,
                                [type](ProductChest& chest) { chest.chestType = type; });
  catalogue.Add<ProductRewardsList>("Hidden/Hidden", supplyBundle, [](ProductRewardsList& bundle) {
    constexpr RewardGroups some = RewardGroups::ProductConsumable;
    // Rewards name their products by id, so these must match the tables above: five frag grenades,
    // three medkits and two speed boosts. Renaming a row there means renaming it here.
    bundle.rewards = {{some, "Weapon_Frag01", 5}, {some, "Medkit_Kit", 3}, {some, "Boost_Speed", 2}};
  });
}

}  // namespace

const std::vector<GrenadeRow>& GrenadeRows() {
  // Made at the first call and kept from then on, so callers may hold on to references to the
  // rows.
  static const std::vector<GrenadeRow> rows = [] {
    std::vector<GrenadeRow> all = WithTwins(GrenadeTable());
    all.push_back({zombieGrenade, GrenadeKind::Fire, 20, 5, 5});
    return all;
  }();
  return rows;
}

void AddSupplies(Catalogue& catalogue) {
  for (const GrenadeRow& row : GrenadeRows()) {
    // The twin is asked for first, so a twin goes to its own folder whether or not it has a price.
    // After that the price decides between the shop and the hidden folder, which is where the
    // zombie flask ends up.
    const char* folder = row.offer.IsTwin()         ? "RAVLO/Grenades"
                         : row.offer.cost.isOffered ? "Supplies/Grenades"
                                                    : "Hidden/Hidden";
    catalogue.Add<ProductComsumable>(folder, row.offer,
                                     [row](ProductComsumable& grenade) { BuildGrenade(grenade, row); });
  }
  // Medkit and boost rows are captured by value. Their vectors are temporaries of these loops, and
  // a reference would dangle if a callback ran later.
  for (const MedkitRow& row : WithTwins(MedkitTable()))
    catalogue.Add<ProductConsumableCooldown>(row.offer.IsTwin() ? "RAVLO/Hidden" : "Supplies/MedKits", row.offer,
                                             [row](ProductConsumableCooldown& medkit) { BuildMedkit(medkit, row); });
  for (const BoostRow& row : WithTwins(BoostTable()))
    catalogue.Add<ProductBoost>(row.offer.IsTwin() ? "RAVLO/Hidden" : "Supplies/Boosts", row.offer,
                                [row](ProductBoost& boost) { BuildBoost(boost, row); });
  // Ammunition has no folder in the shop: a row goes to one hidden folder or the other.
  for (const AmmoRow& row : AmmoTable())
    catalogue.Add<ProductAmmo>(row.offer.IsTwin() ? "RAVLO/Hidden" : "Hidden/Hidden", row.offer,
                               [row](ProductAmmo& ammo) {
                                 ammo.weaponAmmoType = row.type;
                                 ammo.countInCell = row.stack;
                               });
  // The VIP day needs no more than its offer, so its callback has nothing to fill in.
  catalogue.Add<ProductVIP>("Supplies/Boosts", vipDay, [](ProductVIP&) {});
  AddChests(catalogue);
}
