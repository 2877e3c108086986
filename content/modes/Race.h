#pragma once

/// What the race's texts tell, and its arenas have.
constexpr int raceLaps = 3, mostRacers = 8;
