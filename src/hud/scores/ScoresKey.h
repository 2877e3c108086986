#pragma once

#include "engine/core/Component.h"

/// Who plays with keys sees the scores for as long as he holds theirs.
class ScoresKey : public Component {
 public:
  void Update() override;
  void OnDisable() override { Hold(false); }

 private:
  void Hold(bool isHeld);

  bool _isHeld = false;
};
