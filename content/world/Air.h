#pragma once

/// What lies between the sky and a level: clouds at that height, which drift and throw shadows, and a fog that opens
/// for those who fly.
void AddAir(float cloudHeight);
/// Light that streams past trees and rocks before the sun. For levels where it is seen low and free.
void AddSunShafts();
