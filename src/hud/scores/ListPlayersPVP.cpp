/*
 * Fills a score list for one side, or for everybody in the normal game type, with one row per
 * player in sorted order. Init picks the side and must come first; CreatePlayer then sorts the
 * players, writes and paints a row for each and turns off the rest. Rows are copies of an example
 * and are kept for reuse, so a row's index is its place less one. Show switches the list and
 * scrolls to the local player's row.
 */
#include "hud/scores/ListPlayersPVP.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/text/Text.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/layout/ScrollView.h"
#include "foundation/TypeGame.h"
#include "foundation/ZAVUtils.h"
#include "hud/Showing.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/deathmatch/TeamExtensions.h"

DESCRIBE(butScrollPlayers, FriendRequestRow) {
  FIELD(labelNomPlayers).Required();
  FIELD(labelNamePlayers).Required();
  FIELD(labelPointsPlayers).Required();
  FIELD(lbRoundScore);
  FIELD(bg).Required();
  FIELD(backgroundMyPlayer).Required();
}

DESCRIBE(butScrollPlayersForEndPvp, butScrollPlayers) {}
DESCRIBE(ListPlayersPVP, Component) {
  FIELD(widget).Required();
  FIELD(backgroundSprite).Required();
  FIELD(header);
  FIELD(greed).Required();
  FIELD(parentSV).Required();
  FIELD(playerButton).Required();
  FIELD(firstPlaceColor);
  FIELD(secondPlaceColor);
  FIELD(thirdPlaceColor);
  FIELD(myPlayerBGColor);
  FIELD(friendPlayerBGColor);
  FIELD(teamNoneColor);
  FIELD(teamRedColor);
  FIELD(teamBlueColor);
  FIELD(teamZombieColor);
  FIELD(colorHeader);
}

void butScrollPlayers::Show(const PlayerBehavior& player, int place) {
  object.name = Padded(place - 1, 2);
  // ShowFriendship below and IsFriend in Paint look the player up by this id, so it is set before
  // them.
  idPlayer = player.props->playerId;
  labelNomPlayers->text = ToText(place);
  labelNamePlayers->text = player.nick();
  labelPointsPlayers->text = ToText(GameController::instance->CurrentGameMode().PointsOf(player));
  // The only one of the four labels that a row may lack, as it is not required above.
  if (lbRoundScore) lbRoundScore->text = ToText(player.RoundScore());
  ShowFriendship(player.isMine());
  backgroundMyPlayer->SetActive(player.isMine());
}

void butScrollPlayers::ColorLabels(const Color& color) {
  for (const Ref<Label>& label : {labelNomPlayers, labelNamePlayers, labelPointsPlayers, lbRoundScore})
    if (label) label->color = color;
}

void ListPlayersPVP::Init(bool myTeam) {
  _team = myTeam ? TDMManager::MyTeam() : TDMManager::enemyTeam();
  const Color& back = _team == Team::None ? teamNoneColor : myTeam ? teamBlueColor : teamRedColor;
  backgroundSprite->color = back.WithAlpha(backgroundSprite->color.a);
  for (const Ref<Label>& label : header) label->color = TeamColor().value_or(colorHeader);
}

// No value means that sides have no colours in this game type; the header and the rows then use
// their own.
std::optional<Color> ListPlayersPVP::TeamColor() const {
  if (GameController::IsPlaying(GameTypes::TeamBattles))
    return _team == TDMManager::MyTeam() ? teamBlueColor : teamRedColor;
  if (GameController::IsPlaying(TypeGame::Zombie)) return _team == Team::One ? teamZombieColor : teamBlueColor;
  return std::nullopt;
}

std::vector<Ref<PlayerBehavior>> ListPlayersPVP::SortedPlayers() const {
  std::vector<Ref<PlayerBehavior>> players = GameController::Players();
  const bool isCity = GameController::IsPlaying(TypeGame::normal);
  std::erase_if(players, [&](const Ref<PlayerBehavior>& player) {
    // A player without props is left out, as the row reads his id from them. Side and start are
    // asked only outside the normal game type.
    return !player->props || (!isCity && (player->localTeam() != _team || !player->StartPVPInProps()));
  });
  ZAVUtils::BubbleSort(players, TDMManager::isTeamGameType() ? TeamExtensions::SortPlayersByRoundScore
                                                             : TeamExtensions::SortPlayersByResult);
  return players;
}

void ListPlayersPVP::CreatePlayer() {
  if (!_team || !active) return;
  const std::vector<Ref<PlayerBehavior>> players = SortedPlayers();
  for (int i = 0; i < std::ssize(players); ++i) {
    Row(i).Show(*players[i], i + 1);
    Paint(Row(i), i + 1, players[i]->isMine());
  }
  // With five rows and three players, indexes 3 and 4 are turned off.
  for (std::size_t i = 0; i < butPlayersList.size(); ++i) butPlayersList[i]->object.SetActive(i < players.size());
  greed->LayOut();
}

butScrollPlayers& ListPlayersPVP::Row(int index) {
  // The list grows by one at a time, so new indexes must be asked for in ascending order, as
  // CreatePlayer does.
  if (index == std::ssize(butPlayersList)) butPlayersList.emplace_back(CopyBelow(*playerButton, greed->object));
  return *butPlayersList[index];
}

void ListPlayersPVP::Paint(butScrollPlayers& row, int place, bool isMine) const {
  // Team colours go on all labels of the row; without them only the number is coloured, and only
  // for the first three places.
  if (const std::optional<Color> color = TeamColor()) row.ColorLabels(*color);
  else if (place <= 3)
    row.labelNomPlayers->color = std::array{firstPlaceColor, secondPlaceColor, thirdPlaceColor}[place - 1];
  // The example's colour is set again because a reused row may have belonged to the player or a
  // friend before.
  row.bg->color = isMine ? myPlayerBGColor : row.IsFriend() ? friendPlayerBGColor : playerButton->bg->color;
}

void ListPlayersPVP::RemovePlayers() {
  for (const Ref<butScrollPlayers>& row : butPlayersList) row->object.SetActive(false);
}

void ListPlayersPVP::Show(bool isShown) {
  widget->object.SetActive(isShown && active);
  if (widget->object.IsActive()) ScrollToMe();
}

/// Who holds the key for the list has no pointer to scroll with.
void ListPlayersPVP::ScrollToMe() {
  const auto isShown = [](const Ref<butScrollPlayers>& row) { return row->object.IsActiveSelf(); };
  const auto isMine = [](const Ref<butScrollPlayers>& row) { return row->backgroundMyPlayer->IsActiveSelf(); };
  const auto count = std::ranges::count_if(butPlayersList, isShown);
  if (count == 0) return;
  // Without a row of his own the search ends at the list's size, and a mark left on a hidden row
  // lies behind those shown; both give count or more, so the list goes to its start.
  const auto mine = std::ranges::find_if(butPlayersList, isMine) - butPlayersList.begin();
  const bool isListed = mine < count;
  // At index 5 of eleven shown rows the amount is 5 / 10, the middle of the list.
  parentSV->SetDragAmount(0, isListed ? Share(static_cast<float>(mine), static_cast<float>(count - 1)) : 0);
}
