#include "social/friends/FriendsUIGame.h"

#include "engine/core/content/Describe.h"
#include "hud/scores/FriendRequestRow.h"

DESCRIBE(FriendsUIGame, Component) {}

thread_local Ref<FriendsUIGame> FriendsUIGame::instance;
thread_local Event<> FriendsUIGame::CantSendInvite;
