#include "lobby/options/BtnTypeControlCar.h"

TypeControlCar BtnTypeControlCar::ConvertIntToTypeControl(int value) {
  return value == 2 ? TypeControlCar::wheel : value == 3 ? TypeControlCar::accelerometer : TypeControlCar::button;
}
