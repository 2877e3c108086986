#pragma once

#include "engine/core/Component.h"

/// Tells a player whose game and servers are of different versions: he would meet nobody.
class UpdateNotice : public Component {
 public:
  void Start() override;

 private:
  Routine LookForNewTables();
  void AskForUpdate();
  Routine Ask();

  bool _hasAsked = false;
};
