#pragma once

class ChestController;

/// What a match needs for its chests. AddMatch brings it.
ChestController& AddChests();
