/*
 * Shows the player's party in three places: as markers on the map and a list beside it in a match,
 * as a row of places in the lobby, and as a notice for whoever follows a leader. Every piece
 * builds an example or a panel and hands it to the component that fills it. PartyManager takes its
 * markers from templates by name, and one of these is made here.
 */
#include "content/Builder.h"
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/lobby/LobbyScreen.h"
#include "content/match/Match.h"
#include "content/social/Words.h"
#include "engine/core/content/Resources.h"
#include "engine/widgets/map/MapItem.h"
#include "social/party/PartyHUD.h"
#include "social/party/PartyInterface.h"
#include "social/party/PartyManager.h"

// --- In a match ---

/// Smaller than the place to meet at.
TEMPLATE("Maps/DeadMarker") {
  MapItem& marker = root.Add<MapItem>();
  marker.depth = 4;
  marker.iconScale = 0.7f;
}

MATCH_PIECE(75) {
  PartyManager& party = match.managers->Add<PartyManager>();
  // Four colours, as the list in the match has room for four mates.
  party.partyMembersColors = {Palette::Blue, Palette::Red, Palette::Green, Palette::Yellow};
  party.markerTemplate = Resources::Load<MapItem>("Maps/Marker");
  party.markerDeadPlayer = Resources::Load<MapItem>("Maps/DeadMarker");
}

/// Beside the minimap.
HUD_PIECE(HudLayer::Status) {
  constexpr float fromLeft = 194, fromTop = 132, rowHeight = 32;
  constexpr Vector2 size{156, 4 * rowHeight};
  SceneObject& layer = AddLayer(hud.root, "party", HudDepth::Status);
  // The box reaches from the screen's corner to the far corner of the list, 350 by 260. Cutting
  // 128 from its bottom and then 156 from its right leaves the list, with its left edge at 194 and
  // its top at 132.
  const Area room = AtScreen(layer, Side::Low, Side::High, {fromLeft + size.x, fromTop + size.y}, 0)
                        .CutBottom(size.y)
                        .CutRight(size.x);
  PartyHUDController& party = layer.Add<PartyHUDController>();
  party.grid = AddGrid(room, rowHeight);

  PartyHUDUnit& unit = AddGroup(TemplateCell(*party.grid), "mate").object.Add<PartyHUDUnit>();
  party.example = unit;
  // Four less than the row, so that mates stand apart.
  Area cell(unit.object, Vector2{size.x, rowHeight - 4});
  unit.playerColorIcon = AddIcon(cell.CutLeft(26, 6), "round");
  unit.partyNumber = AddHudLabel(Inside(*unit.playerColorIcon), "1", 17);
  // Cut after the icon, so the bar begins beside it and runs under the name.
  unit.healthBarFill = AddFill(Inside(AddPlate(cell.CutBottom(10, 0), "health")).Inset(2), Palette::Green);
  unit.speakerIcon = Off(AddIcon(cell.CutRight(20, 2), "chat"));
  unit.nickNameLable = AddHudLabel(cell, "", 17, Palette::Text, Alignment::Left);
}

// --- In the lobby ---

void AddPartyPlaces(Area area) {
  // From here the area belongs to a new object, so that the party can be switched as a whole and
  // its component does not land on the caller's object.
  area = AddSwitchable(area, "party");
  PartyInterfaceUI& party = area.parent->Add<PartyInterfaceUI>();
  const Area leave = area.CutRight(60);
  party._buttonLeaveParty = Bind(AddIconButton(leave, "exit", ButtonLook::Danger), party, "LeaveParty").object;
  party._buttonLeaveParty->name = "leave the party";
  // One row of four places, as high as what is left.
  party._grid = AddGrid(area, area.rect.height, 4);

  const ListRow place = AddRow(TemplateCell(*party._grid).Inset(4, 0));
  PartyPlayerInfo& member = place.object.Add<PartyPlayerInfo>();
  party._example = member;
  Area room = place.content;
  // Icon at the left, star at the right, and the name gets the rest on one line. The star is off
  // until the member is known to lead.
  member._iconPlayer = AddIcon(room.CutLeft(30, 8), "person", Palette::Blue);
  member._iconLeader = Off(AddIcon(room.CutRight(26, 4), "star", Palette::Yellow)).object;
  member._nickPlayer = AddLabel(room, "", TextLook::Small, Alignment::Left);
  member._nickPlayer->hasMarkup = false;
  member._nickPlayer->maxLines = 1;
}

/// Whoever follows his leader stays where the leader finds him.
LOBBY_PIECE(100) {
  InPartyNotLeaderUI& following = lobby.menu.object.Add<InPartyNotLeaderUI>();
  // The play button of the main menu comes first, then the buttons below waysToPlay. The menu must
  // have its "play" object before this piece runs.
  following.objectsToDisable = {lobby.mainMenu.Descendant("play")->Find<Button>()};
  for (const Ref<Button>& button : lobby.waysToPlay.FindAllBelow<Button>(Among::All))
    following.objectsToDisable.push_back(button);
  constexpr float warnings = 80;  // stand below, so that none covers the other on a narrow screen
  // The box is 140 high and stands 20 above the edge. The notice is its upper 60, which keeps the
  // lower 80 free.
  const Area place = AtScreen(lobby.mainMenu, Side::Low, Side::Low, {560, warnings + 60}, 20).CutTop(60);
  Area notice = AddSwitchable(place, "follows the leader", false);
  following.objectsToEnable = {notice.parent};
  Button& follow =
      AddButton(notice.CutRight(150, 8), Term("Friends/src_Notification_JoinMatchButton"), ButtonLook::Good);
  following.buttonFollow = Bind(follow, following, "FollowLeader").object;
  // The panel is made after the button was cut off, so it lies beside it. The negative inset gives
  // the text 8 more above and below.
  Area content = AddPanel(notice).Inset(0, -8);
  AddIcon(content.CutLeft(30), "people", Palette::Yellow);
  following.whatLeaderDoes = AddLabel(content, "", TextLook::Body, Alignment::Left);
}
