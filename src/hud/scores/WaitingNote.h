#pragma once

#include "engine/core/Component.h"
#include "foundation/TypeGame.h"

/// Tells whoever could play that the others are missing: they have left, have not come yet, or read their results.
class WaitingNote : public Component {
 public:
  Ref<SceneObject> partyNote;     // in its place while friends of one who is here are on their way
  Ref<SceneObject> trainingNote;  // in its place once he has found nobody, in modes with a training
  TypeGame typesWithTraining{};

  void Update() override;
};
