/*
 * Runs the Products scene in a player, hands its league widgets a rating, a league and a product,
 * and checks the texts and the picture they then show.
 */
#include <gtest/gtest.h>

#include "engine/core/Scenes.h"
#include "engine/widgets/Image.h"
#include "progression/levels/League.h"
#include "progression/levels/RatingManager.h"
#include "support/TestCatalogue.h"
#include "support/Tour.h"

namespace {

TEST(League, ItsWidgetsShowWhatTheyAreGiven) {
  Tour::Run("Products", [](Tour& tour) {
    Player ada = tour.Newcomer({.scene = "Products"});
    // Waits for the scene's first figures, so that the widgets exist before they are looked up.
    ada.WaitFor("0 / 100");
    ada.Read([] {
      OpenCatalogue();
      // The first 100 points fill one group, which leaves 60 of the next one's 150.
      RatingManager::instance().SetCurrentRating(160);
      Scenes::Find<LeagueElement>()->Init("SilverLeague");
      Scenes::Find<LeagueAvailableProduct>()->SetInfo(TheProduct("Chest_Golden"));
    });
    tour.Wait(0.5);
    for (const char* text : {"60 / 150", "Silver league", "Golden chest"}) EXPECT_TRUE(ada.Sees(text)) << text;
    ada.Read([] {
      EXPECT_EQ(Scenes::Find<LeagueAvailableProduct>()->productTexture->texture,
                ProductConfig::GetProductTexture("Chest_Golden"));
    });
    ada.Picture("tiles");
  });
}

}  // namespace
