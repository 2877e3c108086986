#pragma once

#include "content/ui/Area.h"

class FriendsUIChat;
class Image;
class SelectableButton;

// The words that the friends' screens are written with.

/// A friend's looks on a card, in the largest square.
Image& AddFriendPicture(const Area& area);

/// What a row is chosen by, with room for who it is. The row's own buttons stand beside it: on it, no finger would
/// reach them.
Area AddRowFace(SelectableButton& row, const Area& area);

/// The chat of the friends window. Switch the area's parent.
FriendsUIChat& AddFriendsChat(Area area);

/// Who is in the player's party, on one line.
void AddPartyPlaces(Area area);
