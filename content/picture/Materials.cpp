#define CONTENT_PACK START_PACK
#include "content/Builder.h"
#include "content/Palette.h"
#include "engine/picture/Material.h"

/// Boxes of all colours share "Materials/Plain": the colour is the renderer's tint.

ASSET(Material, "Materials/Plain") {}
ASSET(Material, "Materials/Bright") { asset.shader = "Unlit"; }
ASSET(Material, "Materials/Glass") { asset.shader = "Glass"; }
ASSET(Material, "Materials/Character") { asset.shader = "Character"; }
ASSET(Material, "Materials/Smoke") { asset.shader = "Particle"; }
ASSET(Material, "Materials/Glow") { asset.shader = "Glow"; }
ASSET(Material, "Materials/Line") { asset.shader = "Line"; }
ASSET(Material, "Materials/Text") { asset.shader = "WorldText"; }
ASSET(Material, "Materials/Shade") {
  asset.shader = "Line";
  asset.order = 2800;  // below the water
}
