/*
 * Plays whole matches with several games and checks that a lobby party keeps together under one
 * number. Each game sets its player id and then calls ComeWith, which fills the lobby's party and
 * makes a new PartyManager. The number is agreed between the games over the network, so the tests
 * let seconds pass before they ask for PartyId; -1 means no party. The first test also has a
 * stranger who claims to belong, and then lets players leave. The second brings the members in at
 * different times.
 */
#include "backend/ZAVServer.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Resources.h"
#include "engine/network/NetView.h"
#include "engine/network/Room.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/map/MapItem.h"
#include "modes/royale/BrawlfieldsController.h"
#include "modes/royale/PlayersAliveControll.h"
#include "net/properties/PlayerPropsKeys.h"
#include "social/party/ConnectPartyController.h"
#include "social/party/PartyManager.h"
#include "support/TestMatch.h"

namespace {

// Player ids by number of the game, so the leader is "455" and the stranger "9".
constexpr std::array ids{"1203", "87", "455", "9"};
constexpr int leader = 2, stranger = 3;

PartyManager& Mates() { return *PartyManager::instance; }
NetView& View() { return *Mates().object.Find<NetView>(); }

/// As the lobby's party that the player has come with.
void ComeWith(const std::vector<std::string>& members) {
  ConnectPartyController& party = ConnectPartyController::Instance();
  party.listGroupPlayerId = members;
  // Whoever stands first in the list leads. This compares with idPlayer, so that must be set
  // before ComeWith.
  party.SetGroupLeader(members.empty() || members.front() == ZAVServer::idPlayer);
  // The old manager has to be gone before the new one is made, since Mates() reaches it through
  // the single instance.
  if (PartyManager::instance) DestroyNow(Mates().object);
  SceneObject& manager = SceneObject::Create("party");
  manager.Add<NetView>().number = 77;
  PartyManager& made = manager.Add<PartyManager>();
  made.markerTemplate = made.markerDeadPlayer = Resources::Load<MapItem>("Maps/Marker");
}

bool IsMarked(const char* id) { return Mates().partyMembers.at(id).mapItem->object.IsActive(); }

}  // namespace

TEST(PartyInMatch, KeepsStrangersOutAndItsNumberUnderANewMaster) {
  TestMatch match(4, TypeGame::Brawlfields);
  match.SpawnAll();
  for (int game = 0; game < 4; ++game)
    match.In(game, [=] {
      ZAVServer::idPlayer = ids[game];
      NetPlayer::Me().Set(std::string(PlayerPropsKeys::playerId), ids[game]);
      ComeWith(game == stranger ? std::vector<std::string>{} : std::vector<std::string>{"455", "1203", "87"});
    });
  match.Seconds(5);
  const auto number = [&](int game) { return match.Ask(game, [] { return Mates().PartyId(); }); };
  for (int game = 0; game < 4; ++game) {
    EXPECT_EQ(number(game), game == stranger ? -1 : 1);
    // A second InitParty must change nothing; the colours and counts below are read after it.
    match.In(game, [] { Mates().InitParty(); });
  }
  match.In(0, [] {
    const auto colorOf = [](const char* id) { return Mates().partyMembers.at(id).player->partyColor; };
    // Colours follow the place in the list: 455 is first and red, 1203 green, 87 blue.
    EXPECT_EQ(colorOf("87"), (Color{0, 0, 1}));
    EXPECT_EQ(colorOf("455"), (Color{1, 0, 0}));
    EXPECT_EQ(colorOf("1203"), (Color{0, 1, 0}));
    // Three are in the party, but the player himself is not counted.
    EXPECT_EQ(Mates().activePlayersInMyTeam().size(), 2u);
    EXPECT_EQ(Mates().playerInMyTeam.size(), 2u);
  });

  match.In(0, [&] {
    SceneObject& counting = SceneObject::Create("counting");
    // Switched off before the components are added, so that they only count when called and don't
    // run by themselves.
    counting.SetActive(false);
    BrawlfieldsController::instance = counting.Add<BrawlfieldsController>();
    PlayersAliveControll& players = counting.Add<PlayersAliveControll>();
    players.countOfPlayers = counting.Add<Label>();
    // The stranger has the party's number from the start in one round and takes it later in the
    // other. Both times he counts as a team of his own: the party and he make 2.
    for (const int before : {1, 5}) {
      match.Player(stranger).props->partyId = before;
      players.SetNumberOfPlayersStarted();
      match.Player(stranger).props->partyId = 1;
      EXPECT_EQ(players.GetCountTeamAlive(), 2) << "he takes the party's number";
    }
    DestroyNow(counting);
  });

  // He takes a mate's id and the party's number.
  const std::string userId = match.Ask(1, [] { return std::string(NetPlayer::Me().UserId()); });
  for (const int game : {0, leader})
    match.In(game,
             [&] { ConnectPartyController::Instance().listGroupPlayer = {{.playerId = "87", .userId = userId}}; });
  match.In(stranger, [&] {
    NetPlayer::Me().Set(std::string(PlayerPropsKeys::playerId), "87");
    NetPlayer::Me().Set(std::string(PlayerPropsKeys::partyId), 1);
  });
  match.Seconds(2);
  match.In(stranger, [&] {
    View().Call("SetMapMarkerRPC", To::Others, std::string("87"), Vector3{1, 0, 1}, true);
    // If this were heeded, the number would turn to 9; it is asked for again further down and must
    // still be 1.
    View().Call("SendIndexParty", To::Others, 9);
    View().Call("GetPartyIndexFromLeader", match.Player(leader).ownerId(), NetPlayer::Me().Number());
  });
  match.Seconds(1);
  match.In(0, [&] {
    EXPECT_FALSE(IsMarked("87"));
    EXPECT_FALSE(match.Player(stranger).IsTeammate());
    EXPECT_TRUE(match.Player(1).IsTeammate());
    EXPECT_EQ(Mates().activePlayersInMyTeam().size(), 2u);
  });
  match.In(1, [] { Mates().SetMapMarker({5, 0, 5}, true); });
  match.Seconds(1);
  match.In(0, [] {
    // Must keep the marker that the real 87 has just set.
    Mates().InitParty();  // as for a late mate
    EXPECT_TRUE(IsMarked("87"));
    EXPECT_EQ(Mates().partyMembers.at("87").mapItem->object.Position(), (Vector3{5, 0, 5}));
    EXPECT_FALSE(IsMarked("455"));
  });
  for (int game = 0; game < 4; ++game) EXPECT_EQ(number(game), game == stranger ? -1 : 1);

  match.In(leader, [&] {
    GameController::OnRemovePlayer.Add(Mates(), [](PlayerBehavior&) {
      // Of the three, the leader himself and the one being removed are left out, so one remains.
      EXPECT_EQ(Mates().activePlayersInMyTeam().size(), 1u) << "who is leaving still has his character";
    });
    GameController::instance->removePlayerWithID(match.Player(0).ownerId());
    DestroyNow(Mates().object);
  });
  match.End(0);
  match.Seconds(1);
  match.In(stranger, [] {
    NetPlayer::Me().Set(std::string(PlayerPropsKeys::playerId), "9");
    ComeWith({"9", "10"});
  });
  match.Seconds(3);
  // A new number is chosen by looking at those the players already have, not by counting from 1
  // again under each master.
  EXPECT_EQ(number(stranger), 2) << "the new master has given no number yet, but 1 is taken";
}

/// He plays where they cannot follow, and they have chosen the same match, the last of them first. Or he comes just as
/// one of them has asked for it.
TEST(PartyInMatch, HasOneNumberAlsoWithoutItsLeader) {
  // In the first case 455 leads but never comes, so the others must settle without him. In the
  // second 87 leads and arrives 4.2 s after 1203, when a number may already be on its way.
  for (const auto& [members, pause] : {std::pair(std::vector<std::string>{"455", ids[1], ids[0]}, 7.0),
                                       {std::vector<std::string>{ids[1], ids[0]}, 4.2}}) {
    TestMatch match(2, TypeGame::Brawlfields);
    // With a delay the messages can cross, which is where two numbers could arise for one party.
    match.delay = 0.1;
    match.SpawnAll();
    for (int game = 0; game < 2; ++game) {
      match.In(game, [&] {
        ZAVServer::idPlayer = ids[game];
        NetPlayer::Me().Set(std::string(PlayerPropsKeys::playerId), ids[game]);
        ComeWith(members);
      });
      match.Seconds(pause);
    }
    match.Seconds(3);
    for (int game = 0; game < 2; ++game) EXPECT_EQ(match.Ask(game, [] { return Mates().PartyId(); }), 1) << pause;
  }
}
