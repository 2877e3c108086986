/*
 * Plays two or three games in one room and checks what NetView carries between them: objects,
 * remote calls, ownership and streamed states. ProbeRooms registers the same templates in each
 * game, and Probe writes what happens to it into the notes of its game, which a test compares
 * after enough steps for the messages to arrive. Gather makes game n player n + 1, with game 0 as
 * the first master, and the expected texts rest on this. Taking the notes empties them, so earlier
 * wakes are taken away before calls are looked at.
 */
#include "engine/core/Destroy.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/network/NetView.h"
#include "engine/network/StateStream.h"
#include "support/TestRooms.h"

namespace {

thread_local std::string notes;  // of one game

void Note(const std::string& what) { notes += what + " "; }
std::string TakeNotes() { return std::exchange(notes, {}); }

NAMED_ENUM(Mood, Calm = 1, Angry = 2);

/// Notes what it is when it wakes and ends, and every call.
class Probe : public Component {
 public:
  // Looks upwards because a Probe may sit on a child, as the gun of the car does, while the view
  // is on the root.
  NetView& View() { return *object.FindAbove<NetView>(); }

  void Wake() override {
    NetView& view = View();
    const Ref<NetPlayer> owner = Room::Player(view.Owner());
    // With view number 7, the game of the second player notes "wake:7/2B!" for its own object, and
    // the others note "wake:7/2B".
    Note(Join("wake:", view.number, "/", view.Owner(), owner ? owner->Get("nick", "") : "", view.IsMine() ? "!" : ""));
  }
  void OnDestroy() override { Note(Room::IsMaster() ? "destroy:master" : "destroy"); }

  void Say(const std::string& word, const CallInfo& info) { Note(Join(word, "<", info.sender)); }
  void SayTwice(const std::string& word, int count) { Note(Join(word, "*", count)); }
  void Hurt(int damage, int attacker) { Note(Join("hurt", damage, "by", attacker)); }
  void Feel(Mood mood) { Note(ToText(mood)); }
  void Take(int player) {
    // The first call wins, so taker tells which one came first in this game.
    if (taker == 0) taker = player;
  }
  void Secret() { Note("secret"); }
  void Knock(const std::string& word) { Note(word); }

  int taker = 0;
};
DESCRIBE(Probe, Component) {
  REMOTE(Say, From::Owner | From::Master);
  // A second signature under the same name: a text with a number goes here, a text alone goes to
  // Say.
  remote("Say", &Probe::SayTwice, From::Owner);
  // Argument 1 has to be the number of a view that the caller owns, and argument 0 a damage above
  // 0; otherwise Hurt does not run.
  REMOTE(Hurt, From::OwnerOfViewIn(1).If([](const CallInfo&, Arguments a) { return a[0].Or(0) > 0; }));
  REMOTE(Feel, From::Anyone);
  REMOTE(Take, From::PlayerIn(0));
  REMOTE(Knock, From::Anyone.AtMost(2).UpTo(4));
  // An operation is described but is no remote call, so calling it by name from another game does
  // nothing.
  OPERATION(Secret);
}

void RegisterTemplates() {
  Resources::Register("Probe", [] {
    SceneObject& root = SceneObject::CreateTemplate("Probe");
    Resources::Add("Probe", root);
    root.Add<NetView>().canBeTakenOver = true;
    root.Add<Probe>();
  });
  Resources::Register("Car", [] {
    SceneObject& root = SceneObject::CreateTemplate("Car");
    Resources::Add("Car", root);
    root.Add<NetView>();
    // The gun has no view and answers to that of the car. The trailer has its own, and there the
    // calls of the car stop.
    SceneObject::Create("gun", &root).Add<Probe>();
    SceneObject& trailer = SceneObject::Create("trailer", &root);
    trailer.Add<NetView>();
    trailer.Add<Probe>().SetEnabled(false);
  });
  Resources::Register("Crate", [] { Resources::Add("Crate", SceneObject::CreateTemplate("Crate")); });
}

struct ProbeRooms : TestRooms {
  explicit ProbeRooms(int games) : TestRooms(games) {
    for (int game = 0; game < games; ++game)
      In(game, [&] {
        RegisterTemplates();
        NetPlayer::Me().Set("nick", std::string(1, static_cast<char>('A' + game)));
      });
  }
  std::string Notes(int game) { return Ask(game, TakeNotes); }
  /// The number of a new object of that game.
  int Create(int game, bool isRoomObject = false) {
    // The number is the same in all games, so each can find its own copy by it. The two steps
    // below bring the object to the others.
    const int number = Ask(game, [&] {
      SceneObject& made = isRoomObject ? Network::CreateForRoom("Probe", {1, 2, 3}, Quaternion::Identity)
                                       : Network::Create("Probe", {1, 2, 3}, Quaternion::Identity);
      return made.Find<NetView>()->number;
    });
    Step(2);
    return number;
  }
  // He comes back with a new player number and is told of the objects in the room afresh, like a
  // late joiner.
  void Rejoin(int game) {
    In(game, Network::LeaveRoom);
    Step(2);
    In(game, [] { Network::JoinRoom("room"); });
    Step(3);
  }
};

int Probes() { return static_cast<int>(Scenes::FindAll<Probe>().size()); }

TEST(NetView, ObjectsAppearEverywhereAndWakeKnowingThemselves) {
  ProbeRooms rooms(3);
  rooms.Gather();
  const int number = rooms.Create(1);
  const std::string wake = Join("wake:", number, "/2B");
  EXPECT_EQ(rooms.Notes(1), wake + "! ");
  EXPECT_EQ(rooms.Notes(0), wake + " ");
  rooms.In(2, [&] {
    EXPECT_EQ(TakeNotes(), wake + " ");
    EXPECT_EQ(NetView::Find(number)->object.Position(), (Vector3{1, 2, 3}));
    NetView::Find(number)->object.SetActive(false);
    EXPECT_TRUE(NetView::Find(number));  // all the same
  });
  rooms.Create(0, true);
  for (int game : {0, 1, 2}) rooms.Notes(game);

  rooms.Rejoin(2);
  rooms.In(2, [&] {
    EXPECT_EQ(Probes(), 2);
    // find gives the first wake of the older object and rfind the last wake of all. They would be
    // the same place if the older object came last.
    EXPECT_TRUE(notes.find(wake) < notes.rfind("wake:"));  // in the old order
  });
  rooms.In(2, [&] { Network::Destroy(NetView::Find(number)->object); });  // not his
  rooms.Step(3);
  EXPECT_EQ(rooms.Ask(0, Probes), 2);
  rooms.In(1, [&] { Destroy(NetView::Find(number)->object); });  // also without the network
  rooms.Step(3);
  for (int game : {0, 1, 2}) EXPECT_EQ(rooms.Ask(game, Probes), 1);

  rooms.In(0, [] {
    EXPECT_THROW(Network::Create("Nothing", {}, {}), std::runtime_error);
    EXPECT_THROW(Network::Create("Crate", {}, {}), std::runtime_error);
  });
}

TEST(NetView, CallsReachWhomTheyAreFor) {
  // The caller is game 1, owner of the object and player 2, and game 0 is the master. To::All runs
  // in the caller before Call returns, while AllInOrder reaches him later, along with the others.
  // Offline the one player has number -1 and is the master himself, so nothing is put off and
  // Others is nobody.
  struct Case {
    To to;
    const char* inside;                   // heard by the caller before the call returns
    const char *caller, *master, *other;  // heard later
    const char* offline;
  } cases[] = {
      {To::All, "hi<2 ", "", "hi<2 ", "hi<2 ", "hi<-1 "},
      {To::AllInOrder, "", "hi<2 ", "hi<2 ", "hi<2 ", "hi<-1 "},
      {To::Others, "", "", "hi<2 ", "hi<2 ", ""},
      {To::Master, "", "", "hi<2 ", "", "hi<-1 "},
      {To::AllKept, "hi<2 ", "", "hi<2 ", "hi<2 ", "hi<-1 "},
      {To::OthersKept, "", "", "hi<2 ", "hi<2 ", ""},
  };
  ProbeRooms rooms(3);
  rooms.Gather();
  const int number = rooms.Create(1);
  for (int game : {0, 1, 2}) rooms.Notes(game);
  for (const Case& c : cases) {
    rooms.In(1, [&] {
      NetView::Find(number)->Call("Say", c.to, "hi");
      EXPECT_EQ(TakeNotes(), c.inside);
    });
    rooms.Step(3);
    EXPECT_EQ(rooms.Notes(1), c.caller);
    EXPECT_EQ(rooms.Notes(0), c.master);
    EXPECT_EQ(rooms.Notes(2), c.other);
  }
  rooms.In(1, [&] {
    NetView& view = *NetView::Find(number);
    // A number in place of To names one player: 3 is game 2, 2 is the caller himself and runs at
    // once, and 99 is not there and is passed over.
    view.Call("Say", 3, "three");
    view.Call("Say", 2, "two");
    view.Call("Say", 99, "nobody");
    view.Call("Say", To::Others, "again", 5);  // chosen by the arguments
    EXPECT_EQ(TakeNotes(), "two<2 ");
  });
  rooms.Step(3);
  EXPECT_EQ(rooms.Notes(0) + rooms.Notes(2), "again*5 three<2 again*5 ");

  rooms.CutLink(0);
  rooms.Step();
  rooms.In(0, [&] {
    NetView::Find(number)->Call("Say", 2, "through a broken link");
    EXPECT_EQ(TakeNotes(), "");
  });

  rooms.In(1, [&] {
    Network::SetOffline(true);
    Network::CreateRoom({});
    NetView& view = *Network::Create("Probe", {}, {}).Find<NetView>();
    EXPECT_TRUE(view.IsMine());
    EXPECT_EQ(view.number, 10'000);
    for (const Case& c : cases) {
      TakeNotes();
      view.Call("Say", c.to, "hi");
      EXPECT_EQ(TakeNotes(), c.offline);
    }
  });
}

TEST(NetView, CallsReachDownToTheNextView) {
  ProbeRooms rooms(2);
  rooms.Gather();
  rooms.In(0, [] {
    const SceneObject& car = Network::Create("Car", {}, Quaternion::Identity);
    TakeNotes();
    car.Find<NetView>()->Call("Say", To::All, "car");
    EXPECT_EQ(TakeNotes(), "car<1 ");
    car.Child("trailer")->Find<NetView>()->Call("Say", To::All, "trailer");
  });
  rooms.Step(3);
  const std::string heard = rooms.Notes(1);
  EXPECT_TRUE(heard.ends_with(" car<1 trailer<1 ")) << heard;

  // What hangs on another player's object ends with it, for later joiners too.
  const int hook = rooms.Create(1);
  // The second car hangs on an object of game 1, so it goes when that goes. The two probes counted
  // at the end are the gun and the trailer of the first car.
  rooms.In(0, [&] { Network::Create("Car", {}, {}).SetParent(&NetView::Find(hook)->object); });
  rooms.Step(3);
  rooms.In(1, [&] { Network::Destroy(NetView::Find(hook)->object); });
  rooms.Step(3);
  rooms.Rejoin(1);
  EXPECT_EQ(rooms.Ask(1, Probes), 2);
}

TEST(NetView, CallsWithoutTheRightChangeNothing) {
  ProbeRooms rooms(2);
  rooms.Gather();
  const int mine = rooms.Create(0), other = rooms.Create(1);
  rooms.Notes(0);
  std::string log;
  rooms.In(0, [&] { Log::Redirect([&](LogLevel, const std::string& line) { log += line; }); });
  rooms.In(1, [] { Failures::Announce("nothing on the object takes this remote call"); });
  // Game 1, neither owner nor master, calls on an object of game 0, and the answer is what game 0
  // noted.
  const auto call = [&](auto... parts) {
    rooms.In(1, [&] { NetView::Find(mine)->Call(parts...); });
    rooms.Step(3);
    return rooms.Notes(0);
  };
  EXPECT_EQ(call("Say", To::Others, "x"), "");
  EXPECT_NE(log.find("player 2 has no right to call Say"), std::string::npos);
  rooms.Notes(1);
  EXPECT_EQ(call("Say", To::AllInOrder, "x"), "");
  EXPECT_EQ(rooms.Notes(1), "") << "what nobody else takes";
  // The attacker named here belongs to game 0 and not to the caller. In the next line the damage
  // is 0, and in the third both are right.
  EXPECT_EQ(call("Hurt", To::Others, 5, mine), "");
  EXPECT_EQ(call("Hurt", To::Others, 0, other), "");
  EXPECT_EQ(call("Hurt", To::Others, 5, other), Join("hurt5by", other, " "));
  EXPECT_EQ(call("Feel", To::Others, Mood::Angry), "Angry ");
  EXPECT_EQ(call("Feel", To::Others, 7), "");
  EXPECT_EQ(call("Secret", To::Others), "");
  EXPECT_EQ(call("Say", To::Others, 5), "");
  // From here on the caller is the master, which is enough for Say although game 0 still owns the
  // object.
  rooms.In(0, [&] { Log::Redirect(nullptr), Room::SetMaster(*Room::Player(2)); });
  rooms.Step(3);
  EXPECT_EQ(call("Say", To::Others, "x"), "x<2 ");
}

TEST(NetView, CallsBeyondTheirMeasureAreDroppedButNotThoseThatWereHeldUp) {
  ProbeRooms rooms(2);
  rooms.Gather();
  const int number = rooms.Create(1);
  rooms.In(0, [] { Log::Redirect([](LogLevel, const std::string&) {}); });
  const auto knock = [&](const std::string& word) {
    rooms.In(1, [&] { NetView::Find(number)->Call("Knock", To::Others, word); });
  };
  const auto heard = [&] {
    rooms.Step(3);
    return std::ranges::count(rooms.Notes(0), 'x');
  };
  heard();
  rooms.In(0, Network::PauseRoom);
  // One knock in 30 steps is two a second, just what Knock allows. Game 0 is paused and gets all
  // 40 in one heap, yet hears each, so the heap does not count against the caller.
  for (int i = 0; i < 40; ++i) {
    knock("x");
    rooms.Step(30);
  }
  rooms.In(0, Network::ResumeRoom);
  EXPECT_EQ(heard(), 40);
  for (int i = 0; i < 40; ++i) knock("x");
  // Sent all at once, 40 are beyond the measure: what two a second add up to over secondsAtOnce
  // gets through.
  EXPECT_NEAR(heard(), 2 * From::secondsAtOnce, 1);
  // These steps let the allowance fill up again, so that the next refusal is due to length alone:
  // ten characters where UpTo allows four.
  rooms.Step(400);
  knock("x and more");
  EXPECT_EQ(heard(), 0);
  knock("x");
  EXPECT_EQ(heard(), 1);
  rooms.In(0, [] { Log::Redirect(nullptr); });
}

TEST(NetView, NobodyTakesAThingFromItsHolder) {
  ProbeRooms rooms(3);
  rooms.Gather();
  const int number = rooms.Create(0, true);
  // heldBy names player 2 in games 0 and 1 alone. Game 2 knows of no holder and may try, and the
  // others must still not give the thing away.
  for (const int game : {0, 1}) rooms.In(game, [&] { NetView::Find(number)->heldBy = [] { return 2; }; });
  rooms.In(1, [&] { NetView::Find(number)->TakeOver(); });
  rooms.Step(3);
  rooms.In(2, [&] { NetView::Find(number)->TakeOver(); });
  rooms.Step(6);
  rooms.Rejoin(2);
  for (const int game : {0, 1, 2}) EXPECT_EQ(rooms.Ask(game, [&] { return NetView::Find(number)->Owner(); }), 2);
}

TEST(NetView, TwoTakersOfOneThingAgree) {
  ProbeRooms rooms(3);
  rooms.Gather();
  const int number = rooms.Create(2, false);
  rooms.delay = 0.05;
  for (int game : {0, 1})
    rooms.In(game, [&] {
      NetView& view = *NetView::Find(number);
      view.Call("Take", To::AllInOrder, NetPlayer::Me().Number());
      view.TakeOver();
      EXPECT_TRUE(view.IsMine());
    });
  rooms.Step(20);
  for (int game : {0, 1, 2}) {
    rooms.In(game, [&] {
      // The messages of game 0 come first. Calls in order arrive alike everywhere, so its Take
      // wins and taker is 1, whereas of two takeovers the last one stands.
      EXPECT_EQ(Scenes::Find<Probe>()->taker, 1);
      EXPECT_EQ(NetView::Find(number)->Owner(), 2);  // the later one
    });
  }
  rooms.In(1, Network::LeaveRoom);
  rooms.Step(10);
  // When the taker leaves, the object falls back to player 3, who made it, instead of ending with
  // him.
  for (int game : {0, 2}) EXPECT_EQ(rooms.Ask(game, [&] { return NetView::Find(number)->Owner(); }), 3);
}

TEST(NetView, LateJoinersGetKeptCallsWithTheirObject) {
  ProbeRooms rooms(3);
  rooms.Gather();
  const int first = rooms.Create(1), second = rooms.Create(1), third = rooms.Create(0);
  rooms.In(1, [&] {
    NetView::Find(first)->Call("Say", To::OthersKept, "first");
    NetView::Find(second)->Call("Say", To::AllKept, "second");
    // Drops "first" but not what is kept for the second object; "last", said afterwards, is kept
    // again.
    NetView::Find(first)->ForgetKeptCalls();
    NetView::Find(first)->Call("Say", To::OthersKept, "last");
    NetView::Find(third)->TakeOver();
    NetView::Find(third)->Call("Say", To::OthersKept, "taken");
  });
  rooms.Step(3);
  rooms.In(0, [&] { NetView::Find(third)->TakeOver(); });
  rooms.Step(3);
  rooms.Notes(2);
  rooms.Rejoin(2);
  const std::string replayed = rooms.Notes(2);
  // Kept calls are replayed in the order in which they were made, not object by object: "last"
  // belongs to the older object and yet follows "second".
  EXPECT_TRUE(replayed.ends_with("second<2 last<2 taken<2 ")) << replayed;
  EXPECT_EQ(rooms.Ask(2, [&] { return NetView::Find(third)->Owner(); }), 1);

  rooms.In(1, [&] { Network::Destroy(NetView::Find(second)->object); });
  rooms.Step(3);
  rooms.Rejoin(2);
  EXPECT_TRUE(rooms.Notes(2).ends_with("last<2 taken<2 "));
  rooms.In(1, Network::LeaveRoom);
  rooms.Step(3);
  rooms.Rejoin(2);
  // His leaving takes away his own object and also the call he had kept on that of game 0, so the
  // third one arrives without it.
  EXPECT_EQ(rooms.Notes(2).find('<'), std::string::npos);
  EXPECT_EQ(rooms.Ask(2, Probes), 1);
}

TEST(NetView, OneMasterActsWhenTheMasterLeavesWithHisObjects) {
  ProbeRooms rooms(3);
  rooms.Gather();
  rooms.Create(0);
  const int lasting = rooms.Create(0, true);
  for (int game : {0, 1, 2}) rooms.Notes(game);
  rooms.In(0, Network::LeaveRoom);
  rooms.Step(3);
  // The new master is known before the objects of the leaver end, so OnDestroy finds one master
  // among those who stay and can leave common work to him.
  EXPECT_EQ(rooms.Notes(1), "destroy:master ");
  EXPECT_EQ(rooms.Notes(2), "destroy ");
  EXPECT_TRUE(rooms.Ask(1, [&] { return NetView::Find(lasting)->IsMine(); }));
  EXPECT_EQ(rooms.Ask(2, [&] { return NetView::Find(lasting)->Owner(); }), 2);
}

TEST(NetView, NothingIsLostWhileTheRoomIsPaused) {
  ProbeRooms rooms(3);
  rooms.Gather();
  rooms.In(2, [] {
    Scenes::Register("match", [] { SceneObject::Create("ground"); });
    Network::PauseRoom();
    Scenes::Load("match");
  });
  const int number = rooms.Create(0);
  // It comes and goes within the pause, and is still woken and destroyed on resuming, because what
  // was held back is told in its old order.
  const int brief = rooms.Create(0);
  rooms.In(0, [&] {
    NetView::Find(number)->Call("Say", To::Others, "hi");
    Network::Destroy(NetView::Find(brief)->object);
    Room::Set("key", 1);
  });
  // The pause holds back what comes in, not what goes out: game 0 has this value without a step
  // after the resuming.
  rooms.In(2, [] { Room::Set("own", 2); });
  rooms.Step(5);
  rooms.In(1, Network::LeaveRoom);
  rooms.Step(5);
  rooms.In(2, [&] {
    EXPECT_EQ(Room::PlayerCount(), 3);
    EXPECT_FALSE(Room::Has("key"));
    EXPECT_EQ(TakeNotes(), "");
    Network::ResumeRoom(), Network::ResumeRoom();
  });
  EXPECT_EQ(rooms.Ask(0, [] { return Room::Get("own", 0); }), 2);
  rooms.Step();
  rooms.In(2, [&] {
    EXPECT_EQ(Room::PlayerCount(), 2);
    EXPECT_EQ(Room::Get("key", 0), 1);
    EXPECT_EQ(TakeNotes(), Join("wake:", number, "/1A wake:", brief, "/1A hi<1 destroy "));
  });
  // A broken link is told all the same.
  rooms.In(2, [] {
    Network::PauseRoom();
    Network::connectionLost.Add(Ref<Object>(NetPlayer::Me()), [](const std::string&) { Note("lost"); });
  });
  rooms.LoseLink(2);
  rooms.Step(3);
  EXPECT_EQ(rooms.Notes(2), "lost ");
}

TEST(NetView, AfterAReturnEverybodyCountsEachObjectOnce) {
  ProbeRooms rooms(2);
  rooms.Gather();
  rooms.Create(0);
  rooms.Create(0, true);
  const int old = rooms.Create(1);
  rooms.LoseLink(1);
  rooms.Step(5);
  rooms.In(1, [&] {
    EXPECT_EQ(Probes(), 3);  // a broken link destroys nothing
    EXPECT_TRUE(NetView::Find(old)->IsMine());
    Network::Connect("test");
  });
  rooms.Step(5);
  const Ref<SceneObject> mine = rooms.Ask(1, [&] { return Ref(NetView::Find(old)->object); });
  rooms.In(1, [] { Network::JoinRoom("room"); });
  rooms.Step(5);
  rooms.In(1, [&] {
    EXPECT_EQ(Probes(), 3);
    EXPECT_TRUE(mine->Find<NetView>()->IsMine());
    TakeNotes();
    mine->Find<NetView>()->Call("Say", To::Master, "hi");
    EXPECT_EQ(TakeNotes(), "") << "he does not lead the room";
    Network::Destroy(mine);
    Network::Create("Probe", {}, {});
  });
  rooms.Step(5);
  // One object went and one came, so there are 3 again; a copy left over from before the break
  // would make 4.
  for (int game : {0, 1}) EXPECT_EQ(rooms.Ask(game, Probes), 3);
}

// --- States ---

class Gauge : public Component, public Streamed {
 public:
  int value = 0;
  int reads = 0;
  bool fails = false;
  void SetValue(int next) { value = next; }
  void WriteState(StateWriter& state) override { state.Write(value, 0.5f); }
  void ReadState(StateReader& state) override {
    ++reads;
    // Throws before value is read, so a failing gauge keeps what it had and leaves its part of the
    // state unread.
    if (fails) throw std::runtime_error("broken gauge");
    value = state.Read<int32_t>();
  }
};
DESCRIBE(Gauge, Component) { REMOTE(SetValue, From::Owner); }

/// Reads more than it writes.
class Greedy : public Gauge {
 public:
  std::string rest = "untouched";
  // The writer gave one value. Asking for more must not spill into the state of another component,
  // and rest stays "untouched" because the reading ends before it is assigned.
  void ReadState(StateReader& state) override {
    Gauge::ReadState(state);
    EXPECT_TRUE(state.HasMore());
    state.Read<float>();
    rest = state.Read<std::string>();
  }
};
DESCRIBE(Greedy, Gauge) {}

TEST(NetView, StatesFindTheirComponentWhateverTheOthersDo) {
  ProbeRooms rooms(2);
  rooms.Gather();
  const int number = rooms.Create(0);
  rooms.In(0, [&] {
    NetView& view = *NetView::Find(number);
    for (int value : {1, 2, 3}) {
      Gauge& gauge = view.object.Add<Gauge>();
      gauge.value = value;
      view.streamed.push_back(gauge);
    }
    Greedy& greedy = view.object.Add<Greedy>();
    greedy.value = 4;
    view.streamed.push_back(greedy);
  });
  rooms.In(1, [&] {  // the third is not there yet, the second is broken
    NetView& view = *NetView::Find(number);
    for (int i : {0, 1}) {
      Gauge& gauge = view.object.Add<Gauge>();
      gauge.fails = i == 1;
      view.streamed.push_back(gauge);
    }
    view.streamed.push_back(view.object.Add<Greedy>());
    Failures::Announce("broken gauge");
  });
  rooms.Step(60);
  rooms.In(1, [&] {
    const auto gauges = Scenes::FindAll<Gauge>();
    EXPECT_EQ(gauges[0]->value, 1);
    EXPECT_EQ(gauges[1]->value, 0);
    // The Greedy is third in this list but fourth in that of its owner. Matched by place it would
    // get 3, and it has to get its own 4.
    EXPECT_EQ(gauges[2]->value, 4);
    EXPECT_EQ(Scenes::Find<Greedy>()->rest, "untouched");
    // About 15 states come in the first 60 steps, and after that about one a second for an
    // unchanged value: 10 in the 600 steps below.
    EXPECT_NEAR(gauges[0]->reads, 15, 2) << "it has not changed since";
    gauges[0]->reads = 0;
  });
  rooms.Step(600);
  rooms.In(1, [&] {
    const auto gauges = Scenes::FindAll<Gauge>();
    EXPECT_NEAR(gauges[0]->reads, 10, 1) << "for who has just come";
    // Taking over turns the stream round: from now on game 1 writes, and game 0 has to read the 9.
    NetView::Find(number)->TakeOver();
    gauges[1]->fails = false;
    gauges[0]->value = 9;
  });
  rooms.Step(60);
  EXPECT_EQ(rooms.Ask(0, [] { return Scenes::Find<Gauge>()->value; }), 9);
}

/// Its owner begins a new life with a call.
class Living : public Gauge {
 public:
  static constexpr int life = 100'000;
  void ReadState(StateReader& state) override {
    const int before = value;
    Gauge::ReadState(state);
    // value / life is the number of the life: 100'021 is in life 1, and 200'021 in life 2. The
    // call has to change it first, so a state that overtakes its call may not be read yet.
    EXPECT_EQ(value / life, before / life) << "a state of another life";
  }
};
DESCRIBE(Living, Gauge) {}

TEST(NetView, StatesWaitForNothingButTheCallsThatDecideWhatTheyMean) {
  ProbeRooms rooms(2);
  rooms.Gather();
  const int number = rooms.Create(0), other = rooms.Create(0);
  for (int game : {0, 1})
    rooms.In(game, [&] {
      NetView& view = *NetView::Find(number);
      view.streamed.push_back(view.object.Add<Living>());
    });
  rooms.delay = 0.05;
  rooms.jitter = 0.08;
  rooms.loss = 0.1;

  // The owner counts frames, and says something elsewhere. Answers how many frames the copy is behind, on average.
  const auto count = [&](int frames, bool hasNewLives) {
    int behind = 0;
    for (int frame = 0; frame < frames; ++frame) {
      const int owners = rooms.Ask(0, [&] {
        Gauge& gauge = *Scenes::Find<Gauge>();
        ++gauge.value;
        // Calls on another object keep the link busy, and a lost one among them must not hold up
        // the states of this one.
        if (frame % 6 == 0) NetView::Find(other)->Call("Say", To::Others, "so");
        if (hasNewLives && frame % 20 == 0)
          NetView::Find(number)->Call("SetValue", To::All, gauge.value + Living::life);
        return gauge.value;
      });
      rooms.Step();
      // The value grows by 1 a frame, so the difference is the lag in frames, while a life that
      // has not arrived yet adds 100'000.
      behind += owners - rooms.Ask(1, [] { return Scenes::Find<Gauge>()->value; });
    }
    return static_cast<double>(behind) / frames;
  };
  count(1200, true);
  count(60, false);
  // Ten frames are a sixth of a second. The delay of 0.05 s and the jitter of 0.08 s together come
  // to about eight of them.
  EXPECT_LT(count(600, false), 10);
  rooms.Interrupt(0, 3);
  // At 60 frames a second the break of 3 s takes 180 frames, so these 200 outlast it and the lag
  // is measured after it.
  count(200, false);
  EXPECT_LT(count(60, false), 10);
}

TEST(NetView, GroupsReachThoseWhoHaveThemOn) {
  ProbeRooms rooms(3);
  rooms.Gather();
  const int number = rooms.Create(0);
  for (int game : {0, 1, 2}) rooms.Notes(game);
  // Set in the calling game alone, as the view on which Call is made decides the group.
  rooms.In(0, [&] { NetView::Find(number)->group = 5; });
  // Switching all off has to come first; the other way round it would switch group 5 off again.
  rooms.In(1, [] { Network::SwitchAllGroups(false), Network::SwitchGroup(5, true); });
  rooms.In(2, [] { Network::SwitchAllGroups(false); });
  rooms.Step(3);
  rooms.In(0, [&] { NetView::Find(number)->Call("Say", To::Others, "near"); });
  rooms.Step(3);
  EXPECT_EQ(rooms.Notes(1), "near<1 ");
  EXPECT_EQ(rooms.Notes(2), "");
}

}  // namespace
