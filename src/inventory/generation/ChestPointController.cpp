/*
 * Supports the authoring of chest points in a level. SettingsChestPointController holds a list of
 * points and copies a marker into the scene for each, as a tagged child of its own object.
 * SavePoints goes the other way and rebuilds the list from those children, and ChestPointInfo
 * turns its own object's place and settings into a ChestPoint.
 */
#include "inventory/generation/ChestPointController.h"

#include "engine/core/Destroy.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/picture/renderers/WorldText.h"

DESCRIBE_RECORD(ChestPoint) {
  FIELD(type);
  FIELD(chestPosition);
  FIELD(chestRotation);
  FIELD(minItem);
  FIELD(maxItem);
  FIELD(chestGroup);
  FIELD(allowDuplicates);
}
DESCRIBE(ChestPointController, Component) { FIELD(listChestInfo); }
DESCRIBE(ChestPointInfo, Component) {
  FIELD(type);
  FIELD(chestGroup);
  FIELD(minItem);
  FIELD(maxItem);
  FIELD(allowDuplicates);
  FIELD(text).Required();
}
DESCRIBE(SettingsChestPoint, Component) {
  FIELD(countMinItems);
  FIELD(countMaxItems);
  FIELD(allowDuplicates);
}
DESCRIBE(SettingsChestPointController, Component) {
  FIELD(_listChests);
  FIELD(pressButton);
  OPERATION(ShowPoints);
  OPERATION(SavePoints);
  OPERATION(AddPoint);
}

namespace {
// ShowMarker sets this tag and SavePoints looks for it, so that other children of the tool are
// left alone.
constexpr const char* MarkerTag = "Respawn";
}

void ChestPointInfo::Init(TypeChest typeSchest) {
  type = typeSchest;
  // The name is taken once from chestGroup, so the group has to be set before Init. The text, in
  // contrast, follows later changes through Update.
  object.name = ToText(chestGroup);
}

ChestPoint ChestPointInfo::ToPoint() const {
  // The values are matched by position, so their order must stay that of the members of
  // ChestPoint.
  return {type, object.Position(), object.Rotation(), minItem, maxItem, chestGroup, allowDuplicates};
}

void ChestPointInfo::Update() { text->text = ToText(chestGroup); }

void SettingsChestPointController::ShowPoints() {
  for (const ChestPoint& point : _listChests) ShowMarker(point);
}

void SettingsChestPointController::ShowMarker(const ChestPoint& point) {
  SettingsChestPoint& marker =
      Copy(*Resources::Load<SettingsChestPoint>("ChestSystem/BoxChest"),
           {.parent = &object, .position = point.chestPosition, .rotation = point.chestRotation});
  marker.object.tag = MarkerTag;
  marker.countMinItems = point.minItem;
  marker.countMaxItems = point.maxItem;
  marker.allowDuplicates = point.allowDuplicates;
}

// Nothing calls this yet.
void SettingsChestPointController::SavePoints() {
  // The list is rebuilt from nothing, so only points that stand as markers at this moment remain
  // in it.
  _listChests.clear();
  for (const Ref<SceneObject>& child : object.Children()) {
    if (child->tag != MarkerTag) continue;
    // Relies on each tagged child having a SettingsChestPoint, as the copies from ShowMarker do.
    const SettingsChestPoint& marker = *child->Find<SettingsChestPoint>();
    _listChests.push_back({.chestPosition = child->Position(),
                           .chestRotation = child->Rotation(),
                           .minItem = marker.countMinItems,
                           .maxItem = marker.countMaxItems,
                           .allowDuplicates = marker.allowDuplicates});
    // The marker goes last, because the point above still reads its place and its component.
    DestroyNow(child);
  }
}

void SettingsChestPointController::AddPoint() {
  // The expression makes a copy before the vector grows, so back() is not read from moved storage.
  // The new point lies exactly on the last one until it is moved, and the first of all gets the
  // defaults of ChestPoint.
  _listChests.push_back(_listChests.empty() ? ChestPoint() : _listChests.back());
  if (pressButton) ShowMarker(_listChests.back());
}
