/*
 * Draws the three league icons from one model of a cup and names the leagues in both languages.
 * The icons differ only in the metal's colour, as the foot is dark wood in each.
 */
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/picture/Build.h"
#include "content/picture/Portrait.h"
#include "content/texts/Texts.h"

namespace {

void PortrayCup(PackedTexture& picture, const Color& metal) {
  SceneObject& cup = SceneObject::CreateTemplate("cup");
  Add(cup, {{0, 0, 0}, {0.5f, 0.14f, 0.4f}, Palette::DarkWood});
  Add(cup, {{0, 0.2f, 0}, {0.12f, 0.3f, 0.12f}, metal, "Cylinder"});
  Add(cup, {{0, 0.55f, 0}, {0.5f, 0.5f, 0.5f}, metal, "Ball"});
  Add(cup, {{0, 0.68f, 0}, {0.5f, 0.26f, 0.5f}, metal, "Cylinder"});
  // The handles: two bars reach 0.4 to each side, past the bowl's 0.25, and the uprights below
  // span 0.5 to 0.72 in height, just enough to join them.
  for (const float y : {0.5f, 0.72f}) Add(cup, {{0, y, 0}, {0.8f, 0.06f, 0.07f}, metal});
  for (const float x : {-0.37f, 0.37f}) Add(cup, {{x, 0.61f, 0}, {0.06f, 0.22f, 0.07f}, metal});
  Portray(picture, cup, {.width = 128, .height = 128, .turn = {12, 195, 0}});
}

}  // namespace

ASSET(PackedTexture, "LigasIcons/BronzeLeague") { PortrayCup(asset, Palette::Brick); }
ASSET(PackedTexture, "LigasIcons/SilverLeague") { PortrayCup(asset, Palette::Metal); }
ASSET(PackedTexture, "LigasIcons/GoldLeague") { PortrayCup(asset, Palette::Yellow); }

TEXTS("Game_Common") {
  text("BronzeLeague", "Bronze league", "Бронзовая лига");
  text("SilverLeague", "Silver league", "Серебряная лига");
  text("GoldLeague", "Gold league", "Золотая лига");
}
