#pragma once

#include <optional>
#include <string>

#include "engine/text/Enums.h"

struct PlayerInfo;

/// Why a friend's match cannot be joined.
NAMED_ENUM(MessageType, BadLeague = 0, BadGameType = 1, FullRoom = 2, GameTypeChanged = 3, RoomDoesntExist = 4,
           BadGameVersion = 5);

/// Whether he plays where others can come to him.
bool IsInMatch(const PlayerInfo& player);
/// From the lobby, with what is known of him by now. `shownMode` is the mode in which the player has seen him.
/// None: he is on his way.
std::optional<MessageType> JoinMatchOf(const PlayerInfo& player, int shownMode);
std::string GetStringCantJoin(MessageType reason);
