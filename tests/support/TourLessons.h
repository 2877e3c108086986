#pragma once

#include <string>

#include "support/Tour.h"

/// What the first match teaches now, in the game whose thread asks; nothing outside of it.
std::string LessonNow();
/// He does what the first match tells him, from its first word to its last, with his fingers or with mouse and keys.
/// Each lesson is a picture.
void LearnToPlay(Tour& tour, Player player);
