/*
 * Two views of what ConnectPartyController knows. PartyInterfaceUI draws the members into places
 * of a grid, and InPartyNotLeaderUI switches controls and notices by what the party allows the
 * player. Both subscribe in Wake to changes of the party and of the language, then draw once
 * themselves.
 */
#include "social/party/PartyInterface.h"

#include <algorithm>

#include "backend/ZAVServer.h"
#include "engine/core/content/Describe.h"
#include "engine/localisation/Localisation.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/layout/Grid.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/Showing.h"
#include "social/friends/FriendsController.h"

DESCRIBE(PartyPlayerInfo, Component) {
  FIELD(_iconPlayer);
  FIELD(_nickPlayer).Required();
  FIELD(_iconLeader).Required();
}
DESCRIBE(PartyInterfaceUI, Component) {
  FIELD(_grid).Required();
  FIELD(_example).Required();
  FIELD(_buttonLeaveParty).Required();
  OPERATION(LeaveParty);
}
DESCRIBE(InPartyNotLeaderUI, Component) {
  FIELD(objectsToDisable);
  FIELD(objectsToEnable);
  FIELD(whatLeaderDoes).Required();
  FIELD(buttonFollow).Required();
  OPERATION(FollowLeader);
}

// --- Members ---

void PartyPlayerInfo::Init(const PlayerInfo& player, bool isPartyLeader) {
  playerInfo = player;
  _iconLeader->SetActive(isPartyLeader);
  _nickPlayer->text = player.name.empty() ? ScriptLocalization::Get("Friends/none") : player.name;
}

void PartyInterfaceUI::Wake() {
  ConnectPartyController::UpdateInterface.Add(this, &PartyInterfaceUI::UpdatePlayerInfo);
  // The text for a nameless place is copied into its label, so another language means drawing the
  // rows again.
  Localisation::OnChange().Add(this, &PartyInterfaceUI::ShowParty);
  ShowParty();
}

void PartyInterfaceUI::ShowParty() { UpdatePlayerInfo(ConnectPartyController::Instance().listGroupPlayer); }

void PartyInterfaceUI::UpdatePlayerInfo(const std::vector<PlayerInfo>& members) {
  const ConnectPartyController& party = ConnectPartyController::Instance();
  std::vector<PlayerInfo> places = party.UpdateListToMaxPlayer(members);
  const auto me = std::ranges::find(places, ZAVServer::idPlayer, &PlayerInfo::playerId);
  // Moves the player to the front and keeps the order of the rest: A, B, me, C becomes me, A, B,
  // C. The leader may then stand anywhere, so his icon goes by id and not by place.
  if (me != places.end()) std::rotate(places.begin(), me, me + 1);
  while (_listPlayersParty.size() < places.size()) _listPlayersParty.emplace_back(CopyBelow(*_example, _grid->object));
  // Rows are added but not removed here: those beyond the places are hidden until the list grows
  // again.
  for (std::size_t i = 0; i < _listPlayersParty.size(); ++i) {
    _listPlayersParty[i]->object.SetActive(i < places.size());
    // InParty is asked before front(), which must not be called on an empty list.
    if (i < places.size())
      _listPlayersParty[i]->Init(places[i], party.InParty() && places[i].playerId == party.listGroupPlayerId.front());
  }
  _grid->SetEnabled(true);
  _buttonLeaveParty->SetActive(!members.empty());
}

void PartyInterfaceUI::LeaveParty() { ConnectPartyController::Instance().SendServerLeaveParty(); }

// --- Those who follow ---

void InPartyNotLeaderUI::Wake() {
  ConnectPartyController::PartyStatusChanged.Add(this, &InPartyNotLeaderUI::UpdateParty);
  FriendsController::OnIdsListsUpdated.Add(this, &InPartyNotLeaderUI::UpdateParty);  // with what friends do now
  Localisation::OnChange().Add(this, &InPartyNotLeaderUI::UpdateParty);
  UpdateParty();
}

void InPartyNotLeaderUI::UpdateParty() {
  const ConnectPartyController& party = ConnectPartyController::Instance();
  // Set both ways on each call, so the controls come back once the player may choose again. The
  // notices go by GroupLeader instead, so the two need not change together.
  for (const Ref<Component>& control : objectsToDisable) control->SetEnabled(party.MayChooseMatch());
  for (const Ref<SceneObject>& notice : objectsToEnable) notice->SetActive(!party.GroupLeader());
  whatLeaderDoes->text = ScriptLocalization::Get(party.WhatLeaderDoes());
  buttonFollow->SetActive(party.MayFollowAgain());
}
