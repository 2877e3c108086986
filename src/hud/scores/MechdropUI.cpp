/*
 * Place and kills are pushed in from outside through the setters, while the button for the mech is
 * polled: Update asks TitanSpawner for its charge in each frame and turns the answer into a meter
 * and three button states. SpawnTitan handles the press and asks the spawner again by itself. Wake
 * sets the static instance, so callers can reach the component from then on.
 */
#include "hud/scores/MechdropUI.h"

#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/Texture.h"
#include "engine/text/Text.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/settings.h"
#include "hud/Showing.h"
#include "hud/messages/GameplayNotificationController.h"
#include "hud/status/GameTimerUI.h"
#include "match/GameController.h"
#include "vehicles/titans/TitanSpawner.h"

DESCRIBE(MechdropUI, Component) {
  FIELD(gameTimerUI).Required();
  FIELD(myPlace).Required();
  FIELD(kills).Required();
  FIELD(spawnTitanButtonInactive);
  FIELD(spawnTitanButtonEnabled);
  FIELD(spawnTitanButtonDisabled);
  FIELD(spawnTitanButtonBar);
  FIELD(activeTitanTexure1);
  FIELD(activeTitanTexure2);
  FIELD(inactiveTitanTexture);
  FIELD(tutorArrow);
  FIELD(tutorText);
  OPERATION(SpawnTitan);
}

thread_local Ref<MechdropUI> MechdropUI::instance;

void MechdropUI::Wake() { instance = this; }

void MechdropUI::SetMyPlace(int place) { myPlace->text = ToText(place); }

void MechdropUI::SetMyKill(int count) { kills->text = ToText(count); }

// --- The call for a mech ---

void MechdropUI::Update() {
  // Without a meter, or in another mode, the button's objects stay as they were.
  if (!spawnTitanButtonBar || !GameController::IsPlaying(TypeGame::MechdropV2)) return;
  // Comparing the names first loads the textures on a change of mech and not in each frame.
  if (settings::SelectedTitanName() != currentTitanName) SetTitanTextures(settings::SelectedTitanName());
  const TitanSpawner& spawner = TitanSpawner::Instance();
  const bool isFull = spawner.canSpawnTitan(), canCall = spawner.canSpawnTitanHere();
  spawnTitanButtonBar->SetFillAmount(Share(spawner.titanSpawnRecharge(), spawner.maxSpawnRechargeValue));
  // A charge that is not full shows the first. A full one leads to the second where a mech can be
  // called, and to the third where it cannot.
  SetShown(spawnTitanButtonInactive, !isFull);
  SetShown(spawnTitanButtonEnabled, canCall);
  SetShown(spawnTitanButtonDisabled, isFull && !canCall);
}

void MechdropUI::SetTitanTextures(const std::string& titanName) {
  // Returning before the name is stored keeps the old pictures and their name together.
  if (titanName.empty()) return;
  currentTitanName = titanName;
  for (const Ref<Image>& picture : {activeTitanTexure1, activeTitanTexure2, inactiveTitanTexture})
    picture->texture = Resources::Load<Texture>("AtlasGame/AG_" + titanName);
}

void MechdropUI::SpawnTitan() {
  TitanSpawner& spawner = TitanSpawner::Instance();
  // Asked anew at the press, since the room may have gone after Update chose the button.
  if (spawner.HasRoom()) return spawner.SpawnTitan();
  GameplayNotificationController::instance->AddTopNotification(ScriptLocalization::Get("Match/NoRoomForMech"), 0,
                                                               TypeOfNotification::Default, false);
}
