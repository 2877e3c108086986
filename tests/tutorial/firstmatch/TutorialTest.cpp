/*
 * The first three tests check tags, the dialog and the equipment on objects built by hand. The
 * others play the baked tutorial as a newcomer in a Tour, cut down to a few steps, and interfere
 * with it from inside the player's game. RunLessons turns the tutorial's events into one line of
 * text, so that a single comparison shows which steps began, which were completed and how it all
 * ended.
 */
#include "combatants/player/PlayerBehavior.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "foundation/storage/CustomiseSettings.h"
#include "inventory/carrying/InventoryController.h"
#include "lobby/widgets/Dialogs.h"
#include "support/GameTest.h"
#include "support/Gunner.h"
#include "support/Tour.h"
#include "tutorial/firstmatch/DialogPanel.h"
#include "tutorial/firstmatch/GamePlayTutorialManager.h"
#include "tutorial/firstmatch/GamePlayTutorialStepKill.h"
#include "tutorial/firstmatch/TutorialEquipManager.h"

namespace {

using Words = std::vector<std::string>;

GAME_TEST(TutorialTags, AreUnitedAndCollectedOnce) {
  SceneObject& button = SceneObject::Create("button");
  // Two components on one object are united in order of appearance, and "round", which both have,
  // counts once. The button is inactive, yet it has to be found.
  button.Add<MultiTag>().tags = {"fire", "round"};
  button.Add<MultiTag>().tags = {"round", "red"};
  button.SetActive(false);
  SceneObject::Create("registry").Add<MultiTagManager>();
  Steps(1);
  // Comes after the registry has collected its tags, so it stays unknown: "round" still has one
  // object.
  SceneObject& late = SceneObject::Create("late");
  late.Add<MultiTag>().tags = {"round"};
  Steps(1);
  EXPECT_EQ(MultiTagManager::GetTags(button), (Words{"fire", "round", "red"}));
  EXPECT_EQ(MultiTagManager::GetObjects("round").size(), 1u);
  EXPECT_TRUE(MultiTagManager::GetTags(late).empty());
  EXPECT_TRUE(MultiTagManager::GetObjects("unknown").empty());
}

GAME_TEST(TutorialDialog, TypesForHalfItsTimeAndCallsBackOnlyTheLast) {
  SceneObject& object = SceneObject::Create("dialog");
  // Kept inactive until holder, label and image are in place, so that the panel does not start
  // without them.
  object.SetActive(false);
  DialogPanel& dialog = object.Add<DialogPanel>();
  dialog.holder = SceneObject::Create("holder", &object).Add<Widget>();
  dialog.label = SceneObject::Create("label", &object).Add<Label>();
  dialog.personTexure = SceneObject::Create("face", &object).Add<Image>();
  object.SetActive(true);
  std::string called;

  dialog.Show("nobody", "12345678", true, 8, [&] { called += "first"; });
  // An empty text must neither replace the message being shown nor call back.
  dialog.Show("nobody", "", true, 1, [&] { called += "empty"; });
  // Eight letters in half of 8 seconds are two a second, so after 2.1 seconds four of them are
  // there.
  Steps(21, 0.1f);
  EXPECT_EQ(dialog.label->text, "1234");
  EXPECT_EQ(dialog.holder->color.a, 1);

  // A time of 0 does not mean that it ends at once: after 1.1 seconds nothing has been called
  // back, and after 6.7 it has. The text has letters of more than one byte, which must not be cut
  // apart.
  dialog.Show("nobody", "Жук!", false, 0, [&] { called += "second"; });
  Steps(11, 0.1f);
  EXPECT_EQ(dialog.label->text, "Жук!");
  EXPECT_EQ(called, "");
  // Now 8.8 seconds have passed since the first message, whose 8 would be over. Its callback must
  // stay silent, as the second message took its place.
  Steps(56, 0.1f);
  EXPECT_EQ(called, "second") << "the time of the first one has run out";
  EXPECT_EQ(dialog.holder->color.a, 0);
}

GAME_TEST(TutorialEquipManager, HasItsOwnListAndGoesWithTheInventory) {
  Gunner gunner;
  PlayerInventory& inventory = *InventoryController::Inventory();
  DeathMatchEquipManager::Instance().isEquipItems = true;
  TutorialEquipManager::Instance().SetPlayerInventory(inventory);
  TutorialEquipManager::Instance().ReequipItems();
  EXPECT_TRUE(TutorialEquipManager::Instance().isEquipItems);
  EXPECT_FALSE(inventory.SelectedWeapon());
  // Called directly, to show that the manager lets go of its state together with the inventory it
  // was given.
  inventory.onDestroy();
  EXPECT_FALSE(TutorialEquipManager::Instance().isEquipItems);
  // Empty entries and the "x", which is no pair of numbers, are dropped, and the rest comes back
  // ordered by its first number.
  EXPECT_EQ(TutorialEquipManager::Implode(TutorialEquipManager::Explode("|3,1||x|1,2")), "1,2|3,1");
}

/// Plays the baked tutorial with only these of its steps, which `prepare` may change while the level loads. Answers
/// what happened.
std::string RunLessons(Tour& tour, Player player, const Words& names,
                       const std::function<void(GamePlayTutorialManager&)>& prepare) {
  std::string diary;
  player.Tap("Start/Accept");
  player.WaitUntil("he is in the level",
                   [] { return GamePlayTutorialManager::instance && PlayerBehavior::MyPlayer(); });
  player.Read([&] {
    GamePlayTutorialManager& manager = *GamePlayTutorialManager::instance;
    // Only removes steps, so those left keep the order of the level, whatever the order of the
    // names.
    std::erase_if(manager.tutorialSteps,
                  [&](const auto& step) { return std::ranges::count(names, step->stepName) == 0; });
    // A step that is begun writes its name and an open bracket, and its completion closes it.
    // "Welcome( ) " is thus a finished step, while "Welcome( " without the closing bracket is one
    // that was cut off.
    manager.onTutorialStepStart.Add(manager, [&](GamePlayTutorialStep& step) { diary += step.stepName + "( "; });
    manager.onTutorialStepComplete.Add(manager, [&](GamePlayTutorialStep&) { diary += ") "; });
    // Asks at the very moment of the event, so "end" also tells that the completion was already
    // saved by then.
    manager.onTutorialComplete.Add(manager,
                                   [&] { diary += GamePlayTutorialManager::isComplete() ? "end" : "unsaved"; });
    // Comes last, so `prepare` sees the shortened list, and its indices count only the steps that
    // were kept.
    prepare(manager);
  });
  // The handlers hold the diary by reference, so this function must not return while the manager
  // may still call them.
  player.WaitUntil("he has left", [] { return !GamePlayTutorialManager::instance; });
  tour.Wait(2);
  return diary;
}

TEST(TutorialSteps, NeedNeitherTextsNorEnemiesAndGiveTheCooldownBack) {
  Tour::Run("TutorialSteps", [](Tour& tour) {
    Player ada = tour.Newcomer();
    const auto prepare = [](GamePlayTutorialManager& manager) {
      manager.tutorialSteps[0]->gialogMessage = "Lessons/Untranslated";
      // The cast to a reference throws if the second step is of another kind, rather than let the
      // test go on with the wrong one.
      dynamic_cast<GamePlayTutorialStepKill&>(*manager.tutorialSteps[1]).enemies.clear();
      // Two respawns, as the second must not take the shortened cooldown of 2 for the one to give
      // back. The check after the tutorial expects 10.
      for (int respawn = 0; respawn < 2; ++respawn) PlayerBehavior::OnRespawnMyPlayer();
      EXPECT_EQ(DeathMatchGrenadeCooldown::COOLDOWN_TIME(), 2);
    };
    EXPECT_EQ(RunLessons(tour, ada, {"Welcome", "Shoot", "Farewell"}, prepare), "Welcome( ) Shoot( ) Farewell( ) end");
    EXPECT_EQ(ada.Ask(DeathMatchGrenadeCooldown::COOLDOWN_TIME), 10);
  });
}

TEST(TutorialSteps, LeaveNobodyWithoutAmmunition) {
  Tour::Run("TutorialSteps", [](Tour& tour) {
    Player ada = tour.Newcomer({.hasMouse = true});
    const auto waitForLesson = [&](const std::string& name) {
      ada.WaitUntil("the lesson is " + name, [&] {
        // There may be no current step for a while, so it is checked before its name is read.
        const Ref<GamePlayTutorialStep> step = GamePlayTutorialManager::instance->currentTutorialStep;
        return step && step->stepName == name;
      });
    };
    ada.Tap("Start/Accept");
    ada.WaitUntil("she is in the level",
                  [] { return GamePlayTutorialManager::instance && PlayerBehavior::MyPlayer(); });
    ada.Read([] {
      // RunLessons plays to the end by itself. Here the steps are cut down separately, because the
      // test has to act in the midst of them.
      std::erase_if(GamePlayTutorialManager::instance->tutorialSteps, [](const auto& step) {
        return std::ranges::count(Words{"Draw", "Shoot", "Throw"}, step->stepName) == 0;
      });
    });
    waitForLesson("Draw");
    ada.Press("1");
    waitForLesson("Shoot");
    ada.Read([] {
      PlayerInventory& inventory = *InventoryController::Inventory();
      // Three rounds in the gun and none in store, so a second of firing leaves her with nothing.
      inventory.Weapons().front()->SetCurrAmmo(3);
      inventory.RemoveItem(StorageType::stored, inventory.GetItemsByType(ItemType::ammo));
    });
    ada.Hold("Left Mouse", 1);
    ada.WaitUntil("she holds a loaded gun again", [] {
      const auto gun = ItemAs<ItemWeapon>(InventoryController::Inventory()->SelectedWeapon());
      // More than the 3 she was left with, so the old rounds cannot pass for a new supply.
      return gun && gun->CurrAmmo() > 3;
    });

    ada.Read([] {
      // The gun is put away before the step ends, so the next lesson has to remove one that she
      // does not hold.
      InventoryController::Inventory()->SetSelectedWeapon(nullptr);
      GamePlayTutorialManager::instance->currentTutorialStep->OnComplete();
    });
    waitForLesson("Throw");
    ada.Read([] {
      PlayerInventory& inventory = *InventoryController::Inventory();
      EXPECT_TRUE(inventory.Weapons().empty()) << "the next gun would only be exchanged for it";
      // Taken away while the lesson of throwing runs, which then has to supply her again.
      inventory.RemoveItem(StorageType::stored, inventory.GetItemsByType(ItemType::grenade));
    });
    ada.WaitUntil("she has grenades again",
                  [] { return !InventoryController::Inventory()->GetItemsByType(ItemType::grenade).empty(); });
  });
}

TEST(TutorialSteps, DoNotGoOnAfterASkip) {
  Tour::Run("TutorialSteps", [](Tour& tour) {
    const auto prepare = [](GamePlayTutorialManager& manager) {
      // Waits for the start of the tutorial, since before it there may be no current step to
      // complete.
      GamePlayTutorialManager::onTutorialStart.Add(manager, [&manager] {
        // Pressed twice, and still nothing may end before the question is answered.
        for (int press = 0; press < 2; ++press)
          UIEvents::onPress({GamePlayTutorialManager::KEY_SKIP_TUTORIAL_BUTTON}, manager.object, true);
        EXPECT_TRUE(GamePlayTutorialManager::isActive) << "he is asked first";
        for (int answer = 0; answer < 2; ++answer) ConfirmWindowUI::Instance().ClickOk();
        // After the skip a step may still report its completion, as this call does. It must not
        // lead to the next one.
        manager.currentTutorialStep->OnComplete();
      });
    };
    // "Welcome" stays open, "Farewell" never begins, and "end" stands there once although the
    // answer was given twice.
    EXPECT_EQ(RunLessons(tour, tour.Newcomer(), {"Welcome", "Farewell"}, prepare), "Welcome( end");
  });
}

}  // namespace
