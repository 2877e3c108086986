/*
 * Shows a row for each party member with his name, place, colour, health and speech.
 * PartyHUDController::Init rebuilds the rows from the list that PartyManager::InitParty hands
 * over, and each row then refreshes itself in Update. A row keeps the backend id besides the
 * character, so it can find him again.
 */
#include "social/party/PartyHUD.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/outside/VoiceService.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/layout/Grid.h"
#include "hud/Showing.h"
#include "social/party/PartyManager.h"

DESCRIBE(PartyHUDUnit, Component) {
  FIELD(nickNameLable).Required();
  FIELD(partyNumber).Required();
  FIELD(healthBarFill).Required();
  FIELD(playerColorIcon).Required();
  FIELD(speakerIcon).Required();
}
DESCRIBE(PartyHUDController, Component) {
  FIELD(example).Required();
  FIELD(grid).Required();
}

thread_local Ref<PartyHUDController> PartyHUDController::instance;

void PartyHUDController::Init(const std::vector<Ref<PlayerBehavior>>& members) {
  // The exchange empties _units first, so its size after each emplace_back is the place: the first
  // member gets 1.
  for (const Ref<PartyHUDUnit>& unit : std::exchange(_units, {})) Destroy(unit->object);
  for (const Ref<PlayerBehavior>& member : members) {
    PartyHUDUnit& unit = CopyBelow(*example, grid->object);
    _units.emplace_back(unit);
    unit.Init(*member, static_cast<int>(_units.size()));
  }
  grid->SetEnabled(true);
}

void PartyHUDUnit::Init(PlayerBehavior& player, int place) {
  observedPlayer = player;
  observedplayerServerId = player.props->playerId;
  playerColorIcon->color = player.partyColor;
  nickNameLable->text = player.props->nickname;
  partyNumber->text = ToText(place);
}

void PartyHUDUnit::Update() {
  // The lookup also attaches the character it finds to the member's entry, which gives him the
  // party colour.
  if (!observedPlayer && PartyManager::instance)
    observedPlayer = PartyManager::instance->GetPlayerBehaviorByServerId(observedplayerServerId);
  const PlayerBehavior* player = observedPlayer.Get();
  healthBarFill->SetFillAmount(
      player ? Share(static_cast<float>(player->health()), static_cast<float>(player->maxHealth())) : 0);
  speakerIcon->object.SetActive(player && VoiceService::speaking.contains(player->ownerId()));
}
