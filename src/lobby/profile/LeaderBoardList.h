#pragma once

#include <vector>

#include "backend/leaderboards/LeaderBoardServer.h"
#include "engine/core/Component.h"
#include "engine/text/Text.h"
#include "foundation/TypeGame.h"

class Grid;
class MyPlayerInLeaderBoardPanel;
class PlayerInLeaderBoardPanel;

/// Fills a list of the leaderboards with the backend's last answer, and asks it anew each time it is shown.
class LeaderBoardList : public Component {
 public:
  TypeGame typeGame = TypeGame::none;  // `none`: all together
  Ref<Grid> grid;
  Ref<PlayerInLeaderBoardPanel> rowTemplate;
  Ref<MyPlayerInLeaderBoardPanel> myPlace;

  /// The best first. The player stands last if he is not among them.
  static std::vector<LeaderInfo> StoredLeaders(TypeGame typeGame);

  void OnEnable() override;
  void OnDisable() override;

 private:
  void Fill();
};
