/*
 * Turns a team's dock into both a hand-in zone and a display. Contact by the local player's hand
 * raises an event, and SpawnCaughtCritterra then fills the places in order, one creature, lamp and
 * sound at a time. _currentPoint is the next free place and ties the three together until
 * ClearCritterra starts over.
 */
#include "modes/critterra/DocStantion.h"

#include "engine/core/Destroy.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/sound/AudioSource.h"
#include "engine/widgets/map/MapItem.h"
#include "match/deathmatch/TDMManager.h"
#include "modes/critterra/CritterraController.h"

DESCRIBE_RECORD(DocLight) {
  FIELD(onLight);
  FIELD(offLight);
}

DESCRIBE(DocStantion, Component) {
  FIELD(_team);
  FIELD(_points);
  FIELD(_docLight);
  FIELD(colours);
  FIELD(pointerOnDocStantio);
  FIELD(_dropCritterra).Required();
}

thread_local Event<NetTeam> DocStantion::OnStantionCollision;

void DocStantion::Wake() {
  iconMiniMap = object.Add<MapItem>();
  iconMiniMap->SetType("DocStantion");
}

void DocStantion::OnTriggerStay(Collider& other) {
  // The two enums are compared by number, so their values for the teams have to agree.
  const bool isOwn = static_cast<int>(TDMManager::MyTeam()) == static_cast<int>(_team);
  // Raised again for as long as the hand stays, so a listener has to bear repeats.
  if (isOwn && CritterraController::IsMyHand(other)) OnStantionCollision(_team);
}

void DocStantion::SpawnCaughtCritterra(const Ref<SceneObject>& model) {
  if (!model || _currentPoint >= std::ssize(_points)) return;
  SceneObject& place = *_points[_currentPoint];
  SceneObject& creature = Copy(*model, {.parent = &object, .position = place.Position(), .rotation = place.Rotation()});
  // Undoes whatever scale the model brought along.
  creature.SetLocalScale(Vector3::One);
  place.SetActive(true);
  SwitchLight(true, _currentPoint);
  _dropCritterra->Play();
  ++_currentPoint;
  _listCritterrasMini.push_back(creature);
}

void DocStantion::SwitchLight(bool isOn, int index) {
  // There may be fewer lamps than places; the places beyond them simply stay unlit.
  if (index >= std::ssize(_docLight)) return;
  _docLight[index].onLight->SetActive(isOn);
  _docLight[index].offLight->SetActive(!isOn);
}

void DocStantion::ClearCritterra() {
  for (const Ref<SceneObject>& creature : _listCritterrasMini) Destroy(creature);
  _listCritterrasMini.clear();
  for (int i = 0; i < std::ssize(_docLight); ++i) SwitchLight(false, i);
  for (const Ref<SceneObject>& place : _points) place->SetActive(false);
  // Without this the next creature would go on after the places just emptied.
  _currentPoint = 0;
}

void DocStantion::SetColor(const Color& color) {
  if (!colours) return;
  for (const Ref<MeshRenderer>& part : colours->FindAllBelow<MeshRenderer>(Among::All)) part->tint = color;
}
