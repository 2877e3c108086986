#pragma once

#include "engine/core/Routine.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector.h"
#include "hud/windows/BaseWindow.h"

class EndPVPMapSelect;
class EndPVPReputationProgress;
class KillStreakImageFromScroll;
class Label;
class Sprite;
class Widget;
struct ReputationMapInfo;

/// Closes a match with a show: slow motion and a caption, then a board whose figures count up, the feats, and the maps
/// to go on with. It pays nothing itself. Rounds end in GameInfoWindow; this one is shown in the gallery only.
class EndPVPWindow : public BaseWindow {
 public:
  static thread_local Ref<EndPVPWindow> instance;

  // --- The caption ---
  Ref<SceneObject> panelOverMatch, panelWin, panelNoWin;
  Ref<Sprite> blackBackGround;
  Ref<Label> labelMatchOverUWin, labelMatchIsOver;  // each with an animator

  // --- The board ---
  Ref<SceneObject> anchorLeft, anchorCenter, anchorRight;  // widgets
  Ref<Widget> headerFirst, headerSecond, headerThird, headerNormal;
  Ref<Widget> panelTable, panelAvarege, panelScrollView, panelKillCount, panelRespectWindow;
  Ref<Label> labelWinCash, labelKillPVP, labelWinExp;
  Ref<EndPVPReputationProgress> respectBar;
  Ref<KillStreakImageFromScroll> killStreakGO;  // an example
  Ref<EndPVPMapSelect> endPVPMapSelect;
  int average = 0;  // what the kills count up to
  Vector3 scaleText{2, 2, 2};
  float timerForScaleText = 0.5f;

  /// Ends the match for the local player, once.
  void SlowMotion(bool hasWon);
  void ShowMainPVPMenu(const ReputationMapInfo& info, float firstRep);
  void ShowStartAndMenu();
  /// Alone in the lead, with points, and not alone in the match.
  static bool IsFirstPlace();

  // --- Its buttons ---
  void exitToMenu();
  void RestartLevel();
  void GetReward();

  void Wake() override { instance = this; }
  void OnPreShow(const Value&) override;
  void OnShow(const Value&) override { ShowAnchors(true); }
  void OnHide() override { ShowAnchors(false); }

 private:
  void ShowAnchors(bool isShown);
  Routine PlayCaption(Ref<Label> caption);
  Widget& ChooseHeader();
  Routine PlayBoard(Ref<Widget> header);
  void ScaleLabel(Label& label, const Color& color) const;
  static void CountUp(Label& label, int target, bool turnsWhite);
};
