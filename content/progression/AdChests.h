#pragma once

#include "engine/maths/Vector.h"
#include "engine/text/Json.h"

/// What the chests of the lobby hold that cost nothing. It is served, and also baked for who has no served file yet.
Json AdChestSettings();
/// Of their buttons in the screen of the chests.
inline constexpr Vector2 freeChestsSize{920, 60};
