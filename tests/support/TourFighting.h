#pragma once

#include "support/Tour.h"

/// From now on the room plays that rule of content/match/Rules.cpp, whatever its master would have drawn.
void PlayRule(Player master, const std::string& rule);
/// The other's character in the game whose thread asks.
class PlayerBehavior& CharacterOf(const Player& other);
/// He keeps his aim on the other and fires, until that one is dead or the time is over. Says which.
bool ShootAt(Player shooter, Player target, double seconds = 15);
/// Until the round's results are shown to him.
void SitOutRound(Tour& tour, Player player);
