#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "store/starterpacks/StarterPack.h"

/// Offers the player a starter pack when he reaches its level, and hands it over.
class StarterPacksManager : public Component {
 public:
  /// What the server says of the packs, in the typed store.
  static constexpr std::string_view STARTER_PACK_NAME_FOR_PREFS = "keyStarterPacks";

  /// For the whole run.
  static thread_local Ref<StarterPacksManager> instance;
  /// The pack that is offered now, or none.
  static thread_local Event<const std::optional<StarterPack>&> onChooseStarterPack;

  std::vector<StarterPack> starterPacks;

  /// The one that was offered last, also in an earlier run.
  std::optional<StarterPack> currentStarterPack() const;
  void RemoveCurrentStarterPack();
  /// For a level that was reached.
  void CheckForAvaliableStarterPack();
  /// The pack with that id in the device's store was paid. Says whether there is one.
  bool Give(const std::string& inAppID);

  void Wake() override;

 private:
  void BeginSale();
};
