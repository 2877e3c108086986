#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/network/ServiceAddress.h"

class Backend;
class ServedFiles;
struct HttpRequest;
struct Transfer;

/// A web server that answers as a test tells it, and notes what it was asked.
///
///   TestWeb web;
///   web.Answer("/action.php", {.body = "12"});
///   …                                              // the game asks web.At("/action.php")
///   EXPECT_EQ(web.Asked().back().body, "action=…");
class TestWeb {
 public:
  struct Reply {
    int status = 200;
    std::string body;
    bool isSilent = false;  // takes the request and never answers
    bool isCut = false;     // breaks off in the middle of the body
  };
  struct Request {
    std::string path;
    std::string body;
    std::string authorization;
  };

  TestWeb();
  ~TestWeb();

  /// From now on; every other path is answered with 404.
  void Answer(const std::string& path, Reply reply);
  std::vector<Request> Asked() const;
  std::string At(const std::string& path) const;
  /// For Http::SetServer: the game then takes it for its own servers.
  ServiceAddress Address() const;

 private:
  struct Host;
  std::unique_ptr<Host> _host;
};

/// Steps the game until the condition holds, which waits for another thread; says whether it ever did.
bool Await(const std::function<bool()>& condition);
/// The game comes back from the background, and learns from its server that it is this time.
void ComeBackAt(TestWeb& web, int time);
/// Steps the game until the answer is there.
void Finish(const std::shared_ptr<HttpRequest>& request);
/// Finishes a request to the game's servers with these, without a socket: for Http::SetCarrier.
void AnswerWith(Transfer& transfer, Backend& backend, ServedFiles& files);
