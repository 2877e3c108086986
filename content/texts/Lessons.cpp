/*
 * Supplies the script of the training course in English and Russian, in the order in which it is
 * played: looking, walking, taking ammo, shooting, grenades, healing and two last fights. A step's
 * name alone is the coach's speech, the name with Task is the short task, and _keys comes last, as
 * in ReloadTask_keys. A step has a _keys wording only where it names a control, so a wording
 * without one has to suit fingers and keys alike. The lines refer to each other and to the scene,
 * so steps cannot be moved freely. The Tutorial block adds the questions about skipping and about
 * the way of firing.
 */
#include "content/texts/Texts.h"

// What the coach says, and the task that follows it. A term with "_keys" is for who plays with mouse and keys.
TEXTS("Lessons") {
  // Has no task of its own, like Farewell: nothing is asked of the player here. The three minutes
  // are a promise about the length of the whole course, so longer lessons would make it untrue.
  text("Welcome", "Welcome to Tessergrad, rookie! Give me three minutes, and you'll hold your own in this town.",
       "Добро пожаловать в Тессерград, новичок! Три минуты — и вы сможете за себя постоять.");
  text("Look", "I'm over here, to your right. Drag a finger across the screen to look around.",
       "Я здесь, справа от вас. Проведите пальцем по экрану, чтобы осмотреться.");
  // Says more than the wording for fingers: it also names P for skipping. If that key changes,
  // this line is the place where the player learns of it.
  text("Look_keys",
       "I'm over here, to your right. Move the mouse to look around. Been here before? P skips the tutorial.",
       "Я здесь, справа от вас. Двигайте мышью, чтобы осмотреться. Уже бывали здесь? P — пропустить обучение.");
  // Has no _keys twin because it names the aim and not the control. The same holds for WalkTask,
  // whereas PickUpTask needs a twin for the E in it.
  text("LookTask", "Look at the coach", "Посмотрите на тренера");
  text("Walk", "There you are. Push the stick and come over to me.",
       "А вот и вы! Наклоните джойстик и подойдите ко мне.");
  text("Walk_keys", "There you are. Come over to me: W, A, S and D walk, Space jumps.",
       "А вот и вы! Подойдите ко мне: W, A, S, D — идти, пробел — прыжок.");
  text("WalkTask", "Walk to the coach", "Подойдите к тренеру");
  // "Them" in the Russian wording is the ammo in the list, not the chest. The player first has to
  // walk up to the chest, as the list appears only there.
  text("PickUp", "You'll need ammo. Go to the green chest and tap it in the list that appears.",
       "Вам нужны патроны. Подойдите к зелёному ящику и коснитесь их в появившемся списке.");
  text("PickUp_keys", "You'll need ammo. Go to the green chest and press E.",
       "Вам нужны патроны. Подойдите к зелёному ящику и нажмите E.");
  text("PickUpTask", "Take the ammo from the chest", "Возьмите патроны из ящика");
  text("PickUpTask_keys", "Take the ammo from the chest with E", "Возьмите патроны из ящика клавишей E");

  // Comes after the ammo on purpose: the chest is said to hold what the gun needs. "Draw" means
  // taking out a weapon here, unlike TeamDraw in the Common category, which is a tie.
  text("Draw", "Your weapons are at the bottom of the screen. Tap the gun to draw it.",
       "Ваше оружие — внизу экрана. Коснитесь автомата, чтобы достать его.");
  text("Draw_keys", "Your weapons are at the bottom of the screen. Press 1 to draw the gun.",
       "Ваше оружие — внизу экрана. Нажмите 1, чтобы достать автомат.");
  text("DrawTask", "Draw your gun", "Достаньте автомат");
  text("DrawTask_keys", "Draw your gun with 1", "Достаньте автомат клавишей 1");
  text("ToRange", "Good. Now follow the marker to the shooting range.", "Хорошо. Теперь идите по метке на стрельбище.");
  text("ToRangeTask", "Step onto the yellow square", "Встаньте на жёлтый квадрат");
  // One of four wordings for the same moment: fire by hand or by itself, each with fingers or with
  // mouse and keys. A change to the scene has to go into Shoot, ShootAuto and their _keys twins.
  text("Shoot", "Bandits have got in! Keep the crosshair on one and fire until he drops.",
       "Сюда пробрались бандиты! Держите прицел на враге и стреляйте, пока он не упадёт.");
  // With fingers, automatic fire also needs the thumb on the view, so lifting it stops the
  // shooting. The _keys twin leaves that condition out and asks only for the crosshair.
  text("ShootAuto",
       "Bandits have got in! Rest your thumb on the view with the crosshair on one: your gun fires by itself.",
       "Сюда пробрались бандиты! Наведите прицел и не отпускайте палец: оружие стреляет само.");
  text("ShootAuto_keys", "Bandits have got in! Keep the crosshair on one: your gun fires by itself until he drops.",
       "Сюда пробрались бандиты! Держите прицел на враге: оружие стреляет само, пока он не упадёт.");
  text("ShootAutoTask", "Aim, and leave your thumb on the view", "Наведите прицел и не отпускайте палец");
  text("ShootAutoTask_keys", "Keep the crosshair on all three", "Наведите прицел на каждого из троих");
  text("Shoot_keys", "Bandits have got in! Keep the crosshair on one and hold the left mouse button until he drops.",
       "Сюда пробрались бандиты! Держите прицел на враге и зажмите левую кнопку мыши, пока он не упадёт.");
  // The number of bandits is written into the wording, here and in ShootAutoTask_keys. Placing
  // another number of them makes both untrue.
  text("ShootTask", "Aim and shoot all three", "Прицельтесь и уложите всех троих");
  // The praise and "while it's quiet" make sense only once the bandits are beaten, so this step
  // has to follow the shooting.
  text("Reload", "Well shot! Reload while it's quiet: tap the button with the round arrow.",
       "Метко! Перезаряжайтесь, пока тихо: коснитесь кнопки с круглой стрелкой.");
  text("Reload_keys", "Well shot! Reload while it's quiet: press R.", "Метко! Перезаряжайтесь, пока тихо: нажмите R.");
  text("ReloadTask", "Reload", "Перезарядите оружие");
  text("ReloadTask_keys", "Reload with R", "Перезарядите оружие клавишей R");

  text("ToPen", "Something is groaning in the pen up ahead. Go and have a look.",
       "Впереди в загоне кто-то стонет. Сходите посмотрите.");
  text("ToPenTask", "Step onto the next square", "Встаньте на следующий квадрат");
  // Takes the gun away and so prepares the next steps: Resupply gives a better one, and DrawRifle
  // has the player take it out. Without this sentence the exchange would come as a surprise. The
  // control has three parts: hold, aim, let go.
  text("Throw",
       "Zombies! Hand me the gun, this is a job for grenades. Hold the grenade button to aim, and let go to throw.",
       "Зомби! Отдайте автомат, тут нужны гранаты. Зажмите кнопку с гранатой, прицельтесь и отпустите.");
  text("Throw_keys", "Zombies! Hand me the gun, this is a job for grenades. Hold G to aim, and let go to throw.",
       "Зомби! Отдайте автомат, тут нужны гранаты. Зажмите G, прицельтесь и отпустите.");
  text("ThrowTask", "Throw grenades into the pen", "Бросайте гранаты в загон");
  text("ThrowTask_keys", "Throw grenades into the pen with G", "Бросайте гранаты в загон клавишей G");

  // Names medkits among the contents, and the next step uses one. The chest therefore has to be
  // emptied before Heal, which is why the task asks for everything.
  text("Resupply", "Boom! You've earned a better rifle. It's in the chest to your right, with medkits and ammo.",
       "Бабах! Вы заслужили автомат получше. Он в ящике справа, вместе с аптечками и патронами.");
  text("ResupplyTask", "Take everything from the chest", "Заберите всё из ящика");
  text("ResupplyTask_keys", "Take everything from the chest with E", "Заберите всё из ящика клавишей E");
  // Standing still is part of the lesson, as in standStillToHeal of the Common category: a player
  // who walks on would not learn why the healing fails.
  text("Heal", "Wait, some shrapnel hit you! Tap the medkit and stand still for a moment.",
       "Стойте, вас задело осколком! Коснитесь аптечки и немного постойте на месте.");
  text("Heal_keys", "Wait, some shrapnel hit you! Press H for a medkit and stand still for a moment.",
       "Стойте, вас задело осколком! Нажмите H, чтобы взять аптечку, и немного постойте на месте.");
  text("HealTask", "Heal yourself", "Подлечитесь");
  text("HealTask_keys", "Heal yourself with H", "Подлечитесь клавишей H");
  text("DrawRifle", "That's better. Now tap your new rifle.", "Так-то лучше. Теперь коснитесь нового автомата.");
  // The new rifle is on 1, as the first gun was, so DrawRifleTask_keys names the same key as
  // DrawTask_keys. In Russian both weapons are called "автомат", and only "новый" tells them
  // apart.
  text("DrawRifle_keys", "That's better. Now press 1 for your new rifle.",
       "Так-то лучше. Нажмите 1 и возьмите новый автомат.");
  text("DrawRifleTask", "Draw the rifle", "Достаньте автомат");
  text("DrawRifleTask_keys", "Draw the rifle with 1", "Достаньте автомат клавишей 1");
  // Warns that these enemies shoot back, which the earlier bandits were not said to do. Fight then
  // takes the fear away by promising that the shots do no harm in training.
  text("ToHideout", "One test is left. The rest of the gang hides in those houses, and they shoot back.",
       "Осталось одно испытание. Остальная банда засела в тех домах, и эти стреляют в ответ.");
  text("ToHideoutTask", "Go to the barricade", "Идите к баррикаде");
  text("Fight", "Here they come! In training their shots can't hurt you. Keep firing.",
       "Вот они! На тренировке их пули вас не ранят. Стреляйте.");
  text("FightTask", "Beat the gang", "Одолейте банду");
  // "Either" refers back to the promise in Fight, so this line cannot stand without it. The three
  // are counted once more in LastFightTask.
  text("LastFight", "Three more, from all sides! They can't hurt you either: look for them.",
       "Ещё трое, со всех сторон! Они вас тоже не ранят: ищите их.");
  text("LastFightTask", "Beat the last three", "Одолейте последних троих");
  // Promises extra health for exactly three rounds, in words and without a placeholder. Whoever
  // changes the gift has to change both languages here.
  text("Farewell", "You're ready! As my gift you have extra health in your first three rounds. See you in town.",
       "Вы готовы! Мой подарок — больше здоровья в первых трёх раундах. Увидимся в городе.");
}

// Adds to the category that the first steps also fill, so a new term has to differ from the ones
// there too.
TEXTS("Tutorial") {
  text("Skip", "Skip", "Пропустить");
  text("SkipQuestion", "Skip the tutorial and go to the lobby?", "Пропустить обучение и выйти в лобби?");
  text("WayOfFiring", "How do you want to fire?", "Как вы хотите стрелять?");
  text("AutoFire", "Auto fire", "Автоогонь");
  text("AutoFireHint", "Rest your thumb on the view with the crosshair on an enemy: your gun fires by itself.",
       "Наведите прицел на врага и не отпускайте палец: оружие стреляет само.");
  // Explains automatic fire without any touching of the view, and recommends it for fingers, so
  // that a player with a mouse can choose with open eyes. ButtonHint does the reverse and
  // recommends the mouse.
  text("AutoFireHint_keys", "While you aim at an enemy, your gun fires by itself. Best for fingers.",
       "Пока вы целитесь во врага, оружие стреляет само. Удобно для пальцев.");
  text("Button", "By button", "По кнопке");
  // Has no _keys twin, since it names both the button on the screen and the mouse button.
  text("ButtonHint", "Hold the fire button or the left mouse button. Best for a mouse.",
       "Зажмите кнопку огня или левую кнопку мыши. Удобно для мыши.");
  text("ChangeLater", "You can change this in the options at any time.", "Это всегда можно изменить в настройках.");
}
