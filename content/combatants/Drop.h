#pragma once

class PlayerBehavior;

/// What takes him through the sky, and rushes past him there.
void AddFreeFall(PlayerBehavior& player);
/// Where a mate stands to help him up, and what is seen when he is.
void AddRevival(PlayerBehavior& player);
