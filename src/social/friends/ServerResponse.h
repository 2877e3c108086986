#pragma once

#include "engine/text/Enums.h"

/// What the backend answers about friends and parties.
NAMED_ENUM(ServerResponse, Successful = 0, WrongFormat = 1, ServerFail = 2, SameId = 3, EntityExists = 4, NoEntity = 5,
           NoPlayer = 6, NoOpponent = 7, MaxPlayerInParty = 9);
