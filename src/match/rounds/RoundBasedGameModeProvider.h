#pragma once

#include <memory>

class DefaultGameMode;
enum class TypeGame : int;

/// Knows which rules each game type has.
class RoundBasedGameModeProvider {
 public:
  /// New ones. Throws for a type that has none.
  static std::shared_ptr<DefaultGameMode> GetGameModeInstance(TypeGame gameType);
};
