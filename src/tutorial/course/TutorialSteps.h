#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "tutorial/course/TutorialBase.h"

class Animator;
class TutorialCheckpoint;

/// He keeps the name that is proposed, or finds another one.
class TutorialCreateNickName : public TutorialBase {
 public:
  void OnEnable() override;
  void OnDisable() override;
  void OnStart() override;
};

/// Only a moment in which the screen is cleared.
class TutHello : public TutorialBase {
 public:
  void OnStart() override;
  void OnStop() override;
};

/// He drags a finger over the view.
class TutorialStepLookAround : public TutorialBase {
 public:
  void OnStart() override;
  void OnStop() override;
  void OnUpdate() override;
  void OnComplete() override;

 private:
  void StepRotate();

  Ref<TutorialButton> btnRotate;
  bool isLookAround = false;
};

/// He walks to the guide, who greets him.
class TutMoving : public TutorialBase {
 public:
  std::vector<Ref<TutorialCheckpoint>> listCheckPoint;

  void OnStart() override;
  void OnStop() override;
  void OnUpdate() override;
  void OnComplete() override;

 private:
  void StepHello();

  bool beginStepHello = false;
};

/// He draws the rifle.
class TutChooseGun : public TutorialBase {
 public:
  void OnStart() override;
  void OnStop() override;
  void OnUpdate() override;
  void OnComplete() override;

 private:
  bool switchWeaponComplete = false;
  Ref<TutorialButton> btnSwitchWeapon;
};

/// A picture that tells something, until he taps it.
class TutorialStepComics : public TutorialBase {
 public:
  static constexpr std::string_view picturesPath = "Tutorial/TutorialComics/";

  std::string pictureName;
  Ref<SceneObject> picture;       // else an earlier story loads it
  bool pictureIsLoading = false;  // or is there
  float timeWaitSkip = 1;         // seconds in which taps do not count

  void OnStart() override;
  void OnUpdate() override;
  void OnComplete() override;

 private:
  float timeFromStart = 0;
};

/// A rifle and armour for a while.
class TutorialStepGetFreeWeapon : public TutorialBase {
 public:
  int timeWeapon = 900;  // seconds of matches

  void OnStart() override;
  void OnComplete() override;
};

/// The last picture comes up.
class TutEnd : public TutorialBase {
 public:
  void OnStart() override;
  void OnStop() override;
};

/// A line that goes by itself: an example for whoever writes a step.
class ExampleTutor : public TutorialBase {
 public:
  float timerText = 6;

  void OnStart() override;
  void OnUpdate() override;

 private:
  bool textIsShow = false;
};
