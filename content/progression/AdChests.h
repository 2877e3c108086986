#pragma once

#include "engine/text/Json.h"

/// What the chests of the lobby hold that cost nothing. It is served, and also baked for who has no served file yet.
Json AdChestSettings();
