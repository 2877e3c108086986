#pragma once

#include <functional>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"
#include "engine/maths/Vector.h"

class Grid;
class Image;
class Label;
class Sprite;
class Widget;
struct LevelsInfo;
struct ReputationMapInfo;

/// A district to go on with: its picture, its name and the player's reputation there.
class EndPvpMapBtn : public Component {
 public:
  Ref<Widget> topWidget;  // all of it
  Ref<Image> texture;
  Ref<Label> name;
  Ref<Sprite> reputationBar, reputationCapturedBar, reputationCapturedEliteBar;

  void SetMap(const LevelsInfo& info, const ReputationMapInfo& reputationInfo, bool needSkipreputationBar = false);
  /// The same without filling the bar, and fainter where the district is not captured.
  Sprite& ChooseProgressBar(const LevelsInfo& info, const ReputationMapInfo& reputationInfo);
  /// Only covers the HUD.
  void LoadLevel();

  void OnClick() { LoadLevel(); }
  void OnEnable() override;

 private:
  void ShowLevel(const LevelsInfo& info);
  Sprite& ShowBar(bool isCaptured, bool isElite);
};

/// Offers the districts that need the player most, and always one that is newly open to him.
class EndPVPMapSelect : public Component {
 public:
  int elementCount = 3;
  float lowPercent = 0.3f;   // of a captured district that is about to be lost
  float highPercent = 0.7f;  // of an open one that is about to be won
  Ref<EndPvpMapBtn> souceBtn;
  Ref<Grid> gridScript;

  /// Nothing names the districts in this release, so that the row is empty.
  void Show();
  void Show(std::vector<ReputationMapInfo> districts);
  std::vector<ReputationMapInfo> Choose(std::vector<ReputationMapInfo> candidates) const;

 private:
  bool IsLow(const ReputationMapInfo& district) const;
  void SetButtonCount(std::size_t count);

  std::vector<Ref<EndPvpMapBtn>> _selectMapBtn;
};

/// The player's reputation in a district as a bar, to which more can be counted.
class EndPVPReputationProgress : public Component {
 public:
  Ref<Sprite> progresBar;
  Ref<Label> progreslabel;

  void Init(int myRespect, int maxReputationFromThisMap);
  /// Begins two seconds later.
  void AddFillAmount(int addReputation, std::function<void()> onComplete);

 private:
  Routine AddFillScale(int addReputation, std::function<void()> onComplete);
  void ShowRespect(int respect);

  Vector3 _scale;  // of the bar at rest
  int _myRespect = 0, _maxReputationFromThisMap = 0;
};
