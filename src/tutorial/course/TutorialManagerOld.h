#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "match/teams/SpawnPointChief.h"
#include "tutorial/course/TutorialButton.h"

class Button;
class ButtonMover;
class Label;
class Panel;
class ScriptHuman;
class SectorMobManager;
class Sprite;
class TutorialBase;
class TutorialStepComics;

/// A course for newcomers: steps that follow each other in a scene of its own, and end in the lobby.
class TutorialManagerOld : public Component {
 public:
  static constexpr std::string_view weaponKey = "Tutorial_Rifle", armorKey = "Tutorial_Armor";  // in the shop

  /// None outside of the course.
  static thread_local Ref<TutorialManagerOld> instance;
  /// The course runs. Much of the game holds still for it.
  static bool TuturialWorking();

  bool enableTutorial = true;  // else it switches itself off
  /// Examples at first; each is copied when the course begins.
  std::vector<Ref<TutorialBase>> listTutorial;
  std::vector<float> listStepWait;  // seconds before each step
  SpawnPoint startPlayerPosition;

  int stepTutorial = 0;
  bool tutorialIsStart = false;
  std::string stepTutorialForAnalytics = "Start Tutor";  // the present step writes it

  void Wake() override;
  void Start() override;
  void Update() override;
  void OnPause(bool isPaused) override;
  void OnDestroy() override;

  // --- The steps go on ---
  void CompleteCurStepTutorial();
  /// For a control of the interface: moves the present step along.
  void StartNextStep();
  /// Pays the player, once, and leads him to the lobby.
  void EndTutorial();
  void Skip() { EndTutorial(); }
  const SpawnPoint& GetSpawnPoint() const { return startPlayerPosition; }

  // --- Lines of text: the narrator's and the guide's. They and the last picture stand on the HUD ---
  Ref<Label> lbTextTutorial, lbTextTutorialTony;
  Ref<Sprite> sprEndTutor;

  // --- Hints on the controls (TutorialManagerHints.cpp) ---
  std::vector<Ref<SceneObject>> listAnimation;  // by the names of their objects
  Ref<SceneObject> parentForAnimation;          // where those wait that are not shown
  Ref<SceneObject> animBtnSwipeLR;              // nothing reads this yet
  Ref<SceneObject> animBtnTap, animBtnSwipeFB, animBtnSwipeLeft, animBtnSwipeRight;
  Ref<SceneObject> animBtnRotate, animBtnTapShoot, animCarGyroRighr, animCarGyroLeft;
  Ref<ButtonMover> buttonMover;
  Ref<SceneObject> interfaceCamera;
  Ref<SceneObject> ukazatel;  // a marker, to be copied
  std::vector<Ref<TutorialButton>> listTutButton;

  /// The first with that id, or none.
  Ref<TutorialButton> GetTutorialButtonById(TutorialButtonId id) const;
  void SetActiveButtonId(TutorialButtonId id, bool isActive);
  /// Instead of all others. Its own hint, if none is given.
  void PlayAnimButton(TutorialButtonId id, const Ref<SceneObject>& needAnim = nullptr);
  void StopAnimAllButton();
  /// Shows those that the step names. The fire button is never hidden here.
  void ShowButtonForTut(const TutorialBase& step);
  Ref<SceneObject> GetAnimation(std::string_view name) const;
  void ReturnToList(SceneObject& animation);
  /// Gives the marker's copy, or none where there is nothing to mark.
  Ref<SceneObject> AddUkazatelOn(const Ref<SceneObject>& object);

  // --- The guide, and who is met ---
  Ref<ScriptHuman> tony;
  Ref<SceneObject> tonyWaitPoint;
  Ref<SectorMobManager> sectorMob;

  /// Of its sector, the nearest place behind the player.
  Vector3 GetPoint() const;

  // --- The ride ---
  Ref<SceneObject> car, carPointCollider, carArrows;
  Ref<SceneObject> CarControls;  // where the player chooses how to drive

  bool carControlsSelected = false;
  /// He walks and drives from the lesson in it on; before, the screen has no controls for that.
  bool isMovingTaught = false;

  void ShowCarControls();
  void HideCarControls();
  void SetCarControlsSelected();
  /// Nobody gets out again before the course is over, so its doors open only for the lesson.
  void LockCar(bool isLocked);

  // --- What single steps show ---
  Ref<SceneObject> windowFreeWeapon;
  Ref<Button> buttonFreeWeapon;

  /// The next picture story, while another one runs.
  void StartLoadNextComics();

 private:
  void TakeHud();
  void CopySteps();
  void CopyMover();
  Routine StartStepTutorial();
  Ref<TutorialBase> CurrentStep() const;
  void GiveStartingCapital();
  Routine DisableCarControls();
  Routine LoadComics(Ref<TutorialStepComics> step);

  bool _hasEnded = false;
  RoutineHandle _hidingCarControls;
};
