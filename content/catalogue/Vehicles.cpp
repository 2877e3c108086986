#include "content/catalogue/Vehicles.h"

// clang-format off
const std::vector<VehicleRow>& VehicleRows() {
  using enum RareType;
  using enum ProductVehicleType;
  using enum CarProductType;
  static const std::vector<VehicleRow> rows = {
    {{"_car_hatch", {"Pebble", "Камешек"}, {"Small, willing and easy to park.", "Маленький, бодрый и легко паркуется."}, Common, 1, Free}, Car, Classic, 45, 45, 70, 35},
    {{"_car_van", {"Caravan", "Караван"}, {"Seats for the whole team.", "Места для всей команды."}, Uncommon, 4, InCash(4000)}, Car, Crossover, 40, 30, 45, 70},
    {{"_car_muscle", {"Bruiser", "Задира"}, {"Loud on the straight, lost in a bend.", "Ревёт на прямой, теряется в повороте."}, Rare, 9, InCash(9000)}, Car, Sport, 78, 80, 40, 50},
    {{"_car_pickup", {"Argument", "Аргумент"}, {"Comes with a gun on the back.", "С пулемётом в кузове."}, Epic, 16, InCash(19000)}, Car, Special, 52, 50, 55, 90},
    {{"_car_sport", {"Swift", "Стриж"}, {"Nothing is faster. Nothing dents sooner.", "Быстрее нет. Хрупче тоже."}, Legendary, 23, InGold(200)}, Car, Sport, 100, 95, 85, 25},
    {{"_moto_street", {"Dragonfly", "Стрекоза"}, {"Fits through any gap.", "Пролезет в любую щель."}, Rare, 6, InCash(5500)}, Moto, Sport, 75, 90, 75, 15},
  };
  return rows;
}
// clang-format on

void AddVehicles(Catalogue& catalogue) {
  for (const VehicleRow& row : VehicleRows())
    catalogue.Add<ProductCar>(row.type == ProductVehicleType::Moto ? "Rides/Bikes" : "Rides/Cars", row.offer,
                              [&row](ProductCar& car) {
                                car.carType = row.carType;
                                car.speed = row.speed;
                                car.acceleration = row.acceleration;
                                car.control = row.control;
                                car.strength = row.strength;
                              });
}
