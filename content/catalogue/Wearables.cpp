/*
 * Holds the tables of armour, hats, clothes, backpacks and looks, and enters a product in the
 * catalogue for every row. WearableRows and SkinRows each build their list once, on the first
 * call, and hand out the same vector from then on. Protective rows pass through WithTwins, the
 * tutorial's vest is added after them, and the clothes and backpacks follow without that step.
 * AddWearables walks both lists; for a wearable, AddWearable picks the product class and the
 * folder by the row's type, and a builder copies the row's figures into the product.
 */
#include "content/catalogue/Wearables.h"

#include "catalogue/products/ProductWearable.h"
#include "content/Palette.h"

namespace {

// The sign gives the direction of the change: -10 on reloading reads as "10% faster", while -8 on
// running reads as "8% slower". The number and the two texts are not tied to each other, so a
// change to one has to be made in all three.
Perk PerkOf(BuffType type, float percent, const char* english, const char* russian) {
  return {{.buffType = type, .valueX = percent}, {english, russian}};
}

// clang-format off
std::vector<WearableRow> ProtectionTable() {
  using enum RareType;
  using enum ItemType;
  using namespace Palette;
  // Values are taken by position, the last four being percent, points, perk and durability. The
  // patrol vest takes away 18% of the damage, lasts for 100 points and breaks after 6000 damage.
  // The padded vest and the hard hat stop after their points, which leaves them without a perk and
  // with a durability of -1.
  return {
    {{"Armor_Body01", {"Padded vest", "Стёганый жилет"}, {"Better than a shirt.", "Лучше, чем рубашка."}, Common, 2, InCash(1100)}, armor, Sand, DarkWood, 10, 60},
    {{"Armor_Body02", {"Patrol vest", "Патрульный жилет"}, {"Plates and plenty of pockets.", "Пластины и много карманов."}, Rare, 8, InCash(5200)}, armor, Pine, Ink, 18, 100,
     PerkOf(BuffType::ReloadSpeed, -10, "Reload 10% faster", "Перезарядка быстрее на 10%"), 6000},
    {{"Armor_Body03", {"Bastion", "Бастион"}, {"A wall that you can wear.", "Стена, которую можно надеть."}, Legendary, 19, InGold(130)}, armor, DarkStone, Orange, 30, 160,
     PerkOf(BuffType::RunningSpeedChange, -8, "Run 8% slower", "Бег медленнее на 8%"), 9000},
    {{"Armor_Hat01", {"Hard hat", "Каска"}, {"Borrowed from a building site.", "Одолжена на стройке."}, Common, 3, InCash(900)}, helmet, Yellow, Orange, 12, 40},
    {{"Armor_Hat02", {"Patrol helmet", "Патрульный шлем"}, {"Keeps a cool head.", "Сохраняет голову холодной."}, Rare, 10, InCash(4600)}, helmet, Pine, Ink, 22, 70,
     PerkOf(BuffType::SpreadFromShooting, -10, "10% less spread", "Разброс меньше на 10%"), 3000},
    {{"Armor_Hat03", {"Bastion visor", "Забрало «Бастион»"}, {"Snipers hate it.", "Снайперы его ненавидят."}, Legendary, 21, InGold(100)}, helmet, DarkStone, Cyan, 35, 110,
     PerkOf(BuffType::CashChange, 10, "10% more cash for a match on foot", "На 10% больше денег за матч пешком"), 5000},
  };
}

std::vector<WearableRow> ClothesTable() {
  using enum RareType;
  using enum ItemType;
  using namespace Palette;
  // Zeros stand where a later field is wanted: the armoured boots write 0, 0 to reach the perk,
  // and a backpack writes 0 percent before its number of cells. The backpacks state neither a
  // level nor a price.
  return {
    {{"Clothes_Head01", {"Cap", "Кепка"}, {"Keeps the sun out of your sights.", "Солнце не мешает целиться."}, Common, 1, InCash(300)}, clothesHead, Red, White},
    {{"Clothes_Head02", {"Woolly hat", "Вязаная шапка"}, {"Knitted with love.", "Связана с любовью."}, Uncommon, 5, InCash(800)}, clothesHead, Cyan, White},
    {{"Clothes_Head03", {"Top hat", "Цилиндр"}, {"Win with manners.", "Побеждайте учтиво."}, Epic, 12, InGold(25)}, clothesHead, Ink, Red},
    {{"Clothes_Body01", {"Hoodie", "Толстовка"}, {"Soft and loud.", "Мягкая и яркая."}, Common, 1, InCash(450)}, clothesBoby, Orange, White},
    {{"Clothes_Body02", {"Pilot's jacket", "Лётная куртка"}, {"No licence needed.", "Права не нужны."}, Uncommon, 6, InCash(1500)}, clothesBoby, DarkWood, Plaster},
    {{"Clothes_Body03", {"Dinner jacket", "Смокинг"}, {"For a special operation.", "Для особых случаев."}, Epic, 12, InGold(35)}, clothesBoby, Ink, White},
    {{"Clothes_Leg01", {"Jeans", "Джинсы"}, {"They go with every gun.", "Подходят к любому оружию."}, Common, 1, InCash(350)}, clothesLeg, Blue, Sand},
    {{"Clothes_Leg02", {"Field trousers", "Полевые брюки"}, {"More pockets than trousers.", "Карманов больше, чем брюк."}, Uncommon, 7, InCash(1200)}, clothesLeg, Pine, Earth},
    {{"Clothes_Foot01", {"Trainers", "Кеды"}, {"White, for now.", "Пока ещё белые."}, Common, 1, InCash(250)}, clothesFoot, White, Blue},
    {{"Clothes_Foot02", {"Rubber boots", "Резиновые сапоги"}, {"Ready for any puddle.", "Готовы к любой луже."}, Uncommon, 5, InCash(700)}, clothesFoot, Yellow, Ink},
    // Perks reach a player through the clothes that he wears; armoured boots carry none.
    {{"Armor_Boots01", {"Couriers", "Курьеры"}, {"For those who are always late.", "Для тех, кто всегда опаздывает."}, Uncommon, 4, InCash(1900)}, clothesFoot, Red, White, 0, 0,
     PerkOf(BuffType::RunningSpeedChange, 6, "Run 6% faster", "Бег быстрее на 6%")},
    {{"Armor_Boots02", {"Grasshoppers", "Кузнечики"}, {"Springs in the heels.", "Пружины в каблуках."}, Rare, 11, InCash(6000)}, clothesFoot, Green, Metal, 0, 0,
     PerkOf(BuffType::JumpHight, 30, "Jump 30% higher", "Прыжок выше на 30%")},
    {{"Armor_Boots03", {"Cat's paws", "Кошачьи лапы"}, {"The stairs are for other people.", "Лестницы придуманы для других."}, Epic, 17, InGold(70)}, clothesFoot, Ink, Violet, 0, 0,
     PerkOf(BuffType::DamageFromFalling, -100, "Falls do not hurt", "Падения не вредят")},
    {{"RAVLO_BackBag01", {"Satchel", "Ранец"}, {"Room for a little more.", "Чуть больше места."}, Common}, backBag, Sand, DarkWood, 0, 10},
    {{"RAVLO_BackBag02", {"Rucksack", "Рюкзак"}, {"Room for a lot more.", "Намного больше места."}, Rare}, backBag, Blue, Ink, 0, 12},
    {{"RAVLO_BackBag03", {"Expedition pack", "Походный рюкзак"}, {"Room for everything.", "Места хватит для всего."}, Epic}, backBag, Orange, Ink, 0, 16},
  };
}

std::vector<SkinRow> SkinTable() {
  using enum RareType;
  using namespace Palette;
  // After the offer come the flag for a female look and the colours of skin, hair, shirt and
  // trousers, in that order. Four colours in a row look alike to the compiler, so swapped ones go
  // unnoticed.
  return {
    {{"shablon_01", {"Rookie", "Новичок"}, {"Just off the bus.", "Только что с автобуса."}, Common, 1, InCash(600)}, false, LightSkin, DarkWood, Blue, Asphalt},
    {{"shablon_02", {"Mechanic", "Механик"}, {"Fixes what he broke.", "Чинит то, что сам сломал."}, Common, 1, InCash(600)}, false, DarkSkin, Ink, Orange, Blue},
    {{"shablon_03", {"Ranger", "Егерь"}, {"At home among the pines.", "Среди сосен как дома."}, Rare, 7, InCash(3500)}, false, LightSkin, Brick, Pine, Earth},
    {{"shablon_04", {"Agent", "Агент"}, {"Was never here.", "Его здесь не было."}, Epic, 15, InGold(60)}, false, DarkSkin, Snow, Ink, Ink},
    {{"shablon_05", {"Courier", "Курьер"}, {"Knows every short cut.", "Знает все короткие пути."}, Common, 1, InCash(600)}, true, LightSkin, Yellow, Red, Asphalt},
    {{"shablon_06", {"Medic", "Медик"}, {"Has seen worse.", "Видала и похуже."}, Common, 1, InCash(600)}, true, DarkSkin, Ink, White, Cyan},
    {{"shablon_07", {"Racer", "Гонщица"}, {"Brakes are a rumour.", "О тормозах только слышала."}, Rare, 9, InCash(3500)}, true, LightSkin, Brick, Yellow, Ink},
    {{"shablon_08", {"Neon", "Неон"}, {"Has never tried to hide.", "Никогда не пыталась прятаться."}, Epic, 18, InGold(60)}, true, LightSkin, Pink, Violet, Ink},
  };
}
// clang-format on

void BuildWearable(ProductWearable& wearable, const WearableRow& row) {
  wearable.itemType = row.type;
  // The cast comes before the division, or whole-number division would turn 18 / 100 into 0
  // instead of 0.18.
  wearable.reducePercent = static_cast<float>(row.percent) / 100;
  wearable.armorStrength = row.points;
  // The strongest row, at 35 percent, gives 700, so it still fits; anything above 40 percent would
  // run past the end.
  wearable.effectiveHealth = static_cast<float>(20 * row.percent);  // the bar ends at 800
  // A twin drops the durability of the row that it was made from and gets the same -1 as a row
  // that names none.
  wearable.maxDurability = row.offer.IsTwin() ? -1 : row.durability;
  wearable.maxFixPrice = 400;
  // This compares with the id that WearableRows gives to the tutorial's vest, so both strings have
  // to change together. The product must have its id before this builder runs.
  wearable.isTemporary = wearable.id == "Tutorial_Armor";
  if (row.type == ItemType::armor) wearable.chestPresetPoint = ChestPresetPoint::Big;
}

// The order of folders matters to twins of armour and hats, which go to "RAVLO/Body" and
// "RAVLO/Hats" instead of "Armor/Body" and "Armor/Hats". Both builders refer to the row and do not
// copy it, which works because the rows lie in a static vector.
void AddWearable(Catalogue& catalogue, const WearableRow& row) {
  const auto build = [&row](ProductWearable& wearable) { BuildWearable(wearable, row); };
  const auto buildBag = [&row](ProductBackBag& bag) {
    bag.maxCellCount = row.points;
    // The sizes follow from the cells: 10 is Small, 12 is Medium and 16 is Big. A new bag with 11
    // cells would count as Medium, and one with 13 as Big.
    bag.backBagType = row.points <= 10 ? BackBagType::Small : row.points <= 12 ? BackBagType::Medium : BackBagType::Big;
    bag.chestPresetPoint = ChestPresetPoint::Big;
  };
  const std::string category = row.offer.IsTwin() ? "RAVLO/" : "Armor/";
  // A perk is handed on for armour, helmets and footwear alone; written in a row of another type,
  // it would be dropped here. Each case returns the call itself, so none falls through into the
  // next.
  switch (row.type) {
    case ItemType::armor:
      return catalogue.Add<ProductArmor>(category + "Body", row.offer, build, row.perk);
    case ItemType::helmet:
      return catalogue.Add<ProductHat>(category + "Hats", row.offer, build, row.perk);
    // Bags have a builder of their own, so percent, perk and durability of their rows are not
    // used.
    case ItemType::backBag:
      return catalogue.Add<ProductBackBag>("RAVLO/Hidden", row.offer, buildBag);
    case ItemType::clothesHead:
      return catalogue.Add<ProductClothes>("Clothes/ClothesHead", row.offer, build);
    case ItemType::clothesLeg:
      return catalogue.Add<ProductClothes>("Clothes/ClothesLeg", row.offer, build);
    case ItemType::clothesFoot:
      return catalogue.Add<ProductClothes>("Clothes/ClothesFoot", row.offer, build, row.perk);
    // Clothes for the body arrive here, and so would any type without a case of its own, without a
    // warning.
    default:
      return catalogue.Add<ProductClothes>("Clothes/ClothesBody", row.offer, build);
  }
}

}  // namespace

// The list is made on the first call, whatever the order in which other static objects are set up.
// Callers may keep references to its rows, since nothing changes the vector afterwards.
const std::vector<WearableRow>& WearableRows() {
  static const std::vector<WearableRow> rows = [] {
    std::vector<WearableRow> all = WithTwins(ProtectionTable());
    // This takes whatever row stands first, so moving another row to the top of the protection
    // table can change what the tutorial lends. The copy also keeps the finished `model`, because
    // default member values are not worked out again on copying.
    WearableRow lent = all.front();
    lent.offer = lent.offer.Twin();
    // The id has to be set after the twin is assigned, since that assignment replaces the whole
    // offer.
    lent.offer.id = "Tutorial_Armor";
    all.push_back(lent);
    std::ranges::copy(ClothesTable(), std::back_inserter(all));
    return all;
  }();
  return rows;
}

const std::vector<SkinRow>& SkinRows() {
  static const std::vector<SkinRow> rows = SkinTable();
  return rows;
}

void AddWearables(Catalogue& catalogue) {
  for (const WearableRow& row : WearableRows()) AddWearable(catalogue, row);
  // The callback refers to the row in the static list, so the row outlasts the call even if the
  // callback is kept.
  for (const SkinRow& row : SkinRows())
    catalogue.Add<ProductSkin>(row.isFemale ? "Looks/Female" : "Looks/Male", row.offer, [&row](ProductSkin& skin) {
      skin.femaleSkin = row.isFemale;
      // By the present table these are the rookie, the mechanic, the courier and the medic; rare
      // and epic looks are left out.
      skin.CanGiveRandom = row.offer.rare == RareType::Common;
    });
}
