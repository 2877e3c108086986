/*
 * Fills a list of players row by row. PlayersInfoScroll finds or copies the panel for a place and
 * hands it the parameters, and PlayerInfoPanel::Init then sets its texts, medal, background and
 * friend button anew, because the same panel may have shown somebody else before. To rebuild a
 * list, ClearScroll comes first and then one UpdatePlayerInfo for each player; panels that get no
 * call stay hidden.
 */
#include "hud/scores/PlayersInfoScroll.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/network/NetPlayer.h"
#include "engine/text/Text.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/layout/Grid.h"
#include "foundation/TypeGame.h"
#include "foundation/widgets/RAVLOColors.h"
#include "hud/Showing.h"
#include "hud/windows/GameInfoWindow.h"
#include "match/GameController.h"
#include "match/rounds/PlayerInfoPanelParams.h"
#include "social/party/PartyManager.h"

DESCRIBE(PlayerInfoPanel, FriendRequestRow) {
  FIELD(_defaultColor);
  FIELD(placeLabel);
  FIELD(nameLabel);
  FIELD(stateLabel1);
  FIELD(stateLabel2);
  FIELD(_firstPlace).Required();
  FIELD(_secondPlace).Required();
  FIELD(_thiedPlace).Required();
  FIELD(backdround).Required();
  FIELD(_myPlayer);
}

DESCRIBE(PlayersInfoScroll, Component) {
  FIELD(grid).Required();
  FIELD(playerInfoPanel).Required();
}

void PlayerInfoPanel::Init(const PlayerInfoPanelParams& row) {
  // No window counts as a round that has not ended.
  const bool hasEnded = GameInfoWindow::instance && GameInfoWindow::instance->roundEnded;
  const bool isMe = row.netOwnerId == NetPlayer::Me().Number();
  idPlayer = row.playerId;
  netOwnerId = row.netOwnerId;
  SetLabel(placeLabel, ToText(row.place), row.textColor);
  // Has to follow the SetLabel for the place, which switches that label on: a medal then hides the
  // number again. Who has not won passes 0 and keeps his number, even in place 1.
  Place(row.winner ? row.place : 0);
  SetLabel(nameLabel, row.name, row.textColor);
  // Before the end an empty text goes in, and SetLabel switches off a label without text.
  SetLabel(stateLabel1, hasEnded ? row.state1 : "", row.textColor);
  SetLabel(stateLabel2, hasEnded ? row.state2 : "", row.textColor);
  backdround->color = BackgroundColor(row.place, hasEnded);
  SetShown(_myPlayer, isMe);
  if (GameController::IsPlaying(TypeGame::Brawlfields)) ShowParty(isMe);
  else ShowFriendship(isMe);
}

void PlayerInfoPanel::SetLabel(const Ref<Label>& label, const std::string& text, const Color& color) const {
  if (!label) return;
  label->object.SetActive(!text.empty());
  label->text = text;
  // DefaultColor is a marker rather than a colour to draw: it stands for the panel's own
  // _defaultColor.
  label->color = color == PlayerInfoPanelParams::DefaultColor ? _defaultColor : color;
}

void PlayerInfoPanel::Place(int medal) {
  _firstPlace->SetActive(medal == 1);
  _secondPlace->SetActive(medal == 2);
  _thiedPlace->SetActive(medal == 3);
  // Medal 2 shows _secondPlace and hides the number; 0 or 4 shows the number alone.
  SetShown(placeLabel, medal < 1 || medal > 3);
}

Color PlayerInfoPanel::BackgroundColor(int place, bool hasEnded) const {
  const Ref<PlayerBehavior> player = GameController::instance->FindPlayer(netOwnerId);
  if (player && player->isMine()) return RAVLOColors::Get("MyPlayer");
  // A player who cannot be found counts as an opponent.
  const std::string side = player && player->IsTeammate() ? "Allies" : "Opponents";
  // After the end a teammate in place 2 gets "Allies_Place_2", and one in place 4 plain "Allies".
  return RAVLOColors::Get(hasEnded && place <= 3 ? Join(side, "_Place_", place) : side);
}

void PlayerInfoPanel::ShowParty(bool isMe) {
  const Ref<PlayerBehavior> player = GameController::instance->FindPlayer(netOwnerId);
  const bool isMate = player && !isMe && PartyManager::instance &&
                      std::ranges::count(PartyManager::instance->playerInMyTeam, player) > 0;
  // Friendship comes before the party: a friend in the same party gets the picture Me, though
  // friendPlayer below is still switched on for him.
  ChangeTexture(isMe || IsFriend() ? FriendsButton::Me : isMate ? FriendsButton::Sended : FriendsButton::Plus);
  friendPlayer->SetActive(isMate);
}

void PlayersInfoScroll::ClearScroll() {
  // The panels are switched off and kept, so that UpdatePlayerInfo can use them again.
  for (const Ref<PlayerInfoPanel>& panel : playerInfoPanelList) panel->object.SetActive(false);
}

void PlayersInfoScroll::UpdatePlayerInfo(const PlayerInfoPanelParams& row) {
  if (row.place < 1) return;
  // Place 1 is at index 0. A new panel goes to the end of the list whatever its place, so with one
  // panel made, place 3 would land at index 1, where place 2 belongs.
  PlayerInfoPanel& panel = row.place <= std::ssize(playerInfoPanelList)
                               ? *playerInfoPanelList[row.place - 1]
                               : *playerInfoPanelList.emplace_back(CopyBelow(*playerInfoPanel, grid->object));
  panel.Init(row);
  panel.object.SetActive(true);
}
