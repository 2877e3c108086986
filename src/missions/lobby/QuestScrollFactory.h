#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"

class Label;
class Sprite;
class Widget;

/// A mission that somebody waits for, or that is done for today.
class butQuestInfo : public Component {
 public:
  Ref<Label> QuestText;
  Ref<Sprite> QuestCompletedBG;
  Ref<SceneObject> CompletedText, OpenText;
  Ref<Widget> ContainerGrid;  // as high as a row
};

/// Lists the missions that are under way, and then those that are done and come back tomorrow. It looks whenever it is
/// opened.
class QuestScrollFactory : public Component {
 public:
  Ref<SceneObject> ScrollPanel;  // parent of the rows
  Ref<SceneObject> NoJobs, LabelJobs;
  Ref<butQuestInfo> ContainerButtonMission;
  int sizeSmallCompletedBG = 150, sizeLargeCompletedBG = 214;

  void Start() override;
  void OnEnable() override;

 private:
  void AddRow(const std::string& title, bool isComplete);

  std::vector<Ref<butQuestInfo>> _questContainer;
};
