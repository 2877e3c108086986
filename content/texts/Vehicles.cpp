/*
 * Warnings about vehicles; they join the group "Game_Common" that Matches.cpp fills too.
 */
#include "content/texts/Texts.h"

TEXTS("Game_Common") {
  text("vehicle_no_ammo", "Out of ammunition", "Нет боеприпасов");
  text("vehicle_burns", "It's burning: get out!", "Машина горит: выбирайтесь!");
  text("vehicle_sinks", "It's sinking: get out and swim!", "Машина тонет: выбирайтесь вплавь!");
}
