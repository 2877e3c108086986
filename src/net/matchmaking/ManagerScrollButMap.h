/*
 * Declares a room list whose buttons run parallel to its entries: `listButton[i]` shows
 * `roomList[i]` once UpdateListRooms has run, so a change to the entries needs another call.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/network/Lobby.h"

class Grid;
class Label;

/// One room of a list.
class butScrollRoom : public Component {
 public:
  Ref<Label> labelKolPlayers, labelNameRoom;
  Ref<SceneObject> sprLock, sprUnlock;

  RoomEntry infoRoom;
  // SetInfoRoom reads it but does not fill it; empty shows as unlocked.
  std::string password;

  void SetInfoRoom(const RoomEntry& needRoom);
  void OnClick();
};

/// A list of rooms. Its owner fills `roomList`.
class ManagerScrollButMap : public Component {
 public:
  Ref<butScrollRoom> exampleBut;
  Ref<Grid> gridScript;

  std::vector<RoomEntry> roomList;
  std::vector<Ref<butScrollRoom>> listButton;

  void UpdateListRooms();

 private:
  void SetButtonCount(std::size_t needCount);
};
