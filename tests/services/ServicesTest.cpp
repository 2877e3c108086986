/*
 * Starts the services, talks to them over HTTP as the game does, and tests the file store behind
 * them on its own. The web tests take their root from services.Address(), and Answer turns each
 * finished request into one string to compare. The ServedFiles tests go without the web and call
 * Read and List directly.
 */
#include <chrono>
#include <thread>

#include "engine/crypto/Crypto.h"
#include "engine/http/Http.h"
#include "engine/http/HttpForm.h"
#include "engine/http/ServiceKeys.h"
#include "engine/text/Json.h"
#include "foundation/BuildNumberForInapps.h"
#include "services/Services.h"
#include "support/Fuzz.h"
#include "support/GameTest.h"
#include "support/TemporaryFolder.h"
#include "support/TestWeb.h"

namespace {

using namespace std::chrono_literals;

std::string Answer(const std::shared_ptr<HttpRequest>& request) {
  // Status and body count only once the request is finished. A failure reads as status, space,
  // error, so a refusal without error text is "403 " with the space at its end.
  Finish(request);
  return request->HasSucceeded() ? request->body : Join(request->status, " ", request->error);
}

GAME_TEST(Services, TheGameReachesItsBackend) {
  const Services services({.port = 0});
  HttpForm form;
  form.Add("action", "get_time").Add("app_version", "1:1.0.3");
  form.Add("private_messages", std::string(15'000, 'x'));  // of somebody who wrote much while he had no link
  const std::string address = services.Address().Web() + "tessergrad/action.php";
  // The signature covers the whole body, so it must be made after the last Add.
  const std::string signature = ToHex(HmacSha1(ServiceKeys::Backend(), form.Body()));
  const std::string time = Answer(Http::Post(address, form, {.headers = {{"Authorization", signature}}}));
  EXPECT_NEAR(ReadDouble(time).value_or(0), static_cast<double>(std::time(nullptr)), 60);
  EXPECT_EQ(Answer(Http::Post(address, form)), "403 ");
}

GAME_TEST(Services, ServeTheBakedConfiguration) {
  Services services({.port = 0});
  const std::string root = services.Address().Web();
  EXPECT_EQ(Answer(Http::Get(root + "ravlo-config//android/CurrentVersion.json")), BuildNumberForInapps::BuildNumber);
  // The double slash in the request above counts as a single one.
  EXPECT_EQ(services.Files().ReadCount("ravlo-config/android/CurrentVersion.json"), 1);
  const std::string table = Answer(Http::Get(root + "ravlo-config/settings_tables/products.txt"));
  EXPECT_TRUE(CipherUnits(table, ServiceKeys::Tables()).starts_with("id\tNameForAnalytics\t"));
  for (const std::string path : {"missing", "../start.pack", "%2e%2e/start.pack", "ravlo-config", ""})
    EXPECT_EQ(Answer(Http::Get(root + path)), "404 ") << path;

  const auto list = ReadJson(Answer(Http::Get(root + "ravlo-config/settings_tables/settings_info_list.json")));
  EXPECT_EQ(list.value().at("settingsInfoList").at(0).at("productTableLocation"), "products.txt");

  HttpForm form;
  form.Add("app_version", ":").Add("names", R"(["roid/CurrentVersion.json","g/none.json"])");
  // The hash is taken over the file's content. A name without a file stays in the answer with an
  // empty hash.
  const std::string hash = ToHex(Sha1(BuildNumberForInapps::BuildNumber));
  EXPECT_EQ(Answer(Http::Post(root + "get_files_info.php", form)),
            R"({"roid/CurrentVersion.json":")" + hash + R"(","g/none.json":""})");
}

TEST(ServedFiles, ANewReleaseIsServedAtOnce) {
  const TemporaryFolder folder;
  const auto write = [&](const std::string& name, const std::string& text) {
    ReplaceFile(folder.path / name, text, Durable::No);
    // "1" becomes 100 s old and "22" 200 s, so the replacement carries an earlier time than the
    // file before it. Whoever looks only for later times would miss it.
    std::filesystem::last_write_time(folder.path / name,
                                     std::filesystem::file_time_type::clock::now() - 100s * text.size());
  };
  ServedFiles files(folder.path, "key");
  const auto hash = [&] { return ReadJson(files.List(R"(names=["manifest"])").value())->at("manifest"); };
  write("manifest", "1");
  EXPECT_EQ(files.Read("manifest")->View(), "1");
  EXPECT_EQ(hash(), ToHex(Sha1("1")));
  write("manifest", "22");
  write("bundle", "b");
  EXPECT_EQ(files.Read("manifest")->View(), "22");
  EXPECT_EQ(hash(), ToHex(Sha1("22")));
  // A file that is new to the folder may take a moment to be found, at most 50 * 20 ms = 1 s here.
  for (int tries = 0; tries < 50 && !files.Read("bundle"); ++tries) std::this_thread::sleep_for(20ms);
  EXPECT_TRUE(files.Read("bundle"));
}

TEST(ServedFiles, DamagedListsBreakNothing) {
  ServedFiles files("", "key");
  const std::string good = HttpForm().Add("prefix", "zav-config").Add("names", R"(["a.json","Юг","\u0416"])").Body();
  EXPECT_EQ(files.List(good), R"({"a.json":"","Юг":"","Ж":""})");
  // The answers don't matter here; List only has to return from each damaged form.
  Fuzz({good, R"(names=["a","b"])", "names=[[],{},1]"}, 100'000, [&](const std::string& form) { files.List(form); });
}

}  // namespace
