/*
 * Waits for the loss of a district, then shows a text panel and a pointer. OnEnable subscribes to
 * each district, and the first loss builds the hint and drops all these subscriptions. A touch or
 * the timer, whichever comes first, ends it through DisableText, which also switches the component
 * off.
 */
#include "tutorial/hints/ContextTutorLostDistrict.h"

#include <algorithm>

#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/ZAVStorage.h"
#include "hud/Showing.h"
#include "progression/reputation/MapDistrict.h"
#include "tutorial/guided/InGameTutorBlockPanel.h"

DESCRIBE(ContextTutorLostDistrict, Component) {
  FIELD(term);
  FIELD(time);
  FIELD(nameChildForPointer);
  FIELD(pointerLocalPosition);
  FIELD(panelPrefab).Required();
  FIELD(pointerPrefab).Required();
  FIELD(districts);
}

void ContextTutorLostDistrict::OnEnable() {
  if (districts.empty()) districts = object.FindAllBelow<MapDistrict>(Among::All);
  // `init` keeps a second enabling from subscribing twice. It stays false while there are no
  // districts, so the next enabling looks again.
  if (init || districts.empty()) return;  // the tiles may come later
  init = true;
  for (const Ref<MapDistrict>& district : districts)
    district->DistrictLost.Add(this, &ContextTutorLostDistrict::OnDistrictLost);
}

void ContextTutorLostDistrict::OnDistrictLost() {
  if (!panel) panel = CopyBelow(*panelPrefab, object).Find<InGameTutorBlockPanel>();
  panel->EnableBlock(false);
  panel->SetText(ScriptLocalization::Get(term), true);
  // The event does not tell which district it came from, so the first lost one in the list is
  // taken.
  const auto lost = std::ranges::find_if(districts, [](const auto& district) { return district->losted(); });
  if (lost != districts.end()) PointTo(**lost);
  for (const Ref<MapDistrict>& district : districts)
    district->DistrictLost.Remove(this, &ContextTutorLostDistrict::OnDistrictLost);
  Later(this, time, [this] { DisableText(); });
}

void ContextTutorLostDistrict::PointTo(const MapDistrict& district) {
  if (!pointer) pointer = CopyBelow(*pointerPrefab, district.object);
  const Ref<SceneObject> beside = district.object.Child(nameChildForPointer);
  // Pointer and child both hang below the district, so their local positions share one frame: a
  // child at (20, -10, 0) and an offset of (0, 30, 0) give (20, 20, 0). Without the child the
  // offset counts from the district's origin.
  pointer->SetLocalPosition((beside ? beside->LocalPosition() : Vector3()) + pointerLocalPosition);
}

void ContextTutorLostDistrict::Update() {
  const auto hasBegun = [](const Touch& touch) { return touch.phase == TouchPhase::Began; };
  if (std::ranges::any_of(Input::Touches(), hasBegun)) DisableText();
}

void ContextTutorLostDistrict::DisableText() {
  // Touches before a loss end here and leave the stored flag and the component alone.
  if (!panel) return;
  ZAVStorage::Set<bool>("ContextTutorLostDistrict", false);
  // It hangs below the district, so it would not go away with the panel.
  if (pointer) Destroy(*pointer);
  Destroy(panel->object);
  SetEnabled(false);
}
