#include "social/friends/FriendPicture.h"

#include "foundation/ZAVExtensions.h"
#include "foundation/widgets/UITextureMasked.h"

void ShowFriendPicture(Ref<Image>& picture, const std::string& folder, const std::string& skinId) {
  picture = ZAVExtensions::ReplaceForCurrentPlatform(picture);
  ZAVExtensions::LoadTextureAndAlphaMask(picture, folder, "shablon_" + skinId);
}
