#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"

class CenterOnChild;
class Label;
class ScrollView;
class Sprite;

/// One kind of feat on the reel, and how often it was done.
class KillStreakImageFromScroll : public Component {
 public:
  Ref<Sprite> spriteKillEvent;
  Ref<Label> nameKill, factorKill;

  /// Unseen until its entrance.
  void SetPicture(const std::string& nameSprite, int factor);
  void AnimationSprite();
};

/// The feats of the match side by side, in the window at its end.
class KillStreakScrollView : public Component {
 public:
  static thread_local Ref<KillStreakScrollView> init;

  Ref<ScrollView> scrollView;
  Ref<CenterOnChild> centerOnChild;
  Ref<SceneObject> arrowLeft, arrowRigth;
  float scrollBack = 0;  // how far it slides at last

  std::vector<Ref<KillStreakImageFromScroll>> listEventKillStreak;

  void CreateKillStreakImage();
  /// One after the other; then the window offers what comes next.
  Routine ShowAllEvents();
  void ScrollRight() { ScrollBy(1); }
  void ScrollLeft() { ScrollBy(-1); }
  void ClearKillStreak();

  void Wake() override { init = this; }
  void OnDisable() override { ClearKillStreak(); }

 private:
  void Sort();
  void ScrollBy(int tiles);
  void CenterOn(int index);

  float _moveScroll = 0;
};
