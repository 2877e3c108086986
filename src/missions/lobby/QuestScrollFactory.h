#pragma once

#include <vector>

#include "engine/core/Component.h"

class Label;
class Sprite;
class Widget;

/// A mission that is under way.
class butQuestInfo : public Component {
 public:
  Ref<Label> QuestText;
  Ref<Sprite> QuestCompletedBG;
  Ref<SceneObject> CompletedText;
  Ref<Widget> ContainerGrid;  // as high as a row
};

/// Lists the missions that are under way, and whether their present step is done. It looks whenever it is opened.
class QuestScrollFactory : public Component {
 public:
  Ref<SceneObject> ScrollPanel;  // parent of the rows
  Ref<SceneObject> NoJobs, LabelJobs;
  Ref<butQuestInfo> ContainerButtonMission;
  int sizeSmallCompletedBG = 150, sizeLargeCompletedBG = 214;

  void Start() override;
  void OnEnable() override;

 private:
  std::vector<Ref<butQuestInfo>> _questContainer;
};
