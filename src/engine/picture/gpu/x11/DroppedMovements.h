#pragma once

/// X11 tells of each movement twice while the mouse is the game's. SDL therefore drops each that equals the last one of
/// the same millisecond, and with it those that a fast mouse has made itself. From this call on they count as well. On
/// other systems it changes nothing.
void CountDroppedMovements();
