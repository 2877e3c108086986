#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/maths/Vector.h"

class Image;
class Label;
class MessageBox;
class WorldText;

/// A trigger in which the player is offered another map.
class MapEntrance : public Component {
 public:
  static thread_local Event<const std::string&> OnEnterMapTrigger;
  static thread_local Event<> OnExitMapTrigger;

  std::string nameScene;

  void OnTriggerEnter(Collider& other) override;
  void OnTriggerExit(Collider& other) override;
  void Update() override;

 private:
  void EndVisit();

  Ref<Collider> _visitor;
};

/// Turns above an entrance, also while the game is paused.
class RotateTextPVPPoint : public Component {
 public:
  Vector3 eulersPerSecond{0, 50, 0};

  void Update() override;
};

/// The same with the name of the map on both faces.
class RotateTextPVP : public RotateTextPVPPoint {
 public:
  Ref<WorldText> nameSceneRight, nameSceneLeft;

  void Start() override;
};

/// The offer. In the city it is a match on that map; elsewhere the city, online for who plays alone and the other way
/// round.
class MapEntranceWindow : public Component {
 public:
  Ref<Label> title;
  Ref<Image> mapTexture;
  Ref<SceneObject> btnPVP, btnPVPOff, btnSendbox, btnSendboxOff, btnAdvanture, btnAdvantureOff;
  Ref<MessageBox> box;

  void SetInfo(const std::string& nameScene);
  void SetPVPButton(bool active);
  void SetSendboxButton(bool active);
  void SetAdvantureButton(bool active);

  void GoToPVP() { Confirm(&MapEntranceWindow::EnterMatch); }
  void GoToSandbox() { Confirm(&MapEntranceWindow::EnterSandbox); }
  void GoToAdvanture() { Confirm(&MapEntranceWindow::EnterAdventure); }

  void Wake() override;
  void OnEnable() override;

 private:
  /// Asks first if a mission would be lost.
  void Confirm(void (MapEntranceWindow::*go)());
  void EnterSandbox();
  void EnterAdventure();
  void EnterMatch();

  std::string desireMap;
};
