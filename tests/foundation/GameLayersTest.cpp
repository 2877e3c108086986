#include <gtest/gtest.h>

#include "foundation/GameLayers.h"

TEST(GameLayers, AreKnownByNameAndNumber) {
  EXPECT_EQ(Layers::Number("PlayerLayer"), 12);
  EXPECT_EQ(Layers::Number("playerlayer"), -1);
  EXPECT_EQ(Layers::Number(""), -1);
  EXPECT_EQ(Layers::Name(9), "Level");
  EXPECT_EQ(Layers::Name(31), "");
  EXPECT_EQ(Layers::Mask({"Default", "nothing", "Car"}), 1u | 1u << 13);
  for (const char* name : {"dontUseAim", "IgnoreRay", "Interface"})
    EXPECT_FALSE(Layers::Has(Layers::Queried(), Layers::Number(name))) << name;
  EXPECT_TRUE(Layers::Meet(GameLayers::Water, GameLayers::OwnPlayer));
  EXPECT_FALSE(Layers::Meet(GameLayers::Water, GameLayers::Car));
  EXPECT_FALSE(Layers::Meet(GameLayers::Car, GameLayers::Water));
}
