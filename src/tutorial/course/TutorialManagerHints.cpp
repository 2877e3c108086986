/*
 * Finds controls and hints by id or name, and picks places in the scene. A hint object can sit on
 * only one control at a time, so PlayAnimButton stops the running ones before it starts another,
 * and ReturnToList parks them under parentForAnimation. Entries of listTutButton may be empty and
 * are tested in each loop.
 */
#include <algorithm>
#include <cmath>
#include <utility>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Content.h"
#include "npc/mobs/SectorMobManager.h"
#include "tutorial/course/TutorialBase.h"
#include "tutorial/course/TutorialManagerOld.h"

Ref<TutorialButton> TutorialManagerOld::GetTutorialButtonById(TutorialButtonId id) const {
  const auto found =
      std::ranges::find_if(listTutButton, [id](const auto& control) { return control && control->id == id; });
  return found == listTutButton.end() ? nullptr : *found;
}

void TutorialManagerOld::SetActiveButtonId(TutorialButtonId id, bool isActive) {
  // Reaches all controls with the id, while GetTutorialButtonById gives only the first.
  for (const Ref<TutorialButton>& control : listTutButton)
    if (control && control->id == id) control->SetActive(isActive);
}

void TutorialManagerOld::PlayAnimButton(TutorialButtonId id, const Ref<SceneObject>& needAnim) {
  StopAnimAllButton();
  if (const Ref<TutorialButton> control = GetTutorialButtonById(id)) control->StartAnimation(needAnim);
}

void TutorialManagerOld::StopAnimAllButton() {
  for (const Ref<TutorialButton>& control : listTutButton)
    if (control && control->isPlayAnim) control->StopAnimation();
}

void TutorialManagerOld::ShowButtonForTut(const TutorialBase& step) {
  for (const Ref<TutorialButton>& control : listTutButton) {
    if (!control) continue;
    const bool isNamed = std::ranges::count(step.arrActiveButton, control->id) > 0;
    if (isNamed || control->id != TutorialButtonId::shoot) control->SetActive(isNamed);
  }
}

Ref<SceneObject> TutorialManagerOld::GetAnimation(std::string_view name) const {
  const auto found = std::ranges::find(listAnimation, name, [](const auto& hint) { return hint->name; });
  return found == listAnimation.end() ? nullptr : *found;
}

void TutorialManagerOld::ReturnToList(SceneObject& animation) {
  animation.SetActive(false);
  animation.SetParent(parentForAnimation.Get());
}

Ref<SceneObject> TutorialManagerOld::AddUkazatelOn(const Ref<SceneObject>& object) {
  if (!object) return nullptr;
  SceneObject& marker = Copy(*ukazatel, {.parent = object.Get()});
  marker.SetLocalPosition({});
  marker.SetLocalRotation({});
  marker.SetActive(true);
  return marker;
}

Vector3 TutorialManagerOld::GetPoint() const {
  // Only z decides, and false sorts before true. At z 10 with places at 4, 9 and 12 the ranks are
  // (false, 6), (false, 1) and (true, 2), so 9 is chosen; 12 would win only with nothing behind
  // him. Without places his own position is returned.
  const Vector3 here = PlayerBehavior::MyPlayer()->object.Position();
  // What lies behind him comes first, and of each side the nearest.
  const auto rank = [&](Vector3 place) { return std::pair(place.z >= here.z, std::abs(place.z - here.z)); };
  const std::vector<Vector3>& places = sectorMob->sectorPoints;
  return places.empty() ? here : *std::ranges::min_element(places, {}, rank);
}
