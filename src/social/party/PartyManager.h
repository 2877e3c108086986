#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector.h"

class MapItem;
class PlayerBehavior;

/// The player's party in this match. The master numbers the parties, and their members tell each other the number:
/// whoever has published the same one, and came in the same party, is a mate.
///
/// Each topic below has a source file of its own.
class PartyManager : public Component {
 public:
  /// None outside of match scenes.
  static thread_local Ref<PartyManager> instance;

  // --- The party as a team: colours, marks on the map, talking (PartyManager.cpp) ---
  struct Member {
    std::string id;  // on the backend
    Color color;
    int index = 0;               // among the members, by their ids
    Ref<PlayerBehavior> player;  // while he is there
    Ref<MapItem> mapItem;        // the place that he has marked,
    Ref<MapItem> deadMapItem;    // and where he died
  };
  /// A member's character has come, and has his colour.
  static thread_local Event<PlayerBehavior&> OnPartyChange;

  Ref<MapItem> markerTemplate, markerDeadPlayer;
  std::array<Color, 4> partyMembersColors{Color{0, 0, 1}, {1, 0, 0}, {0, 1, 0}, {1, 235 / 255.0f, 4 / 255.0f}};
  std::map<std::string, Member> partyMembers;  // by their ids on the backend

  /// Finds the members, once the match begins.
  void InitParty();
  /// In this match each of them fights for himself.
  void Disband();
  /// -1: none.
  void ChooseParty(int number);
  int PartyId() const { return _partyId; }
  /// None for one who is not a member, or not there.
  Ref<PlayerBehavior> GetPlayerBehaviorByServerId(const std::string& id);
  /// Shows the others the place that the player has marked.
  void SetMapMarker(Vector3 position, bool active);
  /// Says whether he is a member.
  bool SetDeadMarker(const std::string& id, Vector3 position);
  /// The option has changed.
  void MicrophoneEnableSwitcher();

  // --- Who is left, and how the number gets around (PartyManagerMembers.cpp) ---
  std::vector<Ref<PlayerBehavior>> playerInMyTeam, alivePlayersInMyTeam;  // without the local player
  std::vector<int> playerParties, alivePlayerParties;                     // the numbers of all in the match

  /// Who tells it, by his number in the room: the local player himself where he has to ask the master, 0 outside of
  /// parties.
  static int FindWhoHasMyNumber();
  /// Looks for them anew.
  void UpdateList();
  /// Members who still play; not who is down, nor the local player.
  std::vector<Ref<PlayerBehavior>> activePlayersInMyTeam() const;
  bool NotAloneInTheParty() const { return !alivePlayersInMyTeam.empty(); }

  // --- What arrives; players go by their numbers in the room ---
  void SetMapMarkerRPC(const std::string& id, Vector3 position, bool active);
  void GetIndexFromMaster(int idPlayer);
  void GetPartyIndexFromLeader(int idPlayer);
  void SendIndexParty(int number);

  void Wake() override;
  void OnDestroy() override;

 private:
  std::vector<Ref<PlayerBehavior>> FindMembers() const;
  void AddMember(PlayerBehavior& player, int index);
  MapItem& AddMarker(const MapItem& example, const Member& member);
  static void Attach(Member& member, const Ref<PlayerBehavior>& player);

  Routine WaitPlayer();
  void AskForNumber(bool mayAskMaster);
  int IncrementId();

  int _partyId = -1;
  int incrementId = 1;     // the next number that this game gives out as the master
  bool _hasBegun = false;  // members who come now are late
  bool _isDisbanded = false;
};
