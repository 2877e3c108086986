/*
 * Checks the lookup of colours by name, which falls back to magenta, and a component that
 * recolours a sprite as its fill amount sinks. The list of colours has to be among the resources
 * before the first lookup.
 */
#include "engine/core/content/Resources.h"
#include "engine/widgets/Sprite.h"
#include "foundation/widgets/RAVLOColors.h"
#include "foundation/widgets/SpriteColorChanger.h"
#include "support/GameTest.h"

GAME_TEST(RAVLOColors, GivesMagentaForUnknownNames) {
  SceneObject& resource = SceneObject::CreateTemplate("RAVLOColors");
  resource.Add<RAVLOColors>().colorsList = {{"GoldColor", Color::Hex(0xFFD24A)}};
  Resources::Add("RAVLOColors", resource);
  EXPECT_EQ(RAVLOColors::Get("GoldColor"), Color::Hex(0xFFD24A));
  EXPECT_EQ(RAVLOColors::Get("Missing"), (Color{1, 0, 1, 1}));
  EXPECT_FALSE(RAVLOColors::Contains("Missing"));
}

GAME_TEST(SpriteColorChanger, FollowsSmoothChangesOnly) {
  const Color green = Color::Hex(0x00FF00), yellow = Color::Hex(0xFFFF00), red = Color::Hex(0xFF0000);
  Sprite& sprite = SceneObject::Create("bar").Add<Sprite>();
  sprite.object.Add<SpriteColorChanger>().listAmountAndColor = {{green, 1}, {yellow, 0.5f}, {red, 0.2f}};
  Steps(1);
  // A single jump to 0.3 leaves the bar green. The fall below reaches the same amount in steps of
  // 0.005, about 140 frames from 1, and turns it yellow.
  sprite.SetFillAmount(0.3f);
  Steps(1);
  EXPECT_EQ(sprite.color, green);
  const auto fall = [&](float from, float to) {
    for (float amount = from; amount > to; amount -= 0.005f) {
      sprite.SetFillAmount(amount);
      Steps(1);
    }
  };
  fall(1, 0.3f);
  EXPECT_EQ(sprite.color, yellow);
  // Red belongs to 0.2, which this fall crosses on its way to 0.1.
  fall(0.3f, 0.1f);
  EXPECT_EQ(sprite.color, red);
}
