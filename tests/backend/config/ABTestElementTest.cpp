/*
 * Checks that a name keeps its draw and that IsActive needs a name, a draw no higher than the
 * percentage and, where builds are listed, the game's own among them.
 */
#include "backend/config/ABTestElement.h"
#include "foundation/BuildNumberForInapps.h"
#include "support/GameTest.h"

namespace {

GAME_TEST(ABTestElement, APlayerStaysInHisPart) {
  const int draw = ABTestElement("shop", 50).resultProbability;
  for (int i = 0; i < 20; ++i) EXPECT_EQ(ABTestElement("shop", 50).resultProbability, draw);

  ABTestElement test("shop", 50);
  test.resultProbability = 50;
  EXPECT_TRUE(test.IsActive());
  test.resultProbability = 51;
  EXPECT_FALSE(test.IsActive());
  EXPECT_FALSE(ABTestElement("shop", 0).IsActive());
  EXPECT_FALSE(ABTestElement("", 100).IsActive());
  // Adding a digit makes another build, so entries must match whole.
  const std::string own(BuildNumberForInapps::BuildNumber);
  EXPECT_TRUE(ABTestElement("shop", 100, "0.1.0," + own).IsActive());
  EXPECT_FALSE(ABTestElement("shop", 100, "0.1.0," + own + "3").IsActive());
}

}  // namespace
