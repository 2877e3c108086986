/*
 * What the player is told in the tutorial, first on foot and with a weapon, then in a car. Some
 * lines are spoken by a character who says "me" and "I", others are bare instructions. All are
 * terms of one group, and the car lessons come in several versions according to how the car is
 * steered.
 */
#include "content/texts/Texts.h"

TEXTS("Tutorial") {
  text("src_Tutorial_Hello", "Hey! Over here! Good to see a new face in town.",
       "Эй! Я здесь! Рад новому лицу в городе.");
  text("src_Tutorial_Look_Around", "Swipe to look around", "Проведите по экрану, чтобы осмотреться");
  text("src_Tutorial_Move", "Use the stick to walk to me", "Подойдите ко мне с помощью джойстика");
  text("src_Tutorial_ChooseGun", "Take the rifle: tap the weapon", "Возьмите автомат: коснитесь оружия");
  text("src_Tutorial_Shoot_InEye", "Aim well and fire!", "Цельтесь и стреляйте!");
  text("src_Tutorial_Get_Weapon", "And now choose a weapon of your own", "А теперь выберите своё оружие");

  text("src_Tutorial_Car_ComeClose", "Get into the car", "Садитесь в машину");
  text("src_Tutorial_Car_GasToMove", "Hold the accelerator", "Держите газ");
  text("src_Tutorial_Car_MoveLeft", "Turn left", "Поверните налево");
  text("src_Tutorial_Car_MoveRight", "Turn right", "Поверните направо");
  text("src_Tutorial_Car_PullUp", "Brake!", "Тормозите!");
  // The lessons are told again for the stick: forward, left, right and back take the place of
  // accelerator, turns and brake.
  text("src_Tutorial_Car_JoyMove", "Push the stick forward to drive", "Толкните джойстик вперёд, чтобы ехать");
  text("src_Tutorial_Car_JoyLeft", "Push the stick to the left", "Наклоните джойстик влево");
  text("src_Tutorial_Car_JoyRight", "Push the stick to the right", "Наклоните джойстик вправо");
  text("src_Tutorial_Car_JoyStop", "Pull the stick back to brake", "Потяните джойстик назад, чтобы затормозить");
  // There are tilt texts for the two turns only; driving off and braking have none of their own.
  text("src_Tutorial_Car_GyroLeft", "Tilt the device to the left", "Наклоните устройство влево");
  text("src_Tutorial_Car_GyroRight", "Tilt the device to the right", "Наклоните устройство вправо");
  text("src_Tutorial_Car_Psycho", "You drive like a madman! I like it.", "Вы водите как сумасшедший! Мне нравится.");
}
