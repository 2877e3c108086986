#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "engine/crypto/Crypto.h"
#include "engine/http/Http.h"
#include "engine/http/HttpForm.h"
#include "engine/http/ServiceKeys.h"
#include "engine/network/EnetLink.h"
#include "support/GameTest.h"
#include "support/Serve.h"
#include "support/TemporaryFolder.h"
#include "support/TestWeb.h"

namespace {

void WaitWhile(const Link& link, Link::State state) {
  while (link.GetState() == state) std::this_thread::sleep_for(std::chrono::milliseconds(2));
}

TEST(Serve, RunsTheServicesUntilItIsEnded) {
  Serve serve("127.0.0.1:0");
  EnetLink link(serve.address);
  WaitWhile(link, Link::State::Opening);
  EXPECT_EQ(link.GetState(), Link::State::Open);
  EXPECT_EQ(serve.End(SIGTERM), 0);
  WaitWhile(link, Link::State::Open);
}

std::string Ask(const ServiceAddress& address, const HttpForm& form) {
  const std::string signature = ToHex(HmacSha1(ServiceKeys::Backend(), form.Body()));
  const auto request =
      Http::Post(address.Web() + "ravlo/action.php", form,
                 {.headers = {{"Authorization", signature}, {"X-Player", std::string(32, 's') + ":1"}}});
  Finish(request);
  return request->body;
}

GAME_TEST(Serve, APlayerOutlivesAKilledServer) {
  const TemporaryFolder folder;
  Secrets::Open(folder.path / "services");
  const std::string store = "--store " + folder.path.string() + " ";
  Serve first(store + "127.0.0.1:0");
  const std::string id = Ask(first.address, HttpForm().Add("action", "create_player").Add("name", "a"));
  EXPECT_GT(ReadInt(id).value_or(0), 0);
  first.End(SIGKILL);
  const HttpForm update = HttpForm().Add("action", "update_player").Add("id", id).Add("name", "b");
  EXPECT_EQ(Ask(first.address, update), "");
  Serve second(store + Join("127.0.0.1:", first.address.port));
  EXPECT_EQ(Ask(second.address, update), "0");
  EXPECT_EQ(second.End(SIGTERM), 0);
}

}  // namespace
