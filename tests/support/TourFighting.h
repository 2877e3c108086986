#pragma once

#include "support/Tour.h"

class EnemyBehavior;
class PlayerBehavior;

/// From now on the room plays that rule of content/match/Rules.cpp, whatever its master would have drawn.
void PlayRule(Player master, const std::string& rule);
/// In the game whose thread asks.
PlayerBehavior& CharacterOf(const std::string& name);
/// As if he had picked that weapon up in the place of what he holds.
void Hand(Player player, const std::string& id);
/// On the loot side of the open inventory.
OnScreen LyingAround(const std::string& id);
/// Puts both on open ground, as soon as they live, and waits until the target can be hurt.
void Face(Tour& tour, Player shooter, Player target, Vector3 ground = {7, 0.1f, 0});  // east of the island's tower
/// He keeps his aim on the other and fires, until that one is dead or the time is over. Says which. With bare hands he
/// stays within reach.
bool ShootAt(Player shooter, Player target, double seconds = 15);
/// Where the raised grenade would land, in the game whose thread asks.
Vector3 ArcEnd();
/// He turns until the arc of his grenade ends there, and lets go. Answers where it ended.
Vector3 ThrowTo(Tour& tour, Player player, Vector3 goal, const std::function<void()>& look = [] {});
/// One of those whom the computer sends against who plays alone, in the game whose thread asks; none between them.
Ref<EnemyBehavior> Opponent();
/// A step forward in an infection, which sends its zombies home when none of them moves.
void StirInInfection(const Player& player);
/// Until the round's results are shown to him.
void SitOutRound(Tour& tour, Player player);
