// Sews the body of a character slot by slot: head, hands, shirt, trousers and shoes. A SkinLook
// holds the colours and the haircut, and SewSlot turns one slot of it into boxes. The same
// function serves the single looks, which are added per slot, and the whole figures that both Sew
// and SewZombie put together on one Tailor. A zombie shares four of the slots but has a head of
// its own.
#define CONTENT_PACK "wearable_graphic_prefabs"
#include "combatants/looks/WearableGraphicType.h"
#include "content/Palette.h"
#include "content/catalogue/Wearables.h"
#include "content/combatants/looks/Tailor.h"

/// What a character looks like where he wears nothing: as his skin says, or as everybody without one. And zombies.

namespace {

using namespace human;
using namespace Palette;

enum class Hair { Short, Crest, Long, Tail, Beard };

struct SkinLook {
  std::string id;
  Color skin, hairColor;
  Hair hair;
  Color shirt, sleeves, trousers, shoes;
};

/// Neighbours in the shop differ in their haircuts.
SkinLook LookOf(const SkinRow& row) {
  // The distance from the start of the table is the row's number, so the row must be an element of
  // SkinRows() itself; a copy would give nonsense. Number 4, for example, gets a crest as a man (4
  // % 3 = 1), a tail as a woman (4 % 2 = 0), and white shoes either way.
  const auto number = &row - SkinRows().data();
  constexpr Hair ofMen[] = {Hair::Short, Hair::Crest, Hair::Beard}, ofWomen[] = {Hair::Tail, Hair::Long};
  const Hair hair = row.isFemale ? ofWomen[number % 2] : ofMen[number % 3];
  return {row.offer.id, row.skin, row.hair, hair, row.shirt, row.shirt, row.trousers, number % 2 ? DarkWood : White};
}

// A mouth in a darker shade of the skin, and brows in the colour of the hair. Kept apart from
// AddFace because a zombie's head does without them.
void AddFeatures(Tailor& tailor, const Color& skin, const Color& hair) {
  tailor.Box(Head, {0, 0.115f, 0.182f}, {0.1f, 0.018f, 0.006f}, skin * Color{0.65f, 0.65f, 0.65f});
  tailor.Pair(Head, {0.08f, 0.262f, 0.183f}, {0.074f, 0.018f, 0.008f}, hair);
}

void AddFace(Tailor& tailor, const Color& skin, const Color& eyes, const Color& pupils) {
  tailor.Cover(Head, skin);
  tailor.Box(Chest, {0, 0.45f, 0}, {0.16f, 0.06f, 0.15f}, skin);
  tailor.Pair(Head, {0.08f, 0.21f, 0.182f}, {0.062f, 0.07f, 0.006f}, eyes);
  // The pupils reach to 0.189 and the eyes to 0.185, so the pupils lie in front and do not flicker
  // against the white.
  tailor.Pair(Head, {0.07f, 0.205f, 0.186f}, {0.034f, 0.05f, 0.006f}, pupils);
}

/// No higher than 0.42, and no wider than 0.39: hats go over it.
void AddHair(Tailor& tailor, Hair hair, const Color& color) {
  // A crest stands alone, without the cap and the back of the head that the other haircuts share.
  // It ends at 0.33 + 0.09 = 0.42, just at the limit.
  if (hair == Hair::Crest) return tailor.Box(Head, {0, 0.33f, -0.005f}, {0.11f, 0.18f, 0.386f}, color);
  tailor.Box(Head, {0, 0.365f, -0.005f}, {0.39f, 0.1f, 0.385f}, color);
  // Each piece is a little narrower than the one before (0.39, 0.388, 0.384) and ends a little
  // less far back, so no two faces fall into the same plane where they overlap.
  tailor.Box(Head, {0, 0.25f, -0.15f}, {0.388f, 0.2f, 0.093f}, color);
  if (hair == Hair::Long) tailor.Box(Head, {0, 0.15f, -0.095f}, {0.384f, 0.36f, 0.198f}, color);
  if (hair == Hair::Tail) tailor.Box(Head, {0, 0.11f, -0.24f}, {0.11f, 0.3f, 0.09f}, color);
  if (hair == Hair::Beard) tailor.Box(Head, {0, 0.065f, 0.11f}, {0.36f, 0.13f, 0.17f}, color);
}

// Cover does the left side as well. The upper arms are left to the shirt, which has the sleeves.
void AddArms(Tailor& tailor, const Color& skin) {
  tailor.Cover(RightLowerArm, skin);
  tailor.Cover(RightHand, skin);
}

Color Shaded(const Color& color) { return color * Color{0.8f, 0.8f, 0.8f}; }

/// On the back, which one looks at for hours.
void AddEmblem(Tailor& tailor, const Color& color, const Color& shirt) {
  tailor.Box(Chest, {0, 0.23f, -0.121f}, {0.16f, 0.16f, 0.008f}, color);
  // The smaller box ends at -0.127 and the larger one at -0.125, so its shirt colour covers the
  // middle and leaves a square frame.
  tailor.Box(Chest, {0, 0.23f, -0.123f}, {0.09f, 0.09f, 0.008f}, shirt);
}

using enum WearableGraphicType;
constexpr WearableGraphicType slotsOfASkin[] = {defaultHeadPlayer, handPlayer, clothesBoby, clothesLeg, clothesFoot};

// Each slot can be sewn on its own, since none relies on boxes of another. Shoes are the default
// case, so a slot added to the list without a case here would come out as shoes.
void SewSlot(Tailor& tailor, const SkinLook& look, WearableGraphicType slot) {
  switch (slot) {
    case defaultHeadPlayer:
      AddFace(tailor, look.skin, White, Ink);
      AddFeatures(tailor, look.skin, look.hairColor);
      return AddHair(tailor, look.hair, look.hairColor);
    case handPlayer:
      return AddArms(tailor, look.skin);
    case clothesBoby:
      tailor.Cover(Chest, look.shirt);
      tailor.Cover(RightUpperArm, look.sleeves);
      // The shaded bands at the top and the bottom are meant to stand out from the shirt, so their
      // size has to stay above that of the chest's box.
      tailor.Box(Chest, {0, 0.4f, 0}, {0.404f, 0.09f, 0.246f}, Shaded(look.shirt));
      tailor.Box(Chest, {0, 0.03f, 0}, {0.404f, 0.05f, 0.246f}, Shaded(look.shirt));
      AddEmblem(tailor, look.shoes, look.shirt);
      return tailor.Box(Chest, {0, 0.435f, 0}, {0.22f, 0.04f, 0.25f}, look.shoes);  // the collar
    case clothesLeg:
      tailor.Trousers(look.trousers, Ink);
      // Patches on the back of the trousers: these end at -0.135, the patches at -0.141.
      return tailor.Pair(Hips, {0.1f, 0, -0.137f}, {0.1f, 0.1f, 0.008f}, Shaded(look.trousers));
    default:
      tailor.Cover(RightFoot, look.shoes);
      return tailor.Limbs(RightFoot, {0, -0.087f, 0.05f}, {0.18f, 0.03f, 0.315f}, Shaded(look.shoes));
  }
}

// The lambda copies the look and the slot, because the look may be a temporary, as the default one
// below is.
void AddSkin(ContentBuilder& content, const SkinLook& look) {
  for (const WearableGraphicType slot : slotsOfASkin)
    AddLook(content, Join(look.id, "_", slot), [=](Tailor& tailor) { SewSlot(tailor, look, slot); });
}

// Sewn without AddFeatures and AddHair: the wide mouth and the patch of hair, which sits off the
// middle, take their place.
void AddZombieHead(Tailor& tailor) {
  AddFace(tailor, Leaf, Yellow, Red);
  tailor.Box(Head, {0, 0.08f, 0.182f}, {0.18f, 0.06f, 0.006f}, Ink);
  tailor.Box(Head, {0.06f, 0.38f, -0.05f}, {0.25f, 0.05f, 0.26f}, Pine);
}

}  // namespace

void SewZombie(Tailor& tailor) {
  // Hair and its colour are filled in only because the fields come in this order; the head's slot,
  // which reads them, is not among those sewn here.
  const SkinLook rags{"", Leaf, Pine, Hair::Short, DarkStone, DarkStone, DarkWood, Ink};
  for (const WearableGraphicType slot : {handPlayer, clothesBoby, clothesLeg, clothesFoot}) SewSlot(tailor, rags, slot);
  AddZombieHead(tailor);
}

void Sew(Tailor& tailor, const SkinRow& row) {
  // The row goes on to LookOf, so here too it must be the table's own element.
  for (const WearableGraphicType slot : slotsOfASkin) SewSlot(tailor, LookOf(row), slot);
}

CONTENT_GROUP() {
  // The one look with sleeves in another colour than the shirt; LookOf gives both the same.
  AddSkin(content, {"Default", LightSkin, DarkWood, Hair::Short, Red, White, Blue, White});
  for (const SkinRow& row : SkinRows()) AddSkin(content, LookOf(row));
  // The zombie's own looks are just hands and head, in the same green as the whole figure.
  AddLook(content, "Zombie_Hand", [](Tailor& tailor) { AddArms(tailor, Leaf); });
  AddLook(content, "Zombie_Head", &AddZombieHead);
}
