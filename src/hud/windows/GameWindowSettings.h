#pragma once

#include <array>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/core/content/Resources.h"
#include "foundation/Team.h"
#include "foundation/TypeGame.h"

class GameWindow;

/// The templates that a game type shows before and after a round. Where one is general, that of team One serves all.
struct WindowSettings {
  TypeGame typeGame{};
  bool generalStartLeaderboard = false, generalEndLeaderboard = false;
  std::string startForOneLeaderboard, startForTwoLeaderboard;
  std::string endForOneLeaderboard, endForTwoLeaderboard;
};

/// Makes the windows of the rounds, and keeps them for as long as their match lasts.
class GameWindowSettings : public Asset {
 public:
  using Receiver = std::function<void(GameWindow&)>;

  static constexpr std::string_view PATH = "GameWindow/";
  static GameWindowSettings& Instance();

  std::vector<WindowSettings> _listSettings;

  /// An empty record for a game type that has none.
  WindowSettings GetCurrentSettings(TypeGame game) const;
  /// Shows it below `parent` in the place of the others. Where it depends on the team, and there is none yet, it waits
  /// for that. Without a template nobody is called.
  void GetStartLeaderboard(TypeGame game, Team myTeam, SceneObject& parent, Receiver callback);
  void GetEndLeaderboard(TypeGame game, Team myTeam, SceneObject& parent, Receiver callback);
  void DeactivateWindows();
  void Reset();

 private:
  enum Moment { Start, End };

  void GetLeaderboard(Moment moment, TypeGame game, Team myTeam, SceneObject& parent, Receiver callback);

  std::array<Ref<GameWindow>, 4> _windows;  // for teams One and Two at the start, then at the end
};
