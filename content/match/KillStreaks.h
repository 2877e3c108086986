#pragma once

/// What the player's kills score, and the medals that they bring.
void AddKillStreaks();
