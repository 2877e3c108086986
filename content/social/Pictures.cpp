/*
 * Draws a portrait from each skin's model and stores it under the skin's name, for friend pictures
 * to load.
 */
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/catalogue/Wearables.h"
#include "content/picture/Portrait.h"
#include "content/social/Words.h"
#include "content/ui/Ui.h"
#include "engine/core/content/Resources.h"
#include "social/friends/PlayerInfo.h"

/// Faces of friends: one for each skin, and the usual one.
namespace {

void AddPortrait(ContentBuilder& content, const std::string& name, const std::string& skin) {
  // The lambda keeps its own copy of the skin's name, so it can run after this call has ended.
  content.AddBulk<PackedTexture>("Portraits/" + name, [skin](PackedTexture& picture) {
    Portray(picture, *Resources::Load<SceneObject>("ShopGuns/" + skin),
            {.width = 128, .height = 128, .turn = {4, 205, 0}, .frame = Rect{-0.36f, 1.16f, 0.72f, 0.72f}});
  });
}

const std::string usual = Join(PlayerInfo::skinPrefix, PlayerInfo::usualSkin);

}  // namespace

CONTENT_GROUP() {
  for (const SkinRow& row : SkinRows()) AddPortrait(content, row.offer.id, row.offer.Model());
  // The usual face is the first skin's, so SkinRows must not be empty.
  AddPortrait(content, usual, SkinRows().front().offer.Model());
}

// Starts with the usual face; callers keep the image to change it.
Image& AddFriendPicture(const Area& area) {
  AddFrame(area.Square(), "card", Palette::Blue);
  return AddImage(area.Square().Inset(3), "Portraits/" + usual);
}
