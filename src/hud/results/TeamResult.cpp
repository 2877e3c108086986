/*
 * Switches the end-of-round panels of several modes and fills in their numbers. The two team
 * windows turn a result into one banner through a shared helper, the deathmatch window writes the
 * place itself and hands the points to its reward calculator, and the fine panel turns itself off
 * again after a delay.
 */
#include "hud/results/TeamResult.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/text/Text.h"
#include "engine/widgets/Label.h"
#include "progression/rewards/RewardUI.h"

DESCRIBE(TeamResult, Component) {}

DESCRIBE(TDMResultWindow, TeamResult) {
  FIELD(_winnerPanel).Required();
  FIELD(_losePanel).Required();
  FIELD(_drawPanel).Required();
}

DESCRIBE(ZombieResultWindow, TeamResult) {
  FIELD(_zombieWin).Required();
  FIELD(_humanWin).Required();
  FIELD(_drawWin).Required();
}

DESCRIBE(DeathMatchEndWindow, Component) {
  FIELD(_placeInAlivePlayer).Required();
  FIELD(_calculate).Required();
}

DESCRIBE(showResaultStars, Component) { FIELD(arrStars); }

DESCRIBE(GetawayResultsUI, Component) {
  FIELD(fineCount).Required();
  OPERATION(Hide);
  OPERATION(OnClick);
}

namespace {

// None returns before a panel is touched, so what was showing stays.
void ShowBannerFor(TDMResult result, SceneObject& won, SceneObject& lost, SceneObject& drawn) {
  if (result == TDMResult::None) return;
  won.SetActive(result == TDMResult::Winner);
  lost.SetActive(result == TDMResult::Loser);
  drawn.SetActive(result == TDMResult::Draw);
}

}  // namespace

void TDMResultWindow::ShowResult(TDMResult result) { ShowBannerFor(result, *_winnerPanel, *_losePanel, *_drawPanel); }

void ZombieResultWindow::ShowResult(TDMResult result) { ShowBannerFor(result, *_zombieWin, *_humanWin, *_drawWin); }

void DeathMatchEndWindow::InitDeathMatchReward(int rank, int startCountPlayers, int rankPoints, int, int killsPoints,
                                               int hitPoints, int expReward) {
  object.SetActive(true);
  _placeInAlivePlayer->text = Join("#", rank, "/", startCountPlayers);
  _calculate->InitResult(rankPoints, killsPoints, hitPoints, expReward);
}

void showResaultStars::updateShowKolStars(int kol) {
  showKolStars = kol;
  // With three stars and a kol of 2, indexes 0 and 1 go on and 2 goes off; 0 or less turns all
  // off.
  for (int i = 0; i < std::ssize(arrStars); ++i) arrStars[i]->SetActive(i < kol);
}

void GetawayResultsUI::Show(int fine) {
  object.SetActive(true);
  fineCount->text = ToText(fine);
  // Hide is called by its name, so the string has to match the operation described above.
  CallLater("Hide", 2);
}

void GetawayResultsUI::Hide() { object.SetActive(false); }
