#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"
#include "missions/marathon/MarathonController.h"

class Grid;
class Image;
class Label;
class ScrollView;
class Texture;

/// A day of the marathon, with its award.
class ButAwardMarathon : public Component {
 public:
  Ref<Label> lbDay, lbNameCount;
  Ref<Image> txAward;
  Color superDayTextColor, dayTextColor, curentDayTextColor;
  Ref<SceneObject> prevDay, prevSuperDay, curDay, nextDay, nextSuperDay;  // one of them lies behind it

  /// Those that are shown as super days tell about themselves when they are tapped.
  void SetInfo(const DayMarathon& day, bool typeSuperDay);
  void OnClick();

 private:
  Ref<SceneObject> MarkFor(int daysAhead) const;

  DayMarathon _curDayMarathon;
  bool _typeSDay = false;
};

/// A strip of days.
class ScrollDaysMarathon : public Component {
 public:
  Ref<ScrollView> view;
  Ref<Grid> gridScript;
  Ref<ButAwardMarathon> exampleBut;

  void UpdateList(bool isSuperDay);
  /// The day after the one that came last comes into the middle, or as near as the ends allow.
  void CenterOnCurrentDay();
  /// From 1; none beyond the last.
  Ref<ButAwardMarathon> GetButAward(int day) const;

 private:
  void SetButtonCount(std::size_t count);

  std::vector<Ref<ButAwardMarathon>> _listButton;
};

/// Shows the award of the day, which he has by then, among all days and the super days.
class MarathonWindow : public Component {
 public:
  /// None outside of the lobby.
  static thread_local Ref<MarathonWindow> instance;

  Ref<SceneObject> windowAward, windowInfo;
  Ref<Texture> txCoins, txCash;
  Ref<ScrollDaysMarathon> scrollAllDays, scrollSuperDays;
  Ref<ButAwardMarathon> curAward;
  Ref<Label> lbNameAward, lbInfoAward;
  Ref<Image> txAward;

  void ShowWindow();
  void ShowInfoAward(const DayMarathon& day);
  void CloseInfo();
  void CloseWindow();

  static std::string GetInfoFor(const std::string& id);
  static std::string GetNameFor(const std::string& id);
  Ref<Texture> GetTextureFor(const std::string& id) const;

  void Wake() override;
};
