/*
 * Tests that several games on one machine share a single set of services, found through a common
 * folder of keys, and that another game can take them over.
 */
#include <optional>

#include "backend/ZAVServer.h"
#include "client/LocalServices.h"
#include "engine/http/Http.h"
#include "engine/http/HttpForm.h"
#include "foundation/storage/ZAVStorage.h"
#include "support/GameTest.h"
#include "support/TemporaryFolder.h"
#include "support/TestWeb.h"

GAME_TEST(LocalServices, TheNextGameTakesThemOverWithTheirPlayers) {
  const auto newPlayerId = [](char secret) {
    // A new secret makes a new player, and the ids count up.
    ZAVStorage::Set<std::string>(ZAVStorage::keyPlayerSecret, std::string(40, secret));
    const auto request = ZAVServer::Post(HttpForm().Add("action", "create_player"));
    EXPECT_TRUE(Await([&] { return request->isDone; }));
    return ZAVServer::Sanitize(request);
  };
  const TemporaryFolder folder;
  const std::filesystem::path keys = folder.path / "services";
  // Optional, so that the first game can end while the second goes on.
  std::optional<LocalServices> first(std::in_place, keys, folder.path / "ada", false);
  EXPECT_EQ(newPlayerId('a'), "1");

  Http::SetServer({.port = 1});  // the second game knows nothing yet
  LocalServices second(keys, folder.path / "bob", false);
  // 2 and not 1: the first game's services have answered.
  EXPECT_EQ(newPlayerId('b'), "2");

  first.reset();
  EXPECT_EQ(newPlayerId('c'), "") << "they ran in the first game";
  second.Find();
  // 3 and not 1: the players have outlived the game that ran the services.
  EXPECT_EQ(newPlayerId('c'), "3");
}
