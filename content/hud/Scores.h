#pragma once

#include "content/ui/Ui.h"

class FriendRequestRow;
class butScrollPlayers;

/// The four marks of a friend request on one place of a row.
void AddFriendMarks(FriendRequestRow& row, const Area& area);
/// Fills in a row of the scoreboard.
void AddScoreRow(butScrollPlayers& row, const ListRow& back);
