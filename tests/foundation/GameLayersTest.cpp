/*
 * Checks that layer names and numbers lead to each other, that unnamed layers give -1, and that
 * two layers meet alike in either order.
 */
#include <gtest/gtest.h>

#include "foundation/GameLayers.h"

TEST(GameLayers, AreFoundByTheirNames) {
  for (int layer = 0; layer < 32; ++layer)
    EXPECT_EQ(Layers::Number(Layers::Name(layer)), Layers::Name(layer).empty() ? -1 : layer);
  for (const char* unknown : {"", "playerlayer"}) EXPECT_EQ(Layers::Number(unknown), -1);
  // The unknown name adds no bit to the mask.
  EXPECT_EQ(Layers::Mask({"Default", "nothing", "Car"}), GameLayers::Of(GameLayers::Default, GameLayers::Car));
}

TEST(GameLayers, MeetOrPassEachOtherFromBothSides) {
  for (int a = 0; a < 32; ++a)
    for (int b = 0; b < a; ++b) EXPECT_EQ(Layers::Meet(a, b), Layers::Meet(b, a)) << a << " and " << b;
}
