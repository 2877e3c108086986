/*
 * Fills the card each time it is enabled, so the text is as fresh as the pause. A running mission
 * comes first; without one, offline mode shows the hidden coins if their manager exists. With
 * neither, the card is switched off and its labels keep their old text.
 */
#include "missions/hud/MissionInPause.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/settings.h"
#include "missions/story/ManagerMissions.h"
#include "missions/story/MissionBase.h"
#include "progression/rewards/HidenPakageManager.h"

DESCRIBE(MissionInPause, Component) {
  FIELD(card).Required();
  FIELD(title).Required();
  FIELD(task).Required();
}

void MissionInPause::OnEnable() {
  const Ref<MissionBase> mission = ManagerMissions::currMission;
  const Ref<HidenPakageManager> coins = settings::offlineMode() ? HidenPakageManager::instance : nullptr;
  card->SetActive(mission || coins);
  if (mission) {
    title->text = mission->title;
    task->text = mission->StepMessage();
  } else if (coins) {
    title->text = ScriptLocalization::Get("Missions/HiddenCoins");
    // The number collected goes in first, the level's total second.
    task->text = Fill(ScriptLocalization::GetGameCommonLocalizationFormat("lb_CoinCollected"),
                      {ToText(coins->levelCoinsCollected), ToText(coins->levelCoinsCount)});
  }
}
