/*
 * Builds a card for each online level and keeps the cards in order of popularity. Start copies the
 * example card once per level; SortMaps then renames the cards so that the grid, which sorts by
 * name, puts them in place. It runs again whenever the choice is enabled, since popularity
 * changes. The current mission decides which arrow is lit, on one card or on the random choice.
 */
#include "net/matchmaking/ManagerSelectMap.h"

#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/text/Text.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/layout/Grid.h"
#include "foundation/CityScene.h"
#include "foundation/TypeGame.h"
#include "foundation/languages/ScriptLocalization.h"
#include "missions/story/ManagerMissions.h"
#include "missions/story/MissionBase.h"

DESCRIBE(MapInfo, Component) {
  FIELD(levelPreview).Required();
  FIELD(lbNameMap);
  FIELD(selectMap).Required();
  FIELD(arrow);
  FIELD(labelPopularity);
  FIELD(fewSprite);
  FIELD(manySprite);
  FIELD(plentySprite);
  FIELD(lotsSprite);
}

DESCRIBE(ManagerSelectMap, Component) {
  FIELD(ExampleButton).Required();
  FIELD(randomArrow);
  FIELD(LoadLevel);
}

// --- A card ---

void MapInfo::OnEnable() {
  ShowName();
  const Ref<MissionBase>& mission = ManagerMissions::currMission;
  if (arrow) arrow->SetActive(mission && !mission->offlineMission && mission->nameScene == curLevel.nameScene);
}

void MapInfo::ShowName() {
  if (lbNameMap) lbNameMap->text = curLevel.ShownName();
}

void MapInfo::SetPopularityInfo() {
  if (!labelPopularity) return;
  labelPopularity->object.SetActive(true);
  labelPopularity->text = ScriptLocalization::Get(Join("PVP_map_info/lb_Popularity_", popularity));
  fewSprite->SetActive(popularity == MapPopularity::Few);
  manySprite->SetActive(popularity == MapPopularity::Many);
  plentySprite->SetActive(popularity == MapPopularity::Plenty);
  lotsSprite->SetActive(popularity == MapPopularity::Lots);
}

void MapInfo::SetSelectionMap(bool val) { selectMap->SetActive(val); }

// --- The choice ---

void ManagerSelectMap::Start() {
  if (!ManagerPVPLevels::instance) return;
  for (const LevelsInfo& level : ManagerPVPLevels::instance->levels) {
    // Levels of the normal type get no card.
    if (level.modeGame == TypeGame::normal) continue;
    MapInfo& card = Copy(*ExampleButton, {.parent = &object});
    card.curLevel = level;
    card.levelPreview->texture = level.Preview();
    // The level is filled in after the copy, so the name has to be written here.
    card.ShowName();
    arrMapInfo.emplace_back(card);
  }
  SortMaps();
}

void ManagerSelectMap::OnEnable() {
  SortMaps();
  if (!randomArrow) return;
  const Ref<MissionBase> mission = ManagerMissions::currMission;
  // An online mission without a scene name may be played on any map.
  const bool isForAnyMap = mission && !mission->offlineMission && mission->nameScene.empty();
  randomArrow->SetActive(isForAnyMap);
  if (isForAnyMap) ManagerMissions::currMission = nullptr;
}

void ManagerSelectMap::SortMaps() {
  // OnEnable may come before Start has made cards. Cards also prove that the levels' instance was
  // there, which the next line uses.
  if (arrMapInfo.empty()) return;
  ManagerPVPLevels::instance->InitRoomList();
  for (const Ref<MapInfo>& card : arrMapInfo) {
    const LevelsInfo& level = card->curLevel;
    card->popularity = ManagerPVPLevels::instance->CheckMapPopularity(level);
    // A lower rank sorts first. A popularity of value 3 gives 4 - 3 = 1, and with place 2 the name
    // starts with "12_". The city counts as 0 and gets rank 4, whatever its popularity.
    const int rank = 4 - (level.nameScene == cityScene ? 0 : static_cast<int>(card->popularity));
    card->object.name = Join(rank, level.placeInScroll, "_", level.nameLevel);
    card->SetPopularityInfo();
  }
  object.Find<Grid>()->LayOut();
}

void ManagerSelectMap::SelectMap(const MapInfo& needMap) {
  // Once the choice stands, the frame stays where it is.
  if (LoadLevel) return;
  for (const Ref<MapInfo>& card : arrMapInfo) card->SetSelectionMap(card.Get() == &needMap);
}
