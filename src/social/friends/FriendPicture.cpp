/*
 * Puts a friend's portrait into a picture widget, with the usual skin in place of one that has no
 * texture.
 */
#include "social/friends/FriendPicture.h"

#include "engine/core/content/Resources.h"
#include "engine/picture/Texture.h"
#include "foundation/ZAVExtensions.h"
#include "foundation/widgets/UITextureMasked.h"
#include "social/friends/PlayerInfo.h"

void ShowFriendPicture(Ref<Image>& picture, const std::string& skinId) {
  constexpr const char *folder = "Portraits/", *prefix = PlayerInfo::skinPrefix;
  const bool isKnown = bool(Resources::Load<Texture>(Join(folder, prefix, skinId)));
  // The exchange comes before loading, so that the portrait goes into the widget that stays.
  picture = ZAVExtensions::ReplaceForCurrentPlatform(picture);
  ZAVExtensions::LoadTextureAndAlphaMask(picture, folder, prefix + (isKnown ? skinId : PlayerInfo::usualSkin));
}
