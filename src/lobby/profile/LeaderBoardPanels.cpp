/*
 * Opens the leaderboard screen and fills its rows and the player's own place. The button loads the
 * screen on the first click, keeps the copy and only shows it again later. Each Init copies one
 * LeaderInfo into labels. The player's own row also listens to its widget's visibility, and so
 * decides whether his place is shown beside the list.
 */
#include "lobby/profile/LeaderBoardPanels.h"

#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/layout/CenterOnChild.h"
#include "engine/widgets/layout/ScrollView.h"
#include "foundation/languages/ScriptLocalization.h"
#include "lobby/controllerMenu.h"
#include "lobby/scene/LoadingPanel.h"

DESCRIBE(ButShowLeadersManager, Component) { OPERATION(OnClick); }

DESCRIBE(SelectableButtonPanelLeaderBoard, SelectableButton) { FIELD(scrollPanel).Required(); }

DESCRIBE(PlayerInLeaderBoardPanel, Component) {
  FIELD(oddBackground).Required();
  FIELD(evenBackground).Required();
  FIELD(myBackground).Required();
  FIELD(placeLabel).Required();
  FIELD(loginLabel).Required();
  FIELD(leagueLabel).Required();
  FIELD(starsLabel).Required();
  // Optional: a row without it registers no visibility handler in Init.
  FIELD(myPlace);
  FIELD(_locKeyLeague).Term();
}

DESCRIBE(MyPlayerInLeaderBoardPanel, Component) {
  FIELD(placeLabel).Required();
  FIELD(loginLabel).Required();
  FIELD(leagueLabel).Required();
  FIELD(starsLabel).Required();
  FIELD(PlaceInGrid);
  FIELD(CenterOnChaild);
  FIELD(Scroll);
  OPERATION(OnClick);
}

DESCRIBE(PlayerInLeaderBoard, Component) {
  FIELD(placeLabel).Required();
  FIELD(loginLabel).Required();
  FIELD(pointLabel).Required();
  FIELD(myBackgroud).Required();
  FIELD(backgroud).Required();
  FIELD(splitter);
}

namespace {

/// Others have chosen it, so it may not colour anything.
void ShowName(Label& label, const std::string& name) {
  label.hasMarkup = false;
  label.text = name;
}

}  // namespace

// --- The screen ---

void ButShowLeadersManager::OnClick() {
  // Clicks during the load are ignored. Otherwise two routines could both find no screen yet and
  // each make a copy.
  if (!_opening.IsRunning()) _opening = StartRoutine(Open());
}

Routine ButShowLeadersManager::Open() {
  if (!_panelLeaderBoard) {
    LoadingPanel::instance->ShowLoadingPanel(true);
    const auto load = Resources::LoadLater("Prefabs/Lobby/PanelLeaderBoard");
    co_await load;
    LoadingPanel::instance->ShowLoadingPanel(false);
    const auto screen = load->Get<SceneObject>();
    // The loading panel is already hidden here, so a failed load does not leave it standing.
    // Nothing is kept either, so the next click tries again.
    if (!screen) co_return;
    _panelLeaderBoard = Copy(*screen, {.parent = controllerMenu::thisScript->parentLobbyUI.Get()});
    _panelLeaderBoard->SetLocalScale(Vector3::One);
  }
  _panelLeaderBoard->SetActive(true);
}

void SelectableButtonPanelLeaderBoard::Select(bool select, bool byUser) {
  scrollPanel->SetActive(select);
  SelectableButton::Select(select, byUser);
}

// --- A row ---

void PlayerInLeaderBoardPanel::Init(const LeaderInfo& info) {
  // The player's own row gets myBackground whatever its place. Of the others, places 1 and 3 get
  // oddBackground, 2 and 4 evenBackground. The chosen one is only switched on, so all three must
  // be hidden beforehand.
  placeLabel->text = ToText(info.place);
  ShowName(*loginLabel, info.nickName);
  leagueLabel->text = ScriptLocalization::Get(_locKeyLeague);
  starsLabel->text = ToText(info.stars);
  (info.me ? myBackground : info.place % 2 == 1 ? oddBackground : evenBackground)->SetActive(true);
  if (!myPlace || !info.me) return;
  const auto row = object.Find<Widget>();
  // Removing first keeps a repeated Init from adding the handler twice.
  row->onVisible.Remove(this, &PlayerInLeaderBoardPanel::ShowHideMyPlace);
  row->onVisible.Add(this, &PlayerInLeaderBoardPanel::ShowHideMyPlace);
}

void PlayerInLeaderBoardPanel::HideLeagueLabel() { leagueLabel->object.SetActive(false); }

void PlayerInLeaderBoardPanel::OnEnable() {
  if (!_locKeyLeague.empty()) leagueLabel->text = ScriptLocalization::Get(_locKeyLeague);  // in today's language
}

void PlayerInLeaderBoardPanel::ShowHideMyPlace(bool isRowVisible) {
  // Below zero, a row leaving the view shows myPlace and one coming back hides it. At zero or
  // above the call changes nothing.
  if (object.Position().y < 0) myPlace->SetActive(!isRowVisible);
}

// --- The player's own place ---

void MyPlayerInLeaderBoardPanel::Init(const LeaderInfo& info) {
  placeLabel->text = ToText(info.place);
  ShowName(*loginLabel, info.nickName);
  starsLabel->text = ToText(info.stars);
}

void MyPlayerInLeaderBoardPanel::HideLeagueLabel() { leagueLabel->object.SetActive(false); }

void MyPlayerInLeaderBoardPanel::OnClick() {
  CenterOnChaild->Recenter();
  CenterOnChaild->CenterOn(*PlaceInGrid);
}

// --- The plainer row ---

void PlayerInLeaderBoard::Init(const LeaderInfo& info) {
  placeLabel->text = ToText(info.place);
  // A name of 14 letters shows only its first 10.
  ShowName(*loginLabel, Cut(info.nickName, 0, LENGTH_SUB_NAME));
  pointLabel->text = ToText(info.stars);
  (info.me ? myBackgroud : backgroud)->SetActive(true);
}

void PlayerInLeaderBoard::TurnOnSplitter() {
  // The splitter is the one field here that is not required, so a row may lack it.
  if (splitter) splitter->SetActive(true);
}
