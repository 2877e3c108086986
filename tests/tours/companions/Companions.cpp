/*
 * Plays random stories of a few friends, a device each, and gathers the faults they meet. A story
 * is a list of moments in plain text, such as "Ada invites Bob" or "all wait". Draw picks them by
 * weight from two tables, Live runs them in order against one Company, and LiveThrough finds the
 * entry for a text by its name, so the texts serve as keys. The deeds share the Company's record
 * of open invitations and of matches left, which decides what counts as a fault later.
 */
#include "engine/core/Scenes.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "social/party/ConnectPartyController.h"
#include "tours/companions/Company.h"

namespace {

const std::vector modes{TypeGame::deathmath,   TypeGame::TDM,        TypeGame::Zombie,        TypeGame::SkyBlock,
                        TypeGame::Brawlfields, TypeGame::Boostball,  TypeGame::race,          TypeGame::tanks,
                        TypeGame::Critterra,   TypeGame::MechdropV2, TypeGame::WalkingRobots, TypeGame::CopsAndRobbers};

/// What one of them does, where his screen offers it. Else it takes no time.
struct Deed {
  std::string name;
  std::function<void(Company&, Player)> live;
  int weight = 1;  // how often it is drawn
};

// The book has one entry for each guest, so a newer invitation replaces the older. After "Ada
// invites Dan" and "Bob invites Dan", Dan's entry names Bob with stands false, as he may take up
// either. Nothing is written unless the tap has succeeded.
Deed Invites(const char* other) {
  return {Join("invites ", other),
          [=](Company& company, Player who) {
            if (who.Name() == other || !TapAmongFriends(who, "Friends/Friends", other, "into the party")) return;
            const auto his = company.invitations.find(who.Name());
            if (his != company.invitations.end() && his->second.host == other)
              return void(company.invitations.erase(his));                // who invite each other are a party at once
            const bool isOnlyOne = !company.invitations.contains(other);  // of several he may take up any
            company.invitations[other] = {who.Name(), isOnlyOne};
          },
          4};
}

Deed Joins(const char* other) {
  return {Join("joins ", other), [=](Company&, Player who) {
            if (who.Name() != other) TapAmongFriends(who, "Friends/Friends", other, "into his match");
          }};
}

/// By the notice, or later by the list. Answers whose invitation it was, if that one has not taken it back.
std::optional<std::string> Answer(Company& company, Player who, const char* notice, const char* request) {
  constexpr double pauseOfPolls = 22;
  const auto found = company.invitations.find(who.Name());
  if (found == company.invitations.end() || !who.Ask(IsInLobby)) return std::nullopt;
  // Copied, as the erase below ends the entry that found points to. The invitation counts as
  // answered from then on, even if neither button turns up.
  const Company::Invitation invitation = found->second;
  company.invitations.erase(found);
  for (Player one : company.tour.Players()) one.RestoreLink();  // else it has not left his game yet
  if (!who.TapIfOffered(notice, pauseOfPolls) && !TapAmongFriends(who, "Friends/Requests", invitation.host, request)) {
    const bool isTaken = company.IsMate(who, invitation.host);  // as they have invited each other
    // An entry that does not stand proves no loss: its host has withdrawn it, or the guest had
    // several to choose from.
    if (invitation.stands && !isTaken) company.faults.insert("an invitation is lost: of " + invitation.host);
    return std::nullopt;
  }
  return invitation.stands ? std::optional(invitation.host) : std::nullopt;
}

void Accepts(Company& company, Player who) {
  const std::optional<std::string> host = Answer(company, who, "join", "accept");
  if (!host) return;
  // The guest's own game must list the host within ten seconds of tour time, looked at once a
  // second.
  const double end = company.tour.Time() + 10;
  while (!company.IsMate(who, *host) && company.tour.Time() < end) company.tour.Wait(1);
  if (company.tour.Time() >= end)
    company.faults.insert(Join("somebody has accepted in vain: an invitation of ", *host));
}

void Declines(Company& company, Player who) { Answer(company, who, "decline", "decline"); }

Deed Chooses(TypeGame mode) {
  return {Join("chooses ", mode), [=](Company& company, Player who) {
            if (MayLead(who) && who.Ask(Network::IsReady)) Choose(company.tour, who, mode);
          }};
}

/// From button to button, as far as his screen leads him.
Deed Taps(const char* name, std::vector<const char*> way) {
  return {name, [way = std::move(way)](Company&, Player who) {
            if (!who.Ask(IsInLobby)) return;
            for (const char* button : way) {
              if (!who.TapIfOffered(button, 2)) return who.Press("Escape");
            }
          }};
}

/// A search or a match.
void BreaksOff(Company& company, Player who) {
  if (who.Ask([] { return Scenes::Active() == "Lobby"; })) return;
  // Read before the tap, since afterwards he is out of the room. FindFaults compares it with the
  // leader's room, to excuse him for staying behind.
  const std::string room = who.Ask([] { return std::string(Room::Name()); });
  // TapWayOut presses Escape when it finds no button, so the first turn may just open the pause
  // and the next one find the way out.
  for (int taps = 0; taps < 3; ++taps, company.tour.Wait(1))  // the pause has to open
    if (TapWayOut(who)) {
      const auto stayedOutOf = [] { return ConnectPartyController::Instance().roomName; };
      company.leftRooms[who.Name()] = room.empty() ? who.Ask(stayedOutOf) : room;  // his link may be broken
      return;
    }
}

/// Into the match that he has left.
void ThinksBetterOfIt(Company& company, Player who) {
  const OnScreen join = OnScreen("Friends/src_Notification_JoinMatchButton").In("follows the leader");
  // With the entry gone, FindFaults expects him beside his leader again.
  if (who.Ask(IsInLobby) && who.TapIfOffered(join, 1)) company.leftRooms.erase(who.Name());
}

/// Until all wait.
void LosesLink(Company& company, Player who) {
  who.CutLink();
  // Live drops moments in which no time passes, so this second keeps the deed in the story.
  company.tour.Wait(1);
}

Deed IsOffline(const char* name, double seconds) {
  return {name, [=](Company& company, Player who) {
            who.CutLink();
            company.tour.Pass(seconds);
            who.RestoreLink();
          }};
}

/// Until he does something else.
Deed Ends(const char* name, void (Player::*end)(), int weight) {
  return {name,
          [=](Company& company, Player who) {
            (who.*end)();
            company.tour.Wait(1);
          },
          weight};
}

const std::vector<Deed>& Deeds() {
  // Built once, at the first call, so the references that Find gives out stay valid. The weights
  // add up to 92: 60 for the entries written here, 20 for the four names and 12 for the modes.
  // "accepts" thus holds 20 lots of 92.
  static const std::vector<Deed> deeds = [] {
    std::vector<Deed> all{
        {"accepts", &Accepts, 20},
        {"declines", &Declines, 5},
        Taps("seeks a random battle", {"Start/Play", "Lobby/FindGame"}),
        Taps("goes to the city", {"Lobby/CityOnline"}),
        Taps("trains", {"Lobby/Training", "PVP_map_info/pvp1_island", "Lobby/Start"}),
        {"leaves the party",
         [](Company&, Player who) { TapAmongFriends(who, "Friends/Friends", "", "leave the party"); }, 3},
        {"breaks off", &BreaksOff, 10},
        {"thinks better of it", &ThinksBetterOfIt, 10},
        Ends("quits", &Player::Quit, 2),
        Ends("is killed", &Player::Kill, 2),
        {"loses the link", &LosesLink, 3},
        IsOffline("is thrown out", 40),  // of his match
        IsOffline("is forgotten", 200),  // by the backend
    };
    for (const char* name : Company::names) all.push_back(Invites(name)), all.push_back(Joins(name));
    for (const TypeGame mode : modes) all.push_back(Chooses(mode));
    return all;
  }();
  return deeds;
}

/// What they do together.
struct CommonDeed {
  std::string name;
  std::function<void(Company&)> live;
  int weight = 1;
};

void Sleep(Company& company) {
  company.invitations.clear();  // who quits takes his back
  for (Player who : company.tour.Players()) who.Quit();
  company.tour.SkipHours(20);
}

/// With the game in the background.
void PutDevicesAway(Company& company) { company.tour.SkipHours(0.1); }

/// Until the next one runs.
void PlayRound(Company& company) {
  constexpr double longest = 300;
  company.tour.Pass(longest);
  company.Settle();
}

const std::vector<CommonDeed>& CommonDeeds() {
  // Names in this table must begin with "all ", by which LiveThrough tells them from the deeds of
  // a single friend.
  static const std::vector<CommonDeed> events = [] {
    std::vector<CommonDeed> all{{"all wait", &Company::Settle, 40},
                                {"all sleep", &Sleep, 4},
                                {"all put their devices away", &PutDevicesAway, 4},
                                {"all play a round", &PlayRound, 3}};
    for (const TypeGame mode : modes) {
      all.push_back({Join("all play ", mode), [=](Company& company) { company.PlayTogether(mode); }});
      all.push_back({Join("all meet in ", mode), [=](Company& company) { company.Meet(mode); }});
    }
    return all;
  }();
  return events;
}

template <typename Table>
std::string DrawFrom(const Table& table, Random& random) {
  std::vector<std::string> lots;
  // An entry of weight 4 puts its name in four times, so an even pick among the lots follows the
  // weights.
  for (const auto& entry : table) lots.insert(lots.end(), entry.weight, entry.name);
  return random.Pick(lots);
}

template <typename Table>
const auto& Find(const Table& table, const std::string& name) {
  const auto found = std::ranges::find(table, name, [](const auto& entry) { return entry.name; });
  if (found == table.end()) throw std::runtime_error("There is no moment \"" + name + '"');
  return *found;
}

/// At the end they play together, whatever was before.
Sequences::Moments Draw(Random& random) {
  constexpr int most = 15;  // of which their screens offer the smaller part
  // The index into names needs a Range that leaves out its upper end; size is then 2, 3 or 4. It
  // limits who acts, not who is named: with two friends, "Ada invites Dan" can still be drawn.
  const int size = random.Range(2, 5);
  Sequences::Moments moments;
  while (std::ssize(moments) < most)
    moments.push_back(random.Range(0, 4) == 0
                          ? DrawFrom(CommonDeeds(), random)
                          : Join(Company::names[random.Range(0, size)], " ", DrawFrom(Deeds(), random)));
  moments.push_back(Join("all play ", random.Pick(modes)));
  return moments;
}

void LiveThrough(Company& company, const std::string& moment) {
  if (moment.starts_with("all ")) return Find(CommonDeeds(), moment).live(company);
  // Whoever is named for the first time has to come before the deed, as "Ada joins Dan" needs a
  // Dan to tap on. One who is known but has closed his game is left as he is.
  for (const char* name : Company::names)
    if (moment.find(name) != moment.npos && !company.Knows(name)) company.Call(name);
  // "Bob is killed" splits at the first space into "Bob" and "is killed". Without a space the deed
  // comes out empty, and Find throws.
  const std::size_t space = std::min(moment.find(' '), moment.size() - 1);
  const std::string name = moment.substr(0, space);
  const std::string deed = moment.substr(space + 1);
  Find(Deeds(), deed).live(company, company.Call(name));
  // His invitations stay in the book, but a guest who can no longer answer one is no fault. The
  // deeds are told by their text, so one renamed in Deeds must be renamed here too.
  const bool isWithdrawn = deed == "leaves the party" || deed == "quits" || deed == "is killed";
  for (auto& [guest, invitation] : company.invitations)
    if (invitation.host == name && isWithdrawn) invitation.stands = false;
}

Differences Live(Tour& tour, Sequences::Moments& moments) {
  Company company(tour);
  // The list is emptied and filled anew while its old content is lived through, so the caller gets
  // back the moments that took time.
  for (const std::string& moment : std::exchange(moments, {})) try {
      tour.Note(moment);
      const double before = tour.Time();
      // Entered before it is lived, so that a moment that throws stays in the list as its last.
      moments.push_back(moment);
      LiveThrough(company, moment);
      if (tour.Time() == before) moments.pop_back();
    } catch (const std::exception& failure) {
      company.faults.insert(Join(failure.what(), ": as ", moment));
      return company.faults;
    }
  company.Settle();
  return company.faults;
}

}  // namespace

TEST(Tour, Companions) {
  // In the fifth story Ada invites Bob twice. Once both taps succeed, his entry no longer stands,
  // and "Bob accepts" waits for no particular host.
  TrySequences({Draw,
                Live,
                {"all play Zombie, Bob is thrown out, all wait",
                 "all play MechdropV2, Bob loses the link, Ada is killed, all meet in MechdropV2",
                 "Cleo invites Bob, Cleo seeks a random battle, Bob invites Cleo",
                 "Dan joins Cleo, Cleo trains, Ada invites Cleo, all play tanks, all wait, all meet in MechdropV2",
                 "Ada invites Dan, Ada invites Bob, Ada invites Bob, Bob invites Dan, Bob accepts",
                 "Cleo leaves the party, Ada invites Cleo, Ada chooses TDM, Bob is killed, Bob accepts, all put their "
                 "devices away, Cleo accepts"}});
}
