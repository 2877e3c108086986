#pragma once

#include "support/Tour.h"

/// In the lobby, through the window of friends, which stays open for the first.
void BecomeFriends(Player& one, Player& two);
void InviteToParty(Player& leader, const Player& other);
/// In the game whose thread asks; 0 outside of parties.
int PartySize();
/// From the lobby: friends, and in one party, with their windows closed.
void GatherParty(Player& leader, Player& other);
