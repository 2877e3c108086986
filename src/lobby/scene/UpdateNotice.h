#pragma once

#include "engine/core/Component.h"

/// Asks whoever stays in the game while its servers get another version to update: he would meet nobody any more.
class UpdateNotice : public Component {
 public:
  void Start() override;

 private:
  Routine LookForNewTables();
  void AskForUpdate();
  Routine Ask();

  bool _hasAsked = false;
};
