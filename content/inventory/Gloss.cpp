#include "content/Builder.h"
#include "engine/picture/Material.h"
#include "engine/picture/Mesh.h"
#include "foundation/widgets/RAVLOColors.h"
#include "inventory/items/ItemBase.h"

/// The light by which loot is known from afar: a spot below the item and a beam above it, in the colour of its rarity.

ASSET(Material, "Materials/LootGloss") { asset.shader = "Quormex/GlossnesShader"; }

ASSET(Mesh, "Chests/Gloss/Shape") {
  const auto addBeam = [&](Vector3 side) {
    const Vector3 foot{0, -0.16f, 0}, tip{0, 1.1f, 0};
    asset.AddQuad(foot - side, tip - side, tip + side, foot + side);
  };
  addBeam({0.05f, 0, 0});
  addBeam({0, 0, 0.05f});
  asset.AddQuad({-0.19f, -0.17f, 0}, {0, -0.17f, 0.19f}, {0.19f, -0.17f, 0}, {0, -0.17f, -0.19f});
  asset.uv = {{0, 0}, {0, 1}, {1, 1}, {1, 0}, {0, 0}, {0, 1}, {1, 1}, {1, 0}, {}, {}, {}, {}};
  asset.RecalculateBounds();
}

CONTENT_GROUP() {
  for (const auto& member : MembersOf(RareType{}).All())
    content.AddAsset<Texture>("Chests/Gloss/" + member.first, [rarity = member.first](Texture& gloss) {
      const auto& palette = Resources::Load<RAVLOColors>("RAVLOColors")->colorsList;
      const Color color = std::ranges::find(palette, "RareType_" + rarity, &ColorPreset::name)->color;
      gloss.Resize(1, 16);
      for (int y = 0; y < 16; ++y) gloss.SetPixel(0, y, color.WithAlpha(std::min(1.0f, (15 - y) / 10.0f)));
    });
}
