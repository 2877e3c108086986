/*
 * Adds everything that is driven to the catalogue: mechs, cars, motorcycles and tanks, with their
 * liveries and tuning. The figures stand in tables. For each car, motorcycle or tank AddVehicles
 * adds the skins and upgrades, which point back to it by id, and then the vehicle itself; mechs
 * get neither. A tank's row contains an ordinary vehicle row, so the same helpers serve both.
 * Several callbacks keep references into the tables, which therefore must outlive them and stay
 * unchanged.
 */
#include "catalogue/products/ProductVehicle.h"
#include "content/catalogue/Offer.h"
#include "content/vehicles/CarModels.h"

namespace {

struct VehicleRow {
  Offer offer;
  ProductVehicleType type;
  CarProductType carType;
  float speed, acceleration, control, strength;  // what the shop tells, up to 100
};

// clang-format off
const std::vector<VehicleRow>& VehicleRows() {
  using enum RareType;
  using enum ProductVehicleType;
  using enum CarProductType;
  // After the offer and the two types come speed, acceleration, control and strength. The
  // hatchback has 45, 45, 70 and 35. The id is also the key by which AddLiveries finds the car
  // model, so a new row needs a model with the same id.
  static const std::vector<VehicleRow> rows = {
    {{"_car_hatch", {"Pebble", "Камешек"}, {"Small, willing and easy to park.", "Маленький, бодрый и легко паркуется."}, Common, 1, Free}, Car, Classic, 45, 45, 70, 35},
    {{"_car_van", {"Beehive", "Улей"}, {"Seats for the whole team.", "Места для всей команды."}, Uncommon, 4, InCash(4000)}, Car, Crossover, 40, 30, 45, 70},
    {{"_car_muscle", {"Bruiser", "Задира"}, {"Loud on the straight, lost in a bend.", "Ревёт на прямой, теряется в повороте."}, Rare, 9, InCash(9000)}, Car, Sport, 78, 80, 40, 50},
    {{"_car_muscle_Race", {"Bruiser GT", "Задира GT"}, {"All race in this one; tuning does not count there.", "В гонках все едут на таком, и тюнинг не в счёт."}, Epic, 13, InCash(15000)}, Car, Sport, 88, 88, 78, 50},
    {{"_car_pickup", {"Argument", "Аргумент"}, {"Comes with a gun on the back.", "С пулемётом в кузове."}, Epic, 16, InCash(19000)}, Car, Special, 45, 40, 55, 90},
    {{"_car_sport", {"Hummingbird", "Колибри"}, {"Nothing is faster. Nothing dents sooner.", "Быстрее нет. Хрупче тоже."}, Legendary, 23, InGold(200)}, Car, Sport, 100, 95, 85, 25},
    {{"_moto_street", {"Dragonfly", "Стрекоза"}, {"Fits through any gap.", "Пролезет в любую щель."}, Rare, 6, InCash(5500)}, Moto, Sport, 75, 90, 75, 15},
  };
  return rows;
}
// clang-format on

void AddLiveries(Catalogue& catalogue, const Offer& vehicle) {
  const CarModel& model = FindCarModel(vehicle.id);
  for (const Livery& livery : model.liveries) {
    // This compares addresses, not names, so the loop must go over references; with a copy of each
    // livery no skin would be the first. front() is not reached when a model has no liveries.
    const bool isFirst = &livery == &model.liveries.front();
    // A skin takes rarity and level from its vehicle. The first livery is not for sale, as it is
    // the default one, and each of the others costs 15 gold.
    const Offer offer{
        model.SkinName(livery), {livery.name, livery.russian}, {"A coat of paint.", "Новая краска."}, vehicle.rare,
        vehicle.level,          isFirst ? NotSold : InGold(15)};
    // The capture copies both offers. The skin's own offer is a local of this loop and would be
    // gone if the callback ran later.
    catalogue.Add<ProductVehicleSkin>("Hidden/VehicleSkins", offer, [=](ProductVehicleSkin& skin) {
      skin.targetId = vehicle.id;
      // The id doubles as the name of the texture, so SkinName has to give the name under which
      // the livery's texture is found.
      skin.skinTextureName = offer.id;
      skin.defaultSkin = isFirst;
    });
  }
}

void AddTuning(Catalogue& catalogue, const VehicleRow& row) {
  constexpr int levels = 3;
  struct TunedPart {
    UpgradeType type;
    float gain;  // with each level
    Words title, info;
  };
  // Four parts with three levels each make twelve upgrades for a vehicle. Only the text for the
  // intake depends on the type: on a tank it speaks of the gun, though the gain stays the same.
  const TunedPart parts[] = {
      {UpgradeType::Body, 0.15f, {"Body", "Кузов"}, {"Takes more hits.", "Выдерживает больше попаданий."}},
      {UpgradeType::Engine, 0.05f, {"Engine", "Двигатель"}, {"A higher top speed.", "Выше предельная скорость."}},
      {UpgradeType::Intake,
       0.07f,
       {"Intake", "Впуск"},
       row.type == ProductVehicleType::Tank ? Words{"Its gun hits harder.", "Пушка бьёт сильнее."}
                                            : Words{"Pulls away faster.", "Быстрее разгоняется."}},
      {UpgradeType::Wheels, 0.3f, {"Wheels", "Колёса"}, {"Turns in more eagerly.", "Охотнее входит в поворот."}}};
  for (const TunedPart& part : parts)
    for (int level = 1; level <= levels; ++level) {
      const auto idOf = [&](int n) {
        // Outside 1 to 3 there is no upgrade and the id is empty. That ends the chain on both
        // sides: level 1 has nothing before it and level 3 nothing after it.
        return n < 1 || n > levels ? "" : UpgradesDictionary::GetNameForUpgradeOfType(part.type, row.offer.id, n);
      };
      // The price grows with the level of the upgrade and that of the vehicle. For the hatchback,
      // level 1, the steps cost 340, 680 and 1020; for the Hummingbird, level 23, they cost 1220,
      // 2440 and 3660. The last field depends on the part alone, so all levels on all vehicles
      // share it.
      const Offer offer{idOf(level),
                        {Join(part.title.english, " ", level), Join(part.title.russian, " ", level)},
                        part.info,
                        row.offer.rare,
                        row.offer.level,
                        InCash(level * (300 + 40 * row.offer.level)),
                        Join("Tuning_", part.type)};
      catalogue.Add<ProductVehicleUpgrade>(
          "Hidden/Upgrades", offer,
          [=, &row, before = idOf(level - 1), next = idOf(level + 1)](ProductVehicleUpgrade& upgrade) {
            upgrade.targetId = row.offer.id;
            upgrade.targetType = row.type;
            upgrade.upgradeType = part.type;
            upgrade.upgradeNumber = level;
            // Each level counts from 1 and not from the level before, so a coefficient already
            // holds the whole gain. Body gives 1.15, 1.3 and 1.45, and wheels at level 3 give 1.9.
            upgrade.coef = 1 + part.gain * static_cast<float>(level);
            upgrade.prevProductId = before;
            upgrade.nextProductId = next;
          });
    }
}

void Describe(ProductCar& car, const VehicleRow& row) {
  // Only the car with this id may race, so the id here and the one in VehicleRows have to change
  // together. Tanks pass through here too and are therefore kept out of races.
  car.notForRace = row.offer.id != "_car_muscle_Race";
  car.carType = row.carType;
  car.speed = row.speed;
  car.acceleration = row.acceleration;
  car.control = row.control;
  car.strength = row.strength;
}

struct MechRow {
  Offer offer;
  float speed, strength, mainWeapon, additionalWeapon;  // what the shop tells, up to 100
};

// The four figures are speed, strength, main weapon and additional weapon. The order differs from
// that of a car, where strength comes last.
const MechRow mechRows[] = {
    {{"Titanic_02",
      {"Flea", "Блоха"},
      {"Runs, hops over roofs and is gone.", "Набегает, перемахивает через крыши — и нет её."},
      RareType::Rare,
      1,
      Free},
     80,
     40,
     50,
     60},
    {{"Titanic_01",
      {"Boulder", "Валун"},
      {"The ground knows when it comes.", "Земля сама скажет, что он идёт."},
      RareType::Legendary,
      12,
      InCash(18000)},
     35,
     95,
     85,
     80},
};

struct TankRow {
  // The part that a tank shares with cars. Liveries, tuning and Describe take it as it is.
  VehicleRow vehicle;
  float damage, fireRate;
};

// clang-format off
const std::vector<TankRow>& TankRows() {
  using enum RareType;
  // The two figures after the inner row are damage and fire rate: 55 and 80 for the light tank, 90
  // and 45 for the heavy one.
  static const std::vector<TankRow> rows = {
    {{{"_car_tank_Free", {"Terrier", "Терьер"}, {"Small, quick, and barks all day.", "Мелкий, шустрый и лает весь день."}, Common, 1, Free}, ProductVehicleType::Tank, CarProductType::Special, 55, 55, 60, 60}, 55, 80},
    {{{"_car_tank_Heavy", {"Anvil", "Наковальня"}, {"Slow to come, slower to leave.", "Приезжает не скоро, уезжает ещё медленнее."}, Legendary, 14, InCash(21000)}, ProductVehicleType::Tank, CarProductType::Special, 35, 35, 40, 95}, 90, 45},
  };
  return rows;
}
// clang-format on

void AddMechs(Catalogue& catalogue) {
  for (const MechRow& row : mechRows)
    catalogue.Add<ProductTitan>("Rides/Titans", row.offer, [&row](ProductTitan& mech) {
      mech.onlyForTitans = true;
      mech.speed = row.speed;
      mech.strength = row.strength;
      mech.mainWeaponDamage = row.mainWeapon;
      mech.additionalWeaponDamage = row.additionalWeapon;
    });
}

}  // namespace

void AddVehicles(Catalogue& catalogue) {
  AddMechs(catalogue);
  for (const VehicleRow& row : VehicleRows()) {
    AddLiveries(catalogue, row.offer);
    AddTuning(catalogue, row);
    // Everything in VehicleRows that is not a motorcycle goes to the cars; tanks have a table and
    // a loop of their own.
    catalogue.Add<ProductCar>(row.type == ProductVehicleType::Moto ? "Rides/Bikes" : "Rides/Cars", row.offer,
                              [&row](ProductCar& car) { Describe(car, row); });
  }
  for (const TankRow& row : TankRows()) {
    AddLiveries(catalogue, row.vehicle.offer);
    AddTuning(catalogue, row.vehicle);
    catalogue.Add<ProductTank>("Rides/Tanks", row.vehicle.offer, [&row](ProductTank& tank) {
      // Describe fills in what any car has; the gun's figures are the tank's own and are set after
      // it.
      Describe(tank, row.vehicle);
      tank.damage = row.damage;
      tank.fireRate = row.fireRate;
    });
  }
}
