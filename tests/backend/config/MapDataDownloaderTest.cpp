/*
 * Feeds texts to a map downloader and checks which one becomes its map data. The first text that
 * can be read wins and a later one is ignored, while a broken or incomplete one leaves the data
 * open or brings the full list of 11 maps.
 */
#include "backend/config/MapDataDownloader.h"
#include "engine/core/Destroy.h"
#include "support/GameTest.h"

namespace {

GAME_TEST(MapDataDownloader, TheFirstTextCounts) {
  int updates = 0;
  const auto read = [&](const char* text) {
    SceneObject& object = SceneObject::Create("maps");
    MapDataDownloader& maps = object.Add<MapDataDownloader>();
    MapDataDownloader::MapsDataUpdated.Add(maps, [&] { ++updates; });
    maps.ParsJSON(text);
    // This second text shows up in the result only if the first was not accepted.
    maps.ParsJSON(R"({"late": 1})");
    const auto data = maps.mapData;
    DestroyNow(object);
    return data;
  };
  using Maps = decltype(MapDataDownloader::mapData);
  EXPECT_EQ(read(R"({"a": 1, "b": 0, "c": "2", "d": 0.4, "e": 1e300})"),
            Maps({{"a", true}, {"b", false}, {"c", true}, {"d", false}, {"e", true}}));
  EXPECT_EQ(read("<html>"), Maps({{"late", true}}));
  for (const char* text : {"", R"({"a": 1, "b": [1]})", R"({"a": "x"})"}) {
    EXPECT_EQ(read(text).size(), 11) << text;
    EXPECT_TRUE(read(text).at("pvp1_island"));
  }
  // One update for each call of read: one, one, and two for each of the three texts.
  EXPECT_EQ(updates, 8);
}

GAME_TEST(MapDataDownloader, AllMapsAreThereWhileNobodySaysOtherwise) {
  SceneObject::Create("maps").Add<MapDataDownloader>();
  Steps(1);
  EXPECT_EQ(MapDataDownloader::instance->mapData.size(), 11);
  MapDataDownloader::instance->ParsJSON(R"({"pvp1_island": 0})");
  EXPECT_FALSE(MapDataDownloader::instance->mapData.at("pvp1_island"));
}

}  // namespace
