#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Failures.h"
#include "engine/maths/Color.h"
#include "hud/scores/FriendRequestRow.h"

class Grid;
class Label;
class Sprite;
struct PlayerInfoPanelParams;

/// A player in the lists before and after a round. His figures and the colours of the podium come only at its end.
class PlayerInfoPanel : public FriendRequestRow {
 public:
  Color _defaultColor;  // of the texts
  Ref<Label> placeLabel, nameLabel, stateLabel1, stateLabel2;
  Ref<SceneObject> _firstPlace, _secondPlace, _thiedPlace;  // medals
  Ref<Sprite> backdround;
  Ref<SceneObject> _myPlayer;

  int netOwnerId = 0;

  void Init(const PlayerInfoPanelParams& row);

 private:
  void SetLabel(const Ref<Label>& label, const std::string& text, const Color& color) const;
  void Place(int medal);
  Color BackgroundColor(int place, bool hasEnded) const;
  void ShowParty(bool isMe);
};

/// Such a list. It keeps the rows that it has made.
class PlayersInfoScroll : public Component {
 public:
  Ref<Grid> grid;
  Ref<PlayerInfoPanel> playerInfoPanel;  // an example

  std::vector<Ref<PlayerInfoPanel>> playerInfoPanelList;  // by place

  void ClearScroll();
  /// The places have to come in their order, from 1 on.
  void UpdatePlayerInfo(const PlayerInfoPanelParams& row);
};
