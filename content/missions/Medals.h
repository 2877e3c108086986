#pragma once

/// What hears of the player's deeds in a match, and the medals that they earn.
void AddMedals();
