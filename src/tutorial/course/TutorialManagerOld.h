#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "match/teams/SpawnPointChief.h"
#include "tutorial/course/TutorialButton.h"

class Button;
class ButtonMover;
class ScriptHuman;
class SectorMobManager;
class TutorialBase;

/// A course for newcomers: steps that follow each other in a scene of its own, and end in the lobby.
// STAND-IN: no scene has one, and there are no steps
class TutorialManagerOld : public Component {
 public:
  static constexpr std::string_view weaponKey = "Tutorial_Rifle", armorKey = "Tutorial_Armor";  // in the shop

  /// None outside of the course.
  static thread_local Ref<TutorialManagerOld> instance;
  /// The course runs. Much of the game holds still for it.
  static bool TuturialWorking();

  bool enableTutorial = true;  // else it switches itself off
  std::vector<Ref<TutorialBase>> listTutorial;
  std::vector<float> listStepWait;  // seconds before each step
  SpawnPoint startPlayerPosition;

  bool tutorialIsStart = false;
  std::string stepTutorialForAnalytics = "Start Tutor";  // the present step writes it

  // --- The steps go on ---
  void CompleteCurStepTutorial();
  /// Pays the player, and leads him to the lobby.
  void EndTutorial();

  // --- Hints on the controls ---
  std::vector<Ref<SceneObject>> listAnimation;  // by the names of their objects
  Ref<SceneObject> animBtnTap, animBtnSwipeLR, animBtnSwipeFB, animBtnSwipeLeft, animBtnSwipeRight;
  Ref<SceneObject> animBtnRotate, animBtnTapShoot, animCarGyroRighr, animCarGyroLeft;
  Ref<ButtonMover> buttonMover;
  Ref<SceneObject> ukazatel;  // a marker, to be copied

  /// The first with that id, or none.
  Ref<TutorialButton> GetTutorialButtonById(TutorialButtonId id) const;
  void SetActiveButtonId(TutorialButtonId id, bool isActive);
  /// Instead of all others. Its own hint, if none is given.
  void PlayAnimButton(TutorialButtonId id, const Ref<SceneObject>& needAnim = nullptr);
  void StopAnimAllButton();
  /// Shows those that the step names.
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

  void ShowCarControls();
  void HideCarControls();

  // --- What single steps show ---
  Ref<SceneObject> windowFreeWeapon;
  Ref<Button> buttonFreeWeapon;

  /// The next picture story, while another one runs.
  void StartLoadNextComics();

  void Wake() override { instance = this; }
};
