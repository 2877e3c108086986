/*
 * Tests how a player keeps his place in a room when one connection ends and he returns over
 * another. Ways plays the network: what LastingLinks sends to a way lands in heard or tickets, and
 * whom it hangs up on lands in hungUp. The tests speak through Say, Ping and Return, break links
 * with Closed, and compare what the others heard. Whoever returns shows a ticket and the number of
 * messages he has had, which Count works out from heard. Time moves only through Advance, so
 * minutes of absence pass at once.
 */
#include <map>
#include <set>

#include "services/rooms/LastingLinks.h"
#include "support/GameTest.h"
#include "support/Peer.h"

namespace {

/// Peers in one room, by their ways to the server, with all that they hear.
struct Ways {
  // These stand before links because its callbacks write to them: they are built before it and
  // destroyed after it.
  std::map<int, std::vector<std::string>> heard;
  std::map<int, Ticket> tickets;
  std::set<int> hungUp;
  std::size_t told = 0;  // in bytes
  LastingLinks links{[this](std::span<const int> ways, std::string_view message) {
                       for (const int way : ways) Hear(way, message);
                     },
                     [this](int way) { hungUp.insert(way); }};

  Ways() {
    Log::Redirect([](LogLevel, const std::string&) {});
    for (const int way : {1, 2}) Enter(way);
    Wait(20);
  }
  ~Ways() { Log::Redirect(nullptr); }

  void Hear(int way, std::string_view message) {
    told += message.size();
    MessageReader reader(message);
    if (reader.Number<MessageKind>() == MessageKind::Ticket) tickets[way] = reader.ReadTicket();
    else heard[way].emplace_back(message);
  }
  void Enter(int way) {
    links.Received(way, peer::Hello());
    links.Received(way, way == 1 ? peer::CreateRoom({.name = "r"}) : peer::JoinRoom("r"));
  }
  /// Everybody says that he is there.
  void Wait(int seconds) {
    // A ping may bring a new ticket while tickets is being walked through, which std::map allows,
    // since inserting leaves its iterators valid.
    for (; seconds > 0; --seconds) {
      links.Advance(links.Time() + 1);
      for (const auto& [way, ticket] : tickets) Ping(way);
    }
  }
  void Ping(int way) {
    if (!hungUp.contains(way)) links.Received(way, peer::Ping(links.Time(), Count(way)));
  }
  void Say(int way, const std::string& text) {
    links.Received(way, peer::Said(MessageWriter(MessageKind::PlayerProperties, 0), NetProperties{{"said", text}}));
  }
  void Return(int way, Ticket ticket, uint32_t count) {
    ticket.heard = count;
    links.Received(way, peer::Said(MessageWriter(MessageKind::Ticket), ticket));
  }
  /// How much of the room has come.
  uint32_t Count(int way) {
    // Counting starts at the Joined message, as nothing before it belongs to the room. Without one
    // the range is empty and the count is 0.
    const auto joined = std::ranges::find(heard[way], static_cast<char>(MessageKind::Joined), &First);
    return static_cast<uint32_t>(std::count_if(joined, heard[way].end(), Backlog::Counts));
  }
  // Relies on the text being the last thing in the message, so that texts of one letter spell what
  // was heard, in order.
  std::string Words(int way) {
    std::string words;
    for (const std::string& message : heard[way])
      if (First(message) == static_cast<char>(MessageKind::PlayerProperties)) words += message.back();
    return words;
  }
  static char First(const std::string& message) { return message[0]; }
};

TEST(LastingLinks, WhoComesBackHearsWhatHeMissedOnceAndInOrder) {
  Ways ways;
  ways.Say(1, "a");
  // The count includes "a" but not "b". So "b" and "c" are repeated on way 3, "d" comes directly,
  // and "a" must not come again.
  const uint32_t count = ways.Count(2);
  ways.Say(1, "b");  // gets lost on the way
  ways.links.Closed(2);
  ways.Say(1, "c");
  ways.Return(3, ways.tickets[2], count);
  ways.Say(1, "d");
  EXPECT_EQ(ways.Words(3), "bcd");
  EXPECT_EQ(ways.tickets[3].heard, 0u);
  ways.Say(3, "e");
  EXPECT_EQ(ways.Words(1), "e");
  EXPECT_EQ(ways.links.Rooms().LinkCount(), 2);
}

TEST(LastingLinks, WhoIsBackIsNotTakenForSilent) {
  Ways ways;
  const ObjectCreation character{
      .number = 2 * viewNumbersPerMember + 1, .viewCount = 1, .personal = Personal::Character, .path = "character"};
  ways.links.Received(2, peer::Said(MessageWriter(MessageKind::ObjectCreated, 0), character));
  ways.links.Closed(2);
  // After five silent seconds he is reported away, and his return makes the second such message. A
  // third would mean that the next 0.6 seconds were added to the old silence.
  ways.links.Advance(ways.links.Time() + 5);
  ways.Return(3, ways.tickets[2], ways.Count(2));
  ways.links.Advance(ways.links.Time() + 0.6);  // his next word is on its way
  EXPECT_EQ(std::ranges::count(ways.heard[1], static_cast<char>(MessageKind::PlayerAway), &Ways::First), 2);
}

/// A telephone may rest again and again in ten minutes of a battle royale.
TEST(LastingLinks, TheTimeForAbsencesComesBack) {
  Ways ways;
  uint32_t before = ways.Count(2);
  for (int way = 2; way < 10; ++way) {
    // A way that came back has only the newer messages, so they are added to the count with which
    // the way before it left.
    const auto count = [&] {
      return way == 2 ? before
                      : before + static_cast<uint32_t>(std::ranges::count_if(ways.heard[way], Backlog::Counts));
    };
    // Each round is 100 seconds of presence and 20 of absence. Eight rounds make 160 seconds of
    // absence in all, which must not add up against him.
    for (int second = 0; second < 100; ++second) {
      ways.links.Advance(ways.links.Time() + 1);
      ways.Ping(1);
      ways.links.Received(way, peer::Ping(ways.links.Time(), count()));
    }
    before = count();
    ways.links.Closed(way);
    for (int second = 0; second < 20; ++second) ways.links.Advance(ways.links.Time() + 1), ways.Ping(1);
    ways.Return(way + 1, ways.tickets[way], before);
    ASSERT_FALSE(ways.hungUp.contains(way + 1)) << "after " << way - 1 << " rests";
  }
}

/// Whatever is wrong with a ticket, its owner goes on, and so does the service.
TEST(LastingLinks, AFalseTicketCostsOnlyWhoShowsIt) {
  Ways ways;
  const Ticket good = ways.tickets[2];
  const uint32_t count = ways.Count(2);
  ways.links.Received(7, std::string(1, static_cast<char>(MessageKind::Ticket)));
  ways.links.Received(7, std::string(1, static_cast<char>(MessageKind::Ping)));
  ways.links.Received(7, "");
  ways.links.Received(2, std::string(1, static_cast<char>(MessageKind::Ping)));
  int way = 10;
  // An empty and a wrong secret, two links that do not exist, and two counts above what was sent.
  // Each costs the caller his way, while way 2 stays and hears "x".
  for (const auto& [ticket, heard] : std::initializer_list<std::pair<Ticket, uint32_t>>{{{good.link, ""}, count},
                                                                                        {{good.link, "guess"}, count},
                                                                                        {{99, good.secret}, count},
                                                                                        {{-1, good.secret}, count},
                                                                                        {good, count + 1},
                                                                                        {good, UINT32_MAX}}) {
    ways.Return(++way, ticket, heard);
    EXPECT_TRUE(ways.hungUp.contains(way)) << way;
  }
  ways.Say(1, "x");
  EXPECT_EQ(ways.Words(2), "x");

  ways.Return(20, good, ways.Count(2));
  EXPECT_TRUE(ways.hungUp.contains(2));
  // The same ticket is taken a second time because way 20 has not said anything yet. After way 21
  // has spoken it is void.
  ways.Return(21, good, ways.Count(2));  // the answer got lost, and so did its ticket
  ways.Say(21, "y");
  ways.Return(22, good, ways.Count(2));
  EXPECT_TRUE(ways.hungUp.contains(22)) << "a ticket that was used is worth nothing";
  EXPECT_EQ(ways.Words(1), "y");
}

TEST(LastingLinks, NobodyMakesTheServiceKeepOrRepeatMuch) {
  const std::string large(200'000, 'x');
  {
    Ways ways;
    Ticket ticket = ways.tickets[2];
    // Ten texts of 20,000 bytes make 200,000 to repeat for each return. For 2990 returns that
    // would be 598 million bytes, while the limit below allows about 200 full repeats.
    for (int i = 0; i < 10; ++i) ways.Say(1, large.substr(0, 20'000));
    const std::size_t before = ways.told;
    for (int way = 10; way < 3000; ++way) {  // again and again, and he has never heard anything
      ways.Return(way, ticket, ways.Count(2) - 10);
      if (ways.tickets.contains(way)) ticket = ways.tickets[way];
    }
    EXPECT_LT(ways.told - before, 40'000'000u);
  }
  Ways ways;
  for (int i = 0; i < 600 && !ways.hungUp.contains(2); ++i) {  // he confirms nothing
    for (int j = 0; j < 5; ++j) ways.Say(1, large.substr(0, 20'000));
    ways.links.Advance(ways.links.Time() + 1);
    ways.Ping(1);
  }
  EXPECT_EQ(ways.hungUp, std::set{2});
}

TEST(LastingLinks, WhoeverConfirmsNothingCostsNobodyElseOfHisAddress) {
  Ways ways;
  constexpr int talker = 1, listener = 9;
  std::set<int> deaf{2};
  for (int way = 3; way <= listener; ++way) {
    ways.Enter(way);
    if (way != listener) deaf.insert(way);
  }
  const std::string large(20'000, 'x');
  for (int second = 0; second < 300 && ways.hungUp.empty(); ++second) {
    for (int i = 0; i < 4; ++i) ways.Say(talker, large);
    ways.links.Advance(ways.links.Time() + 1);
    for (const int way : {talker, listener}) ways.Ping(way);
  }
  // Checked first, because an empty set would pass the next check without proving anything.
  EXPECT_FALSE(ways.hungUp.empty());
  EXPECT_TRUE(std::ranges::includes(deaf, ways.hungUp));
}

TEST(LastingLinks, HalfOpenLinksEndSoon) {
  Ways ways;
  for (int way = 100; way < 200; ++way) {  // each comes only to break his link
    ways.Enter(way);
    ways.links.Closed(way);
  }
  EXPECT_EQ(ways.links.Rooms().LinkCount(), 2);
  ways.links.Closed(2);
  EXPECT_EQ(ways.links.Rooms().PlayerCount(), 2);
  // Wait pings every way that has a ticket, so without this the closed way 2 would go on speaking.
  ways.tickets.erase(2);
  ways.Wait(26);
  EXPECT_EQ(ways.links.Rooms().PlayerCount(), 2) << "he may still come back";
  ways.Wait(6);
  EXPECT_EQ(ways.links.Rooms().PlayerCount(), 1);
}

}  // namespace
