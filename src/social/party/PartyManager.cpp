/*
 * Keeps the local player's party during a match: its number, its members with colours and map
 * markers, and its voice group. ChooseParty stores the number, publishes it as a player property
 * and joins the voice group. InitParty builds partyMembers from the characters in the same party,
 * and Attach ties a character to his entry and raises OnPartyChange. Marks and numbers arrive as
 * remote calls, whose conditions on the sender stand in DESCRIBE.
 */
#include "social/party/PartyManager.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/network/NetView.h"
#include "engine/network/Room.h"
#include "engine/outside/VoiceService.h"
#include "engine/widgets/map/MapItem.h"
#include "foundation/MapTypes.h"
#include "foundation/storage/CustomiseSettings.h"
#include "match/GameController.h"
#include "net/connection/VoiceChat.h"
#include "net/properties/NetPlayerExtentions.h"
#include "net/properties/PlayerPropsKeys.h"
#include "social/party/ConnectPartyController.h"
#include "social/party/PartyHUD.h"

namespace {

/// On the backend; empty for all but mates.
std::string BackendIdOf(int player) {
  if (!ConnectPartyController::Instance().IsMate(player)) return {};
  return Room::Player(player)->Get(PlayerPropsKeys::playerId, "");
}

bool IsMarkOfTheSender(const CallInfo& info, Arguments arguments) {
  // Arguments 0 and 1 are the id and the position of SetMapMarkerRPC. The id must equal the one in
  // the sender's own properties, so a mate cannot move another mate's marker.
  const Vector3 place = *arguments[1].As<Vector3>();
  return place.IsFinite() && BackendIdOf(info.sender) == *arguments[0].As<std::string>();
}

bool IsFromWhoHasMyNumber(const CallInfo& info, Arguments) {
  const int source = PartyManager::FindWhoHasMyNumber();
  // If the player is his own source, the number has to come from the master, else from the very
  // mate who is asked. With source 3 and own number 5, an answer from player 4 is refused.
  return source != 0 && (source == NetPlayer::Me().Number() ? info.isFromMaster : info.sender == source);
}

bool IsFromMyParty(const CallInfo& info, Arguments) {
  const ConnectPartyController& party = ConnectPartyController::Instance();
  return party.InParty() && party.IsMate(info.sender);
}

}  // namespace

DESCRIBE(PartyManager, Component) {
  FIELD(markerTemplate).Required();
  FIELD(markerDeadPlayer).Required();

  REMOTE(SetMapMarkerRPC, From::Anyone.If(&IsMarkOfTheSender));
  // Argument 0 of both requests is the room number of the player who asks; SendIndexParty is
  // addressed to it.
  REMOTE(GetIndexFromMaster, From::PlayerIn(0).If([](const CallInfo&, Arguments) { return Room::IsMaster(); }));
  REMOTE(GetPartyIndexFromLeader, From::PlayerIn(0).If(&IsFromMyParty));
  REMOTE(SendIndexParty, From::Anyone.If(&IsFromWhoHasMyNumber));
}

thread_local Ref<PartyManager> PartyManager::instance;
thread_local Event<PlayerBehavior&> PartyManager::OnPartyChange;

void PartyManager::Wake() {
  instance = this;
  VoiceChatSensetivityChanger::OnMicSensitivityChanged.Add(this, &PartyManager::MicrophoneEnableSwitcher);
  StartRoutine(WaitPlayer());
}

// The number is published on the player and not on this component, so it has to be taken back when
// the component goes.
void PartyManager::OnDestroy() { ChooseParty(-1); }

// --- The number and what hangs on it ---

void PartyManager::ChooseParty(int number) {
  // Stored first, because MicrophoneEnableSwitcher reads it at the end. As uint8_t the -1 becomes
  // group 255, but listening and transmitting are both switched off for it.
  _partyId = number;
  NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), PlayerPropsKeys::partyId, number);
  VoiceService::JoinGroup(static_cast<uint8_t>(number));
  VoiceService::Listen(number != -1);
  MicrophoneEnableSwitcher();
}

void PartyManager::MicrophoneEnableSwitcher() {
  VoiceService::Transmit(_partyId != -1 && CustomiseSettings::MicrophoneEnabled);
}

// --- Members ---

/// In the order that all of them see. Who has no proper id is none, and of equal ones only the first is.
std::vector<Ref<PlayerBehavior>> PartyManager::FindMembers() const {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (_isDisbanded || !me || !me->props || !me->props->IsInParty()) return {};
  // Sorted by the id as a number: 9 comes before 10, where text would put 10 first. The position
  // becomes the member's index and so picks his colour.
  std::map<int64_t, Ref<PlayerBehavior>> ordered;
  for (const Ref<PlayerBehavior>& player : GameController::Players())
    if (const std::optional<int64_t> id = ReadInt64(player->props->playerId);
        id && PlayerBehavior::AreInOneParty(*me, *player))
      ordered.try_emplace(*id, player);
  std::vector<Ref<PlayerBehavior>> members;
  for (const auto& [id, player] : ordered) members.push_back(player);
  return members;
}

void PartyManager::InitParty() {
  // From now on UpdateList calls InitParty again when it finds a member without an entry.
  _hasBegun = true;
  const std::vector<Ref<PlayerBehavior>> members = FindMembers();
  std::map<std::string, Member> before = std::exchange(partyMembers, {});
  for (int i = 0; i < std::ssize(members); ++i) {
    // Moves the old entry over with its markers. For a newcomer extract gives an empty node, whose
    // insertion does nothing, and AddMember creates the entry.
    partyMembers.insert(before.extract(members[i]->props->playerId));  // a late mate wipes nobody's marks
    AddMember(*members[i], i);
  }
  // What is left belongs to nobody in the new list. After Disband that is every entry, since
  // FindMembers then returns none.
  for (const auto& [id, member] : before)
    for (const Ref<MapItem>& marker : {member.mapItem, member.deadMapItem}) Destroy(marker->object);
  if (PartyHUDController::instance) PartyHUDController::instance->Init(members);
}

void PartyManager::Disband() {
  // Set first: it makes FindMembers return nothing for the InitParty below, and SendIndexParty
  // refuse a number that still arrives.
  _isDisbanded = true;
  ChooseParty(-1);
  // Has to run before InitParty, which empties partyMembers and with it the way to these
  // characters.
  for (const auto& [id, member] : partyMembers)
    if (member.player) {
      member.player->PointerPlayer(0, "", false);
      member.player->iconMiniMap->SetEnabled(false);
    }
  if (_hasBegun) InitParty();
}

void PartyManager::AddMember(PlayerBehavior& player, int index) {
  constexpr Color ofOthers{1, 0, 1};
  const std::string& id = player.props->playerId;
  Member& member = partyMembers[id];
  member.id = id;
  member.index = index;
  // Indices 0 to 3 have colours of their own; a fifth member, index 4, gets magenta.
  member.color = index < std::ssize(partyMembersColors) ? partyMembersColors[index] : ofOthers;
  if (!member.mapItem) member.mapItem = AddMarker(*markerTemplate, member);
  if (!member.deadMapItem) member.deadMapItem = AddMarker(*markerDeadPlayer, member);
  member.mapItem->color = member.deadMapItem->color = member.color;
  member.player = nullptr;  // he gets the colour anew
  Attach(member, player);
}

MapItem& PartyManager::AddMarker(const MapItem& example, const Member& member) {
  // Both kinds of marker start hidden; SetMapMarkerRPC and SetDeadMarker place and show them.
  MapItem& marker = Copy(
      example, {.name = "Marker_" + member.id, .parent = &object, .position = Vector3{}, .rotation = Quaternion{}});
  marker.color = member.color;
  marker.hasCustomColor = true;
  marker.type = MapTypes::Marker;
  marker.object.SetActive(false);
  return marker;
}

void PartyManager::Attach(Member& member, const Ref<PlayerBehavior>& player) {
  // Stores the new character, even an empty one, and stops if he is the same or nobody. AddMember
  // clears the field beforehand, so that a changed index recolours the same character too.
  if (std::exchange(member.player, player) == player || !player) return;
  player->partyColor = member.color;
  player->SetTeammateIcons();
  OnPartyChange(*player);
}

Ref<PlayerBehavior> PartyManager::GetPlayerBehaviorByServerId(const std::string& id) {
  const auto member = partyMembers.find(id);
  if (member == partyMembers.end()) return nullptr;
  const std::vector<Ref<PlayerBehavior>> players = GameController::Players();
  const auto isHe = [&](const Ref<PlayerBehavior>& each) {  // also while the link is lost, and with it the room
    return each->props && each->props->playerId == id &&
           (each == member->second.player || ConnectPartyController::Instance().IsMate(each->ownerId()));
  };
  // Searches anew on each call, so an entry lets go of a character who has left and takes up his
  // next one, with colour and event. A matching id is not enough for a new one: his owner must
  // also be a mate.
  const auto player = std::ranges::find_if(players, isHe);
  Attach(member->second, player == players.end() ? nullptr : *player);
  return member->second.player;
}

// --- Marks on the map ---

void PartyManager::SetMapMarker(Vector3 position, bool active) {
  // Before InitParty has found members, or without a character whose id could be sent, nothing
  // goes out.
  if (!partyMembers.empty() && PlayerBehavior::MyPlayer())
    object.Find<NetView>()->Call("SetMapMarkerRPC", To::Others, PlayerBehavior::MyPlayer()->props->playerId, position,
                                 active);
}

void PartyManager::SetMapMarkerRPC(const std::string& id, Vector3 position, bool active) {
  const auto member = partyMembers.find(id);
  // A mark that comes before this game has an entry for the member is dropped, not kept for later.
  if (member == partyMembers.end()) return;
  member->second.mapItem->object.SetPosition(position);
  member->second.mapItem->object.SetActive(active);
}

bool PartyManager::SetDeadMarker(const std::string& id, Vector3 position) {
  const auto member = partyMembers.find(id);
  if (member == partyMembers.end()) return false;
  // Each member has one such marker, so a second call moves it instead of adding another.
  member->second.deadMapItem->object.SetPosition(position);
  member->second.deadMapItem->object.SetActive(true);
  return true;
}
