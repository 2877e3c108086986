#pragma once

#include <string>

#include "engine/core/Ref.h"

class Image;

/// Shows a friend's face, as his skin has it. The widget may be exchanged for another.
void ShowFriendPicture(Ref<Image>& picture, const std::string& skinId);
