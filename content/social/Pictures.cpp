#include "content/Builder.h"
#include "content/Palette.h"
#include "content/picture/Portrait.h"
#include "content/social/Words.h"
#include "content/ui/Ui.h"
#include "engine/core/content/Resources.h"
#include "social/friends/PlayerInfo.h"

/// All friends look the same: the backend does not tell what they wear.
namespace {

void PortrayFriend(PackedTexture& picture) {
  Portray(picture, *Resources::Load<SceneObject>("ShopGuns/shablon_01"),
          {.width = 128, .height = 128, .turn = {4, 205, 0}, .frame = Rect{-0.36f, 1.16f, 0.72f, 0.72f}});
}

}  // namespace

ASSET(PackedTexture, "AtlasShopGuns/shablon_94") { PortrayFriend(asset); }
ASSET(PackedTexture, "Skins/shablon_94") { PortrayFriend(asset); }

Image& AddFriendPicture(const Area& area) {
  AddFrame(area.Square(), "card", Palette::Blue);
  return AddImage(area.Square().Inset(3), std::string("AtlasShopGuns/shablon_") + PlayerInfo::usualSkin);
}
