/*
 * Supplies the words of the first steps in the game, from the story and its prompts to the present
 * at the end, in English and Russian. The Tutorial category is opened twice here: the first block
 * holds the general wordings, the second those that end in _keys and name keys or mouse buttons.
 * Both blocks fill the same category, so look through both before adding a term. The respect_tutor
 * block then tells the player what to do in each of three kinds of play.
 */
#include "content/texts/Texts.h"

TEXTS("Tutorial") {
  text("StoryWelcome", "Tessergrad! Cars, helicopters, mechs, and somebody to race or to fight on every corner.",
       "Тессерград! Машины, вертолёты, мехи, и на каждом углу есть с кем погоняться или подраться.");
  text("StoryRoad", "Not bad on foot. But this town is large, and nobody here walks for long.",
       "Пешком неплохо. Но город большой, и долго здесь никто не ходит.");
  text("TapOn", "Tap to go on", "Коснитесь, чтобы продолжить");
  text("TapOn_keys", "Click to go on", "Щёлкните, чтобы продолжить");
  // Its counterpart Fists_keys stands in the next Tutorial block. Both tell of the same pickpocket
  // and differ only in how to hit him, so a change to the scene concerns both.
  text("Fists", "Look out, a pickpocket! Get close and use your fists",
       "Осторожно, карманник! Подойдите ближе и бейте кулаками");
  text("Rifle", "He's called his friends. This time you're armed", "Он позвал друзей. Но теперь вы с оружием");
  text("Driving", "How do you want to drive?", "Как вы хотите водить?");
  text("Present", "A present for you", "Подарок для вас");
  // The fifteen minutes are written out in each language and not filled in through a placeholder.
  // If the real duration changes, both wordings have to be changed by hand.
  text("PresentHint", "Rifle and armour are yours for the next fifteen minutes of matches.",
       "Автомат и броня ваши на следующие пятнадцать минут в матчах.");
  text("Take", "Take it", "Забрать");
  text("Passed", "Well done!", "Отлично!");
  text("PassedHint", "Your starting capital is waiting in the lobby.", "Стартовый капитал ждёт вас в лобби.");
}

// For who plays with mouse and keys.
TEXTS("Tutorial") {
  text("src_Tutorial_Look_Around_keys", "Move the mouse to look around", "Двигайте мышью, чтобы осмотреться");
  text("src_Tutorial_Move_keys", "Walk to me with W, A, S and D", "Подойдите ко мне: W, A, S, D");
  // The key is part of the wording. If the rifle moves to another key, this text has to follow,
  // and so do the lines in the Lessons category that also name 1.
  text("src_Tutorial_ChooseGun_keys", "Take the rifle: press 1", "Возьмите автомат: нажмите 1");
  text("Fists_keys", "Look out, a pickpocket! Get close and hit him with the left mouse button",
       "Осторожно, карманник! Подойдите ближе и бейте левой кнопкой мыши");
  text("src_Tutorial_Car_ComeClose_keys", "Walk to the car and press E", "Подойдите к машине и нажмите E");
  text("src_Tutorial_Car_GasToMove_keys", "Hold W to drive", "Держите W, чтобы ехать");
  text("src_Tutorial_Car_MoveLeft_keys", "Turn left with A", "Поверните налево клавишей A");
  text("src_Tutorial_Car_MoveRight_keys", "Turn right with D", "Поверните направо клавишей D");
  text("src_Tutorial_Car_PullUp_keys", "Brake with S!", "Тормозите клавишей S!");
}

TEXTS("respect_tutor") {
  text("In_Sandbox", "The whole city is yours. Others are here too: meet them, race them or run from them.",
       "Весь город ваш. Здесь есть и другие: знакомьтесь, гоняйтесь или убегайте.");
  text("In_PvpMap", "Beat the others before the time runs out.", "Победите остальных, пока не вышло время.");
  text("In_Adventure", "Look for people with a mark over their heads: they have work for you.",
       "Ищите людей с меткой над головой: у них есть для вас работа.");
}
