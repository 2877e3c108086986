/*
 * Checks the backend by sending it signed form bodies and comparing the answer's text, its status
 * or the player found afterwards. A request runs from an HttpForm through Ask, which derives the
 * secret from the form's id and takes a fresh number, to Send, which signs the body and calls Act.
 * Create has to come first, because it registers a player under the very secret that Ask will
 * derive later. Circle builds on these helpers for tests about parties and calls into matches.
 * Where time matters, a test moves the device clock instead of waiting.
 */
#include "engine/core/Clock.h"
#include "engine/crypto/Crypto.h"
#include "engine/http/HttpForm.h"
#include "services/Budgets.h"
#include "services/backend/Backend.h"
#include "support/FullDisk.h"
#include "support/Fuzz.h"
#include "support/GameTest.h"
#include "support/TemporaryFolder.h"

namespace {

// Has to be the same for the Backend constructed in a test and for the signature made in Send,
// otherwise requests end with status 403.
const std::string key = "fourteen bytes";

// Derived from the id alone, so that Ask can work it out again from a form: player 2 has 32 times
// "s" followed by "2".
std::string Secret(int64_t player) { return Join(std::string(32, 's'), player); }

// Signs exactly the bytes that are sent and appends the request's number to the secret, as in
// "sss…2:7". The backend acts once on a number of a player, so callers choose it with care:
// repeating one is how a test plays a repeated request.
Backend::Answer Send(Backend& backend, const std::string& body, const std::string& secret, int number) {
  return backend.Act(body, ToHex(HmacSha1(key, body)), Join(secret, ":", number));
}

/// As the player whom the form names.
std::string Ask(Backend& backend, const HttpForm& form) {
  // Shared by all tests of the process and only ever growing, so no request of Ask looks like a
  // repetition. It is raised before use and starts with 1, which leaves 0 to Create.
  static int number = 0;
  // Stays 0 if the form has no id; the request then carries a secret that belongs to none of the
  // created players.
  int64_t id = 0;
  const HttpForm::Fields fields = HttpForm::Read(form.Body()).value();
  for (const auto& [name, value] : fields)
    if (name == "id") id = ReadInt64(value).value();
  return Send(backend, form.Body(), Secret(id), ++number).text;
}

// Guesses the id that the backend will give next, the first one that Find does not know, and
// registers with the secret of that id. With players 1 and 2 present it sends Secret(3) and
// expects 3 back. If the guess were wrong, later calls of Ask for this player would show the wrong
// secret. A refusal such as "fail" is no number and becomes 0.
int64_t Create(Backend& backend, const std::string& name) {
  int64_t next = 1;
  while (backend.Find(next)) ++next;
  const HttpForm form = HttpForm().Add("action", "create_player").Add("name", name);
  return ReadInt64(Send(backend, form.Body(), Secret(next), 0).text).value_or(0);
}

// For actions of one player towards another. The first id is the one who acts, and Ask takes the
// secret from it.
HttpForm About(const char* action, int64_t id, int64_t other) {
  return HttpForm().Add("action", action).Add("id", id).Add("playerId", other);
}

// An empty order number is allowed and matters: such purchases cannot be recognised as repeated,
// so each one counts.
HttpForm Purchase(int64_t id, int cents, const std::string& order) {
  return HttpForm().Add("action", "add_purchase").Add("id", id).Add("inapp", cents).Add("transaction_id", order);
}

TEST(Backend, KeepsWhatAPlayerReports) {
  Backend backend("", key);
  // Quotes and SQL inside a name have to come back unchanged, which they do only if the name
  // reaches the database as a value and not as part of a statement.
  const std::string name = "Юра'); DROP TABLE players; --";
  const int64_t id = Create(backend, name);
  ASSERT_GT(id, 0);
  // Names need not be unique; the second player gets an id of his own.
  EXPECT_NE(Create(backend, name), id);
  Ask(backend, HttpForm().Add("action", "update_player").Add("id", id).Add("skin", "red").Add("rank", 7));
  // An empty skin does not erase "red", and the rank, which is not mentioned here, keeps its 7.
  Ask(backend, HttpForm().Add("action", "update_player").Add("id", id).Add("skin", "").Add("netVersion", "a_1"));
  Ask(backend, HttpForm().Add("action", "update_player_online").Add("id", id).Add("roomName", "r").Add("map", "m"));
  const auto player = backend.Find(id);
  ASSERT_TRUE(player);
  EXPECT_EQ(player->name, name);
  EXPECT_EQ(player->skin, "red");
  EXPECT_EQ(player->rank, "7");
  EXPECT_EQ(player->netVersion, "a_1");
  EXPECT_EQ(player->room, "r");
  // Unlike the fields of update_player, a room that is left out is cleared: the player is no
  // longer in one.
  Ask(backend, HttpForm().Add("action", "update_player_online").Add("id", id).Add("map", "m"));
  EXPECT_EQ(backend.Find(id)->room, "");
}

TEST(Backend, CountsAnOrderOnce) {
  Backend backend("", key);
  const int64_t id = Create(backend, "a");
  // A repeated order is answered with "0" like the first, so that a client stops sending it, but
  // adds nothing. Counted are 99 once and 50 twice, which gives the 3 purchases and 199 cents
  // below.
  for (const auto& [cents, order] : {std::pair(99, "A"), std::pair(99, "A"), std::pair(50, ""), std::pair(50, "")})
    EXPECT_EQ(Ask(backend, Purchase(id, cents, order)), "0");
  // Neither a negative amount nor a player who does not exist may leave a trace in the totals.
  EXPECT_EQ(Ask(backend, Purchase(id, -5, "B")), "fail");
  EXPECT_EQ(Ask(backend, Purchase(id + 1, 5, "C")), "fail");
  EXPECT_EQ(backend.Find(id)->purchases, 3);
  EXPECT_EQ(backend.Find(id)->cents, 199);
  // Twice the budget of a day is attempted, with a different long order number each time, on top
  // of the 3 already counted. Answers are ignored here; what matters is that the count stops at
  // the budget.
  for (int order = 0; order < 2 * budgets::purchasesOfDay; ++order)
    Ask(backend, Purchase(id, 1, Join(order, std::string(9000, 'x'))));
  EXPECT_LE(backend.Find(id)->purchases, budgets::purchasesOfDay);
}

TEST(Backend, APurchaseBelongsToWhoeverShowsItsReceiptFirst) {
  const std::string storeKey = "the store's";
  Backend backend("", key, storeKey);
  const int64_t ann = Create(backend, "Ann"), bob = Create(backend, "Bob");
  std::string receipt = R"({"product":"gold","token":"t1"})";
  // Captures the receipt by reference, so that the loop at the end can swap its text and still
  // have it properly signed.
  const auto claim = [&](int64_t id, const std::string& signedWith) {
    return Ask(backend, HttpForm()
                            .Add("action", "claim_purchase")
                            .Add("id", id)
                            .Add("receipt", receipt)
                            .Add("signature", ToHex(HmacSha1(signedWith, receipt))));
  };
  // Signed with the key for requests instead of the store's, the claim is refused with "1". It
  // must not reserve the receipt for Bob either, or Ann's claim after it would get "4".
  EXPECT_EQ(claim(bob, key), "1");
  EXPECT_EQ(claim(ann, storeKey), "0");
  // A repeated claim by the owner succeeds again, while the same receipt from another player is
  // answered with "4".
  EXPECT_EQ(claim(ann, storeKey), "0") << "she never heard the answer";
  EXPECT_EQ(claim(bob, storeKey), "4");
  // These are signed correctly, so they get past the signature and test the reading: nothing, a
  // cut object, an array, and a token that is a number instead of text.
  for (const std::string nonsense : {"", "{", "[]", R"({"token":7,"product":"gold"})"}) {
    receipt = nonsense;
    EXPECT_EQ(claim(ann, storeKey), "1") << nonsense;
  }
}

TEST(Backend, RanksAPlayerAmongHisFriends) {
  Backend backend("", key);
  // The quote in Bob's name would end a JSON string too early; the answers below show it as an
  // apostrophe. The stranger's 999 letters are cut to 19 when they are told to others.
  const int64_t ann = Create(backend, "Ann"), bob = Create(backend, "B\"}ob"),
                stranger = Create(backend, std::string(999, 'x'));
  const auto win = [&](int64_t id, int stars, int game) {
    return Ask(backend,
               HttpForm().Add("action", "update_player_stars").Add("id", id).Add("stars", stars).Add("game", game));
  };
  // The list of friends ends in rubbish, here "1,2,x],[". The readable ids still count, and the
  // rest must not get into the answer.
  const auto ask = [&](const std::string& action) {
    return Ask(backend, HttpForm().Add("action", action).Add("id", ann).Add("friends", Join(ann, ",", bob, ",x],[")));
  };
  EXPECT_EQ(ask("get_my_rank"), R"({"place":0,"stars":0})");
  // Stars of a game add up rather than replace each other: Ann has 2 + 1 = 3 in game 1 and 9 in
  // game 2, together 12. The stranger's 99 must not show up in answers about her friends.
  for (const auto& [id, stars, game] :
       {std::tuple(ann, 2, 1), {ann, 1, 1}, {bob, 5, 1}, {ann, 9, 2}, {stranger, 99, 1}})
    EXPECT_EQ(win(id, stars, game), "0");
  // Refused in turn for negative stars, a game out of range, too many stars at once and an unknown
  // player. The 12 stars below prove that none of them was added.
  for (const auto& [id, stars, game] : {std::tuple(ann, -1, 1), {ann, 1, 15}, {ann, 1000, 1}, {stranger + 1, 1, 1}})
    EXPECT_EQ(win(id, stars, game), "fail");
  EXPECT_EQ(ask("get_my_rank"), R"({"place":1,"stars":12})");
  EXPECT_EQ(ask("get_top_leaderboards_stars"),
            R"({"1":{"id":1,"nick":"Ann","stars":12},"2":{"id":2,"nick":"B'}ob","stars":5}})");
  // The outer key is the game and the inner one the place. Bob leads game 1 with 5 against 3, and
  // game 2 lists Ann alone because he won nothing there.
  EXPECT_EQ(ask("get_leaderboards_stars"),
            R"({"1":{"1":{"id":2,"nick":"B'}ob","stars":5},"2":{"id":1,"nick":"Ann","stars":3}},)"
            R"("2":{"1":{"id":1,"nick":"Ann","stars":9}}})");

  // An empty list compares him with everybody, so the stranger's 99 stars push the 12 down to
  // second place.
  EXPECT_EQ(Ask(backend, HttpForm().Add("action", "get_my_rank").Add("id", ann).Add("friends", "")),
            R"({"place":2,"stars":12})")
      << "without a friends service he stands among all";
  const HttpForm all = HttpForm().Add("action", "get_top_leaderboards_stars").Add("id", ann).Add("friends", "");
  EXPECT_EQ(ReadJson(Ask(backend, all))->at("1").at("nick"), std::string(19, 'x'));
}

GAME_TEST(Backend, StarsAreWonInMatchesThatTakeTheirTime) {
  Backend backend("", key);
  const int64_t id = Create(backend, "a");
  // Returns how many of the attempts were accepted; a refused one is expected to fail and is
  // simply not counted.
  const auto win = [&](int times) {
    int taken = 0;
    for (; times > 0; --times)
      taken +=
          Ask(backend,
              HttpForm().Add("action", "update_player_stars").Add("id", id).Add("stars", 100).Add("game", 1)) == "0";
    return taken;
  };
  // Of 100 wins at the same moment 5 are taken. After 120 more seconds there is room for 2, so the
  // allowance grows back with time instead of being restored in full.
  EXPECT_EQ(win(100), 5) << "some may have been quick";
  Clock::SetDeviceTime(Clock::DeviceTime() + 120);
  EXPECT_EQ(win(100), 2);
}

GAME_TEST(Backend, AnAddressBringsOnlySoManyPlayersAnHour) {
  Clock::SetDeviceTime(Clock::DeviceTime());
  Backend backend("", key);
  // Calls Act directly, because Send has no parameter for the address. The number can stay 1
  // throughout: creating a player again with a known secret returns his id.
  const auto create = [&](int player, const std::string& address) {
    const std::string body = "action=create_player";
    return backend.Act(body, ToHex(HmacSha1(key, body)), Secret(player) + ":1", address).text;
  };
  // Uses up the budget of address "a" exactly. The next newcomer fails there but gets in from "b",
  // and his id shows that the failed attempt used up no number.
  for (int player = 1; player <= budgets::newPlayersOfAddress; ++player) create(player, "a");
  EXPECT_EQ(create(budgets::newPlayersOfAddress + 1, "a"), "fail");
  EXPECT_EQ(create(1, "a"), "1") << "he is known";
  EXPECT_EQ(create(budgets::newPlayersOfAddress + 1, "b"), ToText(budgets::newPlayersOfAddress + 1));

  const auto report = [&](int player) {
    Ask(backend, HttpForm().Add("action", "update_player_online").Add("id", player));
  };
  // Everybody reports once, but player 1 does so again 100 seconds later. That makes him someone
  // who plays, while player 2 was seen at a single moment and is the one to go when the next
  // newcomer arrives.
  for (int player = 1; player <= budgets::newPlayersOfAddress; ++player) report(player);
  Clock::SetDeviceTime(Clock::DeviceTime() + 100);
  report(1);
  Clock::SetDeviceTime(Clock::DeviceTime() + 100);
  // The new id continues the count although player 2 has gone, so an id is not given to a second
  // person.
  EXPECT_EQ(create(budgets::newPlayersOfAddress + 2, "a"), ToText(budgets::newPlayersOfAddress + 2));
  EXPECT_TRUE(backend.Find(1));
  EXPECT_FALSE(backend.Find(2)) << "he hardly played, and makes room";

  // Now the hour is over and the address has its budget back, so a newcomer gets in without
  // pushing out player 3.
  Clock::SetDeviceTime(Clock::DeviceTime() + 3600);
  for (int player = 3; player <= budgets::newPlayersOfAddress; ++player) report(player);
  EXPECT_EQ(create(budgets::newPlayersOfAddress + 3, "a"), ToText(budgets::newPlayersOfAddress + 3));
  EXPECT_TRUE(backend.Find(3)) << "nobody has to make room any more";
}

TEST(Backend, WhoFillsTheStoreClosesItToNobodyElseOfHisAddress) {
  constexpr int64_t writer = 1, friendOfWriter = 2, neighbour = 3, newcomer = 4;
  AddressStore stored;
  // The neighbour has stored little, while the writer and his friend take half of the address's
  // share each. Together they exceed it, and from then on only those who stored much are refused.
  stored.Add(neighbour, 8 * budgets::KB);
  stored.Add(writer, budgets::storedForAddress / 2);
  EXPECT_TRUE(stored.HasRoomFor(writer, true));
  stored.Add(friendOfWriter, budgets::storedForAddress / 2);
  for (const auto& [player, mayGoOn] :
       {std::pair(writer, false), {friendOfWriter, false}, {neighbour, true}, {newcomer, true}})
    EXPECT_EQ(stored.HasRoomFor(player, true), mayGoOn) << player;

  // Raised before each use, so the invented players start behind the newcomer and none of them has
  // stored anything yet.
  int64_t madeUp = newcomer;
  // Lets one new player after another store a full share until the next is refused. The result is
  // what this call added, not the total of the address.
  const auto fillUntilClosedTo = [&](bool isNewToday) {
    int64_t bytes = 0;
    for (; stored.HasRoomFor(++madeUp, isNewToday); bytes += budgets::storedForPlayer)
      stored.Add(madeUp, budgets::storedForPlayer);
    return bytes;
  };
  // Players who are new today can close the address to other new ones, but not to the neighbour,
  // who is known from before.
  EXPECT_LE(fillUntilClosedTo(true), budgets::mostStoredForAddress);
  EXPECT_TRUE(stored.HasRoomFor(neighbour, false)) << "he was known before";
  // Those known from before have a limit too. It may be passed by one share, because a player is
  // asked about before his bytes are added.
  EXPECT_LE(fillUntilClosedTo(false), budgets::mostStoredForAddress + budgets::storedForPlayer);
}

/// Names of earlier servers, which took them, and what a player may still call himself.
TEST(Backend, NobodysNameSpoilsAnAnswerAboutOthers) {
  const TemporaryFolder folder;
  const std::filesystem::path file = folder.path / "players.db";
  const std::vector<std::string> names{"\xED\xA0\x80", "\xE0\x80\xAF", "\xF0\x80\x80\x80", "\xC0\xA2,", "a\xF0"};
  Backend backend(file, key);
  const int64_t ann = Create(backend, "Ann");
  for (const std::string& name : names) {
    // The backend refuses these names today, so they can only come from an older store. The player
    // is therefore created as "b", and the name is then written into the file past the backend.
    EXPECT_EQ(Create(backend, name), 0) << "nobody is called so any more";
    const int64_t id = Create(backend, "b");
    // One value goes into three columns, since the version and the room are told to others just as
    // the name is.
    Database(file).Run("UPDATE players SET name = ?2, net_version = ?2, room = ?2 WHERE id = ?1", {id, name});
  }
  // The length has to be given, because the zero after "a" would otherwise end the text. The 7
  // covers six characters and the closing zero of the literal.
  Create(backend, std::string("a\0\"b\x1F\\", 7));
  // Ann is 1, the five players with damaged names are 2 to 6, and the one with control characters
  // is 7.
  const int last = static_cast<int>(names.size()) + 2;
  std::string everybody;
  for (int id = 1; id <= last; ++id) {
    Ask(backend, HttpForm().Add("action", "update_player_stars").Add("id", id).Add("stars", 5).Add("game", 1));
    // A friendship needs a request from both sides. Ann is left out, as nobody can be his own
    // friend.
    if (id > 1) Ask(backend, About("request_friend", id, ann)), Ask(backend, About("request_friend", ann, id));
    everybody += Join(id, ",");
  }
  const auto ask = [&](const std::string& action) {
    // This is the actual check: value() fails as soon as a single name makes the answer unreadable
    // as JSON.
    return ReadJson(Ask(backend, HttpForm().Add("action", action).Add("id", ann).Add("ids", everybody))).value();
  };
  EXPECT_EQ(ask("get_top_leaderboards_stars").size(), last);
  EXPECT_EQ(ask("get_leaderboards_stars").at("1").size(), last);
  EXPECT_EQ(ask("get_players_info").at("players").size(), last);
  // One fewer than in the other lists, because Ann is not among her own friends.
  EXPECT_EQ(ask("update_friends_info").at("friends").size(), last - 1);
}

TEST(Backend, RefusesWhatIsNotSigned) {
  Backend backend("", key);
  const std::string body = HttpForm().Add("action", "create_player").Add("name", "Юг & + x").Body();
  const std::string signature = ToHex(HmacSha1(key, body));
  EXPECT_EQ(backend.Act(body, signature, Secret(1) + ":1").status, 200);
  // A changed body, a signature in capitals and an empty one get 403. These requests carry no
  // secret either, so the signature is what decides first; a signed request with a wrong secret
  // would get 401.
  EXPECT_EQ(backend.Act(body + "1", signature).status, 403);
  EXPECT_EQ(backend.Act(body, UpperCase(signature)).status, 403);
  EXPECT_EQ(backend.Act(body, "").status, 403);
  EXPECT_FALSE(backend.Find(2));
}

TEST(Backend, ActsOnlyForWhoKnowsTheSecretAndOnlyOnce) {
  Backend backend("", key);
  const int64_t ann = Create(backend, "Ann"), bob = Create(backend, "Bob");
  // Without an order number a repeated purchase would count again, so the number of purchases
  // shows exactly how many requests were acted upon.
  const std::string purchase = Purchase(ann, 5, "").Body();
  EXPECT_EQ(Send(backend, purchase, Secret(bob), 1).status, 401);
  EXPECT_EQ(Send(backend, purchase, "", 1).status, 401);
  // Number 3 arrives first and 2 after it; both are new and count. The second 3 and the second 2
  // do not, which leaves 2 purchases.
  for (const int number : {3, 2, 3, 2})
    Send(backend, purchase, Secret(ann), number);  // one overtakes, both are repeated
  EXPECT_EQ(backend.Find(ann)->purchases, 2);
  for (int number = 100; number < 200; ++number) Send(backend, purchase, Secret(ann), number);
  // A hundred newer numbers later, the old 3 must not pass for a new one just because it is no
  // longer remembered.
  EXPECT_EQ(Send(backend, purchase, Secret(ann), 3).text, "fail") << "also long afterwards";
  // Create already used number 0 with this secret. Registration is the exception to acting once:
  // it gives the known id again and makes no second player.
  EXPECT_EQ(Send(backend, "action=create_player", Secret(ann), 0).text, ToText(ann))
      << "who missed the answer asks again";
}

TEST(Backend, WhoOnlyAsksForNewsWritesNothing) {
  const TemporaryFolder folder;
  const std::filesystem::path file = folder.path / "players.db";
  Backend backend(file, key);
  const int64_t ann = Create(backend, "Ann");
  // Brings the new player into the database before the measuring starts, so that anything in the
  // log afterwards would come from the questions.
  backend.WriteBack();
  for (int i = 0; i < 100; ++i) {
    const std::string news = Ask(backend, HttpForm().Add("action", "update_friends_info").Add("id", ann));
    // A refused request would write nothing either, so the answer has to be real news for the test
    // to mean something.
    ASSERT_TRUE(news.starts_with("{")) << news;
  }
  // SQLite appends changes to this file next to the database; empty means that none of the 100
  // questions wrote anything.
  EXPECT_EQ(std::filesystem::file_size(file.string() + "-wal"), 0u);
}

// Asking for news and sending messages are the same request; "[]" sends none.
HttpForm News(int64_t id, const std::string& messages = "[]") {
  return HttpForm().Add("action", "update_friends_info").Add("id", id).Add("private_messages", messages);
}

GAME_TEST(Backend, FriendsAreBoundedAndActOnlyForThemselves) {
  Backend backend("", key);
  const int64_t ann = Create(backend, "Ann"), bob = Create(backend, "Bob");
  EXPECT_EQ(Send(backend, About("request_friend", ann, bob).Body(), Secret(bob), 1).status, 401);
  EXPECT_EQ(Send(backend, News(ann).Body(), Secret(bob), 2).status, 401);
  // Three refusals that clients can tell apart: "5" without an invitation, "3" for oneself, "6"
  // for somebody unknown.
  EXPECT_EQ(Ask(backend, About("accept_friendship_invite", ann, bob)), "5") << "he has not asked";
  EXPECT_EQ(Ask(backend, About("request_friend", ann, ann)), "3");
  EXPECT_EQ(Ask(backend, About("request_friend", ann, 99)), "6");

  // Sends a list of one message and returns how many the backend confirms: 1 if it was taken, 0 if
  // not. The number serves as its time and is what marks a message as already known.
  const auto write = [&](int64_t from, int64_t to, int number) {
    const Json messages{{{"to", to}, {"timeStamp", number}, {"text", "hi"}}};
    return ReadJson(Ask(backend, News(from, WriteJson(messages))))->at("chat").at("user_messages_added").size();
  };
  EXPECT_EQ(write(ann, bob, 1), 0u) << "they are no friends";
  Ask(backend, About("request_friend", ann, bob));
  Ask(backend, About("request_friend", bob, ann));
  const int64_t cleo = Create(backend, "Cleo");
  Ask(backend,
      HttpForm().Add("action", "update_player_online").Add("id", ann).Add("roomName", "r").Add("game_mode", 2));
  // Both learn that Ann is online in mode 2, but only Bob, her friend, is told the room.
  for (const auto& [player, room] : {std::pair(bob, "r"), std::pair(cleo, "")}) {
    const HttpForm form = HttpForm().Add("action", "get_players_info").Add("id", player).Add("ids", ann);
    const Json info = ReadJson(Ask(backend, form))->at("players").at(0);
    EXPECT_EQ(info.at("status"), "2");
    EXPECT_EQ(info.at("room"), room) << "only friends may follow";
  }

  // Bob is named twice, followed by 1000 ids nobody has. Repetitions and unknown ids are dropped,
  // which leaves one entry.
  std::string many = Join(bob, ",", bob);
  for (int id = 1000; id < 2000; ++id) many += Join(",", id);
  const HttpForm greedy = HttpForm().Add("action", "get_players_info").Add("id", ann).Add("ids", many);
  EXPECT_EQ(ReadJson(Ask(backend, greedy))->at("players").size(), 1u) << "each is told once";

  // Allows one attempt beyond the budget, so that a backend without a limit would be noticed.
  // Message 1 is sent once more here: it was refused before they were friends and must not count
  // as known.
  int sent = 0;
  while (sent <= budgets::messagesOfDay && write(ann, bob, sent + 1) == 1) ++sent;
  EXPECT_EQ(sent, budgets::messagesOfDay);
  // The budget is used up, yet the last accepted message is confirmed again. Otherwise a client
  // that missed the answer would go on sending it.
  EXPECT_EQ(write(ann, bob, sent), 1u) << "that one it has already";
  EXPECT_EQ(ReadJson(Ask(backend, News(bob)))->at("chat").at("user_messages").size(), 50u);

  int requests = 0;
  while (requests < 100 && Ask(backend, About("request_friend", ann, Create(backend, "x"))) == "0") ++requests;
  // One less, because the request to Bob above belongs to the same day. The refused ones, to
  // herself and to 99, cost nothing.
  EXPECT_EQ(requests, budgets::friendRequestsOfDay - 1);
  Clock::SetDeviceTime(Clock::DeviceTime() + 24 * 3600);
  EXPECT_EQ(Ask(backend, About("request_friend", ann, Create(backend, "x"))), "0") << "the next day";
}

/// A backend with friends, who all know each other.
struct Circle {
  // Everybody asks everybody, so each pair has asked in both directions and is befriended. The
  // requests to oneself are refused and change nothing. Afterwards the tests name players by their
  // index in ids, not by their id.
  explicit Circle(int count) {
    for (int i = 0; i < count; ++i) ids.push_back(Create(backend, Join("player ", i)));
    for (const int64_t one : ids)
      for (const int64_t other : ids) Ask(backend, About("request_friend", one, other));
  }

  // Asking can change something: the friends named in declined have their invitations turned down
  // by this request.
  Json NewsOf(int player, const std::string& declined = "") {
    return ReadJson(Ask(backend, News(ids[player]).Add("declined", declined))).value();
  }
  // What one player sees of another's party, as text and empty if there is none. NewsOf gives a
  // player's own party as a number, with 0 for none.
  std::string PartyOf(int player, int forWhom) {
    const HttpForm form = HttpForm().Add("action", "get_players_info").Add("id", ids[forWhom]).Add("ids", ids[player]);
    return ReadJson(Ask(backend, form))->at("players").at(0).at("group_id");
  }
  int64_t MakeParty(int player) {
    return ReadInt64(Ask(backend, HttpForm().Add("action", "create_group").Add("id", ids[player]))).value();
  }
  std::string Invite(int player, int other, int64_t party) {
    const HttpForm form = HttpForm().Add("action", "send_group_invite").Add("id", ids[player]).Add("group_id", party);
    return Ask(backend, HttpForm(form).Add("receiver_id", ids[other]));
  }
  std::string Accept(int player, int sender, int64_t party) {
    const HttpForm form = HttpForm().Add("action", "accept_group_invite").Add("id", ids[player]).Add("group_id", party);
    return Ask(backend, HttpForm(form).Add("sender_id", ids[sender]));
  }
  // Reports the player as online; an empty room means that he is in no match.
  void BeIn(int player, const std::string& room) {
    Ask(backend, HttpForm().Add("action", "update_player_online").Add("id", ids[player]).Add("roomName", room));
  }

  Backend backend{"", key};
  std::vector<int64_t> ids;
};

GAME_TEST(Backend, NobodyIsOnlineOnDaysThatAreStillToCome) {
  constexpr int ann = 0, bob = 1;
  Circle friends(2);
  const auto status = [&] { return friends.NewsOf(bob).at("friends").at(0).at("status").get<int>(); };
  // Ann reports only in the first step. In the second the clock goes back five days, so her last
  // sign of life lies in the future and still counts as just now. The third, 100 seconds later,
  // shows that it does not keep her online for days.
  for (const auto& [seconds, expected] : {std::pair(5 * 24 * 3600, 1), {-5 * 24 * 3600, 1}, {100, 0}}) {
    Clock::SetDeviceTime(Clock::DeviceTime() + seconds);
    if (seconds > 100) friends.BeIn(ann, "r");
    EXPECT_EQ(status(), expected) << seconds;
  }
}

GAME_TEST(Backend, ListsAPartyInvitationUntilItIsAnswered) {
  constexpr int ann = 0, bob = 1;
  Circle friends(2);
  const int64_t party = friends.MakeParty(ann);
  // With an argument this also declines, so calling it is not always a mere look at the list.
  const auto listed = [&](const std::string& declined = "") {
    return friends.NewsOf(bob, declined).at("group_invites").size();
  };
  const auto waitFor = [&](int seconds) {  // while she asks again and again
    // Small steps keep Ann from being silent for long: 7200 seconds are 72 questions. In a single
    // jump her party would be gone, as the end of this test shows after 200 seconds.
    for (; seconds > 0; seconds -= 100) {
      Clock::SetDeviceTime(Clock::DeviceTime() + 100);
      Ask(friends.backend,
          HttpForm().Add("action", "get_group_info").Add("id", friends.ids[ann]).Add("group_id", party));
    }
  };
  EXPECT_EQ(friends.Invite(ann, bob, party), "0");
  EXPECT_EQ(listed(), 1u);
  waitFor(7200);
  EXPECT_EQ(listed(), 1u) << "he may have been in a match";
  EXPECT_EQ(friends.PartyOf(ann, bob), "") << "who is alone is in no party";
  EXPECT_EQ(listed(ToText(friends.ids[ann])), 0u);
  EXPECT_NE(friends.Accept(bob, ann, party), "0") << "he has declined";

  friends.Invite(ann, bob, party);
  // Ending the friendship takes back the open invitation as well, so it can be neither seen nor
  // accepted.
  Ask(friends.backend, About("reject_friend", friends.ids[bob], friends.ids[ann]));
  EXPECT_EQ(listed(), 0u);
  EXPECT_NE(friends.Accept(bob, ann, party), "0") << "they are no friends any more";
  Ask(friends.backend, About("request_friend", friends.ids[bob], friends.ids[ann]));
  Ask(friends.backend, About("request_friend", friends.ids[ann], friends.ids[bob]));

  friends.Invite(ann, bob, party);
  EXPECT_EQ(friends.Accept(bob, ann, party), "0");
  EXPECT_EQ(listed(), 0u);
  EXPECT_EQ(friends.NewsOf(bob).at("group_id"), party) << "his game may have started anew";
  EXPECT_EQ(friends.PartyOf(ann, bob), ToText(party));

  // Nobody has reported for 200 seconds, so the party is dissolved. Bob's question comes too late
  // to save it.
  Clock::SetDeviceTime(Clock::DeviceTime() + 200);
  EXPECT_EQ(friends.PartyOf(ann, bob), "") << "both have gone without a word";
  EXPECT_EQ(friends.NewsOf(bob).at("group_id"), 0);
}

GAME_TEST(Backend, TwoWhoInviteEachOtherAreAParty) {
  constexpr int ann = 0, bob = 1, cleo = 2, dan = 3;
  Circle friends(4);
  const int64_t one = friends.MakeParty(ann), other = friends.MakeParty(bob);
  // The second invitation meets an open one in the other direction and counts as its acceptance.
  // Both end in the party of Ann, who asked first.
  friends.Invite(ann, bob, one);
  EXPECT_EQ(friends.Invite(bob, ann, other), "0");
  for (const int player : {ann, bob}) EXPECT_EQ(friends.NewsOf(player).at("group_id"), one);

  // Whoever has mates keeps them; the other one comes.
  const int64_t third = friends.MakeParty(cleo);
  // Going by who asked first, Ann would move to Cleo. But Bob is with Ann and Cleo is alone, so
  // Cleo moves.
  friends.Invite(cleo, ann, third);
  friends.Invite(ann, cleo, one);
  EXPECT_EQ(friends.NewsOf(cleo).at("group_id"), one);
  const int64_t fourth = friends.MakeParty(dan);
  // The same holds for a member who does not lead: Bob invites Dan into Ann's party, and Dan gives
  // up his own.
  friends.Invite(bob, dan, one);
  friends.Invite(dan, bob, fourth);
  EXPECT_EQ(friends.NewsOf(dan).at("group_id"), one);
}

GAME_TEST(Backend, WhoRemovesAFriendIsInNoPartyWithHim) {
  constexpr int ann = 0, bob = 1, cleo = 2, dan = 3;
  Circle friends(4);
  const int64_t party = friends.MakeParty(ann);
  // All three are in Ann's party, which she leads. Dan quarrels with nobody and has to stay, to
  // show that only the pair concerned is separated.
  for (const int player : {bob, cleo, dan}) {
    friends.Invite(ann, player, party);
    friends.Accept(player, ann, party);
  }
  Ask(friends.backend, About("reject_friend", friends.ids[ann], friends.ids[bob]));   // she leads: he goes
  Ask(friends.backend, About("reject_friend", friends.ids[cleo], friends.ids[ann]));  // she goes herself
  for (const auto& [player, expected] : {std::pair(ann, party), {bob, 0}, {cleo, 0}, {dan, party}})
    EXPECT_EQ(friends.NewsOf(player).at("group_id"), expected) << player;
}

GAME_TEST(Backend, ListsACallIntoAMatchWhileItCanBeFollowed) {
  constexpr int ann = 0, bob = 1;
  Circle friends(2);
  const auto call = [&] {
    Ask(friends.backend,
        HttpForm().Add("action", "send_fight_invite").Add("id", friends.ids[ann]).Add("ids", friends.ids[bob]));
  };
  // Both rooms are reported after the clock has moved and before the list is read, since the rooms
  // decide whether a call still makes sense.
  const auto listed = [&](int secondsLater, const std::string& roomOfAnn, const std::string& roomOfBob) {
    Clock::SetDeviceTime(Clock::DeviceTime() + secondsLater);
    friends.BeIn(ann, roomOfAnn);
    friends.BeIn(bob, roomOfBob);
    return friends.NewsOf(bob).at("fight_invites").size() == 1;
  };
  call();
  EXPECT_TRUE(listed(0, "", "his match")) << "she has not said where she is";
  EXPECT_TRUE(listed(600, "match", "his match"));
  EXPECT_TRUE(listed(10, "match", ""));
  // Being in the same room settles the call for good: it does not return when Bob leaves again.
  EXPECT_FALSE(listed(10, "match", "match")) << "he has come";
  EXPECT_FALSE(listed(10, "match", ""));
  call();
  // Right after a call an empty room of Ann is tolerated, as the first check shows; 60 seconds
  // later it means that there is no match to follow her into.
  EXPECT_FALSE(listed(60, "", "")) << "she has left it";
  call();
  friends.NewsOf(bob, ToText(friends.ids[ann]));
  EXPECT_FALSE(listed(0, "match", "")) << "he has declined";
}

GAME_TEST(Backend, MadeUpPlayersTakeNothingFromFriends) {
  Backend backend("", key);
  const int64_t ann = Create(backend, "Ann"), bob = Create(backend, "Bob");
  EXPECT_EQ(Ask(backend, About("request_friend", bob, ann)), "0");
  // One round more than Ann's list is meant to hold. Bob asked before the crowd and must not be
  // pushed out, nor lose his place at the top.
  for (int i = 0; i <= budgets::requestsToPlayer; ++i)
    Ask(backend, About("request_friend", Create(backend, i == 0 ? "\xED\xA0\x80" : "x"), ann));
  const Json asking = ReadJson(Ask(backend, News(ann)))->at("invites");
  EXPECT_GE(std::ssize(asking), budgets::requestsToPlayer - 1) << "one cannot be read";
  EXPECT_EQ(asking.at(0).at("id"), bob);
}

GAME_TEST(Backend, NobodyFollowsALeaderWhoIsGone) {
  Backend backend("", key);
  const int64_t ann = Create(backend, "Ann"), bob = Create(backend, "Bob");
  Ask(backend, About("request_friend", bob, ann));
  Ask(backend, About("request_friend", ann, bob));
  const std::string party = Ask(backend, HttpForm().Add("action", "create_group").Add("id", ann));
  const auto ask = [&](const char* action, int64_t player) {
    // Holds what the party requests have in common; callers append what their action needs
    // besides.
    return HttpForm().Add("action", action).Add("id", player).Add("group_id", party);
  };
  Ask(backend, ask("send_group_invite", ann).Add("receiver_id", bob));
  Ask(backend, ask("accept_group_invite", bob).Add("sender_id", ann));
  Ask(backend, ask("group_room_update", ann).Add("room_name", "match"));
  // Bob is the one who asks, which keeps him present while Ann stays silent.
  const auto room = [&] { return ReadJson(Ask(backend, ask("get_group_info", bob)))->at("room_name"); };
  EXPECT_EQ(room(), "match");
  EXPECT_EQ(ReadJson(Ask(backend, News(bob)))->at("group_room"), "match") << "he hears of it at once";
  // After 100 seconds Ann still counts as the leader, after 200 she does not. Her room has to go
  // with her.
  for (int i = 0; i < 2; ++i) {
    Clock::SetDeviceTime(Clock::DeviceTime() + 100);
    EXPECT_EQ(room(), i == 0 ? "match" : "") << "Bob leads now, and whoever joins him would be sent there";
  }
}

TEST(Backend, ADamagedStoreIsSetAside) {
  const TemporaryFolder folder;
  const std::filesystem::path file = folder.path / "players.db";
  {
    // The block closes the first backend before its file is cut in half below.
    Backend backend(file, key);
    Create(backend, "a");
  }
  std::filesystem::resize_file(file, std::filesystem::file_size(file) / 2);
  Backend backend(file, key);
  // The store starts empty, with ids from 1 again, and the damaged file is kept under another name
  // rather than deleted.
  EXPECT_EQ(Create(backend, "b"), 1);
  EXPECT_TRUE(std::filesystem::exists(folder.path / "players.db.broken-1"));
}

TEST(Backend, AFullDiskLetsKnownPlayersPlayOnUntilItHasRoomAgain) {
  const TemporaryFolder folder;
  const std::filesystem::path file = folder.path / "players.db";
  // The temporary backend lives until the end of this statement, long enough to store "a" and then
  // close the file. Create needs an object it may change, which dereferencing the pointer
  // provides.
  const int64_t id = Create(*std::make_unique<Backend>(file, key), "a");
  const auto rename = [&](Backend& backend, const std::string& name) {
    return Ask(backend, HttpForm().Add("action", "update_player").Add("id", id).Add("name", name));
  };
  // Reads the file through a connection of its own, and so sees what is on the disk rather than
  // what the backend remembers.
  const auto stored = [&] { return Database(file).Row("SELECT name FROM players WHERE id = ?1", {id})->at(0); };
  Log::Redirect([](LogLevel, const std::string&) {});
  // Kept in an optional so that reset() can end the shortage in the middle of the test.
  std::optional<FullDisk> disk(std::in_place);
  Backend backend(file, key);
  EXPECT_EQ(rename(backend, "b"), "0");
  // Writing fails now, but the change has to stay in memory. The same call succeeds with it
  // further down, once there is room.
  backend.WriteBack();
  EXPECT_EQ(backend.Find(id)->name, "b");
  disk.reset();
  EXPECT_EQ(stored(), "a");
  backend.WriteBack();
  EXPECT_EQ(stored(), "b");
  // With room on the disk a change is stored at once again, without WriteBack.
  EXPECT_EQ(rename(backend, "c"), "0");
  EXPECT_EQ(stored(), "c");
  Log::Redirect(nullptr);
}

TEST(Backend, DamagedActionsBreakNothing) {
  Backend backend("", key);
  const int64_t id = Create(backend, "first");
  // Valid requests from which Fuzz makes the damaged ones, so that these get far enough into each
  // action to do harm.
  const std::vector<std::string> good{
      HttpForm().Add("action", "create_player").Add("name", "Юг & +").Add("device", "d").Body(),
      HttpForm().Add("action", "update_player").Add("id", id).Add("name", "b'\"").Add("rank", 7).Body(),
      HttpForm().Add("action", "update_player_online").Add("id", id).Add("roomName", "r").Add("map", "m").Body(),
      Purchase(id, 99, "A").Body(),
      HttpForm().Add("action", "update_player_stars").Add("id", id).Add("stars", 5).Add("game", 1).Body(),
      HttpForm().Add("action", "get_my_rank").Add("id", id).Add("friends", "1,2").Body(),
      About("request_friend", id, id + 1).Body(),
      News(id, R"([{"to":2,"timeStamp":5,"text":"hi"}])").Body(),
      HttpForm().Add("action", "get_players_info").Add("id", id).Add("ids", "1,2").Body(),
      HttpForm().Add("action", "get_players_by_name").Add("id", id).Add("name", "f").Body(),
      HttpForm().Add("action", "create_group").Add("id", id).Body(),
      HttpForm().Add("action", "get_group_info").Add("id", id).Add("group_id", 1000).Body(),
      HttpForm().Add("action", "group_room_update").Add("id", id).Add("group_id", 1000).Add("room_name", "r").Body(),
      "action=get_time&app_version=1%3A1.0.3",
  };
  int number = 0;
  // Every damaged body is signed anew and gets a new number, otherwise it would be turned away
  // before its action is reached. Ask would not do, because it fails itself on an id it cannot
  // read.
  Fuzz(good, 100'000, [&](const std::string& body) { Send(backend, body, Secret(id), ++number); });
  EXPECT_TRUE(backend.Find(id));
  EXPECT_GT(Create(backend, "last"), id);
}

TEST(Backend, PlayersOutliveTheServer) {
  const TemporaryFolder folder;
  int64_t id = 0;
  {
    // The first backend is closed at the end of the block, so the second one can know the player
    // only from the file.
    Backend backend(folder.path / "players.db", key);
    id = Create(backend, "a");
  }
  Backend backend(folder.path / "players.db", key);
  EXPECT_EQ(backend.Find(id)->name, "a");
  EXPECT_GT(Create(backend, "b"), id);
}

}  // namespace
