// Turns the rows of the catalogue of wearables into looks made of boxes. A cut is a function that
// lays boxes on bones through the Tailor, in the two colours it is given; the table below finds it
// by the model name of a row. Richer cuts call a plainer one first and lay their own parts over
// it. Places are measured from the bone named, and limbs are named by their right side alone.
// Parts that meet overlap or stand out by a few thousandths, as faces in the same plane would
// flicker.
#define CONTENT_PACK "wearable_graphic_prefabs"
#include <map>

#include "content/Palette.h"
#include "content/catalogue/Wearables.h"
#include "content/combatants/looks/Tailor.h"

/// The cuts of all that can be worn; the colours are the catalogue's. Hats go over any hair, vests over any jacket, and
/// backpacks over any vest.

namespace {

using namespace human;

using Cut = void (*)(Tailor&, const Color& main, const Color& trim);

// --- Heads ---

void Cap(Tailor& tailor, const Color& main, const Color& trim) {
  tailor.Box(Head, {0, 0.385f, 0}, {0.41f, 0.13f, 0.41f}, main);
  // The peak begins at 0.2 and the crown ends at 0.205, so there is no slit between them.
  tailor.Box(Head, {0, 0.335f, 0.28f}, {0.36f, 0.025f, 0.16f}, trim);
  tailor.Box(Head, {0, 0.395f, 0.207f}, {0.1f, 0.06f, 0.006f}, trim);
}

void WoollyHat(Tailor& tailor, const Color& main, const Color& trim) {
  tailor.Box(Head, {0, 0.34f, 0}, {0.43f, 0.08f, 0.43f}, trim);
  // Each piece begins 0.005 below the top of the one under it: the brim ends at 0.38, and this one
  // begins at 0.375.
  tailor.Box(Head, {0, 0.425f, 0}, {0.405f, 0.1f, 0.405f}, main);
  tailor.Box(Head, {0, 0.495f, 0}, {0.28f, 0.05f, 0.28f}, main);
  tailor.Box(Head, {0, 0.56f, 0}, {0.1f, 0.09f, 0.1f}, trim);
}

void TopHat(Tailor& tailor, const Color& main, const Color& trim) {
  tailor.Box(Head, {0, 0.41f, 0}, {0.52f, 0.03f, 0.52f}, main);
  tailor.Box(Head, {0, 0.46f, 0}, {0.33f, 0.07f, 0.33f}, trim);
  tailor.Box(Head, {0, 0.6f, 0}, {0.32f, 0.22f, 0.32f}, main);
}

void HardHat(Tailor& tailor, const Color& main, const Color& trim) {
  // Moved forward by 0.025, the brim sticks out farther over the face than over the neck: 0.285
  // against 0.235.
  tailor.Box(Head, {0, 0.32f, 0.025f}, {0.47f, 0.025f, 0.52f}, main);
  tailor.Box(Head, {0, 0.395f, 0}, {0.41f, 0.14f, 0.41f}, main);
  tailor.Box(Head, {0, 0.415f, 0}, {0.09f, 0.15f, 0.43f}, trim);
}

void Helmet(Tailor& tailor, const Color& main, const Color& trim) {
  tailor.Box(Head, {0, 0.38f, 0}, {0.44f, 0.17f, 0.44f}, main);
  // This part covers the back and the sides down to the neck. It ends at 0.065 ahead, far behind
  // the front of the shell at 0.22, so the face stays free.
  tailor.Box(Head, {0, 0.225f, -0.075f}, {0.43f, 0.15f, 0.28f}, main);
  tailor.Box(Head, {0, 0.35f, 0}, {0.45f, 0.035f, 0.45f}, trim);
  tailor.Pair(Head, {0.08f, 0.355f, 0.23f}, {0.12f, 0.08f, 0.03f}, trim);  // goggles, pushed up
}

void Visor(Tailor& tailor, const Color& main, const Color& trim) {
  // From just below 0 to 0.455, the shell encloses the whole head. The glass and the mouthpiece
  // have to reach beyond its front at 0.22 to be seen at all.
  tailor.Box(Head, {0, 0.225f, 0}, {0.44f, 0.46f, 0.44f}, main);
  tailor.Box(Head, {0, 0.23f, 0.17f}, {0.36f, 0.11f, 0.13f}, trim);
  tailor.Box(Head, {0, 0.08f, 0.22f}, {0.2f, 0.11f, 0.06f}, Palette::Ink);
  tailor.Box(Head, {0, 0.465f, -0.02f}, {0.08f, 0.04f, 0.36f}, trim);
}

// --- Chests ---

void Jacket(Tailor& tailor, const Color& main, const Color& cuffs) {
  tailor.Cover(Chest, main, 0.006f);
  tailor.Cover(RightUpperArm, main, 0.006f);
  // The sleeve ends at -0.21, and the cuff goes on from there to -0.24, a little wider, leaving
  // the rest of the arm free.
  tailor.Limbs(RightLowerArm, {0, -0.1f, 0}, {0.136f, 0.22f, 0.146f}, main);
  tailor.Limbs(RightLowerArm, {0, -0.225f, 0}, {0.14f, 0.03f, 0.15f}, cuffs);
}

void Hoodie(Tailor& tailor, const Color& main, const Color& trim) {
  Jacket(tailor, main, trim);
  tailor.Box(Chest, {0, 0.42f, -0.14f}, {0.3f, 0.13f, 0.12f}, main);
  tailor.Box(Chest, {0, 0.11f, 0.128f}, {0.24f, 0.1f, 0.01f}, trim);
  tailor.Pair(Chest, {0.05f, 0.36f, 0.128f}, {0.016f, 0.16f, 0.01f}, trim);
}

void PilotsJacket(Tailor& tailor, const Color& main, const Color& trim) {
  Jacket(tailor, main, trim);
  tailor.Box(Chest, {0, 0.44f, 0}, {0.31f, 0.07f, 0.3f}, trim);
  tailor.Box(Chest, {0, 0.21f, 0.128f}, {0.02f, 0.41f, 0.01f}, Palette::Metal);
  tailor.Box(Chest, {0.11f, 0.32f, 0.128f}, {0.09f, 0.03f, 0.01f}, Palette::Yellow);
}

void DinnerJacket(Tailor& tailor, const Color& main, const Color& trim) {
  Jacket(tailor, main, trim);
  tailor.Box(Chest, {0, 0.35f, 0.127f}, {0.16f, 0.2f, 0.008f}, trim);
  // Narrower than the piece above and joined to it at 0.25, so that together they look like the
  // opening of a jacket. The bow tie lies farther out than both.
  tailor.Box(Chest, {0, 0.2f, 0.127f}, {0.08f, 0.1f, 0.008f}, trim);
  tailor.Box(Chest, {0, 0.41f, 0.132f}, {0.11f, 0.04f, 0.01f}, Palette::Red);
}

void Vest(Tailor& tailor, const Color& main, const Color& trim) {
  // The front is at 0.15, beyond the zip, the pocket and the shirt front of the jackets, which end
  // at 0.133 or before and so vanish under it.
  tailor.Box(Chest, {0, 0.21f, 0}, {0.43f, 0.34f, 0.3f}, main);
  tailor.Pair(Chest, {0.14f, 0.425f, 0}, {0.09f, 0.09f, 0.29f}, trim);
  tailor.Box(Chest, {0, 0.07f, 0}, {0.44f, 0.04f, 0.31f}, trim);
}

void PatrolVest(Tailor& tailor, const Color& main, const Color& trim) {
  Vest(tailor, main, trim);
  // Three pouches 0.1 wide at steps of 0.125 leave gaps of 0.025. They are sunk 0.01 into the
  // vest.
  for (const float x : {-0.125f, 0.0f, 0.125f}) tailor.Box(Chest, {x, 0.17f, 0.165f}, {0.1f, 0.12f, 0.05f}, trim);
}

void PlatedVest(Tailor& tailor, const Color& main, const Color& trim) {
  Vest(tailor, main, trim);
  // Deeper than the vest, at 0.34 against 0.3, this one box comes out on both sides and serves as
  // the front plate and the back plate.
  tailor.Box(Chest, {0, 0.27f, 0}, {0.3f, 0.17f, 0.34f}, trim);
  tailor.Limbs(RightUpperArm, {0.01f, -0.03f, 0}, {0.18f, 0.15f, 0.2f}, main);
  tailor.Limbs(RightUpperArm, {0.01f, -0.115f, 0}, {0.17f, 0.03f, 0.19f}, trim);
}

template <int Size>
void Backpack(Tailor& tailor, const Color& main, const Color& trim) {
  // The top stays at 0.4 and the side to the wearer at -0.12, so a bigger pack grows down and away
  // from him. Size 1 is 0.27 high and 0.16 deep, and size 3 is 0.41 high and 0.24 deep.
  constexpr float height = 0.2f + 0.07f * Size, depth = 0.12f + 0.04f * Size, back = -0.12f - depth;
  tailor.Box(Chest, {0, 0.4f - height / 2, back + depth / 2}, {0.32f, height, depth}, main);
  tailor.Box(Chest, {0, 0.37f, back + depth / 2}, {0.335f, 0.08f, depth + 0.015f}, trim);
  // The height cancels out: the pocket is from 0.03 to 0.13 above the bottom at each size.
  tailor.Box(Chest, {0, 0.48f - height, back - 0.015f}, {0.2f, 0.1f, 0.03f}, trim);
}

// --- Legs and feet ---

void Trousers(Tailor& tailor, const Color& main, const Color& trim) {
  // This calls the member of the Tailor, not this function again. The hem is added below it.
  tailor.Trousers(main, trim);
  tailor.Limbs(RightLowerLeg, {0, -0.29f, 0}, {0.175f, 0.04f, 0.19f}, trim);
}

void FieldTrousers(Tailor& tailor, const Color& main, const Color& trim) {
  Trousers(tailor, main, trim);
  // The pocket sits on the outer side of the thigh, and the patch in the next line on the front of
  // the knee.
  tailor.Limbs(RightUpperLeg, {0.095f, -0.2f, 0}, {0.04f, 0.14f, 0.13f}, trim);
  tailor.Limbs(RightLowerLeg, {0, -0.05f, 0.095f}, {0.12f, 0.12f, 0.03f}, trim);
}

void Trainers(Tailor& tailor, const Color& main, const Color& trim) {
  tailor.Cover(RightFoot, main);
  tailor.Limbs(RightFoot, {0, -0.087f, 0.05f}, {0.18f, 0.03f, 0.315f}, trim);
  tailor.Limbs(RightFoot, {0, 0.012f, 0.13f}, {0.08f, 0.01f, 0.08f}, trim);
}

void Boots(Tailor& tailor, const Color& main, const Color& trim) {
  Trainers(tailor, main, trim);
  // The shaft reaches from -0.36 to -0.16 and is wider than the hem of the trousers at -0.29, so
  // the hem disappears in the boot.
  tailor.Limbs(RightLowerLeg, {0, -0.26f, 0}, {0.185f, 0.2f, 0.2f}, main);
  tailor.Limbs(RightLowerLeg, {0, -0.15f, 0}, {0.19f, 0.03f, 0.21f}, trim);
}

void WingedShoes(Tailor& tailor, const Color& main, const Color& trim) {
  Trainers(tailor, main, trim);
  tailor.Limbs(RightFoot, {0.095f, 0, -0.06f}, {0.015f, 0.07f, 0.16f}, trim);
}

void SprungBoots(Tailor& tailor, const Color& main, const Color& trim) {
  Boots(tailor, main, trim);
  // Three plates 0.02 thick at steps of 0.04 leave gaps of the same 0.02, which makes them look
  // like a spring behind the heel.
  for (const float y : {-0.07f, -0.03f, 0.01f}) tailor.Limbs(RightFoot, {0, y, -0.12f}, {0.1f, 0.02f, 0.06f}, trim);
}

// The keys are the model names used by the catalogue. A new model needs an entry here, while
// several may share a cut, or use one at different sizes as the backpacks do.
const std::map<std::string, Cut> cuts{
    {"Armor_Body01", Vest},         {"Armor_Body02", PatrolVest},     {"Armor_Body03", PlatedVest},
    {"Armor_Hat01", HardHat},       {"Armor_Hat02", Helmet},          {"Armor_Hat03", Visor},
    {"Armor_Boots01", WingedShoes}, {"Armor_Boots02", SprungBoots},   {"Armor_Boots03", Boots},
    {"Clothes_Head01", Cap},        {"Clothes_Head02", WoollyHat},    {"Clothes_Head03", TopHat},
    {"Clothes_Body01", Hoodie},     {"Clothes_Body02", PilotsJacket}, {"Clothes_Body03", DinnerJacket},
    {"Clothes_Leg01", Trousers},    {"Clothes_Leg02", FieldTrousers}, {"Clothes_Foot01", Trainers},
    {"Clothes_Foot02", Boots},      {"BackBag01", Backpack<1>},       {"BackBag02", Backpack<2>},
    {"BackBag03", Backpack<3>},
};

}  // namespace

// An unknown model makes at() throw std::out_of_range, so a missing entry shows itself and does
// not pass as an empty garment.
void Sew(Tailor& tailor, const WearableRow& row) { cuts.at(row.model)(tailor, row.main, row.trim); }

CONTENT_GROUP() {
  // The row is captured by reference, so the catalogue has to outlive the function handed to
  // AddLook, however late that is called.
  for (const WearableRow& row : WearableRows())
    AddLook(content, row.offer.id, [&row](Tailor& tailor) { Sew(tailor, row); });
}
