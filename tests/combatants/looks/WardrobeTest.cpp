/*
 * Checks which mesh a character shows at a place of its body after wearables or skins have
 * changed. The tests read a place before and after a change through SeenAt, and compare the
 * meshes. One test goes through the whole catalogue, one lays a helmet over a cap, and one lets a
 * second game look at the first player after his looks have been published.
 */
#include "catalogue/products/ProductWearable.h"
#include "combatants/looks/WearableGraphicManager.h"
#include "combatants/looks/WearableGraphicSynchronize.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "support/TestCatalogue.h"
#include "support/Walker.h"

namespace {

using SlotName = WearableGraphicType;

// The mesh is what is drawn at a place; WornAt gives the id that is set there. They are read apart
// because an id can be right while nothing is drawn.
Ref<Mesh> SeenAt(const PlayerBehavior& player, SlotName place) {
  return player.wearableGraphicManager->GetConfigInstance(place)->skinnedMeshRenderer->mesh;
}

std::string WornAt(const PlayerBehavior& player, SlotName place) {
  return player.wearableGraphicManager->GetConfigInstance(place)->id;
}

}  // namespace

GAME_TEST(Wardrobe, HasALookForEveryWearableAndSkin) {
  Walker walker;
  WearableGraphicManager& wardrobe = *walker.player.wearableGraphicManager;
  int looks = 0;
  for (const Ref<Product>& product : ProductConfig::instance->products) {
    const auto* wearable = dynamic_cast<const WearableGraphicInterface*>(product.Get());
    if (!wearable && !dynamic_cast<const ProductSkin*>(product.Get())) continue;
    // A skin names no place of its own, so its effect is looked for at the head.
    const SlotName place = wearable ? wearable->GetPlaceType() : SlotName::defaultHeadPlayer;
    // Both resets come before the bare mesh is read, or the look of the product before would pass
    // for the bare body.
    wardrobe.SetSkin("");
    wardrobe.ResetAll();
    const Ref<Mesh> bare = SeenAt(walker.player, place);
    if (wearable) wardrobe.ShowGraphic(*wearable);
    else wardrobe.SetSkin(product->id);
    // Fails both for a look without a mesh and for one that leaves the bare mesh where it was.
    EXPECT_TRUE(SeenAt(walker.player, place) && SeenAt(walker.player, place) != bare) << product->id;
    ++looks;
  }
  // Guards against an empty catalogue or casts that match nothing, where the loop would pass
  // without having checked a single look.
  EXPECT_GT(looks, 20);
}

GAME_TEST(Wardrobe, AHelmetCoversACapUntilItIsTakenOff) {
  Walker walker;
  WearableGraphicManager& wardrobe = *walker.player.wearableGraphicManager;
  wardrobe.ShowGraphic(SlotName::clothesHead, "Clothes_Head01");
  const Ref<Mesh> cap = SeenAt(walker.player, SlotName::clothesHead);
  wardrobe.ShowGraphic(SlotName::armorHat, "Armor_Hat02");
  // Read at the cap's place, not at armorHat: the helmet changes what is seen there.
  const Ref<Mesh> helmet = SeenAt(walker.player, SlotName::clothesHead);
  EXPECT_NE(helmet, cap);
  // Putting the cap on again below the helmet must not bring it to the front, yet it has to be
  // there once the helmet goes.
  wardrobe.ShowGraphic(SlotName::clothesHead, "Clothes_Head01");
  EXPECT_EQ(SeenAt(walker.player, SlotName::clothesHead), helmet);
  wardrobe.HideGraphic(SlotName::armorHat);
  EXPECT_EQ(SeenAt(walker.player, SlotName::clothesHead), cap);
  wardrobe.HideGraphic(SlotName::clothesHead);
  EXPECT_FALSE(SeenAt(walker.player, SlotName::clothesHead));
}

TEST(Wardrobe, IsSeenByTheOthers) {
  TestMatch match(2);
  match.SpawnAll();
  // Publishes the looks of the first player. It acts on the game that is current, so it has to run
  // inside match.In(0, ...), and again after each change that the others are to see.
  const auto tell = [&] { match.Player(0).object.FindBelow<WearableGraphicSynchronize>()->SetAllToProps(); };
  match.In(0, [&] {
    match.Player(0).wearableGraphicManager->ShowGraphic(SlotName::armorBody, "Armor_Body02");
    match.Player(0).ChangeSkin("shablon_07");
    tell();
  });
  match.Seconds(2);
  match.In(1, [&] {
    EXPECT_EQ(WornAt(match.Player(0), SlotName::armorBody), "Armor_Body02");
    EXPECT_TRUE(SeenAt(match.Player(0), SlotName::armorBody));
    // The second player's own body has to stay bare, which shows that the looks went to the right
    // character.
    EXPECT_FALSE(SeenAt(match.Player(1), SlotName::armorBody));
    EXPECT_EQ(match.Player(0).equipedSkinID, "shablon_07");
  });
  match.In(0, [&] { match.Player(0).wearableGraphicManager->HideGraphic(SlotName::armorBody); });
  match.In(0, tell);
  match.Seconds(2);
  match.In(1, [&] { EXPECT_FALSE(SeenAt(match.Player(0), SlotName::armorBody)); });
}
