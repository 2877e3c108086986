#pragma once

/// Lets the player of a match use medkits and boosts.
void AddBuffController();
