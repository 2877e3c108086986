#pragma once

/// What lies between the sky and a level: clouds at that height, which drift and throw shadows, and a fog that opens
/// for those who fly.
void AddAir(float cloudHeight);
