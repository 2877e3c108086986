#pragma once

#include <map>
#include <string>

/// What a player finds in his match, by topic, in words that can be compared with another player's. Each function asks
/// the game whose thread calls it.
using Impressions = std::map<std::string, std::string>;

/// His character, his hands, his view and what he hears.
Impressions OwnState();
/// Which widgets he sees, and which of them he can touch.
Impressions ShownOnScreen();
/// What all should agree on: the players, vehicles and chests, and the rules of the round.
Impressions KnownOfTheMatch();
/// How the character of that name looks to this game.
Impressions SeenOf(const std::string& name);
