/*
 * Shows a vector of room entries as buttons on a grid, one button for each entry. UpdateListRooms
 * first brings the number of buttons in line with the number of rooms, then writes each entry into
 * the button of the same index, and lays out the grid last. A click logs an event and hands the
 * button's password to the session.
 */
#include "net/matchmaking/ManagerScrollButMap.h"

#include "engine/core/Destroy.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/text/Text.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/layout/Grid.h"
#include "foundation/languages/FilterBadWorld.h"
#include "net/connection/NetworkSession.h"
#include "store/analytics/AnalyticsWrapper.h"

DESCRIBE(butScrollRoom, Component) {
  FIELD(labelKolPlayers);
  FIELD(labelNameRoom);
  FIELD(sprLock).Required();
  FIELD(sprUnlock).Required();
  OPERATION(OnClick);
}

DESCRIBE(ManagerScrollButMap, Component) {
  FIELD(exampleBut).Required();
  FIELD(gridScript).Required();
}

void butScrollRoom::SetInfoRoom(const RoomEntry& needRoom) {
  infoRoom = needRoom;
  const std::string& name = needRoom.name;
  // A GUID in text form, 8-4-4-4-12: 36 characters, the first dash at index 8 and the last at 23.
  // Such a name tells a player nothing.
  const bool isGenerated = name.size() == 36 && name.find('-') == 8 && name.rfind('-') == 23;
  if (labelKolPlayers) labelKolPlayers->text = Join(needRoom.playerCount, "/", needRoom.maxPlayers);
  if (labelNameRoom) {
    labelNameRoom->hasMarkup = false;
    labelNameRoom->text = isGenerated ? "Random Server" : FilterBadWorld::FilterString(name);
  }
  // The lock follows the button's own `password`, not the entry, so a password has to be set
  // before this call to show.
  sprLock->SetActive(!password.empty());
  sprUnlock->SetActive(password.empty());
}

void butScrollRoom::OnClick() {
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_LAUNCH_ROOM);
  // With an empty password the session keeps the one it had.
  if (!password.empty()) NetworkSession::roomPassword = password;
}

void ManagerScrollButMap::UpdateListRooms() {
  SetButtonCount(roomList.size());
  for (std::size_t i = 0; i < roomList.size(); ++i) listButton[i]->SetInfoRoom(roomList[i]);
  gridScript->LayOut();
}

void ManagerScrollButMap::SetButtonCount(std::size_t needCount) {
  while (listButton.size() < needCount) listButton.emplace_back(Copy(*exampleBut, {.parent = &gridScript->object}));
  for (; listButton.size() > needCount; listButton.pop_back()) Destroy(listButton.back()->object);
}
