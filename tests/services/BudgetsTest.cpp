/*
 * Checks that a participant who takes too much is stopped while the others carry on. Most tests
 * run a RoomServer in memory: Siege hands it messages link by link, and two callbacks record who
 * was sent what and whose link was cut. They compare these records after an attack, and Advance
 * sets the time where it matters. The last test starts the web service and talks to it through
 * plain sockets, since it needs requests that are malformed or never finished.
 */
#include <arpa/inet.h>
#include <unistd.h>

#include <list>
#include <map>
#include <set>

#include "engine/http/Http.h"
#include "foundation/BuildNumberForInapps.h"
#include "services/Services.h"
#include "services/rooms/RoomServer.h"
#include "support/GameTest.h"
#include "support/Peer.h"
#include "support/TestWeb.h"

namespace {

using peer::Said;

/// An honest master in the room "r", and a peer from another address.
struct Siege {
  // The constant does not get in the way of peer::Hello(): in front of :: only namespaces and
  // types are looked up.
  static constexpr int honest = 1, peer = 2;
  // Both records are declared before the server, whose callbacks write into them, so they exist
  // earlier and are destroyed later.
  std::map<int, std::vector<MessageKind>> heard;
  std::set<int> hungUp;
  RoomServer server{[this](std::span<const int> links, std::string_view message) {
                      for (const int link : links) heard[link].push_back(static_cast<MessageKind>(message[0]));
                    },
                    [this](int link) { hungUp.insert(link); }};

  // The order matters: the honest one creates the room and thereby leads it, as member 1. The peer
  // is only greeted, and a test lets him enter if it needs to.
  Siege() {
    Log::Redirect([](LogLevel, const std::string&) {});
    Greet(honest);
    Create(honest, {.name = "r", .maxPlayers = 10, .properties = {{"EndBrawlfield", false}}});
    Greet(peer);
  }
  ~Siege() { Log::Redirect(nullptr); }

  // Any link but the honest one comes from address 2, so additional guests share the address of
  // the peer.
  void Send(int link, const std::string& message) { server.Received(link, message, link == honest ? 1 : 2); }
  void Greet(int link) { Send(link, peer::Hello()); }
  void Create(int link, const RoomSettings& room) { Send(link, peer::CreateRoom(room)); }
  void Enter(int link, const std::vector<std::string>& companions = {}) {
    Send(link, peer::JoinRoom("r", {companions}));
  }
  void Tell(int link, MessageKind kind, const auto& part) { Send(link, Said(MessageWriter(kind, 0), part)); }
  void TellNumber(int link, MessageKind kind, int32_t number) {
    MessageWriter message(kind, 0);
    message.Number(number);
    Send(link, message.Bytes());
  }
  /// Until the peer is dropped, or so many times.
  void Repeat(int most, const std::function<void(int)>& step) {
    // Ends as soon as any link is cut. The upper bound keeps a server without limits from running
    // forever; the expectations then fail.
    for (int i = 1; i <= most && hungUp.empty(); ++i) step(i);
  }
  int Heard(int link, MessageKind kind) { return static_cast<int>(std::ranges::count(heard[link], kind)); }
};

const std::string large(100'000, 'x');
// View numbers are dealt out in blocks by member number. The peer is member 2, so his block begins
// here, while the honest one uses viewNumbersPerMember + 1.
constexpr int firstViewOfPeer = 2 * viewNumbersPerMember;

TEST(Budgets, WhoFillsTheQueuesOfOthersLosesHisLink) {
  Siege siege;
  siege.Enter(Siege::peer);
  EXPECT_FALSE(siege.server.DismissWhoFloods(Siege::honest));
  const std::string call = Said(MessageWriter(MessageKind::Call, 0), CallRoute{}) + large.substr(0, 20'000);
  // 50 calls of about 20 KB make 1 MB within some 12 seconds. The server does not cut the link by
  // itself, because good listeners keep up.
  for (int turn = 0; turn < 50; ++turn) {
    siege.server.Advance(turn * 0.25);
    siege.Send(Siege::peer, call);
  }
  EXPECT_TRUE(siege.hungUp.empty()) << "good links can take it";
  // The question is about the listener whose queue is full, but the one who loses his link is the
  // one who filled it.
  EXPECT_TRUE(siege.server.DismissWhoFloods(Siege::honest));
  EXPECT_EQ(siege.hungUp, std::set{Siege::peer});
  EXPECT_TRUE(siege.server.DismissWhoFloods(Siege::honest)) << "he may still be full of it";
}

/// 250 KB are all chests, for a newcomer who may be slow.
TEST(Budgets, OnlyWhoLeadsMayTellOneAloneMuch) {
  // The link and the member number of the slow guest are both 3, because he is the third to enter;
  // calls address him by the member number.
  constexpr int slow = 3, deaf = 4, numberOfSlow = 3;
  struct Case {
    std::string_view who;
    int link, kilobytes;
    double saidAt = 60;  // and heard then; another one leads since 30
    bool isDismissed = false;
  };
  for (const auto& [who, link, kilobytes, saidAt, isDismissed] :
       {Case{"leads", Siege::peer, 250},
        {"led as he said it, before his link broke", Siege::honest, 250, 29},
        {"does not lead", Siege::honest, 250, 60, true},
        {"leads, and goes on and on", Siege::peer, 1250, 60, true}}) {
    SCOPED_TRACE(who);
    Siege siege;
    siege.Enter(Siege::peer);
    for (const int guest : {slow, deaf}) {
      siege.Greet(guest);
      siege.Enter(guest);
    }
    // From here on the peer leads, so a call is judged by whether it was said before or after 30.
    siege.server.Advance(30);
    siege.TellNumber(Siege::honest, MessageKind::NewMaster, 2);
    // The call said at 29 arrives at 50, long after the change. It is allowed because its sender
    // led when he said it.
    siege.server.Advance(saidAt < 30 ? 50 : 60);
    const CallRoute route{.target = CallTarget::Player, .player = numberOfSlow};
    const std::string call = Said(MessageWriter(MessageKind::Call, saidAt), route) + large.substr(0, 50'000);
    // Sent in pieces of 50 KB: 5 calls for 250 and 25 for 1250. The larger amount is too much even
    // for a leader.
    for (int told = 0; told < kilobytes; told += 50) siege.Send(link, call);
    // The calls went to the slow guest alone, so nobody may be dismissed on account of the other
    // one.
    EXPECT_FALSE(siege.server.DismissWhoFloods(deaf)) << "his queue is not full of it";
    EXPECT_TRUE(siege.hungUp.empty());
    EXPECT_EQ(siege.server.DismissWhoFloods(slow), isDismissed);
    EXPECT_EQ(siege.hungUp, isDismissed ? std::set{link} : std::set<int>());
  }
}

TEST(Budgets, WhoTakesTooMuchIsToldAndDroppedAlone) {
  const std::map<std::string, void (*)(Siege&)> attacks{
      {"shows much", [](Siege& s) { s.Create(s.peer, {.properties = {{"a", large}}, .shownInLobby = {"a"}}); }},
      {"asks for lists",
       [](Siege& s) { s.Repeat(20'000, [&](int) { s.Send(s.peer, Said(MessageWriter(MessageKind::LeaveRoom))); }); }},
      {"abandons rooms",
       [](Siege& s) {
         // Each round closes the link and opens a new one, so the abandoned rooms cannot be
         // charged to a single link.
         s.Repeat(300, [&](int) {
           s.server.Closed(s.peer);
           s.Greet(s.peer);
           s.Create(s.peer, {.properties = {{"a", ValueList(3000)}}});
         });
       }},
      {"comes again and again to hear a long past",
       [](Siege& s) {
         // The honest one leaves 20 kept calls of 40 KB, about 800 KB. Entering costs the peer one
         // short message but makes the server send all that again.
         const std::string call = Said(MessageWriter(MessageKind::Call, 0), CallRoute{.isKept = true, .view = 1});
         for (int i = 0; i < 20; ++i) s.Send(s.honest, call + large.substr(0, 40'000));
         s.Repeat(200, [&](int) {
           s.Enter(s.peer);
           s.Send(s.peer, Said(MessageWriter(MessageKind::LeaveRoom)));
         });
       }},
      {"invents companions", [](Siege& s) { s.Enter(s.peer, {"a", "b", "c", "d", "e", "f", "g", "h"}); }},
      {"fills the properties",
       [](Siege& s) {
         s.Enter(s.peer);
         s.Repeat(5, [&](int i) { s.Tell(s.peer, MessageKind::RoomProperties, NetProperties{{ToText(i), large}}); });
       }},
      {"keeps calls",
       [](Siege& s) {
         s.Enter(s.peer);
         // The calls carry no content, so it is their number that adds up here.
         s.Repeat(5000, [&](int) { s.Tell(s.peer, MessageKind::Call, CallRoute{.isKept = true, .view = 1}); });
       }},
      {"creates objects", [](Siege& s) {
         s.Enter(s.peer);
         // The numbers come from the peer's own block, so it is the quantity that is refused and
         // not somebody else's number.
         s.Repeat(400,
                  [&](int i) { s.Tell(s.peer, MessageKind::ObjectCreated, ObjectCreation{firstViewOfPeer + i, 1}); });
       }}};
  for (const auto& [name, attack] : attacks) {
    SCOPED_TRACE(name);
    Siege siege;
    attack(siege);
    // Nobody but the peer is cut off, and the last thing he hears is the refusal, so his game can
    // say why.
    EXPECT_EQ(siege.hungUp, std::set{Siege::peer});
    EXPECT_EQ(siege.heard[Siege::peer].back(), MessageKind::Refused);

    // Counted first, because some attacks have already changed properties. The honest one hears
    // his own change too, and one more message proves that he can still write as much as before.
    const int before = siege.Heard(Siege::honest, MessageKind::RoomProperties);
    siege.Tell(Siege::honest, MessageKind::RoomProperties, NetProperties{{"mine", large}});
    siege.Tell(Siege::honest, MessageKind::ObjectCreated, ObjectCreation{viewNumbersPerMember + 1, 1});
    EXPECT_EQ(siege.Heard(Siege::honest, MessageKind::RoomProperties), before + 1);
    EXPECT_TRUE(siege.server.Knows(Siege::honest));
  }
}

TEST(Budgets, WhoFloodsTheServerTakesNobodyWithHimWhoSharesHisAddress) {
  constexpr int classmate = 3;
  Siege siege;
  siege.Greet(classmate);
  // The classmate shares the peer's address, so a limit that blocked the whole address would cut
  // his five pings off as well.
  siege.Repeat(20'000, [&](int) { siege.Send(Siege::peer, peer::Ping()); });
  for (int i = 0; i < 5; ++i) siege.Send(classmate, peer::Ping());
  EXPECT_EQ(siege.hungUp, std::set{Siege::peer});
}

TEST(Budgets, WhatLeaversWroteCannotPileUp) {
  Siege siege;
  for (int visit = 0; visit < 4; ++visit) {
    siege.Enter(Siege::peer);
    siege.Tell(Siege::peer, MessageKind::RoomProperties, NetProperties{{ToText(visit), large}});
    siege.Send(Siege::peer, Said(MessageWriter(MessageKind::LeaveRoom)));
  }
  // Four visits bring four changes. The fifth message removes an earlier property, since those who
  // wrote them have left and 100 KB from every visit would add up.
  EXPECT_EQ(siege.Heard(Siege::honest, MessageKind::RoomProperties), 4 + 1) << "the last one takes one back";
}

TEST(Budgets, AMemberCannotTakeWhatIsTheMasters) {
  Siege siege;
  siege.Enter(Siege::peer);
  siege.Tell(Siege::honest, MessageKind::ObjectCreated,
             ObjectCreation{viewNumbersPerMember + 1, 1, false, false, Personal::Character});
  // The property exists since the room was created and belongs to the master, and the master has
  // not been silent long enough to be replaced.
  siege.Tell(Siege::peer, MessageKind::RoomProperties, NetProperties{{"EndBrawlfield", true}});
  siege.TellNumber(Siege::peer, MessageKind::NewMaster, 2);
  EXPECT_EQ(siege.Heard(Siege::honest, MessageKind::RoomProperties), 0);
  EXPECT_EQ(siege.Heard(Siege::honest, MessageKind::NewMaster), 0);

  siege.server.Advance(7);
  siege.TellNumber(Siege::peer, MessageKind::NewMaster, 2);
  EXPECT_EQ(siege.Heard(Siege::honest, MessageKind::NewMaster), 1) << "a silent master is replaced";
  // The peer leads by now, but even that gives him no right to remove the character of another
  // player.
  siege.TellNumber(Siege::peer, MessageKind::ObjectDestroyed, viewNumbersPerMember + 1);
  EXPECT_EQ(siege.Heard(Siege::honest, MessageKind::ObjectDestroyed), 0) << "a character stays its player's";
}

TEST(Budgets, WhoLedTheRoomUndoesNothingOfWhoLeadsItNow) {
  Siege siege;
  siege.Enter(Siege::peer);
  siege.TellNumber(Siege::honest, MessageKind::NewMaster, 2);
  // Tells whether a change was passed on, by comparing what the peer heard before and after it.
  const auto changesWith = [&](int link, bool hasEnded) {
    const int before = siege.Heard(Siege::peer, MessageKind::RoomProperties);
    siege.Tell(link, MessageKind::RoomProperties, NetProperties{{"EndBrawlfield", hasEnded}});
    return siege.Heard(Siege::peer, MessageKind::RoomProperties) > before;
  };
  // The former leader is still believed until the new one has written the property himself; from
  // then on his changes are ignored.
  EXPECT_TRUE(changesWith(Siege::honest, true)) << "he may not have heard of it yet";
  EXPECT_TRUE(changesWith(Siege::peer, false));
  EXPECT_FALSE(changesWith(Siege::honest, true));
  MessageWriter hidden(MessageKind::Listed, 0);
  hidden.Number(false);
  siege.Send(Siege::honest, hidden.Bytes());
  EXPECT_EQ(siege.Heard(Siege::peer, MessageKind::Listed), 0);
}

TEST(Budgets, APlayerHasOneCharacterAndOneVehicleOfHisOwn) {
  Siege siege;
  siege.Enter(Siege::peer);
  // One counter runs through all four attempts, so each has a fresh view number. The second
  // character and the second vehicle are therefore refused for what they are, which leaves 2 of 4.
  for (int number = firstViewOfPeer; const Personal personal : {Personal::Character, Personal::Vehicle})
    for (int time = 0; time < 2; ++time)
      siege.Tell(Siege::peer, MessageKind::ObjectCreated, ObjectCreation{++number, 1, false, false, personal});
  EXPECT_EQ(siege.Heard(Siege::honest, MessageKind::ObjectCreated), 2);
}

// --- The web service ---

class RawConnection {
 public:
  // The socket is already open here, as members are initialised before the constructor's body.
  explicit RawConnection(uint16_t port) {
    const sockaddr_in address{AF_INET, htons(port), {htonl(INADDR_LOOPBACK)}};
    EXPECT_EQ(connect(_socket, reinterpret_cast<const sockaddr*>(&address), sizeof address), 0);
  }
  ~RawConnection() { close(_socket); }

  // Without MSG_NOSIGNAL, writing to a connection that the server has closed would end the whole
  // test process. This way it only returns false.
  bool Send(const std::string& bytes) const { return send(_socket, bytes.data(), bytes.size(), MSG_NOSIGNAL) > 0; }
  // Reads until the server closes the connection or an error occurs, so it is meant for requests
  // after which the server hangs up.
  std::string Reply() const {
    std::string reply;
    char buffer[4096];
    for (ssize_t count; (count = recv(_socket, buffer, sizeof buffer, 0)) > 0;) reply.append(buffer, count);
    return reply;
  }

 private:
  int _socket = socket(AF_INET, SOCK_STREAM, 0);
};

GAME_TEST(Budgets, TheWebServiceReadsAndAnswersOnlySoMuch) {
  // Port 0 lets the system choose a free one, which is then read back from the address.
  const Services services({.port = 0});
  const uint16_t port = services.Address().port;
  const std::string post = "POST /ravlo/action.php HTTP/1.1\r\n", file = "ravlo-config/android/CurrentVersion.json";
  // Encoded and chunked bodies are refused with 415, and a missing length with 411. The last
  // request names the same range three times and must still get the 5 bytes once; the "\r" keeps 5
  // from matching 50.
  const std::pair<std::string, std::string> cases[] = {
      {post + "Content-Encoding: br\r\nContent-Length: 600\r\n", " 415 "},
      {post + "Transfer-Encoding: chunked\r\n", " 415 "},
      {post, " 411 "},
      {"GET /" + file + " HTTP/1.1\r\nRange: bytes=0-,0-,0-\r\n", "Content-Length: 5\r"}};
  for (const auto& [head, expected] : cases) {
    const RawConnection connection(port);
    connection.Send(head + "\r\n");
    EXPECT_NE(connection.Reply().find(expected), std::string::npos) << head;
  }

  // Up to 100 MB without a line end are offered. Sending has to fail at some point, which shows
  // that the server has hung up.
  const RawConnection endless(port);
  int sent = 0;
  while (sent < 1000 && endless.Send(large)) ++sent;
  EXPECT_LT(sent, 1000) << "a line without an end is not read to its end";

  // A list never moves its elements. A copied connection would close the same socket twice.
  std::list<RawConnection> slow;
  // Each sends one letter and then stays open, until after the proper request below has been
  // answered.
  for (int i = 0; i < 20; ++i) slow.emplace_back(port).Send("G");
  const auto request = Http::Get(services.Address().Web() + file, {.silenceLimit = 8});
  Finish(request);
  EXPECT_EQ(request->body, BuildNumberForInapps::BuildNumber) << "slow connections hold up nobody";
}

}  // namespace
