#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "foundation/TypeGame.h"

/// One row of a leaderboard.
struct LeaderInfo {
  int place = 0;  // from 1
  std::string nickName;
  int stars = 0;
  std::string idPlayer;
  bool me = false;
};

/// Asks the backend how many stars the player and his friends have, and keeps the answers. A question is dropped where
/// the server's clock is unknown, and an answer that failed changes nothing.
class LeaderBoardServer : public Component {
 public:
  static thread_local Ref<LeaderBoardServer> instance;

  Event<> onLoaded;  // an answer has been stored

  /// Reports stars that were won.
  void SendStars(int stars, TypeGame game) { StartRoutine(Report(stars, game)); }
  void GetPlayerInfo();
  void GetPlayerCommonInfo();  // the player's rank among his friends
  void LoadLeaderBoardCommonInfo();
  void LoadLeaderBoardTypeGameInfo();

  /// What the backend calls the game type here; other requests have other numbers.
  static int TypeForLeaderboard(TypeGame game);
  using Members = std::vector<std::pair<std::string, std::string>>;
  /// The objects and lists in a text, as texts, by their names; a name begins with those of plain members before it.
  /// None where two have the same name.
  static std::optional<Members> CustomParse(std::string_view text);

  void Wake() override {
    if (!instance) instance = this;  // the first scene can come again
  }

 private:
  enum class Friends : bool { Without, With };
  using Keep = bool (*)(const std::string& reply);

  Routine Report(int stars, TypeGame game);
  Routine Load(std::string action, Friends friends, Keep keep, std::string timeKey);
};
