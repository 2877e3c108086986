/*
 * Sends requests to a TestWeb, which answers the paths it was given and remembers what it was
 * asked. A request comes back unfinished and is completed in later frames, so the tests step the
 * game or call Finish before they look at the result. Failures are told in the request's error,
 * not thrown. The last two tests cover requests that are still under way when the game ends.
 */
#include "engine/core/Routine.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/http/Http.h"
#include "engine/http/HttpForm.h"
#include "support/GameTest.h"
#include "support/TestWeb.h"

namespace {

GAME_TEST(Http, PostsAFormAndItsHeaders) {
  TestWeb web;
  web.Answer("/action.php", {.body = "12"});
  HttpForm form;
  // A space, "&", "+" and Cyrillic letters have to be escaped in a form, or the fields would come
  // apart or change when read back.
  form.Add("action", "create_player").Add("name", "Юра & Co+").Add("rank", 7);
  const auto request = Http::Post(web.At("/action.php"), form, {.headers = {{"Authorization", "abc"}}});
  EXPECT_FALSE(request->isDone);
  EXPECT_EQ(request->status, -1);
  Finish(request);
  EXPECT_TRUE(request->HasSucceeded()) << request->error;
  EXPECT_EQ(request->body, "12");
  EXPECT_EQ(web.Asked().at(0).authorization, "abc");
  const HttpForm::Fields fields{{"action", "create_player"}, {"name", "Юра & Co+"}, {"rank", "7"}};
  EXPECT_EQ(HttpForm::Read(web.Asked().at(0).body), fields);
}

// The address is taken by value because the routine outlives the call that started it. The string
// behind body has to live until the routine has ended.
Routine Load(std::string address, std::string* body) {
  const auto request = Http::Get(address);
  co_await request;
  *body = request->body;
}

GAME_TEST(Http, ARoutineWaitsForBytes) {
  TestWeb web;
  // Zero bytes would end a C string early, and 0xff is not valid UTF-8, so this shows that the
  // body is handled as plain bytes.
  const std::string bytes = std::string(100'000, '\0') + "\xff";
  web.Answer("/bytes", {.body = bytes});
  std::string body;
  const RoutineHandle routine = Routines::Start(nullptr, Load(web.At("/bytes"), &body));
  // The sleep gives the answer real time to arrive. The limit of 10,000 rounds turns a lost answer
  // into a failure instead of an endless loop.
  for (int i = 0; i < 10'000 && routine.IsRunning(); ++i) {
    Steps(1);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  // EXPECT_EQ would print both bodies, 100,001 bytes each, when they differ.
  EXPECT_TRUE(body == bytes);
}

GAME_TEST(Http, TellsWhyThereIsNoAnswer) {
  TestWeb web;
  web.Answer("/large", {.body = std::string(100'000, 'a')});
  web.Answer("/silent", {.isSilent = true});
  const auto missing = Http::Get(web.At("/missing"));
  // One byte less than the answer has.
  const auto large = Http::Get(web.At("/large"), {.sizeLimit = 99'999});
  const auto silent = Http::Get(web.At("/silent"), {.silenceLimit = 1});
  const auto closed = Http::Get("http://127.0.0.1:1/");
  // The name begins like a loopback address, so a check of its first digits alone would take it
  // for this machine.
  const auto open = Http::Get("http://127.example.com/");  // unencrypted, to another machine
  const auto file = Http::Get("file:///etc/hostname");
  EXPECT_FALSE(open->isDone);  // never inside the call
  for (const auto& request : {missing, large, silent, closed, open, file}) {
    Finish(request);
    EXPECT_FALSE(request->HasSucceeded());
    // A 404 is still an answer: the request has not succeeded, but its error stays empty, unlike
    // that of the other five.
    EXPECT_EQ(request->error.empty(), request == missing) << request->error;
  }
  EXPECT_EQ(missing->status, 404);
  EXPECT_EQ(silent->status, -1);
  EXPECT_EQ(large->error, "the answer is too large");
  EXPECT_EQ(open->error, "127.example.com may only be asked over https");
}

GAME_TEST(Http, AGameEndsWithoutWaitingForAnswers) {
  TestWeb web;
  web.Answer("/silent", {.isSilent = true});
  Http::Get(web.At("/silent"));
  // One handle is dropped and one is kept, and neither request has an answer when the test ends.
  const auto kept = Http::Get(web.At("/silent"));
  Steps(3);
}

class Leaver : public Component {
 public:
  std::string address;

  // Runs while the game is being taken down, and nobody waits for the handle.
  void OnDestroy() override { Http::Post(address, "farewell"); }
};

DESCRIBE(Leaver, Component) { FIELD(address); }

GAME_TEST(Http, WhatAGameSaysAtItsEndIsHeard) {
  TestWeb web;
  web.Answer("/bye", {});
  SceneObject::Create("leaver").Add<Leaver>().address = web.At("/bye");
  Frame::Quit();
  // Looked at right after Quit, so the farewell must have arrived by the time Quit returns.
  ASSERT_EQ(web.Asked().size(), 1u);
  EXPECT_EQ(web.Asked().at(0).body, "farewell");
}

}  // namespace
