#pragma once

#include <string>

#include "engine/core/Ref.h"

class Image;

/// Shows a friend's looks. The widget may be exchanged for another.
void ShowFriendPicture(Ref<Image>& picture, const std::string& folder, const std::string& skinId);
