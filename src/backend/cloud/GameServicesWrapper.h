#pragma once

#include <functional>
#include <string>

#include "engine/core/Component.h"
#include "engine/core/Event.h"

/// The player's account on the game services of his device: sign-in, achievements, and records that all his devices
/// share. Without these services most calls do nothing, and never call back.
class GameServicesWrapper {
 public:
  using Done = std::function<void(bool hasSucceeded)>;

  /// Activates the services and signs the player in.
  static void Init(Done onComplete);
  static void InitializePlugin();
  /// Silently, and else with a question to the player. Only three times in a run: then it does nothing any more.
  static void TryAuthenticate(Done callback);
  static bool MayTryAuthenticate();
  static void Authenticate(Done callback, bool isSilent);
  static bool IsAuthenticated();
  static void SignOut();
  static thread_local Event<> SignedOut;

  static void UnlockAchievement(const std::string& achievementId, Done callback);
  static void IncrementAchievement(const std::string& achievementId, int steps, Done callback);

  // --- Records; nothing that is in one ever gets lost by a save ---
  /// Gives the ids of all products that were ever saved, or says why it cannot.
  static void LoadProducts(std::function<void(const std::string& idsOrError)> completeHandler);
  /// Keeps the id until a save has reached the account.
  static void AddForFutureSave(const std::string& id);
  /// The ids that were added, then version and money.
  static void SaveProducts();
  static void SaveVersionAndMoney();
  /// Takes doubles out of the record, and no product.
  static void DeleteProducts();
  /// Nothing is restored from it.
  static void LoadStars();
  static void LoadAccountVip();
  static void SaveAccountVip();
};

/// A button that signs in without a question.
class Authenticate : public Component {
 public:
  void OnClick();
};
