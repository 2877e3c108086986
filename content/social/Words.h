#pragma once

#include "content/ui/Area.h"

class Image;

// The words that the friends' screens are written with.

/// A friend's looks on a card, in the largest square.
Image& AddFriendPicture(const Area& area);

/// The chat of the friends window. Switch the area's parent.
class FriendsUIChat;
FriendsUIChat& AddFriendsChat(Area area);
